"""Buttons, badges, marks and items."""
import numpy as np

from . import fields
from .canvas import Canvas
from .figures import matrix, reflected
from .kinds import ENAMEL, RIM, fade_when_disabled, figure, gloss, kind, plate
from .palette import PALETTE
from .panels import plain_plate


@kind
def button(canvas, state="normal", margin=2, sides=2, radius=13, rim_width=5):
    """A wide button, which pages may stretch. `sides` is the free space on its left and on its right."""
    box = (sides, margin, canvas.width - 2 * sides, canvas.height - 2 * margin - 3)
    inside = plate(canvas, box, RIM[state], ENAMEL[state], radius, rim_width, bevel=9, shadow=3)
    gloss(canvas, inside, (box[0] + 5, box[1] + 5, box[2] - 10, box[3] - 10), 0.16)
    fade_when_disabled(canvas, state)


@kind
def medallion(canvas, icon=None, state="normal", share=0.56, margin=3):
    """A round button, with or without a pictogram."""
    radius = min(canvas.width, canvas.height) / 2 - margin
    x, y = canvas.width / 2, canvas.height / 2 - 1.5
    rim = canvas.mask({"circle": [x, y, radius]})
    canvas.shadow(rim, 2, 4)
    canvas.solid(rim, PALETTE.material(RIM[state]), bevel=radius * 0.13, outline=1.4)
    canvas.solid(canvas.mask({"circle": [x, y, radius * 0.84]}), PALETTE.material("bronze"), bevel=2, outline=1)
    inside = canvas.mask({"circle": [x, y, radius * 0.79]})
    canvas.solid(inside, PALETTE.material(ENAMEL[state]), bevel=radius * 0.35, outline=1)
    canvas.glow(
        fields.blur(canvas.mask({"circle": [x, y + radius * 0.5, radius * 0.3]}), radius * 0.5 * canvas.detail)
        * inside,
        (1, 0.45, 0.2),
        0.5,
    )
    if icon:
        size = 2 * radius * share
        figure(canvas, icon, x - size / 2, y - size / 2, size)
    shine = canvas.mask({"circle": [x, y - radius * 0.62, radius * 0.62, radius * 0.36]})
    canvas.glow(fields.blur(shine, 2 * canvas.detail) * inside, (1, 0.9, 0.8), 0.22)
    fade_when_disabled(canvas, state)


@kind
def picture(canvas, icon, margin=1, turn=0, roles=None, state="normal"):
    """A pictogram without a background, or several on top of each other. With a margin below 0, a narrow pictogram is
    enlarged until it fills the picture."""
    size = min(canvas.width, canvas.height) - 2 * margin
    for name in [icon] if isinstance(icon, str) else icon:
        figure(canvas, name, (canvas.width - size) / 2, (canvas.height - size) / 2, size, turn, roles=roles)
    if state == "pressed":
        canvas.glow(np.ones(canvas.shape, np.float32), PALETTE.colour("ember"), 0.4)
    fade_when_disabled(canvas, state)


@kind
def opens_list(canvas):
    """The right end of a button that opens a list: a line on its left, and an arrow that points down."""
    middle, half = canvas.width / 2, canvas.height / 2
    line = canvas.mask({"box": [1, 2, 3, canvas.height - 4, 1.5]})
    canvas.solid(line, PALETTE.material("gold"), bevel=1.5, outline=0.8)
    figure(canvas, "chevron_down", middle - half + 1, 1, canvas.height - 2)


@kind
def engraved_plate(canvas, icon):
    """A small plate with an engraved sign. The sign is so faint that a text on it can be read."""
    box = (2, 2, canvas.width - 4, canvas.height - 5)
    inside = plate(canvas, box, "gold", "crimson_enamel", 12, 3, bevel=5, shadow=2)
    sign = Canvas(canvas.width, canvas.height, canvas.samples, canvas.detail / canvas.samples)
    size = canvas.height * 0.8
    figure(sign, icon, (canvas.width - size) / 2, (canvas.height - size) / 2, size)
    canvas.blend(sign.pixels[..., 3] * inside, PALETTE.colour("ink"), 0.8)


@kind
def spark(canvas):
    """A soft white spark, which each particle effect tints."""
    middle = canvas.width / 2
    dot = canvas.mask({"circle": [middle, middle, middle * 0.45]})
    canvas.blend(canvas.soften(dot, middle * 0.8), PALETTE.colour("#ffffff"))


@kind
def badge(canvas):
    """The small red disc behind a count. The picture is higher than the disc, which lies at its lower end."""
    middle, radius = canvas.width / 2, canvas.width / 2 - 2
    y = canvas.height - middle
    canvas.solid(canvas.mask({"circle": [middle, y, radius]}), PALETTE.material("gold"), bevel=3, outline=1)
    inside = canvas.mask({"circle": [middle, y, radius - 4]})
    canvas.solid(inside, PALETTE.material("ruby"), bevel=8, outline=1)


@kind
def clock(canvas):
    """The panel for a countdown. Only its colon is drawn: the page writes the minutes to the left of it, and the
    seconds to the right."""
    plain_plate(canvas, rim_width=5, radius=16)
    middle = canvas.width / 2
    dots = canvas.mask(*({"circle": [middle, canvas.height * part, 5]} for part in (0.34, 0.64)))
    canvas.solid(dots, PALETTE.material("gold"), bevel=4, outline=1.5)


@kind
def item(canvas, icon, of="gold", lock="gold", room=0):
    """An item on a small glowing ground, as it lies in a cell. `room` is the free margin around it."""
    size, middle = canvas.width - 2 * room, canvas.width / 2
    box = canvas.mask({"box": [room + 2, room + 2, size - 4, size - 4, 10]})
    canvas.solid(box, PALETTE.material("dark_wood"), bevel=4, outline=1)
    light = canvas.mask({"circle": [middle, room + size * 0.55, size * 0.26]})
    canvas.glow(canvas.soften(light, size * 0.4), PALETTE.colour("amber"), 0.7)
    figure(canvas, icon, middle - size * 0.38, middle - size * 0.38, size * 0.76, roles={"of": of, "lock": lock})


@kind
def formation(canvas, rows):
    """The picture of a formation. `rows` holds the row of each place: 1 is the front row, 2 the row behind it."""
    plain_plate(canvas, radius=8)
    step = canvas.width / len(rows)
    for column, row in enumerate(rows):
        size = min(step * 0.8, canvas.height * 0.38)
        x = step * (column + 0.5) * 0.92 + canvas.width * 0.04
        figure(
            canvas,
            "battle" if row == 1 else "token",
            x - size / 2,
            canvas.height * (0.33 if row == 1 else 0.64) - size / 2,
            size,
            roles={"of": "gold"},
        )


@kind
def rarity(canvas, gem, rim, wings=False, crown=False):
    """The sign of a card's rarity: a gem, in a richer setting for a rarer card."""
    size = canvas.width
    if wings:
        figure(canvas, "wings", 0, size * 0.06, size)
    if crown:
        figure(canvas, "crown", size * 0.3, 0, size * 0.4)
    middle, radius = size / 2, size * 0.3
    y = size * 0.56
    facets = {"star": [middle, y, radius * 1.12, radius * 1.03, 4]}
    canvas.shadow(canvas.mask(facets), 2, 4)
    canvas.solid(canvas.mask(facets), PALETTE.material(rim), bevel=5, outline=1.6)
    stone = canvas.mask({"star": [middle, y, radius * 0.84, radius * 0.77, 4]})
    canvas.solid(stone, PALETTE.material(gem), bevel=radius * 0.6, outline=1.4)
    canvas.glow(
        fields.blur(canvas.mask({"circle": [middle, y + radius * 0.3, radius * 0.3]}), 8 * canvas.detail) * stone,
        (1, 0.9, 0.9),
        0.5,
    )


@kind
def ribbon(canvas, icon=None, of="crimson_enamel"):
    """A ribbon whose two ends are notched."""
    width, height = canvas.width, canvas.height - 6
    fold = height * 0.8
    tail = f"M3 {height * 0.3} H{fold * 1.5} V{height + 2} H3 L{fold * 0.5} {height * 0.65} Z"
    tails = canvas.mask({"path": tail}, {"path": tail, "matrix": reflected(matrix(), width / 2)})
    canvas.solid(tails, PALETTE.material(of), bevel=5, outline=1.5)
    canvas.blend(tails, (0, 0, 0), 0.35)
    plate(canvas, (fold * 0.8, 2, width - 1.6 * fold, height * 0.84), "gold", of, 6, 4, bevel=8, shadow=4)
    if icon:
        size = height * 0.86
        figure(canvas, icon, (width - size) / 2, 1, size)


@kind
def lamp(canvas, of):
    middle = canvas.width / 2
    canvas.solid(canvas.mask({"circle": [middle, middle, middle - 2]}), PALETTE.material("bronze"), bevel=3, outline=1)
    canvas.solid(canvas.mask({"circle": [middle, middle, middle - 5.5]}), PALETTE.material(of), bevel=9, outline=1)


@kind
def spinner(canvas):
    """A ring of sparks, each dimmer than the one before it."""
    middle, radius, sparks = canvas.width / 2, canvas.width * 0.38, 10
    for index in range(sparks):
        angle, share = 2 * np.pi * index / sparks, (index + 1) / sparks
        spot = {"circle": [middle + radius * np.sin(angle), middle - radius * np.cos(angle), 3 + 6 * share]}
        mask = canvas.mask(spot)
        canvas.halo(mask, PALETTE.colour("ember"), 10, 1.2 * share)
        canvas.solid(mask, PALETTE.material("gold"), bevel=6)
