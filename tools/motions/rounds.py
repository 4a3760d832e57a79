"""Motions of the round, the menu and the start."""

import math

from figure import reach
from motion import plus
from poses import *


# ---- standing about, in pieces that follow each other

# One breath
m = motion("breathe", 1.4, loop=True)
for t, q in ((0, 0), (0.7, 1), (1.4, 0)):
    m.at(t, {"body": dict(sy=1 + 0.014 * q), "head": dict(y=-2.5 * q)}, arms(2.4 * q, 1.6 * q))
for t, a in ((0, 0), (0.38, 5), (1.02, -5), (1.4, 0)):
    m.at(t, tail(a * 0.5, a * 0.8, a))

# Laid over others
m = motion("blink", 0.3)
m.show(0, eyes="half")
m.show(0.04, eyes="closed")
m.show(0.14, eyes="half")
m.show(0.18, eyes="open")


# ---- showing and telling

# Look what is there: the open paw sweeps up to the board
m = motion("present", 1.9)
m.at(0, layer("right"))
m.at(0.3, raised("right"))
m.at(1.56, layer("right"))
m.at(0.16, look(-0.2, 0.35), body(-2, 9, -5, -3), arm("right", -8, -34, -10), arm("left", 5, -8))
m.at(
    0.44,
    look(0.9, -0.6),
    body(4, 0, 8, 5, -4),
    arm("right", 96, 12, 18, x=6, y=-14, s=1.04),
    arm("left", 22, -40, -10),
    brows(1),
    ears(-4),
    ease="out",
)
m.at(0.66, look(0.8, -0.5), body(3, 5, 7, 4), arm("right", 88, 16, 10, x=5, y=-12), brows(0.8))
m.at(1.02, look(0, -0.1), body(2, 3, 6, -2), arm("right", 92, 14, 16, x=5, y=-12), brows(0.7))
m.at(
    1.36,
    look(0.1, 0),
    body(2, 5, 5, -1),
    arm("right", 88, 18, 8, x=5, y=-12),
    arm("left", 18, -34, -10),
    brows(0.6),
)
m.at(1.62, look(0, 0.15), body(0, 7), arm("right", 14, -16), arm("left", 0, -4), brows(0), ears(0))
m.at(1.78, arm("right", -2, 0), body(0, 0))
m.show(0, mouth="smile", hands="rest")
m.show(0.3, mouth="open", hand_right="open")
m.show(1.1, mouth="smile")
m.show(1.56, hand_right="rest")
m.blink(0.12, 1.2)

# Well done! with a wink
m = motion("thumb-up", 1.9)
m.at(0, layer("right"))
m.at(0.24, raised("right"))
m.at(1.6, layer("right"))
m.at(0.18, look(0, 0.4), body(0, 16, 0, 0, 5), arm("right", -10, -46, 10), arm("left", 4, -8))


def thumb(y=0):
    return plus(reach("right", 448, 478 + y, hand=6), {"hand-right": dict(s=1.22)})


m.at(
    0.42,
    look(0.15, -0.25),
    body(-3, 0, -5, -6, -4),
    thumb(-10),
    arm("left", 26, -62, -20),
    brows(0.9),
    cheeks(-5),
    ears(-5),
    ease="out",
)
m.at(0.58, look(0.12, -0.1), body(-2, 6, -5, -5), thumb(8), brows(0.7))
m.at(0.74, look(0.12, -0.15), body(-2, 3, -5, -6), thumb(-2), brows(0.8))
m.at(
    1.35, look(0.1, -0.1), body(-1.5, 4, -4, -4), thumb(2), arm("left", 24, -60, -20), brows(0.7), cheeks(-5)
)
m.at(
    1.66,
    look(0, 0.1),
    body(0, 7),
    arm("right", 8, -18),
    arm("left", 0, -4),
    brows(0),
    cheeks(),
    ears(0),
    {"hand-right": dict(s=1)},
)
m.at(1.8, arm("right", -2, 0), body(0, 0))
m.show(0, mouth="smile", hands="rest", eyes="open")
m.show(0.26, mouth="open", hand_right="thumb")
m.show(0.8, eyes=("open", "happy"))
m.show(1.3, eyes="open", mouth="smile")
m.show(1.58, hand_right="rest")

# Yes! the fist goes up and is pulled down
m = motion("pump", 1.8)
m.at(0, layer("right"))
m.at(0.24, raised("right"))
m.at(0.86, layer("right", "forearm", "hand", to="chest"))
m.at(1.5, layer("right"))
m.at(0.18, look(0, 0.6), body(0, 28, 0, 0, 9), arm("right", -8, -30, -10), arm("left", 8, -30), brows(-0.5))
m.key("all", 0.26, "out", y=0, sy=1, sx=1)
m.key("all", 0.36, sy=1.06, sx=0.97)
m.key("all", 0.48, "in", y=-54, sy=1, sx=1)
m.key("all", 0.66, y=0, sy=1.03, sx=0.98)
m.key("all", 0.78, sy=0.95, sx=1.03)
m.key("all", 0.94, sy=1, sx=1)
m.at(
    0.54,
    look(0.1, -0.8),
    body(3, 0, 5, 4, -6),
    arm("right", 104, 34, 8, x=-4, y=-24, s=1.05),
    arm("left", 30, -50, -14),
    brows(1),
    mane(-2, 1.04),
    cheeks(-5),
    feet((-10, 4, 18), (10, 4, -18)),
    shade(0.8),
)
m.at(0.68, feet(), shade(1), arm("right", 108, 30, 8, x=-4, y=-24, s=1.05))
m.key("@left", 0.26, x=0, y=0, r=0)
m.key("@right", 0.26, x=0, y=0, r=0)
m.key("shadow", 0.26, s=1)
m.at(
    0.96,
    look(0, 0.1),
    body(-2, 22, -4, -4, 6),
    reach("right", 372, 500, hand=-30),
    arm("left", 20, -46),
    brows(0.2),
    mane(0),
)
m.at(1.1, look(0, -0.1), body(-1, 12, -4, -3), reach("right", 374, 492, hand=-28), brows(0.5))
m.at(
    1.36,
    body(-1, 14, -3, -3),
    reach("right", 374, 496, hand=-28),
    arm("left", 18, -42),
    cheeks(-5),
    brows(0.5),
)
m.at(1.62, look(0, -0.1), body(0, 0), arms(0, -4), brows(0.2), cheeks())
m.show(0, mouth="smile", hands="rest", eyes="open")
m.show(0.24, hand_right="fist", mouth="closed")
m.show(0.4, mouth="wide", eyes="happy")
m.show(1.3, eyes="open")
m.show(1.5, mouth="smile", hand_right="rest")
m.event("land", 0.66)

# Wohoo! a jump with two turns in the air
m = motion("twirl", 1.9, loose=0.35)
m.at(0, USUAL)
m.at(0.3, raised())
m.at(1.56, USUAL)
m.at(0.22, body(0, 34, 0, 0, 8), arms(-10, -40), look(0, 0.5), brows(-0.2), mane(2))
m.key("all", 0.28, "out", y=0, sy=1, sx=1)
m.key("all", 0.56, "in", y=-120)
m.key("all", 0.86, y=0, sy=1.04, sx=1)
m.key("all", 0.96, sy=0.94, sx=1.04)
m.key("all", 1.12, sy=1, sx=1)
for t, v in ((0.34, 1), (0.46, -1), (0.57, 1), (0.68, -1), (0.8, 1)):
    m.key("all", t, "in", sx=v)
# Seen from the side he is narrower, but never as thin as paper.
for t, v in ((0.4, 1), (0.515, -1), (0.625, 1), (0.74, -1)):
    m.key("all", t, sx=v * 0.62)
    m.key("all", t + 0.001, "out", sx=v * -0.62)
m.at(
    0.42,
    arms(104, 24, 8, x=-6, y=-24, s=1.05),
    look(0, -0.5),
    brows(1),
    cheeks(-5),
    feet((10, -14, 20), (-10, -14, -20)),
    shade(0.62),
)
m.at(0.84, feet(), shade(1), arms(100, 26, 8, x=-6, y=-22))
m.key("@left", 0.28, x=0, y=0, r=0)
m.key("@right", 0.28, x=0, y=0, r=0)
m.key("shadow", 0.28, s=1)
m.at(0.96, body(0, 30, 0, 0, 8), arms(80, 30), look(0, 0.2))
m.at(1.14, body(-3, 2, -4, -4), arms(106, 20, 8, x=-6, y=-24, s=1.05), look(0, -0.5), brows(1))
m.at(1.4, body(3, 8, 4, 4), arms(98, 26, 8, x=-6, y=-22))
m.at(1.7, body(0, 0), arms(-2, -4), look(0, 0), brows(0), cheeks(), mane(0))
m.show(0, mouth="smile", eyes="open", hands="rest")
m.show(0.3, mouth="wide", eyes="happy", hands="open")
m.show(1.56, hands="rest", eyes="open", mouth="open")
m.show(1.74, mouth="smile")
m.event("land", 0.86)


# ---- no, kindly

# No, no: the finger wags
m = motion("wag", 1.8)
m.at(0, layer("right"))
m.at(0.26, raised("right"))
m.at(1.52, layer("right"))
m.at(0.12, look(0.1, 0.3), body(0, 8), arm("right", -4, -10), brows(-0.2, 0.2))
for i, t in enumerate((0.44, 0.64, 0.84, 1.04, 1.24)):
    s = 1 if i % 2 == 0 else -1
    m.at(
        t,
        look(-0.45 * s, 0),
        body(1 * s, 4, -2, 3 * s),
        arm("right", 58, 84 + 16 * s, 16 * s, x=4, y=-8),
        arm("left", 20, -52, -20),
        brows(0.1, 0.4),
        lag=0,
    )
m.at(1.46, look(0, 0.05), body(0, 5), arm("right", 20, -10), arm("left", 2, -6), brows(0.3, 0.1))
m.at(1.66, arm("right", -2, 0), body(0, 0), brows())
m.show(0, mouth="smile", hands="rest", eyes="open")
m.show(0.24, hand_right="point", mouth="closed")
m.show(0.36, mouth="o")
m.show(0.58, mouth="closed")
m.show(0.78, mouth="o")
m.show(0.98, mouth="closed")
m.show(1.4, mouth="smile")
m.show(1.5, hand_right="rest")
m.blink(0.3, 1.3)

# The paws cross and open: not that one
m = motion("not-that", 1.9)


def crossed(d=0, y=0):
    return plus(reach("left", 356 - d, 478 + y, hand=34), reach("right", 244 + d, 478 + y, hand=-34))


m.at(0.12, look(0, 0.3), body(0, 8), arms(6, -16))
m.at(0.42, crossed(), look(-0.2, 0), body(0, 8, 0, -3), brows(-0.1, 0.5))
m.at(0.64, crossed(150, 18), look(0.4, 0.05), body(1, 4, 2, 4), lag=0)
m.at(0.86, crossed(4), look(-0.4, 0), body(-1, 8, -2, -4), lag=0)
m.at(1.1, crossed(150, 18), look(0.35, 0.05), body(1, 4, 2, 4), brows(0, 0.5), lag=0)
m.at(1.36, look(0, -0.1), body(0, 2, 0, -3), arms(30, 44, 20), brows(0.9, 0.4))
m.at(1.52, body(0, 5, 0, -2), arms(27, 46, 20), brows(0.8, 0.3))
m.at(1.76, look(0, 0), body(0, 0), arms(-2, -4), brows())
m.at(0, USUAL)
m.at(0.2, layer("left", "forearm", "hand", to="chest"), layer("right", "forearm", "hand", to="chest"))
m.at(1.22, USUAL)
m.show(0, mouth="smile", eyes="open", hands="rest")
m.show(0.24, mouth="closed")
m.show(0.4, mouth="o")
m.show(0.6, mouth="closed")
m.show(0.86, mouth="o")
m.show(1.1, mouth="closed")
m.show(1.24, hands="open")
m.show(1.4, mouth="smile")
m.show(1.64, hands="rest")
m.blink(0.3, 1.2)

# Sweets? he looks at it, shakes his head and puts it away
m = motion("refuse", 2.8)
m.at(0, layer("right"), {"held-right": dict(shape="none", z=54)})
m.at(0.1, layer("right", "forearm", "hand", to="front"), {"held-right": dict(shape="sweet", z=91.5)})
m.at(2.16, layer("right"), {"held-right": dict(z=54)})
m.at(2.34, {"held-right": dict(shape="none")})
m.at(0.4, hold(392, 452, -14), look(0.5, 0.1), body(0, 4, 0, 3), brows(0.9), lag=0)
m.at(0.8, hold(384, 440, -16), look(0.55, 0.05), body(1, 6, 2, 5), brows(1), lag=0)
m.at(0.98, hold(420, 470, -4), look(-0.4, -0.2), body(-3, 2, -5, -6), brows(-0.2, 0.9), ears(14), lag=0)
for i, t in enumerate((1.18, 1.4, 1.62, 1.84)):
    s = 1 if i % 2 == 0 else -1
    m.at(
        t,
        look(0.7 * s, 0.05),
        body(-2 + 1 * s, 6, -4, -2 + 3 * s),
        hold(424, 474, -2),
        arm("left", 36, 40 + 10 * s, 20),
        brows(-0.2, 0.7),
        lag=0,
    )
m.at(2.14, look(0, 0.1), body(0, 6), arm("right", -6, 0), arm("left", 6, -6), brows(0.2), ears(0))
m.at(2.5, look(0, -0.1), body(0, 0), arms(), brows(0.4))
m.key("held-right", 0, s=0)
m.key("held-right", 0.14, s=0)
m.key("held-right", 0.34, "out", s=1)
m.key("held-right", 2.14, s=1)
m.key("held-right", 2.32, s=0)
m.key("held-right", 2.8, s=0)
m.show(0, mouth="smile", eyes="open", hands="rest", hand_right="fist")
m.show(0.5, mouth="o")
m.show(0.94, mouth="sad")
m.show(1.16, eyes="closed", hand_left="open")
m.show(1.94, eyes="open", mouth="closed")
m.show(2.1, hand_left="rest")
m.show(2.3, mouth="smile")
m.show(2.34, hand_right="rest")
m.blink(0.3, 2.45)


# ---- food

# That was good: he licks his lips and rubs his tummy
m = motion("yummy", 1.7)
for i in range(7):
    a = math.radians(90 * i)
    t = 0.34 + 0.17 * i
    m.at(
        t,
        reach("right", 330 + 26 * math.cos(a), 566 + 20 * math.sin(a), hand=-78),
        look(0.2 * math.cos(a), -0.15),
        body(1.5 * math.cos(a), 5 + 2 * math.sin(a), 0, 4 * math.cos(a)),
        brows(0.7),
        cheeks(-5),
        lag=0,
    )
m.at(0.14, look(0, 0.3), body(0, 8), arm("right", -6, -20))
m.at(1.54, look(0, 0), body(0, 0), arms(0, -2), brows(0.1), cheeks())
m.at(0, layer("right"))
m.at(0.22, layer("right", "forearm", "hand", to="chest"))
m.at(1.46, layer("right"))
m.show(0, mouth="smile", eyes="open")
m.show(0.24, eyes="happy", mouth="l")
m.show(0.62, mouth="smile")
m.show(0.9, mouth="l")
m.show(1.24, mouth="open")
m.show(1.48, eyes="open", mouth="smile")

# What smells so good down there?
m = motion("peckish", 2.0)
m.at(0.2, look(0.2, -0.3), body(0, 2, 0, 2, -3), brows(0.6))
m.at(0.55, look(0.85, 0.9), body(4, 14, 8, 7, 8), brows(0.9), arms(10, -14))
m.at(0.8, look(0.85, 0.8), body(4, 12, 8, 7, 6))
m.at(1.05, look(0.8, 0.95), body(5, 15, 8, 8, 9), brows(1), arms(12, -18))
m.at(1.4, look(0.2, -0.2), body(0, 2, 0, -2, -3), brows(0.8), cheeks(-5))
m.at(1.78, look(0, 0), body(0, 0), arms(), brows(0), cheeks())
m.show(0, mouth="smile", eyes="open")
m.show(0.3, mouth="closed")
m.show(0.62, mouth="o")
m.show(1.0, mouth="l")
m.show(1.3, mouth="open", eyes="happy")
m.show(1.66, eyes="open", mouth="smile")
m.blink(0.24)


# Here it comes flying: he opens wide, catches it, chews and swallows
def caught(name, likes):
    m = motion(name, 3.6)
    m.at(0.1, look(0.6, -0.5), body(-2, 6, -4, 5, -8), brows(1 if likes else 0.2, 0 if likes else 0.8), lag=0)
    m.at(0.28, look(0.5, -0.6), body(-3, 8, -5, 7, -10), arms(14, -16), lag=0)
    m.at(0.46, look(0.1, 0.3), body(2, 14, 3, -5, 6), cheeks(-4, 1.4), arms(4, -8), ease="out", lag=0)
    for i in range(11):
        t, odd = 0.66 + 0.16 * i, i % 2
        doubts = not likes and i < 7
        m.at(
            t,
            look(0.12 if odd else -0.12, 0.1 * odd),
            body(0, 4 + 4 * odd, 0, 3 if odd else -3),
            cheeks(-3 * odd, 1.2 if odd else 1.4),
            {"mouth": dict(x=5 if odd else -5)},
            brows(0.1, 0.9) if doubts else brows(0.9 if not likes and i < 9 else 0.4),
            lag=0,
        )
    m.at(2.5, look(0, 0.4), body(0, 10, 0, 0, 6), cheeks(), {"mouth": dict(x=0)}, lag=0)
    m.at(2.72, look(0, -0.3), body(0, -2, 0, 0, -5), brows(1), arms(8, -10))
    m.at(3.3, look(), body(), brows(), arms())
    m.show(0, mouth="open", eyes="open" if likes else "half")
    m.show(0.08, mouth="wide")
    m.show(0.46, mouth="closed")
    m.show(0.6, eyes="happy" if likes else "closed")
    if not likes:
        m.show(0.8, mouth="sad", eyes="half")
        m.show(1.74, mouth="o", eyes="open")
        m.show(2.0, mouth="closed", eyes="happy")
    m.show(2.66, mouth="open")
    m.show(3.0, mouth="smile")
    m.show(3.2, eyes="open")


caught("catch", likes=True)
# That he didn't want; but it isn't bad at all
caught("catch-greens", likes=False)

# Greens? He leans away from them
m = motion("doubt", 1.33)
m.at(0.16, look(0.4, 0.2), body(1, 4, 2, 3, 2), brows(0.8))
m.at(0.42, look(0.8, 0.3), body(-5, 8, -10, -8), brows(-0.1, 1), arm("right", 26, 50, 20), ears(16), until=0.95)
m.at(1.25, look(0.3, 0), body(-1, 3, -2, -1), brows(0.1, 0.5), arms(), ears(0))
m.show(0, mouth="smile", eyes="open")
m.show(0.2, mouth="closed")
m.show(0.4, mouth="sad", eyes="half", hand_right="open")
m.show(1.1, hand_right="rest")
m.blink(0.3)


# ---- the whistle

# The whistle: once short, once long
m = motion("blow", 2.5)
m.at(0, layer("right"), {"held-right": dict(shape="none", z=54)})
m.at(0.08, layer("right", "forearm", "hand", to="front"), {"held-right": dict(shape="whistle", z=91.5)})
m.at(2.1, layer("right"), {"held-right": dict(z=54)})
m.at(2.26, {"held-right": dict(shape="none")})


def whistle_at(x=372, y=392):
    return hold(x, y, -30)


m.at(0.2, look(0.1, 0.2), body(0, 8), hold(400, 480, -12), lag=0)
m.at(
    0.38, whistle_at(), look(0.1, -0.5), body(-2, 0, -3, -4, -5), brows(0.8), cheeks(-3, 1), mane(0, 1), lag=0
)
m.at(
    0.48,
    whistle_at(370, 396),
    look(0.1, -0.1),
    body(2, 8, 2, 3, 4),
    cheeks(-4, 1.5),
    mane(-1, 1.05),
    brows(0.2),
    ease="out",
    lag=0,
)
m.at(0.8, whistle_at(370, 395), look(0.1, -0.15), body(2, 7, 2, 3, 3), cheeks(-4, 1.4), mane(-1, 1.04), lag=0)
m.at(
    0.96, whistle_at(), look(0.1, -0.5), body(-2, 0, -3, -4, -5), brows(0.9), cheeks(-3, 1), mane(0, 1), lag=0
)
m.at(
    1.08,
    whistle_at(370, 396),
    look(0.1, -0.1),
    body(3, 10, 3, 4, 5),
    cheeks(-4, 1.55),
    mane(-2, 1.06),
    brows(0.1),
    ease="out",
    lag=0,
)
for i in range(5):
    m.at(
        1.2 + 0.12 * i,
        whistle_at(370 + 2 * (i % 2), 396),
        body(2.5 + i % 2, 9 + 2 * (i % 2), 3, 4),
        cheeks(-4, 1.5 - 0.06 * (i % 2)),
        mane(-2, 1.05 + 0.01 * (i % 2)),
        lag=0,
    )
m.at(1.96, hold(402, 474, -12), look(0, -0.1), body(0, 3), cheeks(-4, 1), mane(0, 1), brows(0.6), lag=0)
m.at(2.24, arm("right", 0, -6), look(0, 0.05), body(0, 4), cheeks(), brows(0.1))
m.at(2.4, arms(), body(0, 0))
m.key("held-right", 0, s=0)
m.key("held-right", 0.1, s=0)
m.key("held-right", 0.24, "out", s=1)
m.key("held-right", 2.08, s=1)
m.key("held-right", 2.24, s=0)
m.key("held-right", 2.5, s=0)
m.show(0, mouth="smile", eyes="open", hands="rest", hand_right="fist")
m.show(0.34, mouth="o")
m.show(0.44, mouth="u", eyes="closed")
m.show(0.88, eyes="open", mouth="o")
m.show(1.06, mouth="u", eyes="closed")
m.show(1.78, mouth="smile", eyes="happy")
m.show(2.1, eyes="open")
m.show(2.26, hand_right="rest")
m.event("whistle", 0.44, 1.06)


# ---- between two boards: the propeller cap


def cap_spinning():
    return {"cap": dict(shape="cap"), "propeller": dict(shape="spinning")}


HOVER = plus(
    {
        "all": dict(y=-96),
        "tuft": dict(s=0.34),
        "cap": dict(s=1),
        "propeller": dict(s=1),
        "shadow": dict(s=0.62),
    },
    arms(44, 20, 14),
    feet((-4, 10, 22), (4, 10, -22)),
    look(0, -0.2),
    brows(0.9),
    mane(-4),
    ears(6),
    tail(14, 10, 6),
)

# On with the propeller cap, and up
m = motion("cap-on", 0.55, end=HOVER, loose=0.5)
m.at(0, {"cap": dict(shape="cap"), "propeller": dict(shape="still")}, USUAL)
m.at(0.06, raised())
m.at(0.4, USUAL)
m.key("cap", 0, "in", s=0.2, y=-90)
m.key("cap", 0.2, y=4, s=1)
m.key("cap", 0.26, y=0)
m.key("propeller", 0, s=0.2)
m.key("propeller", 0.2, s=1)
m.key("tuft", 0.1, s=1)
m.key("tuft", 0.2, s=0.34)
m.at(0.22, arms(92, 52, 14, y=-10), look(0, -0.5), body(0, 8), brows(0.8), ease="inout", lag=0)
m.at(0.32, body(0, 26, 0, 0, 8), arms(74, 40), look(0, 0.2), lag=0)
m.key("all", 0.34, "out", y=0, sy=1, sx=1)
m.key("all", 0.42, sy=1.05, sx=0.97)
m.key("@left", 0.34, x=0, y=0, r=0)
m.key("@right", 0.34, x=0, y=0, r=0)
m.key("shadow", 0.34, s=1)
m.show(0, mouth="smile", eyes="open", hands="rest")
m.show(0.1, hands="open")
m.show(0.28, propeller="spinning")
m.show(0.34, mouth="wide")

# High over the ground, paddling with his feet
m = motion("cap-fly", 2.2, start=HOVER, end=HOVER, loose=0.5)
m.at(0, cap_spinning(), {"hand-left": dict(shape="open"), "hand-right": dict(shape="open")})
for i in range(1, 11):
    t = 0.2 * i
    s = 1 if i % 2 else -1
    h = math.sin(math.pi * i / 5.5)
    m.at(
        t,
        feet((-6, 10 - 12 * s, 22 + 6 * s), (6, 10 + 12 * s, -22 + 6 * s)),
        {"body": dict(r=3 * s * 0.6), "head": dict(r=-3 * s * 0.6)},
        arms(44 + 10 * s, 20 - 6 * s, 14),
        lag=0,
    )
for t, y, x in ((0.5, -150, 14), (1.1, -118, -14), (1.65, -156, 10)):
    m.key("all", t, y=y, x=x, r=x * 0.3)
m.key("all", 0, x=0, r=0)
m.key("all", 2.2, x=0, r=0)
for t, d in ((0.6, -0.6), (1.15, 0.6), (1.75, -0.4)):
    m.at(t, look(d, -0.1))
m.show(0, mouth="wide", eyes="open")
m.show(0.6, eyes="happy")
m.show(1.3, eyes="open", mouth="o")
m.show(1.6, eyes="happy", mouth="wide")
m.show(2.05, eyes="open")

# Down again, and off with the cap
m = motion("cap-off", 1.0, start=HOVER, loose=0.5)
m.at(0, cap_spinning(), {"hand-left": dict(shape="open"), "hand-right": dict(shape="open")})
m.key("all", 0, "in", y=-96, sy=1, sx=1)
m.key("all", 0.26, y=0, sy=1.03, sx=0.98)
m.key("all", 0.36, sy=0.94, sx=1.04)
m.key("all", 0.5, sy=1, sx=1)
m.at(0.25, feet(), shade(1), lag=0)
m.at(0.36, body(0, 32, 0, 0, 8), arms(58, 20), look(0, 0.3), lag=0)
m.at(
    0.54,
    body(0, 2),
    reach("right", 384, 232, hand=-20),
    arm("left", 20, 0),
    look(0.1, -0.4),
    brows(0.5),
    lag=0,
)
m.key("cap", 0.56, s=1, x=0, y=0, r=0)
m.key("cap", 0.74, "in", x=90, y=-60, r=40, s=1)
m.key("cap", 0.88, s=0)
m.key("propeller", 0.56, s=1)
m.key("propeller", 0.74, s=1)
m.key("propeller", 0.88, s=0)
m.key("tuft", 0.54, s=0.34)
m.key("tuft", 0.66, s=1.12)
m.key("tuft", 0.78, s=1)
m.at(0.74, arm("right", 96, 10, 10, y=-10), brows(0.4), lag=0)
m.at(0.94, arms(0, -2), body(0, 0), look(0, 0), brows(), mane(0), ears(0), tail(), lag=0)
m.show(0, mouth="wide", eyes="open")
m.show(0.3, eyes="closed")
m.show(0.42, eyes="open", mouth="open", propeller="still")
m.show(0.5, hands="rest")
m.show(0.8, mouth="smile")
m.show(0.89, cap="none", propeller="none")
m.event("land", 0.26)
m.at(0.5, raised("right"))
m.at(0.84, layer("right"))


# ---- the skateboard, ridden to the right
RIDE = plus(
    feet((-72, -26, 0), (72, -26, 0)),
    {"hips": dict(y=8), "body": dict(r=4), "head": dict(r=-3)},
    arm("left", 62, 10, 10),
    arm("right", 46, 24, 10),
    look(0.7, -0.05),
    brows(0.6),
    mane(0),
    tail(-16, 8, 10),
    {"skateboard": dict(x=0, y=0, r=0, s=1), "tuft": dict(r=-16), "shadow": dict(s=1.12)},
)

# It rolls in, he hops on
m = motion("board-on", 0.4, end=RIDE, loose=0.5)
m.at(0, {"skateboard": dict(shape="board")})
m.key("skateboard", 0, "out", x=-420)
m.key("skateboard", 0.22, x=0)
m.at(0.1, body(0, 20, 0, 0, 5), arms(10, -16), look(-0.6, 0.5), lag=0)
m.key("all", 0.13, "out", y=0)
m.key("all", 0.24, "in", y=-44)
m.key("all", 0.34, y=0)
m.key("@left", 0.13, x=0, y=0)
m.key("@right", 0.13, x=0, y=0)
m.key("shadow", 0.13, s=1)
m.show(0, mouth="smile")
m.show(0.12, mouth="open", hands="open")
m.event("land", 0.34)

# Wind in the mane
m = motion("board-ride", 0.9, loop=True, start=RIDE, loose=0.5)
m.at(0, {"skateboard": dict(shape="board")})
for t, q in ((0.225, 1), (0.45, 0), (0.675, -1)):
    m.at(
        t,
        {
            "hips": dict(y=8 + 9 * abs(q)),
            "body": dict(r=4 + 4 * q),
            "head": dict(r=-3 - 4 * q),
            "skateboard": dict(r=1.5 * q),
        },
        arm("left", 62 + 14 * q, 10, 10),
        arm("right", 46 - 14 * q, 24, 10),
        look(0.7 - 0.2 * abs(q), -0.05),
        lag=0,
    )
m.show(0, mouth="wide", eyes="happy", hands="open")
m.show(0.5, eyes="open")

# He hops off, it rolls on
m = motion("board-off", 1.0, start=RIDE, loose=0.5)
m.at(0, {"skateboard": dict(shape="board")})
m.key("all", 0.1, "out", y=0)
m.key("all", 0.26, "in", y=-60)
m.key("all", 0.42, y=0, sy=1, sx=1)
m.key("all", 0.5, sy=0.95, sx=1.03)
m.key("all", 0.64, sy=1, sx=1)
m.at(0.08, {"hips": dict(y=26)}, lag=0)
m.at(0.26, arms(80, 20), look(0.3, 0.2), {"hips": dict(y=0), "body": dict(r=0), "head": dict(r=0)}, lag=0)
m.at(0.41, feet(), lag=0)
m.at(0.5, body(0, 28, 0, 0, 6), arms(40, 10), look(0.5, 0.2), lag=0)
m.at(0.72, body(0, 0), arms(8, -4), look(0.6, 0), tail(), brows(0.8), lag=0)
m.at(0.92, look(0, 0), arms(), brows())
m.key("skateboard", 0.2, "in", x=0, s=1)
m.key("skateboard", 0.8, x=620, s=1)
m.key("skateboard", 0.81, s=0)
m.key("skateboard", 1.0, x=620, s=0)
m.key("tuft", 0.6, r=0)
m.key("shadow", 0.4, s=1)
m.show(0, mouth="wide", eyes="open", hands="open")
m.show(0.5, mouth="smile", hands="rest")
m.blink(0.74)
m.event("land", 0.42)


# ---- running stops

# He brakes and turns to the front
m = motion("skid", 0.9, loose=0.7)
turn_aside(m, -12, until=0.34)
m.at(
    0,
    {
        "hips": dict(y=14),
        "arm-left": dict(r=40, x=34),
        "forearm-left": dict(r=-40),
        "arm-right": dict(r=-40, x=-34),
        "forearm-right": dict(r=-30),
    },
    feet((86, 0, -14), (30, 0, -10)),
    lag=0,
)
m.at(
    0.3,
    {"hips": dict(y=24), "arm-left": dict(r=66, x=34), "arm-right": dict(r=-66, x=-34)},
    feet((74, 0, -10), (20, 0, -6)),
    lag=0,
)
m.at(
    0.46,
    {
        "hips": dict(y=0),
        "arm-left": dict(r=30, x=0),
        "forearm-left": dict(r=-10),
        "arm-right": dict(r=-30, x=0),
        "forearm-right": dict(r=10),
    },
    feet(),
    lag=0,
)
m.at(0.6, body(0, 18, 0, 0, 5), arms(24, 0), lag=0)
m.at(0.78, body(0, 0), arms(-2, -4), brows(0.4), lag=0)
m.key("@left", 0, "linear", bend=-1)
m.key("@right", 0, "linear", bend=-1)
m.key("@left", 0.45, "hold", bend=-1)
m.key("@right", 0.45, "hold", bend=-1)
m.key("@left", 0.46, bend=1)
m.key("@right", 0.46, bend=-1)
m.show(0, mouth="o", eyes="open", hand_left="open")
m.show(0.5, mouth="open", hand_left="rest")
m.show(0.75, mouth="smile")
m.blink(0.5)
m.event("skid", 0)


# ---- songs on the way

# Marching on the spot, arms swinging high
m = motion("strut", 0.8, loop=True)
for i, t in enumerate((0, 0.4, 0.8)):
    s = 1 if i % 2 == 0 else -1
    up, dn = ("right", "left") if s > 0 else ("left", "right")
    m.at(
        t,
        body(-4 * s, 3, 9 * s, 7 * s, -2),
        look(0.3 * s, -0.3),
        arm(up, 60, 44, 10, y=-6),
        arm(dn, 10, -56, -16),
        brows(0.7),
        tail(-8 * s, -12 * s, -14 * s),
        lag=0,
    )
    if i < 2:
        m.at(t + 0.2, {"hips": dict(y=18), "head": dict(y=6)}, look(0, 0.2), lag=0)
    k, o = ("@left", "@right") if s > 0 else ("@right", "@left")
    m.key(k, t, x=6 * s, y=-40, r=26 * s)
    m.key(o, t, x=0, y=0, r=0)
    if i < 2:
        m.key(k, t + 0.2, x=0, y=0, r=0)
m.at(0, raised())
m.show(0, mouth="open", eyes="happy", hands="fist")
m.show(0.2, mouth="ee")
m.show(0.4, mouth="o")
m.show(0.6, mouth="open")
m.event("step", 0.2, 0.6)

# Round and round go the paws
m = motion("wheels", 1.0, loop=True)
for i in range(9):
    a = math.radians(90 * i)
    t = 1.0 * i / 8
    s = math.sin(math.radians(45 * i))
    m.at(
        t,
        reach("left", 284 + 34 * math.cos(a), 496 + 30 * math.sin(a), hand=58),
        reach("right", 316 - 34 * math.cos(a), 496 - 30 * math.sin(a), hand=-58),
        body(3 * s, 6 + 6 * (i % 2), 5 * s, 5 * s, 2 * (i % 2)),
        look(0.3 * s, -0.2),
        brows(0.7),
        cheeks(-4),
        lag=0,
    )
m.at(0, layer("left", "forearm", "hand", to="chest"), layer("right", "forearm", "hand", to="chest"))
for i in range(4):
    f, b = ("left", "right") if i % 2 else ("right", "left")
    m.key("forearm-" + f, 0.25 * i, z=60.5)
    m.key("hand-" + f, 0.25 * i, z=61.5)
    m.key("forearm-" + b, 0.25 * i, z=60)
    m.key("hand-" + b, 0.25 * i, z=61)
m.show(0, mouth="open", eyes="open", hands="fist")
m.show(0.25, mouth="u")
m.show(0.5, mouth="ee", eyes="happy")
m.show(0.75, mouth="o")
m.show(0.9, eyes="open")


# ---- off the screen and back

# He gets ready, and off: in the air from 0.5 to 1.0 s
m = motion("leap", 1.4)
m.at(0.16, look(-0.5, 0), body(-3, 2, -4, -4), arm("left", 40, 30, 10), brows(0.8))
m.at(0.4, look(-0.3, 0.3), body(-5, 38, -6, -4, 10), arms(-14, -46), brows(-0.2), mane(3), ears(8), lag=0)
m.key("all", 0.48, "out", y=0, sy=1, sx=1, r=0)
m.key("all", 0.58, sy=1.08, sx=0.95)
m.key("all", 0.75, "in", y=-150, sy=1, sx=1, r=-5)
m.key("all", 1.0, y=0, sy=1.04, sx=0.98, r=0)
m.key("all", 1.1, sy=0.93, sx=1.05)
m.key("all", 1.26, sy=1, sx=1)
m.at(
    0.74,
    arms(92, 30, 12, x=-4, y=-18),
    look(-0.4, -0.4),
    brows(1),
    feet((-26, 2, 30), (22, -10, -34)),
    shade(0.6),
    mane(-4),
    ears(-14),
    {"body": dict(r=0)},
)
m.at(0.99, feet(), shade(1), arms(84, 24))
m.key("@left", 0.48, x=0, y=0, r=0)
m.key("@right", 0.48, x=0, y=0, r=0)
m.key("shadow", 0.48, s=1)
m.at(1.1, body(0, 36, 0, 0, 9), arms(34, 4), look(0, 0.3))
m.at(1.28, body(0, 0, 0, 0, -2), arms(-2, -4), look(0, -0.1), mane(0), ears(0), brows())
m.show(0, mouth="smile", eyes="open", hands="rest")
m.show(0.14, mouth="open", hand_left="open")
m.show(0.34, hands="rest", mouth="closed")
m.show(0.5, mouth="wide", hands="open")
m.show(1.08, mouth="open", eyes="closed")
m.show(1.18, eyes="open", hands="rest")
m.show(1.3, mouth="smile")
m.event("jump", 0.48)
m.event("land", 1.0)


# ---- Pemmi beside the board, turned to the left
PEEK = plus(look(-0.8, -0.15), body(-3, 2, -5, -4), brows(0.6), reach("left", 236, 508, hand=34))
PEEKZ = layer("left", "forearm", "hand", to="chest")

# Hello! what is here?
m = motion("peek-in", 1.0, end=PEEK)
m.at(0.2, look(0, 0.3), body(0, 18, 0, 0, 6), ears(8))
m.at(0.42, look(-0.9, -0.5), body(-5, 0, -8, -6, -4), arm("left", 60, 60, 10), brows(1), ears(-10))
m.at(0.62, arm("left", 64, 44, 0), look(-0.8, -0.3), body(-4, 4, -7, -3))
m.at(0, layer("left"))
m.at(0.28, raised("left"))
m.at(0.72, PEEKZ)
m.show(0, mouth="smile", eyes="open")
m.show(0.3, mouth="open", hand_left="open")
m.show(0.74, mouth="smile", hand_left="rest")
m.blink(0.14)

# Watching
m = motion("peek", 1.5, loop=True, start=PEEK)
m.at(0, PEEKZ)
m.at(0.4, look(-0.85, 0.1), {"body": dict(r=-2), "head": dict(r=-6, y=2), "hips": dict(x=-3)})
m.at(0.95, look(-0.7, -0.3), {"body": dict(r=-4), "head": dict(r=-1, y=-2), "hips": dict(x=-7)})
m.at(0.5, ears(0))
m.at(0.62, {"ear-right": dict(r=14)})
m.at(0.78, ears(0))
m.show(0, mouth="smile")
m.blink(1.1)

# She looks at the child and giggles
m = motion("peek-round", 1.7, start=PEEK, end=PEEK)
m.at(0, PEEKZ)
m.at(0.35, look(0.1, 0), body(-1, 4, -3, 4), brows(0.9))
m.at(0.6, look(0.1, 0.3), body(-1, 10, -3, 6, 5), reach("left", 226, 406, hand=30), cheeks(-5), lag=0)
for i in range(3):
    m.at(
        0.74 + 0.16 * i,
        look(0.1, -0.1 if i % 2 else 0.2),
        body(-1, 4 if i % 2 else 10, -3, 5 + i),
        reach("left", 226, 404, hand=30),
        lag=0,
    )
m.at(0.5, layer("left", "forearm", "hand", to="front"))
m.at(1.24, PEEKZ)
m.at(1.24, cheeks(), reach("left", 222, 450, hand=30), lag=0)
m.at(1.44, look(-0.6, -0.1), reach("left", 236, 508, hand=34), lag=0)
m.show(0, mouth="smile", eyes="open")
m.show(0.5, eyes="happy", mouth="open")
m.show(1.2, eyes="open", mouth="smile")
m.blink(0.2)

# Ha ha, goodbye!
m = motion("peek-out", 1.6, start=PEEK)
m.at(0, PEEKZ)
m.at(0.18, look(0, -0.7), body(2, 0, 0, 4, -6), arms(14, 10), brows(1), cheeks(-5), ears(-8), lag=0)
for i in range(4):
    m.at(
        0.3 + 0.15 * i,
        look(0.1, -0.2 if i % 2 else -0.6),
        body(1, 12 if i % 2 == 0 else 2, 0, (4, -4)[i % 2], 6 if i % 2 == 0 else -5),
        arms(14, 10),
        lag=0,
    )
m.at(0.98, arm("right", 74, 70, 10, y=-8), look(0.3, -0.2), body(-2, 3, -3, -5), lag=0)
m.at(1.12, arm("right", 76, 40, -10, y=-8), lag=0)
m.at(1.26, arm("right", 74, 68, 10, y=-8), lag=0)
m.at(1.5, arms(), look(0, 0), body(0, 0), brows(), cheeks(), ears(0))
m.at(0.16, USUAL)
m.at(0.9, raised("right"))
m.at(1.4, layer("right"))
m.show(0, mouth="smile", eyes="open")
m.show(0.16, mouth="wide", eyes="happy")
m.show(0.86, mouth="open", hand_right="open")
m.show(1.36, hand_right="rest", mouth="smile", eyes="open")

# One great leap from below the screen, over everything and away to the right
m = motion("fly-over", 1.6, loose=0.6)
m.at(0.18, body(4, 40, 6, 4, 10), arms(-14, -40), look(0.5, 0.3), ears(10), lag=0)
m.key("all", 0, "linear", x=-400)
m.key("all", 1.5, x=2400)
m.key("all", 0, "out", y=1300, r=0, sy=1.08, sx=0.95)
m.key("all", 0.8, "in", y=-330, r=6, sy=1, sx=1)
m.key("all", 1.5, y=60, r=24)
m.key("all", 0, s=1)
m.key("all", 1.51, s=1)
m.key("all", 1.52, s=0)
m.key("all", 1.6, x=2400, y=60, r=24, s=0)
m.key("shadow", 0, s=0)
m.key("shadow", 1.6, s=0)
m.key("@left", 0.22, x=0, y=0, r=0)
m.key("@right", 0.22, x=0, y=0, r=0)
m.at(
    0.5,
    arm("right", 86, 20, 10, y=-16),
    arm("left", 70, 40, 10, y=-10),
    look(0.6, -0.4),
    brows(1),
    feet((-40, -6, 50), (-16, 6, 46)),
    ears(22),
    {"body": dict(r=8), "head": dict(r=-4)},
)
m.at(1.4, arm("right", 92, 14, 10, y=-16), feet((-44, -2, 50), (-20, 10, 46)))
m.show(0, mouth="smile", hands="rest")
m.show(0.22, mouth="wide", hands="open")
m.show(0.5, eyes="happy")
m.event("jump", 0.2)

# Drops in with a sign, holds it up and shakes it
m = motion("with-sign", 2.4)


def sign_held(y=0):
    return plus(reach("left", 176, 572 + y, hand=20), reach("right", 424, 572 + y, hand=-20))


m.at(
    0,
    {"sign": dict(shape="star")},
    layer("left", "hand", to="chest"),
    layer("right", "hand", to="chest"),
    sign_held(),
    ears(-26),
    look(0, 0.3),
    brows(1),
)
m.key("all", 0, "in", y=-620, sy=1.05, sx=0.97)
m.key("all", 0.34, y=0, sy=1.05, sx=0.97)
m.key("all", 0.44, sy=0.9, sx=1.07)
m.key("all", 0.62, sy=1.03, sx=0.98)
m.key("all", 0.76, sy=1, sx=1)
m.key("shadow", 0, s=0.4)
m.key("shadow", 0.34, s=1)
m.at(0.45, {"hips": dict(y=36), "head": dict(y=10)}, look(0, 0.6), ears(20), sign_held(6), lag=0)
m.at(0.66, {"hips": dict(y=0), "head": dict(y=-5)}, look(0, -0.3), ears(-6), lag=0)
for i, t in enumerate((0.9, 1.1, 1.3, 1.5, 1.7, 1.9)):
    s = 1 if i % 2 == 0 else -1
    m.at(
        t,
        {
            "sign": dict(y=-50, r=5 * s),
            "body": dict(r=2 * s),
            "head": dict(r=5 * s),
            "hips": dict(y=5 + 4 * (i % 2)),
        },
        sign_held(-50),
        look(0.1 * s, -0.3),
        cheeks(-5),
        lag=0,
    )
m.at(
    2.2,
    {"sign": dict(y=0, r=0), "body": dict(r=0), "head": dict(r=0), "hips": dict(y=0)},
    sign_held(),
    look(0, 0),
    brows(0.3),
    cheeks(),
    ears(0),
    lag=0,
)
m.end = sign_held()
m.show(0, mouth="wide", eyes="open", hands="fist")
m.show(0.38, eyes="closed")
m.show(0.56, eyes="happy")
m.show(2.1, eyes="open", mouth="smile")
m.event("land", 0.34)
