"""Foes, named like their keys in content/world/enemies.tsv.

Each gives itself away (the tell), and from area 4 on strikes in its own way.
"""
import numpy as np

from cue import bar, bell, chain, crunch, cue, debris, hz, latch, phrase, swish
from dsp import SR, band, decay, drive, glide, high, line, low, mix, modal, pink, seconds, sweep, tone, white
from fx_battle import blast, fm, report, tail
from instruments import hull

ARCH = (0, 0), (.15, 1), (.7, .8), (1, 0)


def foe(name, tell, told, strike, struck, loud=0):
    """Two cues, the tell and the blow. A tell has to be heard through the fight. loud: dB above a common foe."""
    cue('SE_Foe', name, tell, 1, -16 + min(loud, 3))(told)
    cue('SE_Foe', name + '_Attack', strike, 2, -18 + loud)(struck)


def hiss(r, length, lo, hi, shape=((0, 0), (.08, 1), (.6, .6), (1, 0))):
    """Steam, breath or sand."""
    n = seconds(length)
    return band(white(n, r), lo, hi) * line(n, *shape)


def hum(length, *freqs, bright=1400, shape=ARCH):
    """A lamp, a horn or a throat: a held note that may glide from the first to the last frequency."""
    n = seconds(length)
    f = line(n, *zip(np.linspace(0, 1, len(freqs)), freqs)) if len(freqs) > 1 else np.full(n, float(freqs[0]))
    return low(tone(f, n, 'saw') + .5 * tone(f * 1.006, n, 'saw', .4), bright) * line(n, *shape)


def bite(r, f, weight=1.0):
    """Two hard edges meet."""
    return mix(
        (modal(seconds(.14), [f, f * 1.83, f * 3.1], [.02 * weight, .012, .007], [.9, .5, .3], r, .06), 0, 1),
        (report(r, .7 * weight), .002, .4),
    )


def steps(sound, *at):
    return mix(*[(sound, t, 1) for t in at])


# 1, the dockyard; 2, the high isles; 3, the ebb line

def cry(name, tell, told, loud=0):
    """A foe that strikes with the sounds of weapons."""
    cue('SE_Foe', name, tell, 1, -21 + loud)(told)


cry('Tyre', 'a tyre rolls although nobody has pushed it', lambda r, t: steps(mix(
    (hiss(r, .16, 120, 900), 0, .9),
    (modal(seconds(.12), [96, 171], [.03, .018], [1, .5], r, .04), .05, .7),
), 0, .17, .31, .42))
cry('Whelk', 'a rope twitches on the ground', lambda r, t: mix(
    (chain(r, .16, 5), 0, .5),
    (hum(.4, 147, 98, bright=1300, shape=((0, 1), (.2, .5), (1, 0))), .1, .8),
    (swish(r, .2, 400, 2400, .8), .34, .6),
))
cry('Forklift', 'it reverses, and says so three times', lambda r, t: mix((hum(.95, 61.7, 58.3, bright=500), 0, .9),
    (steps(mix((hum(.16, hz('F#5'), bright=2600, shape=((0, 0), (.08, 1), (.9, 1), (1, 0))), 0, .5), (latch(r, 900, .5), 0, .3)),
        0, .3, .6), 0, .7)))
cry('Reefer', 'white fog creeps out of a door', lambda r, t: mix(
    (latch(r, 260, 1.8), 0, .9),
    (modal(seconds(.7), [118, 262, 431], [.16, .1, .06], [.8, .5, .3], r, .02), .05, .5),
    (hiss(r, 1.1, 2200, 11000, ((0, 0), (.3, 1), (1, 0))), .12, .7),
), 2)
cry('Gantry', 'thirty tons of crane shift their weight', lambda r, t: tail(mix(
    (hull('H', t), 0, 1),
    (hum(1.7, 41, 55, 49, bright=420), .05, 1),
    (chain(r, .9, 20), .3, .5),
    (modal(seconds(1), [73, 139, 227], [.3, .2, .12], [1, .6, .4], r, .02), .9, .7),
), 'bay', .35), 4)
cry('Vane', 'a sheet of tin turns into the wind', lambda r, t: mix(
    (sweep(pink(seconds(1), r),
        line(seconds(1), (0, 260), (.7, 2600), (1, 900)), .8) * line(seconds(1), (0, 0), (.7, 1), (1, 0)), 0, 1.6),
    (modal(seconds(.3), [520, 905, 1490], [.05, .03, .02], [.6, .5, .3], r, .05), .62, .6),
))
cry('Cablespider', 'rust trickles from a cable overhead', lambda r, t: mix(
    (debris(r, 0, .55, 16, 4200), 0, .7),
    (modal(seconds(.6), [880, 1467, 2349], [.12, .08, .05], [.4, .3, .2], r, .01), .12, .5),
    (hum(.35, 330, 294, bright=1500), .3, .25),
))
cry('Barnacle', 'a shell lifts its lid', lambda r, t: mix(
    (modal(seconds(.2), [310, 742, 1330], [.04, .025, .012], [1, .6, .4], r, .04), 0, .8),
    (hiss(r, .45, 500, 2600, ((0, 0), (.2, 1), (1, 0))), .08, .5),
    (latch(r, 1200, .8), .42, .9),
))
cry('Leadgull', 'two calls, and the others fall in', lambda r, t: tail(steps(mix(
    (band(tone(line(seconds(.3), (0, 620),
        (.2, 1180), (.6, 1060), (1, 640)), seconds(.3), 'saw'), 900, 2300) * line(seconds(.3), (0, 0), (.1, 1), (.7, .7), (1, 0)), 0,
        1),
    (bell(hz('D5'), .15), .02, .25),
), 0, .42), 'bay', .2), 2)
cry('Roc', 'three blades begin to turn', lambda r, t: tail(mix(
    (hum(2, 49, 73.4, bright=360), 0, .8),
    *[(swish(r, .34 - .02 * k, 180, 1500 + 120 * k, .5), at, .7 + .04 * k) for k,
        at in enumerate((0, .42, .78, 1.08, 1.34, 1.56, 1.75))],
), 'bay', .3), 4)
cry('Rootoctopus', 'there is no wind, and a tree moves', lambda r, t: mix(
    (drive(tone(line(seconds(.9), (0, 74), (.4, 118),
        (1, 66)) * (1 + .3 * (white(seconds(.9), r) > 2.2)), seconds(.9), 'saw'), 1.4) * line(seconds(.9), *ARCH), 0, .25),
    (crunch(r, .8, 26, 1700), 0, .9),
    (hiss(r, .5, 2500, 7000), .2, .2),
))
cry('Pumptoad', 'a pump draws mud', lambda r, t: steps(mix(
    (band(white(seconds(.2), r), 180, 900) * line(seconds(.2), (0, 0), (.6, 1), (1, 0)), 0, 1),
    (hum(.2, 87, 131, bright=700), 0, .8),
), 0, .2, .37, .51, .63))
cry('Catfish', 'a ferry sounds its horn, once and long', lambda r, t: tail(mix(
    (hum(1.4, 110, bright=1000, shape=((0, 0), (.08, 1), (.85, .9), (1, 0))), 0, 1),
    (hum(1.4, 164.8, bright=900, shape=((0, 0), (.1, 1), (.85, .9), (1, 0))), 0, .5),
), 'bay', .3), 2)

# 4, the sunken city

foe('Puffer', 'the signal puffer counts its lamp down', lambda r, t: steps(bar(hz('A5'), .03), 0, .3, .55, .75, .9),
    'it puffs up, all spines', lambda r, t: tail(mix(
        (hum(.35, 90, 210, bright=900), 0, .8),
        (swish(r, .3, 300, 3000, .8), 0, .7),
        (crunch(r, .1, 30, 7000), .27, 1),
        (report(r, 1), .27, .5),
    )))
foe('Squid', 'a neon sign flickers on', lambda r, t: mix(
    *[(hum(d, hz('D4'), bright=3200, shape=((0, 1), (.9, 1), (1, 0))), at, .5) for at, d in ((0, .04), (.1, .03), (.2, .5))],
    (latch(r, 2600, .2), 0, .5),
    (latch(r, 2400, .2), .2, .5),
),
    'the sign sweeps the street', lambda r, t: tail(mix(
        (fm(line(seconds(.6), (0, 880), (.3, 1480), (1, 587)), 2.01, 2.5, seconds(.6)) * line(seconds(.6), *ARCH), 0, .6),
        (hiss(r, .5, 2500, 9000), 0, .4),
    )))
foe('Vendor', 'a coin falls into the slot',
    lambda r, t: mix((bell(hz('F#6'), .12), 0, .6), (latch(r, 1700, .6), .12, .7), (latch(r, 900, 1), .26, .9)),
    'a cold can flies out', lambda r, t: mix(
        (latch(r, 500, 1.6), 0, .8),
        (swish(r, .2, 500, 4200, .7), .04, .9),
        (modal(seconds(.2), [640, 1530, 2710, 4300], [.04, .03, .02, .01], [.7, .6, .4, .3], r, .04), .2, .9),
        (hiss(r, .35, 3500, 11000), .22, .5),
    ))
foe('Manhole', 'a lid shifts by a finger', lambda r, t: mix(
    (hiss(r, .45, 300, 1500), 0, .5),
    (modal(seconds(.6), [212, 505, 890, 1460], [.12, .08, .05, .03], [.7, .6, .4, .3], r, .02), .3, .6),
),
    'the lid turns over', lambda r, t: tail(mix(
        (swish(r, .22, 250, 1800, .8), 0, .8),
        (modal(seconds(1), [188, 452, 811, 1320, 2240], [.22, .16, .1, .06, .03], [1, .8, .6, .4, .3], r, .03), .18, .9),
        (hull('H', t), .18, .7),
    )))
foe('Zebra', 'stripes slide over the road',
    lambda r, t: steps(mix((hiss(r, .14, 700, 3600), 0, .7), (bar(hz('D5'), .04), 0, .5)), 0, .2, .4, .6),
    'pedestrians first, with force', lambda r, t: tail(mix(
        (hull('K', t), 0, 1),
        (hum(.4, 73, 147, bright=700), 0, .9),
        (swish(r, .4, 300, 4500, .3), .02, 1),
        (phrase(61, 'D4+A4', hold=.2), .02, .3),
    )), 2)
foe('Lasttrain', 'mind the platform edge', lambda r, t: tail(mix((phrase(11, 'A4 F#4 D4 A3', .28, .3, .7), 0, .7),
    (hiss(r, 1.6, 200, 1200, ((0, 0), (.9, 1), (1, 0))), 0, .5)), 'bay', .3),
    'it passes at full speed', lambda r, t: tail(mix(
        (hum(1.5, 196, 208, 155, bright=1800), 0, .6),
        (sweep(pink(seconds(1.8), r), line(seconds(1.8), (0, 300), (.45, 4200), (1, 260)), .8) * line(seconds(1.8), (0, 0),
            (.45, 1), (1, 0)), 0, 2),
        *[(hull('H', k % 3), .15 + .16 * k, .8 - .05 * k) for k in range(9)],
    ), 'bay', .2), 5)

# 5, the whalebone desert

foe('Chainsnake', 'a line runs through the sand',
    lambda r, t: mix((hiss(r, .7, 1200, 6000, ((0, 0), (.5, 1), (1, 0))), 0, .6), (chain(r, .5, 9), .1, .4)),
    'the chain draws tight',
    lambda r, t: mix((chain(r, .35, 26), 0, 1), (hum(.3, 110, 190, bright=1100), .1, .5), (bite(r, 520, 1.6), .34, 1)))
foe('Driedshark', 'a fin cuts the dune',
    lambda r, t: mix((hiss(r, .6, 800, 5200, ((0, 0), (.8, 1), (1, 0))), 0, .8), (hum(.55, 65, 98, bright=400), 0, .6)),
    'it bites like a plank', lambda r, t: mix(
        (swish(r, .16, 500, 3500, .9), 0, .7),
        (bite(r, 330, 1.3), .14, 1),
        (modal(seconds(.3), [240, 610, 1130], [.04, .025, .015], [1, .6, .3], r, .05), .15, .8),
        (crunch(r, .08, 16), .16, .5),
    ))
foe('Sandsnail', 'the last grains run out',
    lambda r, t: mix((hiss(r, .9, 3000, 10000, ((0, .8), (.8, .4), (1, 0))), 0, .5), (bar(hz('B5'), .05), .8, .5)),
    'it turns over, and time drags', lambda r, t: tail(mix(
        (latch(r, 420, 1.4), 0, .7),
        (fm(glide(seconds(1), 587, 147, .5), .5, 1.6, seconds(1)) * line(seconds(1), *ARCH), .06, .8),
        (steps(bar(hz('D5'), .06), .1, .26, .5, .84), 0, .5),
    ), wet=.25))
cue('SE_Foe', 'Urchin_Attack', 'it wanted to be close', 2,
    -18)(lambda r, t: tail(mix((blast(r, 1), 0, .9), (debris(r, .02, .4, 18, 3200), .02, .7)), 'bay', .14))
foe('Roller', 'the road roller reverses',
    lambda r, t: steps(hum(.22, hz('A4'), bright=2200, shape=((0, 0), (.05, 1), (.9, 1), (1, 0))), 0, .42, .84),
    'it rolls over, then back', lambda r, t: tail(mix(
        (low(pink(seconds(1.1), r), 300) * line(seconds(1.1), *ARCH), 0, 2.2),
        (crunch(r, .9, 130, 3200), .05, 1.1),
        (hull('H', t), .1, .8),
        (hull('H', 2), .7, .8),
    )), 2)
foe('Ballast', 'the dunes part and something breathes', lambda r, t: tail(mix(
    (hum(2.2, 55, 73.4, 110, 92.5, bright=600), 0, 1),
    (hiss(r, 1.8, 200, 2600, ((0, 0), (.4, 1), (1, 0))), .2, .5),
), 'bay', .4),
    'water from its blowhole', lambda r, t: tail(mix(
        (blast(r, 1.6), 0, .5),
        (hiss(r, 1.9, 400, 7000, ((0, 0), (.06, 1), (.5, .7), (1, 0))), 0, 1.6),
        (hum(1.4, 82, 49, bright=420), .1, 1),
    ), 'bay',
        .25), 5)

# 6, the black smokers

foe('Boilercrab', 'a safety valve begins to sing', lambda r, t: mix(
    (hum(.9, 700, 1480, bright=4200, shape=((0, 0), (.9, 1), (1, 0))), 0, .4),
    (hiss(r, .9, 3000, 9000, ((0, 0), (.9, 1), (1, 0))), 0, .5),
),
    'steam over everybody',
    lambda r, t: mix((latch(r, 380, 2), 0, .8), (hiss(r, .9, 700, 9000), .03, 1.6), (report(r, 1.6), .03, .4)))
foe('Kettlehorse', 'a lid dances',
    lambda r, t: steps(modal(seconds(.1), [1180, 2630, 4100], [.016, .01, .006], [.7, .5, .3], r, .03), 0, .11, .2, .32, .4, .47),
    'a jet from the spout', lambda r, t: mix(
        (hum(.4, 1175, 1568, bright=5000), 0, .25),
        (hiss(r, .5, 1800, 10000), 0, 1.2),
        (hiss(r, .25, 400, 1600), .3, .6),
    ))
foe('Steamerclam', 'white steam from the basket', lambda r, t: mix(
    (hiss(r, .7, 900, 5200, ((0, 0), (.5, 1), (1, 0))), 0, .8),
    (modal(seconds(.15), [410, 1010], [.03, .015], [.8, .4], r, .04), .5, .5),
),
    'three dumplings', lambda r, t: mix(
        *[(mix(
            (tone(glide(seconds(.12), 520, 190), seconds(.12)) * decay(seconds(.12), .025), 0, 1),
            (hiss(r, .1, 900, 4200), 0, .6),
        ), .13 * k, 1) for k in range(3)],
        (modal(seconds(.15), [380, 940], [.03, .015], [.8, .4], r, .04), 0, .6),
    ))
foe('Cooker', 'the lid is screwed tight',
    lambda r, t: steps(mix((hiss(r, .16, 900, 3200), 0, .4), (latch(r, 620, 1.4), .13, .9)), 0, .3, .6),
    'everything is done at once', lambda r, t: tail(mix(
        (blast(r, 1.5), 0, .9),
        (hiss(r, 1.1, 800, 9000), .02, 1.4),
        (modal(seconds(1.2), [620, 1490, 2650, 3900], [.25, .18, .1, .06], [.8, .7, .4, .3], r, .03), .25, .5),
    )), 2)
foe('Caterer', 'dish up!', lambda r, t: tail(mix((steps(modal(seconds(.5), [587, 1440, 2640, 3900], [.12, .08, .05, .03],
    [1, .7, .5, .3], r, .01), 0, .18, .36), 0, .9), (phrase(61, 'A3+D4 A3+D4 D4+F#4', .18, .14, .5), 0, .6)), 'hull', .25),
    'eight arms serve', lambda r, t: tail(mix(
        *[(modal(seconds(.35), [f, f * 2.4, f * 4.3], [.07, .045, .02], [.9, .6, .3], r,
            .03), .08 * k, .7) for k, f in enumerate(r.uniform(380, 900, 8))],
        (blast(r, 1.8), .62, .7),
        (hiss(r, 1.1, 700, 8000), .62, 1),
    ), 'hull', .2), 5)

# 7, the mirror flats

foe('Mirrorgull', 'a shadow in the water, first',
    lambda r, t: tail(mix((hum(.4, 820, 1480, 1650, 900, bright=2600)[::-1], 0, .4), (bell(hz('E6'), .06), .3, .3)), wet=.2),
    'it comes from the wrong side',
    lambda r, t: mix((swish(r, .3, 5200, 700, .85), 0, 1), (bite(r, 1500, .7), .27, .9), (hiss(r, .2, 2500, 9000), .27, .5)))
foe('Carbonshrimp', 'the sheet turns blue',
    lambda r, t: mix((swish(r, .35, 1500, 7000, .6), 0, .8), (bar(hz('A5'), .05), .28, .5), (bar(hz('A5'), .05), .38, .25)),
    'pressed through to the third copy',
    lambda r, t: mix(*[(mix((latch(r, 1300, .8), 0, .8), (bite(r, 1050, .6), 0, .6)), .1 * k, .6 ** k) for k in range(3)]))
foe('Hornling', 'a very long breath in', lambda r, t: hiss(r, 1, 400, 2600, ((0, 0), (.9, 1), (1, 0))),
    'I am here, says the horn', lambda r, t: tail(hum(1.1, (147, 165)[t], (147, 165)[t] * 1.01, (147, 165)[t] * .94, bright=1500,
        shape=((0, 0), (.06, 1), (.8, .9), (1, 0))), 'bay', .4))
foe('Copier', 'green light from left to right',
    lambda r, t: mix((hum(1, 294, 440, bright=1600), 0, .4), (hiss(r, 1, 2500, 7000, ARCH), 0, .3), (latch(r, 900, 1), 1, .7)),
    'your own mecha, still warm', lambda r, t: tail(mix(
        (steps(mix((swish(r, .15, 800, 5000, .7), 0, .7), (latch(r, 1000, .9), .1, .6)), 0, .17, .34), 0, 1),
        (report(r, 1.8), .5, .9),
        (hull('P', t), .5, .6),
    )), 2)
foe('Carbon', 'a lamp that looks like somebody', lambda r, t: tail(mix((bell(hz('B4'), .35), 0, .5),
    (bell(hz('F#5'), .3), .35, .35), (hum(1.5, 123.5, bright=500), 0, .5)), 'bay', .25),
    'three at once', lambda r, t: tail(mix(*[(mix(
        (bite(r, 300, 2), 0, 1),
        (hum(.7, 140, 62, bright=900), 0, .8),
        (blast(r, 1), .02, .4),
    ), .16 * k, .95 - .2 * k) for k in range(3)]), 'bay', .25), 5)

# 8, the tidegate

foe('Watchray', 'a beam passes over the ground',
    lambda r, t: mix((hum(.9, 220, 233, 220, bright=900), 0, .6), (hiss(r, .9, 1500, 4500, ((0, 0), (.5, 1), (1, 0))), 0, .4)),
    'caught in the light', lambda r, t: mix(
        (latch(r, 700, 1.4), 0, .7),
        (fm(np.full(seconds(.45), hz('A4')), 7.1, 3 + 2 * white(seconds(.45), r), seconds(.45)) * decay(seconds(.45), .09), .03,
            .8),
        (high(white(seconds(.2), r), 3000) * decay(seconds(.2), .02), .03, .7),
    ))
foe('Sealsnake', 'a strip of tape comes off its roll', lambda r, t: crunch(r, .5, 120, 8500),
    'sealed, with effect from today', lambda r, t: mix(
        (crunch(r, .14, 50, 9000), 0, .8),
        (hiss(r, .1, 700, 3500), .12, .7),
        (hull('S', t), .16, .8),
        (hull('K', t), .16, .5),
    ))
foe('Stampclam', 'a round shadow grows',
    lambda r, t: mix((swish(r, .6, 2400, 300, .9), 0, .8), (hum(.6, 196, 98, bright=500), 0, .5)),
    'received', lambda r, t: tail(mix(
        (hull('K', t), 0, 1.1),
        (hull('H', t), 0, .9),
        (modal(seconds(.2), [130, 290, 520], [.04, .025, .015], [1, .6, .3], r, .03), 0, 1),
        (hiss(r, .15, 600, 2500), .1, .4),
    )))
foe('Lampshoal', 'many small lights close a ring', lambda r, t: mix(*[(bar(hz(n), .05), .055 * k, .35 + .04 * k) for k,
    n in enumerate('D6 A5 F#5 B5 E6 D6 A5 F#6 B5 D6 A6'.split())]),
    'all of them together', lambda r, t: mix(
        *[(bar(f, .03), at, .4) for f, at in zip(r.uniform(1100, 3200, 14), np.sort(r.uniform(0, .3, 14)))],
        (hiss(r, .45, 1500, 8000), 0, .7),
        (report(r, .8), .28, .5),
    ))
foe('Inspector', 'a form, a pen, a look', lambda r, t: mix(
    (swish(r, .18, 1500, 6000, .5), 0, .6),
    (latch(r, 2400, .3), .24, .9),
    (steps(hiss(r, .07, 2500, 8000), .4, .5, .62), 0, .5),
),
    'adequate', lambda r, t: mix(
        (swish(r, .2, 400, 3800, .85), 0, .8),
        (bite(r, 420, 1.8), .18, 1),
        (hull('K', t), .18, .8),
        (hull('S', t), .4, .4),
    ), 2)
foe('Pier', 'three long blasts, very far down', lambda r, t: tail(steps(hum(.8, 55, 73.4, 73.4, 69, bright=700,
    shape=((0, 0), (.1, 1), (.8, .9), (1, 0))), 0, 1, 2), 'bay', .45),
    'a harbour puts its foot down', lambda r, t: tail(mix(
        (blast(r, 2.4), 0, .7),
        (hull('H', t), 0, 1.4),
        (hull('H', 2), .09, 1),
        (chain(r, 1, 36), .15, .7),
        (low(drive(hum(1, 49, 37, bright=300), 2), 300), 0, .9),
    ), 'bay', .3), 5)
