// Somebody has put in a second coin. The ride was only waiting for it: the wings are let down, and the lights go on.
import { PAL, INK, sp, circ, box, path, line, plate, rod, times } from '../ink.mjs';
import { legs, body, weapon, bolt } from '../mecha.mjs';
import { flareTube } from '../suits/gear.mjs';
import { LIVERY } from '../../mecha/catalogue.mjs';
import { SMALL, FLAT } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';
import { spread } from './spread.mjs';

const M = PAL.material, B = PAL.base, C = LIVERY.puffin, WEB = '#F58A3C';

const vane = (t, y, length) => {
  const edge = sp([[8, y + 9, 1], [-40, y - 4], [-length * 0.7, y - 20], [-length, y - 16], [-length - 8, y], [-length * 0.8, y + 14], [-36, y + 18], [8, y + 20, 1]]);
  return plate(edge, t(C.trim), {
    s: 6,
    in: path(box(-length - 20, y - 40, 52, 80, 0), t(C.accent))
      + path(box(-length + 40, y - 40, 12, 80, 0), t(M.buoy))
      + path(box(-length + 66, y - 40, 12, 80, 0), t(M.gun)),
  });
};

/** Two decks, as the best rides have, and bulbs along the upper one. */
const wing = t =>
  rod('M-44-96L-38-14M-112-108L-104-22', t(M.steel), 6)
  + line('M-44-96L-104-22M-112-108L-38-14', INK, 3)
  + vane(t, -18, 150)
  + vane(t, -102, 186)
  + times(7, i => plate(circ(-22 - i * 23, -112 - i * 3.6, 6), t(i % 2 ? '#FFE08A' : '#FFFFFF'), FLAT));

const hub = plate(sp([[-40, 24, 1], [-46, -18], [-34, -54], [-12, -66], [10, -54], [16, -18], [12, 24, 1]]), C.accent, {
  s: 9,
  in: path(box(-60, 4, 90, 10, 0), C.trim) + line('M-60 4h90M-60 14h90', INK, 2),
})
  + plate(circ(-14, -24, 17), '#FFE08A', { s: 4 })
  + plate(sp([[-14, -36, 1], [-10, -28], [-2, -27, 1], [-8, -21], [-6, -13, 1], [-14, -18], [-22, -13, 1], [-20, -21], [-26, -27, 1], [-18, -28]]), WEB, SMALL)
  + bolt(-36, -2)
  + bolt(8, -2);

export const puffin = () =>
  whole('suit_puffin', {
    legs: legs('legs', 'light', C),
    body: body('body', 'light', C),
    weapon: weapon('weapon', 'flare', C, { shape: 'round', damage: 'energy', form: flareTube }),
    bag: spread(wing, hub, { turn: -2, size: 0.9 }),
  });
