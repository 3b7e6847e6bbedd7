"""Beings that stand alone, whatever shows behind them."""
from .kinds import figure, kind


@kind
def figures(canvas, things):
    """Figures of figures.yaml one over the other, each `at` its place and size."""
    for thing in things:
        figure(canvas, thing["figure"], *thing["at"], roles=thing.get("roles"))
