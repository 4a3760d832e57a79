"""Motions in the making: poses at moments, feet that stay where they are put, and loose parts that follow by
their own weight. Everything ends as plain keys; assets/characters/rig.md tells how those are read.
"""

import math

from figure import EASES, JOINTS, NEUTRAL, ZORBI, half_turn, stand

STEPS = ("shape", "z")  # values that jump

# Loose parts: swings a second, damping, length of the pendulum, gain, most degrees.
LOOSE = {
    "ear": (4.2, 0.28, 70, 1, 22),
    "ear-tip": (3.2, 0.25, 70, 1, 30),
    "mane": (3.6, 0.32, 190, 1, 9),
    "tuft": (3.4, 0.25, 110, 1, 20),
    "ruff": (3.8, 0.35, 120, 0.8, 10),
    "tail": (1.9, 0.38, 150, 0.7, 30),
    "tail-mid": (2.1, 0.35, 120, 0.7, 30),
    "tail-tip": (2.4, 0.35, 110, 0.8, 34),
}
# From the joint of a loose part to where its weight lies.
WEIGHTS = {
    "ear-left": (-16, -46),
    "ear-right": (16, -46),
    "ear-tip-left": (0, -60),
    "ear-tip-right": (0, -60),
    "mane-left": (-150, 0),
    "mane-right": (150, 0),
    "tuft": (-30, -90),
    "ruff": (4, 80),
    "tail": (114, 54),
    "tail-mid": (75, -82),
    "tail-tip": (46, -110),
}
PARENTS = dict(ZORBI.parents)
PLACES = dict(JOINTS)
for _side in ("left", "right"):  # Zorbi has no second half of the ear, Pemmi has
    PLACES["ear-tip-" + _side] = (JOINTS["ear-" + _side][0], JOINTS["ear-" + _side][1] - 70)
    PARENTS["ear-tip-" + _side] = "ear-" + _side
# Limbs arrive a little later than the body, one piece after the other.
LAGS = {"head": 0.02, "forearm": 0.04, "hand": 0.08, "belly": 0.03}


def of_part(table, part, default=None):
    """what the table says of "arm-left", or else of "arm" """
    return table.get(part, table.get(part.removesuffix("-left").removesuffix("-right"), default))


def plus(*poses):
    """poses laid over one another: turns and shifts add up, scales multiply"""
    whole = {}
    for pose in poses:
        for part, values in pose.items():
            known = whole.setdefault(part, {})
            for name, value in values.items():
                if name not in known or name in STEPS:
                    known[name] = value
                else:
                    known[name] = known[name] * value if name[0] == "s" else known[name] + value
    return whole


def value_at(name, keys, time):
    index = 0
    while index + 1 < len(keys) and keys[index + 1][0] <= time:
        index += 1
    start, value, ease = keys[index]
    if name in STEPS or index + 1 == len(keys) or time < start:
        return value
    end, goal, _ = keys[index + 1]
    return value + (goal - value) * EASES[ease]((time - start) / (end - start))


class Motion:
    """`start` and `end` are the poses that it comes from and leads to; what they leave out is neutral.
    `attributes` (next, blend, hold, speed, prop) go into the file as they are."""

    def __init__(self, name, length, loop=False, start=None, end=None, loose=1, **attributes):
        self.name, self.length, self.loop, self.gain = name, length, loop, loose
        self.start = start or {}
        self.end = end if end is not None else self.start if loop else {}
        self.attributes = attributes
        self.tracks, self.events = {}, []

    # ---- drawing

    def key(self, part, time, ease="inout", **values):
        for name, value in values.items():
            track = self.tracks.setdefault(part, {}).setdefault(name, [])
            track[:] = [k for k in track if abs(k[0] - time) > 1e-6]
            track.append((round(time, 4), value, ease))
            track.sort(key=lambda k: k[0])

    def at(self, time, *poses, ease="inout", until=None, lag=1):
        """a pose at a moment, kept `until` another; lag 0: all parts arrive at once"""
        for part, values in plus(*poses).items():
            late = of_part(LAGS, part, 0) * lag if 0 < time < self.length else 0
            moving = {name: value for name, value in values.items() if name not in STEPS}
            if moving:
                last = self.length - 0.001 if time < self.length else self.length
                self.key(part, min(time + late, last), ease, **moving)
                if until:
                    self.key(part, min(until + late, self.length), ease, **moving)
            self.key(part, time, **{name: value for name, value in values.items() if name in STEPS})
        return self

    def show(self, time, eyes=None, mouth=None, hands=None, **parts):
        """shapes; of eyes and hands one for both, or a pair"""
        for both, shapes in (("eye", eyes), ("hand", hands)):
            for index, side in enumerate(("left", "right")):
                if shapes:
                    self.key(
                        f"{both}-{side}", time, shape=shapes if isinstance(shapes, str) else shapes[index]
                    )
        if mouth:
            self.key("mouth", time, shape=mouth)
        for part, shape in parts.items():
            self.key(part.replace("_", "-"), time, shape=shape)
        return self

    def blink(self, *times):
        for time in times:
            for after, eyes in ((0, "half"), (0.04, "closed"), (0.12, "half"), (0.16, "open")):
                self.show(time + after, eyes=eyes)
        return self

    def event(self, name, *times):
        self.events += [(time, name) for time in times]
        return self

    # ---- turning it into plain keys

    def value(self, part, name, time, default=None):
        track = self.tracks.get(part, {}).get(name)
        return value_at(name, track, time) if track else NEUTRAL.get(name, 0) if default is None else default

    def close(self):
        """every value starts where the motion comes from and ends where it leads"""
        for pose, time in ((self.start, 0), (self.end, self.length)):
            for part, values in pose.items():
                for name, value in values.items():
                    there = any(abs(k[0] - time) < 1e-6 for k in self.tracks.get(part, {}).get(name, []))
                    if not there and not (name in STEPS and time):
                        self.key(part, time, **{name: value})
        for part, tracks in self.tracks.items():
            for name, track in tracks.items():
                self.close_track(part, name, track)

    def close_track(self, part, name, track):
        first = self.start.get(part, {}).get(name)
        if name in STEPS:
            group = ZORBI.parts.get(part)
            if track[0][0] > 0 and group is not None:
                usual = float(group.get("data-z")) if name == "z" else group[0].get("data-shape")
                track.insert(0, (0, usual if first is None else first, "inout"))
            return
        neutral = NEUTRAL.get(name, 0)
        if track[0][0] > 1e-6:
            self.key(part, 0, **{name: neutral if first is None else first})
        if track[-1][0] < self.length - 1e-6:
            last = track[0][1] if self.loop else self.end.get(part, {}).get(name, neutral)
            self.key(part, self.length, **{name: last})

    def bake(self, rate=60):
        self.close()
        count = max(2, round(self.length * rate))
        times = [self.length * i / count for i in range(count + 1)]
        feet = any(part.startswith("@") for part in self.tracks)
        if feet or any(name in self.tracks.get("hips", {}) for name in "xy"):
            for side in ("left", "right"):
                self.bake_leg(side, times)
        for part in WEIGHTS:
            self.bake_loose(part, times)
        return self

    def bake_leg(self, side, times):
        """from where the hips and the feet ("@left", "@right") are"""
        foot, leg = "@" + side, "leg-" + side
        turns = {"leg": [], "shin": [], "foot": []}
        for time in times:
            bend = self.value(foot, "bend", time, 1 if side == "left" else -1)
            hip = [self.value("hips", axis, time) + self.value(leg, axis, time) for axis in "xy"]
            ankle = [self.value(foot, axis, time) for axis in "xy"]
            for part, turn in stand(side, hip, ankle, self.value(foot, "r", time), bend).items():
                before = turns[part][-1] if turns[part] else turn
                turns[part].append(before + half_turn(turn - before))
        for part, values in turns.items():
            self.put(f"{part}-{side}", times, values, 1 if part == "foot" else 0.7)
        self.tracks.pop(foot, None)

    def put(self, part, times, turns, tolerance):
        if max(abs(turn) for turn in turns) < tolerance:
            self.tracks.get(part, {}).pop("r", None)
        else:
            self.tracks.setdefault(part, {})["r"] = fitted(times, turns, tolerance)

    def bake_loose(self, part, times):
        goals = [math.radians(self.value(part, "r", time)) for time in times]
        turns = Pendulum(self, part, times).swing(goals)
        limit = math.radians(of_part(LOOSE, part)[4])
        turns = [math.degrees(g + limit * math.tanh((t - g) / limit)) for g, t in zip(goals, turns)]
        if not self.loop:  # it comes to rest where the next motion begins
            rest, last = math.degrees(goals[-1]), len(turns) - 1
            steps = min(round(0.25 / (times[1] - times[0])), last)
            for i in range(steps + 1):
                part_done = EASES["inout"](i / steps)
                turns[last - steps + i] += (rest - turns[last - steps + i]) * part_done
            turns[0] = math.degrees(goals[0])
        self.put(part, times, turns, 1.4 if "tip" in part else 0.9)

    # ---- the file

    def xml(self):
        extra = "".join(f' {name}="{value}"' for name, value in self.attributes.items())
        loop = "yes" if self.loop else "no"
        lines = [f' <motion id="{self.name}" length="{number(self.length)}" loop="{loop}"{extra}>']
        lines += [f'  <event t="{number(time)}" name="{name}"/>' for time, name in sorted(self.events)]
        for part, tracks in self.tracks.items():
            keys = keys_of(tracks)
            if keys:
                lines += [f'  <part id="{part}">'] + keys + ["  </part>"]
        return "\n".join(lines + [" </motion>"])


class Pendulum:
    """A loose part on a spring, carried about by its parent; its own keys are where it wants to rest."""

    def __init__(self, motion, part, times):
        self.part, self.loop, self.gain, self.step = part, motion.loop, motion.gain, times[1] - times[0]
        self.last = len(times) - 1
        chain, above = [], PARENTS[part]
        while above:
            chain.insert(0, above)
            above = PARENTS[above]
        x, y = PLACES[part]
        weight = WEIGHTS[part]
        self.way = [w / math.hypot(*weight) for w in weight]
        self.joints, self.frames, self.angles = [], [], []
        for time in times:
            a, b, c, d, tx, ty = self.carried(motion, chain, time)
            self.joints.append((a * x + c * y + tx, b * x + d * y + ty))
            self.frames.append((a, b, c, d))
        if any(motion.value(part, "sx", time) < 0 for time in times):
            self.way[0] = -self.way[0]
        for i in range(len(times)):
            angle = math.atan2(*reversed(self.pointing(i, 0)))
            before = self.angles[-1] if self.angles else angle
            self.angles.append(before + (angle - before + math.pi) % (2 * math.pi) - math.pi)

    @staticmethod
    def carried(motion, chain, time):
        matrix = (1, 0, 0, 1, 0, 0)
        for part in chain:
            turn = math.radians(motion.value(part, "r", time))
            cos, sin, scale = math.cos(turn), math.sin(turn), motion.value(part, "s", time)
            sx, sy = (scale * motion.value(part, axis, time) for axis in ("sx", "sy"))
            x, y = PLACES[part]
            moved = (x + motion.value(part, "x", time), y + motion.value(part, "y", time))
            own = multiply((cos * sx, sin * sx, -sin * sy, cos * sy, *moved), (1, 0, 0, 1, -x, -y))
            matrix = multiply(matrix, own)
        return matrix

    def near(self, values, i):
        return values[i % self.last] if self.loop else values[max(0, min(self.last, i))]

    def pointing(self, i, turn):
        """where the weight lies on the canvas, as a direction"""
        a, b, c, d = self.near(self.frames, i)
        cos, sin, (x, y) = math.cos(turn), math.sin(turn), self.way
        x, y = x * cos - y * sin, x * sin + y * cos
        x, y = a * x + c * y, b * x + d * y
        length = math.hypot(x, y) or 1
        return x / length, y / length

    def push(self, i, turn, length, gain):
        """how the parent's movement accelerates it"""

        def curvature(get, most):
            second = (get(i + 1) - 2 * get(i) + get(i - 1)) / self.step**2
            return max(-most, min(most, second))

        ax = curvature(lambda k: self.near(self.joints, k)[0], 9000)
        ay = curvature(lambda k: self.near(self.joints, k)[1], 9000)
        a, b, c, d = self.near(self.frames, i)
        turned = curvature(lambda k: self.near(self.angles, k), 400) * (1 if a * d - b * c > 0 else -1)
        x, y = self.pointing(i, turn)
        x2, y2 = self.pointing(i, turn + 0.01)
        return -(ax * (x2 - x) + ay * (y2 - y)) * 100 / length * gain - turned * 0.6 * gain

    def swing(self, goals):
        swings, damping, length, gain, _ = of_part(LOOSE, self.part)
        spring, turn, speed, turns = 2 * math.pi * swings, goals[0], 0, []
        for _ in range(6 if self.loop else 1):  # a loop needs some rounds to settle
            turns = []
            for i in range(self.last + (0 if self.loop else 1)):
                turns.append(turn)
                force = self.push(i, turn, length, gain * self.gain)
                for _ in range(4):
                    pull = -spring * spring * (turn - self.near(goals, i)) - 2 * damping * spring * speed
                    speed += (pull + force) * self.step / 4
                    turn += speed * self.step / 4
        return turns + turns[:1] if self.loop else turns


def multiply(a, b):
    return (
        a[0] * b[0] + a[2] * b[1],
        a[1] * b[0] + a[3] * b[1],
        a[0] * b[2] + a[2] * b[3],
        a[1] * b[2] + a[3] * b[3],
        a[0] * b[4] + a[2] * b[5] + a[4],
        a[1] * b[4] + a[3] * b[5] + a[5],
    )


def fitted(times, values, tolerance):
    """few keys that follow a curve: each goes as far as one easing does"""

    def ease_for(a, b):
        best = None
        for ease in ("linear", "inout", "in", "out"):
            worst = 0
            for k in range(a + 1, b):
                way = EASES[ease]((times[k] - times[a]) / (times[b] - times[a]))
                worst = max(worst, abs(values[a] + (values[b] - values[a]) * way - values[k]))
                if worst > tolerance:
                    break
            else:
                if best is None or worst < best[0]:
                    best = (worst, ease)
        return best and best[1]

    last, i, keys = len(times) - 1, 0, []
    while i < last:
        for j in range(min(last, i + 150), i, -1):
            ease = ease_for(i, j) if j > i + 1 else "linear"
            if ease:
                break
        keys.append((times[i], values[i], ease))
        i = j
    return keys + [(times[last], values[last], "inout")]


def thinned(name, track):
    """without keys that repeat their neighbours"""
    if name in STEPS:
        return [key for i, key in enumerate(track) if i == 0 or key[1] != track[i - 1][1]]

    def needed(i):
        if i in (0, len(track) - 1):
            return True
        return any(abs(track[i][1] - track[k][1]) >= 1e-6 for k in (i - 1, i + 1))

    return [key for i, key in enumerate(track) if needed(i)]


def keys_of(tracks):
    keys = {}
    for name, track in tracks.items():
        track = thinned(name, track)
        if name not in STEPS and all(abs(key[1] - NEUTRAL[name]) < 0.004 for key in track):
            continue
        for time, value, ease in track:
            keys.setdefault((round(time, 3), "inout" if name in STEPS else ease), []).append((name, value))
    # Values that jump ride on a moving key of the same time.
    for (time, ease), values in list(keys.items()):
        if ease == "inout" and all(name in STEPS for name, _ in values):
            other = next((e for e in ("linear", "out", "in") if (time, e) in keys), None)
            if other:
                keys[(time, other)] += keys.pop((time, ease))
    lines = []
    for (time, ease), values in sorted(keys.items()):
        text = "".join(f' {name}="{written(name, value)}"' for name, value in values)
        lines.append(f'   <key t="{number(time)}"{text}' + ("/>" if ease == "inout" else f' ease="{ease}"/>'))
    return lines


def written(name, value):
    return value if name == "shape" else number(value, 3 if name[0] == "s" else 1)


def number(value, digits=3):
    text = f"{value:.{digits}f}".rstrip("0").rstrip(".")
    return "0" if text in ("-0", "") else text
