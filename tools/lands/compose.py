"""Sets a land from a table of its regions (isao.py): where all things are, and the map's template."""
import json
import math
import pathlib
import re

from lands import kit

DATA = kit.PROJECT / "assets/data"
TEMPLATES = kit.PROJECT / "assets/templates"
MOVES = {"boat": "bob", "ferry": "bob", "leaf": "sway", "mushroom": "breathe", "mushroom-plum": "breathe", "mushroom-green": "breathe", "kite": "fly",
         "kite-gold": "fly", "postcards": "flutter", "lantern": "flicker", "eyes": "blink", "fog": "drift", "wind": "wind"}
PICTURES = {"feast": "garland"}  # Else a template's main picture has its name.
BOTTOM, SIDE = -3.6, 5.2  # Where a land begins, and how far it goes to each side.


def begins(regions):
    y = BOTTOM
    for region in regions:
        yield region, round(y, 2)
        y += region["high"]


def around_epics(regions, hidden):
    """What stands and lives round the epic stages, as the regions would write it."""
    for region, begin in begins(regions):
        for _, kind, x, y in region.get("epics", []):
            side = 1 if x < 0 else -1  # The first thing stands towards the road.
            for what in "stands", "lives":
                for picture, dx, dy, size in hidden[kind].get(what, []):
                    yield what, region, (picture, round(x + side * dx, 2), round(y + dy, 2), size)


def land(regions, hidden, sheets):
    """The same land for kit.Ground: in hundredths, from its lower end."""
    found = {"countries": [], "rivers": [], "lakes": [], "landmarks": [], "clear": [], "sheets": sheets}
    for region, begin in begins(regions):
        up = [(kind, thing) for kind, home, thing in around_epics(regions, hidden) if home is region]
        found["countries"].append(region | {"begin": round(100 * begin)})
        found["rivers"] += [river | {"at": 100 * (begin + river["at"])} for river in region.get("rivers", [])]
        found["lakes"] += [(100 * x, 100 * (begin + y), 100 * wide, 100 * high, *more) for x, y, wide, high, *more in region.get("lakes", [])]
        found["lakes"] += [(100 * x, 100 * (begin + y) - 8, 102, 54, *hidden[kind]["ground"][::-1]) for _, kind, x, y in region.get("epics", [])]
        found["landmarks"] += [(picture, 100 * x, 100 * (begin + y), size)
                               for picture, x, y, size in region["stands"] + [thing for kind, thing in up if kind == "stands"]]
        for name, x, y, size, *_ in region["lives"]:
            wide, tall = kit.room(PICTURES.get(name, name))
            found["clear"].append((100 * x, 100 * (begin + y), wide * size, tall * size))
    high = sum(region["high"] for region in regions)
    found["edges"] = [round(-100 * SIDE), round(100 * SIDE), round(100 * BOTTOM), round(100 * (BOTTOM + high))]
    first = regions[0]["stages"][0]
    found["road-to"] = 100 * regions[-1]["stages"][-1][1], found["edges"][3] - 100 * (regions[-1]["high"] - regions[-1]["stages"][-1][2])
    found["road-from"] = (100 * first[1] - 125, 100 * (BOTTOM + first[2]) - 60)
    return found


def living(name):
    """How something that lives there is written: a template where it has one, else its picture with its movement."""
    if name not in MOVES:
        return f'"use": "map/{name}"'
    return f'"SpriteRenderer": {{ "picture": "map/{name}" }}, "Animator": {{ "animation": "map/{MOVES[name]}" }}'


class Foes:
    """Who sleeps beside a stage: somebody who is woken up there, and not the same one again and again."""
    def __init__(self, name):
        self.stages = json.loads((DATA / f"stages-{name}.json").read_text())
        self.enemies = json.loads((DATA / "enemies.json").read_text())
        self.enemies = self.enemies.get("enemies", self.enemies)
        self.last = []

    def of(self, stage):
        stage = self.stages[str(stage)]
        waves = [foe for wave in reversed(stage["waves"]) for foe in wave]
        if stage.get("kind") == "Boss":
            foe = max(waves)
        else:
            foe = min(waves, key=lambda foe: (foe in self.last[-4:] and self.last[::-1].index(foe) * -1 + 9, foe < 24, waves.index(foe)))
        self.last.append(foe)
        return self.drawing(self.enemies[str(foe)]["body"]), stage.get("kind") == "Boss"

    def drawing(self, body):
        found = json.loads((TEMPLATES / f"fighters/{body}.json").read_text())
        return found["Figure"]["drawing"] if "drawing" in found.get("Figure", {}) else self.drawing(found["use"].split("/")[1])


class Room:
    """Finds a place beside a stage that covers nothing."""
    def __init__(self, found, markers):
        self.markers = markers
        ground = kit.Ground(found, {id: ("map/stage-epic" if epic else "map/stage", (100 * x, 100 * y)) for id, (x, y, epic) in markers.items()}, [])
        self.road = [(x / 100, y / 100) for x, y in ground.road]
        self.boxes = [(x / 100, y / 100, wide / 100, tall / 100) for x, y, wide, tall in found["clear"]]
        self.boxes += [(x / 100, y / 100, *(size * reach / 100 for reach in kit.room(picture))) for picture, x, y, size in found["landmarks"]]
        self.flow = [river["at"] / 100 for river in found["rivers"]]
        self.lakes = [(x / 100, y / 100, wide / 100, high / 100) for x, y, wide, high, *_ in found["lakes"]]

    def take(self, x, y, wide=.3, tall=.6):
        self.boxes.append((x, y, wide, tall))

    def free(self, x, y, wide, tall):
        """Whether a figure of this size, to each side and up, may stand here."""
        def meets(a, b, side, low, high):
            return abs(x - a) < wide + side and y < b + high and b + low < y + tall
        return (abs(x) < 4.75
                and not any(meets(a, b, .52, -.5, .75 if not epic else .45) for a, b, epic in self.markers.values())
                and not any(meets(a, b, .12, -.2, .2) for a, b in self.road if abs(b - y) < 2)
                and not any(meets(a, b, side, 0, up) for a, b, side, up in self.boxes)
                and not any(meets(0, river, 9, -.3, .1) for river in self.flow)
                and not any(((x - a) / (wide * .8 + side)) ** 2 + ((y - b) / (.05 + high)) ** 2 < 1 for a, b, side, high in self.lakes))

    def beside(self, x, y, wide, tall):
        """The nearest one, rather to the outside and below than above."""
        tries = [(x + far * math.cos(turn * math.tau / 32), y - .35 + far * .9 * math.sin(turn * math.tau / 32)) for far in (1, 1.15, 1.3, 1.5, 1.7, 1.9, 2.1) for turn in range(32)]
        tries = [at for at in tries if self.free(*at, wide, tall)]
        return min(tries, key=lambda at: math.dist(at, (x, y)) - .12 * abs(at[0]), default=None)


def line(value):
    return json.dumps(value, ensure_ascii=False)


def write_map(name, regions, hidden, found):
    markers = {id: (x, round(begin + y, 2), epic) for region, begin in begins(regions)
               for epic, stages in ((False, region["stages"]), (True, [(id, x, y) for id, _, x, y in region.get("epics", [])])) for id, x, y in stages}
    for a, at in markers.items():
        for b, other in markers.items():
            if a < b and math.dist(at[:2], other[:2]) < 1.3:
                print(f"stages {a} and {b} stand too close: {math.dist(at[:2], other[:2]):.2f}")
    foes, room = Foes(name), Room(found, markers)
    for region, begin in begins(regions):
        for _, _, x, y in region.get("small", []):
            room.take(x, begin + y)
    sheet = (found["edges"][3] - found["edges"][2]) / 100 / found["sheets"]
    places = []
    for number in range(found["sheets"]):
        middle = round(BOTTOM + (number + .5) * sheet, 2)
        places.append(f'      {{ "name": "ground-{number + 1}", "at": [0, {middle:g}], "size": [{2 * SIDE:g}, {sheet:g}], "children": [\n        '
                      f'{{ "name": "ground", "at": [0, {-middle:g}], "SpriteRenderer": {{ "picture": "maps/{name}-{number + 1}", "layer": "Back" }} }} ] }}')
    for region, begin in begins(regions):
        middle = round(begin + region["high"] / 2, 2)

        def at(x, y):
            return f'"at": [{round(x, 2):g}, {round(begin + y - middle, 2):g}]'

        lives = region["lives"] + [thing for what, home, thing in around_epics(regions, hidden) if what == "lives" and home is region]
        # Who stands farther back comes first.
        rows = [(y, f'{{ "name": "{kind}", {at(x, y)}, "scale": {size:g}, {living(kind)} }}') for kind, x, y, size in lives]
        for picture, stage, x, y in region.get("small", []):
            rows.append((y, f'{{ "use": "map/sleeper", {at(x, y)}, "scale": 0.8, "snore.scale": 0.6, "snore.at": [0.2, 0.6], '
                            f'"Comp_Sleeper": {{ "stage": {stage}, "asleep": "map/{picture}", "awake": "map/{picture}-open" }} }}'))
        who = {stage: foes.of(stage) for stage, _, _ in region["stages"]}
        for stage, x, y in sorted(region["stages"], key=lambda stage: not who[stage[0]][1]):  # Bosses choose first.
            drawing, boss = who[stage]
            text = (kit.ART / f"{drawing}.svg").read_text()
            wide, tall = (float(number) for number in re.search(r'viewBox="([^"]+)"', text)[1].split()[2:])
            for high in (1.55, 1.35) if boss else (1.12, 1, .9):
                size = high * 100 / tall
                spot = region.get("sleepers", {}).get(stage)
                spot = (spot[0], begin + spot[1]) if spot else room.beside(x, begin + y, min(wide * size / 230, .58), high)
                if spot:
                    break
            else:
                print(f"stage {stage} ({region['name']}): nobody finds room to sleep")
                continue
            room.take(*spot, min(wide * size / 200, .5), high)
            awake = drawing + "-open" if 'class="open"' in text else drawing
            if "floats" in region:
                rows.append((spot[1] - begin + .01, f'{{ "SpriteRenderer": {{ "picture": "map/{region["floats"]}" }}, {at(spot[0], spot[1] - begin)} }}'))
            rows.append((spot[1] - begin, f'{{ "use": "map/sleeper", {at(spot[0], spot[1] - begin)}, "scale": {size:.2f}, '
                                          f'"Comp_Sleeper": {{ "stage": {stage}, "asleep": "{drawing}", "awake": "{awake}" }} }}'))
        rows = [row for _, row in sorted(rows, key=lambda row: -row[0])]
        weather = {"area": [9, round(region["high"] - .6, 1)]} | region["weather"]
        rows.append(f'{{ "name": "weather", "Particles": {line(weather)} }}')
        places.append(f'      {{ "name": "{region["name"]}", "at": [0, {middle:g}], "size": [{2 * SIDE:g}, {region["high"]:g}], '
                      f'"Comp_AudioFade": {{ "audioClip": "ambience/{region["sound"]}" }}, "children": [\n        ' + ",\n        ".join(rows) + "\n      ] }")
    bosses = {int(id) for id, stage in foes.stages.items() if stage.get("kind") == "Boss"}
    stages = [f'      {{ "use": "map/stage{"-epic" if epic else "-boss" if id in bosses else ""}", "at": [{x:g}, {y:g}], "Comp_Etape": {{ "IdScenarioCombat": {id} }} }}'
              for id, (x, y, epic) in sorted(markers.items(), key=lambda marker: (marker[1][2], marker[0]))]
    left, right, bottom, top = (edge / 100 for edge in found["edges"])
    (TEMPLATES / f"maps/{name}.json").write_text(
        '{\n  "QComp_Continent": { "bound": "bound", "places": "places" },\n  "children": [\n'
        f'    {{ "id": "bound", "at": [{left:g}, {bottom:g}], "SpriteRenderer": {{ "size": [{right - left:g}, {top - bottom:g}] }} }},\n'
        '    { "id": "places", "children": [\n' + ",\n".join(places) + "\n    ] },\n"
        '    { "name": "stages", "children": [\n' + ",\n".join(stages) + "\n    ] }\n  ]\n}\n")
