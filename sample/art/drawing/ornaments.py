"""Signs with words, rings on the ground, rays and seals."""
import itertools

import numpy as np

from . import fields
from .figures import matrix
from .kinds import figure, imprint, kind, plate
from .lettering import write
from .palette import PALETTE


@kind
def captioned(canvas, icon, words, text=24, halo=None, above=0, below=0):
    """A pictogram with its name under it. `above` and `below` are the free space at the upper and at the lower edge."""
    size = canvas.height - above - below - text * 0.9
    x = (canvas.width - size) / 2
    if halo:
        spot = canvas.mask({"circle": [canvas.width / 2, above + size * 0.55, size * 0.3]})
        canvas.halo(spot, PALETTE.colour(halo), size * 0.3, 0.8)
    figure(canvas, icon, x + 3, above + 2, size - 6)
    write(canvas, words, canvas.width / 2, canvas.height - below - text * 0.22, text, "gold")


@kind
def heading(canvas, words, text):
    """A title on a board between two gems."""
    width, height = canvas.width, canvas.height
    board = (height * 0.3, 3, width - height * 0.6, height - 8)
    plate(canvas, board, "gold", "crimson_enamel", 14, 5, bevel=10, shadow=4)
    size = height * 0.56
    for x in (height * 0.3, width - height * 0.3):
        figure(canvas, "stud", x - size / 2, (height - 5 - size) / 2, size)
    write(canvas, words, width / 2, height * 0.5 + text * 0.33, text, "gold", spacing=text * 0.2)


@kind
def shelf(canvas, words, text):
    """A board on which a page shows things side by side, with a caption at its upper edge."""
    plate(canvas, (2, 2, canvas.width - 4, canvas.height - 7), "gold", "crimson_enamel", 16, 6, bevel=8, shadow=3)
    write(canvas, words, canvas.width / 2, 10 + text * 0.9, text, "gold", spacing=text * 0.2)


@kind
def label(canvas, words, text, of="pearl", rim="bronze", filling="night_stone", high=0):
    """A small plate with a name on it. `high` is the height of the plate, if it is lower than the picture."""
    high = high or canvas.height
    box = (1, (canvas.height - high) / 2 + 1, canvas.width - 2, high - 3)
    plate(canvas, box, rim, filling, 8, 3, bevel=4, shadow=1.5)
    write(canvas, words, canvas.width / 2, canvas.height / 2 + text * 0.34, text, of, outline=2)


@kind
def valance(canvas, words, text, of="gold", filling="night_stone", cloth="crimson", left=0, first=0):
    """A curtain above a row of cards, on a rail with a sign. It hangs in arcs between studs, one of which is at
    x = `first`."""
    rail, depth, swag = 23, canvas.height * 0.58, 112
    studs = np.arange(first - swag, canvas.width + swag, swag)
    hems = [f"M{x} {rail + 14} Q{x + swag / 2} {rail + 14 + depth} {x + swag} {rail + 14}" for x in studs]
    swags = canvas.mask(*({"path": f"{hem} V{rail} h{-swag} Z"} for hem in hems))
    canvas.shadow(swags, 4, 5, 0.45)
    canvas.solid(swags, PALETTE.material(cloth), bevel=7)

    y, x = np.indices(canvas.shape, np.float32) / canvas.detail
    along = (x - first) / swag % 1
    folds = np.cos((y - rail) / (14 + depth * 2 * along * (1 - along)) * 6 * np.pi)
    canvas.blend(swags * (0.5 - folds / 2), PALETTE.colour("ink"), 0.34)

    canvas.solid(canvas.mask(*({"path": hem, "width": 3} for hem in hems)), PALETTE.material("gold"), 1.5, outline=0.6)
    plate(canvas, (-20, rail - 4, canvas.width + 40, 9), "gold", "dark_wood", 4, 2, bevel=3, shadow=2)
    for stud in studs:
        figure(canvas, "stud", stud - 9, rail - 9, 18)
    plate(canvas, (left + 1, rail - 17, 78, 34), "bronze", filling, 8, 3, bevel=4, shadow=1.5)
    write(canvas, words, left + 40, rail + text * 0.34, text, of, outline=2)


@kind
def bell_cord(canvas, icon):
    """A pictogram in the middle. A cord with small copies of the pictogram leads from it to a nail on the right."""
    x, y = canvas.width / 2, canvas.height / 2
    figure(canvas, icon, x - 28, y - 28, 56)
    start, low, end = (np.array([x + right, y + down]) for right, down in ((36, 4), (156, 26), (276, 12)))
    cord = canvas.mask({"path": "M{} {} Q{} {} {} {}".format(*start, *low, *end), "width": 4})
    canvas.shadow(cord, 3, 3, 0.4)
    canvas.solid(cord, PALETTE.material("crimson"), bevel=2, outline=1)
    for part in (0.1, 0.3, 0.5, 0.7, 0.9):
        hangs = start * (1 - part) ** 2 + low * 2 * part * (1 - part) + end * part**2
        figure(canvas, icon, hangs[0] - 14, hangs[1] - 2, 28)
    figure(canvas, "stud", end[0] - 8, end[1] - 8, 16)


@kind
def headings(canvas, words, text, filling="night_stone", above=0, fields=()):
    """A plate with several words, each centred at its own x. A page writes on the light `fields` between them. `above`
    is the free space above the plate."""
    height = canvas.height - above
    plate(canvas, (1, above + 1, canvas.width - 2, height - 3), "bronze", filling, 8, 3, bevel=4, shadow=1.5)
    for x in fields:
        plate(canvas, (x - 38, above + 6, 76, height - 13), "bronze", "parchment", 6, 2, bevel=2, shadow=0)
    for word, x in words.items():
        write(canvas, word, x, above + height / 2 - 1 + text * 0.36, text, "gold", outline=2)


@kind
def stamp(canvas, words, text, colour="blood", ground=None):
    """The print of a stamp. On a picture, it needs a `ground`: a colour behind its words."""
    width, height, turn = canvas.width, canvas.height, -0.16
    place = matrix(width / 2, height / 2, turn=np.degrees(turn))
    box = [-width * 0.44, -height * 0.3, width * 0.88, height * 0.6, 8]
    ring = canvas.mask({"box": box, "width": 4, "matrix": place})
    inner = [box[0] + 6, box[1] + 6, box[2] - 12, box[3] - 12, 4]
    ring = np.maximum(ring, canvas.mask({"box": inner, "width": 1.5, "matrix": place}))
    letters = type(canvas)(width, height, canvas.detail)
    ring = np.maximum(ring, write(letters, words, width / 2, height / 2 + text * 0.34, text, turn=turn))
    worn = fields.smoothstep(0.3, 0.42, fields.noise(canvas.shape, (14, 14), 4))
    if ground:
        canvas.blend(canvas.mask({"box": box, "matrix": place}), PALETTE.colour(ground), 0.8)
        worn = 0.5 + worn / 2
    canvas.blend(ring * worn, PALETTE.colour(colour), 0.92)


@kind
def rank(canvas, number):
    """A place in the ranking, at the left end of the picture. The first three places have a wreath of gold, steel or
    bronze."""
    rim = {1: "gold", 2: "steel", 3: "bronze"}.get(number, "iron")
    of = {1: "ruby", 2: "sapphire", 3: "emerald"}.get(number, "night_stone")
    middle, radius = canvas.height / 2, canvas.height * 0.34
    if number <= 3:
        leaves = []
        for side in (-1, 1):
            for step in range(7):
                angle = np.pi / 2 + side * (0.35 + step * 0.36)
                at = (middle + np.cos(angle) * radius * 1.18, middle + np.sin(angle) * radius * 1.18)
                place = matrix(*at, turn=np.degrees(angle) + side * 50 + (0 if side > 0 else 180))
                leaves.append({"path": "M-11 0 Q0 -8 12 0 Q0 8 -11 0 Z", "matrix": place})
        canvas.solid(canvas.mask(*leaves), PALETTE.material(rim), bevel=4, outline=2)
    disc = canvas.mask({"circle": [middle, middle, radius]})
    canvas.shadow(disc, 2, 4)
    canvas.solid(disc, PALETTE.material(rim), bevel=5, outline=2)
    canvas.solid(canvas.mask({"circle": [middle, middle, radius * 0.8]}), PALETTE.material(of), bevel=8, outline=1.5)
    size = radius * (1.1 if number < 10 else 0.85)
    write(canvas, str(number), middle, middle + size * 0.36, size, "pearl", "DejaVu Serif")


@kind
def vip(canvas, level):
    """The badge of a VIP level, with more precious stones for higher levels."""
    of = ["bronze", "emerald", "sapphire", "amethyst", "ruby"][min((level + 1) // 2, 4)]
    width, height = canvas.width, canvas.height
    side = width * 0.13  # left free on both sides, since the badge stands at the end of a sentence
    plate(canvas, (side, height * 0.24, width - 2 * side, height * 0.72), "gold", of, height * 0.3, 3, bevel=7, shadow=2)
    figure(canvas, "crown", width / 2 - height * 0.26, 0, height * 0.52)
    write(canvas, f"VIP{level}", width / 2, height * 0.83, height * (0.42 if level < 10 else 0.36), "pearl", "DejaVu Sans", outline=2)


@kind
def rays(canvas, count=12):
    """Light that streams out from behind something."""
    height, width = canvas.shape
    y, x = np.mgrid[0:height, 0:width].astype(np.float32) + 0.5
    away = np.hypot(x - width / 2, y - height / 2) / (width / 2)
    angle = np.arctan2(y - height / 2, x - width / 2)
    beam = 0.5 + 0.5 * np.cos(angle * count)
    narrow = 0.5 + 0.5 * np.cos(angle * count * 2 + 1)
    light = (beam**3 + 0.35 * narrow**6) * np.clip(1 - away, 0, 1) ** 1.1 + np.clip(1 - away * 1.7, 0, 1) ** 2
    light = np.clip(light, 0, 1)
    colour = PALETTE.colour("gold") + (1 - PALETTE.colour("gold")) * np.clip(light * 1.4 - 0.5, 0, 1)[..., None]
    canvas.paint(light, colour)


def _ellipse(canvas, share, **line):
    x, y = canvas.width / 2, canvas.height / 2
    return {"circle": [x, y, x * share, y * share], **line}


@kind
def ground_ring(canvas):
    """The round road on which cards walk in a circle, seen at an angle from above."""
    outer, inner = canvas.mask(_ellipse(canvas, 0.97)), canvas.mask(_ellipse(canvas, 0.74))
    canvas.blend(inner, PALETTE.colour("night"), 0.5)
    canvas.solid(np.clip(outer - inner, 0, 1), PALETTE.material("night_stone"), bevel=8, outline=1.5)
    for share in (0.965, 0.745):
        canvas.solid(canvas.mask(_ellipse(canvas, share, width=4)), PALETTE.material("gold"), bevel=2.5, outline=1)
    for index in range(16):
        angle = 2 * np.pi * (index + 0.5) / 16
        x = canvas.width / 2 * (1 + 0.855 * np.cos(angle))
        y = canvas.height / 2 * (1 + 0.855 * np.sin(angle))
        canvas.solid(canvas.mask({"circle": [x, y, 7, 3.6]}), PALETTE.material("ruby"), bevel=3, outline=1.6)


@kind
def ground_light(canvas):
    """The glow on the round road on which cards walk in a circle."""
    ring = canvas.mask(_ellipse(canvas, 0.78, width=canvas.height * 0.05))
    canvas.halo(ring, PALETTE.colour("ember"), canvas.height * 0.11, 1.3)
    canvas.blend(canvas.soften(ring, 4), PALETTE.colour("#ffe0a0"), 0.9)


@kind
def ground_shadow(canvas):
    """The shadow on the ground under a card or a person."""
    spot = canvas.soften(canvas.mask(_ellipse(canvas, 0.76)), canvas.height * 0.2)
    canvas.blend(spot, PALETTE.colour("#000000"), 0.6)


@kind
def pedestal(canvas):
    """A round stone on which a card stands."""
    width, height = canvas.width, canvas.height
    half, top, rise = width / 2 - 4, height * 0.36, height * 0.26
    body = f"M4 {top} V{top + rise} Q4 {height - 4} {width / 2} {height - 4} Q{width - 4} {height - 4} {width - 4} "
    body = canvas.mask({"path": f"{body}{top + rise} V{top} Z"})
    canvas.solid(body, PALETTE.material("night_stone"), bevel=6, outline=2)
    canvas.solid(canvas.mask({"circle": [width / 2, top, half, top - 4]}), PALETTE.material("gold"), bevel=4, outline=2)
    inside = canvas.mask({"circle": [width / 2, top, half * 0.92, (top - 4) * 0.88]})
    canvas.solid(inside, PALETTE.material("night_stone"), bevel=4, outline=1.5)
    light = canvas.mask({"circle": [width / 2, top, half * 0.4, top * 0.36]})
    canvas.glow(canvas.soften(light, top * 0.6) * inside, PALETTE.colour("ember"), 0.9)
    size = height * 0.3
    figure(canvas, "stud", width / 2 - size / 2, height - size - 3, size)


@kind
def pillar_of_light(canvas, phase):
    """Light that rises from the ground. The picture is the same at `phase` 0 and 1, so that the animation can be
    repeated."""
    height, width = canvas.shape
    y, x = np.mgrid[0:height, 0:width].astype(np.float32) / canvas.detail
    middle, foot = canvas.width / 2, canvas.height * 0.88
    rise = np.clip((foot - y) / foot, 0, 1)
    across = (x - middle) / (canvas.width * (0.33 + 0.1 * rise))
    floor = foot + canvas.height * 0.06 * np.sqrt(np.clip(1 - across**2, 0, 1))  # the light stands on a disc
    beams = sum(
        0.5 + 0.5 * np.cos(across * part + 2 * np.pi * (phase * turn + part))
        for part, turn in ((7, 1), (11, -1), (17, 2))
    )
    light = np.clip(1 - across**2, 0, 1) * (beams / 3) ** 1.3 * (1 - rise) ** 0.8 * np.clip((floor - y) / 6, 0, 1)
    colour = PALETTE.colour("ember")
    canvas.paint(light, colour + (1 - colour) * light[..., None])
    ring = canvas.mask({"circle": [middle, foot, canvas.width * 0.34, canvas.height * 0.07], "width": 4})
    canvas.halo(ring, colour, 14, 1.2)
    canvas.blend(canvas.soften(ring, 3), PALETTE.colour("#ffe0a0"), 0.8)
    rng = np.random.default_rng(3)
    for _ in range(46):
        start, at, size = rng.random(), rng.uniform(-1, 1), rng.uniform(1.2, 3.4)
        age = (phase + start) % 1
        sway = at * canvas.width * (0.3 + 0.1 * age) + 6 * np.sin(2 * np.pi * (phase + start) * 2)
        spot = canvas.mask({"circle": [middle + sway, foot - age * canvas.height * 0.82, size, size * 1.8]})
        fade = np.sin(np.pi * age) ** 0.7
        canvas.halo(spot, colour, 6, 1.1 * fade)
        canvas.blend(spot, PALETTE.colour("#fff0c8"), fade)


@kind
def corner_mark(canvas):
    """An ornament for the upper left corner of a row."""
    figure(canvas, "corner", 0, 0, canvas.width)


@kind
def rule(canvas, at=0.5, stud=0, of="bronze", right=0):
    """A line between two things, thin at its ends. `stud` is the size of a gem on it; 0 for none. `right` is the free
    space on its right."""
    width, y = canvas.width - right, canvas.height * at
    line = canvas.mask({"path": f"M1 {y} L{width / 2} {y - 2.5} L{width - 1} {y} L{width / 2} {y + 2.5} Z"})
    canvas.solid(line, PALETTE.material(of), bevel=1.5, outline=0.8)
    if stud:
        figure(canvas, "stud", (width - stud) / 2, y - stud / 2, stud)


@kind
def inlay(canvas, printed=None):
    """The pattern on a row of a list: a fine line with a flourish in each corner. `printed` is a figure in brown ink on
    the right. It stands below the upper corner, where rows show other things. Rows stretch this picture in the middle
    of its height."""
    width, height, margin = canvas.width, canvas.height, 12
    line = canvas.mask({"box": [margin, margin, width - 2 * margin, height - 2 * margin, 10], "width": 1.6})
    for x, y in itertools.product((margin, width - margin), (margin, height - margin)):
        towards_x, towards_y = np.sign(width / 2 - x), np.sign(height / 2 - y)
        curl = f"M{x} {y + 30 * towards_y} Q{x + 14 * towards_x} {y + 14 * towards_y} {x + 30 * towards_x} {y}"
        line = np.maximum(line, canvas.mask({"path": curl, "width": 1.6}))
    canvas.blend(line, PALETTE.colour("wood"), 0.5)
    if printed:
        size = height * 0.6
        field = canvas.mask({"box": [margin, margin, width - 2 * margin, height - 2 * margin, 10]})
        imprint(canvas, printed, width * 0.84 - size / 2, height * 0.34, size, field, 0.4)


@kind
def open_frame(canvas, opening):
    """A frame with a transparent middle. `opening` is the position and size of this middle."""
    x, y, width, height = opening
    outer = canvas.mask({"box": [2, 2, canvas.width - 4, canvas.height - 5, 14]})
    hole = canvas.mask({"box": [x, y, width, height, 8]})
    inner = canvas.mask({"box": [x - 5, y - 5, width + 10, height + 10, 11]})
    canvas.solid(np.clip(outer - hole, 0, 1), PALETTE.material("gold"), bevel=4, outline=1.5)
    middle = canvas.mask({"box": [7, 7, canvas.width - 14, canvas.height - 15, 10]})
    canvas.solid(np.clip(middle - inner, 0, 1), PALETTE.material("dark_wood"), bevel=5, outline=1)


@kind
def face_down(canvas):
    """The back of a small card."""
    width, height = canvas.width, canvas.height
    inside = plate(canvas, (3, 3, width - 6, height - 8), "gold", "crimson_enamel", 14, 6, bevel=5, shadow=3)
    diamonds = [{"star": [x * 30 + y % 2 * 15, y * 15, 11, 7, 2]} for y in range(14) for x in range(7)]
    canvas.solid(canvas.mask(*diamonds) * inside, PALETTE.material("crimson_enamel"), bevel=4)
    size = width * 0.56
    middle = canvas.mask({"circle": [width / 2, height / 2 - 2, size / 2]})
    canvas.solid(middle, PALETTE.material("gold"), bevel=5, outline=2.5)
    inner = canvas.mask({"circle": [width / 2, height / 2 - 2, size * 0.42]})
    canvas.solid(inner, PALETTE.material("night_stone"), bevel=5, outline=1.5)
    figure(canvas, "unknown", width / 2 - size * 0.29, height / 2 - 2 - size * 0.29, size * 0.58)
