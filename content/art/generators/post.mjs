// The post: a letter box on the quay, the gull that brings the letters, and what they look like.
import { PAL, INK, rp, sp, circ, box, path, line, clip, plate, times } from './ink.mjs';

const B = PAL.base, FEET = '#F2A25C', STRAP = '#B5624A';

const legs = () =>
  [-10, 14]
    .map(
      x =>
        line(`M${x} -34V-4`, INK, 9)
        + line(`M${x} -34V-4`, FEET, 5)
        + line(`M${x - 9} -2H${x + 11}`, INK, 9)
        + line(`M${x - 9} -2H${x + 11}`, FEET, 5),
    )
    .join('');

const bag = () =>
  line('M26 -98Q6 -70 -22 -64', INK, 8)
  + line('M26 -98Q6 -70 -22 -64', STRAP, 4)
  + plate(rp([[-40, -66, 4], [6, -66, 4], [6, -28, 5], [-40, -28, 5]]), '#EE5642', { s: 5 })
  + path('M-40 -62L-17 -46L6 -62', 'none', `stroke="${INK}" stroke-width="2.6"`)
  + path(box(-21, -42, 8, 3, 1), B.foam);

const body = () =>
  legs()
  + plate(sp([[-72, -62, 1], [-40, -84], [0, -92], [38, -88], [46, -54], [22, -30], [-18, -28], [-46, -44]]), B.foam, { s: 9 })
  + plate(sp([[-70, -66, 1], [-30, -82], [6, -80], [16, -62], [-10, -46], [-44, -48]]), '#B9C6D6', { s: 6 })
  + line('M-50 -60L-16 -62M-40 -52L-8 -54', INK, 2, 'opacity=".5"')
  + bag();

/** Around the root of the neck, on which it turns. */
const head = eye =>
  plate(sp([[-18, 8], [-14, -38], [2, -66], [28, -66], [40, -44], [32, -22], [20, 0], [6, 14]]), B.foam, { s: 7 })
  + plate(rp([[36, -48, 3], [70, -38, 4], [62, -28, 3], [36, -30, 3]]), B.buoy, { s: 3, h: 1.5 })
  + line('M38 -38L62 -34', INK, 2)
  + eye
  + plate(rp([[-8, -62, 3], [-4, -90, 8], [38, -88, 8], [42, -62, 3]]), '#41527F', { s: 5 })
  + plate(rp([[-8, -66, 3], [56, -62, 5], [54, -54, 4], [-8, -56, 3]]), '#2A3355', { s: 3 })
  + path(box(12, -82, 16, 11, 2), B.buoy, `stroke="${INK}" stroke-width="2"`);

const open = path(circ(24, -46, 5.4), INK) + path(circ(22.4, -48, 1.9), '#FFFFFF');
const shut = line('M18 -46q6 5 12 0', INK, 3);

const post = () =>
  plate(rp([[-14, -150, 2], [14, -150, 2], [16, 0, 3], [-16, 0, 3]]), '#8A5742', { s: 7 })
  + plate(rp([[-84, -262, 40], [84, -262, 40], [84, -140, 6], [-84, -140, 6]]), B.coral, { s: 14, ow: 4 })
  + path(box(-84, -196, 168, 14, 0), B.foam)
  + line('M-84 -196H84M-84 -182H84', INK, 2.4)
  + path(box(-48, -236, 96, 14, 5), INK)
  + plate(rp([[84, -240, 2], [96, -240, 2], [96, -176, 2], [84, -176, 2]]), '#535F7E', { s: 3 });

/** Around its hinge. */
const flag = () => plate(rp([[-2, -32, 2], [34, -26, 2], [24, -14, 1], [34, -2, 2], [-2, 0, 2]]), B.buoy, { s: 4 });

/** The striped edge of a letter, which goes on for ever. */
const edge = () =>
  clip(
    box(0, 0, 44, 9, 0),
    times(4, i => path(`M${i * 22 - 6} 9l9-9h11l-9 9z`, i % 2 ? '#22375A' : B.coral)),
  );

const S = 78, hole = (x, y) => circ(x, y, 3.2);

const stamp = () =>
  path(box(1, 3, S, S - 6, 1), '#0B1020', 'opacity=".22"')
  + path(box(0, 0, S, S - 6, 1), '#CFE3E0')
  + path(
    times(8, i => hole(((i + 0.5) * S) / 8, 0) + hole(((i + 0.5) * S) / 8, S - 6))
      + times(7, i => hole(0, ((i + 0.5) * (S - 6)) / 7) + hole(S, ((i + 0.5) * (S - 6)) / 7)),
    B.foam,
  );

/** One division of the tide gauge: a band, and marks at every half. */
const gauge = () =>
  path(rp([[0, 0], [74, 0], [74, 160], [0, 160]]), B.foam)
  + path('M0 30h74v20H0zM0 110h74v20H0z', B.coral)
  + line('M2 40H18M2 80H18M2 120H18', INK, 3)
  + line('M2 0H30M2 160H30', INK, 4)
  + line('M0 0V160M74 0V160', INK, 5);

/** A tab that points at the gauge. */
const pointer = c =>
  path(rp([[0, 44, 4], [22, 5, 6], [172, 5, 5], [172, 88, 5], [22, 88, 6]]), INK)
  + path(rp([[3, 42, 4], [23, 2, 6], [170, 2, 5], [170, 83, 5], [23, 83, 6]]), c, `stroke="${INK}" stroke-width="2.5"`);

/** What hangs in a neighbour's window, the wall between the windows, and the desk on which her sea book lies. */
const curtain = () =>
  times(2, i =>
    path(`M${i * 28} 0h28v21q-14 18 -28 0z`, '#0B1020', 'opacity=".2" transform="translate(0 3)"')
      + path(`M${i * 28} 0h28v21q-14 18 -28 0z`, i ? '#F8F3E7' : B.coral),
  );

/** Nobody lives behind it yet. A tile as large as a lit window and the way to the next. */
const unlit = () =>
  path(box(0, 0, 308, 156, 6), INK, 'opacity=".5"')
  + path(box(4, 4, 300, 148, 4), '#2C3963')
  + clip(
    box(4, 4, 300, 148, 4),
    path('M96 0H168L78 160H6zM186 0H206L116 160H96z', '#FFFFFF', 'opacity=".05"')
      + times(6, i => path(`M${4 + i * 50} 4h50v16q-25 20 -50 0z`, i % 2 ? '#F8F3E7' : B.coral, 'opacity=".26"')),
  )
  + path('M151 4h6v148h-6zM4 96h300v5H4z', INK, 'opacity=".5"')
  + path(box(-2, 158, 312, 10, 3), '#2A3355');

const boards = () => path('M0 0h4v64h-4z', '#2C3A60', 'opacity=".6"') + path('M4 0h3v64h-3z', '#FFFFFF', 'opacity=".06"');

const planks = () =>
  path('M0 0H160V3H0z', '#4E2F2E', 'opacity=".55"')
  + path('M0 3H160V5H0z', '#FFFFFF', 'opacity=".08"')
  + line('M8 34q40-8 76 0t70-4', '#4E2F2E', 1.5, 'opacity=".3"');

/** The deck from above, somebody's square on the board, and a boat on its way. */
const deck = () =>
  path('M0 0H280V53H0z', '#2C4A63')
  + path('M0 56H280V109H0z', '#284359')
  + path('M0 0H280V2H0zM0 56H280V58H0z', '#FFFFFF', 'opacity=".07"')
  + path('M90 0h2.4v53h-2.4zM214 56h2.4v53h-2.4z', '#16263A')
  + path(
    circ(81, 12, 2)
      + circ(101, 12, 2)
      + circ(81, 41, 2)
      + circ(101, 41, 2)
      + circ(205, 68, 2)
      + circ(225, 68, 2)
      + circ(205, 97, 2)
      + circ(225, 97, 2),
    '#16263A',
  );

const cube = () =>
  path(rp([[0, 0, 5], [41, 0, 1], [52, 11, 1], [52, 52, 5], [0, 52, 5]]), '#FFFFFF', `stroke="${INK}" stroke-width="4"`);

const boat = () =>
  path('M-12 0L12 0L7 10H-7z', B.coral, `stroke="${INK}" stroke-width="2.4" stroke-linejoin="round"`)
  + path('M-1 -17L14 -2H-1z', '#2E7189', `stroke="${INK}" stroke-width="2.2" stroke-linejoin="round"`)
  + line('M-1 -19V0', INK, 2.2);

/** The shop: its awning, the boards behind the shelves, and a shelf. */
const awning = () =>
  path('M0 0H142V58H0z', '#F8F3E7')
  + path('M0 0H71V56Q71 72 35.5 72T0 56z', B.coral, `stroke="${INK}" stroke-width="2.4"`)
  + path('M71 0H142V56Q142 72 106.5 72T71 56z', '#F8F3E7', `stroke="${INK}" stroke-width="2.4"`)
  + path('M0 0H142V8H0z', '#1A2138', 'opacity=".25"');

const wall = () => path('M0 0h2.5v64h-2.5z', '#5A3A3A', 'opacity=".5"') + path('M2.5 0h2v64h-2z', '#FFFFFF', 'opacity=".08"');

const plank = () =>
  path('M0 0H80V12H0z', INK) + path('M0 2.5H80V9.5H0z', '#E0A15C') + path('M0 2.5H80V4.5H0z', '#FFFFFF', 'opacity=".35"');

export const POST = {
  shop_awning: [[0, 0, 142, 76], awning], shop_wall: [[0, 0, 82, 64], wall], shop_plank: [[0, 0, 80, 12], plank],
  deck_planks: [[0, 0, 280, 112], deck], user_cube: [[-2, -2, 56, 56], cube], voyage_boat: [[-16, -22, 32, 36], boat],
  bubble_tail: [[0, 0, 12, 12], () => path('M12 0V12L0 6z', '#FFFFFF')],
  window_curtain: [[0, 0, 56, 34], curtain], window_unlit: [[-3, 0, 314, 284], unlit], wall_boards: [[0, 0, 40, 64], boards],
  desk_planks: [[0, 0, 160, 72], planks],
  tide_tip: [[0, 0, 20, 20], () => path('M2 2L18 10L2 18z', INK)],
  tide_gauge: [[0, 0, 74, 160], gauge],
  tide_tab: [[-2, -2, 178, 94], () => pointer('#22304D')],
  tide_tab_on: [[-2, -2, 178, 94], () => pointer(B.buoy)],
  letter_box: [[-92, -268, 194, 274], post], letter_flag: [[-5, -36, 44, 40], flag], letter_edge: [[0, 0, 44, 9], edge],
  letter_stamp: [[-4, -4, S + 8, S + 2], stamp],
  letter_mark: [
    [-20, -20, 40, 40],
    () => line(circ(0, 0, 17), '#22375A', 2) + line('M-12 -5q6-4 12 0t12 0M-12 4q6-4 12 0t12 0', '#22375A', 2),
  ],
  gull_body: [[-78, -98, 130, 102], body],
  gull_head: [[-22, -94, 98, 114], () => head(open)],
  gull_head_asleep: [[-22, -94, 98, 114], () => head(shut)],
};
