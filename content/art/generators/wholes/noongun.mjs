// Twelve o'clock. The monument turns out to have been a lid, and under it lies the gun that the whole town sets its watches by.
import { PAL, INK, rp, sp, circ, box, path, line, plate } from '../ink.mjs';
import { bolt, loadline, weapon } from '../mecha.mjs';
import { noongun as asleep } from '../suits/noongun.mjs';
import { SMALL, FLAT, redraw } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';

const M = PAL.material, B = PAL.base, C = { main: M.brass, trim: M.navy, accent: B.coral };

/** Longer than the square in which it stood. */
const great = c => ({
  muzzle: [190, -20],
  draw: plate(circ(-176, -18, 13), c.main, { s: 4 })
    + plate(
      sp([
        [-166, -54, 1], [-120, -66], [-60, -66], [30, -58], [140, -48, 1], [140, 8, 1], [30, 20], [-60, 30], [-120, 30],
        [-166, 18, 1], [-174, -18],
      ]),
      c.main,
      { s: 18, h: 4, in: path(box(-20, -90, 22, 140, 0), c.trim) },
    )
    + [-128, -70, 58, 104].map(x =>
      plate(box(x, -69 + Math.abs(x + 90) * 0.07, 14, 102 - Math.abs(x + 90) * 0.17, 4), c.main, { s: 5, h: 1.8 })
    ).join('')
    + plate(
      sp([[130, -50, 1], [150, -50], [174, -66, 1], [186, -62], [186, 22], [174, 26, 1], [150, 10], [130, 10, 1]]),
      c.main,
      { s: 9, h: 3 },
    )
    + plate(circ(186, -20, 10, 38), INK, FLAT)
    + path(circ(188, -20, 6, 27), c.accent)
    + path(circ(189, -20, 3, 14), '#FFE08A')
    + line('M-146-66q-6-24 16-30', INK, 8)
    + line('M-146-66q-6-24 16-30', '#E5D3A6', 4)
    + path(circ(-128, -97, 9), c.accent)
    + path(circ(-129, -98, 4), '#FFF3C9')
    + plate(rp([[-6, 14, 3], [40, 10, 3], [34, 38, 3], [0, 38, 3]]), c.trim, SMALL)
    + loadline(30, -22, 11, c.trim)
    + bolt(-98, -18, 3.4)
    + bolt(-40, -18, 3.4),
});

/** The shot for the rest of the month, stacked as the regulations have it. */
const shot = {
  sockets: { fire_1: [-60, -90] },
  parts: [
    {
      layer: 'Bag', bone: 'bag', parent: 'body', pivot: [0, 0],
      draw: [[-96, -30], [-64, -30], [-32, -30], [-80, -57], [-48, -57], [-64, -84]]
        .map(([x, y]) => plate(circ(x, y, 17), M.gun, { s: 6, h: 2.4 }))
        .join('')
        + plate(rp([[-122, -16, 3], [2, -18, 3], [4, 4, 3], [-114, 6, 3]]), '#A9683F', { s: 6 })
        + plate(box(-40, 0, 44, 26, 5), M.gun, { s: 5 }),
    },
  ],
};

export const noongun = () => {
  const [legs, body, old] = asleep();
  const caps = Object.fromEntries(old.parts.map(part => [part.bone, part.draw]));
  return whole('suit_noongun', {
    legs, body,
    weapon: redraw(weapon('weapon', 'great', C, { shape: 'block', form: great }), {
      armA: () => caps.armA,
      armB: () => caps.armB,
    }),
    bag: shot,
  });
};
