// What is paid with, counted and saved.
import { INK, mix, rp, sp, circ, box, path, line, at, times } from '../ink.mjs';
import {
  B, M, PAPER, WOOD, pl, bit, ground, bar, shine, leaf, loadLine, words, ticket, perforation, star, wheel, turned,
} from './kit.mjs';

const shell = (c, rib = mix(c, INK, 0.32)) =>
  pl(
    sp([[-12, 40, 1], [-14, 30], [-44, 6], [-46, -14], [-34, -30], [-18, -40], [0, -44], [18, -40], [34, -30], [46, -14], [44, 6],
      [14, 30], [12, 40, 1]]),
    c,
    { s: 8, in: line('M0 34V-34M-6 32L-20-30M6 32L20-30M-10 30L-36-14M10 30L36-14', rib, 4.4) },
  ) + bit(rp([[-17, 32, 3], [17, 32, 3], [13, 47, 3], [-13, 47, 3]]), c);

/** A signal flag on its stick, red and yellow, from its hand. */
const flag = (top, low) =>
  line('M0 42V-52', INK, 10)
  + line('M0 42V-52', WOOD, 4)
  + pl(rp([[3, -50, 2], [47, -50, 2], [47, -8, 2], [3, -8, 2]]), top, { s: 4, in: path('M3-8L47-50V-8z', low) });

const card = (c, inner, w = 108, h = 66) => pl(ticket(w, h), c) + perforation(w / 5, h) + inner;

export const MONEY = {
  shell: () => ground(50, 32) + shell(B.buoy),
  shell_loose: () =>
    ground(46, 50) + at(-26, 18, shell('#F6D58A'), 0.55, -24) + at(28, 22, shell(B.buoy), 0.55, 20)
      + at(2, -22, shell('#F2A25C'), 0.6, 6),
  saltglass: () =>
    ground(46, 46)
    + pl(rp([[-46, 40, 2], [-54, 8, 2], [-38, -14, 2], [-16, 6, 2], [-12, 42, 2]]), '#59C9C0')
    + pl(rp([[12, 42, 2], [18, -4, 2], [40, -22, 2], [54, 6, 2], [44, 40, 2]]), '#8FE3DA')
    + pl(rp([[-24, 44, 2], [-28, -22, 2], [0, -56, 2], [26, -24, 2], [24, 44, 2]]), '#B9F4EC', { s: 0 })
    + path(rp([[2, -50], [23, -23], [21, 41], [4, 41]], 1), '#5CC7C0')
    + line('M-26-21L2-14L25-23M2-14V42', '#FFFFFF', 3.4)
    + shine('M-17-8V20', 5),
  // Proof that a red lamp was allowed to go home.
  filament: () =>
    bar('M-30 48V-6M30 48V-6', M.steel, 5)
    + line('M-30-8q4-26 14-26t4 20-6-4 12-20 6 22-6-4 12-20 6 22-6-4 10-16 14 26', INK, 15)
    + line('M-30-8q4-26 14-26t4 20-6-4 12-20 6 22-6-4 12-20 6 22-6-4 10-16 14 26', '#FF8A2B', 7)
    + line('M-30-8q4-26 14-26t4 20-6-4 12-20 6 22-6-4 12-20 6 22-6-4 10-16 14 26', '#FFF3B8', 2.4)
    + pl(box(-42, 32, 84, 20, 6), M.gun, { s: 5 }),
  // Good for one voyage, when there is a ship.
  scrip: () =>
    turned(
      -10,
      card(
        '#8C63D8',
        path('M-50 16q7-6 13 0t13 0 13 0 13 0V29H-50z', '#CDB6FF')
          + bit(rp([[-46, 0, 2], [6, 0, 2], [-2, 17, 3], [-38, 17, 3]]), B.foam, { s: 2 })
          + bit(box(-32, -14, 22, 14, 2), B.coral, { s: 2 })
          + path(star(38, 0, 11), B.buoy),
      ),
    ),
  // Cup half full for the next one.
  favour: () =>
    pl(rp([[-58, -22, 4], [-32, -32, 4], [-18, 6, 4], [-46, 22, 4]]), B.coral)
    + pl(rp([[58, -22, 4], [32, -32, 4], [18, 6, 4], [46, 22, 4]]), M.teal)
    + pl(sp([[-34, -16], [-12, -26], [10, -18], [30, -18], [30, 4], [20, 22], [0, 34], [-14, 24], [-28, 8]]), '#FBD8BF')
    + line('M-10 26l-10-10M2 32L-10 18M13 27L2 12M22 17L12 2', INK, 4)
    + pl(sp([[-2, -22], [16, -24], [30, -16], [26, 2], [12, -6], [-4, 4], [-14, -4]]), '#E3AE86', { s: 3 })
    + line('M-20-46l-6-9M0-44V-56M20-46l6-9', '#FFFFFF', 5),
  // One for everything worth telling.
  knot: () => {
    const c = '#F0BE68', turn = (x, y, r, w = 34) => at(x, y, pl(box(-w, -13, 2 * w, 26, 13), c, { s: 5 })
      + line(`M${-w * 0.4}-7l5 13M0-7l5 13M${w * 0.4}-7l5 13`, '#A8712E', 3.4), 1, r);
    return (
      bar('M-54-40Q-30-50-12-20T14 22 54 40', c, 12)
      + line('M-50-46l6 9M-37-48l3 10M34 26l-2 10M45 32l-4 9', '#A8712E', 3.4)
      + turn(-4, 10, 52)
      + turn(8, -6, 52)
      + turn(2, 2, -40, 37)
      + line('M-54-48v14M55 32v14', B.coral, 8)
    );
  },
  // The line for the name is empty.
  stub_any: () =>
    turned(
      -8,
      pl(`M-36-52H36V52l-9-7-9 7-9-7-9 7-9-7-9 7-9-7-9 7z`, '#F7E7B8')
        + path('M-36-52H36V-36H-36z', B.buoy)
        + pl(circ(0, -8, 13), '#FFFFFF', { s: 3 })
        + pl('M-23 26Q-21 8 0 8T23 26z', '#FFFFFF', { s: 3 })
        + line('M-20 36H20', INK, 3.4, 'stroke-dasharray="1 7"'),
    ),
  // First breathe.
  course_any: () =>
    ground(46, 52)
    + pl(sp([[-54, -12, 1], [-28, -20], [0, -8, 1], [0, 42, 1], [-28, 30], [-54, 36, 1]]), PAPER)
    + pl(sp([[54, -12, 1], [28, -20], [0, -8, 1], [0, 42, 1], [28, 30], [54, 36, 1]]), PAPER)
    + line('M-42 2q14-5 30 3M-42 15q14-5 30 3M12 5q14-8 30-3M12 18q14-8 30-3', '#9AA6BC', 4.4)
    + pl(sp([[-24, -28], [-22, -44], [-6, -48], [4, -56], [20, -50], [30, -38], [24, -26]]), '#DFF3F6', { s: 4 })
    + line('M-4-18q-4 4 0 8', '#FFFFFF', 4),
  // The invigilator's money for drinks.
  exam_coin: () =>
    pl(circ(0, 0, 50), '#C9D3E0', { s: 9 })
    + line(circ(0, 0, 38), '#7E8CA4', 4)
    + line('M14-10h8q9 0 9 8t-10 8h-6', INK, 5)
    + pl(rp([[-22, -14, 3], [15, -14, 3], [10, 20, 7], [-17, 20, 7]]), M.teal, { s: 4, ow: 4 })
    + line('M-10-22v-6M3-22v-6', INK, 4.4),
  exam_stamp: () =>
    turned(
      -12,
      line(circ(0, 0, 48), INK, 15)
        + path(circ(0, 0, 48), '#E9F3FF')
        + line(circ(0, 0, 48), '#3D7BE0', 7)
        + line(circ(0, 0, 37), '#3D7BE0', 3)
        + line('M-20 2l14 15L22-16', '#3D7BE0', 12),
    ),
  // Page one: who came. Page two: lunch.
  minutes: () =>
    ground(52, 40)
    + pl(box(-42, -44, 84, 96, 6), WOOD)
    + path(box(-33, -34, 66, 78, 2), PAPER)
    + times(3, i => line(`M-24 ${-16 + i * 13}l4 4 7-8`, M.moss, 4) + line(`M-6 ${-16 + i * 13}h28`, '#A9A08C', 4.4))
    + pl(box(-20, -54, 40, 18, 5), M.steel, { s: 4 })
    + bit(box(2, 22, 40, 28, 4), '#E59A52')
    + path(box(7, 27, 14, 18, 2), '#FFFFFF')
    + path(circ(31, 36, 6), B.coral),
  // Rarer than the meetings.
  resolution: () =>
    ground(50, 48)
    + turned(-4, pl(leaf(84, 60, 14), PAPER, { in: '' }) + words(-30, 0, 46, 2, 12), 1)
    + at(2, -12, bar('M0 0L48 40', WOOD, 8) + at(-8, -8, pl(box(-17, -30, 34, 60, 5), '#B5703C')
      + path(box(-17, -20, 34, 7, 0) + box(-17, 13, 34, 7, 0), B.buoy), 1, -50)),
  // Sounds a C.
  scrap_iron: () => {
    const face = rp([[-52, -26], [4, -26], [4, -10], [-15, -10], [-15, 26], [4, 26], [4, 42], [-52, 42], [-52, 26], [-33, 26],
      [-33, -10], [-52, -10]], 1.5);
    const deep = draw => times(13, i => at(48 - i * 4, -24 + i * 2, draw(i)));
    return (
      ground(46, 54)
      + deep(() => line(face, INK, 9))
      + deep(i => path(face, i > 11 ? '#8997AE' : '#65728C'))
      + pl(face, '#B7C3D4', { s: 5 })
      + line('M-46-32l44-20M-20-30l44-20', '#DCE4EE', 3, 'opacity=".7"')
    );
  },
  // Polished, it shows who polished it.
  scrap_brass: () =>
    times(3, i => at(0, 0, pl(sp([[-6, -10, 1], [-28, -34], [-14, -56], [12, -54], [20, -34], [8, -10, 1]]), '#E5AC4A', { s: 7 }),
      1, i * 120 + 8))
    + pl(circ(0, 0, 17), '#F6D08A', { s: 4 })
    + path(circ(-6, -2, 3) + circ(6, -2, 3), INK)
    + line('M-6 6q6 5 12 0', INK, 3.4),
  // Somebody drew a cat in the margin.
  scrap_plan: () =>
    ground(46, 50)
    + pl(rp([[-50, -36, 2], [24, -40, 1], [30, -28, 1], [50, -34, 1], [48, 34, 1], [18, 40, 1], [8, 30, 1], [-48, 38, 2]]),
      '#D9BE8C')
    + line('M-38-2H-2L6 14H-30zM-24-2V-22L-6-2M-24-22v-4', '#5A6A96', 4)
    + bit(rp([[14, 24, 4], [14, -4, 1], [21, 4, 1], [33, 4, 1], [40, -4, 1], [40, 24, 4]]), INK, { s: 0, h: 0 })
    + path(circ(22, 12, 2.8) + circ(32, 12, 2.8), B.buoy)
    + line('M40 22q10 0 8-12', INK, 4.6),
  scrap_seal: () =>
    pl(rp([[-22, 16, 1], [2, 20, 1], [-8, 60, 1], [-18, 50, 1], [-32, 54, 1]]), B.coral)
    + pl(rp([[22, 16, 1], [-2, 20, 1], [8, 60, 1], [18, 50, 1], [32, 54, 1]]), B.coral)
    + pl(wheel(0, -10, 46, 14, 7), B.buoy, { s: 8 })
    + pl(circ(0, -10, 29), '#FFE9A8', { s: 0 })
    + loadLine(0, -10, 13, '#B4522C', 5),
  flag_1: () => turned(14, at(-18, 6, flag(B.coral, B.buoy), 1.08)),
  flag_2: () => at(6, 12, flag(B.coral, B.buoy), 0.9, 26) + at(-6, 12, at(0, 0, flag(B.coral, B.buoy), [-1, 1]), 0.9, -26),
  flag_3: () =>
    at(-10, 14, at(0, 0, flag(B.coral, B.buoy), [-1, 1]), 0.78, -52)
    + at(10, 14, flag(B.coral, B.buoy), 0.78, 52)
    + at(0, 8, flag('#FFFFFF', '#3D7BE0'), 0.86, 0)
    + pl(circ(0, 44, 12), M.navy, { s: 3 }),
  // Only one flag. You know what it means.
  flag_4: () =>
    at(
      -26, 2,
      line('M0 52V-54', INK, 12)
        + line('M0 52V-54', M.brass, 5)
        + pl(sp([[4, -52, 1], [28, -44], [50, -54], [80, -46, 1], [64, -24, 1], [80, 0, 1], [50, -8], [28, 2], [4, -6, 1]]),
          B.buoy, { s: 8 })
        + loadLine(34, -26, 11, INK, 5)
        + bit(circ(0, -56, 6), B.coral, { s: 0 }),
    ),
  water: () =>
    ground(52, 28)
    + pl(sp([[0, -58, 1], [20, -24], [38, 14], [26, 42], [0, 52], [-26, 42], [-38, 14], [-20, -24]]), '#4FB6E8', { s: 11 })
    + shine('M-21 14q0 16 13 22', 8),
  food: () =>
    turned(
      32,
      [[-22, -50], [0, -60], [22, -50]].map(([x, y]) =>
        pl(sp([[-5, -18, 1], [x - 11, y + 12], [x, y, 1], [x + 11, y + 12], [5, -18, 1]]), '#6DAF5C', { s: 4 })).join('')
        + pl(sp([[-26, -14], [0, -24], [26, -14], [20, 14], [0, 58, 1], [-20, 14]]), '#FF8B3D', { s: 9 })
        + line('M-22-2h16M20 8H6M-14 20h10M8 30H0', '#C25722', 4),
    ),
  power: () =>
    ground(54, 34)
    + pl(box(-14, -58, 28, 16, 4), M.steel, { s: 3 })
    + pl(box(-34, -46, 68, 98, 10), '#4C66AE', { s: 9, in: path('M-60-60H60V-24H-60z', PAPER) })
    + pl(rp([[8, -18, 1], [-20, 18, 1], [-2, 18, 1], [-8, 44, 1], [20, 6, 1], [2, 6, 1]]), B.buoy, { s: 0, h: 0, ow: 4 }),
  fuel: () =>
    ground(52, 44)
    + line('M-26-30V-46H14V-30', INK, 16)
    + line('M-26-30V-46H14V-30', B.coral, 7)
    + pl(rp([[-42, -32, 8], [22, -32, 4], [42, -12, 6], [42, 50, 8], [-42, 50, 8]]), B.coral, { s: 9 })
    + line('M-26-12L26 34M26-10L-26 34', mix(B.coral, INK, 0.4), 7)
    + at(38, -30, pl(box(-9, -14, 18, 22, 3), M.gun, { s: 3 }), 1, 42),
  // What a failed experiment leaves.
  tech_point: () =>
    pl(rp([[-48, -44, 3], [32, -44, 1], [48, -28, 1], [48, 20, 0], [36, 24, 0], [34, 36, 0], [20, 36, 0], [14, 48, 0],
      [-48, 48, 3]]), '#3474C8', {
      in: line('M-50-20H50M-50 4H50M-50 28H50M-24-50V50M0-50V50M24-50V50', '#FFFFFF', 1.8, 'opacity=".3"')
        + line('M50 18L36 22 34 34 20 34 12 50', '#3A2A2A', 13),
    })
    + line(wheel(-4, -4, 27, 8, 7), '#FFFFFF', 4.6)
    + line(circ(-4, -4, 8), '#FFFFFF', 4.6)
    + path(sp([[40, 26], [38, 38], [44, 50], [54, 42], [50, 34], [46, 36]]), '#FF8A2B'),
};
