"""Creatures without a background."""
from .kinds import figure, kind


@kind
def figures(canvas, things):
    """Draws figures of figures.yaml one over the other. `at` of each figure is its x, y and size."""
    for thing in things:
        figure(canvas, thing["figure"], *thing["at"], roles=thing.get("roles"))
