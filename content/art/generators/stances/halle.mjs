// 月台 checks tickets: one hand shows the ticket, as a referee her card, the other goes on punching; a whistle between her lips.
import { PAL, INK, mix, ramp, rp, sp, taper, circ, box, path, line, at, plate } from '../ink.mjs';
import { earLayer, mass, W, shadow, nape, sides, tube, EXTRA, skinRamp, hairRamp } from '../pilot.mjs';
import { warp } from './warp.mjs';
import { layers, shines, bend, turn, clothes, collar, toward } from './kit.mjs';
import { face, eye, GLARE } from './face.mjs';
import { GLOVE, isBare, short, sleeve, finger } from './arms.mjs';

const M = PAL.material, B = PAL.base, deg = Math.PI / 180;

// ---- a face that whistles ---------------------------------------------------
const JAW = [[-72, -4], [-73, 36], [-64, 70], [-32, 95], [12, 103, 1], [42, 92], [66, 66], [72, 34], [69, -4]];

const FACE = {
  jaw: JAW, cheeks: [[-40, 58, 21, 14], [56, 56, 13, 12]], flush: 0.42,
  shade: [[-80, -60], [-74, 4], [-46, -2], [-20, 2], [8, -6], [34, 0], [60, -4], [80, 4], [80, -100], [-80, -100]],
  side: [[78, -20, 1], [64, 34], [44, 74], [6, 106, 1], [60, 120, 1], [96, 40, 1]],
};

const wink = s => {
  const c = mix(hairRamp(s.hair).deep, INK, 0.72), r = skinRamp(s.skin);
  return (path( taper([[25, 22], [36, 31], [50, 31], [64, 18]], 3, 8, 4), c) + line('M58 27l8 5M50 31l5 7', c, 2.6));
};

const brows = s => {
  const c = mix(hairRamp(s.hair).deep, INK, 0.3);
  return (
    path(taper([[-3, 6], [-27, -9], [-62, -19]], 6, 10, 1.5), c)
    + path(taper([[27, 11], [45, 3], [69, 5]], 5, 8.5, 1.5), c)
  );
};

const whistle = s => {
  const r = skinRamp(s.skin), lip = mix(r.line, '#8A2238', 0.4);
  return (
    plate(
      sp([[4, 64, 1], [14, 60], [24, 66], [24, 80], [12, 84], [3, 78, 1]]), mix(r.deep, '#E0606E', 0.3),
      { s: 3, h: 0, ow: 2.4, ol: lip },
    )
    + at(
      12, 66,
      plate(
        sp([[0, -5, 1], [40, -14], [76, -14, 1], [90, 4], [86, 28], [66, 40], [44, 32], [36, 14, 1], [2, 13, 1]]), '#C9D3E0',
        { s: 7, h: 3, in: path( sp([[46, -20, 1], [60, -20, 1], [58, -2, 1], [44, 2, 1]]), INK) },
      )
        + path(circ(64, 16, 8), INK)
        + path(circ(62, 14, 3), '#F0BE6A'),
      1, 4,
    )
  );
};

// ---- hair cut along a line, swinging back as one piece -------------------------
const front = c =>
  mass(
    sp([
      [50, -119], [92, -66], [104, -10], [102, 40], [88, 86, 1], [66, 80, 1], [73, 40], [69, -12, 1], [48, -34], [28, -20, 1],
      [10, -36], [-14, -22, 1], [-34, -38], [-54, -24, 1], [-66, -34, 1], [-72, 20], [-74, 56], [-86, 96, 1], [-110, 102],
      [-126, 96, 1], [-130, 104, 1], [-156, 92], [-172, 74, 1], [-178, 78, 1], [-192, 52], [-198, 18, 1], [-158, -6], [-122, -48],
      [-94, -90], [-56, -112], [-4, -128],
    ]),
    c,
    {
      s: 5,
      strands: [
        [[-88, -50], [-108, 10], [-176, 74]], [[-78, -30], [-88, 40], [-126, 94]], [[-96, -60], [-130, -10], [-190, 36]],
        [[92, -20], [94, 40], [80, 82]], [[-40, -80], [-48, -40], [-40, -20]], [[30, -80], [34, -40], [22, -20]],
      ],
      shine: [W([[-104, -38], [-126, 2], [-164, 30]], 10)],
    },
  );

const back = c =>
  mass(
    sp([
      [-40, -60], [-120, 0], [-176, 60], [-206, 92, 1], [-184, 128], [-160, 142, 1], [-156, 134, 1], [-120, 150], [-86, 144, 1],
      [-40, 118], [20, 106], [90, 96, 1], [104, 20], [60, -90],
    ]),
    c, { s: 6, strands: [[[-90, 60], [-130, 104], [-184, 110]], [[-70, 80], [-100, 120], [-124, 144]]] },
  );

// ---- what she holds ---------------------------------------------------------------
/** The ticket: its holes smile. It is drawn counter-clockwise, so that the holes are holes. */
const holes = [[-17, -33], [17, -33], [-31, -4], [-19, 12], [0, 18], [19, 12], [31, -4]];
const ticket = () => {
  const d =
    rp([[-50, -78, 5], [-50, 76, 5], [50, 76, 5], [50, -58, 3], [30, -78, 3]]) + holes.map(([x, y]) => circ(x, y, 7.4)).join('');
  return plate(d, B.foam, {
    s: 0, h: 0, ow: 2.8,
    in:
      path('M-60-90h120v36h-120z', B.coral)
      + path('M-60-50h120v4h-120z', B.coral)
      + path('M40-90h20v190h-120v-12h100z', ramp(B.foam).shade, 'opacity=".7"'),
  });
};

/** A pistol that bites: pins above, the die below; u goes to the enemy. */
const frame = () =>
  plate(
    rp([[-34, -52, 8], [60, -52, 4], [104, -30, 3], [232, -24, 4], [242, -2, 6], [120, 14, 6], [60, 18, 6], [-30, 10, 8]]),
    M.steel, { s: 9, h: 3, in: path('M222-50h30v70h-30z', B.coral) + line('M112 1L214-7', ramp(M.steel).deep, 3) },
  ) + [136, 168, 200].map(x => path(circ(x + 7, -22, 9, 4), INK)).join('');
const BITE = sp([
  [-30, -62, 1], [-20, -96], [30, -118], [120, -122], [204, -116], [238, -100, 1], [236, -74, 1], [130, -72], [84, -56],
  [64, -34, 1], [20, -40],
]);
/** Where the jaw was a moment ago. */
const ghost = (turn, o) => at(36, -62, at(-36, 62, path(BITE, mix(B.buoy, B.foam, 0.45), `opacity="${o}"`)), 1, turn);
const jaw = () =>
  [136, 168, 200].map(x => plate(box(x, -84, 15, 44, 3), '#DCE3EC', { s: 4, h: 1.5, ow: 2.6 })).join('')
  + plate(BITE, B.buoy, { s: 11, h: 3.4, in: path('M92-130h26l-8 90h-26zM128-130h10l-8 90h-10z', B.coral) })
  + plate(circ(36, -62, 21), M.steel, { s: 6, h: 2.4 })
  + line('M26-70l20 16', INK, 3.4);
const strip = () =>
  plate(tube([[62, -40, 12], [200, -42, 12], [252, -48, 18], [290, -72, 26]]), B.foam, { s: 3, h: 1.4, ow: 2.6 })
  + [[240, -47, 4], [262, -54, 5], [279, -65, 5.6]]
    .map(([x, y, r]) => path(circ(x, y, r, r * 0.8), INK))
    .join('');
const grip = () => plate(rp([[-30, -4, 4], [24, -4, 4], [10, 96, 10], [-42, 92, 10]]), B.coral, { s: 7, h: 2.4 });

/** A fist from behind: the back of the hand is towards us, the fingers go round the grip. */
const fist = c =>
  [0, 1, 2]
    .map(i => finger([[-2, -8 + i * 20, 22 - i], [18, -8 + i * 20, 22 - i], [30 - i * 2, -6 + i * 20, 19 - i]], c))
    .join('')
  + finger([[-2, -28, 21], [24, -32, 20], [48, -30, 17]], c)
  + plate(
    sp([
      [-66, -26, 1], [-44, -42], [-14, -46], [6, -40], [11, -28], [8, -18], [11, -6], [8, 3], [10, 14], [6, 23], [7, 34],
      [-8, 44], [-40, 38], [-66, 26, 1],
    ]),
    c, { s: 8, h: 2.6 },
  )
  + line('M-6-32q6 4 6 8M-6-10q6 3 6 7M-7 10q6 3 6 7', ramp(c).line, 2.4)
  + line('M-20-24Q-36-22-48-15M-20-2Q-36-2-50 1M-19 20Q-34 19-47 15', ramp(c).deep, 2.6, 'opacity=".8"');

/** Her palm towards us, wrist at (0, 0): the ticket between two fingers, the thumb over the other two. */
const pinch = (held, c) =>
  finger([[9, -50, 21], [10, -76, 20], [8, -108, 17]], c)
  + held
  + finger([[-15, -46, 22], [-15, -76, 21], [-9, -104, 17]], c)
  + plate(
    sp([[-23, 8, 1], [-33, -16], [-30, -46], [-22, -58], [4, -60], [30, -56], [38, -36], [34, -12], [23, 8, 1]]), c,
    { s: 7, h: 2.4 },
  )
  + finger([[31, -50, 19], [32, -36, 19], [28, -22, 17]], c)
  + finger([[12, -54, 21], [13, -38, 21], [10, -22, 18]], c)
  + finger([[-24, -6, 22], [-14, -24, 21], [16, -30, 17]], c);

/** What the punch leaves of a ticket. */
const chips = [
  [40, -6, 8], [74, -30, 10], [92, 8, 7], [128, -14, 9], [150, -50, 7], [176, -6, 8], [214, -34, 6], [252, -8, 6], [276, -46, 5],
  [330, -24, 4.5],
];

const LOOP = 'M76 96C92 176 -8 206 -30 84', lanyard = line(LOOP, INK, 8) + line(LOOP, B.foam, 3.6);

const tie = c =>
  plate(sp([[-6, 250, 1], [-30, 272], [-62, 274, 1], [-52, 286], [-58, 300, 1], [-20, 300], [10, 274, 1]]), c, { s: 5, h: 2 })
  + plate(
    sp([[0, 240, 1], [-40, 238], [-84, 218], [-136, 226, 1], [-114, 242], [-130, 264, 1], [-82, 258], [-36, 274], [6, 262, 1]]),
    c, { s: 6, h: 2 },
  )
  + plate(rp([[-14, 234], [22, 234], [16, 266], [-8, 266]], 7), c, { s: 6, h: 2 });

export function halle(s) {
  const leaning = (x, y) => {
    const t = Math.max(0, y - 130),
      a = (8 + t * 0.04) * deg, k = 1.03,
      up = Math.max(0, Math.min(1, x / 90)) * Math.max(0, 1 - t / 240) * 26;
    return [-Math.sin(a) * t + x * k * Math.cos(a) + 2, 130 + Math.min(y - 130, 0) + Math.cos(a) * t + x * k * Math.sin(a) - up];
  };
  const head = d => at(12, 10, d, 1, 5);
  const o = s.outfit, bare = isBare(s), R = bare ? skinRamp(s.skin) : ramp(o.main), glove = GLOVE, up = bend(leaning);
  const held = [150, 212], G = toward([158, 202], -11, 0.66, 900, 1.02), muzzle = G(262, -44);
  const card = [196, 0], thin = ([x, y, w]) => [x, y, bare ? w * 0.72 : w];
  const upper = tube(
      [[-82, 164, 74], [-106, 206, 86], [-100, 270, 80], [-74, 336, 76]].map(thin), 0.3,
    ),
    bent = [[-84, 336, 80], [-30, 302, 88], [40, 262, 88], [98, 232, 76]].map(thin),
    fore = tube(bent, 0.3);
  // no line where a sleeve's forearm leaves the upper arm
  const [low, top] = sides(bent).map((d, i) => sp(i && !bare ? [[-58, 268], ...d.slice(2)] : d, false));
  const folds = [
    [[-70, 290], [-40, 300], [-16, 322]], [[-52, 272], [-18, 280], [2, 300]], [[92, 262], [70, 262], [48, 278]],
    [[60, 216], [62, 234], [50, 250]],
  ];
  return layers([
    ['hair_back', head(back(mix(s.hair, shadow(s.hair), 0.22)) + nape(s.hair, 74))],
    ['torso', up(clothes(s))],
    ['ghost', shines(warp(ghost(-19, 0.4) + ghost(-10, 0.75), G))],
    ['arm_far', sleeve(s, [86, 166], [172, 104], card, 0.98, 1.2)],
    ['hand_far', at(card[0] + 2, card[1] - 4, pinch(at(-3, -144, ticket(), 0.95, 3), glove), 1.16, 8)],
    [
      'arm_near',
      plate(upper, R, {
        s: 13, h: 3, ol: R.line,
        in: bare
          ? ''
          : path(
              tube([[-190, 232, 16], [0, 238, 16]]), o.trim,
            )
            + path(tube([[-190, 254, 6], [0, 260, 6]]), o.trim),
      }) + (bare ? short(s, [-88, 176], [-98, 330], [0, 300]) : ''),
    ],
    ['collar', up(collar(s) + (o.dress ? '' : tie(o.accent)))],
    [
      'head',
      head(
        lanyard
          + earLayer(s)
          + warp(face(s, FACE) + eye(s, GLARE, -30, 24, -1.1) + wink(s), turn(6))
          + front(s.hair)
          + warp(brows(s), turn(6))
          + EXTRA[s.extra](s)
          + at(2, 4, whistle(s), 0.92),
      ),
    ],
    [
      'fore_near',
      plate(fore, R, { s: 14, h: 0, ow: 0, in: bare ? '' : folds.map(a => path(taper(a, 2, 7, 0.5), R.shade)).join('') })
        + (bare ? '' : line(top, R.light, 3, 'transform="translate(1.5 3.2)" opacity=".9"'))
        + line(top, R.line, 3)
        + line(low, R.line, 3)
        + (bare
          ? ''
          : path(
              taper([[-57, 267], [-76, 278], [-96, 302]], 4, 7, 0.5), R.shade,
            ))
        + (bare
          ? ''
          : plate(
              tube([[44, 258, 95], [90, 237, 91]]), o.trim, { s: 8, h: 3, ol: R.line },
            )),
    ],
    ['tool', warp(grip(), G) + warp(frame() + strip() + jaw(), G) + at(...held, fist(glove), 1.25, -24)],
    [
      'chips',
      at(
        ...muzzle,
        chips
          .map(
            ([x, y, r], i) =>
              (i % 3
                ? ''
                : path(
                    taper([[x - r * 6, y + r * 0.6], [x - r * 3.4, y + r * 0.3], [x - r, y]], 0.5, r * 0.7, r * 1.2), '#FFF6E0',
                    'opacity=".8" data-light="1"',
                  ))
              + plate(circ(x, y, r, r * [1, 0.6, 0.8][i % 3]), [B.foam, B.buoy, B.foam, B.coral][i % 4], { s: 2, h: 0, ow: 2.4 }),
          )
          .join(''),
        1, -7,
      ),
    ],
  ]);
}
