"""What Zorbi's poses are made of. Poses are laid over one another: turns and shifts add up, scales multiply."""

import math

from figure import NEUTRAL, reach
from motion import Motion, plus

MOTIONS = []


def motion(*arguments, **options):
    MOTIONS.append(Motion(*arguments, **options))
    return MOTIONS[-1]


def look(dx=0, dy=0):
    """the head turns, to -1 or 1: the face travels over it, what lies far off narrows"""
    left, right = max(0, -dx), max(0, dx)
    return {
        "face": {"x": 20 * dx, "y": 12 * dy},
        "nose": {"x": 5 * dx, "y": 3 * dy},
        "mouth": {"x": 3 * dx, "y": 1.5 * dy},
        "eye-left": {"sx": 1 - 0.14 * left},
        "eye-right": {"sx": 1 - 0.14 * right},
        "cheek-left": {"x": 9 * left, "sx": 1 - 0.4 * left},
        "cheek-right": {"x": -9 * right, "sx": 1 - 0.4 * right},
        "ear-left": {"x": 10 * left - 2 * right, "y": -6 * dy},
        "ear-right": {"x": 2 * left - 10 * right, "y": -6 * dy},
        "tuft": {"x": 5 * dx, "y": 3 * dy},
        "ruff": {"x": 4 * dx},
        "mane-left": {"x": -3 * dx},
        "mane-right": {"x": -3 * dx},
    }


def brows(up=0, worry=0, left=0, right=0):
    """up: both raised; worry: inner ends up (negative: bold); left, right: one alone"""
    return {
        "brow-left": {"y": -9 * (up + left), "r": -20 * worry - 3 * (up + left)},
        "brow-right": {"y": -9 * (up + right), "r": 20 * worry + 3 * (up + right)},
    }


def arm(side, upper=0, lower=0, hand=0, **shoulder):
    """upper arm raised outward, forearm bent outward (negative: inward), paw"""
    out = 1 if side == "left" else -1
    return {
        "arm-" + side: {"r": out * upper, **shoulder},
        "forearm-" + side: {"r": out * lower},
        "hand-" + side: {"r": out * hand},
    }


def arms(upper=0, lower=0, hand=0, **shoulders):
    pose = plus(arm("left", upper, lower, hand), arm("right", upper, lower, hand))
    for name, value in shoulders.items():
        pose["arm-left"][name] = value
        pose["arm-right"][name] = -value if name == "x" else value
    return pose


def body(lean=0, sink=0, x=0, head=0, head_y=0):
    """the first 8 he sinks the trunk alone goes down, then the knees bend"""
    trunk = min(sink, 8)
    return {
        "hips": {"x": x, "y": sink - trunk},
        "body": {"r": lean, "y": trunk},
        "head": {"r": head, "y": head_y},
    }


def feet(left=(0, 0, 0), right=(0, 0, 0)):
    """x, y and turn of the soles"""
    return {"@left": dict(zip("xyr", left)), "@right": dict(zip("xyr", right))}


def tail(root=0, middle=0, tip=0):
    return {"tail": {"r": root}, "tail-mid": {"r": middle}, "tail-tip": {"r": tip}}


def ears(droop):
    return {"ear-left": {"r": -droop}, "ear-right": {"r": droop}}


def mane(droop, puffed=1):
    return {"mane-left": {"r": -droop, "s": puffed}, "mane-right": {"r": droop, "s": puffed}}


def cheeks(y=0, size=1):
    return {"cheek-left": {"y": y, "s": size}, "cheek-right": {"y": y, "s": size}}


def shade(size):
    return {"shadow": {"s": size}}


# ---- what is drawn before what

ARM_ORDER = {"arm": 50, "forearm": 51, "hand": 52}
LEG_ORDER = {"left": {"leg": 33, "shin": 34, "foot": 35}, "right": {"leg": 30, "shin": 31, "foot": 32}}


def layer(side, *parts, to=None):
    """these pieces of an arm before the face ("front") or the chest, on the lap, behind the body, or as usual"""
    shift = {"front": 40, "back": -36, "chest": 9, "lap": -8, None: 0}[to]
    return {f"{part}-{side}": {"z": ARM_ORDER[part] + shift} for part in parts or ARM_ORDER}


def raised(*sides):
    """raised paws pass before mane and ears"""
    return plus(*[layer(side, "hand", to="front") for side in sides or ("left", "right")])


USUAL = plus(layer("left"), layer("right"))
LAP = plus(*[layer(side, "forearm", "hand", to="lap") for side in ("left", "right")])

# ---- sitting on the ground, soles to the front

SIT_WIDTH = 46
SIT_LEGS = {
    f"{part}-{side}": {"z": z}
    for side in ("left", "right")
    for part, z in (("leg", 40.5), ("shin", 45), ("foot", 46))
}
SIT_FEET = {"foot-left": {"shape": "sole"}, "foot-right": {"shape": "sole"}}
STAND_LEGS = {f"{part}-{side}": {"z": z} for side, legs in LEG_ORDER.items() for part, z in legs.items()}
STAND_FEET = {"foot-left": {"shape": "front"}, "foot-right": {"shape": "front"}}
SIT = plus(
    {"hips": {"y": 82}},
    feet((-SIT_WIDTH, -4, 0), (SIT_WIDTH, -4, 0)),
    tail(-28, 38, 8),
    arms(2, -4, 6),
    SIT_LEGS,
    SIT_FEET,
    LAP,
)


def hold(x, y, hand):
    """the right paw brings something to x, y and keeps it upright"""
    pose = reach("right", x, y, hand=hand)
    pose["held-right"] = {"r": -sum(values["r"] for values in pose.values())}
    return pose


# ---- seen from the side, to the right


def end_pointing(m):
    """his right paw, which points and tells since 0.32 s, comes down at 2.2 s"""
    m.at(2.2, look(0, 0.2), body(0, 7, 0, 0), arm("right", 14, -20), arm("left", 0, -4), brows(0))
    m.at(2.42, arm("right", -3, 0), body(0, 0))
    m.show(0, mouth="smile", hands="rest")
    m.show(0.32, mouth="open", hand_right="point")
    m.show(1.42, mouth="smile")
    m.show(2.15, hand_right="rest")
    m.blink(1.3, 2.2)


def turn_aside(m, lean, dx=0.95, dy=0, until=None):
    """what is far off (the viewer's right) lies behind, in darker tones; he may turn to the front again"""
    far = {f"{part}-right": {"shape": "far", "z": z} for part, z in LEG_ORDER["right"].items()}
    far |= {f"{part}-right": {"shape": "far", "z": z - 36} for part, z in ARM_ORDER.items()}
    m.at(0, far, {"foot-left": {"shape": "side"}})
    for time in (0, until or m.length):
        m.at(time, aside(lean, dx, dy), lag=0)
    if until:
        near = {part: {"shape": "near"} for part in far}
        near |= {"hand-right": {"shape": "rest"}, "foot-right": {"shape": "front"}}
        m.at(until + 0.08, near, STAND_FEET, layer("right"))
        front = {part: {name: NEUTRAL[name] for name in values} for part, values in aside(lean).items()}
        m.at(until + 0.12, front, lag=0)


def aside(lean, dx=0.95, dy=0):
    return plus(
        look(dx, dy),
        {
            "leg-left": {"x": 27},
            "leg-right": {"x": -31},
            "belly": {"x": 26, "sx": 0.86},
            "body": {"r": lean},
            "head": {"r": -lean * 0.6},
            "tail": {"x": -52, "sx": -1},
        },
    )


def gait(m, stride, lift, roll=1, stance=0.56):
    """Steps: on the ground the feet travel back evenly, heel first, toes last, then they swing forward."""

    def below_ankle(tilt):
        tilt = math.radians(tilt)
        sole = ((64, 27), (44, 34), (-14, 34), (-31, 20))
        return max(x * math.sin(tilt) + y * math.cos(tilt) for x, y in sole) - 34

    for side, phase, middle in (("left", 0, 27), ("right", 0.5, -31)):
        for step in range(25):
            part = (step / 24 + phase) % 1
            if part < stance:
                v = part / stance
                x, up = stride * (1 - 2 * v), 0
                tilt = (
                    -16 * (1 - v / 0.18) if v < 0.18 else 0 if v < 0.62 else 34 * ((v - 0.62) / 0.38) ** 1.5
                )
            else:
                v = (part - stance) / (1 - stance)
                eased = v * v * (3 - 2 * v)
                x, up = stride * (2 * eased - 1), lift * math.sin(math.pi * v)
                tilt = 34 - 50 * eased + 18 * math.sin(math.pi * v)
            tilt *= roll
            m.key("@" + side, m.length * step / 24, "linear", x=x + middle, y=-below_ankle(tilt) - up, r=tilt)
    m.key("@left", 0, "linear", bend=-1)
    m.key("@right", 0, "linear", bend=-1)
