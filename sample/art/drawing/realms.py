"""Lands seen from a hill, with a road through them, and the whole world as a chart."""
import numpy as np

from . import fields
from .kinds import figure, kind, plate
from .landscapes import bloom, darken_edges, landscape
from .palette import PALETTE


def _curve(points, steps=24):
    """A smooth line through the points."""
    points = np.array([points[0], *points, points[-1]], float)
    t = np.linspace(0, 1, steps, endpoint=False)[:, None]
    parts = [
        0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t**2 + (3 * b - a - 3 * c + d) * t**3)
        for a, b, c, d in zip(points, points[1:], points[2:], points[3:])
    ]
    return np.concatenate([*parts, points[-1:]])


def _nearness(y, horizon, height):
    """Returns how large things at the height `y` look: 1 at the lower edge, 0.22 at the horizon."""
    return 0.22 + 0.78 * np.clip((y - horizon) / (height - horizon), 0, 1)


def _ribbon(canvas, line, width, horizon):
    """The area of a road or river on the ground. It gets narrower towards the horizon."""
    return canvas.mask(
        *(
            {"circle": [x, y, width * _nearness(y, horizon, canvas.height), width * 0.5 * _nearness(y, horizon, canvas.height)]}
            for x, y in line
        )
    )


def _texture(canvas, material, seed, rough=0.5):
    """Ground that lies flat: its spots are wider than high."""
    tone = 0.52 + (fields.noise(canvas.shape, (50, 190), seed, 1536) - 0.5) * rough
    return PALETTE.material(material).shade(tone + (fields.noise(canvas.shape, (7, 22), seed + 1, 1536) - 0.5) * rough * 0.5)


def _grow(canvas, growth, horizon, ways, seed):
    """Strews figures over the ground, the farthest first. Roads and rivers stay free."""
    rng = np.random.default_rng(seed)
    things = []
    for kind_of_thing in growth:
        left, top, right, bottom = kind_of_thing["within"]
        for _ in range(kind_of_thing["count"]):
            x, y = rng.uniform(left, right), rng.uniform(top, bottom)
            size = kind_of_thing["size"] * _nearness(y, horizon, canvas.height) * rng.uniform(0.8, 1.15)
            if all(np.hypot(way[:, 0] - x, (way[:, 1] - y) * 1.6).min() > size * 0.42 + 8 for way in ways):
                things.append((y, x, size, kind_of_thing))
    for y, x, size, thing in sorted(things, key=lambda each: each[0]):
        shadow = canvas.mask({"circle": [x + size * 0.12, y, size * 0.34, size * 0.11]})
        canvas.blend(canvas.soften(shadow, size * 0.07 + 1), PALETTE.colour("ink"), 0.5)
        figure(canvas, thing["figure"], x - size / 2, y - size * 0.93, size, roles=thing.get("roles"))


@kind
def realm(canvas, scene, ground, horizon, haze, road, river=None, stream="water", growth=(), seed=1, edges=0.45):
    """A country with a road, seen from a hill. `scene` holds the options of the landscape behind it, such as its
    sky."""
    landscape(canvas, edges=0, **scene)
    y, x = np.mgrid[0 : canvas.shape[0], 0 : canvas.shape[1]].astype(np.float32) / canvas.detail
    line = horizon - (fields.noise((1, canvas.shape[1]), (200, 200), seed, 1536)[0] - 0.5) * 50
    cover = np.clip((y - line) * canvas.detail, 0, 1)
    colours = _texture(canvas, ground, seed)
    far = np.clip(1 - (y - line) / (canvas.height * 0.3), 0, 1)[..., None] ** 1.5 * 0.75
    canvas.paint(cover, colours * (1 - far) + PALETTE.colour(haze) * far)

    ways = [_curve(road)]
    if river:
        ways.append(_curve(river))
        canvas.paint(_ribbon(canvas, ways[-1], 58, horizon) * cover, _texture(canvas, "sand", seed + 5))
        water = _ribbon(canvas, ways[-1], 46, horizon) * cover
        canvas.paint(water, _texture(canvas, stream, seed + 6, 0.9))
        canvas.glow(water * fields.smoothstep(0.62, 0.7, fields.noise(canvas.shape, (5, 46), 9, 1536)), PALETTE.colour("ivory"), 0.3)
    canvas.paint(_ribbon(canvas, ways[0], 25, horizon) * cover, _texture(canvas, "ditch", seed + 7))
    canvas.paint(_ribbon(canvas, ways[0], 20, horizon) * cover, _texture(canvas, "sand", seed + 8, 0.7))
    _grow(canvas, growth, horizon + 8, ways, seed)
    bloom(canvas, 0.16)
    darken_edges(canvas, edges)


@kind
def place(canvas, icon, ground):
    """The picture of an area: a landmark on a round piece of ground, and under it a board for two lines of text."""
    width, height = canvas.width, canvas.height
    board = height * 0.34
    middle = height - board - width * 0.12
    for material, lower, grow in (("ditch", 8, 0), ("earth", 4, 0), (ground, 0, 0)):
        disc = canvas.mask({"circle": [width / 2, middle + lower, width * 0.4 + grow, width * 0.17]})
        if lower == 8:
            canvas.shadow(disc, 4, 8, 0.7)
        canvas.solid(disc, PALETTE.material(material), bevel=4, outline=1.6 if lower == 8 else 0)
    size = width * 0.53
    canvas.halo(canvas.mask({"circle": [width / 2, middle - size * 0.4, size * 0.3]}), PALETTE.colour("gold"), 26, 0.25)
    figure(canvas, icon, (width - size) / 2, middle + width * 0.06 - size, size)
    plate(canvas, (4, height - board, width - 8, board - 1), "bronze", "night_stone", 9, 3, bevel=3, shadow=1)


@kind
def chart(canvas, lands, routes=(), growth=()):
    """The world from above. Each of the `lands` is [x, y, radius, material]. `routes` are drawn as dotted lines."""
    seed = 3
    y, x = np.mgrid[0 : canvas.shape[0], 0 : canvas.shape[1]].astype(np.float32) / canvas.detail
    canvas.paint(np.ones(canvas.shape, np.float32), _texture(canvas, "water", seed, 0.4))
    coast = (fields.noise(canvas.shape, (90, 90), seed, 1536) - 0.5) * 0.8
    rises = [1 - np.hypot(x - at_x, (y - at_y) * 1.25) / radius + coast for at_x, at_y, radius, _ in lands]
    shore = np.max(rises, axis=0)
    canvas.blend(fields.smoothstep(-0.34, 0.02, shore), PALETTE.colour("frost"), 0.28)
    for ring in (-0.11, -0.2):
        canvas.blend(np.clip(1 - abs(shore - ring) / 0.012, 0, 1), PALETTE.colour("ivory"), 0.35)
    land = fields.smoothstep(-0.01, 0.01, shore)
    canvas.shadow(land, 3, 7, 0.5)
    canvas.paint(land, _texture(canvas, "sand", seed + 2))
    nearest = np.argmax(rises, axis=0)
    for index, (_, _, _, material) in enumerate(lands):
        inner = fields.smoothstep(0.05, 0.1, shore) * fields.blur((nearest == index).astype(np.float32), 12 * canvas.detail)
        canvas.paint(inner, _texture(canvas, material, seed + index, 0.6))
    lines = [_curve(route) for route in routes]
    _grow(canvas, growth, -2 * canvas.height, lines, seed)
    for line in lines:
        steps = line[::4]
        dots = canvas.mask(*({"circle": [*point, 4, 3]} for point in steps))
        canvas.shadow(dots, 1.5, 2)
        canvas.blend(dots, PALETTE.colour("gold"))
    darken_edges(canvas, 0.55)
