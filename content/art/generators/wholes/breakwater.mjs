// Section three of the breakwater has caught its wave: she stands on her board, and its nose keeps off what she used to parry.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate, times } from '../ink.mjs';
import { legs, body, weapon, armor, loadline } from '../mecha.mjs';
import { LIVERY } from '../../mecha/catalogue.mjs';
import { FLAT } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';

const M = PAL.material, B = PAL.base, C = LIVERY.breakwater, DECK = 34;

const wheel = x => ({
  layer: 'InLeg', bone: `wheel_${x < 0 ? 'back' : x > 60 ? 'front' : 'mid'}`, parent: 'board', pivot: [x, -12],
  draw: plate(circ(x, -12, 12), M.buoy, { s: 3, h: 1.4 })
    + plate(circ(x, -12, 5), M.gun, FLAT)
    + line(`M${x - 9}-12h3M${x + 9}-12h-3M${x}-21v3M${x}-3v-3`, INK, 2),
});

/** Its nose curls up as high as her chest. */
const board = {
  layer: 'InLeg', bone: 'board', parent: 'figure', pivot: [0, -14],
  draw: plate(
    sp([
      [-196, -56, 1], [-176, -40], [-110, -DECK], [60, -DECK], [122, -48], [150, -92], [150, -158, 1], [176, -136], [184, -82],
      [158, -34], [112, -17], [-120, -17], [-180, -32],
    ]),
    C.main,
    {
      s: 7,
      in: path(
        sp([
          [-220, -50, 1], [-110, -27], [70, -27], [130, -40], [164, -84], [164, -178, 1], [172, -178, 1], [176, -78], [140, -28],
          [80, -17], [-220, -17, 1],
        ]),
        B.foam,
      )
        + path(rp([[-150, -60], [-128, -60], [-136, 0], [-158, 0]], 0), B.coral)
        + path(rp([[-118, -60], [-108, -60], [-116, 0], [-126, 0]], 0), B.coral),
    },
  )
    + line('M112-25Q156-42 168-92', INK, 2),
};

const rocket = (x, y, turn) =>
  at(
    x, y,
    plate(rp([[-9, 4, 2], [-9, -30, 3], [0, -52, 3], [9, -30, 3], [9, 4, 2]]), B.coral, {
      s: 4,
      in: path(box(-12, -12, 24, 8, 0), B.foam),
    }),
    1, turn,
  );

/** Delivery note: carrots. They are ripe. */
const crate = () => ({
  sockets: { fire_1: [-30, -116] },
  parts: [
    {
      layer: 'Bag', bone: 'bag', parent: 'body', pivot: [0, 0],
      draw: [-52, -30, -8, 14, 34].map((turn, i) => rocket(-56 + i * 14, -66 - [0, 8, 12, 9, 2][i], turn)).join('')
        + plate(rp([[-66, -74, 2], [-104, -62, 4], [-98, -46, 4], [-62, -58, 2]]), C.trim, { s: 4 })
        + plate(rp([[-68, -68, 5], [8, -72, 5], [10, 14, 5], [-60, 20, 5]]), M.rust, {
          s: 9,
          in: line(times(6, i => `M${-56 + i * 11}-90v130`), '#8A4736', 4),
        })
        + loadline(-28, -26, 11, B.foam),
    },
  ],
});

/** Half anchor, half paddle. */
const paddle = c => ({
  muzzle: [130, -34],
  draw: line('M-74 34L104-34', INK, 15)
    + line('M-74 34L104-34', M.brass, 9)
    + plate(sp([[-70, 22, 1], [-84, 20], [-118, 38], [-122, 56], [-104, 62], [-68, 44, 1]]), M.teal, {
      s: 5,
      in: path(box(-112, 20, 12, 50, 0), B.foam),
    })
    + plate(
      sp([
        [92, -46, 1], [112, -52, 1], [118, -34], [136, -46], [132, -82], [114, -92, 1], [150, -114, 1], [162, -64], [148, -18],
        [118, -2], [134, 20], [164, 20, 1], [148, 42, 1], [108, 34], [90, -6], [86, -30, 1],
      ]),
      c.main,
      { s: 9 },
    )
    + path(rp([[98, -38], [112, -42], [116, -28], [102, -22]], 2), B.foam),
});

const standing = () => {
  const feet = legs('legs', 'heavy', C);
  return {
    ...feet,
    sockets: { body: [feet.sockets.body[0], feet.sockets.body[1] - DECK + 4] },
    parts: feet.parts.map(part => ({
      ...part,
      pivot: [part.pivot[0], part.pivot[1] - DECK + 4],
      draw: at(0, -DECK + 4, part.draw),
    })),
  };
};

export const breakwater = () => {
  const feet = standing();
  return whole('suit_breakwater', {
    legs: { ...feet, parts: [wheel(-130), wheel(0), wheel(104), board, ...feet.parts] },
    body: body('body', 'heavy', C),
    weapon: weapon('weapon', 'paddle', C, { shape: 'block', gc: { main: M.coral, trim: M.navy, accent: M.buoy }, form: paddle }),
    bag: crate(),
    armor: armor('armor', 'plate', C),
  });
};
