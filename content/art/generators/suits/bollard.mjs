// The bollard suit: Window Three of the pilot office on two mooring posts. Same conventions as mecha.mjs.
import { PAL, INK, ramp, rp, sp, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { far, bolt, groove, hazard, loadline } from '../mecha.mjs';

const M = PAL.material, B = PAL.base;
const ROPE = '#D9B877', WOOD = '#B9804F';

const rope = (d, colour = ROPE) =>
  rod(d, colour, 6.5) + line(d, ramp(colour).deep, 6.5, 'stroke-dasharray="2 7" style="stroke-linecap:butt"');

export function bollardLeg(c, isFar) {
  const tint = isFar ? far : colour => colour;
  return {
    knee: [4, 40], ankle: [2, 78],
    thigh: plate(box(-25, -16, 54, 58, 12), tint(c.trim), { s: 7 }) + groove('M-22 8h48M-22 18h48') + bolt(2, -4, 3),
    shin:
      plate(sp([[-22, 40, 1], [30, 40, 1], [30, 68], [44, 92, 1], [-36, 92, 1], [-22, 68]]), tint(c.main), { s: 9 })
      + times(2, i => rope(`M-23 ${60 + i * 11}Q4 ${69 + i * 11} 31 ${59 + i * 11}`, tint(ROPE)))
      + plate(sp([[-32, 48, 1], [-30, 32], [4, 23], [38, 32], [40, 48, 1], [4, 51]]), tint(c.accent), { s: 5 }),
    foot:
      plate(rp([[-40, 86, 8], [48, 86, 8], [62, 100], [62, 112], [-52, 112], [-52, 100]]), tint(c.main), {
        s: 5,
        in: path(box(-60, 103, 130, 12, 0), tint(c.trim)) + line('M-60 103h130', INK, 2),
      })
      + bolt(-36, 96, 2.8)
      + bolt(46, 96, 2.8),
  };
}

export const bollardBody = c => ({
  sockets: {
    arm_out: [-46, -72], arm_in: [54, -84], bag: [-66, -66], player: [16, -96], armor: [44, -44], addon: [8, -56],
    BodyArea: [-76, -152, 166, 264], head: [14, -176],
  },
  back:
    plate(box(-40, -186, 106, 104, 6), c.main, { s: 8 })
    + plate(box(-24, -178, 78, 92, 5), B.salt, { s: 0, h: 0, ow: 2.4 })
    + plate(box(-28, -186, 86, 18, 3), M.steel, { s: 0, h: 0, ow: 2.4, in: line('M-30-180h90M-30-174h90', INK, 1.6) })
    + plate(sp([[-60, -182, 1], [-50, -202], [12, -215], [76, -202], [86, -182, 1]]), c.accent, { s: 7 })
    + times(3, i => plate(circ(-4 + i * 17, -197, 5), B.foam, { s: 0, h: 0, ow: 2.2 })),
  front:
    plate(
      sp([[-62, -90, 1], [80, -90, 1], [74, -48], [84, -10, 1], [50, 6, 1], [-40, 6, 1], [-70, -10, 1], [-58, -48]]),
      c.main,
      { s: 12, in: hazard(-80, -20, 170, 13) + line('M-80-20h170M-80-7h170', INK, 2) },
    )
    + plate(box(-68, -100, 160, 17, 5), WOOD, { s: 4 })
    + plate(rp([[66, -101], [68, -113, 8], [84, -113, 8], [86, -101]], 1), M.brass, { s: 3, h: 1.4, ow: 2.4 })
    + bolt(76, -116)
    + plate(rp([[26, -71], [54, -71], [56, -50], [48, -54], [41, -49], [35, -54], [28, -50]], 1), B.foam, { s: 0, h: 0, ow: 2 })
    + path(circ(41, -61, 4), B.coral)
    + plate(box(18, -76, 44, 8, 3), c.trim, { s: 0, h: 0, ow: 2.2 }),
});

/** The office's seal, grown into a maul. */
export const stamp = () => ({
  muzzle: [118, -26],
  draw: at(
    0, 0,
    plate(sp([[-24, -7, 1], [46, -7], [74, -20, 1], [74, 20, 1], [46, 7], [-24, 7, 1]]), WOOD, { s: 4 })
      + plate(circ(-32, 0, 17), WOOD, { s: 5 })
      + plate(box(44, -11, 9, 22, 2), M.brass, { s: 2, h: 1.2, ow: 2.2 })
      + plate(box(98, -32, 20, 64, 5), B.coral, { s: 5 })
      + plate(box(70, -37, 34, 74, 8), B.salt, { s: 7 })
      + loadline(86, 0, 7, B.coral),
    1, -12,
  ),
});

export const hatch = c => ({
  muzzle: [70, 0],
  draw:
    plate(box(-2, -96, 82, 180, 28), c.main, { s: 8 })
    + plate(box(8, -85, 62, 158, 20), c.accent, { s: 7, ow: 2.4, in: hazard(0, 44, 80, 16) })
    + plate(box(20, -70, 38, 30, 9), M.glass, { s: 4, ow: 2.6, in: path('M36-74h9l-12 38h-9z', '#FFFFFF', 'opacity=".7"') })
    + rod('M23 8h32M39-8v32', M.steel, 3)
    + rod(circ(39, 8, 17), B.coral, 4.5)
    + bolt(39, 8, 3.4),
});

export const locker = c => [
  rope('M-22-70Q-30-108-50-96Q-62-86-46-70')
    + plate(box(-58, -72, 68, 92, 7), c.main, { s: 9 })
    + plate(box(-62, -78, 76, 15, 4), c.accent, { s: 4 })
    + [25, 15].map(r => rope(circ(-34, -20, r))).join('')
    + bolt(-34, -20, 5)
    + rope('M-58-14Q-68 14-54 36'),
  [-24, -96],
];
