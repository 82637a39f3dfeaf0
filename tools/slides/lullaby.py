"""Nama's song, and how it ends: slideshows 41 to 46, and 53."""
from slides.isao import *


def dunes(*ridges):
    """Each: height left, middle and right, light, dark."""
    return "".join(hill([(-120, a), (130, (a + b) / 2 - 20), (360, b), (620, (b + c) / 2 + 16), (840, c)], light, dark, "#FFF6E0") for a, b, c, light, dark in ridges)


@slide("41-1", "Enkwo writes home on the Drum, and the wind takes the card")
def _():
    back = sky("#8A8AB0", "#C0B8C8", "#F0DCC8", horizon=620) + halo(200, 360, 330, "#FFF6E8", .9) + sun(200, 380, 78, "asleep", "yellow")
    back += dunes((610, 560, 600, "#E0C8B4", "#B89CA0"), (700, 640, 600, "#D0B4A4", "#A08490")) + line("M-60,300Q200,240 360,300T760,250M-80,470Q160,420 330,470T800,400M100,170Q300,120 460,160", "#FFFFFF", 7, .5)
    mid = dunes((760, 790, 690, "#E8CCA8", "#A8848A")) + line("M300,800Q420,740 700,730M340,840Q500,780 760,780", "#FFF6E0", 4, .6)
    near = shape("M-130,960C60,900 260,1000 480,900C640,830 740,850 850,820V1290H-130Z", down(830, 1100, "#F2DCB4", "#C09A90", "#5E4A6E")) + line("M-130,960C60,900 260,1000 480,900C640,830 740,850 850,820", "#FFFBEA", 6)
    near += '<ellipse cx="590" cy="918" rx="96" ry="15" fill="#12072E" fill-opacity=".28"/>' + put(drum(0, 0, .74, 0), 590, 850, 1, 0) + figure("enkwo", 470, 936, 1.02, -16, eyes="open", hide=("drum", "arm-near"), pose={"head": -14, "leg-near": 30, "leg-far": -10})
    near += limb("M396,816Q330,800 290,730", "#F2542D", 25) + f'<circle cx="286" cy="720" r="17" fill="#AD6238" stroke="{INK}" stroke-width="6"/>'
    scrawl = "".join(f"M-150,{y}" + "".join(f"l{9 + (k * 7 + y) % 6},{(-12, 12)[k % 2]}" for k in range(n)) for y, n in ((-62, 22), (-24, 25), (14, 20), (52, 11)))
    card = inked("M-186,-112C-90,-126 80,-90 186,-116L192,104C80,126 -80,88 -180,112Z", "#FFF8EA", 8, line(scrawl, "#4B2F8F", 6) + line("M34,52L60,40", "#4B2F8F", 6) + inked("M110,-90H160V-34H110Z", "#FF8A5A", 5, "", 5, 3) + f'<circle cx="135" cy="-62" r="13" fill="#FFF0B0"/>', 22, 11)
    near += put(card, 250, 540, 1.06, -17) + line("M470,470Q560,420 640,440M480,560Q560,530 620,550M60,730Q120,700 190,716", "#FFFFFF", 9, .9) + fall(60, 500, 1000, 41, "#FFF3D8", (2, 5))
    near += figure("vedov", 690, 1030, .6, 0, True, pose={"ear-near": 40, "ear-far": -10}) + figure("ewineh", 130, 1034, .68, eyes="open", pose={"scarf-tail": 20, "head": -14})
    return back, mid, near


def night(moon=(360, 330, 210)):
    x, y, r = moon
    return sky("#070A34", "#14206A", "#3A4AA8", "#8A8AD8", horizon=800) + stars(100, 700, 42) + halo(x, y, r * 2.1, "#D8D0FF", .7)


def crescent(x, y, r, color="#FFF6E8"):
    return shape(f"M{x + r * .5:.0f},{y - r * .86:.0f}A{r},{r} 0 1 0 {x + r * .5:.0f},{y + r * .86:.0f}A{r * 1.02:.0f},{r * 1.02:.0f} 0 0 1 {x + r * .5:.0f},{y - r * .86:.0f}Z", color)


@slide("42-1", "In a clearing a girl, thin as a crescent, sings with her eyes shut")
def _():
    back = night((380, 400, 230)) + crescent(330, 400, 236)
    back += "".join(pine(x, 780, s, "#1A2A6E", "#3A52A8") for x, s in ((-10, 1.6), (90, 1.3), (180, 1.0), (560, 1.0), (640, 1.3), (740, 1.7)))
    mid = shape("M-130,800C100,760 620,760 850,800V1290H-130Z", down(770, 1100, "#6A7AD0", "#2A3A8E", "#10144A")) + halo(380, 850, 300, "#E8E0FF", .7, 80) + line("M-130,800C100,760 620,760 850,800", "#C8D0FF", 5)
    mid += ribbon([(300, 690), (200, 720), (120, 660), (150, 560), (60, 480), (-20, 520), (-140, 470)], 26, 12) + figure("nama", 366, 872, 1.42, eyes="shut", hide=("ribbon-back",), outline=.8)
    mid += ribbon([(470, 800), (580, 850), (660, 780), (640, 680), (700, 600), (850, 620)], 24, 14)
    near = "".join(art("effects/dot", x, y, s) for x, y, s in ((180, 620, .8), (560, 560, .7), (100, 760, .9), (620, 720, .6), (250, 500, .5), (500, 460, .6))) + notes((560, 440, 1.1, 10), (600, 330, .9, -8), (540, 240, .7, 8), (590, 160, .5, -6), color="violet")
    near += pine(-40, 1120, 2.6, "#0C1248", "#1F2A78") + pine(770, 1130, 2.6, "#0C1248", "#1F2A78")
    near += figure("enkwo", 176, 1036, .52, eyes="open", pose={"head": -12}) + figure("ewineh", 250, 1038, .48, eyes="open", pose={"head": -10}) + figure("ngarba", 520, 1038, .5, 0, True, eyes="open") + figure("vedov", 586, 1040, .34, 0, True)
    return back, mid, near


@slide("43-1", "She opens one eye, and runs off singing")
def _():
    back = sky("#0F1250", "#3A2A96", "#8A4AB8", "#F08AB0", horizon=860) + stars(60, 420, 43) + put("".join(line(f"M{x},{y}h{w}", "#FFFFFF", 6, .35) for x, y, w in ((-100, 180, 300), (260, 120, 220), (420, 300, 380), (-60, 420, 200), (80, 620, 160), (540, 560, 260))), 0, 0, 1, -8)
    back += "".join(put(pine(0, 0, s, "#2A2A7E", "#5A4AB0"), x, 800, 1, 13) for x, s in ((40, 1.2), (170, .9), (300, 1.1), (460, .8), (590, 1.0), (720, 1.3)))
    mid = shape("M-130,900L850,730V1290H-130Z", down(760, 1100, "#9A6AC8", "#4A2A8E", "#1A1250")) + line("M-130,900L850,730", "#F0C0F0", 6)
    mid += ribbon([(400, 620), (320, 604), (268, 680), (380, 740), (470, 800), (380, 880), (220, 860), (80, 820), (-40, 900), (-150, 880)], 24, 62) + halo(520, 480, 260, "#FFE0FF", .5)
    near = figure("nama", 396, 770, 1.32, 14, eyes="shut open", hide=("ribbon-back",), outline=.8, shadow=False, pose={"head": -10, "ribbon-front": 20}) + notes((360, 330, 1.0, -12), (270, 430, 1.2, 10), (190, 330, .9, 6), color="violet")
    near += figure("enkwo", 190, 1020, .96, 10, eyes="open", pose={"leg-near": 40, "leg-far": -34, "arm-near": 40, "arm-far": -30, "head": -6}) + figure("vedov", 330, 1010, .6, 16, pose={"ear-near": 40, "ear-far": 10})
    near += figure("ewineh", 70, 1044, .74, -24, eyes="shut", shadow=False) + line("M20,980Q-10,960 -6,930M130,1044Q170,1060 200,1050", "#FFFFFF", 7, .8)
    return back, mid, near


@slide("43-2", "Seven notes; the eighth place is empty")
def _():
    back = f'<rect x="{LEFT}" y="{TOP}" width="{WIDTH}" height="{HEIGHT}" fill="{down(-300, 1100, "#0A0C3A", "#1A2A78", "#2A5A9E")}"/>' + stars(130, 1200, 432, "#DDE6FF") + "".join(f'<ellipse cx="360" cy="560" rx="{r}" ry="{r * 1.2:.0f}" fill="none" stroke="#A8C8FF" stroke-opacity="{.34 - n * .05:.2f}" stroke-width="6"/>' for n, r in enumerate((330, 400, 480, 570, 670)))
    mid = song_leaf(350, 580, 1.5, -68, 7, "#5FB878", "#2A7A6A", outline=5, fresh=False, size=.86)
    a, px, py = math.radians(-68), -236 + 7 * 66, -16
    x, y = 350 + 1.5 * (px * math.cos(a) - py * math.sin(a)), 580 + 1.5 * (px * math.sin(a) + py * math.cos(a))
    mid += halo(x, y, 170, "#FFF6D8", 1) + f'<circle cx="{x:.0f}" cy="{y:.0f}" r="44" fill="#FFFBEA" fill-opacity=".35"/><circle cx="{x:.0f}" cy="{y:.0f}" r="44" fill="none" stroke="#FFFFFF" stroke-width="7" stroke-dasharray="4 15" stroke-linecap="round"/>'
    near = put(shape("M-190,0C-150,-44 150,-44 190,0C150,44 -150,44 -190,0Z", "#2A7A6A") + line("M-180,0H176M-90,-22L-40,0L-90,22M20,-30L70,0L20,30", "#5FB878", 5), 570, 1020) + figure("vedov", 520, 1030, .86, 0, True, pose={"head": 14, "ear-near": -30, "ear-far": 30}) + figure("traka-porter", 640, 1034, .5, eyes="open", hide=("cap", "cap-fall"), pose={"head": 12})
    return back, mid, near


def bed(x, y, scale, cover, light, made, ribbon_tied=False):
    """Seen from its foot."""
    head = inked("M-108,-60V-206Q0,-270 108,-206V-60Z", "#9A623E", 7, line("M-96,-186L-72,-206L-48,-188L-24,-210L0,-192L24,-210L48,-188L72,-206L96,-186", "#FFE0A8", 6), 16, 9)
    pillow = inked("M-74,-104C-84,-150 -60,-162 0,-160C60,-162 84,-150 74,-104Q0,-88 -74,-104Z", "#FFFFFF", 6, line("M-34,-134Q0,-112 34,-134", "#C8D0F4", 6) if not made else "", 12, 7)
    if made:
        sheet = inked("M-100,-108Q0,-130 100,-108L122,30Q0,56 -122,30Z", cover, 7, shape("M-110,-116H110V-80H-110Z", "#FFF4DC") + line("M-130,-30L-104,-56L-78,-30L-52,-56L-26,-30L0,-56L26,-30L52,-56L78,-30L104,-56L130,-30", light, 7), 20, 10)
    else:
        sheet = inked("M-100,-108Q0,-96 100,-108L122,30Q0,56 -122,30Z", "#E8ECFF", 7, line("M-60,-70Q-20,-40 -40,0M30,-70Q50,-30 30,10", "#B8C0F0", 5), 20, 10) + inked("M-4,-64C40,-110 110,-110 126,-70C150,-20 150,30 122,44C80,62 50,40 40,10C30,-20 -10,-30 -4,-64Z", cover, 7, line("M20,-60L46,-84L66,-56L92,-80L112,-50M50,-10L76,-32L98,-6L124,-26", light, 6), 15, 8)
    feet = "".join(inked(f"M{n - 12},20H{n + 12}V62H{n - 12}Z", "#7A4A34", 6, "", 5, 3) for n in (-108, 108))
    bow = put(inked("M0,0C-30,-24 -44,-6 -40,8C-34,20 -14,10 0,0C14,10 34,20 40,8C44,-6 30,-24 0,0Z", "#9B5DE5", 5, "", 6, 3) + inked("M-6,2L-22,44L-8,40L2,6ZM6,2L20,48L32,40L10,4Z", "#7F42C8", 5, "", 4, 2), 78, -212) if ribbon_tied else ""
    return put('<ellipse cy="58" rx="140" ry="16" fill="#080A2E" fill-opacity=".4"/>' + feet + head + pillow + sheet + bow, x, y, scale)


@slide("44-1", "Two small beds under the pines, one made, one empty")
def _():
    back = night((540, 210, 110)) + f'<circle cx="540" cy="210" r="84" fill="#FFF8EC"/>' + line("M504,212Q518,228 532,212M552,212Q566,228 580,212", "#A89AD0", 7)
    back += hill([(-120, 640), (120, 600), (400, 640), (660, 600), (840, 640)], "#3A4AA0", "#1A2468", "#A8B4F0") + "".join(pine(x, y, s, "#14205E", "#2F4494") for x, y, s in ((40, 690, 1.3), (150, 670, 1.0), (610, 670, 1.0), (700, 700, 1.4)))
    mid = shape("M-130,740C100,700 620,700 850,740V1290H-130Z", down(710, 1100, "#7A8AD8", "#3A4AA0", "#12184E")) + shape("M500,700L180,1290H700L620,700Z", "#E8ECFF", .12)
    mid += bed(214, 870, 1.2, "#9B5DE5", "#DDBBFF", True, True) + bed(526, 870, 1.2, "#3D9DF3", "#BFE4FF", False)
    foot = lambda x, y, s, t: put(shape("M-9,0C-12,-16 -10,-28 0,-28C10,-28 12,-16 8,0C6,12 -6,12 -9,0Z", "#1A2468", .75) + "".join(f'<circle cx="{-10 + n * 5}" cy="{-34 - (2 - abs(n - 1.6)) * 2:.1f}" r="{3.6 - n * .4:.1f}" fill="#1A2468" fill-opacity=".75"/>' for n in range(5)), x, y, s, t)
    near = "".join(foot(x, y, s, t) for x, y, s, t in ((500, 1000, 1.1, 40), (560, 1016, 1.1, 52), (610, 984, 1.0, 58), (668, 990, .95, 64), (704, 950, .8, 62)))
    near += "".join(art("effects/dot", x, y, s) for x, y, s in ((120, 520, .7), (360, 560, .8), (460, 480, .5), (640, 560, .7)))
    near += pine(-70, 1190, 2.2, "#0A0F42", "#1A2468")
    return back, mid, near


@slide("45-1", "Long ago, little Enkwo fell asleep on his drum before the last note")
def _():
    # A memory: all in the colours of old cloth, in a woven frame.
    back = f'<rect x="{LEFT}" y="{TOP}" width="{WIDTH}" height="{HEIGHT}" fill="#7A3A3E"/>' + line("".join(f"M-130,{y}" + "".join(f"l35,{(-28, 28)[k % 2]}" for k in range(28)) for y in range(-380, 1300, 64)), "#C8784A", 9, .5)
    view = inked("M60,150Q360,60 660,150Q700,520 660,980Q360,1050 60,980Q20,520 60,150Z", "#F2C078", 10, "", 1, 1)
    cut = define("c", '<clipPath id="ID"><path d="M60,150Q360,60 660,150Q700,520 660,980Q360,1050 60,980Q20,520 60,150Z"/></clipPath>')
    scene = f'<rect width="720" height="1100" fill="{down(80, 760, "#B5683E", "#E8A050", "#FFE0A0")}"/>' + rays(470, 420, 20, "#FFF3C8", .22) + halo(470, 420, 330, "#FFF6D8", .9) + sun(190, 270, 60, "waking", "red")
    scene += "".join(art("map/hut", x, 700, s, opacity=.75) for x, s in ((110, .9), (620, 1.0))) + hill([(-120, 700), (200, 680), (500, 700), (840, 670)], "#D98A4A", "#8A4A3E", "#FFE7B8") + "".join(villager(x, 770, .5, c, "#FFE7B8", n, "awake", "up", hair=("bun", "puffs", "spikes", "none", "wrap")[n]) for n, (x, c) in enumerate(((90, "#C8704A"), (180, "#B58A3E"), (560, "#A85A4E"), (640, "#C8904A"), (270, "#9A5A5E"))))
    scene += ground(800, "#C87842", "#7A3A3E", edge="#FFE0A0")
    mid = view + f'<g clip-path="url(#{cut})">{scene}</g>' + line("M60,150Q360,60 660,150Q700,520 660,980Q360,1050 60,980Q20,520 60,150Z", "#FFE7B8", 9)
    near = figure("nama", 478, 930, 1.2, 0, True, eyes="open", hide=("ribbon-back",), pose={"head": -10}, over={"head": f'<ellipse cx="31" cy="-204" rx="11" ry="13" fill="#6B1230" stroke="{INK}" stroke-width="5"/><ellipse cx="31" cy="-197" rx="7" ry="5" fill="#FF7A6B"/>'}, outline=.85)
    near += '<ellipse cx="226" cy="966" rx="150" ry="20" fill="#12072E" fill-opacity=".3"/>' + inked("M116,820H336L318,962Q226,990 134,962Z", "#A8502E", 8, line("M112,880L142,850L172,880L202,850L232,880L262,850L292,880L322,850L350,880", "#FFE7B8", 8), 20, 10) + f'<ellipse cx="226" cy="820" rx="112" ry="30" fill="#FFF0CF" stroke="{INK}" stroke-width="8"/>'
    near += figure("enkwo", 300, 800, .74, -82, eyes="shut", hide=("drum", "arm-near", "arm-far"), shadow=False, pose={"head": 10}) + limb("M226,776Q240,820 276,838", "#F2542D", 18) + limb("M262,856L322,812", "#D98B45", 7) + f'<circle cx="326" cy="808" r="15" fill="#FFE7B8" stroke="{INK}" stroke-width="5"/><circle cx="278" cy="842" r="12" fill="#AD6238" stroke="{INK}" stroke-width="5"/>'
    near += snores(150, 690, 1.1) + notes(*((x, y, s, t) for x, y, s, t in ((330, 500, .9, -8), (270, 420, .8, 8), (330, 330, .75, -6))), color="violet") + f'<circle cx="280" cy="580" r="27" fill="none" stroke="#FFFFFF" stroke-width="6" stroke-dasharray="3 11" stroke-linecap="round"/>'
    return back, mid, near


@slide("46-1", "Enkwo strikes once, and rings run over all Isao")
def _():
    back = sky("#2A1A78", "#8A3A98", "#FF7A5A", "#FFD080", horizon=420) + stars(40, 200, 46) + halo(360, 400, 330, "#FFF3C8", .9) + sun(360, 400, 84, "waking", "blue")
    for n, (y, light, dark) in enumerate(((430, "#5A6AC0", "#3A4AA0"), (480, "#F0B058", "#B8743E"), (536, "#F29AB8", "#B8608E"), (600, "#D96A4A", "#9A3E4E"), (670, "#5CC070", "#2A7A5E"), (750, "#4FC8C0", "#2A7A9E"))):
        back += hill([(-120, y), (140, y - 26), (400, y + 6), (640, y - 24), (840, y)], light, dark, "#FFF6DE", depth=130, edge_width=3)
    back += "".join(pine(x, y, .3, "#2A3A8E", "#4A5AB0") for x, y in ((80, 440), (120, 430), (610, 426), (660, 434))) + "".join(ant_tower(x, y, s) for x, y, s in ((220, 500, .2), (520, 500, .24), (560, 506, .18))) + "".join(leaf(x, 700, s, t) for x, s, t in ((60, .36, -10), (110, .3, 10), (640, .36, 8)))
    rings = "".join(f'<ellipse cx="360" cy="800" rx="{r}" ry="{r * .52:.0f}" fill="none" stroke="#FFF6C8" stroke-opacity="{o}" stroke-width="{w}"/>' for r, w, o in ((170, 26, .95), (270, 20, .8), (390, 16, .6), (530, 12, .45), (700, 9, .3)))
    mid = halo(360, 800, 430, "#FFFBE0", .9, 260) + rings + "".join(line(f"M{360 + 230 * math.cos(a):.0f},{800 + 150 * math.sin(a):.0f}L{360 + 300 * math.cos(a):.0f},{800 + 196 * math.sin(a):.0f}", "#FFFFFF", 9, .9) for a in (-.4, -.9, -1.57, -2.2, -2.75))
    mid += shape("M60,1290C80,1000 200,900 360,900C520,900 640,1000 670,1290Z", down(900, 1100, "#B8683E", "#6A2E4E", "#2E1440")) + line("M84,1110C130,960 240,900 360,900C480,900 600,960 640,1110", "#FFE0A0", 6)
    near = put(inked("M-112,0H112L96,112Q0,138 -96,112Z", "#A8502E", 8, line("M-116,70L-86,40L-56,70L-26,40L4,70L34,40L64,70L94,40L124,70", "#FFE7B8", 8), 20, 10) + f'<ellipse rx="114" ry="34" fill="#FFF6DE" stroke="{INK}" stroke-width="8"/><ellipse rx="86" ry="23" fill="none" stroke="#F5B82E" stroke-width="5"/>', 420, 836)
    near += shape(burst(420, 812, 96, 13, 4, .6), "#FFCF3D", 1, stroke=INK, stroke_width=6, stroke_linejoin="round") + shape(burst(420, 812, 70, 13, 4, .6), "#FFFBE0")
    near += figure("enkwo", 236, 966, 1.26, 8, eyes="open", hide=("drum", "arm-far"), pose={"head": 4, "arm-near": 60}, outline=.9, shadow=False) + limb("M286,816Q340,770 366,790", "#F2542D", 27) + limb("M360,796L420,812", "#D98B45", 9) + f'<circle cx="366" cy="792" r="18" fill="#AD6238" stroke="{INK}" stroke-width="6"/><circle cx="424" cy="812" r="19" fill="#FFE7B8" stroke="{INK}" stroke-width="6"/>'
    near += art("effects/note-gold", 560, 640, 2.2, 10)
    return back, mid, near


@slide("46-2", "All Isao is awake, late, arguing and happy")
def _():
    back = sky("#3D9DF3", "#8FDCFF", "#FFF3C8", horizon=480) + rays(360, 270, 26, "#FFFFFF", .25) + halo(360, 270, 380, "#FFFBE0", .95) + sun(360, 270, 120) + nightcap(560, 120, .9, 50, "blue") + cloud(100, 150, .8, .9)
    back += stilt_house(70, 520, .9) + ant_tower(190, 520, .62) + leaf(620, 530, .8, 10) + leaf(690, 540, .9, -8) + ant_tower(540, 520, .5) + hill([(-120, 500), (140, 480), (400, 500), (640, 476), (840, 500)], "#FFC070", "#E07A5A", "#FFF6DE")
    rows = ((560, .44, ("sandman", "chorister", "tickler", "stamper", "foreman", "cloak", "sleepkite", "stubborn-fern", "puffer")), (660, .54, ("duty-ant", "kettle", "traka-porter", "gawker", "brute", "last-in-line", "duty-ant", "traka-egg")),
            (780, .66, ("traka-porter", "stamper", "tribeless-sergeant", "duty-ant", "kettle", "chorister", "foreman")), (910, .82, ("gawker", "duty-ant", "traka-egg", "sandman", "last-in-line", "stubborn-fern")))
    layers, chance = [], random.Random(46)
    for y, s, names in rows:
        step, row = 780 / len(names), ""
        for n, name in enumerate(names):
            x = 360 + (n - (len(names) - 1) / 2) * step + chance.uniform(-8, 8)
            masked = name in ("cloak", "brute", "puffer")
            row += (tribeless(x, y, s, chance.uniform(-8, 8), chance.random() < .5, name, brows=False, shadow=False) if masked else
                    small(name, x, y + chance.uniform(-8, 8), s, chance.uniform(-9, 9), flip=chance.random() < .5 and name != "last-in-line", eyes="open", hide=("cap", "cap-fall")))
        layers.append(row)
    mid = layers[0] + layers[1] + layers[2]
    near = layers[3] + ground(1010, "#F2906A", "#A8485A", "#4A1E4E", rise=30) + figure("enkwo", 270, 1050, .8, eyes="open", pose={"arm-near": 50, "arm-far": -50}, shadow=False) + figure("vedov", 370, 1050, .56, shadow=False) + figure("ewineh", 470, 1052, .74, 0, True, eyes="open", shadow=False)
    near += "".join(nightcap(x, y, s, t, c) for x, y, s, t, c in ((110, 330, .6, -40, "red"), (240, 420, .5, 30, "green"), (480, 420, .5, -30, "yellow"), (640, 340, .66, 40, "violet"))) + notes((40, 440, .9, -10), (680, 460, .9, 10), (360, 470, .7, 6))
    return back, mid, near


@slide("46-3", "Nama in a blanket, between Ngarba and Enkwo")
def _():
    back = sky("#070A2E", "#1A1A5E", "#4A2A78", "#A04A70", horizon=820) + stars(130, 640, 463) + art("effects/spark", 520, 180, .9)
    back += hill([(-120, 760), (160, 700), (420, 760), (660, 710), (840, 750)], "#2A1E5E", "#14103E", "#8A5AA0") + "".join(pine(x, 770, s, "#14103E", "#2A2468") for x, s in ((20, .9), (100, .7), (640, .8), (720, 1.0)))
    mid = ground(880, "#7A3A5A", "#3A1A4A", "#14103E", edge="#F2A080", rise=20) + halo(360, 960, 460, "#FFA858", .85, 330)
    log = inked("M60,868H660Q690,868 690,904Q690,940 660,940H60Q30,940 30,904Q30,868 60,868Z", "#8A5438", 8, line("M90,890H300M360,916H620M420,888H560", "#5A3224", 6), 18, 10)
    mid += '<ellipse cx="360" cy="944" rx="350" ry="18" fill="#080A2E" fill-opacity=".4"/>' + log
    near = figure("ngarba", 166, 960, 1.2, eyes="open", hide=("arm-near", "arm-far"), shadow=False, pose={"head": 6}) + figure("enkwo", 562, 962, 1.14, 0, True, eyes="open", hide=("drum", "arm-near", "arm-far"), shadow=False, pose={"head": 4})
    blanket = "M298,752C270,800 244,900 236,972Q360,1012 486,972C480,900 454,800 420,752C400,726 320,726 298,752Z"
    near += figure("nama", 342, 968, 1.16, eyes="open", only=("head",), shadow=False, pose={"head": (4, 0, -12)}) + inked(blanket, "#2F8F86", 8, line("M230,880L262,850L294,880L326,850L358,880L390,850L422,880L454,850L490,880", "#FFE7B8", 8) + line("M226,944H494", "#F2713D", 13) + line("M360,750Q350,850 362,980", "#1A5A5E", 6), 26, 13)
    cup = inked("M-24,-18H24L18,18Q0,26 -18,18Z", "#FFF4DC", 6, "", 7, 4) + line("M-6,-28Q-14,-40 -4,-52M10,-28Q2,-40 12,-52", "#FFFFFF", 5, .8)
    near += "".join(f'<circle cx="{x}" cy="858" r="15" fill="#A9654B" stroke="{INK}" stroke-width="6"/>' for x in (336, 388)) + put(cup, 362, 846)
    near += limb("M108,800Q130,900 240,870", "#6B3FA0", 32) + f'<circle cx="246" cy="868" r="19" fill="#8A4B34" stroke="{INK}" stroke-width="6"/>'
    near += campfire(352, 1054, .8)
    near += figure("vedov", 640, 1040, .5, eyes="shut", shadow=False) + snores(680, 900, .5) + "".join(art("effects/dot", x, y, s) for x, y, s in ((320, 640, .6), (400, 560, .5), (280, 520, .4), (430, 680, .7)))
    return back, mid, near


@slide("46-4", "Small footprints lead to the shore; far off, tents and dunes")
def _():
    back = sky("#F5A890", "#FFD0B0", "#FFF3D8", horizon=430) + halo(520, 400, 330, "#FFFFFF", .95) + sun(520, 400, 60) + cloud(120, 200, .8, .7) + cloud(330, 90, .6, .6)
    back += hill([(140, 440), (260, 400), (420, 420), (560, 390), (700, 420), (850, 410)], "#F2C08A", "#D99A7A", "#FFF6DE", to=446) + "".join(tent(x, y, s, c, d) for x, y, s, c, d in ((300, 430, .3, "#E2576B", "#A83A58"), (350, 432, .38, "#F5B23E", "#C8803A"), (412, 430, .28, "#3FA8C8", "#2A7A9E"), (620, 430, .32, "#E2576B", "#A83A58")))
    mid = shape("M-130,444H850V900H-130Z", down(444, 800, "#FFE9D8", "#8AD8D8", "#3FA8C0")) + line("M-130,444H850", "#FFFFFF", 4, .8) + halo(520, 470, 180, "#FFFFFF", .9, 34) + glints((60, 490, 70), (240, 510, 90), (600, 520, 80), (380, 560, 100), (80, 570, 80), (640, 590, 90))
    shore = "M-130,690C40,640 160,720 330,680C480,640 620,700 850,640"
    mid += shape(shore + "V1290H-130Z", down(650, 1100, "#FFE6C0", "#F2BC90", "#B87A7A")) + line(shore, "#FFFFFF", 22, .95) + line("M-130,726C40,676 170,756 340,714C490,676 630,734 850,676", "#FFFFFF", 7, .6)
    foot = lambda x, y, s, t, f: put(shape("M-10,0C-13,-18 -11,-30 0,-30C11,-30 13,-18 9,0C7,14 -7,14 -10,0Z", "#B8707A", .8) + "".join(f'<circle cx="{-11 + n * 5.6:.1f}" cy="{-37 - (2 - abs(n - 1.4)) * 2:.1f}" r="{4.4 - n * .5:.1f}" fill="#B8707A" fill-opacity=".8"/>' for n in range(5)), x, y, s, t, f)
    near, way = "", curve([(150, 1010), (260, 930), (420, 890), (500, 820), (430, 750), (400, 690)], 2)
    for n, (x, y) in enumerate(way[:-1]):
        (x1, y1), s = way[n + 1], .5 + (y - 690) / 320 * 1.15
        a = math.atan2(y1 - y, x1 - x)
        side = (-1, 1)[n % 2] * 15 * s
        near += foot(x - math.sin(a) * side, y + math.cos(a) * side, s, math.degrees(a) + 90, n % 2 == 1)
    near += nightcap(600, 976, 1.15, 74, "blue") + put(inked("M0,-30L9,-10L30,-8L14,6L20,28L0,16L-20,28L-14,6L-30,-8L-9,-10Z", "#FF8A6B", 5, "", 6, 4), 70, 880, .9, 14) + line("M560,1030Q640,1050 720,1030", "#E8A888", 6, .6)
    return back, mid, near


@slide("53-1", "Three suns over the dunes; Ewineh crosses two of them out")
def _():
    back = sky("#F2C04A", "#FFDF80", "#FFF6D0", horizon=620) + "".join(halo(x, y, r * 2.6, "#FFFFFF", .8) for x, y, r in ((130, 250, 70), (380, 180, 104), (610, 290, 78)))
    back += sun(380, 180, 108) + put(sun(0, 0, 76, "waking", "violet"), 122, 262, 1, -8, opacity=.75) + put(sun(0, 0, 84, "asleep", "green"), 612, 300, 1, 8, opacity=.75) + line("M70,420Q130,404 190,420T310,420T430,420T550,420T670,420M40,470Q100,454 160,470T280,470T400,470T520,470T640,470", "#FFFFFF", 6, .6)
    mid = dunes((600, 560, 590, "#F7D08A", "#D9A070"), (700, 650, 690, "#F0BC78", "#C0806A"), (800, 780, 740, "#E8A868", "#9A5A62")) + line("M80,860Q240,800 420,830", "#FFF0C0", 4, .6)
    near = shape("M-130,960C120,900 500,960 850,890V1290H-130Z", down(900, 1100, "#F7C880", "#B87060", "#5A3058")) + line("M-130,960C120,900 500,960 850,890", "#FFF6D0", 6)
    near += figure("ewineh", 210, 1034, 1.72, eyes="open", hide=("arm-far",), outline=.72, pose={"head": -6})
    disc = lambda x, y, out: f'<circle cx="{x}" cy="{y}" r="27" fill="#FFD35A" stroke="{INK}" stroke-width="5"/>' + line(zigzag(x, y, 42, 34, 12), "#F79E1F", 5) + (line(f"M{x - 38},{y - 36}L{x + 38},{y + 36}M{x + 38},{y - 36}L{x - 38},{y + 36}", "#F5405F", 11) if out else "")
    book = inked("M-170,-96Q-84,-124 0,-92Q84,-124 170,-96V92Q84,66 0,98Q-84,66 -170,92Z", "#FFFBEA", 8, line("M0,-92V98", "#C8B8D8", 7) + disc(-112, -10, True) + disc(-40, 16, False) + disc(60, -10, True) + line("M112,-40H146M112,-10H146M112,20H134", "#B79DFF", 7), 20, 10)
    near += put(book, 520, 838, 1.08, -5) + limb("M262,748Q330,850 376,880", "#1F5FBF", 36) + f'<circle cx="380" cy="884" r="24" fill="#6B3A28" stroke="{INK}" stroke-width="7"/>' + put(limb("M0,0L56,-92", "#FFCF3D", 12) + line("M0,0L-7,12", INK, 8), 596, 850)
    near += figure("vedov", 654, 1036, .62, 0, True, pose={"head": -14})
    return back, mid, near
