"""Fields of numbers over a picture's pixels: blurs, noise and gradients, from which light and texture are made."""
import functools

import numpy as np


def _box(field, radius, axis):
    """The mean over 2 * radius + 1 neighbours. Beyond the picture everything goes on as at its edge."""
    width = 2 * radius + 1
    padding = [(0, 0), (0, 0)]
    padding[axis] = (radius + 1, radius)
    sums = np.cumsum(np.pad(field, padding, mode="edge"), axis=axis, dtype=np.float32)
    if axis == 0:
        return (sums[width:] - sums[:-width]) / width
    return (sums[:, width:] - sums[:, :-width]) / width


def blur(field, radius):
    """Close to a Gaussian blur that reaches `radius` pixels far."""
    steps = [int(radius / 3 + share) for share in (0.1, 0.5, 0.9)]
    for step in steps:
        if step > 0:
            field = _box(_box(field, step, 0), step, 1)
    return field


def smoothstep(low, high, field):
    t = np.clip((field - low) / (high - low), 0, 1)
    return t * t * (3 - 2 * t)


def _lattice(shape, cell, rng):
    """Random values on a grid of `cell` pixels, blended smoothly between its points."""
    rows, columns = int(shape[0] / cell[0]) + 2, int(shape[1] / cell[1]) + 2
    grid = rng.random((rows, columns), dtype=np.float32)
    y = np.arange(shape[0], dtype=np.float32) / cell[0]
    x = np.arange(shape[1], dtype=np.float32) / cell[1]
    top, left = y.astype(int), x.astype(int)
    fy, fx = smoothstep(0, 1, y - top)[:, None], smoothstep(0, 1, x - left)[None, :]
    upper = grid[top][:, left] * (1 - fx) + grid[top][:, left + 1] * fx
    lower = grid[top + 1][:, left] * (1 - fx) + grid[top + 1][:, left + 1] * fx
    return upper * (1 - fy) + lower * fy


@functools.lru_cache(maxsize=64)
def noise(shape, cell, seed=1, octaves=4):
    """Cloudy noise from 0 to 1 with a mean of about 0.5. `cell` is (height, width) of its largest features."""
    rng = np.random.default_rng(seed)
    total, weight, field = 0.0, 1.0, np.zeros(shape, np.float32)
    for _ in range(octaves):
        field += weight * _lattice(shape, cell, rng)
        total += weight
        weight *= 0.5
        cell = (max(cell[0] / 2, 1), max(cell[1] / 2, 1))
    return field / total
