"""Turns the drawings of maps.yaml into tile maps: make_maps.py OUTPUT_FOLDER RECORD_OF_WRITTEN_FILES

maps.yaml says what the letters mean. Each letter becomes a square of STEP x STEP tiles. The trees and other things of
the map's mood are strewn over the land. The map is made so large that the camera can reach every point of the road.
"""
import math
import pathlib
import random
import sys
from xml.sax.saxutils import quoteattr

from workshop import Mistake, give_up, noting, read, read_blocks, write_files

STEP = 3  # tiles from one point of the road to the next
TILE = (128, 64)
# The width and height of the land around the road, in pixels of the art. With less land, the road appears larger in the
# overview of the whole map. But there must be enough: otherwise the panel with the team, at the lower edge of the
# window, would cover the player at the road's ends.
MARGIN = (390, 450)

# Each direction: the step to the neighbouring cell, the game's number for the direction, and the bit that stands for
# this side of a tile.
WAYS = {">": (1, 0, 6, 1), "v": (0, 1, 4, 2), "<": (-1, 0, 5, 4), "^": (0, -1, 7, 8)}
POINTS = {"S": "start", "E": "end", "B": "boss", "o": "point"}
SIDES = [(dx, dy, bit) for dx, dy, _, bit in WAYS.values()]

# Each mood has 36 tiles in ground.png: four of ground, then sixteen of roads, then sixteen of banks. ROAD and BANK are
# the indexes of its first road and of its first bank.
ROAD, BANK, TILES_OF_A_MOOD = 4, 20, 36
# The things in things.png, in the same sequence, and how high each is on the screen, in half tiles.
THINGS = {"pine": 5, "tree": 5, "amber_tree": 5, "bare_tree": 4, "snow_pine": 5, "bush": 2, "boulder": 2, "house": 5,
          "hut": 4, "tower": 6, "well": 3, "tent": 3, "lamp": 4}  # fmt: skip
WALKER = 6  # how high the player is on the screen, in half tiles


class Road:
    """The road of a drawing: its points by cell, and the directions in which the road leads on from each point."""

    def __init__(self, drawing, stories):
        cells = {(x, y): letter for y, line in enumerate(drawing) for x, letter in enumerate(line)}
        self.scenery = {cell: letter for cell, letter in cells.items() if letter in "~th"}
        self.letters = {cell: letter for cell, letter in cells.items() if letter in WAYS or letter in POINTS or letter.isdigit()}
        numbers = {cell: int(letter) for cell, letter in self.letters.items() if letter.isdigit()}
        if untold := set(numbers.values()) - set(range(1, len(stories) + 1)):
            raise Mistake(f"stories has none for the {min(untold)} on the road")
        self.stories = {cell: stories[number - 1] for cell, number in numbers.items()}
        if sorted(letter for letter in self.letters.values() if letter in "SE") != ["E", "S"]:
            raise Mistake("a road has one start and one end")
        self.ways = {cell: self._ways_from(cell) for cell in self.letters}
        reached = {self.neighbour(cell, way) for cell, ways in self.ways.items() for way in ways}
        for (x, y), letter in self.letters.items():
            where = f"{letter} in line {y + 1}, column {x + 1}"
            if letter != "E" and not self.ways[x, y]:
                raise Mistake(f"the road ends at {where}")
            if any(self.neighbour((x, y), way) not in self.letters for way in self.ways[x, y]):
                raise Mistake(f"{where} leads off the road")
            if letter != "S" and (x, y) not in reached:
                raise Mistake(f"no road leads to {where}")

    def _ways_from(self, cell):
        letter = self.letters[cell]
        if letter in WAYS:
            return [letter]
        if letter == "E":
            return []
        return [way for way in WAYS if self._leads_away(cell, way)]

    def _leads_away(self, cell, way):
        beside = self.neighbour(cell, way)
        letter = self.letters.get(beside, "S")
        if letter in WAYS:
            return self.neighbour(beside, letter) != cell
        # Between two points without arrows, the road leads to the right or down.
        return letter != "S" and way in ">v"

    @staticmethod
    def neighbour(cell, way):
        return cell[0] + WAYS[way][0], cell[1] + WAYS[way][1]

    def name(self, cell):
        """The name of a point's object in the map. None if the game finds the point without an object, since it lies on
        the straight way between two others."""
        letter = self.letters[cell]
        if letter in "SEB":
            return POINTS[letter]
        before = [way for other, ways in self.ways.items() for way in ways if self.neighbour(other, way) == cell]
        if len(self.ways[cell]) > 1:
            return "fork"
        if len(before) > 1:
            return "merge"
        return "point" if letter not in WAYS or before != self.ways[cell] else None


class Map:
    def __init__(self, entry, moods):
        self.mood = moods[entry["mood"]]
        self.ground = self.mood["ground"] * TILES_OF_A_MOOD
        self.road = Road(entry["road"].splitlines(), entry.get("stories") or [])
        self.dice = random.Random(entry["road"])
        self._place()
        self.ways = self._pave()
        self.water = {tile for cell, letter in self.road.scenery.items() if letter == "~" for tile in self._tiles(cell)}
        self.water -= self.ways.keys()
        self.things = {}
        self._put_lamps()
        self._strew()

    def _place(self):
        """Chooses the map's size, and puts the road into its middle."""
        across = [x - y for x, y in self.road.letters]
        down = [x + y for x, y in self.road.letters]
        width = (max(across) - min(across)) * STEP * TILE[0] / 2 + 2 * MARGIN[0]
        height = (max(down) - min(down)) * STEP * TILE[1] / 2 + 2 * MARGIN[1]
        # The map is a diamond, and the camera's middle can reach only the inner half of its width and height. So the
        # map is twice as large as the road with the land around it.
        self.size = int(max(width / TILE[0], height / TILE[1]) * 2) + 3
        middle_across, middle_down = (max(across) + min(across)) * STEP / 2, (max(down) + min(down)) * STEP / 2
        self.left = round(self.size / 2 - (middle_down + middle_across) / 2)
        self.top = round(self.size / 2 - (middle_down - middle_across) / 2)

    def tile(self, cell):
        """The tile in the middle of a cell."""
        return self.left + cell[0] * STEP, self.top + cell[1] * STEP

    def _tiles(self, cell):
        x, y = self.tile(cell)
        return [(x + dx, y + dy) for dy in (-1, 0, 1) for dx in (-1, 0, 1)]

    def _pave(self):
        """Returns the tiles of the road. The bits of each tile's value say to which of its sides the road leads."""
        paved = {}
        for cell, ways in self.road.ways.items():
            x, y = self.tile(cell)
            paved.setdefault((x, y), 0)
            for way in ways:
                dx, dy, _, bit = WAYS[way]
                for step in range(STEP):
                    here, there = (x + dx * step, y + dy * step), (x + dx * (step + 1), y + dy * (step + 1))
                    paved[here] = paved.get(here, 0) | bit
                    paved[there] = paved.get(there, 0) | {1: 4, 4: 1, 2: 8, 8: 2}[bit]
        return paved

    def _is_free(self, x, y):
        return (x, y) not in self.ways and (x, y) not in self.water and (x, y) not in self.things

    def _is_seen(self, x, y):
        margin, middle = 7, self.size / 2
        return abs(x - y) < middle + margin and abs(x + y - self.size) < middle + margin

    def _covers(self, x, y, reach):
        """Returns three answers about a thing of this height: whether it would hide the road, whether its top would
        just touch the road, and whether it would stand behind somebody who walks there."""
        hides = touches = behind = False
        for road_x, road_y in self.ways:
            if abs((x - y) - (road_x - road_y)) > 2:
                continue
            rows = (x + y) - (road_x + road_y)
            hides |= 0 < rows < reach
            touches |= rows == reach
            behind |= -WALKER <= rows <= 0
        return hides, touches, behind

    def _put(self, thing, x, y):
        hides, touches, behind = self._covers(x, y, THINGS[thing])
        if self._is_free(x, y) and not hides and not (touches and behind):
            self.things[x, y] = (thing, touches)

    def _put_lamps(self):
        for cell in self.road.letters:
            x, y = self.tile(cell)
            if self.road.name(cell):
                self._put("lamp", x + 1, y - 1)

    def _strew(self):
        kinds = {tile: letter for cell, letter in self.road.scenery.items() for tile in self._tiles(cell)}
        for cell, letter in self.road.scenery.items():
            if letter == "h":
                self._put(self.dice.choice(self.mood["houses"]), *self.tile(cell))
        thickets = [(self.dice.uniform(0, self.size), self.dice.uniform(0, self.size)) for _ in range(self.size)]
        for y in range(1, self.size - 1):
            for x in range(1, self.size - 1):
                if not self._is_seen(x, y):
                    continue
                letter = kinds.get((x, y), ".")
                if letter == "." and min(math.dist((x, y), middle) for middle in thickets) < 2.2:
                    letter = "t"
                share = {"t": 0.55, "h": 0.04, ".": 0.07}.get(letter, 0)
                if self.dice.random() < share:
                    self._put(self.dice.choice(self.mood["woods" if letter == "t" else "open"]), x, y)

    # --- The file.

    def _ground_at(self, x, y):
        if (x, y) in self.water:
            land = sum(bit for dx, dy, bit in SIDES if (x + dx, y + dy) not in self.water)
            return self.ground + BANK + land
        if (x, y) in self.ways:
            return self.ground + ROAD + self.ways[x, y]
        return self.ground + self.dice.choices(range(4), self.mood["mix"])[0]

    def _front_at(self, x, y):
        thing, is_before = self.things.get((x, y), (None, False))
        return list(THINGS).index(thing) if is_before else -1

    def _layer(self, name, first, tile_at):
        rows = (",".join(str(first + tile_at(x, y) if tile_at(x, y) >= 0 else 0) for x in range(self.size)) for y in range(self.size))
        return [f'<layer name="{name}" width="{self.size}" height="{self.size}">', '<data encoding="csv">',
                ",\n".join(rows), "</data>", "</layer>"]  # fmt: skip

    def _objects(self):
        for cell in self.road.letters:
            if name := self.road.name(cell):
                directions = ",".join(str(WAYS[way][2]) for way in self.road.ways[cell])
                yield name, self.tile(cell), {"dir": directions, "eventid": self.road.stories.get(cell)}
        for (x, y), (thing, is_before) in sorted(self.things.items(), key=lambda one: sum(one[0])):
            if not is_before:
                # The game puts the picture's lower left corner into the middle of the named tile. So this names the
                # tile to the lower left of the one on which the thing stands.
                yield "sprite", (x, y + 1), {"file": f"map_{thing}.png"}
        for x, y in sorted(self.water):
            if self.mood["ripples"] and self.dice.random() < 0.12:
                yield "sprite", (x, y + 1), {"file": "water_small.png"}

    def write(self):
        width, height = TILE
        lines = ['<?xml version="1.0" encoding="UTF-8"?>',
                 f'<map version="1.0" orientation="isometric" width="{self.size}" height="{self.size}" tilewidth="{width}" tileheight="{height}">',
                 f'<tileset firstgid="1" name="ground" tilewidth="{width}" tileheight="{height}"><image source="ground.png"/></tileset>',
                 f'<tileset firstgid="1001" name="things" tilewidth="{width}" tileheight="192"><image source="things.png"/></tileset>']  # fmt: skip
        lines += self._layer("Ground", 1, self._ground_at)
        lines += self._layer("NewBuilding", 1001, self._front_at)
        lines.append('<objectgroup name="Objects">')
        for name, (x, y), properties in self._objects():
            texts = "".join(f"<property name={quoteattr(key)} value={quoteattr(str(value))}/>"
                            for key, value in properties.items() if value)  # fmt: skip
            lines.append(f'<object name="{name}" x="{x * height}" y="{y * height}" width="{height}" height="{height}">'
                         f"<properties>{texts}</properties></object>")  # fmt: skip
        return "\n".join([*lines, "</objectgroup>", "</map>", ""]).encode()


def main(folder, record):
    here = pathlib.Path(__file__).parent
    source = read(here / "maps.yaml")
    stories = {key for block in read_blocks(here.parent / "tables/GutInfo.yaml") for key in block}
    files, mistakes = {}, []
    for name, entry in source["maps"].items():
        with noting(mistakes, f"maps.yaml {name}"):
            if unknown := set(entry.get("stories") or []) - stories:
                raise Mistake(f"there is no story {', '.join(map(str, unknown))} in GutInfo")
            files[f"{name}.tmx"] = Map(entry, source["moods"]).write()
    give_up(mistakes)
    write_files(folder, files, record)


if __name__ == "__main__":
    try:
        main(*map(pathlib.Path, sys.argv[1:]))
    except Mistake as mistake:
        give_up([str(mistake)])
