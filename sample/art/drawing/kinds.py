"""The kinds of pictures that a manifest can name. A kind is a function marked with @kind, which gets a canvas of the
frame's size and the entry's options. This module holds the register of all kinds, and functions that many of them
share."""
import inspect

import numpy as np

from workshop import Mistake, blame

from . import fields, sheets
from .canvas import Canvas
from .figures import draw_figure, matrix
from .palette import PALETTE
from .sources import Source

FIGURES = Source("figures.yaml")
KINDS = {}


def kind(function):
    assert function.__name__ not in KINDS, f"{function.__module__}: another module has the kind {function.__name__}"
    KINDS[function.__name__] = function
    return function


def draw(entry):
    """Draws one frame of the manifest. With a `scale`, its function draws on a canvas of another size, which is then
    scaled to the size of the frame."""
    options = {name: value for name, value in entry.items() if name not in ("kind", "size", "detail", "scale")}
    scale = entry.get("scale", 1)
    canvas = Canvas(*(side / scale for side in entry["size"]), entry.get("detail", 2), scale)
    drawing = KINDS[entry["kind"]]
    try:
        inspect.signature(drawing).bind(canvas, **options)
    except TypeError as error:
        raise Mistake(f"{entry['kind']}: {error}") from None
    drawing(canvas, **options)
    return sheets.to_bytes(canvas.finish())


def draw_file(name, entry):
    """Draws one picture of the manifest that is a file of its own, and not a part of a sheet."""
    return {name: sheets.to_png(draw(entry))}


def figure(canvas, name, x, y, size, turn=0.0, mirrored=False, flipped=False, roles=None, seed=1):
    """Draws a figure of figures.yaml with its upper left corner at (x, y), turned around its middle."""
    place = matrix(x + size / 2, y + size / 2, size / 100, turn)
    place.translate(-50, -50)
    if mirrored:
        place.x0 += size
        place.xx = -place.xx
    if flipped:
        place.y0 += size
        place.yy = -place.yy
    layers = FIGURES[name]
    with blame(f"figures.yaml {name}"):
        draw_figure(canvas, layers, place, roles, seed=seed)


def plate(canvas, box, rim, filling, radius=12, rim_width=5, bevel=8, shadow=4):
    """Draws a plate with a rim, and returns the area inside the rim. Buttons, bars and panels consist of such
    plates."""
    x, y, width, height = box
    outer = canvas.mask({"box": [x, y, width, height, radius]})
    if shadow:
        canvas.shadow(outer, shadow * 0.6, shadow)
    canvas.solid(outer, PALETTE.material(rim), bevel=rim_width * 0.8, outline=1.2)
    inner = [
        x + rim_width,
        y + rim_width,
        width - 2 * rim_width,
        height - 2 * rim_width,
        max(radius - rim_width * 0.7, 1),
    ]
    hollow = canvas.mask({"box": inner})
    canvas.solid(hollow, PALETTE.material(filling), bevel=bevel, outline=1)
    return hollow


def gloss(canvas, inside, box, strength=0.28):
    """Makes the upper half of a polished surface brighter, as if it reflected the sky."""
    x, y, width, height = box
    shine = canvas.mask({"box": [x, y - height * 0.1, width, height * 0.56, height * 0.2]})
    canvas.glow(fields.blur(shine, canvas.detail) * inside, (1, 0.9, 0.8), strength)


ENAMEL = {"normal": "crimson_enamel", "pressed": "bright_enamel", "disabled": "grey_enamel"}
RIM = {"normal": "gold", "pressed": "gold", "disabled": "iron"}


def fade_when_disabled(canvas, state):
    if state == "disabled":
        grey = canvas.pixels[..., :3].mean(axis=-1, keepdims=True)
        canvas.pixels[..., :3] = (grey * 0.75 + canvas.pixels[..., :3] * 0.25) * 0.8


def imprint(canvas, name, x, y, size, field, strength):
    """Prints a figure in brown ink, only inside the area `field`."""
    stamp = type(canvas)(canvas.width, canvas.height, canvas.detail)
    figure(stamp, name, x, y, size, roles={"tone": "ink", "lamp": "ivory"})
    ink = stamp.pixels[..., 3] - stamp.pixels[..., :3].mean(axis=-1)
    canvas.blend(np.clip(ink, 0, 1) * field, PALETTE.colour("wood"), strength)


def vignette(canvas, inside, strength, reach):
    """Darkens an area near its edge."""
    soft = fields.blur(inside, reach * canvas.detail)
    canvas.blend(inside * np.clip(1.15 - soft, 0, 1), PALETTE.colour("ink"), strength)
