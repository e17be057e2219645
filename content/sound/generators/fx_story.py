"""What the stories ask for by the keys of world/cues.tsv. None loops: each has an end of its own."""
import numpy as np

from cue import bar, bell, chain, crunch, cue, hz, latch, phrase, swish
from dsp import SR, band, decay, glide, line, low, mix, modal, pink, seconds, sweep, tone, white
from fx_battle import tail
from fx_world import far, gusts, hermit, kite, servo
from instruments import hull


def story(name, use, level=-17):
    return cue('SE_Story', f'Story_{name}', use, 1, level)


def fading(x, rise=.15, fall=.6):
    """Comes out of nothing and goes back into it; rise and fall are shares of its length."""
    return x * line(len(x), (0, 0), (rise, 1), (fall, 1), (1, 0)) ** 1.5


def knock(r, f, half=.02):
    """A blow on wood or on the ground."""
    n = seconds(half * 9)
    return modal(n, [f, f * 1.7, f * 2.9], [half, half * .6, half * .3], [1, .5, .25], r, .04) + .3 * band(white(n, r), f * 2,
        f * 12) * decay(n, half * .3)


def rub(r, length, lo, hi, grain):
    """One thing dragged over another, catching about `grain` times a second."""
    n = seconds(length)
    catches = np.abs(low(white(n, r), grain))
    return band(white(n, r), lo, hi) * (.25 + catches / catches.max()) * np.hanning(n) ** .5


def drop(r, f):
    n = seconds(.14)
    return tone(glide(n, f, f * r.uniform(1.6, 2.1)), n) * decay(n, .016, .002)


def water(r, length):
    n = seconds(length)
    drops = [(drop(r, r.uniform(350, 1300)), r.uniform(.03, length * .8), r.uniform(.05, .25)) for _ in range(int(length * 18))]
    return mix(band(white(n, r), 400, 5000) * decay(n, length / 7, .012), *drops)


def crockery(r, count):
    return mix(*[(modal(seconds(.3), [f, f * 2.4], [.04, .02], [1, .4], r, .02), r.uniform(0, .5), r.uniform(.3, 1))
        for f in r.uniform(2200, 3600, count)])


def writing(r, lo, hi):
    starts = np.cumsum(r.uniform(.09, .22, 9))
    return mix(*[(rub(r, r.uniform(.06, .16), lo, hi, 140), at, r.uniform(.5, 1)) for at in starts])


def lamp(start, end, length):
    n = seconds(length)
    f = glide(n, hz(start), hz(end))
    return fading(tone(f, n) + .25 * tone(f * 2, n), .08, .35)


@story('Paper', 'a page is turned, a form unfolded', -21)
def paper(r, take):
    return mix(swish(r, .3, 1800, 5000), (crunch(r, .22, 30, 8000), .1, .7), (swish(r, .22, 4200, 1500, .3), .36, .8))


@story('Footsteps_Run', 'someone comes running', -19)
def footsteps_run(r, take):
    return tail(mix(*[(mix(knock(r, 170 + 20 * (k % 2)), (crunch(r, .04, 8), 0, .5)), .19 * k, .25 + .11 * k) for k in range(8)]),
        'deck')


@story('Footsteps_Slow', 'bare feet, slowly', -23)
def footsteps_slow(r, take):
    return tail(mix(*[(mix(low(knock(r, 130 + 12 * (k % 2)), 900), (rub(r, .09, 700, 2400, 60), .03, .2)), .62 * k, 1)
        for k in range(4)]), 'deck')


@story('Lamp_Off', 'the red lamp sighs and goes out', -20)
def lamp_off(r, take):
    return mix((lamp('A4', 'D4', .7), 0, .3), (swish(r, .7, 1400, 400, .2), 0, .5), (latch(r, 800), .66, .8))


@story('Lamp_On', 'the lamp comes back, higher than it went', -20)
def lamp_on(r, take):
    return mix(latch(r, 1000), (lamp('A4', 'D5', .45), .05, .3), (bar(hz('A5'), .12), .36, .35))


@story('Lamp_Blink', 'the red lamp blinks in haste', -20)
def lamp_blink(r, take):
    return mix(*[(mix((latch(r, 1500, .3), 0, .6), (bar(hz('F#5'), .025), 0, .6)), .13 * k, 1) for k in range(6)])


@story('Crab_Walk', 'many legs on hard ground', -19)
def crab_walk(r, take):
    return tail(fading(mix(*[(hermit(r, k % 3), .23 * k, 1) for k in range(7)])), 'deck')


@story('Drawer', 'a drawer is pulled open', -20)
def drawer(r, take):
    return mix(
        (knock(r, 320, .01), 0, .4),
        (rub(r, .42, 180, 1300, 70), .02, 1.3),
        (knock(r, 210), .43, .9),
        (crockery(r, 2), .44, .05),
    )


@story('Tick', 'a chair leg finds the floor', -22)
def tick(r, take):
    return tail(knock(r, 420, .014), 'deck')


@story('Music_Box', 'the tune of an ice cream van', -18)
def music_box(r, take):
    return tail(phrase(10, 'A5 F#5 A5 B5 A5 F#5 D5 . E5 F#5 E5 D5', .24, .3, .7), 'deck', .2)


@story('Mech_Start', 'an engine catches, with a scrap of the ice cream tune', -14)
def mech_start(r, take):
    n = seconds(2.4)
    turns = line(n, (0, 7), (.25, 9), (.45, 30), (1, 21))
    engine = band((tone(turns * 3, n, 'saw') + white(n, r)) * (.6 + .4 * tone(turns, n)), 90, 800)
    return mix(latch(r, 600, 2), (fading(engine, .05), .08, .8), (phrase(10, 'A5 F#5 A5 B5', .2, .25, .4), 1.2, .35))


@story('Mech_Far', 'something huge moves far away', -18)
def mech_far(r, take):
    return far(mix(hull('H', 0), (servo(r, 1, 90, 130), .3, .15), (hull('H', 1), 1.2, .8), (chain(r, .4, 6), 1.3, .2)), .5)


@story('Alarm', "the pier's alarm, twice", -16)
def alarm(r, take):
    n = seconds(.5)
    return tail(mix(*[(fading(band(tone(hz(note), n, 'saw'), 250, 3200), .04, .85), .55 * k, 1) for k,
        note in enumerate(['F#4', 'D4'] * 2)]), wet=.2)


@story('Stamp', 'a rubber stamp comes down', -17)
def stamp(r, take):
    return tail(mix(knock(r, 150, .025), (crunch(r, .02, 8, 4000), 0, .6), (latch(r, 1300, .2), .2, .2)), 'deck')


@story('Pier_Step', 'the pier takes a step, and the cups ring', -14)
def pier_step(r, take):
    return tail(mix(hull('H', 2), (hull('K', 0), 0, .7), (crockery(r, 9), .1, .1)), wet=.2)


@story('Wind', 'one gust', -21)
def wind(r, take):
    n = seconds(3.2)
    whistle = sweep(white(n, r), line(n, (0, 480), (.45, 880), (1, 420)), 9, 'band')
    air = gusts(n, r, 150, 1500)
    return fading(air / air.std() + .5 * whistle / whistle.std(), .35, .5)


@story('Marble', 'a marble drops and rolls over boards', -22)
def marble(r, take):
    bounces = [(knock(r, 1300, .005), .5 * (1 - .62 ** k), .8 ** k) for k in range(7)]
    return mix(*bounces, (fading(rub(r, 1.4, 500, 1500, 25), .1, .3), .45, .7))


@story('Tyre', 'a tyre rolls by', -19)
def tyre(r, take):
    bumps = [(low(knock(r, 95, .035), 500), .3 * k, .6) for k in range(6)]
    return fading(mix((rub(r, 1.9, 90, 700, 30), 0, 2), (crunch(r, 1.6, 60, 3000), .1, .15), *bumps), .3, .55)


@story('Forklift', 'it backs up: three warnings', -19)
def forklift(r, take):
    n = seconds(.3)
    warning = fading(band(tone(hz('B5'), n, 'square'), 700, 3200), .04, .9)
    return tail(mix((servo(r, 1.6, 130, 170), 0, .3), *[(warning, .55 * k, .5) for k in range(3)]), 'deck', .2)


@story('Container_Door', 'a bolt, a hinge, a steel door', -16)
def container_door(r, take):
    n = seconds(.8)
    creak = band(tone(line(n, (0, 60), (.5, 110), (1, 75)) * (1 + .1 * white(n, r)), n, 'saw'), 600, 1900)
    return tail(mix(latch(r, 480, 2), (fading(creak), .2, .7), (hull('H', 1), .95, .5)))


@story('Ding', 'the bell that calls the next number', -18)
def ding(r, take):
    return mix(bell(hz('F#5'), .22, r), (bell(hz('D5'), .3, r), .35, 1))


@story('Shutter', 'a roller shutter comes down', -16)
def shutter(r, take):
    slats = [(latch(r, r.uniform(500, 900)), 1.1 * (k / 26) ** .8, .35) for k in range(26)]
    return tail(mix((rub(r, 1.15, 300, 2500, 50), 0, .5), *slats, (hull('H', 0), 1.12, .7), (knock(r, 240), 1.12, .8)), 'deck')


@story('Pen', 'a nib writes', -25)
def pen(r, take):
    return writing(r, 3200, 7500)


@story('Pencil', 'a pencil writes', -25)
def pencil(r, take):
    return writing(r, 1200, 4500)


@story('Key', 'a key goes in and turns', -20)
def key(r, take):
    return mix(
        (chain(r, .12, 4), 0, .4),
        (rub(r, .14, 2500, 7000, 200), .15, .4),
        (latch(r, 1400, .4), .42, .6),
        (latch(r, 720, 1.4), .55, 1),
    )


@story('Gull', 'an iron gull whose cry ends as a horn', -18)
def gull(r, take):
    return mix(kite(r, 0), (phrase(59, 'A4', hold=.25), .52, .25))


@story('Mud_Run', 'running through mud', -19)
def mud_run(r, take):
    return mix(*[(mix(low(water(r, .22), 1600), (knock(r, 110), 0, .3), (drop(r, 190), .11, .4)), .27 * k, r.uniform(.7, 1))
        for k in range(6)])


@story('Splash', 'something lands in water', -17)
def splash(r, take):
    return tail(mix((drop(r, 140), 0, 1), water(r, 1)), 'deck')


@story('Bell_Buoy', 'buoy bells, near and far', -19)
def bell_buoy(r, take):
    return mix(bell(hz('D5'), .45, r), (far(bell(hz('A4'), .4, r)), 1.1, .8), (bell(hz('D5'), .4, r), 2.1, .6))


@story('Horn', "one long blast of a ship's horn", -14)
def horn(r, take):
    n = seconds(1.9)
    rise = line(n, (0, .94), (.08, 1), (.9, 1), (1, .97))
    return tail(fading(low(tone(hz('D3') * rise, n, 'saw') + .7 * tone(hz('A3') * rise, n, 'saw'), 1300), .06, .82), 'bay', .25)


@story('Kettle', 'water comes to the boil', -21)
def kettle(r, take):
    n = seconds(2.6)
    bubbles = [(drop(r, r.uniform(250, 800)), r.uniform(0, 2.4), r.uniform(.1, .4)) for _ in range(60)]
    whistle = tone(glide(n, hz('F#6'), hz('A6')) * (1 + .004 * np.sin(2 * np.pi * 7 * np.arange(n) / SR)), n)
    return fading(mix((band(white(n, r), 1500, 6000), 0, .12), (whistle * line(n, (0, 0), (.45, 0), (1, 1)), 0, .15), *bubbles),
        .1, .8)


@story('Drip', 'three drops', -23)
def drip(r, take):
    return tail(mix(*[(drop(r, f), .7 * k, 1) for k, f in enumerate((880, 990, 740))]), wet=.3)


@cue('UI', 'Soup_Hop', 'a token hops from dumpling to dumpling', 3, -25)
def soup_hop(r, take):
    return mix((drop(r, hz(('D5', 'F#5', 'A5')[take])), 0, 1), (water(r, .25), .01, .25))


@story('Small_Wave', 'one very small wave', -20)
def small_wave(r, take):
    n = seconds(2.6)
    swell = sweep(pink(n, r), line(n, (0, 300), (.35, 2600), (1, 900))) * line(n, (0, 0), (.35, 1), (1, 0)) ** 2
    return mix(swell / np.abs(swell).max(), (water(r, 1.4), .85, .2))


@story('Flashlight', "a torch's switch", -24)
def flashlight(r, take):
    return mix(latch(r, 1900, .3), (latch(r, 1600, .3), .09, .7))
