"""Draws everything that the files in manifest/ list: make_art.py WORLD_FOLDER RECORD_OF_WRITTEN_FILES"""
import concurrent.futures
import importlib
import pathlib
import plistlib
import sys

from workshop import Mistake, blame, give_up, read, read_manifest, write_files

from drawing import fonts, heroes, kinds, packing, sheets, sounds, store
from drawing.sources import HERE

# The sheet that nearly all pages share is compressed in the format that phones use. All other sheets are PNG files,
# which any program can show.
PACKED = "iphone/ui/ui-common"
LARGEST_FRAME = sheets.WIDEST - 2 * sheets.PADDING

for module in sorted((HERE / "drawing").glob("*.py")):  # Importing a module registers its kinds of pictures.
    importlib.import_module(f"drawing.{module.stem}")


def attempt(place, *drawing):
    with blame(place):
        return store.recall(*drawing)


class Work:
    """Runs all drawings, spread over some processes, and collects the mistakes in their sources."""

    def __init__(self, pool):
        self.pool = pool
        self.mistakes = []

    def start(self, place, module, function, *arguments):
        """`place` names the entry in error messages, `module` the file whose code draws it."""
        return self.pool.submit(attempt, place, module, function, *arguments)

    def start_kind(self, place, function, *arguments):
        entry = arguments[-1]
        if entry.get("kind") not in kinds.KINDS:
            self.mistakes.append(f"{place}: there is no kind {entry.get('kind')}")
            return None
        return self.start(place, kinds.KINDS[entry["kind"]].__module__.rpartition(".")[2], function, *arguments)

    def finish(self, started):
        """Returns the files or pixels that were drawn. If there was a mistake in the source, notes it and returns an
        empty map."""
        try:
            return started.result() if started else {}
        except Mistake as mistake:
            self.mistakes.append(str(mistake))
            return {}


def main(world, record):
    manifest = read_manifest(HERE / "manifest")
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
            with blame(place):
                side = max(entry.get("size", [0]))
            if side > LARGEST_FRAME:
                work.mistakes.append(f"{place}: no side of a picture on a sheet is longer than {LARGEST_FRAME}")
                continue
            drawn.setdefault(sheet, {})[name] = work.start_kind(place, kinds.draw, entry)

        files = {}
        for place, name, particles in manifest["particles"]:
            with blame(place):
                files[name] = plistlib.dumps(particles)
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
