"""Kah Odane, the first land. Its map was set by hand: assets/templates/maps/1.json."""

LAND = {
    "edges": [-520, 520, -360, 2680], "sheets": 4,
    "rivers": [{"at": 112, "colour": "#5FBEE6"}],
    "countries": [
        {"begin": -360, "ground": ("#F2A070", "#D9694C"), "spots": ("#F7B88E", "#C75A48"), "plants": [("hut", 11, .5, .72), ("grass", 8, .8, 1)]},
        {"begin": 180, "ground": ("#FBE08A", "#EDB64F"), "spots": ("#FFECA6", "#E0A33F"),
         "plants": [("millet", 90, .8, 1.15), ("hut", 1, .45, .5), ("tree", 4, .8, 1)]},
        {"begin": 545, "ground": ("#B9DE86", "#83BE62"), "spots": ("#CBEA96", "#7AB75C"), "plants": [("tree", 12, .9, 1.9), ("grass", 110, .8, 1.3)]},
        {"begin": 1420, "ground": ("#C9B4EC", "#A58FDC"), "spots": ("#DCCBF7", "#9A82D0"), "plants": [("statue", 26, .5, .95), ("grass", 30, .7, 1)]},
        {"begin": 2240, "ground": ("#8F74CE", "#6B4FB0"), "spots": ("#A68CDD", "#553C98"), "plants": [("statue", 12, .7, 1.1)]},
    ],
    "landmarks": [("tomb", 0, 2440, 1.5), ("bridge", 225, 112, 1.05)],
    "landmark-room": (160, 180), "rises": (0, .5, 1),
}
