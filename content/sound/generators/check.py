"""Measures what is in sheets/ and complains about what a player would hear as a fault.

    python3 check.py                    everything, problems only
    python3 check.py music/BGM_Boss     one file in numbers: loudness over time, balance of the bands
    python3 check.py --pictures DIR     spectrograms of all music
"""
import glob
import os
import subprocess
import sys
from concurrent.futures import ProcessPoolExecutor

import numpy as np

from dsp import SR, band, blocks, load, loudest, lufs, over, seconds

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'sheets')
BANDS = dict(sub=(25, 60), bass=(60, 150), low=(150, 400), mid=(400, 1200), presence=(1200, 4000), air=(4000, 14000))


def measure(path):
    x = load(path)
    name = os.path.relpath(path, OUT)[:-4]
    music, loop = name.startswith('music/'), name.startswith(('music/BGM', 'SE_Place')) and 'Wake' not in name or '_Loop' in name
    peak = 20 * np.log10(over(x).max() + 1e-9)
    wrong = []
    if peak > -1:
        wrong.append(f'true peak {peak:.1f} dB')
    if np.abs(x.mean(0)).max() > .002:
        wrong.append('DC offset')
    if loop:
        steps = np.abs(np.diff(x if x.ndim == 1 else x.mean(1), prepend=0))
        joint = abs(float(np.mean(x[0] - x[-1])))
        if joint > max(.01, np.percentile(steps[1:], 99.8) * 1.5):
            wrong.append(f'loop joint jumps {joint:.3f}')
    elif not music:
        level = np.abs(x if x.ndim == 1 else x.max(1))
        first = int(np.argmax(level > level.max() * .03))
        if first > seconds(.012):
            wrong.append(f'{first * 1000 // SR} ms of silence at the start')
        if level[-seconds(.005):].max() > level.max() * .05:
            wrong.append('cut off at the end')
    return name, len(x) / SR, lufs(x) if music else loudest(x), peak, wrong


def portrait(path):
    x = load(path)
    p = 10 * np.log10(blocks(x) + 1e-9) - .691
    print(os.path.basename(path), f'{len(x) / SR:.1f} s, {lufs(x):.1f} LUFS')
    print('  every 4 s:', ' '.join(f'{v:.0f}' for v in [p[i:i + 40].max() for i in range(0, len(p), 40)]))
    total = (x ** 2).sum()
    print('  bands dB:', ' '.join(f'{n} {10 * np.log10((band(x, *b) ** 2).sum() / total + 1e-9):.0f}' for n, b in BANDS.items()))
    if x.ndim == 2:
        mid, side = x.sum(1), x[:, 0] - x[:, 1]
        print(f'  width: {10 * np.log10((side ** 2).sum() / (mid ** 2).sum() + 1e-9):.0f} dB')


if __name__ == '__main__':
    files = sorted(glob.glob(OUT + '/**/*.ogg', recursive=True))
    if '--pictures' in sys.argv:
        target = sys.argv[sys.argv.index('--pictures') + 1]
        os.makedirs(target, exist_ok=True)
        for f in files:
            if '/music/' in f:
                subprocess.run(['ffmpeg', '-v', 'error', '-y', '-i', f, '-lavfi',
                    'showspectrumpic=s=1100x300:legend=0:scale=log:fscale=log:mode=combined',
                                f'{target}/{os.path.basename(f)[:-4]}.png'], check=True)
    elif len(sys.argv) > 1:
        for f in files:
            if sys.argv[1] in f:
                portrait(f)
    else:
        with ProcessPoolExecutor() as pool:
            results = list(pool.map(measure, files))
        for name, _, _, _, wrong in results:
            if wrong:
                print(name + ':', ', '.join(wrong))
        groups = {}
        for name, length, level, peak, _ in results:
            groups.setdefault(os.path.dirname(name), []).append((length, level, peak))
        for g, rows in groups.items():
            length, level, peak = zip(*rows)
            print(f'{g}: {len(rows)} files, {sum(length):.0f} s, loudness {min(level):.1f} to {max(level):.1f}, highest peak {max(peak):.1f} dB')
        print(f'{sum(os.path.getsize(f) for f in files) / 1e6:.1f} MB')
