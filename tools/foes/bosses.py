"""The big sleepers of Isao, each twice as large as those of his kind."""
from foes.creatures import AMBER, BLACK, CREAM, PLUM, clock, paw, traka_body, traka_ear, traka_head, traka_tail
from foes.kit import *

GOLD = "#FFCF3D"


def asleep(lashes):
    """Long ones, seen while the eyes are shut."""
    return f'<g class="shut">{line(lashes, INK, 4)}</g>'


@foe("traka-tamer", "The tamer of trakas: a top hat, and a book upside down")
def _():
    k, skin, red = 1.8, "#A9654B", "#C8324A"

    def tails():
        return large(k, inked("M18,-120C52,-116 76,-80 92,-34L66,-42L58,-18L34,-44Z", "#8E1F3A", 6, line("M60,-84L76,-44", GOLD, 4), 12, 6))

    def book():
        page = "M0,-40Q-30,-56 -64,-44V28Q-30,16 0,32Q30,16 64,28V-44Q30,-56 0,-40Z"
        # On its cover a house hangs from the sky.
        cover = shape("M18,14V-8H46V14ZM12,-8H52L32,-26Z", GOLD) + dots(GOLD, (-34, 4, 10)) + line("M-34,-12V-18M-50,4H-56M-18,4H-12M-46,-8L-50,-12M-22,-8L-18,-12", GOLD, 4) + line("M0,-40V32", INK, 4)
        return large(k, f'<g transform="translate(-92,-92) rotate(-6)">{inked("M0,-46Q-30,-62 -60,-50V-40H60V-50Q30,-62 0,-46Z", "#FFF6DE", 5, "", 4, 3)}{inked(page, "#2F7A8E", 6, cover, 13, 7)}</g>' + sleeve("M-36,-94Q-46,-58 -74,-66", red, 15, 10, skin))

    def leg(x):
        boot = f"M{x + 13},-30H{x - 12}V-16Q{x - 32},-14 {x - 32},-4Q{x - 32},1 {x - 26},1H{x + 8}Q{x + 14},1 {x + 13},-5Z"
        return large(k, limb(f"M{x},-48V-26", "#FFF0CF", 13) + inked(boot, "#4A2A4E", 6, line(f"M{x - 12},-26H{x + 13}", GOLD, 4), 8, 5))

    def body():
        d = "M-6,-204C28,-206 46,-184 46,-154C48,-130 68,-110 66,-80C62,-48 34,-38 -4,-38C-44,-38 -70,-52 -70,-84C-70,-112 -52,-128 -52,-154C-52,-186 -34,-203 -6,-204Z"
        vest = shape("M-80,-116Q0,-96 80,-118V-20H-80Z", red) + shape("M-34,-112L10,-108L2,-30H-52Z", CREAM) + line("M-26,-112L-42,-30M-12,-110L-24,-30M4,-108L-6,-30", PLUM, 6) + line("M-34,-112L-54,-30M10,-108L4,-30", GOLD, 4) + line("M-76,-62Q0,-40 80,-64", "#8E1F3A", 5)
        tache = inked("M-14,-138C-30,-148 -52,-142 -62,-128C-72,-118 -84,-128 -76,-138C-96,-136 -96,-108 -72,-108C-50,-106 -30,-112 -14,-126C0,-112 20,-106 40,-108C62,-108 62,-136 44,-138C50,-128 38,-118 30,-128C20,-142 2,-148 -14,-138Z", "#3A2358", 5, "", 6, 4)
        whistle = line("M-40,-112Q-8,-78 26,-114", GOLD, 4) + dots("#BFD0E8", (-8, -88, 9), edge=5) + line("M-14,-96H-24", INK, 9) + line("M-14,-96H-24", "#BFD0E8", 3)
        nose = inked(round_path(-18, -148, 11, 10), "#C9785A", 5, "", 5, 4)
        return large(k, inked(d, skin, 6, vest, 19, 10) + eyes((-36, -162, 9), (6, -162, 10.5)) + line("M-48,-180Q-36,-188 -26,-180M-4,-181Q8,-189 20,-180", "#3A2358", 6) + cheeks((26, -144, 9)) + nose + tache + whistle)

    def hat():
        tube = "M-42,-6L-48,-92Q0,-106 48,-92L42,-6Z"
        brim = "M-78,-6C-70,-18 -50,-12 0,-12C50,-12 70,-18 78,-8C74,8 44,12 0,12C-44,12 -74,8 -78,-6Z"
        return '<g transform="translate(-6,-352) rotate(-4) scale(1.5)">' + thinner(inked(tube, "#5A2A6E", 6, shape("M-60,-42H60V-12H-60Z", GOLD) + line("M-52,-20L-40,-34L-28,-20L-16,-34L-4,-20L8,-34L20,-20L32,-34L44,-20L56,-34", "#C8324A", 5), 17, 10) + inked(brim, "#5A2A6E", 6, "", 9, 5), .68) + "</g>"
    cap = nightcap(-2, -420, 1.45, 0, "yellow", edge=GOLD)
    return built("scamp", k, tail=tails, leg_far=lambda: leg(16), leg_near=lambda: leg(-20), body=body, cap_fall=cap["cap_fall"], cap=(*cap["cap"][:2], hat),
                 arm_far=book, arm_near=lambda: large(k, limb("M-2,-66L70,-18", "#C98A4E", 5) + sleeve("M32,-100Q58,-74 20,-56", red, 15, 10, skin)))


def brow(way):
    """His orders."""
    return put(inked("M0,8C16,-18 44,-34 74,-30C100,-28 112,-46 108,-62C128,-44 120,-8 92,0C98,4 104,4 110,2C92,20 50,16 34,14C20,16 8,16 0,8Z", "#FFF6DE", 6, line("M20,2Q50,-16 78,-14", "#CDBDF5", 4.5), 10, 5), -12 + 3 * way, -203, 1.0, 0, way < 0)


@foe("tribeless-general", "The General: a brass mask, and two enormous eyebrows")
def _():
    k = 1.6

    def body():
        coat = "M-8,-204C22,-206 46,-194 52,-172C60,-126 72,-66 90,-18C94,-6 84,2 70,-4L50,-14L30,2L10,-12L-10,2L-30,-12L-50,2L-68,-8C-84,-2 -94,-10 -90,-22C-78,-66 -68,-126 -64,-174C-56,-194 -36,-203 -8,-204Z"
        inside = shape("M24,-210C46,-150 64,-80 96,0H48C50,-70 42,-140 14,-196Z", "#12505A") + line("M-70,-150L74,-20", GOLD, 17) + line("M-66,-156L80,-26M-76,-142L66,-14", "#B3172F", 4)
        bells = "".join(put(inked("M-10,0C-8,-6 -8,-18 0,-18C8,-18 8,-6 10,0Z", GOLD, 4.5, "", 4, 2) + dots("#FFFFFF", (0, 3, 6), edge=3.5), x, y, 1) for x, y in ((18, -112), (38, -104), (24, -84), (44, -76)))
        shoulders = "".join(inked(f"M{x - 30},-168Q{x},-192 {x + 30},-168L{x + 32},-156H{x - 32}Z", GOLD, 6, "", 8, 4) + line("".join(f"M{x - 26 + n * 10},-154V-142" for n in range(6)), "#D98E1A", 5) for x in (-62, 50))
        return large(k, inked(coat, "#1F7A80", 6, inside, 20, 11) + bells + shoulders)

    def head():
        hood = inked("M-52,-176C-56,-224 -34,-248 -6,-248C26,-248 44,-224 42,-178C40,-150 20,-138 -6,-138C-32,-138 -50,-150 -52,-176Z", "#12404E", 6, "", 15, 9)
        mask = inked(round_path(-12, -188, 35, 42), "#E0AC48", 6, shape("M-60,-166H40V-140H-60Z", "#B5782A") + line("M-12,-178V-166M-24,-157Q-12,-153 0,-157", "#8A5212", 5), 15, 7)
        asleep = '<g class="shut">' + line("M-36,-181Q-26,-171 -17,-181M-7,-181Q3,-171 12,-181", "#8A5212", 5) + "</g>"
        return large(k, hood + cotton(-52, -186, 1.1) + cotton(30, -186, 1.1) + mask + asleep + eyes((-26, -178, 7.5), (3, -178, 8.5), shut_too=False) + brow(-1) + brow(1))

    def arm():
        baton = limb("M-78,-22L-108,-150", "#B3172F", 9) + cotton(-110, -158, 1.3) + dots(GOLD, (-78, -22, 8), edge=5)
        return large(k, baton + sleeve("M-20,-134Q-50,-88 -86,-108", "#1F7A80", 22, 14, "#F4EEFF") + line("M-66,-108L-62,-90", GOLD, 7))
    return built("cloak", k, body=body, head=head, **nightcap(-10, -386, 1.4, 5, "blue", edge=GOLD), arm=arm)


@foe("ney-ogum", "Ney Ogum, the smith: a hammer as large as he is, and plugs in his ears")
def _():
    skin = "#7A4030"

    def hammer():
        head = inked("M-92,-52H92Q102,-52 102,-42V42Q102,52 92,52H-92Q-102,52 -102,42V-42Q-102,-52 -92,-52Z", "#8E86B5", 6, shape("M-110,-60H-66V60H-110ZM66,-60H110V60H66Z", "#6A6296") + line("M-50,24L-34,2L-18,24L-2,2L14,24L30,2L46,24", "#F58A3A", 8), 28, 15)
        return f'<g transform="translate(-196,-250) rotate(-7)">{limb("M0,190V-170", "#B5652E", 22)}{line("M-6,40L12,52M-6,64L12,76M-6,88L12,100", "#FFE7B8", 6)}<g transform="translate(0,-190)">{head}</g></g>'

    def arm(way):
        return (hammer() if way < 0 else "") + limb(f"M{60 * way},-262C{120 * way},-268 {150 * way},-230 {190 * way},-{246 if way < 0 else 170}", skin, 44) + inked(f"M{146 * way},-{268 if way < 0 else 236}L{172 * way},-{278 if way < 0 else 226}L{184 * way},-{216 if way < 0 else 176}L{152 * way},-{206 if way < 0 else 186}Z", GOLD, 6, "", 9, 5) + \
            inked(round_path(196 * way, -246 if way < 0 else -158, 32), skin, 6, line(f"M{186 * way},-{262 if way < 0 else 146}V-{238 if way < 0 else 134}M{200 * way},-{264 if way < 0 else 148}V-{240 if way < 0 else 134}", "#4A2418", 4), 15, 9)

    def body():
        anvil = inked("M-150,-92H128Q140,-92 140,-80Q138,-56 84,-54L66,-34Q62,-26 84,-20V1H-84V-20Q-62,-26 -66,-34L-84,-54Q-140,-60 -150,-92Z", "#5E568E", 6, line("M-140,-80H130", "#A9A0D0", 6), 22, 12)
        chest = inked("M0,-322C60,-322 112,-300 118,-250C122,-200 100,-140 92,-88H-92C-100,-140 -122,-200 -118,-250C-112,-300 -60,-322 0,-322Z", skin, 6, "", 30, 16)
        apron = inked("M-62,-262H62L84,-112Q88,-70 58,-66H-58Q-88,-70 -84,-112Z", "#B5703A", 6, line("M-100,-122L-74,-146L-48,-122L-22,-146L4,-122L30,-146L56,-122L82,-146L108,-122", "#FFE0A0", 8) + line("M-60,-248H60", "#8A4E22", 7) + inked("M-34,-216H34V-178Q34,-168 24,-168H-24Q-34,-168 -34,-178Z", "#C98248", 5, "", 8, 5), 26, 14)
        return anvil + line("M-62,-262L-44,-326M62,-262L44,-326", INK, 22) + line("M-62,-262L-44,-326M62,-262L44,-326", "#8A4E22", 10) + chest + line("M-60,-262L-46,-318M60,-262L46,-318", "#8A4E22", 13) + apron

    def head():
        face = inked("M-86,-392C-92,-454 -56,-486 0,-486C56,-486 92,-454 86,-392C82,-340 50,-314 0,-314C-50,-314 -82,-340 -86,-392Z", skin, 6, "", 24, 13)
        plug = lambda way: inked(f"M{82 * way},-418L{122 * way},-428Q{132 * way},-402 {122 * way},-378L{82 * way},-386Z", "#E8C08A", 6, line(f"M{98 * way},-420V-384", "#B5804A", 5), 9, 5)
        beard = inked("M-88,-386C-70,-372 -52,-378 -40,-384C-20,-394 20,-394 40,-384C52,-378 70,-372 88,-386C96,-330 70,-292 44,-300C36,-268 12,-256 0,-240C-12,-256 -36,-268 -44,-300C-70,-292 -96,-330 -88,-386Z", "#F2672E", 6, line("M-56,-352Q-50,-320 -34,-306M56,-352Q50,-320 34,-306M-18,-340Q-16,-300 0,-268M20,-340Q18,-300 6,-280", "#FFC15A", 7), 17, 10)
        nose = inked(round_path(-4, -398, 20, 17), "#9A5640", 6, "", 8, 6)
        return plug(-1) + plug(1) + face + eyes((-40, -420, 16), (34, -420, 18)) + line("M-70,-450L-20,-440M64,-450L14,-440", "#F2672E", 13) + beard + nose + line("M-18,-358Q-2,-350 14,-358", INK, 7)
    return built("post", 2, arm_far=lambda: arm(1), body=body, arm_near=lambda: arm(-1), head=head, **nightcap(4, -470, 1.7, 4, "red", edge=GOLD))


@foe("traka-matron", "The Matron of the trakas, with a nest on her head")
def _():
    k = 1.8

    def body():
        shawl = inked("M-70,-136C-40,-152 0,-150 26,-140C40,-110 36,-78 20,-58L6,-70L-10,-54L-26,-68L-44,-52L-60,-66L-80,-60C-90,-96 -84,-124 -70,-136Z", "#F2713D", 6, line("M-86,-84L-70,-98L-54,-84L-38,-98L-22,-84L-6,-98L10,-84L26,-98L40,-84", "#FFE7B8", 6), 13, 8)
        return large(k, traka_body("M52,-150Q68,-100 50,-36M80,-150Q96,-100 78,-36") + shawl)

    def head():
        lashes = asleep("M-88,-142L-96,-137M-80,-138L-84,-130M-56,-138L-62,-130M-45,-134L-46,-125M-35,-138L-29,-131")
        return large(k, traka_head(lashes) + inked(round_path(-8, -120, 9), GOLD, 5, "", 4, 3))

    def nest():
        twigs = "".join(line(d, INK, 11) + line(d, c, 5) for d, c in (("M-62,-8Q0,10 62,-10", "#8A5A34"), ("M-66,-20Q0,0 66,-22", "#B5804A"), ("M-60,-30Q0,-14 60,-34", "#8A5A34"), ("M-56,-14L-78,-30M50,-16L74,-34M-30,0L-44,12M26,0L44,10", "#B5804A")))
        bowl = inked("M-64,-34Q0,-18 64,-36C64,-4 40,12 0,12C-40,12 -64,-2 -64,-34Z", "#A8703E", 6, "", 12, 6)
        egg = lambda x, t: put(inked("M0,-34C16,-34 22,-14 20,0H-20C-22,-14 -16,-34 0,-34Z", "#FFFDF4", 5.5, line("M-24,-22L24,-10", PLUM, 6), 8, 4), x, -26, 1, t)
        return f'<g transform="translate(-94,-346) rotate(-8) scale(1.35)">{thinner(egg(-32, -12) + egg(34, 12) + bowl + twigs, .74)}</g>'
    legs = {"leg_back_far": (66, "#DCC8B0"), "leg_front_far": (-26, "#DCC8B0"), "leg_back_near": (44, CREAM), "leg_front_near": (-50, CREAM)}
    return built("fourleg", k, tail=lambda: large(k, traka_tail()), **{name: (lambda x=x, tone=tone: large(k, paw(x, tone))) for name, (x, tone) in legs.items()}, body=body, head=head,
                 **nightcap(-96, -384, 1.1, -8, "yellow", edge=GOLD, over=nest), horn=lambda: large(k, traka_ear()))


@foe("manyang", "Manyang, who dreams everybody's timetable: six arms, a clock in each hand")
def _():
    k = 1.8

    def abdomen():
        return large(k, inked("M18,-86C22,-130 84,-148 112,-112C134,-80 116,-26 74,-22C40,-20 18,-50 18,-86Z", BLACK, 6, line("M52,-150Q34,-90 54,-10M86,-150Q72,-90 90,-10", AMBER, 14), 17, 10))

    def arms(way, *ends):
        return large(k, "".join(clock(x, y, .92, t, h) + sleeve(f"M{30 * way},{sy}Q{(30 * way + x) / 2:.0f},{(sy + y) / 2 + 14:.0f} {x - 16 * way * .6:.0f},{y + 14}", "#E88A2E", 11, 7, BLACK) for x, y, t, h, sy in ends))

    def slipper(x):
        return large(k, limb(f"M{x},-50V-14", BLACK, 8) + inked(f"M{x + 14},-16Q{x - 6},-22 {x - 16},-14Q{x - 34},-12 {x - 34},-2Q{x - 34},1 {x - 30},1H{x + 10}Q{x + 16},1 {x + 14},-16Z", "#F28AB0", 6, "", 8, 5) + dots("#FFFFFF", (x - 20, -15, 8), edge=4.5))

    def body():
        gown = "M-4,-130C20,-130 36,-118 40,-98C48,-72 54,-52 56,-34C40,-26 -44,-26 -62,-34C-58,-52 -52,-72 -46,-98C-42,-118 -26,-130 -4,-130Z"
        trim = shape("M-30,-134L-8,-84L-12,-20H8L6,-84L26,-134L4,-120Z", "#FFF0CF") + line("M-60,-72Q0,-58 60,-74", "#B3172F", 8) + line("M-64,-40L-50,-52L-36,-40L-22,-52M14,-52L28,-40L42,-52L56,-40", "#FFE08A", 5)
        head = "M-60,-158C-64,-190 -40,-212 -6,-212C28,-212 48,-190 46,-160C44,-132 20,-122 -8,-122C-40,-122 -58,-132 -60,-158Z"
        lashes = asleep("M-46,-158L-53,-152M-38,-154L-42,-147M16,-152L18,-145M26,-157L32,-151")
        return large(k, inked(gown, "#F59A36", 6, trim, 16, 9) + inked(head, "#5A4478", 6, '<ellipse cx="-18" cy="-134" rx="34" ry="13" fill="#8A70A8"/>', 16, 10) + eyes((-34, -166, 10.5), (8, -166, 12)) + lashes + cheeks((26, -146, 9), (-50, -148, 7), color=AMBER) + line("M-24,-140Q-14,-134 -4,-141", "#F5405F", 7))

    def antennae():
        way = "M-26,-200C-36,-232 -58,-246 -80,-240M10,-206C18,-238 42,-252 64,-244"
        return large(k, line(way, INK, 11) + line(way, BLACK, 3) + dots(AMBER, (-84, -239, 9), (68, -242, 9), edge=5.5))

    def crown():
        return '<g transform="translate(-8,-376) rotate(3)">' + inked("M-74,6L-88,-62L-50,-30L-28,-84L0,-36L28,-84L50,-30L88,-62L74,6Q0,-14 -74,6Z", AMBER, 6, shape("M-90,-10Q0,-30 90,-10V20H-90Z", "#E0781A"), 18, 10) + dots("#FFF3A6", (-88, -64, 10), (-28, -86, 11), (28, -86, 11), (88, -64, 10), edge=5.5) + dots("#F5405F", (0, -8, 9), edge=5) + "</g>"
    return built("scamp", k, sack=abdomen, arm_near=lambda: arms(1, (64, -182, 12, "M0,0V-12M0,0L-9,5", -104), (92, -132, 20, "M0,0L9,-8M0,0L9,5", -92), (78, -72, 30, "M0,0V-12M0,0H9", -76)), leg_far=lambda: slipper(18), leg_near=lambda: slipper(-18), ear=antennae, body=body,
                 **nightcap(-8, -386, 1.3, 3, "yellow", edge=GOLD, over=crown), arm_far=lambda: arms(-1, (-78, -186, -12, "M0,0V-12M0,0H9", -104), (-108, -134, -20, "M0,0L-9,-8M0,0L9,5", -92), (-94, -72, -30, "M0,0V12M0,0L9,-5", -76)))


def half_awake(text):
    """Nama with one eye open; once woken, with both."""
    first, second = re.findall(r'<g class="open">.*?</g>\n </g>|<g class="open">.*?</g>\s*<ellipse[^>]*/>\s*</g>', text, re.S)[:2]
    shut = re.findall(r'<g class="shut" display="none">.*?</g>', text, re.S)
    return text.replace(first, first.replace(' class="open"', "")).replace(shut[0], "").replace(second, second.replace('class="open"', 'class="open" display="none"')).replace(shut[1], shut[1].replace(' display="none"', ""))


def nama(head, back, front=None):
    parts = {part: taken("nama", part) for part in JOINTS["nama"]}
    x, y, text = parts["head"]
    parts["head"] = x, y, lambda: head(text())
    parts["ribbon-back"] = (*parts["ribbon-back"][:2], back)
    if front:
        parts["ribbon-front"] = (*parts["ribbon-front"][:2], front)
    return built("nama", **{part.replace("-", "_"): drawn for part, drawn in parts.items()})


@foe("nama-asleep", "Nama sings in her sleep; her ribbon goes on and on")
def _():
    def away():
        return ribbon([(-30, -112), (-80, -128), (-128, -96), (-150, -50), (-200, -60), (-214, -120), (-180, -170), (-210, -226), (-270, -220), (-300, -160), (-360, -130)], 26, 10)
    swap = lambda text: text.replace('class="open"', 'class="open" display="none"').replace('class="shut" display="none"', 'class="shut"')
    return nama(swap, away)


@foe("nama-last-verse", "Nama, one eye open, in the midst of her song")
def _():
    def behind():
        return ribbon([(40, -60), (120, -90), (150, -170), (110, -260), (20, -318), (-80, -300), (-140, -220), (-130, -130), (-60, -90)], 16, 30)

    def before():
        return ribbon([(-128, -130), (-110, -60), (-30, -30), (60, -40), (128, -74), (170, -60), (196, -90)], 30, 18)
    return nama(half_awake, behind, before)
