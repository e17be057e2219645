// Section three of the breakwater has caught its wave: she stands on her board, and its nose keeps off what she used to parry.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate, rod, times } from '../ink.mjs';
import { legs, body, weapon, armor, bolt, groove, loadline, hazard } from '../mecha.mjs';
import { LIVERY } from '../../mecha/catalogue.mjs';
import { SMALL, FLAT, tint } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';

const M = PAL.material, B = PAL.base, C = LIVERY.breakwater, DECK = 26;

const wheel = x => ({
  layer: 'InLeg', bone: `wheel_${x < 0 ? 'back' : x > 60 ? 'front' : 'mid'}`, parent: 'board', pivot: [x, -10],
  draw: plate(circ(x, -10, 10), M.rubber, { s: 3, h: 1.4 }) + plate(circ(x, -10, 4), M.steel, FLAT) + line(`M${x - 7}-10h4M${x + 7}-10h-4`, M.steel, 2.4),
});

/** Its nose curls up as high as her chest. */
const board = {
  layer: 'InLeg', bone: 'board', parent: 'figure', pivot: [0, -14],
  draw:
    plate(
      sp([
        [-196, -44, 1], [-176, -30], [-110, -DECK], [60, -DECK], [122, -40], [150, -84], [150, -150, 1], [176, -128], [184, -74], [158, -26],
        [112, -12], [-120, -12], [-180, -24],
      ]),
      C.main,
      {
        s: 7,
        in:
          path(sp([[-220, -36, 1], [-110, -20], [70, -20], [130, -32], [164, -76], [164, -170, 1], [172, -170, 1], [176, -70], [140, -22], [80, -12], [-220, -12, 1]]), B.foam)
          + path(rp([[-150, -60], [-128, -60], [-136, 0], [-158, 0]], 0), B.coral)
          + path(rp([[-118, -60], [-108, -60], [-116, 0], [-126, 0]], 0), B.coral),
      },
    )
    + line('M112-18Q156-34 168-84', INK, 2),
};

const rocket = (x, y, turn) =>
  at(
    x, y,
    plate(rp([[-9, 4, 2], [-9, -30, 3], [0, -52, 3], [9, -30, 3], [9, 4, 2]]), B.coral, { s: 4, in: path(box(-12, -12, 24, 8, 0), B.foam) }),
    1, turn,
  );

/** Delivery note: carrots. They are ripe. */
const crate = () => ({
  sockets: { fire_1: [-30, -116] },
  parts: [
    {
      layer: 'Bag', bone: 'bag', parent: 'body', pivot: [0, 0],
      draw:
        [-52, -30, -8, 14, 34].map((turn, i) => rocket(-56 + i * 14, -66 - [0, 8, 12, 9, 2][i], turn)).join('')
        + plate(rp([[-66, -74, 2], [-104, -62, 4], [-98, -46, 4], [-62, -58, 2]]), C.trim, { s: 4 })
        + plate(rp([[-68, -68, 5], [8, -72, 5], [10, 14, 5], [-60, 20, 5]]), M.rust, { s: 9, in: line(times(6, i => `M${-56 + i * 11}-90v130`), '#8A4736', 4) })
        + loadline(-28, -26, 11, B.foam),
    },
  ],
});

/** Half anchor, half paddle. */
const paddle = c => ({
  muzzle: [130, -34],
  draw:
    line('M-74 34L104-34', INK, 15)
    + line('M-74 34L104-34', M.brass, 9)
    + plate(sp([[-70, 22, 1], [-84, 20], [-118, 38], [-122, 56], [-104, 62], [-68, 44, 1]]), M.teal, { s: 5, in: path(box(-112, 20, 12, 50, 0), B.foam) })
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
    parts: feet.parts.map(part => ({ ...part, pivot: [part.pivot[0], part.pivot[1] - DECK + 4], draw: at(0, -DECK + 4, part.draw) })),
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
