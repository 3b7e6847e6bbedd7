"""The pictures of which effects consist. Most of them show only light: their functions calculate how strong the light
is at each pixel. `_shine` then colours the light, makes it white where it is strong, and fades it out towards the
picture's edge."""
import numpy as np

from . import fields
from .kinds import kind
from .palette import PALETTE


def _plane(canvas):
    """For each pixel: x and y from -1 to 1 with y upwards, the distance from the middle, and the angle from 0 to 1 (0
    is above, then clockwise)."""
    rows, columns = canvas.shape
    x = np.linspace(-1, 1, columns, dtype=np.float32)[None, :].repeat(rows, 0)
    y = np.linspace(1, -1, rows, dtype=np.float32)[:, None].repeat(columns, 1)
    return x, y, np.hypot(x, y), np.arctan2(x, y) / (2 * np.pi) % 1


def _shine(canvas, light, colour, core=1.0):
    """Fills the picture with light of this colour. `light` is its strength at each pixel; strong light is white."""
    x, y, _, _ = _plane(canvas)
    rim = fields.smoothstep(1, 0.86, np.maximum(abs(x), abs(y)))
    tint = PALETTE.colour(colour) ** 2 + 0.04 * core
    glow = 1 - np.exp(-(np.clip(light, 0, None) * rim)[..., None] * tint * 3.2)
    canvas.pixels[..., :3] = glow
    canvas.pixels[..., 3] = glow.max(axis=-1)


def _bump(distance, width):
    """1 at a distance of 0, falling off softly on both sides."""
    return np.exp(-((distance / width) ** 2))


def _turbulence(canvas, cell, seed):
    size = canvas.detail
    return fields.noise(canvas.shape, (cell[0] * size, cell[1] * size), seed)


@kind
def glow(canvas, colour, core=1.0):
    """A soft round light."""
    _, _, distance, _ = _plane(canvas)
    _shine(canvas, np.clip(1 - distance, 0, 1) ** 2.2 * 0.5 + _bump(distance, 0.16) * 0.25 * core, colour)


@kind
def ring(canvas, colour, width=0.035, inside=0.35, rough=0.0, seed=1):
    """A ring of light that fades towards its middle. `rough` makes it uneven, like a shock wave."""
    _, _, distance, _ = _plane(canvas)
    if rough:
        distance = distance + (_turbulence(canvas, (50, 50), seed) - 0.5) * rough
    radius = 0.78
    light = _bump(distance - radius, width) * 0.8 + _bump(distance - radius, width * 3.2) * 0.4
    light += inside * np.where(distance < radius, np.clip(distance / radius, 0, 1) ** 4, 0) * (distance < radius)
    _shine(canvas, light, colour)


@kind
def beams(canvas, colour, count=22, seed=1):
    """Beams of unequal length and width from the middle."""
    _, _, distance, angle = _plane(canvas)
    rng = np.random.default_rng(seed)
    light = np.zeros(canvas.shape, np.float32)
    for index in range(count):
        aside = (angle - (index + rng.uniform(-0.3, 0.3)) / count + 0.5) % 1 - 0.5
        length = rng.uniform(0.55, 1)
        light += _bump(aside, rng.uniform(0.12, 0.4) / count) * np.clip(1 - distance / length, 0, 1) ** 1.4
    light *= fields.smoothstep(0.1, 0.35, distance)
    _shine(canvas, light * 0.5, colour)


@kind
def slash(canvas, colour, bend=0.5, width=0.16, seed=1):
    """The trace of a blade from the left to the right: sharp on its outer side, fading slowly on the inner one."""
    x, y, _, _ = _plane(canvas)
    along = np.clip((x + 0.92) / 1.84, 0, 1)
    behind = bend * (1 - x**2) - bend * 0.45 - y
    thickness = width * np.clip(np.sin(np.pi * along**1.5), 0, 1) ** 0.8 + 0.004
    streaks = 0.4 + 1.2 * _turbulence(canvas, (7, 200), seed)
    light = np.exp(-np.clip(behind / thickness, 0, 9) * 1.5) * streaks + _bump(behind, 0.02)
    light *= np.where(behind > 0, 1, _bump(behind, 0.025))
    light *= fields.smoothstep(0, 0.25, along) * fields.smoothstep(1, 0.93, along)
    _shine(canvas, light * 2.2, colour)


@kind
def streak(canvas, colour):
    """An upright beam of light, brightest at its upper end."""
    x, y, _, _ = _plane(canvas)
    along = np.clip((y + 0.95) / 1.8, 0, 1)
    light = _bump(x, 0.1 * np.sin(np.pi * np.clip(along, 0, 0.995) ** 2.4) + 0.008) * along**1.6
    _shine(canvas, light * 2.4, colour)


@kind
def flare(canvas, colour, points=4):
    """A star with long thin points."""
    _, _, distance, angle = _plane(canvas)
    aside = abs((angle * points + 0.5) % 1 - 0.5) / points * 2 * np.pi * distance
    light = np.exp(-aside / 0.02 / np.clip(1.02 - distance, 0.02, 1)) * np.clip(1 - distance, 0, 1) ** 1.2
    _shine(canvas, light * 1.3 + _bump(distance, 0.09) * 1.2 + np.clip(1 - distance * 1.6, 0, 1) ** 3 * 0.3, colour)


@kind
def sigil(canvas, colour, points=6, step=2, marks=24, seed=1):
    """A circle as magicians draw it: a star whose lines join every `step`th point, between rings with signs."""
    middle = canvas.width / 2
    rng = np.random.default_rng(seed)

    def at(turn, radius):
        angle = 2 * np.pi * turn
        return f"{middle + middle * radius * np.sin(angle):.2f} {middle - middle * radius * np.cos(angle):.2f}"

    line = middle * 0.014
    lines = [{"circle": [middle, middle, middle * radius], "width": line * thick}
             for radius, thick in ((0.86, 2), (0.7, 1.2), (0.34, 1.2))]
    star = "".join(f"M{at(i / points, 0.7)} L{at((i + step) / points, 0.7)} " for i in range(points))
    lines.append({"path": star, "width": line * 1.4})
    for index in range(points):
        x, y = map(float, at(index / points, 0.7).split())
        lines.append({"circle": [x, y, middle * 0.06], "width": line * 1.2})
    for index in range(marks):
        strokes = [at((index + rng.uniform(0.1, 0.7)) / marks, rng.uniform(0.735, 0.825)) for _ in range(4)]
        lines.append({"path": "M" + " L".join(strokes), "width": line})
    drawn = canvas.mask(*lines)
    light = drawn * 0.6 + canvas.soften(drawn, middle * 0.05) * 0.7 + canvas.soften(drawn, middle * 0.16) * 0.4
    _shine(canvas, light, colour)


@kind
def bolt(canvas, colour, branches=5, seed=1):
    """Lightning, or cracks full of light, from the middle outwards."""
    rng = np.random.default_rng(seed)
    middle = canvas.width / 2
    lines = []

    def grow(x, y, angle, length, width):
        while length > 0 and width > 0.4:
            step = rng.uniform(0.05, 0.11) * middle
            angle += rng.normal(0, 0.5)
            next_x, next_y = x + step * np.sin(angle), y - step * np.cos(angle)
            lines.append({"path": f"M{x:.1f} {y:.1f} L{next_x:.1f} {next_y:.1f}", "width": width})
            if rng.random() < 0.22:
                grow(next_x, next_y, angle + rng.choice([-1, 1]) * rng.uniform(0.5, 1), length * 0.5, width * 0.6)
            x, y, length, width = next_x, next_y, length - step, width * 0.93

    for index in range(branches):
        grow(middle, middle, 2 * np.pi * (index + rng.uniform(-0.25, 0.25)) / branches, middle * 0.85, middle * 0.045)
    drawn = canvas.mask(*lines)
    _shine(canvas, drawn * 1.8 + canvas.soften(drawn, middle * 0.06) * 1.6 + canvas.soften(drawn, middle * 0.2), colour)


@kind
def flame(canvas, colour, phase=0.0, seed=1):
    """One frame of a fire. The frames can be repeated without a visible jump."""
    x, y, _, _ = _plane(canvas)
    height = (y + 1) / 2
    rows, columns = canvas.shape
    cell = (rows // 4, columns // 5)
    # Two layers of noise that move upwards. While `phase` goes from 0 to 1, one moves by its whole height and the other
    # by twice its height. So both end as they began.
    whole = fields.noise((2 * 512, columns), (128, cell[1]), seed)
    other = fields.noise((2 * 512, columns), (64, cell[1] // 2), seed + 5)
    lines = np.linspace(0, 300, rows).astype(int)
    cloud = whole[(lines + int(phase * 512)) % 512] * 0.65 + other[(lines + int(phase * 1024)) % 512] * 0.35
    body = 0.95 - height * 1.15 - (x + (cloud - 0.5) * height * 0.8) ** 2 * (0.8 + 1.6 * height)
    light = np.clip(body + (cloud - 0.5) * 3 * (0.3 + height), 0, None) * fields.smoothstep(0, 0.3, height)
    light *= fields.smoothstep(1, 0.6, abs(x)) * fields.smoothstep(1, 0.75, height)
    _shine(canvas, light**1.3 * 1.8, colour)


@kind
def column(canvas, colour, seed=1):
    """Light that rises in threads from the ground."""
    x, y, _, _ = _plane(canvas)
    height = (y + 1) / 2
    threads = fields.noise(canvas.shape, (512, canvas.width * canvas.detail // 9), seed)
    light = np.clip(1 - x**2 * 1.2, 0, 1) ** 2 * np.clip(threads * 1.6 - 0.4, 0, None)
    _shine(canvas, light * np.clip(1 - height / (0.4 + threads), 0, 1) ** 1.7 * fields.smoothstep(0, 0.15, height) * 1.5, colour)


@kind
def crystals(canvas, of, count=9, spread=0.5, seed=1):
    """Spikes that have grown out of the ground's middle."""
    rng = np.random.default_rng(seed)
    width, height = canvas.width, canvas.height
    spikes = []
    for index in range(count):
        lean = (index / (count - 1) * 2 - 1) * spread * 1.5
        length = height * rng.uniform(0.6, 0.9) * (1 - 0.45 * abs(lean) / (spread * 1.5))
        spikes.append((abs(lean), lean + rng.uniform(-0.1, 0.1), length, width * rng.uniform(0.045, 0.075)))
    for _, lean, length, half in sorted(spikes, reverse=True):
        foot, ground = width / 2 + lean * width * 0.12, height * 0.95
        along, across = (np.sin(lean), -np.cos(lean)), (np.cos(lean), np.sin(lean))

        def at(up, aside):
            return f"{foot + along[0] * up + across[0] * aside:.1f} {ground + along[1] * up + across[1] * aside:.1f}"

        outline = [at(0, -half * 0.6), at(length * 0.7, -half), at(length, 0), at(length * 0.75, half), at(0, half * 0.6)]
        facet = [at(0, 0), at(length * 0.72, half * 0.1), at(length, 0), at(length * 0.75, half), at(0, half * 0.6)]
        body = canvas.mask({"path": "M" + " L".join(outline) + " Z"})
        canvas.solid(body, PALETTE.material(of), bevel=half * 0.8, outline=0.8, seed=seed)
        canvas.glow(canvas.mask({"path": "M" + " L".join(facet) + " Z"}), (1, 1, 1), 0.28)
    # The crystals fade out towards the ground.
    canvas.pixels *= fields.smoothstep(1, 0.8, np.linspace(0, 1, canvas.shape[0], dtype=np.float32))[:, None, None]


@kind
def smoke(canvas, colour, seed=1):
    """A puff that covers what lies behind it."""
    _, _, distance, angle = _plane(canvas)
    cloud = _turbulence(canvas, (46, 46), seed)
    body = fields.smoothstep(0.1, 0.75, 1 - distance * 1.05 + (cloud - 0.5) * 1.3) * fields.smoothstep(1, 0.7, distance)
    canvas.blend(body * (0.5 + 0.5 * cloud), PALETTE.colour(colour) * (0.6 + 0.8 * cloud[..., None].mean()), 0.9)


@kind
def leaf(canvas, colour):
    """A single leaf, for effects with wind."""
    width, height = canvas.width, canvas.height
    blade = f"M{width * 0.5} {height * 0.06} Q{width * 0.95} {height * 0.45} {width * 0.5} {height * 0.86} " \
            f"Q{width * 0.05} {height * 0.45} {width * 0.5} {height * 0.06} Z"
    canvas.blend(canvas.mask({"path": blade}), PALETTE.colour(colour))
    vein = f"M{width * 0.5} {height * 0.14} V{height * 0.96}"
    canvas.blend(canvas.mask({"path": vein, "width": width * 0.06}), PALETTE.colour("ink"), 0.4)


# --- Effects that are drawn frame by frame: `phase` is the moment to draw, from 0 (start) to 1 (end).
@kind
def impact(canvas, colour, phase=0.0):
    """A blow lands: a flash, and lines and a ring that fly apart."""
    _, _, distance, angle = _plane(canvas)
    out, left = 1 - (1 - phase) ** 3, 1 - phase
    light = np.clip(1 - distance / (0.25 + 0.5 * left), 0, 1) ** 2 * 3 * left**2
    light += _bump(distance - 0.85 * out, 0.02 + 0.05 * left) * left**1.5 * 1.3
    rng = np.random.default_rng(4)
    for index in range(11):
        aside = (angle - (index + rng.uniform(-0.3, 0.3)) / 11 + 0.5) % 1 - 0.5
        far = out * rng.uniform(0.7, 1)
        light += _bump(aside * distance, 0.003 + 0.006 * left) * _bump(distance - far * 0.88, 0.05 + 0.2 * left) * left * 2.6
    _shine(canvas, light, colour)


@kind
def updraft(canvas, colour, phase=0.0):
    """Lines of wind that rush upwards."""
    x, y, _, _ = _plane(canvas)
    rng = np.random.default_rng(2)
    light = np.zeros(canvas.shape, np.float32)
    for _ in range(16):
        place, begin, size = rng.uniform(-0.8, 0.8), rng.uniform(0, 0.45), rng.uniform(0.25, 0.5)
        way = np.clip((phase - begin) / 0.55, 0, 1)
        above = y - (-1 + 2.1 * way)
        light += _bump(x - place, 0.045) * np.exp(-((np.where(above > 0, above * 8, above) / size) ** 2)) \
            * np.sin(np.pi * way) * 1.6
    _shine(canvas, light, colour)


@kind
def snare(canvas, colour, phase=0.0):
    """Rings of light fall over somebody from above, and draw tight."""
    x, y, _, _ = _plane(canvas)
    light = np.zeros(canvas.shape, np.float32)
    for index in range(4):
        way = np.clip(phase * 1.9 - index * 0.2, 0, 1)
        eased = 1 - (1 - way) ** 2
        wide = 0.85 - 0.3 * fields.smoothstep(0.55, 0.8, phase)
        height = 0.95 - eased * (0.45 + 0.4 * index)
        reach = np.hypot(x / wide, (y - height) / 0.16)
        near = 1 + 0.6 * np.clip((height - y) / 0.1, -1, 1)
        light += _bump(reach - 0.9, 0.09) * near * min(way * 4, 1) * 1.2
    light += _bump(x, 0.4) * _bump(y, 0.45) * _bump(phase - 0.78, 0.07) * 1.2
    _shine(canvas, light * fields.smoothstep(1, 0.85, phase), colour)
