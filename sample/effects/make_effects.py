"""Turns the effects in this folder's YAML files into the files that the game reads: make_effects.py OUTPUT_FOLDER

An effect is a list of layers, the first one in front. Each is a `picture`, a file of the folder "effect", or `particles`,
which start with the effect. Its options are these, with times in seconds:

    start   when it begins to show (0)
    fade    how long it fades in, stays and fades out: [0.1, 0.5, 0.2]
    at      its place in pixels from the effect's middle
    scale   one number, or two for the width and the height
    turn    in degrees, clockwise
    frames  for an animation, whose files have %d in their name: [how many frames, seconds for each]
    anchor  the point of the picture that stands at its place ([0.5, 0.5])

`at`, `scale` and `turn` hold one value, or a map from times since the layer's start to values: {0: 0.2, 0.3: 1}."""
import json
import pathlib
import sys

from workshop import Mistake, give_up, noting, read, read_manifest

# The effect files count durations in steps of this many seconds. The table EffectInfo tells the game the same number,
# as the effect's time factor.
STEP = 0.08
STAGE = 200


def point(place):
    return f"{{{place[0]:g},{place[1]:g}}}"


def on_stage(place):
    return point([0.5 + place[0] / STAGE, 0.5 + place[1] / STAGE])


def action(name, seconds=0.0, **values):
    return {"Action": name, "Duration": round(seconds / STEP, 3), **values}


def group(kind, actions):
    return {"Type": kind, "Actions": actions}


def keys(value):
    return sorted(value.items()) if isinstance(value, dict) else [(0, value)]


def scale_to(seconds, scale):
    wide, high = scale if isinstance(scale, list) else (scale, scale)
    return action("scaleto", seconds, Value=wide, Scalex=wide, scaley=high)


MOVES = {
    "at": lambda seconds, place: action("moveto", seconds, Point=on_stage(place)),
    "scale": scale_to,
}
PICTURE_KEYS = {"start", "fade", "turn", "frames", "anchor", *MOVES}


def glide(name, value):
    """Returns the actions that change the position or the scale of a layer from one value to the next."""
    steps, before = [], 0
    for time, goal in keys(value):
        steps.append(MOVES[name](time - before, goal))
        before = time
    return group(1, steps)


def turn(value):
    """Returns the actions that turn a layer. Each action says by how many degrees it turns, not to which angle:
    otherwise a full turn, which ends at its first angle, would do nothing."""
    steps, before, angle = [], 0, 0
    for time, goal in keys(value):
        steps.append(action("rotateby", time - before, Value=goal - angle))
        before, angle = time, goal
    return group(1, steps)


def make_layer(number, layer):
    made = {"id": number}
    if "picture" in layer:
        made["files" if "frames" in layer else "file"] = f"effect/{layer['picture']}.png"
    if "frames" in layer:
        made["frames"], made["duration"] = layer["frames"]
    if "anchor" in layer:
        made["anchor"] = point(layer["anchor"])
    if "particles" in layer:
        made |= {"particle": f"particle/{layer['particles']}.plist", "position": on_stage(layer.get("at", [0, 0]))}
        return made | {"script": action("wait")}
    coming, staying, going = layer["fade"]
    life = [action("fadein", coming), action("wait", staying), action("fadeout", going)]
    moves = [glide(name, layer[name]) for name in MOVES if name in layer]
    if "turn" in layer:
        moves.append(turn(layer["turn"]))
    wait = [action("wait", layer["start"])] if "start" in layer else []
    made["script"] = {"Opacity": 0, **group(1, [*wait, group(2, [group(1, life), *moves])])}
    return made


def length(layer):
    return layer.get("start", 0) + sum(layer.get("fade", [0]))


def make_effect(effect):
    layers = [make_layer(number, layer) for number, layer in enumerate(effect, 1)]
    # This invisible layer lasts a step longer than all others, and so decides when the effect ends. Its duration is
    # counted in steps.
    clock = round(max(map(length, effect)) / STEP) + 1
    layers.append({"id": len(layers) + 1, "script": group(1, [{"Action": "wait", "Duration": clock}])})
    return {"Rect": point([STAGE, STAGE]), "Elements": layers}


def is_of_numbers(value):
    if isinstance(value, dict):
        return is_of_numbers([*value, *value.values()])
    return all(map(is_of_numbers, value)) if isinstance(value, list) else type(value) in (int, float)


def check(effect, drawn):
    if not effect:
        raise Mistake("it has no layers")
    for layer in effect:
        kind, known = ("particles", {"at", "start", "fade"}) if "particles" in layer else ("picture", PICTURE_KEYS)
        keys_of_layer = layer.keys() - {kind}
        if unknown := keys_of_layer - known:
            raise Mistake(f"{', '.join(sorted(unknown))} means nothing beside {kind}")
        if wrong := [key for key in sorted(keys_of_layer) if not is_of_numbers(layer[key])]:
            raise Mistake(f"{', '.join(wrong)} has something that is no number")
        if "particles" in layer:
            file = f"particle/{layer['particles']}.plist"
        elif missing := {"picture", "fade"} - layer.keys():
            raise Mistake(f"a layer has no {' and no '.join(sorted(missing))}")
        elif "%d" in layer["picture"] and "frames" not in layer:
            raise Mistake(f"{layer['picture']} has no frames")
        else:
            file = f"effect/{layer['picture'].replace('%d', '1')}.png"
        if file not in drawn:
            raise Mistake(f"nobody draws {file}")


def main(folder):
    here = pathlib.Path(__file__).parent
    manifest = read_manifest(here.parent / "art/manifest")
    drawn = {name for section in ("pictures", "particles") for _, name, _ in manifest[section]}
    made, mistakes, files = {}, [], {}
    for path in sorted(here.glob("*.yaml")):
        for name, effect in read(path).items():
            with noting(mistakes, f"{path.name} {name}"):
                if files.setdefault(name, path.name) != path.name:
                    raise Mistake(f"{files[name]} has one of this name too")
                check(effect, drawn)
                made[name] = make_effect(effect)
    give_up(mistakes)
    folder.mkdir(parents=True, exist_ok=True)
    for name, effect in made.items():
        (folder / f"{name}.json").write_text(json.dumps(effect, indent=1))


if __name__ == "__main__":
    try:
        main(pathlib.Path(sys.argv[1]))
    except Mistake as mistake:
        give_up([str(mistake)])
