"""Renders the effects.

    python3 fx.py                  every effect
    python3 fx.py Step_ Go         those whose names begin so
"""
import os
import sys
from concurrent.futures import ProcessPoolExecutor

import numpy as np

import fx_battle  # noqa: F401  (each module declares its cues)
import fx_foes  # noqa: F401
import fx_story  # noqa: F401
import fx_ui  # noqa: F401
import fx_world  # noqa: F401
from cue import CUES
from dsp import SR, db, high, limit, loudest, lufs, rng, save, seconds

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'sheets')


def finish(x, c):
    """Trims, levels and fades an effect."""
    if c.loop:
        x = high(np.concatenate([x, x, x]), 30)[len(x):2 * len(x)]
        return limit(x * db(c.level - lufs(np.tile(x, 3))), -2.7, True)
    x = high(np.concatenate([np.zeros(8), x]), 30)
    level = np.abs(x)
    heard = np.nonzero(level > level.max() * .035)[0]
    first = max(0, heard[0] - 20)
    last = np.nonzero(level > level.max() * .0022)[0][-1] + 1
    x = x[first:last].copy()
    x[:20] *= np.linspace(0, 1, 20)
    fade = min(len(x) // 3, seconds(.05))
    x[-fade:] *= np.linspace(1, 0, fade) ** 1.5
    for _ in range(2):
        x = limit(x * min(db(c.level - loudest(x)), db(14) / np.abs(x).max()), -2.7)
    return x


def make(job):
    name, take = job
    c = CUES[name]
    file = f'{c.sheet}/{name}' + (f'_{take + 1}' if c.takes > 1 else '')
    x = finish(c.make(rng(f'{name}{take}'), take), c)
    save(f'{OUT}/{file}.ogg', x, 3 if len(x) < seconds(3) else 1, **(dict(LOOPSTART=0, LOOPLENGTH=len(x)) if c.loop else {}))
    return file, round(len(x) / SR, 2), round(lufs(x) if c.loop else loudest(x), 1)


if __name__ == '__main__':
    starts = tuple(sys.argv[1:]) or ('',)
    jobs = [(c.name, t) for c in CUES.values() if c.name.startswith(starts) for t in range(c.takes)]
    with ProcessPoolExecutor() as pool:
        for file, length, level in pool.map(make, jobs):
            if sys.argv[1:]:
                print(file, length, 's', level, 'LUFS')
    print(len(jobs), 'files')
