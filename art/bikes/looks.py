"""The colours and extra parts of all bikes, family by family. Each family begins with its standard
bike. Its tuned versions follow in order."""

import cafe
import choper
import cross
import custom
import police
import sifi
import sport
from bike import Look
from kit import *

BONE_, INK_, GRAPHITE_ = "#E9E3D6", "#171C2E", "#2B3146"


def look(name, a, b, *extras, c=INK_, light="#8FE6FF", **more):
    """Describes one bike. Colours are texts such as "#8FE6FF". Extras are names of parts that the
    script of the bike's family can add."""
    y = YOU if a is None else Paint(a, SLOT_A)
    return Look(
        name,
        y,
        Paint(b, SLOT_B),
        Paint(c, SLOT_C),
        light=Paint(light, LINES, GLOWING),
        extras=extras,
        **more
    )


FAMILIES = {
    "Cross": (
        cross.build,
        [
            look("Dunewick", None, BONE_, "broad tail", "start number"),
            look("Mudwisp", "#E8611A", "#2A2233", "rear guard", "second pipe"),
            look("Thornjack", "#1E5A4A", BONE_, "fins", rims=GOLD, higher=0.045, nose=1),
            look(
                "Fenlight",
                "#BFE0DC",
                "#24405A", "tyre stripe", "rear guard",
                "road tyres",
                "no hand guards",
                higher=-0.03,
                nose=-1,
            ),
            look("Reedlight", "#E3B33A", BONE_, "fins", "rear guard", "no hand guards"),
            look(
                "Wickerjack", "#E0506A", INK_, "tyre stripe", "tail wing", "road tyres", "second pipe", wheels="cast", nose=-1
            ),
        ],
    ),
    "Cafe": (
        cafe.build,
        [
            look("Brasslet", "#E8A531", BONE_),
            look("Coppervane", "#C2603A", INK_, "rear guard", "raised pipes", nose=-1),
            look(
                "Needlewind", "#C9D2E2", "#24405A", "tyre stripe", "half fairing", wheels="cast", rims=INK, nose=-2
            ),
            look(
                "Skerrygale",
                "#2E5E86",
                BONE_, "rear guard", "tyre stripe",
                "half fairing",
                wheels="disc",
                rims=GRAPHITE,
                nose=-2,
            ),
            look("Foxglint", "#E0662A", BONE_, "bags", "small screen", "raised pipes", higher=0.015),
            look(
                "Sunspar",
                BONE_,
                "#E8A531", "bags", "tyre stripe",
                "small screen",
                wheels="blades",
                rims=Paint("#E8A531", SLOT_B),
                higher=-0.015,
                nose=-1,
            ),
        ],
    ),
    "Choper": (
        choper.build,
        [
            look("Lowtide", "#1F8087", BONE_),
            look(
                "Cindermaw",
                INK_,
                "#E2502A", "tyre stripe",
                "long fork",
                "no back rest",
                wheels="blades",
                rims=Paint("#E2502A", SLOT_B),
                nose=1,
            ),
            look("Nightkiln", "#2A1B3C", "#F08A3A", "bags", "high bars", "long fork", "lamp cowl", nose=1),
            look("Larkspindle", "#9FB6E6", "#40305E", "fins", "low bars", "no back rest"),
        ],
    ),
    "SportMoto": (
        sport.build,
        [
            look("Quickglass", "#D42A48", INK_, c=BONE_),
            look("Saltstreak", BONE_, "#24405A", "rear guard", "low silencer", c="#D42A48"),
            look("Stormlute", "#55648C", INK_, "tail wing", "hump", c="#F0C040", nose=-1),
            look(
                "Bluecairn", "#1F4FA8", "#101828", "tyre stripe", "low silencer", c=BONE_, wheels="blades", nose=-1
            ),
            look(
                "Embercrown",
                INK_,
                INK_, "tail wing", "tyre stripe",
                "hump",
                c="#F0A63A",
                wheels="blades",
                rims=GOLD,
                higher=0.01,
                nose=-2,
            ),
            look("Oarstrike", "#1F8087", BONE_, "fins", "no winglets", c="#C2603A"),
            look(
                "Lastlight",
                "#F08A3A",
                "#3A2460", "fins", "rear guard", "tyre stripe",
                "hump",
                c="#E0506A",
                wheels="disc",
                rims=GRAPHITE,
                higher=0.01,
                nose=-1.5,
            ),
        ],
    ),
    "CustomChoper": (
        custom.build,
        [
            look("Rustmoth", "#B4452A", INK_, c=GRAPHITE_),
            look("Barrowlight", "#8A93A8", GRAPHITE_, "tyre stripe", "fan of pipes", c=GRAPHITE_),
            look("Hollowdrum", BONE_, "#5A3426", "high bar", c=GRAPHITE_, wheels="blades"),
            look("Tarhound", INK_, INK_, "light stripe", "fan of pipes", "no scoop", c=GRAPHITE_, higher=-0.02),
            look(
                "Grimlace",
                "#3A2460",
                INK_,
                "tail fin",
                "fan of pipes",
                c=GRAPHITE_,
                wheels="wires",
                rims=STEEL,
                higher=-0.02,
            ),
        ],
    ),
    "PoliceChoper": (
        police.build,
        [
            look("Duskwain", BONE_, "#2A3A66"),
            look("Slateheron", "#6C7A96", BONE_, "no mast"),
            look(
                "Driftanvil",
                "#1C2233",
                "#8A3A2E",
                "no mast",
                "no top box",
                "low screen",
                wheels="disc",
                rims=GRAPHITE,
                higher=-0.02,
            ),
        ],
    ),
    "SiFiMoto": (
        sifi.build,
        [
            look("Glasswake", "#5B4BE0", "#D9DEF0"),
            look("Palewire", "#E4E9F6", GRAPHITE_, "fins", "small wings"),
            look("Farbeacon", "#F0642E", BONE_, "rear guard", "large wings", light="#FFE0A0", nose=-1),
            look("Moonspoke", "#1B2B55", "#C8D2EE", "light stripe", light="#FFF0C0", wheels="blades"),
            look(
                "Voltherd",
                "#1A1C28",
                "#3A4058", "tail wing", "light stripe",
                light="#FF7AD8",
                wheels="disc",
                rims=GRAPHITE,
                higher=-0.015,
            ),
        ],
    ),
}
