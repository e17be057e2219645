// The deeds of titles that the year brings.
import { INK, rp, sp, circ, box, path, line, times } from '../ink.mjs';
import { B, M, Q, PAPER, bit, star, wheel, turned } from './kit.mjs';
import { deed } from './seasons.mjs';

export const DEEDS = {
  // Lent, and the address is missing.
  deed_brakes: () => deed(M.teal, bit(circ(-3, 0, 20), M.steel, { s: 3 }) + path(circ(-3, 0, 7), INK)
    + bit('M8-22Q26-12 26 2T14 22L6 12Q14 2 4-12z', B.coral)),
  // Into the sand, with imagination.
  deed_diver: () =>
    deed('#3FA9C9', path('M-28 14q8-6 14 0t14 0 14 0 14 0v12h-56z', '#F3C978') + line('M-26-20H-6', INK, 6)
      + turned(38, line('M0-20V8M0-4L-9 6M0-4L9 6', INK, 6) + bit(circ(0, 16, 6.4), '#FBD8BF', { s: 0 }))),
  deed_lampleft: () =>
    deed(B.buoy, bit(sp([[-8, 10, 1], [-16, -8], [0, -25], [16, -8], [8, 10, 1]]), '#FFF0A8', { s: 0 })
      + bit(box(-8, 10, 16, 11, 2), M.steel, { s: 0 }) + line('M-5 6L-4-6 0 0 4-6 5 6', B.coral, 3)),
  // The shoes stayed dry.
  deed_puddle: () =>
    deed('#6F9BE0', path(circ(0, 14, 27, 9), '#8FD3EC') + [[-9], [9]].map(([x]) => bit(rp([[x - 8, -20, 2], [x + 4, -20, 2],
      [x + 4, 4, 2], [x + 10, 8, 4], [x + 10, 15, 2], [x - 8, 15, 2]]), B.buoy, { s: 2 })).join('')),
  deed_moonshift: () =>
    deed(M.navy, bit('M-2-24A22 22 0 1 0 20 8 18 18 0 0 1-2-24z', '#FFE38A', { s: 2 }) + line('M-13 2q4 4 8 0', INK, 3)
      + path(star(15, -12, 8), B.coral)),
  // Somebody is in.
  deed_present: () =>
    deed('#E8433F', bit(box(-17, -24, 34, 46, 2), '#8A5434', { s: 2 }) + bit(box(-12, -18, 10, 32, 1), '#E8433F', { s: 0, ow: 2.4 })
      + bit(box(2, -18, 10, 32, 1), '#E8433F', { s: 0, ow: 2.4 }) + path(circ(-7, -8, 2.6) + circ(-7, 4, 2.6) + circ(7, -8, 2.6)
        + circ(7, 4, 2.6), B.buoy)),
  // One hat too many at the roll call.
  deed_pupil: () => deed('#F2B63C', bit('M-24 8Q-22-20 0-20T24 8z', '#FFD84A', { s: 3 }) + bit(sp([[-28, 8], [0, 2], [28, 8],
    [0, 16]]), '#FFD84A', { s: 0 }) + path(circ(0, -19, 4), INK) + line('M-12-3H12', B.coral, 5)),
  // The hand stayed in the water.
  deed_push: () =>
    deed('#4B5FA8', path('M-28 8q7-6 14 0t14 0 14 0 14 0v14h-56z', '#8FD3EC') + bit(rp([[-20, 2, 1], [-8, 5, 1], [8, 5, 1], [20, 2, 1],
      [12, 16, 3], [-12, 16, 3]]), '#F59DB8', { s: 0 }) + bit(box(-6, -20, 12, 24, 3), '#FFE38A', { s: 0 })),
  deed_plusone: () => deed(M.moss, bit('M-22-4H12Q10 18 0 20H-10Q-20 18-22-4z', PAPER, { s: 3 }) + line('M17-24V-4M7-14H27', INK, 11)
    + line('M17-24V-4M7-14H27', B.coral, 5)),
  // The paper came back blank.
  deed_examiner: () => deed('#7A6BE0', bit(rp([[-17, -24, 2], [10, -24, 1], [17, -17, 1], [17, 22, 2], [-17, 22, 2]]), PAPER, { s: 0 })
    + line('M-8 4q4 4 8 0M2 4q4 4 8 0', INK, 3.4) + line('M-2-12h7l-7 7h7', M.teal, 3)),
  deed_salty: () =>
    deed('#8FB4E8', times(5, i => bit(rp([[-22 + i * 9.6, 18, 1], [-22 + i * 9.6, [4, -8, -20, -8, 4][i], 1],
      [-17.4 + i * 9.6, [-2, -14, -26, -14, -2][i], 1], [-13 + i * 9.6, [4, -8, -20, -8, 4][i], 1], [-13 + i * 9.6, 18, 1]]),
    ['#FFFFFF', B.glass, '#FFFFFF', '#EF86A6', B.buoy][i], { s: 0, ow: 3 }))),
  // The first to stand up.
  deed_adjourned: () =>
    deed(Q.UR.main, bit(box(-4, -22, 22, 26, 4), M.teal, { s: 2 }) + bit(box(-14, 2, 32, 8, 3), M.teal, { s: 0 })
      + line('M-10 10V22M14 10V22', INK, 5) + line('M-26-2l8-6M-28 10h8', INK, 4)),
};
