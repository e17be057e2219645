// 石榴, 對不起一號: one hand throws the breakwater, the other begs its pardon.
import { PAL, INK, f, mix, ramp, rp, sp, taper, circ, path, line, at, clip, rad, plate } from '../ink.mjs';
import { EXTRA, earLayer, mass, W, nape, tube, near, far, skinRamp, hairRamp } from '../pilot.mjs';
import { front, bow } from '../crew/voyagers.mjs';
import { warp } from './warp.mjs';
import { layers, lean, bend, turn, clothes } from './kit.mjs';
import { face, eyes } from './face.mjs';
import { GLOVE, mid, bare, cuff, finger, palm, open } from './arms.mjs';

const M = PAL.material, B = PAL.base, deg = Math.PI / 180, RED = '#D8324A', TEAR = '#A9E4FF';

// ---- a face that cries and throws all the same --------------------------------
const LOOK = {
  top: [[-23, 4, 1], [-16, -10], [-3, -18], [11, -16], [22, -7], [27, 6, 1]], low: [[22, 18], [4, 24], [-15, 20]],
  iris: [5.5, 2, 17, 20.5], gleam: -8,
  lash: [
    [-26, 8, 1], [-20, -11], [-5, -24], [12, -22.5], [26, -13], [37, -8, 1], [31, 1], [29, 9, 1], [20, -5], [9, -12.5], [-4, -14],
    [-15, -6],
  ],
  under: [[27, 12, 1], [21, 22], [4, 28], [-14, 24.5], [-22, 15, 1]],
};
/** The tears stand in them. */
const pool = (cx, cy, w) => {
  const q = a =>
      sp(a.map(([x, y, c]) => [cx + x * w, cy + y, c]), a.length > 5),
    rim = [[-22, 12, 1], [-13, 9.5], [-2, 13], [9, 9.5], [26, 11, 1]];
  return path(q([...rim, [22, 21], [4, 27], [-16, 23]]), TEAR, 'opacity=".92"') + line(q(rim), '#FFFFFF', 2.6);
};

/** Their inner ends go up, as she is sorry; they are thick, as she means it. */
const brows = s => {
  const c = mix(hairRamp(s.hair).deep, '#6A2030', 0.35);
  return (
    path(taper([[-2, -42], [-14, -36], [-36, -25], [-66, -5]], 3, 13, 1.5), c)
    + path(taper([[20, -41], [30, -37], [48, -28], [74, -11]], 3, 12, 1.5), c)
    + line('M4-25q-2 6 1 11M13-25q2 5 0 10', skinRamp(s.skin).deep, 2.2, 'opacity=".65"')
  );
};

const bawl = s => {
  const r = skinRamp(s.skin), lc = mix(r.line, '#8A2238', 0.4);
  const d = sp([
    [-17, 66, 1], [-6, 58], [5, 62], [16, 57], [27, 61], [38, 55], [47, 61, 1], [48, 78], [36, 95], [14, 99], [-6, 92], [-17, 80],
  ]);
  return (
    path(d, '#8E2B43')
    + clip(
      d,
      path(sp([[-8, 98], [4, 83], [16, 86], [28, 81], [42, 94], [16, 110]]), '#F27C84')
        + path(sp([[-24, 56, 1], [-14, 71], [14, 72], [46, 69], [54, 50, 1]]), '#FFFFFF'),
    )
    + line(d, lc, 2.8)
  );
};

/** Tears in the wind, open where they leave the eye. */
const wet = pts => path(sp(pts), TEAR) + line(sp(pts, false), '#2F6E9E', 2.6);
const tears = () => {
  const near = [
    [-50, 30, 1], [-64, 29], [-84, 34], [-108, 22], [-134, 28], [-164, 10, 1], [-142, 42], [-112, 41], [-86, 53], [-60, 52],
    [-38, 43, 1],
  ];
  const far = [[61, 37, 1], [63, 50], [59, 64], [57, 76], [50, 80], [46, 72], [50, 58], [49, 43, 1]];
  return (
    wet(near)
    + line('M-50 40Q-70 42-88 42T-126 34', '#FFFFFF', 3, 'opacity=".9"')
    + wet(far)
    + line('M56 46q2 10-2 20', '#FFFFFF', 2.6, 'opacity=".9"')
  );
};

// ---- hair -----------------------------------------------------------------------
/** One curly bunch from its bow at (0, 0), blown along x. */
const puff = c =>
  mass(
    sp([
      [-6, -20, 1], [24, -54], [72, -66], [112, -46], [140, -54, 1], [138, -30], [170, -26, 1], [150, -4], [176, 12, 1],
      [142, 24], [150, 46, 1], [112, 44], [66, 56], [22, 44], [-6, 20, 1],
    ]),
    c,
    {
      s: 9,
      strands: [
        [[6, -8], [60, -34], [128, -34]], [[8, 0], [70, -2], [160, -6]], [[6, 10], [60, 28], [134, 26]],
      ].map(a => W(a, 6)),
      shine: [W([[26, -38], [64, -52], [104, -36]], 11)],
    },
  );
const fringe = front(
  [[-68, 24, 1], [-84, 50], [-124, 62, 1], [-110, 40], [-138, 30, 1], [-112, 10], [-100, -14]],
  [[98, -20], [95, 8], [82, 34, 1], [72, 14], [70, -8]],
  [
    [68, -40, 1], [52, -52], [20, -47, 1], [30, -58], [30, -70, 1], [8, -58], [-24, -46, 1], [-12, -60], [-12, -72, 1],
    [-36, -56], [-70, -28, 1], [-68, -8],
  ],
);

// ---- hands ------------------------------------------------------------------------
/** Upright before her chest, its back to us: pardon. The wrist is (0, 0). */
const pardon = () => {
  const R = GLOVE;
  return (
    finger([[-24, -34, 24], [-38, -58, 22], [-42, -82, 19]])
    + [[-23, -134, 21], [-6, -148, 21.5], [11, -140, 21], [26, -116, 19]]
      .map(
        ([x, y, w]) =>
          finger([
            [x, -62, w], [x * 0.94, (y - 62) / 2, w], [x * 0.8, y, w - 3],
          ]) + line(`M${x * 0.9 - 6} ${(y - 66) / 2}q6 3 12 0`, R.line, 1.8),
      )
      .join('')
    + plate(
      sp([
        [-28, -2], [-33, -28], [-36, -60], [-24, -76, 1], [-14, -70], [-6, -78, 1], [3, -71], [12, -76, 1], [20, -68],
        [34, -70, 1], [36, -44], [30, -12], [20, 10], [0, 17], [-18, 12],
      ]),
      GLOVE, { s: 7, h: 2.4 },
    )
    + line('M-16-52q2 14 4 22M-1-54q1 14 1 22M14-52q-1 12-3 20', R.line, 2.2)
  );
};
/** It has just let go. The wrist is (0, 0), the palm to us. */
const released = () =>
  open(
    [
      [-30, -58, -43, -92, -40, -120, 23], [-10, -68, -13, -108, -2, -138, 24], [13, -68, 19, -104, 36, -128, 24],
      [34, -54, 50, -80, 70, -94, 22],
    ],
    [[-92, -66, 19], [-76, -46, 24], [-48, -24, 30], [-18, -8, 34]],
  );

/** The ring she pulled, round her thumb, with its pin: the half behind the thumb, and the one in front. */
const pin = over => {
  const two = (d, c, w) => line(d, INK, w + 5) + line(d, c, w);
  return over
    ? two('M-17 0A17 8 0 0 0 17 0', M.brass, 5)
    : two('M-17 0A17 8 0 0 1 17 0', M.brass, 5) + two('M-20-1L-72-4', M.steel, 5.4);
};

// ---- the breakwater ------------------------------------------------------------------
/** Four legs in space, each a cone; what points at us is larger. Along a leg t goes from 0 to 1. */
function tetrapod(size, A, spin) {
  const n = v => {
      const l = Math.hypot(...v);
      return v.map(x => x / l);
    },
    X = (a, b) => [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]];
  const frame = a => {
    const b = n(X(a, Math.abs(a[1]) > 0.9 ? [1, 0, 0] : [0, 1, 0]));
    return [b, X(a, b)];
  };
  A = n(A);
  const [b, c] = frame(A),
    legs = [
      A,
      ...[0, 120, 240].map(d => {
        const t = (d + spin) * deg;
        return A.map((v, i) => -v / 3 + 0.9428 * (Math.cos(t) * b[i] + Math.sin(t) * c[i]));
      }),
    ];
  const P = ([x, y, z]) => {
    const k = size / (1 - z / 4.2);
    return [x * k, y * k];
  };
  const ringOf = (d, t, r) => {
    const [u, v] = frame(d);
    return Array.from({ length: 28 }, (_, i) => {
      const a = (i * 360 * deg) / 28;
      return P(d.map((w, j) => w * t + r * (Math.cos(a) * u[j] + Math.sin(a) * v[j])));
    });
  };
  const hull = pts => {
    pts = [...pts].sort((p, q) => p[0] - q[0] || p[1] - q[1]);
    const half = ps => {
      const h = [];
      for (const p of ps) {
        while (
          h.length > 1
          && (h.at(-1)[0] - h.at(-2)[0]) * (p[1] - h.at(-2)[1]) - (h.at(-1)[1] - h.at(-2)[1]) * (p[0] - h.at(-2)[0]) <= 0
        )
          h.pop();
        h.push(p);
      }
      return h.slice(0, -1);
    };
    return [...half(pts), ...half(pts.reverse())];
  };
  const poly = pts => rp(pts, 4), rad = t => 0.37 - 0.11 * t, C = '#C6BEB2', R = ramp(C);
  const pits = d =>
    [[0.3, -0.45], [0.44, 0.34], [0.58, -0.12]]
      .map(([q, w]) => {
        const [a, b] = [P(d.map(v => v * q)), P(d)], l = Math.hypot(b[0] - a[0], b[1] - a[1]), e = w * rad(q) * size;
        return path(circ(a[0] - ((b[1] - a[1]) / l) * e, a[1] + ((b[0] - a[0]) / l) * e, 3.6, 2.8), R.deep, 'opacity=".5"');
      })
      .join('');
  return [...legs]
    .sort((p, q) => p[2] - q[2])
    .map(d => {
      const first = d === A, body = poly(hull([...ringOf(d, 0.06, 0.37), ...ringOf(d, 0.9, rad(0.9)), ...ringOf(d, 1, 0.22)]));
      const belt = (a, b) => poly(hull([...ringOf(d, a, rad(a) + 0.012), ...ringOf(d, b, rad(b) + 0.012)]));
      const cap = poly(ringOf(d, 1, 0.22)), [u, v] = frame(d), on = (x, y) => P(d.map((w, j) => w + x * u[j] + y * v[j]));
      return (
        plate(body, C, {
          s: 12, h: 3.4,
          in:
            (first ? '' : path(belt(0.72, 0.92), B.coral))
            + pits(d)
            + line(body, R.deep, 20, 'transform="translate(-7 -10)" opacity=".28"'),
        })
        + (d[2] > 0 ? path(cap, mix(C, '#FFF4DC', 0.55)) + line(cap, R.line, 2.6) : '')
        + (first
          ? line(poly(ringOf(d, 1, 0.125)), B.coral, 8) + line(`M${on(-0.172, 0).map(f)}L${on(0.172, 0).map(f)}`, B.coral, 8)
          : '')
      );
    })
    .join('');
}

/** An apology, blurred by a tear. */
const card = (k = 1) =>
  plate(rp([[-44, -28, 3], [44, -28, 3], [44, 28, 3], [-44, 28, 3]]), B.foam, { s: 4, h: 0, ow: 3 / k })
  + line('M-30-11h48M-30 2h20M16 2h14M-30 15h34', '#7C88A0', 4)
  + path(circ(4, 4, 12, 10), '#7FC4E8', 'opacity=".6"')
  + path(circ(0, -24, 7), B.coral)
  + line(circ(0, -24, 7), INK, 2.4 / k);

export function poma(s) {
  const T = 8, head = d => at(34, 58, d, 1, T);
  const up = bend(lean(18, 0.05, 0.0003)), dark = mix(GLOVE.base, '#FFFFFF', 0.3);
  const E = [-98, 334], Wn = [28, 334], K = [186, 212], Wf = [274, 132];
  const near = [
    [-97, 148, 27, 30], [-108, 186, 38, 40], [-117, 238, 38, 37], [-119, 286, 35, 30], [-98, 324, 38, 20], [-56, 334, 38, 32],
    [-8, 330, 34, 34], [30, 327, 30, 31],
  ];
  const far = [
    [74, 196, 26, 26], [104, 203, 35, 32], [148, 211, 36, 33], [186, 210, 32, 28], [214, 190, 37, 34], [246, 158, 32, 30],
    [270, 134, 27, 26],
  ];
  return layers([
    ['shoulder_near', bare(s, near, { under: true })],
    ['shoulder_far', bare(s, far, { under: true })],
    [
      'hair_back',
      head(at(-74, -70, puff(s.hair), [1, -1], 184) + at(64, -92, puff(s.hair), [0.96, -0.96], 224) + nape(s.hair, 46)),
    ],
    ['torso', up(clothes(s) + (s.outfit.worn?.(s) ?? ''))],
    [
      'arm_far',
      bare(s, far, {
        from: [1, 0], dark: [[0, 0, 6, 12]], inner: path(tube([[118, 204, 120], [138, 208, 120]]), s.outfit.accent),
      })
        + at(284, 123, at(-80, -51, pin(), 1, -39) + released() + at(-80, -51, pin(true), 1, -39), 1.13, 44)
        + cuff(mid(K, Wf, 0.74), [284, 122], 54, dark),
    ],
    [
      'card',
      line('M352-104Q314-90 290-118T246-118', INK, 8)
        + line('M352-104Q314-90 290-118T246-118', RED, 3.6)
        + at(240, -102, card(1.05), 1.05, -16),
    ],
    ['tool', at(428, -70, tetrapod(118, [0.02, 0.16, 0.98], 0))],
    [
      'head',
      head(
        path(sp([[-20, 80, 1], [-20, 104], [8, 126], [34, 118], [40, 80, 1]]), skinRamp(s.skin).shade)
          + earLayer(s)
          + warp(face(s, { open: 40 }) + eyes(s, LOOK) + pool(-31, 18, -1.04) + pool(44, 18, 0.85) + bawl(s), turn(7))
          + fringe(s.hair)
          + warp(brows(s), turn(7))
          + warp(tears(), turn(7))
          + (s.extra === 'bows' ? bow(-78, -78, RED, 0.9, -30) + bow(66, -100, RED, 0.86, 16) : EXTRA[s.extra](s)),
      ),
    ],
    [
      'arm_near',
      bare(s, near, {
        from: [1, 1], dark: [[0, 3, 7, 13], [1, 1, 3, 9]],
        inner: path(tube([[-112, 228, 120], [-115, 250, 120]]), s.outfit.accent),
      })
        + path(taper([[-86, 306], [-98, 310], [-108, 320]], 3.4, 3, 0.5), skinRamp(s.skin).line)
        + at(54, 328, pardon(), 1.1, 10)
        + cuff([-10, 331], [44, 328], 60, dark),
    ],
  ]);
}
