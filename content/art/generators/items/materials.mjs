// What machines and cabins are built, repaired and tuned with.
import { INK, mix, rp, sp, circ, box, path, line, at, times } from '../ink.mjs';
import { icon } from '../ui.mjs';
import { B, M, Q, PAPER, WOOD, pl, bit, ground, bar, shine, leaf, words, star, wheel, turned, piece } from './kit.mjs';

const COPPER = '#E08A5C', BLUEPRINT = '#2F62A8';

/** A certificate of use: the very piece lies on it, with the stamp of an inspector who said "hm". */
const permit = (colour, id, x, y, size) => () =>
  ground(52, 40)
  + turned(
    4,
    pl(leaf(90, 104, 20), mix(colour, PAPER, 0.35), { in: path('M-60-60H60V-36H-60z', colour) })
      + words(-34, 38, 30, 2, 8, mix(colour, INK, 0.45), 4)
      + line(`${circ(25, 35, 14)}M16 35l6 6 11-12`, INK, 9)
      + line(`${circ(25, 35, 14)}M16 35l6 6 11-12`, '#FFFFFF', 4),
  )
  + at(x, y, piece(id), size);

/** A house rule book, bound with rings. */
const rules = (colour, glyph) =>
  ground(52, 40)
  + turned(
    -6,
    pl(rp([[-34, -46, 6], [30, -46, 2], [44, -32, 2], [44, 50, 6], [-34, 50, 6]]), colour)
      + path(box(-18, -24, 52, 50, 6), PAPER)
      + icon(glyph, 8, 1, 40, INK)
      + line('M-14 38H26', PAPER, 5)
      + times(5, i => line(`M-42 ${-34 + i * 18}h16`, INK, 9) + line(`M-42 ${-34 + i * 18}h16`, M.steel, 3.4)),
  );

const plan = (inner, c = BLUEPRINT) =>
  pl(rp([[-44, -42, 2], [44, -42, 2], [44, 42, 2], [-44, 42, 2]]), c, {
    in: line('M-44-20H44M-44 2H44M-44 24H44M-22-44V44M0-44V44M22-44V44', '#FFFFFF', 1.8, 'opacity=".3"') + inner,
  });

export const MATERIALS = {
  // There is always one left over.
  parts: () =>
    ground(48, 48)
    + pl(wheel(-8, -4, 48, 8, 13), '#B4C0D0', { s: 9 })
    + pl(circ(-8, -4, 15), M.gun, { s: 4 })
    + turned(0, at(38, 30, line('M0-4V20', INK, 15) + line('M0-4V20', M.brass, 7) + line('M-4 6l8-3M-4 14l8-3', INK, 2.6)
      + bit(box(-13, -18, 26, 13, 5), M.brass), 1, -24)),
  parts_fine: () =>
    pl(wheel(-18, 14, 38, 10, 9), B.buoy, { s: 7 })
    + bit(circ(-18, 14, 12), B.coral)
    + pl(wheel(28, -24, 28, 8, 8, 0.2), '#F7DFA0', { s: 5 })
    + path(circ(28, -24, 7), INK)
    + path(star(40, 36, 15, 0.3), '#FFFFFF')
    + path(star(-36, -42, 11, 0.3), '#FFFFFF'),
  // A mecha on the back; the mark is on the front.
  course_1: () =>
    ground(52, 38)
    + turned(-7, pl(leaf(78, 98, 16), PAPER) + words(-28, -32, 36, 1) + words(-28, -16, 52, 4, 14)
      + line('M-8 8l14 18L36-26', B.coral, 8))
    + at(38, 22, pl(rp([[-7, -34, 2], [7, -34, 2], [7, 18, 1], [0, 34, 1], [-7, 18, 1]]), B.buoy, { s: 4 })
      + path('M-4 26h8l-4 8z', INK), 1, 24),
  // All that matters is marked, that is, all.
  course_2: () =>
    ground(52, 40)
    + turned(6, pl(leaf(78, 96, 4), '#DCD3BE'))
    + turned(-3, pl(leaf(78, 98, 16), PAPER) + times(5, i => line(`M-26 ${-26 + i * 15}h${i === 4 ? 30 : 52}`, '#FFE24D', 11)
      + line(`M-26 ${-26 + i * 15}h${i === 4 ? 30 : 52}`, '#6A7592', 3.6)) + line('M-32-40l14-6', INK, 5)),
  // Ugly writing, beautiful words, oil on the cover.
  course_3: () =>
    ground(50, 44)
    + pl(rp([[-36, -40, 4], [46, -40, 4], [46, 48, 4], [-36, 48, 4]]), PAPER)
    + pl(rp([[-46, -46, 7], [36, -46, 7], [36, 44, 7], [-46, 44, 7]]), '#9A6240',
      { s: 9, in: path(sp([[-36, 40], [-30, 18], [-10, 22], [-6, 44], [-24, 56]]), '#5C3A2C', 'opacity=".7"') })
    + line('M-34-44V42', INK, 3.4)
    + path(box(-20, -28, 42, 26, 3), PAPER)
    + line('M-14-18q4-6 8 0t8 0 8 2 6-2M-12-9q4-4 8 0t8 0', INK, 3.2)
    + bar('M14-52V50', B.coral, 5),
  star_paper: () =>
    ground(48, 48)
    + pl(rp([[-54, -40, 3], [40, -40, 1], [54, -26, 1], [54, 40, 3], [-54, 40, 3]]), PAPER)
    + line(box(-45, -31, 90, 62, 2), M.brass, 3.4)
    + pl(box(-38, -24, 34, 42, 2), B.glass, { s: 0 })
    + path(circ(-21, -8, 9) + 'M-37 16q2-15 16-15t16 15z', B.deep)
    + pl(star(24, -2, 24), B.buoy, { s: 5 }),
  // Goes thump.
  star_seal: () =>
    ground(50, 44)
    + pl(rp([[-16, -56, 14], [16, -56, 14], [12, -20, 4], [-12, -20, 4]]), WOOD)
    + pl(rp([[-22, -24, 5], [22, -24, 5], [40, 10, 4], [-40, 10, 4]]), M.steel)
    + pl(box(-44, 8, 88, 18, 4), M.gun)
    + path(star(0, 40, 13), B.coral)
    + line('M-56 30l-4 12M56 30l4 12M-34 36l-6 12M34 36l6 12', B.coral, 5),
  // Was in a wireless once.
  talent_core: () =>
    ground(52, 30)
    + line('M-14 34V52M0 34V54M14 34V52', INK, 8)
    + line('M-14 34V50M0 34V52M14 34V50', M.brass, 3)
    + pl(rp([[-26, 22, 2], [-26, -36, 18], [-8, -50, 8], [0, -60, 4], [8, -50, 8], [26, -36, 18], [26, 22, 2]]), '#D9F1F0',
      { s: 5 })
    + line('M-12 18V-14H12V18M-12-2H12', M.gun, 4)
    + line('M-6 14l4-12 4 12 4-12', '#FF8A2B', 5)
    + pl(box(-30, 18, 60, 20, 5), M.navy)
    + shine('M-17-8v-22', 5),
  own_plan: () =>
    ground(46, 52)
    + turned(-8, plan(icon('battle-mech', -6, -6, 62, '#FFFFFF'))
      + path('M30-10q-14-12-7-20 6-5 10 2 4-7 10-2 6 8-13 20', '#FF9CC6'))
    + turned(-8, pl(box(-52, 34, 104, 16, 8), '#5B8FD0', { s: 4 })),
  // Without this sheet the feet go on backwards.
  own_plan_core: () =>
    ground(48, 46)
    + turned(
      6,
      plan(line('M-16-26V6q-6 14 4 16h34q2-12-16-16V-26z', '#FFFFFF', 4.6) + line('M-30 32H36l-8-7M36 32l-8 7', B.buoy, 4.4),
        '#3B4FA0')
        + line(circ(0, -2, 35), B.coral, 6)
        + bit(rp([[-14, -50, 1], [16, -52, 1], [14, -36, 1], [-12, -34, 1]]), '#FFE9A8', { s: 0 }),
    ),
  // A third of it is true.
  intel_1: () =>
    pl('M-40-48H14q16 0 16 16V-8Q30 8 14 8H-16L-36 26V8q-18 0-18-16V-32q0-16 14-16z', B.foam)
    + path(circ(-32, -20, 6.4), B.coral)
    + path(circ(-12, -20, 6.4) + circ(8, -20, 6.4), '#B9B4A6')
    + pl('M2 10H42q12 0 12 12v10q0 10-10 11l4 13-18-12H2q-12 0-12-12V22q0-12 12-12z', B.glass)
    + line('M4 27q6-8 12 0t12 0 12 0', INK, 4),
  // Long, short, fried egg.
  intel_2: () =>
    ground(54, 38)
    + turned(5, pl(box(-38, -44, 76, 96, 4), PAPER)
      + line('M-24-20h14M0-20h1M12-20h14M-24-4h1M-12-4h1M2-4h22M-24 12h20M8 12h1M20 12h1', M.navy, 6)
        + pl(box(-42, -54, 84, 18, 4), B.coral, { s: 4 }))
    + bit(sp([[2, 34], [14, 20], [32, 22], [46, 34], [38, 50], [18, 50]]), '#FFFFFF')
    + path(circ(25, 35, 8), B.buoy),
  intel_3: () =>
    pl(circ(0, 0, 52), M.brass, { s: 8 })
    + pl(circ(0, 0, 39), '#163F5C', { s: 0, h: 0 })
    + line(`${circ(0, 0, 26)}M-37 0H37M0-37V37`, B.glass, 2.6, 'opacity=".6"')
    + path('M0 0L-8-37A38 38 0 0 1 28-26z', B.glass, 'opacity=".65"')
    + line('M-34 14q9-8 17 0t17 0 17 0 16-2', '#FFFFFF', 5)
    + bit(circ(16, -10, 8), B.coral),
  // Sings when it is trodden on.
  fix_plank: () =>
    ground(44, 54)
    + [[-4, 26, '#A8713F'], [3, 6, '#C58C52'], [-2, -14, '#D9A468']]
      .map(([x, y, c]) => pl(rp([[-50 + x, y - 8, 2], [44 + x, y - 12, 2], [52 + x, y + 8, 2], [-46 + x, y + 14, 2]]), c,
        { s: 5 }) + line(`M${-34 + x} ${y + 2}q16-6 30 0t28-3`, mix(c, INK, 0.45), 3))
      .join('')
    + line('M22-32V-52l16-4v18', INK, 4.6)
    + path(circ(17, -31, 7) + circ(33, -37, 7), INK),
  // A thousand, says the box. One is missing.
  fix_rivet: () => {
    const rivet = (x, y) => bit(`M${x - 10} ${y}a10 11 0 0 1 20 0z`, '#D5DCE6', { s: 3 });
    return (
      ground(46, 50)
      + pl(rp([[-50, -30, 2], [50, -30, 2], [42, -6, 2], [-42, -6, 2]]), mix(B.coral, INK, 0.5), { s: 0 })
      + [[-26, -24], [-4, -28], [-14, -14], [30, -16], [8, -12], [-34, -10]].map(([x, y]) => rivet(x, y)).join('')
      + pl(rp([[-50, -8, 3], [50, -8, 3], [46, 44, 4], [-46, 44, 4]]), B.coral)
      + path(box(-28, 4, 56, 28, 3), PAPER)
      + path('M-14 22a14 14 0 0 1 28 0z', M.gun)
      + line('M-18 23H18', INK, 4)
      + line(`M20-38a10 11 0 0 1 20 0z`, '#FFFFFF', 3, 'stroke-dasharray="3 6"')
    );
  },
  fix_canvas: () =>
    ground(46, 52)
    + pl(rp([[-38, -36, 4], [34, -46, 4], [56, -8, 4], [52, 40, 2], [-6, 46, 2], [-30, 32, 4]]), '#EDE0C0', { s: 8 })
    + path(rp([[2, -40], [20, -43], [34, 42], [14, 44]], 1), B.coral)
    + line('M2-40L14 44M20-43L34 42', INK, 3.4)
    + pl(circ(-32, -2, 26, 36), '#F8EFD8', { s: 5 })
    + line('M-32-2q6-6 8 2t-9 13-15-10 7-26 21 8-4 32', mix('#EDE0C0', INK, 0.55), 4.4)
    + bit(rp([[34, -22, 2], [47, -24, 2], [51, -8, 2], [38, -6, 2]]), M.teal, { s: 0 }),
  fix_pipe: () =>
    line('M-40 42V-6q0-24 24-24H42', INK, 40)
    + line('M-40 42V-6q0-24 24-24H42', COPPER, 31)
    + line('M-49 38V-8q2-30 32-31H38', '#FFD9B8', 4.6)
    + line('M-29 42V0q0-16 14-17H42', mix(COPPER, INK, 0.35), 6)
    + pl(box(-62, 22, 44, 16, 5), M.brass, { s: 4 })
    + pl(box(20, -52, 16, 44, 5), M.brass, { s: 4 })
    + line('M20 22q10-8 18 0t18 0M26 40q8-6 14 0t14 0', '#FFFFFF', 5),
  // There is always a sea behind it.
  fix_glass: () =>
    pl(circ(0, 0, 54), M.brass, { s: 8 })
    + pl(circ(0, 0, 37), '#BDE9F4', {
      s: 0, h: 0,
      in: path('M-40 4q10-7 20 0t20 0 20 0 20 0V44H-40z', M.teal) + path(circ(12, -12, 9), B.buoy)
        + path('M-40 16q10-7 20 0t20 0 20 0 20 0V44H-40z', B.deep, 'opacity=".5"'),
    })
    + times(6, i => path(circ(45.5 * Math.cos(i * 1.047 + 0.5), 45.5 * Math.sin(i * 1.047 + 0.5), 4.4), INK))
    + shine('M-25-8q4-14 16-19', 6),
  fix_bulb: () =>
    ground(52, 34)
    + path(rp([[-34, 10], [34, 10], [50, 52], [-50, 52]], 2), '#FFF0A8')
    + bar('M0-34V-56', M.gun, 6)
    + pl(circ(0, 12, 17), '#FFE58A', { s: 4 })
    + pl(sp([[-48, 12, 1], [-40, -14], [-18, -36, 1], [18, -36, 1], [40, -14], [48, 12, 1], [0, 20]]), '#E8433F', { s: 9 })
    + pl(box(-20, -46, 40, 13, 4), M.steel, { s: 3 })
    + shine('M-30-4q4-12 13-19', 6),
  // The other half stands in somebody's living room.
  fix_engine: () =>
    ground(48, 46)
    + pl(rp([[-52, -10, 4], [-38, -10, 2], [-38, -24, 4], [10, -24, 0], [18, -8, 0], [8, 6, 0], [18, 22, 0], [8, 44, 0],
      [-44, 44, 5], [-52, 34, 4]]), M.teal, { s: 8 })
    + times(2, i => pl(rp([[-36 + i * 22, -50, 3], [-20 + i * 22, -50, 3], [-20 + i * 22, -20, 1], [-36 + i * 22, -20, 1]]),
      M.steel, { s: 4 }) + line(`M${-36 + i * 22}-38h16M${-36 + i * 22}-29h16`, INK, 2.6))
    + bit(circ(-24, 14, 16), B.coral)
    + path(circ(-24, 14, 5), INK)
    + line('M30-24l8 16-10 14 10 16-10 22', '#FFFFFF', 4.4, 'stroke-dasharray="7 8"')
    + line('M42-22H54V40H42', '#FFFFFF', 4.4, 'stroke-dasharray="7 8"'),
  rules_deft: () => rules(M.teal, 'spanner'),
  rules_sweet: () => rules('#EF86A6', 'talk'),
  rules_homely: () => rules(M.moss, 'house'),
  rules_curious: () => rules(Q.SR.main, 'magnifying-glass'),
  rules_bold: () => rules(B.coral, 'compass'),
  // Loud when it rains. It has been quiet for three years.
  sheet_metal: () =>
    ground(46, 52)
    + pl('M-52-30q9-12 17 0t17 0 17 0 17 0 17 0 16 0L54 36q-9 12-17 0t-17 0-17 0-17 0-17 0-16 0z', '#8FC0C8', {
      s: 6, in: times(6, i => line(`M${-43.5 + i * 17.3}-40V48`, '#4E8490', 4.6)),
    })
    + bit(circ(-42, -20, 5), B.buoy, { s: 0 })
    + bit(circ(44, -18, 5), B.buoy, { s: 0 })
    + [[-22, -48], [4, -56], [28, -46]].map(([x, y]) => bit(sp([[x, y - 9, 1], [x + 6, y + 3], [x, y + 9], [x - 6, y + 3]]),
      B.glass, { s: 0 })).join(''),
  skylight: () =>
    path(rp([[-20, -60], [28, -60], [54, 20], [-10, 20]], 2), '#FFF3B8')
    + ground(48, 50)
    + pl('M-44 22Q-40-34 0-36Q40-34 44 22z', '#CDEFF3', { s: 9 })
    + line('M-16 20Q-14-22 0-34Q14-22 16 20M-40-2Q0 8 40-2', '#FFFFFF', 4.4)
    + pl(box(-54, 18, 108, 22, 5), M.coral)
    + line('M-40 29h6M-14 29h6M10 29h6M34 29h6', B.foam, 5),
  permit_arms: permit(B.coral, 'weapon_harpoon', -33, 0, 0.5),
  permit_body: permit(B.glass, 'body_bosun', -4, 22, 0.44),
  permit_legs: permit('#9CCB7A', 'legs_sparks', 0, 22, 0.5),
  permit_bag: permit(B.buoy, 'bag_crane', 2, 18, 0.46),
  permit_plate: permit(Q.SR.main, 'armor_plate', -6, -14, 1),
  sandpaper: () =>
    ground(48, 48)
    + pl(sp([[-48, -36, 1], [30, -42, 1], [48, -20], [44, 40, 1], [-44, 38, 1]]), '#C98B52', {
      in: times(26, i => path(circ(-40 + ((i * 37) % 84), -30 + ((i * 23) % 66), 2.6), i % 2 ? '#8A5A34' : '#F0C796')),
    })
    + pl(sp([[2, 40, 1], [20, 8], [46, 4, 1], [44, 40, 1]]), '#9FD6E2', { s: 4 })
    + line('M22 27q5-5 10 0t9 0', '#FFFFFF', 4),
  tuning_fork: () =>
    turned(
      20,
      line('M-17-50V-8q0 16 17 16t17-16V-50M0 8V50', INK, 19)
        + line('M-17-50V-8q0 16 17 16t17-16V-50M0 8V50', '#C5D0DE', 10)
        + line('M-20-50V-8q0 10 6 15', '#FFFFFF', 3)
        + bit(circ(0, 50, 9), B.coral),
    ) + line('M-28-50q-12 8-12 22M-42-54q-16 12-16 34M48-30q8 10 4 24', '#FFFFFF', 5),
  lock_nut: () =>
    ground(46, 44)
    + pl(rp([[-50, 2, 3], [-26, -38, 3], [26, -38, 3], [50, 2, 3], [26, 42, 3], [-26, 42, 3]]), B.buoy, { s: 10 })
    + pl(circ(0, 2, 25), '#4A86D8', { s: 0 })
    + pl(circ(0, 2, 16), INK, { s: 0, h: 0 })
    + line('M-10-8q10 8 20 0M-12 4q12 8 24 0', M.steel, 3.4),
  rules_change: () =>
    ground(52, 44)
    + turned(-12, at(-14, -4, pl(box(-26, -36, 52, 72, 5), M.teal) + path(box(-14, -22, 28, 20, 3), PAPER)))
    + turned(12, at(14, 6, pl(box(-26, -36, 52, 72, 5), '#EF86A6') + path(box(-14, -22, 28, 20, 3), PAPER)))
    + line('M-22-46q22-14 42 0M26-50l-4 14-14-4M24 50q-22 12-42-2M-24 52l4-14 14 5', INK, 11)
    + line('M-22-46q22-14 42 0M26-50l-4 14-14-4M24 50q-22 12-42-2M-24 52l4-14 14 5', B.buoy, 4.6),
  // Sweet thoughts, in sugared sticks.
  wintermelon: () => {
    const stick = (x, y, r) =>
      at(x, y, pl(box(-36, -11, 72, 22, 8), '#D9EFC4', { s: 4 }) + line('M-24-3h8M-6 3h10M14-3h8', '#FFFFFF', 5), 1, r);
    return (
      ground(46, 54)
      + pl(sp([[-56, 22], [0, 30], [56, 22], [38, 46], [0, 48], [-38, 46]]), '#EF86A6')
      + stick(-14, 16, 4)
      + stick(18, 12, -8)
      + stick(0, -10, 6)
      + stick(8, -32, -14)
    );
  },
  // Ten minutes a bowl, soup and all.
  night_snack: () =>
    ground(50, 40)
    + line('M-14-28q-8-10 0-18t0-14M10-28q-8-10 0-18t0-14', '#FFFFFF', 5)
    + bar('M10-4L50-44M20-2L58-34', WOOD, 3.4)
    + pl(circ(-2, -2, 48, 17), '#F2C36B', { s: 4 })
    + line('M-34-4q8-8 16 0t16 0 16 0M-26 4q8-6 14 0t14 0', '#FFF3CF', 5)
    + bit(circ(20, -4, 10, 8), '#FFFFFF', { s: 0 })
    + path(circ(20, -4, 4, 3), B.buoy)
    + pl('M-52 0Q-2 22 48 0Q46 40 18 46H-22Q-50 40-52 0z', '#3D4F8F', { s: 8 })
    + path('M-6 20a10 10 0 1 0 10 12a8 8 0 0 1-10-12z', B.buoy),
};
