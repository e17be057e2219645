// The purchasing office bought four hundred, and here they are: every parasol that was ever left in the lost property opens at once.
import { PAL, INK, rp, circ, path, line, plate, rod } from '../ink.mjs';
import { bolt } from '../mecha.mjs';
import { tern as asleep } from '../suits/tern.mjs';
import { SMALL } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';
import { spread } from './spread.mjs';

const M = PAL.material, B = PAL.base;
const CLOTH = ['#8C5AA8', B.foam, B.coral, M.buoy, '#3F7FBF', M.teal, B.foam], R = 168, FROM = 82, EACH = 16;

const on = (deg, r = R) => {
  const a = (deg * Math.PI) / 180;
  return `${(Math.cos(a) * r).toFixed(1)} ${(-Math.sin(a) * r).toFixed(1)}`;
};

/** Half a parasol as large as a sail: each panel hangs a little between its ribs. */
const fan = t => {
  const ribs = Array.from({ length: CLOTH.length + 1 }, (_, i) => FROM + i * EACH);
  const rim = ribs.slice(1).map(deg => `Q${on(deg - EACH / 2, R * 0.9)} ${on(deg)}`).join('');
  return plate(`M0 0L${on(FROM)}${rim}Z`, t(B.foam), {
    s: 8, h: 2.4,
    in: CLOTH.map((colour, i) => path(`M0 0L${on(ribs[i], R + 20)}L${on(ribs[i + 1], R + 20)}Z`, t(colour))).join(''),
  })
    + line(ribs.map(deg => `M0 0L${on(deg)}`).join(''), INK, 2.6)
    + ribs.map(deg => {
      const [x, y] = on(deg, R + 5).split(' ').map(Number);
      return plate(circ(x, y, 4), t(M.brass), { s: 0, h: 0, ow: 2 });
    }).join('');
};

const hub = rod('M-6 6L-30-34', '#B9804F', 9)
  + plate(rp([[-30, -30, 8], [10, -34, 8], [14, 22, 8], [-22, 26, 8]]), M.hull, { s: 7 })
  + plate(circ(-8, -8, 12), B.coral, SMALL)
  + bolt(-8, -8, 3.4);

export const tern = () => {
  const [legs, body, weapon] = asleep();
  return whole('suit_tern', { legs, body, weapon, bag: spread(fan, hub) });
};
