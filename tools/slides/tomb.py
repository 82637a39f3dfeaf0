"""The Tomb, its keeper, and the sea behind the Door: slideshows 19 to 21."""
from slides.kit import *


def round_door(x, y, r):
    """The Door of the Tomb: wood, iron, and a ring."""
    planks = line("".join(f"M{x - r},{y + n * r}H{x + r}" for n in (-.5, 0, .5)) + f"M{x - r * .3:.0f},{y - r}V{y + r}M{x + r * .36:.0f},{y - r}V{y + r}", "#8A5A24", r * .03)
    iron = "".join(inked(f"M{x - r},{y + n * r - r * .06:.0f}H{x + r * .5:.0f}Q{x + r * .62:.0f},{y + n * r:.0f} {x + r * .5:.0f},{y + n * r + r * .06:.0f}H{x - r}Z", "#4A3A7E", 5, "", 6, 3) for n in (-.55, .55))
    rim = f'<circle cx="{x}" cy="{y}" r="{r * 1.2:.0f}" fill="#5E45A8"/><circle cx="{x}" cy="{y}" r="{r * 1.2:.0f}" fill="none" stroke="#8A70D8" stroke-width="{r * .03:.0f}"/>' + line(zigzag(x, y, r * 1.17, r * 1.05, 36), "#B79DFF", r * .02, .8)
    return rim + inked(round_path(x, y, r), "#D9A441", 8, planks + iron, r * .16, r * .06) + f'<circle cx="{x + r * .66:.0f}" cy="{y}" r="{r * .1:.0f}" fill="none" stroke="{INK}" stroke-width="{r * .07:.0f}"/><circle cx="{x + r * .66:.0f}" cy="{y}" r="{r * .1:.0f}" fill="none" stroke="#8A80B8" stroke-width="{r * .035:.0f}"/>'


def torch(x, y, scale=1):
    flame = "M-22,0C-34,-30 -8,-44 -4,-84C24,-60 40,-30 22,0Q0,14 -22,0Z"
    return halo(x, y - 130 * scale, 170 * scale, "#FFB03A", .8) + put(shape("M-9,10L-6,-90H6L9,10Z", "#3A2374") + shape("M-26,-96H26L18,-70H-18Z", "#5E45A8") + put(shape(flame, "#FF7F32") + put(shape(flame, "#FFE36B"), 0, 0, .55), 0, -98), x, y, scale)


def stairs(x, top, foot, narrow, wide, steps, light="#E8DCFF", dark="#8A74C8"):
    found, y = [], top
    for n in range(steps):
        share, after = n / steps, (n + 1) / steps
        high = (foot - top) * (after ** 1.5 - share ** 1.5)
        half = narrow + (wide - narrow) * after ** 1.5
        found.append(shape(f"M{x - half:.0f},{y:.0f}H{x + half:.0f}V{y + high * .42:.0f}H{x - half:.0f}Z", light) + shape(f"M{x - half:.0f},{y + high * .42:.0f}H{x + half:.0f}V{y + high + 1:.0f}H{x - half:.0f}Z", dark))
        y += high
    return "".join(found)


def statue(x, y, scale, flip=False):
    return put(art("map/statue"), x, y, scale, 0, flip)


@slide("19-1", "The lullaby comes from beyond the Tomb")
def _():
    back = sky("#3A2A96", "#7A58C8", "#B48AE0", "#F0B8DC", "#FFDCD0", horizon=560) + stars(40, 300, 19) + halo(236, 400, 380, "#FFE9F6", .8) + cloud(110, 140, 1, .8) + cloud(620, 100, .8, .7)
    back += sun(236, 390, 126, "asleep", "violet") + hill([(-120, 560), (100, 500), (300, 540), (560, 480), (840, 540)], "#A88AD8", "#7A5AB8", "#F6DCF6")
    mid = ribbon([(560, 330), (640, 350), (700, 400), (660, 450), (600, 480), (560, 540)], 3, 12) + art("map/tomb", 456, 590, 1.15) + hill([(-120, 640), (140, 600), (420, 600), (600, 604), (840, 630)], "#9A7AD0", "#5A3CA0", "#E8D0F8")
    mid += "".join(statue(x, y, s, f) for x, y, s, f in ((240, 680, 1.1, False), (640, 680, 1.1, True), (130, 750, 1.6, False), (700, 760, 1.6, True)))
    path = "M440,596C420,640 560,660 500,720C430,790 240,790 300,900L420,1280H860V980C700,900 560,880 640,780C690,700 520,650 500,596Z"
    mid += shape(path, down(596, 1100, "#F4E4FF", "#C0A0E8", "#7A58B8"), .75) + veil(620, 1050, "#2A1470/0", "#2A1470/.4")
    near = ribbon([(600, 480), (562, 536), (590, 600), (520, 640), (400, 654), (320, 690), (360, 738), (500, 760), (610, 806), (560, 868), (380, 880), (180, 890), (60, 950), (-140, 960)], 12, 54)
    near += notes((660, 540, .7, -10), (450, 610, .8, 12), (250, 690, 1.1, -12), (680, 740, 1.2, 10), color="violet")
    near += figure("enkwo", 316, 1020, .98, eyes="shut open", pose={"head": 12, "arm-near": -50, "arm-far": 50}) + figure("ewineh", 560, 1022, .92, 0, True, eyes="open", pose={"head": -4}) + figure("vedov", 438, 1030, .5, eyes="shut", pose={"head": -14, "ear-near": -34, "ear-far": 34})
    near += snores(476, 900, .6) + statue(40, 1130, 4.6)
    return back, mid, near


@slide("19-2", "And the Tomb has a keeper")
def _():
    back = sky("#120A3A", "#2E1C78", "#5A3AA8", "#8A62C8", horizon=620) + stars(70, 420, 21) + halo(360, 330, 430, "#B79DFF", .55)
    back += shape("M-130,640V-420H850V640Z", down(-100, 640, "#3A2488", "#7A52B8", "#C890C0")) + halo(360, 330, 440, "#FFD0A0", .95)
    back += f'<circle cx="360" cy="330" r="330" fill="none" stroke="#FFE3C0" stroke-opacity=".6" stroke-width="6"/>' + line(zigzag(360, 330, 322, 296, 44), "#FFE3C0", 5, .5)
    back += silhouette(figure("ngarba", 352, 600, 1.74, shadow=False), "#2A1258", .86) + line("M330,200Q348,222 366,200M404,200Q422,222 440,200", "#FFD86B", 9)
    mid = torch(84, 600, 1.5) + torch(636, 600, 1.5) + stairs(360, 580, 1120, 200, 520, 9) + veil(560, 1080, "#2A1470/.1", "#1B0F45/.55")
    mid += halo(360, 580, 230, "#FFE9A8", .5, 60) + figure("ngarba", 360, 608, .58, eyes="shut")
    near = silhouette(shape("M330,610L390,610L520,1010H200Z", "#1B0F45"), "#1B0F45", .34) + statue(52, 1064, 3.5) + statue(668, 1064, 3.5, True)
    near += figure("enkwo", 270, 1022, .74, eyes="open", pose={"head": -16, "arm-near": -40, "arm-far": 40}) + figure("ewineh", 430, 1022, .7, eyes="open", pose={"head": -12}) + figure("vedov", 350, 1030, .44, pose={"head": -12, "ear-near": -20, "ear-far": 20})
    return back, mid, near


@slide("20-1", "Ngarba stands before the Door with her eyes shut")
def _():
    back = sky("#120A3A", "#24145A", "#4A2A8E", horizon=900) + halo(360, 470, 560, "#8A62D8", .6) + "".join(shape(f"M{x},-400h70v1400h-70Z", "#FFFFFF", .03) for x in range(-100, 840, 140))
    back += round_door(360, 440, 322)
    mid = torch(46, 800, 1.9) + torch(676, 800, 1.9) + shape("M-130,850C100,820 600,820 850,850V1290H-130Z", down(820, 1100, "#7A5AC0", "#3F2788", "#1B0F45")) + line("M-130,850C100,820 600,820 850,850", "#D9C4FF", 5)
    mid += halo(360, 900, 330, "#FFC890", .5, 90) + figure("ngarba", 356, 940, 1.86, eyes="shut", outline=.7)
    near = "".join(art("effects/spark", x, y, s, opacity=.8) for x, y, s in ((180, 300, .5), (560, 250, .4), (610, 560, .5), (120, 540, .4)))
    near += silhouette(figure("enkwo", 92, 1120, .98, shadow=False, hide=("drum",), pose={"arm-far": 40}) + figure("ewineh", 640, 1120, .9, 0, True, shadow=False, hide=("arm-far",)), "#1B0F45")
    return back, mid, near


@slide("20-2", "She hums")
def _():
    back = sky("#1B0F45", "#35207C", "#6B3AA8", horizon=1000) + round_door(330, 500, 336) + veil(-200, 1000, "#1B0F54/.4", "#4A1E8A/.2") + halo(330, 560, 430, "#D9A8FF", .6) + "".join(put(art("fighters/wing"), x, y, s, t) for x, y, s, t in ((110, 210, .5, -14), (330, 96, .36, 12))) + snores(160, 84, .7) + snores(372, 30, .5)
    mid = figure("ngarba", 318, 1270, 2.9, eyes="shut", shadow=False, outline=.55, hide=("arm-far", "arm-near"), pose={"braid": 14, "head": -3})
    hum = "M470,716C560,730 640,660 560,580C490,510 640,440 650,360C660,280 560,260 600,160C620,100 680,60 640,-20"
    near = line(hum, "#E0B0FF", 60, .22) + line(hum, "#F0D8FF", 26, .3) + line(hum, "#FFFFFF", 6, .75, "1 22")
    near += notes((600, 690, 1.5, -12), (540, 560, 1.35, 10), (640, 440, 1.2, -8), (590, 300, 1.0, 12), (590, 170, .85, -6), (650, 70, .7, 8), color="violet")
    near += figure("enkwo", 590, 1030, .84, -4, True, eyes="shut", pose={"head": 16, "arm-near": -60, "arm-far": 60}) + figure("ewineh", 106, 1030, .8, eyes="open shut", pose={"head": 8}) + snores(650, 700, .7)
    near += figure("vedov", 440, 1036, .56, -6, eyes="shut", pose={"ear-near": -40, "ear-far": 40}) + snores(470, 860, .5)
    return back, mid, near


@slide("21-1", "Ngarba opens her eyes")
def _():
    back = sky("#3A2490", "#7A3FA8", "#E0708A", "#FFB870", horizon=1000) + rays(360, 520, 26, "#FFF3C8", .22) + halo(360, 520, 540, "#FFE9A8", .9)
    mirror = "".join(f'<ellipse cx="{x}" cy="-226" rx="{r}" ry="17.5" fill="#FFF" stroke="{INK}" stroke-width="4"/><circle cx="{x}" cy="-225" r="13" fill="#4A2418"/><circle cx="{x}" cy="-225" r="10.5" fill="#FF9A4A"/>' +
                     figure(who, x + dx, -216.5, .052, eyes="open", shadow=False) + f'<circle cx="{x - 7}" cy="-233" r="3.4" fill="#FFF"/>' for x, r, who, dx in ((-3, 19, "enkwo", 0), (42, 17, "ewineh", 0)))
    brow = line("M-24,-252Q-4,-262 14,-251M28,-251Q44,-262 60,-252", "#F4EEFF", 8)
    mid = figure("ngarba", 330, 1520, 4.3, eyes="open", shadow=False, outline=.45, hide=("arm-far", "arm-near", "leg-near", "leg-far"), over={"head": mirror})
    near = "".join(art("effects/spark", x, y, s) for x, y, s in ((110, 260, 1.1), (624, 330, 1.3), (80, 760, .9), (640, 740, 1.0)))
    near += "".join(put(shape("M-16,8L-4,-14L18,-6L8,14Z", "#E8DCFF"), x, y, s, t) for x, y, s, t in ((150, 640, 1, 10), (560, 620, 1.2, 50), (600, 860, .9, 80), (100, 900, 1.1, 20), (226, 960, .8, 60)))
    near += notes((86, 430, 1.3, -12), (640, 540, 1.2, 12))
    return back, mid, near


@slide("21-2", "Then she opens the Door")
def _():
    back = sky("#120A3A", "#24145A", "#35207C", horizon=900) + f'<circle cx="388" cy="470" r="384" fill="#5E45A8"/>' + line(zigzag(388, 470, 376, 340, 40), "#B79DFF", 6, .8)
    cut = define("c", '<clipPath id="ID"><circle cx="388" cy="470" r="322"/></clipPath>')
    view = f'<rect x="40" y="120" width="700" height="700" fill="{down(150, 560, "#5CC0F8", "#C8F0FF", "#FFF9DC")}"/>' + rays(400, 500, 26, "#FFFFFF", .4) + halo(400, 500, 280, "#FFFFFF", 1) + sun(400, 470, 104)
    view += shape("M40,560H740V820H40Z", down(560, 800, "#8CE8F0", "#2F9AE0")) + line("M160,600H250M420,620H540M270,670H350M520,690H600M180,720H240", "#FFFFFF", 6, .8) + halo(400, 590, 150, "#FFFFFF", .9, 44)
    view += art("title/land-0", 560, 380, .6) + "".join(line(f"M{x - 16},{y - 5}Q{x - 7},{y - 10} {x},{y}Q{x + 7},{y - 10} {x + 16},{y - 5}", "#2A5AB0", 4.5) for x, y in ((240, 300), (290, 260), (210, 350)))
    back += f'<g clip-path="url(#{cut})">{view}</g>' + f'<circle cx="388" cy="470" r="322" fill="none" stroke="{INK}" stroke-width="9"/>'
    back += halo(388, 470, 520, "#FFF9DC", .38)
    leaf = inked(round_path(0, 0, 322), "#B5803A", 8, line("M-322,-160H322M-322,0H322M-322,160H322M-110,-322V322M110,-322V322", "#7A4A24", 12) + shape("M-322,-190H240V-150H-322ZM-322,150H240V190H-322Z", "#4A3A7E"), 50, 20)
    mid = f'<g transform="translate(40,470) scale(.3,1.04)">{leaf}</g>' + shape("M-130,820C100,790 600,790 850,820V1290H-130Z", down(800, 1100, "#C8B0F0", "#6B4AB0", "#2A1A66")) + shape("M170,806L610,806L850,1290H-130Z", "#FFF9DC", .5) + shape("M270,806L510,806L640,1290H80Z", "#FFFFFF", .3)
    mid += figure("ngarba", 170, 872, 1.12, eyes="open", hide=("arm-far", "arm-near"), pose={"head": 6}, lean=-4) + limb("M108,712Q66,700 40,660", "#6B3FA0", 30) + f'<circle cx="36" cy="652" r="20" fill="#8A4B34" stroke="{INK}" stroke-width="6"/>'
    shade = silhouette(shape("M350,1010L420,1010L450,1290H250Z", INK) + shape("M520,1010L590,1010L690,1290H520Z", INK), "#24103F", .3)
    near = shade + figure("enkwo", 392, 1010, .9, eyes="open", pose={"arm-near": 50, "arm-far": -40, "head": -10}) + figure("ewineh", 556, 1014, .84, 0, True, eyes="open", pose={"head": -6}) + figure("vedov", 470, 1030, .46, pose={"ear-near": 20, "ear-far": -20, "lid": (-10, 0, -14)})
    near += "".join(art("effects/dot", x, y, s, opacity=.8) for x, y, s in ((200, 560, 1), (300, 700, .8), (600, 640, 1), (500, 760, .7), (640, 860, .9), (90, 940, .8)))
    return back, mid, near


@slide("21-3", "The sea, and a ferry for Isao")
def _():
    back = sky("#2A7FE0", "#66C0F4", "#C0F0F4", "#FFF6D0", horizon=560) + rays(200, 300, 22, "#FFFFFF", .2) + halo(200, 300, 360, "#FFFBE0", .95) + sun(200, 300, 120) + cloud(420, 110, .9, .9)
    back += bank(520, 70, 23, "#FFFFFF", "#C4ECF4", .85)
    isle = shape("M380,520L424,610Q560,690 700,610L740,520Z", down(520, 660, "#7C6AD0", "#4A3AA0")) + line("M400,540L440,620L470,560L510,640L548,566L590,646L624,562L664,630L700,544", "#B8A8F0", 7, .6) + f'<ellipse cx="560" cy="520" rx="182" ry="46" fill="#FFF0C8"/><ellipse cx="560" cy="516" rx="168" ry="38" fill="#6FD08A"/>'
    leaf = "M0,0C-60,-60 -50,-170 10,-230C60,-160 60,-60 0,0Z"
    isle += "".join(put(shape(leaf, c) + line("M0,-6Q8,-120 10,-214", "#C8F0A0", 6, .7), x, y, s, t) for x, y, s, t, c in ((470, 510, .8, -24, "#2F9A5E"), (520, 506, 1.12, -6, "#3FB868"), (600, 508, 1.0, 12, "#2F9A5E"), (660, 514, .74, 28, "#48C070")))
    isle += art("map/hut", 560, 530, .5) + art("map/hut", 636, 530, .36)
    mid = isle + shape("M-130,610C100,590 500,620 850,594V1290H-130Z", down(594, 1100, "#8CE8EC", "#3FB0E4", "#2070C8", "#2A3F9E")) + line("M-130,610C100,590 500,620 850,594", "#FFFFFF", 5, .9)
    mid += "".join(line(f"M{x},{y}h{w}", "#FFFFFF", 5, .55) for x, y, w in ((40, 650, 90), (320, 664, 70), (560, 650, 110), (620, 720, 80), (20, 740, 70), (640, 800, 60))) + halo(200, 660, 180, "#FFFBE0", .8, 50)
    crew = figure("ewineh", -176, -26, .84, eyes="open", shadow=False) + figure("ngarba", 136, -20, .74, eyes="open", shadow=False, hide=("arm-near",)) + figure("enkwo", 8, -24, .76, eyes="open", hide=("drum",), shadow=False, pose={"arm-near": 40, "arm-far": -30}) + figure("vedov", 228, -44, .42, shadow=False)
    near = line("M60,960C-20,940 -60,950 -130,940M80,990C0,980 -60,990 -130,980", "#FFFFFF", 8, .8) + ferry(352, 900, .98, -2, crew)
    near += shape("M-130,968C0,940 80,984 200,962C320,940 400,984 520,962C640,940 720,984 850,960V1290H-130Z", down(950, 1100, "#3F9EE4", "#2A4AB0"), .86) + line("M-130,968C0,940 80,984 200,962C320,940 400,984 520,962C640,940 720,984 850,960", "#D8F6FF", 6, .9)
    near += notes((560, 560, .9, 12), (618, 500, .75, -8)) + art("map/fish", 92, 1004, 1.7, -14) + art("map/fish", 640, 1010, 1.3, 10)
    return back, mid, near


@slide("21-4", "Very far away, a girl's voice")
def _():
    back = sky("#0F0834", "#24176E", "#5A34A8", "#B060B8", "#F2A0B8", horizon=600) + stars(90, 480, 29) + halo(500, 380, 380, "#FFD8EC", .85) + sun(576, 350, 140, "asleep", "blue")
    back += cloud(110, 260, 1.1, .7) + cloud(160, 500, .8, .5)
    rock = "M300,640C330,560 380,560 396,500C420,470 500,470 520,500C540,560 600,580 640,640Z"
    back += put(shape(rock, down(480, 640, "#5A3C9E", "#2E1C72")) + line("M396,500C420,470 500,470 520,500", "#F2C0DC", 5), -130, 0) + halo(330, 440, 120, "#FFF0FA", .8) + figure("nama", 330, 492, .38, 0, True, eyes="open")
    mid = shape("M-130,620H850V1290H-130Z", down(620, 1100, "#E8A0C8", "#7A58C8", "#3A2A96", "#1B1458")) + line("M-130,620H850", "#FFE0F0", 4, .8) + halo(470, 640, 220, "#FFE3F2", .85, 46)
    mid += "".join(line(f"M{x},{y}h{w}", "#FFE7F2", 5, .5) for x, y, w in ((60, 660, 80), (250, 690, 60), (410, 680, 130), (600, 720, 90), (440, 740, 90), (120, 760, 90), (420, 800, 70)))
    mid += ribbon([(308, 424), (260, 430), (220, 470), (160, 510), (120, 570), (200, 640), (380, 668), (540, 690), (640, 740), (600, 800), (480, 820), (380, 790)], 6, 40)
    mid += notes((216, 410, .5, -10), (70, 530, .7, 8), (470, 640, .9, -8), (660, 690, 1.1, 12), color="violet")
    crew = figure("ewineh", -176, -26, .84, eyes="open", shadow=False, pose={"head": -6}) + figure("ngarba", 0, -20, .76, eyes="open", shadow=False, hide=("arm-near", "arm-far")) + figure("enkwo", 150, -24, .78, eyes="open", hide=("drum", "arm-near", "arm-far"), shadow=False, pose={"head": -12})
    lamp = line("M262,-70V-190", INK, 15) + line("M262,-70V-190", "#C9773A", 5) + halo(262, -214, 150, "#FFC85A", .9) + inked("M240,-190L246,-236H278L284,-190Z", "#FFE36B", 6)
    near = ferry(232, 936, .8, 1, lamp + crew, sail=False) + figure("vedov", 418, 860, .36, shadow=False, pose={"ear-near": 26, "ear-far": -26, "head": -6})
    near += line("M-20,984H180M300,990H470", "#FFC890", 6, .5) + shape("M-130,976C60,956 260,990 460,972C640,958 740,984 850,972V1290H-130Z", down(960, 1100, "#3A2A96", "#120A3A"), .9) + line("M-130,976C60,956 260,990 460,972C640,958 740,984 850,972", "#B79DFF", 5, .8)
    near += art("map/fish", 610, 1010, 1.7, -8) + snores(584, 960, .6, -1)
    return back, mid, near
