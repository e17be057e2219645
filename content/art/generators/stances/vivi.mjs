// 萬力, 龍門一舉: one hand lifts a container crab over her head, the other counts: first.
import { PAL, INK, mix, ramp, rp, sp, taper, circ, box, path, line, rod, g, at, clip, plate } from '../ink.mjs';
import { faceLayer, earLayer, HAIR, tube, EXTRA, skinRamp, hairRamp } from '../pilot.mjs';
import { front } from '../crew/voyagers.mjs';
import { monster } from '../monster.mjs';
import { CREATURES } from '../monsters/all.mjs';
import { warp } from './warp.mjs';
import { layers, bend, turn, clothes } from './kit.mjs';
import { eye, lids } from './face.mjs';
import { GLOVE, isBare, bare, cuff, finger, palm, open } from './arms.mjs';

const M = PAL.material, B = PAL.base, deg = Math.PI / 180;

// ---- a face that has the rules on its side ---------------------------------
const LOOK = {
  top: [[-22, 8, 1], [-10, -1], [6, -4], [18, -3], [27, 2, 1]], low: [[21, 14], [4, 20], [-14, 17]],
  iris: [6, 3, 16.5, 19], gleam: -1,
  lash: [[-26, 13, 1], [-14, -4], [4, -10.5], [20, -10], [38, -6, 1], [31, 2], [29, 11, 1], [19, 0], [6, -1.5], [-9, 2]],
  under: [[22, 13, 1], [14, 18.5], [2, 21]], fold: [[-12, -12], [4, -17], [20, -16]],
};
const gaze = s => eye(s, LOOK, -32, 17, -1.04) + eye(s, lids(LOOK, -2), 43, 17, 0.84);

const brows = s => {
  const c = mix(hairRamp(s.hair).deep, hairRamp(s.hair).shade, 0.1);
  return (
    path(taper([[-7, -5], [-34, -16], [-64, -15]], 6, 10.5, 2), c)
    + path(taper([[25, -11], [46, -27], [69, -18]], 5.5, 9.5, 2), c)
  );
};

/** In the middle of a sentence, with one corner that knows how it ends. */
const says = s => {
  const r = skinRamp(s.skin), lc = mix(r.line, '#8A2238', 0.4);
  const d = sp([[-9, 66, 1], [6, 64], [20, 62], [34, 55, 1], [34, 68], [24, 79], [10, 81], [-2, 76]]);
  return (
    path(d, '#8E2B43')
    + clip(
      d, path(circ(15, 83, 15, 8), '#F27C84') + path(sp([[-14, 58, 1], [-8, 70], [14, 70], [36, 62], [40, 48, 1]]), '#FFFFFF'),
    )
    + line(d, lc, 2.6)
    + line('M33 52q5 2 6 7', lc, 2.4)
    + line('M6 89q8 2 14-1', r.deep, 2, 'opacity=".6"')
  );
};

// ---- strong bare arms --------------------------------------------------------
const muscle = (s, pts, w = 4) => path(taper(pts, 0.5, w, 0.5), (isBare(s) ? skinRamp(s.skin) : ramp(s.outfit.main)).shade);

// ---- what she holds ------------------------------------------------------------
const crab = () =>
  monster(CREATURES.find(m => m.id === 'monster_hermit'), {
    leg_a: -40, tip_a: 30, leg_b: 6, tip_b: 24, leg_c: 26, tip_c: -12, leg_d: 30, tip_d: -46,
    leg_e: -34, tip_e: 10, claw_out: -14, jaw_out: 8, claw_in: -34, eye_stalk: -8,
  }).replace(/stroke="#1A2138" stroke-width="([\d.]+)"/g, (_, w) => `stroke="#1A2138" stroke-width="${w * 0.58}"`);

const wrench = () =>
  plate(
    rp([[-17, -60], [17, -60], [17, 280], [-17, 280]], 6), M.steel,
    { s: 10, h: 3, in: path(box(-20, 40, 40, 70, 0), B.coral) + path(box(-20, 62, 40, 14, 0), B.foam) },
  )
  + line('M0-30V30', ramp(M.steel).deep, 8)
  + plate(
    sp([
      [-22, -40, 1], [-68, -86], [-82, -150], [-60, -210, 1], [-33, -221, 1], [-33, -146, 1], [18, -137, 1], [25, -204, 1],
      [56, -186, 1], [69, -126], [53, -75], [22, -40, 1],
    ]),
    M.steel, { s: 14, h: 3.4 },
  )
  + plate(box(-18, -116, 42, 29, 5), M.brass, { s: 5, h: 2, ow: 3 })
  + line('M-9-115v26M1-115v26M11-115v26', INK, 2.6);

/** One finger up, the palm to us; the wrist is (0, 60). */
const first = () => {
  const c = GLOVE, R = ramp(c);
  return (
    finger([[20, 2, 27], [24, -40, 25], [25, -76, 22]], c)
    + line('M14-38q9 5 20 1', R.line, 2.2)
    + plate(
      sp([[-24, 64, 1], [-36, 30], [-44, -2], [-30, -16], [10, -18], [34, -8], [36, 20], [28, 44], [24, 64, 1]]), c,
      { s: 7, h: 2.4 },
    )
    + [-35, -15, 5]
      .map((x, i) => finger([[x, -15 + (i ? 0 : 5), 21], [x, 2, 22], [x + 2, 19, 19.5]], c))
      .join('')
    + finger([[32, 38, 25], [22, 20, 25], [-8, 16, 21]], c)
  );
};
/** Under the load: the palm to us, bent back, four fingers round its edge. The wrist is (0, 0), the load above. */
const carries = () =>
  open(
    [
      [-31, -58, -44, -88, -50, -112, 23], [-10, -66, -14, -100, -14, -128, 24], [13, -66, 18, -100, 22, -126, 24],
      [34, -56, 47, -84, 55, -106, 22],
    ],
    [[-88, -70, 19], [-74, -46, 24], [-48, -26, 30], [-18, -8, 34]],
  );

/** What falls from the load, which stood on the ground a moment ago: behind her, without the rim. */
export const crumbs = () =>
  [[380, -10, 8, 20], [350, 46, 6, 60], [414, 40, 5, 0], [332, 4, 5, 80], [394, 88, 6, 40]]
    .map(
      ([x, y, r, a]) =>
        line(`M${x} ${y - r * 2.4}v${-r * 4}`, '#FFF6E0', 2.4, 'opacity=".6"')
        + at(
          x, y,
          plate(
            rp([[-r, -r * 0.7], [r * 0.5, -r], [r * 1.1, r * 0.3], [0, r], [-r * 1.1, r * 0.4]], 1.5), B.foam,
            { s: r * 0.28, h: 0, ow: 2.2 },
          ),
          1, a,
        ),
    )
    .join('');

const card = () =>
  plate(
    rp([[-36, -44, 4], [20, -44, 1], [36, -28, 1], [36, 54, 4], [-36, 54, 4]]), '#FFF0B0',
    { s: 5, h: 0, ow: 3, in: path(box(-46, -48, 100, 22, 0), B.coral) },
  )
  + line('M-24-12h48M-24 5h48M-24 22h48M-24 39h48', '#B5A06A', 2.6)
  + [[-14, -3], [-14, 14], [-14, 31], [12, -3], [12, 14]]
    .map(([x, y]) => path(circ(x, y, 4.8), INK))
    .join('');

/** Her hair as the load goes up: the ends fly apart, the fringe is blown off her brows. */
const flying = front(
  [[-67, 34, 1], [-82, 54, 1], [-92, 42], [-122, 44, 1], [-110, 20], [-128, 6, 1], [-103, -14]],
  [[102, -22], [116, -2], [148, 8, 1], [122, 20], [132, 42, 1], [100, 34], [84, 48, 1], [71, 18], [70, -6]],
  [
    [66, -34, 1], [54, -30], [34, -17, 1], [38, -32], [34, -42, 1], [20, -26], [-4, -15, 1], [3, -30], [0, -42, 1], [-16, -26],
    [-40, -20, 1], [-34, -30], [-36, -40, 1], [-54, -20], [-76, 2, 1], [-69, 12],
  ],
);

export function vivi(s) {
  const H = HAIR[s.style], o = s.outfit, pale = mix(GLOVE.base, '#FFFFFF', 0.35);
  // the side of the lifting arm is stretched: the shoulders rise to the right, the belt stays level
  const reach = (x, y) => {
    const t = y - 130, u = Math.max(0, Math.min(1, t / 300)), a = -15 * (1 - u * 0.8) * deg, b = (6 + 24 * u) * deg;
    return t < 0 ? [x, y] : [x * 1.1 * Math.cos(a) - Math.sin(b) * t * 0.9 + 4, 130 + t + x * Math.sin(a) * Math.min(1, t / 30)];
  };
  const up = bend(reach);
  const head = d => at(6, 28, d, 1.03, -7);
  const gust = (x, y) => {
    const t = Math.max(0, y + 30),
      e = Math.min(1, Math.max(0, (Math.abs(x) - 60) / 30)), v = Math.max(0, -130 - y),
      h = Math.abs(x) < 62 ? Math.max(0, y + 36) : 0;
    return [x - h * 0.35 - (x < 0 ? e * t * t * 0.006 : -e * t * t * 0.0058) - v * 0.5, y - e * t * 0.2 + v * 0.1 - h * 0.42];
  };
  const Wf = [268, -44];
  const lifting = [
    [100, 146, 27, 25], [124, 122, 38, 33], [164, 82, 42, 38], [202, 38, 30, 32], [226, 8, 37, 38], [250, -24, 30, 30],
    [266, -46, 25, 25],
  ];
  const counting = [[-104, 188, 24, 26], [-126, 234, 34, 38], [-150, 292, 38, 36], [-176, 340, 34, 34]];
  return layers([
    ['tool', at(-84, -12, wrench(), 1, -23)],
    ['hair_back', head(warp(H.back(s.hair), gust))],
    ['load', at(298, -93, crab(), 1.72, -13)],
    ['shoulder_far', bare(s, lifting, { under: true })],
    ['shoulder_near', bare(s, counting, { under: true })],
    ['torso', up(clothes(s))],
    [
      'arm_far',
      bare(s, lifting, {
        edges: [0, 0], from: [0, 1], dark: [[0, 0, 6, 11]],
        inner:
          path(tube([[132, 116, 120], [152, 92, 120]]), o.accent)
          + muscle(s, [[172, 42], [188, 36], [208, 40]])
          + muscle(s, [[178, 94], [198, 68], [204, 52]], 5),
      })
        + at(...Wf, carries(), 1.04, 16)
        + cuff([250, -16], [267, -46], 54, pale),
    ],
    ['card', rod('M-34 150Q0 216 110 226M50 142Q74 190 112 222', M.gun, 4) + at(146, 244, card(), 1, -58)],
    [
      'head',
      head(
        path(sp([[-22, 80, 1], [-24, 98], [0, 124], [20, 116], [23, 80, 1]]), skinRamp(s.skin).shade)
          + earLayer(s)
          + warp(faceLayer(s) + says(s) + gaze(s), turn(6))
          + flying(s.hair)
          + warp(brows(s), turn(6))
          + H.over(s.hair)
          + at(0, -9, EXTRA[s.extra](s)),
      ),
    ],
    [
      'arm_near',
      bare(s, counting, {
        dark: [[1, 0, 3, 12]], edges: [0, 1], inner: path(tube([[-112, 224, 120], [-126, 250, 120]]), o.accent),
      })
        + bare(
          s, [[-176, 356, 38, 36], [-182, 296, 45, 42], [-180, 236, 42, 40], [-174, 178, 32, 32]],
          { dark: [[0, 0, 3, 12]], inner: muscle( s, [[-204, 246], [-196, 286], [-202, 330]], 6) },
        ),
    ],
    ['hand_near', at(-174, 96, first(), 1.4, 2) + cuff([-175, 212], [-174, 164], 78, pale)],
  ]);
}
