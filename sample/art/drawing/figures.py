"""Figures: pictures described in YAML as layers, from the rear to the front. A layer is one outline and what fills it:

    {of: gold, path: "M 10 10 L 90 10 L 50 80 Z", bevel: 4, outline: 2}    a solid body of a material
    {flat: night, circle: [50, 50, 20], opacity: 0.5, soft: 3}             a plain area, or a soft shade
    {glow: ember, circle: [50, 50, 9], soft: 8}                            light on what is painted already

`mirror` adds the same outline on the other side of the figure, and `also` lists further outlines of the same body. A
layer with `within` is drawn only inside the last layer without `within`. `shadow` gives the layer a shadow. $name
stands for a colour or material that is chosen when the figure is drawn.
"""
import re

import cairo
import numpy as np

from workshop import Mistake, blame

from .palette import PALETTE
from .shapes import OUTLINES

FILLINGS = {"of", "flat", "glow"}
OUTLINE = {*OUTLINES, "width", "blunt", "holes"}
OPTIONS = {"mirror", "also", "within", "shadow", "soft", "bevel", "depth", "outline", "opacity", "at"}


def matrix(x=0.0, y=0.0, scale=1.0, turn=0.0):
    result = cairo.Matrix()
    result.translate(x, y)
    result.scale(scale, scale)
    result.rotate(np.radians(turn))
    return result


def reflected(place, axis):
    return cairo.Matrix(xx=-1, x0=2 * axis).multiply(place)


def check_layer(layer):
    if len(FILLINGS & layer.keys()) != 1:
        raise Mistake(f"needs one of {', '.join(sorted(FILLINGS))}")
    if unknown := layer.keys() - FILLINGS - OUTLINE - OPTIONS:
        raise Mistake(f"knows no {', '.join(sorted(unknown))}")
    for outline in layer.get("also", []):
        if unknown := outline.keys() - OUTLINE:
            raise Mistake(f"also: knows no {', '.join(sorted(unknown))}")


def named(text, roles):
    """Returns the name of a colour or material. Each $name in it is replaced by the choice in `roles`."""

    def chosen(role):
        if role[1] not in roles:
            raise Mistake(f"nobody chose {role[0]}")
        return roles[role[1]]

    return re.sub(r"\$(\w+)", chosen, text)


def draw_figure(canvas, layers, place=None, roles=None, middle=50.0, seed=1):
    """Draws the layers of a figure. `place` is the matrix from the figure's coordinates to those of the canvas."""
    base = None
    for number, layer in enumerate(layers):
        with blame(f"layer {number + 1}"):
            check_layer(layer)
            mask = draw_layer(canvas, layer, place or cairo.Matrix(), roles or {}, middle, seed + number, base)
        if not layer.get("within"):
            base = mask


def draw_layer(canvas, layer, place, roles, middle, seed, base):
    """Draws one layer, and returns the area that it covers. A layer with `within` is drawn only inside the area
    `base`."""
    scale = abs(place.xx * place.yy - place.xy * place.yx) ** 0.5
    outlines = []
    for outline in [layer, *layer.get("also", [])]:
        outlines.append({**outline, "matrix": place})
        if layer.get("mirror"):
            outlines.append({**outline, "matrix": reflected(place, middle)})
    mask = canvas.mask(*outlines)
    if "soft" in layer:
        mask = canvas.soften(mask, layer["soft"] * scale)
    if layer.get("within") and base is not None:
        mask = mask * base
    if "shadow" in layer:
        canvas.shadow(mask, layer["shadow"] * scale * 0.6, layer["shadow"] * scale)

    if "of" in layer:
        canvas.solid(
            mask,
            PALETTE.material(named(layer["of"], roles)),
            bevel=layer.get("bevel", 4) * scale,
            depth=layer.get("depth", 1),
            outline=layer.get("outline", 0) * scale,
            seed=seed,
        )
    elif "flat" in layer:
        canvas.blend(mask, PALETTE.colour(named(layer["flat"], roles)), layer.get("opacity", 1))
    else:
        canvas.glow(mask, PALETTE.colour(named(layer["glow"], roles)), layer.get("opacity", 1))
    return mask
