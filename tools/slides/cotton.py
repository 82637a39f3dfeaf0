"""Silence by the wagon, and the General who sells it: slideshows 28 to 30."""
from foes.bosses import brow
from slides.isao import *


def bale(x, y, scale=1, turn=0):
    puff = "M-54,-8C-66,-24 -60,-44 -46,-50C-44,-66 -20,-72 -8,-62C6,-74 32,-68 38,-54C56,-52 64,-30 54,-14C58,0 44,8 34,6H-40C-50,8 -58,2 -54,-8Z"
    return put(once("bale", inked(puff, "#FFFDF8", 6, line("M-24,-70C-32,-40 -30,-14 -24,10M22,-70C30,-40 28,-14 22,10", "#D94A4A", 7), 13, 7)), x, y, scale, turn)


def wagon(x, y, scale=1, rows=((-60, 0, 60), (-30, 32)), guard=""):
    """Cotton on wheels, seen from the side; y is the rail."""
    bales = "".join(bale(px, -54 - 52 * row, .84, (px * 7) % 9 - 4) for row, places in enumerate(rows) for px in places)
    bed = inked("M-112,-54H112V-30H-112Z", "#8A3A2E", 6, line("M-100,-42H100", "#FFB87A", 4), 8, 5)
    wheels = "".join(inked(round_path(n, -18, 19), "#5A4A8E", 6, "", 7, 4) + f'<circle cx="{n}" cy="-18" r="6" fill="#FFCF3D"/>' for n in (-68, 68))
    return put(bales + guard + bed + wheels, x, y, scale)


def cliff(points, top, bottom, edge="#FFC8A0"):
    d = "M" + "L".join(f"{x},{y}" for x, y in points)
    return shape(d + f"V1290H{points[0][0]}Z", down(min(y for _, y in points), 1000, top, bottom)) + line(d, edge, 5, .7)


@slide("28-1", "A train of cotton bales, guarded by masks")
def _():
    back = sky("#D9605A", "#F2906A", "#FFC88A", "#FFE9B8", horizon=560) + halo(480, 420, 330, "#FFF6D0", .9) + sun(480, 420, 90, "asleep", "red") + cloud(150, 160, .9, .6)
    back += cliff([(-130, 330), (-20, 320), (60, 400), (150, 410), (200, 520), (320, 530), (420, 580), (850, 570)], "#C8584A", "#8A3450") + cliff([(400, 620), (520, 590), (560, 450), (640, 430), (680, 300), (760, 290), (850, 240)], "#B84A44", "#7A2E4E")
    mid = hill([(-120, 640), (200, 610), (500, 630), (840, 600)], "#E07A52", "#A8403E", "#FFD0A0")
    rails = lambda top, width: line(f"M-130,{top}H850", "#5A2A3E", width * 2.4) + line("".join(f"M{x},{top - width}v{width * 2.4:.0f}" for x in range(-120, 850, int(width * 4))), "#8A4A3E", width * .8) + line(f"M-130,{top}H850", "#D9C8E8", width * .5)
    # The line comes down the valley in three bends.
    mid += rails(660, 6) + "".join(wagon(x, 660, .4) for x in (250, 346, 442, 538, 634, 730))
    mid += hill([(-120, 790), (160, 740), (480, 780), (840, 740)], "#D9644A", "#96384A", "#FFC890") + rails(806, 9) + "".join(wagon(x, 804, .68, guard=tribeless(8, -110, .66, look=3, shadow=False) if n == 1 else "") for n, x in enumerate((90, 252, 414, 576, 738)))
    near = ground(940, "#C8503E", "#8A3048", "#4A1E4E", edge="#FFB87A", rise=20) + rails(1030, 14)
    near += figure("enkwo", 222, 1044, .8, 6, eyes="open", only=("head",), shadow=False) + wagon(150, 1026, 1.2, ((-60, 62), (-64,))) + wagon(474, 1026, 1.2, ((-60, 0, 60),), tribeless(20, -102, .84, look=-4, shadow=False)) + wagon(800, 1026, 1.2)
    near += "".join(art("effects/cotton", x, y, s) for x, y, s in ((330, 760, .7), (260, 700, .5), (640, 780, .6), (60, 740, .5)))
    return back, mid, near


def from_behind(x, y, scale=1, cap="red"):
    """A soldier who looks the other way."""
    cloak = inked("M-60,0C-54,-70 -48,-110 -34,-130Q0,-146 34,-130C48,-110 54,-70 60,0Z", "#57507E", 6, line("M0,-130V0M-26,-110L-34,0M26,-110L34,0", "#37305A", 4), 16, 9)
    hood = inked(round_path(0, -172, 47, 50), "#37305A", 6, "", 14, 8)
    ears = "".join(f'<circle cx="{n}" cy="-172" r="14" fill="#FFFFFF" stroke="{INK}" stroke-width="5"/>' for n in (-46, 46))
    return put(once("back-" + cap, cloak + hood + ears + nightcap(0, -204, .92, 0, cap)), x, y, scale)


@slide("29-1", "An army reads two enormous eyebrows")
def _():
    back = sky("#5A1E3E", "#A83E48", "#F2804A", "#FFC87A", horizon=760) + rays(360, 470, 24, "#FFE9A8", .2) + halo(360, 430, 430, "#FFE9B0", .9)
    back += "".join(shape(f"M{x},-420H{x + 92}V420L{x + 46},470L{x},420Z", c) + put(line("M-26,6Q-14,-10 0,-2Q14,-10 26,6", "#FFF6DE", 10), x + 46, 330) for x, c in ((-60, "#1F7A80"), (68, "#8A2E48"), (560, "#8A2E48"), (690, "#1F7A80")))
    mid = inked("M40,690H680L724,1100H-4Z", "#7A3A4E", 8, line("M20,760L60,720L100,760L140,720L180,760L220,720L260,760L300,720L340,760L380,720L420,760L460,720L500,760L540,720L580,760L620,720L660,760L700,720", "#FFCF3D", 8), 22, 12)
    mid += figure("tribeless-general", 380, 740, 1.36, eyes="shut", outline=.8) + line("M62,246Q44,214 58,184M92,232Q78,206 90,180M674,246Q692,214 678,184M644,232Q658,206 646,180", "#FFF6DE", 9)
    near = shape("M-130,1040H850V1290H-130Z", "#3A1A3E")
    for row, (y, s, step) in enumerate(((900, .6, 92), (988, .78, 118), (1096, 1.0, 152))):
        shift = (row % 2) * step / 2
        near += "".join(from_behind(-100 + shift + n * step, y, s, ("red", "blue", "green", "violet", "yellow")[(n * 2 + row) % 5]) for n in range(int(960 / step) + 1))
    # Whoever can't read yet has brought his primer.
    card = inked("M-62,-46H62V46H-62Z", "#FFF4DC", 7, line("M-44,-12Q-34,-28 -24,-16Q-14,-28 -4,-12M10,-20L26,-10L42,-20M-44,22L-24,14L-4,22M10,14Q26,30 42,14", "#7A2E6E", 7), 11, 6)
    near += limb("M440,1050Q470,980 452,930", "#57507E", 26) + put(card, 456, 880, 1.05, 8) + f'<circle cx="452" cy="936" r="18" fill="#F4EEFF" stroke="{INK}" stroke-width="6"/>'
    return back, mid, near


def shell(x, y, scale=1, turn=0):
    d = "M-70,0C-66,-26 -30,-44 10,-46C50,-48 84,-24 84,6C84,36 50,50 14,40C-20,34 -60,22 -70,0Z"
    return put(inked(d, "#FFC8B0", 7, line("M-30,-40Q-18,0 -34,30M4,-48Q22,0 0,42M40,-46Q58,0 34,46", "#F2807A", 6) + f'<ellipse cx="62" cy="4" rx="18" ry="24" fill="#B8486A"/>', 14, 8), x, y, scale, turn)


def bareheaded(x, y, scale):
    """The General without mask, hood and helmet: small, shy, all eyebrows."""
    skin = "#B87250"
    head = inked("M-54,-178C-58,-216 -38,-240 -10,-240C20,-240 40,-216 36,-178C34,-150 16,-138 -10,-138C-36,-138 -52,-152 -54,-178Z", skin, 6, shape("M-60,-250H44V-214Q-10,-232 -60,-214Z", "#E8E0F4"), 15, 8)
    face = "".join(f'<ellipse cx="{n}" cy="-180" rx="9" ry="11" fill="#FFF" stroke="{INK}" stroke-width="4"/><circle cx="{n - 2}" cy="-178" r="5.5" fill="#3A1B2E"/>' for n in (-26, 6))
    face += "".join(f'<ellipse cx="{n}" cy="-160" rx="12" ry="7" fill="#F5405F" fill-opacity=".6"/>' for n in (-42, 22)) + brow(-1) + brow(1)
    return figure("tribeless-general", x, y, scale, hide=("head", "cap", "cap-fall", "arm"), eyes="", outline=.75) + put(thinner(put(head + face, 0, 0, 1.6), .6), x, y, scale)


@slide("30-1", "Without his mask the General has a tiny voice")
def _():
    back = sky("#7A3A8E", "#D9608A", "#FFA070", "#FFE0A0", horizon=700) + rays(330, 560, 22, "#FFF6DE", .18) + halo(330, 500, 430, "#FFF3C8", .9) + cloud(120, 150, 1, .7) + cloud(620, 110, .9, .7)
    back += cliff([(-130, 480), (0, 470), (60, 600), (180, 640), (850, 640)], "#B8485A", "#6E2A5E") + cliff([(420, 660), (560, 640), (620, 520), (850, 480)], "#A84058", "#5E2458")
    mid = ground(770, "#D9685A", "#8A3458", "#3A1A4E", edge="#FFD0A0")
    arms = limb("M-30,-126Q-70,-130 -50,-168", "#37305A", 18) + limb("M20,-126Q30,-150 -22,-166", "#37305A", 18) + "".join(f'<circle cx="{n}" cy="-172" r="15" fill="#F4EEFF" stroke="{INK}" stroke-width="5"/>' for n in (-46, -24))
    for x, y, s, f in ((70, 850, .74, True), (186, 836, .7, True), (560, 840, .7, False), (660, 856, .76, False)):
        mid += tribeless(x, y, s, 0, f, look=-4, brows=False, hide=("arm",)) + put(arms, x, y, s, 0, f) + line(f"M{x - 50},{y - 190}l-14,-16M{x + 40},{y - 196}l12,-16", "#FFF6C8", 5)
    near = halo(340, 760, 330, "#FFF6DE", .5) + bareheaded(396, 1040, 1.32)
    near += shell(214, 754, 1.1, 10) + limb("M330,830Q250,850 232,790", "#1F7A80", 44) + f'<circle cx="232" cy="782" r="27" fill="#B87250" stroke="{INK}" stroke-width="7"/>' + art("effects/note-violet", 106, 706, .5, -8) + art("effects/note-violet", 70, 664, .4, 8)
    near += put(inked(round_path(0, 0, 52, 64), "#E0AC48", 7, shape("M-70,30H70V80H-70Z", "#B5782A") + line("M-30,-6Q-20,6 -10,-6M10,-6Q20,6 30,-6M0,4V26", "#8A5212", 6), 20, 10), 610, 1010, 1, 62) + "".join(art("effects/cotton", x, y, s) for x, y, s in ((540, 1040, .9), (90, 1030, 1), (150, 1046, .7)))
    near += figure("enkwo", 70, 1046, .66, eyes="open", pose={"head": -10})
    return back, mid, near


@slide("30-2", "At ease, under a leaf with two notes")
def _():
    back = sky("#1A1456", "#4A2A7E", "#A04A78", "#F28A6A", horizon=800) + stars(70, 560, 302) + halo(560, 150, 200, "#FFE0D0", .6) + f'<circle cx="560" cy="150" r="52" fill="#FFF3E0"/>' + line("M538,150Q547,160 556,150M566,150Q575,160 584,150", "#B5688A", 5)
    back += cliff([(-130, 560), (40, 540), (110, 660), (260, 700), (850, 700)], "#6A2A58", "#3A1A4E", "#F2A090") + cliff([(470, 720), (600, 690), (680, 560), (850, 540)], "#5E2454", "#34184A", "#F2A090")
    pole = lambda d: limb(d, "#C97B3A", 11)
    spear = lambda x, y, t: put(inked("M0,-60C18,-36 18,-12 0,4C-18,-12 -18,-36 0,-60Z", "#DAD4EE", 6, "", 10, 6), x, y, 1, t)
    mid = ground(850, "#8A3A58", "#4A2056", "#1E1440", edge="#F2A090") + pole("M60,980L24,420") + pole("M650,980L690,400") + spear(22, 420, -4) + spear(692, 400, 4)
    mid += line("M26,450L60,500M688,430L654,470", "#FFE7B8", 7) + song_leaf(360, 500, .98, -2, 2, "#5FA86A", "#2F7A5E") + halo(360, 860, 360, "#FFB85A", .75, 190)
    near = campfire(350, 930)
    for x, y, s, t, f in ((140, 950, .9, -22, False), (590, 944, .9, 22, True), (236, 1046, 1.0, -30, False), (520, 1050, 1.0, 28, True)):
        near += bale(x + (16 if f else -10) + (50 if f else -50), y + 14, 1.15) + tribeless(x, y, s, t, f, look=-3, brows=False, mouth=False, hide=("arm",)) + bale(x - (60 if f else -60) * .2, y + 18, .84)
    near += notes((300, 770, .7, -8), (420, 720, .6, 10), color="violet")
    return back, mid, near
