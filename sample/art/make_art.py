"""Draws everything that the files in manifest/ list into the folder given as the only argument."""
import concurrent.futures
import pathlib
import plistlib
import sys

import yaml

from drawing import effects, emblems, landscapes, panels  # noqa: F401 - they register their kinds
from drawing import fonts, heroes, sheets, sounds
from drawing.canvas import Canvas
from drawing.kinds import KINDS
from drawing.palette import HERE


def draw(entry):
    """One frame of the manifest, finished."""
    options = {name: value for name, value in entry.items() if name not in ("kind", "size", "detail")}
    canvas = Canvas(*entry["size"], detail=entry.get("detail", 2))
    KINDS[entry["kind"]](canvas, **options)
    return sheets.to_bytes(canvas.finish())


def expand(entries):
    """Every frame by its name. An entry with `states` stands for itself and one more frame per state: the name's
    ending to the state that it shows. One with `frames` is an animation: %d in its name counts them from 1, and each is
    told its `phase`, from 0 up to 1."""
    frames = {}
    for name, entry in entries.items():
        entry = dict(entry)
        states = entry.pop("states", {})
        if count := entry.pop("frames", 0):
            frames |= {name.replace("%d", str(index + 1)): {**entry, "phase": index / count} for index in range(count)}
            continue
        frames[name] = entry
        for ending, state in states.items():
            stem, suffix = name.rsplit(".", 1)
            frames[f"{stem}{ending}.{suffix}"] = {**entry, "state": state}
    return frames


def read_manifest():
    """All files as one. Several may add frames to the same sheet; none may name the same thing twice."""
    whole = {"sheets": {}, "pictures": {}, "fonts": {}, "particles": {}}
    for path in sorted((HERE / "manifest").glob("*.yaml")):
        for section, entries in yaml.safe_load(path.read_text()).items():
            groups = entries if section == "sheets" else {None: entries}
            for group, things in groups.items():
                known = whole[section] if group is None else whole[section].setdefault(group, {})
                twice = known.keys() & things.keys()
                if twice:
                    sys.exit(f"{path.name}: {section} has {', '.join(sorted(twice))} already")
                known.update(things)
    return whole


def main(world):
    manifest = read_manifest()
    sound_list = yaml.safe_load((HERE / "sounds.yaml").read_text())
    with concurrent.futures.ProcessPoolExecutor() as pool:
        written = [pool.submit(fonts.write_font, world / name, **entry) for name, entry in manifest["fonts"].items()]
        written += [pool.submit(sounds.write_sound, world / name, entry) for name, entry in sound_list.items()]
        characters = {key: pool.submit(heroes.draw_character_pictures, key) for key in heroes.LOOKS}
        pictures = {name: pool.submit(draw, entry) for name, entry in expand(manifest["pictures"]).items()}
        drawn = {
            sheet: {name: pool.submit(draw, entry) for name, entry in expand(entries).items()}
            for sheet, entries in manifest["sheets"].items()
        }
        for name, picture in pictures.items():
            sheets.write_picture(world / name, picture.result())
        for key, character in characters.items():
            for folder, picture in character.result().items():
                sheets.write_picture(world / "iphone" / folder / f"{key}.png", picture)
        for sheet, frames in drawn.items():
            path = world / sheet
            path.parent.mkdir(parents=True, exist_ok=True)
            sheets.write_sheet(path, {name: frame.result() for name, frame in frames.items()})
        for name, particles in manifest["particles"].items():
            (world / name).write_bytes(plistlib.dumps(particles))
        for file in written:
            file.result()


if __name__ == "__main__":
    main(pathlib.Path(sys.argv[1]))
