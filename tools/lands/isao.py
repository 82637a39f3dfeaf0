"""Kah Isao, the second land: region by region, from south to north.

Lengths are the world's units; heights count from where the region begins. `stages` are id, x, y; so are `epics`, with what
shows from afar which of the four hidden regions they belong to. `stands` is drawn with the ground: picture, x, y, size;
`lives` moves, alike. `small` sleep until a stage is won:
picture, stage, x, y; `floats` is what they stand on. Whom a stage is about sleeps beside it by himself; `sleepers` says where, if the place he finds is poor.
"""
from lands import compose

HAZE = {"pictures": ["effects/dot"], "burst": 10, "rate": 3, "life": [4, 6], "speed": [0.1, 0.3], "startSize": [0.06, 0.1], "endSize": 0.4}


def drift(start, end, **more):
    """Dots in the air: fireflies, ash, pollen, sand."""
    return HAZE | {"startColor": start, "endColor": end} | more


REGIONS = [
    {
        "name": "figuil", "high": 9.7, "road": "pier", "straight": True, "sound": "sea", "floats": "raft",
        "ground": ("#A9EAD8", "#5FC0BE"), "spots": ("#D4F8E4", "#46A6AC"),
        "stages": [(10, -2.3, 3.6), (11, -.8, 3.9), (12, .8, 3.7), (13, 2.4, 4.2), (14, 2.6, 5.8), (15, 1.1, 6.5), (16, -.5, 6.5), (17, -2.1, 7), (18, -2.5, 8.6)],
        "plants": [("stilt-hut", 9, .42, .6), ("reeds", 34, .6, .9), ("lily", 10, .5, .8), ("ripple", 60, .6, 1)],
        "stands": [("stilt-hut", -1.3, 1.9, .75), ("stilt-hut", .9, 1.6, .62), ("stilt-hut", 3.9, 2.2, .7), ("stilt-hut", .5, 8.2, .72)],
        "lives": [("ferry", -4, 2.55, .8), ("lighthouse", -3.3, 5.1, .8), ("boat", -.5, 5.05, .62), ("boat", 1.1, 5.2, .7), ("boat", 4.1, 7.6, .7)],
        "small": [("crab", 10, -2.9, 2.6), ("crab", 13, 3.6, 3.7), ("crab", 17, -.9, 7.9)],
        "weather": drift("#FFFFFFCC", "#FFFFFF00", direction=[260, 280], speed=[1, 1.4], rate=4, life=[1, 2]),
    }, {
        "name": "bodiop", "high": 7.6, "road": "moss", "sound": "field",
        "ground": ("#8FCB62", "#4F9E4C"), "spots": ("#B4E07C", "#3A8444"), "cliff": ("#2F7A42", 18),
        "stages": [(19, -.9, .8), (20, .8, 1), (21, 2.5, 1.6), (22, 2.6, 3.2), (23, 1.1, 3.9), (24, -.9, 4), (25, -2.6, 4.8), (26, -2.2, 6.3), (27, -.6, 6.8)],
        "epics": [(65, "path", -3.9, 1), (66, "path", 3.9, 5.1)],
        "plants": [("leaf", 26, .45, .95), ("leaf-dark", 22, .5, 1.1), ("moss", 14, .6, 1), ("fern", 44, .5, .9)],
        "stands": [("big-top", -3, 2.3, .95), ("listening-tree", .7, 2.05, .62), ("nest", -4.2, 5.6, .5)],
        "lives": [("leaf", 4.3, 2.6, 1), ("leaf", -4.6, 3.6, 1.1), ("leaf", 1.8, 5, .8), ("leaf", -3.9, 6.8, .9)],
        "sleepers": {24: (-1.72, 2.15)},
        "small": [("snail", 20, -.35, 1.9), ("snail", 23, 2, 4.75), ("snail", 26, -3.4, 6)],
        "weather": drift("#E9FFA6CC", "#E9FFA600"),
    }, {
        "name": "stumps", "high": 5.2, "road": "sand", "sound": "village",
        "ground": ("#F6D488", "#DDAA58"), "spots": ("#FFE8AE", "#C9924A"),
        "stages": [(28, 1.1, .9), (29, 2.6, 1.7), (30, 2, 3.1), (31, .4, 3.4), (32, -1.3, 3.4), (33, -2.7, 4.3)],
        "epics": [(67, "path", -3.8, 1.6), (68, "path", 3.9, 4.3)],
        "plants": [("stump", 24, .55, 1.05), ("axe-stump", 4, .6, .8), ("dry-grass", 60, .5, .9)],
        "stands": [("tea-stump", -.6, 1.9, .95), ("axe-stump", 4.2, 2.6, .8)],
        "lives": [("fog", -3, 2.7, 1.2), ("fog", 3.2, .6, 1), ("fog", -.2, 4.6, 1.1)],
        "sleepers": {31: (.6, 4.25)},
        "small": [("snail", 31, -1.8, 1.8), ("owl", 33, -4.2, 3.4)],
        "weather": drift("#FFF3C8CC", "#FFF3C800"),
    }, {
        "name": "bouake", "high": 10.9, "road": "rails", "sound": "plain",
        "ground": ("#E08468", "#B4503F"), "spots": ("#F2A284", "#9A4038"), "cliff": ("#8F3F3C", 34),
        "stages": [(34, -2.3, .9), (35, -.7, 1.2), (36, .9, 1.2), (37, 2.5, 1.6), (38, 2.8, 3.1), (39, 1.3, 3.7), (40, -.3, 3.7), (41, -1.9, 3.8), (42, -2.8, 5.3),
                   (43, -1.4, 6.3), (44, .5, 6.4), (45, 2.4, 6.8), (46, 2.7, 8.3), (47, 1.2, 9), (48, -.5, 9)],
        "epics": [(69, "path", -4, 2.4), (70, "path", 3.9, 5.5), (71, "path", -4, 7.1), (72, "path", 4, 9.8)],
        "rivers": [{"at": 4.6, "colour": "#5CC2C4", "bank": "#5A1F2A"}],
        "plants": [("mesa", 15, .35, .8), ("bush", 46, .5, 1), ("stone-red", 14, .6, 1)],
        "stands": [("bridge", -2.45, 4.62, 1.15), ("cotton-wagon", .2, 2.25, .72), ("cotton-wagon", 1.25, 2.2, .72), ("mesa", 4.2, .6, .8), ("mine-gate", -2, 10.15, .95), ("mesa", .9, 7.5, .5)],
        "lives": [("signal", -4, 5.2, .8), ("wind", -1, 2.9, 1), ("wind", 1.4, 5.3, 1), ("wind", -3, 8.2, 1)],
        "small": [("mole", 36, -3.9, .9), ("mole", 45, 3.8, 7.2), ("mole", 47, .4, 10.1)],
        "weather": drift("#FFD9B0AA", "#FFD9B000", direction=[-10, 20], speed=[.4, .9]),
    }, {
        "name": "under", "high": 8.1, "road": "glow", "sound": "cave",
        "ground": ("#2C3C7C", "#141A44"), "spots": ("#3C5096", "#0E1236"), "jag": 16, "cliff": ("#0A0C2A", 26),
        "stages": [(49, -1.9, 1.5), (50, -.4, 2.1), (51, 1.2, 2), (52, 2.7, 2.8), (53, 2.3, 4.3), (54, .7, 4.9), (55, -1, 5), (56, -2.6, 5.7), (57, -1.8, 7.1)],
        "epics": [(73, "path", 3.9, 1.1), (74, "path", -4, 3.4), (75, "path", 3.9, 5.9), (76, "crystal", .7, 6.9)],
        "plants": [("mushroom", 13, .4, .85), ("mushroom-plum", 14, .35, .7), ("mushroom-green", 13, .35, .75), ("stone-tooth", 34, .5, 1)],
        "stands": [("pool", .3, 3.2, 1.05)],
        "lives": [("mushroom", -1.9, 3.3, 1.1), ("mushroom", 4.2, 3.7, 1.2), ("mushroom-plum", -4.3, 6.9, 1.1), ("mushroom-green", 1.6, 5.7, .8)],
        "small": [("mole", 50, .4, .9), ("mole", 55, -3.9, 5)],
        "weather": drift("#7FF0F0DD", "#7FF0F000", rate=4),
    }, {
        "name": "mine", "high": 6.8, "road": "iron", "sound": "forge",
        "ground": ("#D9743A", "#6E2C28"), "spots": ("#F08A42", "#5A2226"), "cliff": ("#34121E", 40), "jag": 10,
        "stages": [(58, -.2, .9), (59, 1.4, 1.1), (60, 2.8, 2), (61, 1.7, 3.2), (62, 0, 3.3), (63, -1.7, 3.4), (64, -2, 5.2)],
        "epics": [(77, "crystal", -3.9, 1.6), (78, "crystal", 4, 3.7)],
        "plants": [("embers", 22, .6, 1), ("ladder", 12, .6, .95), ("kettle", 8, .4, .62), ("cart", 7, .4, .55)],
        "stands": [("kettle", .5, 2.05, .62), ("cart", -1, 2.2, .6)],
        "lives": [("forge", .7, 4.7, 1.05), ("wheel", -2.5, 1.8, .8), ("wheel", 4.1, 5.8, .9)],
        "small": [("mole", 59, 2.6, .6), ("mole", 62, -3.3, 3.1)],
        "weather": drift("#FFD27AEE", "#FF7F3200", direction=[70, 110], speed=[.4, .8], rate=5),
    }, {
        "name": "ash", "high": 7.6, "road": "ash", "sound": "plain",
        "ground": ("#F4EBDD", "#D9CABD"), "spots": ("#FFFDF4", "#C4B4AA"), "cliff": ("#A8968E", 26),
        "stages": [(79, -.5, .9), (80, 1.1, 1.2), (81, 2.7, 2), (82, 2.2, 3.5), (83, .6, 3.8), (84, -1, 3.9), (85, -2.6, 4.6), (86, -2.2, 6.1), (87, -.6, 6.5), (88, 1.1, 6.6)],
        "epics": [(150, "crystal", -3.9, 1.9), (151, "crystal", 4, 5)],
        "plants": [("bare-tree", 26, .5, 1.1), ("ash", 34, .4, .9)],
        "stands": [("bakery", -1.1, 2.3, .8)],
        "lives": [("chimney", 1.3, 4.75, .78), ("chimney", -4.2, 3.3, .7)],
        "small": [("owl", 80, .6, 2.4), ("owl", 86, -3.9, 6.3)],
        "weather": drift("#FFFFFFFF", "#FFFFFF88", direction=[255, 285], speed=[.3, .6], burst=26, rate=7),
    }, {
        "name": "plain", "high": 7.3, "road": "rose", "sound": "field",
        "ground": ("#FBC4DA", "#EE9ABE"), "spots": ("#FFE0EC", "#E284B0"),
        "rivers": [{"at": 0, "colour": "#A9E4EC", "bank": "#A04A82"}],
        "stages": [(89, 2.5, 1), (90, 1, 1.5), (91, -.6, 1.5), (92, -2.2, 2), (93, -2.7, 3.5), (94, -1.4, 4.5), (95, .2, 4.6), (96, 1.9, 4.7), (97, 2.7, 6)],
        "epics": [(152, "crystal", -3.9, .9), (153, "crystal", 3.9, 2.7), (154, "crystal", -3.9, 5.7)],
        "lakes": [(.4, 2.95, 1.75, .55, "#A9E4EC", "#FFFFFF"), (.4, 6.2, 1.2, .4, "#A9E4EC", "#FFFFFF")],
        "plants": [("blossom", 11, .6, 1), ("pink-reeds", 44, .35, .65)],
        "stands": [("bridge", 2.15, .02, 1.15), ("lotus", -.6, 2.95, .8), ("lotus", 1.7, 2.75, .6), ("lotus", -.1, 6.15, .8), ("lotus", .9, 6.3, .55), ("nest", -4.2, 3, .6)],
        "lives": [("boat", .9, 2.95, .7)],
        "small": [("egg", 89, 3.9, 1.1), ("egg", 90, 1.6, 2.35), ("egg", 92, -3.4, 2.2), ("egg", 94, -2.4, 5.3), ("egg", 94, -1.9, 5.6), ("egg", 97, 1.6, 6.5)],
        "weather": drift("#FFFFFFDD", "#FFD0E200", direction=[190, 230], speed=[.2, .5]),
    }, {
        "name": "forest", "high": 8.6, "road": "moss", "sound": "night",
        "ground": ("#3C8266", "#225E4E"), "spots": ("#4C967A", "#1A4E42"), "cliff": ("#0C443C", 22),
        "stages": [(98, 1.4, .9), (99, -.2, 1.3), (100, -1.8, 1.6), (101, -2.8, 2.9), (102, -1.5, 3.9), (103, .5, 4), (104, 2.4, 4.4), (105, 2.7, 5.9), (106, 1.2, 6.7), (107, -.4, 6.8), (108, -2.1, 7.2)],
        "epics": [(155, "crystal", 3.9, 2.3), (156, "crystal", -4, 5.2), (157, "village", 4, 7.4)],
        "plants": [("old-tree", 40, .5, 1), ("fern-dark", 40, .5, .9), ("paws", 14, .6, .8), ("toadstool", 12, .5, .85)],
        "stands": [("nest", 1.2, 2.55, 1.35), ("paws", -.8, 5.3, .9), ("paws", -1.9, 5.8, .9), ("paws", 2.6, 1.8, .8)],
        "lives": [("eyes", -4.3, 1.4, .6), ("eyes", .6, 5.6, .6), ("eyes", 4.4, 5.6, .55), ("eyes", -4.1, 7.8, .6)],
        "sleepers": {103: (-.35, 2.1)},
        "small": [("owl", 99, -3.2, .7), ("egg", 101, 2.5, 2.9), ("owl", 106, 2.2, 7.5)],
        "weather": drift("#D6FFA6DD", "#D6FFA600", rate=4),
    }, {
        "name": "mountain", "high": 5.8, "road": "snow", "sound": "heights",
        "ground": ("#F6FBFF", "#BBDCF4"), "spots": ("#FFFFFF", "#A3CBEA"), "cliff": ("#7FAFDC", 60), "jag": 14,
        "stages": [(109, -2.5, 1), (110, -.9, 1.4), (111, .8, 1.5), (112, 2.5, 2.1), (113, 1.8, 3.6), (114, .2, 4.3)],
        "epics": [(158, "village", 3.9, 1), (159, "village", 4, 4.5)],
        "plants": [("fir", 34, .6, 1.1), ("snow-heap", 14, .4, .7)],
        "stands": [("peak", -3.2, 2.6, 1), ("peak", -1.3, 2.7, .62), ("refuge", .5, 2.45, .72), ("peak", -3.7, 4.6, .6)],
        "lives": [("kite", -2.1, 4.9, .9), ("kite-gold", -.9, 4.5, .7), ("kite", 4.5, 2.5, .8)],
        "small": [("owl", 112, 3.6, 2.6)],
        "weather": drift("#FFFFFFFF", "#FFFFFF88", direction=[70, 100], speed=[.2, .5], burst=20, rate=6),
    }, {
        "name": "city", "high": 7.7, "road": "street", "straight": True, "sound": "city",
        "ground": ("#F6C66A", "#C98430"), "spots": ("#FFDC8E", "#B06E26"),
        "stages": [(115, -1.3, .8), (116, -2.8, 1.5), (117, -1.3, 2.3), (118, .4, 2.3), (119, 2.1, 2.3), (120, 2.8, 3.8), (121, 1.3, 4.4), (122, -.5, 4.4), (123, -2.3, 5.4)],
        "epics": [(160, "village", -4, 3.4), (162, "village", 4, 5.6)],
        "plants": [("ant-tower", 30, .35, .8), ("lamp", 26, .5, .75)],
        "stands": [("ant-tower", -.6, 3, .5), ("ant-tower", .9, 2.95, .58), ("ant-tower", 1.6, 3.1, .42), ("ant-tower", -3.9, 6.4, .8)],
        "lives": [("clock-tower", .9, 5.3, .9)],
        "sleepers": {123: (-.5, 5.6)},
        "small": [("ant", 115, .2, 1.2), ("ant", 116, -3.9, 1.3), ("ant", 118, 1.3, 1.3), ("ant", 120, 3.9, 3.4), ("ant", 121, 2.6, 5), ("ant", 123, -3.7, 5.2)],
        "weather": drift("#FFF3A6CC", "#FFF3A600"),
    }, {
        "name": "dunes", "high": 10, "road": "dust", "sound": "plain",
        "ground": ("#D8D0CC", "#B0A7AA"), "spots": ("#E8E1DB", "#9E949C"),
        "stages": [(124, -1.7, .9), (125, -.1, 1.2), (126, 1.6, 1.4), (127, 2.8, 2.6), (128, 1.6, 3.7), (129, 0, 3.9), (130, -1.7, 4.1), (131, -2.8, 5.3), (132, -1.6, 6.3),
                   (133, .1, 6.4), (134, 1.8, 6.7), (135, 2.7, 8), (136, 1.3, 8.9), (137, -.3, 9)],
        "epics": [(163, "village", -3.9, 2.3), (164, "village", 4, 4.7), (165, "village", -4, 7.4), (166, "village", 4, 9.6)],
        "lakes": [(-.4, 7.55, 1.15, .34, "#8FCBD2", "#F4FBFF")],
        "plants": [("dune", 34, .45, 1), ("sand-line", 40, .7, 1.2)],
        "stands": [("palm", -1.5, 7.6, .8), ("palm", .85, 7.75, .7), ("palm", -1.9, 7.3, .55), ("well", -.6, 2.3, .75), ("long-chair", 3.9, 6.9, .75), ("mirage", 4, 3.2, .8), ("moving-town", .2, 4.95, .8)],
        "lives": [("wind", -3, 3.8, 1), ("wind", -2.4, 5.3, 1), ("wind", -2.6, 9, 1)],
        "sleepers": {129: (-.85, 4.75), 133: (1.5, 5.1), 134: (2.4, 5.3)},
        "small": [("crab", 126, .6, 2.3), ("snail", 134, .6, 8)],
        "weather": drift("#FFFFFFAA", "#FFFFFF00", direction=[-10, 15], speed=[.5, 1.1], rate=5),
    }, {
        "name": "north", "high": 15, "road": "ribbon", "sound": "night",
        "ground": ("#2A4E96", "#1C3474"), "spots": ("#3A64AE", "#162A62"), "cliff": ("#0A1640", 24),
        "stages": [(138, -2, 1.1), (139, -2.7, 2.9), (140, -1.2, 3.7), (141, .4, 3.8), (142, 2, 4.1), (143, 2.8, 5.5), (144, 1.5, 6.5), (145, -.2, 6.7), (146, -1.9, 6.9), (147, -2.6, 8.4), (148, -1.2, 9.4), (149, .6, 11)],
        "epics": [(167, "village", 2.9, 1.7), (169, "village", -4, 5.2), (161, "feast", 3.9, 7.8), (168, "feast", -3.9, 10.2), (170, "feast", 3.6, 10.1)],
        "plants": [("pine", 90, .5, 1.15), ("fern-blue", 30, .5, .8)],
        "stands": [("choir-pine", -.75, 4.75, .8), ("choir-pine", .1, 4.7, 1), ("choir-pine", .95, 4.8, .72), ("beds", .6, 7.9, .95), ("moon-stage", .6, 10.2, 1)],
        "lakes": [(0, 15.3, 6.4, 1.7, "#4C8FC4", "#9CCBE8")],
        "lives": [],
        "sleepers": {145: (-1.05, 7.8), 149: (-.65, 10.72)},
        "small": [("owl", 140, .2, 2.5), ("owl", 143, 4.3, 5.2), ("owl", 147, -4, 8.3)],
        "weather": drift("#DCD0FFEE", "#DCD0FF00", pictures=["effects/note-violet", "effects/dot", "effects/dot"], direction=[70, 110], startSize=[.12, .22], startTurn=[-12, 12], spin=[-8, 8], rate=4),
    },
]

# What lies round an epic stage tells its region: short cuts, lost galleries, detours, the Romp.
HIDDEN = {
    "path": {"ground": ("#B4977A", "#8A6C54"), "stands": [("signpost", .78, .1, .5), ("puddle", -.72, -.34, .7)]},
    "crystal": {"ground": ("#2A8A90", "#175A62"), "stands": [("crystal", .8, .12, .5), ("crystal-pale", -.8, -.1, .34)], "lives": [("lantern", -.88, .14, .62)]},
    "village": {"ground": ("#D9748C", "#9A4A7C"), "stands": [("hut", .84, .14, .36)], "lives": [("postcards", -.8, .5, .5)]},
    "feast": {"ground": ("#B23AA8", "#6A2A9A"), "stands": [("drum", -.86, -.16, .42), ("drum", .86, -.2, .36)], "lives": [("feast", 0, .5, .95)]},
}

LAND = compose.land(REGIONS, HIDDEN, sheets=27)


def write_map(name):
    compose.write_map(name, REGIONS, HIDDEN, LAND)
