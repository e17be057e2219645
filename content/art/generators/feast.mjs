// The anniversary: one long table, a bowl for everybody, and one that never had a name.
import { PAL, INK, rp, taper, circ, path, line, plate, rad } from './ink.mjs';

const B = PAL.base;

const table = () =>
  line('M-280 18V66M280 18V66', INK, 16)
  + line('M-280 18V66M280 18V66', '#8A5434', 9)
  + path(rp([[-330, -8, 8], [330, -8, 8], [318, 18, 4], [-318, 18, 4]]), '#A8683F', `stroke="${INK}" stroke-width="4"`)
  + path('M-322-8h644v7h-644z', '#D0905C');

const bowl = (colour, band, soup) =>
  path(circ(0, 3, 27, 5), '#3A1C24', 'opacity=".4"')
  + plate(rp([[-30, -30, 2], [30, -30, 2], [16, 0, 7], [-16, 0, 7]]), colour, {
    s: 5, h: 2, in: path('M-40-20h80v4h-80z', band, 'opacity=".8"'),
  })
  + path(circ(0, -30, 30, 7), INK)
  + path(circ(0, -30, 27, 5), soup);

const steam = () => path(taper([[-4, -8], [-10, -20], [-2, -34]], 2, 7, 1), '#FFFFFF', 'opacity=".5"');

const light = () => {
  const [id, shade] = rad([[0, '#FFE39A', 1], [0.45, '#FFE39A', 0.4], [1, '#FFE39A', 0]]);
  return shade + path(circ(0, 0, 120), `url(#${id})`);
};

/** In the order in which they stand, 72 apart; the nameless one has its place after the fourth. */
const COLOURS = ['#5FB0A8', B.foam, '#E97B6E', '#6E86C6', B.buoy, '#8C7FA8', '#6DBE72'];

/** Name: view box and drawing. */
export const FEAST = {
  feast_table: [[-336, -12, 672, 90], table], feast_steam: [[-14, -38, 20, 32], steam], feast_light: [[-120, -120, 240, 240], light],
  feast_bowl_yours: [[-34, -40, 68, 50], () => bowl('#FFFDF4', B.coral, '#FFF8E4')],
  ...Object.fromEntries(
    COLOURS.map((colour, i) => [`feast_bowl_${i + 1}`, [[-34, -40, 68, 50], () => bowl(colour, '#FFFFFF', '#8A4A38')]]),
  ),
};
