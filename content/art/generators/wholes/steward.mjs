// Service begins. The urn was only the lid: the whole galley is one pot, with a spout that reaches every table.
import { PAL, INK, rp, sp, circ, path, line, plate, rod, times } from '../ink.mjs';
import { legs, body, weapon, bolt, groove, loadline, port } from '../mecha.mjs';
import { LIVERY } from '../../mecha/catalogue.mjs';
import { SMALL, FLAT } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';

const M = PAL.material, B = PAL.base, C = LIVERY.steward, STEEL = '#C9D3E0', WOOD = '#B9804F', FLARE = '#F58A3C';

const steam = (x, y, k = 1) => line(`M${x} ${y}q${-11 * k}-11 0-21t-2-20`, B.foam, 5, 'opacity=".85"');

/** Round, and polished every morning. */
const pot = c => ({
  sockets: {
    arm_out: [-32, -70], arm_in: [44, -76], bag: [-62, -66], player: [8, -97], armor: [34, -50], addon: [6, -52],
    BodyArea: [-56, -146, 130, 270], head: [8, -196],
  },
  // The lid stands open above her.
  back: rod('M-46-70Q-64-140-40-176', M.steel, 7)
    + rod('M58-80Q78-140 56-176', M.steel, 5)
    + plate(rp([[-42, -70, 8], [-40, -138, 12], [-24, -146, 8], [34, -144, 8], [44, -128, 8], [46, -76, 6]]), '#2A3354', { s: 6 })
    + steam(-30, -206)
    + steam(48, -204, -1)
    + plate(circ(8, -200, 11), WOOD, SMALL)
    + plate(sp([[-66, -166, 1], [-52, -180], [-14, -192], [30, -192], [68, -180], [82, -166, 1]]), c.main, { s: 7 })
    + plate(rp([[-72, -168, 4], [88, -168, 4], [82, -156, 4], [-66, -156, 4]]), STEEL, { s: 4 }),
  front: plate(
    sp([
      [-34, 6, 1], [-72, -14], [-84, -50], [-66, -86, 1], [-10, -78], [24, -78], [82, -88, 1], [98, -52], [84, -14], [38, 6, 1],
    ]),
    STEEL,
    {
      s: 12,
      in: path(sp([[-110, -22, 1], [-40, -12], [50, -12], [120, -24, 1], [120, 30, 1], [-110, 30, 1]]), c.main)
        + line('M-110-22Q0 0 120-24', INK, 2.4)
        + path(
          sp([[-110, -32, 1], [-40, -22], [50, -22], [120, -34, 1], [120, -26, 1], [50, -14], [-40, -14], [-110, -24, 1]]),
          c.accent,
        )
        + line('M-68-64Q-72-46-62-30', '#FFFFFF', 7, 'opacity=".85"'),
    },
  )
    + plate(rp([[-72, -96, 5], [86, -98, 5], [90, -82, 5], [-74, -80, 5]]), c.main, { s: 4 })
    + port(40, -54, 11)
    + loadline(70, -50, 8, c.accent)
    + bolt(-60, -88)
    + bolt(74, -90),
});

/** What the pot is carried by, and the three taps: hot, hotter, and do not touch. */
const handle = () => ({
  sockets: { fire_1: [-60, -96] },
  parts: [
    {
      layer: 'Bag', bone: 'bag', parent: 'body', pivot: [0, 0],
      draw: rod('M2-44C-34-104-112-84-104-18C-100 22-52 44-14 34', C.main, 13)
        + rod('M-96-50C-106-20-96 6-78 18', WOOD, 17)
        + line('M-103-32l18 4M-105-12l18-2M-98 6l16-8', INK, 2)
        + times(
          3,
          i =>
            rod(`M-14 ${-34 + i * 24}h-24v9`, M.brass, 5)
            + plate(circ(-32, -43 + i * 24, 5.5), [M.buoy, FLARE, B.coral][i], FLAT),
        ),
    },
  ],
});

const RICE = [[152, -62, 6], [164, -74, 5], [170, -58, 5.5], [160, -48, 4], [180, -68, 4]];

/** A spout as long as her reach. It pours puffed rice. */
const spout = c => ({
  muzzle: [150, -60],
  draw:
    RICE.map(([x, y, r]) =>
      path(circ(x, y, r + 2), INK) + path(circ(x, y, r), '#FFF8E6') + path(circ(x - r * 0.3, y - r * 0.3, r * 0.35), '#FFFFFF')
    ).join('')
    + plate(
      sp([
        [-34, -30, 1], [12, -28], [54, -34], [82, -60], [112, -74], [150, -74, 1], [154, -46, 1], [124, -48], [102, -36],
        [82, -2], [46, 20], [-6, 24], [-40, 16, 1],
      ]),
      STEEL,
      {
        s: 9,
        in: path(rp([[30, -60], [48, -60], [60, 40], [42, 40]], 0), c.main)
          + line('M30-60L42 40M48-60L60 40', INK, 2.2)
          + line('M-24-20Q40-18 66-36T118-65', '#FFFFFF', 4, 'opacity=".85"'),
      },
    )
    + plate(rp([[142, -80, 3], [156, -80, 3], [160, -40, 3], [146, -40, 3]]), M.brass, SMALL)
    + plate(rp([[-44, -36, 5], [-18, -38, 5], [-18, 26, 5], [-48, 24, 5]]), c.main, { s: 5 })
    + bolt(-32, -26)
    + bolt(-32, 14)
    + groove('M70-6Q92-26 100-40'),
});

export const steward = () =>
  whole('suit_steward', {
    legs: legs('legs', 'medium', C),
    body: body('body', 'medium', C, pot),
    weapon: weapon('weapon', 'spout', C, { shape: 'block', form: spout }),
    bag: handle(),
  });
