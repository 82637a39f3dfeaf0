"""What the story's pictures are made of: figures in any pose, houses, skies, suns, and shapes in our outline.

Each function returns a piece of SVG. What pieces share (figures, gradients, cuts) is collected once a picture.
"""
import copy
import math
import pathlib
import random
import re
import xml.etree.ElementTree as ET

ART = pathlib.Path(__file__).resolve().parent.parent.parent / "assets/art"
INK = "#24103F"
STYLE = (f".ink{{fill:none;stroke:{INK};stroke-linejoin:round;stroke-linecap:round}}"
         ".shade{fill:none;stroke:#2C0B5C;stroke-opacity:.28}.lit{fill:none;stroke:#FFF6DE;stroke-opacity:.3}")

shared = {}  # The picture's definitions: id to SVG.


def number(value):
    return f"{value:.1f}".rstrip("0").rstrip(".") if "." in f"{value:.1f}" else f"{value:.1f}"


def given(name, value, usual=1):
    return "" if value == usual else f' {name}="{value}"'


def define(key, text):
    """Puts a definition into the picture, once. The text has its id where it says ID."""
    name = next((name for name, known in shared.items() if known[0] == (key, text)), None) or f"{key}{len(shared)}"
    shared[name] = ((key, text), text.replace("ID", name))
    return name


def once(key, text):
    """A piece that comes again and again is written once."""
    name = "o-" + key
    if name not in shared:
        shared[name] = (name, f'<g id="{name}">{text}</g>')
    return f'<use href="#{name}"/>'


def at(x, y, scale=1, turn=0, flip=False):
    parts = [f"translate({number(x)},{number(y)})"]
    if turn:
        parts.append(f"rotate({number(turn)})")
    if flip or scale != 1:
        parts.append(f"scale({-scale if flip else scale:.3g},{scale:.3g})")
    return f'transform="{" ".join(parts)}"'


def group(*pieces, **attributes):
    more = "".join(f' {name.replace("_", "-")}="{value}"' for name, value in attributes.items())
    return f"<g{more}>{''.join(pieces)}</g>"


def put(piece, x, y, scale=1, turn=0, flip=False, opacity=1):
    return f'<g {at(x, y, scale, turn, flip)}{given("opacity", opacity)}>{piece}</g>'


# --- Pieces that are drawn already ---

def parsed(path, cache={}):
    if path not in cache:
        text = re.sub(r' xmlns(:\w+)?="[^"]*"', "", path.read_text()).replace("xlink:", "")
        cache[path] = ET.fromstring(re.sub(r"<style>.*?</style>", "", text, flags=re.S))
    return cache[path]


def renamed(node, prefix):
    """A copy's ids must not meet those of others, and its eyes stay as they are shown."""
    for parent in node.iter():
        for child in [n for n in parent if n.get("class") in ("open", "shut")]:
            if child.get("display"):
                parent.remove(child)
            else:
                del child.attrib["class"]
    for item in node.iter():
        for name, value in list(item.attrib.items()):
            if name == "id":
                item.set(name, prefix + value)
            elif name == "href":
                item.set(name, "#" + prefix + value[1:])
            elif "url(#" in value:
                item.set(name, value.replace("url(#", "url(#" + prefix))
            elif name.startswith("data-"):
                del item.attrib[name]
    return node


def written(node):
    text = re.sub(r">\s+<", "><", ET.tostring(node, encoding="unicode").strip())
    text = re.sub(r"(-?\d+\.\d\d+)", lambda found: number(float(found[0])) if abs(float(found[0])) > 2 else found[0], text)
    return text.replace(" />", "/>")


def art(name, x=0, y=0, scale=1, turn=0, flip=False, opacity=1):
    """A picture of assets/art as it stands."""
    key = "a-" + name.replace("/", "-")
    if key not in shared:
        whole = renamed(copy.deepcopy(parsed(ART / f"{name}.svg")), key[2:] + "-")
        whole.tag, whole.attrib = "g", {"id": key}
        shared[key] = (key, written(whole))
    fade = f' opacity="{opacity}"' if opacity != 1 else ""
    return f'<use href="#{key}" {at(x, y, scale, turn, flip)}{fade}/>'


def piece_of(name, part):
    """A group of such a picture, in its own units."""
    key = f"p-{part}"
    if key not in shared:
        whole = renamed(copy.deepcopy(parsed(ART / f"{name}.svg")), key + "-")
        found = next(n for n in whole.iter() if n.get("id") == f"{key}-{part}")
        found.set("id", key)
        shared[key] = (key, "".join(written(n) for defs in whole.findall("defs") for n in defs if n.tag.endswith("Gradient")) + written(found))
    return f'<use href="#{key}"/>'


def ferry(x, y, scale=1, turn=0, crew="", sail=True, flip=False):
    """Its deck lies at -50, from -250 to 240. The crew stands behind its side."""
    return put((piece_of("travel/ferry", "ferry-sail") if sail else "") + crew + piece_of("travel/ferry", "ferry-hull"), x, y, scale, turn, flip)


def thinner(text, share):
    """Outlines don't grow with what stands close to us."""
    def less(found):
        tag = found[0]
        if 'class="ink"' not in tag and f'stroke="{INK}"' not in tag:
            return tag
        # A limb is a dark line under a coloured one: only what sticks out of it is its outline.
        width = lambda n: float(n[1]) * share if float(n[1]) <= 12 else float(n[1]) - 12 * (1 - share)
        return re.sub(r'stroke-width="([\d.]+)"', lambda n: f'stroke-width="{number(width(n))}"', tag)
    return re.sub(r"<[^>]+>", less, text) if share != 1 else text


def with_eyes(part, eyes):
    """Keeps one state of each eye: "open", "shut", or both with a space between."""
    wanted, seen = eyes.split(), {}
    for parent in part.iter():
        for child in list(parent):
            state = child.get("class")
            if state not in ("open", "shut"):
                continue
            seen[state] = seen.get(state, -1) + 1
            if wanted[min(seen[state], len(wanted) - 1)] != state:
                parent.remove(child)
            else:
                child.attrib.pop("display", None)
                child.attrib.pop("class")
    return part


def figure(name, x, y, scale=1, turn=0, flip=False, eyes="", pose={}, hide=(), only=(), lean=0, shadow=True, over={}, outline=1):
    """A fighter, standing at x y. `pose` turns parts about their joints: degrees, or (degrees, dx, dy). `lean` bends all
    above the hips. `over` adds a piece on a part, in the figure's own units. `outline` is thinner on somebody close."""
    whole, prefix, found = parsed(ART / f"fighters/{name}.svg"), name + "-", []
    hips = next((n.get("data-pivot") for n in whole if n.get("data-part") in ("/body", "/belly")), "0 0").replace(" ", ",")
    if shadow and not turn:
        found.append(f'<ellipse cx="4" cy="2" rx="76" ry="13" fill="#12072E" fill-opacity=".32"/>')
    for part in whole:
        short = part.get("data-part", "/")[1:]
        if part.tag == "defs":
            key = f"f-{prefix}defs"
            if key not in shared:
                shared[key] = (key, written(renamed(copy.deepcopy(part), prefix)))
            continue
        if not short or short in hide or (only and short not in only):
            continue
        has_eyes = any(n.get("class") == "open" for n in part.iter())
        state = (eyes or ("shut" if part.find(".//*[@class='open'][@display]") is not None else "open")) if has_eyes else ""
        key = f"f-{prefix}{short}-{state.replace(' ', '-')}".rstrip("-") + (f"-{outline}" if outline != 1 else "")
        if key not in shared:
            alone = copy.deepcopy(part)
            if has_eyes:
                with_eyes(alone, state)
            renamed(alone, key[2:] + "-")
            alone.attrib = {"id": key}
            shared[key] = (key, thinner(written(alone), outline))
        how = pose.get(short, 0)
        degrees, dx, dy = how if isinstance(how, tuple) else (how, 0, 0)
        moves = []
        if lean and not short.startswith(("leg", "foot", "tail")):
            moves.append(f"rotate({lean},{hips})")
        if dx or dy:
            moves.append(f"translate({dx},{dy})")
        if degrees:
            moves.append(f"rotate({degrees},{part.get('data-pivot', '0 0').replace(' ', ',')})")
        how = f' transform="{" ".join(moves)}"' if moves else ""
        piece = f'<use href="#{key}"{"" if short in over else how}/>'
        found.append(f"<g{how}>{piece}{over[short]}</g>" if short in over else piece)
    return f"<g {at(x, y, scale, turn, flip)}>{''.join(found)}</g>"


# --- Shapes ---

def inked(d, fill, width=6, inside="", shade=15, lit=8):
    """A thing that acts: outline, shade at the lower right, light at the upper left."""
    cut = define("c", f'<clipPath id="ID"><path d="{d}"/></clipPath>')
    return (f'<g clip-path="url(#{cut})"><path d="{d}" fill="{fill}"/>{inside}'
            f'<path d="{d}" class="shade" stroke-width="{shade}" transform="translate({-shade / 3:.1f},{-shade / 3:.1f})"/>'
            f'<path d="{d}" class="lit" stroke-width="{lit}" transform="translate({lit / 3:.1f},{lit / 3:.1f})"/></g>'
            f'<path d="{d}" class="ink" stroke-width="{width}"/>')


def shape(d, fill, opacity=1, **more):
    more = "".join(f' {name.replace("_", "-")}="{value}"' for name, value in more.items())
    return f'<path d="{d}" fill="{fill}"{given("fill-opacity", opacity)}{more}/>'


def line(d, color, width, opacity=1, dash=""):
    return (f'<path d="{d}" fill="none" stroke="{color}" stroke-width="{width}" stroke-linecap="round" stroke-linejoin="round"'
            f'{given("stroke-opacity", opacity)}{given("stroke-dasharray", dash, "")}/>')


def limb(d, color, width):
    """An arm, a leg, a pole: a thick round line, drawn twice."""
    return line(d, INK, width + 12) + line(d, color, width) + line(d, "#FFF6DE", width / 5, .28)


def round_path(x, y, rx, ry=0):
    ry = ry or rx
    return f"M{number(x - rx)},{number(y)}a{number(rx)},{number(ry)} 0 1 1 {number(2 * rx)},0a{number(rx)},{number(ry)} 0 1 1 {number(-2 * rx)},0Z"


def stops(colors):
    found = []
    for place, color in enumerate(colors):
        offset, color = color if isinstance(color, tuple) else (place / (len(colors) - 1), color)
        color, _, opacity = color.partition("/")
        found.append(f'<stop offset="{offset:.3g}" stop-color="{color}"{given("stop-opacity", opacity, "")}/>')
    return "".join(found)


def down(top, bottom, *colors):
    """A fill that changes from a height to another."""
    return "url(#" + define("g", f'<linearGradient id="ID" x1="0" y1="{number(top)}" x2="0" y2="{number(bottom)}" '
                                 f'gradientUnits="userSpaceOnUse">{stops(colors)}</linearGradient>') + ")"


def ball(*colors, cx=.38, cy=.34, r=.74):
    return "url(#" + define("r", f'<radialGradient id="ID" cx="{cx}" cy="{cy}" r="{r}">{stops(colors)}</radialGradient>') + ")"


def halo(x, y, r, color="#FFF3BE", strength=.8, ry=0):
    fill = ball((0, f"{color}/{strength}"), (.45, f"{color}/{strength * .45:.2g}"), (1, f"{color}/0"), cx=.5, cy=.5, r=.5)
    return f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{ry or r}" fill="{fill}"/>'


def zigzag(x, y, outer, inner, teeth):
    points = []
    for n in range(2 * teeth):
        r, a = (outer, inner)[n % 2], math.pi * n / teeth
        points.append(f"{number(x + r * math.cos(a))},{number(y + r * math.sin(a))}")
    return "M" + "L".join(points) + "Z"


def burst(x, y, r, teeth=17, seed=3, inner=.66):
    chance, points = random.Random(seed), []
    for n in range(2 * teeth):
        length = r * (inner if n % 2 else chance.uniform(.86, 1.12))
        a = math.pi * n / teeth + .1
        points.append(f"{number(x + length * math.cos(a))},{number(y + length * math.sin(a))}")
    return "M" + "L".join(points) + "Z"


# --- Skies ---

LEFT, TOP, WIDTH, HEIGHT = -120, -400, 960, 1680  # Tall and wide screens show more than 720 x 1280.


def sky(*colors, horizon=700):
    """From the upper edge of a usual screen down to the horizon; above, on tall ones, it grows darker."""
    above = "#" + "".join(f"{int(int(colors[0][n:n + 2], 16) * .7):02X}" for n in (1, 3, 5))
    places = [-TOP + horizon * n / (len(colors) - 1) for n in range(len(colors))]
    fill = down(TOP, horizon, (0, above), *((place / (horizon - TOP), color) for place, color in zip(places, colors)))
    return f'<rect x="{LEFT}" y="{TOP}" width="{WIDTH}" height="{HEIGHT}" fill="{fill}"/>'


def veil(top, bottom, *colors):
    """A mood over all that lies behind."""
    return f'<rect x="{LEFT}" y="{TOP}" width="{WIDTH}" height="{HEIGHT}" fill="{down(top, bottom, *colors)}"/>'


def stars(count, bottom, seed=1, color="#FFF4DC"):
    chance, found = random.Random(seed), []
    for _ in range(int(count * 1.9)):
        x, y = chance.uniform(LEFT, LEFT + WIDTH), chance.uniform(TOP, bottom)
        found.append(f'<circle cx="{x:.0f}" cy="{y:.0f}" r="{chance.uniform(.8, 2.8):.1f}" fill-opacity="{chance.uniform(.3, .9):.1f}"/>')
    for _ in range(5):
        x, y = chance.uniform(20, 700), chance.uniform(20, bottom * .8)
        found.append(art("effects/spark", x, y, chance.uniform(.22, .4), opacity=.9))
    return group(*found, fill=color)


def rays(x, y, count=18, color="#FFFFFF", strength=.13, length=1500):
    found = []
    for n in range(count):
        a, b = 2 * math.pi * n / count, 2 * math.pi * (n + .42) / count
        found.append(f"M{x},{y}L{x + length * math.cos(a):.0f},{y + length * math.sin(a):.0f}"
                     f"L{x + length * math.cos(b):.0f},{y + length * math.sin(b):.0f}Z")
    return shape("".join(found), color, strength)


NIGHTCAPS = {"red": ("#F0493D", "#FF9D8A", "#B31E2E"), "blue": ("#4A8FE8", "#A9D6FA", "#2450A8"),
             "green": ("#5CC552", "#B9F27A", "#2A8A44"), "violet": ("#B366F2", "#DDB8FF", "#7A35B8"),
             "yellow": ("#FFC62E", "#FFF3A6", "#D97F1A")}


def nightcap(x, y, scale=1, turn=0, color="blue", ink=True, flip=False):
    """Its origin is the middle of the cuff."""
    main, light, dark = NIGHTCAPS[color]
    fall = "M-10,-74C16,-102 62,-92 82,-56C94,-34 96,-6 96,22H80C78,0 70,-22 46,-30C30,-34 10,-40 -4,-50Z"
    body = "M-42,-6C-44,-44 -34,-84 0,-86C32,-86 46,-50 44,-6Z"
    cuff = "M-45,-18C-20,-26 22,-26 47,-18C52,-10 52,2 46,8C20,0 -20,0 -44,8C-50,2 -50,-10 -45,-18Z"
    teeth = "".join(f"M{n},4l7,-17l7,17Z" for n in range(-46, 46, 14))
    width = 6 if ink else 0
    return put(inked(fall, main, width, shape("M40,-104L62,-26L44,-20L22,-96ZM80,-84L74,-10L92,-4L112,-60Z", light)) +
               line("M88,22L78,44M88,22V48M88,22L98,43", INK, 11 if ink else 0) + line("M88,22L78,44M88,22V48M88,22L98,43", light, 5) +
               f'<circle cx="88" cy="22" r="10" fill="{dark}"{given("stroke", ink and INK, False)} stroke-width="5"/>' +
               inked(body, main, width, shape("M-60,-44Q0,-62 60,-44V-24Q0,-42 -60,-24Z", light)) +
               inked(cuff, dark, width, shape(teeth, light, .9), 8, 4), x, y, scale, turn, flip)


def sun(x, y, r, mood="awake", cap="blue", turn=0):
    """Tells the hour of the story: "awake", "asleep" or "waking", with one eye open."""
    warm = mood == "awake"
    rim, zig, core = (("#FFC05A", "#FFF3C8", ("#FFFFF4", "#FFF3BE", "#FFE08A", "#FFC867")) if warm else
                      ("#A86CC4", "#F6C4DC", ("#FFF3F6", "#F6D3E8", "#D9A4D8", "#B884CC")) if mood == "asleep" else
                      ("#D87C9E", "#FFDCCB", ("#FFF9E8", "#FFE2C4", "#FBB79C", "#E88C96")))
    face = "#C8741F" if warm else "#7A3F88"
    k = r / 200
    found = [f'<circle r="{r}" fill="{rim}"/>', line(zigzag(0, 0, r * .98, r * .86, 28), zig, 5 * k),
             f'<circle r="{r * .86:.1f}" fill="{ball(*core)}"/>', f'<circle r="{r * .79:.1f}" fill="none" stroke="{rim}" stroke-opacity=".4" stroke-width="{4 * k:.1f}"/>']
    shut = lambda ex: line(f"M{ex - 25},0Q{ex},24 {ex + 25},0", face, 9)
    opened = lambda ex: (f'<ellipse cx="{ex}" cy="4" rx="12" ry="17" fill="{face}"/><circle cx="{ex - 4}" cy="-2" r="4.6" fill="#FFF"/>')
    eyes = {"awake": opened(-36) + opened(36) + line("M-17,30Q0,46 17,30", face, 8),
            "asleep": shut(-38) + shut(42) + f'<ellipse cx="3" cy="36" rx="10" ry="12" fill="{face}"/>',
            "waking": opened(-38) + shut(42) + f'<ellipse cx="3" cy="36" rx="9" ry="11" fill="{face}"/>'}[mood]
    cheeks = '<ellipse cx="-70" cy="28" rx="20" ry="11" fill="#F2708E" fill-opacity=".4"/><ellipse cx="74" cy="28" rx="20" ry="11" fill="#F2708E" fill-opacity=".4"/>'
    found.append(put(eyes + cheeks, 0, 0, k))
    if not warm:
        found.append(nightcap(-r * .2, -r * .64, 2.1 * k, -12, cap, ink=False))
    return put("".join(found), x, y, 1, turn)


def cloud(x, y, scale=1, opacity=.9):
    return art("map/cloud", x, y, scale, opacity=opacity)


def bank(y, height, seed, top="#FFFFFF", bottom="#F8D0C8", opacity=1, left=LEFT, right=LEFT + WIDTH, deep=400):
    """A bank of clouds from side to side."""
    chance, x = random.Random(seed), left - 40
    d = f"M{x},{y + deep}V{y}"
    while x < right:
        step = chance.uniform(.7, 1.5) * height
        lift = chance.uniform(-.2, .25) * height
        d += f"A{step * .62:.0f},{step * .62:.0f} 0 0 1 {x + step:.0f},{y + lift:.0f}"
        x += step
    return shape(d + f"V{y + deep}Z", down(y - height * .6, y + height * 1.6, top, bottom), opacity)


# --- Land ---

def hill(points, top, bottom, edge="", to=1280, depth=0, edge_width=4, opacity=1):
    """A ridge through the points, from beyond the left edge to beyond the right one."""
    d = f"M{points[0][0]},{points[0][1]}"
    for (x0, y0), (x1, y1) in zip(points, points[1:]):
        middle = (x0 + x1) / 2
        d += f"C{number(middle)},{y0} {number(middle)},{y1} {x1},{y1}"
    high = min(y for _, y in points)
    found = shape(d + f"V{to}H{points[0][0]}Z", down(high, high + (depth or 300), top, bottom), opacity)
    return found + (line(d, edge, edge_width, .8) if edge else "")


def mill(x, y, scale=1, turn=25):
    return art("map/mill", x, y, scale) + art("map/mill-wings", x, y - 66 * scale, scale, turn)


def lit_hut(x, y, scale=1, flip=False, glow=.3):
    """A house where somebody is up."""
    return put(art("map/hut") + shape("M-17,5V-42Q-17,-57 0,-57Q17,-57 17,-42V5Z", "#FFD86B") + halo(0, -26, 90, "#FFC85A", glow + .2), x, y, scale, 0, flip)


def notes(*places, color="gold"):
    """x, y, scale and turn of each."""
    return "".join(art(f"effects/note-{color}", x, y, scale, turn) for x, y, scale, turn in places)


def snores(x, y, scale=1, way=1):
    return "".join(art("effects/z", x + way * dx * scale, y + dy * scale, size * scale, turn)
                   for dx, dy, size, turn in ((0, 0, .6, -8), (22, -34, .85, 8), (8, -78, 1.15, 14)))


def bell(x, y, scale=1, turn=0, color="gold", wool=True, face=""):
    """A bell stuffed with wool; its origin is the middle of its mouth."""
    fill, dark = {"gold": ("#F5B82E", "#B8701E"), "copper": ("#D9824A", "#96482E"), "silver": ("#BDB4D9", "#7A6FA8"),
                  "green": ("#6FBFA0", "#3A7F78")}[color]
    body = "M-52,0C-40,-14 -38,-40 -34,-62C-28,-90 -14,-96 0,-96C14,-96 28,-90 34,-62C38,-40 40,-14 52,0Q0,14 -52,0Z"
    band = line("M-36,-46Q0,-36 36,-46M-44,-18Q0,-6 44,-18", dark, 4) + shape("M-40,-24l8,-14l8,14ZM-22,-20l8,-14l8,14ZM-4,-19l8,-14l8,14ZM14,-20l8,-14l8,14Z", "#FFF3C8", .75)
    ring = line("M-9,-96C-16,-118 16,-118 9,-96", INK, 15) + line("M-9,-96C-16,-118 16,-118 9,-96", fill, 5)
    puff = "M-34,2C-46,8 -40,24 -26,20C-22,32 -4,32 0,24C8,34 26,30 26,20C42,22 44,8 34,2Q0,12 -34,2Z"
    tongue = inked(puff, "#FFF6EC", 5, "", 8, 4) if wool else f'<circle cy="10" r="10" fill="{dark}" stroke="{INK}" stroke-width="5"/>'
    outline = 1 if scale < 1.6 else .55
    return put(once(f"bell-{color}-{wool:d}-{outline}", thinner(ring + tongue + inked(body, fill, 6, band, 16, 9), outline)) + face, x, y, scale, turn)


SHUT_FACE = line("M-22,-64Q-13,-54 -4,-64M6,-64Q15,-54 24,-64", INK, 4.5)

SKINS = ("#A05C38", "#8A4B34", "#B87250", "#965438")


def villager(x, y, scale=1, color="#F2542D", stripe="#FFE7B8", skin=0, mood="asleep", arms="down", cap="", flip=False, turn=0, hair="bun",
             hold="", height=0):
    """Somebody of Vuve, in pyjamas. About 190 high, feet at x y. `arms`: down, up, wide, front, yawn, ears."""
    skin, dark = SKINS[skin % 4], "#2A1740"
    body = f"M-34,-{96 + height}C-44,-60 -50,-30 -52,-12Q0,4 52,-12C50,-30 44,-60 34,-{96 + height}C20,-{108 + height} -20,-{108 + height} -34,-{96 + height}Z"
    stripes = "".join(shape(f"M{n},-130h9v140h-9Z", stripe, .85) for n in range(-50, 60, 22))
    hands = {"ears": ("M-36,-84Q-92,-96 -48,-134", "M36,-84Q92,-96 48,-134"), "down": ("M-36,-84Q-62,-60 -54,-34", "M36,-84Q62,-60 54,-34"), "up": ("M-34,-86Q-70,-100 -66,-146", "M34,-86Q70,-100 66,-146"),
             "wide": ("M-34,-86Q-62,-80 -88,-98", "M34,-86Q62,-80 88,-98"), "front": ("M-34,-84Q-30,-56 4,-58", "M34,-84Q50,-58 26,-54"),
             "yawn": ("M-34,-86Q-70,-100 -66,-146", "M34,-84Q58,-96 18,-128"), "one": ("M-36,-84Q-62,-60 -54,-34", "M34,-86Q70,-100 66,-146"),
             "carry": ("M-34,-80Q-20,-50 20,-62", "M34,-80Q56,-60 46,-62")}[arms]
    arm = lambda d: limb(d, color, 15) + (lambda end: f'<circle cx="{end[0]}" cy="{end[1]}" r="10.5" fill="{skin}" stroke="{INK}" stroke-width="5"/>')(d.rsplit(" ", 1)[1].split(","))
    legs = "".join(inked(f"M{n - 17},4C{n - 19},-12 {n + 15},-14 {n + 19},4Z", "#FFE7B8", 5, "", 6, 3) for n in (-19, 21))
    head_y = -138 - height
    tuft = {"bun": f'<circle cy="{head_y - 46}" r="17" fill="{dark}" stroke="{INK}" stroke-width="5"/>', "none": "",
            "puffs": "".join(f'<circle cx="{n}" cy="{head_y - 26}" r="19" fill="{dark}" stroke="{INK}" stroke-width="5"/>' for n in (-36, 36)),
            "wrap": inked(f"M-42,{head_y - 8}C-52,{head_y - 52} -20,{head_y - 70} 4,{head_y - 62}C16,{head_y - 86} 46,{head_y - 78} 40,{head_y - 56}C50,{head_y - 42} 48,{head_y - 22} 42,{head_y - 8}Q0,{head_y - 30} -42,{head_y - 8}Z", "#FF7F32", 5, line(f"M-46,{head_y - 30}L-30,{head_y - 44}L-14,{head_y - 32}L2,{head_y - 48}L18,{head_y - 34}L34,{head_y - 50}L50,{head_y - 34}", "#FFE7B8", 5), 8, 4),
            "spikes": inked(f"M-36,{head_y - 14}L-34,{head_y - 56}L-10,{head_y - 40}L4,{head_y - 68}L18,{head_y - 40}L38,{head_y - 54}L36,{head_y - 14}Z", dark, 5, "", 6, 3)}[hair]
    head = round_path(0, head_y, 41, 38)
    eyes = {"asleep": line(f"M-25,{head_y + 2}Q-15,{head_y + 13} -5,{head_y + 2}M7,{head_y + 2}Q17,{head_y + 13} 27,{head_y + 2}", INK, 4.5),
            "awake": "".join(f'<ellipse cx="{n}" cy="{head_y + 4}" rx="8" ry="10" fill="#FFF" stroke="{INK}" stroke-width="4"/><circle cx="{n + 1.5}" cy="{head_y + 6}" r="4.5" fill="#3A1B2E"/>' for n in (-14, 16)),
            "half": "".join(f'<ellipse cx="{n}" cy="{head_y + 5}" rx="8" ry="7" fill="#FFF" stroke="{INK}" stroke-width="4"/><circle cx="{n}" cy="{head_y + 8}" r="4" fill="#3A1B2E"/>' + line(f"M{n - 9},{head_y + 1}H{n + 9}", INK, 5) for n in (-14, 16))}
    eyes["yawn"] = eyes["asleep"]
    eyes["sing"] = eyes["awake"]
    mouth = {"asleep": f'<ellipse cx="1" cy="{head_y + 22}" rx="5" ry="5" fill="#6B1230" stroke="{INK}" stroke-width="3.5"/>',
             "yawn": f'<ellipse cx="1" cy="{head_y + 22}" rx="10" ry="12" fill="#6B1230" stroke="{INK}" stroke-width="4"/><ellipse cx="1" cy="{head_y + 28}" rx="5" ry="4" fill="#FF7A6B"/>',
             "awake": line(f"M-9,{head_y + 20}Q1,{head_y + 30} 11,{head_y + 20}", INK, 4.5), "half": line(f"M-7,{head_y + 22}H9", INK, 4.5),
             "sing": f'<path d="M-11,{head_y + 17}H13Q11,{head_y + 33} 1,{head_y + 33}Q-9,{head_y + 33} -11,{head_y + 17}Z" fill="#6B1230" stroke="{INK}" stroke-width="4"/>'}[mood]
    scalp = shape(f"M-50,{head_y - 50}H50V{head_y - 8}Q24,{head_y - 26} 0,{head_y - 22}Q-24,{head_y - 26} -50,{head_y - 8}Z", dark)
    cheeks = f'<ellipse cx="-26" cy="{head_y + 17}" rx="8" ry="5" fill="#F2542D" fill-opacity=".4"/><ellipse cx="28" cy="{head_y + 17}" rx="8" ry="5" fill="#F2542D" fill-opacity=".4"/>'
    cap = nightcap(0, head_y - 18, .92, -4, cap) if cap else ""
    return put(f'<ellipse cx="4" cy="4" rx="58" ry="10" fill="#12072E" fill-opacity=".32"/>' + legs + inked(body, color, 6, stripes, 14, 7) + (tuft if not cap and hair != "wrap" else "") +
               inked(head, skin, 6, scalp + cheeks, 13, 7) + (tuft if hair == "wrap" else "") + eyes[mood] + mouth + cap + arm(hands[0]) + hold + arm(hands[1]), x, y, scale, turn, flip)


def drum(x, y, scale=1, turn=0, face=""):
    """The village drum, seen from its skin; 200 wide."""
    side = inked(round_path(24, 20, 100), "#7A3420", 7, "", 20, 1)
    rim = inked(round_path(0, 0, 100), "#C06A30", 7, line(zigzag(0, 0, 94, 78, 18), "#FFE7B8", 5), 18, 9)
    skin = inked(round_path(0, 0, 70), "#FFF0CF", 6, f'<circle r="58" fill="none" stroke="#F5B82E" stroke-width="5" stroke-opacity=".6"/>', 15, 1)
    cords = line("M-50,86L-27,106M0,100L23,120M50,86L73,106M86,50L109,70M100,0L123,20", "#FFE7B8", 4)
    return put(side + cords + rim + skin + face, x, y, scale, turn)


def curve(points, steps=9):
    """Points of a smooth line through the given ones."""
    ends = [points[0], *points, points[-1]]
    found = []
    for p0, p1, p2, p3 in zip(ends, ends[1:], ends[2:], ends[3:]):
        for n in range(steps):
            t = n / steps
            found.append(tuple(.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t ** 3)
                               for a, b, c, d in zip(p0, p1, p2, p3)))
    return found + [points[-1]]


def ribbon(points, thin, thick, color="#9B5DE5", light="#C9A0FF"):
    """Nama's song, through the points, wider as it comes nearer."""
    way = curve(points)
    sides = [], [], []
    for n, (x, y) in enumerate(way):
        (x0, y0), (x1, y1) = way[max(0, n - 1)], way[min(len(way) - 1, n + 1)]
        length = math.hypot(x1 - x0, y1 - y0) or 1
        half = (thin + (thick - thin) * n / (len(way) - 1)) / 2
        dx, dy = -(y1 - y0) / length * half, (x1 - x0) / length * half
        for side, share in zip(sides, (-1, 1, -.5 if dy > 0 else .5)):
            side.append(f"{x + dx * share:.0f},{y + dy * share:.0f}")
    d = "M" + "L".join(sides[0] + sides[1][::-1]) + "Z"
    return (shape(d, color, 1, stroke=INK, stroke_width=min(12, 4 + thick / 5), stroke_linejoin="round") + shape(d, color) +
            line("M" + "L".join(sides[2]), light, max(2, (thin + thick) / 14)))


def silhouette(piece, color, opacity=1):
    """Against the light, or a shadow on a wall."""
    red, green, blue = (int(color[n:n + 2], 16) / 255 for n in (1, 3, 5))
    name = define("s", f'<filter id="ID" x="-20%" y="-20%" width="140%" height="140%" color-interpolation-filters="sRGB"><feColorMatrix values="'
                       f'0 0 0 0 {red:.2f} 0 0 0 0 {green:.2f} 0 0 0 0 {blue:.2f} 0 0 0 1 0"/></filter>')
    return group(piece, filter=f"url(#{name})", opacity=opacity)


def picture(title, *layers, scale=1.5, box=(LEFT, TOP, WIDTH, HEIGHT)):
    """The finished file. Its layers drift apart, the last one, nearest, most; the whole is only seen small then."""
    body = "".join(f'\n<g data-part="/{place}" data-pivot="0 0">{layer}</g>' for place, layer in enumerate(layers, 1)) if len(layers) > 1 else layers[0]
    used = "".join(text for _, text in shared.values())
    text = (f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{box[0]} {box[1]} {box[2]} {box[3]}" data-scale="{scale}"{given("data-whole-scale", .5 if len(layers) > 1 else None, None)}>\n'
            f"<title>{title}</title>\n<style>{STYLE}</style>\n<defs>{used}</defs>{body}\n</svg>\n")
    shared.clear()
    return text


# --- What several slideshows show ---

SLIDES = {}


def slide(name, title):
    def keep(scene):
        SLIDES[name] = (title, scene)
    return keep


def tuft(x, y, scale=1):
    return art("effects/cotton", x, y, scale)


def tribeless(x, y, scale=1, turn=0, flip=False, name="cloak", look=0, brows=True, mouth=True, **more):
    """Awake: the mask has eyes. Deaf: the cotton is still in."""
    k, cx, cy = {"muffle": (1.4, -14, -192), "brute": (1.3, -14, -192)}.get(name, (1, -14, -192))
    face = "".join(f'<ellipse cx="{cx + n}" cy="{cy}" rx="8.5" ry="11" fill="#FFF" stroke="{INK}" stroke-width="4"/><circle cx="{cx + n + look}" cy="{cy + 2}" r="4.6" fill="#3A1B2E"/>' for n in (-14, 14))
    face += line(f"M{cx - 25},{cy - 19}L{cx - 7},{cy - 15}M{cx + 25},{cy - 19}L{cx + 7},{cy - 15}", INK, 4.5) if brows else ""
    face += line(f"M{cx - 8},{cy + 22}Q{cx},{cy + 16} {cx + 8},{cy + 22}", INK, 4.5) if mouth else ""
    return figure(name, x, y, scale, turn, flip, hide=("cap", "cap-fall") + more.pop("hide", ()), over={"head": put(face, 0, 0, k)}, **more)


def tent(x, y, scale=1, color="#3F6F8C", dark="#284C6E"):
    return put(shape("M-90,0L0,-130L90,0Z", color) + shape("M0,-130L90,0H20Z", dark) + shape("M-18,0L0,-60L18,0Z", "#1E2C50") + line("M-60,-20L-44,-34L-28,-20L-12,-34M12,-34L28,-20L44,-34L60,-20", "#FFE7B8", 5, .6) + line("M0,-130V-150", "#FFE7B8", 4), x, y, scale)


def hit(x, y, scale=1, turn=0):
    return art("effects/hit", x, y, scale, turn)


def campfire(x, y, scale=1):
    flame = "M-50,0C-66,-40 -34,-54 -34,-92C-10,-76 -8,-54 -4,-40C4,-80 30,-96 22,-132C60,-104 64,-60 60,-38C74,-46 76,-56 76,-68C100,-30 84,0 66,0Z"
    heart = shape("M-24,2C-30,-30 -2,-40 0,-64C20,-48 20,-36 24,-26C34,-36 40,-50 38,-62C62,-30 62,-8 50,2Z", "#FFE36B")
    return put(limb("M-60,0L70,-18", "#8A4E2E", 18) + limb("M-52,-18L74,2", "#A8602E", 18) + inked(flame, "#FF7F32", 6, heart, 1, 1), x, y, scale)
