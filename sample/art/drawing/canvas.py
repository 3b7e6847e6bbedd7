"""The canvas on which all pictures are drawn, with functions for colours, light and shadows."""
import cairo
import numpy as np

from . import fields, shapes
from .palette import Material

# Everything is lit from the upper left and from the front. y points down.
LIGHT = np.array([-0.42, -0.62, 0.66], np.float32)
LIGHT /= np.linalg.norm(LIGHT)
HALFWAY = LIGHT + np.array([0, 0, 1], np.float32)
HALFWAY /= np.linalg.norm(HALFWAY)


class Canvas:
    """A picture that is being drawn, with premultiplied colours from 0 to 1. It is drawn enlarged: in the end,
    `samples` x `samples` drawn pixels are averaged to one pixel of the finished picture. Lengths are in pixels of the
    finished picture before it is scaled by `scale`. The attribute `detail` says how many drawn pixels a length of 1
    has."""

    def __init__(self, width, height, detail=2, scale=1):
        self.width, self.height, self.samples, self.detail = width, height, detail, detail * scale
        self.pixels = np.zeros((round(height * self.detail), round(width * self.detail), 4), np.float32)
        self.matrix = cairo.Matrix(xx=self.detail, yy=self.detail)

    @property
    def shape(self):
        return self.pixels.shape[:2]

    def rasterise(self, draw):
        """Returns how much of each pixel `draw` covers, from 0 to 1. `draw` gets a cairo context with the picture's
        coordinates."""
        return shapes.rasterise(self.shape[1], self.shape[0], self.matrix, draw)

    def mask(self, *outlines):
        """Returns how much of each pixel the outlines cover together, from 0 to 1. The other functions take such
        masks."""

        def draw(context):
            for outline in outlines:
                context.save()
                context.transform(outline.get("matrix", cairo.Matrix()))
                shapes.trace(context, outline)
                context.restore()

        return self.rasterise(draw)

    def soften(self, mask, radius):
        """Returns the mask with a blurred edge."""
        window = self._around(mask, radius)
        result = np.zeros_like(mask)
        if window is not None:
            result[window] = fields.blur(mask[window], radius * self.detail)
        return result

    def blend(self, mask, colour, opacity=1.0):
        """Lays one colour over the area of the mask."""
        window = self._around(mask, 0)
        if window is not None:
            self._lay(mask[window], colour, opacity, window)

    def paint(self, mask, colours):
        """Lays `colours`, one for each pixel, over the area of the mask."""
        self._lay(mask, colours, 1, np.s_[:, :])

    def _lay(self, mask, colour, opacity, window):
        """Lays a colour, or one colour per pixel, over the part `window` of the picture. The mask is as large as this
        part."""
        alpha = (mask * opacity)[..., None]
        below = self.pixels[window]
        below *= 1 - alpha
        below[..., :3] += np.asarray(colour, np.float32) * alpha
        below[..., 3:] += alpha

    def glow(self, mask, colour, strength=1.0):
        """Makes the area of the mask brighter. Pixels without a colour stay empty."""
        window = self._around(mask, 0)
        if window is None:
            return
        below = self.pixels[window]
        light = np.asarray(colour, np.float32) * (mask[window] * strength)[..., None]
        below[..., :3] = np.minimum(below[..., :3] + light * below[..., 3:], below[..., 3:])

    def halo(self, mask, colour, radius, strength=1.0):
        """Paints a soft light (or shadow) around a shape, also on pixels that are still empty."""
        self.blend(np.clip(self.soften(mask, radius) * strength, 0, 1), colour)

    def shadow(self, mask, distance, softness, opacity=0.6):
        """Draws the shadow of a shape. The shape itself must be drawn after it."""
        window = self._around(mask, distance + softness)
        if window is None:
            return
        offset = round(distance * self.detail)
        fallen = np.zeros_like(mask[window])
        fallen[offset:] = mask[window][: fallen.shape[0] - offset]
        self._lay(fields.blur(fallen, softness * self.detail), (0, 0, 0), opacity, window)

    def solid(self, mask, material: Material, bevel=4.0, depth=1.0, outline=0.0, seed=1):
        """Draws a solid body of a material, with light and texture. Its rounded edges are `bevel` pixels wide."""
        window = self._around(mask, outline + 2)
        if window is None:
            return
        mask = mask[window]
        radius = max(bevel * self.detail, 1)
        if outline:
            edge = fields.smoothstep(0.02, 0.35, fields.blur(mask, outline * self.detail * 1.5))
            self._lay(edge, material.outline, 0.95, window)
        rise = np.clip(fields.blur(mask, radius) * 2 - 1, 0, 1)
        height = np.sqrt(1 - (1 - rise) ** 2) * radius * 0.5 * depth
        slope_y, slope_x = np.gradient(fields.blur(height, max(self.detail, radius * 0.25)))
        length = np.sqrt(slope_x**2 + slope_y**2 + 1)
        facing = (-slope_x * LIGHT[0] - slope_y * LIGHT[1] + LIGHT[2]) / length
        shine = (-slope_x * HALFWAY[0] - slope_y * HALFWAY[1] + HALFWAY[2]) / length
        tone = 0.5 + (facing - LIGHT[2]) * material.contrast
        tone += np.linspace(material.fall, -material.fall, mask.shape[0], dtype=np.float32)[:, None]
        if material.grain:
            cell = (material.grain_size[0] * self.detail, material.grain_size[1] * self.detail)
            tone += (fields.noise(mask.shape, cell, seed) - 0.5) * 2 * material.grain
        colour = material.shade(tone)
        if material.gloss:
            colour += (np.clip(shine, 0, 1) ** material.polish * material.gloss)[..., None]
        self._lay(mask, np.clip(colour, 0, 1), 1.0, window)

    def _around(self, mask, margin):
        rows, columns = np.flatnonzero(mask.any(axis=1)), np.flatnonzero(mask.any(axis=0))
        if not rows.size:
            return None
        margin = round(margin * self.detail)
        return np.s_[
            max(rows[0] - margin, 0) : rows[-1] + margin + 1, max(columns[0] - margin, 0) : columns[-1] + margin + 1
        ]

    def finish(self):
        """Returns the finished picture: the enlarged drawing, averaged down to its final size."""
        side = self.samples
        if side == 1:
            return self.pixels
        height, width = self.shape[0] // side, self.shape[1] // side
        return self.pixels[: height * side, : width * side].reshape(height, side, width, side, 4).mean(axis=(1, 3))
