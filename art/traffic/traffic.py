"""Builds all cars and lorries, and the parts that fly off them in a crash. Each has a detailed
version and a simple one."""

import sys
from pathlib import Path

sys.path.insert(0, str(Path(__file__).parent))

import cars
import lorries
from kit import detail

FOLDER = Path(__file__).parents[2] / "assets/models/traffic"
VEHICLES = {
    make.__name__: make
    for make in (cars.luna, cars.flora, cars.peleus, cars.chandra, cars.ichor, lorries.minotaurus, lorries.mimas, cars.bonnet)
}

wanted = sys.argv[sys.argv.index("--") + 1 :] or VEHICLES
for name in wanted:
    for ending in detail.files():
        VEHICLES[name]().save(FOLDER / f"{name}{ending}.glb")
