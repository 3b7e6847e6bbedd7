"""Painted scenes: a sky with a light in it, ridges fading into the haze, and what stands on them."""
import numpy as np

from . import fields
from .canvas import Canvas
from .kinds import figure, kind
from .palette import PALETTE
from .lettering import write
from .panels import sign, window


WIDE = 1536  # the noise repeats after this width; it is so large that no cloud or hill is seen twice


def _grid(canvas):
    height, width = canvas.shape
    y, x = np.mgrid[0:height, 0:width].astype(np.float32) / canvas.detail
    return x, y


def _sky(canvas, colours, light, clouds, seed):
    x, y = _grid(canvas)
    tones = np.array([PALETTE.colour(colour) for colour in colours])
    places = np.linspace(0, canvas.height, len(tones))
    sky = np.stack([np.interp(y[:, 0], places, tones[:, part]) for part in range(3)], axis=1)[:, None, :]
    sky = np.broadcast_to(sky, (*canvas.shape, 3)).astype(np.float32)
    glow = np.zeros(canvas.shape, np.float32)
    if light:
        distance = np.hypot(x - light["at"][0], y - light["at"][1]) / light["reach"]
        glow = np.exp(-(distance**2) * 2.2) + 0.5 * np.exp(-distance * 2.4)
        shine = PALETTE.colour(light["colour"])
        sky = sky + (shine - sky) * np.clip(glow, 0, 1)[..., None] * 0.75
    if clouds:
        drift = fields.noise(canvas.shape, (90, 300), seed, WIDE)
        cover = (
            fields.smoothstep(0.46, 0.72, drift + 0.12 * fields.noise(canvas.shape, (30, 90), seed + 1, WIDE)) * clouds
        )
        lit = PALETTE.colour(colours[-1]) * 0.35 + 0.04
        if light:
            lit = lit + np.clip(glow * 1.3, 0, 1)[..., None] * PALETTE.colour(light["colour"]) * 0.8
        sky = sky * (1 - cover[..., None]) + np.minimum(lit, 1) * cover[..., None]
    canvas.pixels[..., :3], canvas.pixels[..., 3] = sky, 1


def _stars(canvas, count, seed):
    rng = np.random.default_rng(seed)
    dots = [
        {
            "circle": [
                rng.random() * canvas.width,
                rng.random() ** 1.5 * canvas.height * 0.6,
                0.5 + rng.random() ** 6 * 1.6,
            ]
        }
        for _ in range(count)
    ]
    canvas.blend(canvas.mask(*dots), PALETTE.colour("ivory"), 0.75)


def _disc(canvas, at, radius, colour):
    disc = canvas.mask({"circle": [*at, radius]})
    canvas.halo(disc, PALETTE.colour(colour), radius * 0.8, 0.5)
    spots = fields.noise(canvas.shape, (40, 40), 3)[..., None]
    canvas.blend(disc, PALETTE.colour(colour))
    canvas.blend(disc * fields.smoothstep(0.5, 0.7, spots[..., 0]), PALETTE.colour("ink"), 0.16)


def _rays(canvas, middle, colour, count, seed):
    """Beams of light from a point, no two alike."""
    x, y = _grid(canvas)
    turn, distance = np.arctan2(y - middle[1], x - middle[0]), np.hypot(x - middle[0], y - middle[1])
    rng = np.random.default_rng(seed)
    beams = np.zeros(canvas.shape, np.float32)
    for start, width in zip(np.linspace(-np.pi, np.pi, count, endpoint=False), 0.03 + 0.07 * rng.random(count)):
        away = np.abs((turn - start - 0.1 * rng.random() + np.pi) % (2 * np.pi) - np.pi)
        beams += 1 - fields.smoothstep(width * 0.6, width, away)
    canvas.glow(np.clip(beams, 0, 1) * np.exp(-distance / (canvas.width * 0.8)), PALETTE.colour(colour), 0.9)


def _ridge(canvas, top, rise, colour, haze, seed, cell=160):
    """Hills or rocks from a wandering line down to the lower edge, where they sink into the haze."""
    x, y = _grid(canvas)
    line = fields.noise((1, canvas.shape[1]), (cell, cell), seed, WIDE)[0]
    line = top - (line - 0.5) * 2 * rise
    cover = np.clip((y - line) * canvas.detail, 0, 1)
    depth = np.clip((y - line) / (canvas.height * 0.32), 0, 1)[..., None]
    tone = PALETTE.colour(colour) * (1 - depth) + PALETTE.colour(haze) * depth
    tone = tone * (0.85 + 0.3 * fields.noise(canvas.shape, (30, 60), seed + 3, WIDE))[..., None]
    canvas.pixels[..., :3] = canvas.pixels[..., :3] * (1 - cover[..., None]) + tone * cover[..., None]


def _shop_sign(canvas, words, at, size):
    """A sign with a name, which hangs on chains from above."""
    board = Canvas(*size, detail=canvas.detail)
    sign(board, 0.62, "crimson_enamel")
    write(board, words, size[0] / 2, size[1] * 0.82, size[1] * 0.38, "gold")
    x, y = (round(part * canvas.detail) for part in at)
    behind = canvas.pixels[y : y + board.shape[0], x : x + board.shape[1]]
    behind *= 1 - board.pixels[..., 3:]
    behind += board.pixels


def _embers(canvas, count, colour, seed):
    rng = np.random.default_rng(seed)
    sparks = [
        {"circle": [rng.random() * canvas.width, rng.random() * canvas.height, 0.7 + 2.2 * rng.random() ** 3]}
        for _ in range(count)
    ]
    mask = canvas.mask(*sparks)
    canvas.glow(canvas.soften(mask, 9), PALETTE.colour(colour), 1.6)
    canvas.glow(mask, PALETTE.colour(colour), 1)


def bloom(canvas, strength=0.22, reach=26):
    """Adds a soft glow around the bright parts of the picture."""
    bright = np.clip(canvas.pixels[..., :3] - 0.55, 0, 1)
    soft = np.stack([fields.blur(bright[..., part], reach * canvas.detail) for part in range(3)], axis=-1)
    canvas.pixels[..., :3] = np.minimum(
        canvas.pixels[..., :3] + soft * strength * 2 * canvas.pixels[..., 3:], canvas.pixels[..., 3:]
    )


def darken_edges(canvas, strength):
    x, y = _grid(canvas)
    away = np.hypot(x / canvas.width - 0.5, (y / canvas.height - 0.5) * 0.9) * 1.5
    canvas.pixels[..., :3] *= (1 - strength * fields.smoothstep(0.35, 1.1, away))[..., None]


@kind
def landscape(
    canvas,
    sky,
    things=(),
    light=None,
    clouds=0.0,
    stars=0,
    seed=1,
    embers=0,
    ember="ember",
    edges=0.55,
    framed=False,
    rim=0,
):
    """A painted scene. Its `things` are drawn from far to near: a `ridge`, a `moon`, `rays` from a point, a `figure` of
    figures.yaml, a `sign` with words, or an `opening`, which is a transparent ellipse. `framed` adds a heavy frame, and
    `rim` a thin one of that width."""
    _sky(canvas, sky, light, clouds, seed)
    if stars:
        _stars(canvas, stars, seed)
    for number, thing in enumerate(things):
        thing = dict(thing)
        if "ridge" in thing:
            _ridge(canvas, thing.pop("ridge"), **{"rise": 40, "haze": "night", "seed": seed + number, **thing})
        elif "moon" in thing:
            _disc(canvas, thing["moon"], thing["radius"], thing["colour"])
        elif "sign" in thing:
            _shop_sign(canvas, thing.pop("sign"), **thing)
        elif "rays" in thing:
            _rays(canvas, thing["rays"], thing["colour"], thing["count"], seed)
        elif "opening" in thing:
            canvas.pixels *= 1 - canvas.soften(canvas.mask({"circle": thing["opening"]}), 40)[..., None]
        else:
            x, y, size = thing["at"]
            figure(canvas, thing["figure"], x, y, size, roles=thing.get("roles"), seed=seed + number)
    if embers:
        _embers(canvas, embers, ember, seed)
    bloom(canvas)
    darken_edges(canvas, edges)
    if framed:
        window(canvas, (12, 12, canvas.width - 24, canvas.height - 24))
    if rim:
        outer = canvas.mask({"box": [0, 0, canvas.width, canvas.height, 10]})
        inner = canvas.mask({"box": [rim, rim, canvas.width - 2 * rim, canvas.height - 2 * rim, 10 - rim / 2]})
        canvas.pixels *= outer[..., None]
        canvas.solid(np.clip(outer - inner, 0, 1), PALETTE.material("gold"), bevel=rim * 0.6, outline=1)


@kind
def title(canvas, texts, scene=None, crop=(0, 0)):
    """The game's name, alone or in front of a part of a landscape."""
    if scene:
        whole = Canvas(*scene["size"], detail=canvas.detail)
        landscape(whole, **{name: value for name, value in scene.items() if name not in ("kind", "size")})
        x, y = (round(part * canvas.detail) for part in crop)
        canvas.pixels[:] = whole.pixels[y : y + canvas.shape[0], x : x + canvas.shape[1]]
    for text in texts:
        write(canvas, x=canvas.width / 2, of="gold", halo="ember", **text)
