// What is opened, worn, sent for or handed in.
import { INK, mix, rp, sp, circ, box, path, line, at, times } from '../ink.mjs';
import { icon } from '../ui.mjs';
import {
  B, M, PAPER, WOOD, KRAFT, pl, bit, ground, bar, shine, leaf, loadLine, words, ticket, perforation, seal, star, wheel, turned,
} from './kit.mjs';

/** A lucky bag: its body, and what its cloth lets one guess. */
const bag = (body, c, cord, guess) =>
  ground(50, 42)
  + pl(sp([[-12, -26, 1], [-26, -52, 1], [-8, -46], [0, -56], [10, -46], [26, -50, 1], [12, -26, 1]]), c, { s: 4 })
  + pl(sp(body), c, { s: 10 })
  + bar('M-15-25H15', cord, 5)
  + line('M15-24q16 2 14 18', INK, 9)
  + line('M15-24q16 2 14 18', cord, 3.4)
  + guess;

/** A gift box, seen a little from above. */
const parcel = (c, ribbon, more = '') =>
  ground(50, 48)
  + pl(box(-40, -8, 80, 56, 4), c, { s: 9 })
  + path(box(-8, -8, 16, 56, 0), ribbon)
  + pl(box(-48, -24, 96, 20, 4), c, { s: 4 })
  + path(box(-9, -21, 18, 15, 0), ribbon)
  + more;

const bow = c =>
  pl(sp([[0, -26, 1], [-14, -48], [-32, -46], [-30, -30]]), c, { s: 4 })
  + pl(sp([[0, -26, 1], [14, -48], [32, -46], [30, -30]]), c, { s: 4 })
  + bit(circ(0, -28, 8), c);

/** The drawing of a kind of suit, rolled at its lower edge. */
const design = (c, glyph) =>
  ground(50, 48)
  + pl(rp([[-42, -48, 2], [42, -48, 2], [42, 36, 1], [-42, 36, 1]]), c, {
    in: line('M-44-24H44M-44 0H44M-44 24H44M-22-50V40M0-50V40M22-50V40', '#FFFFFF', 1.8, 'opacity=".28"'),
  })
  + icon(glyph, 0, -8, 62, '#FFFFFF')
  + pl(box(-50, 28, 100, 20, 10), mix(c, '#FFFFFF', 0.3), { s: 5 })
  + line('M40 33q6 5 0 10', INK, 3.4);

const hanger = () => line('M0-40v-6q9-2 6-10t-13-1', INK, 4.6);

const envelope = (c, w = 100, h = 66) =>
  pl(box(-w / 2, -h / 2, w, h, 5), c) + line(`M${-w / 2 + 4} ${h / 2 - 5}L-10 2M${w / 2 - 4} ${h / 2 - 5}L10 2`, INK, 3.6)
  + pl(rp([[-w / 2, -h / 2, 5], [w / 2, -h / 2, 5], [0, 10, 5]]), c, { s: 0 });

export const BAGS = {
  // Name, interests, seasick or not.
  boarding_pass: () =>
    turned(
      10,
      pl(ticket(112, 72, 24), B.coral)
        + path(box(-48, -27, 60, 54, 3), PAPER)
        + times(3, i => line(box(-42, -20 + i * 16, 9, 9, 1), INK, 3) + line(`M-26 ${-15.5 + i * 16}h30`, '#A9A08C', 4.4))
        + line('M-43 0l5 5 8-11', B.coral, 4.6)
        + perforation(24, 72)
        + icon('anchor', 40, 0, 25, PAPER),
    ),
  // "Excellent", and a ring of coffee.
  captain_letter: () =>
    ground(50, 50)
    + pl(box(-50, -16, 100, 64, 4), mix(M.navy, INK, 0.2), { s: 0 })
    + at(0, -16, turned(-3, pl(leaf(80, 76, 14), PAPER) + words(-28, -20, 42, 3, 11)
      + line(circ(14, 8, 14), '#B98A5C', 4.4, 'stroke-dasharray="62 12"')))
    + pl(rp([[-50, -14, 2], [0, 20, 3], [50, -14, 2], [50, 48, 5], [-50, 48, 5]]), M.navy)
    + seal(0, 24, 14, B.buoy),
  // Everybody behind has agreed, and signed.
  hurry_slip: () =>
    ground(54, 38)
    + pl('M-26-44H26Q28-14 6 0 28 14 26 44H-26Q-28 14-6 0-28-14-26-44z', '#D7F3F5', {
      s: 5, in: path('M-24-22Q0-14 24-22L4 2H-4zM-26 46Q-20 22 0 18 20 22 26 46z', B.buoy) + line('M0-4V30', B.buoy, 4),
    })
    + pl(box(-36, -56, 72, 15, 5), B.coral, { s: 4 })
    + pl(box(-36, 41, 72, 15, 5), B.coral, { s: 4 })
    + at(30, 6, turned(12, bit(rp([[-12, -17, 1], [14, -17, 1], [14, 17, 1], [-12, 17, 1]]), PAPER)
      + line('M-6-7h13M-6 1h13M-6 9h8', M.navy, 3.4))),
  // With a list of particulars.
  overtime: () =>
    at(26, 16, turned(6, pl('M-18-40H18V36l-6-5-6 5-6-5-6 5-6-5-6 5z', PAPER, { s: 4 })
      + words(-10, -18, 20, 4, 11, '#8B93A8', 4)))
    + bar('M-12-42V-52', M.steel, 8)
    + bar('M24-34l6-6', M.steel, 5)
    + pl(circ(-12, 2, 42), B.buoy, { s: 6 })
    + pl(circ(-12, 2, 30), '#FFFFFF', { s: 0, h: 0 })
    + path('M-12 2V-26A28 28 0 0 1 13 14z', B.coral)
    + line('M-12 2V-22M-12 2l15 8', INK, 5),
  // The landlord is the sea bed.
  widget_slot: () =>
    ground(50, 54)
    + pl(rp([[-46, -14, 2], [46, -14, 2], [46, 48, 2], [-46, 48, 2]]), '#DCE3EC')
    + pl(rp([[-54, -12, 3], [-40, -42, 4], [40, -42, 4], [54, -12, 3]]), M.teal)
    + path(box(-32, -2, 64, 50, 2), INK)
    + times(3, i => path(box(-28, 2 + i * 8, 56, 5, 1), B.buoy))
    + pl(star(4, 35, 20, 0.55), '#FF8A6B', { s: 4 })
    + path(circ(0, 33, 2.6) + circ(9, 33, 2.6), INK),
  purse_s: () =>
    ground(48, 44)
    + at(26, -30, turned(18, pl('M-13-24H13V26l-5-4-4 4-4-4-4 4-4-4-5 4z', PAPER, { s: 2 }) + words(-6, -12, 12, 3, 9)))
    + pl(sp([[-34, -16], [34, -16], [48, 16], [30, 44], [-30, 44], [-48, 16]]), '#EF86A6', { s: 10 })
    + bar('M-34-16Q0-26 34-16', M.brass, 6)
    + bit(circ(-7, -28, 7), M.brass)
    + bit(circ(7, -27, 7), M.brass)
    + loadLine(0, 18, 10, '#FFE3EB', 4.6),
  purse_m: () =>
    ground(50, 50)
    + [[-24, -26], [0, -34], [24, -26]]
      .map(([x, y]) => pl(sp([[x - 5, y + 18, 1], [x - 17, y + 2], [x, y - 15], [x + 17, y + 2], [x + 5, y + 18, 1]]), B.buoy,
        { s: 3 }) + line(`M${x} ${y + 10}v-16`, '#B57A1E', 3.4))
      .join('')
    + pl(sp([[-42, -12], [42, -12], [56, 22], [34, 48], [-34, 48], [-56, 22]]), M.teal, { s: 11 })
    + bar('M-42-12Q0-2 42-12', M.brass, 7)
    + line('M-22 14q4 14 0 22M0 18v22M22 14q-4 14 0 22', mix(M.teal, INK, 0.45), 4),
  // 1234.
  purse_l: () =>
    ground(54, 46)
    + path(box(-38, 42, 16, 14, 2) + box(22, 42, 16, 14, 2), INK)
    + pl(box(-50, -48, 100, 96, 8), '#5D6F96', { s: 9 })
    + line(box(-38, -36, 76, 72, 5), INK, 4)
    + pl(circ(-2, 0, 24), '#E3E8F0', { s: 5 })
    + times(8, i => line(`M${-2 + 17 * Math.cos(i * 0.785)} ${17 * Math.sin(i * 0.785)}L${-2
      + 20 * Math.cos(i * 0.785)} ${20 * Math.sin(i * 0.785)}`, INK, 3))
    + line('M-2 0L-12-8', B.coral, 6)
    + path(circ(-2, 0, 5), INK)
    + bar('M34-8V10', M.brass, 5),
  salt_jar: () =>
    ground(52, 36)
    + pl(rp([[-34, -30, 10], [34, -30, 10], [38, 50, 12], [-38, 50, 12]]), '#E3F6F8', { s: 5 })
    + pl(rp([[-28, 44], [-24, 12], [-10, 4], [-2, 44]], 2), '#59C9C0', { s: 4, ow: 3.6 })
    + pl(rp([[8, 44], [12, 16], [24, 12], [30, 44]], 2), '#8FE3DA', { s: 4, ow: 3.6 })
    + pl(rp([[-12, 44], [-8, 2], [4, -12], [14, 4], [14, 44]], 2), '#A8F0E6', { s: 5, ow: 3.6 })
    + pl(box(-36, -50, 72, 22, 5), WOOD, { s: 5 })
    + shine('M-27-16V2', 5),
  bag_iron: () =>
    bag([[-14, -24, 1], [14, -24, 1], [38, 8], [36, 44], [0, 50], [-36, 44], [-38, 8]], '#9AA5B8', B.coral,
      at(0, 18, turned(-24, line('M0-6V18', INK, 14) + line('M0-6V18', '#E3E8F0', 6)
        + bit(box(-13, -16, 26, 12, 4), '#E3E8F0')))),
  bag_brass: () =>
    bag([[-14, -24, 1], [14, -24, 1], [46, 14], [40, 46], [0, 50], [-40, 46], [-46, 14]], '#DE9C4B', M.teal,
      pl(wheel(0, 18, 20, 8, 6), '#FFE3A0', { s: 3 }) + path(circ(0, 18, 6), INK)),
  // Please do not sniff.
  bag_silver: () =>
    bag([[-14, -24, 1], [14, -24, 1], [34, 2], [42, 46], [0, 50], [-42, 46], [-34, 2]], '#E6ECF5', '#8C63D8',
      bit(sp([[-24, 20], [-6, 8], [12, 16, 1], [24, 6, 1], [24, 34, 1], [12, 24, 1], [-6, 32]]), '#8FB4E8')
        + path(circ(-12, 18, 3), INK))
    + line('M-50-8q-7-8 0-16t0-14M50-14q-7-8 0-16', '#B7E07A', 5),
  // Wet.
  bag_tide: () =>
    bag([[-14, -24, 1], [14, -24, 1], [42, 6], [46, 36], [22, 48], [0, 44], [-22, 50], [-46, 36], [-42, 6]], '#2F86A8', B.buoy,
      line('M-34 12q9-10 17 0t17 0 17 0 17 0M-34 28q9-10 17 0t17 0 17 0 17 0', '#BDF0EE', 5))
    + bit(sp([[-50, 42, 1], [-44, 52], [-50, 58], [-56, 52]]), B.glass, { s: 0 })
    + bit(sp([[50, 34, 1], [56, 46], [50, 52], [44, 46]]), B.glass, { s: 0 }),
  // The tenants have agreed to move.
  crate_gear: () =>
    line('M-40-20L0-54L40-20', INK, 4.4)
    + pl(box(-54, -22, 108, 66, 3), M.teal, { in: times(8, i => line(`M${-46 + i * 13}-22V50`, '#1E5F70', 4.6)) })
    + path(box(4, -14, 42, 50, 2), INK)
    + line('M16 34V16M32 34V14', B.coral, 6)
    + path(circ(16, 10, 7) + circ(32, 8, 7), '#FFFFFF')
    + path(circ(14, 11, 3) + circ(30, 9, 3), INK)
    + path(box(-46, 0, 44, 20, 1), B.foam)
    + loadLine(-24, 10, 7, INK, 3.4),
  // The shop girl is away.
  crate_gear_fine: () =>
    line('M-40-26L0-54L40-26', INK, 4.4)
    + pl(box(-54, -28, 108, 74, 3), '#8C63D8', { s: 6 })
    + pl(box(-44, -6, 88, 42, 2), '#FFF0C4', { s: 0, h: 0 })
    + icon('breastplate', -22, 16, 32, INK)
    + icon('jet-pack', 18, 16, 32, INK)
    + [0, 1, 2, 3, 4, 5].map(i => bit(`M${-54 + i * 18}-28h18v14a9 9 0 0 1-18 0z`, i % 2 ? PAPER : B.coral,
      { s: 0, ow: 3 })).join(''),
  plan_guardian: () => design('#2F62A8', 'shield'),
  plan_fighter: () => design('#C2484B', 'crossed-swords'),
  plan_shooter: () => design('#2B8577', 'bullets'),
  plan_demolisher: () => design('#C9711F', 'explosion-rays'),
  plan_sniper: () => design('#6A4FB5', 'crosshair'),
  plan_bomber: () => design('#4B5674', 'missile-swarm'),
  // Waiting for her first rain.
  outfit_mio_rain: () =>
    at(12, -16, pl('M-42 4Q-40-38 0-40Q40-38 42 4Q28-5 21 4Q0-6-21 4Q-28-5-42 4z', '#D9F5F8', { s: 4 })
      + line('M0-4V34', INK, 4.6))
    + [[-34, 1], [-2, 1]]
      .map(([x]) => pl(rp([[x - 12, 0, 3], [x + 12, 0, 3], [x + 12, 26, 3], [x + 28, 34, 8], [x + 28, 48, 4], [x - 12, 48, 4]]),
        B.buoy, { s: 5 }) + path(box(x - 10, 5, 20, 6, 0), PAPER))
      .join(''),
  outfit_wren_wheat: () =>
    ground(46, 52)
    + pl(circ(0, 20, 57, 20), '#EBC06A', { s: 6 })
    + pl(sp([[-34, 18], [-28, -24], [0, -38], [28, -24], [34, 18], [0, 26]]), '#F4D083',
      { s: 8, in: path('M-50 2Q0 16 50 2V20Q0 32-50 20z', B.coral) })
    + bar('M26 4Q38-20 44-40', M.moss, 2)
    + times(4, i => bit(circ(37 + i * 3 + (i % 2 ? 7 : -3), -22 - i * 8, 5.4), '#FFDF7E', { s: 0, ow: 3 })),
  // The sleeves came later.
  outfit_yun_blanket: () =>
    pl(rp([[-30, -40, 14], [30, -40, 14], [58, 12, 8], [42, 24, 8], [34, 10, 2], [38, 52, 8], [-38, 52, 8], [-34, 10, 2],
      [-42, 24, 8], [-58, 12, 8]]), '#A9C4F0', {
      s: 8, in: line('M-60-12L40 70M-40-50L60 40M60-12L-40 70M40-50L-60 40', '#FFFFFF', 4),
    })
    + pl(sp([[-24, -36], [0, -48], [24, -36], [0, -22]]), '#FFFFFF', { s: 3 })
    + path('M8 22a12 12 0 1 0 14 14a10 10 0 0 1-14-14z', B.buoy),
  outfit_sable_sunday: () =>
    hanger()
    + pl(rp([[-18, -38, 6], [18, -38, 6], [46, -20, 6], [54, 26, 4], [36, 30, 4], [32, 4, 2], [34, 52, 4], [-34, 52, 4],
      [-32, 4, 2], [-36, 30, 4], [-54, 26, 4], [-46, -20, 6]]), '#8E3B55', { s: 9 })
    + pl(rp([[-16, -38, 2], [16, -38, 2], [10, 52, 1], [-10, 52, 1]]), PAPER, { s: 3 })
    + [-8, 12, 32].map(y => path(circ(0, y, 3.4), INK)).join(''),
  outfit_tamsin_swell: () =>
    hanger()
    + pl(rp([[-18, -38, 6], [18, -38, 6], [44, -24, 6], [58, 36, 4], [42, 40, 4], [30, 0, 2], [30, 52, 4], [-30, 52, 4],
      [-30, 0, 2], [-42, 40, 4], [-58, 36, 4], [-44, -24, 6]]), '#2A9DB0', {
      s: 8, in: path('M-70 6q9-9 18 0t18 0 18 0 18 0 18 0 18 0 18 0V30q-9 9-18 0t-18 0-18 0-18 0-18 0-18 0-18 0z', PAPER)
        + path('M-40-44H40V-26H-40z', B.coral),
    })
    + line('M0-36V0', INK, 3.6),
  outfit_oda_banquet: () =>
    hanger()
    + pl(rp([[-20, -38, 4], [20, -38, 4], [24, -4, 4], [52, 52, 4], [-52, 52, 4], [-24, -4, 4]]), '#2F5D50', { s: 8 })
    + pl(rp([[-13, -30, 2], [13, -30, 2], [16, -2, 2], [28, 38, 8], [-28, 38, 8], [-16, -2, 2]]), PAPER, { s: 4 })
    + bar('M-22-2H22', B.coral, 4)
    + line(box(-12, 12, 24, 14, 3), '#A9A08C', 3.6),
  articles_ring: () =>
    line(circ(0, 14, 32), INK, 23)
    + line(circ(0, 14, 32), '#F0D19A', 14)
    + times(14, i => line(`M${27 * Math.cos(i * 0.449)} ${14 + 27 * Math.sin(i * 0.449)}L${37 * Math.cos(i * 0.449 + 0.2)} ${14
      + 37 * Math.sin(i * 0.449 + 0.2)}`, '#A8712E', 3.4))
    + pl(sp([[-4, -20, 1], [-26, -40], [-16, -54], [0, -36]]), B.coral, { s: 3 })
    + pl(sp([[4, -20, 1], [26, -40], [16, -54], [0, -36]]), B.coral, { s: 3 })
    + bit(circ(0, -20, 10), B.coral),
  reshuffle: () =>
    turned(-10, at(-8, 4, pl(leaf(64, 84), '#D8CDB4')))
    + turned(5, at(6, 0, pl(leaf(66, 86, 16), PAPER) + words(-22, -26, 30, 1) + path(circ(0, -44, 7), B.coral)
      + line('M-18 8A18 18 0 0 1 14-4M18 14A18 18 0 0 1-14 26', M.teal, 7) + path('M20-16V4L2 0zM-20 38V18L-2 22z', M.teal))),
  // Please do not smile.
  admission: () =>
    bar('M-18-50L0-34L18-50', M.teal, 4)
    + pl(box(-40, -36, 80, 88, 7), PAPER, { in: path('M-60-60H60V-20H-60z', M.teal) })
    + pl(box(-22, -12, 44, 38, 2), '#BFE3EA', { s: 0 })
    + path(circ(0, 4, 10) + 'M-18 26Q-16 15 0 15T18 26z', INK)
    + line('M-4 7H4', PAPER, 2.6)
    + words(-24, 36, 48, 1)
    + line('M-10-28H10', INK, 6),
  proctor_tea: () =>
    ground(54, 32)
    + pl(rp([[-24, -28, 6], [24, -28, 6], [26, 52, 8], [-26, 52, 8]]), B.coral, { s: 8, in: path('M-40 4H40V18H-40z', PAPER) })
    + pl(rp([[-22, -56, 7], [22, -56, 7], [24, -26, 3], [-24, -26, 3]]), '#DDE5EE', { s: 6 })
    + line('M26-8q18 0 18 16T26 26', INK, 13)
    + line('M26-8q18 0 18 16T26 26', '#DDE5EE', 5)
    + line('M-9 34l7 7L11 26', PAPER, 5.4),
  // Tastes of salt. Please do not.
  tower_key: () =>
    turned(
      38,
      line('M0-8V50M0 46H18M0 30H14', INK, 19)
        + line('M0-8V50M0 46H18M0 30H14', '#DDF3F6', 10)
        + pl(rp([[-26, -18, 3], [-14, -46, 3], [14, -46, 3], [26, -18, 3], [0, 4, 3]]), '#BFEDEF', { s: 6 })
        + path(rp([[-9, -22], [0, -34], [9, -22], [0, -12]], 1), INK),
    ) + path(star(34, -34, 13, 0.3), '#FFFFFF') + path(star(42, 0, 8, 0.3), '#FFFFFF'),
  // Of the kind that one cannot miss.
  meeting_pass: () =>
    at(0, 6, turned(-5, pl(leaf(80, 92, 16), '#FFF4C2') + words(-28, -8, 54, 3, 13) + line('M-24 32h18', INK, 4)))
    + line('M-12-40q-4-16 12-16t12 16', INK, 4.4)
    + pl(sp([[-22, -18, 1], [-16, -26], [-14, -44], [0, -52], [14, -44], [16, -26], [22, -18, 1]]), B.coral, { s: 5 })
    + path(circ(0, -13, 6), INK)
    + line('M-34-48l-8-6M34-48l8-6', '#FFFFFF', 5),
  dungeon_key: () =>
    turned(
      -14,
      pl(ticket(108, 62, -22), '#EF7FA5')
        + perforation(-22, 62)
        + path('M18 22Q-8 2 4-14 14-22 20-8 27-22 37-13 46 2 18 22', PAPER)
        + line('M-42-12v24', PAPER, 7),
    ),
  // The old name is kept in the drawer.
  rename_card: () =>
    ground(50, 50)
    + at(0, -14, turned(-4, pl(leaf(74, 60, 12), PAPER) + line('M-26-12q6-8 12 0t12 0 12 0', '#A9A08C', 4.4)
      + line('M-30-10H14', B.coral, 4) + line('M-26 8h40', M.navy, 5)))
    + pl(rp([[-54, 10, 3], [54, 10, 3], [50, 48, 4], [-50, 48, 4]]), WOOD)
    + bar('M-12 28H12', M.brass, 5),
  megaphone: () =>
    turned(
      -16,
      bar('M-14 12l6 30h12', M.navy, 8)
        + pl(rp([[-44, -10, 4], [-20, -14, 2], [32, -42, 3], [32, 38, 3], [-20, 12, 2], [-44, 8, 4]]), B.coral,
          { s: 9, in: path('M-20-60h14V60h-14z', PAPER) })
        + pl(circ(32, -2, 11, 41), '#FFB9A8', { s: 0 }),
    ) + line('M46-46l10-8M54-20h6M52 4l8 5', '#FFFFFF', 5),
  // Gloves, a lunch, and "no need to be nervous".
  pack_welcome: () => parcel(M.teal, B.buoy, line('M0-24V-58', INK, 4.6)
    + pl(rp([[2, -58, 1], [34, -56, 1], [26, -46, 1], [34, -36, 1], [2, -36, 1]]), B.coral, { s: 3 })),
  // The chair has its cushion.
  pack_return: () =>
    parcel(
      '#D98A4A', PAPER,
      pl(sp([[-34, -28], [-38, -46], [0, -52], [38, -46], [34, -28], [0, -22]]), '#7FA7DD', { s: 5 })
        + line('M-6-40l6 4 6-4', INK, 3.6),
    ),
  // The card is blurred by tears.
  pack_apology: () =>
    parcel(
      '#EF9DB4', PAPER,
      at(14, -34, turned(10, bit(box(-22, -20, 44, 34, 2), PAPER) + path(circ(-8, -8, 3) + circ(8, -8, 3), INK)
        + line('M-7 6q7-8 14 0', INK, 3.4)) + bit(sp([[12, 6, 1], [18, 16], [12, 22], [6, 16]]), '#5FB8EC', { s: 0 })),
    ),
  pack_month: () =>
    parcel(M.navy, B.buoy, bow(B.buoy) + path('M-24 14a12 12 0 1 0 8 20a14 14 0 0 1-8-20z', '#FFF3C0')
      + path(star(25, 22, 8), '#FFF3C0')),
  // Take your time.
  choice_arms: () =>
    ground(50, 52)
    + at(-20, -24, turned(-16, icon('ray-gun', 0, 0, 50, INK)))
    + at(22, -26, turned(14, icon('missile-launcher', 0, 0, 46, INK)))
    + pl(box(-52, -4, 104, 52, 5), M.olive, { s: 9 })
    + line('M-52 10H52', INK, 4)
    + bit(box(-36, 2, 13, 18, 2), M.brass)
    + bit(box(23, 2, 13, 18, 2), M.brass)
    + path(rp([[-14, 20], [14, 20], [0, 40]], 3), B.buoy),
  choice_gift: () =>
    ground(50, 50)
    + pl(box(-50, -34, 100, 82, 6), '#F3DDB0', { s: 7 })
    + path(box(-42, -26, 38, 32, 3) + box(4, -26, 38, 32, 3) + box(-42, 12, 38, 28, 3) + box(4, 12, 38, 28, 3), '#8A5A3C')
    + bit(circ(-23, -10, 11), B.coral)
    + bit(rp([[12, 1, 2], [23, -22, 4], [34, 1, 2]]), B.glass)
    + bit(star(-23, 26, 12), B.buoy)
    + line('M12 20l6 6-6 6M34 20l-6 6 6 6', B.foam, 4)
    + bow(B.coral),
  choice_pilot: () =>
    at(-14, -14, at(0, 0, envelope('#9FD6E2', 74, 50), 1, -18))
    + at(16, -12, at(0, 0, envelope('#F3B0C4', 74, 50), 1, 14))
    + at(0, 20, envelope(PAPER, 84, 56) + seal(0, 6, 11)),
  // The sea in front, the sea on the back.
  month_ticket: () =>
    turned(
      -6,
      pl(leaf(108, 76, 18), B.buoy, {
        s: 0,
        in:
          path(circ(10, -4, 20), B.coral)
          + path('M-60 2q9-8 18 0t18 0 18 0 18 0 18 0 18 0 18 0V50H-60z', M.teal)
          + path('M-60 18q9-8 18 0t18 0 18 0 18 0 18 0 18 0 18 0V50H-60z', B.deep)
          + path(box(-60, -40, 120, 9, 0), PAPER),
      }) + path(circ(-42, -24, 4.6), INK),
    ),
  // For whoever was on the early watch, or says so.
  pack_early: () =>
    ground(52, 40)
    + pl(rp([[-34, 6, 14], [-4, -56, 18], [26, 6, 14]]), '#FFFDF4', { s: 7 })
    + at(20, -14, turned(16, bit(box(-7, -28, 14, 40, 6), '#F2B455') + line('M-3-16h6M-3-6h6', '#A8712E', 3)))
    + pl(rp([[-40, -8, 1], [-26, -2, 1], [-13, -8, 1], [0, -2, 1], [13, -8, 1], [26, -2, 1], [40, -8, 1], [36, 52, 4],
      [-36, 52, 4]]), KRAFT, { s: 8 })
    + path('M-17 36a17 17 0 0 1 34 0z', B.coral)
    + line('M-24 37H24M0 12V7M-19 20l-4-4M19 20l4-4', INK, 4.4),
  // There and back. It does not say where.
  pack_return_trip: () =>
    turned(-14, at(0, -14, pl(ticket(104, 46, 26), B.coral) + perforation(26, 46) + line('M-38 0H-2l-9-9M-2 0l-9 9', PAPER, 5.4)))
    + turned(8, at(0, 16, pl(ticket(104, 46, -26), M.teal) + perforation(-26, 46) + line('M38 0H2l9-9M2 0l9 9', PAPER, 5.4)))
    + line('M-4-42Q8 0-2 44', INK, 12)
    + line('M-4-42Q8 0-2 44', B.buoy, 5),
  // The view was good. That part is not refunded.
  pack_lost: () =>
    parcel(
      '#6A7FC0', B.coral,
      line('M0-24V-58', INK, 12)
        + line('M0-24V-58', WOOD, 5)
        + bit(rp([[-4, -58, 1], [28, -58, 1], [38, -50, 1], [28, -42, 1], [-4, -42, 1]]), B.buoy, { s: 2 })
        + bit(rp([[4, -42, 1], [-26, -42, 1], [-36, -34, 1], [-26, -26, 1], [4, -26, 1]]), PAPER, { s: 2 }),
    ),
  // The spanner is on loan.
  pack_newcomer: () =>
    ground(50, 52)
    + line('M-22-8Q-22-42 0-42T22-8', INK, 16)
    + line('M-22-8Q-22-42 0-42T22-8', M.rust, 7)
    + at(-24, -20, turned(-16, bit(box(-6, -26, 12, 40, 3), B.buoy) + bit(box(-14, -34, 28, 14, 4), M.steel)))
    + at(28, -16, turned(18, line('M0 14V-22', INK, 12) + line('M0 14V-22', M.steel, 5) + bit(box(-7, -8, 14, 24, 5), B.coral)))
    + pl(rp([[-52, -8, 5], [52, -8, 5], [46, 48, 8], [-46, 48, 8]]), '#41527F', { s: 9 })
    + line('M-48 8H48', B.buoy, 6)
    + loadLine(0, 28, 9, PAPER, 4.4),
  pack_picnic: () =>
    ground(50, 50)
    + line('M-36-6Q-34-50 0-50T36-6', INK, 15)
    + line('M-36-6Q-34-50 0-50T36-6', WOOD, 6)
    + bit(rp([[-30, 0, 6], [-16, -26, 8], [-2, 0, 6]]), '#FFFDF4')
    + bit(circ(14, -10, 13), B.coral)
    + pl(rp([[-52, -4, 4], [52, -4, 4], [42, 48, 8], [-42, 48, 8]]), '#D9A05B', {
      s: 9, in: line('M-60 12H60M-60 28H60', '#9A6A2E', 3.4) + times(8, i => line(`M${-42 + i * 12}-6V50`, '#9A6A2E', 2.6)),
    })
    + pl(rp([[-14, -4, 1], [44, -4, 1], [32, 24, 1], [16, 12, 1], [2, 26, 1]]), PAPER,
      { s: 3, in: line('M-20 4H50M-20 16H50M4-8V30M20-8V30M36-8V30', B.coral, 4.4) }),
};
