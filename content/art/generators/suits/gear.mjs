// What tells one suit from another at a glance: its own gun and back mount. Same conventions as mecha.mjs.
import { PAL, INK, ramp, rp, sp, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { bolt, groove, hazard, loadline } from '../mecha.mjs';

const M = PAL.material, B = PAL.base;
const SMALL = { s: 2.5, h: 1.2, ow: 2.2 }, FLAT = { s: 0, h: 0, ow: 2.2 };
const WOOD = '#B9804F', FLARE = '#F58A3C';

/** A surveyor's rangefinder with a barrel under it, marked off like a tide gauge. */
export const rangeGun = c => ({
  muzzle: [158, -13],
  draw:
    rod('M96-8L112 12M100-8L124 8', M.gun, 3)
    + plate(box(40, -18, 108, 10, 2), M.hull, {
      s: 2.5, h: 0, ow: 2.8,
      in: times(4, i => path(box(60 + i * 22, -20, 11, 14, 0), c.main)),
    })
    + plate(rp([[140, -22], [162, -20], [162, -6], [140, -4]], 2), c.accent, { ...SMALL, ow: 2.8 })
    + line('M148-18v10M155-18v10', INK, 2)
    + plate(rp([[-52, -20, 4], [54, -23, 4], [62, -6, 4], [20, 0, 4], [-18, 0, 4], [-54, 12, 5]]), c.main, { s: 6 })
    + plate(rp([[18, -1], [36, -3], [33, 20], [19, 22]], 3), c.trim, SMALL)
    + path(rp([[22, -17], [50, -18], [53, -12], [22, -11]], 1), c.accent)
    + rod('M14-24v-8M44-24v-8', M.gun, 3)
    + plate(rp([[-2, -40], [44, -42], [64, -47], [64, -27], [44, -31], [-2, -32]], 2), M.brass, { ...SMALL, s: 3.5, ow: 2.8 })
    + plate(circ(65, -37, 4.5, 10), M.glass, FLAT)
    + line('M12-40v8M44-42v11', INK, 2),
});

const FLAGS = [
  path(box(0, 0, 15, 22, 0), M.buoy) + path(box(15, 0, 15, 22, 0), '#3F73C4'),
  path(box(0, 0, 30, 22, 0), '#3F73C4') + path(box(9, 6, 12, 10, 0), B.foam),
  path(box(0, 0, 30, 22, 0), M.buoy) + path(circ(15, 11, 6), INK),
];

/** Pigeonholes full of signal flags, and three of them flying. */
export const flagLocker = c => [
  line('M-36-150L-104-52L-46-30', INK, 2.4)
    + rod('M-22-30L-36-152', M.steel, 4)
    + plate(circ(-36, -154, 5), c.accent, FLAT)
    + FLAGS.map((flag, i) => at(-68 - i * 19, -156 + i * 28, flag + line(box(0, 0, 30, 22, 1), INK, 2.6), 1, 32)).join('')
    + plate(box(-52, -44, 60, 70, 6), c.main, { s: 8 })
    + times(6, i => plate(circ(-38 + (i % 2) * 18, -29 + (i >> 1) * 19, 7), [M.buoy, B.foam, B.coral][i % 3], FLAT)),
  [-36, -160],
];

/** A street vendor's puffing pot on its burner, with the wire basket that catches the rice. */
export const ricePuffer = c => ({
  muzzle: [118, -10],
  draw:
    plate(rp([[-40, -16, 5], [20, -18, 5], [84, 6, 4], [82, 20, 4], [20, 18, 5], [-36, 8, 5]]), c.main, { s: 6 })
    + times(3, i => path(sp([[36 + i * 14, 14, 1], [40 + i * 14, -2, 1], [47 + i * 14, 14, 1]]), FLARE))
    + plate(rp([[84, -22], [120, -32], [120, 12], [84, 2]], 3), M.steel, {
      s: 3, h: 1.4,
      in: line(times(4, i => `M${92 + i * 7}-40v60`) + 'M80-16L124-20M80-4L124 0', INK, 1.4, 'opacity=".6"'),
    })
    + plate(
      sp([[10, -20, 1], [28, -34], [54, -38], [78, -30], [88, -20, 1], [88, -1, 1], [76, 6], [52, 10], [28, 6], [10, -2, 1]]),
      M.rubber,
      { s: 6, in: line('M28-26Q50-35 72-25', '#8B96BA', 3) },
    )
    + plate(box(82, -27, 9, 34, 3), M.brass, SMALL)
    + plate(box(6, -26, 8, 30, 3), M.brass, SMALL)
    + rod('M50-38v-6', M.brass, 3)
    + plate(circ(50, -52, 9), B.foam, { ...FLAT, ow: 2.8 })
    + line('M50-52l5-4', B.coral, 2.4),
});

/** Three taps: hot, hotter, and do not touch. */
export const teaUrn = c => [
  line('M-30-104q-9-9 0-17t-2-18M-14-106q-7-8 1-15', B.foam, 4, 'opacity=".85"')
    + times(
      3,
      i => rod(`M-58 ${-46 + i * 22}h-14v7`, M.brass, 4) + plate(circ(-69, -53 + i * 22, 4), [M.buoy, FLARE, B.coral][i], FLAT),
    )
    + plate(box(-62, -74, 70, 96, 12), '#C9D3E0', {
      s: 10,
      in:
        path(box(-70, -12, 90, 16, 0), c.main)
        + line('M-70-12h90M-70 4h90', INK, 2)
        + line('M-48-62v42', '#FFFFFF', 5, 'opacity=".8"'),
    })
    + plate(circ(-27, -95, 7), WOOD, SMALL)
    + plate(sp([[-66, -70, 1], [-54, -86], [-27, -92], [0, -86], [12, -70, 1]]), c.main, { s: 5 })
    + loadline(-24, -38, 8, c.accent),
  [-24, -108],
];

/** A lifeboat's flare launcher, the next round looking out of it. */
export const flareTube = c => ({
  muzzle: [104, -8],
  draw:
    plate(sp([[84, -22, 1], [102, -20], [114, -8, 1], [102, 4], [84, 6, 1]]), B.coral, { s: 4 })
    + plate(rp([[-58, -32], [-38, -24], [-38, 8], [-58, 16]], 3), c.main, { s: 4 })
    + plate(box(-42, -26, 126, 36, 5), FLARE, { s: 7, in: path(box(36, -30, 24, 44, 0), B.foam) + hazard(-38, -30, 14, 44) })
    + path('M48-20l8 10h-5v10h-6v-10h-5z', ramp(B.coral).shade)
    + groove('M-14-16h40')
    + plate(box(76, -31, 16, 46, 4), c.main, { s: 4 })
    + plate(rp([[58, -27], [62, -40], [70, -40], [72, -27]], 2), c.trim, SMALL)
    + bolt(84, -8, 2.6),
});
