// 螢橋, 十海里光: an archer of light. The torch is her string, three lenses are her bow, and what leaves them is one thin ray.
import { PAL, INK, mix, ramp, rp, sp, taper, circ, box, path, line, at, clip, plate } from '../ink.mjs';
import { FACE, faceLayer, earLayer, mass, W, ring, shadow, nape, near, EXTRA, skinRamp, hairRamp } from '../pilot.mjs';
import { warp } from './warp.mjs';
import { foe, layers, shines, lean, bend, turn, clothes, collar, scarf, lock } from './kit.mjs';
import { eyes } from './face.mjs';
import { GLOVE, bent, thrust, finger } from './arms.mjs';

const M = PAL.material, B = PAL.base, deg = Math.PI / 180, LIGHT = '#FFE08A', WARM = '#FFF3C4';

/** Everything in line: the torch, the lenses and the ray. u runs along it towards the enemy, v across it. */
const AXIS = { from: [-52, 176], turn: -12 };
const along = (u, v = 0) => {
  const a = AXIS.turn * deg;
  return [AXIS.from[0] + u * Math.cos(a) - v * Math.sin(a), AXIS.from[1] + u * Math.sin(a) + v * Math.cos(a)];
};
const onAxis = d => at(...AXIS.from, d, 1, AXIS.turn);

// ---- the face: afraid, and does it all the same ------------------------------
const LOOK = {
  top: [[-23, 8, 1], [-17, -8], [-5, -18], [10, -17.5], [21, -8], [26, 5, 1]], low: [[20, 17], [3, 22.5], [-15, 18]],
  iris: [5, 2, 17, 20], gleam: -7,
  lash: [
    [-26, 11, 1], [-21, -9], [-8, -23], [10, -23.5], [24, -15], [34, -6, 1], [28, 1], [27, 9, 1], [19, -4], [8, -14], [-5, -14.5],
    [-16, -5],
  ],
  under: [[22, 15, 1], [14, 20.5], [2, 24]], fold: [[-13, -27], [4, -31], [20, -26]],
  // the lenses shine in them
  pupil: (x, y, r, deep) =>
    path(circ(x, y, r * 0.34, 6.6), mix(deep, '#000000', 0.45)) + path(circ(x + 6, y + 4, 3.4, 7.2), WARM),
};
const gaze = s =>
  eyes(s, LOOK)
  + path(sp([[-55, 30, 1], [-61, 38], [-58, 45], [-51, 43], [-50, 36]]), '#D6F1FA')
  + line(sp([[-55, 30, 1], [-61, 38], [-58, 45], [-51, 43], [-50, 36]]), '#5C7FB8', 1.8)
  + path(circ(-57, 39, 1.8), '#FFFFFF');
const browColour = s => mix(mix(hairRamp(s.hair).deep, hairRamp(s.hair).shade, 0.1), INK, 0.3);
/** Drawn together, with their inner ends up. */
const brows = s =>
  path(taper([[-6, -35], [-23, -32], [-42, -24], [-62, -9]], 3.5, 11, 1.5), browColour(s))
  + path(taper([[24, -36], [39, -33], [54, -25], [66, -13]], 3.5, 10.5, 1.5), browColour(s));
/** She bites her lip. */
const bite = s => {
  const r = skinRamp(s.skin), lc = mix(r.line, '#8A2238', 0.4);
  const d = sp([[-8, 75, 1], [2, 69.5], [14, 68], [27, 70, 1], [24, 77.5], [12, 80], [0, 79.5]]);
  return (
    path(d, '#FFFFFF')
    + line(d, lc, 2.6)
    + line('M11 69v9', lc, 1.4, 'opacity=".5"')
    + line('M-8 75l-5 4.5M27 70l6-1', lc, 2.4)
    + path(sp([[0, 82, 1], [12, 83.5], [23, 80, 1], [20, 87], [12, 89], [4, 88]]), '#E88A8E', 'opacity=".7"')
  );
};
/** Her own light, from below. */
const JAW = [[-72, -4], [-68, 32], [-54, 62], [-24, 87], [8, 97, 1], [34, 85], [57, 58], [67, 28], [69, -4]];
const glow = s =>
  clip(
    FACE,
    path(
      sp([
        [-84, 22, 1], [-78, 0], [-62, -14], [-44, -31], [-16, -42], [0, -30], [6, 6], [18, -8], [30, -32], [48, -42], [60, -26],
        [74, 4], [84, 22, 1],
      ]),
      skinRamp(s.skin).base,
    )
      + path(sp([[8, 110, 1], [20, 88], [42, 70], [54, 42], [60, 10], [90, -10, 1], [100, 120, 1]]), WARM, 'opacity=".9"')
      + path(sp([[-44, 100, 1], [-22, 82], [4, 90], [20, 88], [30, 120, 1]]), WARM, 'opacity=".9"'),
  ) + line(sp(JAW, false), skinRamp(s.skin).line, 3);

// ---- what she shoots with ------------------------------------------------------
/** One lens in its ring, seen almost from the side; its middle lies on the axis, its foot stands on the bench. */
const lens = (u, r, k = 0.4) =>
  plate(rp([[u - 6, r - 4], [u + 6, r - 4], [u + 7, BENCH], [u - 7, BENCH]], 1), M.gun, { s: 4, h: 1.6, ow: 2.8 })
  + plate(circ(u - 5, 0, r * k, r), ramp(M.brass).shade, { s: 0, h: 0 })
  + plate(circ(u + 3, 0, r * k, r), M.brass, { s: 5, h: 2.4 })
  + plate(circ(u + 4, 0, r * k - 7, r - 9), LIGHT, {
    s: 0, h: 0, ow: 2.6,
    in:
      path(circ(u + 4, 0, (r * k - 7) * 0.74, (r - 9) * 0.74), WARM)
      + path(circ(u + 4, 0, (r * k - 7) * 0.36, (r - 9) * 0.36), '#FFFFFF')
      + path(`M${u - r * k} ${r * 0.1}L${u + r * k} ${-r * 0.9}v${r * 0.3}L${u - r * k} ${r * 0.5}z`, '#FFFFFF', 'opacity=".6"'),
  });

const L1 = [226, 76], L2 = [318, 54], L3 = [396, 35], OUT = 446, BENCH = 96;
/** The light between them: it opens from the torch to the first lens, and closes to a thread. */
const cone = () => {
  const edge = k => [[104, 24 * k], ...[L1, L2, L3].map(([u, r]) => [u, r * 0.86 * k]), [OUT - 14, 8 * k]];
  const beam = k => rp([...edge(-k), ...edge(k).reverse()], 0);
  return path(beam(1), LIGHT, 'opacity=".5"') + path(beam(0.5), '#FFFFFF', 'opacity=".62"');
};
const rail = () =>
  plate(
    rp([
      [176, BENCH - 9, 8], [466, BENCH - 9, 5], [480, BENCH + 2, 5], [468, BENCH + 13, 5], [300, BENCH + 20, 6],
      [196, BENCH + 24, 8], [174, BENCH + 18, 8],
    ]),
    M.hull,
    { s: 8, h: 2.6, in: path(`M194 ${BENCH - 20}h14v60h-14zM214 ${BENCH - 20}h7v60h-7zM412 ${BENCH - 20}h10v60h-10z`, B.coral) },
  );
const muzzle = () =>
  plate(rp([[OUT - 5, 8], [OUT + 5, 8], [OUT + 6, BENCH], [OUT - 6, BENCH]], 1), M.gun, { s: 4, h: 1.6, ow: 2.8 })
  + plate(rp([[OUT - 22, -19, 4], [OUT + 16, -11, 3], [OUT + 16, 11, 3], [OUT - 22, 19, 4]]), B.buoy, { s: 7, h: 2.4 })
  + plate(circ(OUT + 16, 0, 4, 10.5), WARM, { s: 0, h: 0, ow: 2.6 });

const torch = () =>
  plate(
    rp([[-60, -17, 5], [58, -17, 3], [58, 17, 3], [-60, 17, 5]]), B.coral,
    { s: 8, h: 2.6, in: path('M22-30h13v60h-13zM42-30h7v60h-7z', B.foam) },
  )
  + plate(rp([[56, -18, 3], [88, -29, 4], [100, -29, 4], [100, 29, 4], [88, 29, 4], [56, 18, 3]]), B.coral, { s: 8, h: 2.6 })
  + plate(circ(101, 0, 10, 28), LIGHT, { s: 0, h: 0, ow: 2.8, in: path(circ(102, 0, 6, 17), '#FFFFFF') });

// ---- hair: it rises, as if the light had no weight --------------------------------
const rising = c =>
  lock(shadow(c, 0.3), [[20, 60], [-70, 82], [-150, 66], [-216, 24], [-290, 6]], 84)
  + lock(shadow(c, 0.24), [[50, -70], [-24, -112], [-70, -154], [-92, -204], [-130, -250]], 52)
  + [
    [[-20, -100], [-84, -140], [-118, -186], [-150, -206], [-176, -250]],
    [[-60, -40], [-140, -66], [-186, -84], [-226, -128], [-280, -140]],
    [[-60, 40], [-140, 44], [-190, 16], [-236, 0], [-280, -30]],
  ]
    .map(pts => mass(taper(pts, 18, 15, 4), shadow(c, 0.1), { s: 3 }))
    .join('')
  + lock(c, [[10, 26], [-90, 18], [-168, -14], [-230, -66], [-300, -90]], 78, [W([[-116, -2], [-160, -26], [-204, -66]], 8)])
  + lock(
    c, [[10, -40], [-70, -66], [-134, -112], [-184, -172], [-250, -230]], 104, [W([[-90, -104], [-130, -134], [-160, -176]], 11)],
  );

/** Her fringe lifts and frees the brows; one lock stays between them. */
const fringe = c =>
  mass(
    sp([
      [-150, 70, 1], [-116, 34], [-100, 0], [-93, -54], [-60, -107], [-8, -129], [46, -119], [84, -74], [98, -12], [97, 70],
      [108, 152, 1], [84, 124], [73, 62], [71, 4], [66, -26], [56, -50, 1], [42, -52], [27, -40], [16, -20], [2, -2, 1], [3, -24],
      [-3, -54, 1], [-18, -50], [-44, -40], [-62, -20], [-71, 2], [-78, 28], [-104, 54],
    ]),
    c,
    {
      s: 8,
      strands: [
        [[-4, -126], [-30, -96], [-52, -44]], [[2, -126], [10, -92], [6, -30]], [[8, -126], [38, -96], [58, -50]],
        [[-16, -122], [-64, -84], [-82, -4]], [[20, -122], [72, -84], [84, 4]], [[84, -10], [84, 60], [96, 130]],
      ],
      band: ring(-70),
    },
  );

/** The other torches, in a belt over her shoulder like cartridges. */
const belt = () => {
  const a = [88, 186], b = [-80, 424], P = t => [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t];
  return (
    plate(rp([[74, 172], [108, 194], [-77, 442], [-74, 392]], 1), '#8A5A3C', { s: 5, h: 2 })
    + [0.27, 0.46, 0.65, 0.84]
      .map((t, i) =>
        at(
          ...P(t),
          plate(box(-11, -34, 22, 66, 5), [B.glass, B.coral, M.steel, B.buoy][i], { s: 5, h: 2, ow: 2.8 })
            + plate(
              rp([[-11, -34, 2], [-16, -50, 3], [16, -50, 3], [11, -34, 2]]), [B.glass, B.coral, M.steel, B.buoy][i],
              { s: 3, h: 1.6, ow: 2.8 },
            )
            + plate(box(-17, -57, 34, 9, 3), LIGHT, { s: 0, h: 0, ow: 2.8 })
            + plate(box(-14, -8, 28, 17, 3), '#8A5A3C', { s: 3, h: 1.6, ow: 2.6 }),
          1, 126,
        ),
      )
      .join('')
  );
};

/** The ends of her scarf. */
const SCARF = [[[4, 242, 1], [-20, 250], [-52, 240, 1], [-42, 256], [-54, 276, 1], [-22, 274], [10, 264, 1]]];

export function lumi(s) {
  const head = d => at(25, 22, d, 1, 8);
  const o = s.outfit, skin = GLOVE, ol = GLOVE.ol, up = bend(lean(8, 0.03));
  const near = [[-90, 200], [-198, 116], [-112, 184]];
  const grip = along(300, 118);
  return layers([
    ['hair_back', head(rising(s.hair) + nape(s.hair, 146))],
    ['torso', up(clothes(s) + belt())],
    ['arm_far', thrust(s, [74, 200], [grip[0] - 52, grip[1] + 12], 0.98, 1.2)],
    ['arm_near', bent(s, ...near, 1, 1.16)],
    ['collar', up(collar(s))],
    ['scarf', up(scarf(s, ...SCARF))],
    [
      'head',
      head(
        earLayer(s)
          + warp(faceLayer(s) + glow(s) + at(-1, -13, bite(s), 1.12) + gaze(s), turn(6))
          + fringe(s.hair)
          + warp(brows(s), turn(6))
          + EXTRA[s.extra](s),
      ),
    ],
    ['tool', onAxis(rail() + shines(cone()) + lens(...L1) + lens(...L2) + lens(...L3) + muzzle())],
    [
      'hand_far',
      at(
        ...grip,
        plate(sp([[-50, -20, 1], [-30, -30], [0, -24], [6, 10], [-6, 34], [-46, 28, 1]]), skin, { s: 6, h: 2.2, ol })
          + [3, 2, 1, 0]
            .map(i => finger([[-16 + i * 17, 24, 19], [-16 + i * 17, 4, 20], [-14 + i * 17, -14, 17]], skin, ol))
            .join(''),
        1.16, -12,
      ),
    ],
    ['torch', onAxis(torch())],
    [
      'hand_near',
      onAxis(plate(
        sp([[-72, -16, 1], [-50, -32], [-16, -34], [12, -24], [10, 10], [-6, 30], [-52, 30], [-72, 18, 1]]), skin,
        { s: 6, h: 2.2, ol },
      )
        + [3, 2, 1, 0]
          .map(i => finger([[-40 + i * 17, -26, 19], [-40 + i * 17, -4, 20], [-42 + i * 17, 16, 17]], skin, ol))
          .join('')
        + plate(box(20, -24, 22, 9, 4), M.brass, { s: 2, h: 1, ow: 2.6 })
        + finger(
          [[-46, -28, 18], [-10, -37, 19], [24, -31, 16]], skin, ol,
      )),
    ],
  ]);
}

/** Where the ray has gone through somebody. */
const hit = (u, r) =>
  at(
    ...along(u),
    path(
      rp(
        Array.from({ length: 16 }, (_, i) => {
          const q = i % 2 ? r * 0.36 : r * (i % 4 ? 0.72 : 1.1), a = (i * Math.PI) / 8;
          return [Math.cos(a) * q, Math.sin(a) * q];
        }),
        0,
      ),
      LIGHT,
    ) + path(circ(0, 0, r * 0.36), '#FFFFFF'),
    1, AXIS.turn,
  );

/** A thread to the horizon, and those who were in its way. */
export function ray() {
  const pierced = [
      [782, 0.25], [690, 0.34], [566, 0.48],
    ],
    jelly = ([u, k]) => foe('jelly', along(u)[0], along(u)[1] + 150 * k, k, 8);
  return pierced.map(jelly).join('') + thread() + pierced.map(([u, k]) => hit(u - 62 * k, 54 * k + 5)).join('');
}

const thread = () =>
  onAxis(path(rp([[OUT, -13], [1500, -20], [1500, 20], [OUT, 13]], 0), LIGHT, 'opacity=".16"')
    + path(rp([[OUT, -5.5], [1500, -4], [1500, 4], [OUT, 5.5]], 0), LIGHT, 'opacity=".8"')
    + path(
      rp([[OUT, -2.6], [1500, -1.8], [1500, 1.8], [OUT, 2.6]], 0), '#FFFFFF',
  ));
