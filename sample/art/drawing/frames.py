"""The kinds of frames that the manifest can ask for. Each takes a canvas of the frame's size and the entry's options."""
import numpy as np
import yaml

from . import fields
from .figures import draw_figure, matrix, reflected
from .palette import HERE, PALETTE

FIGURES = yaml.safe_load((HERE / "figures.yaml").read_text())
KINDS = {}


def kind(function):
    KINDS[function.__name__] = function
    return function


def figure(canvas, name, x, y, size, turn=0.0, mirrored=False, flipped=False, roles=None):
    """Draws a figure of figures.yaml with its upper left corner at (x, y)."""
    place = matrix(x, y, size / 100, turn)
    if mirrored:
        place.x0 += size
        place.xx = -place.xx
    if flipped:
        place.y0 += size
        place.yy = -place.yy
    draw_figure(canvas, FIGURES[name], place, roles)


def plate(canvas, box, rim, filling, radius=12, rim_width=5, bevel=8, shadow=4):
    """A rimmed plate: the form of every button, bar and panel."""
    x, y, width, height = box
    outer = canvas.mask({"box": [x, y, width, height, radius]})
    if shadow:
        canvas.shadow(outer, shadow * 0.6, shadow)
    canvas.solid(outer, PALETTE.material(rim), bevel=rim_width * 0.8, outline=1.2)
    inner = [x + rim_width, y + rim_width, width - 2 * rim_width, height - 2 * rim_width, max(radius - rim_width * 0.7, 1)]
    hollow = canvas.mask({"box": inner})
    canvas.solid(hollow, PALETTE.material(filling), bevel=bevel, outline=1)
    return hollow


def gloss(canvas, inside, box, strength=0.28):
    """The light of the sky on the upper half of something polished."""
    x, y, width, height = box
    shine = canvas.mask({"box": [x, y - height * 0.1, width, height * 0.56, height * 0.2]})
    canvas.glow(fields.blur(shine, canvas.detail) * inside, (1, 0.9, 0.8), strength)


ENAMEL = {"normal": "crimson_enamel", "pressed": "bright_enamel", "disabled": "grey_enamel"}
RIM = {"normal": "gold", "pressed": "gold", "disabled": "iron"}


def fade_when_disabled(canvas, state):
    if state == "disabled":
        grey = canvas.pixels[..., :3].mean(axis=-1, keepdims=True)
        canvas.pixels[..., :3] = (grey * 0.75 + canvas.pixels[..., :3] * 0.25) * 0.8


@kind
def button(canvas, state="normal", margin=2, radius=13, icon=None):
    """A wide button, stretched or as it is."""
    box = (margin, margin, canvas.width - 2 * margin, canvas.height - 2 * margin - 3)
    inside = plate(canvas, box, RIM[state], ENAMEL[state], radius, rim_width=5, bevel=9, shadow=3)
    gloss(canvas, inside, (box[0] + 5, box[1] + 5, box[2] - 10, box[3] - 10), 0.16)
    if icon:
        size = canvas.height * 0.7
        figure(canvas, icon, (canvas.width - size) / 2, (canvas.height - size) / 2 - 1, size)
    fade_when_disabled(canvas, state)


@kind
def medallion(canvas, icon, state="normal", share=0.56):
    """A round button with a pictogram."""
    radius = min(canvas.width, canvas.height) / 2 - 3
    x, y = canvas.width / 2, canvas.height / 2 - 1.5
    rim = canvas.mask({"circle": [x, y, radius]})
    canvas.shadow(rim, 2, 4)
    canvas.solid(rim, PALETTE.material(RIM[state]), bevel=radius * 0.13, outline=1.4)
    canvas.solid(canvas.mask({"circle": [x, y, radius * 0.84]}), PALETTE.material("bronze"), bevel=2, outline=1)
    inside = canvas.mask({"circle": [x, y, radius * 0.79]})
    canvas.solid(inside, PALETTE.material(ENAMEL[state]), bevel=radius * 0.35, outline=1)
    canvas.glow(fields.blur(canvas.mask({"circle": [x, y + radius * 0.5, radius * 0.3]}), radius * 0.5 * canvas.detail) * inside, (1, 0.45, 0.2), 0.5)
    size = 2 * radius * share
    figure(canvas, icon, x - size / 2, y - size / 2, size)
    shine = canvas.mask({"circle": [x, y - radius * 0.62, radius * 0.62, radius * 0.36]})
    canvas.glow(fields.blur(shine, 2 * canvas.detail) * inside, (1, 0.9, 0.8), 0.22)
    fade_when_disabled(canvas, state)


@kind
def picture(canvas, icon, margin=1, turn=0, roles=None):
    """A pictogram alone."""
    size = min(canvas.width, canvas.height) - 2 * margin
    figure(canvas, icon, (canvas.width - size) / 2, (canvas.height - size) / 2, size, turn, roles=roles)


def vignette(canvas, inside, strength, reach):
    """Darkens what lies near the edge of an area."""
    soft = fields.blur(inside, reach * canvas.detail)
    canvas.blend(inside * np.clip(1.15 - soft, 0, 1), PALETTE.colour("ink"), strength)


@kind
def panel(canvas, filling="parchment", rim="gold", edges=(6, 6, 6, 6), radius=18, rim_width=7, border=0, corners=0,
          crest=0, plaque=None, shade=0.5, wood="dark_wood"):
    """A framed area to write on. `edges` leaves room on the left, top, right and bottom, `border` is a band of wood
    between the rims, `corners` and `crest` are the sizes of the ornaments, `plaque` is a board for the title."""
    left, top, right, bottom = edges
    x, y, width, height = left, top, canvas.width - left - right, canvas.height - top - bottom
    if border:
        plate(canvas, (x, y, width, height), rim, wood, radius, rim_width, bevel=border * 0.7, shadow=6)
        step = rim_width + border
        x, y, width, height = x + step, y + step, width - 2 * step, height - 2 * step
        rivets = canvas.mask(*({"circle": [cx, cy, border * 0.16]} for cx, cy in _along(x, y, width, height, border)))
        canvas.solid(rivets, PALETTE.material("bronze"), bevel=3, outline=1)
        inside = plate(canvas, (x, y, width, height), rim, filling, max(radius - step, 6), rim_width * 0.6, bevel=3, shadow=3)
    else:
        inside = plate(canvas, (x, y, width, height), rim, filling, radius, rim_width, bevel=4, shadow=5)
    vignette(canvas, inside, shade, min(width, height) * 0.16)
    if plaque:
        board = plate(canvas, plaque, rim, "parchment", 10, rim_width * 0.7, bevel=6, shadow=6)
        vignette(canvas, board, 0.3, 20)
        size = plaque[3] * 0.62
        for side in (plaque[0], plaque[0] + plaque[2]):
            figure(canvas, "stud", side - size / 2, plaque[1] + plaque[3] / 2 - size / 2, size)
    if corners:
        low, far = canvas.height - bottom + 5 - corners, canvas.width - right + 5 - corners
        for corner_x, mirrored in ((left - 5, False), (far, True)):
            figure(canvas, "corner", corner_x, top - 5, corners, mirrored=mirrored)
            figure(canvas, "corner", corner_x, low, corners, mirrored=mirrored, flipped=True)
    if crest:
        figure(canvas, "crest", (left + canvas.width - right - crest) / 2, top - crest * 0.3, crest)


def _along(x, y, width, height, border, step=70):
    """Points on the middle of a border, evenly spread."""
    half = border / 2
    for index in range(1, round(width / step)):
        for row in (y - half, y + height + half):
            yield x + width * index / round(width / step), row
    for index in range(1, round(height / step)):
        for column in (x - half, x + width + half):
            yield column, y + height * index / round(height / step)


@kind
def plain_plate(canvas, filling="night_stone", rim="gold", radius=10, rim_width=3, margin=2, state="normal", glossy=0.0):
    """A small plate, stretched or as it is: fields, strips and frames of bars."""
    box = (margin, margin, canvas.width - 2 * margin, canvas.height - 2 * margin - 1)
    inside = plate(canvas, box, rim, filling, radius, rim_width, bevel=3, shadow=2)
    if glossy:
        gloss(canvas, inside, box, glossy)
    fade_when_disabled(canvas, state)


@kind
def filling(canvas, of, radius=6, margin=0):
    """What fills a bar."""
    box = [margin, margin, canvas.width - 2 * margin, canvas.height - 2 * margin]
    inside = canvas.mask({"box": [*box, radius]})
    canvas.solid(inside, PALETTE.material(of), bevel=canvas.height * 0.35)
    gloss(canvas, inside, box, 0.3)


@kind
def plain(canvas, colour):
    canvas.blend(np.ones(canvas.shape, np.float32), PALETTE.colour(colour))


@kind
def spark(canvas):
    """A soft white light, tinted by whoever throws it."""
    middle = canvas.width / 2
    dot = canvas.mask({"circle": [middle, middle, middle * 0.45]})
    canvas.blend(canvas.soften(dot, middle * 0.8), PALETTE.colour("#ffffff"))


@kind
def badge(canvas):
    """The small red disc on which a count stands."""
    middle, radius = canvas.width / 2, canvas.width / 2 - 2
    canvas.solid(canvas.mask({"circle": [middle, middle, radius]}), PALETTE.material("gold"), bevel=3, outline=1)
    inside = canvas.mask({"circle": [middle, middle, radius - 4]})
    canvas.solid(inside, PALETTE.material("ruby"), bevel=8, outline=1)


@kind
def beam(canvas, plaque=0, lower=False):
    """The wooden beam along the upper (or lower) edge of a page, with a board for the title."""
    thickness, middle = canvas.height - 26, canvas.width / 2
    top = 26 if lower else 0
    plate(canvas, (-20, top - (0 if lower else 20), canvas.width + 40, thickness + 20), "gold", "dark_wood", 8, 6, bevel=12, shadow=8)
    rim = canvas.mask({"box": [-20, top + 16 if lower else thickness - 20, canvas.width + 40, 4, 2]})
    canvas.solid(rim, PALETTE.material("bronze"), bevel=2, outline=1)
    if plaque:
        box = (middle - plaque / 2, 10, plaque, canvas.height - 24)
        board = plate(canvas, box, "gold", "crimson_enamel", 20, 6, bevel=14, shadow=6)
        gloss(canvas, board, box, 0.1)
        size = box[3] * 0.5
        for side in (box[0], box[0] + plaque):
            figure(canvas, "stud", side - size / 2, box[1] + box[3] / 2 - size / 2, size)
    else:
        figure(canvas, "crest", middle - 60, top - 22, 120)
        for place in (0.25, 0.75):
            figure(canvas, "stud", canvas.width * place - 15, top + thickness / 2 - 4, 30)


@kind
def clock(canvas):
    """Minutes on the left, seconds on the right, a colon between."""
    plain_plate(canvas, rim_width=5, radius=16)
    middle = canvas.width / 2
    dots = canvas.mask(*({"circle": [middle, canvas.height * part, 5]} for part in (0.34, 0.64)))
    canvas.solid(dots, PALETTE.material("gold"), bevel=4, outline=1.5)


@kind
def cell(canvas, rim, margin=4):
    """The ground on which an item lies."""
    side = canvas.width - 2 * margin
    inside = plate(canvas, (margin, margin, side, side - 2), rim, "night_stone", 14, 5, bevel=4, shadow=3)
    light = canvas.mask({"circle": [canvas.width / 2, canvas.height / 2, side * 0.2]})
    canvas.glow(fields.blur(light, side * 0.3 * canvas.detail) * inside, (0.75, 0.4, 0.3), 0.4)


@kind
def cell_border(canvas, rim, gem="sapphire", margin=4):
    """The frame that lies over an item's edges; its middle is open."""
    side, wide = canvas.width - 2 * margin, 11
    ring = canvas.mask({"box": [margin, margin, side, side - 2, 14]})
    hole = canvas.mask({"box": [margin + wide, margin + wide, side - 2 * wide, side - 2 - 2 * wide, 8]})
    canvas.solid(np.clip(ring - hole, 0, 1), PALETTE.material(rim), bevel=5, outline=1.2)
    studs = [{"circle": [x, y, 6]} for x in (margin + 8, margin + side - 8) for y in (margin + 8, margin + side - 10)]
    canvas.solid(canvas.mask(*studs), PALETTE.material(gem), bevel=5, outline=1.6)


@kind
def item(canvas, icon, of="gold", lock="gold"):
    """An item on its little cushion of light, as it lies in a cell."""
    size = canvas.width
    box = canvas.mask({"box": [2, 2, size - 4, size - 4, 10]})
    canvas.solid(box, PALETTE.material("dark_wood"), bevel=4, outline=1)
    light = canvas.mask({"circle": [size / 2, size * 0.55, size * 0.26]})
    canvas.glow(canvas.soften(light, size * 0.4), PALETTE.colour("amber"), 0.7)
    figure(canvas, icon, size * 0.12, size * 0.12, size * 0.76, roles={"of": of, "lock": lock})


@kind
def highlight(canvas, of):
    """A glowing frame around something chosen."""
    ring = canvas.mask({"box": [6, 6, canvas.width - 12, canvas.height - 12, 12], "width": 6})
    canvas.halo(ring, PALETTE.colour(of), 6, 1.3)
    canvas.solid(ring, PALETTE.material(f"gem {of}"), bevel=3)


@kind
def formation(canvas, rows):
    """Where the cards of a formation stand: 1 in front, 2 behind."""
    plain_plate(canvas, radius=16, rim_width=5)
    step = canvas.width / len(rows)
    for column, row in enumerate(rows):
        size = min(step * 0.8, canvas.height * 0.36)
        x = step * (column + 0.5) * 0.92 + canvas.width * 0.04
        figure(canvas, "battle" if row == 1 else "token", x - size / 2, canvas.height * (0.3 if row == 1 else 0.68) - size / 2, size, roles={"of": "gold"})


@kind
def rarity(canvas, gem, rim, wings=False, crown=False):
    """How rare a card is: a gem, the richer set the rarer."""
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
    canvas.glow(fields.blur(canvas.mask({"circle": [middle, y + radius * 0.3, radius * 0.3]}), 8 * canvas.detail) * stone, (1, 0.9, 0.9), 0.5)


@kind
def ribbon(canvas, icon=None, of="crimson_enamel"):
    """A band with swallow tails."""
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
def spinner(canvas, sparks=10):
    """A ring of sparks, each dimmer than the one before it."""
    middle, radius = canvas.width / 2, canvas.width * 0.38
    for index in range(sparks):
        angle, share = 2 * np.pi * index / sparks, (index + 1) / sparks
        spot = {"circle": [middle + radius * np.sin(angle), middle - radius * np.cos(angle), 3 + 6 * share]}
        mask = canvas.mask(spot)
        canvas.halo(mask, PALETTE.colour("ember"), 10, 1.2 * share)
        canvas.solid(mask, PALETTE.material("gold"), bevel=6)


@kind
def window(canvas, opening, rim="gold"):
    """A heavy frame around an opening, over whatever the picture holds."""
    x, y, width, height = opening
    for grown, material, bevel in ((10, rim, 5), (6, "dark_wood", 4), (2, rim, 2)):
        outer = canvas.mask({"box": [x - grown, y - grown, width + 2 * grown, height + 2 * grown, 12]})
        inner = canvas.mask({"box": [x, y, width, height, 6]})
        canvas.solid(np.clip(outer - inner, 0, 1), PALETTE.material(material), bevel=bevel, outline=1)
    size = 84
    for left, mirrored in ((x - 12, False), (x + width + 12 - size, True)):
        figure(canvas, "corner", left, y - 12, size, mirrored=mirrored)
        figure(canvas, "corner", left, y + height + 12 - size, size, mirrored=mirrored, flipped=True)


@kind
def surround(canvas, opening):
    """Black everywhere but in a window with soft edges."""
    hole = canvas.soften(canvas.mask({"box": opening}), 30)
    canvas.blend(1 - hole, (0, 0, 0))


@kind
def wall(canvas, pillar=None, block=(128, 64)):
    """The stones of the hold's halls; with a pillar, the dark side of one."""
    width, height = block
    stones = []
    for row in range(round(canvas.height / height) + 1):
        for column in range(-1, round(canvas.width / width) + 1):
            stones.append({"box": [(column + row % 2 / 2) * width + 1.5, row * height + 1.5, width - 3, height - 3, 6]})
    canvas.blend(np.ones(canvas.shape, np.float32), PALETTE.colour("night"))
    canvas.solid(canvas.mask(*stones), PALETTE.material("night_stone"), bevel=5)
    light = canvas.mask({"circle": [canvas.width / 2, canvas.height * 0.3, canvas.width * 0.3, canvas.height * 0.22]})
    if not pillar:
        canvas.glow(canvas.soften(light, canvas.width * 0.6), PALETTE.colour("amber"), 0.3)
        vignette(canvas, np.ones(canvas.shape, np.float32), 0.4, 10)
        return
    x = canvas.width - 40 if pillar == "right" else 0
    away = np.linspace(1, 0, canvas.shape[1]) if pillar == "right" else np.linspace(0, 1, canvas.shape[1])
    canvas.blend(np.broadcast_to(np.sqrt(away).astype(np.float32), canvas.shape), PALETTE.colour("night"), 0.9)
    canvas.solid(canvas.mask({"box": [x, -40, 40, canvas.height + 80]}), PALETTE.material("dark_wood"), bevel=14, outline=2)
    for side in (x + 2, x + 32):
        canvas.solid(canvas.mask({"box": [side, -40, 6, canvas.height + 80]}), PALETTE.material("gold"), bevel=3, outline=1)


@kind
def frieze(canvas, crest=False):
    """A band of carved wood between two golden edges."""
    plate(canvas, (-20, 1, canvas.width + 40, canvas.height - 2), "gold", "dark_wood", 4, 5, bevel=12, shadow=0)
    canvas.blend(np.ones(canvas.shape, np.float32), PALETTE.colour("night"), 0.35)
    if crest:
        middle = canvas.height / 2
        figure(canvas, "crest", canvas.width / 2 - 70, middle - 56, 140)
        for place in (0.2, 0.8):
            figure(canvas, "stud", canvas.width * place - 20, middle - 20, 40)
