"""Words as part of a picture."""
import cairo

from .palette import PALETTE


FONT = "Noto Sans CJK SC"


def write(canvas, words, x, y, size, of="pearl", font=FONT, spacing=0.0, outline=3.0, halo=None, turn=0.0):
    """Writes raised letters, centred at x with their baseline at y. Returns the area that they cover."""

    def draw(context):
        context.select_font_face(font, cairo.FONT_SLANT_NORMAL, cairo.FONT_WEIGHT_BOLD)
        context.set_font_size(size)
        widths = [context.text_extents(letter).x_advance + spacing for letter in words]
        context.translate(x, y)
        context.rotate(turn)
        at = -(sum(widths) - spacing) / 2
        for letter, width in zip(words, widths):
            context.move_to(at, 0)
            context.show_text(letter)
            at += width

    letters = canvas.rasterise(draw)
    if halo:
        canvas.halo(letters, PALETTE.colour(halo), size * 0.22, 0.7)
    canvas.shadow(letters, size * 0.06, size * 0.1, 0.9)
    canvas.solid(letters, PALETTE.material(of), bevel=size * 0.05, outline=outline)
    return letters
