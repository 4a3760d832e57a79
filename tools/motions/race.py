"""Motions of Zorbi at the wheel of his racing car."""

from figure import reach
from motion import plus
from poses import *

# He sits deep in the car, which hides the rest of him, and looks where he drives.
HIDDEN = {part: {"s": 0} for part in ("tail", "leg-left", "leg-right", "shadow")}


def far(turn=0):
    return reach("right", 446, 458 - turn, bend=1, hand=40)


def near(turn=0):
    return reach("left", 410, 512 + turn, bend=1, hand=62)


def wheel(turn=0):
    """both paws on the steering wheel"""
    return plus(near(turn), far(turn))


def lifted(side, out=0):
    """a paw up beside the mane"""
    x = 142 - out
    return reach(side, x if side == "left" else 600 - x, 296, hand=-8 if side == "left" else 8)


def ahead(dx=0, dy=0):
    return look(1.2 + dx, dy)


def windy(strength=1):
    return {"mane-left": dict(r=-3 * strength), "tuft": dict(r=-9 * strength)}


SEAT = plus(HIDDEN, wheel(), ahead(), body(3), windy(0), brows(0))


def at_wheel(name, length, **options):
    m = motion(name, length, start=SEAT, end=SEAT, **options)
    m.show(0, mouth="smile", eyes="open", hands="fist")
    return m


# The car stands: he breathes
m = at_wheel("car-wait", 1.6, loop=True)
m.at(0.8, body(2, 0, 0, 1, -3), {"body": dict(sy=1.014)})

# The car drives: the road shakes him, the wind blows through his mane
m = at_wheel("car-drive", 0.8, loop=True, loose=0.5)
for t, q in ((0.2, 1), (0.4, 0), (0.6, -1)):
    m.at(t, body(3 + q, 3 * abs(q), 0, 2 * q, -3 * abs(q)), wheel(4 * q), ahead(0, -0.05 * q), windy(0.6), lag=0)

# The brake: he is thrown forward, and looks at the child
m = at_wheel("car-brake", 1.3)
m.at(0.18, body(13, 0, 0, 7, 5), wheel(), ahead(0, 0.4), brows(0.6), windy(-1.2), lag=0)
m.at(0.42, body(-5, 0, 0, -4, 0), wheel(), ahead(-0.5), brows(0.9), windy(0.8), lag=0)
m.at(0.64, body(3, 0, 0, 1), ahead(-1), brows(0.4), windy(0), lag=0)
m.at(0.98, ahead(-1), brows(0.4), lag=0)
m.show(0.08, mouth="o")
m.show(0.44, mouth="open")
m.show(0.9, mouth="smile")
m.blink(0.56)

# Off he goes: back into the seat
m = at_wheel("car-start", 1)
m.at(0.16, body(9, 0, 0, 4, 4), wheel(6), ahead(0, 0.3), brows(-0.5), lag=0)
m.at(0.38, body(-8, 0, 0, -6), wheel(-4), ahead(0, -0.3), brows(0.9), windy(1.6), lag=0)
m.at(0.7, body(1, 0, 0, 0), wheel(), ahead(), brows(0.5), windy(0.8), lag=0)
m.show(0.2, mouth="wide")
m.show(0.34, eyes="happy")
m.show(0.76, eyes="open", mouth="smile")

# There is the number: he points up at it
m = at_wheel("car-point", 2.6, hold=1.4)
up = plus(lifted("left"), far())
m.at(0, layer("left"))
m.at(0.26, raised("left"))
m.at(2.26, layer("left"))
m.at(0.2, body(1, 4, 0, 2, 4), arm("left", 20, -30), far(), ahead(-0.9, 0.2), lag=0)
m.at(0.5, body(-3, 0, 0, -5, -4), up, ahead(-0.3, -0.9), brows(1), ease="out", lag=0)
m.at(0.9, body(-2, 0, 0, -3, -2), up, ahead(-1.1, -0.2), brows(0.7), lag=0)
m.at(1.4, body(-2, 0, 0, -4, -3), up, ahead(-0.4, -0.8), brows(0.9), lag=0)
m.at(2, body(-1, 0, 0, -2), up, ahead(-0.9, -0.3), brows(0.6), lag=0)
m.at(2.34, body(3, 3), arm("left", 20, -30), ahead(-0.4), brows(0.2), lag=0)
m.show(0.26, hand_left="point", mouth="open")
m.show(0.9, mouth="smile")
m.show(2.3, hand_left="fist")
m.blink(0.12, 1.7)

# Got it! a fist goes up
m = at_wheel("car-cheer", 1.1, loose=0.7)
fist = plus(lifted("left"), far())
m.at(0, layer("left"))
m.at(0.16, raised("left"))
m.at(0.86, layer("left"))
m.at(0.12, body(5, 6, 0, 3, 6), arm("left", 14, -40), far(), ahead(-0.4, 0.2), lag=0)
m.at(0.32, body(-4, 0, 0, -6, -8), fist, ahead(-0.6, -0.6), brows(1), cheeks(-5), windy(1.4), ease="out", lag=0)
m.at(0.48, body(-2, 4, 0, -3, 2), plus(fist, arm("left", -12)), ahead(-0.6, -0.3), brows(0.8), lag=0)
m.at(0.64, body(-3, 0, 0, -5, -6), fist, ahead(-0.6, -0.5), brows(1), cheeks(-5), lag=0)
m.at(0.9, body(3, 3), arm("left", 20, -30), ahead(-0.2), brows(0.3), cheeks(), windy(0.6), lag=0)
m.show(0.14, mouth="wide", eyes="happy")
m.show(0.84, eyes="open", mouth="open")
m.show(1, mouth="smile")

# Over a bump: up with both arms
m = at_wheel("car-hop", 1)
both = plus(lifted("left"), lifted("right"))
m.at(0, USUAL)
m.at(0.14, raised())
m.at(0.76, USUAL)
m.at(0.1, body(4, 7, 0, 2, 6), wheel(), lag=0)
m.at(0.3, body(-2, 0, 0, -4, -10), both, ahead(-0.3, -0.5), brows(1), cheeks(-5), ease="out", lag=0)
m.at(0.56, body(0, 0, 0, -2, -4), both, ahead(-0.3, -0.3), brows(0.8), cheeks(-5), lag=0)
m.at(0.8, body(4, 8, 0, 3, 6), arms(30, -30), ahead(-0.1, 0.2), brows(0.2), cheeks(), lag=0)
m.show(0.12, mouth="wide", eyes="happy")
m.show(0.8, eyes="open", mouth="smile")

# All are found: he laughs and waves with both arms
m = at_wheel("car-win", 2, loose=0.7)
m.at(0, USUAL)
m.at(0.14, raised())
m.at(1.74, USUAL)
m.at(0.12, body(5, 7, 0, 3, 6), wheel(), ahead(-0.4, 0.3), lag=0)
for i, t in enumerate((0.36, 0.6, 0.84, 1.08, 1.32, 1.56)):
    s = 1 if i % 2 == 0 else -1
    m.at(
        t,
        body(4 * s, 2 + 2 * s, 0, -5 * s, -6),
        lifted("left", 8 * s),
        lifted("right", -8 * s),
        ahead(-1.1 + 0.3 * s, -0.4),
        brows(1),
        cheeks(-5),
        lag=0,
    )
m.at(1.8, body(4, 5), arms(24, -30), ahead(-0.3), brows(0.3), cheeks(), lag=0)
m.show(0.14, mouth="wide", eyes="happy", hands="open")
m.show(1.72, eyes="open", mouth="open", hands="fist")
m.show(1.9, mouth="smile")

# What a lovely road: he looks about
m = at_wheel("car-look", 2.4, loose=0.6)
m.at(0.4, body(2, 0, 0, -5), wheel(3), ahead(-0.9, -0.5), brows(0.8), windy(0.6), lag=0)
m.at(0.9, body(3, 2, 0, -4), wheel(-3), ahead(-0.8, -0.4), brows(0.7), windy(0.9), lag=0)
m.at(1.3, body(3, 0, 0, 4), wheel(3), ahead(0.1, -0.6), brows(0.9), windy(0.6), lag=0)
m.at(1.8, body(4, 2, 0, 4), wheel(-2), ahead(0.1, -0.5), brows(0.8), windy(0.9), lag=0)
m.show(0.3, mouth="u")
m.show(1.2, mouth="open")
m.show(2, mouth="smile")
m.blink(1.06, 2.1)
