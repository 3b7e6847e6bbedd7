"""Beings that stand alone, whatever shows behind them."""
import numpy as np

from . import fields
from .kinds import figure, kind


@kind
def figures(canvas, things, fading=0):
    """Figures of figures.yaml one over the other, each `at` its place and size. Over the lowest `fading` pixels they
    melt away."""
    for thing in things:
        figure(canvas, thing["figure"], *thing["at"], roles=thing.get("roles"))
    if fading:
        up = np.arange(canvas.shape[0], 0, -1, dtype=np.float32) / canvas.detail
        canvas.pixels *= fields.smoothstep(0, fading, up)[:, None, None]
