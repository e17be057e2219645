// The places of the High Isles: islands that became mountains, and ferries that became cable cars.
import { PAL, mix, rp, sp, taper, circ, box, path, line, at, clip, times } from '../ink.mjs';
import { tonesOf } from '../scene.mjs';
import { LIT, WIDTH, rect, faint, patches, scatter, skyOf, soil } from './land.mjs';

const B = PAL.base, GREEN = '#7FA86B';

// ---- what stands there ----
/** Grass above the old waterline, and below it the cliff that once lay under the sea. */
export const isle = (t, _, accent, h = 210) => {
  const cliff = rp(
    [
      [-176, 0], [-140, -h * 0.3, 12], [-112, -h * 0.42, 8], [-98, -h, 8], [84, -h - 8, 10], [100, -h * 0.56, 8],
      [140, -h * 0.4, 12], [184, 0],
    ],
    4,
  );
  const grass = mix(t.b, GREEN, 0.5);
  return (
    path(cliff, t.b)
    + clip(
      cliff,
      path(`M-190 0L-140-${h * 0.36} -100-${h * 1.1}H-46L-70-${h * 0.5} -104 0z`, t.l)
        + path(`M40-${h * 1.1}H120L190 0H70L96-${h * 0.3}z`, t.s)
        + faint(rect(-190, -h * 0.66, 380, 9) + rect(-190, -h * 0.58, 380, 4), mix(t.l, '#FFFFFF', 0.6), 0.8)
        + faint(
          times(
            9,
            i =>
              `M${-130 + i * 32}-${h * 0.54}q7 ${20 + ((i * 13) % 30)} 0 ${44 + ((i * 17) % 40)}q-9-24 0-${44 + ((i * 17) % 40)}`
              + 'z',
          ),
          t.d, 0.4,
        ),
    )
    + path(
      sp([
        [-112, -h + 16, 1], [-96, -h - 8], [-50, -h - 22], [10, -h - 18], [60, -h - 30], [98, -h - 4], [106, -h + 18, 1],
        [60, -h + 6], [20, -h + 22], [-30, -h + 4], [-70, -h + 20],
      ]),
      grass,
    )
    + at(
      -40, -h - 20,
      path('M-14 0V-16L0-27 14-16V0z', mix(t.l, '#FFFFFF', 0.5))
        + path('M-18-15L0-30 18-15z', accent)
        + path(rect(-4, -10, 8, 10), t.s),
    )
    + path(`M44-${h + 24}l3-30h8l3 30z`, mix(t.l, '#FFFFFF', 0.5))
    + path(`M46-${h + 38}h10v6h-10z`, accent)
  );
};

/** The rope hangs between masts 566 apart, the first at 283, and ends in the middle of a span. */
const ropeY = x => -162 - 54 * ((((x + 283.3) % 566.6) - 283.3) / 283.3) ** 2;
const rope = t => line(`M${times(69, i => `${i ? 'L' : ''}${i * 25} ${ropeY(i * 25).toFixed(1)}`)}`, t.d, 3);

export const pylon = t =>
  path('M-26 0L-7-216H7L26 0H14L0-150-14 0z', t.s)
  + line('M-19-60H19M-14-110H14M-19-60L14-110M19-60L-14-110', t.s, 5)
  + path(rect(-34, -224, 68, 10), t.b)
  + path(circ(-24, -228, 9) + circ(24, -228, 9), t.d);

/** A small ferry on a hanger; its keel is 60 under the rope. */
export const ferry = (t, _, accent) =>
  path(rect(-3, -6, 6, 44), t.d)
  + path(circ(-12, -4, 7) + circ(12, -4, 7), t.s)
  + path(rect(-20, 34, 40, 6), t.d)
  + path(rp([[-44, 40, 6], [36, 40, 6], [36, 68], [-44, 68]]), t.l)
  + faint(
    times(4, i => rect(-36 + i * 18, 47, 12, 13)),
    LIT, 0.95,
  )
  + path('M-18 40l3-18h14l3 18z', accent)
  + path(rp([[-66, 66], [66, 62, 4], [46, 92, 10], [-50, 92, 10]]), t.b)
  + path('M-65 72L64 69l-4 8-122 3z', mix(t.l, '#FFFFFF', 0.6));

const hung = x => [ferry, x, 0.9, -ropeY(x)];

/** The old ferry pier, now with a wheel under its roof. */
const station = (t, _, accent) =>
  path(rect(-170, -24, 350, 24), t.d)
  + path(
    times(6, i => rect(-160 + i * 62, -24, 12, 24)),
    t.s,
  )
  + path(rect(-150, -150, 300, 126), t.b)
  + path(rect(-150, -150, 70, 126), t.l)
  + path(rp([[-64, -24], [-64, -132, 30], [112, -132, 30], [112, -24]], 0), t.d)
  + line(circ(24, -104, 44), t.l, 9)
  + line('M-20-104H68M24-148V-60M-7-135L55-73M55-135L-7-73', t.l, 5)
  + path(circ(24, -104, 9), accent)
  + path('M-190-148L-40-214 190-156v12L-40-198-190-134z', accent)
  + path('M-190-148L-40-214v16L-190-134z', mix(accent, t.l, 0.5))
  + faint(rect(-138, -122, 44, 30) + rect(124, -122, 18, 46), LIT, 0.9)
  + path(circ(-116, -60, 17), B.foam)
  + line('M-116-60v-11M-116-60h7', t.d, 3)
  + path('M-4-206V-262h4l52 10-16 12 16 12-52 8v24z', t.s)
  + line('M-150-40h-70M-218-40V0M-186-40V0', t.s, 6);

/** A trap of stones in the form of two hearts, on the slope that once was a beach. */
const heartAt = turn => [
  Math.sin(turn) ** 3 * 99,
  (-13 * Math.cos(turn) + 5 * Math.cos(2 * turn) + 2 * Math.cos(3 * turn) + Math.cos(4 * turn)) * 2.95,
];

const hearts = t => {
  const slope = sp([[-420, 20, 1], [-260, -52], [-80, -128], [120, -134], [300, -60], [440, 20, 1]]),
    way = Array.from({ length: 44 }, (_, i) => heartAt((i / 44) * 6.283));
  const stones = way.map(([x, y]) => circ(x, y, 12, 5.5)).join('');
  const weir = (x, y) =>
    at(
      x, y,
      path(rp(way, 0), mix('#8FD3E0', t.l, 0.2))
        + line('M-50-8h46M10 8h40M-14 22h30', '#FFFFFF', 2.4, 'opacity=".7"')
        + path(stones, t.d)
        + path(stones, mix(t.l, B.foam, 0.5), 'transform="translate(-1.5 -3)"'),
    );
  return (
    path(slope, mix(t.b, GREEN, 0.45))
    + clip(
      slope,
      path(sp([[120, -140, 1], [60, -60], [160, 20, 1], [460, 30, 1], [300, -60]]), mix(t.s, GREEN, 0.35), 'opacity=".55"'),
    )
    + line('M-168-56q-90 20-150 70', mix(t.l, B.foam, 0.5), 9)
    + weir(-70, -56)
    + weir(88, -62)
  );
};

const shelter = (t, _, accent) =>
  path(
    times(4, i => rect(-60 + i * 38, -64, 6, 64)),
    t.s,
  )
  + path('M-84-60L0-104 84-60v9H-84z', accent)
  + path('M-84-60L0-104v18L-84-51z', mix(accent, t.l, 0.5))
  + path(rect(-56, -24, 112, 7), t.l)
  + path(box(-22, -40, 30, 16, 3), t.b)
  + path(rect(-22, -36, 30, 4), B.foam);

/** A low wall against the wind. */
const wall = t =>
  times(3, row =>
    times(9 - row, i =>
      path(box(i * 26 + row * 13 + ((i * 7 + row * 3) % 5), -16 - row * 14, 23, 14, 5), [t.b, t.l, t.s][(i + row * 2) % 3]),
    ),
  );

const turbine = (t, turn, accent, h = 250) =>
  path(`M-9 0L-4-${h}H4L9 0z`, mix(t.l, '#FFFFFF', 0.4))
  + path(`M2-${h}H4L9 0H3z`, t.s)
  + at(
    0, -h,
    times(3, i =>
      at(
        0, 0,
        path('M-4-6Q-13-50-2-122 8-70 5-6z', mix(t.l, '#FFFFFF', 0.65)) + path('M-3-96Q-3-110-2-122 1-110 3-94z', accent),
        1, turn + i * 120,
      ),
    ) + path(circ(0, 0, 10), t.b),
  );

const cairn = t =>
  path(box(-30, -16, 62, 17, 8), t.s)
  + path(box(-22, -31, 44, 16, 7), t.b)
  + path(box(-15, -45, 30, 15, 7), t.l)
  + path(box(-7, -57, 17, 13, 6), t.b);

/** All its arms point the way the wind goes. */
const signs = (t, _, accent) =>
  path(rect(-4, -126, 8, 126), t.s)
  + [[-120, accent], [-94, t.l], [-68, t.l]]
    .map(
      ([y, c], i) =>
        path(`M${-14 - i * 5} ${y}h${66 + i * 9}l12 9-12 9h-${66 + i * 9}z`, c) + faint(rect(-4, y + 7, 44, 3), t.d, 0.5),
    )
    .join('');

const windsock = (t, _, accent) =>
  path(rect(-3, -180, 6, 180), t.s)
  + times(5, i =>
    path(`M${4 + i * 19}-${178 - i * 2}l20 2v${28 - i * 4}l-20 ${2 - i}z`, i % 2 ? mix(t.l, '#FFFFFF', 0.6) : accent),
  );

const rail = t =>
  line('M0-44H300M0-24H300', t.s, 5)
  + path(
    times(6, i => rect(i * 59, -52, 8, 52)),
    t.b,
  );

/** The seafood stall sells hot chocolate now. */
const cocoa = (t, _, accent) =>
  path(rect(-50, -46, 100, 46), t.b)
  + path(rect(-56, -52, 112, 8), t.l)
  + path(rect(-2, -120, 5, 74), t.s)
  + times(4, i => path(`M0-140Q${-72 + i * 36}-132 ${-76 + i * 38}-106h38Q${-36 + i * 36}-130 0-140z`, i % 2 ? B.foam : accent))
  + at(-26, -52, path(box(-9, -17, 18, 17, 3), B.foam) + line('M9-13q8 4 0 9M-3-21q-5-7 0-12', B.foam, 3))
  + path(box(-32, -34, 64, 20, 3), t.s)
  + path(sp([[-16, -24], [0, -31], [12, -24], [22, -30, 1], [22, -18, 1], [12, -24], [0, -17]]), t.l);

// ---- weather, ground, foreground ----
const gusts = (ys, opacity) =>
  line(
    ys.map(([x, y, w]) => `M${x} ${y}q${w * 0.3}-16 ${w * 0.6} 0t${w * 0.4}-4q18-16 4-26-12-4-14 8`).join(''),
    '#FFFFFF', 4,
    `opacity="${opacity}"`,
  );

const meadow = (b, random) =>
  patches(mix(b.ground, '#FFFFFF', 0.3), 0.5, [[300, 430, 190], [860, 520, 260], [1360, 420, 170]])
  + scatter(46, random, i =>
    line(i % 3 ? 'M-9 0l3-12M0 0v-15M8 0l-3-11' : 'M-5 0l1-9M4 0l1-11', b.groundShade, 3.4, 'opacity=".6"'),
  )
  + scatter(16, random, i =>
    path(rp([[-18, 0], [-11, -11], [7, -14], [19, -3]], 4), mix(b.ground, i % 2 ? '#FFFFFF' : b.groundShade, 0.5)),
  );

const steppingStones = b =>
  faint(
    times(26, i =>
      sp([
        [i * 68, 476 + (i % 3) * 7], [i * 68 + 26, 466 + (i % 3) * 7], [i * 68 + 54, 474 + (i % 3) * 7],
        [i * 68 + 30, 488 + (i % 3) * 7],
      ]),
    ),
    mix(b.ground, B.foam, 0.65),
    0.75,
  );

const slabs = (b, random) =>
  scatter(34, random, i =>
    path(rp([[-70, 4], [-40, -12], [44, -14], [76, 2], [30, 14]], 7), mix(b.ground, i % 2 ? '#FFFFFF' : b.groundShade, 0.32)),
  ) + scatter(22, random, () => line('M-9 0l8-9M0 0l9-10M8 0l9-8', b.groundShade, 3.4, 'opacity=".55"'));

const blades = (x, lean, c) =>
  times(9, i =>
    path(
      taper(
        [[x + i * 11, 650], [x + i * 11 + lean * 0.4, 618 - ((i * 13) % 17)], [x + i * 11 + lean, 590 - ((i * 19) % 31)]], 9, 6,
        0.5,
      ),
      c,
    ),
  );

const fence = lean => c =>
  blades(30, lean, c)
  + blades(980, lean, c)
  + blades(1500, lean, c)
  + path(
    times(3, i => rect(420 + i * 150, 578, 12, 70)),
    c,
  )
  + line('M426 592q75 34 150 0t150 0', c, 6);

export const HIGH_ISLES = {
  cablecars: {
    sky: skyOf({
      sun: [250, 200, 84], clouds: [[620, 110, 210], [980, 190, 180, 0.8], [420, 268, 260, 0.8], [900, 300, 260, 0.6]],
    }),
    ground: soil((b, random) => meadow(b, random) + steppingStones(b)),
    front: fence(14),
    far: [
      [isle, 190, 0.86, 0, 0, 240],
      [isle, 560, 0.56, 0, 0, 230],
      [isle, 900, 1, 0, 0, 250],
      [isle, 1290, 0.6, 0, 0, 300],
      [isle, 1560, 0.74, 0, 0, 200],
    ],
    mid: [[rope, 0], [pylon, 283], hung(110), hung(480), [station, 850], hung(1190), [pylon, 1416], hung(1570)],
    near: [[rail, 340, 1, 18], [cocoa, 130, 1, 18], [signs, 1060, 1, 18], [rail, 1180, 1, 18]],
  },
  twinhearts: {
    sky: skyOf({
      sun: [880, 120, 62], clouds: [[260, 130, 240], [620, 240, 220, 0.8], [1010, 270, 210, 0.8]],
      more: () => gusts([[120, 210, 200], [540, 90, 240]], 0.5),
    }),
    ground: soil((b, random) => meadow(b, random)),
    front: fence(34),
    far: [[isle, 120, 0.7, 0, 0, 250], [isle, 470, 0.95, 0, 0, 190], [isle, 1010, 0.6, 0, 0, 310], [isle, 1420, 0.9, 0, 0, 220]],
    mid: [[shelter, 150, 1.1], [hearts, 700, 1.1], [turbine, 1210, 0.62, 0, 24], [shelter, 1480, 1]],
    near: [[wall, 60, 1, 18], [signs, 420, 0.9, 18], [wall, 880, 1, 18], [cairn, 1300, 1, 18], [wall, 1440, 0.9, 18]],
  },
  summit: {
    sky: skyOf({
      sun: [700, 316, 92], clouds: [],
      more: () =>
        gusts([[90, 120, 260], [640, 80, 220], [820, 190, 260], [330, 230, 180]], 0.6)
        + faint([[250, 74, 150], [300, 96, 110], [930, 128, 130]].map(([x, y, w]) => circ(x, y, w, 9)).join(''), '#FFFFFF', 0.4),
    }),
    ground: soil(slabs),
    front: fence(52),
    far: b => {
      const sea = (y, c, k) =>
        path(
          sp([
            [0, 640, 1],
            [0, y, 1],
            ...Array.from({ length: 17 }, (_, i) => [50 + i * 100, y - ((i * k) % 5) * 7 - 8]),
            [WIDTH, y, 1],
            [WIDTH, 640, 1],
          ]),
          c,
        );
      const [t, accent] = tonesOf(b, 'far');
      return (
        at(220, 396, isle(t, 0, accent, 150), 0.7)
        + at(1180, 400, isle(t, 0, accent, 170), 0.8)
        + at(1500, 390, isle(t, 0, accent, 120), 0.5)
        + sea(332, mix(b.sky[1], '#FFFFFF', 0.5), 3)
        + sea(352, mix(b.sky[2], '#FFFFFF', 0.6), 7)
      );
    },
    mid: [[turbine, 200, 0.8, 0, 10], [turbine, 520, 1.12, 0, 48], [turbine, 960, 0.9, 0, 82], [turbine, 1340, 1.05, 0, 24]],
    near: [[cairn, 90, 1.1, 18], [windsock, 380, 0.95, 18], [rail, 640, 1, 18], [cairn, 1080, 1, 18], [signs, 1300, 1, 18]],
  },
};
