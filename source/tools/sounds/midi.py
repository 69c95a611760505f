"""How long a MIDI file plays: just enough of the format for one steady tempo."""

import struct


def _number(data, at):
    """Reads a number of variable length; returns it and the place behind it."""
    value = 0
    while True:
        value = value << 7 | data[at] & 0x7F
        at += 1
        if data[at - 1] < 0x80:
            return value, at


def _track(data):
    """Returns the ticks up to the last event and the microseconds of a beat, when the track says so."""
    at, ticks, status, beat = 0, 0, 0, None
    while at < len(data):
        wait, at = _number(data, at)
        ticks += wait
        if data[at] & 0x80:
            status = data[at]
            at += 1
        if status in (0xF0, 0xF7, 0xFF):
            kind = data[at] if status == 0xFF else None
            size, at = _number(data, at + (status == 0xFF))
            if kind == 0x51:
                beat = int.from_bytes(data[at : at + size], "big")
            at += size
        else:
            at += 1 if status & 0xE0 == 0xC0 else 2
    return ticks, beat


def length_in_seconds(path):
    data = path.read_bytes()
    ticks_per_beat = struct.unpack(">H", data[12:14])[0]
    at, longest, beat = 14, 0, 500000
    while at < len(data):
        size = struct.unpack(">I", data[at + 4 : at + 8])[0]
        ticks, told = _track(data[at + 8 : at + 8 + size])
        longest, beat = max(longest, ticks), told or beat
        at += 8 + size
    # Notes end a hair early; the tune ends on its beat.
    return round(longest / ticks_per_beat) * beat / 1e6
