"""Isao works in its sleep: the harbour, slideshows 23 and 24."""
from slides.isao import *


def quay(x, y, width, height=300, color="#D9A06A", dark="#A8704A"):
    """Planks seen from the side, on posts."""
    posts = "".join(shape(f"M{x + 20 + n * 96},{y + 20}h22v{height}h-22Z", "#7A4A52") for n in range(int(width / 96) + 1))
    step = 48
    return posts + "".join(inked(f"M{x + n * step},{y}h{step - 3}v24h{3 - step}Z", (color, dark)[n % 2 and 1], 5, "", 7, 4) for n in range(int(width / step)))


@slide("23-1", "Stilt houses in the morning, and porters who work with their eyes shut")
def _():
    back = sky("#5CC8C0", "#A0E4D0", "#DDF6D8", "#FFF6CC", horizon=560) + rays(540, 330, 20, "#FFFFFF", .2) + halo(540, 330, 340, "#FFFDE0", .95) + sun(540, 330, 92, "asleep", "green")
    back += cloud(120, 120, .9, .8) + cloud(330, 210, .6, .7) + water(560, "#C8F4E0", "#5CC8C4", "#2A8AA8", "#1F5A8E")
    back += "".join(stilt_house(x, y, s, w, r) for x, y, s, w, r in ((60, 586, .62, "#F7C09A", "#5AA8A0"), (170, 578, .5, "#F2A88A", "#4A9A98"), (300, 590, .66, "#F9CFA0", "#5AA8A0"), (430, 576, .48, "#F2A88A", "#4A9A98"), (690, 592, .7, "#F7C09A", "#5AA8A0")))
    mid = stilt_house(120, 750, 1.35) + stilt_house(610, 700, 1.1, "#F7B87A", "#2A7E8A", flip=True) + stilt_house(390, 690, .84, "#F2907A", "#2F8F86") + halo(540, 640, 170, "#FFFDE0", .8, 44)
    mid += glints((30, 790, 80), (270, 760, 70), (470, 780, 90), (700, 800, 90), (380, 830, 50)) + line("M210,640Q300,690 352,620M440,620Q510,676 560,622", "#7A5A6E", 4)
    mid += "".join(put(shape("M-13,0H13L16,30H-16Z", c), x, y, 1, 4) for x, y, c in ((250, 664, "#F5405F"), (292, 664, "#FFF4DC"), (484, 654, "#F5B23E"), (526, 646, "#3D9DF3")))
    # Nobody on the gangway looks where he goes.
    near = quay(330, 800, 560, 160, "#E8B888", "#C08A60")
    for n, (x, cargo) in enumerate(((392, 3), (520, 1), (640, 2))):
        near += villager(x, 800, .62, ("#F2713D", "#2F8FC0", "#8A5AC0")[n], skin=n + 1, arms="up", cap=("red", "yellow", "green")[n], flip=True) + "".join(crate(x, 800 - (184 + 50 * k) * .62, .66, (-3, 4)[k % 2]) for k in range(cargo))
    crew = figure("ewineh", -176, -26, .84, eyes="open", shadow=False) + figure("ngarba", -40, -22, .74, eyes="open", shadow=False, hide=("arm-near",)) + figure("enkwo", 104, -24, .8, eyes="open", hide=("drum",), shadow=False, pose={"head": -8}) + figure("vedov", 210, -44, .42, shadow=False)
    near += ferry(150, 960, .8, -2, crew)
    near += shape("M-130,1000C0,976 80,1016 200,996C320,976 400,1016 520,996C640,976 720,1016 850,994V1290H-130Z", down(980, 1200, "#3FA8B8", "#1F5A8E"), .9) + line("M-130,1000C0,976 80,1016 200,996C320,976 400,1016 520,996C640,976 720,1016 850,994", "#E4FFF4", 6, .9)
    near += quay(430, 966, 440) + figure("traka-porter", 590, 966, .7, eyes="shut") + snores(668, 780, .6)
    return back, mid, near


@slide("23-2", "An inspector punches Ewineh's ticket, and snores")
def _():
    back = sky("#2A7A8E", "#4AA8A8", "#8AD0BC", horizon=900) + "".join(shape(f"M{x},900V360A90,110 0 0 1 {x + 180},360V900Z", down(250, 900, "#FFF6CC", "#C8F4DC", "#6AC8C8")) + stilt_house(x + 94, 770, .62, "#F7C09A", "#3F9A98") for x in (-90, 150, 390, 630))
    back += shape("M-130,-420H850V170Q360,110 -130,170Z", "#1F5A76") + line("M-130,170Q360,110 850,170", "#F5B23E", 9) + line("".join(f"M{x},{166 - (1 - abs(x - 360) / 490) * 24:.0f}l24,-30l24,30" for x in range(-130, 850, 48)), "#FFE7B8", 6, .8)
    back += "".join(line(f"M{x},{y - 130}V{y - 40}", "#F5B23E", 5) + halo(x, y, 110, "#FFE9A0", .8) + shape(f"M{x - 24},{y - 36}H{x + 24}L{x + 34},{y + 10}L{x},{y + 40}L{x - 34},{y + 10}Z", "#FFD86B") for x, y in ((90, 260), (360, 226), (630, 260)))
    mid = shape("M-130,830H850V1290H-130Z", down(830, 1100, "#E8C08A", "#B5805E", "#7A4A5E")) + "".join(shape(f"M{360 + (n - 5) * 60},830L{360 + (n - 5) * 190},1290h14L{364 + (n - 5) * 60},830Z", "#7A4A5E", .4) for n in range(11))
    mid += "".join(figure(n, x, 872, s, 0, f, eyes="shut") for n, x, s, f in (("gawker", 306, .52, True), ("last-in-line", 396, .52, True)))
    near = figure("stamper", 512, 1030, 2.0, eyes="shut", outline=.68, hide=("arm-near",))
    near += limb("M470,770Q400,790 356,740", "#2F55A8", 40) + f'<circle cx="352" cy="734" r="25" fill="#8FB4F0" stroke="{INK}" stroke-width="7"/>'
    ticket = inked("M-62,-36H62V-12A12,12 0 0 0 62,12V36H-62V12A12,12 0 0 0 -62,-12Z", "#FFF4DC", 7, line("M-40,-16H4M-40,2H-10", "#B79DFF", 6) + f'<circle cx="30" cy="4" r="15" fill="none" stroke="#9B4FC8" stroke-width="6"/>', 12, 6)
    near += halo(312, 668, 150, "#FFFBE0", .9) + put(ticket, 304, 676, 1.05, -10) + line("M258,596L246,574M312,584V560M366,600L380,580", "#FFFFFF", 7)
    near += figure("ewineh", 150, 1030, 1.24, eyes="open", hide=("arm-far",), pose={"head": -6}) + limb("M188,830Q230,800 244,724", "#1F5FBF", 23) + f'<circle cx="246" cy="716" r="16" fill="#6B3A28" stroke="{INK}" stroke-width="6"/>'
    stamp = f'<circle cx="0" cy="-44" r="16" fill="none" stroke="#9B4FC8" stroke-width="6"/>' + line("M-8,-44H8", "#9B4FC8", 5)
    near += figure("vedov", 320, 1032, .66, over={"belly": stamp}, pose={"head": -8}) + snores(640, 470, 1.6)
    return back, mid, near


@slide("23-3", "A thread of violet notes runs from the sea to the dark north")
def _():
    back = sky("#0F0A38", "#241C6E", "#4A3A9E", "#8A62B8", horizon=330) + stars(80, 240, 33) + halo(420, 200, 260, "#B79DFF", .7)
    back += "".join(pine(x, y, s, "#1E2A66", "#34488E") for x, y, s in ((300, 330, .5), (350, 316, .6), (410, 306, .7), (480, 312, .62), (540, 326, .54), (240, 350, .44), (600, 344, .44)))
    countries = (((-120, 340), (160, 320), (420, 306), (660, 330), (840, 350), "#34488E", "#24306E"), ((-120, 430), (140, 400), (380, 420), (620, 390), (840, 420), "#9A8A9E", "#6E6286"),
                 ((-120, 500), (120, 480), (380, 470), (640, 500), (840, 480), "#F0A84A", "#B5683E"), ((-120, 580), (160, 540), (420, 560), (660, 540), (840, 570), "#F29AB8", "#B8608E"),
                 ((-120, 660), (120, 640), (400, 620), (640, 650), (840, 630), "#D96A4A", "#9A3E4E"), ((-120, 750), (160, 710), (420, 730), (640, 700), (840, 740), "#4FB86A", "#2A7A5E"))
    mid = "".join(hill(c[:5], c[5], c[6], "#FFF6DE", depth=130, edge_width=3) for c in countries)
    mid += "".join(ant_tower(x, y, s) for x, y, s in ((150, 520, .2), (190, 510, .26), (230, 520, .18))) + "".join(leaf(x, y, s, t) for x, y, s, t in ((90, 770, .32, -14), (140, 776, .4, 6), (610, 760, .42, -8), (668, 766, .34, 14)))
    mid += "".join(shape(f"M{x - w},{y}L{x},{y - h}L{x + w},{y}Z", "#B8E0F4") + shape(f"M{x},{y - h}L{x + w},{y}H{x + w * .3}Z", "#6A9AD0") for x, y, w, h in ((560, 430, 60, 90), (640, 440, 70, 116)))
    mid += shape("M-130,830C60,800 240,850 420,820C600,800 740,840 850,816V1290H-130Z", down(820, 1100, "#A8F0DC", "#3FB0B8", "#1F6A9E")) + line("M-130,830C60,800 240,850 420,820C600,800 740,840 850,816", "#FFFFFF", 6, .8)
    song = [(412, 250), (440, 300), (360, 350), (300, 400), (420, 440), (540, 480), (470, 540), (280, 560), (180, 610), (300, 670), (500, 690), (600, 750), (470, 810), (330, 860), (400, 930)]
    mid += line("M" + "L".join(f"{x:.0f},{y:.0f}" for x, y in curve(song)), "#E0C0FF", 20, .3) + line("M" + "L".join(f"{x:.0f},{y:.0f}" for x, y in curve(song)), "#C9A0FF", 5, .9)
    mid += "".join(art("effects/note-violet", x, y, .22 + n * .075, (-10, 10)[n % 2]) for n, (x, y) in enumerate(song))
    near = ferry(250, 1010, .42, -3, figure("enkwo", 40, -24, .9, eyes="open", hide=("drum",), shadow=False) + figure("ewineh", -140, -26, .84, eyes="open", shadow=False))
    near += glints((420, 960, 90), (560, 1000, 70), (60, 960, 70), (600, 900, 80))
    near += silhouette(stilt_house(20, 1180, 3.0) + stilt_house(760, 1150, 2.6), "#123A66")
    return back, mid, near


@slide("24-1", "The ferry leaves on time, with nobody on it")
def _():
    back = sky("#7A8AD8", "#B8B0E8", "#F6D0D8", "#FFE9B0", horizon=600) + halo(330, 500, 420, "#FFF3C8", .95) + sun(300, 516, 82, "waking", "yellow") + cloud(560, 190, 1.1, .8) + cloud(90, 120, .8, .7)
    back += water(600, "#FFE9C0", "#A8C8E0", "#5A7ABE", "#34488E") + halo(330, 660, 230, "#FFF6D0", .9, 60)
    mid = ferry(112, 690, .5, 2) + line("M246,694C330,688 380,712 450,704M252,712C340,706 400,730 480,722", "#FFFFFF", 6, .8)
    mid += glints((60, 780, 90), (300, 790, 70), (420, 830, 100), (30, 860, 80)) + "".join(line(f"M{x - 16},{y - 5}Q{x - 7},{y - 12} {x},{y}Q{x + 7},{y - 12} {x + 16},{y - 5}", "#5A5A9E", 4.5) for x, y in ((420, 400), (470, 372), (386, 350)))
    near = quay(-130, 960, 1000, 340, "#C9905E", "#A8704A")
    near += shape("M506,960V520H546V960Z", "#4A3A7E") + limb("M526,950V560", "#6A55B0", 24) + limb("M470,950H582", "#6A55B0", 20)
    face = inked(round_path(0, 0, 128), "#E2B04A", 8, line(zigzag(0, 0, 122, 106, 26), "#FFF3C8", 5), 26, 13) + inked(round_path(0, 0, 98), "#FFF6DE", 7, "".join(line(f"M{86 * math.cos(a):.0f},{86 * math.sin(a):.0f}L{74 * math.cos(a):.0f},{74 * math.sin(a):.0f}", "#7A4A9E", 7) for a in (n * math.pi / 6 for n in range(12))), 18, 1)
    face += line("M0,0V62M0,0V-70", "#B3172F", 9) + line("M-54,4Q-38,24 -22,4M22,4Q38,24 54,4", INK, 8) + f'<circle r="10" fill="#F5B23E" stroke="{INK}" stroke-width="5"/>'
    near += put(face, 526, 440) + nightcap(518, 326, 1.9, -4, "blue") + snores(666, 250, 1.4)
    near += figure("last-in-line", 214, 960, 1.02, eyes="shut") + inked("M312,960V900H424V960Z", "#8A3A78", 6, shape("M334,896h12v70h-12ZM392,896h12v70h-12Z", "#F8ECCF"), 10, 5) + limb("M350,896V884H386V896", "#4A2A4E", 5)
    return back, mid, near
