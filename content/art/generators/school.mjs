// The school trip: the classroom, its thirty-two hats, and three boxes with what lies in them. Words are put there by the page.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate, rad, times } from './ink.mjs';

const B = PAL.base, BROWN = '#C98F55', HAT = '#FFCB2E', CRAB = '#F2705A', CHALK = '#EAF6E6';
const COLOURS = [B.coral, B.buoy, '#4FC0CE', '#8C6AD8', '#6DBE72', '#F29DB2'];

// ---- the room ----
/** Its rim does not stretch. */
const board = () =>
  path(box(0, 0, 200, 160, 8), '#B97545')
  + path(box(8, 8, 184, 144, 4), '#2A6655')
  + line(box(0, 0, 200, 160, 8), INK, 2)
  + line(box(9, 9, 182, 142, 4), INK, 2)
  + path(box(12, 12, 176, 20, 3), '#FFFFFF', 'opacity=".05"');

const sea = () =>
  line('M4 50q20-18 40 0t40 0 40 0 40 0M-6 76q20-18 40 0t40 0 40 0 40 0', CHALK, 4, 'opacity=".7"')
  + line(circ(104, 32, 19), CHALK, 4, 'opacity=".7"');

/** Repeats every 140. */
const floor = () =>
  path('M0 0h140v170H0z', '#D9A566')
  + path('M0 0h140v4H0z', INK)
  + line('M120 4L70 170', '#A8703E', 3, 'opacity=".6"')
  + line('M-20 4L-70 170', '#A8703E', 3, 'opacity=".6"');

// ---- the box, cut open so that all can see ----
const flap = side => {
  const points = [[-76, -44, 4], [8, 0, 2], [8, 30, 2], [-92, -6, 4]];
  return plate(rp(points.map(([x, y, r]) => [side < 0 ? x : 400 - x, y, r])), side < 0 ? '#D7A063' : BROWN, { s: 5 });
};

const carton = () =>
  path(circ(200, 310, 256, 22), '#6B3F28', 'opacity=".45"')
  + flap(-1)
  + flap(1)
  + plate(box(-8, 0, 416, 312, 4), BROWN, { s: 12, h: 4, ow: 5 })
  + path(box(14, 14, 372, 284, 6), '#5F3A2A')
  + line(box(14, 14, 372, 284, 6), INK, 4);

/** Nothing is left in it. */
const folded = () =>
  path(circ(200, 306, 236, 18), '#6B3F28', 'opacity=".45"')
  + plate(rp([[20, 250, 5], [380, 232, 5], [404, 300, 5], [-4, 306, 5]]), BROWN, { s: 10, h: 4, ow: 5 })
  + line('M28 276L392 262', INK, 3, 'opacity=".4"')
  + plate(rp([[150, 236, 2], [236, 230, 2], [244, 306, 2], [152, 308, 2]]), '#E8C48E', { s: 5, ow: 2.6 });

const shine = () => {
  const [id, light] = rad([[0, '#FFF1A8', 1], [0.45, '#FFF1A8', 0.4], [1, '#FFF1A8', 0]]);
  return light + path(circ(0, 0, 130), `url(#${id})`);
};

// ---- what lies in the boxes, each around its middle ----
const eraser = colour => () =>
  plate(box(-22, -13, 44, 26, 5), '#FFFDF4', { s: 4, ow: 2.8, in: path('M-22-13h27v26h-27z', colour) });

const crayon = colour => () =>
  plate(rp([[-32, -8, 3], [18, -8, 2], [34, 0, 2], [18, 8, 2], [-32, 8, 3]]), colour, {
    s: 3, ow: 2.8, in: path('M-20-10h5v20h-5zM8-10h5v20h-5z', INK, 'opacity=".5"'),
  });

const ruler = () =>
  plate(rp([[-40, -6, 2], [40, -6, 2], [40, 6, 2], [-40, 6, 2]]), '#F6D79A', {
    s: 2, ow: 2.6, in: times(13, i => path(`M${-36 + i * 6}-6h1.4v${i % 2 ? 5 : 8}h-1.4z`, INK)),
  });

const ball = (colour, seam) => () =>
  plate(circ(0, 0, 21), colour, { s: 6, ow: 2.8, in: line('M-22-6Q0 8 22-6M0-22Q-12 0 0 22', seam, 2.6) });

const baton = colour => () =>
  plate(box(-36, -7, 72, 14, 6), colour, { s: 3, ow: 2.8, in: path('M-24-8h9v16h-9zM15-8h9v16h-9z', B.foam) });

const shuttle = () =>
  plate(rp([[-26, -15, 3], [8, -6, 1], [8, 6, 1], [-26, 15, 3]]), B.foam, {
    s: 3, ow: 2.8, in: line('M-26-7L8-2M-26 7L8 2', '#9AA6C4', 2),
  }) + plate(circ(13, 0, 9), B.coral, { s: 3, ow: 2.8 });

const whistle = () =>
  plate(sp([[-28, -12, 1], [10, -12, 1], [22, 0], [8, 14], [-8, 4], [-28, 2, 1]]), B.buoy, { s: 4, ow: 2.8 })
  + path(circ(6, 1, 5), INK);

const shell = colour => () =>
  plate(sp([[0, 20, 1], [-24, 0], [-14, -20], [0, -24], [14, -20], [24, 0]]), colour, {
    s: 5, ow: 2.8, in: line('M0 20L-16-18M0 20V-24M0 20L16-18', INK, 1.8, 'opacity=".45"'),
  });

const marble = colour => () =>
  plate(circ(0, 0, 14), colour, { s: 4, ow: 2.8, in: line('M-10 6Q0-10 10 4', '#FFFFFF', 3.4, 'opacity=".8"') });

const top = () =>
  plate(sp([[0, 24, 1], [-24, -4], [-14, -14, 1], [14, -14, 1], [24, -4]]), B.coral, {
    s: 5, ow: 2.8, in: path('M-26-6h52v6h-52z', B.buoy),
  }) + line('M0-14v-10', INK, 6) + line('M0-14v-10', '#B97545', 2.6);

/** One of them moves. */
const hermit = () =>
  line('M-14 12l-10 8M0 14v10M14 12l10 8', INK, 7)
  + line('M-14 12l-10 8M0 14v10M14 12l10 8', CRAB, 2.8)
  + plate(sp([[-24, 10, 1], [-20, -14], [2, -24], [22, -8], [20, 12, 1]]), '#D9A9C4', { s: 5, ow: 2.8, in: line('M-16 2Q0-20 12-2', INK, 2, 'opacity=".5"') })
  + path(circ(16, -2, 4), INK);

/** The three boxes, in the order in which they are brought. */
const THINGS = [
  [...['#3C9AD9', '#5FB0A8', '#E97B6E'].map(eraser), ...COLOURS.map(crayon), ruler],
  [ball(B.coral, B.foam), ball('#4FC0CE', INK), ball(B.foam, '#3C9AD9'), baton(B.coral), baton('#6DBE72'), shuttle, whistle],
  [shell('#F2B6A0'), shell('#B7A6E8'), marble('#4FC0CE'), marble('#6DBE72'), marble('#F29DB2'), top, hermit],
];

// ---- the class ----
const hat = isCrab => () =>
  (isCrab
    ? [-1, 1]
      .map(side =>
        line(`M${side * 12}-28L${side * 20}-62`, INK, 9)
          + line(`M${side * 12}-28L${side * 20}-62`, CRAB, 4)
          + path(circ(side * 20, -66, 11), INK)
          + path(circ(side * 20, -66, 8.4), '#FFFFFF')
          + path(circ(side * 21, -65, 4), INK),
      )
      .join('')
    : '')
  + path(sp([[-34, 60, 1], [-36, 6], [36, 6], [34, 60, 1]]), isCrab ? CRAB : '#3A4A7A', `stroke="${INK}" stroke-width="3"`)
  + plate(sp([[-34, 4, 1], [-32, -24], [0, -42], [32, -24], [34, 4, 1]]), HAT, {
    s: 7, h: 2.4, in: line('M0-44V6M0-44Q-20-20-18 6M0-44Q20-20 18 6', '#C98A1E', 2, 'opacity=".55"'),
  })
  + plate(sp([[-46, 8, 1], [-30, -2], [30, -2], [46, 8, 1], [28, 14], [-28, 14]]), HAT, { s: 3, h: 1.6 });

/** Each as [view, draw, pad, slice]. */
export const SCHOOL = {
  school_board: [[-2, -2, 204, 164], board, 0, '20,20,20,20'],
  school_sea: [[-10, 8, 190, 84], sea],
  school_floor: [[0, 0, 140, 170], floor],
  school_carton: [[-100, -50, 600, 390], carton],
  school_folded: [[-100, -50, 600, 390], folded],
  school_shine: [[-130, -130, 260, 260], shine],
  school_hat: [[-52, -86, 104, 150], hat(false)],
  school_hat_crab: [[-52, -86, 104, 150], hat(true)],
  ...Object.fromEntries(
    THINGS.flatMap((things, pool) =>
      things.map((draw, kind) => [`school_thing_${pool + 1}_${kind}`, [[-44, -28, 88, 56], draw]]),
    ),
  ),
};
