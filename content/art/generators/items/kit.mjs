// What all drawings of items share. A thing is about 110 wide round (0, 0), and is shown at a third to a half of that: few parts,
// thick outlines, one joke.
import { PIECES } from '../../mecha/catalogue.mjs';
import { PAL, INK, rp, circ, path, line, at, plate, times } from '../ink.mjs';

export const B = PAL.base, M = PAL.material, Q = PAL.quality;
export const PAPER = '#FFF9EA', WOOD = '#C08A52', KRAFT = '#D2A673';

export const pl = (d, c, o = {}) => plate(d, c, { s: 7, h: 2.6, ow: 4.6, ...o });
/** A smaller part of a thing. */
export const bit = (d, c, o = {}) => plate(d, c, { s: 3, h: 1.6, ow: 3.6, ...o });
export const ground = (y, w) => path(circ(0, y, w, 7), INK, 'opacity=".22"');
/** A stick, a rope or a pipe. */
export const bar = (d, c, w) => line(d, INK, w + 8) + line(d, c, w);
export const shine = (d, w = 4) => line(d, '#FFFFFF', w, 'opacity=".85"');

/** Paper with the cut corner, around (0, 0). */
export const leaf = (w, h, cut = 14) =>
  rp([[-w / 2, -h / 2, 3], [w / 2 - cut, -h / 2, 1], [w / 2, -h / 2 + cut, 1], [w / 2, h / 2, 3], [-w / 2, h / 2, 3]]);

/** Lines of writing, the last one short. */
export const words = (x, y, w, n, gap = 11, c = '#A9A08C', thick = 4.4) =>
  times(n, i => line(`M${x} ${y + i * gap}h${i === n - 1 && n > 1 ? w * 0.6 : w}`, c, thick));

/** A ticket around (0, 0), bitten at its perforation. */
export const ticket = (w, h, x = w / 5, r = 7) =>
  `M${-w / 2 + 4} ${-h / 2}H${x - r}a${r} ${r} 0 0 0 ${2 * r} 0H${w / 2 - 4}q4 0 4 4V${h / 2 - 4}q0 4-4 4H${x + r}`
  + `a${r} ${r} 0 0 0 ${-2 * r} 0H${-w / 2 + 4}q-4 0-4-4V${-h / 2 + 4}q0-4 4-4z`;

export const perforation = (x, h) => line(`M${x} ${-h / 2 + 12}V${h / 2 - 10}`, INK, 3, 'stroke-dasharray="1 7"');

/** A round seal of wax or ink. */
export const seal = (x, y, r, c = B.coral) =>
  bit(circ(x, y, r), c) + line(circ(x, y, r * 0.52), '#FFFFFF', 2.6, 'opacity=".7"');

/** The load line: a circle with a bar. */
export const loadLine = (x, y, r, c = INK, w = 4) => line(`${circ(x, y, r)}M${x - r * 1.6} ${y}h${r * 3.2}`, c, w);

export const star = (x, y, r, dent = 0.48) =>
  rp(
    Array.from({ length: 10 }, (_, k) => {
      const a = (k * Math.PI) / 5 - Math.PI / 2, l = k % 2 ? r * dent : r;
      return [x + l * Math.cos(a), y + l * Math.sin(a)];
    }),
    2,
  );

/** A toothed wheel. */
export const wheel = (x, y, r, n, tooth = r * 0.24, turn = 0) =>
  rp(
    Array.from({ length: n * 4 }, (_, i) => {
      const a = turn + ((i - 0.5 + (i % 2 ? -0.16 : 0.16) * (i % 4 < 2 ? 1 : -1)) / (n * 4)) * 2 * Math.PI;
      const l = i % 4 < 2 ? r : r - tooth;
      return [x + l * Math.cos(a), y + l * Math.sin(a)];
    }),
    1.6,
  );

export const turned = (r, inner, s = 1) => at(0, 0, inner, s, r);

/** A piece of equipment, as mecha wear it. */
export const piece = id =>
  Object.values(PIECES).flat().find(made => made.id === id).parts.map(part => part.draw).join('');
