"""Writes the list of rivals for the classic game, each with a name, a country and a skill. It takes
every second name from the list of opponents. Most of these rivals are on the leaderboards.

    art/make rivals
"""

import json
import random
from pathlib import Path

ASSETS = Path(__file__).parents[2] / "assets"
COUNT = 860
SKILL = (0.7, 1.4)  # range of skills; a rival with 1 rides as well as the player

# Number of rivals from each country, out of a hundred.
COUNTRIES = {
    "USA": 14, "Brasil": 10, "Mexico": 7, "India": 7, "Germany": 6, "France": 5, "UnitedKingdom": 5,
    "Italy": 5, "Spain": 5, "Turkey": 5, "Poland": 5, "Japan": 4, "Canada": 3, "Ukraine": 3,
    "Argentina": 3, "Australia": 2, "Egypt": 2, "Malaysia": 2, "Thailand": 2, "Greece": 1,
    "SaudiArabia": 1, "Algeria": 1, "Morocoo": 1, "Mongolia": 1,
}  # fmt: skip
# These first names are only used for rivals from one country.
AT_HOME = {
    "tomasz": "Poland", "jana": "Germany", "diego": "Argentina", "olga": "Ukraine",
    "noor": "Egypt", "oskar": "Poland", "lena": "Germany", "dario": "Italy",
}  # fmt: skip


def country(name, dice):
    for first, home in AT_HOME.items():
        if name.lower().startswith(first):
            return home
    return dice.choices(list(COUNTRIES), COUNTRIES.values())[0]


def main():
    dice = random.Random(849)
    names = (ASSETS / "Usernames/Usernames.txt").read_text().split("\n")
    rows = [
        {"_name": name, "_country": country(name, dice), "_skill": round(dice.uniform(*SKILL), 2)}
        for name in [name for name in names if name][::2][:COUNT]
    ]
    assert len(rows) == COUNT and len({row["_name"].lower() for row in rows}) == COUNT
    lines = ",\n".join("    " + json.dumps(row, ensure_ascii=False) for row in rows)
    (ASSETS / "New Race Mode_Enemy List.json").write_text('{\n  "enemy": [\n' + lines + "\n  ]\n}\n")


main()
