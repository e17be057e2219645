// The other half of the portal has come back to work. It is good at carrying after all, if it may roll, and if it ends at five.
import { PAL, INK, mix, rp, circ, box, path, line, at, plate, rod, times } from '../ink.mjs';
import { bolt, hazard } from '../mecha.mjs';
import { gantry as asleep } from '../suits/gantry.mjs';
import { SMALL, FLAT, redraw } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';

const M = PAL.material, B = PAL.base, behind = c => mix(c, '#3A3F78', 0.2);
const YELLOW = behind(M.buoy), GUN = behind(M.gun), TOP = -340, LEFT = -168, RIGHT = 150;

const zigzag = (n, x, y, dx, dy, w) =>
  line(
    times(n, i => `${i ? 'L' : 'M'}${x + dx * i + (dx ? 0 : (i % 2) * w)} ${y + dy * i + (dy ? 0 : (i % 2) * w)}`),
    YELLOW,
    4.6,
  );

const column = x =>
  plate(rp([[x - 13, TOP + 20, 2], [x + 13, TOP + 20, 2], [x + 19, -36, 2], [x - 19, -36, 2]]), '#3B4A78', { s: 0, h: 0 })
  + zigzag(11, x - 11, TOP + 40, 0, 26, 22)
  + [-1, 1].map(side => rod(`M${x + side * 13} ${TOP + 24}L${x + side * 19}-36`, YELLOW, 6)).join('')
  + plate(rp([[x - 32, -48, 5], [x + 32, -48, 5], [x + 38, -16, 5], [x - 38, -16, 5]]), YELLOW, { s: 7 })
  + hazard(x - 30, -36, 60, 11);

const wheel = (name, x) => ({
  layer: 'InArm', bone: `wheel_${name}`, parent: 'portal', pivot: [x, -14],
  draw: plate(circ(x, -14, 14), behind(M.steel), { s: 4, h: 1.8 }) + plate(circ(x, -14, 5.5), GUN, FLAT)
    + line(`M${x - 10}-14h4M${x + 10}-14h-4`, INK, 2.6),
});

const portal = {
  layer: 'InArm', bone: 'portal', parent: 'figure', pivot: [0, 0],
  draw: column(LEFT)
    + column(RIGHT)
    + line(`M${LEFT + 14} ${TOP + 78}L${LEFT + 66} ${TOP + 26}M${RIGHT - 14} ${TOP + 78}L${RIGHT - 66} ${TOP + 26}`, INK, 13)
    + line(`M${LEFT + 14} ${TOP + 78}L${LEFT + 66} ${TOP + 26}M${RIGHT - 14} ${TOP + 78}L${RIGHT - 66} ${TOP + 26}`, YELLOW, 7.4)
    + plate(box(LEFT - 24, TOP, RIGHT - LEFT + 48, 30, 3), '#3B4A78', { s: 0, h: 0 })
    + zigzag(18, LEFT - 14, TOP + 5, 20.2, 0, 20)
    + [0, 25].map(y => plate(box(LEFT - 28, TOP - 3 + y, RIGHT - LEFT + 56, 9, 2), YELLOW, { ...FLAT, s: 2 })).join('')
    + at(RIGHT + 4, TOP - 2, hazard(0, 0, 22, 32) + line(box(0, 0, 22, 32, 2), INK, 2.6)),
};

/** Lunch has been up there since the break. */
const trolley = {
  layer: 'InArm', bone: 'trolley', parent: 'portal', pivot: [104, TOP + 28],
  draw: line(`M104 ${TOP + 34}v42`, INK, 7)
    + line(`M104 ${TOP + 34}v42`, M.steel, 2.8)
    + plate(box(80, TOP + 22, 48, 17, 4), B.coral, { s: 4, h: 1.6 })
    + line(`M104 ${TOP + 74}q-1 8 5 9t8-7`, INK, 8)
    + line(`M104 ${TOP + 74}q-1 8 5 9t8-7`, M.steel, 3.8)
    + plate(
      rp([[86, TOP + 92], [96, TOP + 80], [120, TOP + 80], [130, TOP + 92], [132, TOP + 118], [84, TOP + 118]], 4),
      B.foam,
      { s: 5, in: path(box(80, TOP + 98, 60, 8, 0), B.coral) },
    ),
};

/** It says five. */
const clock = {
  layer: 'InArm', bone: 'sign', parent: 'portal', pivot: [-104, TOP + 28],
  draw: line(`M-126 ${TOP + 30}v22M-82 ${TOP + 30}v22`, INK, 4)
    + plate(circ(-104, TOP + 72, 31), M.coral, { s: 5 })
    + plate(circ(-104, TOP + 72, 23), B.foam, { s: 3, h: 0, ow: 2.4 })
    + line(`M-104 ${TOP + 72}v-17M-104 ${TOP + 72}l8 13`, INK, 4),
};

const winch = {
  sockets: { fire_1: [-20, -60] },
  parts: [
    {
      layer: 'Bag', bone: 'bag', parent: 'body', pivot: [0, 0],
      draw: plate(rp([[-46, -46, 6], [4, -50, 6], [6, 28, 6], [-42, 30, 6]]), M.buoy, { s: 8 })
        + plate(circ(-26, -8, 25), M.gun, { s: 7 })
        + line(times(4, i => `M${-42 + i * 10}-22v28`), '#8FA0BF', 4.6)
        + plate(circ(-26, -8, 8), B.coral, SMALL)
        + bolt(-26, -8),
    },
  ],
};

export const gantry = () => {
  const [legs, body, weapon] = asleep();
  return whole('suit_gantry', {
    legs: {
      ...legs,
      parts: [
        wheel('back', LEFT - 20),
        wheel('mid', LEFT + 20),
        wheel('front', RIGHT - 20),
        wheel('last', RIGHT + 20),
        portal, clock, trolley,
        ...legs.parts,
      ],
    },
    body: redraw(body, {
      body_back: () => plate(rp([[-28, -88, 4], [-30, -152, 10], [46, -154, 10], [52, -88, 4]]), M.gun, { s: 6 }),
    }),
    weapon, bag: winch,
  });
};
