// The places of the Black Smokers: chimneys of the deep sea that heat baths, boilers, steamers and one very long lunch.
import { PAL, mix, rp, sp, taper, circ, box, path, line, at, clip, times } from '../ink.mjs';
import { LIT, rect, faint, bank, neon, paved, pools, scatter, skyOf, soil } from './land.mjs';

const B = PAL.base, EMBER = '#FF8A4C', STEAM = '#FFF3EA', BAMBOO = '#E2B877', SPRING = '#8FE0DC';

const puffs = (x, y, tone, opacity, n = 6, lean = 22) =>
  faint(
    times(n, i => circ(x + i * lean + ((i * 31) % 17), y - i * 27, 15 + i * 8.5, 13 + i * 6.5)),
    tone, opacity,
  );

const steam = (x, y, tall = 84) =>
  path(taper([[x, y], [x - 12, y - tall * 0.3], [x + 9, y - tall * 0.62], [x - 3, y - tall]], 7, 18, 3), STEAM, 'opacity=".42"');

// ---- what stands there ----
/** It has smoked since before there were kitchens. */
const chimney = (t, _, accent, h = 230) => {
  const body = rp(
    [
      [-74, 4], [-58, -h * 0.2, 12], [-62, -h * 0.34, 9], [-40, -h * 0.46, 10], [-44, -h * 0.66, 8], [-26, -h * 0.76, 8],
      [-28, -h, 5], [20, -h - 6, 5], [26, -h * 0.8, 8], [40, -h * 0.7, 8], [36, -h * 0.48, 10], [58, -h * 0.36, 9],
      [54, -h * 0.18, 12], [80, 4],
    ],
    6,
  );
  return (
    puffs(-2, -h - 14, mix(t.d, STEAM, 0.25), 0.5)
    + puffs(10, -h - 20, STEAM, 0.3, 5, 30)
    + path(body, t.b)
    + clip(
      body,
      path(`M-80 10L-60-${h * 0.4} -44-${h * 1.1}H-18L-30-${h * 0.6} -46 10z`, t.l)
        + path(`M14-${h * 1.1}H90V10H34L22-${h * 0.5}z`, t.s)
        + line(
          times(5, i => `M-70-${h * (0.14 + i * 0.17)}q60 14 140-4`),
          t.d, 4, 'opacity=".4"',
        ),
    )
    + path(circ(-4, -h, 23, 5), mix(t.d, EMBER, 0.7))
    + neon(`M-30-${h * 0.3}l14-18-6-14 12-20M20-${h * 0.52}l-8-16 10-14`, EMBER, 3)
  );
};

/** White steps, each with a bath in it. */
const terraces = t =>
  [[0, 250, 0], [34, 190, -44], [-18, 132, -86]]
    .map(([x, w, y], i) => {
      const pool = at(
        x, y,
        path(
          sp([[-w, 44, 1], [-w * 0.98, 4], [-w * 0.5, -10], [w * 0.4, -9], [w * 0.98, 3], [w, 44, 1]]),
          mix(t.l, '#FFFFFF', 0.62 + i * 0.1),
        )
          + path(
            times(15, k => `M${-w + 8 + (k * w * 2) / 15} 6h${w * 0.09}v${18 + ((k * 13) % 22)}q-${w * 0.045} 9-${w * 0.09} 0z`),
            mix(t.l, t.b, 0.2),
            'opacity=".6"',
          )
          + path(circ(0, 0, w * 0.93, 9), mix(SPRING, t.l, 0.12))
          + faint(rect(-w * 0.6, -3, w * 0.7, 2.6) + rect(w * 0.1, 3, w * 0.5, 2), '#FFFFFF', 0.8),
      );
      return [pool, steam(x - w * 0.5, y - 4, 70) + steam(x + w * 0.36, y - 4, 90)];
    })
    .reverse()
    .map(([pool, mist]) => pool + mist)
    .join('');

const bathhouse = (t, _, accent) =>
  path(rect(-150, -96, 300, 96), t.b)
  + path(rect(-150, -96, 80, 96), t.l)
  + path(
    times(6, i => rect(-140 + i * 18, -78, 8, 52) + rect(64 + i * 16, -78, 8, 52)),
    t.d, 'opacity=".55"',
  )
  + path('M-196-92Q-150-118-120-164H120Q150-118 196-92L176-84H-176z', accent)
  + path('M-196-92Q-150-118-120-164H-60Q-96-112-110-84H-176z', mix(accent, t.l, 0.35))
  + path(rp([[-96, -164], [-66, -206], [66, -206], [96, -164]], 5), accent)
  + path(rect(-60, -164, 120, 10), t.s)
  + path(rect(-52, -84, 104, 84), t.d)
  + faint(rect(-46, -78, 92, 78), LIT, 0.75)
  + path(
    times(3, i => `M${-50 + i * 34}-84h32v46q-16 7-32 0z`),
    mix('#3E7FA6', t.b, 0.25),
  )
  + line('M-10-58q10-8 20 0t-20 9M0-72q-6-6 0-11M-7-72q-6-6 0-11M7-72q-6-6 0-11', B.foam, 3)
  + path(circ(-84, -58, 26), LIT, 'opacity=".18"')
  + path(circ(-84, -58, 12, 15) + circ(84, -58, 12, 15), B.coral)
  + path(rect(-90, -75, 12, 4) + rect(78, -75, 12, 4), t.d)
  + steam(0, -206, 96)
  + path(rect(-16, -226, 32, 22), t.s);

const buckets = (t, _, accent) =>
  [[0, 0], [44, 0], [88, 0], [22, -33], [66, -33], [44, -66]]
    .map(([x, y], i) =>
      at(
        x, y,
        path(rp([[-20, -31], [20, -31], [16, 0], [-16, 0]], 2), mix(t.l, BAMBOO, 0.45))
          + path('M-19-23H19l-1 5h-36zM-17-9H17l-1 5h-32z', i % 2 ? accent : t.s),
      ),
    )
    .join('')
  + path(rp([[118, -30, 3], [160, -30, 3], [160, -2, 3], [118, -2, 3]]), B.foam)
  + path(rect(118, -22, 42, 5) + rect(118, -12, 42, 5), accent);

const rules = (t, _, accent) =>
  path(rect(-40, -80, 7, 80) + rect(33, -80, 7, 80), t.s)
  + path(box(-58, -140, 116, 76, 3), mix(t.l, BAMBOO, 0.5))
  + path('M-68-138L0-162 68-138v8H-68z', accent)
  + line('M-44-122h34M-44-108h46M-44-94h28', t.d, 4)
  + at(
    30, -102,
    path(circ(0, 0, 18), B.foam) + path('M-4 8V-4L0-12 4-4V8l6 4h-20z', t.d) + line(circ(0, 0, 18) + 'M-12 12L12-12', accent, 4),
  );

const boiler = (t, _, accent) =>
  path(rect(44, -250, 26, 110), t.s)
  + puffs(56, -264, STEAM, 0.5, 5)
  + path(rp([[-92, 0], [-92, -130, 40], [-50, -176, 30], [50, -176, 30], [92, -130, 40], [92, 0]], 4), t.b)
  + path(rp([[-92, 0], [-92, -130, 40], [-50, -176, 30], [-30, -176], [-58, -120, 20], [-62, 0]], 3), t.l)
  + path(rect(-92, -132, 184, 9) + rect(-92, -26, 184, 9), accent)
  + path(
    times(9, i => circ(-80 + i * 20, -127, 3)),
    t.d,
  )
  + path(box(-40, -88, 80, 52, 10), t.d)
  + path(box(-33, -81, 66, 38, 7), EMBER)
  + path('M-26-44q-6-16 8-28 0 12 8 12 4-14 14-20-2 18 10 22 6 6 2 14z', '#FFE08A')
  + path(
    times(4, i => rect(-24 + i * 15, -82, 5, 40)),
    t.d,
  )
  + path(circ(0, -152, 19), t.d)
  + path(circ(0, -152, 15), B.foam)
  + line('M0-152l10-6', PAL.side.foe, 3.4)
  + line('M-92-100h-50v100M92-60h46V0', t.s, 13);

/** Every basket may hold a bun. One of them holds somebody. */
const baskets = (t, guest, accent, n = 5) =>
  times(n, i => {
    const y = -i * 38, w = 56 - (i % 2) * 3;
    return (
      path(box(-w, y - 36, w * 2, 37, 6), mix(t.b, BAMBOO, 0.5))
      + path(box(-w, y - 36, w * 0.55, 37, 6), mix(t.l, BAMBOO, 0.5))
      + path(rect(-w, y - 13, w * 2, 6), mix(t.s, BAMBOO, 0.2))
      + line(
        times(7, k => `M${-w + 12 + k * 15} ${y - 31}v14`),
        mix(t.s, BAMBOO, 0.25),
        2,
      )
      + (guest === i + 1
        ? path(rect(-22, y - 33, 44, 12), t.d) + path(circ(-8, y - 27, 4) + circ(8, y - 27, 4), PAL.side.foe)
        : '')
    );
  })
  + at(0, -n * 38, path('M-58 2Q-50-26 0-26T58 2z', mix(t.b, BAMBOO, 0.6)) + path(circ(0, -27, 8, 6), accent), 1, guest ? 0 : -7)
  + steam(-40, -n * 38 - 8, 80)
  + steam(34, -n * 38 - 12, 104);

const pipes = t =>
  line('M0-268H420V-140M140-268V-330M420-210H760V-300H1130V-150M1130-240H1480V-330M1480-268H1700', t.s, 15)
  + line('M0-272H420', t.l, 3)
  + path(
    [[140, -268], [420, -210], [760, -300], [1130, -240], [1480, -268]].map(([x, y]) => box(x - 14, y - 14, 28, 28, 5)).join(''),
    t.b,
  )
  + [[300, -268], [960, -300]].map(([x, y]) => line(circ(x, y - 24, 12) + `M${x} ${y}v-24`, t.b, 5)).join('')
  + steam(420, -144, 60);

/** The pot of the house: nobody has seen its floor for three years. */
const cauldron = (t, _, accent) =>
  path(
    times(5, i => taper([[-110 + i * 55, 4], [-118 + i * 58, -22], [-104 + i * 52, -46 - ((i * 17) % 18)]], 26, 20, 2)),
    EMBER,
  )
  + path(
    times(5, i => taper([[-104 + i * 52, 4], [-108 + i * 54, -14], [-100 + i * 50, -30]], 13, 10, 1)),
    '#FFE08A',
  )
  + path(sp([[-190, -176, 1], [-176, -96], [-110, -36], [0, -24], [110, -36], [176, -96], [190, -176, 1]]), t.b)
  + path(sp([[-190, -176, 1], [-176, -96], [-110, -36], [-60, -28, 1], [-118, -84], [-140, -176, 1]]), t.l)
  + path(circ(0, -176, 196, 19), t.s)
  + path(circ(0, -179, 176, 13), mix('#F2C98C', t.l, 0.15))
  + [[-96, -182, 17], [-30, -176, 12], [44, -183, 20], [112, -178, 13]]
    .map(([x, y, r]) => path(circ(x, y, r, r * 0.42), '#FFF0CE'))
    .join('')
  + line('M-196-150q-40 6-34 40t40 22M196-150q40 6 34 40t-40 22', t.s, 13)
  + path('M-150-112Q0-66 150-112l-5 14Q0-54-145-98z', accent)
  + steam(-90, -186, 130)
  + steam(0, -190, 160)
  + steam(92, -186, 120)
  + line('M120-186L196-300', mix(t.l, BAMBOO, 0.5), 11);

const dish = [
  t => path('M-34 0Q-30-36 0-36T34 0z', mix(t.l, '#FFFFFF', 0.4)) + path(circ(0, -39, 5), t.s),
  t =>
    path(sp([[-34, -9], [-10, -22], [16, -16], [28, -26, 1], [30, -2, 1], [16, -8], [-10, -1]]), EMBER)
    + path(circ(-22, -12, 2.6), t.d),
  t => times(3, i => path(circ(-18 + i * 18, -9 - (i % 2) * 12, 11, 10), '#FFF6E4')),
  t => path('M-24-4Q-20-24 0-24T24-4z', '#C8553D') + line('M-10-28q-5-8 0-14M8-28q-5-8 0-14', STEAM, 3),
  t =>
    path(
      times(5, i => circ(-20 + i * 10, -8 - (i % 2) * 7, 7)),
      '#7FB069',
    ),
];

/** Lunch, in its third year. The seventh plate is empty. */
const banquet = (t, _, accent) =>
  path(rect(0, -66, 1130, 14), mix(accent, t.b, 0.1))
  + path(
    times(19, i => `M${i * 60}-52h60v22q-30 17-60 0z`),
    mix(accent, t.s, 0.3),
  )
  + path(
    times(7, i => rect(36 + i * 172, -40, 14, 40)),
    t.s,
  )
  + times(12, i => at(50 + i * 94, -68, path(circ(0, 0, 40, 6), B.foam) + (i === 6 ? '' : dish[(i * 3) % 5](t))))
  + times(
    6,
    i =>
      path(rect(92 + i * 188, -92, 5, 24), t.s)
      + path(circ(94 + i * 188, -99, 20), LIT, 'opacity=".2"')
      + path(taper([[94 + i * 188, -92], [91 + i * 188, -100], [95 + i * 188, -110]], 8, 7, 1), LIT),
  );

const menu = (t, _, accent) =>
  path(rect(-104, -262, 208, 12), t.s)
  + times(
    8,
    i =>
      path(rect(-98 + i * 25, -252, 20, 92), i === 1 ? t.l : mix(B.foam, t.l, 0.1))
      + (i === 1 ? '' : line(`M${-88 + i * 25}-240v${40 + ((i * 13) % 26)}`, accent, 4, 'stroke-dasharray="8 6"')),
  )
  + path(rect(-108, -262, 7, 262) + rect(101, -262, 7, 262), t.s);

const lanterns = t =>
  line('M0-250Q283-170 566-250T1133-250 1700-250', t.d, 3)
  + times(16, i => {
    const x = 53 + i * 106, share = (x % 566) / 566, y = -250 + 160 * share * (1 - share);
    return (
      path(circ(x, y + 22, 42), EMBER, 'opacity=".13"')
      + path(circ(x, y + 22, 18, 21), i % 2 ? B.coral : EMBER)
      + path(rect(x - 8, y, 16, 5) + rect(x - 8, y + 39, 16, 5), t.d)
      + faint(circ(x - 5, y + 17, 5, 9), '#FFFFFF', 0.5)
    );
  });

const seats = (t, _, accent) =>
  times(4, i => at(i * 66, 0, path(rect(-20, -34, 40, 8), accent) + line('M-15-28V0M15-28V0', t.s, 6)));

// ---- floors ----
const crust = hot => (b, random) =>
  scatter(26, random, i =>
    path(
      rp([[-74, 4], [-44, -14], [40, -16], [80, 2], [34, 18], [-30, 17]], 8),
      mix(b.ground, i % 3 ? b.groundShade : STEAM, 0.3),
    ),
  )
  + line(
    times(9, i => `M${i * 190 + 30} ${410 + ((i * 47) % 200)}l34 9 18-7 40 12`),
    EMBER, 3,
    `opacity="${hot}"`,
  )
  + pools([[330, 428, 100], [1240, 436, 120], [800, 566, 170]], mix(SPRING, b.ground, 0.5), mix(b.ground, '#FFFFFF', 0.6));

const hallLight = () =>
  faint(
    times(6, i => circ(142 + i * 283, 460, 150, 32)),
    LIT, 0.13,
  );

const vents = c =>
  path(
    sp([[-20, 652, 1], [20, 612], [70, 596], [110, 600], [170, 652, 1]])
      + sp([[1010, 652, 1], [1070, 606], [1130, 590], [1170, 594], [1250, 652, 1]]),
    c,
  )
  + path(times(3, i => circ(420 + i * 60, 626 - (i % 2) * 12, 27, 20)) + rect(396, 632, 170, 20), c)
  + path(circ(90, 596, 24, 6) + circ(1150, 591, 24, 6), mix(c, EMBER, 0.4));

const haze = bank(STEAM, 0.62, 84);

export const SMOKERS = {
  hotsprings: {
    sky: skyOf({ sun: [240, 210, 84], clouds: [[620, 120, 260, 0.4], [960, 210, 230, 0.5]] }),
    ground: soil(crust(0.3)),
    front: vents,
    far: [
      [chimney, 110, 0.7, 0, 0, 230],
      [chimney, 360, 0.9, 0, 0, 210],
      [chimney, 820, 0.75, 0, 0, 270],
      [chimney, 1120, 0.9, 0, 0, 230],
      [chimney, 1420, 0.7, 0, 0, 260],
      [haze, 0],
    ],
    mid: [
      [chimney, 70, 0.9, 0, 0, 200],
      [terraces, 490, 1.06, 14],
      [bathhouse, 980, 1],
      [chimney, 1290, 1, 0, 0, 220],
      [terraces, 1540, 0.6],
      [haze, 0, 1, -18],
    ],
    near: [[rules, 130, 1, 18], [buckets, 760, 0.8, 18], [rules, 1220, 0.9, 18], [buckets, 1420, 0.9, 18]],
  },
  steamerlane: {
    sky: skyOf({ sun: [820, 130, 60], clouds: [[260, 150, 280, 0.45], [620, 250, 260, 0.5]] }),
    ground: soil(crust(0.45)),
    front: vents,
    far: [
      [chimney, 230, 0.8, 0, 0, 260],
      [chimney, 560, 0.7, 0, 0, 220],
      [chimney, 960, 0.9, 0, 0, 240],
      [chimney, 1360, 0.8, 0, 0, 250],
      [haze, 0],
    ],
    mid: [
      [pipes, 0],
      [baskets, 80, 0.9, 0, 0, 4],
      [boiler, 270, 0.96],
      [baskets, 480, 1.05, 0, 3, 6],
      [baskets, 606, 0.9, 0, 0, 4],
      [boiler, 850, 1.02],
      [baskets, 1080, 1, 0, 0, 5],
      [baskets, 1300, 0.9, 0, 2, 6],
      [boiler, 1500, 0.9],
      [haze, 0, 1, -18],
    ],
    near: [
      [baskets, 180, 0.62, 18, 0, 3],
      [rules, 700, 0.8, 18],
      [baskets, 990, 0.66, 18, 2, 3],
      [buckets, 1180, 0.8, 18],
      [baskets, 1460, 0.66, 18, 0, 3],
    ],
  },
  banquet: {
    sky: skyOf({ sun: [880, 320, 90], shine: 0.5, clouds: [[240, 140, 260, 0.25], [640, 90, 240, 0.2]] }),
    ground: paved(7, 230, hallLight),
    front: vents,
    far: [
      [chimney, 170, 0.9, 0, 0, 280],
      [chimney, 420, 0.8, 0, 0, 230],
      [chimney, 900, 0.85, 0, 0, 240],
      [chimney, 1180, 0.95, 0, 0, 290],
      [chimney, 1500, 0.8, 0, 0, 250],
      [bank(STEAM, 0.4, 70), 0],
    ],
    mid: [
      [lanterns, 0],
      [menu, 190, 0.96],
      [cauldron, 610, 0.94],
      [baskets, 910, 0.96, 0, 0, 5],
      [baskets, 1030, 0.86, 0, 4, 4],
      [menu, 1370, 0.9],
    ],
    near: [[banquet, 40, 0.96, 18], [seats, 1240, 1, 18], [buckets, 1530, 0.8, 18]],
  },
};
