#!/usr/bin/env python3
"""Puts translations into the string tables.

    tools/translate.py [LIST]

The list has a line "=CODE" for each language, and below it a line for each text: its name, a space, the text.
Every table is written anew in the order of the English one, without the names that English no longer has.
"""
import re
import sys
from pathlib import Path
from xml.etree import ElementTree
from xml.sax.saxutils import escape

TABLES = Path(__file__).parent.parent / "assets/strings"


def read(table):
    """The texts by name; the first of a name counts, as in the game."""
    texts = {}
    if table.exists():
        for string in ElementTree.parse(table).iter("string"):
            texts.setdefault(string.get("name"), "".join(string.itertext()))
    return texts


def groups():
    """The names of the English texts, in groups as blank lines part them."""
    english = (TABLES / "strings-EN.xml").read_text(encoding="utf-8")
    return [names for part in english.split("\n\n") if (names := re.findall(r'<string name="([^"]+)"', part))]


def main():
    tables = {table.stem.removeprefix("strings-"): read(table) for table in TABLES.glob("strings-*.xml")}
    if len(sys.argv) > 1:
        for line in Path(sys.argv[1]).read_text(encoding="utf-8").splitlines():
            if line.startswith("="):
                texts = tables.setdefault(line[1:].strip(), {})
            elif line.strip():
                name, text = line.split(" ", 1)
                texts[name] = text.strip()
    order = groups()
    for code, texts in tables.items():
        if code == "EN":
            continue
        parts = [[f'  <string name="{name}">{escape(texts[name])}</string>\n' for name in names if name in texts]
                 for names in order]
        (TABLES / f"strings-{code}.xml").write_text(
            "<strings>\n" + "\n".join("".join(part) for part in parts if part) + "</strings>\n", encoding="utf-8")


main()
