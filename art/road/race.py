"""Objects at the start and finish of a race. All are centred on the four lanes."""

from common import *

LANE_PAINT = Paint("#A9BF5E", kind=GROUND)
START_LAMP = Paint("#F4140C", HEAD, GLOWING)


def chequers(columns, rows, size, paint, left, low):
    """Returns the white squares of a chequered board. The board faces backward, toward approaching
    riders."""
    made = Shape()
    for i in range(columns):
        for j in range(rows):
            if (i + j) % 2 == 0:
                made += facing((left + (i + .5) * size, 0, low + (j + .5) * size), (size, size), paint)
    return made


def flag(x, up, high, paint):
    """Returns a long flag on a bent pole. It blows toward the riders."""
    tip = Vector((x, .15, up + high))
    made = tube([(x, .15, up), tip], (.045, .025), BONE, 3, open_ends=True)
    cloth = [(0, 0, 0, .95), (.5, -.5, -.10, .80), (1.05, -.8, -.06, .62), (1.6, -1.25, -.22, .40)]
    for (a, b, c, tall), (d, e, f, low) in zip(cloth, cloth[1:]):
        corners = [tip + Vector((a, b, c - .1 - tall)), tip + Vector((d, e, f - .1 - low)), tip + Vector((d, e, f - .1)), tip + Vector((a, b, c - .1))]
        made += face(corners, paint)
    return made


def person(x, y, high, turn, coat, skin, chance):
    """Returns a cheering spectator. Some raise both arms, some one, and some clap. A few hold up a
    light."""
    poses = (((.46, -.04, 1.60), (.34, -.16, 2.02)), ((.40, -.12, 1.16), (.10, -.40, 1.34)), ((.42, .02, 1.66), (.24, -.10, 2.10)))
    right, left = chance.choice(((0, 0), (2, 2), (1, 1), (0, 2), (2, 1))) if not detail.far() else (0, 0)
    if detail.far():  # two flat figures: one faces approaching riders, the other faces the road
        made = facing((0, 0, .42), (.30, .84), DARK) + facing((0, 0, 1.14), (.48, .64), coat) + facing((0, 0, 1.62), (.22, .27), skin)
        made += face([(0, .2, 0), (0, -.2, 0), (0, -.2, 1.46), (0, .2, 1.46)], coat) + face([(0, .12, 1.5), (0, -.12, 1.5), (0, -.12, 1.76), (0, .12, 1.76)], skin)
        for s in SIDES:
            arm = [(s * .18, 0, 1.42), (s * .30, 0, 1.38), (s * .40, 0, 1.98)]
            made += face(arm if s > 0 else arm[::-1], coat)
    else:
        hair = (4, 5)  # the strips at the back of the head
        made = lofted([[(-w, -d, z), (w, -d, z), (w, d, z), (-w, d, z)] for z, w, d in ((0, .10, .08), (.84, .16, .11))], DARK, closed_ends=False)
        made += lofted([[(-w, -d, z), (w, -d, z), (w, d, z), (-w, d, z)] for z, w, d in ((.80, .17, .12), (1.34, .25, .14), (1.48, .10, .08))], coat, closed_ends=False)
        made += lathe((0, -.01, 1.48), (0, 0, 1), [(0, .07), (.12, .14), (.24, .13), (.35, .02)], lambda strip, bay: DARK if bay > 2 or strip in hair else skin, 5, ends=False)
        for s, pose in zip(SIDES, (left, right)):
            elbow, hand = ((s * a, b, c) for a, b, c in poses[pose])
            made += tube([(s * .22, 0, 1.36), elbow], (.065, .055), coat, 3, open_ends=True) + tube([elbow, hand], (.05, .045), skin, 3)
    if detail.far():  # flat figures need a back side, too
        made += made.turned(180, "Z").moved(right=.03, ahead=.03)
    if chance.random() < .25:
        made += facing((.34, -.2, 2.08), (.10, .12), WARM_WHITE)
    return made.scaled(high, high, high).turned(0 if detail.far() else turn, "Z").moved(x, y)


def crowd():
    """A row of spectators for the right side, 12 m long. They face the road and the approaching
    riders. Every third spectator belongs to the part "Jumping", which the game moves up and
    down."""
    chance = random.Random(4)
    coats = [Paint(c, kind=MATT) for c in ("#E8405C", "#FFB84A", "#5C92F0", "#38B8B0", "#FFF6E4", "#C070E0")]
    skins = [Paint(c, kind=MATT) for c in ("#C98F70", "#8A5A44", "#E0B090")]
    standing, jumping = Shape(), Shape()
    for row, count in ((0, 9), (1, 7)):
        for i in range(count):
            y = -5.6 + (i + .5) * 11.2 / count + chance.uniform(-.25, .25)
            somebody = person(.5 + row * 1.1 + chance.uniform(-.2, .2), y, chance.uniform(.92, 1.08), -50 + chance.uniform(-30, 30),
                              coats[chance.randrange(6)], skins[chance.randrange(3)], chance)
            if (i + row) % 3 == 0:
                jumping += somebody
            else:
                standing += somebody
    whole = model(standing, reach=.8)
    whole.node("Jumping")
    whole.add(jumping, "Jumping", bevel=0)
    return whole


def finish_gate():
    """The finish gate. Fireworks start at the markers Firework1 to Firework4."""
    low, high, half = 5.6, 7.5, 9.6
    board = box((0, .10, (low + high) / 2), (2 * half, .20, high - low), DARK)
    front = letters("FINISH", 1.44, WARM_WHITE, (0, -.03, (low + high) / 2), wide=1.02, roundness=3)
    for left in (-half + .42, half - .42 - 11 * .46):
        front += chequers(11, 4, .46, LIT_BONE, left, low + .03).moved(ahead=-.03)
    # Adds the sign on both sides, because the camera films the winner from ahead.
    made = [board, front, front.turned(180, "Z").moved(ahead=.2)]
    made += [box((0, .08, up), (2 * half + .04, .28, .07), AMBER) for up in (low - .02, high + .02)]
    if not detail.far():
        made += [box((-8.05 + i * 2.3, .08, high + .16), (1.1, .20, .10), WARM_WHITE) for i in range(8)]
    for s in SIDES:
        made += [tube([(s * 9.4, -.10, .2), (s * 9.4, -.10, high)], .10, BONE, 8), box((s * 9.4, 0, .20), (.95, 1.2, .40), DARK)]
        made.append(tube([(s * 9.4, .45, .2), (s * 9.4, .15, 5.2)], .05, IRON, 4))
    cloths = [Paint(c, kind=LEAF) for c in ("#E8A94E", "#C8503E", "#E9E3D6", "#3F8A98")]
    for i in range(8):
        made.append(flag(-9.2 + i * 2.3, high, 2.1 + .5 * (i % 2), cloths[i % 4]))
    gate = model(*made)
    for i in range(4):
        gate.node(f"Firework{i + 1}", (-8.4 + i * 5.6, 0, high + .3))
    return gate


def lattice(x, high):
    """Returns a mast of three thin tubes with struts between them."""
    feet = [(x - .35, -.2), (x + .35, -.2), (x, .4)]
    made = [tube([(a, b, 0), (a, b, high)], .055, STEEL, 3, open_ends=True) for a, b in feet]
    steps = 4 if detail.far() else 8
    for k in range(steps):
        for (a, b), (c, d) in ((feet[0], feet[1]), (feet[1], feet[0]))[k % 2 :][:1]:
            made.append(tube([(a, b, high * k / steps), (c, d, high * (k + 1) / steps)], .035, STEEL, 3, open_ends=True))
    return made + [box((x, .1, .15), (1.1, 1.1, .3), DARK)]


def start_gate():
    """The start gate. One gate stands behind the waiting riders. Another stands a little ahead of
    the start line, so that riders pass through it when the race begins. Players see a gate from
    their lanes, so the word is right of its middle. Red lamps tell that riders wait. They hang right
    of the word, because the dial of the duel covers what is below it."""
    low, high, half, word, half_word = 6.1, 7.82, 9.6, 2.5, 2.6
    made = [box((0, .12, (low + high) / 2), (2 * half, .24, high - low), DARK)]
    size = (high - low) / 4
    for left, right in ((-half, word - half_word), (word + half_word, half)):
        count = round((right - left) / size)
        made.append(chequers(count, 4, size, LIT_BONE, left if left < 0 else half - count * size, low).moved(ahead=-.03))
    made.append(letters("START", 1.36, WARM_WHITE, (word, -.03, (low + high) / 2), wide=1.36, roundness=2 if detail.far() else 3))
    for x in (-5.2, -1.2, .8, 4.2, 8.2):
        made += [box((x, -.25, high + .2), (1.5, .5, .12), IRON), facing((x, -.52, high + .16), (1.4, .22), LAMP)]
    lamps, apart, lamp_height, beside = 5, .78, low - .40, (word + half_word + half) / 2
    made.append(box((beside, .05, lamp_height), (lamps * apart, .2, .66), DARK))
    for i in range(lamps):
        made.append(lathe((beside + (i - (lamps - 1) / 2) * apart, -.05, lamp_height), (0, -1, 0), [(0, .24), (.04, 0)], START_LAMP, 12 if detail.far() else 20))
    for s in SIDES:
        made += lattice(s * (half - .1), high)
    return model(*made)


def start_line():
    """Marks on the road: three rows of squares, and behind them a box for each bike. The squares are
    small, so that the wet road in front of the riders stays free for reflections."""
    made = Shape()
    size, back = .32, -1.05
    for i in range(50):
        for j in range(3):
            if (i + j) % 2:
                x, z = -8 + i * size, back + j * size
                made += lying((x, z), (x + size, z + size), .015, BONE.but(kind=GROUND))
    white = Paint("#D8D4C8", kind=GROUND)
    for lane in (-6, -2, 2, 6):
        back, front = -2.75, -2.30
        made += lying((lane - .9, back), (lane + .9, back + .1), .015, white)
        for s in SIDES:
            x = lane + s * .9
            made += lying((min(x, x - s * .1), back + .1), (max(x, x - s * .1), front), .015, white)
    return model(made, reach=.1)


def lane_mark():
    """Marks on the road: two slim arrow heads in each of two lanes. They are stretched along the
    road, so that riders can read them."""
    half, thick, rise = .55, .9, .015
    made = Shape()
    for lane in (-2, 2):
        for tip in (1.2, 3.6):
            for s in SIDES:
                x, foot = lane + s * half, tip - 2.6
                corners = [(lane, tip - thick, rise), (x, foot, rise), (x, foot + thick, rise), (lane, tip, rise)]
                made += face(corners if s > 0 else corners[::-1], LANE_PAINT)
    return model(made, reach=.1)


def lane_end():
    """A line across two lanes. Riders who have passed this line may change lanes."""
    made = Shape()
    for i in range(8):
        made += lying((-3.9 + i, -.6), (-3.1 + i, .6), .015, LANE_PAINT)
    return model(made, reach=.1)
