// The things of six more personal stories, five for each, about 70 high round (0, 0).
import { PAL, INK, mix, rp, sp, circ, box, path, line, at, plate, times } from './ink.mjs';
import { icon } from './ui.mjs';

const B = PAL.base, M = PAL.material, PAPER = '#FFFDF4', WOOD = '#B9793F', SKIN = '#FBD8BF';
const pl = (d, c, o = {}) => plate(d, c, { s: 5, h: 1.6, ow: 2.8, ...o });
const turned = (r, drawn) => `<g transform="rotate(${r})">${drawn}</g>`;
const rod = (d, c, w) => line(d, INK, w + 5) + line(d, c, w);
const sheet = (w, h, c = PAPER) =>
  pl(rp([[-w / 2, -h / 2], [w / 2 - 9, -h / 2], [w / 2, -h / 2 + 9], [w / 2, h / 2], [-w / 2, h / 2]], 2), c, { s: 4 });
const words = (x, y, w, n, gap = 9) => times(n, i => line(`M${x} ${y + i * gap}h${i === n - 1 ? w * 0.6 : w}`, '#B9AF98', 2.4));
const sea = (x, y, n) => line(`M${x} ${y}${times(n, () => 'q6-6 12 0t12 0')}`, B.tide, 3.4);
const cup = (c, more = '') =>
  line('M16-6q16 2 13 13T12 17', INK, 8)
  + line('M16-6q16 2 13 13T12 17', c, 3.4)
  + pl(rp([[-20, -14, 2], [20, -14, 2], [15, 24, 6], [-15, 24, 6]]), c, { s: 5 })
  + more;
const steam = (x, y) => line(`M${x} ${y}q6-7 0-13t0-13`, '#FFFFFF', 3.4);
const bowl = (c, more) => more + pl('M-34-2H34Q32 24 12 30H-12Q-32 24-34-2z', c);

/** Of the pilot's own boots, side by side. */
const boot = (c, x = 0) =>
  at(x, 0, pl(rp([[-10, -24, 3], [8, -24, 3], [8, 2, 2], [22, 8, 7], [22, 20, 3], [-10, 20, 3]]), c, { s: 4 })
    + path(box(-9, -14, 16, 5), PAPER) + path(box(-10, 15, 32, 5, 2), INK));

const balloon = (eyes, c = PAPER, more = '') =>
  line('M0 22Q-8 32 2 44', INK, 2.2)
  + pl(sp([[0, -42], [28, -22], [22, 8], [0, 22, 1], [-22, 8], [-28, -22]]), c, { s: 6, in: more })
  + pl('M-5 20H5L3 27H-3z', B.coral, { s: 1 })
  + (eyes === 'shut' ? line('M-14-12q4 4 8 0M6-12q4 4 8 0', INK, 2.6) : path(circ(-10, -12, 6) + circ(10, -12, 6), '#FFFFFF')
    + line(circ(-10, -12, 6) + circ(10, -12, 6), INK, 2.2) + path(circ(-10, -11, 2.4) + circ(10, -11, 2.4), INK))
  + line('M-5 2q5 4 10 0', INK, 2.4);

const MIO = [
  // One of eight is done, for three years.
  () => sheet(54, 70) + times(8, i => line(`M-10 ${-25 + i * 7.4}H${i === 7 ? -6 : 18}`, '#B9AF98', 2.2)
    + line(box(-20, -28 + i * 7.4, 5, 5, 1), INK, 1.4)) + line('M-20-25l3 3 6-8', B.coral, 3.2),
  // Thirty steps; the seventeenth came later.
  () => rod('M-20-40V40M20-40V40', '#E3C48A', 3) + times(6, i => rod(`M-20 ${-31 + i * 13}H20`, i === 3 ? B.coral : WOOD, 5)),
  // Everybody's breakfast, two metres to the right.
  () => at(6, 6, pl(circ(0, 0, 38, 30), '#DDE5EE', { s: 5 }) + path(circ(0, 0, 27, 20), '#FFFFFF'))
    + at(14, 2, pl(sp([[-24, 0], [-12, -16], [6, -14], [22, -6], [16, 12], [-4, 14]]), '#FFFFFF', { s: 2 }) + pl(circ(0, -2, 8, 7), B.buoy, { s: 2 }))
    + line('M-46-14h16M-48 2h10M-46 18h14', INK, 3),
  // It is no trial of the pen.
  () => turned(-5, sheet(60, 60) + path(box(-2, -16, 19, 34), B.coral) + line(box(-18, -16, 35, 34, 1), INK, 3)),
  () => pl(circ(0, 0, 38), B.tide, { s: 6 }) + pl(circ(0, 0, 29), PAPER, { s: 0, h: 0 })
    + times(12, i => at(0, 0, line('M0-26v4', INK, 2.4), 1, i * 30)) + line('M0 0L5 15', INK, 5) + line('M0 0L-24-3', B.coral, 3.4)
    + path(circ(0, 0, 3.6), INK),
];

const YUN = [
  () => balloon('open'),
  // Was anybody at a height last night?
  () => rod('M14 14L34 36', WOOD, 8) + pl(circ(-6, -8, 30), '#CFEAF2', { s: 3 })
    + path(sp([[-24, -2], [-20, -14], [-8, -22], [6, -16], [12, -4], [4, 4], [-16, 4]]), '#FFFFFF') + line(circ(-6, -8, 30), INK, 3),
  // White of face, and not behind.
  () => path(circ(28, -28, 14), B.buoy) + times(8, i => at(28, -28, line('M0-18v-6', B.buoy, 3.4), 1, i * 45))
    + at(-8, 4, balloon('open', '#EFC8A8', path('M-40-50H4V40H-40z', PAPER)), 0.9),
  // Twenty metres, and she is down here.
  () => rod('M0 44V-24', WOOD, 6) + times(4, i => line(`M-8 ${32 - i * 14}H8`, INK, 3.4))
    + [[-20, -20, B.coral], [20, -24, B.glass], [0, -33, PAPER]].map(([x, y, c]) => line(`M0-8L${x} ${y + 12}`, INK, 1.8)
      + pl(circ(x, y, 11, 13), c, { s: 3 }) + line(`M${x - 5} ${y}q2 2 4 0M${x + 1} ${y}q2 2 4 0`, INK, 1.6)).join(''),
  // Whoever came without a ticket floats half a metre higher now.
  () => [[-22, -28], [0, -36], [22, -28]].map(([x, y], i) => line(`M${x} ${y}L0 10`, INK, 1.8) + pl(circ(x, y, 11, 13), [B.glass, PAPER, B.buoy][i],
    { s: 3 })).join('') + pl(rp([[-24, 38, 4], [-14, 6, 4], [14, 6, 4], [24, 38, 4]]), '#C9BBA6', { s: 6, in: line('M-8 8L-12 40M8 8L12 40', INK, 2) })
    + path(circ(0, 12, 7), INK) + path(circ(0, 12, 4.4), PAL.side.foe),
];

const TAMSIN = [
  // Nine tenths of it are sitting.
  () => path(sp([[-46, 38], [-20, 24], [20, 26], [46, 38]]), '#E9CFA6') + turned(10, pl(sp([[0, -44, 1], [14, -14], [12, 24], [0, 38, 1], [-12, 24], [-14, -14]]), B.coral,
    { in: path('M-3-50H3V50H-3z', PAPER) + path('M-20 4H20V12H-20z', B.buoy) })),
  // Does waiting count as work?
  () => rod('M-26 38L8-4M16 38L-18-4', M.steel, 3) + pl(rp([[-24, -6, 3], [20, -6, 3], [20, 4, 3], [-24, 4, 3]]), B.tide, { s: 2 })
    + pl(rp([[-30, -42, 3], [-20, -42, 3], [-12, -4, 3], [-24, -4, 3]]), B.tide, { s: 2 }) + at(24, -26, pl(circ(0, 0, 13), PAPER, { s: 2 }) + line('M0-8V0H6', INK, 2.8)),
  // A wave went by, one centimetre high.
  () => line('M-20-24L-30-42M-12-28L-12-46M-4-24L6-42', M.moss, 6) + pl(circ(-12, 2, 24, 28), '#FFC23D', { s: 6, in: line('M-40-20L20 34M-40 0L10 44M16-20L-40 30M22 0L-24 44', WOOD, 2) })
    + sea(0, 36, 2) + line('M22 34q4-12 16-6-8 0-6 8', B.tide, 3.4),
  () => pl(sp([[-18, -10], [-6, -36], [20, -32], [26, -8], [12, 10], [8, 32], [-8, 36], [-12, 18]]), SKIN, { s: 5 })
    + line('M-4-12q2-12 12-10t6 14-8 12', INK, 3) + line('M-36-20q-8 12 0 26M34-26l10-8M38-12h10', '#B9AF98', 3.4),
  // One half for whoever sits beside her.
  () => pl(sp([[-40, 24, 1], [-34, -4], [-14, -30], [-8, -24, 1], [-12, -8], [-6, 6], [-10, 24, 1]]), '#FFFFFF', { s: 4 })
    + pl(sp([[4, 24, 1], [0, 8], [6, -6], [2, -22, 1], [12, -26], [34, -2], [38, 24, 1]]), '#FFFFFF', { s: 4 })
    + path(box(-34, 8, 22, 16, 2), M.navy) + path(box(10, 8, 22, 16, 2), M.navy),
];

const ODA = [
  () => steam(-6, -20) + steam(8, -20) + cup(B.tide, line('M-12 0H12M-12 8H6', PAPER, 2.6)),
  // What everybody asks for, and what everybody gets.
  () => sheet(60, 72) + times(5, i => path(circ(-18, -24 + i * 12, 3.6), [B.coral, B.buoy, B.glass, M.navy, WOOD][i]) + line(`M-10 ${-24 + i * 12}H${i % 2 ? 12 : 20}`, '#B9AF98', 2.6)),
  // Eat first.
  () => steam(-12, -20) + steam(10, -22) + bowl(B.coral, path(sp([[-30, 0], [-22, -16], [0, -24], [22, -16], [30, 0]]), '#FFFFFF') + line('M-30 0Q-22-24 0-24T30 0', INK, 2.8))
    + rod('M18-12L42-38M26-8L48-30', WOOD, 2.4),
  // The water has been boiling for a long time.
  () => steam(-14, -22) + steam(4, -24) + line('M-18-12Q0-42 18-12', INK, 8) + line('M-18-12Q0-42 18-12', WOOD, 3.4) + pl(rp([[20, 4, 2], [40, -14, 3], [44, -8, 2], [24, 20, 2]]), M.steel, { s: 2 })
    + pl(sp([[-28, 10], [-18, -10], [18, -10], [28, 10], [20, 32, 1], [-20, 32, 1]]), M.steel) + path(circ(0, -14, 4.4), INK),
  () => pl(rp([[-28, -16, 4], [10, -16, 4], [12, 34, 6], [-30, 34, 6]]), '#DDF7F4', { s: 4, in: path('M-50 0H50V50H-50z', '#FFFFFF') }) + pl(box(-31, -26, 44, 11, 3), WOOD, { s: 2 })
    + turned(38, line('M0-4V36', INK, 7) + line('M0-4V36', M.steel, 3) + pl(circ(0, -14, 10, 13), M.steel, { s: 3 }) + path('M-7-14H7Q6-3 0-3T-7-14z', '#FFFFFF')),
];

/** A round stamp, with its face down. */
const stamp = c => pl(sp([[-9, -36], [9, -36], [12, -20], [7, -6], [24, 4, 1], [24, 18, 1], [-24, 18, 1], [-24, 4, 1], [-7, -6], [-12, -20]]), c);
const refused = (x, y, r) => at(x, y, line(circ(0, 0, r), B.coral, 2.8) + line(`M${-r * 0.45} ${-r * 0.45}L${r * 0.45} ${r * 0.45}M${r * 0.45} ${-r * 0.45}L${-r * 0.45} ${r * 0.45}`, B.coral, 2.8));
const RUBY = [
  // Only its place on the pad is left.
  () => pl(box(-38, 2, 76, 30, 5), M.navy) + path(box(-30, 8, 60, 18, 3), '#C7323A') + line(circ(0, 16, 12, 6), PAPER, 2.4, 'stroke-dasharray="4 4"') + line('M-10-18q0-14 10-14t10 12-10 10v4M0-2v1', INK, 5),
  () => [0, 1, 2, 3].map(i => at((i % 2) * 4 - 2, 24 - i * 13, pl(rp([[-34, -6, 2], [34, -6, 2], [34, 8, 2], [-34, 8, 2]]), i === 3 ? '#FFEFB8' : PAPER, { s: 3 }) + line('M-26 1h34', '#B9AF98', 2.4))).join(''),
  // Even lunch comes back.
  () => pl(circ(0, 14, 42, 20), '#8FB4E8', { s: 4 }) + [[-18, 8], [16, 6], [0, 18]].map(([x, y]) => at(x, y, pl(circ(0, 0, 16, 12), '#FFFBEA', { s: 2 }) + refused(0, 0, 8))).join('') + steam(0, -18),
  // Please give window three a window.
  () => turned(-4, sheet(58, 72) + pl(box(-18, -24, 36, 30, 2), B.glass, { s: 2, in: line('M0-30V10M-20-9H20', INK, 2.6) }) + words(-20, 16, 38, 2) + at(16, 26, refused(0, 0, 8))),
  () => at(-8, 0, turned(-28, stamp(WOOD))) + at(22, 20, path(circ(0, 0, 15), B.coral) + line('M-8-5H8M-8 1H8M-5 7H5', PAPER, 3)),
];

const SHOE = M.teal;
const NEA = [
  // Three steps from the door, towards the sea.
  () => at(-12, 0, boot(SHOE, -12) + boot(mix(SHOE, INK, 0.12), 16)) + sea(-34, 36, 3),
  () => sea(-40, -26, 3) + at(-6, 8, turned(-8, boot(SHOE, -14) + boot(mix(SHOE, INK, 0.12), 14))) + line('M-40 34q10 8 22 0M-8 36q10 8 22 0M24 34q8 6 16 0', B.glass, 3.4),
  // Somebody has moved in.
  () => line('M10 22L22 34M20 16L36 26M-2 24L-6 38', INK, 7) + line('M10 22L22 34M20 16L36 26M-2 24L-6 38', B.coral, 3) + at(-10, 0, turned(-14, boot(SHOE)), 1.25)
    + pl(circ(22, 8, 10, 8), B.coral, { s: 3 }) + line('M20 2v-9M27 3l3-8', INK, 2.6) + path(circ(20, -8, 3) + circ(31, -6, 3), INK),
  // The rent is a shell.
  () => pl(box(-44, -32, 88, 66, 3), WOOD, { s: 5 }) + path(box(-37, -25, 34, 24) + box(3, -25, 34, 24) + box(-37, 5, 34, 24) + box(3, 5, 34, 24), mix(WOOD, INK, 0.55))
    + [[-22, -10, B.coral], [18, -10, B.buoy], [-22, 20, M.navy]].map(([x, y, c]) => at(x, y, boot(c, -4), 0.42)).join('') + at(20, 18, pl(sp([[-11, 8, 1], [-9, -6], [0, -11], [9, -6], [11, 8, 1]]), '#FFE0C4', { s: 2 }) + line('M0 6V-8M-5 6L-6-4M5 6L6-4', '#D98E6E', 1.8)),
  // Half a cup is left, and bare feet.
  () => steam(-10, -20) + at(-10, 0, cup(PAPER, path(box(-17, 2, 34, 4), B.coral)), 0.95) + [[26, 16, 12], [36, -8, 20]].map(([x, y, r]) => at(x, y, turned(r, path(circ(0, 4, 6, 10), '#C9A77E')
    + times(4, i => path(circ(-5 + i * 3.4, -9 - (i === 1 ? 1.4 : 0), 2), '#C9A77E'))))).join(''),
];

/** By pilot, in the order of the parts. */
export const TELLERS = [[12, MIO], [27, YUN], [24, TAMSIN], [21, ODA], [14, RUBY], [35, NEA]];
