"""The tools that make the sample world tell its author what is wrong, and where."""
import os
import pathlib
import shutil
import subprocess
import sys
import tempfile
import unittest

ROOT = pathlib.Path(__file__).parents[2]
BIRCHES = "      h..^...~~~\n"  # a line of the map birch1


class MistakesTest(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.folder = pathlib.Path(folder.name)
        shutil.copytree(ROOT / "sample", self.folder / "sample")
        shutil.copytree(ROOT / "Classes/Data", self.folder / "Classes/Data")

    def change(self, name, old, new):
        path = self.folder / "sample" / name
        text = path.read_text()
        self.assertIn(old, text)
        path.write_text(text.replace(old, new, 1))

    def append(self, name, text):
        with open(self.folder / "sample" / name, "a") as file:
            file.write(text)

    def complaints(self, tool, *arguments):
        command = [sys.executable, self.folder / "sample" / tool, *arguments, self.folder / "world"]
        settings = {**os.environ, "PYTHONPATH": str(self.folder / "sample")}
        if "effects" not in tool:
            command.append(self.folder / "record")
        result = subprocess.run(command, env=settings, capture_output=True, text=True)
        self.assertEqual(result.returncode != 0, bool(result.stderr), result.stderr)
        return result.stderr.splitlines()

    def test_valid_tables_cause_no_complaint(self):
        self.change("tables/ZoneInfo.yaml", "all: {FatherID: 0, ", "all: {")
        for table, rows in (("VIPInfo", "10: [10, all]"), ("LevelAwards", "10: [90, [[2, 30013602, 5]]]"),
                            ("ArenaAwards", "---\n22: {ItmeID: 30013601}"), ("MissionInfo", "---\n60020099: {}"),
                            ("GutInfo", "---\n61010299: {PlayText: [[2, nobody speaks]]}"),
                            ("SkillInfo", '---\n13010099: {ResName: "0", ResName2: "-1"}'),
                            ("EffectInfo", '---\n6001: {}\n6002: {ResName: fx_hit, ResParam: ";1;10;0.04"}'),
                            ("ItemInfo", "---\n30016999: {IconName: btn_close_sel.png}"), ("ShopInfo", "---\n# 30020099: {}"),
                            ("ZoneMapInfo", "---\n220106030: {BattleMapPointID: 21010006, BattlaMapRoad: birch1.tmx, "
                                            "BattleMonster: [[12012002], [12011010]]}")):  # fmt: skip
            self.append(f"tables/{table}.yaml", f"{rows}\n")
        self.assertEqual(self.complaints("tables/make_tables.py", self.folder), [])

    def test_mistakes_in_tables_are_named(self):
        mistakes = (
            ("ZoneMapInfo", "battle1.png, [[12012002]]]", "battle1.png, []]", "22010101: BattleMonster names nobody"),
            ("ZoneMapInfo", "birch2.tmx", "birch9.tmx", "22010102: nobody draws birch9.tmx"),
            ("ZoneMapInfo", "22010202: [21010002, 2", "22010202: [21010002, 5",
             "22010202: its area has no stage with Level 4"),
            ("ZoneInfo", '"{190,330}", area_birch', '"190,330", area_brich', "21010001: AreaCoordinate is 190,330 instead of {X,Y}"),
            ("ZoneInfo", "area2.png", "area92.png", "21010002: nobody draws area92.png"),
            ("EffectInfo", "effect1001,", "effect1991,", "1001: nobody draws effect1991"),
            ("EffectInfo", "fx_hit,", "fx_hitt,", "2001: nobody draws fx_hitt"),
            ("EffectInfo", '"1;0;0;0.08"', "[1, 0, 0, 0.08]", "1001: ResParam is 1,0,0,0.08 instead of four or more values"),
            ("EffectInfo", 'effect1004, 攻击者,     "1;0;0;0.08"', 'effect1003, 攻击者,     "1;0;0;0.1"',
             "1004: needs another instance than 1003"),
            ("SkillInfo", "effect1002,", "effekt1002,", "13010001: ResName is effekt1002 instead of effectNUMBER"),
            ("VIPInfo", "\n4: ", "\n10: ", "4: is missing"),
            ("PayFirst", "\n7: ", "\n10: ", "2: the game lists 10 before it"),
            ("ZoneInfo", "\n21020001: ", "\n21020009: ", "21020009: nobody draws iphone/map/p21020009.png"),
            ("ZoneMapInfo", "audio/boss.mp3", "audio/bos.mp3", "22010103: nobody plays audio/bos.mp3"),
            ("LevelAwards", "[1, 12011010, 1]", "[1, 12011010]", "4: AwardItem has 1,12011010 instead of KIND,ID,COUNT"),
            ("MissionInfo", "[1, 22010102]", "[1, 22010109]", "60010003: FinishConditions names ZoneMapInfo 22010109"),
            ("MissionInfo", "[1, 22010103]", "[1]", "60010004: FinishConditions is 1 instead of 2 numbers"),
            ("MissionInfo", "[9, 30013101, 1]", "[9, 30013101]", "60060001: FinishConditions is 9,30013101 instead of 3 numbers"),
            ("MissionInfo", "[9, 30013201, 1]", "[9, 30013999, 1]", "60050121: FinishConditions names ItemInfo 30013999"))  # fmt: skip
        for table, old, new, _ in mistakes:
            self.change(f"tables/{table}.yaml", old, new)
        self.change("tables/ZoneMapMonstersInfo.yaml", "[12020001, 2, 1]", "[12020002, 2, 1]")
        found = "\n".join(self.complaints("tables/make_tables.py", self.folder))
        for table, _, _, complaint in mistakes:
            self.assertIn(f"{table}.yaml {complaint}", found)
        self.assertIn("ZoneInfo.yaml 21010001: nobody draws area_brich.png", found)
        self.assertIn("ZoneMapInfo.yaml 22010103: 12020001 has no row in ZoneMapMonstersInfo", found)
        self.change("tables/MissionInfo.yaml", "\nall:", "\nal:")
        self.change("tables/ItemInfo.yaml", "\n30013101:", "\n3001310l:")
        found = "\n".join(self.complaints("tables/make_tables.py", self.folder))
        self.assertIn("MissionInfo.yaml al: neither", found)
        self.assertIn("ItemInfo.yaml 3001310l: neither", found)

    def test_mistakes_in_maps_are_named(self):
        self.assertEqual(self.complaints("maps/make_maps.py"), [])
        self.change("maps/maps.yaml", "stories: [61010101]", "stories: [61019999]")
        self.assertEqual(self.complaints("maps/make_maps.py"), ["maps.yaml birch1: there is no story 61019999 in GutInfo"])
        self.change("maps/maps.yaml", "stories: [61019999]", "stories: [61010101]")
        for old, new, complaint in ((BIRCHES, "      h..t...~~~\n", "no road leads to > in line 2, column 4"),
                                    (BIRCHES, "      h..^..>~~~\n", "> in line 3, column 7 leads off the road"),
                                    ("stories: [61010101]", "stories:", "stories has none for the 1 on the road"),
                                    ("mood: meadow", "mood: medow", "there is no 'medow'"),
                                    ("road: |", "raod: |", "there is no 'road'")):  # fmt: skip
            self.change("maps/maps.yaml", old, new)
            found = [line.partition(" (make_maps.py")[0] for line in self.complaints("maps/make_maps.py")]
            self.assertEqual(found, [f"maps.yaml birch1: {complaint}"])
            self.change("maps/maps.yaml", new, old)
        self.change("maps/maps.yaml", "  birch2:", "  birch1:")
        self.assertRegex("".join(self.complaints("maps/make_maps.py")), r"^maps.yaml:\d+: birch1 stands there twice$")

    def test_mistakes_in_effects_are_named(self):
        self.append("effects/hits.yaml", "effect6010:\n  - {picture: flame3, fade: [0.1, 0.2, 0.1]}\n")
        self.append("effects/later.yaml", "# effect6011:\n")
        self.append("art/manifest/later.yaml", "pictures:\nsheets:\n  later:\n")
        self.assertEqual(self.complaints("effects/make_effects.py"), [])
        self.change("effects/hits.yaml", "picture: slash_blood, ", "picture: slash_blod, ")
        self.change("effects/hits.yaml", "particles: sparks", "particles: sparkles")
        self.change("effects/hits.yaml", "picture: ring_leaf, at", "at")
        self.change("effects/hits.yaml", "start: 0.12, at: [-24", "strat: 0.12, at: [-24")
        self.change("effects/hits.yaml", "effect2006:", "effect0002:")
        self.change("effects/cards.yaml", "scale: {0: 0.32", "scale: {0: x")
        self.change("effects/cards.yaml", "flame%d, frames: [16, 0.045]", "flame%d")
        self.append("effects/hits.yaml", "effect6011:\n")
        expected = ["cards.yaml effect0002: scale has something that is no number",
                    "cards.yaml effect5010: flame%d has no frames",
                    "hits.yaml effect2002: nobody draws effect/slash_blod.png",
                    "hits.yaml effect2004: nobody draws particle/sparkles.plist",
                    "hits.yaml effect2005: a layer has no picture",
                    "hits.yaml effect0002: cards.yaml has one of this name too",
                    "hits.yaml effect2009: strat means nothing beside picture",
                    "hits.yaml effect6011: it has no layers"]  # fmt: skip
        self.assertEqual(self.complaints("effects/make_effects.py"), expected)
        self.append("effects/hits.yaml", "---\neffect6012: []\n")
        expected = ["hits.yaml: --- begins a second block, which only tables have"]
        self.assertEqual(self.complaints("effects/make_effects.py"), expected)


if __name__ == "__main__":
    unittest.main()
