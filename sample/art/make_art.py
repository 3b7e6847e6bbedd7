"""Draws everything that the files in manifest/ list: make_art.py WORLD_FOLDER RECORD_OF_WRITTEN_FILES"""
import concurrent.futures
import importlib
import pathlib
import plistlib
import sys

from workshop import Mistake, blame, give_up, read, write_files

from drawing import fonts, heroes, kinds, packing, sheets, sounds, store
from drawing.sources import HERE

# The sheet that nearly all pages share is packed as on phones. The others are PNGs, which anybody can look at.
PACKED = "iphone/ui/ui-common"
LARGEST_FRAME = sheets.WIDEST - 2 * sheets.PADDING

for module in sorted((HERE / "drawing").glob("*.py")):  # each registers its kinds
    importlib.import_module(f"drawing.{module.stem}")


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


def attempt(place, *drawing):
    with blame(place):
        return store.recall(*drawing)


class Work:
    """All drawings at once, spread over some processes, and what is wrong with them."""

    def __init__(self, pool):
        self.pool = pool
        self.mistakes = []

    def start(self, place, module, function, *arguments):
        """`place` tells where the thing is described, `module` whose code makes it."""
        return self.pool.submit(attempt, place, module, function, *arguments)

    def start_kind(self, place, function, *arguments):
        entry = arguments[-1]
        if entry.get("kind") not in kinds.KINDS:
            self.mistakes.append(f"{place}: there is no kind {entry.get('kind')}")
            return None
        return self.start(place, kinds.KINDS[entry["kind"]].__module__.rpartition(".")[2], function, *arguments)

    def finish(self, started):
        """What came out, or nothing when a mistake is in the way."""
        try:
            return started.result() if started else {}
        except Mistake as mistake:
            self.mistakes.append(str(mistake))
            return {}


def read_manifest():
    """The sections of all files, as lists of things: each with the place where it is described, its name (in a sheet
    after the sheet's) and its entry. Several files may add frames to the same sheet, but nothing is named twice:
    the game finds a frame by its name alone, whatever sheet it is in."""
    whole = {"sheets": [], "pictures": [], "fonts": [], "particles": []}
    places, mistakes = {}, []
    for path in sorted((HERE / "manifest").glob("*.yaml")):
        for section, entries in read(path).items():
            if section not in whole:
                mistakes.append(f"{path.name}: there is no section {section}")
                continue
            groups = {(sheet,): frames for sheet, frames in entries.items()} if section == "sheets" else {(): entries}
            for group, things in groups.items():
                for name, entry in expand(things).items():
                    if (section, name) in places:
                        mistakes.append(f"{path.name}: {name} stands in {places[section, name]} already")
                    places[section, name] = path.name
                    whole[section].append((f"{path.name}: {name}", *group, name, entry))
    give_up(mistakes)
    return whole


def main(world, record):
    manifest = read_manifest()
    with concurrent.futures.ProcessPoolExecutor() as pool:
        work = Work(pool)
        started = [
            work.start(f"{source}: {name}", module, function, name, entry)
            for source, module, function in (
                ("heroes.yaml", "heroes", heroes.draw_character_pictures),
                ("sounds.yaml", "sounds", sounds.make_sound),
            )
            for name, entry in read(HERE / source).items()
        ]
        started += [work.start(place, "fonts", fonts.make_font, *font) for place, *font in manifest["fonts"]]
        started += [work.start_kind(place, kinds.draw_file, *picture) for place, *picture in manifest["pictures"]]
        drawn = {}
        for place, sheet, name, entry in manifest["sheets"]:
            if max(entry.get("size", [0])) > LARGEST_FRAME:
                work.mistakes.append(f"{place}: no side of a picture on a sheet is longer than {LARGEST_FRAME}")
                continue
            drawn.setdefault(sheet, {})[name] = work.start_kind(place, kinds.draw, entry)

        files = {name: plistlib.dumps(particles) for _, name, particles in manifest["particles"]}
        for thing in started:
            files |= work.finish(thing)
        drawn = {sheet: {name: work.finish(frame) for name, frame in frames.items()} for sheet, frames in drawn.items()}
        give_up(work.mistakes)
        for sheet in pool.map(sheets.make_sheet, drawn.keys(), drawn.values()):
            files |= sheet
    if png := files.pop(f"{PACKED}.png", None):
        files[f"{PACKED}.pvr.ccz"] = packing.to_pvr_ccz(png)
    write_files(world, files, record)
    store.tidy()


if __name__ == "__main__":
    try:
        main(*map(pathlib.Path, sys.argv[1:]))
    except Mistake as mistake:
        give_up([str(mistake)])
