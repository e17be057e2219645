// 浮游, 水華: she lies on a sea that isn't there, yawns, and lets go of a ball of light with one fingertip.
import { PAL, INK, mix, ramp, rp, sp, taper, circ, path, line, at, clip, rad, plate } from '../ink.mjs';
import { earLayer, mass, W, nape, HAIR, tube, legsLayer, EXTRA, skinRamp, hairRamp } from '../pilot.mjs';
import { warp } from './warp.mjs';
import { layers, shines } from './kit.mjs';
import { face, eye } from './face.mjs';
import { GLOVE, sleeve, thrust, finger } from './arms.mjs';

const M = PAL.material, B = PAL.base, deg = Math.PI / 180;

const GLOW = '#5FF0D2', SEA = '#1FA7A8';

// ---- a face that yawns ------------------------------------------------------
/** The upper lid has fallen over half the iris, which still looks at the ball and shines with it. */
const LOOK = {
  top: [[-24, 9, 1], [-12, 3], [4, 1.5], [18, 5], [27, 12, 1]], low: [[18, 21], [2, 25], [-14, 20]],
  iris: [7, 6, 17, 19], gleam: 4,
  lash: [[-27, 13, 1], [-14, 0], [4, -4.5], [21, 0], [36, 17, 1], [29, 16], [26, 21, 1], [17, 9], [4, 5], [-12, 7]],
  under: [[22, 19, 1], [13, 24.5], [0, 27.5]], fold: [[-15, -12], [4, -16], [21, -11]],
  pupil: (x, y, r, deep) =>
    path(circ(x + 1, y + 1, 7, 8), mix(deep, '#000000', 0.4)) + path(circ(x + 4, y + 11, 9, 6), GLOW, 'opacity=".95"'),
};
const shut = s => {
  const lash = mix(hairRamp(s.hair).deep, INK, 0.72);
  return (
    path(taper([[24, 17], [34, 26], [48, 26], [60, 19], [70, 9]], 2, 8.5, 3), lash)
    + line('M58 23l8 4M50 27l5 7', lash, 2.6)
    + line('M28 8q16-8 34-4', skinRamp(s.skin).line, 1.9, 'opacity=".65"')
  );
};
const brows = s => {
  const c = mix(hairRamp(s.hair).deep, INK, 0.35);
  return (
    path(taper([[-9, -25], [-33, -27], [-58, -14]], 3, 8.5, 2), c)
    + path(taper([[27, -24], [46, -26], [70, -10]], 3, 8, 2), c)
  );
};
const yawn = s => {
  const r = skinRamp(s.skin), lc = mix(r.line, '#8A2238', 0.4);
  const d = sp([[5, 50], [19, 49], [29, 60], [34, 80], [28, 98], [13, 105], [-2, 99], [-9, 81], [-5, 61]]);
  return (
    path(d, '#7E2340')
    + clip(
      d,
      path(sp([[-12, 100], [-2, 82], [14, 78], [30, 82], [38, 100], [14, 114]]), '#F27C84')
        + line('M14 84q-1 8 0 18', '#D9586C', 2.4)
        + path(sp([[-14, 40, 1], [-4, 55], [13, 58], [28, 54], [40, 40, 1]]), '#FFFFFF'),
    )
    + line(d, lc, 2.8)
  );
};
const tear = (x, y, k) =>
  at(
    x, y,
    plate(
      sp([[0, -11, 1], [7, 0], [5, 8], [-3, 9], [-7, 2]]), '#BFF6F2', { s: 3, h: 0, ow: 2.4 },
    ) + path(circ(-1, 2, 1.8), '#FFFFFF'),
    k, -16,
  );

// ---- hair that still floats ---------------------------------------------------
const weed = (pts, c, shine) =>
  mass(tube(pts), c, {
    strands: [
      [...pts.slice(1, 6).map(([x, y, w]) => [x - w * 0.16, y])], [...pts.slice(2, 7).map(([x, y, w]) => [x + w * 0.18, y])],
    ],
    shine: [W(shine, 10)],
  });
const far = c =>
  weed(
    [
      [78, -66, 22], [118, -98, 44], [134, -142, 54], [106, -182, 54], [56, -192, 50], [4, -184, 44], [-46, -198, 30],
      [-74, -228, 3],
    ],
    c, [[116, -114], [124, -146], [96, -178]],
  );
const near = c =>
  weed(
    [
      [-74, -66, 22], [-116, -86, 44], [-152, -62, 54], [-170, -14, 54], [-206, 24, 50], [-254, 26, 42], [-292, -6, 26],
      [-300, -40, 3],
    ],
    c, [[-112, -94], [-146, -74], [-164, -34]],
  );

// ---- a body that lies on its front, seen from before it ---------------------------
/** Each leg turns round its own knee, so the feet are in the air. */
const feet = s =>
  warp(legsLayer({ ...s, pose: 'strike' }), (x, y) => {
    const near = x < 16,
      k = 0.56, t = Math.max(0, y - 870) * k, foot = Math.min(1, Math.max(0, (y - 1080) / 80)),
      [kx, ky] = near ? [-222, -4] : [-118, -14];
    const a0 = (near ? 15 : -15) * deg,
      a = a0 + (near ? -12 : -14) * deg * foot, w = (near ? x + 76 : 104 - x) * k * (1.1 + 0.25 * foot),
      h = t - foot * 14;
    return y < 870
      ? [kx + w, ky + (870 - y) * 0.1]
      : [kx + w * Math.cos(a) + h * Math.sin(a0), ky + w * Math.sin(a) - h * Math.cos(a0)];
  });
const back = s => {
  const o = s.outfit, R = ramp(o.main);
  return plate(
    sp([
      [-60, 20, 1], [-110, -30], [-170, -36], [-240, -22], [-350, 10, 1], [-340, 60], [-352, 104, 1], [-250, 92], [-186, 108],
      [-150, 150, 1], [40, 170, 1],
    ]),
    R,
    { s: 12, h: 3, in: path(tube([[-196, -50, 20], [-206, 0, 20], [-190, 60, 20]]), o.trim) + path(circ(-203, -16, 5), M.brass) },
  );
};
const collar = (c, edge) =>
  plate(
    sp([[-70, 60, 1], [-116, 78], [-146, 128, 1], [-120, 168], [-40, 176], [60, 170], [120, 150], [128, 110, 1], [84, 64, 1]]), c,
    { s: 8, h: 2, in: line('M-134 124Q-104 92-60 78', edge, 4) },
  );

/** The sleeve she leans on is pressed together at the elbow. */
const folds = c =>
  [
    [[-166, 160], [-140, 176], [-112, 178]], [[-178, 178], [-150, 194], [-104, 196]], [[-172, 212], [-146, 208], [-118, 211]],
    [[-8, 155], [-26, 165], [-50, 168]], [[-9, 207], [-28, 201], [-46, 203]],
  ]
    .map(a => path(taper(a, 1, 6, 0.5), ramp(c).shade))
    .join('')
  + path(taper([[-95, 147.5], [-132, 150], [-176, 156]], 3.4, 3.4, 0.5), ramp(c).line);

// ---- hands and cup -----------------------------------------------------------------
/** One finger does the work. The wrist comes from below, at (0, 40). */
const nudge = c =>
  plate(
    sp([[-33, -20, 1], [-10, -32], [20, -30], [40, -14], [42, 12], [24, 42, 1], [-22, 42, 1], [-36, 14]]), c, { s: 7, h: 2.2 },
  )
  + finger([[-19, -10, 21], [-21, -50, 20], [-16, -86, 15]], c)
  + [2, 1, 0]
    .map(i => finger([[3 + i * 17, -24 + i * 5, 20 - i], [4 + i * 16, -10 + i * 4, 20 - i], [3 + i * 15, 4 + i * 3, 17 - i]], c))
    .join('')
  + finger([[-24, 26, 21], [-8, 10, 20], [14, 5, 16]], c)
  + path(taper([[-20, -91], [-12, -91], [-8, -82], [-9, -66]], 1, 5, 1), GLOW, 'opacity=".85"');

/** Four fingers round the cup, seen from their backs; the wrist comes from the left. */
const holds = c =>
  [3, 2, 1, 0]
    .map(i => finger([[-20, -26 + i * 18, 19], [8, -28 + i * 18, 20], [34 - i * 2, -24 + i * 18, 17]], c))
    .join('')
  + plate(
    sp([[-54, -26, 1], [-30, -40], [-8, -36], [0, -20], [0, 8], [-2, 30], [-12, 44], [-34, 44], [-54, 34, 1]]), c,
    { s: 7, h: 2.4 },
  )
  + line('M-8-22q-7 3-11 1M-7-3q-7 3-12 1M-8 15q-7 3-12 1M-12 32q-5 2-9 1', ramp(c).line, 2.2);

/** The last cup of sea, open for once. */
const cup = () =>
  plate(rp([[-38, -46], [38, -46], [32, 52], [-32, 52]], 8), '#E4F7F4', {
    s: 0, h: 0,
    in:
      path(sp([[-50, -22, 1], [-20, -30], [8, -18], [50, -28, 1], [50, 60, 1], [-50, 60, 1]]), SEA)
      + path(sp([[-50, 20, 1], [0, 12], [50, 20, 1], [50, 60, 1], [-50, 60, 1]]), GLOW, 'opacity=".45"')
      + [[-16, 0], [12, 10], [-4, 26], [20, -8], [-20, 30]]
        .map(([x, y]) => path(circ(x, y, 3), '#F2FFE2'))
        .join('')
      + path('M-28-40h9l4 84h-8z', '#FFFFFF', 'opacity=".5"'),
  });

// ---- what she lets go: effects, without a rim ---------------------------------------
const BALL = [391, -68, 102];
const who = [
  // round ones with a face, asleep
  (x, y, k, r) =>
    at(
      x, y,
      path(circ(0, 0, 13), '#F2FFE2')
        + line('M-7 0q3 3 5 0M3 0q3 3 5 0', SEA, 2.2)
        + line('M-11-8q-8-8-16-4M11-8q8-8 16-4', '#F2FFE2', 2.4),
      k, r,
    ),
  // a chain of three
  (x, y, k, r) => at(x, y, [-13, 0, 13].map(v => path(circ(v, 0, 6.4), '#D8FFF0') + path(circ(v, 0, 2.4), SEA)).join(''), k, r),
  // a small star
  (x, y, k, r) => at(x, y, [0, 60, 120].map(v => at(0, 0, line('M-10 0H10', '#F2FFE2', 3), 1, v)).join(''), k, r),
];
const ball = () => {
  const [x, y, r] = BALL, [gi, gd] = rad([[0, '#F4FFE8'], [0.3, '#A8FBDD'], [0.66, '#3FD3C2'], [1, '#137E93']], 0.42, 0.56, 0.62);
  const [hi, hd] = rad([[0, GLOW, 0.75], [0.55, GLOW, 0.3], [1, GLOW, 0]]);
  const edge = sp([
    [x - r, y + 6], [x - r * 0.74, y - r * 0.7], [x, y - r * 1.02], [x + r * 0.72, y - r * 0.7], [x + r * 1.03, y],
    [x + r * 0.7, y + r * 0.74], [x - 4, y + r], [x - r * 0.73, y + r * 0.7],
  ]);
  return (
    hd
    + path(circ(x, y, r * 2), `url(#${hi})`)
    + petals()
    + gd
    + path(edge, `url(#${gi})`)
    + clip(
      edge,
      path(taper([[x - 90, y + 30], [x - 30, y + 56], [x + 40, y + 26], [x + 100, y + 44]], 2, 16, 2), '#FFFFFF', 'opacity=".35"')
        + path(
          taper([[x - 100, y - 20], [x - 30, y - 44], [x + 30, y - 16], [x + 100, y - 36]], 2, 12, 2), '#0F6F86', 'opacity=".3"',
        ),
    )
    + [
      [0, -30, 22, 1.25, -10], [0, 34, -34, 0.9, 14], [0, 26, 46, 1, -6], [1, -38, -40, 1, -24], [1, 60, 6, 0.9, 60],
      [1, -10, 66, 0.8, 10], [2, -62, -2, 0.9, 0], [2, 4, -68, 0.8, 20], [2, 78, 40, 0.7, 0], [2, -52, 54, 0.7, 0],
    ]
      .map(([i, u, v, k, q]) => who[i](x + u, y + v, k, q))
      .join('')
    + line(edge, '#EFFFF6', 5)
    + path(taper([[x - 78, y - 24], [x - 62, y - 58], [x - 28, y - 80]], 3, 13, 3), '#FFFFFF', 'opacity=".9"')
  );
};
const drops = () =>
  [[500, -150, 8], [520, -90, 5], [286, -140, 6], [470, 60, 7], [516, 20, 4.5], [400, -196, 6], [330, -180, 4]]
    .map(([x, y, r]) => path(circ(x, y, r * 2.2), GLOW, 'opacity=".3"') + path(circ(x, y, r), '#E6FFF2'))
    .join('');
/** Where she lies, rings run over a water that has gone. */
const rings = () =>
  at(
    -80, 195,
    [[284, 25], [350, 34], [412, 42]]
      .map(([a, b], i) => line(circ(0, 0, a, b), GLOW, 5 - i, `opacity="${0.75 - i * 0.2}"`))
      .join(''),
    1, -4,
  );
/** The cloth of the cup swims like a jellyfish. */
const cloth = () =>
  at(
    214, -142,
    line('M-18 6Q-26 34-14 50T-20 84M4 10Q-4 36 8 54T4 92M24 4Q20 30 32 46T30 74', '#FFF6E0', 7)
      + line('M-18 6Q-26 34-14 50T-20 84M4 10Q-4 36 8 54T4 92M24 4Q20 30 32 46T30 74', B.coral, 3)
      + plate(
        sp([
          [-34, -14], [-22, -42], [2, -52], [28, -40], [38, -12], [50, 14, 1], [28, 6], [16, 18, 1], [0, 6], [-16, 18, 1],
          [-26, 6], [-48, 10, 1],
        ]),
        B.foam, { s: 7, h: 2, ow: 3, in: path('M10-70L60-40V30H20z', GLOW, 'opacity=".28"') },
      )
      + line('M-36-8Q2 4 39-8', B.coral, 4.5),
    0.95, 16,
  );
/** Bubbles lead from the cup to the ball, as to a thought. */
const bubble = (x, y, r) =>
  path(circ(x, y, r + 9), GLOW, 'opacity=".26"')
  + path(circ(x, y, r), '#2FBDB6')
  + path(circ(x + r * 0.16, y + r * 0.2, r * 0.6), '#A8FBDD', 'opacity=".8"')
  + line(circ(x, y, r), '#EFFFF6', 3.4)
  + path(circ(x - r * 0.36, y - r * 0.36, r * 0.2), '#FFFFFF');
const stream = () =>
  [[128, 72, 6], [152, 96, 8]]
    .map(v => bubble(...v))
    .join('');
const trail = () =>
  [[196, 126, 9], [236, 138, 12], [284, 126, 16], [322, 88, 21]]
    .map(v => bubble(...v))
    .join('');
/** The ball opens like a flower: two rows of petals, all of water. */
const petals = () => {
  const [x, y, r] = BALL;
  const row = (n, from, l, w, o) => {
    const p = sp([
      [0, -r * 0.55, 1], [r * w, -r * 0.98], [r * w * 0.74, -r * (l - 0.22)], [r * 0.05, -r * l, 1],
      [-r * w * 0.74, -r * (l - 0.22)], [-r * w, -r * 0.98],
    ]);
    const one =
      path(p, '#1FA7A8', `opacity="${o}"`)
      + clip(
        p,
        path(
          taper([[-r * w * 0.9, -r * 0.9], [-r * w * 0.76, -r * (l - 0.24)], [0, -r * l]], 14, 12, 2), '#C9FFE9', 'opacity=".6"',
        ),
      )
      + path(taper([[0, -r], [0, -r * (l - 0.2)]], 5, 3, 0.5), '#C9FFE9', 'opacity=".7"')
      + line(p, '#E4FFF4', 3.4);
    return Array.from({ length: n }, (_, i) => at(x, y, one, 1, from + (i * 360) / n)).join('');
  };
  return row(9, 20, 1.58, 0.3, 0.45) + row(9, 0, 1.42, 0.37, 0.85);
};
export const behind = () => ball() + drops();
export const floor = () => rings() + trail();

const lit = (pts, w, o = 0.6) => path(taper(pts, 1, w, 1), GLOW, `opacity="${o}"`);

export function daphne(s) {
  const o = s.outfit, glove = GLOVE, H = HAIR[s.style], head = d => at(0, 28, d, 1, -7);
  const wr = [196, 66];
  return layers([
    ['feet', feet(s)],
    ['torso', back(s)],
    ['hair_back', head(near(s.hair) + far(s.hair))],
    ['cloth', cloth()],
    ['arm_far', thrust(s, [84, 136], wr, 0.95, 1.05, 10)],
    ['collar', collar(o.dress ? o.main : o.trim, o.dress ? o.trim : B.foam)],
    ['stream', shines(stream())],
    ['hand_far', at(wr[0] + 26, wr[1] - 18, nudge(glove), 1.12, 55)],
    ['arm_near', sleeve(s, [-124, 128], [-196, 190], [52, 176], 0.9, 1.15, 0) + folds(o.main)],
    ['cup', at(122, 140, cup(), 1, 8)],
    ['hand_near', at(96, 172, holds(glove), 1.1, -4)],
    [
      'head',
      head(
        nape(s.hair, 60)
          + earLayer(s)
          + warp(face(s), (x, y) => [x, y > 50 ? y + (y - 50) * 0.16 : y])
          + lit([[66, 14], [60, 48], [40, 84], [20, 106]], 13, 0.42)
          + yawn(s)
          + eye(s, LOOK, -32, 12, -1.04)
          + shut(s)
          + H.front(s.hair)
          + tear(67, 37, 1.05)
          + lit([[91, -44], [95, -14], [90, 16], [88, 50]], 8, 0.6)
          + brows(s)
          + (EXTRA[s.extra]?.(s) ?? ''),
      ),
    ],
  ]);
}
