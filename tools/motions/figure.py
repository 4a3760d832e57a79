"""Zorbi's joints, and which way they must turn to bring a paw or a foot somewhere.

Angles are degrees from the neutral pose, clockwise. Left and right are the viewer's; y points down.
"""

import math
import os
import xml.etree.ElementTree as ET

ASSETS = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "assets", "characters")
SVG = "{http://www.w3.org/2000/svg}"

NEUTRAL = {"r": 0, "x": 0, "y": 0, "s": 1, "sx": 1, "sy": 1}
EASES = {
    "linear": lambda u: u,
    "in": lambda u: u * u,
    "out": lambda u: u * (2 - u),
    "inout": lambda u: u * u * (3 - 2 * u),
    "hold": lambda u: 0,
}


class Figure:
    def __init__(self, path):
        groups = [g for g in ET.parse(path).getroot().iter(SVG + "g") if g.get("data-pivot")]
        self.parts = {g.get("id"): g for g in groups}
        self.joints = {i: tuple(map(float, g.get("data-pivot").split())) for i, g in self.parts.items()}
        self.parents = {i: g.get("data-parent") for i, g in self.parts.items()}


ZORBI = Figure(os.path.join(ASSETS, "zorbi.svg"))
JOINTS = ZORBI.joints
# The direction of the fingers in the neutral pose.
FINGERS = {"left": 110, "right": 70}


def direction(start, end):
    return math.degrees(math.atan2(end[1] - start[1], end[0] - start[0]))


def half_turn(angle):
    """the same direction, between -180 and 180"""
    return (angle + 180) % 360 - 180


def bend_limb(root, middle, tip, target, bend, scale=1):
    """turns of the upper and the lower bone that bring `tip` to `target`; bend: the side of the elbow, 1 or -1"""
    upper, lower = math.dist(root, middle) * scale, math.dist(middle, tip) * scale
    reach = min(max(math.dist(root, target), abs(upper - lower) + 0.01), upper + lower - 0.01)
    opening = math.degrees(math.acos((upper**2 + reach**2 - lower**2) / (2 * upper * reach)))
    towards = direction(root, target)
    first = towards + bend * opening
    elbow = [root[i] + upper * f(math.radians(first)) for i, f in enumerate((math.cos, math.sin))]
    end = [root[i] + reach * f(math.radians(towards)) for i, f in enumerate((math.cos, math.sin))]
    turn = half_turn(first - direction(root, middle))
    return turn, half_turn(direction(elbow, end) - direction(middle, tip) - turn)


def reach(side, x, y, bend=None, hand=None):
    """an arm whose wrist is at x, y of the neutral canvas; hand: where the fingers point, 0 up, 90 right"""
    arm, forearm, wrist = (JOINTS[f"{part}-{side}"] for part in ("arm", "forearm", "hand"))
    bend = bend or (-1 if side == "left" else 1)
    upper, lower = bend_limb(arm, forearm, wrist, (x, y), bend)
    pose = {f"arm-{side}": {"r": upper, "x": 0, "y": 0, "s": 1}, f"forearm-{side}": {"r": lower}}
    if hand is not None:
        pose[f"hand-{side}"] = {"r": half_turn(hand - 90 - FINGERS[side] - upper - lower)}
    return pose


def stand(side, hip, foot, tilt, bend):
    """thigh, shin and foot when the hip has moved by `hip` and the ankle by `foot`"""
    thigh, knee, ankle = (JOINTS[f"{part}-{side}"] for part in ("leg", "shin", "foot"))
    target = [ankle[i] + foot[i] - hip[i] for i in range(2)]
    upper, lower = bend_limb(thigh, knee, ankle, target, bend)
    return {"leg": upper, "shin": lower, "foot": half_turn(tilt - upper - lower)}
