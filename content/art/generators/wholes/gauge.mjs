// Nine hundred and sixty hectopascals. The cloud that followed her has moved in over the whole station.
import { PAL, INK, rp, sp, box, path, line, plate, rod, times } from '../ink.mjs';
import { gauge as asleep } from '../suits/gauge.mjs';
import { SMALL } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';

const M = PAL.material, B = PAL.base, ZAP = PAL.damage.electric, GREY = '#7786AE';
const flash = d => line(d, INK, 12) + line(d, ZAP, 7) + line(d, '#FFFFFF', 2.6);

/** Measured from the joint on her back. */
const storm = [
  {
    layer: 'Bag', bone: 'rain', parent: 'bag', pivot: [70, -90],
    draw: line(
      [[-104, 0], [-86, 18], [-68, 4], [-50, 22], [190, 8], [208, 24], [226, 2]]
        .map(([x, y]) => times(5, i => `M${x - i * 5} ${-52 + y + i * 32}l-3 15`))
        .join(''),
      '#4E93D6',
      4.4,
      'opacity=".9"',
    ),
  },
  {
    layer: 'Bag', bone: 'cloud', parent: 'bag', pivot: [70, -120],
    draw: flash('M-112-70l14 30-18 6 20 38')
      + flash('M216-74l-12 26 17 5-18 32')
      + plate(
        sp([
          [-130, -62, 1], [-142, -88], [-118, -110], [-100, -108, 1], [-92, -134], [-56, -138], [-42, -126, 1], [-22, -150],
          [38, -155], [66, -138, 1], [92, -152], [140, -146], [150, -126, 1], [186, -134], [214, -112], [210, -98, 1], [242, -92],
          [244, -66], [226, -60, 1], [190, -68], [120, -58], [40, -68], [-40, -58],
        ]),
        GREY,
        {
          s: 15, h: 4,
          in: line('M-112-86Q-96-100-78-88M-46-108Q-18-130 12-116M108-126Q130-136 148-122M176-96Q196-106 212-90', '#A9B6D6', 5)
            + path(
              sp([[-150, -70, 1], [-60, -80], [40, -74], [140, -82], [260, -74, 1], [260, -30, 1], [-150, -30, 1]]),
              '#5A6890',
            ),
        },
      ),
  },
];

/** Emptied three years ago; as of today, full. */
const brim = {
  layer: 'Bag', bone: 'bag', parent: 'body', pivot: [0, 0],
  draw: plate(rp([[-92, -94, 3], [-2, -94, 3], [-18, -64, 3], [-76, -64, 3]]), M.buoy, { s: 6, h: 2.4 })
    + plate(box(-76, -66, 58, 92, 8), '#D3EEF0', {
      s: 7, h: 0,
      in: path('M-80-56h70v90h-70z', '#4E8FD0') + line('M-80-56h70', '#A9D8F5', 4)
        + line(times(7, i => `M-76 ${-50 + i * 10}h${i % 2 ? 9 : 15}`), INK, 2.2)
        + line('M-30-58v74', '#FFFFFF', 5, 'opacity=".8"'),
    })
    + plate(box(-84, 14, 74, 17, 5), M.gun, { s: 4 })
    + plate(rp([[-24, -30, 3], [6, -26, 3], [6, -10, 3], [-24, -6, 3]]), M.gun, SMALL)
    + rod('M-88-94q-10 12 0 22', '#4E8FD0', 4)
    + line('M-70-72l-2 4', B.foam, 3),
};

export const gauge = () => {
  const [legs, body, weapon] = asleep();
  return whole('suit_gauge', { legs, body, weapon, bag: { sockets: { fire_1: [-48, -110] }, parts: [...storm, brim] } });
};
