// This train has no last stop: it brings its own cable, and a second car for whoever is still at the platform.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate, rod, times } from '../ink.mjs';
import { legs, body, weapon, bolt } from '../mecha.mjs';
import { platformLeg, cabinBody, ticketPunch } from '../suits/conductor.mjs';
import { SMALL, FLAT, redraw } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';

const M = PAL.material, B = PAL.base, C = { main: M.coral, trim: M.hull, accent: M.buoy }, WINDOW = '#BFE6E4';
const TOP = -198, BACK = -190, FRONT = 168; // of the cable, seen from the hip

const pulley = x =>
  plate(circ(x, TOP, 19), C.accent, { s: 6 })
  + line(times(3, i => `M${x} ${TOP}l${[0, 10, -10][i]} ${[-12, 6, 6][i]}`), INK, 4)
  + plate(circ(x, TOP, 6.5), M.gun, FLAT);

const cable = {
  layer: 'InArm', bone: 'cable', parent: 'body', pivot: [8, TOP],
  draw: line(`M${BACK} ${TOP - 17}H${FRONT}M${BACK} ${TOP + 17}H${FRONT}`, INK, 8)
    + line(`M${BACK} ${TOP - 17}H${FRONT}M${BACK} ${TOP + 17}H${FRONT}`, M.steel, 3.4)
    + pulley(BACK)
    + pulley(FRONT)
    + rod(`M-46-150L-66 ${TOP + 20}M64-150L84 ${TOP + 20}`, M.gun, 6),
};

/** Forty seats. Thirty-nine of them are for others. */
const second = {
  layer: 'InArm', bone: 'car', parent: 'body', pivot: [-132, TOP + 22],
  draw: rod(`M-132 ${TOP + 22}v40`, M.gun, 7)
    + [-146, -118].map(x => plate(circ(x, TOP + 22, 8), M.rubber, SMALL)).join('')
    + plate(box(-184, TOP + 58, 104, 108, 14), C.main, {
      s: 9,
      in: path(box(-200, TOP + 122, 130, 16, 0), C.trim) + line(`M-200 ${TOP + 122}h130M-200 ${TOP + 138}h130`, INK, 2),
    })
    + [-174, -130].map(x =>
      plate(box(x, TOP + 74, 38, 38, 6), WINDOW, {
        s: 0, h: 0, ow: 2.6,
        in: path(`M${x} ${TOP + 112}l20-44h9l-20 44z`, '#FFFFFF', 'opacity=".55"')
          + path(box(x + 8, TOP + 94, 20, 30, 6), M.teal),
      })
    ).join('')
    + plate(sp([[-194, TOP + 62, 1], [-180, TOP + 48], [-132, TOP + 42], [-84, TOP + 48], [-70, TOP + 62, 1]]), C.trim, { s: 5 })
    + bolt(-170, TOP + 152)
    + bolt(-94, TOP + 152),
};

const tannoy = {
  sockets: { fire_1: [-50, -60] },
  parts: [
    {
      layer: 'Bag', bone: 'bag', parent: 'body', pivot: [0, 0],
      draw: at(
        -34,
        -20,
        plate(sp([[-2, -8, 1], [-22, -13], [-38, -26, 1], [-38, 26, 1], [-22, 13], [-2, 8, 1]]), C.main, { s: 6 })
          + plate(circ(-38, 0, 8, 27), C.trim, { s: 3, h: 1.4 })
          + path(circ(-37, 0, 4, 16), INK),
        1,
        -10,
      )
        + plate(box(-38, -40, 46, 62, 8), C.main, { s: 8 })
        + times(3, i => line(`M-28 ${-26 + i * 8}h24`, INK, 2.6))
        + plate(circ(-16, 8, 5), C.accent, FLAT),
    },
  ],
};

/** The steps are down: all aboard. */
const open = draw =>
  draw
  + plate(rp([[-16, -62, 3], [38, -62, 3], [38, -2, 3], [-16, -2, 3]]), '#2A3354', {
    s: 0, h: 0, ow: 2.8,
    in: path(box(-20, -26, 64, 40, 0), '#FFE08A', 'opacity=".5"'),
  })
  + [0, 1].map(i => plate(box(-24 - i * 6, -2 + i * 10, 70 + i * 12, 9, 2), C.accent, { ...SMALL, s: 2 })).join('');

export const conductor = () =>
  whole('suit_conductor', {
    legs: legs('legs', 'medium', C, platformLeg),
    body: redraw(body('body', 'medium', C, cabinBody), { body: open }),
    weapon: weapon('weapon', 'punch', C, { shape: 'round', form: ticketPunch }),
    bag: tannoy, more: [cable, second],
  });
