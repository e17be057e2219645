// Window Three was never the only one. All counters of the pilot office open, and nobody has to take a number today.
import { PAL, INK, sp, circ, box, path, line, at, plate, rod, times } from '../ink.mjs';
import { legs, body, weapon, bolt, loadline } from '../mecha.mjs';
import { bollardLeg, bollardBody, stamp, hatch } from '../suits/bollard.mjs';
import { LIVERY } from '../../mecha/catalogue.mjs';
import { SMALL, FLAT, rope } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';
import { spread } from './spread.mjs';

const M = PAL.material, B = PAL.base, C = LIVERY.bollard, WOOD = '#B9804F';

/** A counter with its awning out and its lamp on. */
const counter = (t, lamp) =>
  plate(box(-40, -62, 80, 80, 7), t(C.main), { s: 8 })
  + plate(box(-29, -48, 58, 44, 4), t('#FFE9A8'), { s: 0, h: 0, ow: 2.6, in: path(box(-29, -22, 58, 20, 0), t('#F5C66B')) })
  + plate(sp([[-12, -4, 1], [-10, -22], [0, -30], [10, -22], [12, -4, 1]]), t('#38466E'), FLAT)
  + plate(box(-46, -6, 92, 13, 4), t(WOOD), SMALL)
  + plate(sp([[-48, -62, 1], [-38, -82, 1], [38, -82, 1], [48, -62, 1], [32, -52], [16, -62, 1], [0, -52], [-16, -62, 1], [-32, -52]]), t(M.buoy), {
    s: 4,
    in: times(3, i => path(box(-32 + i * 32, -90, 16, 50, 0), t(B.foam))),
  })
  + plate(circ(0, -94, 9), t(lamp), { s: 3, h: 1.6, ow: 2.6 });

/** Three of them on one hawser. */
const row = t =>
  rope('M0 0Q-34-70-76-112T-172-140', t('#D9B877'), 9)
  + at(-168, -126, counter(t, B.coral), 0.74, -16)
  + at(-98, -128, counter(t, M.buoy), 0.9, -10)
  + at(-22, -104, counter(t, '#59C39B'), 1, 2);

const hub = plate(box(-46, -42, 60, 72, 8), C.main, { s: 9 })
  + plate(sp([[-54, -36, 1], [-48, -56], [-16, -64], [16, -56], [22, -36, 1]]), C.accent, { s: 5 })
  + [24, 14].map(r => rope(circ(-16, -4, r))).join('')
  + loadline(-16, -4, 6, INK)
  + bolt(-38, 20)
  + bolt(6, 20)
  + rod('M-46 4H-56', M.steel, 6);

export const bollard = () =>
  whole('suit_bollard', {
    legs: legs('legs', 'heavy', C, bollardLeg),
    body: body('body', 'heavy', C, bollardBody),
    weapon: weapon('weapon', 'stamp', C, { shape: 'round', off: 'shield', form: stamp, offForm: hatch }),
    bag: spread(row, hub, { turn: -4, size: 0.84 }),
  });
