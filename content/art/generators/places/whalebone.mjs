// The places of the Whalebone Desert: a road through ribs, the breastbone under low clouds, and the head, where anchors lie.
import { PAL, mix, rp, sp, taper, circ, box, path, line, at, clip, times } from '../ink.mjs';
import { LIT, rect, faint, bank, pools, scatter, skyOf, soil, stars } from './land.mjs';

const B = PAL.base, BONE = '#F3E3CF';

// ---- what stands there ----
const bone = (t, share = 0.45) => mix(t.l, BONE, share);

/** Two ribs that nearly meet: the further along the road, the smaller and paler. */
export const vault = (t, reach, tall, tone, shade) =>
  [-1, 1]
    .map(side => {
      const curve = k => [
        [side * reach * 0.98, 6], [side * (reach * 1.06 + k), -tall * 0.36], [side * (reach * 0.84 + k), -tall * 0.74],
        [side * (reach * 0.42 + k * 0.4), -tall * 0.97], [side * reach * 0.1, -tall * 1.02],
      ];
      return (
        path(taper(curve(0), reach * 0.17, reach * 0.15, reach * 0.03), tone)
        + path(
          taper(
            curve(reach * 0.035).map(([x, y]) => [x, y + 2]),
            reach * 0.05, reach * 0.05, 1,
          ),
          shade,
        )
      );
    })
    .join('');

const nave = t =>
  [[96, 116, 0.1], [142, 172, 0.3], [206, 244, 0.55], [292, 336, 0.85]]
    .map(([reach, tall, near]) => vault(t, reach, tall, mix(t.l, mix(bone(t, 0.5), t.b, 0.25), near), mix(t.l, t.s, near)))
    .join('');

const ribs = t =>
  times(
    6,
    i =>
      path(
        taper([[i * 62, 6], [i * 62 - 26, -70 - ((i * 11) % 30)], [i * 62 + 14, -150 - ((i * 29) % 44)]], 21, 17, 3),
        i % 2 ? t.b : bone(t, 0.3),
      )
      + path(taper([[i * 62 + 7, 6], [i * 62 - 17, -70 - ((i * 11) % 30)], [i * 62 + 14, -140 - ((i * 29) % 44)]], 6, 6, 1), t.s),
  );

/** Joints of the back, with a lamp for roadworks on every second one. */
const spine = t =>
  times(9, i =>
    at(
      i * 74, (-i * 13) % 9,
      path(
        rp([[-30, 0, 8], [-26, -34, 10], [-8, -40], [-4, -84, 5], [12, -80, 5], [10, -40], [28, -34, 10], [32, 0, 8]]),
        i % 2 ? t.b : bone(t, 0.3),
      ) + path(rp([[12, 0], [16, -36], [28, -34, 10], [32, 0, 8]], 4), t.s),
    ),
  );

const dune = t =>
  path(sp([[-320, 12, 1], [-150, -54], [20, -104, 1], [150, -46], [340, 12, 1]]), t.b)
  + path(sp([[20, -104, 1], [-24, -60], [40, -30], [10, 12, 1], [340, 12, 1], [150, -46]]), t.s)
  + line('M-190-18Q-90-56-10-80M-140 0Q-60-34 0-50', t.l, 3, 'opacity=".6"');

/** Do not enter, it says in front. */
const notice = (t, _, accent) =>
  path(rect(-44, -92, 8, 92) + rect(36, -92, 8, 92), t.s)
  + at(
    0, -92,
    path(box(-62, -50, 124, 64, 4), B.foam)
      + path(circ(0, -18, 23), accent)
      + path(rect(-15, -23, 30, 10), B.foam)
      + faint(rect(-62, 4, 124, 10), t.d, 0.25),
    1, -4,
  );

/** Nearly through, says the sand. */
const hourglass = (t, _, accent) =>
  path(rect(-66, -10, 132, 12) + rect(-66, -216, 132, 12), accent)
  + path(rect(-60, -206, 9, 198) + rect(51, -206, 9, 198), t.s)
  + path('M-44-204H44Q44-132 7-108 44-84 44-10H-44Q-44-84-7-108-44-132-44-204z', mix(t.l, '#FFFFFF', 0.55), 'opacity=".75"')
  + path('M-16-128Q0-138 16-128L7-110H-7zM-42-12Q-40-54 0-72T42-12z', mix('#E8A87C', t.b, 0.1))
  + path(rect(-2, -110, 4, 60), '#E8A87C')
  + path('M-36-196h12Q-24-140-6-118-34-140-36-196z', '#FFFFFF', 'opacity=".6"');

const chain = (x, y, dx, dy, n, tone) =>
  times(n, i => at(x + dx * i, y + dy * i, line(i % 2 ? 'M-9 0h18' : circ(0, 0, 13, 8), tone, 6), 1, Math.atan2(dy, dx) * 57.3));

/** The other end of its chain is a tree. */
const anchor = (t, tilt, accent) =>
  chain(10, -214, 24, 17, 13, t.s)
  + at(
    0, 0,
    line(circ(0, -206, 17), t.b, 11)
      + path(rp([[-11, -188], [11, -188], [15, -4], [-15, -4]], 3), t.b)
      + path(rp([[-11, -188], [-2, -188], [-4, -4], [-15, -4]], 3), t.l)
      + path(box(-64, -172, 128, 17, 8), accent)
      + path('M-124-66l12-44 34 32-16 4Q-72-20-14-14V-44h28v30Q72-20 94-74l-16-4 34-32 12 44-13-3Q84 20 0 20T-111-69z', t.b)
      + path('M-124-66l12-44 16 15Q-92-30-14 2 8 10 40 12-90 24-111-69z', t.l),
    1, tilt,
  );

/** The gauge that measures whatever is left to measure. */
const gauge = (t, _, accent) =>
  path('M-34 0L-8-176H8L34 0H22L0-150-22 0z', t.s)
  + line('M-24-50h48M-16-100h32', t.s, 5)
  + path(circ(0, -188, 40), accent)
  + path(circ(0, -188, 33), B.foam)
  + times(9, i => at(0, -188, path('M-1.5-30h3v8h-3z', t.d), 1, -120 + i * 30))
  + at(0, -188, line('M0 5V-22', accent, 5), 1, -96)
  + path(circ(0, -188, 4), t.d)
  + path(rect(34, -92, 46, 30), t.b)
  + path('M38-70h38V-18q-6 8 0 14-20 6-38 0 6-8 0-14z', B.foam)
  + line('M43-58q10-5 14 2t14 1M43-42q12-3 28 0M43-26h28', accent, 2.4);

/** Pots that have stood out for three years, in case it rains. */
const pots = (t, _, accent) =>
  [[0, 30, 26, t.b], [62, 22, 20, accent], [114, 34, 30, t.s], [178, 20, 17, bone(t)]]
    .map(
      ([x, w, h, c]) =>
        path(rp([[x - w, -h], [x + w, -h], [x + w * 0.8, 0, 6], [x - w * 0.8, 0, 6]]), c)
        + path(circ(x, -h, w, 5), mix(B.glass, t.l, 0.3)),
    )
    .join('');

/** A tarpaulin over the breastbone. */
const breast = (t, _, accent) =>
  path(taper([[0, 6], [-12, -120], [10, -236]], 46, 34, 30), bone(t, 0.4))
  + path(taper([[14, 6], [4, -120], [20, -230]], 14, 12, 10), t.s)
  + [-1, 1]
    .map(side =>
      times(4, i =>
        path(
          taper(
            [
              [side * 8, -216 + i * 40], [side * (130 + i * 22), -228 + i * 34], [side * (216 + i * 20), -110 + i * 22],
              [side * (212 + i * 24), 8],
            ],
            22, 19, 11,
          ),
          [bone(t, 0.4), t.b][i % 2],
        ),
      ),
    )
    .join('')
  + path(
    'M-176-158Q-90-146-2-232 88-146 182-158L210-96Q150-122 118-92 76-122 40-90 0-122-40-90-76-122-118-92-150-122-206-96z',
    accent,
  )
  + path('M-2-232Q-90-146-176-158L-206-96Q-150-122-118-92-76-122-40-90z', mix(accent, t.l, 0.35))
  + line('M-118-92L-2-232 118-92M-40-90L-2-232 40-90', t.s, 2.4, 'opacity=".5"');

/** The head, big as a hall: a roof of bone, and baleen for a curtain. Somebody has hung lamps in it. */
const head = t => {
  const roof = sp([
    [-380, -40, 1], [-330, -110], [-180, -196], [10, -244], [170, -236], [262, -170], [300, -70], [286, 8, 1], [206, 8, 1],
    [196, -80], [130, -140], [-20, -150], [-200, -110], [-320, -44],
  ]);
  return (
    path(taper([[-372, -34], [-210, 2], [20, 8], [240, 2]], 15, 27, 34), t.s)
    + path(
      times(
        17,
        i => `M${-286 + i * 27} ${-74 - Math.sin((i / 16) * 2.6) * 70}l15-5 1 ${66 + Math.sin((i / 16) * 2.6) * 62}-9 3z`,
      ),
      mix(t.s, '#7A6FB0', 0.3),
    )
    + path(roof, bone(t, 0.42))
    + clip(
      roof,
      path(
        sp([
          [-380, -20, 1], [-200, -112], [-20, -160], [140, -152], [206, -90], [210, 20, 1], [320, 20, 1], [330, -200, 1],
          [240, -214], [220, -130], [140, -186], [-20, -196], [-210, -146],
        ]),
        t.b, 'opacity=".75"',
      ),
    )
    + path(circ(214, -128, 29, 23), t.d)
    + path(circ(214, -124, 13, 10), LIT, 'opacity=".85"')
    + [[-150, -60], [-30, -84], [96, -82]]
      .map(
        ([x, y]) =>
          line(`M${x} ${y - 56}v46`, t.d, 2.4)
          + path(circ(x, y, 34), LIT, 'opacity=".16"')
          + path(box(x - 9, y - 12, 18, 23, 6), LIT),
      )
      .join('')
    + line('M-300-112Q-120-206 20-216T220-180', mix(t.l, '#FFFFFF', 0.5), 4, 'opacity=".6"')
  );
};

// ---- weather and ground ----
/** The footsteps of somebody who is half a beat behind. */
const steps = (b, y) =>
  path(
    times(22, i => circ(60 + i * 76, y + (i % 2) * 18, 13, 5.5) + circ(75 + i * 76, y - 2 + (i % 2) * 18, 5, 4)),
    b.groundShade, 'opacity=".5"',
  );

const sand = more => (b, random) =>
  times(
    15,
    i =>
      line(`M${(i * 211) % 1500} ${402 + i * 15.5}q50-${9 + (i % 3) * 3} 100 0t100 0 100 0`, b.groundShade, 3, 'opacity=".42"')
      + line(`M${((i * 211) % 1500) + 8} ${407 + i * 15.5}q50-${9 + (i % 3) * 3} 100 0t100 0`, '#FFFFFF', 2, 'opacity=".3"'),
  )
  + scatter(12, random, i =>
    path(taper([[-20, 2], [0, -13], [22, 1]], 8, 8, 5), mix(b.ground, i % 2 ? BONE : b.groundShade, 0.6)),
  )
  + more(b, random);

const starry = (b, random) =>
  pools([[300, 430, 110], [900, 500, 140], [1400, 424, 120], [560, 584, 150]], mix(b.sky[1], b.ground, 0.35), b.groundShade)
  + faint(
    [[270, 424], [330, 433], [830, 492], [930, 510], [990, 498], [1380, 420], [1440, 428], [500, 580], [620, 590], [660, 574]]
      .map(([x, y]) => circ(x, y, 2.6))
      .join(''),
    '#FFFFFF', 0.95,
  );

const bones = c =>
  [[-30, 1], [1040, 1], [1480, -1]]
    .map(([x, side]) =>
      times(3, i =>
        path(taper([[x + i * 56, 652], [x + i * 56 + side * 12, 612], [x + i * 56 + side * 44, 576 + i * 9]], 20, 15, 3), c),
      ),
    )
    .join('') + path(sp([[380, 652, 1], [470, 622], [600, 614], [720, 652, 1]]), c);

const dust = bank('#F4C7B6', 0.5, 90);

export const WHALEBONE = {
  ribroad: {
    sky: skyOf({ sun: [566, 262, 100], clouds: [[220, 110, 240, 0.45], [940, 150, 220, 0.45], [860, 296, 280, 0.5]] }),
    ground: soil(sand(b => steps(b, 520))),
    front: bones, far: [[spine, 40, 0.55], [dune, 640, 1.1], [dune, 1000, 0.8], [spine, 1120, 0.6], [dust, 0]],
    mid: [[dune, 110, 0.9], [nave, 566, 1], [hourglass, 1090, 0.8], [dune, 1390, 1.1], [dust, 0, 1, -8]],
    near: [[notice, 150, 1, 18], [ribs, 860, 0.7, 18], [notice, 1300, 0.9, 18]],
  },
  breastbone: {
    sky: skyOf({
      shine: 0,
      clouds: [[170, 90, 330, 0.5], [620, 130, 380, 0.45], [1010, 80, 300, 0.5], [420, 230, 360, 0.35], [960, 250, 320, 0.35]],
    }),
    ground: soil(sand(b => steps(b, 500))),
    front: bones,
    far: [[dune, 240, 0.9], [spine, 520, 0.6], [dune, 1240, 1.1], [bank('#D5D0E6', 0.45, 90), 0]],
    mid: [[ribs, 20, 0.9], [breast, 640, 1.04], [gauge, 1010, 0.9], [ribs, 1220, 0.9]],
    near: [[pots, 210, 1, 18], [pots, 890, 0.9, 18], [notice, 1240, 0.9, 18], [pots, 1420, 1, 18]],
  },
  whalehead: {
    sky: skyOf({
      sun: [250, 130, 46], shine: 0.4, clouds: [[860, 210, 260, 0.2], [380, 290, 300, 0.25]],
      more: (_, random) => stars(80, random, 330),
    }),
    ground: soil(sand(starry)),
    front: bones,
    far: [[dune, 160, 0.9], [spine, 760, 0.7], [dune, 1320, 1.1], [bank('#8E86C6', 0.4, 70), 0]],
    mid: [[ribs, 10, 0.8], [head, 640, 1], [anchor, 1180, 0.9, 0, 12], [ribs, 1420, 0.8]],
    near: [[anchor, 130, 0.66, 18, -14], [pots, 960, 0.9, 18], [ribs, 1240, 0.5, 18]],
  },
};
