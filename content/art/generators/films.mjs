// The films that open the game and its chapters. Each drawing says where it lies in the picture of 1136 x 640; the graphs in
// views/films move them.
import { PAL, INK, mix, ramp, rp, sp, taper, circ, box, path, line, at, clip, plate, lin, rad, times, rod } from './ink.mjs';
import { LAYERS, PROP, layer, tonesOf } from './scene.mjs';
import { PLACES } from './places/all.mjs';
import { LIT, rect, faint, cloud, slicedSun } from './places/land.mjs';
import { isle, ferry, pylon } from './places/highisles.mjs';
import { whale, school } from './places/tidegate.mjs';

const B = PAL.base, M = PAL.material, FRAME = box(0, 0, 1136, 640, 0), NIGHT = '#1B2456';

const fall = (d, ...stops) => {
  const [id, fade] = lin(stops);
  return fade + path(d, `url(#${id})`);
};

const shine = (x, y, r, colour, share = 0.8, ry = r) => {
  const [id, halo] = rad([[0, colour, share], [0.4, colour, share * 0.4], [1, colour, 0]]);
  return halo + path(circ(x, y, r, ry), `url(#${id})`);
};

const sprinkle = (n, deep) =>
  path(
    times(n, i => circ((i * 211 + ((i * i * 7) % 90)) % 1136, (i * 71 + ((i * 13) % 40)) % deep, i % 5 ? 1.2 : 2.1)),
    B.foam, 'opacity=".8"',
  );

/** A place as it lies there for everybody. */
const place = (biome, without = ['front']) =>
  clip(FRAME, LAYERS.filter(([name]) => !without.includes(name)).map(([name]) => layer(biome, name, PLACES[biome])).join(''));

// ---- 1: the timetable. Every ship on it has its way to the sea, and its lamp ----
const ROWS = 7, ROW = 640 / ROWS;

const hull = 'M-58 0H62L46 24H-44z';
const SHIPS = [
  path(hull, B.foam) + path(rect(-30, -18, 56, 16) + rect(-10, -34, 14, 14), B.foam) + path(rect(-10, -30, 14, 5), B.coral),
  path(hull, B.foam) + path('M-4-4V-50L40-4zM-10-4V-42L-40-4z', B.buoy),
  path(hull, B.foam) + path(rect(-44, -14, 24, 12), B.coral) + path(rect(-16, -14, 24, 12), B.buoy)
    + path(rect(12, -14, 24, 12) + rect(-30, -28, 24, 12), B.glass),
  path(hull, B.foam) + path(rect(20, -34, 20, 32), B.foam) + line('M-30-2V-40L10-14', B.foam, 5),
  path('M-40 0H48L38 24H-32z', B.foam) + path(rect(-10, -30, 30, 28), B.foam) + path(rect(-30, -40, 13, 38), B.coral),
  path(hull, B.foam) + path(rect(-36, -14, 74, 12) + rect(-24, -26, 52, 10) + rect(-8, -38, 24, 10), B.foam)
    + path(rect(-2, -50, 12, 11), B.coral),
  path(hull, B.foam) + line('M-24-2V-36M20-2V-36M-24-34L20-4', B.foam, 5) + path(circ(-2, -14, 9), B.buoy),
];

const row = i => {
  const y = i * ROW, middle = y + ROW / 2, turn = -90 + i * 47, half = turn / 12 + 20;
  const hand = (angle, length) => {
    const [x, y] = [Math.cos, Math.sin].map(share => (share((angle * Math.PI) / 180) * length).toFixed(1));
    return `M92 ${middle}l${x} ${y}`;
  };
  return (
    plate(box(-8, y + 2.5, 1152, ROW - 5, 5), '#2B3A63', { s: 7, h: 2.4, ow: 4 })
    + path(circ(22, middle, 8) + circ(1114, middle, 8), M.brass, `stroke="${INK}" stroke-width="3"`)
    + path(circ(92, middle, 29), B.foam, `stroke="${INK}" stroke-width="3.4"`)
    + line(hand(turn, 22), INK, 4)
    + line(hand(half, 14), B.coral, 5)
    + path(box(142, y + 12, 196, ROW - 24, 6), '#1D2848')
    + at(238, middle + 8, SHIPS[i])
    + times(13, k => path(box(360 + k * 40, y + 14, 36, ROW - 28, 4), '#1D2848')
      + path(rect(360 + k * 40, middle - 1, 36, 2), '#2B3A63'))
    + path(times(12 - ((i * 5) % 4), k => circ(378 + k * 40, middle, 5)), mix(B.buoy, '#1D2848', 0.12))
    + line(`M${866 - ((i * 5) % 4) * 40} ${middle + 4}q11-16 22 0t22 0`, B.glass, 6)
    + path(circ(1030, middle, 24), INK)
    + path(circ(1030, middle, 18), '#39406A')
  );
};

// ---- 2: ten cable cars at dusk, and one of them has its light on ----
const UP = -0.246; // how steep the rope is
const ropeAt = x => 428 + (x - 568) * UP;

const crests = (k, y) => Array.from({ length: 8 }, (_, i) => [60 + i * 150, y - 10 - ((i * 7 + k * 5) % 6) * 5]);

const isles = () => {
  const b = { ...PAL.biome.cablecars, sky: ['#2A3570', '#7E6AA6', '#FFB48E'], far: '#7A74AE', mid: '#4E5590' };
  const [far] = tonesOf(b, 'far'), [mid] = tonesOf(b, 'mid');
  const sea = (y, colour, k) =>
    path(
      sp([[-20, 660, 1], [-20, y, 1], ...crests(k, y), [1160, y, 1], [1160, 660, 1]]),
      colour,
    );
  return clip(
    FRAME,
    fall(FRAME, [0, '#212B62'], [0.45, '#7A68A4'], [0.8, '#FFB48E'])
      + sprinkle(34, 190)
      + shine(880, 410, 330, '#FFD9A8', 0.7)
      + slicedSun([880, 420, 92], '#FFE7C4', '#F0A08E')
      + faint(cloud(300, 150, 240) + cloud(760, 220, 220), '#FFC9B0', 0.35)
      + at(210, 560, isle(far, 0, mix(far.b, B.coral, 0.2), 250), 0.9)
      + at(610, 590, isle(far, 0, mix(far.b, B.coral, 0.2), 230), 0.7)
      + sea(500, mix('#B79AC0', '#FFD2BC', 0.35), 0)
      + at(1010, 640, isle(mid, 0, mix(mid.b, B.coral, 0.3), 440), 1.08)
      + sea(556, '#8E7DB4', 3)
      + at(330, 660, pylon(mid), 1.06)
      + sea(612, '#5D5A97', 5)
      + line(`M-20 ${ropeAt(-20)}L1160 ${ropeAt(1160)}`, '#232B5C', 4),
  );
};

const DARK_CAR = { b: '#333C72', l: '#454F8A', s: '#262D5C', d: '#1E2550' };
const car = lit =>
  (lit ? shine(0, 52, 120, '#FFD98A', 0.85) : '')
  + ferry({ ...DARK_CAR, ...(lit && { l: '#5B5F96' }) }, 0, lit ? B.coral : '#4A3F70').replaceAll(LIT,
    lit ? '#FFE9B4' : '#1E2550');

// ---- 3: somebody went after it ----
const FAR = 214;

const mud = () =>
  fall(FRAME, [0, '#8CBDB0'], [0.2, '#CFE3CE'], [0.335, '#FBE6D8'])
  + faint(cloud(250, 96, 230) + cloud(830, 62, 260) + cloud(1010, 150, 190), '#FFFFFF', 0.5)
  + shine(640, FAR, 300, '#FFF3DC', 0.9, 130)
  + clip(rect(0, 0, 1136, FAR), slicedSun([640, 196, 64], '#FFF8E6', '#F3D6C4'))
  + fall(rect(0, FAR, 1136, 640 - FAR), [0, '#D9D3B8'], [0.2, '#AEB694'], [1, '#68806F'])
  + line(
      times(17, i => {
        const y = FAR + 12 + 400 * (i / 16) ** 1.8, w = 34 + i * 14;
        return times(Math.ceil(1240 / (w * 4)),
          k => `M${((i * 137) % 90) - 60 + k * w * 4} ${y.toFixed(0)}q${w * 0.5}-${2 + i * 0.8} ${w} 0t${w} 0`);
      }),
      '#6F8674', 2.6, 'opacity=".45"',
    );

const GREEN_MARK = { b: '#4E7F7B', l: '#8FB5A6', s: '#3A6468', d: '#2B4C55' },
  RED_MARK = { b: '#C96A5A', l: '#EDA58C', s: '#8E4F55', d: '#5E3D4C' };

/** A boot, as the mud remembers it. */
const SOLE = sp([[-19, -40], [-2, -55], [18, -46], [24, -20], [15, 1], [-12, 3], [-24, -16]])
  + sp([[-13, 14], [13, 11], [16, 30], [6, 45], [-9, 43], [-15, 30]]);
const print = () =>
  at(0, 3, path(SOLE, '#E4E6CC', 'opacity=".7"'))
  + path(SOLE, '#3F5A50')
  + clip(SOLE, at(3, 4, path(SOLE, '#536F60')) + line('M-30-30h60M-30-10h60M-30 28h60', '#3F5A50', 4));
const filled = () =>
  path(SOLE, '#8FD6D8')
    + clip(SOLE, path(rect(-30, -30, 60, 9) + rect(-30, -4, 60, 6) + rect(-30, 22, 60, 8), '#FFFFFF', 'opacity=".75"'))
  + line(SOLE, '#F5FFFA', 3);

/** What comes back over the mud, as thin as a hand: from its edge to the horizon. */
const returning = () => {
  const edge = Array.from({ length: 19 }, (_, i) => [-40 + i * 68, 176 + ((i * 7) % 5) * 5 - (i % 2) * 13]);
  const sheet = sp([[-40, 0, 1], [1190, 0, 1], ...edge.toReversed()]);
  return (
    fall(sheet, [0, '#FDEBDD'], [0.35, '#A9DAD4'], [1, '#6FBFC0'])
    + clip(sheet, line(times(6, i => `M${-40 + (i * 173) % 120} ${22 + i * 25}${times(7, () => 'q40-7 80 0t80 0')}`),
      '#FFFFFF', 3, 'opacity=".55"'))
    + line(sp(edge, false), '#FFFFFF', 9, 'opacity=".95"')
  );
};

// ---- 4: it is half past six, and always was ----
const R = 214;
const CLOCK = [568, 320];
const clock = () =>
  path(FRAME, '#262C58')
  + line(times(9, i => `M0 ${i * 76 + 10}H1136`)
    + times(9, k => times(9, i => `M${i * 142 + (k % 2) * 71} ${k * 76 + 10}v76`)), '#1C2149', 5)
  + shine(...CLOCK, 470, '#FFD98F', 0.5)
  + at(
      ...CLOCK,
      path(circ(0, 0, R + 34), INK)
        + path(circ(0, 0, R + 26), M.brass)
        + path(circ(0, 0, R + 8), INK)
        + path(circ(0, 0, R), '#FFEFC8')
        + clip(circ(0, 0, R), path(sp([[-60, R + 20, 1], [90, 150], [180, 20], [R + 10, -140, 1], [R + 60, R, 1]]), '#F3CF96'))
        + times(60, i => at(0, 0, path(rect(-2, -R + 10, 4, 12), '#8E7A78'), 1, i * 6))
        + times(12, i => at(0, 0, path(box(-6, -R + 12, 12, i % 3 ? 30 : 46, 2), INK), 1, i * 30))
        + at(0, 0, path(rp([[-10, 26], [10, 26], [9, -104], [0, -128], [-9, -104]], 3), INK), 1, 195),
    );
const minute = () => path(rp([[-8, 44], [8, 44], [6, -168], [0, -188], [-6, -168]], 3), INK)
  + path(circ(0, 0, 17), B.coral, `stroke="${INK}" stroke-width="5"`);

// ---- 5: a road of ribs ----
const desert = () =>
  fall(FRAME, [0, '#3F3F82'], [0.3, '#A0749E'], [0.56, '#FFC9A4'])
  + sprinkle(30, 150)
  + faint(cloud(240, 130, 230) + cloud(900, 190, 250), '#FFC7B8', 0.4)
  + shine(568, 360, 330, '#FFE2B4', 0.95)
  + slicedSun([568, 344, 104], '#FFF1D2', '#F5B39C')
  + fall(sp([[-10, 376, 1], [240, 366], [560, 372], [860, 362], [1150, 374, 1], [1150, 650, 1], [-10, 650, 1]]),
    [0, '#F3C3A2'], [0.3, '#C9919A'], [1, '#6E5A8E'])
  + line(times(12,
    i => `M${((i * 211) % 300) - 160} ${392 + i * i * 1.9}${times(4, () => `q${50 + i * 9}-${7 + i} ${100 + i * 18} 0t${100
    + i * 18} 0`)}`), '#7E6090', 3, 'opacity=".34"');

/** Two ribs before the low sun; their echo has no light of its own. */
const arch = echo =>
  times(2, side => {
    const way = [[372, 8], [404, -170], [322, -348], [166, -452], [40, -478]], rib = taper(way, 74, 64, 10);
    return at(
      0, 0,
      path(rib, echo ? '#FFFFFF' : '#A98AA8')
        + (echo
          ? ''
          : clip(
              rib,
              line(sp(way.map(([x, y]) => [x + 22, y - 12]), false), '#7A6494', 44)
                + line(sp(way.map(([x, y]) => [x - 32, y + 15]), false), '#FFE6C6', 17),
            ) + path(sp([[296, 22, 1], [330, 2], [376, -12], [424, 0], [462, 22, 1]]), '#B98593')),
      [side ? -1 : 1, 1],
    );
  });

// ---- 6: what is that in the pot ----
const pot = () =>
  fall(FRAME, [0, '#241A33'], [0.7, '#4A2B45'], [1, '#7A3F4E'])
  + shine(568, 640, 560, '#FF8A4C', 0.75, 300)
  + path(circ(568, 372, 392, 40), INK)
  + path(circ(568, 372, 380, 32), '#FFC38A');
const kettle = () => {
  const belly = sp([[176, 372, 1], [182, 470], [250, 610], [330, 680, 1], [806, 680, 1], [886, 610], [954, 470],
    [960, 372, 1], [760, 404], [568, 412], [376, 404]]);
  return (
    rod('M184 430Q86 420 92 490Q96 540 204 520', M.gun, 26)
    + rod('M952 430Q1050 420 1044 490Q1040 540 932 520', M.gun, 26)
    + plate(belly, M.gun,
      { s: 34, h: 7, ow: 6, in: path('M170 476Q568 540 966 476V508Q568 574 170 508z', B.coral)
      + path('M170 508Q568 574 966 508V516Q568 584 170 516z', B.foam) })
  );
};
const lid = () =>
  path(circ(568, 374, 404, 44), INK)
  + plate(sp([[168, 372, 1], [190, 316], [330, 236], [568, 204], [806, 236], [946, 316], [968, 372, 1], [780, 408],
    [568, 416], [356, 408]]), M.steel, {
    s: 26, h: 7, ow: 6, in: line('M200 344Q568 398 936 344', ramp(M.steel).deep, 5)
      + path(sp([[250, 320, 1], [330, 262], [470, 232, 1], [430, 262], [330, 318, 1]]), '#FFFFFF', 'opacity=".5"'),
  })
  + plate(rp([[536, 210], [540, 180], [596, 180], [600, 210]], 3), M.gun, { s: 6, ow: 5 })
  + plate(box(500, 146, 136, 42, 20), B.coral, { s: 9, h: 4, ow: 5 });

const puff = () =>
  path(
    sp([[-150, 40], [-190, -10], [-150, -70], [-84, -80], [-50, -134], [24, -146], [80, -104], [140, -96], [186, -36],
      [160, 40], [96, 66], [40, 96], [-40, 86], [-96, 70]]),
    '#FFF6EE',
  )
  + path(sp([[-120, 36], [-60, 10], [20, 30], [90, -10], [150, 6], [150, 40], [96, 62], [40, 92], [-40, 82], [-96, 66]]),
    '#F8E4DA', 'opacity=".8"');

// ---- 7: a lamp, and the other lamp ----
const EVEN = 342;
const still = () => {
  const half = () => sprinkle(70, EVEN - 30) + faint(cloud(230, 236, 200) + cloud(930, 190, 220), '#9DB4E0', 0.28);
  return (
    fall(FRAME, [0, '#101A44'], [0.36, '#34508E'], [0.534, '#C9B4CC'], [0.536, '#A99CBF'], [0.72, '#2F4A86'], [1, '#121D4A'])
    + half()
    + `<g opacity=".55">${at(0, EVEN * 2, half(), [1, -1])}</g>`
    + path(rect(0, EVEN - 1, 1136, 2.4), '#FFFFFF', 'opacity=".65"')
    + line([[568, 34, 4], [568, 80, 9], [568, 140, 15]].map(([x, w, h]) => circ(x, EVEN + 4, w, h * 0.32)).join(''),
      '#FFFFFF', 2, 'opacity=".4"')
  );
};
const post = () =>
  path(rp([[-6, 0], [-4, -196], [4, -196], [6, 0]], 0), '#1B2552')
  + path(rect(-13, -8, 26, 8) + rect(-9, -60, 18, 5), '#1B2552')
  + path(rp([[-24, -200], [-18, -248], [18, -248], [24, -200]], 2), '#33427C')
  + path(rp([[-32, -246], [0, -272], [32, -246]], 2) + rect(-28, -202, 56, 7), '#1B2552');
const flame = () =>
  shine(0, -222, 170, '#FFDB94', 0.8)
  + path(rp([[-21, -202], [-16, -246], [16, -246], [21, -202]], 2), '#FFF0C2')
  + path(rect(-1.5, -246, 3, 44), '#1B2552');

// ---- 8: how high it stands. Drawn at half its size ----
const TALL = 1000;
const wall = () => {
  const W = 568, top = 150, frame = rect(0, 0, W, TALL);
  const shaft = (x, w, lean) => `M${x} ${top}h${w}l${lean + w} 640h-${w * 3}z`;
  const [id, ray] = lin([[0, '#DFFBF2', 0.26], [1, '#DFFBF2', 0]]);
  const surface = `M-4 ${top}${times(10, i => `q15-${5 + (i % 3) * 2} 30 0t30 0`)}`;
  return clip(
    frame,
    fall(rect(0, 0, W, top + 20), [0, '#0B1230'], [1, '#31508A'])
      + path(times(46, i => circ((i * 97) % W, (i * 41) % (top - 16), i % 4 ? 0.8 : 1.4)), B.foam, 'opacity=".85"')
      + shine(410, 62, 90, '#EAF4FF', 0.5)
      + slicedSun([410, 62, 24], '#F4F8FF', '#31508A')
      + ray
      + fall(`${surface}V${TALL}H-4z`, [0, '#5FB4BE'], [0.12, '#2C7C9E'], [0.5, '#174A78'], [1, '#0C1F47'])
      + path(shaft(60, 30, -40) + shaft(220, 50, 0) + shaft(400, 34, 50), `url(#${id})`)
      + line(times(20, i => `M-10 ${top + 34 + i * 40}${times(6, k => `q${14 + ((i + k) % 3) * 3}-4 50 0t50 0`)}`), '#BFEFEA',
        1.4, 'opacity=".16"')
      + line(surface, '#F3FFFB', 3.4)
      + faint(`M-4 ${TALL - 70}${times(19, i => `q8-${5 + (i % 3) * 2} 16 0t16 0`)}V${TALL}H-4z`, '#DDF6F2', 0.3)
      + fall(rect(0, TALL - 64, W, 64), [0, '#5B7494'], [1, '#2B3A5E'])
      + line(`M-4 ${TALL - 64}H${W + 4}`, '#DDF6F2', 2),
  );
};
const deepTones = { b: '#123A66', l: '#2C6C92', s: '#0E2C54', d: '#071B3A' };
const beacon = (colour, light) =>
  path('M-9 0L-5-44H5L9 0z', '#E8E2DA')
  + path('M-8-12l1-9H7l1 9zM-6-31l1-8H5l1 8z', colour)
  + path(rect(-7, -54, 14, 10), light) + path('M-9-54L0-63 9-54z', colour)
  + path(rect(-40, -4, 80, 10), '#43557E');

/** The pier, far off and small: somebody has come to look. */
const caller = () =>
  path(rp([[-30, -26], [34, -28], [26, -8], [-24, -8]], 2), '#1E2A50')
  + path(rect(-12, -35, 20, 9) + rect(-22, -38, 6, 12), '#1E2A50')
  + path(times(4, i => rect(-18 + i * 11, -21, 5, 5)), LIT)
  + line('M-16-8l-5 4 3 4M4-8l-5 4 3 4M20-8l5 4-3 4', '#1E2A50', 3);

// ---- the opening: one Tuesday the sea filled in its permit, took a number, and left ----
const WATER = '#3F9FB0', WOOD = '#B77B4C', SEA_LEVEL = 352;

/** The counter on the pier. Nobody stands behind it yet; before it stands the sea. */
const counter = () =>
  fall(FRAME, [0, '#7FB9DC'], [0.3, '#CDE7EA'], [0.55, '#FFF0D2'])
  + shine(250, 250, 260, '#FFF6D8', 0.9)
  + slicedSun([250, 262, 72], '#FFFBEA', '#F6DDBF')
  + faint(cloud(720, 110, 260) + cloud(1000, 200, 200) + cloud(90, 130, 170), '#FFFFFF', 0.75);

const swell = () => {
  const crest = sp([[-80, 34, 1], ...Array.from({ length: 13 }, (_, i) => [-30 + i * 104, i % 2 ? 8 : 26]), [1240, 34, 1],
    [1240, 190, 1], [-80, 190, 1]]);
  return (
    fall(crest, [0, '#7CC9CC'], [0.3, WATER], [1, '#2C7C98'])
    + clip(crest, line(times(4, i => `M-60 ${62 + i * 28}${times(8, () => 'q45-8 90 0t90 0')}`), '#FFFFFF', 3, 'opacity=".4"'))
    + line(sp([[-80, 34], ...Array.from({ length: 13 }, (_, i) => [-30 + i * 104, i % 2 ? 8 : 26]), [1240, 34]], false),
      '#FFFFFF', 6)
  );
};

const desk = () =>
  plate(rp([[-20, 424, 4], [1156, 424, 4], [1170, 470], [1170, 660], [-34, 660], [-34, 470]]), WOOD, {
    s: 14, h: 6, ow: 6,
    in: line('M-20 486H1160M-20 556H1160M-20 628H1160', ramp(WOOD).deep, 3, 'opacity=".5"')
      + line('M230 424L190 486M640 424L640 486M960 486L990 556M380 556L350 628M1040 556L1090 640', ramp(WOOD).deep, 3,
        'opacity=".5"'),
  })
  + path(circ(206, 540, 78, 12), '#1B1F48', 'opacity=".25"')
  + plate(sp([[134, 534, 1], [146, 486], [206, 464], [266, 486], [278, 534, 1]]), M.brass, { s: 10, h: 4, ow: 5 })
  + plate(box(122, 530, 168, 17, 7), '#5B6388', { s: 4, ow: 5 })
  + plate(circ(206, 458, 10), M.brass, { s: 3, ow: 4 });

/** Whoever comes takes a number. */
const machine = () =>
  path(circ(940, 548, 104, 14), '#1B1F48', 'opacity=".25"')
  + plate(rp([[868, 540, 8], [862, 330, 34], [1018, 330, 34], [1012, 540, 8]]), B.coral, { s: 14, h: 5, ow: 5.4 })
  + plate(box(886, 352, 108, 62, 8), '#22304D', { s: 4, h: 0, ow: 4 })
  + line('M904 392q12-18 24 0t24 0 24 0M904 374q12-14 24 0t24 0 24 0', B.glass, 5)
  + path(box(890, 452, 100, 15, 6), INK)
  + line(circ(940, 502, 17), B.foam, 5) + line('M912 502H968', B.foam, 5);

const ticket = () =>
  plate('M-36-70H36V-4q-6 8-12 0t-12 0-12 0-12 0-12 0-12 0z', B.foam, { s: 5, h: 0, ow: 4 })
  + line('M-18-46q9-14 18 0t18 0', B.tide, 5)
  + line('M-18-24H18', '#BDB39C', 4);

const permit = () =>
  at(
    0, 0,
    path(rp([[-176, -112], [186, -112], [190, 122], [-172, 122]], 4), '#1B1F48', 'opacity=".22"')
      + plate(rp([[-180, -120, 3], [156, -120, 3], [180, -96, 3], [180, 114, 3], [-180, 114, 3]]), B.foam,
        { s: 7, h: 0, ow: 4.4 })
      + path(rect(-156, -98, 210, 15), '#41527F')
      + line(circ(134, -66, 18) + 'M104-66h60', B.coral, 5)
      + times(4, i => path(box(-156, -56 + i * 40, 62, 26, 2), '#E7DDC8')
        + line(`M-82 ${-30 + i * 40}H${i ? 156 : 88}`, '#BDB39C', 3)),
    1, -3,
  );

/** Nobody can read it. It is filled in completely. */
const writing = i => {
  const n = [7, 11, 9, 12][i];
  return line(`M4 22${times(n, k => `q${5 + (k % 2) * 2}-${13 + ((k * 7 + i * 3) % 9)} ${9} 0t${9} 0`)}`, '#1F6E8C', 4.4);
};

/** An arm of the sea, and what it holds; its fingertips are at (0, 0). */
const arm = (held, foot = true) => {
  const way = [[352, -96], [392, -210], [346, -318], [232, -356], [126, -306], [70, -214], [38, -120]],
    shape = taper(way, 172, 100, 50);
  const spray = [[404, -330, 8], [430, -290, 5], [300, -404, 7], [180, -392, 5], [56, -300, 6]];
  return (
    path(spray.map(([x, y, r]) => circ(x, y, r)).join(''), '#FFFFFF', `stroke="${INK}" stroke-width="3"`)
    + held
    + clip(rect(-80, -440, 700, 348), plate(shape, WATER, {
        s: 20, h: 0, ow: 5,
        in: line(sp(way.map(([x, y]) => [x + 8, y - 22]), false), '#8FDCDB', 15)
          + line(sp(way.slice(1).map(([x, y]) => [x - 8, y + 16]), false), '#2C7C98', 7),
      }))
    + plate(
        sp([[60, -128, 1], [44, -92], [20, -72], [8, -78], [6, -98], [-8, -90], [-16, -104], [-6, -126], [-14, -136],
          [-6, -154], [22, -164], [56, -156]]),
        '#F4FFFC', { s: 8, h: 0, ow: 4.6 },
      )
    + (foot
      ? plate(
        sp([
          [226, -80, 1], [232, -104], [262, -100], [276, -126], [308, -112], [340, -132], [372, -114], [404, -134], [436, -108],
          [470, -112], [482, -80, 1], [448, -68], [410, -78], [368, -64], [324, -76], [284, -65], [250, -76],
        ]),
        '#F4FFFC', { s: 7, h: 0, ow: 4.6 },
      )
      : '')
  );
};
const pen = () => rod('M8-24L62-172', B.buoy, 13) + path('M0 0L-1-30 15-24z', '#41527F', `stroke="${INK}" stroke-width="3"`);

/** The bottom of the bay, which nobody had seen. */
const bottom = () =>
  fall(FRAME, [0, '#6FB0DA'], [0.3, '#C3E2EA'], [0.52, '#FFF0D2'])
  + shine(300, 300, 300, '#FFF6D8', 0.9)
  + slicedSun([300, 300, 70], '#FFFBEA', '#F6DDBF')
  + faint(cloud(700, 96, 260) + cloud(990, 190, 220) + cloud(120, 150, 190), '#FFFFFF', 0.7)
  + at(520, SEA_LEVEL + 2, PROP.mesa({ b: '#A8BFCB', l: '#C4D6DA', s: '#90AABC', d: '#7C98AE' }), 0.5)
  + at(60, SEA_LEVEL + 2, PROP.mesa({ b: '#A8BFCB', l: '#C4D6DA', s: '#90AABC', d: '#7C98AE' }), 0.62)
  + fall(rect(0, SEA_LEVEL, 1136, 300), [0, '#F1DDB4'], [0.3, '#DDBE92'], [1, '#B58F78'])
  + line(times(9,
    i => `M${((i * 211) % 300) - 160} ${SEA_LEVEL + 14 + i * i * 3.4}${times(4, () => `q${50 + i * 9}-${5 + i} ${100
    + i * 18} 0t${100 + i * 18} 0`)}`), '#A67F70', 3, 'opacity=".4"')
  + times(9, i => at(60 + ((i * 251) % 560), SEA_LEVEL + 30 + i * 27,
    path(sp([[-22, 0], [-10, -13], [10, -14], [24, -1]]), i % 2 ? '#A98574' : '#C99C80'), 0.5 + i * 0.09));

const ship = i =>
  PROP.ship({ b: ['#9A6A70', '#5F7E9C', '#A8806E'][i], l: ['#C08E86', '#86A4BA', '#CDA78C'][i],
    s: ['#75506A', '#466386', '#80605F'][i], d: ['#54405C', '#334B6E', '#5E4A54'][i] }, 0, B.coral);

const sea = () => {
  const sheet = rect(-60, 0, 1260, 330),
    rim = sp([[-60, 326], ...Array.from({ length: 13 }, (_, i) => [-30 + i * 100, i % 2 ? 318 : 334]), [1200, 326]], false);
  return (
    fall(sheet, [0, '#BFE6E2'], [0.14, '#6FBFC6'], [1, '#2B7A98'])
    + line(times(9,
      i => `M${-60 - ((i * 53) % 90)} ${10 + i * i * 3.6}${times(9, () => `q${30 + i * 5}-${3 + i} ${60 + i * 10} 0t${60
      + i * 10} 0`)}`), '#FFFFFF', 2.6, 'opacity=".5"')
    + line(rim, '#FFFFFF', 9)
  );
};

/** The water around a hull, for as long as there is any. */
const wash = () => {
  const edge = sp([[-250, 30, 1], [-236, 6], [-160, 12], [-80, 2], [0, 10], [80, 2], [160, 12], [236, 4], [250, 30, 1],
    [130, 44], [-130, 44]]);
  return path(edge, '#57B0BC')
    + line(sp([[-246, 16], [-236, 6], [-160, 12], [-80, 2], [0, 10], [80, 2], [160, 12], [236, 4], [246, 16]], false),
    '#FFFFFF', 5);
};

const quay = () => {
  const wall = rp([[600, 452, 3], [1200, 452], [1200, 670], [620, 670]], 0);
  return (
    plate(wall, '#9C8FA8', {
      s: 12, h: 5, ow: 5,
      in: line(times(4, i => `M600 ${496 + i * 40}H1200`)
        + times(4, k => times(8, i => `M${640 + i * 78 + (k % 2) * 39} ${456 + k * 40}v40`)), '#6F648C', 3.4)
        + path(`M600 574${times(16, i => `q10 ${14 + ((i * 7) % 17)} 20 0t20 0`)}V680H600z`, M.moss, 'opacity=".75"'),
    })
    + plate(box(586, 438, 640, 26, 4), '#C7B9C4', { s: 6, h: 3, ow: 5 })
    + [660, 1090].map(x => plate(rp([[x - 17, 440], [x - 12, 404], [x + 12, 404], [x + 17, 440]], 2), '#535F7E',
      { s: 5, ow: 4.4 }) + plate(box(x - 20, 392, 40, 16, 7), '#6B7898', { s: 4, ow: 4.4 })).join('')
  );
};

/** Name: view box in the film's picture, and drawing. */
export const FILMS = {
  film_bay: [[0, 0, 1136, 640], () => place('street')],
  ...Object.fromEntries(Array.from({ length: ROWS },
    (_, i) => [`film_bay_row_${i + 1}`, [[-12, i * ROW, 1160, ROW], () => row(i)]])),
  film_isles: [[0, 0, 1136, 640], isles],
  film_isles_car: [[-70, -16, 140, 116], () => car(false)],
  film_isles_lit: [[-122, -70, 244, 246], () => car(true)],
  film_ebb: [[0, 0, 1136, 640], mud],
  film_ebb_green: [[-40, -124, 70, 132], () => PROP.buoy(GREEN_MARK)],
  film_ebb_red: [[-40, -124, 70, 132], () => PROP.buoy(RED_MARK)],
  film_ebb_print: [[-30, -60, 60, 112], print],
  film_ebb_filled: [[-30, -60, 60, 112], filled],
  film_ebb_water: [[-20, 0, 1176, 200], returning],
  film_city: [[0, 0, 1136, 640], clock],
  film_city_hand: [[-24, -194, 48, 242], minute],
  film_bones: [[0, 0, 1136, 640], desert],
  film_bones_arch: [[-466, -490, 932, 512], () => arch(false)],
  film_bones_echo: [[-450, -490, 900, 500], () => arch(true)],
  film_smokers: [[0, 0, 1136, 640], () => place('hotsprings')],
  film_smokers_kitchen: [[0, 0, 1136, 640], pot],
  film_smokers_pot: [[60, 360, 1016, 300], kettle],
  film_smokers_lid: [[156, 136, 824, 288], lid],
  film_smokers_steam: [[-200, -156, 400, 262], puff],
  film_mirror: [[0, 0, 1136, 640], still],
  film_mirror_post: [[-36, -276, 72, 280], post],
  film_mirror_flame: [[-172, -394, 344, 344], flame],
  film_gate: [[0, 0, 568, TALL], wall],
  film_gate_whale: [[-220, -250, 490, 180], () => whale(deepTones, 0)],
  film_gate_school: [[-160, -290, 330, 170], () => school(deepTones)],
  film_gate_green: [[-42, -66, 84, 74], () => beacon(M.moss, '#2B3A5E')],
  film_gate_red: [[-42, -66, 84, 74], () => beacon(M.coral, '#2B3A5E')],
  film_gate_caller: [[-34, -42, 72, 44], caller],
  opening_morning: [[0, 0, 1136, 640], counter],
  opening_swell: [[-60, 0, 1256, 190], swell],
  opening_desk: [[-20, 416, 1176, 224], desk],
  opening_machine: [[832, 322, 216, 244], machine],
  opening_ticket: [[-42, -76, 84, 86], ticket],
  opening_permit: [[-200, -140, 400, 280], permit],
  ...Object.fromEntries(Array.from({ length: 4 }, (_, i) => [`opening_line_${i + 1}`, [[0, 0, 230, 34], () => writing(i)]])),
  opening_arm: [[-60, -420, 302, 430], () => arm(pen(), false)],
  opening_arm_far: [[216, -420, 284, 430], () => arm('')],
  opening_arm_ticket: [[-60, -420, 560, 430], () => arm(at(-2, -40, ticket(), 1, 8))],
  opening_bay: [[0, 0, 1136, 640], bottom],
  ...Object.fromEntries(Array.from({ length: 3 },
    (_, i) => [`opening_ship_${i + 1}`, [[-240, -196, 470, 222], () => ship(i)]])),
  opening_sea: [[-40, 0, 1216, 344], sea],
  opening_wash: [[-254, -4, 508, 52], wash],
  opening_quay: [[580, 386, 570, 264], quay],
};
