// Things of the personal stories: one for each part, about 70 high round (0, 0), and what the launching of Wren's first ship
// needs.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate, times } from './ink.mjs';
import { TELLERS } from './tellers.mjs';

const B = PAL.base;
const pl = (d, c, o = {}) => plate(d, c, { s: 5, h: 1.6, ow: 2.8, ...o });
const wave = (x, y, n, w, depth) => `M${x} ${y}${times(n, () => `q${w / 2}-${w / 4} ${w} 0`)}v${depth}H${x}z`;

const sheet = (w, h, drawn = '') =>
  pl(rp([[-w / 2, -h / 2], [w / 2 - 9, -h / 2], [w / 2, -h / 2 + 9], [w / 2, h / 2], [-w / 2, h / 2]], 2), '#FFFDF4', { s: 4 })
  + drawn;

const pen = () =>
  pl(rp([[-5, -40, 3], [5, -40, 3], [5, 16, 1], [-5, 16, 1]]), B.tide, { s: 3 })
  + pl('M-5 16H5L0 32z', B.buoy, { s: 1 })
  + line('M0 22v8', INK, 1.4);

/** A little larger than a bath, with the blank box on her hull. */
const boat = () =>
  line('M4-6V-40', INK, 5)
  + line('M4-6V-40', B.foam, 2)
  + pl('M6-40l22 7-22 8z', B.coral, { s: 2 })
  + pl(box(-20, -16, 22, 16, 3), B.foam, { s: 3 })
  + path(circ(-9, -8, 3.6), B.tide, `stroke="${INK}" stroke-width="1.8"`)
  + pl(rp([[-34, -2, 3], [36, -2, 2], [24, 18, 5], [-26, 18, 5]]), B.buoy)
  + path(box(-14, 4, 26, 8, 1.5), B.foam, `stroke="${INK}" stroke-width="1.6"`);

const bath = () =>
  at(0, -4, boat())
  + pl(rp([[-42, 8, 3], [42, 8, 3], [36, 34, 6], [-36, 34, 6]]), '#B9793F', { in: line('M-22 8V36M0 8V36M22 8V36', INK, 1.8) })
  + path(wave(-40, 12, 5, 16, 4), '#DDF7F4');

const soda = () =>
  line('M-34-10q10-14 18 0t18 0M12-24q10-10 22 2', B.coral, 5)
  + line('M-30 22q12-10 22 2M14 18q10-12 20-2', B.buoy, 5)
  + pl(sp([[-6, -36, 1], [6, -36, 1], [7, -16], [15, 0], [15, 34, 1], [-15, 34, 1], [-15, 0], [-7, -16]]), B.glass)
  + path(box(-13, 6, 26, 16, 1), B.foam, `stroke="${INK}" stroke-width="1.8"`)
  + pl(box(-8, -42, 16, 8, 2), B.coral, { s: 2 });

const ink = () =>
  at(16, -8, `<g transform="rotate(32)">${pen()}</g>`)
  + pl(sp([[-32, 34, 1], [-32, 8], [-20, -2], [-20, -12, 1], [-2, -12, 1], [-2, -2], [10, 8], [10, 34, 1]]), B.deep)
  + path(box(-27, 12, 32, 14, 1.5), B.foam, `stroke="${INK}" stroke-width="1.8"`);

const signed = () =>
  sheet(
    58, 66,
    path(box(-20, -12, 40, 22, 2), 'none', `stroke="${B.coral}" stroke-width="2.6"`)
      + line('M-14 2q5-12 9 0t9-2t8-2', INK, 2.4)
      + line('M-20 22H16M-20-22H4', '#B9AF98', 2.4),
  ) + at(26, 2, `<g transform="rotate(24)">${pen()}</g>`);

const table = (rows, filled) =>
  sheet(60, 70, line('M-22-14H22M-22 2H22M-22 18H22M-6-20V28', '#B9AF98', 2) + rows)
  + (filled ? '' : pl(circ(0, -34, 5), B.coral, { s: 2 }));

const tides = () => table(line('M4-6h10M4 10h6', INK, 2.4) + line('M2 10l14-2', B.coral, 2.4));

const brush = () =>
  at(-8, 8, sheet(56, 50, line('M-14-8q10-6 12 4t14-2M-12 10q12-8 24 0', INK, 4)))
  + at(
    20, -10,
    '<g transform="rotate(28)">'
      + pl(box(-3, -36, 6, 40, 2), '#B9793F', { s: 2 })
      + pl(sp([[-5, 4, 1], [5, 4, 1], [4, 14], [0, 24, 1], [-4, 14]]), INK, { s: 1 })
      + '</g>',
  );

const glass = () =>
  path(rp([[-24, -34, 2], [24, -34, 2], [18, 34, 5], [-18, 34, 5]]), '#DDF7F4', 'opacity=".75"')
  + path(`M-21-4q6-12 13-2t14-2t14 2l-4 38q0 2-3 2H-14q-3 0-3-2z`, B.tide)
  + line('M-16 6q5-7 10-1t10-1', B.glass, 3)
  + line(rp([[-24, -34, 2], [24, -34, 2], [18, 34, 5], [-18, 34, 5]]), INK, 3.2)
  + line('M-15-26l3 20', '#FFFFFF', 3);

const note = () =>
  '<g transform="rotate(-7)">'
  + pl(rp([[-34, -22, 2], [34, -22, 2], [34, 24, 2], [-34, 24, 2]]), '#FFEFB8')
  + line('M-34-21L0 6L34-21', INK, 2.6)
  + line('M-12 15H12', B.coral, 3)
  + '</g>';

const full = () =>
  table(path(wave(-4, 4, 3, 8.6, 22), B.tide) + path(wave(-4, 12, 3, 8.6, 14), B.deep), 1)
  + at(
    28, 20,
    pl(rp([[-12, -10, 2], [12, -10, 2], [9, 12, 5], [-9, 12, 5]]), B.foam, { s: 3 })
      + line('M12-5q9 2 0 11', INK, 3)
      + line('M-4-18q4-5 0-10M5-18q4-5 0-10', B.foam, 2.6),
  );

/** Name: view box and drawing. A part's has the pilot's id and its place in her story. */
export const PORTRAITS = {
  ...Object.fromEntries(
    [[15, [boat, soda, ink, bath, signed]], [13, [tides, brush, glass, note, full]], ...TELLERS].flatMap(([pilot, things]) =>
      things.map((draw, i) => [`role_story_chapter_${pilot}_${i + 1}`, [[-50, -50, 100, 100], draw]]),
    ),
  ),
  boat_wren: [[-40, -46, 82, 70], boat],
  bath_water: [[0, 0, 144, 13], () => path(wave(0, 4, 6, 24, 7), '#DDF7F4')],
};
