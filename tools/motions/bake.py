#!/usr/bin/env python3
"""Writes the motions of all characters as plain keys: python3 tools/motions/bake.py

shared.py, rounds.py and the others below hold them as they were drawn, pose by pose; poses.py says what a pose is made
of. The results lie in the project, so neither building nor playing needs this.
"""

import importlib
import os

from figure import ASSETS
from poses import MOTIONS

PACKS = os.path.join(ASSETS, "..", "packs")
for module, name in (
    ("shared", "motions.xml"),
    ("rounds", "motions-rounds.xml"),
    ("race", "motions-race.xml"),
    ("rooms", f"{PACKS}/zorbiroomrewamp/characters/motions.xml"),
    ("garden", f"{PACKS}/zorbigarden/characters/motions.xml"),
):
    MOTIONS.clear()
    about = importlib.import_module(module).__doc__
    text = "\n".join(motion.bake().xml() for motion in MOTIONS)
    note = f"<!-- {about} Drawn in tools/motions; how to read them: rig.md -->"
    with open(os.path.join(ASSETS, name), "w") as file:
        file.write(f'<?xml version="1.0" encoding="UTF-8"?>\n{note}\n<motions>\n{text}\n</motions>\n')
    print(module, len(MOTIONS), "motions")
