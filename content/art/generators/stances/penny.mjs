// 銅板, 投幣: she skims coins over the dark band like stones over water; the last one hurts most. The ledger stays dry.
import { PAL, INK, f, mix, ramp, rp, sp, taper, circ, box, path, line, at, clip, plate } from '../ink.mjs';
import { faceLayer, earLayer, mass, W, HAIR, sides, tube, EXTRA, skinRamp, hairRamp } from '../pilot.mjs';
import { front } from '../crew/voyagers.mjs';
import { warp } from './warp.mjs';
import { layers, bend, turn, clothes, chin } from './kit.mjs';
import { eye, lids } from './face.mjs';
import { GLOVE, sleeve, bare, cuff, finger } from './arms.mjs';

const M = PAL.material, B = PAL.base, deg = Math.PI / 180;

const GOLD = '#FFC84A', COPPER = '#E0915F';

// ---- a face that calculates ---------------------------------------------------
/** Wide open, with the coin in it: what shines in the lower half of her iris is gold. */
const LOOK = {
  top: [[-22, 10, 1], [-15, 0], [-3, -8.5], [10, -12.5], [20, -8], [26, 3, 1]], low: [[20, 16], [3, 22], [-14, 18]],
  iris: [6.5, 4.5, 16.2, 19], gleam: -5,
  lash: [
    [-26, 15, 1], [-17, -3], [-4, -14.5], [10, -19], [23, -15], [37, -11, 1], [29, -1], [27, 9, 1], [19, -4], [9, -9], [-3, -5.5],
    [-13, 2],
  ],
  under: [[21, 15, 1], [14, 20.5], [2, 23.5]], fold: [[-8, -19], [6, -24.5], [20, -22]],
  pupil: (x, y, r, deep) =>
    path(circ(x + 1, y - 1, r * 0.4, 7.6), mix(deep, '#000000', 0.4))
    + path(circ(x + 1.5, y + 11, r * 0.52, 6.4), GOLD)
    + path(box(x - 0.8, y + 8.6, 4.6, 4.6, 0.6), deep),
};
const gaze = s => eye(s, LOOK, -32, 17, -1.04) + eye(s, lids(LOOK, 3), 43, 17, 0.84);

const brows = s => {
  const c = mix(hairRamp(s.hair).deep, hairRamp(s.hair).shade, 0.05);
  return (
    path(taper([[-4, -9], [-30, -23], [-64, -30]], 4, 10, 2), c)
    + path(taper([[26, -9], [45, -22], [70, -28]], 3.6, 9, 2), c)
    + line('M7 0l-1 7M15 0l2 6', skinRamp(s.skin).deep, 2, 'opacity=".55"')
  );
};

/** The tip of her tongue helps to aim. */
const aims = s => {
  const r = skinRamp(s.skin), lc = mix(r.line, '#8A2238', 0.4);
  const t = sp([[20, 64, 1], [23, 74], [33, 78.5], [42, 72], [41, 57, 1]]);
  return (
    path(t, '#F58A90')
    + clip(t, path( sp([[18, 60, 1], [24, 69], [34, 69], [46, 54, 1], [30, 50, 1]]), '#D9586C'))
    + line('M33 70q1 3 0 5', '#D9586C', 2)
    + line(t, lc, 2.6)
    + line(sp([[-12, 65, 1], [2, 68], [20, 65], [45, 53]], false), lc, 3.3)
    + line('M45 48q4 2 4 6', lc, 2.4)
    + line('M6 87q7 2 12 0', r.deep, 2, 'opacity=".55"')
  );
};

// ---- coins -------------------------------------------------------------------------
/** A coin of radius r, its face turned away by flat (1 is full), thick at its lower edge. */
const coin = (r, flat = 1, c = M.brass, ow = 3) => {
  const R = ramp(c), h = r * flat, t = r * 0.16 * (1.25 - flat * 0.6), q = r * 0.23;
  const half = (from, dy) =>
    Array.from({ length: 9 }, (_, i) => {
      const a = (from + i * 22.5) * deg;
      return [r * Math.cos(a), h * Math.sin(a) + dy];
    });
  const edge = sp([...half(180, 0), ...half(0, t)], true, 0.34);
  return (
    plate(edge, R.shade, {
      s: 0, h: 0, ow,
      in: Array.from({ length: 17 }, (_, i) => {
        const x = -r + (i * r) / 8;
        return line(`M${f(x)} 0v${f(h + t + 4)}`, R.deep, r * 0.035);
      }).join(''),
    })
    + path(circ(0, 0, r, h), R.base)
    + clip(
      circ(0, 0, r, h),
      path(circ(r * 0.1, h * 0.12, r * 0.8, h * 0.8), R.shade)
        + path(circ(0, 0, r * 0.77, h * 0.77), mix(R.base, R.light, 0.18))
        + path(
          `M${f(-r * 0.95)} ${f(h)}L${f(-r * 0.1)} ${f(-h * 1.1)}h${f(r * 0.42)}L${f(-r * 0.5)} ${f(h)}z`, '#FFFFFF',
          'opacity=".34"',
        ),
    )
    + line(circ(0, 0, r * 0.8, h * 0.8), R.deep, Math.max(1.6, r * 0.05))
    + line(sp([[-r * 0.93, -h * 0.1], [-r * 0.64, -h * 0.68], [0, -h * 0.93]], false), '#FFF8E0', Math.max(1.6, r * 0.055))
    + [[0, -1], [1, 0], [0, 1], [-1, 0]]
      .map(([x, y]) =>
        line(
          `M${f(x * r * 0.53 - r * 0.13)} ${f(y * h * 0.54)}q${f(r * 0.065)} ${f(-h * 0.12)} ${f(r * 0.13)} 0t${f(r * 0.13)} 0`,
          R.deep, Math.max(1.4, r * 0.06),
        ),
      )
      .join('')
    + plate(
      rp([[-q, -q * flat], [q, -q * flat], [q, q * flat], [-q, q * flat]], 1.5), INK,
      { s: 0, h: 0, ow: Math.max(1.8, r * 0.05), ol: R.line },
    )
  );
};

/** The grip of whoever skims stones: index finger round the rim, thumb on the face, the palm to us. The wrist is (-52, 0). */
const skims = c => {
  const R = ramp(c);
  return (
    finger([[8, -24, 32], [42, -48, 32], [76, -62, 27], [106, -61, 22]], c)
    + plate(
      sp([[-58, -23, 1], [-30, -34], [0, -42], [30, -34], [44, -8], [42, 30], [24, 56], [-8, 52], [-36, 34], [-58, 24, 1]]), c,
      { s: 7, h: 2.2 },
    )
    + at(90, -4, coin(53, 0.94, GOLD), 1, 16)
    + [2, 1, 0]
      .map(i =>
        finger([[52 - i * 7, 26 + i * 17, 22 - i], [30 - i * 5, 30 + i * 16, 22 - i], [6 - i * 3, 26 + i * 14, 19 - i]], c),
      )
      .join('')
    + finger([[-24, -12, 30], [12, -18, 28], [40, -14, 25], [60, -10, 21]], c)
    + line('M24-28q7 9 2 19', R.line, 2.2)
  );
};

// ---- volume nine ---------------------------------------------------------------------
/** Its number is nine dots, as on a tile of mahjong, which read the same when she faces left. */
const ledger = () => {
  const page = (d, c) => plate(sp(d), c, { s: 4, h: 0, ow: 2.6 });
  return (
    page([[50, -74, 1], [74, -94], [98, -90, 1], [92, -20], [98, 36, 1], [76, 46], [50, 66, 1]], B.salt)
    + page([[50, -74, 1], [68, -78], [84, -66, 1], [80, 0], [82, 54, 1], [68, 58], [50, 68, 1]], B.foam)
    + line('M60-52L76-51M60-34L75-33M60-16L74-15M60 2L74 3M60 20L74 21M60 38L74 39', '#9FB2C4', 2.4)
    + plate(rp([[-56, -78, 7], [54, -78, 4], [54, 76, 4], [-56, 76, 7]]), M.navy, {
      s: 9, h: 3,
      in: path(box(-60, -84, 24, 170, 0), mix(M.navy, '#000000', 0.26)) + path('M30-84h30v26zM30 82h30v-26z', M.brass),
    })
    + plate(box(-22, -54, 62, 54, 4), B.foam, { s: 4, h: 0, ow: 2.6 })
    + [-43, -27, -11].flatMap(y => [-6, 9, 24].map(x => path(circ(x, y, 5.2), y === -27 ? B.coral : INK))).join('')
  );
};
/** Under the ledger: the palm behind it, the thumb before it. */
const keeps = c => finger([[30, 74, 32], [26, 44, 29], [12, 22, 24]], c) + line('M14 44q10 7 22 3', ramp(c).line, 2.2);
const behind = c => plate(sp([[-26, 108, 1], [-38, 74], [-34, 40, 1], [44, 40, 1], [44, 78], [26, 108, 1]]), c, { s: 7, h: 2.2 });
const tips = c =>
  [0, 1, 2, 3]
    .map(i => finger([[-70, -40 + i * 23, 20], [-56, -41 + i * 23, 21], [-38, -40 + i * 23, 18]], c))
    .join('');

/** Her straight fringe, blown off the brows. */
const fringe = front([[-86, 74, 1], [-98, 10]], [[99, -14], [94, 40], [88, 72, 1], [71, 42], [70, -10]], [
  [66, -42, 1], [58, -30], [40, -29, 1], [42, -40], [38, -52, 1], [22, -33], [-2, -31, 1], [4, -42], [1, -56, 1], [-14, -36],
  [-40, -31, 1], [-34, -40], [-36, -52, 1], [-50, -30], [-72, -16, 1], [-68, -4], [-69, 28], [-70, 56],
]);

// ---- her hair, whirled outwards by the turn --------------------------------------------
const bunch = (c, pts, o) => mass(sp(pts), c, o);
const knot = (x, y) =>
  plate(circ(x, y, 17), M.brass, { s: 3, h: 1.4, ow: 2.6 })
  + plate(box(x - 4.8, y - 4.8, 9.6, 9.6, 1), M.rubber, { s: 0, h: 0, ow: 2 });
const flung = {
  near: c =>
    bunch(
      c,
      [
        [-78, 40, 1], [-100, 20], [-132, 14], [-164, -10], [-196, -18, 1], [-186, 0], [-206, 14, 1], [-192, 30], [-202, 48, 1],
        [-170, 60], [-136, 74], [-84, 70, 1],
      ],
      {
        strands: [[[-86, 50], [-136, 42], [-190, 0]], [[-86, 56], [-140, 56], [-194, 26]], [[-86, 62], [-130, 66], [-180, 46]]],
        shine: [W([[-104, 30], [-134, 25], [-162, 6]], 8)],
      },
    ),
  far: c =>
    bunch(
      c,
      [
        [80, 40, 1], [106, 16], [140, 12], [170, -12], [212, -20, 1], [196, -2], [236, 2, 1], [206, 20], [222, 42, 1], [176, 50],
        [134, 68], [92, 64, 1],
      ],
      {
        strands: [[[90, 48], [138, 34], [196, -8]], [[90, 56], [144, 46], [214, 8]], [[90, 62], [136, 58], [194, 38]]],
        shine: [W([[108, 28], [138, 22], [168, 0]], 8)],
      },
    ),
};

/** Lifted arms bring their own shoulders. */
const CHEST = [[-36, 148, 1], [-68, 164], [-70, 200], [-58, 236], [58, 236], [70, 198], [70, 162], [46, 146, 1]];

export function penny(s) {
  const o = s.outfit, glove = GLOVE, pale = mix(glove.base, '#FFFFFF', 0.35), H = HAIR[s.style];
  // the throwing side hangs low: the shoulders fall to the right, the belt stays behind
  const swing = (x, y) => {
    const t = y - 130, u = Math.max(0, Math.min(1, t / 300)), a = 15 * (1 - u * 0.7) * deg, b = (10 + 16 * u) * deg;
    return t < 0 ? [x, y] : [x * 1.02 * Math.cos(a) - Math.sin(b) * t * 0.9 + 6, 130 + t + x * Math.sin(a) * Math.min(1, t / 30)];
  };
  const up = bend(swing);
  const head = d => at(16, 20, d, 1.03, 9);
  // short from elbow to wrist: the hand comes towards us
  const throwing = [
    [60, 161, 8, 20], [88, 187, 36, 26], [114, 209, 36, 28], [142, 232, 27, 23], [163, 246, 26, 15, 0], [186, 238, 33, 25],
    [206, 222, 30, 27], [223, 203, 24, 24],
  ];
  const keeping = [
    [-60, 158, 25, 8], [-90, 159, 26, 34], [-122, 150, 26, 34], [-162, 136, 23, 24], [-188, 122, 20, 25, 1], [-194, 84, 27, 30],
    [-190, 46, 24, 26], [-182, 14, 20, 20],
  ];
  const strap = x => {
    // over the arm, and open where it goes on below
    const run = [
        [x, 150, 20], [x * 0.94, 250, 20], [x * 0.914, 281, 20],
      ],
      [L, R] = sides(run);
    return (
      plate(tube(run), o.accent, {
        s: 0, h: 0, ow: 0, in: line(sp(R, false), ramp(o.accent).shade, 9) + line(sp(L, false), ramp(o.accent).light, 6),
      })
      + line(sp([...L.reverse(), ...R].map((p, i) => (i === 2 || i === 3 ? [...p, 1] : p)), false), INK, 2.6)
    );
  };
  const crease = a => line(sp(a, false), skinRamp(s.skin).line, 2.6);
  return layers([
    ['hair_back', head(H.back(s.hair) + flung.far(s.hair) + flung.near(s.hair))],
    ['shoulder_far', o.sleeve ? '' : bare(s, throwing, { under: true })],
    ['shoulder_near', o.sleeve ? '' : bare(s, keeping, { under: true })],
    ['torso', up(clothes({ ...s, chest: CHEST }))],
    [
      'arm_near',
      o.sleeve
        ? sleeve(s, [-92, 166], [-180, 128], [-182, 20], 0.9, 0.95)
        : bare(s, keeping, {
            from: [0, 2], dark: [[1, 1, 4, 10], [0, 4, 7, 10]], inner: path(tube([[-118, 152, 100], [-140, 144, 100]]), o.accent),
          })
          + crease([[-168, 116], [-172, 124], [-180, 127]]),
    ],
    [
      'tool_near',
      at(-178, -76, behind(glove), 1, 6)
        + cuff([-184, 44], [-178, 14], 56, pale)
        + at(-178, -76, ledger() + tips(glove) + keeps(glove), 1, 6),
    ],
    [
      'arm_far',
      o.sleeve
        ? sleeve(s, [92, 196], [160, 242], [222, 204], 0.9, 1)
        : bare(s, throwing, {
            dark: [[0, 1, 7, 10]], inner: path(tube([[108, 210, 100], [127, 226, 100]]), o.accent),
          })
          + crease([[167, 231], [169, 239], [164, 246]]),
    ],
    ['worn', up((o.dress ? '' : strap(-58) + strap(62)) + (o.worn?.(s) ?? ''))],
    ['tool', cuff([203, 220], [227, 197], 63, pale) + at(284, 157, skims(glove), 1.32, -29)],
    [
      'head',
      head(
        chin(s)
          + earLayer(s)
          + warp(faceLayer({ ...s, style: 'tucked' }) + aims(s) + gaze(s), turn(7))
          + fringe(s.hair)
          + warp(brows(s), turn(7))
          + knot(-86, 58)
          + knot(88, 58)
          + EXTRA[s.extra](s),
      ),
    ],
  ]);
}

const star = (x, y, r) =>
  path(
    [0, 1, 2, 3, 4, 5, 6, 7]
      .map(i => {
        const a = i * 45 * deg, q = i % 2 ? r * 0.17 : i % 4 ? r * 0.72 : r;
        return `${i ? 'L' : 'M'}${f(x + q * Math.sin(a))} ${f(y - q * Math.cos(a))}`;
      })
      .join('') + 'Z',
    '#FFFFFF',
  );
export const glint = () => star(436, 60, 38) + star(463, 104, 14);

/** The way her hand has come, round the shoulder at (92, 190): behind her, without the rim. */
export const sweep = () =>
  [[272, -6, 84, 30, GOLD, 0.95], [286, -8, 68, 9, '#FFF6E0', 1], [236, 5, 80, 10, '#FFF6E0', 0.7], [304, -8, 40, 6, GOLD, 0.9]]
    .map(([r, a, b, w, c, o]) =>
      path(
        taper(
          [0, 0.25, 0.5, 0.75, 1].map(t => {
            const q = (a + (b - a) * t) * deg;
            return [92 + r * Math.cos(q), 180 + r * Math.sin(q)];
          }),
          w, w * 0.7, 0.5,
        ),
        c, `opacity="${o}"`,
      ),
    )
    .join('');

/** What she has thrown already, in the picture's own space: coins that skip over the band, for which edge(x) is its upper rim. */
export function skipping(edge) {
  const hops = [[760, 868, 50], [868, 986, 66], [986, 1112, 74], [1112, 1250, 78]];
  const P = ([a, b, h], t) => [a + (b - a) * t, edge(a + (b - a) * t) - 12 - h * 4 * t * (1 - t)];
  const trail = hops
    .map((hop, i) =>
      path(
        taper((i ? [0.02, 0.25, 0.5, 0.75, 0.98] : [0.4, 0.6, 0.8, 0.98]).map(t => P(hop, t)), 1.5, 8 - i * 0.8, 1.5), '#FFF6E0',
        'opacity=".85"',
      ),
    )
    .join('');
  const rings = hops
    .slice(1)
    .map(
      ([x], i) =>
        [36, 23, 11].map((r, j) => line(circ(x, edge(x), r, r * 0.24), j ? '#FFF6E0' : B.glass, 3)).join('')
        + [[-15, -15, 3.6], [-5, -25, 4.4], [9, -19, 3.4], [18, -10, 2.6]]
          .map(([a, b, r]) => path(circ(x + a, edge(x) + b, r, r * 1.3), '#FFF6E0'))
          .join(''),
    )
    .join('');
  const coins = [[hops[0], 0.62, 34, '#F0B44A', 14], [hops[1], 0.5, 33, COPPER, -16], [hops[2], 0.55, 31, '#F0B44A', 20]]
    .map(([h, t, r, c, a]) => at(...P(h, t), coin(r, 0.56, c, 2.8), 1, a))
    .join('');
  return { back: trail + rings, coins };
}
