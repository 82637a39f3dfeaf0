"""What the pictures of the second land share: its houses and plants, and the leaf on which Vedov keeps the lullaby."""
from slides.kit import *


def stilt_house(x, y, scale=1, wall="#F2A07A", roof="#2F8F86", posts="#8A5A5E", flip=False):
    """Asleep, as its windows show; y is the water."""
    legs = line("M-46,12V-74M-16,14V-74M16,14V-74M46,12V-74M-46,-16L-16,-62M46,-16L16,-62", posts, 7)
    house = shape("M-46,-80V-136H46V-80Z", wall) + shape("M14,-80V-136H46V-80Z", "#3A1E5E", .16) + line("M-30,-108Q-21,-98 -12,-108M10,-108Q19,-98 28,-108", "#5A2A4E", 5)
    top = shape("M-70,-126C-50,-170 -22,-196 0,-200C22,-196 50,-170 70,-126Q0,-142 -70,-126Z", roof) + line("M-58,-132L-44,-146L-30,-134L-16,-148L-2,-136L12,-148L26,-135L40,-146L56,-132", "#FFE7B8", 4, .6)
    return put(legs + shape("M-68,-82H68V-70H-68Z", "#C08A60") + house + top, x, y, scale, 0, flip)


def crate(x, y, scale=1, turn=0, color="#C98A4E"):
    return put(inked("M-34,0V-52H34V0Z", color, 6, line("M-34,-34H34M-34,-17H34", "#8A5A2E", 4) + line("M-34,0L34,-52", "#8A5A2E", 7), 10, 5), x, y, scale, turn)


def leaf(x, y, scale=1, turn=0, color="#3FA86A", vein="#8FE08A", opacity=1):
    """A giant one, 300 high on its stem; it grows where x y is."""
    d = "M0,0C-20,-40 -110,-90 -104,-190C-98,-250 -40,-290 0,-330C40,-290 98,-250 104,-190C110,-90 20,-40 0,0Z"
    veins = "M0,0V-290M0,-70Q-40,-90 -76,-130M0,-70Q40,-90 76,-130M0,-130Q-40,-150 -82,-196M0,-130Q40,-150 82,-196M0,-194Q-30,-214 -56,-250M0,-194Q30,-214 56,-250"
    return put(shape(d, color) + shape("M0,0C20,-40 110,-90 104,-190C98,-250 40,-290 0,-330Z", "#0F3A5A", .16) + line(veins, vein, 5, .6), x, y, scale, turn, opacity=opacity)


def pine(x, y, scale=1, color="#2A4A8E", light="#4A74B8", snow=""):
    layers = ""
    for n, (top, foot, half) in enumerate(((-250, -150, 46), (-204, -84, 64), (-150, -14, 82))):
        teeth = "".join(f"L{half - half * 2 * (2 * k + 1) / 10:.0f},{foot - 14}L{half - half * 2 * (k + 1) / 5:.0f},{foot}" for k in range(5))
        layers = shape(f"M0,{top}L{half},{foot}{teeth}Z", color) + shape(f"M0,{top}L{-half},{foot}L{-half * .5:.0f},{foot - 8}Z", light, .55) + (shape(f"M0,{top}L{half * .42:.0f},{top + 44}L0,{top + 34}L{-half * .42:.0f},{top + 44}Z", snow) if snow else "") + layers
    return put(shape("M-10,0V-30H10V0Z", "#3A2450") + layers, x, y, scale)


def mushroom(x, y, scale=1, color="#5FD8E0", dark="#2A6AA8", turn=0, asleep=True):
    """It glows in the dark."""
    face = line("M-20,-34Q-13,-26 -6,-34M8,-34Q15,-26 22,-34", "#1B3A6E", 4.5) if asleep else ""
    return put(halo(0, -80, 120, color, .5) + shape("M-24,0C-30,-30 -22,-60 -16,-78H18C24,-60 32,-30 26,0Z", "#E8F6F4") + face +
               shape("M-84,-66C-84,-116 -44,-146 0,-146C44,-146 84,-116 84,-66Q0,-84 -84,-66Z", color) + shape("M-84,-66Q0,-84 84,-66Q0,-54 -84,-66Z", dark) +
               "".join(f'<circle cx="{a}" cy="{b}" r="{r}" fill="#FFFFFF" fill-opacity=".7"/>' for a, b, r in ((-40, -100, 10), (4, -122, 12), (44, -98, 9))), x, y, scale, turn)


def ant_tower(x, y, scale=1, color="#E89A3E", dark="#A8582E", windows=5):
    """A city in a tower of clay; its clock tells one time."""
    d = "M-70,0C-60,-120 -64,-220 -40,-300C-34,-340 -14,-352 -6,-380C4,-352 30,-340 36,-296C62,-220 58,-110 74,0Z"
    lights = "".join(shape(f"M{-8 + 26 * ((n * 7) % 3 - 1)},{-40 - n * 44}v-14q8,-10 16,0v14Z", "#FFE9A0", .9) for n in range(windows))
    return put(shape(d, color) + shape("M10,0C24,-120 20,-260 -6,-380C4,-352 30,-340 36,-296C62,-220 58,-110 74,0Z", dark, .6) + lights, x, y, scale)


def stump(x, y, scale=1, color="#C98A4E"):
    return put(shape("M-70,0L-56,-64H56L74,0Q0,16 -70,0Z", "#8A5438") + f'<ellipse cy="-64" rx="57" ry="17" fill="{color}"/><ellipse cy="-64" rx="38" ry="11" fill="none" stroke="#8A5438" stroke-width="4"/><ellipse cy="-64" rx="18" ry="5" fill="none" stroke="#8A5438" stroke-width="4"/>', x, y, scale)


def song_leaf(x, y, scale=1, turn=0, count=1, color="#7CCB62", edge="#3F9A54", outline=7, fresh=True, size=1.3):
    """Vedov's leaf, 640 wide: eight places, the first ones filled. The newest note shines."""
    d = "M-330,10C-260,-110 -120,-150 20,-140C160,-130 270,-70 330,-30C290,50 180,120 40,130C-110,140 -250,100 -330,10Z"
    staff = "".join(line(f"M-270,{8 + n * 18}C-120,{-40 + n * 22} 120,{-50 + n * 22} 290,{-34 + n * 10}", "#2F7A4A", 3.5, .55) for n in range(-1, 4))
    stem = line("M-330,10C-366,22 -390,50 -398,84", INK, 24) + line("M-330,10C-366,22 -390,50 -398,84", edge, 12)
    found = stem + inked(d, color, outline, shape("M-330,10C-250,100 -110,140 40,130C180,120 290,50 330,-30C200,60 -120,80 -330,10Z", edge, .6) + staff, 24, 12)
    heights = (20, -6, 26, -14, 10, -24, 4, -10)
    for n, rise in enumerate(heights):
        px, py = -236 + n * 66, rise - 6
        if n < count:
            if fresh and n == count - 1:
                found += halo(px, py - 14, 74, "#FFF3FF", .95)
            found += art("effects/note-violet", px, py, size, (-8, 6)[n % 2] - turn)
        else:
            found += f'<circle cx="{px}" cy="{py}" r="17" fill="none" stroke="#FFF6DE" stroke-opacity=".75" stroke-width="4" stroke-dasharray="3 9" stroke-linecap="round"/>'
    return put(found, x, y, scale, turn)


def water(top, *colors, crest="#FFFFFF"):
    """From side to side."""
    return shape(f"M-130,{top}H850V1290H-130Z", down(top, 1100, *colors)) + line(f"M-130,{top}H850", crest, 4, .7)


def glints(*places, color="#FFFFFF", strength=.5):
    """x, y and width of each."""
    return line("".join(f"M{x},{y}h{w}" for x, y, w in places), color, 5, strength)


def ground(y, *colors, edge="#FFF0C0", rise=40):
    """What the near figures stand on; highest in the middle."""
    d = f"M-130,{y}C120,{y - rise} 600,{y - rise} 850,{y}"
    return shape(d + "V1290H-130Z", down(y - rise, 1100, *colors)) + line(d, edge, 5)


def fall(count, top, bottom, seed, color="#FFFFFF", size=(2, 7), opacity=.9):
    """Snow, ash, petals."""
    chance = random.Random(seed)
    return group(*(f'<circle cx="{chance.uniform(LEFT, LEFT + WIDTH):.0f}" cy="{chance.uniform(top, bottom):.0f}" r="{chance.uniform(*size):.1f}" fill-opacity="{chance.uniform(.4, opacity):.2f}"/>' for _ in range(count)), fill=color)


def small(name, x, y, scale, turn=0, **more):
    """A figure in a crowd."""
    return figure(name, x, y, scale, turn, shadow=more.pop("shadow", False), **more)
