"""Down to the forge, and out again: slideshows 31 to 34, and 48."""
from slides.isao import *


def lantern(x, y, scale=1):
    return halo(x, y, 230 * scale, "#FFD27A", .95) + put(line("M-14,-40Q0,-62 14,-40", INK, 9) + inked("M-24,-38H24L32,26H-32Z", "#FFE9A0", 6, "", 9, 1) + inked("M-30,-44H30V-32H-30Z", "#C9763A", 5, "", 5, 3) + inked("M-36,24H36V36H-36Z", "#C9763A", 5, "", 5, 3) + line("M-14,-8Q-7,0 0,-8M4,-8Q11,0 18,-8", "#B5683E", 4.5), x, y, scale)


@slide("31-1", "Ewineh counts stairs into the dark")
def _():
    back = f'<rect x="{LEFT}" y="{TOP}" width="{WIDTH}" height="{HEIGHT}" fill="#070A26"/>' + halo(390, 470, 500, "#1F3A8E", .8)
    steps, cx, cy = [], 390, 470
    for n in range(70):
        a, r = 2.3 - n * .3, 640 * .952 ** n
        b, inner = a - .27, r * .66
        light = max(0, 1 - n / 34)
        color = "#" + "".join(f"{int(dark + (bright - dark) * light):02X}" for dark, bright in zip((16, 18, 60), (120, 128, 206)))
        corner = lambda angle, radius: f"{cx + radius * math.cos(angle):.0f},{cy + radius * .86 * math.sin(angle) + radius * .34:.0f}"
        steps.append(shape(f"M{corner(a, r)}L{corner(b, r)}L{corner(b, inner)}L{corner(a, inner)}Z", color) + line(f"M{corner(a, r)}L{corner(a, inner)}", "#A8B8FF", max(1, 6 * light), .2 + .6 * light))
    mid = "".join(reversed(steps)) + halo(390, 480, 130, "#000010", .9)
    mid += "".join(line(f"M{x - w},{y}Q{x - w / 2},{y + w * .6:.0f} {x},{y}M{x + w * .5},{y}Q{x + w},{y + w * .6:.0f} {x + w * 1.5},{y}", "#8AE0FF", w * .24, .8) for x, y, w in ((380, 470, 18), (90, 130, 24), (600, 210, 28), (560, 60, 18)))
    near = "".join(mushroom(x, y, s, c, d, t) for x, y, s, c, d, t in ((690, 700, 1.0, "#5FD8E0", "#2A6AA8", -12), (640, 780, .6, "#B78AF2", "#6A4AB8", 8), (30, 420, .8, "#B78AF2", "#6A4AB8", 14)))
    near += figure("ewineh", 196, 1030, 1.2, eyes="shut open", hide=("arm-far",), pose={"head": -10}, lean=-6) + limb("M232,820Q290,790 330,800", "#1F5FBF", 24) + limb("M300,806L560,760", "#C97B3A", 9) + f'<circle cx="334" cy="800" r="16" fill="#6B3A28" stroke="{INK}" stroke-width="6"/>' + line("M556,762V800", INK, 6) + lantern(556, 846, 1.1)
    near += figure("vedov", 400, 1036, .62, pose={"head": -8, "ear-near": -30, "ear-far": 30})
    return back, mid, near


@slide("32-1", "Plugs fall off a belt; on the wall, the shadow of a hammer")
def _():
    back = sky("#7A1E2E", "#D9503A", "#FF9A4A", "#FFC870", horizon=900) + halo(300, 430, 520, "#FFE08A", .7) + line("".join(f"M-130,{y}H850" for y in range(-380, 900, 84)) + "".join(f"M{x + (k % 2) * 70},{-380 + k * 84}v84" for k in range(15) for x in range(-130, 850, 140)), "#A83A2E", 5, .35)
    back += silhouette(figure("ney-ogum", 392, 800, 1.08, eyes="shut", shadow=False, pose={"arm-near": 14}), "#5A1430", .62)
    belt = inked("M270,548L850,430V486L284,606Q256,606 256,576Q256,554 270,548Z", "#4A3A7E", 7, line("M280,580L850,462", "#8E86C8", 6, 1, "2 26"), 13, 7)
    wheels = "".join(inked(round_path(x, y, 24), "#8E86B5", 6, "", 8, 5) + f'<circle cx="{x}" cy="{y}" r="7" fill="{INK}"/>' for x, y in ((288, 576), (470, 540), (650, 503), (810, 470)))
    plug = lambda x, y, t, s=1: put(inked("M-16,-22L16,-22L22,22Q0,30 -22,22Z", "#E8C08A", 5.5, line("M-18,-6H18", "#B5804A", 5), 8, 5), x, y, s, t)
    mid = belt + wheels + "".join(plug(x, y, 0, .9) for x, y in ((360, 528), (440, 512), (524, 494), (606, 478), (690, 460)))
    mid += "".join(plug(x, y, t, 1.1) for x, y, t in ((226, 620, 30), (200, 716, 100), (232, 800, 160), (190, 880, 220))) + ground(930, "#C8503A", "#7A2440", "#2E1240", edge="#FFC070", rise=16)
    near = "".join(plug(x, y, t, 1.2) for x, y, t in ((100, 972, 80), (150, 992, 20), (210, 976, 100), (262, 996, 60), (180, 950, 130), (110, 940, 10), (232, 944, 40)))
    stride = {"leg-near": 28, "leg-far": -24}
    near += figure("enkwo", 372, 1030, .9, eyes="open", pose={**stride, "arm-near": 30, "arm-far": -30, "head": -6}) + figure("ewineh", 520, 1032, .84, eyes="open", pose={"leg-near": 20, "leg-far": -18}, lean=4) + figure("ngarba", 660, 1032, .8, eyes="open", pose={"leg-near": 20, "leg-far": -18})
    near += line("M30,330Q-6,390 30,450M-6,300Q-60,390 -6,480M84,356Q62,390 84,424", "#FFE9A0", 10, .9)
    return back, mid, near


@slide("33-1", "Ney Ogum pulls a plug out of his ear, and hears his hammer")
def _():
    back = sky("#5A1030", "#B83A30", "#FF8A3A", "#FFD070", horizon=1000) + rays(360, 480, 26, "#FFE9A0", .22) + halo(360, 470, 520, "#FFE08A", .9)
    skin = "#7A4030"
    ear = inked("M80,-432C104,-444 130,-428 128,-402C126,-378 104,-366 82,-376Z", skin, 6, line("M92,-418Q112,-414 108,-392", "#4A2418", 6), 9, 6)
    mid = limb("M520,1010C700,1040 744,840 676,700", skin, 84) + figure("ney-ogum", 316, 1480, 2.24, eyes="open shut", outline=.6, hide=("arm-far", "cap", "cap-fall"), shadow=False, over={"head": ear + inked("M-70,-452C-60,-496 -30,-512 0,-512C34,-512 62,-494 70,-452Q0,-476 -70,-452Z", "#F2672E", 6, "", 10, 6)})
    plug = inked("M-34,-44L34,-52L46,40Q0,58 -40,44Z", "#E8C08A", 8, line("M-38,-12L38,-18M-38,16L42,10", "#B5804A", 7), 15, 8)
    near = put(plug, 664, 574, 1.06, 16) + inked(round_path(668, 668, 58), skin, 8, line("M640,640V684M668,630V684M696,640V684", "#4A2418", 7), 24, 13)
    near += "".join(line(d, "#FFFBE0", 11) for d in ("M604,520L580,494", "M664,480V444", "M626,494L612,462")) + "".join(art("effects/note-gold", x, y, s, t) for x, y, s, t in ((612, 330, 1.5, 10), (680, 240, 1.2, -8), (560, 200, .9, 8)))
    near += figure("enkwo", 110, 1036, .62, eyes="open", pose={"head": -18}) + figure("vedov", 220, 1040, .44, pose={"head": -14})
    return back, mid, near


@slide("33-2", "Three notes, and the smiths dance")
def _():
    back = sky("#2A0C34", "#7A1E3E", "#E0603A", horizon=900) + halo(360, 720, 480, "#FFB04A", .95) + "".join(shape(f"M{x},-420h46v1400h-46Z", "#1E0A2E", .55) for x in (-80, 120, 560, 760)) + shape("M-130,150H850V196H-130Z", "#1E0A2E", .7)
    chain = lambda x, low: "".join(f'<ellipse cx="{x}" cy="{y}" rx="{9 if k % 2 else 5}" ry="15" fill="none" stroke="#A89AD0" stroke-width="6"/>' for k, y in enumerate(range(-390, low, 24)))
    mid = chain(130, 330) + chain(600, 270) + song_leaf(360, 372, .96, -4, 3, "#8ACB5A", "#4F9A4A") + ground(880, "#B8442E", "#5A1A3E", "#1E0A2E", edge="#FFC060", rise=20)
    mid += halo(360, 880, 300, "#FFE08A", .9, 80) + inked("M250,800H470Q482,800 480,812Q474,832 424,834L408,852Q404,862 424,868V892H296V868Q316,862 312,852L296,834Q248,828 238,806Z", "#5E568E", 7, line("M256,814H470", "#A9A0D0", 6), 14, 8)
    near = ""
    dancers = (("kettle", 130, 850, .8, -16, False), ("foreman", 596, 850, .66, 12, False), ("stamper", 92, 1020, .92, 14, True), ("kettle", 642, 1010, 1.0, 18, True), ("foreman", 250, 1010, .78, -12, True))
    for name, x, y, s, t, f in dancers:
        near += f'<ellipse cx="{x}" cy="{y + 26}" rx="{66 * s:.0f}" ry="11" fill="#12072E" fill-opacity=".4"/>' + figure(name, x, y, s, t, f, eyes="open", hide=("cap", "cap-fall"))
    near += villager(470, 1016, 1.1, "#9A3E5E", "#FFC890", 1, "sing", "up", hair="wrap", turn=8, hold=inked("M-28,-92H28L34,-20Q0,-10 -34,-20Z", "#B5703A", 5, line("M-40,-40L-24,-54L-8,-40L8,-54L24,-40L40,-54", "#FFE0A0", 5), 8, 4))
    near += figure("enkwo", 362, 812, .72, eyes="shut", pose={"leg-near": 40, "arm-near": 60, "arm-far": -60, "head": -12}, shadow=False)
    near += "".join(art("effects/spark", x, y, s) for x, y, s in ((200, 600, .6), (300, 560, .4), (470, 590, .6), (540, 640, .4), (420, 520, .3), (250, 690, .4))) + notes((180, 690, .9, -12), (540, 700, .9, 12), (330, 540, .7, 6))
    return back, mid, near


@slide("34-1", "Ash falls like snow, and a baker holds out a grey loaf")
def _():
    back = sky("#C8C0CE", "#E4DAD6", "#FFF3E0", horizon=620) + halo(540, 330, 330, "#FFFFFF", .9) + sun(540, 330, 76, "waking", "yellow")
    back += hill([(-120, 600), (120, 520), (330, 600), (560, 540), (840, 600)], "#C0B4C4", "#9A8CA8", "#FFFFFF") + "".join(shape(f"M{x - 20},{y}L{x - 13},{y - h}H{x + 13}L{x + 20},{y}Z", "#8A7A9A") + put(shape("M-14,0C-40,-20 -30,-60 0,-56C0,-90 50,-90 50,-56C80,-60 84,-16 56,-6Q20,8 -14,0Z", "#FFFFFF", .75), x, y - h - 6, 1.1) for x, y, h in ((170, 590, 120), (236, 596, 90), (640, 590, 110)))
    mouth = "M-130,980V520C-60,440 90,430 170,520C230,600 240,780 236,980Z"
    mid = hill([(-120, 760), (200, 730), (500, 760), (840, 720)], "#F4EAE0", "#C8B8C0", "#FFFFFF") + shape(mouth, down(430, 980, "#8A7A94", "#5A4A72")) + shape("M-130,980V590C-60,530 60,520 120,600C166,670 172,820 168,980Z", "#2A1A40") + line("M-130,556C-40,500 70,496 140,566", "#FFFFFF", 16)
    near = shape("M-130,900C120,862 560,862 850,900V1290H-130Z", down(870, 1100, "#FFFBF4", "#D8C8D0", "#8A7A9E")) + line("M-130,900C120,862 560,862 850,900", "#FFFFFF", 7)
    ash = lambda x, y, w: shape(f"M{-w},0C{-w},{-w * .5:.0f} {-w * .4:.0f},{-w * .7:.0f} 0,{-w * .66:.0f}C{w * .5:.0f},{-w * .8:.0f} {w},{-w * .4:.0f} {w},0Q0,{w * .24:.0f} {-w},0Z", "#F4EEF0", 1, stroke=INK, stroke_width=5, transform=f"translate({x},{y})")
    near += figure("enkwo", 150, 1024, 1.0, eyes="open shut", hide=("drum",), pose={"head": 4, "arm-near": 20}, over={"head": ash(10, -262, 44)}) + figure("ewineh", 286, 1028, .9, eyes="shut open", over={"head": ash(4, -300, 50)}, hide=("arm-far",))
    apron = inked("M-28,-96H28L36,-22Q0,-10 -36,-22Z", "#FFF4DC", 5, line("M-40,-40L-24,-54L-8,-40L8,-54L24,-40L40,-54", "#8A7A9E", 5), 8, 4)
    loaf = put(inked("M-46,0C-52,-30 -26,-40 0,-40C26,-40 52,-30 46,0Q0,10 -46,0Z", "#A89CB0", 5.5, line("M-24,-30L-14,-10M-2,-34L6,-12M20,-32L26,-12", "#E4DCE8", 6), 12, 7), -86, -74, 1)
    near += villager(546, 1026, 1.74, "#5A8AB8", "#C8E0F4", 2, "awake", "wide", hair="wrap", hold=apron + loaf, flip=False) + line("M392,800Q376,770 392,746T392,700M430,806Q414,776 430,752T430,712", "#FFFFFF", 8, .9)
    near += fall(150, -400, 1000, 34, "#FFFFFF", (2, 8)) + fall(60, -400, 1000, 35, "#A89CB8", (2, 5), .7)
    return back, mid, near


@slide("48-1", "The echo says hush, and nobody had spoken")
def _():
    back = f'<rect x="{LEFT}" y="{TOP}" width="{WIDTH}" height="{HEIGHT}" fill="{down(-200, 1000, "#0A1A3E", "#123A5E", "#1F6A7A")}"/>' + halo(360, 430, 470, "#3FA8B8", .55)
    back += "".join(shape(f"M{x - w},-420L{x},{y}L{x + w},-420Z", "#081230", .9) for x, y, w in ((-40, 160, 90), (80, 40, 60), (250, 90, 50), (470, 60, 56), (600, 10, 50), (740, 190, 96)))
    bubble = "M360,220C540,214 640,290 636,400C632,500 540,566 410,570L352,650L330,570C180,566 88,500 86,396C86,290 190,226 360,220Z"
    mid = "".join(mushroom(x, y, s, c, d, t) for x, y, s, c, d, t in ((40, 800, 1.9, "#5FD8E0", "#2A6AA8", -4), (690, 790, 2.1, "#B78AF2", "#6A4AB8", 4), (200, 780, .9, "#F2A0D0", "#A85AA8", 0), (540, 784, 1.0, "#7AE0A8", "#2A8A7E", 0)))
    mid += halo(360, 400, 360, "#FFFFFF", .35) + shape(bubble, "#FFF6EC", .95, stroke=INK, stroke_width=10, stroke_linejoin="round") + line("M170,330Q230,262 340,256", "#FFFFFF", 12)
    near = ground(850, "#2A7A86", "#123A5E", "#081230", edge="#8AF0E8", rise=26)
    near += figure("enkwo", 180, 1024, 1.0, eyes="open", pose={"head": -14}) + figure("ewineh", 410, 1024, .94, eyes="open", pose={"head": -12}) + figure("ngarba", 596, 1026, .9, 0, True, eyes="open", pose={"head": -4}) + figure("vedov", 294, 1030, .5, pose={"head": -16, "ear-near": -36, "ear-far": 36})
    return back, mid, near
