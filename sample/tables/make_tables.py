"""Writes the static tables of the sample world: make_tables.py PROJECT OUTPUT_FOLDER RECORD_OF_WRITTEN_FILES

Each ALIAS.yaml becomes ALIAS.plist. The columns of a table and their types are those that its row class declares in
Classes/Data. A file holds one or more blocks, set apart by `---`; a block is a map from ids to rows, and may begin with

    columns: [Name, HP]       for rows written as lists, or as a single value
    all: {Level: 1, HP: =Attack*10}    columns that every row of the block has; HP is ten times Attack here
    grown: {Exp: [60, 1.08]}  a column that starts at 60 and grows by 8 per cent from row to row, for `levels` rows
    totals: {ExpTotal: Exp}   a column with the sum of another column over all earlier rows

A row can also be a map by column. Lists become the game's own texts: [2, 30016001, 5] is "2,30016001,5", and a list of
such lists has semicolons between them.
"""

import plistlib
import re
import sys
from pathlib import Path

from workshop import Mistake, blame, give_up, noting, read, read_blocks, read_manifest, write_files

CODES = {"int": 12, "std::string": 11, "bool": 15}  # how the game stores the type of a column

# Columns that hold ids of rows in other tables. A column may also be a text with several ids. 0 and -1 mean no row.
LINKS = {
    "CardPropInfo": {"Stunt": "SkillInfo", "Feed": "CardPropInfo", "Image": "CardPropInfo",
                     "GrowClassic": "CardBaseParam"},
    "CardUnited": {"CardD": "CardPropInfo", "UnitID": "CardPropInfo"},
    "DrawoffCardStyle": {"CostItem": "ItemInfo"},
    "SkillInfo": {"ResName": "EffectInfo", "ResName2": "EffectInfo"},
    "BuffInfo": {"ResName": "EffectInfo"},
    "ShopInfo": {"ItemID": "ItemInfo", "DisplayItemID": "ItemInfo"},
    "ZoneInfo": {"FatherID": "ZoneInfo", "UnlockAera": "ZoneInfo"},
    "ZoneMapInfo": {"BattleMapPointID": "ZoneInfo", "BattleMonster": "CardPropInfo"},
    "MissionInfo": {"AcceptScript": "GutInfo", "AwardScript": "GutInfo", "FailScrpit": "GutInfo"},
}
# Columns that name pictures, effects or maps, and the folder where the game looks for these files. Pictures on a sheet
# have no folder.
DRAWN = {
    "ActivityInfo": {"IconName": "iphone/promotion/"},
    "BuffInfo": {"IconName": ""},
    "CardPropInfo": {"ResName": "card/"},
    "EffectInfo": {"ResName": "effect/"},
    "ItemInfo": {"IconName": ""},
    "ZoneInfo": {"AreaIcon": "", "AreaPicture": "iphone/map/"},
    "ZoneMapInfo": {"ResName": "iphone/map/", "BattlaMapRoad": "iphone/tilemaps/"},
}
# Columns that may be empty: the game ignores names of at most one character there.
OPTIONAL = {("ActivityInfo", "IconName"), ("BuffInfo", "IconName"), ("ZoneMapInfo", "ResName")}
# Conditions of missions that name a row of a table: the condition's kind, and the table.
GOALS = {1: "ZoneMapInfo", 9: "ItemInfo"}
# How many numbers FinishConditions needs at least, by the condition's kind. The kind itself counts as one. Kinds that
# aren't listed need no further number.
NUMBERS = {1: 2, 9: 3, 12: 2}
BLOCK = {"columns", "all", "grown", "levels", "totals"}  # the keys of a block that aren't ids of rows
REWARDS = {"AwardItem", "EncorageItem", "ItemIcon"}  # KIND,ID,COUNT: kind 1 is a card, otherwise an item
# Tables that the game reads from id 1 up to the first missing id.
COUNTED = {"InviteAward", "LevelAwards", "OnlineAward", "VIPInfo"}
# Tables whose rows the game shows in lists. It sorts the ids as texts, so 10 comes before 9. Each function says to
# which list a row belongs: rows with the same value are in one list, and rows with 0 or False in none.
LISTED = {
    "ArenaAwards": lambda row: True,
    "CardPropInfo": lambda row: row["Feed"] > 0 and row["Rank"] not in (2, 3),  # the gallery
    "CardUnited": lambda row: row["CardD"],
    "PayFirst": lambda row: True,
    "ZoneMapInfo": lambda row: row["BattleMapPointID"],
}

errors = []


def declared_columns(project):
    tables = {}
    for header in sorted((project / "Classes/Data").glob("*Tables.h")):
        for line in header.read_text().splitlines():
            if found := re.match(r"class RZ(\w+)Data :", line):
                columns = tables.setdefault(found[1], {})
            elif found := re.match(r"\s+COLUMN\((.+), (\w+)\)", line):
                columns[found[2]] = CODES[found[1]]
    return tables


def join(value, where):
    """Turns a list into the text that the game reads, such as "2,30016001,5"."""
    if not isinstance(value, list):
        text = str(value)
        if re.search("[,;]", text):
            errors.append(f"{where}: a text in a list can't hold , or ;")
        return text
    return (";" if any(isinstance(item, list) for item in value) else ",").join(join(item, where) for item in value)


def plain(value, code, row, where):
    """Returns a value in the type of its column."""
    if isinstance(value, str) and (found := re.fullmatch(r"=(\w+)(?:\*(\d+))?", value)):
        value = row[found[1]] * int(found[2] or 1)
    if isinstance(value, list):
        value = join(value, where)
    kind = {12: int, 15: bool}.get(code, str)
    if kind is str and isinstance(value, int):
        return str(value)
    if type(value) is not kind:
        errors.append(f"{where}: {value!r} is no {kind.__name__}")
    return value


def grown_rows(block):
    rows = {level: {} for level in range(1, block["levels"] + 1)}
    for column, (first, growth) in block["grown"].items():
        for level, row in rows.items():
            row[column] = round(first * growth ** (level - 1))
    for total, column in block.get("totals", {}).items():
        for level, row in rows.items():
            row[total] = sum(rows[below][column] for below in range(1, level))
    return rows


def read_row(block, key, entry, columns, where):
    if not isinstance(entry, dict):
        values = entry if len(block["columns"]) > 1 else [entry]
        if len(values) != len(block["columns"]):
            raise Mistake(f"{len(values)} values for {len(block['columns'])} columns")
        entry = dict(zip(block["columns"], values))
    row = {"FID": key, **block.get("all", {}), **entry}
    if unknown := row.keys() - columns.keys() - {"FID"}:
        raise Mistake(f"no column {', '.join(sorted(unknown))}")
    return {name: plain(value, columns.get(name, 12), row, where) for name, value in row.items()}


def read_table(path, columns):
    rows = {}
    for block in read_blocks(path):
        rows_of_block = {key: row for key, row in block.items() if key not in BLOCK}
        entries = grown_rows(block) if "grown" in block else rows_of_block
        for key, entry in entries.items():
            where = f"{path.name} {key}"
            if type(key) is not int:
                errors.append(f"{where}: neither the id of a row nor one of {', '.join(sorted(BLOCK))}")
                continue
            if key in rows:
                errors.append(f"{where}: stands there twice")
            with noting(errors, where):
                rows[key] = read_row(block, key, entry, columns, where)
    return rows


def completed(rows, columns):
    """Returns the rows as the game reads them: a column that a row leaves out is 0 or empty."""
    empty = {name: "" if code == CODES["std::string"] else 0 for name, code in columns.items()}
    return {key: {**empty, **row} for key, row in rows.items()}


def check_ids(alias, rows):
    if alias in COUNTED and (missing := set(range(1, max(rows, default=0))) - rows.keys()):
        errors.append(f"{alias}.yaml {min(missing)}: is missing, and the game loses what comes after it")
    if alias == "ZoneMapInfo":
        stages = {(row["BattleMapPointID"], row["Level"]) for row in rows.values()}
        for key, row in rows.items():
            if row["Level"] > 1 and (row["BattleMapPointID"], row["Level"] - 1) not in stages:
                errors.append(f"{alias}.yaml {key}: its area has no stage with Level {row['Level'] - 1}")
    lists = {}
    for key, row in sorted(rows.items()):
        if shared := alias in LISTED and LISTED[alias](row):
            lists.setdefault(shared, []).append(str(key))
    for ids in lists.values():
        if wrong := [(early, late) for early, late in zip(sorted(ids), ids) if early != late]:
            early, late = wrong[0]
            errors.append(f"{alias}.yaml {late}: the game lists {early} before it by their first digits")


def check_tempo(rows):
    """Finds rows of drawn effects that share an instance, but have different time factors. The game creates each
    instance only once, with the time factor of the row that plays first."""
    tempos = {}
    for key, row in rows.items():
        kind, instance, _, factor, *_ = row["ResParam"].split(";") + [""] * 4
        if kind != "1":
            continue
        first, tempo = tempos.setdefault((row["ResName"], instance), (key, factor))
        if tempo != factor:
            errors.append(f"EffectInfo.yaml {key}: needs another instance than {first}, or its time factor {tempo}")


def all_drawn(sample, roads):
    """The names of all pictures, effects, maps and sounds, as the game looks them up."""
    manifest = read_manifest(sample / "art/manifest")
    drawn = {name for *_, name, _ in manifest["sheets"] + manifest["pictures"]}
    drawn |= {f"card/{name}.png" for name in ("0", "x", *read(sample / "art/heroes.yaml"))}
    drawn |= {f"effect/{name}" for path in (sample / "effects").glob("*.yaml") for name in read(path)}
    return drawn | {f"iphone/tilemaps/{name}" for name in roads} | read(sample / "art/sounds.yaml").keys()


def check_links(tables, alias, key, row, drawn, roads):
    def check(column, target, number):
        if number > 0 and number not in tables[target]:
            errors.append(f"{alias}.yaml {key}: {column} names {target} {number}, which isn't there")

    for column, target in LINKS.get(alias, {}).items():
        named = str(row[column])
        if target == "EffectInfo":  # the game removes "effect", and reads the rest as a number
            named = named.replace("effect", "")
            if len(row[column]) > 1 and not re.match(r"\s*-?\d", named):
                errors.append(f"{alias}.yaml {key}: {column} is {row[column]} instead of effectNUMBER")
                continue
        for number in re.findall(r"-?\d+", named):
            check(column, target, int(number))
    for column in REWARDS & row.keys():
        for reward in filter(None, row[column].split(";")):
            kind, number, *count = map(int, reward.split(","))
            check(column, "CardPropInfo" if kind == 1 else "ItemInfo", number)
            if len(count) != 1 and alias != "PayFirst":  # a reward without a count is one piece
                errors.append(f"{alias}.yaml {key}: {column} has {reward} instead of KIND,ID,COUNT")
    if alias == "MissionInfo":
        kind, *parameters = map(int, (row["FinishConditions"] or "0").split(","))
        if 1 + len(parameters) < NUMBERS.get(kind, 0):
            raise Mistake(f"FinishConditions is {row['FinishConditions']} instead of {NUMBERS[kind]} numbers")
        if kind in GOALS:
            check("FinishConditions", GOALS[kind], parameters[0])
    if alias == "ZoneInfo" and not re.fullmatch(r"\{ *-?[\d.]+ *, *-?[\d.]+ *\}", row["AreaCoordinate"]):
        errors.append(f"{alias}.yaml {key}: AreaCoordinate is {row['AreaCoordinate']} instead of {{X,Y}}")
    if alias == "ItemInfo":  # ShardCardID is the key of a locked box, otherwise the card that the fragments make
        check("ShardCardID", "ItemInfo" if row["ItemType"] == 9 else "CardPropInfo", row["ShardCardID"])
    if alias == "ZoneMapInfo":
        monsters = [int(number) for number in re.findall(r"\d+", row["BattleMonster"])]
        if not monsters:
            errors.append(f"{alias}.yaml {key}: BattleMonster names nobody")
        shown = {group["Sign"] for group in tables["ZoneMapMonstersInfo"].values()}
        boss = monsters[-1:] if "B" in roads.get(row["BattlaMapRoad"], "") else []
        for monster in {*monsters[:1], *boss} - shown:  # the monsters that the road shows: the first one and the boss
            errors.append(f"{alias}.yaml {key}: {monster} has no row in ZoneMapMonstersInfo")
        if len(row["Wav1"]) > 1 and row["Wav1"] not in drawn:
            errors.append(f"{alias}.yaml {key}: nobody plays {row['Wav1']}")
    if alias == "ZoneMapMonstersInfo":
        check("Sign", "CardPropInfo" if row["MonsterType"] < 3 else "ItemInfo", row["Sign"])
    if alias.startswith("ArenaAwards"):
        column = "ItmeID" if alias == "ArenaAwards" else "EncID1"
        check(column, "CardPropInfo" if row["ItemType"] == 1 else "ItemInfo", row[column])
    if alias == "GutInfo":
        for line in row["PlayText"].split(";"):
            if line.startswith("2,"):
                speaker = (line.split(",") + [""])[2]
                check("PlayText", "CardPropInfo", int(speaker or 0))
    if alias == "EffectInfo" and len(row["ResParam"]) > 1 and not re.match("(.*;){3}.", row["ResParam"]):
        errors.append(f"{alias}.yaml {key}: ResParam is {row['ResParam']} instead of four or more values with ;")
    if alias == "ZoneInfo" and row["FatherID"] == 0:  # a world: the chart of all worlds shows its picture and its name
        for name in (f"iphone/map/p{key}.png", f"iphone/map/w{key}.png"):
            if name not in drawn:
                errors.append(f"{alias}.yaml {key}: nobody draws {name}")
    for column, folder in DRAWN.get(alias, {}).items():
        has_none = (alias, column) in OPTIONAL and len(row[column]) < 2
        # Such an effect has no file to check: it is a scene, which the game finds by the row's id, or it has no
        # parameters and never plays.
        is_other = alias == "EffectInfo" and (len(row["ResParam"]) < 2 or row["ResParam"].startswith("2"))
        is_world = column == "AreaIcon" and row["FatherID"] == 0  # only areas show their AreaIcon
        if has_none or is_other or is_world:
            continue
        name = folder + row[column]
        if alias == "ItemInfo" and row["ItemType"] == 8 and row["ItemSubType"] in (1, 3):  # shown by its card's picture
            name = f"card/{row[column]}"
        if alias == "EffectInfo" and row["ResParam"].startswith(("0", ";")):  # a folder of frames
            name = f"{row[column]}/1.png"
        if name not in drawn:
            errors.append(f"{alias}.yaml {key}: nobody draws {row[column] or f'its {column}'}")


def main(project, output, record):
    folder = Path(__file__).parent
    columns = declared_columns(project)
    tables = {}
    for path in sorted(folder.glob("*.yaml")):
        if path.stem not in columns:
            errors.append(f"{path.name}: the game has no such table")
            continue
        with noting(errors, path.name):
            tables[path.stem] = read_table(path, columns[path.stem])
    give_up(errors)
    with blame("maps.yaml"):
        roads = {}
        for name, entry in read(project / "sample/maps/maps.yaml")["maps"].items():
            with blame(name):
                roads[f"{name}.tmx"] = entry["road"]
    drawn = all_drawn(project / "sample", roads)
    complete = {alias: completed(rows, columns[alias]) for alias, rows in tables.items()}
    for alias, rows in complete.items():
        check_ids(alias, rows)
        for key, row in rows.items():
            with noting(errors, f"{alias}.yaml {key}"):
                check_links(complete, alias, key, row, drawn, roads)
    check_tempo(complete["EffectInfo"])
    give_up(errors)

    files = {}
    for alias, rows in tables.items():
        fields = {name: {"DataType": code} for name, code in {"FID": 12, **columns[alias]}.items()}
        content = {"metadata": {"fields": fields}, "records": {str(key): row for key, row in rows.items()}}
        files[f"{alias}.plist"] = plistlib.dumps(content)
    write_files(output, files, record)
    print(f"{len(tables)} tables with {sum(map(len, tables.values()))} rows")


if __name__ == "__main__":
    try:
        main(*map(Path, sys.argv[1:]))
    except Mistake as mistake:
        give_up([str(mistake)])
