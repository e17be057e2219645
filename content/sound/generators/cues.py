"""Writes sheets/cues.json, the one list the game's sound table is made from. Run it after adding a cue.

    python3 cues.py

An id, once given, stays: the script reads the old list first and gives new cues the next free number of their sheet. So does a
row that was written into the list by hand, such as one that plays another cue's files lower.
"""
import glob
import json
import os
import re

import fx  # noqa: F401  (declares every effect)
from cue import CUES
from dsp import SR
from tongue import CALLS, LINES, PILOTS

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'sheets')
BLOCKS = {'UI': 100900000, 'SE_Weapon': 301000000, 'SE_Hit': 302000000, 'SE_Blast': 303000000, 'SE_State': 304000000,
          'SE_Mecha': 305000000, 'SE_Foe': 306000000, 'SE_Field': 307000000, 'SE_Place': 308000000, 'SE_Story': 309000000,
          'BGM': 200000000}
MUSIC = {  # use, and the rows that ask for it by number
    'BGM_UI_Login': ('title and login', []),
    'BGM_UI_Home': ('home', []),
    'BGM_UI_Hangar': ('hangar, equipment, workshop', []),
    'BGM_UI_Chapter': ('chapter map, choice of stories', [950020000]),
    'BGM_Map_Saltflat': ('stage map with squads', []),
    'BGM_Battle_Saltflat': ('battle; selector BGM_Battle', [200000001]),
    'BGM_Battle_Pier': ('battle, the pier that learns to walk', []),
    'BGM_Battle_Reef': ('battle, second set; selector BGM_Battle', []),
    'BGM_Battle_Isles': ('battle, area 2', []),
    'BGM_Battle_Summit': ('battle, the upper half of area 2', []),
    'BGM_Battle_Ebb': ('battle, area 3', []),
    'BGM_Battle_Fairway': ('battle, the fairway and the slope of area 3', []),
    'BGM_Battle_City': ('battle, area 4', []),
    'BGM_Battle_Whalebone': ('battle, area 5', []),
    'BGM_Battle_Smokers': ('battle, area 6', []),
    'BGM_Battle_Mirror': ('battle, area 7', []),
    'BGM_Battle_Tidegate': ('battle, area 8', []),
    'BGM_Map_Isles': ('stage map, area 2', []),
    'BGM_Map_Ebb': ('stage map, area 3', []),
    'BGM_Map_City': ('stage map, area 4', []),
    'BGM_Map_Whalebone': ('stage map, area 5', []),
    'BGM_Map_Smokers': ('stage map, area 6', []),
    'BGM_Map_Mirror': ('stage map, area 7', []),
    'BGM_Boss': ('boss battle', []),
    'BGM_Boss_Deep': ('boss battle, areas 4 to 8', []),
    'BGM_Tower': ('salt tower and licence exams: pages Outgame, fights Ingame', []),
    'BGM_Summer': ('summer event', []),
    'BGM_Festival': ('quiet festivals: moon, new year', []),
    'BGM_Story_End': ('the last night of the story', []),
    'BGM_Base': ('the walking base', []),
    'BGM_Recruit': ('recruiting', []),
    'BGM_Event': ('the street of lights', []),
    'BGM_Trip': ('the school trip', []),
    'BGM_Guests': ('the guest harbour', []),
    'BGM_Meeting': ('the weekly meeting', []),
    'BGM_Story_Calm': ('talk, personal stories', [950010000]),
    'BGM_Story_Forms': ('paperwork and other comedy in a story, a new player registers', [100050100]),
    'BGM_Story_Tea': ('after work in a story', []),
    'BGM_Story_Tense': ('danger in a story', []),
    'BGM_Story_Sad': ('loss in a story', []),
    'BGM_Result_Won': ('result page, won', [910100000]),
    'BGM_Result_Lost': ('result page, lost', [910110000]),
}


def length(file):
    """Seconds of an Ogg file: the sample count in its last page."""
    data = open(f'{OUT}/{file}', 'rb').read()
    return round(int.from_bytes(data[data.rindex(b'OggS') + 6:][:8], 'little') / SR, 2)


def borrowed():
    """The ids that fights ask for, by whatever name."""
    tables = [f for room in ('weapons', 'skills', 'monsters') for f in glob.glob(f'{OUT}/../../tables/{room}/*.table')]
    return {int(i) for f in tables for i in re.findall(r'\b30\d{7}\b', open(f, encoding='utf-8').read())}


def rows():
    for c in CUES.values():
        stem = f'{c.sheet}/{c.name}'
        yield dict(sheet=c.sheet, cue=c.name,
            files=[f'{stem}_{k + 1}.ogg' for k in range(c.takes)] if c.takes > 1 else [stem + '.ogg'], loop=c.loop,
            use=c.use), c.rows
    for name, (use, asked) in MUSIC.items():
        found = sorted(os.path.basename(f)[:-4] for f in glob.glob(f'{OUT}/music/{name}*.ogg'))
        layers = {f[len(name) + 1:]: f'music/{f}.ogg' for f in found if f not in MUSIC}
        yield dict(sheet=name, cue=name,
            **(dict(selector='BGM_Battle', layers=layers) if layers else dict(files=[f'music/{name}.ogg'])), loop=True,
            use=use), asked


if __name__ == '__main__':
    path = OUT + '/cues.json'
    listed = json.load(open(path))['rows'] if os.path.exists(path) else []
    known = {r['cue']: r['ids'] for r in listed}
    taken = {i for ids in known.values() for i in ids} | {i for _, asked in rows() for i in asked}
    fights = borrowed()
    made, missing = [], []
    for row, asked in rows():
        ids = [*asked, *(i for i in known.get(row['cue'], []) if i not in asked)]
        if not ids:
            number = BLOCKS[row['sheet'] if row['sheet'] in BLOCKS else 'BGM'] + 100
            while number in taken:
                number += 100
            taken.add(number)
            ids = [number]
        files = [*row.get('files', []), *row.get('layers', {}).values()]
        missing += [f for f in files if not os.path.exists(f'{OUT}/{f}')]
        made.append(dict(ids=ids, **row, seconds=max((length(f) for f in files if f not in missing), default=0), volume=1,
            pitch=0))
        if not row['loop'] and (row['sheet'] in ('SE_Weapon', 'SE_State') or row['sheet'] == 'SE_Story' and fights & {*ids}):
            made[-1]['repeats'] = True
    own = {r['cue'] for r in made}
    for at, row in enumerate(listed):
        if row['cue'] not in own:
            before = listed[at - 1]['cue'] if at else None
            made.insert(1 + next((k for k, r in enumerate(made) if r['cue'] == before), len(made) - 1), row)
    voices = dict(sets={'CV_' + p.capitalize(): p.capitalize() for p in PILOTS}, alias={'CV_Rezidiz': 'CV_Mio'},
        kinds=[*LINES, *CALLS],
                  syllables=len(PILOTS['mio']['stock']))
    with open(path, 'w') as f:
        f.write('{"rows": [\n' + ',\n'.join(json.dumps(r, ensure_ascii=False) for r in made) + '\n],\n"voices": '
            + json.dumps(voices) + '}\n')
    print(len(made), 'cues', 'missing: ' + ', '.join(missing) if missing else '')
