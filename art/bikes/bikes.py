"""Builds the models of all bikes, or only of those that are named:

    art/bikes/make dunewick brasslet

Also writes bikes.json with the family, tuning and colours of each bike.
"""

import json
import sys
from pathlib import Path

sys.path.append(str(Path(__file__).parent))

import behind
import looks
from kit import detail

FOLDER = Path(__file__).parents[2] / "assets/models/bikes"


def make(family, number):
    build, of_family = looks.FAMILIES[family]
    look = of_family[number]
    for ending in detail.files("near", "far"):
        bike = behind.dress(build(look))
        unknown = set(look.extras) - look.known
        assert not unknown, f"{look.name}: no script knows the extras {unknown}"
        bike.model.save(FOLDER / f"{look.name.lower()}{ending}.glb")
    sys.stdout.flush()


def table():
    bikes = []
    for family, (_, of_family) in looks.FAMILIES.items():
        for number, look in enumerate(of_family):
            colours = {"a": look.a, "b": look.b, "c": look.c, "light": look.light}
            bikes.append(
                {
                    "name": look.name,
                    "family": family,
                    "tuning": number,
                    "model": f"bikes/{look.name.lower()}",
                    **{slot: paint.colour for slot, paint in colours.items()},
                }
            )
    (FOLDER / "bikes.json").write_text(
        "[\n" + ",\n".join("  " + json.dumps(b) for b in bikes) + "\n]\n"
    )


def main():
    wanted = [name.lower() for name in sys.argv[sys.argv.index("--") + 1 :]]
    jobs = [
        (family, number)
        for family, (_, of_family) in looks.FAMILIES.items()
        for number, look in enumerate(of_family)
        if not wanted or look.name.lower() in wanted
    ]
    assert jobs, f"no bike is called {' or '.join(wanted)}"
    table()
    for family, number in jobs:
        make(family, number)


main()
