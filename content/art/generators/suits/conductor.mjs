// The conductor suit: a cable car's cabin that kept its timetable. Same conventions as mecha.mjs.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { far, bolt, groove, loadline } from '../mecha.mjs';

const M = PAL.material, B = PAL.base;

/** Each foot is a bit of platform, and brings its own yellow line. */
export function platformLeg(c, isFar) {
  const tint = isFar ? far : colour => colour;
  return {
    knee: [6, 46], ankle: [0, 94],
    thigh:
      plate(rp([[-18, -14, 7], [20, -16, 7], [24, 50, 7], [-12, 52, 7]]), tint(M.gun), { s: 7 })
      + plate(rp([[-22, -12, 7], [14, -14, 7], [17, 22, 5], [-19, 24, 5]]), tint(c.main), { s: 6 }),
    shin:
      plate(box(-22, 44, 54, 58, 10), tint(c.trim), {
        s: 8,
        in: path(box(-30, 74, 80, 40, 0), tint(c.main)) + line('M-30 74h80', INK, 2.4) + line('M5 74v40', INK, 2),
      })
      + plate(circ(6, 46, 19), tint(M.steel), { s: 5 })
      + plate(circ(6, 46, 11), tint(c.main), { s: 3, h: 1.4, ow: 2.4 })
      + bolt(6, 46, 3),
    foot:
      plate(rp([[-34, 98, 5], [44, 98, 5], [50, 124, 3], [-38, 124, 3]]), tint(M.gun), { s: 5, in: line('M-50 112h120', INK, 2) })
      + plate(rp([[42, 98], [66, 98], [66, 124], [44, 124]], 4), tint(c.accent), { s: 4 })
      + times(2, i => path(circ(50 + i * 9, 105, 2.6), INK) + path(circ(50 + i * 9, 114, 2.6), INK)),
  };
}

const WINDOW = '#BFE6E4';

export const cabinBody = c => ({
  sockets: {
    arm_out: [-36, -70], arm_in: [48, -78], bag: [-60, -62], player: [10, -82], armor: [38, -42], addon: [6, -54],
    BodyArea: [-56, -146, 130, 270], head: [8, -190],
  },
  back:
    plate(rp([[-20, -206], [40, -206], [20, -182], [0, -182]], 4), c.accent, { s: 4, h: 1.6 })
    + [-16, 36].map(x => plate(circ(x, -207, 10), M.rubber, { s: 3, h: 1.4 }) + path(circ(x, -207, 3.5), M.steel)).join('')
    + plate(box(-58, -178, 134, 112, 12), c.main, { s: 8 })
    + plate(rp([[-47, -168, 8], [64, -168, 8], [64, -70, 2], [-47, -70, 2]]), WINDOW, {
      s: 0, h: 0, ow: 2.6,
      in: path('M-40-60L4-190h18L-22-60zM38-60L82-190h9L47-60z', '#FFFFFF', 'opacity=".55"'),
    })
    + plate(sp([[-72, -170, 1], [-60, -185], [8, -192], [78, -185], [90, -170, 1]]), c.trim, { s: 5 }),
  front:
    plate(sp([[-64, -84, 1], [82, -84, 1], [86, -52], [76, -14], [48, 5, 1], [-32, 5, 1], [-60, -14], [-68, -52]]), c.main, {
      s: 12,
      in:
        path(box(-90, -62, 200, 18, 0), c.trim)
        + line('M-90-62h200M-90-44h200', INK, 2)
        + path(box(-90, -8, 200, 20, 0), M.gun)
        + line('M-90-8h200', INK, 2.2),
    })
    + line('M10-80V-10', INK, 3)
    + rod('M2-38v18M18-38v18', c.accent, 4)
    + plate(box(-72, -93, 164, 14, 6), c.accent, { s: 4 })
    + plate(circ(66, -28, 10), M.brass, { s: 3, h: 1.4, ow: 2.6 })
    + path(circ(66, -28, 6), '#FFF3C4')
    + loadline(42, -53, 6, c.main)
    + bolt(-50, -24, 2.6)
    + bolt(36, -16, 2.6),
});

/** A ticket punch for those who travel in crowds, with a roll of tickets to show for it. */
export const ticketPunch = c => ({
  muzzle: [132, -4],
  draw:
    plate(sp([[-30, 12, 1], [-42, 34], [-66, 44], [-78, 66, 1], [-62, 72, 1], [-50, 58], [-26, 48], [-12, 20, 1]]), B.foam, {
      s: 0, h: 0, ow: 2.6,
      in: [[-28, 36], [-46, 46], [-62, 60]].map(([x, y]) => path(circ(x, y, 4), INK)).join(''),
    })
    + plate(circ(16, 22, 23), c.accent, { s: 6 })
    + plate(circ(16, 22, 14), B.foam, { s: 4, ow: 2.4 })
    + line(circ(16, 22, 8), '#B9AE99', 2)
    + bolt(16, 22, 3.4)
    + times(
      3,
      i =>
        rod(`M${58 + i * 22}-30V${-44 - ((i * 2 + 1) % 3) * 5}`, M.steel, 6)
        + plate(box(49 + i * 22, -52 - ((i * 2 + 1) % 3) * 5, 18, 10, 4), c.accent, { s: 3, h: 1.2, ow: 2.6 }),
    )
    + plate(rp([[40, -10], [134, -10], [129, -5], [134, 0], [129, 5], [40, 5]], 0.5), B.foam, {
      s: 0, h: 0, ow: 2.6,
      in: path(circ(121, -3, 3.4), INK),
    })
    + plate(rp([[34, 2, 3], [114, 2, 4], [112, 20, 7], [40, 20, 6]]), M.steel, { s: 5 })
    + plate(rp([[34, -34, 6], [108, -34, 7], [114, -8, 4], [34, -8, 3]]), c.trim, {
      s: 5,
      in: path(box(30, -20, 100, 6, 0), c.main),
    })
    + plate(rp([[-46, -26, 7], [34, -30, 6], [46, -22, 4], [46, 8, 4], [34, 14, 6], [-42, 10, 7]]), c.main, {
      s: 7,
      in: path(box(-60, -14, 120, 9, 0), c.trim),
    })
    + plate(circ(44, -8, 8), M.brass, { s: 2.5, h: 1.2, ow: 2.4 })
    + bolt(-32, 2)
    + groove('M-24-20h30'),
});

const horn = (x, y, turn, size, c) =>
  at(
    x, y,
    plate(rp([[-6, -9], [22, -11], [24, 11], [-6, 9]], 4), M.gun, { s: 4 })
      + plate(sp([[-4, -8, 1], [-30, -14], [-52, -30, 1], [-52, 30, 1], [-30, 14], [-4, 8, 1]]), c.main, { s: 6 })
      + plate(circ(-52, 0, 9, 31), c.trim, { s: 3, h: 1.4 })
      + path(circ(-51, 0, 4.5, 19), INK),
    size, turn,
  );

/** Two horns, one for each volume: loud, and terribly sorry. */
export const tannoy = c => [
  rod('M-22-20L-26-136', M.steel, 6)
    + horn(-32, -112, 24, 1, c)
    + horn(-34, -50, -14, 0.72, c)
    + plate(circ(-26, -146, 16), B.foam, { s: 3 })
    + line('M-26-146v-9M-26-146l7 4', INK, 2.8)
    + plate(box(-42, -34, 48, 58, 8), c.main, { s: 8 })
    + times(3, i => line(`M-32 ${-20 + i * 8}h26`, INK, 2.6))
    + plate(circ(-19, 11, 5), c.accent, { s: 0, h: 0, ow: 2.2 }),
  [-86, -128],
];
