// Tokens of the year's events, samples, and the deeds of titles.
import { INK, mix, rp, sp, circ, box, path, line, at, times } from '../ink.mjs';
import { icon } from '../ui.mjs';
import { B, M, Q, PAPER, WOOD, pl, bit, ground, bar, shine, leaf, words, star, turned } from './kit.mjs';

const lantern = (c, more) =>
  bar('M0-44V-56', WOOD, 4)
  + pl(sp([[-20, -34, 1], [-46, -14], [-46, 16], [-20, 34, 1], [20, 34, 1], [46, 16], [46, -14], [20, -34, 1]]), c, {
    s: 9, in: more + line('M-12-36Q-30 0-12 36M12-36Q30 0 12 36', mix(c, INK, 0.35), 3.6),
  })
  + pl(box(-22, -44, 44, 13, 3), INK, { s: 0, h: 0 })
  + pl(box(-22, 31, 44, 13, 3), INK, { s: 0, h: 0 })
  + line('M-8 46V58M0 46V60M8 46V58', B.coral, 4);

/** A bowl of shaved ice: what is poured over it, and what lies on top. */
const ice = (bowl, syrup, top) =>
  ground(52, 34)
  + pl(sp([[-42, 6, 1], [-36, -16], [-18, -32], [0, -48], [18, -32], [36, -16], [42, 6, 1]]), '#F3FBFF', {
    s: 8, in: path(sp([[-30, -16], [-16, -60], [16, -60], [30, -16], [20, -4], [10, -18], [0, 0], [-12, -16], [-20, -4]]), syrup),
  })
  + top
  + bowl;
const BOWL = c => pl('M-48 2H48Q46 34 16 42V50H-16V42Q-46 34-48 2z', c, { s: 8 });

/** The deed of a title: what it was given for, over the ribbon's ends. */
export const deed = (ribbon, emblem) =>
  pl(rp([[-22, 14, 1], [0, 22, 1], [-8, 58, 1], [-18, 49, 1], [-32, 52, 1]]), ribbon, { s: 4 })
  + pl(rp([[22, 14, 1], [0, 22, 1], [8, 58, 1], [18, 49, 1], [32, 52, 1]]), ribbon, { s: 4 })
  + pl(circ(0, -10, 46), ribbon, { s: 7 })
  + pl(circ(0, -10, 34), '#FFF3D0', { s: 0, h: 0, ow: 3.4 })
  + at(0, -10, emblem);

export const SEASONS = {
  // A drop, and a street is lit.
  lamp_oil: () =>
    ground(48, 44)
    + line('M-36 2q-20-4-18 16t22 12', INK, 14)
    + line('M-36 2q-20-4-18 16t22 12', M.brass, 6)
    + bar('M22 12L46-22h6', M.brass, 6)
    + pl(sp([[-38, 40, 1], [-34, 0], [-12, -16, 1], [12, -16, 1], [32, 0], [36, 40, 1]]), M.brass, { s: 9 })
    + pl(box(-14, -30, 26, 16, 4), B.coral, { s: 4 })
    + bar('M0-32V-42', M.brass, 5)
    + bit(sp([[50, -10, 1], [56, 2], [50, 9], [44, 2]]), B.buoy, { s: 0 })
    + path(sp([[0, 2, 1], [10, 16], [0, 28], [-10, 16]]), '#FFF3B8'),
  lamp_gold: () => lantern(B.buoy, path(circ(0, 2, 14), '#FFF3B8')),
  lamp_glass: () =>
    lantern('#7A6BE0', path('M-60-40H-13V40H-60z', '#F26FA0') + path('M13-40H60V40H13z', '#3DBFB0')
      + path(circ(0, 0, 11), '#FFF3B8')),
  summer_ice: () => ice(BOWL(B.glass), '#A3384A', [[-12, -22], [8, -30], [16, -14],
    [-2, -10]].map(([x, y]) => bit(circ(x, y, 7, 5.4), '#7A2436', { s: 0, ow: 3 })).join('')),
  summer_ice_2: () =>
    ice(BOWL('#EF86A6'), '#FFC23D', [[-16, -14, -14], [4, -28, 10],
      [18, -10, 20]].map(([x, y, r]) => at(x, y, bit(box(-9, -8, 18, 16, 3), '#FF9A2E'), 1, r)).join('')),
  summer_ice_3: () =>
    ice(
      BOWL(M.moss), '#D9A468',
      at(-2, -24, bit(sp([[-18, 0], [-12, -10], [0, -6], [12, -10], [18, 0], [12, 10], [0, 6], [-12, 10]]), '#C98B52')
        + line('M-10-4v8M-2-2v4M8-4v8', '#8A5A34', 3), 1, -20)
        + [[20, -4], [-24, 0], [4, -4]].map(([x, y]) => path(circ(x, y, 3), '#8A5A34')).join(''),
    ),
  // Eight treasures. Counted: seven.
  summer_ice_4: () =>
    ice(
      BOWL(M.navy), '#CDA7EE',
      [[-24, -6, B.coral], [-12, -22, '#7CC36A'], [2, -36, B.buoy], [14, -22, '#FFFFFF'], [26, -6, '#7A2436'],
        [-4, -8, '#FF9A2E'], [11, -5, '#8C63D8']]
        .map(([x, y, c]) => bit(circ(x, y, 8), c, { s: 2, ow: 3 }))
        .join(''),
    ),
  // Reaches the bowls of others.
  summer_spoon: () =>
    turned(
      42,
      line('M0-20V58', INK, 15) + line('M0-20V58', '#D5DEE9', 7) + pl(circ(0, -36, 18, 23), '#D5DEE9', { s: 6 })
        + path(sp([[-11, -34], [0, -50], [11, -34], [0, -24]]), '#FFFFFF') + path(circ(3, -34, 5), B.coral)
          + line('M-7 50H7', B.coral, 7),
    ),
  summer_volley: () =>
    ground(54, 36)
    + pl(circ(0, 0, 50), '#FFFFFF', {
      s: 10,
      in:
        path('M0-4Q-14-36 6-56L-40-50Q-30-20 0-4z', B.coral)
        + path('M0-4Q30-16 54 6L58-40 30-50Q22-20 0-4z', B.buoy)
        + path('M0-4Q16 28 0 56L46 44Q34 8 0-4z', M.teal)
        + path('M0-4Q-30 4-42 36L-60 0Q-36-16 0-4z', '#8FB4E8'),
    })
    + bit(circ(0, -4, 9), '#FFFFFF', { s: 0 }),
  // A boat of paper that carries a name.
  lantern_paper: () =>
    path('M-58 34q10-8 19 0t19 0 20 0 19 0 19 0 19 0v14h-115z', '#7FD3E0')
    + pl(rp([[-22, 20, 1], [-22, -42, 3], [22, -42, 3], [22, 20, 1]]), '#FFE9B0', { s: 5, in: path(circ(0, 6, 20), '#FFC145') })
    + line('M-10-28h20M-10-16h12', '#A8712E', 4)
    + pl(rp([[-56, 6, 1], [-22, 14, 1], [0, 4, 1], [22, 14, 1], [56, 6, 1], [34, 40, 4], [-34, 40, 4]]), '#F59DB8', { s: 6 }),
  lantern_candle: () =>
    ground(52, 32)
    + pl(box(-17, -12, 34, 62, 5), PAPER, { s: 7 })
    + pl(sp([[-17, -12, 1], [17, -12, 1], [17, 8], [10, 16], [5, 4], [-4, 6], [-10, 24], [-17, 10]]), '#FFFFFF',
      { s: 0, ow: 3.6 })
    + line('M0-12V-22', INK, 4.4)
    + pl(sp([[0, -58, 1], [13, -34], [0, -18], [-13, -34]]), '#FF8A2B', { s: 0 })
    + path(sp([[0, -44, 1], [6, -31], [0, -23], [-6, -31]]), '#FFF3B8'),
  // Half red, half white, for the argument.
  tangyuan: () =>
    ground(48, 40)
    + pl(circ(0, -6, 50, 20), '#F7E3C4', { s: 4 })
    + [[-26, -10, PAPER], [0, -18, '#F58AA0'], [24, -10, PAPER], [-12, -2, '#F58AA0'], [12, -2, PAPER]]
      .map(([x, y, c]) => pl(circ(x, y, 13), c, { s: 4, ow: 3.8 }))
      .join('')
    + pl('M-52-4Q0 22 52-4Q48 36 18 46H-18Q-48 36-52-4z', B.coral, { s: 8 })
    + line('M-34 18q10 8 20 10M34 18q-10 8-20 10', B.buoy, 4.6),
  // The second line is still being thought about.
  ny_spring: () =>
    turned(-5, at(-21, 0, pl(rp([[-15, -54, 2], [15, -54, 2], [15, 54, 2], [-15, 54, 2]]), '#E8433F', { s: 4 })
      + path(circ(0, -32, 9), B.buoy) + [-10, 8, 26, 42].map(y => line(`M-9 ${y}q4.5-7 9 0t9 0`, B.buoy, 5)).join('')))
    + turned(4, at(22, 2, pl(rp([[-15, -54, 2], [15, -54, 2], [15, 54, 2], [-15, 54, 2]]), '#E8433F', { s: 4 })
      + [-34, -22, -10].map(y => path(circ(0, y, 3.6), B.buoy)).join(''))),
  // The cord is too short.
  guest_badge: () =>
    line('M-14-56L-4-34M14-56L4-34', INK, 13)
    + line('M-14-56L-4-34M14-56L4-34', M.teal, 6)
    + pl(rp([[-36, -30, 6], [36, -30, 6], [36, 52, 6], [-36, 52, 6]]), '#F1F7FB',
      { s: 7, in: path('M-50-50H50V-12H-50z', M.teal) })
    + path(box(-9, -26, 18, 6, 3), INK)
    + bit(rp([[-22, 16, 1], [22, 16, 1], [14, 32, 4], [-14, 32, 4]]), B.coral, { s: 2 })
    + bit(rp([[-2, 12, 1], [-2, -6, 1], [16, 12, 1]]), B.buoy, { s: 0 })
    + words(-20, 42, 40, 1),
  // Purpose of the visit: to say hello.
  guest_boss_ticket: () =>
    turned(
      -6,
      pl(leaf(80, 104, 18), '#D9F0EA', { in: path('M-60-60H60V-34H-60z', M.teal) })
        + pl(sp([[-14, 30, 1], [-18, 8], [-27, -6], [-19, -12], [-12, -2], [-13, -22], [-5, -24], [-2, -6], [3, -25], [11, -24],
          [10, -5], [18, -18], [25, -14], [18, 10], [14, 30, 1]]), B.buoy, { s: 4, ow: 3.8 })
        + words(-28, 41, 56, 1),
    ),
  guest_tea: () =>
    ground(46, 46)
    + line('M-8-44q-7-8 0-16M8-42q-7-8 0-16', '#FFFFFF', 4.6)
    + line('M32-8q24-6 22 12T30 24', INK, 14)
    + line('M32-8q24-6 22 12T30 24', '#B5523C', 6)
    + pl(rp([[-28, 6, 2], [-54, -22, 3], [-44, -26, 3], [-20, -10, 2]]), '#B5523C', { s: 3 })
    + pl(sp([[-34, 16], [-24, -16], [24, -16], [36, 16], [22, 42], [-22, 42]]), '#C9644A', { s: 9 })
    + pl(sp([[-24, -16, 1], [-14, -28], [14, -28], [24, -16, 1]]), '#B5523C', { s: 3 })
    + bit(circ(0, -32, 6), B.buoy, { s: 0 })
    + path(sp([[-12, 20], [0, 6], [16, 6, 1], [12, 22], [0, 26]]), '#A9D08A'),
  meter_drop: () =>
    ground(52, 40)
    + pl(box(4, -52, 34, 100, 5), PAPER, { s: 5 })
    + times(7, i => line(`M${i % 3 ? 22 : 14} ${-40 + i * 13}H36`, i < 2 ? B.coral : INK, 4.4))
    + pl(sp([[-18, -42, 1], [2, -10], [8, 16], [-4, 38], [-32, 38], [-44, 16], [-38, -10]]), '#3BA7D8', { s: 9 })
    + shine('M-32 10q0 12 9 17', 6),
  // The moon has signed. Its hand is very round.
  moon_slip: () =>
    at(14, 8, turned(8, pl(leaf(70, 88, 14), PAPER) + words(-24, -22, 46, 3, 12)
      + line('M-20 28q6-14 14 0t14 0 14-2', M.navy, 4.6)))
    + pl('M-8-54A34 34 0 1 0 10 6 28 28 0 0 1-8-54z', '#FFE38A', { s: 6 })
    + line('M-31-18q4 4 8 0', INK, 3.6),
  // To be looked at.
  sample_arms: () =>
    ground(50, 52)
    + pl('M-44 28V-14Q-44-52 0-52T44-14V28z', '#D8F1F4', { s: 5 })
    + icon('ray-gun', 0, -6, 58, M.navy)
    + shine('M-32-14q2-18 14-25', 6)
    + pl(box(-54, 26, 108, 20, 5), WOOD, { s: 5 })
    + bit(box(-16, 30, 32, 12, 2), PAPER, { s: 0 }),
  // If you see this, tell Wren.
  test_screw: () =>
    turned(
      24,
      line('M0-10V34', INK, 28)
        + pl(rp([[-11, -16, 1], [11, -16, 1], [11, 30, 2], [0, 54, 2], [-11, 30, 2]]), '#B9C5D6', { s: 4 })
        + line('M-15 0L15-6M-15 14L15 8M-14 28L14 22', INK, 4.6)
        + pl(sp([[-36, -14, 1], [-30, -38], [0, -50], [30, -38], [36, -14, 1]]), '#DCE4EE', { s: 7 })
        + path(circ(-12, -28, 4) + circ(12, -28, 4), INK)
        + line('M-6-20q6 5 12 0', INK, 3.6),
    ),
  // Leave half for the next.
  deed_half: () => deed(M.teal, line('M14-6h5q7 0 7 7t-8 7h-4', INK, 4.4)
    + pl(rp([[-20, -15, 2], [15, -15, 2], [10, 19, 6], [-15, 19, 6]]), '#FFFFFF',
      { s: 0, ow: 4, in: path(box(-30, 2, 60, 30), '#C9783A') })),
  deed_carrot: () =>
    deed(
      '#F08A3C',
      turned(30, bit(sp([[-4, -10, 1], [-12, -26], [0, -20], [12, -26], [4, -10, 1]]), '#6DAF5C', { s: 0 })
        + bit(sp([[-11, -8], [0, -12], [11, -8], [8, 6], [0, 26, 1], [-8, 6]]), '#FF8B3D')),
    ),
  // Nearly there.
  deed_slow: () =>
    deed(
      M.moss,
      bit(sp([[-26, 16, 1], [-24, 6], [14, 8], [18, -12], [26, -12], [26, 8], [18, 16, 1]]), '#F2D9A8', { s: 2 })
        + bit(circ(-6, -2, 15), B.coral)
        + line('M-6-2q5-3 5 3t-9 4-4-13 13 2', INK, 3)
        + line('M19-14l-3-8M24-14l3-7', INK, 3.4),
    ),
  deed_seat: () => deed('#EF86A6', bit(rp([[-16, -24, 4], [-4, -24, 4], [0, 2, 2], [18, 2, 4], [18, 12, 3], [-14, 12, 3]]),
    M.teal) + line('M-10 14V24M14 14V24', INK, 5) + path('M10-4q-14-10-7-17 5-4 8 1 3-5 8-1 6 7-9 17', B.coral)),
  deed_echo: () => deed('#3D7BE0', line('M-20 14q-8-14 0-28M-8 10q-5-10 0-20', INK, 6) + line('M4 6q-3-6 0-12', INK, 6)
    + bit(circ(16, 0, 9), B.buoy)),
  // Nobody had eaten that one before.
  deed_gourmet: () => deed(Q.SR.main, line('M-24 14H24', INK, 7) + bit('M-21 9Q-20-16 0-17Q20-16 21 9z', '#DDE5EE')
    + path(circ(0, -20, 5), INK) + path(star(1, -2, 8), B.buoy)),
  // Both sides apologised.
  deed_reflection: () =>
    deed('#7FA7DD', line('M-26 1H26', M.teal, 4, 'stroke-dasharray="5 6"')
      + bit(sp([[-12, -4, 1], [-11, -18], [0, -24], [11, -18], [12, -4, 1]]), B.coral, { s: 0 })
        + bit(sp([[-12, 6, 1], [-11, 20], [0, 26], [11, 20], [12, 6, 1]]), '#F9B9AE', { s: 0, ow: 2.6 })),
  deed_penholder: () =>
    deed(M.navy, turned(40, bit(box(-6, -28, 12, 36, 3), B.buoy)
      + bit(rp([[-7, 8, 1], [7, 8, 1], [0, 26, 1]]), '#DDE5EE', { s: 0 })) + line('M-22 22q6-6 12 0', INK, 3.6)),
  deed_perfect: () => deed(B.coral, bit(box(-21, -18, 42, 38, 4), '#FFFFFF', { s: 0 }) + path(box(-19, -16, 38, 9, 1), B.coral)
    + line('M-10 5l7 8L12-2', M.moss, 6)),
  // Storey upon storey, all legal now.
  deed_landlord: () =>
    deed('#C98B52', bit(box(-19, 4, 38, 18, 2), M.teal, { s: 2 }) + bit(box(-13, -10, 30, 14, 2), B.buoy, { s: 2 })
      + bit(rp([[-12, -10, 1], [0, -24, 1], [14, -10, 1]]), B.coral, { s: 0 }) + path(box(-3, 10, 8, 12, 1), INK)),
  deed_collector: () => deed('#59A8A0', line('M8 8L22 22', INK, 9) + bit(circ(-4, -4, 17), '#D8F1F4', { s: 0 })
    + bit(box(-11, -9, 9, 12, 2), B.coral, { s: 0, ow: 2.8 }) + line('M2 3h4', INK, 3.4)),
  deed_friend: () =>
    deed('#F2B63C', [[-13, M.teal], [13, B.coral]].map(([x, c]) => bit(`M${x - 12} 20Q${x - 11} 0 ${x} 0T${x + 12} 20z`, c,
      { s: 2 }) + bit(circ(x, -10, 9), '#FBD8BF', { s: 2 })).join('')),
};
