"""Those who sell silence: slideshows 16 to 18."""
from slides.kit import *


@slide("16-1", "People who are awake at last, and Enkwo plays for them")
def _():
    back = sky("#2A78DC", "#5CB0F0", "#B4E2F4", "#E8F6D8", horizon=560) + rays(600, 180, 20, "#FFFFFF", .14) + halo(600, 180, 300, "#FFF9DC", .9) + sun(600, 180, 104) + art("map/wind", 60, 220, 1.6, opacity=.8) + art("map/wind", 300, 110, 1.1, opacity=.6)
    back += bank(500, 70, 14, "#FFFFFF", "#BCE2F4", .7) + hill([(-120, 540), (140, 500), (400, 540), (640, 505), (840, 540)], "#9AD67A", "#4FA05E", "#E4F8B8")
    back += "".join(tent(x, y, s) for x, y, s in ((470, 540, .62), (560, 536, .86), (672, 534, 1.0), (390, 540, .42)))
    mid = hill([(-120, 660), (160, 610), (420, 650), (840, 600)], "#7CC25E", "#2F7E4E", "#D0F09A") + art("map/tree", 90, 640, 2.6)
    mid += "".join(art("map/grass", x, y, 1.3) for x, y in ((260, 690), (360, 660), (540, 650), (200, 730), (690, 650)))
    near = shape("M-130,850C100,800 560,810 850,850V1290H-130Z", down(820, 1100, "#A8D95E", "#3F9A54", "#1F5A5E")) + line("M-130,850C100,800 560,810 850,850", "#EEFBB0", 5)
    near += "".join(art("map/grass", x, y, 1.7) for x, y in ((40, 880), (330, 868), (300, 1010), (420, 950)))
    hands = "".join(f'<circle cx="{x}" cy="-188" r="16" fill="#F4EEFF" stroke="{INK}" stroke-width="5"/>' for x in (-58, 32))
    arms = limb("M-30,-126Q-76,-140 -60,-178", "#37305A", 18) + limb("M20,-126Q62,-140 36,-178", "#37305A", 18) + hands
    for x, y, s, f in ((470, 850, .94, False), (640, 872, 1.02, False), (546, 1010, 1.22, False)):
        near += tribeless(x, y, s, 0, f, look=-3, hide=("arm",)) + put(arms, x, y, s)
    way = "M230,760C300,640 400,690 440,560C470,470 560,500 600,420"
    near += line(way, "#FFF6C8", 34, .35) + line(way, "#FFFFFF", 7, .7)
    near += figure("enkwo", 168, 1014, 1.24, eyes="shut", pose={"head": -10, "arm-near": 30, "arm-far": -30, "leg-near": 20, "leg-far": -14}) + notes((266, 730, 1.1, -14), (348, 660, 1, 10), (426, 600, .9, -8), (466, 520, .8, 14), (566, 470, .7, -6))
    near += figure("vedov", 330, 1022, .58, pose={"head": 8, "ear-near": 20, "ear-far": -20})
    return back, mid, near


def open_hand(x, y, scale=1, turn=0, flip=False):
    """A white glove that asks: palm up, fingers towards us."""
    fingers = "".join(put(inked("M-14,0V66Q-14,82 0,82Q14,82 14,66V0Z", "#F4EEFF", 6, "", 8, 5), x, 14 - abs(x) * .2, 1, -x * .5) for x in (-39, -13, 13, 39))
    thumb = put(inked("M-14,0V50Q-14,66 0,66Q14,66 14,50V0Z", "#F4EEFF", 6, "", 8, 5), 44, -10, 1, -78)
    palm = "M-56,-10C-56,-44 -30,-54 0,-54C30,-54 58,-44 56,-10C54,26 40,38 0,38C-40,38 -54,26 -56,-10Z"
    return put(thumb + fingers + inked(palm, "#F4EEFF", 6, line("M-34,-20Q-4,4 36,-24", "#B8A8DC", 5), 14, 7) +
               shape("M-42,20Q0,44 42,20L40,40H-40Z", "#F4EEFF"), x, y, scale, turn, flip)


@slide("16-2", "They ask for quiet, and then for money")
def _():
    back = sky("#2A6CC8", "#6AB4E8", "#D4ECD8", "#F2F4C0", horizon=620) + halo(360, 430, 420, "#FFFBE0", .7) + cloud(100, 130, .9, .8) + cloud(620, 200, 1.1, .8)
    back += hill([(-120, 640), (140, 600), (400, 640), (640, 600), (840, 640)], "#8ACB6E", "#3F905A", "#E0F6B0") + tent(90, 640, .9) + tent(640, 630, 1.1) + art("map/tree", 210, 650, 1.3)
    mid = shape("M-130,780C100,740 560,740 850,780V1290H-130Z", down(750, 1100, "#8CCB5C", "#3A8E54", "#1F5A5E")) + line("M-130,780C100,740 560,740 850,780", "#E8F8A8", 5)
    mid += tribeless(128, 868, 1.2, 0, look=4) + tribeless(596, 860, 1.24, 0, True, look=4)
    near = tribeless(368, 1130, 2.7, look=0, hide=("arm",), shadow=False, outline=.55)
    sign = inked("M-96,-74H96V74H-96Z", "#FFE7B8", 8, line("M-84,-62H84V62H-84Z", "#E8A860", 5), 16, 8) + art("effects/note-gold", -14, 36, 2.2) + line("M-66,52L66,-52", INK, 24) + line("M-66,52L66,-52", "#F5405F", 13)
    near += limb("M250,830Q150,850 130,800", "#37305A", 50) + limb("M136,900V600", "#C98A4E", 14) + put(sign, 136, 560, 1, -7) + f'<circle cx="134" cy="790" r="34" fill="#F4EEFF" stroke="{INK}" stroke-width="7"/>'
    near += limb("M480,830Q590,860 546,900", "#37305A", 52) + open_hand(520, 912, 1.15, 8) + put(art("icons/ap"), 520, 800, 1.5, 10) + line("M470,770L456,756M572,766L586,750M520,742V722", "#FFF6C8", 7)
    near += figure("enkwo", 236, 1036, .66, eyes="open", pose={"head": -16, "arm-near": -30, "arm-far": 30}) + figure("vedov", 660, 1034, .62, 0, True, pose={"ear-near": -30, "ear-far": 30})
    return back, mid, near


def coins(x, y, count, scale=.8):
    """Applause, as money: a pile."""
    return "".join(f'<ellipse cx="{x}" cy="{y - n * 13 * scale:.0f}" rx="{30 * scale:.0f}" ry="{11 * scale:.0f}" fill="{("#F5B82E", "#FFCF3D")[n % 2]}" stroke="{INK}" stroke-width="4.5"/>' for n in range(count))


def cotton(x, y, scale=1):
    d = "M-34,10C-52,2 -46,-24 -28,-24C-26,-46 6,-50 14,-34C34,-42 50,-22 40,-6C52,10 36,30 18,24C8,38 -16,36 -20,24C-30,26 -36,20 -34,10Z"
    return put(once("cotton", inked(d, "#FFFDF8", 6, "", 14, 7)), x, y, scale)


def curtain(x, flip=False):
    d = "M0,-410H190C200,-200 150,60 120,300C100,460 90,560 0,600Z"
    return put(inked(d, "#7A2A8E", 8, line("M50,-410C60,0 40,300 20,600M110,-410C120,-100 90,200 60,420", "#5A1A72", 12, .7) + line("M196,-410C200,-200 156,60 126,300C106,460 96,560 0,606", "#FFCF3D", 16), 26, 12), x, 0, 1, 0, flip)


@slide("17-1", "Captain Muffle offers two balls of cotton")
def _():
    back = sky("#1B0F54", "#3A2288", "#6B3AA0", "#A8508E", horizon=820) + shape("M360,-420L40,1000H680Z", "#FFF3C8", .16) + shape("M360,-420L170,1000H550Z", "#FFF3C8", .16)
    back += "".join(shape(f"M{x},-400h52v1300h-52Z", "#FFFFFF", .035) for x in range(-120, 840, 104))
    mid = "".join(tribeless(x, 800, .86, 0, f, look=3) for x, f in ((120, False), (604, True))) + halo(360, 560, 330, "#FFE9A8", .4)
    mid += tribeless(374, 890, 1.42, name="muffle", brows=False, mouth=False) + line("M322,548Q354,578 388,548", INK, 7)
    near = shape("M-130,980H850V1290H-130Z", down(960, 1100, "#4A2272", "#24145A"))
    stall = inked("M36,816H684L706,1100H14Z", "#8A3A9E", 8, line("M0,860L40,900L80,860L120,900L160,860L200,900L240,860L280,900L320,860L360,900L400,860L440,900L480,860L520,900L560,860L600,900L640,860L680,900L720,860", "#FFCF3D", 8) + "".join(shape(f"M{x},820h40v300h-40Z", "#5A1A72", .5) for x in range(20, 700, 90)), 20, 10)
    top = inked("M20,790H700Q716,790 716,808Q716,826 700,826H20Q4,826 4,808Q4,790 20,790Z", "#B5652E", 8, "", 12, 7)
    cushion = inked("M-110,0C-128,-20 -124,-46 -104,-48Q0,-66 104,-48C124,-46 128,-20 110,0Q0,16 -110,0Z", "#F5405F", 7, line("M-120,-24Q0,-40 120,-24", "#FFCF3D", 6), 16, 9)
    near += halo(360, 740, 200, "#FFFBE0", .95) + stall + top + put(cushion, 360, 796) + cotton(318, 728, 1.1) + cotton(402, 728, 1.1)
    near += "".join(line(d, "#FFF6C8", 8) for d in ("M250,690L226,672", "M286,648L270,622", "M470,690L494,672", "M434,648L450,622"))
    near += "".join(coins(x, 786, n, .9) for x, n in ((96, 6), (152, 8), (212, 5), (520, 5), (578, 9), (638, 7)))
    near += figure("enkwo", 150, 1120, 1.0, eyes="open", hide=("drum",), pose={"head": -8}, shadow=False) + figure("vedov", 352, 1080, .9, pose={"head": -6}, shadow=False) + figure("ewineh", 560, 1130, .96, 0, True, eyes="open", hide=("arm-far",), shadow=False)
    near += curtain(-120) + curtain(840, True)
    return back, mid, near


@slide("17-2", "Ewineh has counted the change again")
def _():
    back = sky("#24145A", "#4A2A96", "#8A48A0", "#D9788E", horizon=760) + stars(40, 360, 17) + tent(110, 700, 1.5, "#7A2A8E", "#5A1A72") + tent(640, 700, 1.7, "#7A2A8E", "#5A1A72") + halo(360, 520, 400, "#FFC890", .5)
    back += hill([(-120, 720), (160, 690), (420, 720), (840, 690)], "#7A4A9E", "#35207C", "#F0A8B8")
    mid = tribeless(506, 880, 1.34, name="muffle", look=-5, brows=False, mouth=False) + line("M460,574q12,-8 24,0q12,8 24,0", INK, 6)
    mid += "".join(shape(f"M{x},{y}q-13,22 0,30q13,-8 0,-30Z", "#8FDCFF", 1, stroke=INK, stroke_width=4) for x, y in ((396, 500), (380, 566), (598, 520)))
    near = shape("M-130,900C100,868 600,868 850,900V1290H-130Z", down(880, 1100, "#8A4A92", "#35207C", "#1E1250")) + line("M-130,900C100,868 600,868 850,900", "#E8B0D8", 5)
    table = inked("M250,880H570L548,1060H272Z", "#C06A30", 8, line("M250,920L290,1010L330,920L370,1010L410,920L450,1010L490,920L530,1010L570,920", "#FFE7B8", 7), 20, 10) + f'<ellipse cx="410" cy="880" rx="168" ry="46" fill="#FFF0CF" stroke="{INK}" stroke-width="8"/><ellipse cx="410" cy="880" rx="140" ry="35" fill="none" stroke="#F5B82E" stroke-opacity=".6" stroke-width="5"/>'
    near += halo(410, 850, 260, "#FFE9A8", .6) + table + "".join(coins(x, y, n, .86) for x, y, n in ((300, 874, 10), (356, 888, 10), (412, 894, 10), (468, 888, 5), (522, 874, 10)))
    gap = f'<path d="M443,826V776H493V826" fill="none" stroke="#FFF6C8" stroke-width="6" stroke-dasharray="3 11" stroke-linecap="round"/>'
    near += gap + figure("ewineh", 176, 1026, 1.36, eyes="open", hide=("arm-far",), pose={"head": 4}) + limb("M216,806Q300,830 402,742", "#1F5FBF", 25) + limb("M402,742L440,730", "#6B3A28", 12) + f'<circle cx="404" cy="744" r="17" fill="#6B3A28" stroke="{INK}" stroke-width="6"/>'
    ears = cotton(-40, -196, .5) + cotton(78, -196, .5)
    near += figure("enkwo", 640, 1030, .8, 0, True, eyes="shut", pose={"head": 8}, over={"head": ears})
    return back, mid, near


def unmasked(x, y, scale=1, singing=False, **more):
    """The captain, without mask and hood: an ordinary man with a careful moustache."""
    skin, hair = "#A9654B", "#D6CCE8"
    collar = inked("M-66,-196C-50,-232 44,-232 58,-196C40,-176 -46,-176 -66,-196Z", "#291C52", 6, "", 12, 6)
    head = inked("M-62,-262C-62,-306 -38,-326 -4,-326C32,-326 56,-306 56,-262C56,-222 32,-204 -4,-204C-38,-204 -62,-222 -62,-262Z", skin, 6,
                 shape("M-80,-340H70V-270L50,-288Q-4,-302 -52,-288L-70,-270Z", hair) + "".join(f'<ellipse cx="{n}" cy="-240" rx="14" ry="9" fill="#F5405F" fill-opacity=".7"/>' for n in (-42, 32)), 16, 8)
    top = inked("M-64,-286C-72,-330 -40,-352 -4,-350C36,-352 66,-328 58,-286Q46,-306 24,-302Q-4,-312 -32,-302Q-54,-306 -64,-286Z", hair, 6, line("M-40,-322Q-20,-336 4,-334", "#FFFFFF", 5), 10, 6)
    if singing:
        face = line("M-36,-262Q-26,-274 -16,-262M8,-262Q18,-274 28,-262", INK, 5) + line("M-40,-284Q-28,-292 -16,-286M10,-286Q22,-292 34,-284", INK, 5)
    else:
        face = "".join(f'<ellipse cx="{n}" cy="-262" rx="11" ry="14" fill="#FFF" stroke="{INK}" stroke-width="4"/><circle cx="{n + 3}" cy="-258" r="6" fill="#3A1B2E"/><circle cx="{n}" cy="-263" r="2.2" fill="#FFF"/>' for n in (-26, 18))
        face += line("M-42,-284Q-28,-292 -16,-282M8,-282Q20,-292 34,-284", INK, 5) + line("M-14,-216Q-4,-211 6,-216", INK, 4.5)
    face += line("M-5,-254Q-12,-242 -3,-240", INK, 4.5) + shape("M-4,-234Q-16,-240 -28,-228Q-34,-222 -40,-230Q-36,-214 -20,-218Q-8,-220 -4,-226Q0,-220 12,-218Q28,-214 32,-230Q26,-222 20,-228Q8,-240 -4,-234Z", hair, 1, stroke=INK, stroke_width=3, stroke_linejoin="round")
    body = figure("muffle", 0, 0, hide=("head", "cap", "cap-fall", "arm"), shadow=False)
    arm = "" if "arm" in more.get("hide", ()) else figure("muffle", 0, 0, only=("arm",), shadow=False)
    return '<ellipse cx="{}" cy="{}" rx="{:.0f}" ry="{:.0f}" fill="#12072E" fill-opacity=".32"/>'.format(x, y + 4, 120 * scale, 16 * scale) + put(body + collar + head + top + face + arm, x, y, scale)


def brass_mask(x, y, scale=1, turn=0):
    d = "M-64,0A64,82 0 1 1 64,0A64,82 0 1 1 -64,0Z"
    return put(inked(d, "#E0AC48", 7, shape("M-70,46H70V90H-70Z", "#B5782A") + line("M0,-80V80M-56,-20H-24M24,-20H56", "#8A5212", 7), 22, 12) + line("M-42,8Q-28,22 -14,8M14,8Q28,22 42,8M-22,50H22", INK, 7), x, y, scale, turn)


@slide("18-1", "The mask falls, and somebody blushes")
def _():
    back = sky("#4A3AB0", "#A05AB8", "#FF9A8A", "#FFD89A", horizon=640) + rays(360, 430, 22, "#FFF6DE", .2) + halo(360, 430, 430, "#FFF3C8", .9) + cloud(90, 160, 1, .8) + cloud(620, 110, .9, .8) + sun(612, 300, 84)
    back += hill([(-120, 660), (140, 610), (420, 650), (640, 610), (840, 650)], "#D9788A", "#7A3F8E", "#FFD8B8") + tent(80, 650, 1.1, "#7A2A8E", "#5A1A72") + tent(664, 646, 1.0, "#7A2A8E", "#5A1A72")
    mid = shape("M-130,780C100,744 600,744 850,780V1290H-130Z", down(750, 1100, "#E0806E", "#8A3A6E", "#3A1E5E")) + line("M-130,780C100,744 600,744 850,780", "#FFE0B8", 5)
    mid += tribeless(108, 858, 1.0, look=5, brows=False) + tribeless(232, 822, .86, look=4, brows=False) + tribeless(640, 858, 1.04, 0, True, look=5, brows=False)
    near = halo(372, 740, 330, "#FFF6DE", .7) + unmasked(388, 1010, 1.62)
    near += cotton(196, 470, .9) + cotton(560, 500, .9) + line("M250,520Q226,500 222,488M508,540Q528,526 534,516", "#FFFFFF", 7, .9)
    near += brass_mask(150, 926, 1.25, -38) + hit(84, 1010, .7)
    near += figure("enkwo", 598, 1026, .72, 0, True, eyes="open", hide=("drum",), pose={"head": 6}) + figure("vedov", 688, 1026, .46, 0, True)
    return back, mid, near


def trumpet(x, y, scale=1, turn=0):
    """Its mouthpiece is the origin; it points to the left."""
    tube = "M0,0H-170"
    loop = "M-40,0C-34,44 -128,44 -124,0"
    horn = "M-150,-11C-200,-14 -232,-34 -256,-66Q-270,0 -256,66C-232,34 -200,14 -150,11Z"
    keys = "".join(line(f"M{n},-2V-30", INK, 17) + line(f"M{n},-2V-30", "#FFF3A6", 6) for n in (-62, -82, -102))
    return put(line(loop, INK, 22) + line(loop, "#F5B82E", 10) + keys + line(tube, INK, 26) + line(tube, "#FFCF3D", 14) + inked(horn, "#FFCF3D", 7, shape("M-280,20H-140V70H-280Z", "#F79E1F", .6), 14, 8) + f'<circle r="9" fill="#FFF3A6" stroke="{INK}" stroke-width="5"/>', x, y, scale, turn)


@slide("18-2", "He has always wanted to play the trumpet")
def _():
    back = sky("#3A2490", "#A048A8", "#FF7F6A", "#FFB85A", "#FFE9A0", horizon=700) + rays(420, 560, 24, "#FFF3C8", .2) + halo(420, 560, 460, "#FFF3A6", .9) + sun(420, 560, 190)
    flock = "".join(put(cotton(0, 0, s) + line(f"M{-34 * s},-6Q{-70 * s},{-50 * s} {-96 * s},{-20 * s}M{34 * s},-6Q{70 * s},{-50 * s} {96 * s},{-20 * s}", "#FFFDF8", 11 * s), x, y, 1, t) for x, y, s, t in ((90, 380, .62, -10), (190, 280, .52, 6), (86, 210, .44, -6), (300, 190, .4, 8), (214, 120, .34, -8), (390, 110, .28, 6)))
    mid = hill([(-120, 770), (140, 730), (420, 760), (840, 700)], "#D9604E", "#7A2A6E", "#FFD890") + tent(60, 750, .9, "#7A2A8E", "#5A1A72") + tent(170, 744, .6, "#7A2A8E", "#5A1A72")
    mid += flock + "".join(figure("cloak", x, y, s, eyes="", hide=("cap", "cap-fall", "arm"), over={"head": put(line("M-22,0Q-14,-9 -6,0M6,0Q14,-9 22,0M-10,16Q0,26 10,16", INK, 4.5), -14, -194)}) + "".join(limb(f"M{x + s * a},{y - s * 120}Q{x + s * b},{y - s * 150} {x + s * c},{y - s * 210}", "#37305A", 12) for a, b, c in ((-26, -70, -74), (16, 62, 68))) for x, y, s in ((96, 876, .66), (220, 850, .56)))
    near = shape("M-130,960C60,940 240,900 400,860C560,820 700,820 850,850V1290H-130Z", down(830, 1100, "#E88A4E", "#8A2E6A", "#3A1E5E")) + line("M-130,960C60,940 240,900 400,860C560,820 700,820 850,850", "#FFF3B0", 6)
    near += unmasked(560, 960, 1.36, True, hide=("arm",)) + trumpet(530, 646, 1.12, 16) + limb("M590,736Q520,740 452,666", "#291C52", 24) + limb("M500,750Q440,750 414,656", "#291C52", 24) + "".join(f'<circle cx="{x}" cy="{y}" r="17" fill="#F4EEFF" stroke="{INK}" stroke-width="6"/>' for x, y in ((452, 660), (412, 648)))
    near += notes((196, 560, 1.7, -14), (132, 470, 1.3, 10), (240, 440, 1.15, -8), (66, 560, 1.2, 8), (330, 410, 1.0, 14))
    near += figure("enkwo", 282, 1026, .98, eyes="shut", pose={"arm-near": 30, "arm-far": -20, "leg-near": 20, "leg-far": -16, "head": -8}) + figure("vedov", 420, 1030, .5, pose={"head": 8}) + brass_mask(676, 1010, .62, 70) + art("map/hen", 664, 966, 1.1)
    return back, mid, near
