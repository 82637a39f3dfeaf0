"""Beasts, plants and things of Isao."""
from foes.kit import *


@foe("stubborn-fern", "A stubborn fern in its pot")
def _():
    def frond(way):
        stem = f"M0,-124Q{52 * way},-152 {96 * way},-112"
        leaves = "".join(put(inked("M0,0C-10,-10 -10,-30 0,-42C10,-30 10,-10 0,0Z", "#57C25A", 5, "", 6, 4), x * way, y, s, t * way)
                         for x, y, s, t in ((34, -136, .8, -12), (58, -138, .9, 8), (80, -128, .8, 34), (40, -132, .8, 160), (64, -130, .8, 176), (84, -118, .7, 196), (96, -112, .8, 100)))
        return leaves + limb(stem, "#2F8F4A", 6)

    def body():
        pot = inked("M-50,-62H50L36,1H-36Z", "#D9744A", 6, line("M-56,-14L-42,-32L-28,-14L-14,-32L0,-14L14,-32L28,-14L42,-32L56,-14", "#FFE7B8", 5), 16, 9)
        rim = inked("M-56,-74H56Q62,-74 62,-68V-58Q62,-52 56,-52H-56Q-62,-52 -62,-58V-68Q-62,-74 -56,-74Z", "#E88A5A", 6, "", 9, 5)
        skirt = "".join(put(inked("M0,0C-20,-14 -22,-46 0,-68C22,-46 20,-14 0,0Z", c, 6, line("M0,-8V-54", "#2F8F4A", 3.5), 9, 5), x, y, s, t) for x, y, s, t, c in ((-8, -72, 1, -50, "#3FA850"), (8, -72, 1, 50, "#3FA850"), (0, -70, 1.15, -14, "#57C25A"), (2, -70, 1.15, 20, "#57C25A")))
        return limb("M0,-150V-70", "#2F8F4A", 11) + pot + skirt + rim

    def head():
        curl = "M-16,-226C-40,-300 -112,-300 -112,-252C-112,-220 -72,-214 -70,-242C-70,-256 -86,-258 -90,-248"
        bud = "M0,-150C-40,-150 -58,-168 -56,-196C-54,-226 -30,-244 0,-244C32,-244 56,-224 56,-194C56,-168 40,-150 0,-150Z"
        return line(curl, INK, 25) + line(curl, "#57C25A", 13) + line(curl, "#C9F58A", 3, .7) + inked(bud, "#7ED66A", 6, line("M-60,-176Q-40,-164 -20,-152M60,-176Q40,-164 22,-152", "#3FA850", 5), 18, 10) + eyes((-26, -196, 10), (14, -196, 11)) + \
            line("M-42,-216L-14,-207M32,-216L4,-207", INK, 6) + line("M-20,-168Q-6,-178 8,-168", INK, 5) + cheeks((-40, -180, 8), (34, -180, 9))
    return built("post", arm_far=lambda: frond(1), arm_near=lambda: frond(-1), body=body, head=head, **nightcap(6, -232, .88, 5, "green"))


# --- Trakas: striped, long ears, six toes ---

CREAM, PLUM = "#F8ECCF", "#8A3A78"


def paw(x, tone=CREAM, size=1):
    toes = "".join(f"M{x - 22 + n * 7},-6V2" for n in range(1, 6))
    return limb(f"M{x},-60V-14", tone, 15) + line(f"M{x - 7},-44H{x + 7}M{x - 7},-32H{x + 7}", PLUM, 6) + inked(f"M{x - 13},-18H{x + 13}Q{x + 22},-14 {x + 20},1H{x - 24}Q{x - 26},-14 {x - 13},-18Z", PLUM, 5, line(toes, "#F2C4E0", 3), 6, 3)


def traka_body(stripes="M-40,-150Q-24,-100 -44,-40M-8,-150Q8,-100 -8,-36M26,-156Q44,-100 28,-36M60,-156Q80,-100 62,-36M92,-150Q104,-100 92,-60"):
    bean = "M-62,-130C-40,-144 -14,-132 14,-138C52,-150 104,-144 106,-94C108,-54 74,-42 24,-44C-20,-44 -74,-38 -84,-80C-88,-106 -78,-122 -62,-130Z"
    return inked(bean, CREAM, 6, line(stripes, PLUM, 12), 19, 10)


def traka_head(lashes=""):
    far = inked("M-80,-176C-104,-196 -136,-192 -146,-164C-150,-144 -138,-132 -126,-138C-122,-154 -106,-164 -84,-162Z", PLUM, 6, "", 9, 5)
    face = "M-56,-194C-24,-200 -4,-184 -6,-152C-8,-116 -36,-88 -76,-86C-110,-84 -126,-100 -122,-120C-118,-140 -96,-144 -92,-160C-88,-180 -76,-192 -56,-194Z"
    marks = line("M-60,-200Q-52,-184 -56,-172M-30,-200Q-28,-184 -34,-174M0,-150Q-16,-146 -26,-150M-2,-126Q-18,-126 -28,-130", PLUM, 9) + shape("M-140,-122Q-92,-132 -70,-80H-140Z", "#E9A8C8")
    return far + inked(face, CREAM, 6, marks, 16, 9) + eyes((-80, -148, 9), (-46, -146, 11)) + lashes + dots(INK, (-110, -113, 4.5), (-94, -109, 4.5)) + line("M-110,-98Q-96,-90 -80,-97", INK, 4.5) + cheeks((-38, -122, 9))


def traka_ear():
    return inked("M-28,-178C-6,-204 44,-196 54,-152C60,-122 40,-102 20,-110C18,-134 0,-150 -26,-152Z", CREAM, 6, line("M-6,-200L-2,-150M22,-196L14,-140M50,-172L22,-128M58,-140L26,-116", PLUM, 8), 12, 7)


def traka_tail():
    return limb("M92,-106Q122,-118 126,-92", CREAM, 7) + inked("M116,-94C112,-76 118,-62 130,-56C142,-66 142,-84 134,-96Z", PLUM, 5.5, "", 7, 4)


@foe("traka-porter", "A traka with luggage")
def _():
    def case(x, y, w, h, color, dark):
        return limb(f"M{x + w * .38},{y - 2}V{y - 10}H{x + w * .62}V{y - 2}", "#8A4E2E", 4) + inked(f"M{x + 6},{y}H{x + w - 6}Q{x + w},{y} {x + w},{y + 6}V{y + h - 6}Q{x + w},{y + h} {x + w - 6},{y + h}H{x + 6}Q{x},{y + h} {x},{y + h - 6}V{y + 6}Q{x},{y} {x + 6},{y}Z",
                                                                                                   color, 6, shape(f"M{x + w * .18},{y - 4}h10v{h + 8}h-10ZM{x + w * .72},{y - 4}h10v{h + 8}h-10Z", dark), 12, 6)

    def body():
        load = case(4, -190, 98, 50, "#F2713D", "#A8401E") + case(18, -236, 70, 42, "#2FA8B8", "#1A6A80") + dots("#FFF0CF", (50, -166, 8), edge=4)
        return traka_body() + load + line("M4,-140C-2,-100 4,-70 10,-46M96,-140C102,-110 98,-80 90,-56", INK, 9) + line("M4,-140C-2,-100 4,-70 10,-46M96,-140C102,-110 98,-80 90,-56", "#C98A4E", 4)
    return built("fourleg", tail=traka_tail, leg_back_far=lambda: paw(66, "#DCC8B0"), leg_front_far=lambda: paw(-26, "#DCC8B0"), leg_back_near=lambda: paw(44), leg_front_near=lambda: paw(-50), body=body, head=traka_head,
                 **nightcap(-52, -188, .68, -8, "red"), horn=traka_ear)


@foe("tickler", "A tickler, all feathers")
def _():
    feather = "M0,0C-20,-22 -22,-70 0,-104C22,-70 20,-22 0,0Z"

    def flap(way):
        return "".join(put(inked(feather, c, 6, line("M0,-8V-86", "#FFF6DE", 4), 12, 7), 12 * way, -128, s, t * way) for s, t, c in ((.92, 128, "#F0822E"), (1.02, 92, "#FFB637"), (1.1, 54, "#FFDC6B")))

    def body():
        quill = "M-40,-122C-78,-104 -116,-120 -128,-164"
        plume = "M-62,-112C-66,-150 -104,-190 -146,-196C-160,-184 -150,-174 -140,-172C-152,-160 -144,-150 -132,-150C-140,-138 -132,-128 -120,-130C-122,-116 -108,-110 -98,-114C-90,-104 -72,-102 -62,-112Z"
        legs = limb("M-12,-72L-20,-46M14,-72L20,-44", "#FF7F32", 5) + line("M-30,-42L-20,-46L-14,-38M12,-38L20,-44L30,-38", INK, 8)
        round_ = "M0,-184C34,-184 52,-158 52,-126C52,-90 30,-66 0,-66C-30,-66 -52,-90 -52,-126C-52,-158 -34,-184 0,-184Z"
        beak = inked("M-34,-132L-58,-118L-32,-110Q-22,-120 -34,-132Z", "#FF7F32", 5, "", 5, 3)
        freckles = dots("#C2621C", (-8, -118, 3), (2, -112, 3), (10, -120, 3), (20, -114, 3), (28, -122, 3), (-34, -146, 2.4))
        return legs + inked(plume, "#FFF6DE", 6, line(quill, "#E0A0A8", 4.5), 10, 5) + inked(round_, "#FFCB3D", 6, '<ellipse cx="-6" cy="-78" rx="34" ry="22" fill="#FFF0B8"/>', 17, 10) + eyes((-26, -146, 9), (10, -146, 11)) + beak + freckles
    return built("wing", flap_far=lambda: flap(1), flap_near=lambda: flap(-1), body=body, **nightcap(2, -170, .78, 4, "red"))


@foe("kettle", "A kettle with a moustache of steam")
def _():
    def iron(x):
        return inked(f"M{x - 16},-22H{x + 14}L{x + 18},-4Q{x + 18},1 {x + 12},1H{x - 18}Q{x - 24},1 {x - 22},-4Z", "#6A3A3E", 6, "", 9, 5)

    def body():
        spout = "M-58,-92C-84,-84 -88,-116 -96,-146L-124,-152L-112,-168L-82,-160C-72,-134 -66,-124 -46,-128Z"
        handle = "M52,-128C112,-150 118,-60 58,-48"
        belly = "M-64,-128C-88,-96 -88,-46 -58,-18H58C88,-46 88,-96 64,-128Q0,-142 -64,-128Z"
        band = line("M-90,-34L-74,-50L-58,-34L-42,-50L-26,-34L-10,-50L6,-34L22,-50L38,-34L54,-50L70,-34L86,-50", "#FFD9A0", 5) + line("M-90,-26H90", "#96482E", 5)
        steam = lambda way: inked(f"M0,0C{-12 * way},-14 {-36 * way},-12 {-42 * way},2C{-60 * way},0 {-66 * way},-20 {-56 * way},-26C{-78 * way},-24 {-78 * way},14 {-52 * way},18C{-38 * way},26 {-10 * way},20 0,0Z", "#FFFFFF", 5, "", 7, 3)
        return line(handle, INK, 24) + line(handle, "#96482E", 12) + inked(spout, "#D9824A", 6, "", 11, 7) + inked(belly, "#E08A50", 6, band, 22, 12) + '<ellipse cx="-40" cy="-104" rx="11" ry="18" fill="#FFE7C8" fill-opacity=".55" transform="rotate(24,-40,-104)"/>' + \
            eyes((-30, -96, 10.5), (16, -96, 11.5)) + line("M-50,-116L-20,-110M36,-116L6,-110", INK, 5.5) + put(steam(1) + steam(-1), -8, -72, .82) + dots("#FFB08A", (-8, -80, 8), edge=4.5)

    def lid():
        return inked("M-58,-134C-54,-160 -30,-168 0,-168C30,-168 54,-160 58,-134Q0,-122 -58,-134Z", "#F0A868", 6, line("M-50,-142Q0,-130 50,-142", "#96482E", 4.5), 10, 6)
    return built("ball", foot_far=lambda: iron(24), foot_near=lambda: iron(-28), body=body, **nightcap(4, -164, .84, 5, "red", under=lid))


@foe("traka-egg", "A traka's egg: half its shell is a hat")
def _():
    def toes(x):
        return inked(f"M{x - 14},-22H{x + 12}Q{x + 20},-16 {x + 18},1H{x - 24}Q{x - 26},-16 {x - 14},-22Z", PLUM, 6, line("".join(f"M{x - 22 + n * 7},-7V2" for n in range(1, 6)), "#F2C4E0", 3), 7, 4)

    def body():
        ear = lambda way: put(inked("M-12,0C-26,-30 -20,-70 0,-84C20,-70 26,-30 12,0Z", CREAM, 6, line("M-26,-22H26M-26,-42H26M-26,-62H26", PLUM, 8), 9, 5), 48 * way, -132, .92, 62 * way)
        inside = inked("M-56,-128C-50,-156 50,-156 56,-128V-100H-56Z", CREAM, 6, line("M-30,-160V-130M0,-160V-136M30,-160V-130", PLUM, 9), 10, 1)
        shell = "M-72,-122L-54,-104L-38,-122L-20,-104L-2,-122L16,-104L34,-122L52,-104L72,-122C90,-70 68,-10 0,-10C-68,-10 -90,-70 -72,-122Z"
        stripes = line("M-84,-56Q-64,-30 -34,-4M-88,-88Q-76,-60 -64,-48M86,-60Q64,-32 34,-4M90,-92Q78,-66 66,-52", PLUM, 11)
        crack = line("M40,-112L30,-92L42,-80L32,-64", INK, 4.5)
        return ear(-1) + ear(1) + inside + inked(shell, "#FFFDF4", 6, stripes, 20, 10) + crack + eyes((-34, -74, 10.5), (8, -74, 12)) + cheeks((-50, -54, 9), (28, -52, 10)) + dots("#6B1230", (-14, -48, 6), edge=4)

    def half():
        return '<g transform="rotate(-5,0,-150)">' + inked("M-66,-148C-62,-190 -34,-214 0,-214C34,-214 62,-190 66,-148L50,-162L34,-146L16,-162L0,-146L-16,-162L-34,-146L-50,-162Z", "#FFFDF4", 6, line("M-50,-206Q-40,-180 -46,-150M50,-206Q40,-180 46,-150", PLUM, 10), 14, 8) + "</g>"
    return built("ball", foot_far=lambda: toes(24), foot_near=lambda: toes(-24), body=body, **nightcap(-2, -200, .7, 0, "yellow", under=half))


@foe("sleepkite", "A kite that sleeps on the wind")
def _():
    def flap(way):
        sail = f"M{4 * way},-236L{118 * way},-146L{4 * way},-40Z"
        return line(f"M0,-146H{128 * way}", INK, 14) + inked(sail, "#5FC4F2" if way < 0 else "#3FA4E4", 6, shape(f"M{30 * way},-250L{64 * way},-250L{64 * way},-20L{30 * way},-20Z", "#FFF6DE", .85) + line(f"M{94 * way},-180L{80 * way},-146L{94 * way},-116", "#FFCF3D", 6), 13, 8) + line(f"M{36 * way},-146H{128 * way}", "#C98A4E", 5)

    def body():
        tail = "M0,-46C8,-16 34,-12 52,-26C70,-42 90,-38 112,-18"
        bow = lambda x, y, t, c: put(inked("M0,0L-20,-13V13ZM0,0L20,-13V13Z", c, 5, "", 5, 3) + dots("#FFF6DE", (0, 0, 4), edge=3.5), x, y, 1, t)
        mid = "M0,-238L50,-146L0,-40L-50,-146Z"
        return line(tail, INK, 5) + bow(16, -20, 40, "#F0493D") + bow(60, -32, -40, "#FFCF3D") + bow(108, -20, 50, "#F0493D") + line("M0,-244V-34", INK, 14) + inked(mid, "#8ADAFA", 6, line("M-60,-104L-36,-88L-18,-104L0,-88L18,-104L36,-88L60,-104", "#2367D3", 5), 15, 9) + \
            line("M0,-60V-42", "#C98A4E", 5) + eyes((-19, -148, 9), (17, -148, 10)) + cheeks((-26, -130, 7), (26, -130, 7)) + dots("#6B1230", (-2, -126, 5), edge=4)
    return built("wing", flap_far=lambda: flap(1), flap_near=lambda: flap(-1), body=body, **nightcap(2, -184, .78, 3, "blue"))


BLACK, AMBER = "#43305E", "#FFB42E"


def clock(x, y, scale=1, turn=0, hands="M0,0V-12M0,0L9,5"):
    return put(line("M-10,16L-15,24M10,16L15,24", INK, 7) + dots(AMBER, (-13, -17, 8), (13, -17, 8), edge=4.5) + inked(round_path(0, 0, 21), "#FFF6DE", 5.5, "", 8, 1) + line(hands, INK, 4), x, y, scale, turn)


@foe("duty-ant", "An ant on duty, with her briefcase")
def _():
    def abdomen():
        return inked("M14,-62C18,-96 70,-108 94,-80C112,-56 92,-26 58,-28C32,-28 14,-40 14,-62Z", BLACK, 6, line("M44,-112Q30,-70 46,-20M74,-112Q62,-70 76,-20", AMBER, 11), 13, 8)

    def antennae():
        way = "M-34,-140C-44,-172 -62,-184 -82,-180M-14,-146C-14,-176 -34,-198 -56,-204"
        return line(way, INK, 10) + line(way, BLACK, 2) + dots(AMBER, (-84, -180, 8), (-58, -205, 8), edge=5)

    def body():
        chest = inked("M-26,-86C-30,-56 -20,-32 4,-32C28,-32 36,-56 30,-86Z", BLACK, 6, shape("M-16,-90H16L0,-62Z", "#FFF4DC") + shape("M-5,-74H5L8,-44L0,-36L-8,-44Z", "#F0493D"), 10, 6)
        head = inked("M-62,-106C-66,-136 -42,-156 -10,-156C22,-156 42,-136 40,-108C38,-82 18,-74 -12,-74C-42,-74 -60,-84 -62,-106Z", "#5A4478", 6, '<ellipse cx="-30" cy="-86" rx="30" ry="13" fill="#8A70A8"/>', 14, 9)
        return chest + head + eyes((-40, -116, 9), (-2, -116, 11)) + cheeks((16, -98, 8), color="#FFB42E") + line("M-34,-92Q-26,-87 -18,-93", INK, 4.5)

    def case():
        bag = limb("M-92,-62Q-84,-74 -76,-62", "#8A4E2E", 4) + inked("M-112,-60H-56Q-52,-60 -52,-56V-22Q-52,-18 -56,-18H-112Q-116,-18 -116,-22V-56Q-116,-60 -112,-60Z", "#C9763A", 6, shape("M-120,-46H-48V-40H-120Z", "#8A4E2E"), 9, 5) + dots(AMBER, (-84, -42, 5), edge=3.5)
        return bag + sleeve("M-22,-74Q-54,-58 -84,-68", BLACK, 6, 7, BLACK)
    leg = lambda x: limb(f"M{x},-38L{x + 4},-20L{x - 2},-6", BLACK, 5) + inked(f"M{x + 6},-5Q{x + 6},-12 {x - 4},-12Q{x - 16},-12 {x - 18},-4Q{x - 18},1 {x - 14},1H{x + 2}Q{x + 6},1 {x + 6},-5Z", BLACK, 5, "", 5, 3)
    return built("scamp", .8, sack=abdomen, leg_far=lambda: leg(16), leg_near=lambda: leg(-10), arm_far=case, body=body, **nightcap(-4, -138, .7, 4, "yellow"), ear=antennae,
                 arm_near=lambda: sleeve("M24,-72Q42,-56 30,-44", BLACK, 6, 7, BLACK))
