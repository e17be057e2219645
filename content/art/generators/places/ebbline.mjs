// The places of the Ebb Line: soft mud, a fairway without water, and a slope where somebody waits with a light.
import { PAL, mix, rp, sp, taper, circ, box, path, line, at, clip, times } from '../ink.mjs';
import { LIT, rect, faint, bank, pools, scatter, skyOf, soil, stars } from './land.mjs';

const B = PAL.base, PINK = '#F7B7B4', RED = PAL.side.foe, LEAF = '#2FB08A';

// ---- what stands there ----
const stilts = (t, xs, h) =>
  path(xs.map(x => rect(x, -h, 7, h)).join(''), t.s)
  + line(
    xs
      .slice(1)
      .map((x, i) => `M${xs[i] + 3}-${h * 0.25}L${x + 3}-${h * 0.8}`)
      .join(''),
    t.s, 4,
  );

const hut = (t, _, accent) =>
  stilts(t, [-72, -24, 26, 74], 74)
  + path(rect(-104, -82, 204, 10), t.l)
  + path(rect(-76, -150, 150, 68), t.b)
  + path(rect(-76, -150, 46, 68), t.l)
  + path('M-98-146L-20-196 96-150v10L-20-182-98-136z', accent)
  + path('M-98-146L-20-196v14L-98-136z', mix(accent, t.l, 0.5))
  + path(rect(8, -134, 38, 52), t.d)
  + path(rect(-60, -130, 26, 24), LIT)
  + line('M-104-78L-136 0M-92-78L-122 0M-108-60h14M-116-40h14M-124-20h14', t.d, 5)
  + line('M78-140q40 26 74-4', t.s, 3)
  + path(
    times(3, i => `M${90 + i * 20}-${126 - (i % 2) * 3}h12l-6 26z`),
    t.l,
  );

/** Oysters still grow on strings between the poles. */
const racks = t =>
  [t.l, t.b, t.s, t.d]
    .map((tone, row) =>
      at(
        78 - row * 26, -36 + row * 12,
        line(`M0-44H${268 + row * 24}`, tone, 5)
          + path(
            times(8, i => rect((i * (264 + row * 24)) / 7, -52, 6, 52)),
            tone,
          )
          + line(
            times(12 + row, i => `M${14 + i * 20}-42v${12 + ((i * 7) % 14)}`),
            tone, 5, 'stroke-dasharray="5 5"',
          ),
      ),
    )
    .join('');

const sampan = (t, tilt, accent) =>
  at(
    0, 0,
    path(sp([[-130, -44, 1], [-90, -16], [-40, 2], [60, 2], [110, -20], [142, -58, 1], [100, -40], [40, -30], [-60, -30]]), t.b)
      + path('M-126-42Q-40-24 60-28T140-56l-6 12Q90-24 30-20T-118-32z', t.l)
      + path('M-44-28q2-48 52-48t54 44z', accent)
      + line('M-26-30q4-36 34-42M8-32V-75M42-32q-6-34-26-42', t.d, 2.4, 'opacity=".6"')
      + path('M84-40L128-176h5L92-38z', t.s),
    1, tilt,
  );

/** The marks of the fairway lean where the water left them: green with a square head, red with a pointed one. */
const mark = (red, lean) => t => {
  const paint = mix(red ? RED : LEAF, t.b, 0.28);
  return (
    path(circ(0, 0, 62, 10), t.d, 'opacity=".35"')
    + at(
      0, 0,
      path(rp([[-46, 2, 14], [-42, -40, 8], [42, -40, 8], [46, 2, 14]]), paint)
        + path('M-45-22H45l1 12h-92z', mix(t.l, '#FFFFFF', 0.7))
        + path('M-26-40L-10-140H10L26-40h-9L5-126h-10L-17-40z', paint)
        + line('M-20-72H20M-15-104H15', paint, 6)
        + path(rect(-14, -156, 28, 16), t.d)
        + path(circ(0, -164, 10), mix(paint, '#FFFFFF', 0.55))
        + (red ? path(rp([[-24, -176], [24, -176], [0, -218]], 3), paint) : path(box(-20, -214, 40, 36, 3), paint))
        + path('M-42-40H-24l-12 42h-8z', '#FFFFFF', 'opacity=".25"'),
      1, lean,
    )
  );
};

/** Full three times over, and nobody wants to get off. */
const fullFerry = (t, tilt, accent) =>
  at(
    0, 0,
    path(rp([[-210, -70], [190, -78], [236, -104, 8], [196, 14, 14], [-196, 14, 14]]), t.b)
      + path('M-209-62L230-92l-5 14L-207-48z', mix(t.l, '#FFFFFF', 0.5))
      + [[-190, -70, 19, 350], [-150, -118, 14, 264]]
        .map(
          ([x, y, n, w], deck) =>
            path(rect(x, y - 34, w, 34), t.d)
            + times(n, i =>
              path(
                circ(x + 12 + (i * (w - 20)) / (n - 1), y - 9 - ((i * 5) % 7), 7.5)
                  + rect(x + 5 + (i * (w - 20)) / (n - 1), y - 6, 15, 7),
                (i * 7) % 3 ? t.l : mix(t.b, [B.coral, B.buoy, B.glass][(i + deck) % 3], 0.45),
              ),
            )
            + path(rect(x - 8, y - 48, w + 16, 13), t.l)
            + path(
              times(6, i => rect(x + (i * (w - 6)) / 5, y - 40, 5, 40)),
              t.l,
            ),
        )
        .join('')
      + path('M-44-166l5-44h46l5 44z', accent)
      + path('M-40-196h52l1 12h-54z', B.foam)
      + line('M120-166V-220M96-206h48', t.s, 5),
    1, tilt,
  );

/** The lighthouse has gone: its place, its footprints, and a row of lamps that shows it the way back. */
const slope = (t, _, accent) => {
  const hill = sp([[-460, 20, 1], [-300, -30], [-130, -104], [10, -142], [150, -138], [300, -60], [470, 20, 1]]);
  const lamps = [[-330, -30], [-240, -62], [-150, -98], [-60, -128]];
  return (
    path(hill, t.b)
    + clip(
      hill,
      path(sp([[150, -150, 1], [90, -90], [180, -30], [140, 30, 1], [480, 30, 1], [300, -60]]), t.s)
        + path(
          sp([[-360, 24], [-200, -44], [-40, -110], [20, -136, 1], [40, -120, 1], [-60, -80], [-220, 0], [-300, 30]]),
          t.l, 'opacity=".6"',
        )
        + faint(
          [[210, -84], [252, -56], [262, -26], [318, -18]]
            .map(([x, y]) => circ(x, y, 17, 7) + circ(x + 16, y - 5, 5, 3) + circ(x + 19, y + 3, 5, 3))
            .join(''),
          mix(t.l, B.foam, 0.2),
          0.7,
        ),
    )
    + path(rp([[14, -158], [138, -158], [146, -136], [6, -136]], 3), mix(t.l, B.foam, 0.3))
    + path(circ(76, -158, 62, 11), mix(t.l, B.foam, 0.6))
    + path(circ(76, -157, 44, 7), t.d)
    + path(rect(-46, -186, 74, 50), mix(t.l, B.foam, 0.3))
    + path('M-56-184L-10-216 38-184z', accent)
    + path(rect(-32, -172, 18, 18) + rect(-2, -172, 18, 36), LIT)
    + lamps
      .map(
        ([x, y], i) =>
          path(rect(x - 2, y - 44, 5, 44), t.d)
          + path(circ(x, y - 48, 30), LIT, 'opacity=".16"')
          + path(box(x - 7, y - 58, 15, 18, 4), LIT)
          + path(rect(x - 9, y - 62, 19, 5), i % 2 ? accent : t.d),
      )
      .join('')
  );
};

const poles = t =>
  path(
    times(5, i => `M${i * 44 - 6} 0l${i % 2 ? 3 : -2}-${70 + ((i * 23) % 40)}h9l4 ${70 + ((i * 23) % 40)}z`),
    t.b,
  )
  + line('M-2-52Q20-26 42-60T88-48 130-64 174-50', t.s, 3)
  + path(
    times(5, i => circ(i * 44, -8, 12, 5)),
    t.s,
  );

const lantern = t =>
  path(rect(-3, -128, 6, 128), t.s)
  + line('M0-126h26v12', t.s, 4)
  + path(circ(26, -98, 46), LIT, 'opacity=".14"')
  + path(circ(26, -98, 26), LIT, 'opacity=".2"')
  + path(box(16, -114, 20, 28, 6), LIT)
  + path(rect(14, -118, 24, 6) + rect(14, -86, 24, 5), t.d);

// ---- ground and foreground ----
/** Mud with the last of the water running off it, and a hole for everybody who lives below. */
const mud = shine => (b, random) => {
  const run = (x, y, w, k) =>
    path(
      taper([[x, y], [x + w * 0.3, y + k], [x + w * 0.62, y - k * 0.5], [x + w, y + k * 0.7]], 3, 13, 2),
      mix(b.sky[2], shine, 0.5),
      'opacity=".75"',
    );
  return (
    line(
      times(12, i => `M${i * 150 - 20} ${404 + ((i * 37) % 200)}q36-9 72 0t72 0`),
      b.groundShade, 3, 'opacity=".45"',
    )
    + line(
      times(12, i => `M${i * 150 + 10} ${416 + ((i * 37) % 200)}q30-8 60 0t60 0`),
      '#FFFFFF', 2.4, 'opacity=".28"',
    )
    + run(60, 420, 420, 14)
    + run(600, 468, 520, 20)
    + run(1180, 430, 400, 12)
    + run(200, 556, 560, 26)
    + run(980, 580, 520, 22)
    + pools([[360, 490, 110], [920, 408, 80], [1420, 520, 130]], mix(shine, b.sky[1], 0.35), b.groundShade)
    + scatter(
      26, random,
      () => path(circ(0, 0, 15, 6), mix(b.ground, '#FFFFFF', 0.25)) + path(circ(2, -1, 7, 2.8), b.groundShade),
    )
  );
};

/** The water that comes back by itself at midnight. */
const shallows = (b, random) =>
  scatter(54, random, i =>
    line(`M-44 0q11-7 22 0t22 0 22 0${i % 3 ? '' : ' 22 0'}`, i % 4 ? b.sky[2] : LIT, 3, `opacity="${i % 4 ? 0.4 : 0.55}"`),
  );

const roots = c =>
  [0, 1030, 1560]
    .map((x, k) =>
      path(
        times(6, i =>
          taper(
            [[x + i * 26, 650], [x + i * 26 + (i % 2 ? 9 : -7), 614], [x + i * 26 + 3, 588 - (((i + k) * 23) % 34)]],
            13, 9, 4,
          ),
        ),
        c,
      ),
    )
    .join('')
  + path(taper([[430, 646], [520, 606], [640, 600], [740, 646]], 12, 15, 10), c)
  + path(taper([[500, 650], [548, 616], [566, 604]], 9, 8, 7) + taper([[690, 650], [650, 620], [624, 604]], 9, 8, 7), c);

const fog = bank('#FFFFFF', 0.62, 78);

const veils = () =>
  faint([[200, 250, 420], [860, 214, 380], [520, 310, 560]].map(([x, y, w]) => circ(x, y, w, 17)).join(''), '#FFFFFF', 0.4);

export const EBB_LINE = {
  mudflats: {
    sky: skyOf({ sun: [800, 236, 92], clouds: [[280, 120, 240, 0.5]], more: veils }),
    ground: soil(mud(PINK)),
    front: roots,
    far: [
      ['mangrove', 90, 0.5],
      ['mangrove', 250, 0.62],
      [sampan, 520, 0.6, 0, -4],
      [hut, 880, 0.55],
      ['mangrove', 1130, 0.55],
      ['mangrove', 1290, 0.66],
      [sampan, 1520, 0.5],
      [fog, 0],
    ],
    mid: [[racks, 60, 0.9], [hut, 620, 1.1], [sampan, 940, 0.95, 0, 7], [racks, 1180, 0.9], [fog, 0, 1, -6]],
    near: [[poles, 100, 1, 18], [sampan, 560, 0.8, 18, -8], [poles, 900, 1, 18], [poles, 1420, 0.9, 18]],
  },
  fairway: {
    sky: skyOf({ sun: [590, 150, 74], clouds: [[200, 190, 260, 0.5], [960, 130, 230, 0.5]], more: veils }),
    ground: soil(mud('#BFE8DC')),
    front: roots,
    far: [
      ['mangrove', 70, 0.55],
      [mark(false, -4), 400, 0.42],
      [mark(true, 5), 700, 0.42],
      ['ship', 1020, 0.5, 0, 6],
      ['mangrove', 1330, 0.6],
      ['mangrove', 1530, 0.5],
      [fog, 0],
    ],
    mid: [[mark(false, 7), 250, 0.86], [mark(true, -6), 860, 0.86], [fullFerry, 1290, 0.86, 0, -3], [fog, 0, 1, -10]],
    near: [[mark(false, -9), 60, 1.16, 18], [poles, 430, 0.8, 18], [mark(true, 9), 1080, 1.16, 18], [poles, 1340, 1, 18]],
  },
  lampslope: {
    sky: skyOf({
      sun: [300, 170, 52], shine: 0.4, clouds: [[820, 150, 260, 0.25], [420, 290, 330, 0.3]],
      more: (_, random) => stars(50, random),
    }),
    ground: soil(shallows),
    front: roots,
    far: [
      ['mangrove', 130, 0.7],
      ['mangrove', 330, 0.55],
      ['ship', 640, 0.5, 0, 8],
      ['mangrove', 1060, 0.6],
      ['mangrove', 1240, 0.75],
      ['mangrove', 1500, 0.6],
      [bank('#9FC7D8', 0.4, 60), 0],
    ],
    mid: [['mangrove', 90, 1], [slope, 720, 1.1], ['mangrove', 1340, 1.1], [bank('#7FB0C8', 0.35, 50), 0, 1, -8]],
    near: [
      [lantern, 210, 1, 18],
      [poles, 340, 0.9, 18],
      [lantern, 880, 1, 18],
      [sampan, 1130, 0.8, 18, 4],
      [lantern, 1480, 1, 18],
    ],
  },
};
