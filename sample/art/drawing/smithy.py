"""Pictures for the card forge: the wall behind its list of cards, and the drawer with the buttons for its modes."""
from .board import menu_button
from .canvas import Canvas
from .kinds import figure, kind, plate, vignette
from .palette import PALETTE
from .panels import wall


@kind
def rack(canvas, board, tools):
    """A wall with a board for cards in its middle, `board` wide, and tools that hang on a chain on both sides of it."""
    wall(canvas)
    left = (canvas.width - board) / 2
    top, size = canvas.height * 0.28, left * 0.82
    for middle in (left / 2, canvas.width - left / 2):
        links = [{"circle": [middle, y, 3.2, 5], "width": 2.6} for y in range(2, int(canvas.height * 0.8), 8)]
        canvas.solid(canvas.mask(*links), PALETTE.material("bronze"), bevel=2, outline=1.2)
        light = canvas.mask({"circle": [middle, top + size / 2, left * 0.3]})
        canvas.glow(canvas.soften(light, left * 0.5), PALETTE.colour("amber"), 0.5)
        for place, name in enumerate(tools):
            y = top + place * (canvas.height - top) / len(tools)
            figure(canvas, name, middle - size / 2, y, size, roles={"of": "gold"})
    inside = plate(canvas, (left, -20, board, canvas.height + 40), "gold", "dark_wood", 6, 5, bevel=8, shadow=6)
    vignette(canvas, inside, 0.5, 20)


@kind
def drawer(canvas, left):
    """A drawer that slides in from the right. The first `left` pixels of the picture are empty."""
    plate(canvas, (left, 2, canvas.width - left - 2, canvas.height - 5), "gold", "dark_wood", 16, 5, bevel=3, shadow=2)


@kind
def drawer_button(canvas, left, width, **button):
    """A button in the drawer. The button is `width` pixels wide, and the picture is empty to the left and right of
    it."""
    alone = Canvas(width, canvas.height, canvas.samples, canvas.detail / canvas.samples)
    menu_button(alone, **button)
    x = round(left * canvas.detail)
    canvas.pixels[:, x : x + alone.shape[1]] = alone.pixels
