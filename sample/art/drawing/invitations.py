"""Pictures for recruiting: those of the pools of cards, and the doorkeeper's speech bubble."""
import cairo
import numpy as np

from . import sheets
from .heroes import draw_character, lay
from .canvas import Canvas
from .kinds import figure, kind, plate, vignette
from .landscapes import landscape
from .lettering import write
from .palette import PALETTE
from .panels import panel, window
from .sources import Source

HEROES = Source("heroes.yaml")


def _stand(canvas, key, x, head, size):
    """Draws a character on the canvas, with its head at (x, head)."""
    character, (head_x, head_y) = draw_character(HEROES[key], seed=sum(map(ord, key)))
    bytes_ = sheets.to_bytes(character.pixels)
    picture = cairo.ImageSurface.create_for_data(bytes_, cairo.FORMAT_ARGB32, bytes_.shape[1], bytes_.shape[0])
    target = cairo.ImageSurface(cairo.FORMAT_ARGB32, canvas.shape[1], canvas.shape[0])
    context = cairo.Context(target)
    context.scale(canvas.detail, canvas.detail)
    context.translate(x - head_x * size, head - head_y * size)
    context.scale(size / character.detail, size / character.detail)
    context.set_source_surface(picture)
    context.get_source().set_filter(cairo.FILTER_BEST)
    context.paint()
    target.flush()
    layer = Canvas(canvas.width, canvas.height, canvas.detail)
    layer.pixels = np.frombuffer(target.get_data(), np.uint8).reshape(*canvas.shape, 4).astype(np.float32) / 255
    layer.pixels = layer.pixels[..., [2, 1, 0, 3]]
    canvas.blend(canvas.soften(layer.pixels[..., 3], 10), PALETTE.colour("night"), 0.5)
    lay(canvas, layer)


@kind
def invitation(canvas, words, item, heroes, scene):
    """The picture of a pool of cards: its name, three of its heroes, and on a ledge the item that a new card costs. The
    page writes the price to the right of `item["number"]`, which is a fraction of the picture's width."""
    width, height = canvas.width, canvas.height
    landscape(canvas, **{"light": {"at": [width * 0.7, height * 0.5], "reach": 200, "colour": "amber"}, **scene})
    for number, key in ((0, heroes[0]), (2, heroes[2]), (1, heroes[1])):
        _stand(canvas, key, width * (0.54 + 0.16 * number), height * (0.34 if number == 1 else 0.42), 0.74)
    shade = np.broadcast_to(np.clip(1.25 - np.linspace(0, 2.6, canvas.shape[1]), 0, 1), canvas.shape)
    canvas.blend(shade.astype(np.float32), PALETTE.colour("night"), 0.75)
    write(canvas, words, width * 0.215, height * 0.52, 33, "gold", halo="ember")
    window(canvas, (12, 12, width - 24, height - 24))
    ledge = plate(canvas, (-10, height - 50, width + 20, 44), "gold", "dark_wood", 4, 3, bevel=6, shadow=6)
    canvas.blend(ledge, PALETTE.colour("night"), 0.4)
    figure(canvas, item["icon"], width * item["number"] - 33, height - 45, 32, roles={"of": item.get("of", "gold")})
    edge = canvas.mask({"box": [1, 1, width - 2, height - 2, 14]})
    canvas.pixels *= edge[..., None]


@kind
def gallery_wall(canvas):
    """A piece of a wall, on which a page shows one card of a pool. Several pieces side by side look like one wall."""
    width, height, frame = canvas.width, canvas.height, 270
    wall = plate(canvas, (-40, 2, width + 80, height - 7), "gold", "night_stone", 4, 5, bevel=4, shadow=4)
    middle = canvas.mask({"circle": [width / 2, height / 2, frame * 0.6, height * 0.4]})
    canvas.glow(canvas.soften(middle, 70) * wall, PALETTE.colour("amber"), 0.7)
    for x in (width * 0.14, width * 0.86):
        light = canvas.mask({"circle": [x, height * 0.46, 30]})
        canvas.glow(canvas.soften(light, 46) * wall, PALETTE.colour("ember"), 0.9)
        figure(canvas, "lantern", x - 48, height * 0.46 - 48, 96, roles={"of": "gold"})
    side = (width - frame) / 2
    panel(canvas, "night_stone", edges=(side, 9, side, 12), radius=14, rim_width=5, border=5)


@kind
def speech(canvas):
    """A speech bubble. Its tip points to the right, where the speaker stands."""
    width, height = canvas.width - 34, canvas.height - 6
    beak = canvas.mask({"path": f"M{width - 12} {height * 0.4} L{canvas.width - 3} {height * 0.62} L{width - 12} {height * 0.72} Z"})
    canvas.solid(beak, PALETTE.material("gold"), bevel=4, outline=1.5)
    inside = plate(canvas, (3, 2, width - 6, height - 4), "gold", "night_stone", 24, 5, bevel=5, shadow=4)
    vignette(canvas, inside, 0.3, 24)
