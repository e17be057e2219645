// The breakwater remembers what it is for. Blocks come up out of the ground behind her, and with them a little of the sea.
import { PAL, INK, sp, circ, path, line, at, plate, rod } from '../ink.mjs';
import { bolt } from '../mecha.mjs';
import { tetrapod as asleep, block } from '../suits/tetrapod.mjs';
import { SMALL } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';
import { spread } from './spread.mjs';

const M = PAL.material, B = PAL.base, SEA = '#58C4C0', DEEP = '#2E86A8', FOAM = '#FFFFFF';

const drops = (t, points) => points.map(([x, y, r]) => path(circ(x, y, r + 2.4), INK) + path(circ(x, y, r), t(FOAM))).join('');

/** A wave that has met something, and what it met. */
const surge = t =>
  plate(
    sp([
      [12, 14, 1], [-8, -40], [-40, -92], [-86, -132], [-140, -150], [-186, -138], [-204, -108, 1], [-176, -116], [-152, -104], [-150, -78],
      [-126, -44], [-92, -14], [-40, 14, 1],
    ]),
    t(SEA),
    {
      s: 9, h: 2.6,
      in: path(sp([[30, 20, 1], [-30, -34], [-70, -78], [-120, -104], [-160, -96], [-150, -60], [-90, -8], [-30, 30, 1]]), t(DEEP))
        + line('M-24-46Q-64-100-124-128', t('#BDF0E6'), 5),
    },
  )
  + drops(t, [[-206, -104, 10], [-190, -122, 8], [-214, -84, 7], [-168, -146, 7], [-196, -72, 5]])
  + at(-118, -74, block(0, 0, 1.24, -14, t('#EADFC9')))
  + at(-52, -112, block(0, 0, 1.08, 18, t(M.buoy)))
  + at(-40, -32, block(0, 0, 1.16, 4, t(B.coral)));

const hub = rod('M-40 18H10', M.steel, 9)
  + at(-16, -14, block(0, 0, 1.3, 0, '#C9C7BE'))
  + plate(circ(-16, -14, 9), M.teal, SMALL)
  + bolt(-16, -14, 3.2);

export const tetrapod = () => {
  const [legs, body, weapon] = asleep();
  return whole('suit_tetrapod', { legs, body, weapon, bag: spread(surge, hub, { turn: -8, size: 0.92 }) });
};
