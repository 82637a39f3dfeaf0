"""Sets a land from a table of its regions (isao.py): where all things are, and the map's template."""
import json
import math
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
        return {"use": f"map/{name}"}
    return {"SpriteRenderer": {"picture": f"map/{name}"}, "Animator": {"animation": f"map/{MOVES[name]}"}}


class Foes:
    """Who sleeps beside a stage: somebody who is woken up there, and not the same one again and again."""
    def __init__(self, name):
        self.stages = self.read(f"stages-{name}")
        self.enemies = self.read("enemies")["enemies"]
        self.known = {foe for land in range(1, int(name)) for stage in self.read(f"stages-{land}").values() for wave in stage["waves"] for foe in wave}
        self.seen, self.turn = {}, 0

    def read(self, name):
        return json.loads((DATA / f"{name}.json").read_text())

    def is_boss(self, stage):
        return self.stages[str(stage)].get("kind") == "Boss"

    def of(self, stage):
        """His drawing."""
        foes = [foe for wave in reversed(self.stages[str(stage)]["waves"]) for foe in wave]
        self.turn += 1
        # Rather one who wasn't there lately, and whom no land before has shown.
        foe = max(foes) if self.is_boss(stage) else min(foes, key=lambda foe: (max(self.seen.get(foe, 0), self.turn - 4), foe in self.known, foes.index(foe)))
        self.seen[foe] = self.turn
        return self.drawing(self.enemies[str(foe)]["body"])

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
        tries = [(x + far * math.cos(turn * math.tau / 32), y - .35 + far * .9 * math.sin(turn * math.tau / 32)) for far in (1, 1.15, 1.3, 1.5, 1.7, 1.9, 2.1, 2.4) for turn in range(32)]
        tries = [at for at in tries if self.free(*at, wide, tall)]
        return min(tries, key=lambda at: math.dist(at, (x, y)) - .12 * abs(at[0]), default=None)


class Map:
    """The template of a land's map: sheets of ground, each region with all who live there, and the stages."""
    def __init__(self, name, regions, hidden, found):
        self.name, self.regions, self.hidden, self.found = name, regions, hidden, found
        self.markers = {}  # by stage: x, y, whether it is an epic one
        for region, begin in begins(regions):
            self.markers |= {id: (x, round(begin + y, 2), False) for id, x, y in region["stages"]}
            self.markers |= {id: (x, round(begin + y, 2), True) for id, _, x, y in region.get("epics", [])}
        self.foes, self.room = Foes(name), Room(found, self.markers)
        for region, begin in begins(regions):
            for _, _, x, y in region.get("small", []):
                self.room.take(x, begin + y)

    def check(self):
        for a, at in self.markers.items():
            for b, other in self.markers.items():
                if a < b and math.dist(at[:2], other[:2]) < 1.3:
                    print(f"stages {a} and {b} stand too close: {math.dist(at[:2], other[:2]):.2f}")

    def sheets(self):
        """Places of their own, low ones: few are held at once, and none takes long to load."""
        high = (self.found["edges"][3] - self.found["edges"][2]) / 100 / self.found["sheets"]
        for number in range(self.found["sheets"]):
            middle = round(BOTTOM + (number + .5) * high, 2)
            ground = {"name": "ground", "at": [0, -middle], "SpriteRenderer": {"picture": f"maps/{self.name}-{number + 1}", "layer": "Back"}}
            yield {"name": f"ground-{number + 1}", "at": [0, middle], "size": [2 * SIDE, high], "children": [ground]}

    def place(self, region, begin):
        lives = region["lives"] + [thing for what, home, thing in around_epics(self.regions, self.hidden) if what == "lives" and home is region]
        things = [{"name": name, "at": [x, y], "scale": size} | living(name) for name, x, y, size in lives]
        things += [{"use": "map/sleeper", "at": [x, y], "scale": .8, "snore.scale": .6, "snore.at": [.2, .6],
                    "Comp_Sleeper": {"stage": stage, "asleep": f"map/{picture}", "awake": f"map/{picture}-open"}} for picture, stage, x, y in region.get("small", [])]
        drawings = {stage: self.foes.of(stage) for stage, _, _ in region["stages"]}
        for stage in sorted(drawings, key=lambda stage: not self.foes.is_boss(stage)):  # Bosses choose first.
            things += self.sleeper(region, begin, stage, drawings[stage])
        things.sort(key=lambda thing: -thing["at"][1])  # Who stands farther back comes first.
        middle = round(begin + region["high"] / 2, 2)
        for thing in things:
            thing["at"] = [round(thing["at"][0], 2), round(begin + thing["at"][1] - middle, 2)]
        weather = {"area": [9, round(region["high"] - .6, 1)]} | region["weather"]
        return {"name": region["name"], "at": [0, middle], "size": [2 * SIDE, region["high"]], "Comp_AudioFade": {"audioClip": f"ambience/{region['sound']}"},
                "children": things + [{"name": "weather", "Particles": weather}]}

    def sleeper(self, region, begin, stage, drawing):
        """Whom the stage is about, where he finds room, and what he stands on."""
        text = (kit.ART / f"{drawing}.svg").read_text()
        wide, tall = (float(number) for number in re.search(r'viewBox="([^"]+)"', text)[1].split()[2:])

        def hidden(eyes):  # A drawing shows one kind of eyes; the others make a second picture.
            return "-" + eyes if f'class="{eyes}" display="none"' in text else ""
        x, y, _ = self.markers[stage]
        for high in (1.55, 1.35) if self.foes.is_boss(stage) else (1.12, 1, .85):
            size = high * 100 / tall
            at = region.get("sleepers", {}).get(stage)
            at = (at[0], begin + at[1]) if at else self.room.beside(x, y, min(wide * size / 230, .58), high)
            if at:
                break
        else:
            print(f"stage {stage} ({region['name']}): nobody finds room to sleep")
            return
        self.room.take(*at, min(wide * size / 200, .5), high)
        at = [at[0], at[1] - begin]
        if "floats" in region:
            yield {"at": at, "SpriteRenderer": {"picture": f"map/{region['floats']}"}}
        yield {"use": "map/sleeper", "at": at, "scale": round(size, 2),
               "Comp_Sleeper": {"stage": stage, "asleep": drawing + hidden("shut"), "awake": drawing + hidden("open")}}

    def stages(self):
        for id, (x, y, epic) in sorted(self.markers.items(), key=lambda marker: (marker[1][1], marker[0])):
            yield {"use": "map/stage" + ("-epic" if epic else "-boss" if self.foes.is_boss(id) else ""), "at": [x, y], "Comp_Etape": {"IdScenarioCombat": id}}

    def write(self):
        left, right, bottom, top = (edge / 100 for edge in self.found["edges"])
        places = [*self.sheets(), *(self.place(region, begin) for region, begin in begins(self.regions))]
        bound = {"id": "bound", "at": [left, bottom], "SpriteRenderer": {"size": [right - left, top - bottom]}}
        whole = {"QComp_Continent": {"bound": "bound", "places": "places"},
                 "children": [bound, {"id": "places", "children": places}, {"name": "stages", "children": list(self.stages())}]}
        (TEMPLATES / f"maps/{self.name}.json").write_text(written(whole) + "\n")


def written(value, inside=""):
    """JSON as people write it: one thing on a line."""
    if isinstance(value, dict):
        return "{ " + ", ".join(f'"{key}": {written(held, inside)}' for key, held in value.items()) + " }"
    if isinstance(value, list) and value and isinstance(value[0], dict):
        return "[\n" + ",\n".join(f"{inside}  {written(held, inside + '  ')}" for held in value) + f"\n{inside}]"
    return f"{value:g}" if isinstance(value, float) else json.dumps(value) if not isinstance(value, list) else "[" + ", ".join(map(written, value)) + "]"


def write_map(name, regions, hidden, found):
    land_map = Map(name, regions, hidden, found)
    land_map.check()
    land_map.write()
