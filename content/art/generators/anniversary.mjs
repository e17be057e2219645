// The anniversary: the long table, and the bowls on it, of which one has no name.
import { PAL, INK, mix, rp, taper, circ, path, line, plate } from './ink.mjs';

const B = PAL.base, FACES = ['#5FB0A8', B.foam, '#E97B6E', '#6E86C6', B.buoy, '#8C7FA8', '#6DBE72'];

const bowl = (colour, isHers = false) =>
  path(circ(0, 3, 27, 5), '#3A1C24', 'opacity=".4"')
  + plate(rp([[-30, -30, 2], [30, -30, 2], [16, 0, 7], [-16, 0, 7]]), colour, {
    s: 5, h: 2, in: path('M-40-20h80v4h-80z', isHers ? B.coral : '#FFFFFF', 'opacity=".8"'),
  })
  + path(circ(0, -30, 30, 7), INK)
  + path(circ(0, -30, 27, 5), isHers ? '#FFF8E4' : '#8A4A38');

const table = () =>
  line('M-280 18V66M280 18V66', INK, 16)
  + line('M-280 18V66M280 18V66', '#8A5434', 9)
  + path(rp([[-330, -8, 8], [330, -8, 8], [318, 18, 4], [-318, 18, 4]]), '#A8683F', `stroke="${INK}" stroke-width="4"`)
  + path('M-322-8h644v7h-644z', '#D0905C');

/** The counter of the galley, along which the gifts stand. */
const counter = () =>
  path('M-470 0H470V190H-470z', '#7A4A34')
  + path('M-470 0H470V34H-470z', '#B87545')
  + path('M-470 0H470V9H-470z', '#DDA06C')
  + line('M-470 34H470', INK, 4)
  + line('M-470 1H470', INK, 4)
  + line('M-352 36V190M-235 36V190M-117 36V190M0 36V190M117 36V190M235 36V190M352 36V190', mix('#7A4A34', INK, 0.45), 3);

/** Name: view box and drawing. */
export const ANNIVERSARY = {
  ...Object.fromEntries(FACES.map((face, i) => [`crew_bowl_${i + 1}`, [[-36, -42, 72, 52], () => bowl(face)]])),
  crew_bowl_yours: [[-36, -42, 72, 52], () => bowl('#FFFDF4', true)],
  crew_bowl_steam: [[-14, -70, 28, 36], () => path(taper([[2, -38], [-6, -50], [4, -66]], 2, 7, 1), '#FFFFFF', 'opacity=".5"')],
  crew_table: [[-340, -16, 680, 92], table], crew_counter: [[-470, -3, 940, 193], counter],
};
