"""Tests the tool that draws the sample world's pictures, on a small world."""
import os
import pathlib
import re
import shutil
import subprocess
import sys
import tempfile
import unittest

ROOT = pathlib.Path(__file__).parents[2]
ART = ROOT / "sample/art"
MANIFEST = """
pictures:
  coin.png: {kind: picture, icon: coin, size: [16, 16]}
  field.png: {kind: plain, colour: crimson, size: [8, 8]}
"""
HERO = "nobody: {rarity: common, scene: dusk, aura: gold, hair: short, armour: plate}\n"


class ArtTest(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.folder = pathlib.Path(folder.name)
        shutil.copytree(ART, self.folder / "art", ignore=shutil.ignore_patterns("manifest"))
        self.write("manifest/small.yaml", MANIFEST)
        self.write("heroes.yaml", "{}")
        self.write("sounds.yaml", "{}")

    def write(self, name, content):
        path = self.folder / "art" / name
        path.parent.mkdir(exist_ok=True)
        path.write_text(content)

    def change(self, name, old, new):
        text = (self.folder / "art" / name).read_text()
        self.assertIn(old, text)
        self.write(name, text.replace(old, new, 1))

    def draw(self):
        """Runs the tool and returns its error message, which is empty when all went well."""
        command = [sys.executable, self.folder / "art/make_art.py", self.folder / "world", self.folder / "record"]
        settings = {**os.environ, "PYTHONPATH": str(ART.parent), "XDG_CACHE_HOME": str(self.folder / "cache")}
        result = subprocess.run(command, env=settings, capture_output=True, text=True)
        self.assertEqual(result.returncode != 0, bool(result.stderr), result.stderr)
        return result.stderr

    def picture(self, name):
        return (self.folder / "world" / name).read_bytes()

    def test_pictures_follow_their_sources(self):
        self.assertEqual(self.draw(), "")
        coin, field = self.picture("coin.png"), self.picture("field.png")

        self.change("palette.yaml", 'crimson: "#9c2430"', 'crimson: "#00ff00"')
        self.assertEqual(self.draw(), "")
        self.assertEqual(self.picture("coin.png"), coin)
        self.assertNotEqual(self.picture("field.png"), field)

        self.change("palette.yaml", 'crimson: "#00ff00"', 'crimson: "#9c2430"')
        self.assertEqual(self.draw(), "")
        self.assertEqual(self.picture("field.png"), field)

        self.change("figures.yaml", "coin:\n", "coin:\n  - {of: ruby, box: [0, 0, 50, 50]}\n")
        self.assertEqual(self.draw(), "")
        self.assertNotEqual(self.picture("coin.png"), coin)

    def test_pictures_go_with_their_entry(self):
        self.draw()
        (self.folder / "world/table.plist").write_text("of another tool")
        self.change("manifest/small.yaml", "field.png", "meadow.png")
        self.assertEqual(self.draw(), "")
        left = sorted(path.name for path in (self.folder / "world").iterdir())
        self.assertEqual(left, ["coin.png", "meadow.png", "table.plist"])

    def test_the_game_finds_its_sounds(self):
        sources = "".join(path.read_text() for path in (ROOT / "Classes").rglob("*.cpp"))
        sounds = (ART / "sounds.yaml").read_text()
        for sound in sorted(set(re.findall(r'"(audio/\w+\.mp3)"', sources))):
            self.assertIn(f"\n{sound}:", sounds)

    def test_mistakes_name_their_place(self):
        self.draw()
        coin = self.picture("coin.png")
        for file, old, new, complaint in (
            ("manifest/small.yaml", "icon: coin", "icon: cion", "small.yaml: coin.png: figures.yaml has no cion"),
            ("manifest/small.yaml", "icon: coin", "icn: coin", "small.yaml: coin.png: picture: missing a required"),
            ("manifest/small.yaml", "kind: plain", "kind: plan", "small.yaml: field.png: there is no kind plan"),
            ("manifest/small.yaml", "crimson", "crimsn", "small.yaml: field.png: palette.yaml colours has no crimsn"),
            ("palette.yaml", '"#9c2430"', '"#9c243"', "field.png: palette.yaml: crimson: #9c243 is no colour"),
            ("manifest/small.yaml", "field.png", "coin.png", "small.yaml:4: coin.png stands there twice"),
            ("heroes.yaml", "short", "shrt", "heroes.yaml: nobody: parts.yaml hair has no shrt"),
            ("heroes.yaml", "hair", "hiar", "heroes.yaml: nobody: knows no hiar"),
        ):
            with self.subTest(new):
                self.write("manifest/small.yaml", MANIFEST)
                self.write("heroes.yaml", HERO if file == "heroes.yaml" else "{}")
                self.change(file, old, new)
                self.assertIn(complaint, self.draw())
                self.assertEqual(self.picture("coin.png"), coin)
                self.change(file, new, old)
        self.write("manifest/sheet.yaml", "sheets: {ui: {bar.png: {kind: plain, colour: crimson, size: [3000, 8]}}}")
        self.assertIn("sheet.yaml: bar.png: no side of a picture on a sheet is longer than 2044", self.draw())


if __name__ == "__main__":
    unittest.main()
