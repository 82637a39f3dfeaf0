"""Draws the ground of a land: countries, water, the road, and what grows between the stages."""
import json
import math
import pathlib
import random
import re

PROJECT = pathlib.Path(__file__).resolve().parent.parent.parent
ART = PROJECT / "assets/art"

# How a road is made, from the ground up: colour, width, and more. `beside` is a second pair of lines, so far from the middle.
ROADS = {
    "sand": [("#7A3B3A", 36, 'stroke-opacity=".28" transform="translate(0,6)"'), ("#FFE9BF", 27, ""), ("#E3B988", 5, 'stroke-dasharray="2 22"')],
    "pier": [("#1F6E74", 42, 'stroke-opacity=".35" transform="translate(0,12)"'), ("#8A5A42", 40, 'transform="translate(0,5)"'), ("#8A5A42", 38, ""),
             ("#E2AE74", 34, 'stroke-linecap="butt" stroke-dasharray="13 3"'), ("#F6CF98", 8, 'stroke-linecap="butt" stroke-dasharray="13 3" transform="translate(0,-8)"')],
    "moss": [("#1E4A2E", 36, 'stroke-opacity=".35" transform="translate(0,6)"'), ("#F3EBB4", 27, ""), ("#A9B86A", 6, 'stroke-dasharray="2 24"')],
    "rails": [("#5A1F2A", 52, 'stroke-opacity=".35" transform="translate(0,6)"'), ("#F0B48E", 46, ""), ("#7A3B36", 36, 'stroke-linecap="butt" stroke-dasharray="8 13"'),
              ("#6A4A5E", 6, 'transform="translate(0,2)"', 11), ("#FFF1DC", 4, "", 11)],
    "glow": [("#060A24", 38, 'stroke-opacity=".5" transform="translate(0,6)"'), ("#5F78C8", 28, ""), ("#A9F4F0", 7, 'stroke-dasharray="1 21"')],
    "iron": [("#1E0A18", 42, 'stroke-opacity=".5" transform="translate(0,8)"'), ("#5A3040", 38, ""), ("#E89A52", 30, 'stroke-linecap="butt" stroke-dasharray="17 4"'), ("#FFD08A", 4, "", 15)],
    "ash": [("#8A7A78", 36, 'stroke-opacity=".3" transform="translate(0,6)"'), ("#FFFDF6", 28, ""), ("#B9A79E", 6, 'stroke-dasharray="1 16"')],
    "rose": [("#A04A82", 36, 'stroke-opacity=".25" transform="translate(0,6)"'), ("#FFF6E8", 27, ""), ("#F09ABC", 6, 'stroke-dasharray="1 21"')],
    "snow": [("#5A86BC", 38, 'stroke-opacity=".4" transform="translate(0,6)"'), ("#FFE7C4", 28, ""), ("#C99A72", 5, 'stroke-dasharray="2 22"')],
    "street": [("#6A3610", 44, 'stroke-opacity=".35" transform="translate(0,6)"'), ("#8A5222", 40, ""), ("#FFE9B8", 32, ""), ("#D9A45A", 5, 'stroke-linecap="butt" stroke-dasharray="16 12"')],
    "dust": [("#5E5C70", 36, 'stroke-opacity=".3" transform="translate(0,6)"'), ("#FBF4E4", 27, ""), ("#B7A99A", 5, 'stroke-dasharray="2 22"')],
    "ribbon": [("#060C30", 38, 'stroke-opacity=".5" transform="translate(0,6)"'), ("#DCD8FA", 28, ""), ("#9B5DE5", 9, ""), ("#CFA6FF", 3, 'transform="translate(0,-2)"')],
}


def smooth(points, steps=12):
    """A curve through all points."""
    points = [points[0], *points, points[-1]]
    for a, b, c, d in zip(points, points[1:], points[2:], points[3:]):
        for step in range(steps):
            t = step / steps
            yield tuple((2 * b[i] + (c[i] - a[i]) * t + (2 * a[i] - 5 * b[i] + 4 * c[i] - d[i]) * t * t
                         + (3 * b[i] - a[i] - 3 * c[i] + d[i]) * t ** 3) / 2 for i in (0, 1))
    yield points[-1]


def path(points):
    return "M" + "L".join(f"{x:.0f},{-y:.0f}" for x, y in points)


def wave(x, seed):
    return 26 * math.sin(x / 130 + seed) + 16 * math.sin(x / 57 + 2 * seed)


def beside(points, distance):
    """The same line, shifted to its left."""
    found = []
    for place, (x, y) in enumerate(points):
        a, b = points[max(place - 1, 0)], points[min(place + 1, len(points) - 1)]
        length = math.dist(a, b) or 1
        found.append((x - (b[1] - a[1]) / length * distance, y + (b[0] - a[0]) / length * distance))
    return found


def blob(x, y, wide, high, seed=0):
    """A round shape that no compass drew."""
    turns = [step / 40 * math.tau for step in range(40)]
    return path((x + wide * math.copysign(abs(math.cos(turn)) ** .85, math.cos(turn)) * (1 + .05 * math.sin(2 * turn + seed)),
                 y + high * math.copysign(abs(math.sin(turn)) ** .85, math.sin(turn)) * (1 + .08 * math.sin(3 * turn + 2 * seed))) for turn in turns) + "Z"


class Piece:
    """Something drawn: its text, and from where to where it reaches, so that each sheet holds only what it shows."""
    def __init__(self, text, low=-math.inf, high=math.inf):
        self.text, self.low, self.high = text, low, high


def of(points, text, more=70):
    return Piece(text, min(y for _, y in points) - more, max(y for _, y in points) + more)


class Ground:
    def __init__(self, land, stages, homes):
        """`stages` by id: kind and place; `homes` are the places of whoever lives there, with the room he needs."""
        self.land, self.stages, self.homes = land, stages, homes
        self.left, self.right, self.bottom, self.top = land["edges"]
        self.countries = land["countries"]
        self.chance = random.Random(7)
        self.back, self.things = [], []
        story = [at for _, (kind, at) in sorted(stages.items()) if kind != "map/stage-epic"]
        first = land.get("road-from", (story[0][0] - 330, story[0][1] - 60))
        last = land.get("road-to", (story[-1][0], story[-1][1] + 90))
        self.road = list(smooth([first, *story, last]))
        for place, (a, b) in enumerate(zip([first, *story], story)):  # Piers and streets know no bends.
            if place and self.country(a).get("straight") and self.country(b).get("straight"):
                self.road[place * 12:place * 12 + 12] = [(a[0] + (b[0] - a[0]) * t / 12, a[1] + (b[1] - a[1]) * t / 12) for t in range(12)]
        self.byways = []
        for epic in (at for kind, at in stages.values() if kind == "map/stage-epic"):
            near = min(self.road, key=lambda at: math.dist(at, epic))
            bend = ((near[0] + epic[0]) / 2, (near[1] + epic[1]) / 2 + 30)
            self.byways.append(list(smooth([near, bend, epic], 8)))

    def edge(self, place, x):
        """Where a country begins."""
        country = self.countries[place]
        jag = country.get("jag", 0)
        return country["begin"] + (wave(x, place) + jag * (1 if x // 20 % 2 else -1) if place else -40)

    def country(self, at):
        return self.countries[max(place for place in range(len(self.countries)) if not place or self.edge(place, at[0]) <= at[1])]

    def draw_countries(self):
        ends = [country["begin"] for country in self.countries[1:]] + [self.top]
        for place, (country, end) in enumerate(zip(self.countries, ends)):
            begin = country["begin"]
            reach = begin - 150, end + 150
            border = [(x, self.edge(place, x)) for x in range(self.left - 20, self.right + 41, 20)]
            outline = path(border) + f"L{self.right + 40},{-end - 140}L{self.left - 20},{-end - 140}Z"
            upper, lower = country["ground"]
            text = (f'<linearGradient id="c{place}" gradientUnits="userSpaceOnUse" x1="0" x2="0" y1="{-end}" y2="{-begin}">'
                    f'<stop offset="0" stop-color="{upper}"/><stop offset="1" stop-color="{lower}"/></linearGradient>')
            if place:
                text += f'<path d="{outline}" fill="#3A1B4E" fill-opacity=".16" transform="translate(0,{country.get("cliff", ("", 0))[1] + 16})"/>'
            if "cliff" in country:
                text += f'<path d="{outline}" fill="{country["cliff"][0]}" transform="translate(0,{country["cliff"][1]})"/>'
            self.back.append(Piece(text + f'<path d="{outline}" fill="url(#c{place})"/>', *reach))
            for number in range(int((end - begin) / 42)):
                x, y = self.chance.uniform(self.left, self.right), self.chance.uniform(begin + 60, end - 30)
                wide = self.chance.uniform(80, 160)
                self.back.append(Piece(f'<ellipse cx="{x:.0f}" cy="{-y:.0f}" rx="{wide:.0f}" ry="{wide * .21:.0f}" '
                                       f'fill="{country["spots"][number % 2 == 0]}" fill-opacity=".5"/>', y - 40, y + 40))
            for plant in country["plants"]:
                self.grow(*plant, begin, end)

    def draw_water(self):
        for x, y, wide, high, colour, light in self.land.get("lakes", []):
            text = "".join(f'<path d="{blob(x, y + dy, wide * size, high * size, x)}" fill="{fill}" fill-opacity="{alpha}"/>'
                           for dy, size, fill, alpha in ((-7, 1.05, "#3A1B4E", .18), (0, 1.05, light, .9), (-3, .97, colour, 1), (high * .16, .74, light, .35)))
            self.back.append(Piece(text, y - high - 30, y + high + 30))
        for river in self.land.get("rivers", []):
            y = river["at"]
            flow = path([(x, y + wave(x, 5) * .5) for x in range(self.left - 40, self.right + 61, 20)])
            for colour, width, more in ((river.get("bank", "#8A3A3A"), 60, 'stroke-opacity=".3" transform="translate(0,7)"'),
                                        (river["colour"], 48, ""),
                                        ("#D6FAFF", 5, 'stroke-dasharray="36 60" stroke-linecap="round" transform="translate(0,-10)"'),
                                        ("#FFFFFF", 4, 'stroke-opacity=".6" stroke-dasharray="20 90" stroke-linecap="round" transform="translate(20,9)"')):
                self.back.append(Piece(f'<path d="{flow}" fill="none" stroke="{colour}" stroke-width="{width}" {more}/>', y - 90, y + 90))

    def draw_roads(self):
        for byway in self.byways:
            self.back.append(of(byway, f'<path d="{path(byway)}" fill="none" stroke="#FFF1D0" stroke-opacity=".75" stroke-width="9" '
                                       'stroke-dasharray="1 20" stroke-linecap="round"/>'))
        # It changes with the country; the next piece begins where the last one ends.
        pieces = []
        for at in self.road:
            kind = self.country(at).get("road", "sand")
            if not pieces or pieces[-1][0] != kind:
                pieces.append((kind, pieces[-1][1][-1:] if pieces else []))
            pieces[-1][1].append(at)
        for kind, points in reversed(pieces):
            for colour, width, more, *aside in ROADS[kind]:
                for line in ([beside(points, side * aside[0]) for side in (-1, 1)] if aside else [points]):
                    self.back.append(of(points, f'<path d="{path(line)}" fill="none" stroke="{colour}" stroke-width="{width}" '
                                                + ("" if "linecap" in more else 'stroke-linecap="round" ') + f'stroke-linejoin="round" {more}/>'))

    def grow(self, picture, count, least, most, begin, end):
        """Sets plants where they cover nothing: no stage, no road, no water, nobody's home."""
        wide, tall = room(picture)
        steps = [at for at in self.road if begin - 250 < at[1] < end + 250]
        stages = [at for _, at in self.stages.values() if begin - 350 < at[1] < end + 350]
        homes = [home for home in self.homes if begin - 350 < home[1] < end + 350]
        lakes = [lake for lake in self.land.get("lakes", []) if begin - 350 < lake[1] < end + 350]
        boxes = [(x, y, *self.reach(mark, size)) for mark, x, y, size in self.land["landmarks"]] + self.land.get("clear", [])
        boxes = [box for box in boxes if begin - 600 < box[1] < end + 350]
        others = [thing for thing in self.things if begin - 200 < thing[1][1]]
        for _ in range(count * 30):
            if count == 0:
                break
            size = self.chance.uniform(least, most)
            at = self.chance.uniform(self.left + 10, self.right - 10), self.chance.uniform(begin + 45, end - 40)
            if any(math.dist(at, other[1]) < (wide * size + other[3]) * .62 for other in others):
                continue
            # It rises above its foot.
            spots = [(at[0] + dx * wide * size, at[1] + dy * tall * size) for dx in (-1, 0, 1) for dy in self.land.get("rises", (0, .25, .5, .75, 1))]
            if (any(math.dist(spot, stage) < 72 for spot in spots for stage in stages)
                    or any(math.dist(spot, home[:2]) < home[2] for spot in spots for home in homes)
                    or any(abs(spot[1] - river["at"]) < 52 for spot in spots for river in self.land.get("rivers", []))
                    or any(abs(spot[0] - x) < wide * size * .4 + a * 1.05 and abs(spot[1] - y) < b * 1.1 for spot in spots for x, y, a, b, *_ in lakes)
                    or any(abs(spot[0] - x) < a and -8 < spot[1] - y < b for spot in spots for x, y, a, b in boxes)
                    or any(math.dist(spot, step) < 30 for spot in spots for step in steps)):
                continue
            self.things.append((picture, at, size, wide * size))
            others.append(self.things[-1])
            count -= 1

    def reach(self, mark, size):
        if "landmark-room" in self.land:
            wide, tall = self.land["landmark-room"]
        else:
            wide, tall = room(mark)
        return wide * size, tall * size

    def write(self, name):
        self.draw_countries()
        self.draw_water()
        self.draw_roads()
        things = self.things + [(picture, (x, y), size, 0) for picture, x, y, size in self.land["landmarks"]]
        things.sort(key=lambda thing: -thing[1][1])
        (ART / "maps").mkdir(exist_ok=True)
        for old in (ART / "maps").glob(f"{name}-*.svg"):
            old.unlink()
        height = (self.top - self.bottom) / self.land["sheets"]
        for sheet in range(self.land["sheets"]):
            low = self.bottom + sheet * height
            seen = [thing for thing in things if low - 40 < thing[1][1] + 300 and thing[1][1] < low + height + 40]
            kit = "".join(f'<g id="{picture}">{drawing(picture)}</g>\n' for picture in sorted({thing[0] for thing in seen}))
            back = [piece.text for piece in self.back if piece.low < low + height and low < piece.high]
            placed = [f'<use xlink:href="#{picture}" transform="translate({x:.0f},{-y:.0f}) scale({size:.2f})"/>' for picture, (x, y), size, _ in seen]
            (ART / f"maps/{name}-{sheet + 1}.svg").write_text(
                '<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" data-scale="1.5" '
                f'viewBox="{self.left} {-low - height:.0f} {self.right - self.left} {height:.0f}">\n<defs>\n{kit}</defs>\n'
                + "\n".join(back + placed) + "\n</svg>\n")


def drawing(picture):
    return re.sub(r"</?svg[^>]*>", "", (ART / f"map/{picture}.svg").read_text()).strip()


def room(picture):
    """How far a picture reaches from its foot: to the side, and up."""
    known = {"hut": (90, 150), "tree": (50, 60), "statue": (22, 60), "grass": (26, 26), "millet": (26, 26)}
    if picture not in known:
        left, top, wide, _ = (float(number) for number in re.search(r'viewBox="([^"]+)"', (ART / f"map/{picture}.svg").read_text())[1].split())
        known[picture] = max(-left, wide + left) * .95, -top * .9
    return known[picture]


def read_map(name):
    """The stages of a land's map by id, kind and place, and where somebody lives."""
    template = json.loads((PROJECT / f"assets/templates/maps/{name}.json").read_text())
    parts = {part.get("id") or part.get("name"): part["children"] for part in template["children"] if "children" in part}
    stages = {child["Comp_Etape"]["IdScenarioCombat"]: (child["use"], [100 * at for at in child["at"]]) for child in parts["stages"]}
    weather = ("ground", "cloud", "wind", "fireflies", "weather")
    homes = [[100 * (place["at"][axis] + child["at"][axis]) for axis in (0, 1)] + [62]
             for place in parts["places"] for child in place.get("children", []) if child.get("name") not in weather]
    return stages, homes
