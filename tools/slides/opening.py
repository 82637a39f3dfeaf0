"""How the world fell asleep, who woke up, and the first river: slideshows 11 to 13."""
from slides.kit import *


def bed(x, y, scale=1, sleeper=""):
    plank = "M-20,-4H400Q410,-4 410,8V22Q410,32 398,32H-18Q-30,32 -30,22V8Q-30,-4 -20,-4Z"
    head = "M-34,30V-120Q-34,-146 -8,-146Q18,-146 18,-120V30Z"
    pillow = "M0,-6C-20,-18 -22,-58 0,-70C40,-80 96,-80 128,-68C146,-50 146,-22 128,-6Z"
    cover = "M128,-6C120,-60 140,-96 200,-100C290,-106 360,-100 388,-88Q404,-40 398,-6Z"
    woven = line("M120,-44L146,-66L172,-44L198,-66L224,-44L250,-66L276,-44L302,-66L328,-44L354,-66L380,-44L406,-66", "#FFE7B8", 6) + shape("M100,-24H420V0H100Z", "#D9822E")
    tally = line("M-20,-112v22M-12,-112v22M-4,-112v22M4,-112v22M-24,-94L8,-108M-20,-80v22M-12,-80v22M-4,-80v22M4,-80v22M-24,-62L8,-76M-20,-48v22M-12,-48v22", "#FFE7B8", 3.4, .85)
    return put('<ellipse cx="196" cy="36" rx="226" ry="20" fill="#12072E" fill-opacity=".4"/>' + inked(head, "#B5652E", 6, tally) +
               inked(pillow, "#F2ECFF") + sleeper + inked(cover, "#3FA88C", 6, woven, 18, 9) + inked(plank, "#C9773A", 6, "", 10, 6), x, y, scale)


def terrace(y, top, edge="#FFE7B8", rim="#C9603A"):
    """The round roof that one stands on, like a drum."""
    return (f'<ellipse cx="360" cy="{y + 186}" rx="560" ry="216" fill="{INK}" fill-opacity=".5"/><ellipse cx="360" cy="{y + 180}" rx="556" ry="212" fill="{edge}"/>'
            f'<ellipse cx="360" cy="{y + 190}" rx="546" ry="204" fill="{rim}"/>' +
            put(line(zigzag(0, 0, 540, 506, 64), edge, 12), 360, y + 190, 1).replace("scale(1,1)", "") .replace('<path', '<path transform="scale(1,.374)"', 1) +
            f'<ellipse cx="360" cy="{y + 200}" rx="500" ry="180" fill="{top}"/>')


WIDE_AWAKE = "".join(f'<ellipse cx="{x}" cy="-232" rx="{r}" ry="17" fill="#FFF" stroke="{INK}" stroke-width="4"/><circle cx="{x + 1}" cy="-230" r="5.5" fill="#6B2FB5"/>'
                     f'<path d="M{x - r},-209Q{x},-202 {x + r},-209" class="shade" stroke-width="5"/>' for x, r in ((11, 14), (44, 12)))


@slide("11-2", "Nama's twin counts rams")
def _():
    back = sky("#2A2480", "#5B3BA8", "#B0569E", "#F58A72", "#FFC27A", horizon=640) + stars(34, 300, 2)
    back += halo(560, 560, 330, "#FFD9A0", .8) + sun(560, 560, 128) + cloud(120, 250, .9, .55) + cloud(640, 180, .7, .5)
    back += hill([(-120, 600), (100, 560), (330, 610), (560, 590), (840, 560)], "#A9559A", "#5B3492", "#FFB99A")
    far = hill([(-120, 690), (120, 640), (400, 690), (640, 650), (840, 690)], "#6E3C98", "#3A2078", "#E08AA8")
    far += "".join(lit_hut(x, y, s) for x, y, s in ((60, 664, .34), (128, 660, .26), (640, 668, .36), (570, 676, .26), (712, 672, .3)))
    far += art("map/tree", 260, 690, .9) + veil(640, 1000, "#2A1470/0", "#2A1470/.55")
    way = "M770,640C640,420 520,250 360,250C210,250 90,330 -60,560"
    leap = {"leg-front-near": 48, "leg-front-far": 34, "leg-back-near": -42, "leg-back-far": -30}
    rams = line(way, "#FFF4DC", 5, .6, "2 18")
    for x, y, size, turn in ((664, 520, .34, 44), (560, 366, .42, 30), (404, 312, .52, 4), (222, 356, .6, -22), (60, 470, .7, -40)):
        rams += figure("fourleg", x, y, size, turn, eyes="open", hide=("cap", "cap-fall"), pose=leap, shadow=False)
    near = terrace(840, down(840, 1280, "#6B3A8E", "#35207C")) + halo(250, 880, 330, "#FFD08A", .4)
    face = figure("nama", 50, 16, .86, only=("head",), eyes="open", shadow=False, over={"head": WIDE_AWAKE})
    torso = limb("M30,-92Q4,-60 34,-30", "#F5B82E", 22) + inked("M8,10C0,-50 14,-96 50,-104C92,-100 108,-50 112,10Z", "#F5B82E", 6, shape("M-20,-46H130V-26H-20Z", "#F2542D"))
    arms = limb("M92,-84Q130,-72 148,-96", "#F5B82E", 22) + f'<circle cx="152" cy="-100" r="14" fill="#A9654B" stroke="{INK}" stroke-width="6"/>'
    near += bed(140, 990, 1.0, put(torso, 20, -50) + face) + put(arms, 160, 940)
    near += figure("nama", 628, 1018, .9, 0, True, hide=("arm-far", "ribbon-back"), pose={"head": 8})
    lamp = inked("M-46,0C-70,-40 -46,-86 0,-88C46,-86 70,-40 46,0Q0,16 -46,0Z", "#F5902E", 6, shape("M-30,-40l12,-18l12,18ZM-4,-40l12,-18l12,18ZM22,-40l12,-18l12,18Z", "#FFF3A6")) + line("M0,-88V-112", INK, 8)
    near += halo(50, 950, 190, "#FFD86B", .7) + put(lamp, 40, 1040, 1.25)
    return back, far + rams, near


def dancer(x, y, scale, color, arms="up", flip=False, skin=0, hair="bun", **more):
    return villager(x, y, scale, color, arms=arms, flip=flip, skin=skin, hair=hair, **more)


@slide("11-4", "Everybody fell asleep standing up")
def _():
    back = sky("#150C42", "#2E1C7C", "#6B3AA8", "#B86CC0", "#E8A0C8", horizon=560) + stars(60, 420, 3) + halo(170, 330, 330, "#F2B0DC", .6)
    back += sun(170, 330, 120, "asleep") + cloud(470, 170, .9, .7) + cloud(640, 330, 1.1, .8) + cloud(330, 440, .7, .6)
    back += hill([(-120, 500), (90, 450), (330, 500), (560, 440), (840, 500)], "#9A5CB4", "#5A3398", "#F0B4D0")
    back += mill(590, 452, 1.1) + art("map/hut", 520, 470, .3) + art("map/hut", 660, 472, .34) + art("map/tree", 60, 474, .7)
    mid = hill([(-120, 610), (120, 560), (380, 600), (620, 560), (840, 600)], "#6B40A8", "#3A2280", "#B884D8")
    river = "M520,572C470,610 330,590 300,640C260,700 470,700 470,760C470,830 190,820 60,900L-130,980V1180H330C420,1060 690,880 640,750C610,680 420,690 430,650C450,610 560,620 590,572Z"
    mid += shape(river, down(570, 1100, "#D8B8F0", "#8A7CE0", "#4A48B8")) + line("M380,640H430M470,742H540M330,842H400M150,930H240M420,890H470", "#F4E4FF", 5, .6)
    mid += line("M346,694Q362,710 378,694M396,694Q412,710 428,694", "#3A2280", 6) + nightcap(386, 672, .62, 4, "blue", ink=False)
    for x, y, s in ((90, 640, .62), (10, 664, .5), (180, 628, .42), (690, 650, .6)):
        mid += art("map/hut", x, y, s)
    mid += art("map/laundry", 270, 640, .9) + veil(560, 1000, "#241068/0", "#241068/.42")
    mid += ribbon([(440, 400), (520, 376), (590, 404), (560, 456), (490, 508), (430, 566), (330, 556), (250, 536), (170, 604), (60, 650), (-60, 600), (-160, 520)], 5, 26)
    mid += notes((250, 556, .6, -14), (470, 480, .5, 10), (60, 618, .8, -8), color="violet")
    near = halo(250, 860, 330, "#D9A8FF", .35) + shape("M-130,860C40,800 330,800 470,880C560,940 640,1000 860,1010V1290H-130Z", down(820, 1100, "#7A4AB4", "#3A2080"))
    near += line("M-130,860C40,800 330,800 470,880C560,940 640,1000 860,1010", "#D8A8E8", 5)
    near += dancer(70, 870, .8, "#F2542D", skin=0, hair="puffs") + dancer(368, 880, .8, "#55C95C", skin=2, flip=True, cap="yellow") + drum(222, 872, .62, -8, line("M-40,-4Q-26,12 -12,-4M12,-4Q26,12 40,-4", INK, 7) + f'<circle cy="26" r="7" fill="{INK}"/>')
    near += dancer(120, 1010, .95, "#3D9DF3", "wide", skin=1) + dancer(330, 1024, .95, "#F5B82E", "one", skin=3, hair="spikes")
    ram = figure("fourleg", 590, 1024, 1.15, -10, eyes="shut", pose={"leg-front-near": 40, "leg-front-far": 26, "leg-back-near": -34, "leg-back-far": -20, "head": -12})
    near += '<ellipse cx="590" cy="1034" rx="130" ry="16" fill="#12072E" fill-opacity=".4"/>' + ram + put(art("map/hen"), 636, 862, 1.0, 0, True) + snores(474, 740, 1.1)
    near += snores(660, 780, .7) + notes((440, 1030, .8, 96), (236, 1036, .7, -84), color="violet")
    return back, mid, near


@slide("11-6", "Two are awake, and a calabash has hatched")
def _():
    back = sky("#1B1060", "#3A2490", "#8A4AA8", "#F08A86", "#FFC98A", horizon=620) + stars(44, 320, 4) + halo(360, 420, 430, "#FFD9B0", .8)
    back += rays(360, 760, 20, "#FFF3C8", .12) + sun(360, 380, 150, "waking")
    back += hill([(-120, 560), (110, 520), (360, 550), (600, 515), (840, 560)], "#B4628E", "#5A3080", "#FFC4A8")
    for x, y, s in ((60, 600, .62), (170, 580, .42), (664, 600, .64), (556, 582, .42), (-40, 640, .7), (770, 640, .7)):
        back += art("map/hut", x, y, s)
    mid = hill([(-120, 690), (140, 650), (360, 668), (600, 645), (840, 690)], "#7E3F86", "#3A1E6E", "#F0A0A0")
    for x, y, s, c, n, f in ((70, 742, .62, "#6E5AA8", "blue", False), (160, 716, .52, "#8A5AA0", "green", True), (262, 704, .46, "#6E5AA8", "red", False),
                             (470, 704, .46, "#8A5AA0", "yellow", True), (560, 716, .54, "#6E5AA8", "violet", False), (656, 742, .62, "#8A5AA0", "red", True)):
        mid += villager(x, y, s, c, "#A894D0", 1, "asleep", cap=n, flip=f)
    mid += veil(600, 800, "#2A1470/0", "#2A1470/.5") + halo(360, 840, 420, "#FFE9A8", .9, 330)
    near = shape("M-130,900C60,830 660,830 850,900V1290H-130Z", down(850, 1120, "#F0906A", "#A8486A", "#4A2272")) + line("M-130,900C60,830 660,830 850,900", "#FFE7B8", 5)
    near += halo(360, 960, 320, "#FFF3A6", .7, 90)
    near += shape(burst(360, 780, 212, 19, 5, .7), "#FFCF3D", 1, stroke=INK, stroke_width=7, stroke_linejoin="round") + shape(burst(360, 780, 172, 19, 5, .7), "#FFFBE0")
    shell = lambda d: inked(d, "#E8802A", 7, line("M-140,-30L-112,-56L-84,-30L-56,-56L-28,-30L0,-56L28,-30L56,-56L84,-30L112,-56L140,-30", "#FFE7B8", 6), 20, 10)
    near += shape("M268,930C268,900 452,900 452,930Z", "#7A2E1A") + figure("vedov", 360, 948, 1.0, shadow=False, pose={"ear-near": 14, "ear-far": -14, "lid": (-16, -10, -16)})
    near += put(shell("M-104,-92L-78,-60L-52,-88L-24,-58L4,-88L32,-58L58,-88L80,-60L104,-92C130,-20 70,24 0,24C-70,24 -130,-20 -104,-92Z"), 360, 1004)
    top = "M-96,0L-70,-28L-44,0L-16,-30L12,0L40,-28L66,0L96,-6C96,-66 50,-98 0,-98C-50,-98 -96,-66 -96,0Z"
    near += put(inked(top, "#E8802A", 6, "", 18, 9) + inked("M-8,-96C-10,-124 6,-136 24,-138L28,-122C14,-120 10,-112 10,-96Z", "#5CB848", 5, "", 5, 3), 566, 640, .8, 42)
    near += figure("enkwo", 128, 1010, .98, eyes="open", hide=("drum",), pose={"arm-near": 34, "arm-far": -26, "head": -4})
    near += figure("ewineh", 600, 1012, .9, 0, True, eyes="open", pose={"head": -4})
    near += notes((250, 600, .8, -14), (470, 580, .7, 12), (190, 690, .6, 8))
    return back, mid, near


def mallet(x, y, scale=1, turn=0):
    head = inked(round_path(0, -78, 19, 17), "#FFE7B8", 5, shape("M-22,-74H22V-56H-22Z", "#F2542D"), 8, 4)
    return put(once("mallet", line("M0,34V-66", INK, 16) + line("M0,34V-66", "#D98B45", 7) + head), x, y, scale, turn)


def bread(x, y, scale=1, turn=0):
    loaf = "M-46,0C-52,-30 -26,-40 0,-40C26,-40 52,-30 46,0Q0,10 -46,0Z"
    return put(inked(loaf, "#E8A04A", 5.5, line("M-24,-30L-14,-10M-2,-34L6,-12M20,-32L26,-12", "#FFE7B8", 6), 12, 7), x, y, scale, turn)


def yawning_hut(x, y, scale, flip=False):
    eyes = line("M-58,-44Q-46,-32 -34,-44M34,-44Q46,-32 58,-44", "#5A2A4E", 6) + shape("M-22,8V-38Q-22,-66 0,-66Q22,-66 22,-38V8Z", "#4A1E40") + shape("M-15,8Q-16,-14 0,-14Q16,-14 15,8Z", "#E8707A")
    return put(art("map/hut") + eyes, x, y, scale, 0, flip)


@slide("12-1", "Vuve yawns, and its baker lights her oven")
def _():
    back = sky("#6A4AC0", "#B86AB8", "#FF9A86", "#FFD08A", "#FFF0C0", horizon=600) + rays(170, 400, 20, "#FFF6DE", .16) + halo(170, 400, 380, "#FFF3C8", .9)
    back += sun(170, 400, 126, "waking", "red") + cloud(560, 130, .9, .8) + cloud(340, 70, .6, .6)
    back += hill([(-120, 520), (120, 480), (360, 520), (610, 470), (840, 520)], "#F5A58A", "#C8607A", "#FFE7C0")
    back += mill(640, 474, 1.2) + art("map/tree", 330, 516, .8) + art("map/laundry", 430, 508, 1.1)
    mid = hill([(-120, 620), (140, 590), (400, 640), (620, 590), (840, 620)], "#E07A66", "#A8456A", "#FFD0A0")
    mid += yawning_hut(52, 690, .95) + yawning_hut(240, 668, .62, True) + yawning_hut(-70, 720, .9)
    mid += yawning_hut(690, 676, .7) + veil(620, 1000, "#7A2A6A/0", "#5A1E5E/.35")
    mid += notes((120, 560, .5, -10), (266, 566, .4, 10), color="cream")
    smoke = "M486,470C440,400 560,350 510,280C470,220 350,250 330,180C316,130 380,100 430,120"
    near = line(smoke, "#FFF6EC", 46, .5) + line(smoke, "#FFFFFF", 24, .55)
    near += shape("M-130,840C120,800 500,820 850,860V1290H-130Z", down(820, 1100, "#D9684E", "#9A3E5E", "#4A2272")) + line("M-130,840C120,800 500,820 850,860", "#FFD8A8", 5)
    dome = "M300,900C292,680 360,560 486,560C612,560 684,680 676,900Q488,930 300,900Z"
    mouth = "M396,908V800Q396,716 488,716Q580,716 580,800V908Q488,922 396,908Z"
    zig = line("M280,690L310,660L340,690L370,660L400,690L430,660L460,690L490,660L520,690L550,660L580,690L610,660L640,690L670,660L700,690", "#FFE7B8", 8, .9)
    oven = inked("M452,580V500Q452,476 486,476Q520,476 520,500V580Z", "#B5563A", 6) + inked(dome, "#D9744A", 8, put(zig, 0, -46) + zig.replace("690", "650").replace("#FFE7B8", "#A8402E"), 34, 16)
    fire = "M412,912C400,860 430,850 432,812C456,830 456,850 462,862C470,820 500,800 494,760C530,790 534,830 530,858C548,846 552,834 552,820C580,860 580,890 564,912Z"
    oven += inked(mouth, "#5A1830", 7, halo(488, 900, 130, "#FFB03A", 1) + shape(fire, "#FF7F32") + shape("M440,912C436,880 458,870 462,846C480,862 484,872 486,884C500,864 506,846 504,826C530,860 540,890 530,912Z", "#FFE36B"), 10, 1)
    oven += line("M352,756Q376,780 400,756M576,756Q600,780 624,756", INK, 9)
    near += '<ellipse cx="490" cy="914" rx="216" ry="24" fill="#12072E" fill-opacity=".35"/>' + oven + halo(488, 920, 260, "#FFC85A", .5, 110)
    apron = inked("M-28,-96H28L36,-22Q0,-10 -36,-22Z", "#FFF4DC", 5, line("M-40,-40L-24,-54L-8,-40L8,-54L24,-40L40,-54", "#F2542D", 5), 8, 4)
    peel = limb("M-60,-10L150,-92", "#C98A4E", 10) + inked("M140,-108L206,-136Q222,-104 202,-88L152,-76Z", "#D9A05A", 5) + bread(178, -104, .8, -20)
    near += villager(206, 1016, 1.62, "#9B5DE5", "#E8CCFF", 1, "yawn", "carry", hair="wrap", hold=apron + peel)
    near += figure("vedov", 624, 1022, .78, 0, True, pose={"head": 6})
    tray = inked("M-110,0H110Q118,0 112,14L100,26H-100L-112,14Q-118,0 -110,0Z", "#B5652E", 6)
    near += put(bread(-56, 0, .95) + bread(50, 0, .95) + bread(-4, -34, .95) + tray, 456, 1006)
    near += art("map/hen", 610, 610, 1.15, 20)
    return back, mid, near


@slide("12-2", "The whole village is in pyjamas, and nobody talks about it")
def _():
    back = sky("#4A8FE0", "#86BEEA", "#D8ECEA", "#FFF3CC", horizon=560) + rays(560, 200, 20, "#FFFFFF", .16) + halo(560, 210, 330, "#FFF6D0", .9) + sun(560, 210, 120)
    back += bank(520, 80, 4, "#FFFFFF", "#CFE6F6", .8) + hill([(-120, 520), (130, 490), (380, 530), (620, 490), (840, 520)], "#F7B08A", "#E0806A", "#FFF0D0")
    back += mill(120, 494, 1.7) + nightcap(120, 362, .5, 0, "violet", ink=False) + art("map/tree", 610, 500, 1.1) + nightcap(606, 426, .62, -6, "green", ink=False)
    mid = hill([(-120, 590), (140, 560), (380, 600), (620, 560), (840, 590)], "#F09070", "#D0605A", "#FFE0B8")
    for x, y, s in ((20, 640, .9), (190, 612, .6), (700, 640, .95), (540, 610, .6)):
        mid += art("map/hut", x, y, s)
    garland = "M-130,380Q120,520 360,430Q600,520 850,360"
    mid += line(garland, "#7A3F6A", 3)
    for x, y, c, l in ((60, 446, "#F2542D", "#FFE7B8"), (170, 462, "#3D9DF3", "#DDF2FF"), (288, 446, "#55C95C", "#E8FFC8"), (430, 446, "#9B5DE5", "#E8CCFF"), (546, 462, "#F5B82E", "#FFF6DE"), (650, 446, "#F5405F", "#FFD6DE")):
        mid += put(shape("M-22,0H22L34,24L22,32L18,26V58H-18V26L-22,32L-34,24Z", c) + shape("M-8,0H0V58H-8ZM10,0H16V58H10Z", l, .8), x, y, .95, 3)
    road = "M330,600C250,660 480,700 400,780C320,860 60,900 -60,1100V1290H840V1100C760,960 640,900 600,800C570,720 410,660 420,600Z"
    mid += shape(road, down(600, 1100, "#FFE0B0", "#FFC88E", "#E89A70"), .8)
    crowd = ((352, 690, .5, "#3D9DF3", "half", "down", "bun", ""), (434, 706, .54, "#F5405F", "half", "front", "puffs", ""), (300, 758, .68, "#9B5DE5", "half", "down", "spikes", ""))
    for n, (x, y, s, c, m, a, h, cap) in enumerate(crowd):
        mid += villager(x, y, s, c, skin=n, mood=m, arms=a, hair=h, cap=cap, flip=n % 2 == 0)
    basket = inked("M-36,-30H36L26,14H-26Z", "#D9A05A", 5, line("M-40,-14H40", "#8A5A2E", 5)) + "".join(f'<circle cx="{x}" cy="-38" r="13" fill="#F2542D" stroke="{INK}" stroke-width="5"/>' for x in (-22, 2, 24))
    near = villager(196, 862, 1.06, "#F2542D", skin=1, mood="half", arms="front", hair="wrap", hold=put(basket, 16, -52))
    collar = line("M-34,-94Q0,-62 34,-94", "#FFCF3D", 13) + line("M-30,-92Q0,-64 30,-92", "#F79E1F", 4)
    staff = limb("M66,6V-176", "#C98A4E", 9) + f'<circle cx="66" cy="-186" r="15" fill="#FFCF3D" stroke="{INK}" stroke-width="5"/>'
    near += villager(378, 908, 1.34, "#3D9DF3", "#DDF2FF", 3, "half", "one", hair="none", hold=collar + staff, cap="yellow")
    near += '<ellipse cx="586" cy="806" rx="74" ry="11" fill="#12072E" fill-opacity=".3"/>'
    goat = shape("M-62,-112H86V-52H-62Z", "none") + "".join(shape(f"M{x},-116h14v66h-14Z", "#FFE7B8", .75) for x in (-30, -2, 26, 54))
    near += figure("fourleg", 580, 806, .86, eyes="open", over={"body": goat})
    near += figure("enkwo", 112, 1026, .92, eyes="open", pose={"head": -6, "arm-near": -12, "arm-far": 16}) + figure("ewineh", 610, 1028, .8, 0, True, eyes="open shut", pose={"head": 4}, hide=("arm-far",))
    near += figure("vedov", 366, 1028, .62, over={"belly": "".join(shape(f"M{x},-104h12v100h-12Z", "#8FDCFF", .85) for x in (-34, -8, 18))})
    return back, mid, near


def river_morning(x=250):
    back = sky("#3F8FE0", "#8CC8F0", "#FFE9B0", "#FFD890", horizon=520) + rays(x, 380, 20, "#FFFFFF", .18) + halo(x, 380, 360, "#FFF6C8", .9) + sun(x, 380, 122)
    back += cloud(560, 150, 1, .85) + cloud(80, 130, .8, .7) + art("map/wind", 430, 240, 1.2, opacity=.7)
    back += hill([(-120, 510), (130, 470), (380, 505), (620, 450), (840, 480)], "#F7D070", "#D9A040", "#FFF6D0") + mill(560, 468, 1.5)
    for x, y, s in ((40, 500, .9), (96, 494, 1), (440, 500, .9), (496, 490, 1), (640, 478, 1), (700, 476, 1.1)):
        back += art("map/millet", x, y, s)
    water = shape("M-130,560C100,530 500,560 850,530V1290H-130Z", down(530, 1100, "#BDF0F4", "#55BCE4", "#2878C8", "#2A4AA0")) + line("M-130,560C100,530 500,560 850,530", "#FFFFFF", 4, .8)
    water += line("M60,610H130M300,600H400M540,590H600M20,700H120M420,690H520M250,770H330M600,760H690M-40,800H40", "#FFFFFF", 5, .5)
    water += halo(x, 610, 170, "#FFF3B0", .7, 60)
    return back, water


def jetty(x, y, width, planks=9):
    posts = "".join(inked(f"M{x + n * width / 3 - 12:.0f},{y + 4}V{y + 190}H{x + n * width / 3 + 12:.0f}V{y + 4}Z", "#8A4E2E", 6) for n in range(4))
    step = width / planks
    boards = "".join(inked(f"M{x + n * step:.0f},{y}h{step - 3:.0f}l-8,36h{-step + 3:.0f}Z", ("#D9924E", "#C9803E")[n % 2], 5, "", 8, 5) for n in range(planks))
    return posts + boards


@slide("13-1", "Ewineh unties the ferry, and has packed")
def _():
    back, water = river_morning()
    jar = inked("M-30,0C-50,-30 -44,-64 -18,-74V-88H18V-74C44,-64 50,-30 30,0Z", "#3FA8C8", 5.5, line("M-50,-34L-36,-48L-22,-34L-8,-48L6,-34L20,-48L34,-34L48,-48", "#FFF4DC", 5)) + shape("M-14,-92h28v-10h-28Z", "#B5652E", 1, stroke=INK, stroke_width=5)
    coil = "".join(f'<ellipse cx="0" cy="{-y}" rx="40" ry="14" fill="#E8C080" stroke="{INK}" stroke-width="5"/>' for y in (10, 24, 38)) + f'<ellipse cx="0" cy="-40" rx="18" ry="6" fill="#7A4A2E"/>'
    maps = "".join(put(inked("M-9,0V-104H9V0Z", c, 5, shape("M-10,-60H10V-48H-10Z", "#F2542D")) + f'<ellipse cy="-104" rx="9" ry="5" fill="#FFF4DC" stroke="{INK}" stroke-width="4"/>', x, -16 + (n % 2) * 4, 1, t)
                   for n, (x, t, c) in enumerate(((-52, -14, "#FFE7B8"), (-40, -9, "#F7D89A"), (-29, -6, "#FFF0CF"), (-18, -3, "#FFE7B8"), (-8, 0, "#F7D89A"), (2, 1, "#FFF0CF"), (12, 3, "#FFE7B8"), (22, 6, "#F7D89A"), (32, 8, "#FFF0CF"), (42, 11, "#FFE7B8"), (54, 15, "#F7D89A"))))
    box = inked("M-64,0V-50H64V0Z", "#B5652E", 6, line("M-64,-25H64", "#7A3E22", 5))
    crew = put(maps + box, 152, -30, .95) + put(jar, -176, -34, 1.05) + put(coil, -84, -34, .95) + figure("vedov", 30, -36, .56, shadow=False)
    near = ferry(424, 880, .93, -1, crew)
    near += line("M40,932C140,900 300,900 440,936C560,960 640,930 760,940", "#FFFFFF", 7, .7) + shape("M-130,950C60,920 200,960 380,946C540,934 640,966 850,944V1290H-130Z", down(930, 1100, "#3F98DC", "#2A5AB0"), .82)
    dock = jetty(-140, 962, 420)
    post = inked("M-20,0V-120Q-20,-134 0,-134Q20,-134 20,-120V0Z", "#A8602E", 6, shape("M-22,-104H22V-90H-22Z", "#FFE7B8"))
    rope = "M234,868C300,940 160,980 120,926C100,900 78,914 70,930"
    near += dock + put(post, 242, 966, 1.0) + limb("M222,886Q242,896 262,886M222,902Q242,912 262,902", "#E8C080", 7)
    near += figure("ewineh", 100, 968, 1.2, eyes="open", hide=("arm-far",), pose={"arm-near": -60, "head": 6}, lean=6)
    near += limb("M140,780Q176,822 204,858", "#1F5FBF", 22) + f'<circle cx="208" cy="864" r="15" fill="#6B3A28" stroke="{INK}" stroke-width="6"/>'
    near += limb("M208,868C170,930 250,944 226,900", "#E8C080", 7) + art("map/fish", 560, 1010, 1.5, -12)
    return back, water, near


@slide("13-2", "Enkwo has packed nothing but drumsticks")
def _():
    back, water = river_morning(590)
    crew = figure("ewineh", 20, -34, .86, 0, True, eyes="open", shadow=False, pose={"head": -4}) + figure("vedov", 156, -36, .5, shadow=False) + put(mallet(0, 0), 176, -116, .8, 30)
    near = ferry(500, 872, .82, 3, crew)
    near += shape("M-130,950C60,920 200,960 380,946C540,934 640,966 850,944V1290H-130Z", down(930, 1100, "#3F98DC", "#2A5AB0"), .82)
    near += jetty(-140, 966, 470)
    chance, sticks = random.Random(8), ""
    for n in range(62):
        level = n / 62
        x, y = 196 + chance.uniform(-1, 1) * (104 - 44 * level) + 60 * level * level, 760 - 560 * level + chance.uniform(-12, 12)
        sticks += mallet(x, y, .92, chance.choice((86, 94, -88, -95, 78, -76, 100, 66, -64)) + chance.uniform(-6, 6))
    near += figure("enkwo", 176, 972, 1.16, eyes="open", hide=("arm-near", "arm-far", "head", "drum"), pose={"leg-near": 18, "leg-far": -18}) + sticks
    near += figure("enkwo", 176, 980, 1.16, eyes="open", only=("head",), pose={"head": (-10, -4, 4)}, shadow=False)
    for way in ("M128,842Q70,830 92,776", "M226,842Q300,836 284,776"):
        near += limb(way, "#F2542D", 24) + (lambda end: f'<circle cx="{end[0]}" cy="{end[1]}" r="16" fill="#AD6238" stroke="{INK}" stroke-width="6"/>')(way.rsplit(" ", 1)[1].split(","))
    for x, y, t in ((330, 420, 40), (372, 560, 110), (60, 330, -50), (350, 250, 20), (20, 948, 96), (300, 990, 84), (396, 700, 150)):
        near += mallet(x, y, .9, t)
    near += line("M352,380Q384,390 390,420M404,520Q430,540 428,570", "#FFFFFF", 6, .8) + put(mallet(0, 0), 430, 1004, .8, 70) + line("M380,1006H480", "#FFFFFF", 6, .7)
    return back, water, near
