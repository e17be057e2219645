// Airworthy again, from the propeller to the tail that had been in the store for large items. She walks all the same.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate, rod } from '../ink.mjs';
import { bolt } from '../mecha.mjs';
import { pigeon as asleep } from '../suits/pigeon.mjs';
import { SMALL } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';

const M = PAL.material, B = PAL.base, GREEN = M.moss, BLUE = '#3F73C4';

const parcel = (x, y, w, h, turn, paper = '#D9A66B') =>
  at(
    x, y,
    plate(box(-w / 2, 0, w, h, 3), paper, {
      s: 5, h: 1.6,
      in: path(box(-3.5, -2, 7, h * 2, 0), B.foam) + path(box(-w, h / 2 - 3, w * 2, 7, 0), B.foam),
    }),
    1, turn,
  );

const tail = {
  sockets: { fire_1: [-70, 40] },
  parts: [
    {
      layer: 'Bag', bone: 'parcels', parent: 'bag', pivot: [-70, 4],
      draw: [[-42, 8], [-84, 2], [-122, -4]].map(([x, y]) => line(`M${x} ${y}v14`, INK, 3.4)).join('')
        + parcel(-42, 20, 36, 30, 4)
        + parcel(-84, 14, 30, 26, -5, '#F1E3C4')
        + parcel(-122, 8, 24, 22, 6),
    },
    {
      layer: 'Bag', bone: 'bag', parent: 'body', pivot: [0, 0],
      draw: plate(sp([[-128, -34, 1], [-170, -106], [-190, -110, 1], [-196, -70], [-182, -26, 1]]), B.coral, {
        s: 7,
        in: path(rp([[-210, -88], [-120, -88], [-120, -74], [-210, -74]], 0), B.foam)
          + path(rp([[-210, -60], [-120, -60], [-120, -46], [-210, -46]], 0), BLUE),
      })
        + plate(sp([[10, -40, 1], [-50, -44], [-186, -36, 1], [-194, -22], [-180, -12, 1], [-60, 16], [10, 28, 1]]), GREEN, {
          s: 9, h: 2.6,
          in: path(sp([[-220, -18, 1], [-60, -4], [20, 4, 1], [20, 40, 1], [-220, 40, 1]]), M.hull)
            + line('M-220-18Q-90-8 20 4', INK, 2.2),
        })
        + plate(rp([[-206, -34, 5], [-140, -30, 5], [-144, -20, 4], [-204, -22, 4]]), GREEN, { s: 4 })
        + plate(circ(-58, -16, 15), B.foam, SMALL)
        + line('M-67-18q0-6 6-6h9M-52-28l5 4-5 4M-50-13q0 5-6 5h-8', B.coral, 3)
        + bolt(-110, -24)
        + bolt(-22, -28),
    },
  ],
};

/** As tall as the letter slot is low. */
const propeller = [
  {
    layer: 'Body', bone: 'propeller', parent: 'body', pivot: [104, -56],
    draw: plate(sp([[98, -56, 1], [94, -92], [100, -130], [110, -134, 1], [118, -100], [112, -56, 1]]), '#B9804F', {
      s: 5,
      in: path(box(80, -140, 50, 16, 0), M.buoy),
    })
      + plate(sp([[98, -56, 1], [92, -18], [100, 18], [108, 22, 1], [116, -14], [112, -56, 1]]), '#B9804F', {
        s: 5,
        in: path(box(80, 8, 50, 18, 0), M.buoy),
      }),
  },
  {
    layer: 'Body', bone: 'spinner', parent: 'body', pivot: [104, -56],
    draw: plate(sp([[86, -78, 1], [110, -74], [128, -56], [110, -38], [86, -34, 1]]), B.coral, { s: 6 })
      + line('M98-76v40', INK, 2),
  },
];

const lowerWing = {
  layer: 'Bag', bone: 'wing_low', parent: 'body', pivot: [0, -20],
  draw: rod('M-70-24L-96-176M94-26L106-180', M.steel, 5)
    + line('M-70-24L106-180M94-26L-96-176', INK, 2)
    + plate(rp([[-118, -34, 9], [0, -24, 3], [120, -34, 9], [118, -16, 8], [0, -6, 3], [-114, -16, 8]]), GREEN, {
      s: 6,
      in: path('M-130-60h34v70h-34zM100-60h40v70h-40z', B.coral) + path('M-96-60h7v70h-7zM93-60h7v70h-7z', B.foam),
    }),
};

export const pigeon = () => {
  const [legs, body, weapon] = asleep();
  return whole('suit_pigeon', { legs, body, weapon, bag: tail, more: [lowerWing, ...propeller] });
};
