"""The motions that everybody shares."""

import math

from figure import reach
from motion import plus
from poses import *


# ---- standing about

# Breathing, blinks, a swing of the tail
m = motion("idle", 4.8, loop=True)
for i, t in enumerate((0, 1.2, 2.4, 3.6, 4.8)):
    q = i % 2
    m.at(t, {"body": dict(sy=1 + 0.014 * q), "head": dict(y=-2 * q)}, arms(2.2 * q, 1.5 * q))
for t, x in ((0, 0), (1.5, 1), (3.5, -1), (4.8, 0)):
    m.at(t, {"hips": dict(x=5 * x), "body": dict(r=-0.8 * x), "head": dict(r=2 * x)}, lag=3)
for t, a in ((0, 0), (0.9, 7), (2.2, -8), (3.5, 7), (4.8, 0)):
    m.at(t, tail(a * 0.6, a, a * 1.3))
m.at(2.9, ears(0))
m.at(2.98, {"ear-right": dict(r=14)})
m.at(3.1, {"ear-right": dict(r=-3)})
m.at(3.18, {"ear-right": dict(r=10)})
m.at(3.32, {"ear-right": dict(r=0)})
m.blink(1.1, 3.55, 3.85)

# What is there? left, right, up
m = motion("look-around", 3.6)
m.at(0.12, look(0.25), body(0, 3))
m.at(0.42, look(-1, -0.1), body(-2, 2, -5, -6), brows(0.5), until=0.95)
m.at(1.2, look(0, 0.45), body(0, 5, 0, 0, 3))
m.at(1.5, look(1, -0.1), body(2, 2, 5, 6), brows(0.5), until=2.05)
m.at(2.45, look(0.25, -1), body(0, 0, 0, 3, -3), brows(1.1), arms(6, -4), until=2.85)
m.at(3.25, look(0, 0.12), body(0, 3), brows(0), arms())
m.show(0, mouth="smile")
m.show(0.35, mouth="closed")
m.show(2.35, mouth="o")
m.show(3.0, mouth="smile")
m.blink(0.2, 1.2, 3.05)

# One hop on the spot
m = motion("hop", 1.15)
m.at(0.2, body(0, 30, 0, 0, 6), arms(14, -16), look(0, 0.4), ears(6))
m.at(0.31, body(0, 0, 0, 0, -4), look(0, -0.3))
m.key("all", 0.27, "out", y=0, sy=1, sx=1)
m.key("all", 0.36, sy=1.07, sx=0.96)
m.key("all", 0.5, "in", y=-84, sy=1, sx=1)
m.key("all", 0.7, y=0, sy=1.05, sx=0.97)
m.at(0.5, feet((-4, 6, 16), (4, 6, -16)), arms(68, 44, 14, y=-8), body(0, 0), shade(0.72), look(0, -0.1))
m.at(0.69, feet(), shade(1), arms(66, 30, 0, y=-6))
m.key("@left", 0.27, x=0, y=0, r=0)
m.key("@right", 0.27, x=0, y=0, r=0)
m.key("shadow", 0.27, s=1)
m.at(0.8, body(0, 30, 0, 0, 8), arms(40, 16, 0), look(0, 0.35))
m.at(0.98, body(0, 0, 0, 0, -2), arms(2, -6), look(0, -0.1))
m.key("all", 0.8, sy=0.95, sx=1.03)
m.key("all", 0.98, sy=1.015, sx=0.99)
m.show(0, mouth="smile")
m.show(0.27, mouth="open")
m.show(0.95, mouth="smile")
m.show(0, eyes="open")
m.show(0.44, eyes="happy")
m.show(0.84, eyes="open")
m.event("land", 0.7)

# Hurrah!
m = motion("cheer", 2.0)


def paws_up(a=0, s=1.06):
    return arms(106 + a, 20, 8, x=-6, y=-24, s=s)


m.at(0, USUAL)
m.at(0.3, raised())
m.at(1.62, USUAL)
m.at(0.22, body(0, 34, 0, 0, 8), arms(-6, -30), look(0, 0.4), mane(2, 1))
m.key("all", 0.28, "out", y=0, sy=1, sx=1)
m.key("all", 0.38, sy=1.07, sx=0.96)
m.key("all", 0.54, "in", y=-88, sy=1, sx=1)
m.key("all", 0.78, y=0, sy=1.04, sx=0.98)
m.at(0.34, body(0, 0, 0, 0, -4))
m.at(
    0.56,
    paws_up(),
    look(0, -0.7),
    brows(1),
    mane(-2, 1.05),
    cheeks(-5),
    feet((-16, 2, 22), (16, 2, -22)),
    shade(0.7),
)
m.at(0.77, feet(), shade(1), paws_up(4))
m.key("@left", 0.28, x=0, y=0, r=0)
m.key("@right", 0.28, x=0, y=0, r=0)
m.key("shadow", 0.28, s=1)
m.at(0.88, body(0, 26, 0, 0, 6), paws_up(-16, 1.02))
m.at(1.04, body(-4, 4, -5, -5), paws_up(6))
m.at(1.2, body(0, 16), paws_up(-12, 1.02))
m.at(1.36, body(4, 4, 5, 5), paws_up(6), look(0, -0.5), brows(1), mane(-2, 1.05), cheeks(-5))
m.at(1.56, body(0, 16), arms(60, -20))
m.at(1.78, body(0, 0), arms(-3, -4), look(0, 0), brows(0.2))
m.key("all", 0.89, sy=0.95, sx=1.03)
m.key("all", 1.06, sy=1, sx=1)
m.show(0, mouth="smile", eyes="open", hands="rest")
m.show(0.3, mouth="wide", eyes="happy", hands="open")
m.show(1.6, hands="rest", eyes="open")
m.show(1.66, mouth="open")
m.show(1.85, mouth="smile")
m.event("land", 0.78)

# Four claps
m = motion("clap", 2.0)


def palms(d, y=498, a=14):
    return plus(reach("left", 300 - d, y, hand=a + d * 0.5), reach("right", 300 + d, y, hand=-a - d * 0.5))


m.at(0.3, palms(74, 480), body(0, 5, 0, 0, -2), look(0, -0.2), brows(0.5), cheeks(-4))
for i in range(4):
    t = 0.44 + 0.3 * i
    s = 1 if i % 2 else -1
    m.at(t, palms(27), body(1.5 * s, 9, 2 * s, 4 * s, 3), look(0, 0.12), ease="out", lag=0)
    m.at(t + 0.15, palms(66, 486), body(0, 3, 0, 2 * s, -2), look(0, -0.15), lag=0)
    m.event("clap", t)
m.at(1.8, arms(-2, -6), body(0, 3), look(0, 0), brows(0), cheeks())
m.at(0, layer("left"), layer("right"))
m.at(0.14, layer("left", "forearm", "hand", to="chest"), layer("right", "forearm", "hand", to="chest"))
m.at(1.62, layer("left"), layer("right"))
m.show(0, mouth="smile", eyes="open")
m.show(0.3, mouth="open", eyes="happy")
m.show(1.6, eyes="open")
m.show(1.8, mouth="smile")

# Hello!
m = motion("wave", 2.2)
m.at(0, layer("right"))
m.at(0.26, raised("right"))
m.at(1.78, layer("right"))
m.at(0.16, body(2, 6, 2, 2), arm("right", -8, -10), look(0, 0.2))
for i, t in enumerate((0.44, 0.66, 0.88, 1.1, 1.32, 1.54)):
    s = 1 if i % 2 else -1
    m.at(
        t,
        arm("right", 74 + 3 * s, 54 + 20 * s, 14 * s, x=4, y=-8),
        body(-3 - 0.6 * s, 2, -4, -6 - 1.5 * s),
        look(0.1, -0.15),
        brows(0.8),
        arm("left", 5 + s, -4),
        cheeks(-4),
    )
m.at(1.84, arm("right", 20, -14), body(0, 6, 0, 0), look(0, 0.1), brows(0.2), cheeks())
m.at(2.02, arm("right", -3, 0), body(0, 0))
m.show(0, mouth="smile", hands="rest", eyes="open")
m.show(0.26, mouth="open", hand_right="open")
m.show(1.75, hand_right="rest", mouth="smile")
m.blink(0.2, 1.7)


# ---- showing

# Look there!
m = motion("point-right", 2.6, hold="1.2")
m.at(0.2, look(-0.3, 0.25), body(-3, 10, -6, -3), arm("right", -12, -46, -10), arm("left", 8, -6))
m.at(
    0.46,
    look(1, -0.1),
    body(5, 2, 9, 5),
    arm("right", 66, 6, -8, x=4, y=-8, s=1.05),
    arm("left", 16, -18),
    brows(0.9),
    ease="out",
)
m.at(0.62, look(0.9, -0.1), body(3.5, 4, 7, 4), arm("right", 58, 6, -4, x=2, y=-6, s=1), brows(0.8))
m.at(1.2, look(0.8, -0.1), body(3, 5, 7, 3), arm("right", 60, 4, -2, x=2, y=-6), brows(0.7))
m.at(1.42, look(0, 0), body(2.5, 3, 6, -1), arm("right", 60, 5, -3, x=2, y=-6), brows(0.5))
m.at(
    1.9,
    look(0, -0.05),
    body(2, 4, 5, -2),
    arm("right", 61, 4, -2, x=2, y=-6),
    arm("left", 12, -14),
    brows(0.6),
)
end_pointing(m)

# Listen, an idea!
m = motion("point-up", 2.4, hold="1.2")
m.at(0, layer("right"))
m.at(0.3, raised("right"))
m.at(2.0, layer("right"))
m.at(0.2, look(0, 0.5), body(0, 16, 0, 0, 6), arm("right", -10, -50, -20), brows(-0.3))
m.at(
    0.5,
    look(0, -0.5),
    body(-2, 0, -3, -3, -6),
    arm("right", 80, 66, 8, x=6, y=-16, s=1.06),
    arm("left", 14, -22),
    brows(1.3),
    ears(-6),
    mane(-2, 1.04),
    ease="out",
)
m.at(0.68, look(0, -0.3), body(-1.5, 5, -3, -4), arm("right", 74, 66, 8, x=6, y=-12), brows(1))
m.at(
    1.2, look(0, -0.25), body(-1, 3, -3, -3), arm("right", 76, 64, 10, x=6, y=-12), brows(0.9), mane(0, 1.02)
)
m.at(
    1.75,
    look(0, -0.2),
    body(-1, 5, -2, -5),
    arm("right", 74, 68, 6, x=6, y=-12),
    arm("left", 10, -18),
    brows(0.9),
    ears(0),
)
m.at(2.05, look(0, 0.15), body(0, 7), arm("right", 16, -24), arm("left"), brows(0), mane(0))
m.at(2.25, arm("right", -3, 0), body(0, 0))
m.show(0, mouth="smile", hands="rest")
m.show(0.3, mouth="o", hand_right="point")
m.show(0.62, mouth="open")
m.show(1.9, mouth="smile")
m.show(2.0, hand_right="rest")
m.blink(0.18, 1.5)

# A natural rhythm of mouths; the paws help a little
m = motion("talk", 4.0, loop=True)
say = "closed .06 ee .10 l .08 open .12 u .09 | .05 closed .07 open .14 f .07 ee .09 l .06 open .16 closed .09 o .15 u .08 ee .08 | .28 l .08 ee .10 open .09 closed .07 o .13 l .07 ee .11 f .07 open .17 ee .09 closed .07 open .12 u .10 o .12 | .42".split()
t = 0.1
m.show(0, mouth="smile")
for q, d in zip(say[::2], say[1::2]):
    m.show(t, mouth="smile" if q == "|" else q)
    t += float(d)
m.at(0.3, look(0.12, 0.1), body(1, 4, 2, 2), brows(0.3))
m.at(0.55, look(0.05, -0.2), body(0, 1, 2, -2), brows(0.9), arm("right", -4, 62, 14))
m.at(0.9, look(0.1, 0.12), body(1, 5, 2, 3), brows(0.3), arm("right", -8, 40, 0))
m.at(1.25, look(0, -0.1), body(0, 1, 0, 0), brows(0.8), arm("right", -2, 70, 16))
m.at(1.6, look(-0.1, 0.1), body(-1, 4, -2, -3), brows(0.2), arm("right", 0, 4), arm("left", 0, 6))
m.at(2.1, look(-0.15, -0.2), body(-1, 1, -3, -4), brows(1), arm("left", -4, 66, 16))
m.at(2.5, look(-0.1, 0.12), body(-1, 5, -3, -1), brows(0.3), arm("left", -8, 40, 0))
m.at(2.85, look(0, -0.12), body(0, 1, 0, 2), brows(0.7), arm("left", -2, 64, 16), arm("right", -4, 50, 12))
m.at(3.2, look(0, 0.15), body(0, 5), brows(0.2), arms(-4, 12))
m.at(3.6, look(0, 0), body(0, 1), arms(), brows(0))
m.show(0, hands="rest")
m.show(0.42, hand_right="open")
m.show(1.5, hand_right="rest")
m.show(1.98, hand_left="open")
m.show(2.75, hand_right="open")
m.show(3.25, hands="rest")
m.blink(1.75, 3.5)

# Yes
m = motion("nod", 1.2)
m.at(0.14, look(0, -0.6), body(0, 0, 0, 0, -4), brows(0.6))
m.at(0.32, look(0, 1.1), body(0, 6, 0, 0, 9), brows(0.1))
m.at(0.52, look(0, -0.35), body(0, 1, 0, 0, -3), brows(0.6))
m.at(0.72, look(0, 0.9), body(0, 5, 0, 0, 7), arms(3, -5))
m.at(0.95, look(0, -0.12), body(0, 0, 0, 0, -1), brows(0.2))
m.show(0, mouth="smile", eyes="open")
m.show(0.24, eyes="closed")
m.show(0.44, eyes="open")
m.show(0.64, eyes="happy")
m.show(0.9, eyes="open")

# No
m = motion("shake-head", 1.5)
m.at(0.14, look(0.35), body(0, 3, 0, 2), brows(-0.2, 0.3))
for i, t in enumerate((0.34, 0.56, 0.78, 1.0)):
    s = -1 if i % 2 == 0 else 1
    a = (1, 1, 0.8, 0.5)[i]
    m.at(t, look(s * a, 0.12), body(-1.2 * s * a, 4, -2 * s * a, 2.5 * s * a), brows(-0.1, 0.4), arms(3, -6))
m.at(1.25, look(0), body(0, 1), brows(0, 0), arms())
m.show(0, mouth="smile", eyes="open")
m.show(0.2, mouth="closed")
m.show(0.26, eyes="closed")
m.show(1.08, eyes="open")
m.show(1.25, mouth="smile")


# ---- feelings

# Oh no; at the end he takes heart
m = motion("sad", 3.2, hold="1.6")


def sunk(k=0):
    return plus(
        look(-0.15, 1 + k * 0.1),
        body(0, 16 + 2 * k, 0, -7 + k, 18 + 3 * k),
        brows(-0.4, 1),
        arms(-20, -6, -4, y=8),
        ears(34),
        mane(9),
        tail(12, 37, 12),
        {"tuft": dict(r=-16), "body": dict(sy=0.975)},
    )


m.at(0.2, look(0, -0.4), body(0, 0, 0, 0, -4), brows(0.6, 0.8), ears(6))
m.at(0.8, sunk())
m.at(1.6, sunk(1))
m.at(2.1, sunk(0.3))
m.at(2.35, look(-0.1, 1), body(0, 20, 0, -6, 22), arms(-18, -6, -4, y=10))
m.at(
    2.75,
    look(0, -0.25),
    body(0, 0, 0, 1, -4),
    brows(0.5, 0.2),
    arms(4, -4),
    ears(0),
    mane(0),
    tail(),
    {"tuft": dict(r=4), "body": dict(sy=1.01)},
)
m.show(0, mouth="smile", eyes="open")
m.show(0.12, mouth="o")
m.show(0.42, mouth="sad", eyes="half")
m.show(1.25, eyes="closed")
m.show(1.42, eyes="half")
m.show(2.3, eyes="closed", mouth="closed")
m.show(2.5, eyes="open")
m.show(2.7, mouth="smile")

# Hmm ... paw on the chin
m = motion("think", 3.4, hold="1.4")


def paw_at_chin(y=0, h=0):
    return plus(reach("right", 372, 432 + y, hand=-38 + h), reach("left", 322, 530 + y * 0.3, hand=84))


m.at(0.2, look(0, 0.3), body(0, 8))
m.at(0.62, paw_at_chin(), look(-0.55, -0.7), body(-2, 6, -5, -7), brows(0.2, 0, 0, 1))
m.at(1.0, paw_at_chin(3, 8), look(-0.6, -0.75), body(-2, 7, -5, -8), brows(0.2, 0, 0, 1.1))
m.at(1.4, paw_at_chin(0, -4), look(-0.5, -0.8), body(-2, 5, -5, -6), brows(0.2, 0, 0, 1))
m.at(1.75, paw_at_chin(3, 8), look(0.2, -0.85), body(0, 6, 0, 3), brows(0.2, 0, 1, 0))
m.at(2.3, paw_at_chin(0, -4), look(0.5, -0.75), body(2, 5, 5, 7), brows(0.2, 0, 1, 0))
m.at(2.65, paw_at_chin(2, 4), look(0.1, -0.2), body(0, 8, 0, 0, 3), brows(1))
m.at(3.1, arms(2, -6), look(0, -0.1), body(0, 2), brows(0.4))
m.at(0, layer("left"), layer("right"))
m.at(0.3, layer("right", "forearm", "hand", to="front"), layer("left", "forearm", "hand", to="chest"))
m.at(2.85, layer("left"), layer("right"))
m.show(0, mouth="smile", hands="rest", eyes="open")
m.show(0.3, mouth="closed", hand_right="fist")
m.show(2.6, mouth="o")
m.show(2.85, mouth="smile", hand_right="rest")
m.blink(0.25, 1.6, 2.55)

# Paws behind the back, rocking to the tune
m = motion("whistle", 2.4, loop=True)
for i in range(5):
    t = 0.6 * i
    s = (1, -1)[i % 2]
    B = plus(reach("left", 262, 600, -1, hand=120), reach("right", 338, 600, 1, hand=-120))
    m.at(
        t,
        look(0.35 * s, -0.55),
        body(3.4 * s, 0, 6 * s, 5 * s, -2),
        brows(0.9),
        B,
        lag=0.5 if 0 < i < 4 else 0,
    )
    if i < 4:
        m.at(t + 0.3, {"hips": dict(y=7), "head": dict(y=3), "mouth": dict(s=1.12)}, cheeks(0, 1.15), lag=0)
        m.at(t, {"mouth": dict(s=1)}, cheeks(0, 1), lag=0)
m.at(2.4, {"mouth": dict(s=1)}, cheeks(0, 1))
m.at(0, layer("left", to="back"), layer("right", to="back"))
m.show(0, mouth="u", eyes="open")
m.show(1.3, eyes="happy")
m.show(2.1, eyes="open")
m.event("note", 0.1, 0.7, 1.3, 1.9)
m.blink(0.55)

# Ha ha ha
m = motion("laugh", 2.4)


def holding_sides():
    return plus(reach("left", 196, 588, hand=128), reach("right", 404, 590, hand=-128))


m.at(0.18, look(0, 0.5), body(0, 14, 0, 0, 8), arms(4, -20))
m.at(
    0.4,
    look(0, -1),
    body(-3, 0, -4, -6, -8),
    holding_sides(),
    brows(1),
    cheeks(-7, 1.08),
    ears(8),
    mane(-2, 1.04),
)
for i in range(6):
    t = 0.52 + 0.22 * i
    s = (1, -1)[i % 2]
    m.at(t, look(0.1 * s, -0.5 + 0.08 * i), body(3 + i * 0.4, 16, 3 * s, 5 * s, 8), holding_sides(), lag=0)
    m.at(t + 0.11, look(0.1 * s, -0.95 + 0.08 * i), body(-2, 2, 2 * s, 3 * s, -7), lag=0)
    m.event("ha", t + 0.11)
m.at(1.95, look(0, 0.1), body(0, 8, 0, 0, 3), arms(4, -14), cheeks(-3), mane(0), ears(0), brows(0.3))
m.at(2.2, look(0, 0), body(0, 0), arms(0, 0))
m.at(0, layer("left"), layer("right"))
m.at(0.24, layer("left", "forearm", "hand", to="chest"), layer("right", "forearm", "hand", to="chest"))
m.at(1.85, layer("left"), layer("right"))
m.show(0, mouth="smile", eyes="open")
m.show(0.28, mouth="wide", eyes="happy")
m.show(1.9, mouth="open")
m.show(2.05, eyes="open")
m.show(2.2, mouth="smile")


# ---- getting about, seen from the side, to the right
# how far a tilted foot reaches below its ankle

# In place, to the right; mirror it to go left
m = motion("walk", 0.92, loop=True, speed=155)
turn_aside(m, 2)
gait(m, 40, 24)
# low just after each contact, high when the feet pass
for i in range(5):
    t = m.length * (i * 0.25 + 0.07) if i < 4 else None
    lo = i % 2 == 0
    if t:
        m.key("hips", t, y=12 if lo else 4)
        m.key("head", t + 0.05, y=4 if lo else -3)
        m.key("face", t + 0.04, y=3 if lo else -2)
for c, q, v in (("hips", "y", 9), ("head", "y", 1), ("face", "y", 0)):
    m.key(c, 0, **{q: v})
    m.key(c, m.length, **{q: v})
for i, t in enumerate((0, m.length / 2, m.length)):
    s = 1 if i % 2 == 0 else -1
    m.at(
        t,
        {
            "arm-left": dict(r=-30 + 30 * s, x=34),
            "forearm-left": dict(r=-14 + 10 * s),
            "arm-right": dict(r=32 - 30 * s, x=-34),
            "forearm-right": dict(r=-18 - 10 * s),
            "body": dict(r=2 + 1.2 * s),
            "head": dict(r=-1 - 2 * s),
        },
        tail(6 * s, 9 * s, 10 * s),
    )
# arms swing against the legs
m.show(0, mouth="smile")
m.event("step", 0.02, 0.48)

# In place, to the right
m = motion("run", 0.52, loop=True, speed=495)
turn_aside(m, 10, 1)
gait(m, 54, 42, 1.2, stance=0.42)
for i in range(4):
    t = m.length * (i * 0.25 + 0.06)
    lo = i % 2 == 0
    m.key("hips", t, y=16 if lo else 2)
    m.key("all", t, y=0 if lo else -16)
    m.key("head", t + 0.03, y=6 if lo else -4)
    m.key("shadow", t, s=1 if lo else 0.88)
for c, q, v in (("hips", "y", 9), ("all", "y", -8), ("head", "y", 1), ("shadow", "s", 0.94)):
    m.key(c, 0, **{q: v})
    m.key(c, m.length, **{q: v})
for i, t in enumerate((0, m.length / 2, m.length)):
    s = 1 if i % 2 == 0 else -1
    m.at(
        t,
        {
            "arm-left": dict(r=-26 + 44 * s, x=34),
            "forearm-left": dict(r=-84 + 14 * s),
            "arm-right": dict(r=36 - 44 * s, x=-34),
            "forearm-right": dict(r=-78 - 14 * s),
            "body": dict(r=10 + 1.5 * s),
            "head": dict(r=-6 - 2 * s),
        },
        tail(-22 + 8 * s, -6 + 10 * s, 6 + 10 * s),
        brows(0.3),
        ears(14),
    )
m.show(0, mouth="open", hands="fist")
m.event("step", 0.02, 0.28)
m.show(0, hand_right="far")


# ---- dances, 120 beats a minute

# Side to side, one paw up
m = motion("dance-a", 2.0, loop=True)
m.at(0, raised())
for i in range(5):
    t = 0.5 * i
    s = 1 if i % 2 == 0 else -1
    up, dn = ("right", "left") if s > 0 else ("left", "right")
    m.at(
        t,
        body(-5 * s, 4, 17 * s, 9 * s, 0),
        look(0.45 * s, -0.2),
        arm(up, 74, 58, 14, y=-10),
        arm(dn, 16, -66, -20),
        brows(0.7),
        tail(-8 * s, -14 * s, -16 * s),
        lag=0.4 if 0 < i < 4 else 0,
    )
    if i < 4:
        m.at(t + 0.25, {"hips": dict(y=24), "head": dict(y=7)}, look(0, 0.25), lag=0)
    m.key("@left", t, x=0 if s > 0 else -4, y=-14 if s > 0 else 0, r=16 if s > 0 else 0)
    m.key("@right", t, x=0 if s < 0 else 4, y=-14 if s < 0 else 0, r=-16 if s < 0 else 0)
    if i < 4:
        m.key("@left", t + 0.22, x=0, y=0, r=0)
        m.key("@right", t + 0.22, x=0, y=0, r=0)
m.show(0, mouth="open", eyes="happy", hands="open")

# Kicks, paws in the air
m = motion("dance-b", 2.0, loop=True)
m.at(0, raised())
for i in range(5):
    t = 0.5 * i
    s = 1 if i % 2 == 0 else -1
    m.at(
        t,
        body(7 * s, 6, -15 * s, -8 * s, -2),
        look(0.3 * s, -0.4),
        arm("left", 72 + 14 * s, 46, 10, y=-14),
        arm("right", 72 - 14 * s, 46, 10, y=-14),
        brows(1),
        mane(-2, 1.03),
        lag=0,
    )
    if i < 4:
        m.at(
            t + 0.25, {"hips": dict(y=22, x=0), "head": dict(y=6)}, arms(64, 40, 0, y=-6), look(0, 0.1), lag=0
        )
    k, o = ("@right", "@left") if s > 0 else ("@left", "@right")
    m.key(k, t, x=58 * s, y=-46, r=-34 * s)
    m.key(o, t, x=-10 * s, y=0, r=0)
    if i < 4:
        m.key(k, t + 0.25, x=0, y=0, r=0)
        m.key(o, t + 0.25, x=0, y=0, r=0)
m.show(0, mouth="wide", eyes="happy", hands="open")


# ---- sitting, sleeping

# Plump!
m = motion("sit-down", 1.2, end=SIT, loose=0.6, next="sit-idle")
m.at(0, STAND_LEGS, STAND_FEET)
m.at(0.2, body(0, -0, 0, 0, -4), look(0, -0.3), arms(10, 6))
m.at(0.5, body(3, 40, 0, -3), look(0, 0.5), arms(30, 30, 12), feet())
m.key("hips", 0.7, "out", y=86)
m.at(0.7, feet((-SIT_WIDTH - 4, -26, 0), (SIT_WIDTH + 4, -26, 0)), arms(44, 34, 20), look(0, -0.2), lag=0)
m.at(
    0.86,
    {"hips": dict(y=80)},
    feet((-SIT_WIDTH, -4, 0), (SIT_WIDTH, -4, 0)),
    arms(6, -20),
    look(0, 0.35),
    {"head": dict(y=10), "body": dict(r=0, sy=0.96)},
    lag=0,
)
m.at(1.02, look(0, -0.1), {"head": dict(y=-2), "body": dict(sy=1.01)}, lag=0)
m.at(0, USUAL)
m.at(0.58, SIT_LEGS, SIT_FEET)
m.at(0.84, LAP)
m.show(0, mouth="smile", eyes="open")
m.show(0.5, mouth="o")
m.show(0.72, eyes="closed")
m.show(0.88, eyes="open", mouth="smile")
m.event("plump", 0.7)

# Breathing, the toes wiggle
m = motion("sit-idle", 4.6, loop=True, start=SIT)
for i, t in enumerate((0, 1.15, 2.3, 3.45, 4.6)):
    m.at(t, {"body": dict(sy=1 + 0.016 * (i % 2)), "head": dict(y=-2 * (i % 2))})
for t, x in ((0, 0), (1.3, 1), (3.3, -1), (4.6, 0)):
    m.at(t, {"body": dict(r=1.2 * x), "head": dict(r=3 * x)}, look(0.2 * x, 0), lag=3)
for t, a in ((0, 0), (1.9, 0), (2.05, 1), (2.2, -0.4), (2.35, 1), (2.55, 0), (4.6, 0)):
    m.at(
        t, {"@left": dict(x=-SIT_WIDTH, y=-4, r=-16 * a), "@right": dict(x=SIT_WIDTH, y=-4, r=16 * a)}, lag=0
    )
for t, a in ((0, 0), (1.0, 6), (2.4, -6), (3.7, 6), (4.6, 0)):
    m.at(t, tail(-28 + a * 0.3, 38 + a, 8 + a * 1.6))
m.show(0, mouth="smile")
m.blink(1.0, 3.2, 3.5)

# Up again
m = motion("stand-up", 1.1, start=SIT, next="idle")
m.at(
    0.24,
    {"body": dict(r=0, sy=0.94), "head": dict(y=14), "hips": dict(y=84)},
    look(0, 0.6),
    arms(18, -10),
    feet((-50, -4, 0), (50, -4, 0)),
)
m.at(0.2, USUAL)
m.at(0.42, STAND_LEGS, STAND_FEET, lag=0)
m.at(0.46, {"hips": dict(y=52)}, feet((-10, 0, 0), (10, 0, 0)), arms(34, 4), look(0, 0.2), lag=0)
m.at(
    0.7,
    {"hips": dict(y=0), "body": dict(sy=1.03), "head": dict(y=-6)},
    look(0, -0.3),
    feet(),
    arms(24, 8),
    lag=0,
)
m.at(0.88, {"hips": dict(y=9), "body": dict(sy=0.99), "head": dict(y=3)}, look(0, 0.1), arms(-3, -4))
m.show(0, mouth="smile", eyes="open")
m.show(0.2, mouth="closed")
m.show(0.66, mouth="smile")
m.blink(0.3)
DOZE = plus(
    SIT,
    {"head": dict(r=11, y=34, x=5), "body": dict(sy=0.95, r=2)},
    look(0.1, 0.9),
    brows(-0.5, 0.3),
    ears(16),
    mane(4),
    tail(2, 6, 8),
    arms(-8, -14),
)

# Sitting, breathing slowly
m = motion("sleep", 3.8, loop=True, start=DOZE, blend=".8")
m.at(
    1.7,
    {"body": dict(sy=0.995, r=2), "head": dict(r=9, y=26, x=5)},
    arms(-5, -14),
    look(0.1, 0.8),
    {"mouth": dict(s=1.25)},
)
m.at(2.1, {"body": dict(sy=0.99, r=2), "head": dict(r=9.4, y=27, x=5)})
m.key("mouth", 0, s=0.9)
m.key("mouth", 3.8, s=0.9)
m.show(0, eyes="closed", mouth="u")
m.event("snore", 1.9)

# A start, a stretch, good morning
m = motion("wake", 2.6, start=DOZE, end=SIT, next="sit-idle")
m.at(0.3, {"head": dict(r=3, y=10, x=2), "body": dict(r=0, sy=1)}, look(0, 0.3), ears(-4), brows(0.6))
m.at(0.62, {"head": dict(r=-3, y=20, x=0)}, look(-0.2, 0.7), brows(-0.2), ears(6), arms(-4, -22))
m.at(0.95, arms(20, -60), {"body": dict(sy=0.97), "head": dict(r=0, y=16)}, look(0, 0.5))
m.at(
    1.35,
    arms(112, 10, 8, x=-6, y=-22, s=1.05),
    {"body": dict(sy=1.06), "head": dict(r=-4, y=-6)},
    look(0, -0.9),
    brows(1),
    until=1.65,
)
m.at(2.0, arms(30, -30), {"body": dict(sy=0.98), "head": dict(r=0, y=6)}, look(0, 0.2), brows(0.2))
m.at(2.3, arms(-6, -20), {"body": dict(sy=1.005), "head": dict(y=-2)}, look(0, -0.1), brows(0.3), mane(0))
m.show(0, eyes="closed", mouth="u", hands="rest")
m.show(0.2, eyes="half", mouth="closed")
m.show(0.55, eyes="closed")
m.show(0.72, eyes="half")
m.show(1.05, eyes="closed", mouth="o")
m.show(1.1, hands="open")
m.show(1.75, mouth="closed", hands="rest")
m.show(1.9, eyes="half")
m.show(2.0, eyes="open")
m.show(2.15, mouth="smile")
m.at(0.85, raised())
m.at(2.02, LAP)
m.key("mouth", 1.0, s=1)
m.key("mouth", 1.35, s=1.5)
m.key("mouth", 1.7, s=1.3)
m.key("mouth", 1.8, s=1)

# So tired
m = motion("yawn", 2.8)
m.at(0.3, look(0, 0.5), body(0, 10, 0, 0, 8), arms(2, -12))
m.at(
    0.85,
    look(0.1, -1),
    body(-3, 0, -3, -7, -8),
    brows(1, 0.3),
    ears(14),
    {"mouth": dict(s=1.55, y=3), "body": dict(sy=1.03)},
    reach("right", 372, 420, hand=-40),
    arm("left", 78, 44, 10, y=-14),
    cheeks(-4),
)
m.at(
    1.5,
    look(0.1, -1.05),
    body(-3.5, 0, -4, -9, -9),
    {"mouth": dict(s=1.65, y=3), "body": dict(sy=1.035)},
    reach("right", 366, 408, hand=-34),
    arm("left", 84, 44, 10, y=-16),
)
m.at(
    1.95,
    look(0, 0.3),
    body(0, 12, 0, 0, 8),
    brows(-0.4, 0.3),
    {"mouth": dict(s=1, y=0), "body": dict(sy=0.98)},
    arm("right", 4, -30),
    arm("left", 8, -20),
    cheeks(),
    ears(10),
)
m.at(2.45, look(0, 0.1), body(0, 3, 0, 2, 2), arms(), {"body": dict(sy=1)}, ears(0), brows())
m.at(0, USUAL)
m.at(0.5, raised("left"), layer("right", "forearm", "hand", to="front"))
m.at(1.8, USUAL)
m.show(0, mouth="smile", eyes="open", hands="rest")
m.show(0.25, eyes="half", mouth="closed")
m.show(0.5, mouth="o", eyes="closed")
m.show(0.6, hand_left="open")
m.show(1.75, mouth="closed", hand_left="rest")
m.show(2.0, eyes="half")
m.show(2.25, eyes="closed")
m.show(2.33, eyes="half")
m.show(2.5, eyes="open", mouth="smile")
m.key("mouth", 0.5, s=0.8, y=0)

# Two bites; the game hangs any food on held-right
m = motion("eat", 3.4, prop="held-right:apple")
m.at(0.35, hold(400, 480, -10), look(0.3, 0.5), body(0, 4, 0, 2), brows(0.6), lag=0)
m.at(0.75, hold(350, 388, -34), look(0.25, -0.1), body(0, 8, 0, 5, 4), brows(0.9), lag=0)
m.at(0.9, hold(346, 384, -38), look(0.2, 0.2), body(0, 10, 0, 6, 8), brows(0.3), lag=0)
for i in range(5):
    m.at(
        1.1 + 0.16 * i,
        look(0.1 * (1, -1)[i % 2], -0.05 + 0.15 * (i % 2)),
        body(0, 4 + 3 * (i % 2), 0, 2 * (1, -1)[i % 2]),
        cheeks(-3 * (i % 2), 1.2 if i % 2 else 1.35),
        hold(396, 462, -12),
        brows(0.4),
        {"mouth": dict(x=4 * (1, -1)[i % 2])},
        lag=0,
    )
m.at(1.95, hold(350, 388, -34), look(0.25, -0.1), body(0, 8, 0, 5, 4), brows(0.9), cheeks(), lag=0)
m.at(2.08, hold(346, 384, -38), look(0.2, 0.2), body(0, 10, 0, 6, 8), lag=0)
for i in range(4):
    m.at(
        2.28 + 0.16 * i,
        look(0.1 * (1, -1)[i % 2], -0.05 + 0.15 * (i % 2)),
        body(0, 4 + 3 * (i % 2), 0, 2 * (1, -1)[i % 2]),
        cheeks(-3 * (i % 2), 1.2 if i % 2 else 1.35),
        arm("right", 4, -20) if i > 1 else {},
        {"mouth": dict(x=4 * (1, -1)[i % 2])},
        lag=0,
    )
m.at(3.0, look(0, -0.3), body(0, 0, 0, 0, -3), brows(0.8), cheeks(-4), arms(4, -6), {"mouth": dict(x=0)})
m.at(0, layer("right"))
m.at(0.1, layer("right", "forearm", "hand", to="front"), {"held-right": dict(z=93)})
m.at(2.4, layer("right"))
m.key("held-right", 0, "hold", s=1)
m.key("held-right", 0.9, "hold", s=0.78)
m.key("held-right", 2.08, "hold", s=0)
m.key("held-right", 3.4, s=0)
m.show(0, mouth="smile", eyes="open", hands="rest", hand_right="fist")
m.show(0.5, mouth="open")
m.show(0.7, mouth="wide")
m.show(0.9, mouth="closed")
m.show(1.05, eyes="happy")
m.show(1.75, eyes="open", mouth="open")
m.show(1.88, mouth="wide")
m.show(2.08, mouth="closed")
m.show(2.2, eyes="happy", hand_right="rest")
m.show(2.95, mouth="open")
m.show(3.15, eyes="open")
m.show(3.3, mouth="smile")
m.event("bite", 0.9, 2.08)


# ---- in the air
AIR = plus(
    USUAL,
    arms(96, 30, 10, y=-14),
    ears(-26),
    mane(-8, 1.02),
    {"tuft": dict(r=10), "shadow": dict(s=0)},
    tail(-56, 34, 6),
    raised(),
    brows(1.2, 0.4),
    look(0, 0.5),
)

# Whee, paddling; the game moves him down
m = motion("fall", 0.64, loop=True, start=AIR, blend=".1")
for i in range(5):
    t = 0.16 * i
    s = (1, -1)[i % 2]
    m.at(
        t,
        {
            "arm-left": dict(r=96 + 16 * s),
            "arm-right": dict(r=-96 + 16 * s),
            "forearm-left": dict(r=30 - 12 * s),
            "forearm-right": dict(r=-30 - 12 * s),
            "body": dict(r=2 * s),
            "head": dict(r=-3 * s),
        },
        feet((-14, -18 + 14 * s, 18), (14, -18 - 14 * s, -18)),
        lag=0,
    )
m.show(0, mouth="wide", eyes="open", hands="open")

# Lands after a fall, catches himself
m = motion(
    "land",
    1.5,
    start=plus(
        AIR,
        feet((-14, -4, 18), (14, -4, -18)),
        {"hand-left": dict(shape="open"), "hand-right": dict(shape="open")},
    ),
    next="idle",
    blend=".05",
    loose=0.6,
)
m.at(0.08, {"hips": dict(y=20)}, feet(), shade(1), lag=0)
m.at(
    0.2,
    {"hips": dict(y=56), "head": dict(y=20), "body": dict(sy=0.95)},
    look(0, 0.9),
    arms(26, 44, 16, y=0),
    ears(14),
    mane(6),
    tail(-22, 14, 0),
    brows(-0.4),
    ease="inout",
    lag=0,
)
m.at(
    0.46,
    {"hips": dict(y=0), "head": dict(y=-6), "body": dict(sy=1.03, r=5)},
    look(0, -0.4),
    arms(54, 26, 4),
    brows(0.8),
    lag=0,
)
m.at(
    0.68,
    {"hips": dict(y=8, x=-6), "head": dict(y=2, r=5), "body": dict(sy=1, r=-5)},
    look(-0.2, 0),
    arm("left", 56, 6),
    arm("right", 30, 6),
    ears(0),
    mane(0),
)
m.at(0.9, {"hips": dict(y=3, x=4), "head": dict(r=-4), "body": dict(r=3)}, arms(26, 0), look(0.1, 0))
m.at(
    1.2,
    {"hips": dict(y=4, x=0), "head": dict(r=0, y=2), "body": dict(r=0)},
    arms(0, -6),
    look(0, 0.1),
    brows(0.3),
    tail(),
)
m.at(0.12, USUAL)
m.key("all", 0, sy=1.05, sx=0.97)
m.key("all", 0.08, sy=1.05, sx=0.97)
m.key("all", 0.2, sy=0.93, sx=1.05)
m.key("all", 0.46, sy=1.02, sx=0.99)
m.key("all", 0.68, sy=1, sx=1)
m.show(0, mouth="wide", eyes="open", hands="open")
m.show(0.1, mouth="closed", eyes="closed")
m.show(0.4, mouth="o", eyes="open")
m.show(0.95, mouth="open", hands="rest")
m.show(1.3, mouth="smile")
m.event("land", 0.08)
m.blink(0.75)

# Held by the scruff, swinging, rather sheepish
m = motion("hang", 2.0, loop=True, loose=0.35, start=dict(shadow=dict(s=0)), blend=".15")
for i, t in enumerate((0, 0.5, 1, 1.5, 2)):
    s = (0, 1, 0, -1, 0)[i]
    a = 7 * s
    m.key("all", t, "out" if s == 0 else "in", r=a, x=-390 * math.sin(math.radians(a)))
for i, t in enumerate((0, 0.62, 1.62, 2)):
    s = (-0.8, 1, -1, -0.8)[i]
    m.at(
        t,
        feet((8 + 10 * s, 4, 16 + 8 * s), (-8 + 10 * s, 4, -16 + 8 * s)),
        reach("left", 238, 528, hand=150),
        reach("right", 362, 528, hand=-150),
        {"arm-left": dict(r=5 * s), "arm-right": dict(r=5 * s), "head": dict(r=-3 * s, y=10)},
        look(0.15 * s, 0.45),
        ears(26),
        mane(-6),
        tail(22 + 6 * s, 8 + 8 * s, -36 + 8 * s),
        brows(0.2, 0.8),
        {"ruff": dict(y=-6)},
        lag=0,
    )
m.at(0, layer("left", "forearm", "hand", to="chest"), layer("right", "forearm", "hand", to="chest"))
m.show(0, mouth="closed", eyes="open")
m.show(1.1, eyes="half")
m.show(1.5, eyes="open")
m.blink(0.4)
