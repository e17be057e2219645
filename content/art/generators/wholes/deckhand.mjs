// The zip opens. Everything that a ship ever needs was in the bag, and each thing has found a hand.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate, rod, times } from '../ink.mjs';
import { bolt, hazard } from '../mecha.mjs';
import { deckhand as asleep } from '../suits/deckhand.mjs';
import { SMALL, FLAT } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';
import { spread } from './spread.mjs';

const M = PAL.material, B = PAL.base, WOOD = '#B9804F';

const handle = (t, length) => rod(`M0 0V${-length}`, t(WOOD), 8);

const mop = t =>
  handle(t, 150)
  + plate(
    sp([[-18, -146, 1], [18, -146, 1], [28, -166], [22, -192, 1], [10, -178], [0, -196, 1], [-10, -178], [-22, -192, 1], [-28, -166]]),
    t('#E9EDF4'),
    { s: 6, in: line('M-8-150l-4 34M2-150v-40M10-150l6-32', t('#9DA9C4'), 2.6) },
  )
  + plate(box(-20, -154, 40, 12, 4), t(B.coral), SMALL);

const spanner = t =>
  rod('M0 0V-118', t(M.steel), 12)
  + plate(
    sp([[-15, -112, 1], [-24, -140], [-14, -168, 1], [-8, -146], [8, -146], [14, -168, 1], [24, -140], [15, -112, 1]]),
    t(M.steel),
    { s: 7, h: 2.4 },
  );

const hook = t =>
  handle(t, 136)
  + line('M0-132v-18q0-22 22-22t20 22q0 12-12 14', INK, 13)
  + line('M0-132v-18q0-22 22-22t20 22q0 12-12 14', t(M.buoy), 7.6)
  + plate(box(-9, -140, 18, 14, 4), t(M.gun), SMALL);

const brush = t =>
  handle(t, 120)
  + plate(box(-32, -146, 64, 18, 5), t(M.teal), { s: 4 })
  + times(6, i => line(`M${-26 + i * 10.4}-147v-20`, INK, 8) + line(`M${-26 + i * 10.4}-148v-17`, t('#F3DFA8'), 4));

/** Widest apart at the top, so that none hits another. */
const rack = t => at(0, 0, brush(t), 0.9, -92) + at(0, 0, hook(t), 1, -64) + at(0, 0, spanner(t), 1, -36) + at(0, 0, mop(t), 1, -8);

const hub = plate(sp([[-50, -40, 1], [-20, -50], [12, -42, 1], [18, 0], [12, 30, 1], [-20, 36], [-48, 30, 1], [-54, 0]]), '#6E7FA6', { s: 9 })
  + path(sp([[-42, -22, 1], [-18, -34], [4, -24, 1], [-18, -12]]), INK)
  + hazard(-48, 6, 60, 10)
  + plate(circ(-18, -22, 7), M.brass, FLAT)
  + bolt(-40, 24)
  + bolt(4, 24);

export const deckhand = () => {
  const [legs, body, weapon] = asleep();
  return whole('suit_deckhand', { legs, body, weapon, bag: spread(rack, hub, { turn: 4, size: 0.86 }) });
};
