"""Makes all bikes, or those named: art/bikes/make dunewick brasslet"""

import os
import sys
from pathlib import Path

sys.path.append(str(Path(__file__).parent))

import looks
from kit import detail

FOLDER = Path(__file__).parents[2] / "assets/models/bikes"


def make(build, look):
    for name, ending in (("near", ""), ("far", ".far")):
        with detail.level(name):
            build(look).model.save(FOLDER / f"{look.name}{ending}.glb")


wanted = sys.argv[sys.argv.index("--") + 1 :]
for build, look in looks.ALL:
    if not wanted or look.name in wanted:
        make(build, look)
