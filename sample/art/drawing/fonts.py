"""Bitmap fonts: the drawn letters on one picture, and the text file that tells where each one lies."""
import pathlib

import cairo

from . import fields, sheets
from .canvas import Canvas
from .palette import PALETTE

LETTERS = [chr(code) for code in range(33, 127)]
EDGE = 3


def _choose(context, size, narrow):
    context.select_font_face("DejaVu Sans", cairo.FONT_SLANT_NORMAL, cairo.FONT_WEIGHT_BOLD)
    context.set_font_matrix(cairo.Matrix(xx=size * narrow, yy=size))


def _draw_letter(letter, size, narrow, of, extents, ascent, height, rim):
    canvas = Canvas(int(extents.width) + 2 * EDGE + 2, height + 2 * EDGE)

    def write(context):
        _choose(context, size, narrow)
        context.move_to(EDGE - extents.x_bearing, EDGE + ascent)
        context.show_text(letter)

    mask = canvas.rasterise(write)
    if rim:
        edge = fields.smoothstep(0.04, 0.3, fields.blur(mask, 2.4 * canvas.detail))
        canvas.blend(edge, PALETTE.colour("ink"), 0.95)
    canvas.solid(mask, PALETTE.material(of), bevel=size * 0.07)
    return sheets.to_bytes(canvas.finish())


def make_font(name, entry):
    return make_files(name, **entry)


def make_files(name, size, of, narrow=0.9, below=0, rim=True):
    """Returns the two files of a font. `below` is the free space under the letters. Fonts that the game also shows in
    black have no `rim`, since a black letter would merge with its dark rim."""
    path = pathlib.PurePath(name)
    context = cairo.Context(cairo.ImageSurface(cairo.FORMAT_A8, 1, 1))
    _choose(context, size, narrow)
    ascent, descent = (round(part) for part in context.font_extents()[:2])
    height = ascent + descent
    extents = {letter: context.text_extents(letter) for letter in LETTERS}
    pictures = {
        letter: _draw_letter(letter, size, narrow, of, extents[letter], ascent, height, rim) for letter in LETTERS
    }
    sheet, places = sheets.arrange(pictures)

    lines = [
        f'info face="{path.stem}" size={size} bold=0 italic=0 charset="" unicode=1 stretchH=100 smooth=1 aa=1'
        " padding=0,0,0,0 spacing=0,0",
        f"common lineHeight={height + below} base={ascent} scaleW={sheet.shape[1]} scaleH={sheet.shape[0]}"
        " pages=1 packed=0",
        f'page id=0 file="{path.stem}.png"',
        f"chars count={len(LETTERS) + 1}",
        f"char id=32 x=0 y=0 width=0 height=0 xoffset=0 yoffset=0 xadvance={round(size * 0.3)} page=0 chnl=15",
    ]
    for letter, picture in pictures.items():
        x, y = places[letter]
        lines.append(
            f"char id={ord(letter)} x={x} y={y} width={picture.shape[1]} height={picture.shape[0]}"
            f" xoffset={round(extents[letter].x_bearing) - EDGE} yoffset={-EDGE}"
            f" xadvance={round(extents[letter].x_advance)} page=0 chnl=15"
        )
    return {name: "\n".join([*lines, ""]).encode(), str(path.with_suffix(".png")): sheets.to_png(sheet)}
