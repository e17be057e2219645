// What the days bring: tickets for tasks, the newcomer's handbook on its desk, the month's block and sheet, and the rope of
// knots.
// White ones are coloured by the page.
import { PAL, INK, rp, sp, circ, box, path, line, at, clip, plate, times } from './ink.mjs';

const B = PAL.base, M = PAL.material, UI = PAL.ui;
const pl = (d, c, o = {}) => plate(d, c, { s: 6, ow: 3, ...o });
const outlined = (d, w = 2.5, c = '#FFFFFF') => path(d, c) + line(d, INK, w);

// ---- a ticket, and the stub that is torn off ----
const body = () => path('M5 0H520V84H5Q0 84 0 79V5Q0 0 5 0z', '#FFFFFF') + line('M520 0H5Q0 0 0 5V79Q0 84 5 84H520', INK, 2.5);

const stub = () =>
  path('M0 0H116L130 14V79Q130 84 125 84H0z', '#FFFFFF')
  + line('M0 0H116L130 14V79Q130 84 125 84H0', INK, 2.5)
  + line('M1 6V78', UI.hairline, 2.4, 'stroke-dasharray="2 7"');

const ring = () => line(rp([[0, 0, 5], [636, 0, 1], [650, 14, 1], [650, 84, 5], [0, 84, 5]]), B.buoy, 9);

// ---- the handbook ----
const MARK = rp([[0, 0, 4], [184, 0, 2], [184, 54, 2], [0, 54, 4], [14, 27, 1]]);
const mark = () => path(MARK, '#0B1020', 'transform="translate(0 4)" opacity=".3"') + outlined(MARK, 2.6);

const plank = () =>
  path('M0 0h568v96H0z', '#6B4A3C')
  + path('M0 0h568v3H0z', '#4E3530')
  + line('M40 40q80-10 190 4M330 66q60 8 150-2', '#5A3E36', 2.4);

const cup = () =>
  path(circ(6, 12, 58, 50), '#1A2138', 'opacity=".25"')
  + pl(circ(0, 0, 56), B.foam, { ow: 4 })
  + pl(circ(0, 0, 40), B.coral, { ow: 4 })
  + path(circ(0, 0, 31), '#7A4A2C')
  + path(circ(-8, -8, 12, 8), '#A9764A');

const book = () => {
  const w = 842, h = 530, middle = 400;
  return (
    path(box(-16, -10, w + 32, h + 26, 12), '#0B1020', 'transform="translate(4 10)" opacity=".4"')
    + path(box(-16, -10, w + 32, h + 24, 12), '#B9413E', `stroke="${INK}" stroke-width="3.4"`)
    + times(3, i =>
      path(
        rp([
          [-6 + i * 3, 4 - i, 4], [w + 6 - i * 3, 4 - i, 4], [w + 6 - i * 3, h + 4 - i * 3, 4], [-6 + i * 3, h + 4 - i * 3, 4],
        ]),
        i === 2 ? B.foam : B.salt,
        `stroke="${INK}" stroke-width="1.8"`,
      ),
    )
    + times(12, i =>
      path(`M${middle - 42 + i * 7} 4h7v${h - 8}h-7z`, '#8C7A62', `opacity="${(0.4 * (1 - Math.abs(i - 5.5) / 6)).toFixed(2)}"`),
    )
  );
};

const tick = () => line('M3 14l8 9 16-22', B.coral, 5.5);

// ---- the month ----
const hull = () => path('M0 0h140v40H0z', '#3E7F8E') + path('M0 0h4v40H0z', '#2C6677');

const block = () =>
  path(box(10, 18, 322, 430, 6), '#0B1020', 'transform="translate(6 12)" opacity=".35"')
  + [3, 2, 1].map(i => path(box(i * 3, 16 + i * 4, 322, 428, 4), '#DDD2BA', `stroke="${INK}" stroke-width="2.4"`)).join('');

const leaf = () =>
  outlined(box(0, 16, 322, 428, 4), 2.4, B.foam)
  + line(
    times(30, i => `M${12 + i * 10} 272h5`),
    UI.hairline, 2,
  )
  + path('M322 444L270 444 322 396z', '#CFC2A4', `stroke="${INK}" stroke-width="2.4"`);

const rail = () =>
  pl(box(-8, -4, 338, 52, 6), B.coral)
  + path('M-4 30h330v7H-4z', B.foam)
  + [60, 262].map(x => path(circ(x, 18, 9), INK) + path(circ(x, 18, 5), M.steel)).join('');

const square = () => outlined(box(0, 0, 70, 91, 4), 1.8);
const spot = (day, d) => at(((day - 1) % 7) * 74, Math.floor((day - 1) / 7) * 95, d);

/** What the crew has drawn between the days. */
const doodles = () =>
  spot(
    3,
    at(
      12, 62,
      line('M0 0V14q0 4-4 3', INK, 2)
        + path('M-11 1a11 11 0 0 1 22 0q-5-4-7 0-4-5-8 0-3-4-7 0z', B.coral, `stroke="${INK}" stroke-width="1.8"`),
    ),
  )
  + spot(
    5,
    at(
      50, 60,
      path(box(-12, -7, 24, 15, 3), '#FFFFFF', `stroke="${INK}" stroke-width="1.8"`)
        + path(box(-9, -4, 9, 9, 1), B.buoy)
        + path(circ(6, 1, 4), B.coral),
    ),
  )
  + spot(9, path(circ(58, 14, 8), '#2C6677', `stroke="${INK}" stroke-width="2"`))
  + spot(17, path(circ(15, 66, 8), B.buoy, `stroke="${INK}" stroke-width="2"`) + line('M15 61v10M12 63l3-2', INK, 2))
  + spot(18, line('M12 46l-4 10M24 52l-4 10M14 64l-3 8', '#6FB0C6', 2.6))
  + spot(19, line(circ(20, 58, 15), '#7FB7C4', 3, 'opacity=".7"'));

// ---- the rope of knots ----
const SAG = 'M0 8C60 8 100 22 138 22S216 8 276 8', PLUMB = 'M8 0V80';

const twine = (d, w) =>
  line(d, INK, w + 5)
  + line(d, '#D8B176', w)
  + line(d, '#A67C48', w * 0.9, 'stroke-dasharray="2 7" opacity=".75"')
  + line(d, '#F6DFB4', 2.2, 'opacity=".8"');

const knot = () =>
  pl(sp([[-21, 0], [-12, -15], [6, -16], [20, -4], [14, 12], [-6, 15]]), '#D8B176', { s: 5 })
  + line('M-15-6q12-8 25 8M-9 10q6-16 22-13M-17 4q8 8 18 8', '#8F6638', 2.6);

const CARD = rp([[0, 0, 5], [240, 0, 1], [258, 18, 1], [258, 306, 5], [0, 306, 5]]);
const card = () => path(CARD, '#0B1020', 'transform="translate(0 7)" opacity=".4"') + outlined(CARD, 2.8);

const head = () =>
  clip(
    CARD,
    path('M0 0h258v84H0z', '#FFFFFF')
      + path('M0 66q21-8 43 0t43 0 43 0 43 0 43 0 43 0V84H0z', '#FFFFFF')
      + path('M0 66q21-8 43 0t43 0 43 0 43 0 43 0 43 0V84H0z', '#1A2138', 'opacity=".08"')
      + path('M0 84h258v2.6H0z', INK),
  )
  + line('M0 86V5Q0 0 5 0H240L258 18V86', INK, 2.8)
  + path(circ(129, 4, 8), INK)
  + path(circ(129, 4, 5), M.brass);

export const DAYS = {
  duty_body: [[-3, -3, 523, 90], body], duty_stub: [[0, -3, 133, 90], stub], duty_ring: [[-7, -7, 664, 98], ring],
  book_mark: [[-3, -3, 190, 64], mark], book_desk: [[0, 0, 568, 96], plank], book_cup: [[-62, -62, 130, 130], cup],
  book_open: [[-20, -14, 886, 576], book], book_tick: [[-3, -3, 34, 32], tick], month_hull: [[0, 0, 140, 40], hull],
  month_block: [[-4, 10, 350, 470], block], month_leaf: [[-2, 14, 326, 433], leaf], month_rail: [[-12, -8, 346, 62], rail],
  month_square: [[-1, -1, 72, 93], square], month_doodles: [[0, 0, 518, 471], doodles],
  knot_rope: [[0, -4, 276, 42], () => twine(SAG, 11)],
  knot_plumb: [[0, 0, 16, 80], () => twine(PLUMB, 7)],
  knot_knot: [[-25, -20, 50, 40], knot], knot_card: [[-4, -4, 266, 322], card],
  knot_ring: [[-8, -8, 274, 322], () => line(CARD, B.buoy, 14)],
  knot_head: [[-4, -7, 266, 96], head],
};
