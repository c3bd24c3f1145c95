"""What stands at the edge of the road: lamps, rails, posts, barriers."""

from common import *


def lamp():
    """A street lamp for the right side: its arm reaches left over the lanes."""
    glass = LAMP.but(colour="#FFF3DC")
    if detail.far():
        pole = tube([(0, 0, 0), (0, 0, 7.7), (-.85, 0, 8.92), (-2.55, 0, 9.12)], (.115, .07, .06, .05), IRON, 3, open_ends=True)
        head = box((-2.95, 0, 9.12), (.95, .28, .12), glass)
        head.paints[1] = IRON  # its roof
        return model(pole, head)
    path = [(0, 0, 0), (0, 0, 7.7), (-.22, 0, 8.45), (-.85, 0, 8.92), (-2.55, 0, 9.12)]
    pole = tube(path, (.115, .068, .062, .055, .046), IRON, 8)
    foot = tube([(0, 0, 0), (0, 0, .95)], .15, DARK_CONCRETE, 8)
    head = box((-2.95, 0, 9.17), (.95, .30, .05), IRON)
    light = box((-2.95, 0, 9.10), (.95, .26, .09), glass)
    return model(pole, foot, head, light)


def rail():
    """12 m of it, for the right side: three posts, the sheet faces the road on the left."""
    wave = [(0, .46), (-.05, .51), (-.05, .55), (-.005, .605), (-.05, .66), (-.05, .70), (0, .75)]
    if detail.far():
        wave = [(-.05, .46), (-.03, .605), (-.05, .75)]
    steel = Paint("#8A93A8", kind=METAL)
    made = Shape()
    for (a, low), (b, high) in zip(wave, wave[1:]):
        made += face([(a, 6, low), (a, -6, low), (b, -6, high), (b, 6, high)], steel)
        if not detail.far():
            made += face([(a + .01, -6, low), (a + .01, 6, low), (b + .01, 6, high), (b + .01, -6, high)], IRON)
    if detail.far():
        for ahead in (-4, 0, 4):  # two sides of each post
            made += facing((.07, ahead - .06, .36), (.10, .72), IRON)
            made += face([(.02, ahead + .06, 0), (.02, ahead - .06, 0), (.02, ahead - .06, .72), (.02, ahead + .06, .72)], IRON)
        return model(made, facing((0, -4, .80), (.09, .10), AMBER))
    for ahead in (-4, 0, 4):
        made += box((.07, ahead, .36), (.10, .12, .72), IRON)
    made += box((0, -4, .80), (.09, .05, .10), AMBER)
    return model(made)


def slim_post():
    """With a reflector on both sides."""
    body = box((0, 0, .48), (.09, .05, .96), BONE)
    return model(body, facing((0, -.027, .78), (.07, .15), AMBER), facing((0, -.027, .78), (.07, .15), LIT_BONE).turned(180, "Z"))


def barrier():
    """6 m of concrete wall between the directions."""
    outline = [(-.30, 0), (.30, 0), (.30, .08), (.13, .33), (.08, .81), (-.08, .81), (-.13, .33), (-.30, .08)]
    wall = lofted([[(x, y, z) for x, z in outline] for y in (-3, 3)], CONCRETE)
    marks = [face([(s * .125, -s * .4, .50), (s * .125, s * .4, .50), (s * .105, s * .4, .60), (s * .105, -s * .4, .60)], AMBER) for s in SIDES]
    return model(wall, *marks)


def works_barrier():
    """A board in red and bone with a blinking lamp (slots of the indicators), 2 m wide."""
    red = Paint("#B8322E")
    made = Shape()
    for up in (.62, .92):
        made += box((0, 0, up), (2.0, .05, .20), BONE)
        for i in range(4):
            x = -.9 + i * .5
            made += face([(x, -.03, up - .1), (x + .25, -.03, up - .1), (x + .15, -.03, up + .1), (x - .10, -.03, up + .1)], red)
    for s in SIDES:
        made += box((s * .8, .05, .53), (.06, .06, 1.06), IRON) + box((s * .8, 0, .04), (.30, .70, .08), DARK)
        lamp_at = (s * .8, 0, 1.14)
        slot = LEFT if s < 0 else RIGHT
        made += lathe((lamp_at[0], -.05, lamp_at[2]), (0, 1, 0), [(0, .07), (.03, .09), (.09, .09), (.12, .07)], Paint("#FFB04A", slot, GLOWING), 10)
    return model(made)


def taxi_sign():
    """For the roof of a car; its origin lies on the roof."""
    yellow = Paint("#FFE2A0", SLOT_B, GLOWING)
    ends = [(-.10, 0), (.10, 0), (.07, .17), (-.07, .17)]
    body = lofted([[(x, y, z + .02) for y, z in ends] for x in (-.31, .31)], yellow)
    foot = box((0, 0, .012), (.50, .16, .024), DARK)
    word = letters("TAXI", .10, DARK).turned(-10).moved(0, -.094, .105)
    return model(body, foot, word, word.turned(180, "Z"))
