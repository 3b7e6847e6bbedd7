"""What the tools that make the sample world share: reading YAML, telling what is wrong with it, and writing files."""
import contextlib
import pathlib
import sys
import traceback

import yaml


class Mistake(Exception):
    """Something in a source file that its author has to put right. The text names the file and the key."""


@contextlib.contextmanager
def blame(place):
    """Whatever goes wrong in here is a mistake at this place."""
    try:
        yield
    except Mistake as mistake:
        raise Mistake(f"{place}: {mistake}") from None
    except Exception as error:
        last = traceback.extract_tb(error.__traceback__)[-1]
        code = f"{pathlib.Path(last.filename).name}:{last.lineno}"
        raise Mistake(f"{place}: {type(error).__name__}: {error} ({code})") from error


class Reader(yaml.SafeLoader):
    """YAML that refuses to say a thing twice."""

    def construct_mapping(self, node, deep=False):
        seen = set()
        for key, _ in node.value:
            if key.value in seen:
                place = f"{pathlib.Path(key.start_mark.name).name}:{key.start_mark.line + 1}"
                raise Mistake(f"{place}: {key.value} stands there twice")
            seen.add(key.value)
        return super().construct_mapping(node, deep)


def read_blocks(path):
    """The blocks of a file, which --- sets apart."""
    with open(path) as file:
        try:
            return list(yaml.load_all(file, Reader))
        except yaml.YAMLError as error:
            raise Mistake(str(error)) from None


def read(path):
    return read_blocks(path)[0]


def give_up(mistakes):
    if mistakes:
        sys.exit("\n".join(mistakes))


def write_files(folder, files, record):
    """Writes the files, a map from their paths in the folder to their bytes, and removes those that this tool wrote the
    last time and no longer makes. `record` lists them; whatever else lies in the folder belongs to others."""
    before = record.read_text().splitlines() if record.exists() else []
    for name, content in files.items():
        path = folder / name
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(content)
    for stale in set(before) - files.keys():
        (folder / stale).unlink(missing_ok=True)
    record.write_text("".join(f"{name}\n" for name in sorted(files)))
