// The places of Stranded Bay: props of a port, and a recipe for each place. Their colours are biomes of the palette.
import { PAL, mix, circ, box, path, line, at, times } from '../ink.mjs';
import { PROP } from '../scene.mjs';
import { LIT, WIDTH, TOP, rect, faint, beam, nightSky, paved, patches } from './land.mjs';

const B = PAL.base;

const dye = (t, i, share = 0.34) => mix(t.b, [B.coral, B.glass, B.buoy, B.foam, B.tide][i % 5], share);

// ---- props: as in scene.mjs they stand on y = 0, and take tones, a tilt and an accent ----
const shed = (t, _, accent) =>
  path('M-130 0V-96L-40-140 130-96V0z', t.b)
  + path('M-130 0V-96L-40-140V0z', t.l)
  + path('M-140-92L-40-146 140-98v9L-40-134-140-84z', t.d)
  + path(rect(10, -66, 84, 66), t.s)
  + path(rect(10, -76, 84, 10), accent)
  + faint(
    times(3, i => rect(-114 + i * 24, -74, 15, 20)),
    LIT, 0.85,
  )
  + faint(
    times(5, i => rect(10, -56 + i * 11, 84, 2)),
    t.d, 0.6,
  );

const lamp = t =>
  beam('M24-176h16L104 0H-40z', 0.4)
  + path('M-5 0L-2-186H3L6 0z', t.s)
  + line('M0-184q16-20 32-2', t.s, 4)
  + path('M18-174l7-13h14l7 13z', t.d)
  + path(circ(32, -172, 8, 5), LIT);

const moorings = t =>
  line(
    times(2, i => `M${i * 110}-44q55 32 110 0`),
    t.s, 4,
  ) + times(3, i => at(i * 110, 0, path('M-16 0L-10-46H10L16 0z', t.b) + path(box(-18, -58, 36, 15, 7), t.l)));

const lighthouse = (t, _, accent) =>
  path('M-26 0L-15-170H15L26 0z', t.l)
  + path('M-23-44l2-34h42l2 34zM-19-110l2-32h34l2 32z', accent)
  + path(rect(-12, -198, 24, 24), LIT)
  + path('M-22-176h44v7h-44zM-17-197L0-214 17-197z', t.s);

/** The pier, getting up. */
const risingPier = (t, _, accent) =>
  times(6, i => line(`M${-190 + i * 76}-110l${i < 3 ? -34 : 34} 38L${-200 + i * 80} 0`, i % 2 ? t.d : t.s, 15))
  + at(
    0, -112,
    at(-90, -26, shed(t, 0, accent), 0.7)
      + at(120, -26, PROP.crane(t), 0.55)
      + path(box(-230, -30, 460, 38, 6), t.b)
      + path(rect(-230, -30, 460, 8), t.l)
      + path(
        times(9, i => circ(-200 + i * 50, -6, 9)),
        t.d,
      ),
    1, -3,
  );

const awning = (x, y, n, colour, t) =>
  times(n, i => path(`M${x + i * 16 + 4} ${y}h16l-4 20q-8 9-16 0z`, i % 2 ? mix(t.l, B.foam, 0.6) : colour));

/** A freighter with shops in its side. */
const shops = (t, tilt, accent) =>
  at(
    0, 0,
    PROP.ship(t, 0, accent)
      + times(3, i => {
        const x = -170 + i * 108;
        return (
          path(rect(x + 4, -40, 56, 56), t.d) + faint(rect(x + 10, -24, 22, 18), LIT, 0.8) + awning(x, -52, 4, dye(t, i, 0.6), t)
        );
      }),
    1, tilt,
  );

const stall = (t, _, accent) =>
  path(rect(-44, -84, 4, 84) + rect(44, -84, 4, 84), t.s)
  + path(rect(-48, -42, 100, 42), t.b)
  + times(5, i => path(circ(-32 + i * 17, -46, 7), dye(t, i * 2, 0.6)))
  + path(rect(-52, -44, 108, 6), t.l)
  + awning(-54, -100, 7, accent, t);

const bunting = t =>
  path(rect(-3, -170, 5, 170) + rect(298, -170, 5, 170), t.s)
  + line('M0-166Q150-106 300-166', t.s, 2)
  + times(9, i =>
    at(30 + i * 30, -166 + ((120 * (i + 1)) / 10) * (1 - (i + 1) / 10), path('M-9 0H9V24L0 17-9 24z', dye(t, i, 0.7))),
  );

const container = (x, y, colour, t) =>
  path(rect(x, y - 44, 104, 43), colour)
  + faint(rect(x, y - 44, 104, 5), '#FFFFFF', 0.2)
  + faint(
    times(8, i => rect(x + 8 + i * 12, y - 35, 4, 29)),
    t.d, 0.35,
  );

const stack =
  (...rows) =>
  t =>
    rows.map((n, row) => times(n, i => container(i * 107 + row * 22, -row * 44, dye(t, i * 2 + row + rows.length), t))).join('');

const coldStore = t => {
  const frost = mix(t.l, '#FFFFFF', 0.7);
  return (
    path(rect(-190, -170, 380, 170), mix(t.l, '#FFFFFF', 0.3))
    + path(rect(110, -170, 80, 170), t.l)
    + path(rect(-190, -104, 380, 12), t.b)
    + path(times(3, i => rect(-164 + i * 92, -72, 68, 72)) + times(2, i => rect(60 + i * 60, -200, 46, 30)), t.s)
    + path(
      times(2, i => circ(83 + i * 60, -186, 10)),
      t.l,
    )
    + path(`M-198-178H198v14${times(11, i => `h-20l-8 ${12 + ((i * 7) % 17)}-8-${12 + ((i * 7) % 17)}`)}z`, frost)
    + line('M-40-146v34M-55-138l30 18M-55-120l30-18', t.s, 4)
  );
};

const gantry = (t, _, accent) =>
  beam('M-64-208h18L0 0H-110z', 0.3)
  + beam('M46-208h18L110 0H0z', 0.3)
  + path('M-112 0l14-230h14L-94 0zM112 0L98-230H84L94 0z', t.b)
  + line('M-96-110H96M-96-110L-40-214M96-110L40-214', t.s, 5)
  + path(rect(-170, -238, 400, 26), accent)
  + line(`M-166-215${times(14, () => 'l14-20 14 20')}`, t.d, 2.4)
  + line('M-150-238L0-288 210-238M0-288v50M150-212v56M180-212v56', t.s, 3)
  + container(113, -114, dye(t, 1), t)
  + path(rect(-22, -212, 44, 28), t.s)
  + path(rect(-15, -206, 30, 12) + rect(-65, -212, 20, 6) + rect(45, -212, 20, 6), LIT);

const hallWall = t =>
  path(`M0-400H1700V0H0z${times(6, i => `M${72 + i * 283}-110h140v-130a70 70 0 0 0-140 0z`)}`, t.b, 'fill-rule="evenodd"')
  + line(
    times(6, i => `M${142 + i * 283}-310v200M${72 + i * 283}-176h140M${72 + i * 283}-240h140`),
    t.s, 5,
  )
  + path(times(7, i => rect(-14 + i * 283.3, -400, 28, 400)) + rect(0, -98, WIDTH, 10), t.s);

const boiler = (t, _, accent) =>
  line('M-50-130V-400M50-130v-70h90V-400', t.s, 20)
  + path(box(-110, -150, 220, 150, 44), t.b)
  + path(box(-96, -140, 170, 20, 10), t.l)
  + path(rect(-70, -150, 10, 150) + rect(60, -150, 10, 150), accent)
  + path(box(-36, -70, 72, 48, 8), t.d)
  + faint(
    times(4, i => rect(-28 + i * 15, -62, 10, 32)),
    B.buoy, 0.85,
  )
  + path(circ(0, -98, 15), mix(t.l, B.foam, 0.6))
  + line('M0-98l7-8', t.d, 3);

const flywheel = (t, _, accent) =>
  line(circ(0, -96, 92), t.s, 12, 'stroke-dasharray="16 13" style="stroke-linecap:butt"')
  + line(circ(0, -96, 78) + 'M-78-96H78M-39-164L39-28M39-164L-39-28', t.b, 18)
  + line('M30-130L190-50', t.l, 13)
  + path('M-50 0L-14-100H14L50 0z' + rect(160, -76, 110, 76), t.s)
  + path(circ(0, -96, 18), accent);

const pendant = t =>
  beam('M-14-232H14L110 0H-110z', 0.32)
  + path(rect(-1, -400, 3, 150) + 'M-26-232l14-20h24l14 20z', t.d)
  + path(circ(0, -231, 13, 5), LIT);

const pipes = (t, _, accent) =>
  line('M0 0v-40q0-18 18-18h190q18 0 18 18V0', t.b, 16)
  + path(rect(40, -70, 8, 24) + rect(176, -70, 8, 24), t.l)
  + line(circ(112, -78, 13) + 'M99-78h26M112-91v30', accent, 4);

// ---- skies, grounds and foregrounds ----
const kerb = () =>
  faint(
    times(25, i => `M${i * 68 + 10} ${TOP + 9}h34l-10 6h-34z`),
    B.buoy, 0.6,
  );

const rails = b =>
  faint(
    rect(0, 392, WIDTH, 3) + rect(0, 402, WIDTH, 3) + rect(0, 590, WIDTH, 4) + rect(0, 606, WIDTH, 4),
    mix(b.groundShade, B.deep, 0.4),
    0.6,
  );

const lanes = () =>
  faint(
    times(10, i => rect(i * 170 + 40, 410, 90, 3) + rect(i * 170 + 40, 570, 90, 4)),
    B.foam, 0.55,
  );

const DRIFTS = [[220, 420, 130], [700, 540, 190], [1080, 410, 110], [1460, 490, 160]];

const lamplight = () =>
  times(3, i => faint(circ(280 + i * 570, 460, 220, 44), LIT, 0.1) + faint(circ(280 + i * 570, 460, 150, 29), LIT, 0.1));

const quayside = colour =>
  [90, 1010, 1560].map(x => path(`M${x - 26} 640l8-36h36l8 36z` + box(x - 32, 590, 64, 20, 10), colour)).join('')
  + line('M110 612q110 50 230 30M1030 612q130 56 260 30', colour, 7)
  + line(
    times(4, i => circ(560 + i * 24, 632 - (i % 2) * 3, 12, 7)),
    colour, 6,
  );

/** Recipes as `SET` in scene.mjs; sun is x, y, radius, and sky, ground and front replace those of the salt flat. */
export const BAY = {
  pier: {
    sun: [720, 286, 124],
    ground: paved(20, 300, kerb),
    front: quayside, far: [['ship', 240, 0.5, 0, 4], [lighthouse, 620, 0.8], ['ship', 1080, 0.4, 0, -5], ['mesa', 1480, 0.7]],
    mid: [[shed, 200, 1.15], ['crane', 470, 1.05], [stack(2, 1), 900, 0.7], [shed, 1330, 0.9], ['mast', 1560, 0.9]],
    near: [
      [lamp, 120, 1, 18],
      [moorings, 300, 1, 18],
      [lamp, 760, 1, 18],
      ['crates', 900, 0.7, 18],
      [moorings, 1180, 1, 18],
      [lamp, 1520, 1, 18],
    ],
  },
  engines: {
    sky: nightSky,
    ground: paved(9, 150, b => kerb(b) + lamplight()),
    front: quayside, far: [[hallWall, 0]],
    mid: [[boiler, 170, 1.05], [pendant, 430], [flywheel, 640], [pendant, 1000], [boiler, 1230, 0.9], [pendant, 1540]],
    near: [[pipes, 260, 1, 18], ['crates', 800, 0.6, 18], [pipes, 1240, 1, 18]],
  },
  daybreak: {
    sun: [330, 330, 96],
    ground: paved(7, 260, b => kerb(b) + patches(B.foam, 0.3, DRIFTS)),
    front: quayside, far: [['mesa', 90, 0.6], [lighthouse, 520, 0.6], ['ship', 1120, 0.45, 0, 6], ['mesa', 1480, 0.8]],
    mid: [['mast', 180, 0.8], [risingPier, 860, 1.05], ['crane', 1450, 0.8]],
    near: [[moorings, 120, 1, 18], ['buoy', 560, 1, 18], [moorings, 1100, 1, 18], ['buoy', 1560, 0.9, 18]],
  },
  street: {
    sun: [860, 130, 62],
    ground: paved(13, 96, b => patches(mix(b.ground, B.foam, 0.4), 0.85, DRIFTS)),
    far: [
      ['ship', 180, 0.6, 0, -7],
      ['mast', 480, 0.8],
      ['ship', 760, 0.55, 0, 8],
      ['crane', 1100, 0.7],
      ['ship', 1420, 0.6, 0, -4],
    ],
    mid: [[shops, 280, 1.2, 22, 5], [bunting, 560, 0.9], [shops, 1060, 1.05, 18, -6], [bunting, 1330]],
    near: [[stall, 150, 1, 18], ['crates', 520, 0.55, 18], [stall, 860, 1.1, 18], ['buoy', 1180, 0.8, 18], [stall, 1480, 1, 18]],
  },
  coldstore: {
    sun: [250, 210, 84],
    ground: paved(6, 340, () => lanes() + patches('#FFFFFF', 0.3, DRIFTS)),
    front: quayside,
    far: [
      [stack(4, 3, 3, 1), 40, 0.6],
      ['crane', 520, 0.8],
      [stack(5, 4, 2), 760, 0.6],
      ['crane', 1240, 0.7],
      [stack(3, 3, 2, 1), 1400, 0.6],
    ],
    mid: [[stack(3, 2, 2, 1), 30, 0.95], [coldStore, 720, 1.1], [stack(4, 3, 1), 1120, 0.95]],
    near: [[stack(1), 380, 1.2, 18], [lamp, 1000, 1, 18], [stack(2, 1), 1380, 1.1, 18]],
  },
  nightyard: {
    sky: nightSky,
    ground: paved(6, 280, b => rails(b) + lamplight()),
    front: quayside,
    far: [[gantry, 200, 0.55], [stack(5, 4, 2), 420, 0.5], ['ship', 940, 0.6], [gantry, 1380, 0.6]],
    mid: [[stack(3, 2), 40, 0.8], [gantry, 720, 0.95], [stack(2, 2, 1), 1080, 0.8], [gantry, 1450, 0.8]],
    near: [[lamp, 200, 1, 18], [moorings, 380, 1, 18], [lamp, 1060, 1, 18], [stack(1), 1260, 1.1, 18]],
  },
};
