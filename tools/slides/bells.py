"""The thief of bells: slideshows 14 and 15."""
from slides.kit import *


def heap(x, top, foot, width, seed=1, size=(.7, 1.25)):
    """A mountain of bells; its ridge goes from the top down to both sides."""
    chance, found = random.Random(seed), []
    y = top
    while y < foot:
        share = (y - top) / (foot - top)
        half = 26 + (width - 26) * share ** 1.15
        scale = size[0] + (size[1] - size[0]) * share
        step = 74 * scale
        place = -half + chance.uniform(0, step / 2)
        while place < half:
            found.append((y + chance.uniform(-14, 14) + 70 * scale, x + place, scale))
            place += step
        y += 46 * scale
    return "".join(bell(bx, by, s * chance.uniform(.9, 1.12), chance.choice((-64, -36, -20, -8, 6, 18, 34, 60)), chance.choice(("gold", "gold", "copper", "silver", "green")))
                   for by, bx, s in sorted(found))


@slide("14-1", "A mountain of stolen bells, stuffed with wool")
def _():
    back = sky("#241468", "#5A2F9C", "#B4589E", "#F2907A", "#FFC890", horizon=640) + stars(50, 380, 8) + rays(380, 300, 18, "#FFE9C0", .08)
    back += halo(590, 420, 260, "#FFC8C0", .8) + sun(590, 430, 92, "asleep", "green") + cloud(110, 200, 1, .7) + cloud(620, 180, .8, .6)
    back += hill([(-120, 640), (130, 590), (400, 650), (640, 600), (840, 640)], "#8A4A98", "#3F2278", "#F5A8A8")
    back += mill(70, 600, 1.1) + "".join(art("map/millet", x, 630, .9) for x in (150, 200, 620, 680, 10))
    mid = halo(350, 480, 420, "#FFD890", .45, 480) + heap(350, 196, 930, 330, 3, (.5, 1.0)) + cloud(290, 190, 1.5, 1) + cloud(420, 214, 1.2, 1)
    mid += snores(390, 130, 1.2) + veil(620, 1050, "#2A1470/0", "#2A1470/.55")
    near = shape("M-130,930C100,890 560,880 850,930V1290H-130Z", down(900, 1100, "#A85A6A", "#5A2E78", "#2E1A60")) + line("M-130,930C100,890 560,880 850,930", "#FFC8A0", 5)
    near += "".join(tuft(x, y, s) for x, y, s in ((300, 950, .9), (342, 912, .7), (236, 990, 1.1), (404, 880, .6), (380, 838, .55), (420, 800, .5), (396, 756, .45), (424, 716, .4)))
    near += figure("enkwo", 300, 1022, .66, eyes="open", pose={"head": -14, "arm-near": -20, "arm-far": 20}) + figure("ewineh", 416, 1020, .6, eyes="open", pose={"head": -10})
    near += figure("vedov", 500, 1022, .42, pose={"head": -10})
    near += bell(40, 1060, 3.0, 16, "gold") + put(art("map/hen"), 92, 796, 1.5, 12) + bell(690, 1060, 1.7, -24, "copper")
    return back, mid, near


@slide("14-2", "On top of the bells, somebody snores")
def _():
    back = sky("#1A0F54", "#3F2488", "#8A48A8", "#E0789A", horizon=900) + stars(60, 600, 9) + halo(360, 400, 430, "#FFD0C8", .8)
    back += rays(360, 400, 22, "#FFE9D0", .1) + f'<circle cx="360" cy="400" r="262" fill="#F0A8C0" fill-opacity=".35"/><circle cx="360" cy="400" r="222" fill="#FFE3DC" fill-opacity=".5"/>'
    back += cloud(80, 470, 1.2, .9) + cloud(650, 360, 1.1, .9) + cloud(600, 640, .9, .6) + cloud(60, 690, .8, .6)
    mid = heap(360, 600, 1100, 420, 5, (.95, 1.3))
    mid += figure("ratiate", 372, 716, 1.12, 0, eyes="shut", pose={"head": 0, "arm-near": 30, "leg-near": (54, 0, 0), "leg-far": (-40, 0, 0), "sack": 10})
    mid += snores(170, 250, 1.9, -1)
    near = bell(-4, 1100, 2.6, 22, "copper") + bell(150, 1130, 2.0, -14, "gold") + bell(700, 1110, 2.5, -20, "silver") + bell(560, 1130, 2.0, 12, "gold") + veil(800, 1120, "#1B0F54/0", "#1B0F54/.6")
    near += figure("vedov", 356, 1030, .92, pose={"ear-near": 20, "ear-far": -20, "head": -8}, shadow=False) + figure("enkwo", 206, 1120, 1.02, 6, eyes="open", hide=("drum", "arm-near", "arm-far"), pose={"head": -14}, shadow=False)
    near += figure("ewineh", 512, 1120, .98, -4, True, eyes="open", hide=("arm-far",), pose={"head": -10}, shadow=False) + bell(340, 1160, 1.5, 6, "green") + bell(452, 1180, 1.4, -16, "copper") + bell(250, 1190, 1.3, 20, "silver") 
    return back, mid, near


def pillow(x, y, scale=1, turn=0):
    d = "M-70,-40C-84,-58 -64,-66 -50,-54Q0,-62 50,-54C64,-66 84,-58 70,-40Q78,0 70,40C84,58 64,66 50,54Q0,62 -50,54C-64,66 -84,58 -70,40Q-78,0 -70,-40Z"
    return put(inked(d, "#FFF1F6", 6, line("M-90,0L-70,-16L-50,0L-30,-16L-10,0L10,-16L30,0L50,-16L70,0L90,-16", "#F5405F", 6) + line("M-90,22H90M-90,-38H90", "#FFC0CC", 6), 14, 8), x, y, scale, turn)


@slide("15-1", "The Great one opens an eye: who has taken his pillow?")
def _():
    back = sky("#3A2490", "#A050B0", "#FF8F86", "#FFCB86", "#FFF0C0", horizon=760) + rays(360, 560, 22, "#FFF6DE", .18) + halo(360, 560, 500, "#FFF3C8", .8)
    back += sun(120, 190, 84, "waking", "red") + cloud(610, 120, .9, .7)
    back += heap(360, 800, 1060, 470, 11, (.7, 1.0))
    mid = figure("ratiate", 398, 1000, 1.72, -3, outline=.7, eyes="open shut", pose={"arm-near": 24, "arm-far": -20})
    near = shape("M-130,960C120,930 560,930 850,962V1290H-130Z", down(930, 1100, "#D9684E", "#8A3A5E")) + line("M-130,960C120,930 560,930 850,962", "#FFD8A8", 5)
    near += pillow(62, 946, .95, -68) + figure("enkwo", 142, 1026, .8, eyes="open", hide=("drum", "arm-near"), pose={"head": -14, "arm-far": 40}) + limb("M112,926Q76,930 66,952", "#F2542D", 17)
    near += f'<circle cx="64" cy="956" r="12" fill="#AD6238" stroke="{INK}" stroke-width="5"/>' + notes((214, 800, .5, 14), (238, 760, .4, -8), color="cream")
    near += figure("ewineh", 618, 1026, .76, 0, True, eyes="open", pose={"head": -8}) + bell(470, 1036, .9, 70, "gold") + bell(330, 1034, .7, -60, "copper")
    near += "".join(tuft(x, y, s) for x, y, s in ((260, 1010, .8), (400, 1016, .9), (540, 1020, .7)))
    return back, mid, near


@slide("15-2", "He tells who buys the bells")
def _():
    back = sky("#150C42", "#2A1A6E", "#5A2F8E", "#B05A7A", horizon=760) + stars(60, 560, 12) + cloud(640, 110, .8, .5)
    back += hill([(-120, 720), (120, 680), (400, 730), (640, 680), (840, 720)], "#4A2A7E", "#24145A", "#B8708E") + heap(680, 560, 700, 110, 2, (.3, .4)) + art("map/tree", 60, 690, 1.3)
    smoke = "M352,868C340,780 392,730 372,670C350,640 250,660 190,640C60,640 10,560 50,480C-10,400 50,290 150,300C180,200 330,170 400,230C480,160 620,190 630,290C720,300 750,420 680,480C720,570 640,640 540,630C480,660 420,640 404,672C430,730 384,790 372,868Z"
    mid = halo(360, 420, 430, "#FFB070", .5, 360) + shape(smoke, down(200, 800, "#FFE2B8", "#FFC08A", "#F58A5E"), .96) + line(smoke, "#FFF3D8", 6, .7)
    tale = halo(560, 330, 120, "#FFF6DE", .9) + sun(560, 340, 56, "awake") + hill([(40, 520), (200, 470), (400, 510), (560, 450), (690, 480)], "#E07A5E", "#E07A5E", "", 560, opacity=.0001)
    tale += shape("M54,560C160,500 300,540 420,500C520,470 620,470 688,490C700,570 640,628 540,624C400,650 250,652 190,634C110,630 60,600 54,560Z", "#D9604E", .75)
    tale += line("M640,486C560,500 520,520 560,540C600,566 420,560 380,600", "#FFE2B8", 9, .8, "2 20")
    tale += tribeless(196, 588, .74, look=2) + tribeless(470, 582, .74, look=-2, flip=True)
    tale += limb("M150,496L516,492", "#C98A4E", 9) + bell(332, 588, .78, 0, "gold")
    tale += "".join(put(art("icons/ap"), x, y, .62, t) for x, y, t in ((598, 566, 8), (634, 548, -10), (616, 528, 14)))
    mid += tale
    near = shape("M-130,880C100,830 600,830 850,880V1290H-130Z", down(850, 1100, "#A8506A", "#5A2A72", "#2A1658")) + line("M-130,880C100,830 600,830 850,880", "#F5A87E", 5) + halo(360, 930, 330, "#FFB03A", .8, 170)
    near += campfire(350, 968)
    near += figure("ratiate", 566, 1026, .8, eyes="open", pose={"arm-near": -40, "arm-far": 12})
    near += figure("enkwo", 112, 1026, .84, eyes="open", hide=("drum",), pose={"head": -8}) + figure("ewineh", 232, 1028, .76, eyes="open", pose={"head": -8}, hide=("arm-far",)) + pillow(700, 1010, .7, -20)
    return back, mid, near
