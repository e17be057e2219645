// Seven torches were never enough. All lamps of the service bloom at once, and nobody near her has to be afraid of the dark.
import { PAL, INK, circ, box, path, line, at, plate, rod, sp } from '../ink.mjs';
import { legs, body, weapon, bolt } from '../mecha.mjs';
import { stairLeg, lanternBody, lensRifle } from '../suits/keeper.mjs';
import { whole } from './figure.mjs';

const M = PAL.material, livery = { main: M.hull, trim: M.brass, accent: M.buoy }, LIGHT = '#FFE08A', WARM = '#FFF3C4';

const lamp = (x, y, k) =>
  at(
    x, y,
    plate(box(-17, 4, 34, 40, 5), WARM, { s: 0, h: 0, in: path(circ(0, 26, 15), LIGHT) + path(circ(0, 26, 8), '#FFFFFF') })
      + line('M-7 4v40M7 4v40', INK, 2.4)
      + plate(sp([[-24, 6, 1], [-14, -6], [0, -14], [14, -6], [24, 6, 1]]), M.brass, { s: 4 })
      + plate(box(-21, 42, 42, 9, 4), M.brass, { s: 3 }),
    k,
  );

/** Where they hang, seen from the joint on her back: the stalk rises, bends over, and ends in a light. */
const stalk = (x, y, lift, k = 1) => {
  const d = `M-16-20Q${x * 0.42} ${y - lift} ${x} ${y - 14}`;
  return rod(d, M.gun, 6) + lamp(x, y, k);
};

const posy = (bone, ...stalks) => ({
  layer: 'Bag', bone, parent: 'bag', pivot: [-16, -20],
  draw: stalks.map(([x, y, _, k]) => path(circ(x, y + 26 * k, 46 * k), LIGHT, 'opacity=".3"')).join('')
    + stalks.map(s => stalk(...s)).join(''),
});

const lamps = {
  sockets: { fire_1: [-60, -140] },
  parts: [
    posy('lamps_in', [196, -92, 120, 0.82], [172, -30, 90, 0.7]),
    posy('lamps_out', [-58, -134, 34, 0.86], [-118, -92, 58, 1], [-146, -16, 60, 0.94], [-104, 40, 34, 0.8]),
    {
      layer: 'Bag', bone: 'bag', parent: 'body', pivot: [0, 0],
      draw: plate(box(-42, -42, 48, 66, 8), M.hull, { s: 8, in: path(box(-60, -6, 90, 11, 0), M.buoy) }) + bolt(-30, -28)
        + bolt(-8, -28) + plate(circ(-18, 12, 6), LIGHT, { s: 0, h: 0, ow: 2.4 }),
    },
  ],
};

export const keeper = () =>
  whole('suit_keeper', {
    legs: legs('legs', 'medium', livery, stairLeg),
    body: body('body', 'medium', livery, lanternBody),
    weapon: weapon('weapon', 'lens', livery, { shape: 'round', damage: 'energy', form: lensRifle }),
    bag: lamps,
  });
