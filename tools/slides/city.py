"""The stumps, the mountain, and the city of ants: slideshows 38 to 40, 47, 51 and 52."""
from foes.creatures import BLACK, clock
from slides.isao import *


@slide("38-1", "Kites over the snow; every string leads to a sleeping hand")
def _():
    back = sky("#3F7AD0", "#8AC0F0", "#DDF2FF", horizon=760) + halo(600, 150, 300, "#FFFFFF", .8) + cloud(90, 330, .9, .8) + cloud(640, 470, .7, .7) + cloud(400, 60, .6, .6)
    back += "".join(shape(f"M{x - w},{y}L{x},{y - h}L{x + w},{y}Z", "#A8D0F0") + shape(f"M{x},{y - h}L{x + w},{y}H{x + w * .2}Z", "#7AA8DC") + shape(f"M{x},{y - h}L{x + w * .3:.0f},{y - h * .7:.0f}L{x + w * .1:.0f},{y - h * .76:.0f}L{x - w * .08:.0f},{y - h * .66:.0f}L{x - w * .3:.0f},{y - h * .7:.0f}Z", "#FFFFFF") for x, y, w, h in ((60, 780, 190, 250), (330, 780, 160, 180), (620, 780, 220, 300)))
    kites = ((150, 250, .92, -12, 120, 850), (500, 180, 1.16, 8, 330, 806), (330, 430, .62, -6, 250, 830), (620, 470, .74, 14, 560, 830), (76, 500, .46, 10, 60, 812), (430, 620, .4, -10, 450, 806))
    quilt = "M-130,860C0,770 90,860 200,820C300,780 380,790 460,806C560,830 640,770 850,850V1290H-130Z"
    cut = define("c", f'<clipPath id="ID"><path d="{quilt}"/></clipPath>')
    stitches = "".join(f"M{x},760L{x + 260},1290M{x},760L{x - 260},1290" for x in range(-300, 1100, 110))
    mid = "".join(line(f"M{hx},{hy - 34}Q{(hx + x) / 2 + 50:.0f},{(hy + y) / 2 + 40:.0f} {x},{y}", "#5A6AA8", 3.5) for x, y, s, t, hx, hy in kites)
    mid += "".join(figure("sleepkite", x, y + 140 * s, s, t, shadow=False, eyes="shut") for x, y, s, t, hx, hy in kites)
    near = "".join(limb(f"M{hx + 6},{hy + 40}Q{hx + 8},{hy} {hx},{hy - 16}", ("#F2713D", "#3D9DF3", "#5CC552", "#B366F2", "#F5405F", "#F5B23E")[n], 17) + f'<circle cx="{hx}" cy="{hy - 28}" r="15" fill="{SKINS[n % 4]}" stroke="{INK}" stroke-width="5.5"/>' for n, (*_, hx, hy) in enumerate(kites))
    near += shape(quilt, down(780, 1100, "#FFFFFF", "#C8E0F8", "#7A9AD0")) + f'<g clip-path="url(#{cut})">{line(stitches, "#9AC0E8", 4, .8, "12 12")}</g>' + line(quilt.split("V")[0], "#FFFFFF", 8)
    near += nightcap(84, 900, 1.0, -14, "red") + nightcap(612, 912, 1.1, 10, "green") + snores(690, 790, .7) + snores(166, 800, .6)
    near += figure("enkwo", 336, 1030, .68, eyes="open", pose={"head": -16}) + figure("ewineh", 440, 1032, .64, eyes="open", pose={"head": -12}) + figure("vedov", 236, 1034, .46, pose={"head": -14}) + fall(70, -300, 1000, 38)
    return back, mid, near


@slide("39-1", "Thousands of ants in step, and not a sound")
def _():
    back = sky("#B5602E", "#F0A040", "#FFD98A", "#FFF3C8", horizon=560) + halo(360, 520, 420, "#FFFBE0", .95)
    towers = ""
    for n in range(6):
        s, d = .42 + n * .3, 70 + n * 62
        color, dark = (("#F5C878", "#D9A058"), ("#F0B458", "#C88A40"), ("#E8A044", "#B87434"), ("#DA8838", "#A05E30"), ("#C87432", "#8A4A2E"), ("#A85A2E", "#6A342E"))[n]
        towers = towers + "".join(ant_tower(360 + way * d * (1.1 + n * .1), 560 + n * 66, s * 1.35, color, dark) for way in (-1, 1))
    mid = water(560, "#F0C070", "#C8803E", "#7A4238", "#3A1E36", crest="#FFF3C8") + shape("M330,560H390L900,1290H-180Z", down(560, 1100, "#FFF0C0", "#F2B860", "#A8602E", "#4A2438")) + towers
    near = ""
    for row in range(8):
        s, y = .18 * 1.33 ** row, 590 + 62 * (1.3 ** row - 1) / 1.05
        if y > 1030:
            break
        near += "".join(small("duty-ant", 360 + k * 132 * s, y, s, eyes="shut", pose={"leg-near": 24, "leg-far": -20}) for k in ((-2, -1, 0, 1, 2) if row > 3 else (-3, -2, -1, 0, 1, 2, 3)))
    near += halo(360, 560, 150, "#FFFFFF", .8)
    tiptoe = {"arm-near": 40, "arm-far": -40}
    near += figure("enkwo", 76, 1046, .78, -5, eyes="open", pose=tiptoe, shadow=False) + figure("vedov", 652, 1046, .6, 5, shadow=False, pose={"ear-near": -40, "ear-far": 40})
    return back, mid, near


@slide("40-1", "Manyang in slippers; her city dances out of step")
def _():
    back = sky("#F5608A", "#FF9A6A", "#FFD880", horizon=760) + rays(360, 560, 26, "#FFFFFF", .2) + halo(360, 560, 420, "#FFFBE0", .85) + sun(120, 170, 74)
    lean = ((60, 760, 1.25, -9, "#F0A848"), (190, 740, .9, 10, "#F7C060"), (560, 742, .94, -11, "#F7C060"), (676, 764, 1.3, 8, "#F0A848"), (330, 730, .7, 6, "#FBD080"), (430, 732, .64, -8, "#FBD080"))
    back += "".join(put(ant_tower(0, 0, 1, c, "#C8683E") + line("M-20,-150Q-12,-164 -4,-150M12,-150Q20,-164 28,-150M-10,-118Q4,-100 18,-118", "#7A2E3E", 7), x, y, s, t) for x, y, s, t, c in lean)
    mid = ground(800, "#FFC070", "#E07050", "#6A2A5A", edge="#FFF3C8")
    chance = random.Random(40)
    mid += "".join(small("duty-ant", x, y, s, t, flip=f, eyes="open", hide=("cap", "cap-fall"), pose={"leg-near": a, "leg-far": -a, "arm-near": -a * 2}) for x, y, s, t, f, a in ((60, 850, .62, -16, True, 30), (150, 820, .5, 12, False, 10), (610, 826, .52, 18, True, 34), (690, 860, .66, -12, False, 20), (110, 960, .84, 14, False, 36), (640, 970, .86, -16, True, 30)))
    near = halo(360, 800, 300, "#FFF6DE", .5)
    hands = lambda *ways: "".join(limb(d, "#E88A2E", 19) + f'<circle cx="{d.split()[-1].split(",")[0]}" cy="{d.split()[-1].split(",")[1]}" r="14" fill="{BLACK}" stroke="{INK}" stroke-width="6"/>' for d in ways)
    near += hands("M420,800Q520,770 540,650", "M420,820Q540,830 580,740", "M304,800Q206,770 180,650")
    near += figure("manyang", 366, 1020, .98, eyes="open", hide=("arm-near", "arm-far", "cap", "cap-fall"), outline=.95)
    cup = inked("M-34,-20H34L26,22Q0,32 -26,22Z", "#FFF4DC", 6, line("M-36,-2L-24,-12L-12,-2L0,-12L12,-2L24,-12L36,-2", "#F5405F", 5), 8, 5) + line("M-10,-32Q-18,-44 -8,-56M10,-32Q2,-44 12,-56", "#FFFFFF", 5)
    near += hands("M310,830Q230,850 210,800", "M318,860Q300,900 372,884", "M412,860Q440,900 388,892") + put(cup, 196, 772)
    near += "".join(clock(x, y, s, t) for x, y, s, t in ((80, 400, 1.3, -30), (236, 300, 1.0, 20), (520, 280, 1.2, 34), (650, 420, 1.4, -18), (390, 190, .9, -40), (600, 130, .8, 12)))
    near += "".join(shape("M-14,-9H14V9H-14Z", c, 1, transform=f"translate({chance.uniform(0, 720):.0f},{chance.uniform(-300, 700):.0f}) rotate({chance.uniform(0, 180):.0f})") for c in ("#FFF4DC", "#FFE36B", "#8FDCFF", "#FFF4DC", "#B9F27A", "#FFFFFF") * 7)
    return back, mid, near


@slide("40-2", "The fifth note strikes noon")
def _():
    back = sky("#1F8AC8", "#5CC8E8", "#C8F4EC", horizon=1000) + rays(380, 380, 24, "#FFFFFF", .2) + cloud(100, 620, 1.1, .9) + cloud(640, 740, 1.0, .9) + cloud(620, 90, .8, .8)
    tower = shape("M90,1300C150,900 190,700 210,560H510C530,700 590,900 660,1300Z", down(560, 1200, "#F7B860", "#C8743E", "#7A3A4E")) + shape("M400,560H510C530,700 590,900 660,1300H440Z", "#7A2E4E", .25)
    tower += "".join(shape(f"M{x - 24},{y}V{y - 40}Q{x},{y - 76} {x + 24},{y - 40}V{y}Z", "#4A2438") for x, y in ((270, 930), (440, 930), (250, 1060), (350, 1046), (460, 1060)))
    mid = put(tower, 0, 0, 1, 0)
    face = inked(round_path(0, 0, 214), "#E88A2E", 9, line(zigzag(0, 0, 206, 182, 30), "#FFF3C8", 7), 38, 18) + inked(round_path(0, 0, 170), "#FFF6DE", 8, "".join(line(f"M{150 * math.cos(a):.0f},{150 * math.sin(a):.0f}L{132 * math.cos(a):.0f},{132 * math.sin(a):.0f}", "#7A4A9E", 10) for a in (n * math.pi / 6 for n in range(12))), 26, 1)
    face += "".join(f'<ellipse cx="{x}" cy="16" rx="22" ry="28" fill="#FFF" stroke="{INK}" stroke-width="7"/><circle cx="{x}" cy="20" r="13" fill="{INK}"/><circle cx="{x - 5}" cy="12" r="5" fill="#FFF"/>' for x in (-62, 62)) + shape("M-34,66H34Q28,112 0,112Q-28,112 -34,66Z", "#6B1230", 1, stroke=INK, stroke_width=7) + "".join(f'<ellipse cx="{x}" cy="64" rx="24" ry="14" fill="#F5405F" fill-opacity=".4"/>' for x in (-104, 104))
    face += line("M0,0V-120", INK, 24) + line("M0,0V-120", "#F5405F", 13) + line("M0,0V-84", INK, 30) + line("M0,0V-84", "#F5405F", 18) + f'<circle r="15" fill="#FFCF3D" stroke="{INK}" stroke-width="7"/>'
    mid += put(face, 360, 360, 1, 4)
    near = song_leaf(352, 752, .94, -5, 5, "#9AD65A", "#4FA04A") + line("M120,690Q150,590 210,540M600,700Q570,590 520,540", "#7A4A2E", 9)
    near += "".join(small("duty-ant", x, y, s, t, flip=f, eyes="open", hide=("cap", "cap-fall", "leg-far", "leg-near")) for x, y, s, t, f in ((268, 946, .5, -6, True), (446, 946, .5, 8, False), (352, 1062, .54, 0, False)))
    near += notes((120, 250, 1.5, -14), (620, 230, 1.6, 12), (80, 430, 1.0, 10), (664, 440, 1.1, -10)) + line("M130,300Q100,370 130,440M590,300Q620,370 590,440", "#FFFFFF", 11, .8)
    return back, mid, near


@slide("47-1", "Lumberjacks in socks, and a stump with a tablecloth")
def _():
    back = sky("#E8B45A", "#F7D488", "#FFF0C0", horizon=760) + halo(360, 420, 430, "#FFFBE0", .8)
    trunk = lambda x, w, c: shape(f"M{x - w},860C{x - w * .7:.0f},500 {x - w * .8:.0f},0 {x - w * .7:.0f},-420H{x + w * .7:.0f}C{x + w * .8:.0f},0 {x + w * .7:.0f},500 {x + w},860Z", c) + line(f"M{x - w * .46:.0f},430Q{x - w * .26:.0f},{430 + w * .3:.0f} {x - w * .06:.0f},430M{x + w * .1:.0f},430Q{x + w * .3:.0f},{430 + w * .3:.0f} {x + w * .5:.0f},430", "#8A5A3A", max(4, w * .1))
    back += "".join(trunk(x, w, "#F0C878") for x, w in ((180, 34), (330, 28), (460, 32), (570, 26))) + veil(100, 900, "#FFF0C0/.1", "#FFF0C0/.5") + trunk(40, 74, "#D99A54") + trunk(670, 84, "#D99A54") + snores(110, 330, 1.0) + snores(640, 300, 1.0)
    mid = ground(810, "#C8C058", "#8A8A3E", "#4A4A34", edge="#FFF6C8")
    cloth = "M214,800Q360,760 506,800L530,880L506,866L484,890L460,870L436,896L410,874L384,900L360,876L334,900L310,874L284,896L262,870L236,890L214,866L190,880Z"
    check = "".join(shape(f"M{x},740h22v170h-22Z", "#F5405F", .8) for x in range(194, 540, 46)) + line("M190,806H530M190,846H530", "#FFF4DC", 10, .7)
    table = shape("M236,1000L256,850H464L486,1000Q360,1030 236,1000Z", "#9A6238") + line("M300,880V1006M420,880V1006M360,880V1010", "#7A4A2E", 6)
    pot = inked("M-56,0C-70,-30 -60,-70 0,-74C60,-70 70,-30 56,0Z", "#8C5AD6", 7, line("M-70,-26L-52,-42L-34,-26L-16,-42L2,-26L20,-42L38,-26L56,-42L74,-26", "#FFF4DC", 5), 14, 8) + line("M56,-44Q92,-50 96,-72", INK, 22) + line("M56,-44Q92,-50 96,-72", "#8C5AD6", 10) + inked("M-26,-74Q0,-96 26,-74Z", "#B79DFF", 6, "", 5, 3) + line("M-22,-34Q-13,-24 -4,-34M8,-34Q17,-24 26,-34", INK, 5)
    cups = "".join(put(inked("M-18,-22H18L14,2Q0,8 -14,2Z", c, 5, "", 5, 3), x, y, 1) for x, y, c in ((246, 816, "#3CCBBB"), (462, 816, "#F5B23E"), (300, 848, "#FF8A6B")))
    near = ""
    # Their saw is wrapped in cloth, so that it won't sing.
    near += inked("M110,672H610V698" + "".join(f"l-11,{(15, -15)[k % 2]}" for k in range(44)) + "Z", "#C9C0E0", 6, "", 9, 5) + "".join(inked(f"M{x},660h54l4,64h-62Z", "#FFF4DC", 6, line(f"M{x - 2},692h60", "#F5405F", 7), 8, 5) + inked(f"M{x + 27},660q-26,-30 -34,-8q0,12 34,8q34,4 34,-8q-8,-22 -34,8Z", "#F5405F", 5, "", 5, 3) for x in (333,))
    for n, (x, c) in enumerate(((232, "#D94A3E"), (488, "#3F8AC8"))):
        near += villager(x, 850, 1.12, c, "#FFE7B8", n + 1, "awake", "up", hair="wrap" if n else "none", cap="" if n else "green", flip=n == 1, turn=(-3, 3)[n])
    near += '<ellipse cx="360" cy="1006" rx="150" ry="18" fill="#12072E" fill-opacity=".3"/>' + table + inked(cloth, "#FFF4DC", 7, check, 14, 8) + cups + put(pot, 366, 816, .96)
    for n, (x, y, s, c, f) in enumerate(((92, 1034, 1.24, "#5CA85A", False), (630, 1036, 1.24, "#9B5DE5", True))):
        near += villager(x, y, s, c, "#FFE7B8", n, "awake", "wide", hair=("puffs", "bun")[n], flip=f, turn=(-7, 7)[n])
    return back, mid, near


@slide("51-1", "Ngarba looks at a mountain")
def _():
    back = sky("#6AA8E0", "#B4DCF4", "#F0FAFF", horizon=760) + halo(500, 330, 400, "#FFFFFF", .8) + cloud(60, 110, .8, .8)
    mountain = "M170,900L330,560L380,600L540,210L640,400L690,370L850,700V900Z"
    back += shape(mountain, down(210, 900, "#8AB8E8", "#5A8AC8", "#3F68A8")) + shape("M540,210L640,400L690,370L850,700V900H610L580,640L620,520Z", "#2A4A8E", .3) + shape("M540,210L462,396L500,376L530,412L562,370L596,404L640,400Z", "#FFFFFF")
    back += line("M478,520Q502,548 526,520M566,520Q590,548 614,520", "#1F3A78", 11) + f'<ellipse cx="548" cy="584" rx="15" ry="18" fill="#1F3A78"/>' + nightcap(536, 236, 1.5, 2, "violet", ink=False) + snores(650, 130, 1.3)
    mid = hill([(-120, 860), (160, 800), (440, 860), (680, 820), (840, 850)], "#FFFFFF", "#A8C8EC", "#FFFFFF") + "".join(pine(x, y, s, "#3F68A8", "#6A94CC", "#FFFFFF") for x, y, s in ((460, 880, .5), (520, 890, .6), (680, 880, .7)))
    flake = line("".join(f"M0,0L{15 * math.cos(a):.1f},{15 * math.sin(a):.1f}" for a in (n * math.pi / 3 for n in range(6))), "#FFFFFF", 4.5)
    near = figure("ngarba", 196, 1420, 2.5, 3, eyes="open", outline=.62, hide=("arm-far", "arm-near"), shadow=False, over={"head": put(f'<circle r="17" fill="#BFE4FF" fill-opacity=".8"/>' + flake, 27, -211, .62)}) + fall(110, -400, 1100, 51, "#FFFFFF", (2, 8))
    near += figure("enkwo", 520, 1030, .64, eyes="open", pose={"head": -12}) + figure("vedov", 620, 1032, .46, pose={"ear-near": -30, "ear-far": 30})
    return back, mid, near


@slide("52-1", "A full train of sleepers, its doors open")
def _():
    back = f'<rect x="{LEFT}" y="{TOP}" width="{WIDTH}" height="{HEIGHT}" fill="{down(-300, 900, "#5A2E3A", "#A85A38", "#D98A40")}"/>' + line("".join(f"M-130,{y}H850" for y in range(-390, 160, 44)) + "".join(f"M{x},{-390 + k * 44}v44" for k in range(13) for x in range(-120 + (k % 2) * 44, 850, 88)), "#7A3A34", 4, .6)
    back += "".join(halo(x, 70, 190, "#FFF0B0", .9) + shape(f"M{x - 50},50H{x + 50}L{x + 34},84H{x - 34}Z", "#FFF3C8") for x in (120, 600))
    train = inked("M-140,200Q-140,170 -110,170H830Q860,170 860,200V900H-140Z", "#2FA0A0", 9, shape("M-140,700H860V760H-140Z", "#FFCF3D") + line("".join(f"M{x},756l20,-52l20,52" for x in range(-140, 860, 40)), "#1A6A70", 6) + shape("M-140,800H860V910H-140Z", "#1A6A70"), 20, 12)
    mid = train + "".join(shape(f"M{x},290h120q14,0 14,14v250q0,14 -14,14h-120q-14,0 -14,-14v-250q0,-14 14,-14Z", "#FFE9A8", 1, stroke=INK, stroke_width=8) for x in (-90, 600))
    cut = define("c", '<clipPath id="ID"><path d="M76,250H572V862H76Z"/></clipPath>')
    inside = f'<rect x="70" y="240" width="510" height="640" fill="{down(240, 870, "#FFF0B8", "#F0B868", "#A8603E")}"/>' + line("M70,300H580", "#8E86B5", 10) + "".join(line(f"M{x},300V352", "#5A4A8E", 7) + f'<circle cx="{x}" cy="370" r="17" fill="none" stroke="#F5405F" stroke-width="8"/>' for x in (140, 230, 324, 418, 512))
    crowd = (("chorister", 150, 760, .96), ("sandman", 290, 744, .9), ("foreman", 450, 770, .9), ("traka-egg", 560, 770, .9), ("duty-ant", 110, 850, 1.05), ("last-in-line", 236, 858, .9), ("gawker", 360, 860, .92), ("duty-ant", 470, 852, 1.05), ("kettle", 566, 860, .84))
    inside += "".join(small(name, x, y, s, eyes="shut") for name, x, y, s in crowd)
    mid += f'<g clip-path="url(#{cut})">{inside}</g>' + f'<path d="M76,250H572V862H76Z" fill="none" stroke="{INK}" stroke-width="10"/>' + "".join(inked(f"M{x},250h34v612h-34Z", "#5CC8C0", 7, "", 9, 5) for x in (46, 568)) + snores(330, 470, .9) + snores(500, 420, .8) + snores(170, 450, .8)
    near = shape("M-130,880H850V1290H-130Z", down(880, 1100, "#F2C888", "#B8744A", "#5A2E3E")) + line("M-130,884H850", INK, 8) + line("".join(f"M{x},930l22,-26l22,26" for x in range(-130, 850, 44)), "#FFF6C8", 9)
    near += figure("enkwo", 190, 1034, .78, eyes="open", hide=("drum",), pose={"head": -10, "arm-far": 30}) + figure("ewineh", 560, 1036, .74, 0, True, eyes="open", pose={"head": -6}) + figure("vedov", 360, 1036, .56, pose={"head": -12})
    return back, mid, near
