"""Cards: a character in front of a background, in a frame that shows the card's rarity. Smaller pictures show only the
head."""
import cairo
import numpy as np

from workshop import blame

from . import fields, sheets
from .bodies import Body
from .canvas import Canvas
from .kinds import figure, kind
from .landscapes import landscape
from .palette import PALETTE
from .sources import Source

SCENES = Source("scenes.yaml")
WIDTH, HEIGHT, MIDDLE = 320, 440, 160
GROUND, STRIP, RIM = 366, 70, 13
SCALE = 0.8  # the finished card is smaller than WIDTH x HEIGHT by this factor
# the scales of the tallest and of the shortest characters, with which they fit on their card
TALLEST, SHORTEST = 0.86, 1.16

# For each rarity: the material of the rim, that of its stones, and the ornament on its upper edge.
FRAMES = {
    "common": ("iron", "iron", None),
    "uncommon": ("bronze", "emerald", None),
    "rare": ("steel", "sapphire", None),
    "epic": ("gold", "amethyst", "crest"),
    "legendary": ("gold", "ruby", "crown"),
}


def draw_scene(canvas, look):
    scene = SCENES[look["scene"]]
    with blame(f"scenes.yaml {look['scene']}"):
        light = {"at": [MIDDLE, 190], "reach": 190, "colour": look["aura"]}
        landscape(canvas, **{"light": light, "edges": 0.4, **scene})
    spot = canvas.mask({"circle": [MIDDLE, GROUND, 100, 20]})
    canvas.glow(canvas.soften(spot, 40), PALETTE.colour(look["aura"]), 0.5)
    canvas.blend(canvas.soften(canvas.mask({"circle": [MIDDLE, GROUND + 2, 78, 11]}), 10), PALETTE.colour("ink"), 0.7)


def draw_character(look, seed):
    """Draws only the character, with the light of its aura on its edges. Returns the canvas and the position of the
    head."""
    canvas = Canvas(WIDTH, HEIGHT, scale=SCALE)
    body = Body(canvas, look, fitting_place(look), seed)
    body.draw()
    alpha = canvas.pixels[..., 3]
    edge = np.clip(alpha - fields.blur(alpha, 9 * canvas.detail), 0, 1) * 2
    canvas.glow(edge, PALETTE.colour(look["aura"]), 0.55)
    return canvas, body.head.transform_point(MIDDLE, 165)


def fitting_place(look):
    """Returns the matrix that moves and scales a character so that it fits on the card together with its weapon and
    helmet."""
    margin = 100
    sketch = Canvas(WIDTH + 2 * margin, HEIGHT + margin, detail=1)
    Body(sketch, look, cairo.Matrix(x0=MIDDLE + margin, y0=GROUND + margin), 1).draw()
    solid = sketch.pixels[..., 3] > 0.7
    top = np.flatnonzero(solid.any(axis=1))[0] - margin
    columns = np.flatnonzero(solid.any(axis=0)) - margin
    left, right = columns[0] - MIDDLE, columns[-1] - MIDDLE
    size = min((GROUND - 6) / (GROUND - top), (WIDTH - 8) / (right - left), SHORTEST)
    size = max(size, TALLEST)
    return cairo.Matrix(size, 0, 0, size, MIDDLE - size * (left + right) / 2 * 0.8, GROUND)


def lay(canvas, above):
    canvas.pixels = canvas.pixels * (1 - above.pixels[..., 3:]) + above.pixels


def card_area(canvas):
    """Returns two areas: the whole card with its rounded corners, and the part inside its rim."""
    whole = canvas.mask({"box": [1, 1, WIDTH - 2, HEIGHT - 2, 20]})
    return whole, canvas.mask({"box": [RIM, RIM, WIDTH - 2 * RIM, HEIGHT - 2 * RIM, 11]})


def frame_card(canvas, rarity):
    """Draws the card's rim, and the strip along its lower edge on which pages show the stars and the level."""
    rim, gem, crest = FRAMES[rarity]
    whole, hollow = card_area(canvas)
    strip = canvas.mask({"box": [0, HEIGHT - STRIP, WIDTH, STRIP]}) * hollow
    canvas.blend(strip, PALETTE.colour("night"), 0.78)
    line = canvas.mask({"box": [RIM, HEIGHT - STRIP - 2, WIDTH - 2 * RIM, 4]})
    canvas.solid(line, PALETTE.material(rim), bevel=2, outline=1)
    canvas.solid(np.clip(whole - hollow, 0, 1), PALETTE.material(rim), bevel=5)
    for inset in (4.5, 10):
        groove = canvas.mask({"box": [inset, inset, WIDTH - 2 * inset, HEIGHT - 2 * inset, 20 - inset], "width": 1.4})
        canvas.blend(groove, PALETTE.colour("ink"), 0.55)
    for x, y in ((MIDDLE, HEIGHT - 8), (8, HEIGHT / 2), (WIDTH - 8, HEIGHT / 2)):
        stone = canvas.mask({"star": [x, y, 11, 7, 2]})
        canvas.solid(stone, PALETTE.material(gem), bevel=5, outline=2.5)
    if crest:
        figure(canvas, crest, MIDDLE - 26, -4, 52)
        for x, mirrored in ((1, False), (WIDTH - 47, True)):
            figure(canvas, "corner", x, 1, 46, mirrored=mirrored)
            figure(canvas, "corner", x, HEIGHT - 47, 46, mirrored=mirrored, flipped=True)
    return whole


def shrink(canvas, x, y, side, size, rim, dark=(0.57, 1)):
    """Returns the square of `side` pixels around (x, y) as a picture of `size` pixels with a thin rim. Levels and
    amounts are written on its lower part, so that part is darker. `dark` holds the heights where the darkening begins
    and ends (0 is the upper edge, 1 the lower one)."""
    small = Canvas(size, size)
    target = cairo.ImageSurface(cairo.FORMAT_ARGB32, small.shape[1], small.shape[0])
    context = cairo.Context(target)
    context.scale(small.shape[1] / side / canvas.detail, small.shape[0] / side / canvas.detail)
    source = sheets.to_bytes(canvas.pixels)
    surface = cairo.ImageSurface.create_for_data(source, cairo.FORMAT_ARGB32, source.shape[1], source.shape[0])
    left = min(max(x - side / 2, 0), WIDTH - side)
    top = min(max(y - side / 2, 0), HEIGHT - side)
    context.set_source_surface(surface, -left * canvas.detail, -top * canvas.detail)
    context.get_source().set_filter(cairo.FILTER_BEST)
    context.paint()
    target.flush()
    pixels = np.frombuffer(target.get_data(), np.uint8).reshape(*small.shape, 4).astype(np.float32) / 255
    small.pixels = pixels[..., [2, 1, 0, 3]] * small.mask({"box": [1, 1, size - 2, size - 2, 9]})[..., None]
    down = np.linspace(0, 1, small.shape[0])
    low = np.interp(down, dark, (0, 1))[:, None] * small.pixels[..., 3]
    small.blend(low.astype(np.float32), PALETTE.colour("night"), 0.85)
    ring = small.mask({"box": [2.5, 2.5, size - 5, size - 5, 8], "width": 3})
    small.solid(ring, PALETTE.material(rim), bevel=2, outline=0.8)
    return sheets.to_bytes(small.finish())


def draw_character_pictures(key, look):
    """Returns three pictures of a character as files: the card, the head for the forge's boxes, and the small icon."""
    canvas = Canvas(WIDTH, HEIGHT, scale=SCALE)
    draw_scene(canvas, look)
    character, (x, y) = draw_character(look, seed=sum(map(ord, key)))
    shade = character.soften(character.pixels[..., 3], 14)

    portrait = Canvas(WIDTH, HEIGHT, scale=SCALE)
    portrait.pixels = canvas.pixels.copy()
    portrait.blend(shade, PALETTE.colour("night"), 0.5)
    lay(portrait, character)
    # The forge shows a level and stars on the lower half of this picture, so the face has to be in its upper half.
    head = shrink(portrait, x, y + 30, 160, 100, "bronze", dark=(0.42, 0.6))
    pictures = {"head": head, "ico": shrink(portrait, x, y, 150, 100, "bronze")}

    whole = frame_card(canvas, look["rarity"])
    canvas.blend(shade, PALETTE.colour("night"), 0.5)
    lay(canvas, character)  # drawn after the frame, since the character may reach over it
    canvas.pixels *= np.maximum(whole, character.pixels[..., 3])[..., None]
    pictures["card"] = sheets.to_bytes(canvas.finish())
    return {f"iphone/{folder}/{key}.png": sheets.to_png(picture) for folder, picture in pictures.items()}


@kind
def card_place(canvas):
    """A blank card. Its middle is nearly transparent, so that the background can be seen."""
    top = (canvas.height - HEIGHT) / 2
    whole = canvas.mask({"box": [2, top + 2, WIDTH - 4, HEIGHT - 4, 18]})
    hole = canvas.mask({"box": [34, top + 34, WIDTH - 68, HEIGHT - 68, 10]})
    canvas.blend(hole, PALETTE.colour("night"), 0.3)
    canvas.solid(np.clip(whole - hole, 0, 1), PALETTE.material("crimson_enamel"), bevel=10, outline=1)
    for inset, wide in ((4, 7), (31, 6)):
        line = [inset, top + inset, WIDTH - 2 * inset, HEIGHT - 2 * inset, 18 - inset / 4]
        canvas.solid(canvas.mask({"box": line, "width": wide}), PALETTE.material("gold"), bevel=3, outline=1.5)


@kind
def card_back(canvas, icon="crest"):
    """A card with a pictogram in place of a character."""
    canvas.blend(np.ones(canvas.shape, np.float32), PALETTE.colour("crimson"))
    diamonds = [{"star": [x * 40 + y % 2 * 20, y * 20, 15, 10, 2]} for y in range(24) for x in range(9)]
    canvas.solid(canvas.mask(*diamonds), PALETTE.material("crimson_enamel"), bevel=5)
    _, hollow = card_area(canvas)
    canvas.blend(np.clip(1.1 - fields.blur(hollow, 60 * canvas.detail), 0, 1), PALETTE.colour("night"), 0.8)
    middle = canvas.mask({"circle": [MIDDLE, 200, 84]})
    canvas.solid(middle, PALETTE.material("gold"), bevel=8, outline=3)
    canvas.solid(canvas.mask({"circle": [MIDDLE, 200, 74]}), PALETTE.material("night_stone"), bevel=8, outline=2)
    figure(canvas, icon, MIDDLE - 52, 148, 104)
    whole = frame_card(canvas, "uncommon")
    canvas.pixels *= whole[..., None]
