"""What foes are made of: the joints of each body, nightcaps in two parts, and eyes that can open.

All foes of one body have the same parts, so they share its movements: a new one is a function in one of the files beside
this one. It returns `built("scamp", ...)`, with the drawing of each part in the order in which they lie on each other.
"""
import importlib.machinery
import importlib.util
import pathlib
import re

from slides.kit import *  # noqa: F401, F403 - shapes in our outline
from slides.kit import INK, NIGHTCAPS, STYLE, at, inked, limb, line, number, round_path, shape, shared  # noqa: F401

JOINTS = {
    "scamp": {"tail": (30, -70), "sack": (44, -150), "arm-far": (-34, -92), "leg-far": (14, -44), "leg-near": (-18, -44), "ear": (34, -150), "body": (0, -44),
              "arm-near": (26, -96)},
    "cloak": {"body": (0, -10), "head": (-6, -140), "arm": (-16, -132)},
    "ball": {"foot-far": (22, -14), "foot-near": (-26, -14), "body": (0, -14)},
    "wing": {"flap-far": (10, -136), "flap-near": (-10, -136), "body": (0, -120)},
    "fourleg": {"tail": (92, -106), "leg-back-far": (66, -56), "leg-front-far": (-26, -56), "leg-back-near": (44, -56), "leg-front-near": (-50, -56),
                "body": (10, -60), "head": (-30, -130), "horn": (-22, -164)},
    "post": {"arm-far": (0, -128), "arm-near": (0, -128), "body": (0, -4), "head": (0, -152)},
    "nama": {"ribbon-back": (-40, -96), "arm-far": (20, -176), "body": (0, -60), "ribbon-front": (-10, -112), "head": (18, -196), "arm-near": (-12, -174)},
}
SKIN = "#A9654B"

FOES = {}


def foe(name, title):
    def keep(draw):
        FOES[name] = (title, draw)
    return keep


def built(build, size=1, /, **parts):
    """A part is its drawing, or (x, y, drawing) where its joint lies elsewhere. `size`: larger than the usual body."""
    found = []
    for part, drawn in parts.items():
        part = part.replace("_", "-")
        x, y, text = drawn if isinstance(drawn, tuple) else (*(size * n for n in JOINTS[build][part]), drawn)
        found.append((part, x, y, text))
    return found


def own(prefix, text):
    """Definitions go with the part that uses them: it becomes a picture of its own."""
    names = sorted(shared, key=len, reverse=True)
    text = "".join(f"\n  {known}" for _, known in shared.values()) + "\n " + re.sub(r"(</g>|/>)(?=<(g|path|ellipse|circle|use|clipPath)[ >])", r"\1" + "\n ", text)
    for name in names:
        text = re.sub(rf'(id="|href="#|url\(#){name}(?=["\)])', rf"\1{prefix}-{name}", text)
    shared.clear()
    return text


def drawing(name):
    """The finished file: its box is the smallest around all that it shows."""
    title, draw = FOES[name]
    shared.clear()
    parts = draw()
    # Each part is drawn by an operation, so that its definitions are its own.
    body = "".join(f'\n<g data-part="/{part}" data-pivot="{number(x)} {number(y)}">{own(part, text())}\n</g>' for part, x, y, text in parts)
    text = f'<svg data-whole-scale="1" xmlns="http://www.w3.org/2000/svg" viewBox="-400 -700 800 800">\n<title>{title}</title>\n<style>{STYLE}</style>{body}\n</svg>\n'
    box = " ".join(number(edge) for edge in measured(text))
    return text.replace("-400 -700 800 800", box, 1)


def measured(text, tool=[]):
    if not tool:
        path = str(pathlib.Path(__file__).resolve().parent.parent / "build-art")
        loader = importlib.machinery.SourceFileLoader("build_art", path)
        tool.append(importlib.util.module_from_spec(importlib.util.spec_from_loader("build_art", loader)))
        loader.exec_module(tool[0])
    return tool[0].trimmed(text)


# --- Pieces ---

def nightcap(x, y, scale=1, turn=0, color="blue", edge="", under=str, over=str):
    """Both parts of a cap whose cuff lies at x y: {"cap_fall": ..., "cap": ...}. `edge`: another colour of the cuff.
    `under` and `over` draw what flies off with it."""
    main, light, dark = NIGHTCAPS[color]
    place, outline = at(x, y, scale, turn), 6 / max(1, scale)

    def joint(px, py):
        a = math.radians(turn)
        return x + scale * (px * math.cos(a) - py * math.sin(a)), y + scale * (px * math.sin(a) + py * math.cos(a))

    def fall():
        tip = "M-10,-74C16,-102 62,-92 82,-56C94,-34 96,-6 96,22H80C78,0 70,-22 46,-30C30,-34 10,-40 -4,-50Z"
        threads = "".join(line(f"M88,22L{end}", INK, 4.5 + outline * .75) + line(f"M88,22L{end}", light, 4.5) for end in ("78,44", "88,48", "98,43"))
        return (f"<g {place}>" + inked(tip, main, outline, shape("M40,-104L62,-26L44,-20L22,-96ZM80,-84L74,-10L92,-4L112,-60Z", light) + shape("M70,4H104V14H70Z", dark), 15, 7) +
                threads + inked(round_path(88, 22, 10), dark, 5, "", 7, 4) + "</g>")

    def cap():
        hood = "M-42,-6C-44,-44 -34,-84 0,-86C32,-86 46,-50 44,-6Z"
        cuff = "M-45,-18C-20,-26 22,-26 47,-18C52,-10 52,2 46,8C20,0 -20,0 -44,8C-50,2 -50,-10 -45,-18Z"
        teeth = "".join(f"M{n},{5 - abs(n + 7) // 12}l7,-13l7,13Z" for n in range(-49, 46, 14))
        return (under() + f"<g {place}>" + inked(hood, main, outline, shape("M-60,-50C-20,-64 20,-64 60,-50V-34C20,-48 -20,-48 -60,-34Z", light), 15, 9) +
                inked(cuff, edge or dark, outline, shape(teeth, light), 9, 3) + "</g>" + over())
    return {"cap_fall": (*joint(14, -70), fall), "cap": (*joint(0, -4), cap)}


def large(scale, text):
    """A boss is drawn like his kin, and larger; outlines stay as they are."""
    return f'<g transform="scale({scale})">{thinner(text, 1 / scale)}</g>'


def taken(name, part):
    """A part of a figure that is drawn already: its joint and its drawing."""
    text = (ART / f"fighters/{name}.svg").read_text()
    x, y, drawn = re.search(rf'<g data-part="/{part}" data-pivot="(\S+) (\S+)">\n(.*?)\n</g>', text, re.S).groups()
    return float(x), float(y), lambda: drawn


def eyes(*places, look=-1, shut_too=True):
    """x, y and size of each, shut. Another picture shows them open."""
    found = ""
    for x, y, r in places:
        found += (f'<g class="open" display="none"><ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r * 1.21:.1f}" fill="#FFFFFF" stroke="{INK}" stroke-width="4"/>'
                  f'<circle cx="{x + look}" cy="{y + 1}" r="{r * .58:.1f}" fill="{INK}"/><circle cx="{x + look - r * .28:.1f}" cy="{y - r * .34:.1f}" r="{r * .23:.1f}" fill="#FFFFFF"/></g>')
        found += f'<g class="shut">{line(f"M{x - r * 1.05:.1f},{y}Q{x},{y + r * 1.4:.1f} {x + r * 1.05:.1f},{y}", INK, 5)}</g>' if shut_too else ""
    return found


def cheeks(*places, color="#F2542D"):
    return "".join(f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r * .6:.1f}" fill="{color}" fill-opacity=".38"/>' for x, y, r in places)


def dots(color, *places, edge=0):
    """x, y and radius of each; `edge` is the width of an outline."""
    ink = f' stroke="{INK}" stroke-width="{edge}"' if edge else ""
    return "".join(f'<circle cx="{x}" cy="{y}" r="{r}" fill="{color}"{ink}/>' for x, y, r in places)


def sleeve(d, color, width, hand="", skin=SKIN):
    """An arm; its hand has this radius and lies at its end."""
    x, y = d.replace(",", " ").split()[-2:]
    return limb(d, color, width) + (inked(round_path(float(x), float(y), hand), skin, 5.5, "", 8, 4) if hand else "")


def cotton(x, y, scale=1):
    """In an ear, or in a whistle."""
    return f"<g {at(x, y, scale)}>" + dots("#FFFFFF", (0, -7, 11), (-1, 8, 11), edge=4) + dots("#FFFFFF", (0, 0, 10)) + "</g>"
