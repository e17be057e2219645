// The keeper suit: a lighthouse with a bed in it. Same conventions as mecha.mjs.
import { PAL, INK, ramp, rp, sp, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { far, bolt } from '../mecha.mjs';

const M = PAL.material, B = PAL.base;
const LIGHT = '#FFE08A', WARM = '#FFF3C4';

/** One flight of the spiral stair that is wound round each leg; its steps stand out at both sides. */
function flight(left, right, low, colour) {
  const run = (right - left + 16) / 5,
    steps = Array.from({ length: 5 }, (_, i) => [
      [left - 8 + i * run, low - i * 4.5], [left - 8 + (i + 1) * run, low - i * 4.5],
    ]).flat();
  return plate(rp([...steps, [right + 8, low - 11], [left - 8, low + 8]], 0.6), colour, { s: 2.5, h: 1.2, ow: 2.4 });
}

export function stairLeg(c, isFar) {
  const tint = isFar ? far : colour => colour;
  return {
    knee: [4, 46], ankle: [0, 96],
    thigh:
      plate(rp([[-16, -14, 8], [18, -16, 8], [18, 50, 8], [-12, 50, 8]]), tint(c.main), { s: 7 })
      + flight(-14, 18, 12, tint(c.trim))
      + flight(-13, 18, 36, tint(c.trim)),
    shin:
      plate(rp([[-17, 40, 9], [25, 40, 9], [30, 104, 3], [-24, 104, 3]]), tint(c.main), { s: 9 })
      + flight(-20, 27, 72, tint(c.trim))
      + flight(-22, 29, 94, tint(c.trim))
      + plate(sp([[-20, 46, 1], [-16, 33], [4, 28], [24, 33], [28, 46, 1], [4, 50]]), tint(c.accent), { s: 4 }),
    foot:
      plate(
        rp([[-32, 100, 4], [38, 100, 4], [42, 112, 2], [58, 114, 3], [60, 124, 2], [-40, 124, 2], [-38, 112, 2]]),
        tint(M.gun),
        { s: 5 },
      ) + line('M-30 112h72M-12 101v10M14 101v10M-24 113v10M4 113v10M30 113v10', INK, 1.8, 'opacity=".6"'),
  };
}

export const lanternBody = c => ({
  sockets: {
    arm_out: [-32, -68], arm_in: [44, -76], bag: [-56, -60], player: [8, -92], armor: [36, -40], addon: [6, -54],
    BodyArea: [-56, -146, 130, 270], head: [8, -196],
  },
  back:
    plate(box(-40, -178, 96, 100, 4), WARM, {
      s: 0, h: 0,
      in: path(circ(8, -136, 52), LIGHT, 'opacity=".75"') + line('M-20-190v120M36-190v120M-50-146h120', c.trim, 5),
    })
    + plate(sp([[-52, -174, 1], [-44, -192], [-18, -205], [8, -209], [34, -205], [60, -192], [68, -174, 1]]), c.trim, {
      s: 7,
      in: line('M8-212Q-16-200-20-170M8-212Q32-200 36-170', ramp(c.trim).deep, 2.4),
    })
    + plate(circ(8, -212, 6), c.accent, { s: 2, h: 1.2, ow: 2.6 }),
  front:
    plate(sp([[-44, -80, 1], [62, -80, 1], [70, -34], [56, 5, 1], [-38, 5, 1], [-54, -34]]), c.main, {
      s: 12,
      in:
        path(sp([[-80, -32, 1], [8, -22], [90, -32, 1], [90, -10, 1], [8, 0], [-80, -10, 1]]), c.accent)
        + line(sp([[-80, -32], [8, -22], [90, -32]], false) + sp([[-80, -10], [8, 0], [90, -10]], false), INK, 2),
    })
    + plate(rp([[24, -30], [24, -46, 9], [42, -46, 9], [42, -30]], 1), LIGHT, { s: 0, h: 0, ow: 2.6 })
    + line('M33-46v16', INK, 2)
    // The gallery, with the blanket out to air.
    + line('M-58-104H76M-58-92H76', INK, 6)
    + line('M-58-104H76M-58-92H76', c.trim, 2.6)
    + [-58, -32, -6, 24, 50, 76].map(x => line(`M${x}-106V-80`, INK, 6) + line(`M${x}-106V-80`, c.trim, 2.6)).join('')
    + plate(rp([[-66, -84], [84, -84], [76, -68], [-58, -68]], 3), M.gun, { s: 4 })
    + plate(rp([[34, -109], [68, -109], [70, -62], [36, -58]], 4), '#7A8FD0', {
      s: 5,
      in: path('M30-100h50v7h-50zM30-80h50v7h-50z', B.foam),
    }),
});

/** Three lenses in a row, each ground for a year; the last one is where the light comes out. */
export const lensRifle = c => ({
  muzzle: [162, -12],
  draw:
    rod('M30 4H132', c.trim, 5)
    + rod('M30-12H140', M.gun, 6)
    + [[58, 32], [96, 25], [130, 18]]
      .map(
        ([x, r]) =>
          plate(rp([[x - 6, 2], [x + 6, 2], [x + 4, 9], [x - 4, 9]], 1), M.gun, { s: 0, h: 0, ow: 2.2 })
          + plate(circ(x, -12, r * 0.42, r), c.trim, { s: 3 })
          + plate(circ(x + 2, -12, r * 0.28, r - 6), LIGHT, {
            s: 0, h: 0, ow: 2.2,
            in:
              path(circ(x + 2, -12, r * 0.14, r * 0.4), '#FFFFFF')
              + line(circ(x + 2, -12, r * 0.2, r * 0.62), ramp(LIGHT).shade, 1.6),
          }),
      )
      .join('')
    + plate(rp([[138, -20], [160, -17], [160, -7], [138, -4]], 3), c.accent, { s: 3, h: 1.4, ow: 2.6 })
    + plate(rp([[-56, -22, 5], [-20, -24, 5], [42, -26, 5], [46, 4, 5], [14, 8, 5], [-20, 2, 5], [-54, 14, 6]]), c.main, {
      s: 7,
      in: path(box(-40, -40, 10, 70, 0), c.accent),
    })
    + plate(circ(16, -10, 9), c.trim, { s: 3, h: 1.4, ow: 2.4 })
    + path(circ(16, -10, 5), LIGHT)
    + bolt(-10, -12),
});

/** One lamp of it is always on. */
export const spareLamp = c => [
  rod('M-20-24Q-22-120-56-142Q-84-152-88-126', M.gun, 7)
    + path(circ(-88, -76, 52), LIGHT, 'opacity=".28"')
    + plate(box(-110, -102, 44, 52, 5), WARM, {
      s: 0, h: 0,
      in: path(circ(-88, -76, 20), LIGHT) + path(circ(-88, -76, 10), '#FFFFFF'),
    })
    + line('M-98-102v52M-78-102v52', INK, 2.6)
    + plate(sp([[-118, -100, 1], [-106, -114], [-88, -124], [-70, -114], [-58, -100, 1]]), c.trim, { s: 5 })
    + plate(box(-116, -54, 56, 12, 4), c.trim, { s: 3 })
    + plate(rp([[-42, -40, 8], [4, -42, 8], [8, 22, 8], [-36, 24, 8]]), c.main, {
      s: 8,
      in: path(box(-60, -4, 90, 10, 0), c.accent),
    })
    + times(3, i => plate(circ(-30 + i * 12, -22, 5), i === 1 ? LIGHT : M.steel, { s: 0, h: 0, ow: 2.2 })),
  [-88, -130],
];
