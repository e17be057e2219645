// The outfits of the beach and of New Year, each by the one thing that nobody else would wear.
import { INK, mix, rp, sp, circ, box, path, line, at, times } from '../ink.mjs';
import { B, M, PAPER, pl, bit, ground, bar, shine, loadLine } from './kit.mjs';

const hanger = () => line('M0-40v-6q9-2 6-10t-13-1', INK, 4.6);
const RED = '#D5383F', ICE = '#BFE9F2';

export const OUTFITS = {
  // Ices on a tray, and a striped barrier to carry them on.
  outfit_halle_trolley: () =>
    line('M-44 22L-20-50M44 22L20-50', INK, 9)
    + line('M-44 22L-20-50M44 22L20-50', M.navy, 4)
    + [[-30, B.coral], [0, B.buoy], [30, '#9A62E8']]
      .map(([x, c]) => pl(sp([[x - 15, 18, 1], [x - 12, -4], [x, -24], [x + 12, -4], [x + 15, 18, 1]]), c, { s: 4, ow: 4 })
        + shine(`M${x - 5} 2q1-8 5-13`, 3))
      .join('')
    + pl(box(-56, 14, 112, 30, 5), PAPER, {
      s: 6, in: times(
        5, i => path(rp([[-58 + i * 28, 10], [-44 + i * 28, 10], [-54 + i * 28, 48], [-68 + i * 28, 48]], 0), B.coral),
      ),
    })
    + bit(circ(0, 29, 8), B.buoy),
  // The seventh umbrella wanted to come too.
  outfit_finn_press: () =>
    ground(50, 42)
    + pl(box(-42, 4, 84, 46, 7), '#A8683F', { in: path(box(-50, 4, 100, 12, 0), M.gun) })
    + pl(circ(0, 28, 20), M.gun, { s: 4 })
    + bit(circ(0, 28, 11), B.glass, { s: 3 })
    + bit(box(22, -2, 14, 9, 2), B.buoy, { s: 0 })
    + pl('M-56-8Q-48-52 0-54T56-8Q42-18 28-8Q14-18 0-8Q-14-18-28-8Q-42-18-56-8z', PAPER, {
      s: 5, in: path('M-56-8Q-48-52 0-54Q-26-34-28-8Q-42-18-56-8zM0-54Q28-34 28-8Q14-18 0-8Q-14-18 0-54z', B.coral),
    })
    + bit(circ(0, -54, 5), B.buoy, { s: 0 }),
  // On duty until five.
  outfit_vivi_lifeguard: () =>
    line(circ(0, 4, 36), INK, 31)
    + line(circ(0, 4, 36), PAPER, 22)
    + line('M-33-11A36 36 0 0 1-15-29M15-29A36 36 0 0 1 33-11M33 19A36 36 0 0 1 15 37M-15 37A36 36 0 0 1-33 19', B.coral, 22,
      'style="stroke-linecap:butt"')
    + line('M-16-44Q-8-6 0 2Q8-6 16-44', INK, 8)
    + line('M-16-44Q-8-6 0 2Q8-6 16-44', B.buoy, 3.6)
    + pl(rp([[-20, 2, 5], [24, 2, 3], [24, 14, 3], [8, 16], [6, 26, 10], [-14, 28, 12], [-22, 14, 6]]), B.buoy, { s: 4, ow: 4.2 })
    + path(circ(-6, 15, 4.6), INK),
  // The bag of ice is changed every eleven minutes.
  outfit_ember_ice: () =>
    pl(rp([[-22, -26, 5], [22, -26, 5], [58, -10, 4], [54, 20, 3], [34, 18, 2], [34, 54, 4], [-34, 54, 4], [-34, 18, 2],
      [-54, 20, 3],
      [-58, -10, 4]]), '#4C9AD4', { s: 8, in: path('M-64 8l60 0v8h-60zM4 8h60v8H4z', PAPER) })
    + bit(rp([[-18, -27], [-5, -27], [0, -8], [5, -27], [18, -27], [9, 56], [-9, 56]], 1), RED, { s: 4 })
    + path(rp([[-5, -28], [5, -28], [0, -8]], 0), PAPER)
    + pl(box(-37, 20, 74, 11, 3), PAPER, { s: 2, ow: 3.8 })
    + pl(sp([[-26, -32], [-30, -46], [-8, -56], [18, -54], [30, -42], [22, -30], [0, -27]]), ICE, { s: 5, ow: 4.2 })
    + bit(box(-7, -62, 14, 9, 3), RED, { s: 0 })
    + shine('M-18-42q6-6 14-6', 3.4),
  // By day she is afraid of nothing.
  outfit_lumi_squid: () =>
    at(0, 8, pl(rp([[-20, -34, 4], [20, -34, 4], [24, -6, 4], [46, 44, 6], [-46, 44, 6], [-24, -6, 4]]), '#6F93CF', {
      s: 7, in: times(7, i => path(box(-46 + i * 15, -50, 5, 110, 0), PAPER)),
    }) + bar('M-25-4H25', B.buoy, 4) + line('M-18-34Q0-54 18-34', INK, 5))
    + at(0, -18, bit(rp([[-46, -14, 5], [-6, -14, 4], [-9, 10, 10], [-38, 12, 12]]), M.navy, { s: 4 })
      + bit(rp([[46, -14, 5], [6, -14, 4], [9, 10, 10], [38, 12, 12]]), M.navy, { s: 4 })
      + line('M-8-9H8', B.buoy, 6) + line('M-46-14H-6M6-14H46', B.buoy, 4) + shine('M-34-6l10 10M16-6l10 10', 3.6)),
  // Window one, the first of the first.
  outfit_ruby_newyear: () =>
    hanger()
    + pl(rp([[-20, -34, 6], [20, -34, 6], [50, -18, 8], [58, 28, 6], [40, 33, 6], [32, 6, 2], [36, 52, 6], [-36, 52, 6],
      [-32, 6, 2],
      [-40, 33, 6], [-58, 28, 6], [-50, -18, 8]]), RED, {
      s: 8, in: line('M-70-4H70M-70 18H70M-70 40H70', mix(RED, '#7A1630', 0.5), 3.4)
      + path(box(-64, 24, 30, 14, 0) + box(34, 24, 30, 14, 0), PAPER),
    })
    + [-8, 12, 32].map(
        y => line(`M-13 ${y}H13`, INK, 9) + line(`M-13 ${y}H13`, '#F6C65B', 4.4) + path(circ(0, y, 3.6), '#F6C65B'),
      ).join('')
    + pl(sp([[-30, -34], [-18, -44], [0, -40], [18, -44], [30, -34], [20, -22], [0, -25], [-20, -22]]), PAPER, { s: 4, ow: 4 })
    + at(30, 44, loadLine(0, 0, 6, '#F6C65B', 3)),
};
