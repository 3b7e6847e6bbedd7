"""Pictures for the adventure's maps: the arrows on the road, the ripples on the water and the menu's buttons."""
import numpy as np

from . import fields
from .kinds import RIM, fade_when_disabled, figure, gloss, kind, plate
from .lettering import write
from .palette import PALETTE

# ARROW is the outline of an arrow to a tile's lower right side (se). Each function turns its points to one of the four
# sides.
TURNS = {"se": lambda u, v: (u, v), "sw": lambda u, v: (v, u), "nw": lambda u, v: (1 - u, v), "ne": lambda u, v: (v, 1 - u)}
ARROW = [(0.08, 0.34), (0.5, 0.34), (0.5, 0.1), (0.96, 0.5), (0.5, 0.9), (0.5, 0.66), (0.08, 0.66)]


@kind
def road_arrow(canvas, towards, of="bronze", halo=None):
    """An arrow that lies on the ground."""
    width, height = canvas.width - 12, canvas.height - 14
    corners = [TURNS[towards](u, v) for u, v in ARROW]
    places = [f"{6 + (u - v + 1) / 2 * width:.1f} {5 + (u + v) / 2 * height:.1f}" for u, v in corners]
    arrow = canvas.mask({"path": f"M{' L'.join(places)} Z"})
    if halo:
        canvas.halo(arrow, PALETTE.colour(halo), 7, 1.4)
    canvas.shadow(arrow, 3, 4)
    canvas.solid(arrow, PALETTE.material(of), bevel=6, outline=2.2)


@kind
def ripples(canvas, phase):
    """Two rings on the water that grow and fade out. `phase` is the moment to draw, from 0 (start) to 1 (end)."""
    for start, size in ((0.0, 0.3), (0.45, 0.2)):
        age = (phase + start) % 1
        radius = canvas.width * size * (0.25 + age)
        x = canvas.width * (0.46 if start else 0.54)
        ring = canvas.mask({"circle": [x, canvas.height / 2, radius, radius / 2], "width": 2.2})
        canvas.blend(canvas.soften(ring, 1.5), PALETTE.colour("#d8f0ff"), 0.4 * np.sin(np.pi * age))


@kind
def menu_button(canvas, icon, words, state="normal", text=24, of="night_stone", share=0.66, beside=False):
    """A button with a pictogram and its name. The name stands under the pictogram, or with `beside` to its right."""
    width, height = canvas.width, canvas.height
    box = (3, 3, width - 6, height - 9)
    filling = {"normal": of, "pressed": "bright_enamel", "disabled": "grey_enamel"}[state]
    inside = plate(canvas, box, RIM[state], filling, 14, 4, bevel=8, shadow=4)
    gloss(canvas, inside, box, 0.1)
    size = height * share
    tone = "gold" if state != "disabled" else "iron"
    if beside:
        figure(canvas, icon, width * 0.3 - size / 2, (height - 3 - size) / 2, size)
        write(canvas, words, width * 0.63, (height - 3) / 2 + text * 0.36, text, tone)
    else:
        light = canvas.mask({"circle": [width / 2, size * 0.6, size * 0.24]})
        canvas.glow(fields.blur(light, size * 0.24 * canvas.detail) * inside, (0.75, 0.45, 0.25), 0.5)
        figure(canvas, icon, (width - size) / 2, height * 0.05, size)
        write(canvas, words, width / 2, height - 16, text, tone)
    fade_when_disabled(canvas, state)
