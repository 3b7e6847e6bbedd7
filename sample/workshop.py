"""Functions that the tools for the sample world share: reading YAML, reporting mistakes in it, and writing files."""
import contextlib
import pathlib
import re
import sys
import traceback

import yaml


class Mistake(Exception):
    """Something in a source file that its author has to put right. The text names the file and the key."""


@contextlib.contextmanager
def blame(place):
    """Turns each exception of the block into a Mistake that names this place."""
    try:
        yield
    except Mistake as mistake:
        raise Mistake(f"{place}: {mistake}") from None
    except Exception as error:
        last = traceback.extract_tb(error.__traceback__)[-1]
        code = f"{pathlib.Path(last.filename).name}:{last.lineno}"
        what = "there is no" if isinstance(error, KeyError) else f"{type(error).__name__}:"
        raise Mistake(f"{place}: {what} {error} ({code})") from error


@contextlib.contextmanager
def noting(mistakes, place):
    """Adds a mistake in the block to the list, and goes on. So all mistakes are reported together."""
    try:
        with blame(place):
            yield
    except Mistake as mistake:
        mistakes.append(str(mistake))


class Reader(yaml.SafeLoader):
    """Reads YAML, but refuses a key that is there twice, and takes neither 19:00 nor 0730 for a number."""

    yaml_implicit_resolvers = {
        first: [(tag, pattern) for tag, pattern in resolvers if tag != "tag:yaml.org,2002:int"]
        for first, resolvers in yaml.SafeLoader.yaml_implicit_resolvers.items()
    }

    def construct_mapping(self, node, deep=False):
        seen = set()
        for key, _ in node.value:
            if key.value in seen:
                place = f"{pathlib.Path(key.start_mark.name).name}:{key.start_mark.line + 1}"
                raise Mistake(f"{place}: {key.value} stands there twice")
            seen.add(key.value)
        return super().construct_mapping(node, deep)


Reader.add_implicit_resolver("tag:yaml.org,2002:int", re.compile(r"[-+]?(0|[1-9]\d*)$"), list("-+0123456789"))


def read_blocks(path):
    """The blocks of a file, separated by ---. A block that holds only comments is empty."""
    with open(path) as file:
        try:
            return [block or {} for block in yaml.load_all(file, Reader)]
        except yaml.YAMLError as error:
            raise Mistake(str(error)) from None


def read(path):
    """The only block of a file."""
    blocks = [block for block in read_blocks(path) if block]
    if len(blocks) > 1:
        raise Mistake(f"{path.name}: --- begins a second block, which only tables have")
    if blocks and not isinstance(blocks[0], dict):
        raise Mistake(f"{path.name}: it begins without a name")
    return blocks[0] if blocks else {}


def expand(entries):
    """Returns all frames by name. An entry with `states` gives one more frame for each state: the key is appended to
    the name's stem, and the value is the state that the frame shows. An entry with `frames` is an animation: %d in its
    name becomes the frame's number, from 1 on, and each frame gets its `phase`, from 0 up to 1."""
    frames = {}
    for name, entry in entries.items():
        with blame(name):
            entry = dict(entry)
            states = entry.pop("states", {})
            if count := entry.pop("frames", 0):
                for index in range(count):
                    frames[name.replace("%d", str(index + 1))] = {**entry, "phase": index / count}
                continue
            frames[name] = entry
            for ending, state in states.items():
                stem, suffix = name.rsplit(".", 1)
                frames[f"{stem}{ending}.{suffix}"] = {**entry, "state": state}
    return frames


def read_manifest(folder):
    """Returns the sections of all files in the folder. Each section is a list of tuples: the file and name for error
    messages, the sheet (only for pictures on a sheet), the name and the entry. Several files may add frames to the same
    sheet, but each name may be used only once: the game finds a frame by its name alone, whatever sheet it is on."""
    whole = {"sheets": [], "pictures": [], "fonts": [], "particles": []}
    places, mistakes = {}, []
    for path in sorted(folder.glob("*.yaml")):
        for section, entries in read(path).items():
            if section not in whole:
                mistakes.append(f"{path.name}: there is no section {section}")
                continue
            entries = entries or {}  # None if the section holds only comments
            groups = {(sheet,): frames for sheet, frames in entries.items()} if section == "sheets" else {(): entries}
            for group, things in groups.items():
                with blame(path.name):
                    things = expand(things or {})
                for name, entry in things.items():
                    if (section, name) in places:
                        mistakes.append(f"{path.name}: {name} stands in {places[section, name]} already")
                    places[section, name] = path.name
                    whole[section].append((f"{path.name}: {name}", *group, name, entry))
    give_up(mistakes)
    return whole


def give_up(mistakes):
    if mistakes:
        sys.exit("\n".join(mistakes))


def write_files(folder, files, record):
    """Writes the files, a map from their paths in the folder to their bytes. Removes the files that this tool wrote the
    last time, but doesn't make any more. `record` lists the files that this tool wrote, since other tools write into
    the same folder."""
    before = record.read_text().splitlines() if record.exists() else []
    for name, content in files.items():
        path = folder / name
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(content)
    for stale in set(before) - files.keys():
        (folder / stale).unlink(missing_ok=True)
    record.write_text("".join(f"{name}\n" for name in sorted(files)))
