// The places of the Tidegate: the sea stands behind everything, three kilometres high, and makes no sound.
import { PAL, mix, rp, sp, taper, circ, box, path, line, at, clip, lin, rad, times } from '../ink.mjs';
import { LIT, WIDTH, rect, faint, scatter, slicedSun, soil } from './land.mjs';

const B = PAL.base, RED = PAL.side.foe, GREEN = PAL.side.friend;

/** The sea from the side: light falls in from above, and what swims there is far behind the glass. */
const standing =
  ({ sun, glow = 0.3, shoal = () => '' }) =>
  (b, random) => {
    const [high, middle, low] = b.sky,
      [id, fall] = lin([[0, high], [0.34, middle], [0.585, low], [1, low]]),
      [halo, shine] = rad([[0, '#E9FFFA', glow * 1.6], [1, '#E9FFFA', 0]]),
      [ray, rays] = lin([[0, '#E9FFFA', glow], [1, '#E9FFFA', 0]]);
    const shaft = (x, w, lean) => `M${x} 0h${w}l${lean + w * 0.8} 372h-${w * 2.6}z`;
    return (
      fall
      + shine
      + rays
      + path(rect(0, 0, 1136, 640), `url(#${id})`)
      + path(
        [shaft(120, 46, -60), shaft(330, 80, -20), shaft(620, 56, 20), shaft(820, 96, 60), shaft(1040, 40, 90)].join(''),
        `url(#${ray})`,
      )
      + (sun ? path(circ(sun[0], sun[1], sun[2] * 2.7), `url(#${halo})`) + slicedSun(sun, mix(low, '#FFFFFF', 0.55), middle) : '')
      + line(
        times(11, i => `M-20 ${26 + i * 31}${times(8, k => `q${18 + ((i + k) % 3) * 5}-${5 + ((i * k) % 4)} ${75} 0t75 0`)}`),
        mix(middle, '#FFFFFF', 0.5),
        2, 'opacity=".2"',
      )
      + faint(
        times(34, () => circ(Math.round(random() * 1136), Math.round(random() * 350), 1.5 + random() * 3.5)),
        '#FFFFFF', 0.22,
      )
      + shoal(b, random)
    );
  };

// ---- in the water ----
export const whale = (t, turn) =>
  at(
    0, -170,
    path(
      sp([
        [-210, 6, 1], [-150, -44], [-20, -58], [110, -30], [190, 0], [236, -34, 1], [252, -30], [226, 8], [250, 40], [234, 42, 1],
        [186, 14], [80, 30], [-60, 42], [-170, 34],
      ]),
      t.b,
    )
      + path(sp([[-205, 12, 1], [-120, 16], [20, 14], [90, 26, 1], [-50, 42], [-165, 34]]), t.l)
      + path(taper([[-70, 26], [-40, 62], [6, 84]], 30, 20, 3), t.s)
      + path(circ(-150, -8, 4), t.d),
    1, turn,
  );

const fish = (x, y, w) =>
  `M${x - w} ${y}q${w}-${w * 0.8} ${w * 1.7} 0l${w * 0.6}-${w * 0.5}v${w}l-${w * 0.6}-${w * 0.5}`
  + `q-${w * 0.8} ${w * 0.8}-${w * 1.7} 0z`;

export const school = t =>
  path(
    times(26, i => fish(((i * 47) % 260) - 130, -150 - ((i * 31) % 120), 8 + (i % 4) * 2)),
    t.l,
  );

/** A ship that went along, still upright. */
const drowned = (t, turn) =>
  at(
    0, -120,
    path(rp([[-120, -20], [100, -26], [128, -44, 5], [96, 24, 12], [-104, 24, 10]]), t.b)
      + path(rect(-86, -62, 60, 42) + rect(-4, -52, 26, 30), t.l)
      + line('M56-26V-86M34-70h44', t.s, 4),
    1, turn,
  );

/** Where the wall stands on the ground it wets the sand, and no further. */
const foot = t =>
  path(`M0 14V-8${times(34, i => `q12-${9 + ((i * 7) % 8)} 25 0t25 0`)}V14z`, mix(t.l, '#FFFFFF', 0.65))
  + faint(rect(0, -17, WIDTH, 3), '#FFFFFF', 0.5);

/** None of them is big. Together they take themselves for the sea. */
const WAVE = [
  [-430, -6], [-300, -40], [-190, -104], [-90, -176], [20, -228], [130, -236], [214, -196], [246, -136], [222, -92], [176, -84],
];

const lampWave = t => {
  const crest = Array.from({ length: 176 }, (_, i) => {
    const along = ((i % 44) / 43) * (WAVE.length - 1),
      from = Math.min(Math.floor(along), WAVE.length - 2),
      share = along - from,
      row = Math.floor(i / 44),
      pull = 1 - row * 0.13;
    const [x, y] = [0, 1].map(k => WAVE[from][k] + (WAVE[from + 1][k] - WAVE[from][k]) * share);
    return [(x - 120) * pull + 120 + ((i * 7) % 9), (y + 60) * pull - 60 + row * 16 + ((i * 13) % 11)];
  });
  return (
    path(crest.map(([x, y], i) => fish(x, y, 9 + (i % 3) * 2)).join(''), t.b)
    + path(crest.map(([x, y]) => circ(x - 3, y - 1, 10)).join(''), RED, 'opacity=".13"')
    + path(crest.map(([x, y]) => circ(x - 3, y - 1, 3.2)).join(''), mix(RED, '#FFFFFF', 0.25))
  );
};

// ---- before the wall ----
const booth = (t, _, accent) =>
  path(rect(-46, -128, 92, 128), t.b)
  + path(rect(-46, -128, 26, 128), t.l)
  + path('M-60-124L0-156 60-124v9H-60z', accent)
  + path(box(-14, -106, 46, 40, 3), LIT)
  + path(rect(-46, -50, 92, 12), mix(B.foam, t.l, 0.2))
  + path(circ(0, -164, 22), RED, 'opacity=".2"')
  + path(circ(0, -164, 8), RED)
  + path(rect(60, -70, 18, 70), t.s)
  + at(
    70, -62,
    times(8, i => path(rect(i * 26, -6, 26, 12), i % 2 ? B.foam : mix(RED, t.b, 0.25))),
    1, -7,
  );

/** Sealed as of today. Which day, nobody wrote. */
const seals = t =>
  path(
    times(4, i => rect(i * 130 - 6, -104, 12, 104)),
    t.s,
  )
  + path(
    times(4, i => circ(i * 130, -106, 10)),
    t.b,
  )
  + times(
    3,
    i =>
      path(`M${i * 130}-${92 - (i % 2) * 26}l130 ${i % 2 ? -22 : 26}v17l-130 ${i % 2 ? 22 : -26}z`, B.foam)
      + path(circ(i * 130 + 65, i % 2 ? -68 : -70, 13), mix(RED, t.b, 0.12))
      + path(rect(i * 130 + 59, i % 2 ? -73 : -75, 12, 3) + rect(i * 130 + 59, i % 2 ? -67 : -69, 12, 3), B.foam),
  );

const searchlight = (t, turn, accent) => {
  const [id, fade] = lin([[0, LIT, 0.42], [1, LIT, 0]], turn < 0 ? 1 : 0, 1, turn < 0 ? 0 : 1, 0);
  return (
    fade
    + path(`M${turn * 12}-210L${turn * 300}-372 ${turn * 360}-262 ${turn * 16}-186z`, `url(#${id})`)
    + path('M-40 0L-12-180H12L40 0H28L0-150-28 0z', t.s)
    + line('M-30-50H30M-22-100H22M-30-50L22-100M30-50L-22-100', t.s, 5)
    + path(rect(-30, -186, 60, 9), t.b)
    + at(0, -200, path(box(-22, -17, 44, 34, 8), accent) + path(circ(turn * 20, 0, 8, 15), LIT), 1, turn * -22)
  );
};

const files = (t, _, accent) =>
  path(rect(-90, -54, 190, 9), t.l)
  + line('M-74-46V0M84-46V0', t.s, 7)
  + [[-62, 9], [-6, 14], [50, 6]]
    .map(([x, n]) => times(n, i => path(rect(x - 22 + ((i * 7) % 5), -60 - i * 6, 42, 5), i % 4 ? B.foam : accent)))
    .join('')
  + path(box(-112, -24, 36, 24, 3), t.b);

const shining = (x, y, colour) =>
  faint(circ(x, y, 92), colour, 0.12)
  + faint(circ(x, y, 46), colour, 0.26)
  + path(circ(x, y, 13), mix(colour, '#FFFFFF', 0.3))
  + path(circ(x - 2, y - 2, 6), '#FFFFFF');

/**
 * One arm of the harbour mouth, its head towards the gap. Its light is out: nothing has come in for three years.
 * The first pier, which stood between them, has got up, and is met in person.
 */
const mole = (colour, light) => (t, side) => {
  const tower = rp([[-24, -84], [-17, -236], [17, -236], [24, -84]], 0),
    wall = rp([[-620, 20], [-620, -44], [-70, -52, 8], [-58, -84, 4], [52, -84, 6], [72, 20]], 0);
  const courses =
    times(4, i => rect(-620, -34 + i * 16, 700, 2)) + times(26, i => rect(-606 + i * 27, -32 + (i % 4) * 16, 2, 14));
  return at(
    0, 0,
    path(wall, t.b)
      + clip(
        wall,
        faint(courses, t.d, 0.45)
          + path(rect(-620, -52, 560, 8) + rect(-64, -84, 140, 8), mix(t.l, B.foam, 0.25))
          + faint(rect(-620, -8, 700, 30), t.d, 0.35),
      )
      + times(5, i => path(rect(-560 + i * 104, -64, 16, 16) + rect(-565 + i * 104, -68, 26, 6), t.d))
      + line('M-548-60q46 22 96 0q54 22 104 0q52 22 104 0q52 22 104 0', t.d, 3)
      + path(tower, mix(B.foam, t.b, 0.35))
      + clip(
        tower,
        path(
          times(3, i => rect(-30, -222 + i * 52, 60, 26)),
          mix(colour, t.b, 0.42),
        ) + faint(rect(6, -240, 24, 160), t.d, 0.35),
      )
      + path(rect(-30, -246, 60, 10) + rect(-22, -290, 4, 46) + rect(18, -290, 4, 46) + rect(-2, -290, 4, 46), t.d)
      + path(rect(-14, -284, 28, 38), mix(t.d, B.foam, 0.16))
      + path('M-27-288L0-312 27-288z', mix(colour, t.b, 0.45))
      + path(rect(-2, -330, 4, 20), t.d)
      + (light ? shining(0, -265, light) : ''),
    [side, 1],
  );
};

const greenMole = mole(PAL.material.moss), redMole = mole(PAL.material.coral), greenLit = mole(PAL.material.moss, GREEN);

/** The first pier has sat down at the right, where a red light was missing. Its windows are dark: it is off duty. */
const atEase = (t, _, accent) =>
  path(rp([[-226, -176, 4], [226, -176, 4], [196, -30, 10], [-196, -30, 10]]), accent)
  + path(rect(-204, -46, 410, 8), mix(t.l, B.foam, 0.3))
  + times(3, i => path(rect(-168 + i * 116, -154, 100, 40) + rect(-164 + i * 114, -104, 96, 38), mix(accent, t.d, 0.5)))
  + times(12, i => path(rect(-160 + i * 29, -146, 16, 24) + rect(-156 + i * 28, -98, 16, 24), t.d))
  + path(rect(-90, -222, 130, 46), mix(t.l, B.foam, 0.2))
  + path(rect(-98, -228, 146, 8), t.d)
  + path(rect(100, -256, 40, 80), accent)
  + path(rect(100, -240, 40, 14), B.foam)
  + line('M-130-176V-290M-150-262h40M-190-176L-268-300M-206-176L-268-300V-250', t.d, 6)
  + times(3, i => path(rp([[-150 + i * 116, -30], [-110 + i * 116, -30], [-88 + i * 116, 12, 6], [-172 + i * 116, 12, 6]]), t.d))
  + shining(-130, -300, RED);

/** What the two lights leave on the wet ground. */
const lightPaths = (b, random) =>
  soil(wetSand(false))(b, random)
  + [[590, GREEN], [1226, RED]]
    .map(([x, c]) =>
      faint(
        times(7, i => circ(x + ((i % 3) - 1) * 7, 392 + i * 30, 46 - i * 4, 5 + i)),
        c, 0.2,
      ),
    )
    .join('');

/** A door in the sea. Please knock softly. */
const door = (t, _, accent) =>
  path(rect(-96, -8, 192, 10) + rect(-78, -18, 156, 10), t.l)
  + path(rp([[-58, -18], [-58, -184, 52], [58, -184, 52], [58, -18]], 0), t.s)
  + path(rp([[-46, -18], [-46, -172, 42], [46, -172, 42], [46, -18]], 0), accent)
  + path(rp([[-34, -92], [-34, -156, 32], [34, -156, 32], [34, -92]], 2) + rect(-34, -80, 68, 50), mix(accent, t.l, 0.3))
  + path(circ(0, -128, 13), B.foam)
  + line('M-7-128h14', accent, 3)
  + path(circ(30, -86, 5), LIT)
  + path(circ(0, -206, 40), LIT, 'opacity=".2"')
  + path(circ(0, -206, 10), LIT)
  + path(rect(-2, -196, 4, 14), t.s);

const lampPost = t =>
  path(rect(-3, -96, 6, 96), t.s)
  + path(circ(0, -104, 30), RED, 'opacity=".18"')
  + path(circ(0, -104, 9), RED)
  + path(rect(-12, -94, 24, 5), t.d);

const slippers = t =>
  times(6, i => at(i * 44, 0, path(box(-15, -9, 14, 10, 4) + box(1, -9, 14, 10, 4), i % 2 ? mix(t.l, B.coral, 0.4) : t.l)));

// ---- floor and foreground ----
const wetSand = lamps => (b, random) =>
  faint(
    times(7, i => circ(120 + i * 260, 396 + ((i * 53) % 60), 150, 13)),
    b.sky[2], 0.32,
  )
  + line(
    times(13, i => `M${(i * 173) % 1500} ${404 + i * 17}q40-8 80 0t80 0 80 0`),
    b.sky[2], 2.6, 'opacity=".32"',
  )
  + scatter(20, random, i =>
    i % 3
      ? path(sp([[-18, 0], [-8, -9], [8, -10], [19, -1]]), mix(b.ground, b.sky[2], 0.3))
      : path(taper([[-16, 0], [0, -7], [16, 0]], 5, 7, 5), B.foam, 'opacity=".4"'),
  )
  + (lamps
    ? faint(
        times(11, i => rect(60 + i * 157, 386 + ((i * 37) % 40), 9, 34) + rect(56 + i * 157, 428 + ((i * 37) % 40), 17, 5)),
        RED, 0.15,
      )
    : '');

const ropes = c =>
  [70, 1060, 1540].map(x => path(`M${x - 13} 652V588h26v64z` + circ(x, 586, 18, 12), c)).join('')
  + line('M70 606q260 56 520 26M1060 606q240 50 480 0', c, 9);

export const TIDEGATE = {
  standingsea: {
    sky: standing({ sun: [760, 130, 66], glow: 0.2 }),
    ground: soil(wetSand(false)),
    front: ropes,
    far: [[whale, 420, 0.9, 70, -6], [school, 900, 1, 20], [drowned, 1180, 0.9, 110, 12], [school, 1480, 1, 60], [foot, 0]],
    mid: [[booth, 190, 1], [searchlight, 560, 1, 0, 1], [seals, 760, 1], [booth, 1290, 0.94], [searchlight, 1560, 0.9, 0, -1]],
    near: [
      [lampPost, 90, 1, 18], [seals, 330, 0.84, 18], [files, 1020, 0.96, 18], [lampPost, 1250, 1, 18], [seals, 1330, 0.84, 18],
    ],
  },
  lampsea: {
    sky: standing({ glow: 0.1 }),
    ground: soil(wetSand(true)),
    front: ropes, far: [[lampWave, 560, 1], [drowned, 1090, 0.8, 90, -9], [lampWave, 1480, 0.62], [foot, 0]],
    mid: [[searchlight, 130, 1, 0, 1], [files, 420, 1], [booth, 1010, 1], [files, 1310, 0.94], [searchlight, 1540, 1, 0, -1]],
    near: Array.from({ length: 8 }, (_, i) => [lampPost, 70 + i * 214, 0.9 + (i % 2) * 0.14, 18]),
  },
  tidegate: {
    sky: standing({ sun: [568, 318, 92], glow: 0.14 }),
    ground: soil(wetSand(true)),
    front: ropes,
    far: [[school, 330, 1, 40], [whale, 870, 0.8, 130, 5], [drowned, 1330, 0.8, 110, 6], [school, 1600, 1, 70], [foot, 0]],
    mid: [[greenMole, 590, 0.9, 0, 1], [redMole, 1110, 0.9, 0, -1], [door, 210, 0.94], [door, 1500, 0.9]],
    near: [[slippers, 70, 1, 18], [lampPost, 330, 1, 18], [lampPost, 1370, 1, 18], [slippers, 1480, 1, 18]],
  },
  harbourlights: {
    sky: standing({ sun: [568, 318, 92], glow: 0.14 }),
    ground: lightPaths, front: ropes,
    far: [[school, 330, 1, 40], [whale, 870, 0.8, 130, 5], [drowned, 1460, 0.8, 110, 6], [foot, 0]],
    mid: [[greenLit, 590, 0.9, 0, 1], [atEase, 1330, 0.8, 20], [redMole, 1110, 0.9, 0, -1]], near: [],
  },
};
