"""The pictures for battles: battlefields, large words, banners, the speech bubble and the signs under cards."""
import numpy as np

from . import fields
from .figures import matrix
from .kinds import kind, plate
from .landscapes import bloom, darken_edges, landscape
from .lettering import write
from .palette import PALETTE


def _plane(canvas, horizon):
    """Returns three values for each pixel: how far to the side its point of the level ground lies, how far away it
    lies, and how much of the pixel is ground (0 to 1)."""
    height, width = canvas.shape
    y, x = np.mgrid[0:height, 0:width].astype(np.float32) / canvas.detail
    below = np.clip((y - horizon) / (canvas.height - horizon), 0.02, 1)
    distance = 1 / (below * 0.82 + 0.18)
    return (x - canvas.width / 2) * distance, distance * canvas.height * 0.9, np.clip(y - horizon, 0, 1)


def _noise_at(across, away, cell, seed=0):
    side = 1024
    tile = fields.noise((side, side), cell, seed, side)
    return tile[away.astype(int) % side, across.astype(int) % side]


@kind
def battlefield(
    canvas, sky, horizon, ground, things=(), light=None, clouds=0.6, stars=0, seed=1, slabs=0, cracks=None, path=None,
    haze=None, embers=0, ember="ember",
):
    """Level ground under a sky. The picture gets darker towards its edges, so that the cards stand out. `ground` holds
    the dark and the light colour of the ground, `slabs` the size of paving stones, `cracks` the colour of glowing
    cracks, and `path` the colour of a path that leads away."""
    landscape(canvas, sky, things, light, clouds, stars, seed, edges=0)
    across, away, cover = _plane(canvas, horizon)
    rough = _noise_at(across * 1.6, away * 1.6, (60, 60), seed)
    fine = _noise_at(across * 4, away * 4, (24, 24), seed + 3)
    dark, bright = (PALETTE.colour(colour) for colour in ground)
    tone = np.clip(rough * 0.75 + fine * 0.5 - 0.12, 0, 1)
    if slabs:
        row = np.floor(away / slabs)
        column = (across + row % 2 * slabs * 0.8) / (slabs * 1.6)
        edge = np.minimum(np.abs(away / slabs % 1 - 0.5), np.abs(column % 1 - 0.5) * 1.6)
        joint = fields.smoothstep(0.42, 0.5, np.maximum(np.abs(away / slabs % 1 - 0.5), np.abs(column % 1 - 0.5)))
        shade = np.sin(np.floor(column) * 12.9 + row * 78.2) * 0.5 + 0.5
        tone = np.clip(tone * 0.6 + shade * 0.22 + edge * 0.1, 0, 1) * (1 - joint * 0.75)
    colour = dark + (bright - dark) * tone[..., None]
    if path:
        bend = 260 * (_noise_at(across * 0, away * 0.5, (400, 400), seed + 5) - 0.5)
        side = np.abs(across + bend) / 80 + (rough - 0.5) * 0.9
        trodden = fields.smoothstep(1.15, 0.75, side) * (0.45 + 0.6 * fine)
        colour = colour + (PALETTE.colour(path) - colour) * trodden[..., None] * 0.65
    if cracks:
        vein = np.abs(_noise_at(across * 1.2, away * 1.2, (110, 110), seed + 9) - 0.5)
        hot = np.clip(1 - vein / 0.02, 0, 1) ** 0.6 * fields.smoothstep(0.42, 0.6, rough)
        warm = np.clip(1 - vein / 0.12, 0, 1) ** 2 * fields.smoothstep(0.4, 0.6, rough)
        colour = colour + PALETTE.colour(cracks) * (hot * 1.1 + warm * 0.35)[..., None]
    # The ground fades into the colour of the sky in the distance.
    far = np.clip((away / (canvas.height * 0.9) - 1.6) / 3.6, 0, 1)[..., None]
    colour = colour + (PALETTE.colour(haze or sky[-1]) - colour) * far * 0.85
    middle = np.exp(-((across / (canvas.width * 0.75)) ** 2))
    colour = colour * (0.62 + 0.5 * middle)[..., None]
    canvas.pixels[..., :3] = canvas.pixels[..., :3] * (1 - cover[..., None]) + np.clip(colour, 0, 1) * cover[..., None]
    if embers:
        rng = np.random.default_rng(seed)
        spots = rng.random((embers, 3)) * (canvas.width, canvas.height, 2) + (0, 0, 0.8)
        sparks = canvas.mask(*({"circle": list(map(float, spot))} for spot in spots))
        canvas.glow(canvas.soften(sparks, 8), PALETTE.colour(ember), 1.5)
        canvas.glow(sparks, PALETTE.colour(ember), 1)
    bloom(canvas, 0.14)
    darken_edges(canvas, 0.5)


@kind
def words(canvas, words, text, of="gold", halo="ember", spacing=0.0, above=0):
    """Large letters that fly over a battle. The upper `above` pixels of the picture stay free."""
    y = (canvas.height + above) / 2 + text * 0.36
    write(canvas, words, canvas.width / 2, y, text, of, "Noto Serif CJK SC", spacing, text * 0.05, halo)


@kind
def streamer(canvas, of="crimson", rim="gold", torn=0.0):
    """A band of cloth across the whole screen, thinner towards its ends. `torn` frays the ends. It is for places where
    the ends can be seen."""
    height, width = canvas.shape
    y, x = np.mgrid[0:height, 0:width].astype(np.float32)
    across, up = x / width * 2 - 1, np.abs(y / height * 2 - 1)
    fray = fields.noise(canvas.shape, (height * 0.06, width * 0.25), 5, 2048)
    reach = (0.8 - 0.1 * across**2) * (1 - 0.45 * (fray - 0.35) * np.abs(across) ** 1.5)
    cloth = np.clip((reach - up) * height / 4, 0, 1)
    fade = fields.smoothstep(1.0, 0.86, np.abs(across))
    threads = fields.noise(canvas.shape, (5 * canvas.detail, 300 * canvas.detail), 3, 2048)
    if torn:
        ends = 1 - torn * fields.noise((height, 1), (9 * canvas.detail, 1), 4, 2048)
        fade = fields.smoothstep(ends, ends - 0.3 * torn, np.abs(across))
    canvas.shadow(cloth * fade, 4, 8, 0.5)
    light = np.clip(1.1 - up, 0, 1) * (0.55 + 0.6 * threads) * (1 - 0.45 * np.abs(across))
    colour = PALETTE.colour(of)
    canvas._lay(cloth * fade, np.clip(colour * (0.25 + 1.3 * light[..., None]), 0, 1), 0.94, np.s_[:, :])
    if rim:
        for side in (-1, 1):
            line = np.exp(-(((y / height * 2 - 1) - side * (reach - 0.1)) * height / (2.6 * canvas.detail)) ** 2)
            canvas._lay(line * fade * cloth, PALETTE.colour(rim) * (0.6 + 0.6 * threads[..., None]), 0.9, np.s_[:, :])


@kind
def rush(canvas):
    """A long streak of light that flies past."""
    height, width = canvas.shape
    y, x = np.mgrid[0:height, 0:width].astype(np.float32)
    across, up = x / width, np.abs(y / height * 2 - 1)
    light = np.clip(1 - up / np.clip(np.sin(np.pi * across), 0.02, 1), 0, 1) ** 1.5 * np.sin(np.pi * across)
    canvas._lay(light, PALETTE.colour("#fff2d0"), 0.9, np.s_[:, :])


@kind
def bubble(canvas):
    """The speech bubble for a card's last words."""
    width, height = canvas.width, canvas.height
    tail = canvas.mask({"path": f"M{width * 0.16} {height - 18} L{width * 0.1} {height - 2} L{width * 0.3} {height - 18} Z"})
    canvas.solid(tail, PALETTE.material("bronze"), bevel=2, outline=1)
    plate(canvas, (2, 2, width - 4, height - 17), "bronze", "night_stone", 12, 3, bevel=3, shadow=2)


@kind
def buff(canvas, sign, of="crimson_enamel"):
    """A small plate with a sign, such as for a buff under a card. `sign` is the outline of the sign on a field of 100 x
    100."""
    size = canvas.width
    plate(canvas, (1, 1, size - 2, size - 3), "gold", of, 7, 2, bevel=4, shadow=1)
    mask = canvas.mask({"path": sign, "matrix": matrix(size * 0.14, size * 0.11, size * 0.0072)})
    canvas.solid(mask, PALETTE.material("pearl"), bevel=1.5, outline=1.2)
