"""A cache for drawings in the user's cache folder, which the builds of all checkouts share. The key of a drawing is
made from the code that draws it, its own entry, and the entries of the source files that it used."""
import ast
import contextlib
import functools
import os
import pathlib
import pickle
import tempfile
import zlib

import cairo
import numpy as np

from . import sources

FOLDER = pathlib.Path(os.environ.get("XDG_CACHE_HOME") or pathlib.Path.home() / ".cache") / "duskhold-art"
LARGEST = 600_000_000


@functools.lru_cache(maxsize=None)
def _code(module):
    """Returns the code of a module of this folder, and the names of the other modules that it imports."""
    tree = ast.parse((pathlib.Path(__file__).parent / f"{module}.py").read_text())
    imports = [node for node in ast.walk(tree) if isinstance(node, ast.ImportFrom) and node.level]
    return ast.dump(tree), {name for node in imports for name in ([node.module] if node.module else _names(node))}


def _names(node):
    return [alias.name for alias in node.names]


@functools.lru_cache(maxsize=None)
def _code_digest(module):
    """A digest of the code of a module and of all that it imports. So new code for one kind of picture doesn't redraw
    the others."""
    needed, waiting = {}, {module}
    while waiting:
        name = waiting.pop()
        needed[name], imports = _code(name)
        waiting |= imports - needed.keys()
    return sources.digest([cairo.cairo_version_string(), np.__version__, sorted(needed.items())])


def _read(path):
    """Returns the content of a file, or None if it can't be read."""
    try:
        content = pickle.loads(zlib.decompress(path.read_bytes()))
        os.utime(path)  # marks the file as used, since `tidy` deletes the least recently used ones
        return content
    except (OSError, EOFError, zlib.error, pickle.UnpicklingError):
        return None


def _write(path, content):
    """Writes a file so that other builds see all of it or none. A full disk doesn't stop the build, which can go on
    without the cache."""
    with contextlib.suppress(OSError):
        FOLDER.mkdir(parents=True, exist_ok=True)
        with tempfile.NamedTemporaryFile(dir=FOLDER, delete=False) as file:
            file.write(zlib.compress(pickle.dumps(content), 1))
        os.replace(file.name, path)


def recall(module, function, *arguments):
    """Returns the function's result, from the cache if nothing that it depends on has changed. `module` names the file
    in this folder whose code (with all that it imports) does the work."""
    own = sources.digest([_code_digest(module), function.__name__, arguments])
    known = _read(FOLDER / own)
    uses = known or frozenset()

    def place():
        return FOLDER / sources.digest([own, sorted([file, keys, sources.current(file, keys)] for file, keys in uses)])

    if known is not None and (kept := _read(place())) is not None:
        return kept
    result, used = sources.watch(function, *arguments)
    uses |= used
    _write(FOLDER / own, uses)
    _write(place(), result)
    return result


def tidy():
    """Deletes the least recently used files until the cache is no longer too large."""
    files = []
    for path in FOLDER.glob("*"):
        with contextlib.suppress(FileNotFoundError):  # another build may have deleted the file
            status = path.stat()
            files.append((status.st_mtime, status.st_size, path))
    excess = sum(size for _, size, _ in files) - LARGEST
    for _, size, path in sorted(files):
        if excess <= 0:
            break
        path.unlink(missing_ok=True)
        excess -= size
