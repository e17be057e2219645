// The signal station dressed overall: every flag of the locker flies at once, and the range is taken from the top of a mast.
import { PAL, INK, rp, circ, box, path, line, at, plate, rod, times, f } from '../ink.mjs';
import { legs, body, weapon, armor } from '../mecha.mjs';
import { LIVERY } from '../../mecha/catalogue.mjs';
import { SMALL, FLAT } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';

const M = PAL.material, B = PAL.base, C = LIVERY.heron, BLUE = '#3F73C4';

const FLAGS = [
  path(box(0, 0, 30, 25, 0), M.buoy) + path(box(15, 0, 15, 25, 0), BLUE),
  path(box(0, 0, 30, 25, 0), BLUE) + path(box(9, 7, 12, 11, 0), B.foam),
  path(box(0, 0, 30, 25, 0), M.buoy) + path(circ(15, 12.5, 7), INK),
  path(box(0, 0, 30, 25, 0), B.foam) + path(box(0, 0, 30, 8, 0), B.coral) + path(box(0, 17, 30, 8, 0), B.coral),
  path(box(0, 0, 30, 25, 0), B.coral) + path(rp([[0, 0], [30, 0], [0, 25]], 0), B.foam),
];

/** Flags hang from a line between two points that sags a little, n of them. */
const string = ([x1, y1], [x2, y2], n, first, sag = 14) => {
  const mid = [(x1 + x2) / 2 - (y1 - y2) * 0.06, (y1 + y2) / 2 + sag];
  const on = t => [0, 1].map(i => (1 - t) ** 2 * [x1, y1][i] + 2 * t * (1 - t) * mid[i] + t * t * [x2, y2][i]);
  return (
    line(`M${x1} ${y1}Q${mid.map(f).join(' ')} ${x2} ${y2}`, INK, 2.6)
    + times(n, i => {
      const [x, y] = on((i + 0.5) / n), [u, v] = on((i + 0.6) / n), turn = (Math.atan2(v - y, u - x) * 180) / Math.PI;
      return at(
        x, y,
        at(-15, 0, FLAGS[(i + first) % 5] + line(box(0, 0, 30, 25, 1), INK, 2.8)),
        1,
        Math.abs(turn) > 90 ? turn + 180 : turn,
      );
    })
  );
};

/** The locker is open and empty. */
const mast = () => ({
  sockets: { fire_1: [-4, -146] },
  parts: [
    {
      layer: 'Bag', bone: 'string_out', parent: 'bag', pivot: [-4, -136],
      draw: string([-6, -136], [-160, -12], 5, 0, 6),
    },
    {
      layer: 'Bag', bone: 'bag', parent: 'body', pivot: [0, 0],
      draw: rod('M-44 4L-162-13', M.steel, 5)
        + rod('M-4 0V-136', M.steel, 7)
        + plate(circ(-4, -141, 7), C.accent, SMALL)
        + plate(rp([[-46, -38, 3], [-70, -66, 3], [-16, -78, 3], [6, -40, 3]]), C.trim, { s: 4 })
        + plate(box(-48, -40, 56, 66, 6), C.main, { s: 8 })
        + times(6, i => path(circ(-34 + (i % 2) * 19, -25 + (i >> 1) * 19, 6.5), INK)),
    },
  ],
});

const ahead = (bone, draw) => ({ layer: 'Bag', bone, parent: 'body', pivot: [-44, -194], draw });
const bowsprit = [
  ahead('bowsprit', rod('M30-60L144-109', M.steel, 6)),
  ahead('string_in', string([-42, -194], [142, -108], 5, 2, 4)),
];

const longShot = c => ({
  muzzle: [178, -13],
  draw: rod('M104-8L122 22M108-8L140 16', M.gun, 3)
    + plate(box(44, -19, 124, 12, 2), M.hull, {
      s: 3, h: 0, ow: 2.8,
      in: times(5, i => path(box(62 + i * 22, -20, 11, 14, 0), c.main)),
    })
    + plate(rp([[158, -25], [182, -22], [182, -4], [158, -1]], 2), c.accent, { ...SMALL, ow: 2.8 })
    + line('M166-22v18M174-22v17', INK, 2)
    + plate(rp([[-56, -22, 4], [56, -25, 4], [66, -6, 4], [20, 1, 4], [-18, 1, 4], [-58, 14, 5]]), c.main, { s: 6 })
    + plate(rp([[18, -1], [36, -3], [33, 22], [19, 24]], 3), c.trim, SMALL)
    + path(rp([[22, -18], [52, -19], [55, -13], [22, -12]], 1), c.accent)
    + rod('M12-26v-10M48-26v-10', M.gun, 3)
    + plate(rp([[-14, -46], [52, -49], [76, -56], [76, -28], [52, -35], [-14, -36]], 2), M.brass, { ...SMALL, s: 4, ow: 2.8 })
    + plate(circ(77, -42, 5.5, 14), M.glass, FLAT)
    + line('M4-46v9M52-49v14', INK, 2),
});

export const heron = () =>
  whole('suit_heron', {
    legs: legs('legs', 'light', C),
    body: body('body', 'light', C),
    weapon: weapon('weapon', 'range', C, { shape: 'fin', form: longShot }),
    bag: mast(),
    armor: armor('armor', 'bow', C),
    more: bowsprit,
  });
