"""The trakas, their tamer, their mother and the egg: slideshows 25 to 27, 35 to 37, 49 and 50."""
from foes.creatures import CREAM, PLUM
from slides.isao import *


def egg(x, y, scale=1, turn=0, face=True, stripes="M-50,-58Q0,-34 50,-62M-50,-30Q0,-6 50,-34"):
    eyes = line("M-20,-52Q-12,-43 -4,-52M8,-52Q16,-43 24,-52", INK, 4.5) if face else ""
    return put(inked("M0,-104C30,-104 46,-62 44,-38C42,-12 22,0 0,0C-22,0 -42,-12 -44,-38C-46,-62 -30,-104 0,-104Z", "#FFFDF4", 6, line(stripes, PLUM, 8), 13, 7) + eyes, x, y, scale, turn)


@slide("25-1", "Trakas sleep round a man who reads, asleep as well")
def _():
    back = sky("#0C3A3E", "#14584E", "#2A7A56", horizon=900) + "".join(leaf(x, y, s, t, c, "#5FB87A") for x, y, s, t, c in ((60, 700, 2.2, -20, "#1A6A52"), (660, 700, 2.3, 22, "#1A6A52"), (220, 640, 1.8, -8, "#237A58"), (500, 640, 1.9, 10, "#237A58"), (360, 600, 2.0, 0, "#1A6A52")))
    back += veil(-300, 900, "#0C2A4A/.55", "#0C2A4A/.05") + halo(360, 560, 430, "#FFE08A", .85)
    lamp = line("M360,-400V250", "#3A5A3E", 6) + halo(360, 310, 150, "#FFF6C0", 1) + shape("M326,262H394L408,330L360,372L312,330Z", "#FFE98A") + line("M326,262H394M312,330H408", "#D98E2E", 6) + line("M338,302Q347,311 356,302M366,302Q375,311 384,302", "#B5683E", 5)
    mid = lamp + shape("M-130,720C100,670 620,670 850,720V1290H-130Z", down(690, 1100, "#5FA858", "#237A5A", "#0F3F50")) + halo(360, 800, 380, "#FFE9A0", .6, 150)
    mid += small("traka-porter", 160, 760, .6, eyes="shut") + small("traka-porter", 566, 758, .6, 0, flip=True, eyes="shut") + small("traka-porter", 360, 716, .46, eyes="shut")
    near = figure("traka-tamer", 372, 910, .74, eyes="shut", outline=1.2) + snores(470, 470, 1.0)
    for x, y, s, f in ((130, 936, .92, True), (610, 940, .94, False)):
        near += figure("traka-porter", x, y, s, 0, f, eyes="shut", pose={"head": (-14, 0, 22)})
    near += figure("traka-porter", 330, 1046, .82, 0, True, eyes="shut", pose={"head": (-14, 0, 20)}) + snores(140, 640, .8) + snores(664, 640, .8) + "".join(leaf(x, 1270, 1.3, t, "#0F4A46", "#2A7A5A") for x, t in ((-80, 14), (800, -14)))
    near += art("effects/note-violet", 250, 540, .9, -10)
    return back, mid, near


@slide("26-1", "The tamer on a mountain of luggage, his book upside down")
def _():
    back = sky("#3F9A5E", "#8AC86A", "#E8F0A0", horizon=800) + shape("M200,-420L-60,1000H480Z", "#FFFBD0", .3) + shape("M520,-420L380,1000H860Z", "#FFFBD0", .26) + shape("M360,-420L300,1000H500Z", "#FFFBD0", .22)
    back += "".join(leaf(x, y, s, t, c, "#C8F09A") for x, y, s, t, c in ((-20, 560, 2.3, 30, "#5FB060"), (740, 540, 2.4, -34, "#5FB060"), (80, 820, 1.9, -18, "#3F9A5A"), (650, 820, 2.0, 20, "#3F9A5A")))
    mid = halo(360, 430, 380, "#FFFBE0", .7) + ground(940, "#7CC25E", "#2F8A54", "#14505A", edge="#E8F8A8")
    chance, colors = random.Random(26), (("#F2713D", "#A8401E"), ("#2FA8B8", "#1A6A80"), ("#8A5AC0", "#5A3080"), ("#F5B23E", "#B5741E"), ("#E2576B", "#A02A48"), ("#5CB85A", "#2A7A44"))
    for row, y in enumerate(range(1000, 600, -64)):
        half = 300 - row * 38
        x = 360 - half
        while x < 360 + half - 50:
            w = min(chance.choice((96, 120, 140)), 360 + half - x)
            color, dark = chance.choice(colors)
            mid += inked(f"M{x:.0f},{y}v-56q0,-6 6,-6h{w - 18:.0f}q6,0 6,6v56Z", color, 6, shape(f"M{x + 16:.0f},{y - 64}h10v70h-10ZM{x + w - 32:.0f},{y - 64}h10v70h-10Z", dark), 10, 6)
            x += w
    near = figure("traka-tamer", 380, 628, 1.06, eyes="shut", outline=.9) + snores(540, 60, 1.4)
    near += figure("traka-porter", 96, 1036, .9, 0, True, eyes="shut") + figure("traka-porter", 636, 1040, .9, eyes="shut")
    near += leaf(-30, 1130, 1.2, 14, "#2A7A4E") + leaf(764, 1120, 1.2, -16, "#2A7A4E") + figure("enkwo", 350, 1040, .6, eyes="open", pose={"head": -16}) + figure("vedov", 440, 1040, .4, pose={"head": -10})
    return back, mid, near


@slide("27-1", "Awake, the tamer reads on, and the trakas listen")
def _():
    back = sky("#F2985A", "#FFC87A", "#FFF0B8", horizon=640) + rays(360, 560, 22, "#FFFFFF", .2) + halo(360, 520, 460, "#FFFBE0", .9)
    tale = "M360,700C300,640 240,640 170,600C60,600 30,500 90,440C40,340 150,260 240,300C290,200 450,200 490,300C590,250 710,340 660,440C720,500 680,600 560,600C490,640 420,640 360,700Z"
    back += shape(tale, down(240, 680, "#5A3CA8", "#A05AB8", "#FF9A8A"), .92) + line(tale, "#FFF6DE", 7, .8)
    back += put(sun(0, 0, 44, "asleep", "blue"), 520, 360) + "".join(art("effects/spark", x, y, s) for x, y, s in ((170, 400, .4), (260, 350, .3), (400, 280, .4), (610, 470, .3), (120, 520, .3)))
    back += hill([(80, 590), (240, 540), (400, 570), (620, 540), (690, 560)], "#7A3F9A", "#7A3F9A", "", 592) + figure("traka-porter", 214, 540, .56, 0, True, eyes="open", shadow=False, pose={"leg-front-near": 26, "leg-back-near": -26, "leg-front-far": -20, "leg-back-far": 24})
    back += figure("enkwo", 206, 414, .3, eyes="open", shadow=False, hide=("drum",))
    mid = ground(800, "#9AD060", "#3F9A5A", "#1F5A5E") + leaf(-40, 900, 1.5, 12, "#5FB860") + leaf(770, 880, 1.7, -10, "#5FB860")
    # They lie in a row, chins on the ground, and the last one has just come.
    low = {"head": (-18, -6, 46), "leg-back-far": (70, 0, 24), "leg-front-far": (70, 0, 24), "leg-back-near": (70, 0, 24), "leg-front-near": (-70, 0, 24), "body": (0, 0, 34), "tail": (0, 0, 34), "cap": (0, 0, 40), "horn": (-14, -4, 46)}
    near = figure("traka-porter", 60, 822, .46, 0, True, eyes="open", hide=("cap", "cap-fall"))
    for x, y, s in ((256, 880, .56), (84, 912, .74), (204, 1030, 1.04)):
        near += figure("traka-porter", x, y, s, 0, True, eyes="open", hide=("cap", "cap-fall"), pose=low)
    near += stump(560, 1034, 1.9, "#D9A05A") + figure("traka-tamer", 578, 926, .98, eyes="open")
    return back, mid, near


@slide("27-2", "Vedov writes a first violet note on a leaf")
def _():
    back = sky("#0F3A52", "#1F6A66", "#5FB07A", horizon=1000) + "".join(leaf(x, y, s, t, c, "#7CD08A") for x, y, s, t, c in ((120, 400, 2.6, 160, "#1A5A5E"), (560, 380, 2.8, 200, "#1A5A5E"), (340, 300, 2.4, 182, "#237068")))
    back += shape("M470,-420L120,1000H640Z", "#F4FFC8", .16) + halo(360, 560, 430, "#E8FFC0", .5)
    mid = ground(930, "#3F9A6A", "#1A5A5E", "#0A2A42", edge="#A8F0B8") + song_leaf(384, 640, 1.1, -10, 1, outline=6)
    mid += "".join(f'<circle cx="{x}" cy="{y}" r="{r}" fill="#E8FFF4" fill-opacity=".8"/><circle cx="{x - r / 3}" cy="{y - r / 3}" r="{r / 3:.0f}" fill="#FFFFFF"/>' for x, y, r in ((640, 640, 15), (670, 586, 9), (420, 742, 11)))
    pen = limb("M0,0L70,-128", "#C98A4E", 11) + inked("M0,0C-12,-14 -4,-34 14,-40L26,-34C24,-14 16,0 0,0Z", "#9B5DE5", 5, "", 6, 3)
    near = figure("vedov", 330, 566, 1.26, 6, eyes="open", outline=.85, pose={"head": 10, "ear-near": (-44, 0, 0)}, shadow=False) + put(pen, 168, 664, 1.1, 26) + notes((70, 470, .9, -12), (110, 390, .6, 10), color="violet")
    near += inked("M492,500L510,576H590L608,500Q550,482 492,500Z", "#4A2A8E", 7, shape("M470,520Q550,540 626,520V580H470Z", "#9B5DE5"), 13, 7) + f'<ellipse cx="550" cy="502" rx="57" ry="13" fill="#B98AF0" stroke="{INK}" stroke-width="6"/>'
    near += figure("ewineh", 520, 1034, .84, 0, True, eyes="open", pose={"head": -12}) + figure("enkwo", 350, 1034, .88, eyes="open", pose={"head": -16}) + figure("traka-porter", 142, 1034, .74, 0, True, eyes="open", hide=("cap", "cap-fall"), pose={"head": 10})
    return back, mid, near


@slide("35-1", "Pink lakes, and eggs set out as in a shop window")
def _():
    back = sky("#F2A8D0", "#FFC8D8", "#FFE9DC", horizon=520) + halo(560, 330, 300, "#FFFFFF", .9) + sun(560, 330, 84, "asleep", "red") + cloud(140, 170, 1.1, .8) + cloud(350, 90, .7, .6)
    back += hill([(-120, 520), (100, 490), (330, 515), (600, 480), (840, 515)], "#E88AB8", "#C86AA8", "#FFF0F6") + water(540, "#FFE3EE", "#F2A0CC", "#B86AB8", "#6E4A9E") + halo(560, 580, 170, "#FFFFFF", .9, 40)
    for x, y, s in ((60, 600, .8), (120, 590, .9), (640, 596, .8), (690, 604, 1)):
        back += put(line("M0,0Q-4,-60 6,-110M16,4Q14,-50 28,-90M-16,4Q-20,-40 -26,-80", "#A84A8E", 5) + shape("M0,-96Q8,-120 12,-96V-72Q4,-64 0,-76ZM24,-80Q32,-100 36,-80V-62Q28,-56 24,-64Z", "#7A3A78"), x, y, s)
    mid = ""
    for y, n, s in ((700, 5, .62), (816, 4, .82), (950, 3, 1.04)):
        width = n * 128 * s / .82
        mid += inked(f"M{360 - width / 2:.0f},{y}h{width:.0f}l14,24h-{width + 28:.0f}Z", "#FFF0F6", 6, line("".join(f"M{360 - width / 2 + k * 24:.0f},{y + 22}l12,-14l12,14" for k in range(int(width / 24) + 1)), "#F2708E", 4), 6, 4)
        for k in range(n):
            x = 360 + (k - (n - 1) / 2) * width / n
            if (y, k) != (950, 1):
                mid += egg(x, y, s, (-6, 5, -3, 7, 0)[k], stripes=("M-50,-58Q0,-34 50,-62M-50,-30Q0,-6 50,-34", "M-30,-110V0M0,-110V0M30,-110V0", "M-50,-80L50,-20M-50,-44L30,4M-20,-104L50,-60")[(k + n) % 3])
                mid += inked(f"M{x - 12:.0f},{y + 8}L{x:.0f},{y + 2}L{x + 12:.0f},{y + 8}L{x:.0f},{y + 14}Z", "#F5405F", 4, "", 3, 2)
    near = figure("vedov", 360, 950, .64, pose={"ear-near": 16, "ear-far": -16, "head": -8})
    near += figure("enkwo", 50, 1040, .7, eyes="open", pose={"head": -4}) + figure("ewineh", 680, 1042, .7, 0, True, eyes="open")
    return back, mid, near


@slide("36-1", "An egg in Enkwo's drum, and two eyes between the trees, shut")
def _():
    back = sky("#062A30", "#0C4A44", "#1F6A50", horizon=900) + halo(380, 380, 430, "#8AE0A0", .4)
    lids = lambda x: line(f"M{x - 78},350Q{x},436 {x + 78},350", "#F4FFD8", 17) + line("".join(f"M{x + a * 62},{376 + (1 - abs(a)) * 26:.0f}L{x + a * 86:.0f},{404 + (1 - abs(a)) * 34:.0f}" for a in (-1, -.5, 0, .5, 1)), "#F4FFD8", 9)
    back += shape("M30,1000V560C20,300 160,160 370,160C590,160 720,310 700,560V1000Z", "#0A3A3C", .8) + lids(246) + lids(500) + "".join(put(shape("M-26,0C-40,-120 0,-180 40,-190C70,-120 60,-30 26,0Z", "#0A3A3C", .8), x, 230, 1.2, t) for x, t in ((170, -50), (560, 40)))
    mid = ""
    for x, w in ((-60, 110), (120, 62), (370, 54), (640, 74), (770, 110)):
        mid += shape(f"M{x - w / 2},1000C{x - w * .3:.0f},500 {x - w * .4:.0f},0 {x - w * .3:.0f},-420H{x + w * .3:.0f}C{x + w * .4:.0f},0 {x + w * .3:.0f},500 {x + w / 2},1000Z", "#123F42") + line(f"M{x - w * .2:.0f},-400C{x - w * .26:.0f},100 {x - w * .2:.0f},500 {x - w * .3:.0f},940", "#2A7A5E", 7, .7)
    mid += "".join(leaf(x, -150, s, t, "#0F4A46", "#2A7A5E") for x, s, t in ((20, 1.5, 170), (250, 1.2, 188), (470, 1.3, 176), (700, 1.6, 190)))
    mid += ground(880, "#2A7A52", "#12504E", "#082A3A", edge="#8AE0A0") + "".join(art("effects/dot", x, y, s) for x, y, s in ((90, 600, .8), (300, 700, .6), (470, 640, .7), (600, 760, .9), (200, 480, .6)))
    way = "".join(put(shape("M-18,0A18,14 0 0 1 18,0Q14,10 0,10Q-14,10 -18,0Z" + "".join(f"M{-17 + n * 7 - 3},-14a3.4,4 0 1 1 6,0a3.4,4 0 1 1 -6,0Z" for n in range(6)), "#0A3A3C", .8), x, y, s, 70) for x, y, s in ((60, 930, .8), (140, 956, .9), (600, 950, .9), (680, 930, .8)))
    shell = put(egg(0, 0, .86, -14), -82, -112)
    near = way + halo(290, 740, 260, "#FFF3C8", .5) + shell_in_drum(330, 1020, 1.46, shell) + figure("ewineh", 556, 1024, 1.06, 0, True, eyes="open", pose={"head": -8}) + figure("vedov", 108, 1026, .66, pose={"head": -12, "ear-near": 30, "ear-far": -30})
    return back, mid, near


def shell_in_drum(x, y, scale, shell):
    """Enkwo doesn't notice."""
    return figure("enkwo", x, y, scale, only=("drum",), outline=.8) + put(shell, x, y, scale) + figure("enkwo", x, y, scale, hide=("drum",), eyes="open", outline=.8, shadow=False, pose={"leg-near": 20, "leg-far": -18, "head": 4})


@slide("37-1", "The egg opens, and the Matron licks everybody")
def _():
    back = sky("#2A8A5E", "#8AD07A", "#FFF0A0", horizon=900) + rays(360, 820, 24, "#FFFBE0", .22) + halo(360, 760, 500, "#FFFBE0", .9) + "".join(leaf(x, 420, 2.0, t, "#4FA860", "#A8E08A") for x, t in ((10, 140), (200, 165), (540, 196), (720, 222)))
    mid = figure("traka-matron", 486, 1010, 1.28, eyes="open", hide=("cap", "cap-fall"), outline=.7, pose={"head": (-10, 0, 20), "horn": (-10, 0, 20)})
    tongue = "M262,838C262,888 204,918 164,890C128,862 128,796 146,762C160,742 188,752 186,778C182,812 186,838 206,840Z"
    near = ground(1000, "#8AD05E", "#3F9A54", "#1F5A5E", rise=10)
    near += figure("enkwo", 132, 1040, 1.0, -8, eyes="shut", hide=("drum",), pose={"arm-near": 50, "arm-far": -50, "head": 16}, shadow=False) + inked(tongue, "#FF7A8E", 7, line("M236,846C220,872 186,872 170,846C160,824 160,800 164,780", "#D94A6E", 6), 13, 7)
    near += "".join(shape(f"M{x},{y}q-11,19 0,26q11,-7 0,-26Z", "#BDF0FF", 1, stroke=INK, stroke_width=4) for x, y in ((40, 700), (90, 660), (214, 700)))
    bowl = "M-78,-60L-56,-40L-34,-62L-12,-40L12,-62L34,-40L56,-62L78,-42C80,0 40,26 0,26C-40,26 -80,0 -78,-60Z"
    near += halo(390, 900, 200, "#FFFFFF", .8, 110) + baby(384, 950, 1.0) + put(inked(bowl, "#FFFDF4", 7, line("M-80,-20Q0,16 80,-20", PLUM, 10), 15, 8), 384, 996) + put(inked("M-50,0L-34,-16L-18,0L-2,-16L14,0L30,-16L48,0C46,-46 20,-62 0,-62C-24,-62 -48,-44 -50,0Z", "#FFFDF4", 6, line("M-50,-26Q0,-10 50,-28", PLUM, 8), 10, 6), 500, 950, 1, 40)
    near += notes((470, 800, 1.1, 10), color="violet") + figure("ewineh", 612, 1050, .72, 0, True, eyes="open shut", shadow=False)
    return back, mid, near


def baby(x, y, scale=1, eyes="open", flip=False):
    """The Matron's youngest: all head and ears."""
    ear = lambda way: put(inked("M-13,0C-28,-34 -22,-78 0,-92C22,-78 28,-34 13,0Z", CREAM, 6, line("M-28,-24H28M-28,-46H28M-28,-68H28", PLUM, 9), 9, 5), 30 * way, -72, 1, 34 * way)
    face = "M0,-104C34,-104 54,-82 54,-52C54,-18 32,0 0,0C-32,0 -54,-18 -54,-52C-54,-82 -34,-104 0,-104Z"
    marks = line("M-16,-112V-92M0,-112V-88M16,-112V-92", PLUM, 8) + f'<ellipse cy="-14" rx="34" ry="20" fill="#E9A8C8"/>'
    look = {"open": "".join(f'<ellipse cx="{n}" cy="-56" rx="13" ry="16" fill="#FFF" stroke="{INK}" stroke-width="4.5"/><circle cx="{n}" cy="-54" r="8.5" fill="{INK}"/><circle cx="{n - 3}" cy="-59" r="3.2" fill="#FFF"/>' for n in (-22, 22)), "shut": line("M-34,-56Q-22,-42 -10,-56M10,-56Q22,-42 34,-56", INK, 5.5)}[eyes]
    return put(ear(-1) + ear(1) + inked(face, CREAM, 6, marks, 15, 8) + look + f'<circle cx="-10" cy="-24" r="4" fill="{INK}"/><circle cx="10" cy="-24" r="4" fill="{INK}"/><ellipse cy="-9" rx="6" ry="5" fill="#6B1230" stroke="{INK}" stroke-width="4"/>', x, y, scale, 0, flip)


@slide("37-2", "A small traka on Vedov's lid whistles the fourth note")
def _():
    back = sky("#F58A5A", "#FFB878", "#FFE2A0", horizon=1000) + line("".join(f"M-130,{y}L360,{y - 190}L850,{y}" for y in range(-200, 1300, 110)), "#FFF3C8", 16, .3) + halo(360, 480, 420, "#FFFBE0", .9)
    mid = song_leaf(330, 650, 1.12, 9, 3, outline=6, fresh=False)
    near = figure("vedov", 350, 1180, 2.5, eyes="open", outline=.6, shadow=False, pose={"ear-near": 24, "ear-far": -24}) + baby(336, 612, 1.55, flip=True)
    near += line("M420,590Q470,580 500,540", "#FFFFFF", 7, .9, "2 16") + notes((540, 470, 1.9, 10), color="violet") + halo(540, 450, 110, "#FFFFFF", .5) + "".join(art("effects/spark", x, y, s) for x, y, s in ((120, 330, .7), (620, 300, .6), (90, 860, .6), (650, 880, .8)))
    return back, mid, near


@slide("49-1", "Vedov sits on an egg, and is very serious")
def _():
    back = sky("#C86AA8", "#F2A0C0", "#FFD8D0", horizon=1000) + "".join(shape(f"M{x},-420h56v1720h-56Z", "#FFFFFF", .1) for x in range(-120, 850, 112)) + halo(360, 520, 420, "#FFF6F0", .9)
    frame = line(zigzag(360, 500, 312, 284, 48), "#FFCF3D", 10) + f'<circle cx="360" cy="500" r="270" fill="#FFF0E8" fill-opacity=".6"/>'
    mid = frame + "".join(put(line("M0,0Q-6,-130 14,-250", "#A84A8E", 9) + shape("M4,-230Q16,-280 26,-230V-170Q14,-150 4,-176Z", "#7A3A78"), x, 960, s, t) for x, s, t in ((60, 1.5, -8), (130, 1.2, 4), (600, 1.3, -4), (670, 1.6, 8)))
    stern = line("M-38,-176L-10,-164M42,-176L16,-164", INK, 7) + f'<ellipse cx="4" cy="-114" rx="21" ry="13" fill="#F58A1F"/>' + line("M-8,-112H18", INK, 6)
    bowl = shape("M96,880Q360,1000 626,880Q600,1040 360,1050Q120,1040 96,880Z", "#7A4A34")
    near = egg(360, 930, 2.2, 0, face=False) + figure("vedov", 360, 716, 1.55, eyes="open", shadow=False, hide=("foot-far", "foot-near"), over={"head": stern}, outline=.75)
    twigs = "".join(limb(d, c, 12) for d, c in (("M110,860Q360,1000 610,860", "#8A5A34"), ("M96,900Q360,1040 626,896", "#C98A4E"), ("M120,940Q360,1060 600,940", "#8A5A34"), ("M86,850L140,930M640,846L580,930M230,930L190,986M500,930L540,990", "#B5804A")))
    near += bowl + twigs + art("effects/cotton", 90, 820, .9) + art("effects/cotton", 640, 800, 1.1)
    return back, mid, near


@slide("50-1", "Two striped ears stick out from under Vedov's lid")
def _():
    back = sky("#081A3A", "#0F3A52", "#1A5A56", horizon=900) + stars(60, 500, 50) + halo(560, 200, 240, "#C8F0E0", .6) + f'<circle cx="560" cy="200" r="66" fill="#F4FFE8"/><circle cx="534" cy="186" r="58" fill="#1F4A62"/>'
    back += "".join(mushroom(x, y, s, c, d) for x, y, s, c, d in ((70, 760, 1.3, "#7AE0C0", "#2A8A8E"), (650, 740, 1.5, "#F2A0D0", "#A85AA8"), (190, 700, .8, "#F2A0D0", "#A85AA8")))
    moss = "M-130,800C0,730 120,770 240,750C400,720 560,770 850,740V1290H-130Z"
    mid = shape(moss, down(740, 1100, "#3F9A6A", "#1A5A5E", "#0A2A42")) + line(moss.split("V")[0], "#A8F0B8", 6)
    ear = lambda t: put(inked("M-20,0C-44,-50 -34,-122 0,-146C34,-122 44,-50 20,0Z", CREAM, 7, line("M-44,-36H44M-44,-70H44M-44,-104H44", PLUM, 14), 14, 8), 0, 0, 1, t)
    near = halo(340, 640, 330, "#FFE0A0", .4) + put(ear(-34), 236, 470, 1.35) + put(ear(30), 322, 462, 1.35) + figure("vedov", 352, 1030, 2.6, 0, eyes="shut", outline=.6, pose={"ear-near": 40, "ear-far": -40, "lid": (-10, 0, -18)})
    near += snores(470, 330, 1.8) + art("effects/note-violet", 600, 470, 1.4, 12)
    return back, mid, near
