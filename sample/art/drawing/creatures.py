"""Creatures without a background."""
import numpy as np

from . import fields
from .kinds import figure, kind


@kind
def figures(canvas, things, fading=0):
    """Draws figures of figures.yaml one over the other. `at` of each figure is its x, y and size. The lowest `fading`
    pixels of the picture fade out."""
    for thing in things:
        figure(canvas, thing["figure"], *thing["at"], roles=thing.get("roles"))
    if fading:
        up = np.arange(canvas.shape[0], 0, -1, dtype=np.float32) / canvas.detail
        canvas.pixels *= fields.smoothstep(0, fading, up)[:, None, None]
