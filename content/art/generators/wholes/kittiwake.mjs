// The pilot boat under full sail. Her one sail was two all along: they open as the wings of the gull that she is named after.
import { PAL, INK, rp, sp, circ, path, line, plate, rod } from '../ink.mjs';
import { legs, body, weapon, bag, armor, bolt, groove, joint, loadline } from '../mecha.mjs';
import { LIVERY } from '../../mecha/catalogue.mjs';
import { redraw, tint } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';

const M = PAL.material, B = PAL.base, C = LIVERY.kittiwake;

/** A sail cut as a wing, feather by feather, its tip dipped in ink as a kittiwake's. */
const MAST = 'M10 6Q4-52-20-100Q-38-130-72-136Q-122-142-182-118';
const wing = t =>
  plate(
    sp([
      [12, 8, 1], [2, -52], [-20, -100], [-72, -136], [-186, -116, 1], [-160, -92], [-128, -90, 1], [-118, -62], [-88, -62, 1],
      [-76, -30], [-50, -32, 1], [-40, 2], [-18, 6, 1],
    ]),
    t(B.coral),
    {
      s: 8,
      in: path(
        sp([[40, -30, 1], [-18, -62], [-64, -96], [-220, -96, 1], [-220, -70, 1], [-90, -66], [-34, -30], [40, 6, 1]]),
        t(B.foam),
      )
        + path(sp([[-112, -180, 1], [-122, -120], [-128, -90, 1], [-140, -60, 1], [-240, -60, 1], [-240, -180, 1]]), t(M.navy))
        + groove('M-128-90Q-108-112-62-122M-88-62Q-60-86-30-92M-50-32Q-28-50-8-56', 2.4),
    },
  )
  + line(MAST, INK, 11)
  + line(MAST, t(M.steel), 5.4)
  + joint(-21, -101, 8, t !== near);

const near = tint(false), distant = tint(true);

const wings = () => {
  const hub = bag('bag', 'hub', C, () => [
    plate(rp([[-26, -30, 8], [8, -34, 8], [12, 20, 8], [-18, 26, 8]]), C.main, { s: 7 }) + bolt(-10, -14, 3)
    + loadline(-6, 6, 6, C.accent),
    [-60, -120],
  ]);
  const open = (bone, pivot, draw) => ({ layer: 'Bag', bone, parent: 'bag', pivot, draw });
  return {
    ...hub,
    parts: [
      open('wing_in', [4, -16], `<g transform="translate(10 -14) rotate(14) scale(.8)">${wing(distant)}</g>`),
      open('wing_out', [-8, -10], `<g transform="translate(-8 -8) rotate(-9) scale(.9)">${wing(near)}</g>`),
      ...hub.parts,
    ],
  };
};

/** The other end of the rope once held a ship. Now it is the ship. */
const lance = c => ({
  muzzle: [166, -13],
  draw: rod('M30-13H140', M.steel, 9)
    + line('M30-15H136', '#D9E0EA', 2)
    + plate(rp([[62, -9], [100, -9], [92, 2], [104, 13], [62, 15]], 0.5), B.coral, {
      s: 0, h: 0, ow: 2.6,
      in: path(rp([[74, -20], [86, -20], [86, 30], [74, 30]], 0), B.foam),
    })
    + plate(rp([[-56, -24, 4], [52, -27, 4], [66, -13, 4], [24, 2, 4], [-12, 2, 4], [-50, 10, 5]]), c.main, { s: 6 })
    + path(rp([[-34, -24], [-16, -24], [-24, 6], [-40, 8]], 1), c.accent)
    + plate(circ(14, 12, 15), M.brass, { s: 4 })
    + path(circ(14, 12, 5), INK)
    + line('M3 8q10-9 22 0M2 15q12 9 24 0', INK, 1.8)
    + plate(rp([[118, -13], [106, -34], [128, -27], [176, -13], [128, 1], [106, 8]], 1.5), B.coral, { s: 5, h: 1.8 })
    + groove('M126-13h34'),
});

/** Small keels stand out behind the calves when she runs before the wind. */
const keeled = piece => {
  const fin = t =>
    plate(rp([[-14, 56, 3], [-54, 40, 2], [-42, 62, 3], [-20, 84, 3]]), t(B.coral), {
      s: 5,
      in: path(rp([[-60, 30], [-38, 30], [-30, 80], [-60, 80]], 0), t(M.navy)),
    });
  const at = (x, draw) => `<g transform="translate(${x} -134)">${draw}</g>`;
  return redraw(piece, {
    shin_out: draw => at(-18, fin(near)) + draw,
    shin_in: draw => at(18, fin(distant)) + draw,
  });
};

const bow = armor(
  'armor',
  'bow',
  C,
  c =>
    plate(rp([[-26, -22, 5], [46, -36, 3], [86, -22, 2], [34, 20, 8], [-18, 22, 6]]), c.main, {
      s: 7,
      in: path(rp([[-40, 4], [110, -16], [110, 40], [-40, 40]], 0), c.trim)
        + path(rp([[-40, -4], [110, -24], [110, -16], [-40, 4]], 0), c.accent),
    }) + bolt(-12, -10) + bolt(30, -20),
);

export const kittiwake = () => {
  const chest = body('body', 'light', C);
  return whole('suit_kittiwake', {
    legs: keeled(legs('legs', 'light', C)),
    body: chest,
    weapon: weapon('weapon', 'lance', C, { shape: 'fin', form: lance }),
    bag: wings(),
    armor: bow,
  });
};
