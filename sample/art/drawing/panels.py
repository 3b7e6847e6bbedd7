"""Surfaces: panels, fields, bars, borders and walls."""
import numpy as np

from . import fields
from .canvas import Canvas
from .figures import matrix
from .kinds import figure, gloss, imprint, kind, plate, vignette
from .palette import PALETTE


@kind
def panel(
    canvas,
    filling="parchment",
    rim="gold",
    edges=(6, 6, 6, 6),
    radius=18,
    rim_width=7,
    border=0,
    corners=0,
    crest=0,
    shade=0.5,
    tray=None,
    printed=None,
    carved=None,
):
    """A framed area to write on. `edges` is the free space on its left, top, right and bottom. `border` is the width of
    a wooden band between the rims. `corners` and `crest` are the sizes of the ornaments. `tray` is a hollow for things
    on the panel. `carved` is a figure that is cut into the ground, and `printed` a faint figure, which shows where a
    page leaves the panel empty."""
    left, top, right, bottom = edges
    x, y, width, height = left, top, canvas.width - left - right, canvas.height - top - bottom
    if border:
        plate(canvas, (x, y, width, height), rim, "dark_wood", radius, rim_width, bevel=border * 0.7, shadow=6)
        step = rim_width + border
        x, y, width, height = x + step, y + step, width - 2 * step, height - 2 * step
        rivets = canvas.mask(*({"circle": [cx, cy, border * 0.16]} for cx, cy in _along(x, y, width, height, border)))
        canvas.solid(rivets, PALETTE.material("bronze"), bevel=3, outline=1)
        inside = plate(
            canvas, (x, y, width, height), rim, filling, max(radius - step, 6), rim_width * 0.6, bevel=3, shadow=3
        )
    else:
        inside = plate(canvas, (x, y, width, height), rim, filling, radius, rim_width, bevel=4, shadow=5)
    vignette(canvas, inside, shade, min(width, height) * 0.16)
    if printed:
        size = width * 0.74
        imprint(canvas, printed, x + (width - size) / 2, y + (height - size) * 0.5, size, inside, 0.16)
    if tray:
        vignette(canvas, plate(canvas, tray, "bronze", "night_stone", 14, 3, bevel=3, shadow=0), 0.4, 20)
    if carved:
        _inlay(canvas, inside, **carved)
    if crest:
        figure(canvas, "crest", (left + canvas.width - right - crest) / 2, top - crest * 0.3, crest)
    if corners:
        low, far = canvas.height - bottom + 5 - corners, canvas.width - right + 5 - corners
        for corner_x, mirrored in ((left - 5, False), (far, True)):
            figure(canvas, "corner", corner_x, top - 5, corners, mirrored=mirrored)
            figure(canvas, "corner", corner_x, low, corners, mirrored=mirrored, flipped=True)


def _inlay(canvas, inside, icon, at, opacity=1, roles=None):
    """Draws a figure on the ground of a panel, and cuts off what lies outside the area `inside`."""
    layer = Canvas(canvas.width, canvas.height, canvas.samples, canvas.detail / canvas.samples)
    figure(layer, icon, *at, roles=roles)
    cut = layer.pixels * (inside * opacity)[..., None]
    canvas.pixels[:] = cut + canvas.pixels * (1 - cut[..., 3:])


@kind
def doorstep(canvas, high, lamp, **panel_options):
    """A panel in the middle of the picture, `high` pixels high, with a lamp on each of its ends. `lamp` is the size of
    the lamps. The doorkeeper stands between them."""
    above = (canvas.height - high) / 2
    for x, mirrored in ((40 - lamp / 2, False), (canvas.width - 40 - lamp / 2, True)):
        figure(canvas, "lamp_post", x, above + 12 - lamp, lamp, mirrored=mirrored)
    panel(canvas, edges=(10, above + 10, 10, above + 12), **panel_options)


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
def plain_plate(
    canvas,
    filling="night_stone",
    rim="gold",
    radius=10,
    rim_width=3,
    margin=2,
    above=0,
    below=0,
    glossy=0.0,
):
    """A small plate, which pages may stretch: for fields, strips and frames of bars. `above` and `below` are the free
    space above and under it."""
    box = (margin, margin + above, canvas.width - 2 * margin, canvas.height - 2 * margin - 1 - above - below)
    inside = plate(canvas, box, rim, filling, radius, rim_width, bevel=3, shadow=2)
    if glossy:
        gloss(canvas, inside, box, glossy)


@kind
def tab_plate(canvas, notch, filling="night_stone", rim="gold", radius=10, rim_width=3):
    """A plate without its upper right corner, where something else lies. `notch` is the width and height of the gap."""
    outer = canvas.mask(*_tab(canvas, notch, 2, radius))
    canvas.shadow(outer, 1, 2)
    canvas.solid(outer, PALETTE.material(rim), bevel=rim_width * 0.8, outline=1.2)
    inside = canvas.mask(*_tab(canvas, notch, 2 + rim_width, radius - rim_width * 0.7))
    canvas.solid(inside, PALETTE.material(filling), bevel=3, outline=1)


def _tab(canvas, notch, margin, radius):
    """The outlines of a plate without its upper right corner: its left part is as high as the picture, the right one
    begins below the notch."""
    width, height = canvas.width - 2 * margin, canvas.height - 2 * margin
    gap, top = notch
    return (
        {"box": [margin, margin, width - gap, height, radius]},
        {"box": [margin, margin + top, width, height - top, radius]},
    )


@kind
def strip(canvas, clear=0.0):
    """A horizontal band. It looks the same in all columns, so pages may stretch it to any width. `clear` is how
    transparent it is, from 0 to 1."""
    inside = plate(canvas, (-40, 2, canvas.width + 80, canvas.height - 5), "gold", "dark_wood", 4, 4, bevel=4, shadow=2)
    canvas.pixels *= 1 - clear * inside[..., None]
    canvas.pixels[:] = canvas.pixels.mean(axis=1, keepdims=True)


@kind
def row_band(canvas):
    """A band behind a row of cards or words. It looks the same in all columns, so pages may stretch it to any width.
    Over it is free space, for a sign or a heading."""
    box = (-40, 23, canvas.width + 80, canvas.height - 27)
    inside = plate(canvas, box, "gold", "parchment", 4, 3, bevel=4, shadow=4)
    vignette(canvas, inside, 0.3, 24)
    canvas.pixels[:] = canvas.pixels.mean(axis=1, keepdims=True)


@kind
def filling(canvas, of, radius=6, margin=0):
    """The coloured part of a progress bar."""
    box = [margin, margin, canvas.width - 2 * margin, canvas.height - 2 * margin]
    inside = canvas.mask({"box": [*box, radius]})
    canvas.solid(inside, PALETTE.material(of), bevel=canvas.height * 0.35)
    gloss(canvas, inside, box, 0.3)


@kind
def plain(canvas, colour):
    canvas.blend(np.ones(canvas.shape, np.float32), PALETTE.colour(colour))


@kind
def beam(canvas, plaque=0, lower=False, plain=False, inlay=None, below=0):
    """The wooden beam along the upper edge of a page, or with `lower` along the lower edge. `plaque` is the width of a
    board for a title. `inlay` is the material of a strip along the whole beam, for a title or for buttons. A `plain`
    beam has no ornaments, since buttons stand on it. `below` is the free space under the beam."""
    # The pixels that the picture keeps free for the beam's shadow. A lower beam has only 2, above it: its shadow falls
    # downwards, out of the page, and texts stand close to its upper edge.
    shadow = 2 if lower else 8
    thickness, middle = canvas.height - shadow - below, canvas.width / 2
    top = shadow if lower else 0
    plate(
        canvas,
        (-20, top - (0 if lower else 20), canvas.width + 40, thickness + 20),
        "gold",
        "dark_wood",
        8,
        6,
        bevel=12,
        shadow=8,
    )
    # A plain lower beam has no bronze line, since texts stand in its place.
    if not (lower and plain):
        rim = canvas.mask({"box": [-20, top + 12 if lower else thickness - 16, canvas.width + 40, 4, 2]})
        canvas.solid(rim, PALETTE.material("bronze"), bevel=2, outline=1)
    if inlay:
        field = (-20, top + 20 if lower else 4, canvas.width + 40, thickness - 24)
        gloss(canvas, plate(canvas, field, "gold", inlay, 4, 3, bevel=10, shadow=3), field, 0.08)
        # Studs on both sides of a title, or between the buttons on the beam.
        for place in (0.2, 0.8):
            figure(canvas, "stud", canvas.width * place - 20, field[1] + field[3] / 2 - 20, 40)
    elif plaque:
        # Pages put a title at 0.4 of the beam's height from the top, so the board's middle is there, too.
        box = (middle - plaque / 2, 3, plaque, canvas.height * 0.8 - 6)
        board = plate(canvas, box, "gold", "crimson_enamel", 20, 6, bevel=14, shadow=6)
        gloss(canvas, board, box, 0.1)
        size = box[3] * 0.5
        for side in (box[0], box[0] + plaque):
            figure(canvas, "stud", side - size / 2, box[1] + box[3] / 2 - size / 2, size)
    elif not plain:
        size = thickness * 0.8
        figure(canvas, "crest", middle - size / 2, top - size * 0.06, size)
        for place in (0.25, 0.75):
            figure(canvas, "stud", canvas.width * place - 15, top + thickness / 2 - 12, 30)


@kind
def cell(canvas, rim, margin=12):
    """The ground on which an item lies. Items are half as wide as their cell, so the cell leaves room around itself."""
    side = canvas.width - 2 * margin
    inside = plate(canvas, (margin, margin, side, side - 2), rim, "night_stone", 14, 5, bevel=4, shadow=3)
    light = canvas.mask({"circle": [canvas.width / 2, canvas.height / 2, side * 0.2]})
    canvas.glow(fields.blur(light, side * 0.3 * canvas.detail) * inside, (0.75, 0.4, 0.3), 0.4)


@kind
def cell_border(canvas, rim, gem="sapphire", margin=12):
    """The frame around an item, which covers the item's edges. Its middle is transparent."""
    side, wide = canvas.width - 2 * margin, 11
    ring = canvas.mask({"box": [margin, margin, side, side - 2, 14]})
    hole = canvas.mask({"box": [margin + wide, margin + wide, side - 2 * wide, side - 2 - 2 * wide, 8]})
    canvas.solid(np.clip(ring - hole, 0, 1), PALETTE.material(rim), bevel=5, outline=1.2)
    studs = [{"circle": [x, y, 6]} for x in (margin + 7, margin + side - 7) for y in (margin + 7, margin + side - 9)]
    canvas.solid(canvas.mask(*studs), PALETTE.material(gem), bevel=5, outline=1.6)


@kind
def highlight(canvas, of, notch=(0, 0)):
    """A glowing frame that marks the chosen thing. `notch` is the size of a gap in its upper right corner."""
    ring = np.clip(canvas.mask(*_tab(canvas, notch, 3, 15)) - canvas.mask(*_tab(canvas, notch, 9, 9)), 0, 1)
    canvas.halo(ring, PALETTE.colour(of), 6, 1.3)
    canvas.solid(ring, PALETTE.material(f"gem {of}"), bevel=3)


@kind
def field(canvas, of, opacity, radius=10):
    """A half-transparent area behind words. It has no rim, since words could touch it."""
    canvas.blend(canvas.mask({"box": [0, 0, canvas.width, canvas.height, radius]}), PALETTE.colour(of), opacity)


@kind
def sign(canvas, plate_share=0.56, filling="dark_wood"):
    """A sign that hangs on two chains from whatever is above it."""
    width, height = canvas.width, canvas.height
    top = height * (0.98 - plate_share)
    links = [
        {"circle": [x, y, 3.2, 5], "width": 2.6}
        for x in (width * 0.14, width * 0.86)
        for y in range(2, int(top) + 4, 8)
    ]
    canvas.solid(canvas.mask(*links), PALETTE.material("gold"), bevel=2, outline=1.2)
    plate(canvas, (6, top, width - 12, height * plate_share - 2), "gold", filling, 12, 4, bevel=6, shadow=0)


@kind
def window(canvas, opening):
    """Draws a heavy frame around the `opening`, over what the picture already shows."""
    x, y, width, height = opening
    for grown, material, bevel in ((10, "gold", 5), (6, "dark_wood", 4), (2, "gold", 2)):
        outer = canvas.mask({"box": [x - grown, y - grown, width + 2 * grown, height + 2 * grown, 12]})
        inner = canvas.mask({"box": [x, y, width, height, 6]})
        canvas.solid(np.clip(outer - inner, 0, 1), PALETTE.material(material), bevel=bevel, outline=1)
    size = 84
    for left, mirrored in ((x - 12, False), (x + width + 12 - size, True)):
        figure(canvas, "corner", left, y - 12, size, mirrored=mirrored)
        figure(canvas, "corner", left, y + height + 12 - size, size, mirrored=mirrored, flipped=True)


@kind
def surround(canvas, opening):
    """A black picture with a transparent `opening`, whose edges are soft."""
    hole = canvas.soften(canvas.mask({"box": opening}), 30)
    canvas.blend(1 - hole, (0, 0, 0))


@kind
def wall(canvas, pillar=None, of="night_stone", joint="night", bevel=5):
    """The stones of the hold's halls. With a `pillar` on one side, the wall gets darker away from it. Small texts on
    the wall are easier to read if the joints are light and the bevel is low."""
    width, height = 128, 64
    stones = []
    for row in range(round(canvas.height / height) + 1):
        for column in range(-1, round(canvas.width / width) + 1):
            stones.append({"box": [(column + row % 2 / 2) * width + 1.5, row * height + 1.5, width - 3, height - 3, 6]})
    canvas.blend(np.ones(canvas.shape, np.float32), PALETTE.colour(joint))
    canvas.solid(canvas.mask(*stones), PALETTE.material(of), bevel=bevel)
    light = canvas.mask({"circle": [canvas.width / 2, canvas.height * 0.3, canvas.width * 0.3, canvas.height * 0.22]})
    if not pillar:
        canvas.glow(canvas.soften(light, canvas.width * 0.6), PALETTE.colour("amber"), 0.3)
        vignette(canvas, np.ones(canvas.shape, np.float32), 0.4, 10)
        return
    x = canvas.width - 40 if pillar == "right" else 0
    away = np.linspace(1, 0, canvas.shape[1]) if pillar == "right" else np.linspace(0, 1, canvas.shape[1])
    canvas.blend(np.broadcast_to(np.sqrt(away).astype(np.float32), canvas.shape), PALETTE.colour("night"), 0.9)
    canvas.solid(
        canvas.mask({"box": [x, -40, 40, canvas.height + 80]}), PALETTE.material("dark_wood"), bevel=14, outline=2
    )
    for side in (x + 2, x + 32):
        canvas.solid(
            canvas.mask({"box": [side, -40, 6, canvas.height + 80]}), PALETTE.material("gold"), bevel=3, outline=1
        )


@kind
def shrine(canvas, opening):
    """The frame around the hero on the hub. It has a post to the right of the `opening`, a beam over both, and on the
    beam a gable with a sun. On the left, the edge of the page takes the place of a post."""
    _, top, width, _ = opening
    middle, beam_top, post = width / 2, top - 42, canvas.width - width
    gable = beam_top - 106
    arch = f"M8 {beam_top + 8} Q12 {gable} {middle} {gable} Q{width - 12} {gable} {width - 8} {beam_top + 8} Z"
    outer = canvas.mask({"path": arch})
    canvas.shadow(outer, 3, 6)
    canvas.solid(outer, PALETTE.material("gold"), bevel=6, outline=1.5)
    place = matrix(middle, beam_top, 0.91, 0)
    place.translate(-middle, -beam_top)
    field = canvas.mask({"path": arch, "matrix": place})
    canvas.solid(field, PALETTE.material("crimson_enamel"), bevel=8, outline=1.2)
    beams = []
    for index in range(13):
        turn = np.pi * (index + 0.5) / 13
        across, along = np.array([np.sin(turn), -np.cos(turn)]), np.array([np.cos(turn), np.sin(turn)])
        tip, foot = along * 230, along * 52
        points = (foot + across * 3, tip + across * 11, tip - across * 11, foot - across * 3)
        beams.append({"path": "M" + " L".join(f"{middle + x} {beam_top - y}" for x, y in points) + " Z"})
    canvas.solid(canvas.mask(*beams) * field, PALETTE.material("gold"), bevel=3, outline=1)
    sun = canvas.mask({"circle": [middle, beam_top, 50]}) * field
    canvas.solid(sun, PALETTE.material("gold"), bevel=14, outline=2)

    plate(canvas, (width + 3, top - 14, post - 6, canvas.height - top + 8), "gold", "dark_wood", 6, 4, bevel=10, shadow=5)
    strip = (width + 16, top + 104, post - 32, canvas.height - top - 150)
    plate(canvas, strip, "gold", "crimson_enamel", 8, 3, bevel=6, shadow=2)
    for y in (strip[1], strip[1] + strip[3] / 2, strip[1] + strip[3]):
        figure(canvas, "stud", width + post / 2 - 13, y - 13, 26)
    plate(canvas, (width, canvas.height - 28, post - 1, 25), "gold", "dark_wood", 6, 4, bevel=8, shadow=4)
    plate(canvas, (-20, beam_top, canvas.width + 19, 42), "gold", "dark_wood", 8, 5, bevel=10, shadow=7)
    for x in np.linspace(28, width - 28, 7):
        canvas.solid(canvas.mask({"circle": [x, beam_top + 21, 4.5]}), PALETTE.material("bronze"), bevel=3, outline=1)
    figure(canvas, "crest", middle - 48, beam_top - 36, 96)
    figure(canvas, "lantern", width + post / 2 - 31, top + 14, 62, roles={"of": "gold"})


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
