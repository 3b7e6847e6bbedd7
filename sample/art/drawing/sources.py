"""The YAML files from which pictures are drawn. The entries that a drawing reads are recorded, so that it is drawn
again only when one of them has changed."""
import functools
import hashlib
import json
import pathlib

from workshop import Mistake, read

HERE = pathlib.Path(__file__).parent.parent

_used = set()


@functools.lru_cache(maxsize=None)
def _content(file):
    return read(HERE / file)


def digest(value):
    return hashlib.sha256(json.dumps(value).encode()).hexdigest()


def _find(file, keys):
    value = _content(file)
    for key in keys:
        value = value.get(key, {}) if key != "*" else list(value)
    return value


@functools.lru_cache(maxsize=None)
def current(file, keys):
    """A digest of an entry's content. If the last key is a star, it is a digest of the names in the section."""
    return digest(_find(file, keys))


class Source:
    """One file, or one section of it."""

    def __init__(self, file, *keys):
        self.file, self.keys = file, keys

    def section(self, key):
        return Source(self.file, *self.keys, key)

    def __contains__(self, name):
        _used.add((self.file, (*self.keys, name)))
        return name in _find(self.file, self.keys)

    def __getitem__(self, name):
        if name not in self:
            raise Mistake(f"{' '.join((self.file, *self.keys))} has no {name}")
        return _find(self.file, self.keys)[name]

    def __iter__(self):
        _used.add((self.file, (*self.keys, "*")))
        return iter(_find(self.file, self.keys))


def watch(function, *arguments):
    """Runs the function. Returns its result, and the entries that it has read."""
    _used.clear()
    return function(*arguments), frozenset(_used)
