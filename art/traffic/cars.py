"""The five cars of the traffic. Players can tell them apart by their rear lights."""

from parts import *
from kit.letters import letters

OCHRE, TEAL, WINE, SLATE = "#C08A45", "#2C5A66", "#7C2438", "#3B4A6B"
SIDES = (-1, 1)


class Car:
    """Builds a car. It starts with the body. Other parts are added one by one."""

    def __init__(self, skin, colour, axles, radius, tyre, upper=None):
        self.model = Model(reach=1)
        self.skin = skin
        self.paint = Paint(colour, SLOT_A)
        self.model.add(skin.shape(self.paint, upper), bevel=EDGE)
        self.add(skin.arches(axles, radius))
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
                    self.model.add(wheel(at, radius, tyre), name, bevel=0)
                    first = name

    def add(self, *shapes):
        """Adds small parts with sharp edges."""
        self.model.add(sum(shapes), bevel=0)

    def mount(self, *shapes):
        """Adds parts that are large enough for a bevel."""
        for shape in shapes:
            self.model.add(shape, bevel=FINE_EDGE)

    def plate(self, behind, up, number, right=0):
        self.add(mounted((right, behind, up), (0.46, 0.03, 0.11), BONE))
        if not detail.far():
            self.add(letters(number, 0.07, DARK, (right, behind - 0.003, up), wide=1.25))

    def doors(self, *seams):
        """Adds the gaps between doors, from the rear to the front. Behind each gap except the last,
        adds a door handle."""
        if detail.far():
            return
        for ahead in seams:
            belt = self.skin.row_at(ahead, 3)
            self.add(self.skin.seam(ahead, self.skin.row_at(ahead, 2) + 0.03, belt - 0.01))
        for ahead in seams[:-1]:
            self.add(self.skin.handle(ahead + 0.14, self.skin.row_at(ahead, 3) - 0.09))

    def high_brake_light(self, behind, up):
        """Adds a brake light above the rear window."""
        self.add(mounted((0, behind, up), (0.42, 0.05, 0.035), UNLIT_BRAKE))


def luna():
    """An egg-shaped small car with round headlights. It has two small red lights at the back."""
    skin = Skin(1.62, [
        (-1.725, .46, .52, .84, .92, .84, .70),
        (-1.66, .32, .40, .93, 1.03, .94, .76),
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
    car = Car(skin, OCHRE, (-1.08, 1.10), 0.30, 0.19)

    def eye(strip, bay):
        return car.paint if bay == 1 else DARK

    for side in SIDES:
        lamp = lathe((side * .585, 1.60, .655), (0, 1, 0), [(0, .098), (.095, .098), (.11, .082)], eye, 18)
        lamp.paints[-1] = LAMP
        dot = lathe((side * .655, -1.675, .80), (0, -1, 0), [(0, .080), (.05, .080), (.065, .058)], UNLIT_BRAKE, 18)
        dot.paints[-1] = TAIL_LIGHT
        car.add(lamp, dot,
                mounted((side * .60, -1.737, .685), (.18, .03, .065), indicator(side)),
                mounted((side * .585, 1.722, .53), (.10, .05, .035), indicator(side)))
    car.add(mounted((0, 1.732, .52), (.34, .03, .03), DARK))
    car.plate(-1.737, .62, "CV L 317")
    car.doors(-.42, .74)
    car.high_brake_light(-1.22, 1.40)
    car.mount(skin.bumper(-1.725, .29, .45), skin.bumper(1.725, .28, .41),
              mirrors((.87, .78, .97), (.14, .09, .10), car.paint))
    car.model.node("Roof", (0, -.62, 1.49))  # position of a taxi sign
    return car.model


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
    car = Car(skin, TEAL, (-1.12, 1.16), 0.31, 0.19, upper=BONE.but(slot=SLOT_B))
    for side in SIDES:
        car.add(mounted((side * .735, -1.815, .915), (.095, .05, .17), TAIL_LIGHT),
                mounted((side * .735, -1.813, .803), (.095, .05, .05), UNLIT_BRAKE),
                mounted((side * .735, -1.812, .735), (.12, .05, .08), indicator(side)),
                mounted((side * .60, 1.828, .70), (.21, .08, .15), DARK),
                mounted((side * .60, 1.832, .70), (.17, .05, .115), LAMP),
                mounted((side * .60, 1.826, .59), (.17, .05, .035), indicator(side)))
    car.add(mounted((0, 1.815, .69), (.78, .03, .12), DARK))
    car.plate(-1.812, .70, "CV F 742")
    car.doors(-.55, .60)
    car.high_brake_light(-1.65, 1.57)
    rack = [tube([(x, -1.35, 1.64), (x, -1.28, 1.74), (x, .12, 1.745), (x, .22, 1.66)], .014, STEEL, 6, open_ends=True)
            for x in (-.55, .55)]
    rack += [tube([(-.55, y, 1.735), (.55, y, 1.735)], .011, STEEL, 4, open_ends=True) for y in (-1.15, -.72, -.29, .06)]
    car.add(*rack)
    car.mount(skin.bumper(-1.80, .31, .47), skin.bumper(1.80, .31, .45),
              mirrors((.90, .64, 1.10), (.13, .09, .13), car.paint))
    return car.model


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
    ])
    car = Car(skin, WINE, (-1.42, 1.50), 0.335, 0.21)
    bar = [(-.80, -2.375, .785), (-.70, -2.412, .755), (-.42, -2.412, .755)]
    bar += [(-x, y, z) for x, y, z in reversed(bar)]

    def light(strip, bay):
        return TAIL_LIGHT if strip == 4 else DARK

    sections = [[(x, y, z + .032), (x, y + .09, z + .032), (x, y + .09, z - .032), (x, y, z - .032)] for x, y, z in bar]
    car.add(lofted(sections, light, closed_ends=False))
    for side in SIDES:
        car.add(mounted((side * .72, -2.410, .675), (.19, .05, .06), indicator(side)),
                mounted((side * .50, -2.410, .685), (.24, .04, .035), UNLIT_BRAKE),
                mounted((side * .60, 2.415, .655), (.34, .12, .055), LAMP),
                mounted((side * .60, 2.411, .595), (.30, .10, .03), indicator(side)))
    car.add(mounted((0, 2.410, .575), (.68, .04, .20), DARK))
    if not detail.far():
        car.add(*(mounted((0, 2.418, z), (.64, .02, .018), STEEL) for z in (.52, .575, .63)))
    car.plate(-2.412, .585, "CV P 114")
    car.doors(-.95, -.05, .85)
    car.high_brake_light(-1.02, 1.35)
    car.mount(skin.bumper(-2.40, .27, .45), skin.bumper(2.40, .26, .42),
              mirrors((.99, .62, 1.0), (.15, .10, .10), car.paint))
    car.model.node("Roof", (0, -.35, 1.405))  # position of a taxi sign
    return car.model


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
    car = Car(skin, SLATE, (-1.42, 1.50), 0.345, 0.21)
    for side in SIDES:
        car.add(mounted((side * .835, -2.458, .935), (.11, .13, .23), TAIL_LIGHT),
                mounted((side * .715, -2.462, .85), (.13, .05, .06), UNLIT_BRAKE),
                mounted((side * .80, -2.458, .775), (.18, .06, .08), indicator(side)),
                mounted((side * .66, 2.462, .615), (.22, .10, .13), DARK),
                mounted((side * .66, 2.468, .615), (.18, .06, .095), LAMP),
                mounted((side * .66, 2.462, .52), (.18, .06, .03), indicator(side)))
    car.add(mounted((0, 2.458, .56), (.80, .03, .085), DARK),
            face([(x, -2.459, z) for x, z in ((-.78, .90), (.78, .90), (.78, .945), (-.78, .945))], TAIL_LIGHT))
    car.plate(-2.462, .66, "CV C 471")
    car.doors(-.95, -.05, .90)
    car.high_brake_light(-2.05, 1.42)
    lid = ((-1.30, 1.64, 1.74), (-1.20, 1.60, 1.815), (-.10, 1.60, 1.82), (.05, 1.63, 1.72))
    car.mount(lofted([[(-.40, y, a), (.40, y, a), (.43, y, (a + b) / 2), (.38, y, b), (-.38, y, b), (-.43, y, (a + b) / 2)]
                      for y, a, b in lid], Paint("#2B3146", kind=MATT)))
    rails = [tube([(x, -1.80, 1.45), (x, -1.62, 1.57), (x, .02, 1.585), (x, .20, 1.49)], .016, STEEL, 6, open_ends=True)
             for x in (-.50, .50)]
    rails += [tube([(-.50, y, 1.585), (.50, y, 1.585)], .014, STEEL, 4, open_ends=True) for y in ((-.3,) if detail.far() else (-1.0, -.3))]
    car.add(*rails)
    car.mount(skin.bumper(-2.45, .29, .47), skin.bumper(2.45, .28, .44),
              mirrors((1.01, .72, 1.02), (.15, .10, .10), car.paint))
    return car.model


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
    car = Car(skin, BONE.colour, (-1.62, 1.72), 0.35, 0.22)
    for side in SIDES:
        car.add(mounted((side * .86, -2.712, 1.33), (.10, .06, .28), TAIL_LIGHT),
                mounted((side * .86, -2.710, 1.155), (.10, .06, .07), UNLIT_BRAKE),
                mounted((side * .86, -2.710, 1.055), (.12, .06, .13), indicator(side)),
                mounted((side * .70, 2.722, .72), (.27, .12, .17), DARK),
                mounted((side * .70, 2.728, .72), (.22, .08, .13), LAMP),
                mounted((side * .70, 2.722, .61), (.22, .08, .035), indicator(side)))
    # The livery: a wedge that rises toward the back, a line above it, and the owner's name.
    right = face([(1.004, -2.50, .46), (1.004, 1.16, .46), (1.004, -2.50, 1.14)], LIVERY)
    right += face([(1.004, -2.50, 1.18), (1.004, 1.16, .50), (1.004, 1.16, .56), (1.004, -.60, .92), (1.004, -2.50, 1.20)], DARK)
    name = letters("OXIDE", .38, LIVERY, (0, 0, 0), wide=1.3)
    car.add(*(name.turned(-5).turned(side * 90, "Z").moved(side * .962, -.75, 1.74) for side in SIDES))
    for low, high, paint in ((.80, 1.10, LIVERY), (1.14, 1.18, DARK)):  # on the rear doors
        car.add(face([(-.78, -2.708, low), (.78, -2.708, low), (.78, -2.708, high), (-.78, -2.708, high)], paint))
    if not detail.far():
        car.add(letters("OXIDE", .18, LIVERY, (.42, -2.71, 1.62), wide=1.2))
    car.add(right.both_sides(), box((.998, -.34, 1.24), (.012, 1.92, .03), DARK).both_sides())
    car.add(mounted((0, -2.706, 1.35), (.025, .02, 1.66), DARK),
            mounted((.30, -2.709, .66), (.50, .02, .14), DARK),
            mounted((0, 2.708, .60), (.86, .03, .085), DARK))
    car.add(*(mounted((side * .90, -2.706, up), (.05, .05, .09), STEEL) for side in SIDES for up in (.8, 2.05)))
    car.plate(-2.716, .66, "CV 1 477", right=.30)
    car.doors(1.18, 2.08)
    car.high_brake_light(-2.69, 2.32)
    ladder = [tube([(x, -2.755, .78), (x, -2.755, 2.32), (x, -2.60, 2.43)], .015, STEEL, 6, open_ends=True) for x in (-.44, -.20)]
    rungs, gap = (4, .40) if detail.far() else (7, .22)
    ladder += [tube([(-.44, -2.755, .95 + i * gap), (-.20, -2.755, .95 + i * gap)], .012, STEEL, 4, open_ends=True) for i in range(rungs)]
    rack = [tube([(-.62, y, 2.38), (-.55, y, 2.49), (.55, y, 2.49), (.62, y, 2.38)], .016, STEEL, 6, open_ends=True) for y in (-.9, .1)]
    car.add(*ladder, *rack)
    car.mount(skin.bumper(-2.70, .32, .50), skin.bumper(2.70, .30, .48),
              mirrors((1.09, 1.72, 1.24), (.15, .11, .20), car.paint))
    return car.model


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
