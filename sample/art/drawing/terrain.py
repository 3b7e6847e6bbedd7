"""The ground of isometric maps, and what stands on it. Tile coordinates run from 0 to 1: u to the lower right, v to the
lower left. Sides are named as on a map whose north is up: ne, se, sw, nw."""
import itertools

import numpy as np

from workshop import Mistake

from . import fields
from .canvas import Canvas
from .kinds import KINDS, figure, kind
from .palette import PALETTE

SIDES = {"se": (1, 0.5), "sw": (0.5, 1), "nw": (0, 0.5), "ne": (0.5, 0)}
CELLS = 128


def _tile_coordinates(canvas):
    height, width = canvas.shape
    y, x = np.mgrid[0:height, 0:width].astype(np.float32) + 0.5
    return x / width + y / height - 0.5, y / height - x / width + 0.5


def _texture(u, v, cell, seed=0):
    """Noise that continues in the next tile without a seam."""
    tile = fields.noise((CELLS, CELLS), (cell, cell), seed, CELLS)
    return tile[(u * CELLS).astype(int) % CELLS, (v * CELLS).astype(int) % CELLS]


def _middles(sides):
    """Yields the coordinates of the middle of each side."""
    for side in sides:
        if side not in SIDES:
            raise Mistake(f"there is no side {side}")
        yield SIDES[side]


def _from_sides(u, v, sides):
    return np.min([abs(u - at_u) if at_v == 0.5 else abs(v - at_v) for at_u, at_v in _middles(sides)], axis=0)


def _towards(u, v, sides):
    """Returns the distance of each pixel from a road that leads from the tile's middle to these sides."""
    distance = np.hypot(u - 0.5, v - 0.5)
    for at_u, at_v in _middles(sides):
        to_u, to_v = at_u - 0.5, at_v - 0.5
        along = np.clip(((u - 0.5) * to_u + (v - 0.5) * to_v) * 4, 0, 1.2)
        distance = np.minimum(distance, np.hypot(u - 0.5 - along * to_u, v - 0.5 - along * to_v))
    return distance


def _paint(canvas, cover, of, u, v, rough=0.5):
    tone = 0.5 + (_texture(u, v, 40) - 0.5) * rough + (_texture(u, v, 8, 3) - 0.5) * rough * 0.7
    canvas.paint(cover, PALETTE.material(of).shade(tone))


@kind
def ground(
    canvas,
    of,
    road=None,
    paved="earth",
    bank=None,
    shore="sand",
    foam="frost",
    bits=None,
    count=7,
    seed=1,
):
    """A tile of ground. `road` lists the sides to which a road leads, and `bank` the sides where water meets land.
    `bits` is a figure that is strewn over the ground."""
    u, v = _tile_coordinates(canvas)
    diamond = np.clip((0.5 - np.maximum(abs(u - 0.5), abs(v - 0.5))) * canvas.width * 0.9 + 2, 0, 1)
    _paint(canvas, diamond, of, u, v)
    ragged = (_texture(u, v, 20, 5) - 0.5) * 0.09
    width = 0.17
    if road:
        distance = _towards(u, v, road) + ragged
        _paint(canvas, fields.smoothstep(width + 0.05, width + 0.02, distance) * diamond, "ditch", u, v, 0.3)
        _paint(canvas, fields.smoothstep(width + 0.01, width - 0.02, distance) * diamond, paved, u, v, 0.7)
    if bank:
        distance = _from_sides(u, v, bank) + ragged
        canvas.blend(fields.smoothstep(0.27, 0.21, distance) * diamond, PALETTE.colour(foam), 0.5)
        _paint(canvas, fields.smoothstep(0.2, 0.16, distance) * diamond, shore, u, v)
    rng = np.random.default_rng(seed)
    for _ in range(count if bits else 0):
        at_u, at_v = rng.uniform(0.12, 0.88, 2)
        if road and _towards(at_u, at_v, road) < width + 0.08:
            continue
        size = canvas.width * rng.uniform(0.07, 0.11)
        x, y = (at_u - at_v + 1) / 2 * canvas.width, (at_u + at_v) / 2 * canvas.height
        figure(canvas, bits, x - size / 2, y - size * 0.9, size)


@kind
def prop(canvas, icon, roles=None, share=0.9, foot=0.5):
    """A thing that stands on the middle of a tile as wide as the picture. `foot` is the width of its shadow, as a
    fraction of the picture's width."""
    width, height = canvas.width, canvas.height
    middle = height - width / 4
    shadow = canvas.mask({"circle": [width * 0.54, middle, width * foot * 0.5, width * foot * 0.22]})
    canvas.blend(canvas.soften(shadow, width * 0.06), PALETTE.colour("ink"), 0.5)
    size = width * share
    figure(canvas, icon, (width - size) / 2, middle + size * 0.08 - size, size, roles=roles)


def _all_sides(entry):
    """If `road` or `bank` is "every", yields an entry for each combination of sides, from none to all four. The
    combinations are counted in bits: the first side of SIDES is the lowest bit."""
    for option in ("road", "bank"):
        if entry.get(option) == "every":
            for chosen in itertools.product((False, True), repeat=len(SIDES)):
                yield {**entry, option: list(itertools.compress(SIDES, reversed(chosen)))}
            return
    yield entry


@kind
def tileset(canvas, tile, tiles):
    """All tiles of a tileset, row by row, in the sequence in which maps count them. `tile` is the size of one tile."""
    columns = int(canvas.width // tile[0])
    entries = [one for entry in tiles for one in _all_sides(entry)]
    if len(entries) > columns * int(canvas.height // tile[1]):
        raise Mistake(f"has no room for {len(entries)} tiles")
    for number, entry in enumerate(entries):
        entry = dict(entry)
        # a tile needs no size, but its entry may have one because a picture uses the same entry
        entry.pop("size", None)
        one = Canvas(*tile, detail=canvas.detail)
        KINDS[entry.pop("kind", "ground")](one, **entry)
        x, y = (part * size * canvas.detail for part, size in zip((number % columns, number // columns), tile))
        canvas.pixels[y : y + one.shape[0], x : x + one.shape[1]] = one.pixels
