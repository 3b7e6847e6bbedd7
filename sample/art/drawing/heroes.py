"""Characters put together from parts: a whole card, the head alone and the small icon."""
import cairo
import numpy as np

from workshop import Mistake

from . import fields, sheets
from .canvas import Canvas
from .figures import draw_figure, matrix
from .kinds import figure, kind
from .palette import PALETTE
from .sources import Source

PARTS = Source("parts.yaml")
DEFAULTS = {"skin": "fair", "hair_colour": "black", "cloth": "night", "metal": "steel", "iris": "royal", "aura": "ember"}
WIDTH, HEIGHT, MIDDLE = 320, 440, 160


def layers_of(look):
    """The layers of all chosen parts in the order in which they are drawn."""
    head = look.get("head", "man")
    chosen = {"head": head, **look}
    if "eyes" not in look and head in PARTS.section("eyes"):  # the others have their eyes drawn in
        chosen["eyes"] = head
    places = {group: [] for group in PARTS}
    if unknown := chosen.keys() - places.keys() - DEFAULTS.keys():
        raise Mistake(f"knows no {', '.join(sorted(unknown))}")
    for group in filter(chosen.get, places):
        for layer in PARTS.section(group)[chosen[group]]:
            places[layer.get("at", group)].append(layer)
    return [layer for layers in places.values() for layer in layers]


def draw_scenery(canvas, aura):
    """Smoke, lit from behind the character."""
    light, night = PALETTE.colour(aura), PALETTE.colour("night")
    height, width = canvas.shape
    y, x = np.mgrid[0:height, 0:width].astype(np.float32) / canvas.detail
    distance = np.hypot(x - MIDDLE, (y - 150) * 0.85) / 240
    angle = np.arctan2(y - 150, x - MIDDLE)
    smoke = fields.noise(canvas.shape, (90 * canvas.detail, 120 * canvas.detail), seed=5)
    rays = 0.5 + 0.5 * np.sin(angle * 14 + smoke * 5)
    strength = np.clip(1 - distance, 0, 1) ** 1.4 * (0.45 + 0.75 * smoke + 0.18 * rays)
    colour = night + (light - night) * np.clip(strength, 0, 1)[..., None]
    canvas.pixels[..., :3], canvas.pixels[..., 3] = colour, 1


def draw_bust(canvas, look, seed):
    roles = {**DEFAULTS, **look}
    roles["hair"] = roles["hair_colour"]
    draw_figure(canvas, layers_of(look), matrix(-20, -8, 1.03), roles, MIDDLE, seed)


def draw_character(key, look):
    """A character before its scenery, with the light of its aura on its edges."""
    canvas, bust = Canvas(WIDTH, HEIGHT), Canvas(WIDTH, HEIGHT)
    draw_scenery(canvas, look["aura"])
    draw_bust(bust, look, seed=sum(map(ord, key)))
    body = bust.pixels[..., 3]
    edge = np.clip(body - fields.blur(body, 12 * bust.detail), 0, 1) * 2
    bust.glow(edge, PALETTE.colour(look["aura"]), 0.8)
    dusk = np.linspace(-0.9, 0.75, body.shape[0], dtype=np.float32).clip(0)[:, None] * body
    bust.blend(dusk, PALETTE.colour("night"))
    canvas.halo(body, PALETTE.colour("night"), 16, 0.8)
    canvas.pixels = canvas.pixels * (1 - bust.pixels[..., 3:]) + bust.pixels
    return canvas


def frame_card(canvas, rim="gold"):
    """A frame with a strip for the stars and the level, and nothing outside its rounded corners."""
    whole = canvas.mask({"box": [1, 1, WIDTH - 2, HEIGHT - 2, 20]})
    hollow = canvas.mask({"box": [13, 13, WIDTH - 26, HEIGHT - 26, 11]})
    canvas.blend(canvas.mask({"box": [0, HEIGHT - 70, WIDTH, 70]}), PALETTE.colour("night"), 0.6)
    shade = np.clip(1.1 - fields.blur(hollow, 34 * canvas.detail), 0, 1)
    canvas.blend(shade * hollow, PALETTE.colour("night"), 0.8)
    canvas.solid(np.clip(whole - hollow, 0, 1), PALETTE.material(rim), bevel=5)
    line = canvas.mask({"box": [13, HEIGHT - 72, WIDTH - 26, 4]})
    canvas.solid(line, PALETTE.material(rim), bevel=2, outline=1)
    canvas.pixels *= whole[..., None]
    for x, mirrored in ((0, False), (WIDTH - 64, True)):
        figure(canvas, "corner", x, 0, 64, mirrored=mirrored)


def shrink(canvas, x, y, side, size):
    """The square of `side` at (x, y), as a picture of `size` pixels with a thin rim."""
    small = Canvas(size, size)
    target = cairo.ImageSurface(cairo.FORMAT_ARGB32, small.shape[1], small.shape[0])
    context = cairo.Context(target)
    context.scale(small.shape[1] / side / canvas.detail, small.shape[0] / side / canvas.detail)
    source = sheets.to_bytes(canvas.pixels)
    surface = cairo.ImageSurface.create_for_data(source, cairo.FORMAT_ARGB32, source.shape[1], source.shape[0])
    context.set_source_surface(surface, -x * canvas.detail, -y * canvas.detail)
    context.get_source().set_filter(cairo.FILTER_BEST)
    context.paint()
    target.flush()
    pixels = np.frombuffer(target.get_data(), np.uint8).reshape(*small.shape, 4).astype(np.float32) / 255
    small.pixels = pixels[..., [2, 1, 0, 3]] * small.mask({"box": [1, 1, size - 2, size - 2, 9]})[..., None]
    ring = small.mask({"box": [2.5, 2.5, size - 5, size - 5, 8], "width": 3})
    small.solid(ring, PALETTE.material("bronze"), bevel=2, outline=0.8)
    return sheets.to_bytes(small.finish())


def draw_character_pictures(key, look):
    """The card, the head for the forge's boxes and the small icon, as files."""
    canvas = draw_character(key, look)
    face = (60, 40, 200)
    pictures = {"head": shrink(canvas, *face, 132), "ico": shrink(canvas, *face, 92)}
    frame_card(canvas)
    pictures["card"] = sheets.to_bytes(canvas.finish())
    return {f"iphone/{folder}/{key}.png": sheets.to_png(picture) for folder, picture in pictures.items()}


@kind
def card_back(canvas, icon="crest"):
    """A card without a character."""
    draw_scenery(canvas, "crimson")
    diamonds = [{"star": [x * 40 + y % 2 * 20, y * 20, 15, 10, 2]} for y in range(24) for x in range(9)]
    canvas.solid(canvas.mask(*diamonds), PALETTE.material("crimson_enamel"), bevel=5)
    middle = canvas.mask({"circle": [MIDDLE, 200, 84]})
    canvas.solid(middle, PALETTE.material("gold"), bevel=8, outline=3)
    canvas.solid(canvas.mask({"circle": [MIDDLE, 200, 74]}), PALETTE.material("night_stone"), bevel=8, outline=2)
    figure(canvas, icon, MIDDLE - 52, 148, 104)
    frame_card(canvas, "bronze")
