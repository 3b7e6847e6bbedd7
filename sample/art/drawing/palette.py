"""The colours and materials of the whole sample world, read from palette.yaml."""
import dataclasses
import re

import numpy as np

from workshop import Mistake, blame

from .sources import Source

STEPS = 256


def parse_colour(text):
    if not re.fullmatch("#[0-9a-fA-F]{6}", str(text)):
        raise Mistake(f"{text} is no colour like #9c2430")
    return np.array([int(text[index : index + 2], 16) / 255 for index in (1, 3, 5)], np.float32)


@dataclasses.dataclass
class Material:
    """A material, described by its colours from the darkest to the brightest side. `gloss` is the strength of its
    highlights, and `polish` makes them small. `grain` roughens the surface, `fall` darkens it towards the ground, and
    `contrast` is the difference between its light and its dark sides."""

    tones: list
    gloss: float = 0.0
    polish: float = 12.0
    grain: float = 0.0
    grain_size: tuple = (6, 6)
    fall: float = 0.08
    contrast: float = 0.85

    def __post_init__(self):
        colours = np.array([parse_colour(tone) for tone in self.tones])
        places = np.linspace(0, 1, len(colours))
        self.ramp = np.stack(
            [np.interp(np.linspace(0, 1, STEPS), places, colours[:, part]) for part in range(3)], axis=1
        ).astype(np.float32)
        self.outline = colours[0] * 0.35

    def shade(self, tone):
        return self.ramp[np.clip(tone * (STEPS - 1), 0, STEPS - 1).astype(np.uint8)]


def write_colour(colour):
    return "#" + "".join(f"{round(float(part) * 255):02x}" for part in np.clip(colour, 0, 1))


class Palette:
    """All colours and materials by name. A material has a name of its own ("gold"), or it is a finish in some colour
    ("hair ginger"). A colour alone counts as cloth."""

    colours = Source("palette.yaml", "colours")
    finishes = Source("palette.yaml", "finishes")
    materials = Source("palette.yaml", "materials")

    def colour(self, name):
        if name.startswith("#"):
            return parse_colour(name)
        text = self.colours[name]
        with blame(f"palette.yaml: {name}"):
            return parse_colour(text)

    def material(self, name):
        if name in self.materials:
            with blame(f"palette.yaml: {name}"):
                return Material(**self.materials[name])
        finish, _, colour = name.rpartition(" ")
        return self._mix(self.colour(colour), **self.finishes[finish or "cloth"])

    @staticmethod
    def _mix(base, shadows, light, **options):
        """Returns a material with five tones: two darker ones, the colour itself, and two lighter ones."""
        tones = [base * np.array(shadow, np.float32) for shadow in shadows]
        tones += [base + (1 - base) * part for part in (0, light / 2, light)]
        return Material([write_colour(tone) for tone in tones], **options)


PALETTE = Palette()
