"""Townspeople of Isao, who work in their sleep, and those who sell them silence."""
from foes.kit import *


def foot(x, color="#3A5FB0", up=0):
    """A leg of the scamp's body, its foot to the left."""
    shoe = f"M{x + 12},-6Q{x + 12},-20 {x - 4},-20Q{x - 28},-20 {x - 32},-6Q{x - 32},1 {x - 26},1H{x + 6}Q{x + 12},1 {x + 12},-6Z"
    return limb(f"M{x},-46V-12", color, 9) + f'<g transform="rotate({up},{x},-4)">' + inked(shoe, color, 5.5, "", 9, 5) + "</g>"


@foe("gawker", "A gawker: he holds a parasol, and his mouth stays open")
def _():
    def parasol():
        dome = "M-96,0C-92,-62 -46,-92 0,-92C46,-92 92,-62 96,0Q80,-14 64,0Q48,-14 32,0Q16,-14 0,0Q-16,-14 -32,0Q-48,-14 -64,0Q-80,-14 -96,0Z"
        wedges = shape("M-64,10Q-56,-60 0,-96Q-30,-50 -32,10ZM0,10V-96Q32,-50 32,10ZM64,10Q56,-60 0,-96Q100,-80 100,10Z", "#FFF0CF")
        return '<g transform="translate(34,-66) rotate(17)">' + limb("M0,6V-176", "#C98A4E", 6) + "<g transform='translate(0,-150)'>" + inked(dome, "#FF8A6B", 6, wedges, 18, 10) + dots("#FFCF3D", (0, -96, 8), edge=5) + "</g></g>"

    def body():
        d = "M-8,-206C26,-206 46,-184 46,-156C46,-128 64,-108 62,-80C60,-48 34,-36 -4,-36C-44,-36 -66,-50 -66,-82C-66,-108 -54,-122 -54,-156C-54,-186 -38,-206 -8,-206Z"
        suit = shape("M-80,-98Q0,-82 80,-104V-20H-80Z", "#FFF0CF") + line("M-80,-84Q0,-66 80,-90M-80,-62Q0,-44 80,-68M-80,-40Q0,-26 80,-46", "#2E7FA8", 9)
        mouth = inked(round_path(-24, -128, 17, 20), "#6B1230", 5, '<ellipse cx="-22" cy="-114" rx="13" ry="9" fill="#FF7A6B"/>', 1, 1)
        return inked(d, "#3CCBBB", 6, suit + shape("M-60,-196Q-70,-120 -20,-98Q-50,-110 -60,-150Z", "#B5F5E4", .6), 20, 11) + cheeks((-48, -136, 9), (12, -134, 11)) + mouth + eyes((-38, -164, 10), (4, -164, 12)) + \
            line("M-50,-186Q-40,-194 -30,-188M-4,-188Q8,-196 18,-187", INK, 4.5)
    return built("scamp", sack=parasol, arm_far=lambda: sleeve("M-42,-92Q-74,-78 -92,-108", "#3CCBBB", 12, 13, "#3CCBBB"), leg_far=lambda: foot(14, "#F5B23E"), leg_near=lambda: foot(-18, "#F5B23E"),
                 ear=lambda: inked(round_path(48, -152, 13), "#3CCBBB", 6, dots("#B5F5E4", (47, -151, 7)), 8, 4), body=body, **nightcap(-4, -188, .86, 2, "green"),
                 arm_near=lambda: sleeve("M32,-92Q44,-62 12,-66", "#3CCBBB", 12, 12, "#3CCBBB"))


@foe("stamper", "A stamper: a clerk on a rubber stamp, with ink on his nose")
def _():
    def body():
        stem = "M-22,-110H22C20,-84 26,-66 44,-56H-44C-26,-66 -20,-84 -22,-110Z"
        coat = "M-30,-152Q0,-164 30,-152L46,-92L30,-78L16,-90L0,-76L-16,-90L-30,-78L-46,-92Z"
        block = inked("M-74,-58H74Q80,-58 80,-50V-26H-80V-50Q-80,-58 -74,-58Z", "#D9924E", 6, line("M-70,-42H70", "#A8602E", 4), 13, 7)
        rubber = inked("M-72,-26H72L68,1H-68Z", "#E2576B", 6, shape("M-90,-10H90V10H-90Z", "#7A2E9E"), 8, 5)
        return inked(stem, "#C97B3A", 6, "", 12, 7) + rubber + block + inked(coat, "#2F55A8", 6, shape("M-9,-160H9L0,-126Z", "#FFF4DC") + dots("#FFCF3D", (0, -112, 4), (0, -96, 4)), 14, 8)

    def head():
        knob = inked(round_path(0, -196, 50, 46), "#3F6CC4", 6, shape("M-60,-180Q0,-150 60,-180V-140H-60Z", "#2C4E9E"), 17, 10)
        glasses = "".join(f'<circle cx="{x}" cy="-198" r="17" fill="#DDF2FF" fill-opacity=".55" stroke="{INK}" stroke-width="4.5"/>' for x in (-26, 16)) + line("M-10,-200Q-5,-205 0,-200M33,-200L48,-206", INK, 4.5)
        return knob + glasses + eyes((-26, -198, 9), (16, -198, 10)) + inked("M-18,-184C-22,-172 -2,-170 2,-180C8,-188 -4,-196 -10,-190C-16,-192 -20,-188 -18,-184Z", "#7A2E9E", 4.5, "", 3, 3) + dots("#7A2E9E", (-24, -170, 3), (12, -174, 2.5)) + line("M-16,-162H4", INK, 5)

    def arm(way):
        pad = inked("M-24,-34L20,-40L26,30L14,24L4,32L-6,26L-18,34Z", "#FFF4DC", 5.5, line("M-14,-24L10,-27M-13,-14L2,-16", "#B79DFF", 4) + f'<circle cx="4" cy="8" r="11" fill="none" stroke="#9B4FC8" stroke-width="5"/>', 8, 4) if way < 0 else ""
        return (f'<g transform="translate(-88,-146) rotate(-8)">{pad}</g>' if pad else "") + sleeve(f"M{8 * way},-132Q{44 * way},-118 {74 * way},-124", "#2F55A8", 20, 12, "#8FB4F0") + limb(f"M{54 * way},-133L{56 * way},-110", "#FFF4DC", 5)
    return built("post", arm_far=lambda: arm(1), body=body, arm_near=lambda: arm(-1), head=head, **nightcap(2, -230, .92, 4, "violet"))


@foe("last-in-line", "The last in line: number 48, and his foot taps")
def _():
    def stool():
        return limb("M34,-150L92,-62M88,-152L42,-60", "#B5652E", 8) + inked("M26,-164L96,-170L100,-152L30,-146Z", "#5FA8D8", 6, shape("M46,-180H60V-130H46ZM76,-180H90V-130H76Z", "#FFF0CF"), 9, 5)

    def ticket():
        digits = line("M-9,-13L-18,4H-3M-8,-4V13M12,-7m-6,0a6,6 0 1 1 12,0a6,6 0 1 1 -12,0M12,6m-7,0a7,7 0 1 1 14,0a7,7 0 1 1 -14,0", "#B3172F", 5)
        card = inked("M-34,-24H34V-8A8,8 0 0 0 34,8V24H-34V8A8,8 0 0 0 -34,-8Z", "#FFF4DC", 5.5, digits, 9, 4)
        return f'<g transform="translate(-98,-196) rotate(-10)">{limb("M2,60V18", "#C98A4E", 5)}{card}</g>' + sleeve("M-36,-90Q-78,-74 -88,-138", "#E0AC30", 12, 12, "#E0AC30")

    def body():
        d = "M10,-192C40,-190 52,-164 48,-138C48,-112 60,-98 58,-74C54,-46 30,-36 0,-36C-34,-36 -54,-50 -54,-78C-54,-96 -46,-104 -46,-112C-60,-108 -82,-98 -92,-108C-100,-118 -88,-128 -74,-130C-56,-134 -52,-146 -46,-160C-36,-184 -16,-194 10,-192Z"
        vest = shape("M-60,-92Q0,-74 64,-98V-30H-60Z", "#7A4A9E") + line("M-4,-84V-34", "#5A3080", 5) + dots("#FFE7B8", (-14, -68, 3.5), (-14, -52, 3.5))
        bags = line("M-36,-136Q-26,-130 -16,-136M4,-134Q15,-127 26,-134", "#A87818", 4)
        return inked(d, "#E8B83A", 6, vest, 19, 10) + cheeks((22, -122, 9)) + eyes((-26, -150, 9), (14, -150, 11)) + bags + line("M-70,-108Q-56,-104 -46,-110", INK, 4.5) + dots(INK, (-86, -116, 3), (-76, -119, 3)) + line("M-38,-166L-18,-164M2,-166L26,-168", INK, 5)
    return built("scamp", sack=stool, arm_far=ticket, leg_far=lambda: foot(14, "#7A4A9E"), leg_near=lambda: foot(-18, "#7A4A9E", 24) + line("M-62,-12L-70,-4M-62,-26L-74,-24", "#FFF6DE", 4), body=body,
                 **nightcap(8, -176, .84, 6, "red"), arm_near=lambda: sleeve("M32,-94Q52,-68 18,-62", "#E0AC30", 12, 11, "#E0AC30"))


@foe("tribeless-sergeant", "A sergeant of the Tribeless: his whistle is full of cotton")
def _():
    def body():
        coat = "M-8,-200C22,-204 42,-186 48,-160C56,-126 78,-70 86,-22C88,-8 78,0 64,-4L44,-12L24,2L2,-10L-20,2L-42,-10L-62,0C-80,4 -92,-8 -92,-26C-104,-60 -96,-100 -74,-120C-60,-140 -56,-196 -8,-200Z"
        belt = line("M-104,-62Q0,-36 92,-64", "#7A4A1E", 15) + inked("M-60,-64H-32V-40H-60Z", "#FFCF3D", 4.5, "", 4, 3)
        return inked(coat, "#D08E2C", 6, shape("M30,-210C50,-150 70,-80 100,0H50C50,-70 44,-140 16,-196Z", "#B0741E") + line("M-46,-118L-22,-102L2,-118M-50,-100L-24,-84L2,-100M-54,-82L-26,-68L2,-82", "#FFF4DC", 7) + line("M-40,-30V0M10,-40V0", "#A0661A", 4) + belt, 20, 11)

    def head():
        hood = inked("M-52,-176C-56,-224 -34,-248 -6,-248C26,-248 44,-224 42,-178C40,-150 20,-138 -6,-138C-32,-138 -50,-150 -52,-176Z", "#7A4A1E", 6, "", 15, 9)
        mask = inked(round_path(-14, -190, 32, 41), "#FFF7E6", 6, shape("M-60,-166H30V-140H-60Z", "#E9D9BD"), 15, 1)
        return hood + mask + eyes((-27, -196, 8), (0, -196, 9), shut_too=False) + line("M-38,-214L-20,-208M10,-214L-8,-208", INK, 5.5) + cotton(-50, -190) + cotton(26, -190)

    def arm():
        whistle = line("M36,12Q70,60 40,96", "#F0493D", 5) + inked("M-50,-22H10C34,-22 48,-8 48,12C48,34 32,48 10,48C-12,48 -26,34 -26,8H-50Z", "#FF9A5A", 6, line("M-46,-8H-22", "#D9602E", 5), 14, 8)
        ball = dots("#FFFFFF", (8, -22, 12), (26, -20, 10), (17, -32, 12), edge=4.5) + dots("#FFFFFF", (16, -22, 11)) + dots("#8A3A1E", (11, 14, 15), edge=4.5) + dots("#FFFFFF", (8, 16, 9), (17, 12, 8))
        return f'<g transform="translate(-104,-150) scale(-1.32,1.32) rotate(30) translate(4,-8)">{thinner(whistle + ball, .76)}</g>' + sleeve("M-12,-130Q-44,-66 -98,-104", "#D08E2C", 24, 14, "#FFF7E6")
    return built("cloak", body=body, head=head, **nightcap(-6, -228, .92, 5, "yellow"), arm=arm)


@foe("foreman", "A foreman: a calabash over the nightcap, a pencil behind his ear")
def _():
    def body():
        coat = "M-10,-226C30,-232 74,-214 82,-180C90,-150 84,-140 78,-128C88,-90 92,-50 92,-18C92,-4 82,2 68,0H-74C-90,2 -98,-6 -96,-20C-96,-56 -94,-96 -84,-128C-92,-140 -96,-156 -88,-180C-78,-214 -50,-224 -10,-226Z"
        vest = shape("M-80,-230L-30,-230L-14,-130L-16,10H-110V-130ZM70,-230L26,-230L14,-130L16,10H110V-130Z", "#F58A3A") + line("M-104,-78H-16M16,-78H104", "#FFF0B0", 11) + line("M-16,-130V0M15,-130V0", "#B5521E", 4)
        return inked(coat, "#9A643A", 6, vest, 22, 12) + inked("M28,-60H66V-28Q66,-22 60,-22H34Q28,-22 28,-28Z", "#D9702A", 5, "", 7, 4) + limb("M40,-58V-74M54,-58V-70", "#FFCF3D", 4)

    def head():
        face = inked("M-64,-222C-68,-264 -42,-286 -6,-286C32,-286 56,-264 52,-222C50,-188 24,-172 -6,-172C-38,-172 -60,-188 -64,-222Z", "#B87250", 6, "", 17, 9)
        ear = inked(round_path(50, -224, 13, 15), "#B87250", 6, dots("#8A4B34", (49, -223, 6)), 7, 4)
        pencil = limb("M28,-238L92,-256", "#FFCF3D", 9) + line("M86,-254L92,-256", "#F5405F", 9)
        tache = inked("M-14,-208C-34,-220 -66,-210 -72,-186C-52,-190 -34,-188 -14,-194C6,-188 22,-190 38,-188C32,-210 6,-220 -14,-208Z", "#4A2A2E", 5.5, "", 7, 5)
        return ear + face + eyes((-36, -234, 9), (4, -234, 10)) + inked(round_path(-18, -216, 12, 10), "#C98262", 5, "", 5, 4) + tache + pencil + line("M-52,-254L-26,-250M-8,-250L18,-256", INK, 7)

    def helmet():
        dome = "M-66,-4C-66,-58 -38,-88 0,-88C38,-88 68,-56 66,-4Z"
        rim = "M-84,2C-84,-12 -60,-14 0,-14C60,-14 80,-12 82,2Q82,10 74,10H-76Q-84,10 -84,2Z"
        return '<g transform="translate(-8,-276) rotate(3)">' + inked(dome, "#E8C27A", 6, line("M-70,-38L-56,-52L-42,-38L-28,-52L-14,-38L0,-52L14,-38L28,-52L42,-38L56,-52L70,-38", "#9A5A2A", 6) + line("M0,-90V-60", "#C99A4E", 8), 18, 10) + inked(rim, "#D9A552", 6, "", 9, 5) + "</g>"

    def arm():
        rule = "M0,0L-34,-58L-64,-4L-96,-62L-120,-14"
        ticks = line("M-8,-12L-4,-15M-16,-26L-11,-29M-48,-34L-43,-31M-56,-18L-51,-15M-72,-18L-68,-21M-80,-34L-76,-37", "#8A5A12", 3.5)
        return f'<g transform="translate(-84,-150) rotate(32)">{line(rule, INK, 25)}{line(rule, "#FFDF80", 13)}{ticks}{dots("#E2576B", (-34, -58, 5), (-64, -4, 5), (-96, -62, 5), edge=3)}</g>' + sleeve("M-30,-172Q-62,-110 -92,-146", "#9A643A", 28, 17, "#B87250")
    # The cap's tail hangs out from under the calabash.
    cap = nightcap(-14, -252, 1.06, 6, "green")
    return built("cloak", 1.2, body=body, head=head, cap_fall=cap["cap_fall"], cap=(*cap["cap"][:2], helmet), arm=arm)


@foe("sandman", "A sandman: dark glasses, and a sack with a hole")
def _():
    def body():
        robe = "M-8,-204C12,-206 26,-194 32,-176C42,-130 56,-84 92,-30C102,-12 92,0 72,0H-76C-96,0 -104,-14 -92,-32C-62,-84 -50,-130 -42,-178C-36,-196 -24,-203 -8,-204Z"
        waves = line("M-110,-22Q-86,-36 -62,-24T-14,-24T34,-24T84,-24T130,-24M-90,-52Q-66,-64 -42,-54T6,-54T54,-54T100,-54", "#C9985A", 5)
        return inked(robe, "#EBCB8C", 6, shape("M20,-210C34,-140 60,-70 110,10H40C40,-70 30,-140 6,-196Z", "#D9B26E") + waves + line("M-8,-196V-70", "#C9985A", 4), 20, 11)

    def head():
        wrap = inked("M-54,-176C-58,-224 -34,-248 -6,-248C26,-248 46,-224 44,-178C44,-144 20,-130 -6,-130C-34,-130 -54,-146 -54,-176Z", "#F7E6BE", 6, line("M-60,-158Q-6,-128 50,-158M-58,-146Q-6,-114 50,-146", "#D9B26E", 5), 15, 9)
        face = inked("M-50,-188C-50,-216 -32,-222 -10,-222C14,-222 28,-214 28,-188C28,-168 12,-158 -12,-158C-36,-158 -50,-168 -50,-188Z", "#8A4B34", 5.5, "", 12, 6)
        lens = lambda x, r: inked(f"M{x - r},-202H{x + r}Q{x + r + 1},-178 {x},-176Q{x - r - 1},-178 {x - r},-202Z", "#3A2374", 5, line(f"M{x - r + 5},-196L{x - r + 12},-184", "#8C79D9", 5), 1, 1)
        shades = line("M-48,-201H42", INK, 6) + lens(-31, 17) + lens(9, 17)
        awake = f'<g class="open" display="none"><g transform="translate(0,17)">{shades}</g></g><g class="shut">{shades}</g>'
        peep = "".join(f'<g class="open" display="none"><ellipse cx="{x}" cy="-199" rx="9" ry="11" fill="#FFFFFF" stroke="{INK}" stroke-width="4"/><circle cx="{x - 1}" cy="-198" r="5" fill="{INK}"/></g>' for x in (-30, 8))
        return wrap + face + peep + awake + line("M-22,-164Q-12,-158 -2,-165", INK, 4.5)

    def arm():
        sack = "M-8,-52C-30,-40 -62,-18 -64,20C-66,58 -40,74 -4,74C36,74 62,56 60,20C58,-16 30,-40 10,-52C22,-60 26,-72 20,-78C6,-70 -12,-72 -24,-78C-28,-70 -20,-58 -8,-52Z"
        sand = "M-42,56C-48,68 -50,80 -60,94H-14C-20,80 -22,70 -24,62Z"
        bag = inked(sand, "#FFE29A", 5, line("M-38,72V88", "#E0A83E", 4), 5, 3) + inked(sack, "#B98A5A", 6, shape("M10,-6H42V24H10Z", "#8F6238") + line("M4,-10L48,30M4,28L48,-12", "#FFE7B8", 3.5) + dots("#5A3A24", (-34, 54, 12)) + dots("#FFE29A", (-33, 57, 8)), 18, 10) + line("M-12,-51Q0,-45 14,-52", "#F0493D", 6)
        return f'<g transform="translate(-104,-96) rotate(6)">{bag}</g>' + sleeve("M-14,-130Q-44,-116 -90,-152", "#EBCB8C", 22, 14, "#8A4B34")
    return built("cloak", body=body, head=head, **nightcap(-6, -228, .92, 5, "violet"), arm=arm)


@foe("chorister", "A chorister: her score, and a violet scarf")
def _():
    def body():
        robe = "M-8,-206C10,-208 24,-196 28,-178C34,-130 50,-80 66,-40C74,-20 66,-6 50,-8Q36,2 20,-6Q6,4 -10,-6Q-26,4 -40,-6Q-54,2 -66,-8C-80,-10 -82,-24 -76,-42C-58,-84 -46,-130 -40,-180C-34,-198 -24,-205 -8,-206Z"
        lace = line("M-84,-30L-70,-46L-56,-30L-42,-46L-28,-30L-14,-46L0,-30L14,-46L28,-30L42,-46L56,-30L70,-46L84,-30", "#C0B0E8", 5)
        return inked(robe, "#F4EEFF", 6, shape("M18,-210C28,-140 46,-70 80,0H34C34,-70 26,-140 4,-196Z", "#D8CCF2") + lace + line("M-34,-120Q-44,-90 -52,-64M2,-124V-60", "#C0B0E8", 4), 18, 9)

    def head():
        hair = inked("M-58,-172C-64,-226 -36,-250 -6,-250C28,-250 50,-226 44,-172C44,-160 34,-156 28,-164H-42C-48,-154 -58,-158 -58,-172Z", "#4A2A6E", 6, "", 15, 9)
        face = inked(round_path(-12, -188, 36, 38), "#C07A58", 6, shape("M-60,-240H40V-212Q-12,-226 -60,-206Z", "#4A2A6E"), 13, 7)
        scarf = inked("M-50,-162C-30,-148 18,-148 36,-164C46,-154 46,-138 36,-132C14,-120 -28,-120 -50,-134C-58,-144 -58,-154 -50,-162Z", "#9B5DE5", 6, line("M-50,-148Q-8,-130 40,-148", "#DDBBFF", 4), 9, 5)
        tail = inked("M20,-134C44,-126 56,-100 50,-74L62,-56L40,-58L28,-70C34,-94 26,-112 8,-122Z", "#7F42C8", 5.5, "", 8, 5)
        song = inked(round_path(-22, -166, 10, 12), "#6B1230", 4.5, '<ellipse cx="-21" cy="-158" rx="7" ry="5" fill="#FF7A6B"/>', 1, 1)
        return hair + face + tail + scarf + eyes((-32, -190, 8.5), (2, -190, 9.5)) + cheeks((-40, -174, 7), (12, -174, 8)) + song + line("M-42,-206Q-32,-213 -24,-207M-6,-208Q4,-214 14,-206", INK, 4.5)

    def arm():
        page = lambda way: inked(f"M0,-34Q{22 * way},-50 {52 * way},-40V26Q{22 * way},16 0,32Z", "#FFFDF4", 5.5, line(f"M{10 * way},-24L{44 * way},-28M{10 * way},-10L{44 * way},-14M{10 * way},4L{44 * way},0", "#B79DFF", 3) + dots("#4B2F8F", (18 * way, -17, 4.5), (34 * way, -6, 4.5)) + line(f"M{18 * way + 4},-17V-32M{34 * way + 4},-6V-22", "#4B2F8F", 3), 8, 4)
        return f'<g transform="translate(-98,-120) rotate(-8)">{page(-1)}{page(1)}</g>' + sleeve("M-14,-130Q-30,-74 -84,-86", "#F4EEFF", 24, 13, "#C07A58")
    return built("cloak", body=body, head=head, **nightcap(-8, -230, .92, 5, "green"), arm=arm)
