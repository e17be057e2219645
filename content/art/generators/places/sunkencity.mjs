// The places of the Sunken City, where it is half past six for ever: the sun has stopped, the signs are lit, nobody has left
// work.
import { PAL, mix, rp, taper, circ, box, path, line, at, lin, times } from '../ink.mjs';
import { LIT, WIDTH, TOP, rect, faint, beam, bank, neon, scatter, skyOf } from './land.mjs';

const B = PAL.base, ROSE = '#FF6F9F', TEAL = '#54E0D8', SIGNS = [ROSE, B.buoy, TEAL];

/** What the signs show, around 0, 0 and 30 high. */
const SHOWS = {
  fish: 'M-13 0q11-13 22 0q-11 13-22 0zM9 0l7-7v14zM-6-1h.1',
  bowl: 'M-14-4H14Q12 12 0 12T-14-4zM-6-9q-4-5 0-9M4-9q-4-5 0-9',
  cup: 'M-10-8H8V4q0 8-9 8t-9-8zM8-4q8 0 6 6-2 4-7 3M-5-13v-5M3-13v-5',
  umbrella: 'M-15 0Q-13-14 0-14T15 0zM0 0v11q0 5 5 4M0-14v-4',
  shell: 'M0 12L-14-2Q-10-14 0-14T14-2zM0 12L-6-13M0 12L6-13',
  star: 'M0-14L4-4 14-4 6 3 9 13 0 7-9 13-6 3-14-4-4-4z',
  coin: 'M-14 0a14 14 0 1 1 28 0a14 14 0 1 1-28 0zM-5-5h10v10h-10z',
  shears: 'M-9-14L6 5M9-14L-6 5M-5 9a4 4 0 1 1-8 0a4 4 0 1 1 8 0zM13 9a4 4 0 1 1-8 0a4 4 0 1 1 8 0z',
  bed: 'M-15 10V-8M-15 4H15V10M-11 3v-6h8v6M-2-3h12q5 0 5 6',
};

const sign = (t, kinds, colour, x, y) =>
  at(
    x, y,
    path(box(-20, -20, 40, kinds.length * 38 + 4, 5), t.d)
      + neon(box(-16, -16, 32, kinds.length * 38 - 4, 4), colour, 2)
      + kinds
        .map((kind, i) => at(0, 2 + i * 38, neon(SHOWS[kind], SIGNS[(SIGNS.indexOf(colour) + i + 1) % 3], 2.4), 0.86))
        .join(''),
  );

// ---- what stands there ----
/** A house with lights on, weed on its ledges and coral on its corners. */
export const house =
  (kinds, colour = B.buoy, side = 1) =>
  (t, _, accent, h = 250) =>
    path(rect(-66, -h, 132, h), t.b)
    + path(rect(-66, -h, 30, h), t.l)
    + path(rect(40, -h, 26, h), t.s)
    + path(rect(-72, -h - 8, 144, 10), t.s)
    + path(rp([[-40, -h - 8], [-40, -h - 34, 3], [-2, -h - 34, 3], [-2, -h - 8]]), t.s)
    + line(`M26-${h + 8}v-38M12-${h + 34}h28`, t.s, 4)
    + times(Math.floor((h - 60) / 36), row =>
      times(3, i => path(rect(-28 + i * 24, -h + 18 + row * 36, 15, 20), (row * 5 + i * 3 + h) % 4 ? LIT : t.d, 'opacity=".9"')),
    )
    + path(
      times(4, i =>
        taper(
          [[-68 + i * 44, -h + 1], [-70 + i * 44, -h + 26 + ((i * 17) % 22)], [-64 + i * 44, -h + 44 + ((i * 29) % 40)]], 9, 7, 2,
        ),
      ),
      mix(t.b, '#3E9C86', 0.5),
    )
    + path(rect(-60, -46, 120, 46), t.d)
    + faint(rect(-52, -38, 64, 38), LIT, 0.95)
    + path(
      times(6, i => `M${-66 + i * 22}-52h22l-3 14q-8 7-16 0z`),
      mix(colour, t.b, 0.35),
    )
    + (kinds ? sign(t, kinds, colour, side * 84, -h + 34) : '');

const coral = (t, _, accent) =>
  [[0, 0, 1], [-26, 0.3, 0.7], [28, -0.3, 0.8]]
    .map(([x, lean, z]) =>
      at(
        x, 0,
        path(
          taper([[0, 2], [-3, -34], [4, -66]], 15, 11, 8)
            + taper([[0, -22], [-22, -40], [-24, -62]], 10, 8, 7)
            + taper([[1, -34], [22, -48], [26, -72]], 10, 8, 7),
          x ? t.b : mix(t.b, ROSE, 0.4),
        ),
        z, lean * 30,
      ),
    )
    .join('');

/** The station. Its clock is right twice a day, and here that is always. */
const station = (t, _, accent) =>
  path(rect(-270, -128, 540, 128), t.b)
  + path(rect(-270, -128, 540, 12), t.l)
  + path(rp([[-104, 0], [-104, -190, 4], [104, -190, 4], [104, 0]]), t.l)
  + path(rect(52, -190, 52, 190), t.b)
  + path('M-118-190Q-96-268 0-272 96-268 118-190z', accent)
  + path('M-118-190Q-96-268 0-272-52-250-60-190z', mix(accent, t.l, 0.45))
  + path(rect(-4, -316, 8, 50) + 'M4-314l38 8-12 9 12 9-38 6z', t.s)
  + path(
    times(5, i => `M${-250 + i * 34}-6v-66a12 12 0 0 1 24 0v66z`) + times(5, i => `M${90 + i * 34}-6v-66a12 12 0 0 1 24 0v66z`),
    LIT, 'opacity=".92"',
  )
  + path('M-46 0v-62a46 46 0 0 1 92 0V0z', t.d)
  + path('M-36 0v-60a36 36 0 0 1 72 0V0z', LIT, 'opacity=".95"')
  + line('M0 0v-96M-36-46h72', t.d, 4)
  + path(circ(0, -146, 38), t.d)
  + path(circ(0, -146, 32), '#FFF4D6')
  + times(12, i => at(0, -146, path('M-1.5-30h3v7h-3z', t.d), 1, i * 30))
  + line('M0-146v24', t.d, 5)
  + at(0, -146, line('M0 0v-16', t.d, 6), 1, 195)
  + path(circ(0, -146, 4), ROSE)
  + path(
    times(6, i =>
      taper(
        [
          [-262 + i * 30 + (i > 2 ? 360 : 0), -127], [-264 + i * 30 + (i > 2 ? 360 : 0), -104],
          [-258 + i * 30 + (i > 2 ? 360 : 0), -84 - ((i * 17) % 22)],
        ],
        9, 7, 2,
      ),
    ),
    mix(t.b, '#3E9C86', 0.5),
  );

const signal = t =>
  path(rect(-4, -170, 8, 170), t.s)
  + path(box(-15, -206, 30, 74, 8), t.d)
  + path(circ(0, -192, 26), PAL.side.foe, 'opacity=".2"')
  + path(circ(0, -192, 9), PAL.side.foe)
  + path(circ(0, -169, 8) + circ(0, -146, 8), t.s)
  + path(box(-11, -112, 22, 40, 4), t.d)
  + path(circ(0, -103, 5) + rp([[-5, -96], [5, -96], [4, -78], [-4, -78]], 1), PAL.side.foe);

const lamp = t =>
  beam('M-44-166h20L62 0H-110z', 0.42)
  + path(rect(-3, -172, 7, 172), t.s)
  + line('M0-172Q-6-190-32-180', t.s, 5)
  + path('M-50-168l7-14h18l7 14z', t.d)
  + path(circ(-34, -166, 10, 6), LIT)
  + path(box(-10, -18, 20, 18, 3), t.s);

const wires = t =>
  line('M0-236Q280-180 566-236T1133-236 1700-236M0-220Q280-158 566-220T1133-220 1700-220', t.d, 2)
  + times(9, i => (i % 3 ? path(`M${60 + i * 186}-200l10-4 10 4-10 7z`, t.d) : ''));

const glow = (x, y, r, colour) =>
  path(circ(x, y, r), colour, 'opacity=".14"') + path(circ(x, y, r * 0.6), colour, 'opacity=".16"');

export const lanternRow = t =>
  line('M0-214Q212-150 425-214T850-214 1275-214 1700-214', t.d, 3)
  + times(20, i => {
    const x = 42 + i * 85, share = (x % 425) / 425, y = -214 + 128 * share * (1 - share) + 4;
    return (
      glow(x, y + 15, 30, i % 2 ? B.buoy : ROSE)
      + path(circ(x, y + 15, 13, 14), i % 2 ? B.buoy : ROSE)
      + path(rect(x - 6, y, 12, 4) + rect(x - 6, y + 27, 12, 4), t.d)
      + faint(circ(x - 4, y + 11, 4, 6), '#FFFFFF', 0.6)
    );
  });

const gate = (t, _, accent) =>
  path(rect(-186, -196, 22, 196) + rect(164, -196, 22, 196), t.s)
  + path('M-226-196Q-120-222 0-222T226-196L206-174Q100-196 0-196T-206-174z', accent)
  + path('M-170-236Q-90-256 0-256T170-236l-16 20Q80-234 0-234T-154-216z', accent)
  + path(rect(-164, -176, 328, 44), t.d)
  + neon(box(-158, -170, 316, 32, 6), ROSE, 2.6)
  + ['bowl', 'fish', 'star', 'shell', 'cup']
    .map((kind, i) => at(-116 + i * 58, -153, neon(SHOWS[kind], SIGNS[i % 3], 2.6), 0.84))
    .join('')
  + path(box(-196, -14, 42, 14, 3) + box(154, -14, 42, 14, 3), t.d);

const steam = (x, y) =>
  path(taper([[x, y], [x - 12, y - 26], [x + 8, y - 52], [x - 4, y - 84]], 8, 20, 3), '#FFFFFF', 'opacity=".34"');

/** The soup has been on for some hundred years. */
export const stall = (colour, kind) => t =>
  path(rect(-76, -112, 6, 112) + rect(70, -112, 6, 112), t.s)
  + glow(0, -74, 70, LIT)
  + path(rect(-70, -108, 140, 60), t.d)
  + faint(rect(-64, -102, 128, 50), LIT, 0.5)
  + path(rect(-82, -48, 164, 48), t.b)
  + path(rect(-86, -54, 172, 9), t.l)
  + path(
    times(9, i => (i % 2 ? '' : `M${-90 + i * 20}-130h20v20q-10 10-20 0z`)),
    mix(colour, t.b, 0.1),
  )
  + path(
    times(9, i => (i % 2 ? `M${-90 + i * 20}-130h20v20q-10 10-20 0z` : '')),
    B.foam,
  )
  + path('M-94-136h188v8H-94z', t.s)
  + path(rp([[-52, -84], [-4, -84], [-8, -54], [-48, -54]], 5), t.s)
  + path(rect(-56, -88, 56, 6), t.l)
  + steam(-30, -90)
  + times(3, i => path(`M${14 + i * 19}-54q-2-12 0-13h15q2 1 0 13z`, B.foam))
  + at(0, -24, neon(SHOWS[kind], colour, 2.6), 0.94);

const stools = t =>
  times(
    3,
    i => path(circ(i * 46, -30, 16, 5), mix(t.b, ROSE, 0.45)) + line(`M${i * 46 - 9}-27l-5 27M${i * 46 + 9}-27l5 27`, t.s, 5),
  );

// ---- under the street ----
const tiles = t =>
  path('M0-420H1700V0H0z', t.b)
  + path(times(8, row => rect(0, -60 - row * 46, WIDTH, 2)) + times(34, i => rect(i * 50, -400, 2, 400)), t.s, 'opacity=".45"')
  + path(rect(0, -238, WIDTH, 26), mix(t.b, ROSE, 0.5))
  + path(rect(0, -212, WIDTH, 6), B.foam, 'opacity=".7"')
  + times(4, i =>
    at(
      212 + i * 425, -150,
      path(box(-88, -40, 176, 76, 6), t.d)
        + path(box(-80, -32, 160, 60, 4), mix(t.l, LIT, 0.6))
        + at(-44, -2, line(SHOWS[['bowl', 'fish', 'umbrella', 'star'][i]], t.s, 3), 1.15)
        + path(rect(-4, -18, 70, 7) + rect(-4, -3, 54, 7) + rect(-4, 12, 62, 7), t.b),
    ),
  )
  + path(
    times(7, i => taper([[90 + i * 260, -400], [80 + i * 260, -340], [96 + i * 260, -290 - ((i * 31) % 50)]], 16, 12, 3)),
    mix(t.b, '#3E9C86', 0.55),
  );

/** The last train still has its lights on, and somebody in every seat. */
const train = (t, _, accent) =>
  at(
    0, 0,
    path(rp([[-400, -20], [-400, -176, 10], [330, -176, 26], [392, -96, 30], [392, -20, 8]]), t.l)
      + path(rect(-400, -72, 790, 14), accent)
      + path(rect(-400, -56, 790, 5), B.foam)
      + path(rp([[326, -150, 6], [344, -150, 14], [376, -98, 6], [326, -98, 4]]), LIT)
      + times(
        6,
        i =>
          path(box(-380 + i * 114, -152, 66, 56, 6), LIT)
          + (i % 3 === 1 ? '' : path(circ(-354 + i * 114, -114, 10) + `M${-372 + i * 114}-96q2-14 18-14t18 14z`, t.s))
          + path(box(-306 + i * 114, -156, 30, 128, 3), t.b)
          + faint(rect(-301 + i * 114, -150, 20, 44), LIT, 0.8),
      )
      + path(rect(-400, -24, 792, 12), t.d)
      + path(
        times(8, i => circ(-350 + i * 94, -8, 13)),
        t.d,
      )
      + path(circ(376, -46, 22), LIT, 'opacity=".35"')
      + path(circ(376, -46, 9), LIT)
      + path(
        times(5, i =>
          taper([[-366 + i * 150, -177], [-368 + i * 150, -160], [-362 + i * 150, -142 - ((i * 17) % 20)]], 10, 8, 2),
        ),
        mix(t.b, '#3E9C86', 0.6),
      ),
    1,
  );

const pillar = t =>
  path(rect(-22, -400, 44, 400), t.b)
  + path(rect(-22, -400, 12, 400), t.l)
  + path(rect(-27, -14, 54, 14) + rect(-22, -150, 44, 30), t.s)
  + path(circ(0, -135, 10), LIT)
  + line('M0-135v7M0-135l-3 4', t.d, 2.4);

const bench = t =>
  path(rect(-62, -34, 124, 9), t.l)
  + path(rect(-62, -62, 124, 7) + rect(-62, -50, 124, 7), t.b)
  + line('M-48-25V0M48-25V0M-52-60V-30M52-60V-30', t.s, 6);

const tubes = t =>
  times(
    6,
    i =>
      path(rect(60 + i * 283, -322, 150, 9), t.d)
      + beam(`M${64 + i * 283}-312h142l60 190h-262z`, 0.2)
      + path(rect(66 + i * 283, -313, 138, 6), LIT)
      + line(`M${90 + i * 283}-400v78M${180 + i * 283}-400v78`, t.d, 3),
  );

const drinks = t =>
  path(box(-38, -124, 76, 124, 5), mix(t.b, ROSE, 0.5))
  + path(box(-30, -114, 46, 66, 3), LIT)
  + times(3, row =>
    path(
      times(3, i => rect(-26 + i * 14, -108 + row * 20, 9, 15)),
      [ROSE, t.s, '#3E9C86'][row],
    ),
  )
  + path(rect(22, -96, 9, 26) + rect(-28, -34, 44, 18), t.d)
  + path(circ(26, -60, 3), PAL.side.foe);

// ---- floors ----
const asphalt = zebra => (b, random) => {
  const [id, fall] = lin([[0, mix(b.ground, b.sky[2], 0.35)], [0.3, b.ground], [1, b.groundShade]]);
  const shine = (x, y, w, colour) =>
    faint(
      times(4, i => rect(x + i * 5 - w / 2 + (i % 2) * 12, y + i * 13, w - i * 10, 5)),
      colour, 0.4,
    );
  return (
    fall
    + path(rect(0, TOP, WIDTH, 640 - TOP), `url(#${id})`)
    + path(rect(0, TOP, WIDTH, 12), mix(b.ground, B.foam, 0.3))
    + path(rect(0, TOP + 12, WIDTH, 4), b.groundShade)
    + (zebra
      ? faint(
          times(7, i => `M${560 + i * 44} 398h24L${586 + (i - 3) * 92} 628h-58z`),
          B.foam, 0.3,
        ) + faint(times(5, i => rect(60 + i * 84, 500, 48, 6)) + times(7, i => rect(1100 + i * 84, 500, 48, 6)), B.foam, 0.4)
      : '')
    + shine(180, 410, 120, ROSE)
    + shine(420, 530, 150, B.buoy)
    + shine(1010, 430, 130, TEAL)
    + shine(1290, 550, 170, ROSE)
    + shine(1540, 420, 110, B.buoy)
    + scatter(14, random, i =>
      i % 3
        ? path(circ(0, 0, 20, 7), b.groundShade, 'opacity=".5"')
        : path(circ(0, 0, 26, 9), b.groundShade) + line('M-16-2h32M-18 2h36', b.ground, 2),
    )
  );
};

const platform = b => {
  const [id, fall] = lin([[0, mix(b.ground, LIT, 0.3)], [0.3, b.ground], [1, b.groundShade]]);
  return (
    fall
    + path(rect(0, TOP, WIDTH, 640 - TOP), `url(#${id})`)
    + faint(times(7, i => rect(0, 404 + i * i * 5.4, WIDTH, 2)) + times(26, i => rect(i * 68, 392, 2, 248)), b.groundShade, 0.55)
    + path(rect(0, TOP, WIDTH, 8), b.groundShade)
    + faint(rect(0, 380, WIDTH, 15), B.buoy, 0.8)
    + faint(
      times(100, i => circ(8 + i * 17, 387, 4, 2.6)),
      b.groundShade, 0.4,
    )
    + faint(
      times(6, i => circ(142 + i * 283, 470, 130, 30)),
      LIT, 0.16,
    )
  );
};

const kerbside = c =>
  path('M210 650V596h34v54zM204 590h46l-6-14h-34zM1180 650V588q0-26 26-26t26 26v62z', c)
  + path(rect(1190, 596, 32, 8), mix(c, '#FFFFFF', 0.12))
  + path(
    times(6, i =>
      taper([[620 + i * 15, 650], [622 + i * 15, 622], [616 + i * 15 + (i % 3) * 7, 598 - ((i * 17) % 24)]], 11, 9, 2),
    ),
    c,
  );

/** One evening for all streets: the sun stands where it stood. */
const evening = skyOf({
  sun: [700, 312, 88], shine: 0.7,
  clouds: [[250, 130, 250, 0.3], [960, 96, 200, 0.3], [380, 262, 300, 0.4], [1010, 284, 240, 0.5]],
  more: () =>
    faint(
      [[180, 90], [420, 200], [880, 180]]
        .map(([x, y]) => times(4, i => circ(x + ((i * 14) % 31), y - i * 22, 4 + i * 1.6)))
        .join(''),
      '#FFFFFF', 0.18,
    ),
});

const dusk = bank('#FFB59A', 0.3, 90);

export const SUNKEN_CITY = {
  neonstreet: {
    sky: evening,
    ground: asphalt(true),
    front: kerbside,
    far: [
      [house(), 60, 0.8, 0, 0, 260],
      [house(), 210, 0.7, 0, 0, 330],
      [house(), 370, 0.8, 0, 0, 210],
      [house(), 860, 0.8, 0, 0, 230],
      [house(), 1010, 0.7, 0, 0, 350],
      [house(), 1170, 0.8, 0, 0, 270],
      [house(), 1330, 0.75, 0, 0, 320],
      [house(), 1500, 0.8, 0, 0, 220],
      [house(), 1640, 0.7, 0, 0, 300],
      [dusk, 0],
    ],
    mid: [
      [wires, 0],
      [house(['fish', 'bowl', 'star'], ROSE), 110, 1, 0, 0, 300],
      [station, 600, 0.96],
      [house(['cup', 'shell'], TEAL, -1), 1030, 1, 0, 0, 270],
      [house(['bed', 'star', 'umbrella'], B.buoy), 1200, 1, 0, 0, 330],
      [house(['bowl', 'fish'], ROSE), 1480, 1, 0, 0, 250],
    ],
    near: [
      [lamp, 300, 1, 18], [signal, 890, 1, 18], [coral, 60, 0.8, 18], [drinks, 1010, 0.9, 18], [lamp, 1380, 1, 18],
      [coral, 1560, 0.9, 18],
    ],
  },
  nightmarket: {
    sky: evening,
    ground: asphalt(false),
    front: kerbside,
    far: [
      [house(), 90, 0.7, 0, 0, 250],
      [house(), 260, 0.75, 0, 0, 200],
      [house(), 900, 0.7, 0, 0, 220],
      [house(), 1060, 0.75, 0, 0, 310],
      [house(), 1250, 0.7, 0, 0, 240],
      [house(), 1560, 0.75, 0, 0, 280],
      [dusk, 0],
    ],
    mid: [
      [stall(TEAL, 'shell'), 90, 0.9],
      [gate, 560, 1.08],
      [stall(ROSE, 'cup'), 930, 0.9],
      [stall(B.buoy, 'fish'), 1120, 0.9],
      [house(['star', 'bowl', 'bed'], TEAL), 1390, 1, 0, 0, 280],
      [stall(ROSE, 'bowl'), 1600, 0.9],
      [lanternRow, 0, 1, 10],
    ],
    near: [
      [stall(ROSE, 'bowl'), 190, 1.1, 18],
      [stools, 310, 1, 18],
      [stall(B.buoy, 'fish'), 890, 1.1, 18],
      [stools, 1010, 1, 18],
      [coral, 1250, 0.8, 18],
      [stall(TEAL, 'cup'), 1470, 1.1, 18],
    ],
  },
  lastplatform: {
    sky: evening, ground: platform, front: kerbside, far: [[tiles, 0]], mid: [[train, 640, 1.02], [tubes, 0]],
    near: [
      [pillar, 110, 0.96, 18], [bench, 300, 1, 18], [drinks, 420, 1, 18], [pillar, 960, 0.96, 18], [bench, 1160, 1, 18],
      [pillar, 1560, 0.96, 18],
    ],
  },
};
