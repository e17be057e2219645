// What comes in the post: a charm with its label, a view to hang up, and what was hers all along.
import { INK, mix, rp, sp, circ, box, path, line, at, times } from '../ink.mjs';
import { B, M, PAPER, WOOD, KRAFT, pl, bit, ground, shine, leaf, turned, piece } from './kit.mjs';

/** A charm, large, with the label of whoever sent it. */
const sent = (name, x, y, size, colour = KRAFT) => () =>
  ground(50, 42)
  + at(x, y, piece(`armor_${name}`), size)
  + at(30, 36, turned(-12, bit(rp([[-24, -10, 2], [14, -10, 3], [24, 0, 3], [14, 10, 3], [-24, 10, 2]]), colour)
    + path(circ(14, 0, 3), INK) + line('M-17-3h20M-17 4h12', mix(colour, INK, 0.55), 3.4)));

/** A view with its stamp; the picture is drawn into 104 x 72. */
const postcard = (turn, picture, stamp) => () =>
  ground(46, 46)
  + turned(
    turn,
    pl(leaf(112, 82, 14), PAPER, { s: 3, in: path(box(-50, -35, 100, 70, 2), '#9AD4E0') + picture })
      + bit(box(26, -46, 24, 28, 2), stamp, { s: 2 })
      + line('M32-32h12', '#FFFFFF', 4),
  );

const glove = c =>
  pl(
    sp([[-24, 20], [-28, -10], [-29, -32], [-19, -34], [-14, -16], [-12, -46], [-2, -47], [1, -18], [7, -45], [17, -42], [14, -14],
      [22, -24], [32, -19], [27, 4], [18, 20]]),
    c,
  ) + pl(rp([[-27, 16, 4], [22, 16, 4], [25, 42, 4], [-30, 42, 4]]), M.navy) + line('M-27 29H23', B.foam, 5);

export const PARCELS = {
  sent_fender: sent('fender', -6, -4, 1.5),
  sent_charm: sent('charm', -10, -8, 1.02, PAPER),
  sent_barnacle: sent('barnacle', -6, -10, 1.12, '#9AD4E0'),
  sent_coin: sent('coin', -8, -6, 1.06, PAPER),
  sent_spring: sent('spring', -6, -4, 1.05, B.buoy),
  sent_whistle: sent('whistle', -8, -2, 1.14, B.coral),
  sent_plate: sent('plate', -4, -6, 1.1, B.buoy),

  // Mud before, mud behind; the sea is the line in between.
  card_ebb: postcard(
    -7,
    path('M-52-6H52V40H-52z', '#C99A8C')
      + path('M-52-8H52v7H-52z', '#FFFFFF')
      + path(sp([[-60, 22, 1], [-20, 8], [16, 20], [60, 10, 1], [60, 40, 1], [-60, 40, 1]]), '#A87569')
      + bit('M-34 12l5-34h14l5 34z', PAPER, { s: 2, in: path('M-40-12h40v11h-40z', B.coral) })
      + line('M2 24q8-6 16 0t16 0', '#F3D2C6', 4),
    M.teal,
  ),
  // The clerk stuck the stamp on.
  card_city: postcard(
    5,
    path('M-52-36H52V40H-52z', '#3B3F86')
      + times(5, i => path(box(-48 + i * 19, -8 - ((i * 13) % 22), 15, 60, 1), i % 2 ? '#6A5FB0' : '#2A2D66'))
      + times(8, i => path(box(-44 + (i % 4) * 19, 0 + Math.floor(i / 4) * 10, 6, 5, 0), i % 3 ? B.buoy : '#FF8AD0'))
      + path('M-52 24H52V40H-52z', B.glass)
      + line('M-40 30q8-5 16 0t16 0 16 0', '#FFFFFF', 3.4),
    '#FF6FB8',
  ),
  // It arrived with sand in it.
  card_desert: postcard(
    -4,
    path('M-52-36H52V40H-52z', '#F5A878')
      + path(circ(-18, -10, 17), '#FFE9B0')
      + path(sp([[-60, 16, 1], [-10, 4], [30, 14], [60, 4, 1], [60, 40, 1], [-60, 40, 1]]), '#D97F5C')
      + times(4, i => line(`M${-32 + i * 18} 22Q${-44 + i * 18}-6 ${-22 + i * 18}-20`, INK, 10)
        + line(`M${-32 + i * 18} 22Q${-44 + i * 18}-6 ${-22 + i * 18}-20`, PAPER, 5)),
    B.buoy,
  ),

  // Nobody at the lost property office has seen two before.
  own_gloves: () => ground(50, 44) + at(20, 0, glove(M.coral), 0.94, 10) + at(-18, 2, `<g transform="scale(-1 1)">${glove(M.coral)}</g>`, 0.94, -8),
  own_lunch: () =>
    ground(48, 50)
    + pl(box(-46, -4, 92, 46, 8), '#4FA7C9', { in: path('M-60 22H60V30H-60z', B.foam) })
    + pl(sp([[-54, 2, 1], [-30, -16], [0, -12], [30, -16], [54, 2, 1], [30, 10], [0, 18, 1], [-30, 10]]), B.coral, {
      in: times(7, i => path(circ(-42 + i * 14, -6 + (i % 2) * 10, 3.2), '#FFFFFF')),
    })
    + pl(sp([[0, -10, 1], [-40, -30], [-34, -50], [-10, -40]]), B.coral, { s: 4 })
    + pl(sp([[0, -10, 1], [40, -30], [34, -50], [10, -40]]), B.coral, { s: 4 })
    + bit(circ(0, -13, 9), B.coral),
  // He wants to come along, so he is packed.
  own_umbrella: () =>
    turned(
      38,
      line('M0-56V-40M0 34V44q0 14 12 14t12-12', INK, 12)
        + line('M0 34V44q0 14 12 14t12-12', WOOD, 5)
        + pl(sp([[0, -46, 1], [17, -20], [18, 14], [7, 38, 1], [-7, 38, 1], [-18, 14], [-17, -20]]), M.teal, {
          in: line('M-4-46Q-12 0-4 40M4-46Q12 0 4 40', mix(M.teal, INK, 0.4), 3.6),
        })
        + pl(rp([[-20, 0, 3], [20, -6, 3], [20, 6, 3], [-20, 12, 3]]), B.buoy, { s: 3 })
        + path(circ(-5, -18, 3.4) + circ(7, -18, 3.4), '#FFFFFF'),
    ),
  own_chart: () =>
    ground(52, 44)
    + pl(rp([[-54, -34, 2], [-18, -44, 2], [18, -34, 2], [54, -44, 2], [54, 34, 2], [18, 44, 2], [-18, 34, 2], [-54, 44, 2]]), '#BFE3E8', {
      in: path('M-18-60V60H-60V-60zM18-60V60H60V-60z', '#A6D2DC') + line('M-40 20q14-30 34-10t30-16', INK, 4.4, 'stroke-dasharray="1 9"'),
    })
    + line('M-18-44V34M18-34V44', INK, 3)
    + line('M31-24q-2-9 7-9t7 8q0 6-8 10v4M37-1v1', B.coral, 6),
  own_tea: () =>
    ground(48, 46)
    + line('M-14-38q-8-8 0-16t0-14M10-38q-8-8 0-16t0-14', '#FFFFFF', 5)
    + line('M36-10h10q12 0 12 14t-14 14h-8', INK, 16)
    + line('M36-10h10q12 0 12 14t-14 14h-8', B.foam, 7)
    + pl(rp([[-42, -28, 3], [42, -28, 3], [34, 42, 9], [-34, 42, 9]]), B.foam, { in: path('M-60 8H60V60H-60z', '#C98A4B') + line('M-44 8H44', '#8F5A2C', 4) })
    + shine('M-28-14l2 14'),
  own_bowl: () =>
    ground(50, 42)
    + line('M-8-32L40-58M2-28L52-46', INK, 10)
    + line('M-8-32L40-58M2-28L52-46', WOOD, 4.4)
    + pl(sp([[-54, -20, 1], [54, -20, 1], [40, 22], [16, 38], [-16, 38], [-40, 22]]), '#F6F1E4', {
      in: path('M-60-6H60V6H-60z', M.teal) + times(6, i => path(circ(-45 + i * 18, 0, 3.4), '#FFFFFF')),
    })
    + pl(box(-20, 34, 40, 12, 3), M.teal, { s: 3 })
    + path(circ(0, -20, 52, 9), INK)
    + path(circ(0, -19, 45, 6), '#DCD3BE'),

  // What the beach keeps for its guests: somebody's left flipper looks out of the locker.
  kept_locker: () =>
    ground(52, 40)
    + pl(box(-34, -54, 68, 104, 4), '#2E7189', { in: path(box(-26, -46, 52, 88, 2), '#1D3F57') })
    + bit(sp([[-20, 42, 1], [-16, 4], [-24, -26], [2, -30], [0, 6], [4, 42, 1]]), B.buoy)
    + line('M-15-22L-11 6M-6-23L-6 6', INK, 3)
    + pl(rp([[8, -46, 2], [46, -56, 3], [46, 56, 3], [8, 42, 2]]), B.glass, { s: 5 })
    + line('M18-32L36-36M18-23L36-26M18-14L36-16', INK, 3.6)
    + bit(circ(19, 8, 5), B.buoy),
  kept_aid: () =>
    ground(46, 50)
    + line('M-18-22V-40H18V-22', INK, 14)
    + line('M-18-22V-40H18V-22', M.steel, 6)
    + pl(box(-54, -24, 108, 70, 10), PAPER, { s: 8, in: path('M-60 28H60V50H-60z', B.coral) })
    + bit(rp([[-9, -16], [9, -16], [9, -3], [22, -3], [22, 13], [9, 13], [9, 25], [-9, 25], [-9, 13], [-22, 13], [-22, -3], [-9, -3]], 2),
      '#2FA77F')
    + bit(box(-46, -30, 16, 14, 2), B.buoy)
    + bit(box(30, -30, 16, 14, 2), B.buoy),
  // Number eleven. The key has a float, in case the sea comes back.
  kept_deposit: () =>
    ground(52, 46)
    + pl(box(-52, -50, 96, 98, 5), '#5A6DA0', { s: 6 })
    + times(4, i => bit(box(-44 + (i % 2) * 42, -42 + Math.floor(i / 2) * 44, 36, 38, 3), i === 3 ? B.buoy : '#8FA3CF'))
    + times(3, i => path(circ(-16 + (i % 2) * 42, -22 + Math.floor(i / 2) * 44, 3.6), INK))
    + line('M16 22q14 0 22 10', INK, 4)
    + at(40, 36, turned(28, line('M0-8V22M0 22H10M0 13H8', INK, 12) + line('M0-8V22M0 22H10M0 13H8', B.foam, 5)
      + pl(circ(0, -12, 15), B.coral, { s: 4 }) + path(circ(0, -14, 4.6), INK))),
  kept_cold: () =>
    ground(50, 50)
    + turned(-6, at(-4, -36, pl(box(-50, -12, 100, 20, 6), B.foam, { s: 5 }) + bit(box(-12, -20, 24, 9, 3), B.coral)))
    + pl(circ(-24, -10, 13), B.coral)
    + line('M-28-16q4-5 9-4', '#FFFFFF', 3)
    + pl(rp([[-6, -22, 3], [16, -24, 3], [18, 4, 3], [-4, 4, 3]]), '#CDEFF7')
    + pl(rp([[22, -16, 3], [42, -10, 3], [38, 8, 3], [18, 6, 3]]), '#CDEFF7')
    + pl(rp([[-52, -4, 5], [52, -4, 5], [46, 48, 8], [-46, 48, 8]]), '#3C9AD9', { s: 8, in: path('M-60 12H60V24H-60z', B.foam) })
    + line('M0 27v15M-6.5 31L6.5 38M6.5 31L-6.5 38', '#FFFFFF', 3.4),
};
