"""Renders the scores.

    python3 music.py                 every score in scores/
    python3 music.py BGM_UI_Home     one of them
    python3 music.py --read          no sound: what an ear would object to in the notes
    python3 music.py --balance       no files: each part's level in each section, in dB against the whole
"""
import glob
import itertools
import json
import os
import sys
from concurrent.futures import ProcessPoolExecutor

import numpy as np
from scipy import ndimage

from dsp import SR, blocks, db, high, k_weight, limit, low, lufs, room, save, seconds, shelf
from instruments import LEAD, render
from score import Score

HERE = os.path.dirname(os.path.abspath(__file__))
OUT = os.path.join(HERE, '..', 'sheets')
BALANCE = '--balance' in sys.argv


def fold(x, length):
    """Lays what rings on after the end over the beginning, and what starts early over the end: the loop joins itself."""
    lead = seconds(LEAD)
    out = x[lead:lead + length].copy()
    out[-lead:] += x[:lead]
    rest = x[lead + length:][:length]
    out[:len(rest)] += rest
    return out


def duck(length, kicks, depth):
    """Makes room for each kick."""
    gain = np.ones(length)
    dip = 1 - depth * .5 ** (np.arange(seconds(.3)) / SR / .06)
    for k in kicks:
        at = seconds(k)
        part = gain[at:at + len(dip)]
        np.minimum(part, dip[:len(part)], out=part)
    return gain[:, None]


def even(x, amount=.5):
    """Lifts quiet passages and eases loud ones over about three seconds, across the joint as well."""
    hop = SR // 10
    power = np.pad(k_weight(x) ** 2, ((0, -len(x) % hop), (0, 0))).sum(1).reshape(-1, hop).mean(1)
    level = ndimage.gaussian_filter1d(power, 14, mode='wrap')
    gain = np.clip((level / level.mean()) ** (-amount / 2), db(-5), db(6))
    return x * np.interp(np.arange(len(x)) / hop, np.arange(len(gain)) + .5, gain, period=len(x) / hop)[:, None]


def balance(score, name, dry):
    """How loud each part stands in each section, against the whole."""
    lines, at = [f'{name}'], seconds(LEAD)
    for section in score.order:
        span = seconds(len(score.chords(section)) * score.beats * 60 / score.bpm)
        loud = {p: 10 * np.log10(blocks(x[at:at + span]).mean() + 1e-9) for p, x in dry.items()}
        whole = 10 * np.log10(blocks(sum(dry.values())[at:at + span]).mean())
        lines.append(f'  {section:3}' + ' '.join(f'{p} {v - whole:.0f}' for p, v in loud.items() if v - whole > -28))
        at += span
    return '\n'.join(lines)


def compose(path):
    score = Score(path)
    name = os.path.basename(path)[:-4]
    time = score.length * 60 / score.bpm
    length = seconds(time)
    played = {part: score.timed(score.notes(part), part) for part in score.parts}
    kicks = [n.start + LEAD for part, notes in played.items() if score.struck(part) for n in notes if n.pitch in ('k', 'K')]
    dry = {}
    for part, notes in played.items():
        if not notes:
            continue
        o = score.parts[part]
        x = render(notes, o['sound'], time)
        x = high(x, o.get('lowcut', 28 if score.struck(part) or 'at' in o and o['at'] < 45 else 130))
        x = low(x, o['highcut']) if 'highcut' in o else x
        x = shelf(x, 3500, o['bright']) if 'bright' in o else x
        x *= db(-23 + o.get('db', 0) - lufs(x))
        if 'duck' in o:
            x *= duck(len(x), kicks, o['duck'])
        pan = o.get('pan', 0) / 100
        dry[part] = (x * [min(1, 1 - pan), min(1, 1 + pan)]).astype(np.float32)  # a dozen parts of two minutes fill a memory
    if BALANCE:
        return balance(score, name, dry)
    layers = score.layers or {'': list(dry)}
    made = {}
    for layer, parts in layers.items():
        total = sum(dry[p] for p in parts if p in dry)
        send = sum(dry[p] * score.parts[p].get('room', .2) for p in parts if p in dry)
        wet = room(high(send, 220), score.head.get('room', 'bay'), 1, dry=0)
        wet[:len(total)] += total
        x = fold(wet, length)
        x = shelf(shelf(x, 6500, 1.5), 110, 1, 'low')
        x = even(x - x.mean(0))
        goal = float(score.head.get('lufs', -16)) - (3 if layer == 'Outgame' else 0)
        for _ in range(2):
            x = limit(np.tanh(x * db(goal - lufs(x)) * .9) / .9, -1.8, True)
        file = name + ('_' + layer if layer else '')
        save(f'{OUT}/music/{file}.ogg', x, float(score.head.get('quality', 2)), 19, TITLE=score.head['title'], LOOPSTART=0,
            LOOPLENGTH=length)
        made[file] = dict(seconds=round(len(x) / SR, 2), samples=len(x), bpm=score.bpm, key=score.head['key'],
            lufs=round(lufs(x), 1))
    return made


def read(path):
    """Checks the notes by rule: most strong beats on chord tones, no wide leaps, no clashes between melodies.

    A tune that never leans on a foreign note sounds like broken chords, and so does one that seldom goes by steps; one that seldom
    rests on the chord sounds lost.
    """
    score = Score(path)
    chords = [bar for s in score.order for bar in score.chords(s)]
    bars = [f'{s}{i + 1}' for s in score.order for i in range(len(score.chords(s)))]
    tones = 'C C# D Eb E F F# G Ab A Bb B'.split()
    tunes = {p: score.notes(p) for p in score.parts if score.sings(p)}
    lead = next(iter(tunes))
    print(f'\n{os.path.basename(path)[:-4]}: {score.bars} bars, {score.length * 60 / score.bpm:.0f} s')
    for part, notes in tunes.items():
        strong = [n for n in notes if n.start % score.beats % score.pulse == 0 and n.length >= .5]
        off = [n for n in strong if n.pitch % 12 not in score.chord_at(chords, n.start).tones]
        leaps = sum(abs(a.pitch - b.pitch) > 12 for a, b in zip(notes, notes[1:]) if b.start > a.start)
        resolved = {a for a, b in zip(notes, notes[1:]) if 1 <= a.pitch - b.pitch <= 2}  # a suspension
        held = ' '.join(f'{bars[int(n.start // score.beats)]}({tones[n.pitch % 12]})' for n in off
                        if n.length >= 1 and n not in resolved)
        share = 100 - 100 * len(off) // max(1, len(strong))
        moves = [abs(a.pitch - b.pitch) for a, b in zip(notes, notes[1:]) if a.pitch != b.pitch and b.start > a.start]
        steps = 100 * sum(m <= 2 for m in moves) // max(1, len(moves))
        print(f'  {part}: notes {min(n.pitch for n in notes)} to {max(n.pitch for n in notes)}, '
              f'{share}% of strong beats on chord tones, {steps}% steps, {leaps} leaps over an octave'
              + ('; 75 to 90 % would sing' if part == lead and not 75 <= share <= 90 else '')
              + ('; half of its moves should be steps' if part == lead and steps < 45 else '')
              + (f'; held against the chord: {held}' if held else ''))
    for a, b in itertools.combinations(tunes, 2):
        if any(a in l and b in l for l in score.layers.values() or [list(tunes)]):
            clash = sorted({bars[int(x.start // score.beats)] for x in tunes[a] for y in tunes[b]
                            if x.start == y.start and min(x.length, y.length) >= .5 and abs(x.pitch - y.pitch) in (1, 13)})
            if clash:
                print(f'  {a} rubs against {b} in', *clash)


if __name__ == '__main__':
    wanted = [a for a in sys.argv[1:] if a[0] != '-']
    paths = [p for p in sorted(glob.glob(HERE + '/scores/*.txt')) if not wanted or os.path.basename(p)[:-4] in wanted]
    if '--read' in sys.argv:
        for p in paths:
            read(p)
        sys.exit()
    listing = f'{OUT}/music/music.json'
    with ProcessPoolExecutor() as pool:
        if BALANCE:
            print(*pool.map(compose, paths), sep='\n')
            sys.exit()
        made = {k: v for d in pool.map(compose, paths) for k, v in d.items()}
    known = json.load(open(listing)) if os.path.exists(listing) else {}
    json.dump(dict(sorted({**known, **made}.items())), open(listing, 'w'), indent=1)
    for k, v in made.items():
        print(k, v)
