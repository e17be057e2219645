// The gantry: thirty tons of crane, of which she kept the half that carries best. Same conventions as mecha.mjs.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { legs, body, weapon, bag, bolt, groove, hazard, loadline } from '../mecha.mjs';
import { SMALL, FLAT, tint, redraw, shouldered } from './fittings.mjs';

const M = PAL.material, B = PAL.base;
const C = { main: M.buoy, trim: M.gun, accent: B.coral };

/** A girder of the crane: two chords with a zigzag between them. */
const girder = (x, y, width, height, c, n = Math.round(width / height)) =>
  at(
    x, y,
    plate(box(0, 0, width, height, 3), '#3B4A78', { s: 0, h: 0 })
      + line(
        `M4 ${height - 5}`
          + times(
            n,
            i =>
              `L${(((i + 0.5) * width) / n).toFixed(1)} 5L${Math.min(width - 4, ((i + 1) * width) / n).toFixed(1)} ${height - 5}`,
          ),
        c, 4.4,
      )
      + plate(box(-2, -3, width + 4, 8, 2), c, { ...FLAT, s: 2 })
      + plate(box(-2, height - 5, width + 4, 8, 2), c, { ...FLAT, s: 2 }),
  );

/** It used to run on rails. It has taken them along. */
const leg = (c, isFar) => {
  const t = tint(isFar);
  return {
    knee: [4, 36], ankle: [2, 70],
    thigh:
      plate(rp([[-26, -16, 8], [28, -17, 8], [24, 42, 6], [-20, 42, 6]]), t(c.trim), { s: 7 })
      + line('M-18-6L20 12L-16 30', t(c.main), 5)
      + bolt(2, -8, 3),
    shin:
      plate(rp([[-26, 26, 8], [32, 24, 8], [40, 72, 6], [-34, 74, 6]]), t(c.main), { s: 10, h: 2.6 })
      + at(0, 0, hazard(-29, 54, 66, 11, t(M.buoy)))
      + line('M-31 54H38M-32 65H39', INK, 2)
      + plate(circ(4, 40, 9), t(c.trim), SMALL)
      + bolt(4, 40, 3),
    foot:
      plate(rp([[-38, 66, 6], [42, 64, 6], [54, 92, 4], [-48, 92, 4]]), t(c.main), { s: 7, h: 2.4 })
      + [-26, 30].map(x => plate(circ(x, 90, 15), t(M.steel), { s: 4, h: 1.8 }) + plate(circ(x, 90, 6), t(c.trim), FLAT)).join('')
      + plate(rp([[-60, 103, 2], [60, 103, 2], [82, 88, 3], [88, 95, 3], [66, 112, 3], [-60, 112, 2]]), t(M.rust), {
        s: 3, h: 1.6,
      }),
  };
};

const chest = c => ({
  sockets: {
    arm_out: [-54, -74], arm_in: [60, -82], bag: [-74, -70], player: [10, -108], armor: [44, -44], addon: [8, -50],
    BodyArea: [-78, -158, 170, 270], head: [10, -222],
  },
  // One half of a portal; the other half was no good at carrying.
  back:
    at(
      -62, -210,
      plate(rp([[0, 0], [26, 0], [30, 130], [-6, 130]], 3), c.main, { s: 6 }) + line('M3 16L24 38L2 60L25 82L0 104', c.trim, 4.4),
    )
    + plate(rp([[-28, -88, 4], [-30, -152, 10], [46, -154, 10], [52, -88, 4]]), c.trim, { s: 6 })
    + girder(-84, -226, 226, 26, c.main, 7)
    + at(0, 0, hazard(124, -228, 18, 30))
    + line(box(124, -228, 18, 30, 2), INK, 2.6)
    + plate(box(84, -204, 34, 18, 4), c.accent, { s: 4, h: 1.6 })
    + line('M94-186V-158M108-186V-158', INK, 4)
    + line('M94-186V-158M108-186V-158', M.steel, 1.8)
    + plate(box(88, -160, 26, 14, 4), c.main, SMALL)
    + line('M101-146V-138Q101-128 110-128Q118-128 117-137', INK, 9)
    + line('M101-146V-138Q101-128 110-128Q118-128 117-137', M.steel, 4.6)
    + plate(circ(-49, -236, 9), c.accent, { s: 3, h: 1.4 }),
  // Why the seat is so high is no subject for conversation.
  front:
    plate(box(-28, -116, 78, 13, 6), B.coral, { s: 4, h: 1.8 })
    + plate(box(-32, -106, 86, 13, 6), M.teal, { s: 4, h: 1.8 })
    + plate(rp([[-72, -96, 8], [92, -100, 8], [94, -52, 8], [58, 2, 10], [-40, 4, 10], [-74, -44, 8]]), c.main, {
      s: 13, h: 3,
      in: path(rp([[-90, -30], [110, -36], [110, 20], [-90, 20]], 0), c.trim) + line('M-90-30L110-36', INK, 2.6),
    })
    + at(0, 0, hazard(-66, -92, 152, 11))
    + line('M-68-92H88M-68-81H88', INK, 2)
    + at(
      10, -52,
      plate(rp([[-34, -20, 4], [24, -20, 1], [34, -10, 1], [34, 18, 4], [-34, 18, 4]]), B.foam, { s: 4, h: 0 })
        + loadline(0, -1, 11, c.accent)
        + bolt(-27, -13, 2)
        + bolt(-27, 11, 2)
        + bolt(27, 11, 2),
    )
    + groove('M-52-70v30M66-72v30')
    + times(4, i => bolt(-32 + i * 28, -14, 3)),
});

/** Thirty tons. Thirty-one would be overtime. */
const grab = c => ({
  muzzle: [150, -6],
  draw:
    plate(circ(-28, 0, 29), c.trim, { s: 8, h: 2.6 })
    + line(
      times(4, i => `M${-46 + i * 12}-20v40`),
      '#8FA0BF', 5,
    )
    + plate(circ(-28, 0, 9), c.main, SMALL)
    + bolt(-28, 0, 3)
    + line('M-4-12L46-14M-4 10L46 4', INK, 9)
    + line('M-4-12L46-14M-4 10L46 4', M.steel, 4.6)
    + plate(rp([[40, -32, 8], [86, -32, 8], [86, 22, 8], [40, 22, 8]]), c.main, { s: 8, h: 2.4 })
    + at(0, 0, hazard(44, -10, 38, 11))
    + line('M42-10h42M42 1h42', INK, 2)
    + bolt(63, -20, 3)
    + bolt(63, 12, 3)
    // A ramshorn: it holds on both sides.
    + plate(
      sp([
        [84, -16, 1], [110, -18], [118, -34], [112, -58], [96, -66, 1], [104, -84, 1], [136, -72], [152, -36], [140, -8, 1],
        [154, 20], [142, 58], [110, 74, 1], [98, 58, 1], [116, 48], [122, 26], [110, 8], [84, 6, 1],
      ]),
      M.steel,
      { s: 11, h: 3, in: path(box(84, -40, 18, 70, 0), c.accent) },
    ),
});

/** Three notices, two of them about the lunch break. */
const board = c => [
  rod('M-84 28V-116M-14 26V-116', M.steel, 7)
    + plate(box(-98, -104, 98, 86, 5), c.trim, { s: 6 })
    + plate(box(-90, -96, 82, 70, 2), '#C99A63', { ...FLAT, s: 4 })
    + plate(rp([[-108, -102, 3], [-98, -124, 4], [0, -124, 4], [10, -102, 3]]), c.accent, { s: 6, h: 2 })
    + at(
      -70, -66,
      plate(box(-14, -22, 28, 40, 2), B.foam, FLAT)
        + path(circ(-2, -4, 9), M.buoy)
        + path(circ(3, -7, 8), B.foam)
        + line('M-8 11h16', '#8C99AB', 2.6)
        + path(circ(0, -18, 3), B.coral),
      1, -4,
    )
    + at(
      -40, -70,
      plate(box(-11, -16, 22, 30, 2), '#FFF0B0', FLAT)
        + line('M-6-5h12M-6 2h12M-6 9h7', '#8C99AB', 2.2)
        + path(circ(0, -13, 3), B.coral),
      1, 5,
    )
    + at(
      -20, -48,
      plate(box(-11, -15, 22, 30, 2), B.foam, FLAT) + line('M-6-2h9v8h-9zM3 0q5 1 0 5', INK, 2) + path(circ(0, -11, 3), B.coral),
      1, -3,
    )
    // It says five.
    + plate(circ(-49, -134, 21), B.foam, { s: 3, h: 0 })
    + line('M-49-134V-149M-49-134L-42-122', INK, 3.6)
    + plate(rp([[-74, -22, 6], [-2, -24, 6], [2, 24, 6], [-70, 26, 6]]), c.main, { s: 7 })
    + bolt(-62, -10, 3)
    + bolt(-10, 14, 3),
  [-49, -156],
];

export const gantry = () => [
  redraw(legs('legs_gantry', 'heavy', C, leg), { hip: () => girder(-50, -124, 102, 24, C.main, 4) }),
  body('body_gantry', 'heavy', C, chest),
  shouldered(
    weapon('weapon_gantry', 'grab', C, { shape: 'block', form: grab }),
    t =>
      plate(circ(0, 0, 33), t(C.main), { s: 9, h: 2.6 })
      + line(circ(0, 0, 24), INK, 9)
      + line(circ(0, 0, 24), t(M.steel), 4.6)
      + plate(circ(0, 0, 10), t(C.accent), SMALL)
      + bolt(0, 0, 3),
  ),
  bag('bag_gantry', 'board', C, board),
];
