"""Arrays with a number for each pixel: blurs, noise and gradients, from which light and texture are made."""
import functools

import numpy as np


def _box(field, radius, axis):
    """Returns the mean of 2 * radius + 1 neighbours for each pixel. Beyond the picture's edge, the values at the edge
    are repeated."""
    width = 2 * radius + 1
    padding = [(0, 0), (0, 0)]
    padding[axis] = (radius + 1, radius)
    sums = np.cumsum(np.pad(field, padding, mode="edge"), axis=axis, dtype=np.float32)
    if axis == 0:
        return (sums[width:] - sums[:-width]) / width
    return (sums[:, width:] - sums[:, :-width]) / width


def blur(field, radius):
    """Blurs the field. The result is close to that of a Gaussian blur that reaches `radius` pixels far."""
    steps = [int(radius / 3 + share) for share in (0.1, 0.5, 0.9)]
    for step in steps:
        if step > 0:
            field = _box(_box(field, step, 0), step, 1)
    return field


def smoothstep(low, high, field):
    t = np.clip((field - low) / (high - low), 0, 1)
    return t * t * (3 - 2 * t)


def _spread(grid, axis, length):
    """Stretches the grid smoothly to `length` pixels along an axis. The result can be repeated without a seam."""
    place = np.arange(length, dtype=np.float32) * grid.shape[axis] / length
    before = place.astype(int)
    share = smoothstep(0, 1, place - before)
    share = share[:, None] if axis == 0 else share[None, :]
    after = (before + 1) % grid.shape[axis]
    return grid.take(before, axis) * (1 - share) + grid.take(after, axis) * share


@functools.lru_cache(maxsize=None)
def _noise_tile(cell_height, cell_width, side):
    rng = np.random.default_rng(7)
    total, weight, field = 0.0, 1.0, np.zeros((side, side), np.float32)
    for octave in range(4):
        rows, columns = (min(max(round(side * 2**octave / cell), 2), side) for cell in (cell_height, cell_width))
        field += weight * _spread(_spread(rng.random((rows, columns), dtype=np.float32), 0, side), 1, side)
        total += weight
        weight *= 0.5
    return field / total


def noise(shape, cell, seed=0, side=512):
    """Cloudy noise from 0 to 1 with a mean of about 0.5. `cell` is the (height, width) of its largest spots. The noise
    repeats after `side` pixels."""
    rows = (np.arange(shape[0]) + seed * 173) % side
    columns = (np.arange(shape[1]) + seed * 311) % side
    return _noise_tile(*cell, side).take(rows, 0).take(columns, 1)
