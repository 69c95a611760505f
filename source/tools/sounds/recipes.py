"""Reads sound recipes; content/sounds/README.md describes them."""

import re
import shlex
from dataclasses import dataclass, field

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


class Mistake(Exception):
    def __init__(self, file, line, message):
        super().__init__(f"{file}:{line}: {message}")


@dataclass
class Recipe:
    name: str
    place: tuple
    loop: float = 0
    finish: list = field(default_factory=list)
    layers: list = field(default_factory=list)

    def ingredients(self):
        return self.loop, self.finish, self.layers


def frequency(note):
    found = re.fullmatch(r"([A-G])([#b]?)(\d)", note)
    if not found:
        raise ValueError(f"'{note}' is no note such as F4 or Bb3")
    step = STEPS[found[1]] + {"#": 1, "b": -1, "": 0}[found[2]]
    return 440 * 2 ** ((step - 9) / 12 + int(found[3]) - 4)


def partial(words):
    """One line of an instrument: attack, decay, level, wave, then its pitch and more sox effects."""
    attack, decay, level, wave, *effects = words
    attack, decay = float(attack), float(decay)
    length = attack + decay
    pitch = [effects.pop(0)] if "noise" not in wave else []
    return (
        f"synth {length:g} {wave} {' '.join(pitch)} fade h {attack:g} fade l 0 {length:g} {decay:g} "
        f"{shlex.join(effects)} vol {float(level):g}dB"
    )


def at_pitch(effects, pitch):
    """Puts the note's frequency in for each {RATIO}."""
    return re.sub(r"\{([\d.]+)\}", lambda ratio: f"{pitch * float(ratio[1]):.2f}", effects)


def layers(words, instruments):
    """One line of a sound: START INSTRUMENT NOTE... [every SECONDS] [at DB]"""
    start, instrument, *notes = words
    options = {"every": 0.0, "at": 0.0}
    while len(notes) > 2 and notes[-2] in options:
        options[notes[-2]] = float(notes[-1])
        notes = notes[:-2]
    if instrument not in instruments:
        raise ValueError(f"there is no instrument '{instrument}'")
    for place, note in enumerate(notes):
        delay = float(start) + place * options["every"]
        for effects in instruments[instrument]:
            yield f"{at_pitch(effects, frequency(note))} vol {options['at']:g}dB pad {delay:g} 0"


def read_recipes(files):
    """Instruments may stand in any file, so they are read first."""
    instruments, recipes, lines = {}, [], []
    for file in files:
        for number, text in enumerate(file.read_text().splitlines(), 1):
            # A comment stands apart, so that C#5 stays a note.
            if words := re.sub(r"(^|\s)#.*", "", text).split():
                lines.append((file, number, text[0].isspace(), words))

    current = None
    for file, number, inside, words in lines:
        try:
            if not inside:
                kind, name, *rest = words
                if kind == "instrument":
                    current = instruments[name] = []
                elif kind == "sound":
                    current = Recipe(name, (file, number))
                    if rest and rest[0] == "loop":
                        current.loop, rest = float(rest[1]), rest[2:]
                    current.finish = rest
                    recipes.append((current, []))
                else:
                    raise ValueError(f"'{kind}' is neither 'instrument' nor 'sound'")
            elif current is None:
                raise ValueError("this line belongs to no instrument or sound")
            elif isinstance(current, list):
                current.append(partial(words))
            else:
                recipes[-1][1].append((file, number, words))
        except (ValueError, IndexError) as error:
            raise Mistake(file, number, error) from error

    for recipe, parts in recipes:
        for file, number, words in parts:
            try:
                recipe.layers += layers(words, instruments)
            except ValueError as error:
                raise Mistake(file, number, error) from error
        if not recipe.layers:
            raise Mistake(*recipe.place, f"sound '{recipe.name}' has no notes")
    return [recipe for recipe, _ in recipes]
