// The cable is gone, and the last pylon has found out that it doesn't need one. It has the longest wings of all that fly.
import { PAL, INK, rp, sp, circ, path, line, plate, rod } from '../ink.mjs';
import { legs, body, weapon, bolt, loadline } from '../mecha.mjs';
import { pylonLeg, pylonBody, wingRifle } from '../suits/albatross.mjs';
import { SMALL } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';
import { spread } from './spread.mjs';

const M = PAL.material, B = PAL.base, C = { main: M.hull, trim: '#63AFA8', accent: M.navy };

/** Narrow, long, and bent where a gull would already have ended. */
const glider = t =>
  plate(
    sp([
      [14, 0, 1], [-20, -46], [-70, -92], [-128, -112], [-190, -100], [-238, -62, 1], [-188, -78], [-130, -82], [-82, -62], [-40, -22], [-14, 18, 1],
    ]),
    t(C.main),
    {
      s: 7, h: 2.6,
      in: path(sp([[-260, -40, 1], [-186, -84], [-130, -88], [-78, -68], [-30, -20], [0, 30, 1], [-120, 30, 1]]), t(C.trim))
        + path(rp([[-260, -130], [-176, -130], [-188, -30], [-260, -30]], 0), t(C.accent)),
    },
  )
  + rod('M8-4Q-46-74-128-98', t(M.steel), 6)
  + line('M-34-44l-14 26M-66-72l-10 28M-100-88l-4 26M-134-96l2 26', INK, 2.2, 'opacity=".5"')
  // The lamp of the highest cabin.
  + plate(circ(-236, -62, 8), t(B.coral), { s: 2.5, h: 1.4, ow: 2.6 });

const hub = plate(rp([[-34, -30, 9], [8, -34, 9], [12, 22, 9], [-26, 26, 9]]), C.main, { s: 7, in: path(rp([[-50, -4], [30, -8], [30, 4], [-50, 8]], 0), C.accent) })
  + plate(circ(-10, -18, 10), M.buoy, SMALL)
  + bolt(-10, -18, 3.2)
  + loadline(-8, 16, 5, C.accent);

export const albatross = () =>
  whole('suit_albatross', {
    legs: legs('legs', 'light', C, pylonLeg),
    body: body('body', 'light', C, pylonBody),
    weapon: weapon('weapon', 'wing', C, { shape: 'round', form: wingRifle }),
    bag: spread(glider, hub, { turn: 2, size: 0.98 }),
  });
