"""The five cars of the traffic. Players can tell them apart by their rear lights."""

from body import *
from kit.letters import letters

OCHRE, TEAL, WINE, SLATE = "#C08A45", "#2C5A66", "#7C2438", "#3B4A6B"
SIDES = (-1, 1)
LENS = Paint("#5C0F18", kind=GLASS)  # red glass around the lights at the back


class Car:
    """Builds a car. It starts with the body. Other parts are added one by one.

    `reach` is the space that the body takes: its rear end, its front end and its height. The road
    traffic depends on it.
    """

    def __init__(self, skin, colour, axles, radius, tyre, reach, upper=None):
        self.model = Model(reach=1)
        self.skin, self.reach = skin, reach
        self.paint = Paint(colour, SLOT_A)
        skin.arches = [(ahead, radius, radius + 0.05) for ahead in axles]
        self.model.add(skin.sheet(self.paint), bevel=EDGE)
        self.model.add(skin.house(upper or self.paint), bevel=0.035)
        self.model.add(skin.underside(), bevel=0)
        self.cover = Cover(self.model)
        self._wheels(axles, radius, tyre)

    def _wheels(self, axles, radius, tyre):
        out = self.skin.half + 0.035 - tyre / 2
        first = None
        for end, ahead in zip("RF", axles):
            for side, right in zip("LR", (-out, out)):
                name = f"Wheel{end}{side}"
                at = (right, ahead, radius)
                self.model.node(name, at, turns=True, like=first)
                if not first:
                    # Narrower than its place, so that the arch covers it.
                    self.model.add(wheel(at, radius, tyre - 0.03), name, bevel=0)
                    first = name

    def add(self, *shapes):
        """Adds small parts with sharp edges."""
        self.model.add(sum(shapes), bevel=0)

    def mount(self, *shapes):
        """Adds parts that are large enough for a bevel."""
        for shape in shapes:
            self.model.add(shape, bevel=FINE_EDGE)

    def behind(self, corners, paint, lift=0.012, both=True, **cells):
        """Lays a panel on the back of the car, by default on both sides."""
        made = self.cover.behind(pad(corners, paint, lift, **cells))
        self.add(made.both_sides() if both else made)

    def ahead(self, corners, paint, lift=0.012, both=True, **cells):
        made = self.cover.ahead(pad(corners, paint, lift, **cells))
        self.add(made.both_sides() if both else made)

    def indicators(self, end, corners, lift=0.014):
        """Adds a pair of indicators. `end` is "behind" or "ahead"."""
        lay, side = getattr(self.cover, end), 1 if end == "behind" else -1  # ahead, left is right
        self.add(lay(pad(corners, indicator(side), lift)), lay(pad(corners, indicator(-side), lift)).mirrored())

    def plate(self, up, number, right=0):
        out = min(self.cover.behind(face([(right + x, up + z, 0)], DARK)).points[0].y for x in (-.2, .2) for z in (-.05, .05)) - 0.012
        self.add(mounted((right, out + 0.004, up), (0.52, 0.03, 0.15), GAP), mounted((right, out, up), (0.46, 0.03, 0.11), BONE))
        if not detail.far():
            self.add(letters(number, 0.07, DARK, (right, out - 0.003, up), wide=1.25))

    def doors(self, *seams):
        """Adds the gaps between doors, from the rear to the front. Behind each gap except the last,
        adds a door handle."""
        if detail.far():
            return
        for ahead in seams:
            low, high = self.skin.side(ahead)[1][1] + 0.02, self.skin.side(ahead)[-1][1] - 0.012
            self.add(self.cover.aside(pad(block(ahead - 0.006, low, ahead + 0.006, high), GAP, 0.003, rows=4)).both_sides())
        for ahead in seams[:-1]:
            up = self.skin.side(ahead + 0.14)[-1][1] - 0.10
            self.add(self.cover.aside(pad(block(ahead + 0.07, up - 0.015, ahead + 0.21, up + 0.012), STEEL, 0.014)).both_sides())

    def lid(self, half, low, high):
        """Adds the gap around the lid of the boot, as seen from behind."""
        if detail.far():
            return
        line = 0.006
        self.behind(block(half - line, low, half + line, high), GAP, 0.003, rows=5)
        self.behind(block(-half, low - line, half, low + line), GAP, 0.003, both=False, columns=6)

    def seats(self, low, right=0.36, wide=0.12, high=0.17):
        """Shows the head rests behind the rear window and the windscreen."""
        outline = [(1.55, -.3), (1.45, .05), (.8, .25), (.9, .8), (.65, 1), (-.65, 1), (-.9, .8), (-.8, .25), (-1.45, .05), (-1.55, -.3)]
        if detail.far():
            outline = [(1.5, -.3), (.8, .9), (-.8, .9), (-1.5, -.3)]
        rest = face([(right + x * wide, low + z * high, .012) for x, z in outline], SEAT)
        self.add(self.cover.behind(rest).both_sides(), self.cover.ahead(rest).both_sides())

    def high_brake_light(self, behind, up):
        """Adds a brake light above the rear window."""
        self.add(mounted((0, behind, up), (0.42, 0.05, 0.03), UNLIT_BRAKE))

    def done(self):
        """Returns the model. Moves the outermost points, so that the body takes exactly its space."""
        rear, front, top = self.reach
        points = [v.co for piece in self.model.nodes["Body"].pieces for v in piece.verts if v.link_faces]
        for p in points:
            p.y, p.z = min(max(p.y, rear), front), min(p.z, top)
        min(points, key=lambda p: p.y).y = rear
        max(points, key=lambda p: p.y).y = front
        max(points, key=lambda p: p.z).z = top
        return self.model


def luna():
    """An egg-shaped small car with round headlights. It has two small red lights at the back."""
    skin = Skin(1.62, [
        (-1.705, .46, .52, .84, .92, .84, .70),
        (-1.65, .32, .40, .93, 1.03, .94, .76),
        (-1.60, .26, .34, .96, 1.08, .97, .76),
        (-1.56, .25, .33, .97, 1.11, .98, .74),
        (-1.18, .24, .32, .97, 1.43, 1.0, .60),
        (-.30, .22, .32, .95, 1.53, 1.0, .62),
        (.94, .22, .32, .89, 1.04, .98, .76),
        (1.02, .22, .32, .87, 1.00, .97, .78),
        (1.44, .25, .34, .78, .88, .92, .74),
        (1.66, .32, .38, .64, .72, .82, .64),
        (1.725, .42, .46, .56, .62, .74, .56),
    ])
    car = Car(skin, OCHRE, (-1.08, 1.10), 0.30, 0.19, (-1.74, 1.732, 1.5275159))

    def eye(strip, bay):
        return car.paint if bay == 1 else DARK

    far = detail.far()
    for side in SIDES:
        rim = [(0, .104), (.108, .088)] if far else [(0, .104), (.088, .104), (.108, .088), (.094, .080)]
        lamp = lathe((side * .56, 1.62, .655), (0, 1, 0), rim, eye, 18)
        lamp.paints[-1] = LAMP
        rim = [(0, .094), (.108, .080)] if far else [(0, .094), (.094, .094), (.108, .080), (.098, .070)]
        dot = lathe((side * .60, -1.63, .80), (0, -1, 0), rim, DARK, 18)
        dot.paints[-1] = TAIL_LIGHT
        core = lathe((side * .60, -1.71, .80), (0, -1, 0), [(0, .034), (.028, .030)], UNLIT_BRAKE, 12)
        car.add(lamp, dot, core)
    car.indicators("behind", block(.53, .655, .70, .70))
    car.indicators("ahead", block(.52, .50, .64, .535))
    car.ahead(block(-.30, .49, .30, .55), DARK, .006, both=False, columns=4)
    car.plate(.60, "CV L 317")
    car.behind(block(-.17, .70, .17, .73), STEEL, .02, both=False, columns=2)
    car.lid(.50, .525, .94)
    car.doors(-.42, .74)
    car.seats(1.14, .30, .11, .15)
    car.high_brake_light(-1.20, 1.41)
    car.add(skin.bumper(-1.735, .27, .47), skin.bumper(1.725, .26, .43))
    car.mount(mirrors((.87, .78, .97), (.14, .09, .10), car.paint))
    car.model.node("Roof", (0, -.62, 1.49))  # position of a taxi sign
    return car.done()


def flora():
    """A boxy car with a light roof and a rack. It has two short, upright red lights at the back."""
    skin = Skin(1.66, [
        (-1.80, .48, .54, .98, 1.06, .94, .86),
        (-1.77, .32, .42, 1.01, 1.12, .98, .88),
        (-1.75, .30, .40, 1.02, 1.14, 1.0, .88),
        (-1.73, .28, .38, 1.02, 1.16, 1.0, .88),
        (-1.60, .26, .36, 1.02, 1.62, 1.0, .82),
        (.46, .26, .36, 1.02, 1.66, 1.0, .82),
        (.84, .26, .36, 1.00, 1.12, 1.0, .86),
        (.92, .26, .36, .99, 1.08, 1.0, .88),
        (1.58, .28, .36, .93, 1.01, .98, .88),
        (1.76, .34, .40, .84, .92, .93, .82),
        (1.80, .44, .50, .76, .84, .88, .76),
    ])
    car = Car(skin, TEAL, (-1.12, 1.16), 0.31, 0.19, (-1.815, 1.832, 1.7549125), upper=BONE.but(slot=SLOT_B))
    car.behind(block(.655, .69, .775, 1.01), DARK, .010, rows=3)
    car.behind(block(.672, .86, .758, .995), TAIL_LIGHT, .016)
    car.behind(block(.672, .795, .758, .845), UNLIT_BRAKE, .016)
    car.indicators("behind", block(.672, .705, .758, .78), .016)
    car.ahead(block(-.72, .63, .72, .78), DARK, .006, both=False, columns=6)
    car.ahead(block(.50, .645, .68, .765), LAMP, .014)
    car.indicators("ahead", block(.52, .565, .68, .60))
    car.plate(.70, "CV F 742")
    car.behind(block(-.22, .80, .22, .83), STEEL, .02, both=False, columns=2)
    car.lid(.61, .56, 1.03)
    car.doors(-.55, .60)
    car.seats(1.20, .34, .12, .17)
    car.high_brake_light(-1.64, 1.58)
    rack = [tube([(x, -1.35, 1.64), (x, -1.28, 1.74), (x, .12, 1.745), (x, .22, 1.66)], .014, STEEL, 6, open_ends=True)
            for x in (-.55, .55)]
    rack += [tube([(-.55, y, 1.735), (.55, y, 1.735)], .011, STEEL, 4, open_ends=True) for y in (-1.15, -.72, -.29, .06)]
    car.add(*rack)
    car.add(skin.bumper(-1.812, .29, .49), skin.bumper(1.81, .29, .47))
    car.mount(mirrors((.90, .64, 1.10), (.13, .09, .13), car.paint))
    return car.done()


def peleus():
    """A saloon with a long bonnet and narrow headlights. It has one red bar of light at the
    back."""
    skin = Skin(1.84, [
        (-2.40, .46, .52, .76, .84, .88, .76),
        (-2.34, .32, .40, .90, 1.00, .95, .82),
        (-1.62, .24, .33, .94, 1.04, .99, .80),
        (-1.52, .24, .33, .94, 1.06, .99, .78),
        (-.92, .22, .32, .92, 1.39, 1.0, .60),
        (.10, .22, .32, .90, 1.42, 1.0, .62),
        (.88, .22, .32, .88, 1.00, 1.0, .80),
        (.96, .22, .32, .87, .98, 1.0, .82),
        (2.10, .24, .33, .80, .90, .97, .82),
        (2.34, .30, .38, .72, .82, .90, .78),
        (2.40, .40, .46, .64, .74, .84, .72),
    ], closed=(4,))
    car = Car(skin, WINE, (-1.42, 1.50), 0.335, 0.21, (-2.415, 2.418, 1.4193531))
    car.behind(block(-.77, .70, .77, .865), LENS, .006, both=False, columns=8)
    car.behind(block(-.75, .765, .75, .84), TAIL_LIGHT, .014, both=False, columns=8)
    car.behind(block(.34, .712, .55, .745), UNLIT_BRAKE, .012)
    car.indicators("behind", block(.58, .712, .74, .745))
    car.ahead(block(-.76, .55, .76, .70), DARK, .006, both=False, columns=8)
    car.ahead(block(.42, .635, .74, .685), LAMP, .014, columns=2)
    car.indicators("ahead", block(.46, .575, .72, .605))
    if not detail.far():
        for up in (.575, .62, .665):
            car.ahead(block(-.34, up - .008, .34, up + .008), STEEL, .012, both=False, columns=2)
    car.plate(.585, "CV P 114")
    car.lid(.66, .655, .69)
    car.doors(-.95, -.05, .85)
    car.seats(1.08, .36, .12, .14)
    car.high_brake_light(-1.00, 1.36)
    car.add(skin.bumper(-2.41, .25, .50), skin.bumper(2.41, .24, .45))
    car.mount(mirrors((.99, .62, 1.0), (.15, .10, .10), car.paint))
    car.model.node("Roof", (0, -.35, 1.405))  # position of a taxi sign
    return car.done()


def chandra():
    """An estate car with a roof box. It has two hook-shaped red lights at the back,
    joined by a thin red line."""
    skin = Skin(1.88, [
        (-2.45, .48, .54, .88, .96, .92, .82),
        (-2.40, .34, .42, .96, 1.05, .98, .84),
        (-2.37, .28, .36, .97, 1.07, .99, .82),
        (-2.34, .26, .35, .97, 1.09, 1.0, .80),
        (-1.98, .24, .34, .96, 1.46, 1.0, .64),
        (.10, .24, .34, .93, 1.52, 1.0, .64),
        (1.00, .24, .34, .90, 1.03, 1.0, .80),
        (1.08, .24, .34, .89, 1.01, 1.0, .82),
        (2.16, .26, .35, .80, .89, .96, .82),
        (2.40, .32, .40, .68, .76, .88, .74),
        (2.45, .42, .48, .60, .68, .82, .68),
    ])
    car = Car(skin, SLATE, (-1.42, 1.50), 0.345, 0.21, (-2.465, 2.468, 1.8199546))
    car.behind(block(.62, .74, .83, .955), LENS, .010, columns=4, rows=3)
    car.behind(block(-.80, .905, .80, .94), TAIL_LIGHT, .016, both=False, columns=8)
    car.behind(block(.765, .80, .81, .91), TAIL_LIGHT, .016)
    car.behind(block(.64, .815, .745, .88), UNLIT_BRAKE, .014)
    car.indicators("behind", block(.64, .755, .81, .79))
    car.ahead(block(-.74, .52, .74, .66), DARK, .006, both=False, columns=8)
    car.ahead(block(.50, .555, .70, .645), LAMP, .014)
    car.indicators("ahead", block(.50, .525, .70, .545))
    car.plate(.70, "CV C 471")
    car.behind(block(-.24, .80, .24, .83), STEEL, .02, both=False, columns=2)
    car.lid(.60, .56, .90)
    car.doors(-.95, -.05, .90)
    car.seats(1.13, .38, .12, .17)
    car.high_brake_light(-2.03, 1.43)
    lid = ((-1.30, 1.64, 1.74), (-1.20, 1.60, 1.815), (-.10, 1.60, 1.82), (.05, 1.63, 1.72))
    car.mount(lofted([[(-.40, y, a), (.40, y, a), (.43, y, (a + b) / 2), (.38, y, b), (-.38, y, b), (-.43, y, (a + b) / 2)]
                      for y, a, b in lid], Paint("#2B3146", kind=MATT)))
    rails = [tube([(x, -1.80, 1.45), (x, -1.62, 1.57), (x, .02, 1.585), (x, .20, 1.49)], .016, STEEL, 6, open_ends=True)
             for x in (-.50, .50)]
    rails += [tube([(-.50, y, 1.585), (.50, y, 1.585)], .014, STEEL, 4, open_ends=True) for y in ((-.3,) if detail.far() else (-1.0, -.3))]
    car.add(*rails)
    car.add(skin.bumper(-2.46, .27, .50), skin.bumper(2.455, .26, .46))
    car.mount(mirrors((1.01, .72, 1.02), (.15, .10, .10), car.paint))
    return car.done()


def ichor():
    """A white van with a round roof. It has a ladder and two high, upright red lights at the
    back."""
    skin = Skin(2.00, [
        (-2.70, .48, .54, 1.20, 2.20, .95, .86),
        (-2.65, .34, .44, 1.22, 2.36, .99, .90),
        (-2.60, .30, .40, 1.22, 2.39, 1.0, .90),
        (-2.56, .30, .40, 1.22, 2.40, 1.0, .90),
        (.62, .28, .40, 1.20, 2.42, 1.0, .88),
        (1.26, .28, .40, 1.18, 2.30, 1.0, .84),
        (2.12, .28, .40, 1.10, 1.24, 1.0, .84),
        (2.18, .28, .40, 1.08, 1.20, .99, .84),
        (2.54, .30, .40, .96, 1.06, .96, .84),
        (2.66, .36, .44, .80, .90, .92, .80),
        (2.70, .44, .50, .70, .80, .88, .76),
    ], panes=(5, 7), screens=(6,), waist=0.975)
    car = Car(skin, BONE.colour, (-1.62, 1.72), 0.35, 0.22, (-2.7656066, 2.728, 2.5013137))
    car.behind(block(.795, .97, .905, 1.50), DARK, .010, rows=2)
    car.behind(block(.812, 1.22, .888, 1.485), TAIL_LIGHT, .018)
    car.behind(block(.812, 1.11, .888, 1.20), UNLIT_BRAKE, .018)
    car.indicators("behind", block(.812, .985, .888, 1.09), .018)
    car.ahead(block(-.80, .62, .80, .80), DARK, .006, both=False, columns=8)
    car.ahead(block(.54, .64, .78, .78), LAMP, .014, columns=2)
    car.indicators("ahead", block(.54, .56, .78, .60))
    # The livery: a broad band, an amber line above it, and the owner's name.
    car.behind(block(-.76, .84, .76, 1.06), LIVERY, .002, both=False, columns=6)
    car.behind(block(-.76, 1.09, .76, 1.13), AMBER, .002, both=False, columns=6)
    for low, high, paint in ((.84, 1.06, LIVERY), (1.09, 1.13, AMBER)):
        car.add(car.cover.aside(pad(block(-2.48, low, 1.0, high), paint, .003, columns=4)).both_sides())
    name = letters("OXIDE", .38, LIVERY, wide=1.3).changed(lambda p: Vector((p.x, p.z + 1.74, .004)))
    car.add(*(car.cover.aside(name.moved(side * -.75), side) for side in SIDES))
    car.behind(block(.12, 1.59, .66, 2.03), glazed(car.paint, 1.55, 2.08, True).glass, .016, columns=2)
    if not detail.far():
        # Two doors with windows, hinges and a handle.
        car.behind(block(.09, 1.56, .69, 2.06), GAP, .008, columns=2)
        car.add(car.cover.behind(letters("OXIDE", .16, LIVERY, wide=1.2).changed(lambda p: Vector((p.x + .44, p.z + 1.36, .004)))))
        car.behind(block(-.006, .58, .006, 2.16), GAP, .003, both=False, rows=4)
        car.behind(block(.745, .58, .757, 2.16), GAP, .003, rows=4)
        car.behind(block(-.75, 2.15, .75, 2.162), GAP, .003, both=False, columns=4)
        for up in (.72, 1.25, 1.95):
            car.behind(block(.75, up - .05, .79, up + .05), STEEL, .02)
        car.behind(block(.04, 1.16, .09, 1.36), DARK, .025, both=False)
        for ahead in (-1.9, -.9, .1):  # seams of the sheet metal
            car.add(car.cover.aside(pad(block(ahead, 1.26, ahead + .012, 2.22), GAP, .003, rows=2)).both_sides())
    car.plate(.66, "CV 1 477", right=.34)
    car.doors(1.18, 2.08)
    car.high_brake_light(-2.69, 2.30)
    ladder = [tube([(x, -2.755, .78), (x, -2.755, 2.32), (x, -2.60, 2.43)], .015, STEEL, 6, open_ends=True) for x in (-.50, -.24)]
    rungs, gap = (4, .40) if detail.far() else (7, .22)
    ladder += [tube([(-.50, -2.755, .95 + i * gap), (-.24, -2.755, .95 + i * gap)], .012, STEEL, 4, open_ends=True) for i in range(rungs)]
    rack = [tube([(-.62, y, 2.38), (-.55, y, 2.49), (.55, y, 2.49), (.62, y, 2.38)], .016, STEEL, 6, open_ends=True) for y in (-.9, .1)]
    car.add(*ladder, *rack)
    car.add(skin.bumper(-2.72, .30, .52), skin.bumper(2.715, .28, .50))
    car.mount(mirrors((1.09, 1.72, 1.24), (.15, .11, .20), car.paint))
    return car.done()


def bonnet():
    """A bonnet that flies off a wrecked car. It is a bent sheet with a fold on each side and a dark
    underside."""
    skin, below = Paint(OCHRE, SLOT_A), DARK
    rows = [(-.46, .02), (-.10, .07), (.22, .05), (.48, -.06)]  # pairs of (ahead, up)
    half, edge, fold = .56, .64, .07
    made = Shape()
    for (back, low), (front, high) in zip(rows, rows[1:]):
        for side in SIDES:
            for inner, outer, drop in ((0, half, 0), (half, edge, fold)):
                near = drop if inner == 0 else 0
                corners = [(side * inner, back, low - near), (side * outer, back, low - drop), (side * outer, front, high - drop), (side * inner, front, high - near)][::side]
                made += face(corners, skin) + face([(x, y, z) for x, y, z in corners[::-1]], below)
    model = Model(reach=.3)
    model.add(made, bevel=0)
    return model
