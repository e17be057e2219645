// What comes and goes with the year's visits: the guest harbour, the summer line, the longest night, the soup and the school trip.
import { INK, mix, rp, sp, circ, box, path, line, at, times } from '../ink.mjs';
import { icon } from '../ui.mjs';
import {
  B, M, Q, PAPER, WOOD, pl, bit, ground, bar, shine, leaf, loadLine, words, ticket, perforation, seal, star, wheel, turned,
} from './kit.mjs';

/** A bucket, filled up to a height, around (0, 0). */
const bucket = (level, c) =>
  line('M-32-22Q0-66 32-22', INK, 11)
  + line('M-32-22Q0-66 32-22', M.steel, 4)
  + pl(rp([[-36, -22, 3], [36, -22, 3], [27, 40, 6], [-27, 40, 6]]), c, {
    s: 8, in: path(`M-50 ${30 - level}q12-8 25 0t25 0 25 0 25 0V60H-50z`, '#7FD3E0') + path('M-50-14H50V-6H-50z', PAPER),
  });

const splash = list => list.map(([x, y, s]) => at(x, y, bit(sp([[0, -10, 1], [7, 2], [0, 9], [-7, 2]]), '#7FD3E0', { s: 0 }), s)).join('');

const pips = {
  2: [[-11, -11], [11, 11]], 3: [[-13, -13], [0, 0], [13, 13]], 5: [[-13, -13], [13, -13], [0, 0], [-13, 13], [13, 13]],
};
/** A die of dough, seen from a corner. */
const die = (c, dot) => {
  const face = (n, frame) => `<g transform="matrix(${frame})">${pips[n].map(([x, y]) => path(circ(x, y, 5.4), dot)).join('')}</g>`;
  return pl(rp([[0, -50, 8], [44, -26, 8], [44, 22, 8], [0, 48, 8], [-44, 22, 8], [-44, -26, 8]]), c, {
    s: 0, in: path('M0-2L50-30V30L0 54z', mix(c, INK, 0.16)) + path('M0-2L-50-30L0-58L50-30z', mix(c, '#FFFFFF', 0.5)),
  })
    + line('M0-2V44M0-2L-40-24M0-2L40-24', INK, 3.4)
    + face(2, '.8 .44 -.8 .44 0 -26')
    + face(3, '.8 .44 0 .92 -22 12')
    + face(5, '.8 -.44 0 .92 22 12');
};

export const VISITS = {
  // Stamped, and addressed to our side.
  guest_envelope: () =>
    turned(
      -6,
      pl(box(-54, -36, 108, 74, 5), '#D9F0EA', { in: path('M-60 30H60V44H-60z', M.teal) })
        + bit(box(20, -28, 26, 30, 2), B.coral, { s: 0 })
        + path('M26-16q7-9 14 0v10h-14z', PAPER)
        + line('M4-20q9 6 18 0t18 0M4-10q9 6 18 0t18 0', INK, 3, 'opacity=".55"')
        + words(-42, 0, 46, 3, 11),
    ),
  // Found: one slipper. Yours, as soon as this is filled in.
  guest_finder: () =>
    turned(
      5,
      pl(leaf(84, 104, 18), PAPER)
        + path('M-40-50H22L40-32V-28H-40z', M.teal)
        + at(0, 0, turned(-24, pl(sp([[-15, -22], [0, -30], [15, -22], [13, 4], [15, 22], [0, 30], [-15, 22], [-13, 4]]), B.buoy,
          { s: 4 }) + line('M0-16L-13 2M0-16L13 2', INK, 8) + line('M0-16L-13 2M0-16L13 2', B.coral, 3.4)))
        + words(-28, 42, 40, 1),
    ),
  // Three of them, and the whole corridor knows.
  guest_patch: () =>
    line('M-26-46q-8-6 0-14M0-48q-8-6 0-14M26-46q-8-6 0-14', '#B7E07A', 5)
    + turned(
      -8,
      pl(rp([[-46, -30, 12], [46, -30, 12], [46, 42, 12], [-46, 42, 12]]), '#F7D9B8', {
        s: 5, in: times(12, i => path(circ(-38 + (i % 4) * 25, -18 + Math.floor(i / 4) * 24, 2.6), '#C99B74')),
      })
        + bit(box(-22, -14, 44, 40, 5), '#FFFFFF', { s: 2 })
        + path('M-5-6H5V1H12V11H5V18H-5V11H-12V1H-5z', M.moss)
        + bit(rp([[46, 18, 2], [46, 42, 2], [22, 42, 2]]), PAPER, { s: 0 }),
    ),
  guest_water_1: () => ground(48, 36) + at(0, 4, bucket(22, '#8FB4C8')) + splash([[-50, -14, 1], [46, -28, 0.9], [54, 4, 0.7]]),
  guest_water_2: () => ground(50, 38) + at(0, 6, bucket(44, M.teal), 1.08) + splash([[0, -50, 0.9]]),
  // Both sides weigh the same, so it is easier.
  guest_water_3: () =>
    ground(54, 50)
    + bar('M-52-36Q0-54 52-36', WOOD, 7)
    + line('M-32-42V-6M32-42V-6', INK, 3.6)
    + [-32, 32].map(x => at(x, 22, bucket(44, B.coral), 0.66)).join('')
    + bit(rp([[-13, -54, 3], [13, -54, 3], [15, -38, 3], [-15, -38, 3]]), B.glass, { s: 2 }),
  guest_fix_1: () =>
    ground(50, 40)
    + pl(rp([[-2, 34, 2], [54, 34, 2], [48, 41, 1], [54, 48, 2], [-2, 48, 2]]), '#E8C97A', { s: 3 })
    + pl(circ(-8, 4, 44), '#E8C97A', { s: 9 })
    + line(circ(-8, 4, 35), '#B8924A', 3)
    + pl(circ(-8, 4, 24), PAPER, { s: 0, h: 0 })
    + path(circ(-8, 4, 15), INK),
  // The forty-ninth.
  guest_fix_2: () =>
    ground(52, 40)
    + pl(wheel(0, 0, 50, 14, 5), M.rubber, { s: 9 })
    + line(circ(0, 0, 34), '#6C7799', 4, 'stroke-dasharray="9 7"')
    + pl(sp([[-24, -6], [-8, -18], [12, -16], [25, 2], [12, 18], [-12, 18]]), B.coral, { s: 4 })
    + path('M-5-9H5V-3H11V7H5V13H-5V7H-11V-3H-5z', PAPER),
  // In three years it will be soft.
  guest_fix_3: () =>
    turned(
      -24,
      bar('M-54 4Q0-12 54 4', '#E0B77C', 12)
        + line('M-36-2q10-5 20-6M8-9q14 1 24 5', '#A8773F', 3)
        + [-44, 44].map(x => line(`M${x} 8v22q0 10 9 10t9-9`, INK, 11) + line(`M${x} 8v22q0 10 9 10t9-9`, M.steel, 4)).join('')
        + bit(rp([[-10, -20, 2], [12, -20, 2], [12, 4, 2], [-10, 4, 2]]), PAPER, { s: 0 })
        + path(circ(1, -8, 4.4), B.coral),
    ),
  // Somebody always sits on it.
  guest_fix_4: () =>
    ground(52, 46)
    + pl(wheel(0, 4, 50, 20, 4), M.rubber, { s: 10 })
    + pl(circ(0, 4, 30), M.steel, { s: 5 })
    + times(5, i => path(circ(19 * Math.sin(i * 1.2566), 4 - 19 * Math.cos(i * 1.2566), 4), INK))
    + pl(circ(0, 4, 9), B.buoy, { s: 2 })
    + pl(sp([[-28, -42], [0, -54], [28, -42], [24, -30], [0, -34], [-24, -30]]), '#EF86A6', { s: 4 }),
  summer_cap: () =>
    ground(50, 42)
    + pl(wheel(0, 0, 52, 18, 7), '#E8433F', { s: 8 })
    + pl(circ(0, 0, 36), PAPER, { s: 0, ow: 3.6 })
    + line('M-22 4q7-9 15 0t15 0 15 0', M.teal, 6)
    + [[-10, -15, 5], [6, -20, 4], [14, -8, 3]].map(([x, y, r]) => line(circ(x, y, r), M.teal, 3)).join(''),
  // The three in front are asleep.
  summer_queue: () =>
    ground(50, 50)
    + pl(rp([[-40, -34, 16], [40, -34, 16], [40, 48, 8], [-40, 48, 8]]), B.buoy, { s: 8 })
    + path(circ(0, -20, 7), INK)
    + line('M0-20Q-8-48 10-56', INK, 4.4)
    + path(box(-30, -4, 60, 42, 4), PAPER)
    + [-17, 0, 17].map(x => path(circ(x, 20, 8), x ? '#C4B89C' : B.coral) + line(`M${x - 4} 20q4 3 8 0`, INK, 2.6)).join('')
    + line('M20 4h8l-8 8h8', M.teal, 3.6),
  summer_barley: () =>
    ground(44, 36)
    + bar('M14-30L26-56', B.coral, 6)
    + pl(rp([[-32, -36, 3], [32, -36, 3], [25, 48, 7], [-25, 48, 7]]), '#E6F7FA', {
      s: 5, in: path('M-50-16H50V60H-50z', '#C9783A') + path('M-50-16H50V-8H-50z', '#E8A765'),
    })
    + [[-10, -4, 12], [9, 6, -18]].map(([x, y, r]) => at(x, y, bit(box(-10, -10, 20, 20, 4), '#FFE3B8', { s: 0, ow: 3 }), 1, r)).join('')
    + splash([[-44, 8, 0.8], [42, -2, 0.7], [40, 26, 0.9]]),
  // Ten of them make a wall.
  summer_photo: () =>
    turned(7, pl(box(-40, -46, 80, 92, 3), '#DCE6EF', { s: 0 }))
    + turned(
      -5,
      pl(box(-42, -50, 84, 98, 3), '#FFFFFF', { s: 4 })
        + path(box(-33, -41, 66, 62, 1), '#86D6E0')
        + path('M-33 4Q0-4 33 4V21H-33z', '#F3DCA6')
        + line('M6 12V-18', INK, 4)
        + bit('M-18-12Q-14-32 6-32T30-12Q22-18 14-12 6-18-2-12-10-18-18-12z', B.coral, { s: 0 })
        + words(-24, 34, 34, 1),
    ),
  // The right side stays empty: it is larger.
  summer_wall: () =>
    ground(54, 46)
    + pl(box(-56, -44, 112, 86, 4), WOOD, { s: 6 })
    + path(box(-48, -36, 96, 70, 2), '#FFF1CC')
    + times(10, i => {
      const [x, y] = [-46 + (i % 4) * 17, -34 + Math.floor(i / 4) * 23];
      return bit(box(x, y, 14, 19, 1), ['#86D6E0', '#F3DCA6', '#EF86A6', B.buoy][(i * 3) % 4], { s: 0, ow: 2.6 });
    })
    + line('M24 22q6-7 11 0t11 0', M.teal, 4),
  // Only one, she said.
  tower_seeds: () =>
    ground(52, 38)
    + [[-24, -12, -30], [-8, -24, 14], [10, -16, -12], [26, -10, 34], [0, -8, 62], [-14, -40, 70], [22, -34, -50]]
      .map(([x, y, r]) => at(x, y, pl(sp([[0, -17, 1], [9, 2], [0, 13], [-9, 2]]), '#4A4F66', { s: 0, ow: 3.6 })
        + line('M-3-7L-4 6M3-7L4 6', '#FFFFFF', 2.6), 1, r))
      .join('')
    + pl('M-54-4H54Q48 40 18 42H-18Q-48 40-54-4z', '#E8433F', { s: 8 })
    + path(star(0, 18, 11), B.buoy),
  // Whatever falls, falls once more.
  tower_refill: () =>
    turned(
      -6,
      pl(ticket(112, 76, 26), B.coral)
        + path(box(-48, -29, 62, 58, 3), PAPER)
        + bit('M-42-4H8Q6 20-8 22H-26Q-40 20-42-4z', M.teal, { s: 3 })
        + path(sp([[-36, -5, 1], [-26, -19], [-12, -15], [2, -5, 1]]), '#FFFFFF')
        + line('M-36-5Q-26-19-12-17T2-5', INK, 3)
        + perforation(26, 76)
        + line('M33 0H49M41-8V8', PAPER, 6),
    ),
  // It takes three times to be accepted.
  tower_envelope: () =>
    turned(
      8,
      pl(rp([[-36, -52, 5], [36, -52, 5], [36, 54, 5], [-36, 54, 5]]), '#E8433F', { s: 8 })
        + pl(rp([[-36, -52, 5], [36, -52, 5], [36, -30, 2], [0, -8, 3], [-36, -30, 2]]), '#F2635C', { s: 0, ow: 3.6 })
        + seal(0, -12, 12, B.buoy)
        + line('M-20 24q7-9 13 0t14 0 13 0M-20 38q7-9 13 0t14 0 13 0', B.buoy, 4.4),
    ),
  // Six tastes sweeter.
  solstice_die: () => ground(46, 44) + die(PAPER, '#E8606F') + line('M-44-46q-6-6 0-12M46-40q-6-6 0-12', '#FFFFFF', 4.6),
  // "Please" makes it more exact.
  solstice_die_choice: () =>
    ground(46, 44)
    + die('#F7A9BC', INK)
    + bit(rp([[20, -58, 4], [56, -58, 4], [56, -32, 4], [40, -32, 1], [32, -22, 1], [32, -32, 1], [20, -32, 4]]), '#FFFFFF', { s: 0 })
    + path('M38-38q-12-8-7-13 4-4 7 1 3-5 7-1 5 5-7 13', B.coral),
  // Today's lesson: waves.
  school_tool: () =>
    bar('M-54-42H54', WOOD, 6)
    + pl(rp([[-38, -46, 4], [38, -46, 4], [38, 38, 3], [-38, 38, 3]]), '#86CFE8', {
      s: 7, in: [-16, 0, 16].map(y => line(`M-40 ${y}q10-11 20 0t20 0 20 0 20 0`, '#FFFFFF', 6)).join('') + path('M-50-34H50V-27H-50z', B.coral),
    })
    + times(7, i => line(`M${-33 + i * 11} 40v10`, INK, 4)),
  // On the back of the hand.
  school_stamp: () =>
    times(5, i => at(0, 2, pl(sp([[0, -12], [17, -32], [0, -52], [-17, -32]]), '#EF6A7E', { s: 3 }), 1, i * 72))
    + pl(circ(0, 2, 21), '#FFF3D0', { s: 3 })
    + line('M-7-2v3M7-2v3M-9 9q9 9 18 0', INK, 4),
  // Whoever is for it, raise your hand. Whoever is against it did too.
  crate_resolution: () =>
    ground(54, 48)
    + [[-28, -34, B.coral], [-9, -42, B.buoy], [10, -36, M.teal], [29, -42, '#8C63D8']]
      .map(([x, y, c]) => line(`M${x} 0V${y + 8}`, INK, 15) + line(`M${x} 0V${y + 10}`, c, 8) + bit(circ(x, y, 8.5), '#FBD8BF', { s: 0 }))
      .join('')
    + pl(box(-52, -10, 104, 58, 4), Q.UR.main, { s: 8 })
    + path(box(-50, 6, 100, 7), Q.UR.deep)
    + bit(box(-17, 0, 34, 32, 3), B.buoy, { s: 3 })
    + icon('check-mark', 0, 16, 24, INK)
    + loadLine(-34, 32, 6, '#FFFFFF', 3),
};
