// The spring tide: a length of sea on loan. No rivets, no seams, so nothing here is bolted. Same conventions as mecha.mjs.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate } from '../ink.mjs';
import { legs, body, weapon, bag } from '../mecha.mjs';
import { SMALL, tint, redraw } from './fittings.mjs';

const M = PAL.material, B = PAL.base;
const C = { main: '#58C4C0', trim: '#2E86A8', accent: '#FFFFFF' }, DEEP = '#2A5F92', FOAM = '#FFFFFF';

/** A body of water: deep below, with light running through it. */
const water = (d, t = c => c, { s = 9, deep = '', light = '' } = {}) =>
  plate(d, t(C.main), { s, h: 3, in: (deep && path(deep, t(C.trim))) + (light && line(light, t('#BDF0E6'), 3.4)) });

/** Foam along a line: big and small bubbles, grown together. */
const crest = (points, size = 8, t) => {
  const beads = [];
  for (let i = 0, k = 0; i + 1 < points.length; i++) {
    const [[x1, y1], [x2, y2]] = [points[i], points[i + 1]],
      n = Math.max(1, Math.round(Math.hypot(x2 - x1, y2 - y1) / size / 0.85));
    for (let j = 0; j < n || (j === n && i + 2 === points.length); j++, k++)
      beads.push([x1 + ((x2 - x1) * j) / n, y1 + ((y2 - y1) * j) / n, size * [1, 0.72, 1.16, 0.84][k % 4]]);
  }
  return foam(beads, t);
};

const foam = (points, t = c => c) =>
  points.map(([x, y, r]) => path(circ(x, y, r + 2.2), INK)).join('')
  + points.map(([x, y, r]) => path(circ(x, y, r), t(FOAM))).join('')
  + points
    .map(([x, y, r]) =>
      line(
        `M${x - r * 0.5} ${y + r * 0.55}A${r * 0.8} ${r * 0.8} 0 0 0 ${x + r * 0.7} ${y + r * 0.3}`,
        t('#B9DDE6'),
        Math.max(1.6, r * 0.24),
      ),
    )
    .join('');

const crab = (x, y, k = 1) =>
  at(
    x, y,
    line('M-9 3l-6 5M-6 5l-4 6M9 3l6 5M6 5l4 6M-8-3q-8-2-8-9M8-3q8-2 8-9', INK, 3)
      + plate(circ(0, 0, 10, 7), M.coral, { s: 2, h: 1, ow: 2.2 })
      + path(circ(-3, -8, 2), INK)
      + path(circ(3, -8, 2), INK),
    k,
  );

/** It stays wet where she has walked. An hour later there are crabs. */
const leg = (_, isFar) => {
  const t = tint(isFar);
  return {
    knee: [4, 48], ankle: [0, 94],
    thigh: water(sp([[-22, -8, 1], [4, -20], [28, -8], [26, 30], [12, 58], [-8, 56], [-24, 26]]), t, {
      s: 8, light: 'M-12-4q-6 20 2 40M2-8q-4 14 0 26',
    }),
    shin: water(sp([[-14, 40, 1], [4, 32], [24, 40, 1], [28, 70], [25, 98], [0, 110], [-23, 98], [-22, 70]]), t, {
      s: 9,
      deep: sp([[-50, 78, 1], [-20, 70], [0, 80], [20, 70], [56, 80, 1], [56, 120, 1], [-50, 120, 1]]),
      light: 'M-6 48q-6 16-7 32M9 46q3 16 2 34',
    }),
    foot:
      water(sp([[-30, 84, 1], [0, 74], [30, 82, 1], [44, 102], [60, 118, 1], [-42, 118, 1], [-38, 104]]), t, {
        s: 8,
        deep: sp([[-60, 108, 1], [-20, 100], [20, 108], [80, 100, 1], [80, 130, 1], [-60, 130, 1]]),
      })
      + crest([[-44, 115], [-20, 118], [16, 119], [64, 114]], 8, t)
      + (isFar ? '' : crab(40, 108, 0.8)),
  };
};

const hip = () =>
  at(
    0, -124,
    water(sp([[-34, -10, 1], [0, -20], [38, -12, 1], [30, 16], [8, 30], [-10, 30], [-28, 14]]), undefined, {
      light: 'M-18 0q16 10 36 0',
    }),
  );

const chest = () => ({
  sockets: {
    arm_out: [-34, -68], arm_in: [42, -74], bag: [-52, -62], player: [2, -92], armor: [36, -46], addon: [6, -52],
    BodyArea: [-56, -146, 130, 270], head: [10, -214],
  },
  // It stands up behind her, and leans over a little so that she is in the shade.
  back:
    water(
      sp([
        [-44, -60, 1], [-70, -110], [-58, -166], [-10, -204], [50, -206], [92, -178], [98, -146, 1], [78, -160], [50, -164],
        [30, -150], [38, -120], [52, -76, 1],
      ]),
      undefined,
      {
        s: 10,
        deep: sp([[-40, -60, 1], [-40, -110], [-28, -148], [0, -166], [30, -166], [46, -150, 1], [50, -60, 1]]),
        light: 'M-54-112q0-40 38-66M-42-96q2-34 30-52M10-190q26-8 50 4',
      },
    )
    + crest([[14, -205], [52, -205], [90, -180], [102, -150], [98, -134]], 11)
    + foam([[112, -122, 5], [92, -116, 4]]),
  front:
    water(
      sp([
        [-30, 8, 1], [-58, -24], [-64, -72], [-44, -94, 1], [-14, -80], [24, -80], [56, -96], [92, -88], [102, -62, 1], [84, -70],
        [72, -58], [76, -34], [54, -4], [30, 8, 1],
      ]),
      undefined,
      {
        s: 11,
        deep: sp([[-80, -30, 1], [-50, -40], [-20, -26], [12, -40], [44, -26], [90, -40, 1], [90, 20, 1], [-80, 20, 1]]),
        light: 'M-46-66q20 12 42 2t44-4M-34-14q16 8 32 0t34 0',
      },
    )
    + crest([[46, -93], [72, -94], [98, -78], [104, -58]], 9)
    + crest([[-62, -80], [-42, -94], [-24, -86]], 7),
});

/** It is quieter in its bottle. */
const bottle = () => ({
  muzzle: [140, -20],
  draw:
    water(
      sp([
        [70, -20, 1], [92, -34], [116, -52], [146, -46], [156, -22, 1], [140, -32], [126, -24], [134, -4], [112, 10], [88, 2],
        [70, -2, 1],
      ]),
      undefined,
      { s: 7, light: 'M84-14q18-2 30-18' },
    )
    + crest([[104, -46], [134, -54], [154, -40], [158, -18]], 9)
    + foam([[166, -52, 4.5], [168, -4, 4]])
    + plate(
      sp([[-40, -34, 1], [16, -36], [40, -24, 1], [72, -22, 1], [72, 0, 1], [40, 2, 1], [16, 14], [-40, 12, 1], [-46, -10]]),
      '#F1FBF6',
      {
        s: 7, h: 0,
        in:
          path(
            sp([[-80, -14, 1], [-50, -20], [-24, -10], [4, -20], [34, -12], [90, -18, 1], [90, 30, 1], [-80, 30, 1]]),
            '#3F86B8',
          )
          + path(sp([[-80, 4, 1], [-20, -2], [40, 4], [90, -2, 1], [90, 30, 1], [-80, 30, 1]]), DEEP)
          + line('M-30-27h38', '#FFFFFF', 6),
      },
    )
    + plate(box(46, -27, 12, 32, 2), B.coral, { s: 3, h: 1.2, ow: 2.6 })
    + plate(box(66, -28, 11, 34, 4), '#F1FBF6', { s: 3, h: 1.4, ow: 2.6 })
    + line('M60 4q4 22-8 30', INK, 2.6)
    + plate(rp([[40, 32, 3], [60, 36, 3], [56, 54, 3], [38, 50, 3]]), '#C98F55', SMALL)
    + at(
      -14, -11,
      plate(box(-15, -11, 32, 21, 2), '#FFF0B0', { s: 2, h: 0, ow: 2.2 }) + line('M-9-4h20M-9 3h13', '#8C99AB', 2.4),
      1, -4,
    ),
});

/** It knows when to leave. */
const backwash = () => [
  water(
    sp([
      [4, -36, 1], [-34, -44], [-76, -18], [-96, 34], [-121, 46, 1], [-122, 14], [-104, -24], [-110, -60, 1], [-84, -84],
      [-44, -88], [4, -66, 1],
    ]),
    undefined,
    { s: 9, light: 'M-4-52q-50-10-80 28M-12-66q-48-8-78 14' },
  )
    + water(
      sp([[8, -30, 1], [-20, -20], [-46, 16], [-54, 56], [-84, 68, 1], [-84, 34], [-66, -8], [-40, -44], [6, -54, 1]]),
      undefined,
      { s: 8, light: 'M-6-38q-34 14-48 58' },
    )
    + crest([[-125, 42], [-121, 52], [-97, 40]], 7)
    + crest([[-88, 66], [-80, 70], [-58, 56]], 7)
    + crest([[-112, -54], [-92, -82], [-50, -91]], 8)
    + plate(
      rp(
        [[-66, -70], [-61, -58], [-48, -57], [-58, -48], [-54, -36], [-66, -43], [-77, -36], [-74, -48], [-83, -57], [-70, -58]],
        3,
      ),
      B.coral,
      { s: 3, h: 1.4, ow: 2.6 },
    ),
  [-110, -62],
];

const arm = (elbow, wrist, t) => ({
  upper:
    water(
      sp([
        [-32, 6, 1], [-28, -20], [2, -32], [30, -14], [26, 14], [elbow[0] + 12, elbow[1] + 4], [elbow[0] - 4, elbow[1] + 13],
        [elbow[0] - 14, elbow[1] - 2],
      ]),
      t,
      { s: 8, light: 'M-18-6q12-16 32-8M-14 8q10-10 22-6' },
    )
    + crest([[-31, 6], [-16, 20]], 6, t)
    + crest([[18, 20], [29, 8]], 6, t),
  fore:
    water(
      sp([
        [elbow[0] - 14, elbow[1] - 6], [elbow[0] + 2, elbow[1] - 14], [wrist[0] - 2, wrist[1] - 13, 1],
        [wrist[0] + 4, wrist[1] + 11, 1], [elbow[0] + 4, elbow[1] + 15], [elbow[0] - 10, elbow[1] + 10],
      ]),
      t,
      { s: 6, light: `M${elbow[0]} ${elbow[1]}L${wrist[0] - 6} ${wrist[1]}` },
    )
    + water(
      sp([
        [wrist[0] - 8, wrist[1] - 14], [wrist[0] + 14, wrist[1] - 13], [wrist[0] + 18, wrist[1] + 6],
        [wrist[0] + 4, wrist[1] + 14], [wrist[0] - 8, wrist[1] + 10],
      ]),
      t,
      { s: 4 },
    ),
});

const near = () => arm([-14, 44], [30, 52], tint(false)), distant = () => arm([6, 42], [44, 40], tint(true));

export const springtide = () => [
  redraw(legs('legs_springtide', 'medium', C, leg), { hip }),
  body('body_springtide', 'medium', C, chest),
  redraw(weapon('weapon_springtide', 'bottle', C, { damage: 'energy', form: bottle }), {
    armA: () => near().upper,
    fore_out: () => near().fore,
    armB: () => distant().upper,
    fore_in: () => distant().fore,
  }),
  bag('bag_springtide', 'backwash', C, backwash),
];
