"""Sounds and music, made from a few voices. Each sound is an array with RATE values per second."""
import io
import pathlib
import subprocess
import tempfile
import wave

import numpy as np

RATE = 44100


def _times(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def _fading(seconds, attack, decay):
    t = _times(seconds)
    return np.minimum(t / attack, 1) * np.exp(-t / decay)


def frequency(note):
    """The frequency of a note by its number; 69 is the A of 440 Hz."""
    return 440 * 2 ** ((note - 69) / 12)


def bell(note, seconds, decay=0.5):
    """A bright metal sound, for coins and awards."""
    t, pitch = _times(seconds), frequency(note)
    partials = [(1, 1, 1), (2.0, 0.5, 0.7), (3.01, 0.3, 0.4), (5.4, 0.16, 0.2), (8.9, 0.08, 0.1)]
    return sum(
        loud * np.sin(2 * np.pi * pitch * ratio * t) * np.exp(-t / (decay * last)) for ratio, loud, last in partials
    ) * np.minimum(t / 0.002, 1)


def pluck(note, seconds, decay=0.6):
    """A harp's string."""
    t, pitch = _times(seconds), frequency(note)
    tone = sum(
        np.sin(2 * np.pi * pitch * part * t) / part**1.3 * np.exp(-t * part**0.7 / decay) for part in range(1, 9)
    )
    return tone * np.minimum(t / 0.004, 1)


def strings(note, seconds, decay=None):
    """A slow choir of bowed strings."""
    t, pitch = _times(seconds), frequency(note)
    swell = np.minimum(np.minimum(t / 0.5, (seconds - t) / 0.6), 1).clip(0)
    tone = 0
    for detune in (0.996, 1.0, 1.005):
        sway = 0.002 * np.sin(2 * np.pi * 4.7 * t + detune * 90) / 4.7
        tone = tone + sum(np.sin(2 * np.pi * pitch * detune * part * (t + sway)) / part**1.6 for part in range(1, 7))
    return tone * swell / 3


def horn(note, seconds, decay=None):
    t, pitch = _times(seconds), frequency(note)
    swell = np.minimum(np.minimum(t / 0.06, (seconds - t) / 0.15), 1).clip(0)
    return (
        sum(np.sin(2 * np.pi * pitch * part * t) / part**1.1 * swell ** (1 + part * 0.3) for part in range(1, 10))
        * 0.8
    )


def drum(note, seconds, decay=0.25):
    t, pitch = _times(seconds), frequency(note)
    fall = pitch * t + pitch * 0.08 * (1 - np.exp(-t / 0.03))
    skin = np.random.default_rng(note).normal(size=t.size) * np.exp(-t / 0.012) * 0.3
    return np.sin(2 * np.pi * fall) * np.exp(-t / decay) * 1.6 + skin


def noise(note, seconds, decay=0.1):
    """A noise like air or steel. The higher the note, the sharper the noise."""
    grains = np.random.default_rng(note).normal(size=int(seconds * RATE))
    width = max(int(RATE / frequency(note) / 2), 1)
    smooth = np.convolve(grains, np.ones(width) / width, "same") * width**0.5
    return (smooth - np.convolve(smooth, np.ones(4 * width) / (4 * width), "same")) * _fading(seconds, 0.004, decay)


VOICES = {voice.__name__: voice for voice in (bell, pluck, strings, horn, drum, noise)}


def _hall(sound, strength, loop):
    """Adds the echoes of a stone hall. In a loop, the echoes of the end sound at the beginning."""
    wet = np.zeros_like(sound)
    for delay, loud in (
        (0.031, 0.5),
        (0.047, 0.42),
        (0.073, 0.36),
        (0.113, 0.3),
        (0.171, 0.24),
        (0.257, 0.18),
        (0.389, 0.12),
    ):
        steps = int(delay * RATE)
        echo = np.roll(sound, steps)
        if not loop:
            echo[:steps] = 0
        wet += loud * echo
    return sound + strength * wet


def compose(entry):
    """Mixes the parts of a sound. Each part is a voice with notes [start, note, length, loudness]; times are in
    beats."""
    beat = 60 / entry.get("tempo", 60)
    loop = entry.get("loop", False)
    sound = np.zeros(int(entry["beats"] * beat * RATE))
    for part in entry["parts"]:
        voice = VOICES[part["voice"]]
        for repeat in range(part.get("times", 1)):
            for start, notes, length, loud in part["notes"]:
                for note in notes if isinstance(notes, list) else [notes]:
                    tone = voice(
                        note + part.get("raised", 0),
                        length * beat,
                        **({"decay": part["decay"]} if "decay" in part else {})
                    )
                    at = int((start + repeat * part.get("every", 0)) * beat * RATE) + np.arange(tone.size)
                    inside = slice(None) if loop else at < sound.size
                    np.add.at(sound, at[inside] % sound.size, loud * part.get("loud", 1) * tone[inside])
    sound = _hall(sound, entry.get("hall", 0.3), loop)
    if not loop:
        sound *= np.minimum((sound.size - np.arange(sound.size)) / (0.03 * RATE), 1)
    return sound * entry.get("volume", 0.7) / np.abs(sound).max()


def make_sound(name, entry):
    """Returns the sound as a file. The file is in stereo, like the device, since the mixer decodes mono files further
    ahead, and then reports their position less exactly."""
    content = io.BytesIO()
    with wave.open(content, "wb") as file:
        file.setnchannels(2)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes((compose(entry) * 32767).astype("<i2").repeat(2).tobytes())
    # A loop would have a gap if the file didn't hold its exact length. The encoder writes this length into the
    # beginning of the file when it has finished. It can't do that in a pipe, so it writes a real file.
    with tempfile.TemporaryDirectory() as folder:
        encoded = pathlib.Path(folder) / "sound.mp3"
        subprocess.run(["lame", "--quiet", "-V2", "-", encoded], input=content.getvalue(), check=True)
        return {name: encoded.read_bytes()}
