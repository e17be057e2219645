// A cormorant stands on the pier and holds its wings out to dry. It looks like a threat. It is laundry.
import { PAL, INK, mix, sp, circ, path, line, plate, rod } from '../ink.mjs';
import { bolt, joint } from '../mecha.mjs';
import { cormorant as asleep } from '../suits/cormorant.mjs';
import { SMALL, FLAT } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';
import { spread } from './spread.mjs';

const M = PAL.material, B = PAL.base, MAIN = '#46527C';

/** Held up at the wrist, and hanging in seven wet feathers. */
const drying = t =>
  plate(
    sp([
      [10, 6, 1], [-18, -46], [-58, -92], [-104, -124], [-160, -128, 1], [-206, -96], [-218, -42, 1], [-198, -56], [-186, -24, 1], [-170, -46],
      [-152, -10, 1], [-138, -36], [-116, 2, 1], [-104, -26], [-78, 10, 1], [-68, -16], [-40, 18, 1], [-30, -2], [-6, 22, 1],
    ]),
    t(MAIN),
    {
      s: 9, h: 2.6,
      in: path(sp([[20, 30, 1], [-40, -40], [-110, -82], [-230, -84, 1], [-240, 40, 1]]), t(mix(MAIN, M.teal, 0.55)))
        + line('M-30-2Q-40-40-70-70M-68-16Q-74-56-96-86M-104-26Q-106-66-122-96M-138-36Q-138-76-146-104M-170-46Q-166-80-170-104', INK, 2.4, 'opacity=".55"'),
    },
  )
  + rod('M6 4L-58-94L-158-126', t(M.buoy), 9)
  + joint(-58, -94, 10, false)
  // Clothes pegs.
  + [[-92, -106], [-126, -118]].map(([x, y]) => plate(sp([[x - 5, y - 14, 1], [x + 6, y - 14, 1], [x + 4, y + 14, 1], [x - 3, y + 14, 1]]), t('#E5C98A'), FLAT)).join('');

const hub = plate(sp([[-34, -34, 1], [-10, -44], [14, -34, 1], [18, 6], [-6, 28, 1], [-34, 10]]), MAIN, { s: 8 })
  + line('M-30-10H14', B.foam, 4)
  + plate(circ(-10, -16, 10), M.buoy, SMALL)
  + bolt(-10, -16, 3.2);

export const cormorant = () => {
  const [legs, body, weapon] = asleep();
  return whole('suit_cormorant', { legs, body, weapon, bag: spread(drying, hub, { turn: -2, size: 0.94 }) });
};
