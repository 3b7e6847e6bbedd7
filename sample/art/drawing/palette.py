"""The colours and the matter of the whole sample world, read from palette.yaml."""
import dataclasses
import pathlib

import numpy as np
import yaml

HERE = pathlib.Path(__file__).parent.parent
STEPS = 256


def parse_colour(text):
    return np.array([int(text[index : index + 2], 16) / 255 for index in (1, 3, 5)], np.float32)


@dataclasses.dataclass
class Material:
    """How matter looks from its darkest to its brightest side. `gloss` and `polish` make the highlight strong and
    small, `grain` roughens it, `fall` lets it darken towards the ground."""

    tones: list
    gloss: float = 0.0
    polish: float = 12.0
    grain: float = 0.0
    grain_size: tuple = (6, 6)
    fall: float = 0.08

    def __post_init__(self):
        colours = np.array([parse_colour(tone) for tone in self.tones])
        places = np.linspace(0, 1, len(colours))
        self.ramp = np.stack([np.interp(np.linspace(0, 1, STEPS), places, colours[:, part]) for part in range(3)], axis=1).astype(np.float32)
        self.outline = colours[0] * 0.35

    def shade(self, tone):
        return self.ramp[np.clip(tone * (STEPS - 1), 0, STEPS - 1).astype(np.uint8)]


def tones_of(colour):
    """The tones of a plain colour: its shadow, itself and its light."""
    base = parse_colour(colour)
    light = base + (1 - base) * 0.45
    return ["#" + "".join(f"{round(float(part) * 255):02x}" for part in tone) for tone in (base * 0.22, base * 0.55, base, light)]


class Palette:
    def __init__(self, path=HERE / "palette.yaml"):
        data = yaml.safe_load(path.read_text())
        self.colours = data["colours"]
        self.materials = {name: Material(**{**{"tones": []}, **values}) for name, values in data["materials"].items()}

    def colour(self, name):
        return parse_colour(self.colours.get(name, name))

    def material(self, name, **changes):
        """A material by its name, or cloth in a colour of the palette or one like "#8a2be2"."""
        if name in self.materials:
            return self.materials[name]
        material = Material(tones_of(self.colours.get(name, name)), gloss=0.08, grain=0.05)
        self.materials[name] = material
        return material


PALETTE = Palette()
