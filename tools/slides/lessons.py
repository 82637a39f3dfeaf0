"""Lesson cards: 592 x 640, over their words on the loading screen and in the encyclopaedia."""
from slides.kit import *


COLORS = {"r": "red", "g": "green", "b": "blue", "y": "yellow", "p": "purple", "w": "white"}


def card(colors, *pieces):
    frame = "M30,0H562Q592,0 592,30V610Q592,640 562,640H30Q0,640 0,610V30Q0,0 30,0Z"
    cut = define("c", f'<clipPath id="ID"><path d="{frame}"/></clipPath>')
    return group(shape(frame, down(0, 640, *colors)), *pieces, clip_path=f"url(#{cut})"),


def gem(color, x, y, scale=1, awake=False, turn=0):
    eyes = "".join(f'<ellipse cx="{n}" cy="12" rx="9.5" ry="11.5" fill="#FFF" stroke="{INK}" stroke-width="3.5"/><circle cx="{n + 1}" cy="13" r="5" fill="{INK}"/><circle cx="{n - 2}" cy="10" r="1.8" fill="#FFF"/>' for n in (-15, 15))
    return put(art(f"gems/{color}-1") + (eyes if awake else ""), x, y, scale, turn)


def skill_gem(color, icon, x, y, scale=1, turn=0):
    return put(art(f"gems/{color}-1") + art(f"gems/emblem-{color if icon else 'solo'}") + (art(f"skills/{icon}", 0, 0, .62) if icon else ""), x, y, scale, turn)


def board(x, y, *rows, size=84):
    """Letters are colours, capitals are awake; a dot is an empty cell."""
    wide, high = len(rows[0]) * size, len(rows) * size
    found = [inked(f"M{x - 14},{y - 14}h{wide + 28}v{high + 28}h{-wide - 28}Z", "#C9773A", 7, "", 12, 6), shape(f"M{x},{y}h{wide}v{high}h{-wide}Z", "#1B0F45")]
    for r, row in enumerate(rows):
        for c, letter in enumerate(row):
            cx, cy = x + (c + .5) * size, y + (r + .5) * size
            found.append(art("board/cell", cx, cy, size / 104) + (halo(cx, cy, size * .7, "#FFE36B", .8) if letter.isupper() else ""))
    for r, row in enumerate(rows):
        for c, letter in enumerate(row):
            if letter != ".":
                found.append(gem(COLORS[letter.lower()], x + (c + .5) * size, y + (r + .5) * size, size / 108 * (1.08 if letter.isupper() else 1), letter.isupper()))
    return "".join(found)


def floor(y, top, bottom, edge):
    return shape(f"M-10,{y}Q296,{y - 34} 602,{y}V650H-10Z", down(y - 20, 640, top, bottom)) + line(f"M-10,{y}Q296,{y - 34} 602,{y}", edge, 4)


def arrow(d, tip, turn, color="#FFF6C8"):
    head = f"M-16,-15L12,0L-16,15"
    return line(d, INK, 19) + put(line(head, INK, 19), *tip, 1, turn) + line(d, color, 9) + put(line(head, color, 9), *tip, 1, turn)


def woken(name, x, y, scale=1, turn=0, **more):
    """Has just lost its cap."""
    return figure(name, x, y, scale, turn, eyes="open", hide=("cap", "cap-fall"), **more)


DUSK, DAWN, NOON, NIGHT = ("#4A2A9E", "#B0569E", "#FF9A7A"), ("#7A4AC0", "#F58A9A", "#FFD890"), ("#3F8FE0", "#9AD8F0", "#FFF0C0"), ("#1B0F54", "#4A2A96", "#9A4AA8")


@slide("1-1", "Three in a row ring, and the hero strikes")
def _():
    top = rays(300, 210, 18, "#FFF6DE", .14) + floor(300, "#E07A5E", "#8A3A6A", "#FFE0B8") + halo(300, 200, 260, "#FFF3C8", .5)
    top += woken("scamp", 470, 290, .62, 18, pose={"leg-near": 30, "leg-far": -30}) + nightcap(540, 84, .52, 30, "red") + hit(362, 206, 1.1) + figure("enkwo", 170, 318, .84, eyes="open", pose={"arm-far": 40, "arm-near": 30}, lean=6)
    low = board(86, 366, "ypbgy", "gRRRb", "bgyrp") + "".join(line(f"M{x},430L{x + dx},404", "#FFF6C8", 7) for x, dx in ((200, -8), (296, 0), (392, 8)))
    low += arrow("M380,560V500", (380, 496), -90) + art("icons/hand", 418, 590, 1.35, -12) + notes((226, 366, .95, -12), (310, 330, .8, 8), (258, 300, .6, -8), (400, 356, .8, 14))
    return card(DAWN, top, low)


@slide("2-1", "Four in a row make a big gem")
def _():
    top = rays(296, 210, 20, "#FFF3C8", .2) + halo(296, 210, 290, "#FFE9A8", .9) + floor(420, "#8A4AA8", "#35207C", "#E8B0E0")
    top += shape(burst(296, 206, 176, 17, 2, .74), "#FFCF3D", 1, stroke=INK, stroke_width=7, stroke_linejoin="round") + art("gems/red-2", 296, 206, 2.35)
    top += figure("enkwo", 92, 446, .66, eyes="open", pose={"arm-near": 24, "arm-far": 10, "head": -6}) + figure("vedov", 506, 442, .6, pose={"head": -8, "ear-near": 16, "ear-far": -16, "lid": (-10, 0, -14)})
    low = board(128, 500, "RRRR") + "".join(line(f"M{x},488Q{(x + 296) / 2},{450} {296 + (x - 296) * .32},400", "#FFF6C8", 7, .9, "2 17") for x in (170, 254, 338, 422))
    return card(DUSK, top, low, notes((440, 120, .9, 12), (136, 130, .8, -14)))


@slide("3-1", "Five at once make a golden gem that wakes the whole line")
def _():
    top = rays(296, 400, 22, "#FFF3A6", .22) + floor(250, "#D9704E", "#5A2A78", "#FFE0A8")
    for r, o in ((330, .35), (270, .6), (212, .9)):
        top += line(f"M{296 - r},400A{r},{r} 0 0 1 {296 + r},400", "#FFF3A6", 12, o)
    top += woken("scamp", 118, 236, .56, -8) + woken("ball", 296, 226, .62, 6, shadow=False) + woken("post", 470, 236, .54, 8) + nightcap(64, 46, .42, -34, "red") + nightcap(300, 50, .42, 10, "green") + nightcap(524, 46, .42, 34, "yellow")
    mid = halo(296, 390, 220, "#FFE36B", 1) + shape(burst(296, 392, 152, 19, 4, .76), "#FFF6C8", 1, stroke=INK, stroke_width=7, stroke_linejoin="round") + art("gems/yellow-3", 296, 392, 2.1)
    low = board(86, 530, "YYYYY")
    return card(DUSK, top, mid, low, notes((120, 420, 1, -14), (450, 400, 1, 12)))


@slide("4-1", "Fourteen gems of a colour put on the emblem of a skill")
def _():
    back = rays(330, 270, 18, "#FFC85A", .16) + halo(330, 270, 300, "#FF9A4A", .9)
    trail, found = [], ""
    for n in range(14):
        a = math.pi * (.62 + n * .155)
        r = 268 - n * 6.5
        trail.append((330 + r * math.cos(a) * .95, 276 - r * math.sin(a) * -.98, .5 + n * .022))
    found += line("M" + "L".join(f"{x:.0f},{y:.0f}" for x, y, _ in trail), "#FFE9A8", 12, .5) + "".join(gem("red", x, y, s * 1.04, n > 10, n * 9 - 60) for n, (x, y, s) in enumerate(trail))
    middle = shape(burst(330, 280, 158, 17, 6, .74), "#FF7F32", 1, stroke=INK, stroke_width=7, stroke_linejoin="round") + shape(burst(330, 280, 128, 17, 6, .74), "#FFE36B") + skill_gem("red", 4, 330, 280, 1.95)
    low = floor(560, "#A8406A", "#3A1E6E", "#FFB08A") + figure("enkwo", 120, 612, .92, eyes="open", pose={"arm-near": 30, "arm-far": -20})
    low += "".join(art("effects/fire", x, y, s, t) for x, y, s, t in ((262, 470, 1.7, 20), (60, 384, 1.5, -14))) + woken("scamp", 500, 616, .56, 14) + art("effects/fire", 430, 560, 1.6, 60)
    return card(NIGHT, back, found, middle, low)


@slide("5-1", "Under guard, big blows are small")
def _():
    back = rays(190, 330, 18, "#E8FFC8", .14) + floor(520, "#7CC25E", "#1F5A5E", "#E4F8B8") + "".join(art("map/grass", x, y, 1.4) for x, y in ((330, 560), (40, 590), (560, 600)))
    foe = figure("brute", 500, 592, .94)
    shield = halo(178, 430, 230, "#B9F27A", .7) + figure("ewineh", 158, 584, .78, eyes="shut", pose={"head": -4}) + art("effects/guard", 172, 452, 1.86)
    small = hit(338, 390, .9)
    cup = inked("M-20,-26H20L14,0H-14Z", "#FFF4DC", 5) + line("M20,-20Q36,-16 17,-6", INK, 5) + line("M-6,-36Q-12,-46 -4,-54M8,-36Q2,-46 10,-54", "#FFFFFF", 5, .9)
    return card(NOON, back, foe, shield, small, put(cup, 114, 500, .95), notes((60, 190, .9, -12), (270, 170, .7, 12), color="cream"))


@slide("6-1", "A full drum glows: tap it, and all blows go off at once")
def _():
    back = rays(296, 470, 24, "#FFC15A", .26) + halo(296, 470, 380, "#FF9A3A", .9)
    blows = "".join(line(f"M296,440L{x},{y}", "#FFF3A6", 16, .5) for x, y in ((90, 170), (220, 90), (380, 90), (510, 170)))
    blows += "".join(hit(x, y, s) for x, y, s in ((84, 190, 1.0), (196, 88, 1.15), (396, 88, 1.15), (512, 190, 1.0)))
    hero = figure("enkwo", 296, 372, .98, eyes="open", shadow=False, pose={"arm-near": 44, "arm-far": -34, "leg-near": 34, "leg-far": -34, "head": -4})
    face = line("M-44,-6Q-28,-28 -12,-6M12,-6Q28,-28 44,-6", INK, 8) + shape("M-20,18H20Q16,46 0,46Q-16,46 -20,18Z", "#6B1230", 1, stroke=INK, stroke_width=6)
    big = f'<circle cx="296" cy="520" r="158" fill="none" stroke="#FFF3A6" stroke-width="16" stroke-opacity=".9"/><circle cx="296" cy="520" r="184" fill="none" stroke="#FFE36B" stroke-width="8" stroke-opacity=".5"/>' + drum(288, 512, 1.3, 0, face)
    return card(("#7A1E5E", "#EC4824", "#FFC15A"), back, blows, hero, big, art("icons/hand", 440, 560, 2.7, -24), notes((60, 400, 1.1, -14), (520, 390, 1.1, 14)))


@slide("7-1", "A hundred and ten gems later, the star shows up")
def _():
    back = rays(296, 230, 26, "#E8CCFF", .2) + halo(296, 230, 330, "#FFF3A6", .9) + "".join(f'<circle cx="296" cy="230" r="{r}" fill="none" stroke="#FFF3C8" stroke-width="{w}" stroke-opacity="{o}"/>' for r, w, o in ((214, 14, .8), (272, 10, .5), (336, 8, .3)))
    star = shape(burst(296, 230, 190, 16, 9, .62), "#FFCF3D", 1, stroke=INK, stroke_width=8, stroke_linejoin="round") + shape(burst(296, 230, 156, 16, 9, .62), "#FFF6C8")
    star += put(art("gems/purple-1") + art("gems/emblem-solo") + art("skills/7", 0, 0, .62), 296, 230, 2.3)
    crowd = floor(520, "#6B3A9E", "#24145A", "#D9A8F0")
    crowd += villager(96, 600, 1.12, "#3D9DF3", mood="half", arms="ears", skin=0, hair="puffs") + figure("vedov", 296, 616, .84, pose={"ear-near": (-62, 6, 10), "ear-far": (62, -6, 10)}, eyes="shut") + woken("ball", 482, 612, .78)
    crowd += "".join(f'<circle cx="{482 + n}" cy="{552}" r="17" fill="#F7EBD8" stroke="{INK}" stroke-width="5"/>' for n in (-66, 62))
    small = "".join(gem(("red", "green", "blue", "yellow", "purple", "white")[n % 6], 296 + 268 * math.cos(n * .449 + .3), 230 + 214 * math.sin(n * .449 + .3), .36, False, n * 20) for n in range(14))
    return card(NIGHT, back, small, star, crowd)


@slide("8-1", "Breakfast is eaten in the middle of a fight")
def _():
    back = sun(476, 150, 70, "waking", "red") + rays(476, 150, 18, "#FFF6DE", .14) + floor(470, "#E88A5E", "#8A3A6A", "#FFE7C0") + art("map/hut", 90, 440, .5) + art("map/hut", 190, 446, .36)
    wide = f'<path d="M6,-176Q30,-186 54,-176Q56,-138 30,-136Q4,-138 6,-176Z" fill="#6B1230" stroke="{INK}" stroke-width="5"/><path d="M16,-146Q30,-156 46,-146Q40,-138 30,-138Q20,-138 16,-146Z" fill="#FF7A6B"/>'
    hero = figure("enkwo", 190, 596, 1.22, eyes="open", hide=("drum",), pose={"head": -12, "arm-near": -10, "arm-far": 26}, over={"head": wide})
    galette = lambda icon, x, y, s, t=0: put(art("glyphs/galette") + art(f"glyphs/{icon}", 0, 0, .7), x, y, s, t)
    flight = line("M470,500C470,330 400,280 300,330", "#FFF6DE", 8, .9, "2 20")
    bag = art("icons/bag", 474, 560, 2.7) + galette(4, 440, 458, 1.0, -14) + galette(1, 506, 456, 1.0, 12)
    waits = figure("scamp", 500, 400, .42, shadow=True) + art("effects/z", 470, 280, .7, 8)
    return card(DAWN, back, waits, hero, flight, bag, galette(0, 322, 336, 1.45, -16), art("icons/heart", 96, 190, 1.2, -10) + art("icons/heart", 158, 132, .8, 10))


@slide("9-1", "Empty the golden gauge, and the sleeper sits down")
def _():
    back = rays(330, 330, 18, "#FFF3A6", .15) + floor(500, "#8ACB6E", "#1F5A5E", "#E4F8B8") + art("map/tree", 70, 470, 1.8)
    foe = '<ellipse cx="360" cy="566" rx="170" ry="20" fill="#12072E" fill-opacity=".3"/>' + figure("fourleg", 330, 572, 1.4, 20, shadow=False, pose={"leg-back-near": 64, "leg-back-far": 54, "leg-front-near": -14, "leg-front-far": -22, "head": -6})
    bar = inked("M170,62H490Q512,62 512,86Q512,110 490,110H170Q148,110 148,86Q148,62 170,62Z", "#1B0F45", 8, shape("M148,62H214L200,80L220,92L204,110H148Z", "#FFCF3D"), 1, 1) + art("icons/defense", 142, 86, 1.25)
    shards = "".join(art("effects/shard-gold", x, y, s, t) for x, y, s, t in ((250, 146, 1.7, 20), (330, 160, 1.3, 70), (420, 148, 1.8, 130), (498, 166, 1.3, 10), (120, 290, 1.6, 50), (540, 330, 1.7, 100), (560, 450, 1.2, 30), (300, 130, 1.0, 160)))
    whirl = line("M180,300A100,28 0 1 0 380,300A100,28 0 1 0 180,300", "#FFF6C8", 6, .8) + notes((190, 300, .9, -12), (280, 276, .8, 0), (366, 304, .9, 12))
    return card(NOON, back, foe, whirl, bar, shards, hit(176, 470, .9), figure("enkwo", 84, 610, .66, eyes="open", pose={"arm-far": 30}))


@slide("10-1", "Sick gems get well in bed, or in a row of three")
def _():
    def patient(x, y, color, ailment, cover):
        pad = inked("M-62,-10C-74,-40 -58,-66 -40,-60Q0,-68 40,-60C58,-66 74,-40 62,-10Z", "#FFF1F6", 5)
        sheet = inked("M-66,74V6Q0,-14 66,6V74Z", cover, 6, line("M-80,36L-60,18L-40,36L-20,18L0,36L20,18L40,36L60,18L80,36", "#FFE7B8", 6), 12, 7)
        frame = inked("M-78,88V-62Q-78,-78 -62,-78H62Q78,-78 78,-62V88Z", "#B5652E", 6) + shape("M-66,78V-66H66V78Z", "#7A3E22")
        return put(frame + pad + put(art(f"gems/{color}-1") + art(f"gems/ailment-{ailment}"), 0, -22, .9) + sheet, x, y)
    window = inked("M226,30H366V150H226Z", "#2A1A6E", 7, f'<circle cx="316" cy="76" r="30" fill="#F6D3E8"/>' + line("M304,76Q309,82 314,76M319,76Q324,82 329,76", "#7A3F88", 3.5)) + line("M296,30V150M226,90H366", "#C98A4E", 8)
    wall = "".join(shape(f"M{x},0h30v470h-30Z", "#FFFFFF", .06) for x in range(0, 600, 60)) + shape("M-10,430H602V650H-10Z", "#8A4E6A") + line("M-10,430H602", "#FFD8C0", 5)
    beds = patient(104, 250, "blue", 1, "#3FA88C") + patient(488, 250, "green", 0, "#F2542D") + patient(104, 500, "purple", 4, "#3D9DF3") + patient(488, 500, "yellow", 3, "#9B5DE5")
    nurse = figure("vedov", 296, 596, 1.24, pose={"ear-near": 8, "ear-far": -8})
    apron = put(inked("M-40,-70H40L46,-16Q0,6 -46,-16Z", "#FFF4DC", 5, art("icons/heart", 0, -42, .55), 8, 4), 296, 586, 1.24)
    tea = art("icons/tea", 398, 420, 1.3, 8) + art("icons/clock", 196, 370, 1.1, -8) + art("glyphs/5", 296, 218, 1.3, -10)
    return card(("#7A5AC0", "#B48AD0", "#E8C0D0"), wall, window, beds, nurse, apron, tea)
