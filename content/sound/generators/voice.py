"""The pilots' voices: Tidetongue, a sung babble made of grains that ring like a throat.

    python3 voice.py                              every voice set, the syllables for live dialogue, and the mouth data
    python3 voice.py mio                          one pilot
    python3 voice.py say mio happy 24 line.ogg    a line as long as 24 written characters, in a mood
    python3 voice.py say oda sad "茶涼了，潮還沒回來。" line.ogg
"""
import json
import os
import re
import sys
from concurrent.futures import ProcessPoolExecutor

import numpy as np

from dsp import SR, band, db, high, limit, loudest, rng, save, seconds, shelf
from tongue import CALLS, LINES, MOODS, PILOTS, WORDS

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'sheets')
VOWELS = {  # first four resonances in Hz, mouth level 0-3
    'a': ((900, 1480, 2850, 4100), 3), 'e': ((580, 2300, 2950, 4200), 2), 'i': ((410, 2700, 3300, 4300), 1),
    'o': ((560, 980, 2800, 4000), 2), 'u': ((420, 1050, 2700, 4000), 1), 'n': ((280, 1500, 2500, 3800), 0),
}
CONSONANTS = {  # start of the glide (Hz), voiced level while closed, closed for s, noise (from Hz, to Hz, s, level)
    'm': ((270, 1000, 2300, 3700), .35, .055, None), 'n': ((270, 1600, 2500, 3800), .35, .05, None),
    'l': ((380, 1350, 2900, 3900), .5, .045, None), 'r': ((420, 1200, 1750, 3600), .45, .04, None),
    'y': ((330, 2600, 3200, 4200), .6, .035, None), 'w': ((340, 720, 2500, 3800), .5, .04, None),
    'b': ((300, 900, 2400, 3800), .12, .035, (400, 1800, .010, .5)),
    'd': ((300, 1800, 2700, 3900), .12, .03, (2600, 6000, .010, .5)),
    'g': ((300, 2100, 2500, 3800), .12, .032, (1300, 2900, .014, .5)),
    'p': ((500, 950, 2400, 3800), 0, .045, (500, 2200, .018, .8)),
    't': ((500, 1850, 2800, 4000), 0, .04, (3200, 7500, .022, .9)),
    'k': ((500, 2200, 2600, 3900), 0, .045, (1500, 3600, .026, .9)),
    's': ((500, 1800, 2800, 4000), 0, .07, (4600, 9800, .085, .55)),
    'c': ((450, 2300, 2900, 4000), 0, .055, (2300, 7000, .06, .8)),
    'h': ((600, 1600, 2800, 4000), .1, .04, (900, 4500, .055, .4)), '': ((600, 1500, 2800, 4000), .3, .008, None),
}
PENTATONIC = (2, 4, 6, 9, 11)  # D major without the notes that clash: a line can sit on any of the music


def nearest(midi):
    """The closest note of the scale every pilot sings in."""
    return min((o * 12 + s for o in range(2, 9) for s in PENTATONIC), key=lambda p: abs(p - midi))


def syllables(words):
    """'mi-yo' as [('m', 'i'), ('y', 'o')]; an n alone hums."""
    out = []
    for s in re.split(r'[\s-]+', words.strip()):
        consonant, vowel = re.fullmatch(r'([^aeiou]?)([aeiou]?)', s).groups()
        out.append(('', 'n') if s == 'n' else (consonant, vowel))
    return out


def line(pilot, words, mood, r, tune=None):
    """Sings words; returns the sound and its mouth levels. tune: half tones above D, one per syllable."""
    p, m = PILOTS[pilot], MOODS[mood]
    parts = syllables(words)
    home = 69 + 12 * np.log2(p['pitch'] / 440) + m['lift']
    if tune:  # songs stand on D, so all pilots can sing them together
        home = 62
    count = len(parts)
    plan, at = [], .0
    for i, (c, v) in enumerate(parts):
        where = i / max(1, count - 1)
        contour = np.interp(where, np.linspace(0, 1, len(m['shape'])), m['shape']) * m['range'] * p['range']
        wander = r.choice(p['steps']) * m['range'] * (0 if i == count - 1 else 1)
        note = home + tune[i] if tune else nearest(home + contour + wander)
        last = i == count - 1
        length = (1 / (p['speed'] * m['speed'])) * (1.9 if last else p['beat'][i % len(p['beat'])]) * r.uniform(.93, 1.07)
        if tune:
            length = 1 / p['speed'] * (2.6 if last else 1.5)
        plan.append((c, v, at, length, note, m['end'] if last else 0))
        at += CONSONANTS[c][2] + length
    total = seconds(at + .12)
    time = np.arange(0, at + .12, .001)
    pitch, level, breath = np.full(len(time), float(home)), np.zeros(len(time)), np.zeros(len(time))
    shape = np.full((len(time), 4), 1500.0)
    noise, mouth = np.zeros(total), []
    for i, (c, v, start, length, note, fall) in enumerate(plan):
        locus, closed, hold, burst = CONSONANTS[c]
        target, open_ = VOWELS[v]
        a, b, z = (int(t * 1000) for t in (start, start + hold, start + hold + length))
        z = min(z, len(time))
        k = np.arange(z - b) / max(1, z - b)
        bend = np.clip(np.arange(z - b) / (45 if c in 'ywrl' else 28), 0, 1)[:, None]
        shape[a:b], shape[b:z] = locus, np.array(locus) * (1 - bend) + np.array(target) * bend
        scoop = -1.6 * p['scoop'] * np.exp(-np.arange(z - b) / 26)
        pitch[a:z] = note
        pitch[b:z] += scoop + fall * np.clip((k - .35) / .65, 0, 1) ** 1.3
        loud = (1 if i % 2 == 0 or i == len(plan) - 1 else .82) * (.7 if v == 'n' else 1)
        level[a:b] = closed * loud
        body = np.minimum(1, np.arange(z - b) / 12 + closed) * np.where(k < .55, 1,
            1 - ((k - .55) / .45) ** 2 * (1 if i == len(plan) - 1 else .45))
        level[b:z] = np.maximum(0, body) * loud
        breath[a:z] = 1
        if burst:
            f0, f1, size, gain = burst
            n0 = seconds(start + max(0, hold - size * .6))
            x = band(r.standard_normal(seconds(size)), f0 * p['size'], f1 * p['size']) * np.hanning(seconds(size)) ** .6
            noise[n0:n0 + len(x)] += x[:total - n0] * gain * .32 * p['crisp']
        mouth += [0 if c in tuple('mbpn') else 1, round(start, 3), open_, round(start + hold, 3)]
    mouth += [0, round(at, 3)]
    soft = np.hanning(15) / np.hanning(15).sum()
    pitch = np.convolve(np.pad(pitch, 7, 'edge'), soft, 'valid')
    swing = np.clip((np.arange(len(time)) / 1000 - .12) / .2, 0, 1)
    pitch += p['vibrato'] * m['vibrato'] * np.sin(2 * np.pi * p['rate'] * time) * swing
    level = np.convolve(np.pad(level, 7, 'edge'), soft, 'valid')
    shape = np.stack([np.convolve(np.pad(s, 7, 'edge'), soft, 'valid') for s in shape.T], 1) * p['size']
    x = throat(pitch, level, shape, total, p, m, r)
    air = high(r.standard_normal(total), 1400) * np.interp(np.arange(total) / SR, time, level) * .02 * p['breath'] * m['breath']
    return x + air * (1 + .6 * np.sign(x)) + noise * m['force'], mouth


def throat(pitch, level, shape, total, p, m, r):
    """One grain for each beat of the vocal cords: four damped resonances that start together."""
    x = np.zeros(total + seconds(.03))
    n = seconds(.022)
    width = np.array([70, 90, 140, 190]) * (1 + .25 * p['breath'])
    clear = .82 - .16 * p['bright'] * m['force']
    now, drift, odd, end = .002, 0.0, False, len(pitch) / 1000 - .002
    while now < end:
        i = int(now * 1000)
        drift = .985 * drift + r.normal(0, .0009)
        f = 440 * 2 ** ((pitch[i] - 69) / 12) * (1 + drift + r.normal(0, .0022) * p['rough'] * m['rough'])
        if level[i] > .004:
            tone = shape[i].copy()
            tone[0] = max(tone[0], f * 1.02)  # a singer opens her mouth when the note passes the first resonance
            tone[1] = max(tone[1], tone[0] * 1.25)
            whole = int(np.ceil(now * SR))
            t = (whole - now * SR + np.arange(n)) / SR
            ratio = np.square(tone)[None] / (np.square(tone)[None] - np.square(tone)[:, None] + np.eye(4) * 1e12)
            gain = np.prod(np.where(np.eye(4) > 0, 1, ratio), 1)  # what a throat in a row gives each resonance
            gain = np.sign(gain) * np.abs(gain) ** clear
            grain = (gain[:, None] * np.exp(-np.pi * width[:, None] * t) * np.sin(2 * np.pi * tone[:, None] * t)).sum(0)
            soft = np.where(t < .0008, .5 - .5 * np.cos(np.pi * t / .0008), 1)
            rasp = 1 - .16 * p['rough'] * m['rough'] * odd
            x[whole:whole + n] += grain * soft * level[i] * rasp * np.interp(f, [150, 600], [1, .6])
            odd = not odd
        now += 1 / f
    return x[:total]


def finish(x, level):
    x = shelf(high(x, 110), 5200, 3)
    heard = np.nonzero(np.abs(x) > np.abs(x).max() * .02)[0]
    x = x[max(0, heard[0] - 30):heard[-1] + seconds(.012)].copy()
    x[:30] *= np.linspace(0, 1, 30)
    x[-seconds(.02):] *= np.linspace(1, 0, seconds(.02)) ** 1.5
    for _ in range(2):
        x = limit(x * db(level - loudest(x)), -2)
    return x, heard[0] / SR


def speak(pilot, mood, text, seed=''):
    """Babble for a written line: its length sets the syllables, its marks the pauses and the melody's end."""
    p = PILOTS[pilot]
    clauses = ['x' * int(text)] if str(text).isdigit() else re.findall(r'[^，。！？…、,.!?;；：:「」『』\s]+[，。！？…、,.!?;；：:]*', str(text))
    r, out = rng(f'{pilot}{mood}{text}{seed}'), []
    for clause in clauses:
        written = re.sub(r'\W', '', clause)
        wide = len(re.findall(r'[\u3000-\u9fff]', written)) or len(written) / 3
        words = '-'.join(r.choice(p['stock']) for _ in range(max(1, min(14, round(wide * .8)))))
        how = 'surprised' if clause.endswith(('？', '?')) and mood == 'neutral' else mood
        out += [line(pilot, words, how, r)[0], np.zeros(seconds(.26 if clause[-1] in '。.！!？?…' else .13))]
    return finish(np.concatenate(out), -19)[0]


def takes(cue):
    """The ways to say a line."""
    return (LINES | CALLS)[cue][0].split(' / ') if cue in LINES or cue in CALLS else ['']


def hummed(motif, take):
    """Her motif as it is, backwards, from its middle on, or with its end first."""
    return (motif, motif[::-1], motif[2:] + motif[:2], motif[-1:] + motif[:-1])[take]


def make(job):
    pilot, cue, take = job
    file = cue + (f'_{take + 1}' if take else '')
    name, r = pilot.capitalize(), rng(pilot + file)
    if cue.startswith('_say'):
        stock = PILOTS[pilot]['stock']
        x, mouth = line(pilot, stock[int(cue[4:]) - 1], 'neutral', r)
        x = x[:seconds(.2)].copy()
        x *= np.clip(np.arange(len(x), 0, -1) / seconds(.06), 0, 1) ** 1.5
        level = -21
    elif cue in CALLS:
        x, mouth = line(pilot, takes(cue)[take], 'happy' if cue != '_standby' else 'tender', r,
            CALLS[cue][1] or hummed(PILOTS[pilot]['motif'], take))
        level = -18
    else:
        words, mood = takes(cue)[take], LINES[cue][1]
        words = ' '.join(WORDS.get(w, w) for w in words.format(**PILOTS[pilot]).split())
        for said, instead in PILOTS[pilot]['accent'].split():
            words = re.sub(f'{said}(?=[aeiou])', instead, words)
        x, mouth = line(pilot, words, mood, r)
        level = -18 + MOODS[mood]['loud']
    x, cut = finish(x, level)
    save(f'{OUT}/CV_{name}/{name}{file}.ogg', x, 0)
    return name, name + cue, [v if k % 2 == 0 else round(max(0, v - cut), 3) for k, v in enumerate(mouth)]


if __name__ == '__main__':
    if sys.argv[1:2] == ['say']:
        save(os.path.abspath(sys.argv[5]), speak(*sys.argv[2:5]), 2)
        sys.exit()
    pilots = sys.argv[1:] or list(PILOTS)
    jobs = [(p, c, t) for p in pilots for c in [*LINES, *CALLS, *(f'_say{k + 1}' for k in range(len(PILOTS[p]['stock'])))]
            for t in range(len(takes(c)))]
    listing = f'{OUT}/mouth.json'
    known = json.load(open(listing)) if os.path.exists(listing) else {}
    with ProcessPoolExecutor() as pool:
        for name, cue, mouth in pool.map(make, jobs, chunksize=8):
            said = known.setdefault(name, {})
            if len(takes(cue[len(name):])) > 1:  # the game listens to these itself, since it picks the take late
                said.pop(cue, None)
            elif '_say' not in cue:
                said[cue] = mouth
    json.dump(known, open(listing, 'w'), separators=(',', ':'))
    print(len(jobs), 'files')
