// What the pilots like to be given.
import { INK, mix, rp, sp, circ, box, path, line, at, times } from '../ink.mjs';
import { B, M, PAPER, WOOD, pl, bit, ground, bar, shine, leaf, loadLine, words, turned } from './kit.mjs';

export const GIFTS = {
  // Was a bottle; the anchor of its maker is worn down to a ring.
  gift_sea_glass: () =>
    ground(44, 50)
    + pl(sp([[-52, 24], [-46, -12], [-16, -44], [6, -40], [18, -4], [10, 32], [-22, 42]]), '#4FB08A', {
      s: 10,
      in: path(sp([[-40, 8], [-30, -14], [-12, -30], [2, -22], [-14, -6], [-26, 18]]), '#A5E3C4', 'opacity=".75"'),
    })
    + line(circ(-12, 12, 9), '#2F7E64', 4)
    + pl(sp([[-2, 40], [2, 18], [26, 6], [50, 16], [54, 34], [36, 46], [12, 47]]), '#F0A94A', {
      in: path(sp([[10, 28], [20, 17], [36, 16], [30, 24], [18, 32]]), '#FFE0A6', 'opacity=".8"'),
    })
    + bit(sp([[20, -18], [28, -38], [48, -40], [52, -22], [40, -8], [26, -8]]), B.glass)
    + shine('M31-28l9-4', 3.4),
  gift_pearl: () =>
    ground(46, 50)
    + pl(sp([[-52, 26], [-44, 10], [0, 14], [44, 10], [52, 26], [46, 42], [0, 38], [-46, 42]]), M.navy)
    + bit(circ(-51, 40, 6), B.buoy)
    + bit(circ(51, 40, 6), B.buoy)
    + pl(sp([[-36, -8], [-30, -34], [-8, -46], [16, -44], [38, -34], [42, -14], [28, 0], [20, 18], [-6, 22], [-28, 14]]),
      '#FDF3EE', {
      s: 11,
      in:
        path(sp([[8, 16], [24, -4], [36, -22], [46, -10], [28, 20]]), '#F6AFC2', 'opacity=".75"')
        + path(sp([[-12, 24], [2, 12], [18, 2], [14, 16], [0, 26]]), '#9ADAD2', 'opacity=".8"'),
    })
    + shine('M-22-14q2-16 16-20', 8),
  // Throws a small piece of sea upon the wall.
  gift_lens: () =>
    path(rp([[6, -6], [58, -44], [58, 22]], 2), '#FFF3B8')
    + ground(48, 40)
    + pl(rp([[-44, 40, 4], [-50, -12, 2], [-24, -54, 2], [4, -34, 2], [22, -40, 2], [30, 22, 2], [6, 46, 4]]), '#BFE9F2', {
      in:
        path('M-60 12q12-9 24 0t24 0 24 0 24 0v44h-96z', M.teal)
        + path('M-60 24q12-9 24 0t24 0 24 0 24 0v32h-96z', B.deep, 'opacity=".5"')
        + path(circ(-6, -10, 12), B.buoy)
        + line('M-46-34L30 46', '#FFFFFF', 7, 'opacity=".45"'),
    })
    + bar('M-45 40L6 46', M.brass, 6),
  gift_timetable: () =>
    ground(50, 40)
    + turned(
      -5,
      pl(leaf(80, 100, 18), PAPER, { in: path('M-60-60H60V-22H-60z', B.coral) })
        + bit(circ(-16, -34, 17), '#FFFFFF')
        + line('M-16-44V-34L-8-29', INK, 4)
        + times(4, i => line(`M-28 ${-6 + i * 13}h12M-6 ${-6 + i * 13}h32`, i === 1 ? B.coral : M.navy, 5)),
    ),
  // The first line says that the weather is fine.
  gift_logbook: () =>
    ground(50, 44)
    + pl(rp([[-36, -46, 4], [42, -46, 4], [42, 50, 4], [-36, 50, 4]]), PAPER)
    + line('M38-34V42M32-34V42', '#C9BEA4', 2.4)
    + pl(rp([[-44, -50, 6], [26, -50, 4], [26, 46, 4], [-44, 46, 6]]), M.navy)
    + line('M-32-50V46', INK, 3.4)
    + path(rp([[8, -50], [26, -50], [26, -32]], 1) + rp([[26, 28], [26, 46], [8, 46]], 1), M.brass)
    + path(circ(-2, -4, 13), B.buoy)
    + line('M-2-25v-3M-2 17v3M-22-4h-3M18-4h3M-16-18l-2-2M12-18l2-2M-16 10l-2 2M12 10l2 2', B.buoy, 5)
    + bit(rp([[-24, 44], [-12, 44], [-12, 62], [-18, 56], [-24, 60]], 0.5), B.coral, { s: 0 }),
  // The scale is "about a walk until you are hungry".
  gift_atlas: () =>
    ground(46, 52)
    + pl(rp([[-46, -34, 2], [46, -40, 2], [50, 34, 2], [-42, 40, 2]]), '#F3DFAE', {
      in:
        path(sp([[-60, 20], [-34, 10], [-14, 24], [-4, 60], [-60, 60]]), '#9BC9B8')
        + path(sp([[10, -60], [18, -22], [40, -10], [70, -20], [70, -60]]), '#9BC9B8'),
    })
    + line('M-30-18q14-10 22 4t20 12', B.coral, 5, 'stroke-dasharray="1 10"')
    + line('M-37-25l10 10M-27-25l-10 10', B.coral, 5)
    + bit(rp([[26, 4, 6], [39, 27, 5], [13, 27, 5]]), '#FFFFFF', { s: 2 })
    + path(box(21, 17, 10, 9, 1), INK)
    + pl(box(-58, -42, 14, 88, 7), '#E0C07E', { s: 4 })
    + pl(box(46, -46, 14, 88, 7), '#E0C07E', { s: 4 }),
  gift_whetstone: () =>
    ground(42, 54)
    + pl(rp([[-56, 14, 4], [40, 14, 4], [54, 0, 4], [54, 22, 4], [40, 38, 4], [-56, 38, 4]]), WOOD)
    + pl(rp([[-46, -6, 3], [32, -6, 3], [32, 16, 3], [-46, 16, 3]]), M.gun, { s: 4 })
    + pl(rp([[-46, -6, 3], [-30, -24, 3], [48, -24, 3], [32, -6, 3]]), '#C3CBD8', { s: 0 })
    + pl(rp([[32, -6, 2], [48, -24, 2], [48, -2, 2], [32, 16, 2]]), M.gun, { s: 0, h: 0 })
    + bit(sp([[-6, -58, 1], [4, -42], [-1, -32], [-11, -32], [-16, -42]]), B.glass)
    + bit(sp([[22, -48, 1], [28, -38], [25, -31], [19, -31], [16, -38]]), B.glass, { s: 2 }),
  // Nobody knows what the thirteenth is for. It is a flower.
  gift_multitool: () =>
    turned(
      -24,
      bit(rp([[-44, -8], [-58, -46], [-48, -52], [-30, -8]], 2), '#E4EAF2')
        + bit(rp([[-22, -8], [-24, -52], [-6, -56], [-12, -8]], 2), '#E4EAF2')
        + line('M10-8V-34', INK, 11)
        + line('M10-8V-34', M.moss, 4.6)
        + times(5, i => bit(circ(10 + 11 * Math.cos(i * 1.257 - 1.57), -42 + 11 * Math.sin(i * 1.257 - 1.57), 8), '#FF9CC6',
          { s: 2 }))
        + path(circ(10, -42, 6), B.buoy)
        + bar('M34-8V-34l10-8', '#E4EAF2', 5)
        + bar('M50 12q22 2 14 20t-22 2', '#E4EAF2', 4)
        + pl(box(-54, -10, 108, 38, 17), B.coral)
        + loadLine(0, 9, 8, B.foam, 4.4),
    ),
  gift_winch: () =>
    ground(46, 52)
    + bar('M50-14V-38h8', M.steel, 6)
    + pl(rp([[-54, 46, 2], [-40, -8, 4], [-22, -8, 4], [-22, 46, 2]]), B.coral)
    + pl(box(-26, -30, 56, 58, 6), '#D9B072', {
      in: times(6, i => line(`M${-20 + i * 10}-34l-5 66`, '#8F6A3C', 3.4)),
    })
    + pl(rp([[26, 46, 2], [26, -8, 4], [42, -8, 4], [54, 46, 2]]), B.coral)
    + bar('M-16 28V40', '#D9B072', 4)
    + bar('M-16 40q0 14-12 14t-11-9', M.steel, 4.4)
    + bit(circ(-33, -6, 13), B.buoy)
    + path(circ(-33, -6, 4), INK)
    + bit(circ(44, -14, 10), M.steel),
  // The other one is at the lost property office, hence the tag.
  gift_gloves: () =>
    ground(50, 36)
    + pl(
      sp([
        [-30, 18], [-34, -14], [-36, -36], [-24, -38], [-18, -20], [-16, -50], [-3, -52], [0, -22], [7, -50], [20, -46],
          [17, -18],
        [24, -30], [37, -25], [32, 2], [22, 20],
      ]),
      B.buoy,
    )
    + line('M-20 4q18 8 34-2', mix(B.buoy, INK, 0.45), 3.4)
    + pl(rp([[-32, 14, 4], [26, 14, 4], [30, 46, 4], [-36, 46, 4]]), M.navy)
    + line('M-32 30H26', B.foam, 5)
    + line('M26 26q12 0 14 8', INK, 3.4)
    + turned(0, bit(rp([[30, 36, 2], [42, 28, 2], [56, 34, 2], [54, 56, 2], [32, 56, 2]]), PAPER, { s: 2 }))
    + path(circ(42, 37, 3), INK)
    + line('M38 47h11', B.coral, 4),
  // Yellow and blue stripes signal "I want a pilot".
  gift_scarf: () => {
    const stripes = (x, y, w, h) => times(3, i => path(`M${x + i * w * 2} ${y}h${w}v${h}h${-w}z`, '#2C62B4'));
    return (
      ground(50, 46)
      + pl(rp([[4, 0, 4], [40, -2, 4], [46, 44, 2], [12, 48, 2]]), B.buoy, { in: at(0, 0, stripes(12, -10, 7, 70), 1, -5) })
      + line('M16 48v8M25 47v8M34 46v8M43 45v8', INK, 4)
      + pl(sp([[-52, -20], [-30, -46], [0, -50], [32, -44], [52, -18], [34, 8], [0, 16], [-34, 8]]), B.buoy, {
        in: times(5, i => line(`M${-42 + i * 22}-64q-10 44 4 92`, '#2C62B4', 10)),
      })
      + pl(sp([[-28, -24], [0, -32], [28, -24], [20, -12], [0, -8], [-20, -12]]), mix(B.buoy, INK, 0.72), { s: 0, h: 0, ow: 4 })
    );
  },
  // The price is still on it.
  gift_raincoat: () =>
    line('M0-42v-5q9-3 5-10t-12 0', INK, 4.4)
    + pl(
      rp([
        [-16, -42, 6], [16, -42, 6], [50, -20, 6], [58, 20, 4], [40, 26, 4], [34, 6, 2], [38, 54, 4], [-38, 54, 4], [-34, 6, 2],
          [-40, 26, 4],
        [-58, 20, 4], [-50, -20, 6],
      ]),
      B.buoy,
      { s: 9 },
    )
    + bit(sp([[-22, -38], [0, -46], [22, -38], [12, -20], [0, -14, 1], [-12, -20]]), '#E39A22')
    + line('M0-12V52', INK, 3.6)
    + [2, 20, 38].map(y => path(circ(-9, y, 4), INK)).join('')
    + line('M34 12l10 10', INK, 3)
    + bit(rp([[38, 20, 2], [56, 24, 2], [52, 46, 2], [34, 42, 2]]), '#FFFFFF', { s: 2 })
    + line('M41 30l8 2M40 36l8 2', B.coral, 3),
  gift_dried_fish: () => {
    const fish = (c, open) =>
      pl(sp([[-46, 0], [-26, -17], [8, -15], [30, -3, 1], [50, -16, 1], [46, 0], [50, 16, 1], [30, 3, 1], [8, 15], [-26, 17]]), c)
      + line('M-8-10l-4 20M4-10l-4 20M16-7l-4 14', mix(c, INK, 0.5), 3.6)
      + (open ? path(circ(-28, -3, 4.4), INK) : line('M-33-6l8 7M-25-6l-8 7', INK, 3.4));
    return bar('M-40-50q40 12 84-4', '#D9B072', 3) + at(-20, 6, fish('#CE9A63'), 1, -72) + at(22, 4, fish('#B9835A', 1), 1, -104);
  },
  gift_pineapple: () =>
    ground(52, 30)
    + [[-30, -44, -34], [30, -44, 34], [-16, -56, -14], [16, -56, 14], [0, -60, 0]]
      .map(([x, y]) => bit(sp([[-9, -16, 1], [x * 0.7 - 4, y * 0.7], [x, y, 1], [x * 0.6 + 7, y * 0.6], [9, -16, 1]]), M.moss))
      .join('')
    + pl(sp([[0, -22], [26, -12], [34, 16], [22, 46], [0, 54], [-22, 46], [-34, 16], [-26, -12]]), '#F4B73C', {
      s: 9,
      in: line('M-50 0L20 70M-40-20L40 56M-20-30L50 36M50 0L-20 70M40-20L-40 56M20-30L-50 36', '#B96F22', 3.6),
    }),
  // Low pressure: it has sunk in the middle, under isobars of cream.
  gift_cake: () =>
    ground(46, 54)
    + pl(sp([[-58, 34], [-30, 28], [30, 28], [58, 34], [30, 48], [-30, 48]]), '#DCE6EE')
    + pl(rp([[-44, -10, 6], [44, -10, 6], [42, 38, 8], [-42, 38, 8]]), '#F5D9A0', { in: path('M-60 10H60v9H-60z', B.coral) })
    + pl(sp([[-46, -10], [-40, -24], [0, -14], [40, -24], [46, -10], [40, 6], [26, -2], [10, 10], [-8, 0], [-26, 9], [-40, 2]]),
      '#FFFFFF', { s: 4 })
    + line('M-24-13q24 10 48 0', '#9FC3DC', 3.4)
    + line('M-12-14q12 5 24 0', '#9FC3DC', 3.4)
    + bit(circ(0, -26, 11), B.coral)
    + line('M1-37q2-12 14-14', INK, 4),
  gift_top: () =>
    ground(54, 22)
    + turned(
      14,
      pl(sp([[-50, -8], [-34, 14], [-10, 30], [0, 56, 1], [10, 30], [34, 14], [50, -8]]), '#E58F78')
        + pl(circ(0, -12, 52, 25), '#FBE0CB', { s: 5 })
        + line('M0-12q9-4 12 2t-14 9-24-8 14-18 36 4 0 20', '#C9705E', 5)
        + bar('M0-14V-46', WOOD, 7),
    )
    + line('M-58 16q-4 14 10 22M56-32q6 8 2 20', '#FFFFFF', 5),
  // Of that Tuesday. The front page flies first.
  gift_kite: () =>
    line('M-8 30q-22 6-16 16t-20 10', INK, 4)
    + bit(rp([[-34, 36], [-18, 42], [-22, 54]], 1), B.coral, { s: 0 })
    + turned(
      18,
      pl(rp([[0, -58, 2], [42, -12, 2], [0, 42, 2], [-42, -12, 2]]), '#EFEBDD', {
        in:
          line('M-16-34H16', INK, 9)
          + path(box(4, -18, 26, 20, 1), '#8FA5BD')
          + words(-30, -16, 26, 3, 8, '#8E93A3', 3.6)
          + words(-14, 10, 28, 3, 8, '#8E93A3', 3.6),
      }) + line('M0-56V40M-40-12H40', B.coral, 3.6),
    ),
  // Three notes are missing.
  gift_music_box: () =>
    ground(50, 50)
    + pl(rp([[-46, 2, 3], [-34, -54, 3], [46, -54, 3], [42, 2, 3]]), '#8C4B3F',
      { in: path(rp([[-36, 2], [-26, -46], [38, -46], [34, 2]]), M.teal) })
    + turned(0, at(4, -10, bit(rp([[-20, -8, 2], [16, -16, 2], [14, 4, 2], [-10, 8, 2]]), B.coral) + line('M0-14l-4-20', INK, 4),
      1, 14))
    + path('M-36 2q8-9 16 0t16 0 16 0 16 0 10 0v8h-74z', B.glass)
    + pl(box(-50, 4, 96, 44, 5), '#B5624A')
    + line('M-38 20v14M-28 20v14M-8 20v14M2 20v14M32 20v14', B.buoy, 5)
    + bar('M46 26h8v-14', M.brass, 4),
  // Somebody drank the other half.
  gift_tea: () =>
    ground(52, 38)
    + pl(box(-36, -34, 72, 84, 8), M.moss, { in: path('M-60-60H60V-2H-60z', '#CFE3CF')
      + path('M-40-2q10-8 20 0t20-2 20 2 20 0v10h-80z', '#3E5A3E') })
    + pl(rp([[-40, -40, 4], [40, -40, 4], [40, -26, 4], [-40, -26, 4]]), M.brass, { s: 3 })
    + turned(0, at(16, -49, pl(box(-30, -7, 60, 14, 5), M.brass, { s: 3 }), 1, 16))
    + bit(sp([[-14, 28], [0, 12], [20, 14, 1], [14, 34], [-4, 38]]), '#A9D08A')
    + line('M-12 36L12 20', INK, 3),
  // Lend one, get two back.
  gift_umbrella: () => {
    const brolly = c =>
      line('M0-30V34q0 14 12 14t11-13', INK, 12)
      + line('M0-30V34q0 14 12 14t11-13', WOOD, 4.6)
      + pl('M-50 0Q-46-48 0-50Q46-48 50 0Q41-9 33 0Q16-10 0 0Q-16-10-33 0Q-41-9-50 0z', c, {
        in: line('M-17 0Q-16-34 0-50Q16-34 17 0', mix(c, INK, 0.35), 3.4),
      })
      + line('M0-50v-6', INK, 6);
    return at(24, 8, brolly(B.foam), 0.62, 24) + at(-8, 0, brolly(B.coral), 0.96, -10);
  },
};
