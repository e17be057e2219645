// Pictures for the great moments and for the board: the window where two names meet on one sheet, the present on the table, and a
// strip for each notice.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, at, clip, plate, lin, rad, times, rod } from './ink.mjs';
import { far, loadline } from './mecha.mjs';

const M = PAL.material, B = PAL.base, WOOD = '#A8683F', TEA = '#C9813F';
const FINE = { s: 2.5, h: 1.2, ow: 2.4 }, SMALL = { s: 4, h: 1.8, ow: 2.8 };

const mug = (x, y, k = 1, c = B.foam) =>
  at(
    x, y,
    rod('M19-26Q36-26 34-14Q31-3 17-6', c, 4)
    + plate(rp([[-20, -38, 2], [20, -38, 2], [17, 0, 6], [-17, 0, 6]]), c, {
        ...FINE, in: path(box(-24, -28, 50, 5, 0), M.navy),
      })
    + plate(circ(0, -38, 20, 4), TEA, { s: 0, h: 0, ow: 2.4 })
    + line('M-6-48q-6-7 0-14M5-48q-6-7 0-14', '#FFFFFF', 3, 'opacity=".65"'),
    k,
  );

// ---- the window ----
/** A name as one writes it for the hundredth time, and another that had been practised. */
const names =
  line('M-96 70q8-26 15-22t-6 26 12-15 8 10 10-12 7 11 11-13 8 10 12-8', M.navy, 4.4)
  + line('M18 76q2-30 12-30t2 26q-10 12-16 4 10-14 24-12t10 8 12-9 8 8 12-8 14 3M30 84q30 4 68-4', B.coral, 4.4);

/** The articles of those who sail together. */
const articles = () =>
  plate(rp([[-128, -150, 3], [102, -150, 2], [128, -124, 2], [128, 142, 3], [-128, 142, 3]]), B.foam, {
    s: 8, h: 2,
    in:
      times(
        11,
        i => path(rp([[-140 + i * 28, -160], [-126 + i * 28, -160], [-134 + i * 28, -132], [-148 + i * 28, -132]], 0), B.coral),
      )
      + path(circ(88, -20, 27, 25), 'none', 'stroke="#C9A27A" stroke-width="4" opacity=".5"'),
  })
  + path(rp([[102, -150, 2], [128, -124, 2], [102, -124, 2]]), '#DDD2BC', `stroke="${INK}" stroke-width="2.4"`)
  + loadline(0, -100, 15, M.navy)
  + line(times(5, i => `M-102 ${-68 + i * 19}H${[98, 70, 98, 88, 20][i]}`), '#A9B0C0', 5)
  + line('M-104 90H-14M14 90H104', INK, 2.6)
  + path(circ(-59, 108, 4) + circ(59, 108, 4), '#A9B0C0')
  + names;

const vow = () => {
  const [shine, glow] = rad([[0, '#FFE7A8', 0.95], [1, '#FFE7A8', 0]]);
  return (
    glow
    + plate(rp([[24, 18, 20], [456, 18, 20], [456, 392, 4], [24, 392, 4]]), M.brass, { s: 10, h: 3, ow: 3.4 })
    + clip(
      rp([[44, 40, 10], [436, 40, 10], [436, 392], [44, 392]], 3),
      path(box(40, 30, 400, 370, 0), '#33436E')
        + path(circ(240, 150, 250), `url(#${shine})`)
        + times(3, i => path(box(40, 238 + i * 50, 400, 8, 0), '#25335A'))
        + times(
            9,
            i =>
              path(
                box(58 + i * 44, 206 - (i % 3) * 7, 26, 32 + (i % 3) * 7, 2), [B.coral, B.foam, M.teal, M.buoy][i % 4],
                'opacity=".7"',
              ),
          )
        + path(box(40, 30, 400, 62, 0), '#7F8FB2')
        + line(times(5, i => `M40 ${42 + i * 12}H440`), '#56658C', 3),
    )
    + line(rp([[44, 40, 10], [436, 40, 10], [436, 392], [44, 392]], 3), INK, 3)
    + plate(circ(240, 40, 34), B.foam, SMALL)
    + line('M226 26V54M240 26V54M254 26V54', B.coral, 7)
    + plate(rp([[0, 388, 6], [480, 388, 6], [480, 416, 6], [0, 416, 6]]), WOOD, { s: 7, h: 2.4, ow: 3.2 })
    + plate(rp([[16, 414], [464, 414], [464, 560], [16, 560]], 2), mix(WOOD, '#3A3058', 0.3), {
      s: 9, h: 2, ow: 3.2, in: times(3, i => line(box(40 + i * 138, 438, 118, 140, 5), '#4E3549', 3)),
    })
    + at(240, 246, articles(), 1, -4)
    + mug(60, 390, 0.95)
    + plate(rp([[398, 372, 4], [452, 372, 4], [452, 391, 3], [398, 391, 3]]), M.gun, FINE)
    + path(box(403, 367, 44, 8, 2), B.coral, `stroke="${INK}" stroke-width="2.2"`)
    + at(376, 384, rod('M0 0L-54-70', M.navy, 6) + path('M3 3L-6-6 3-9z', M.brass, `stroke="${INK}" stroke-width="2"`))
  );
};

// ---- the present ----
/** Hung up beside the window: the way to nowhere in particular, and a day with a ring round it. */
const hungUp = () =>
  at(
    112, -84,
    plate(box(-30, -40, 60, 78, 3), B.foam, {
      ...FINE,
      in: path(box(-34, -44, 68, 20, 0), B.coral)
        + times(9, i => path(box(-21 + (i % 3) * 16, -12 + Math.floor(i / 3) * 15, 9, 7, 1), '#A9B6CC')),
    }) + line(circ(0, 6, 11), B.coral, 3.4),
    1, -3,
  )
  + at(
    608, -70,
    plate(box(-28, -36, 56, 66, 3), '#CFE6E2', {
      ...FINE, in: path(sp([[-30, -4], [-12, -22], [8, -12], [4, 12], [-20, 34]]), '#E8CFA0'),
    }) + line('M-16 14L2-6L18-18', B.coral, 3, 'stroke-dasharray="5 5"'),
    1, 4,
  );

/** @param rise How much of the wall above the table is seen; its window grows with it. */
const present = (rise = 0) => {
  const half = rise ? 196 : 97, sill = rise ? 30 - rise : -20, pane = () => box(359 - half, sill, 2 * half, 92 - sill, 8);
  const [id, fall] = lin(
    [[0, '#4A3F7C'], [0.55, '#D98488'], [1, '#FFD9A0']],
  ), [shine, glow] = rad([[0, '#FFF0C0', 0.9], [1, '#FFF0C0', 0]]);
  const wrap = '#CFE6E2';
  return (
    fall
    + glow
    + path(box(0, -rise, 718, 156 + rise, 0), '#3A4A78')
    + path(times(9, i => box(i * 84 + 20, -rise, 3, 126 + rise, 0)), '#2C3A64')
    + (rise ? hungUp() : '')
    + plate(box(349 - half, sill - 10, 2 * half + 20, 112 - sill, 14), M.brass, SMALL)
    + clip(
        pane(),
        path(box(359 - half, sill, 2 * half, 92 - sill, 0), `url(#${id})`)
        + path(circ(360, rise ? 24 : 62, rise ? 74 : 36), '#FFF3CF')
        + path(box(359 - half, 72, 2 * half, 30, 0), '#7A5A86')
        + line(`M${359 - half} 76h${2 * half}M${359 - half} 84h${2 * half}`, '#FFC394', 2.4),
      )
    + line(pane(), INK, 2.8)
    + path(circ(359, 90, 190, 84), `url(#${shine})`)
    + path(box(0, 122, 718, 40, 0), WOOD)
    + path(box(0, 122, 718, 6, 0), mix(WOOD, '#FFE7C0', 0.5))
    + line('M0 121H718', INK, 3)
    + line('M30 142h150M240 149h210M520 140h160', '#7E4A34', 2.6, 'opacity=".7"')
    + path(circ(360, 136, 92, 7), INK, 'opacity=".25"')
    // Wrapped in an old chart, because it was at hand, and tied with a mooring line, because it was too.
    + plate(rp([[302, 54, 3], [418, 54, 3], [418, 138, 3], [302, 138, 3]]), wrap, {
      s: 8, h: 2, ow: 3,
      in:
        path(sp([[296, 96], [318, 76], [336, 84], [344, 110], [326, 144], [296, 144]]), '#E8CFA0')
        + path(sp([[384, 60], [410, 70], [424, 96], [404, 104], [390, 88]]), '#E8CFA0')
        + line('M306 126L340 96L380 118L412 86', B.coral, 2.6, 'stroke-dasharray="5 4"')
        + path(box(352, 50, 16, 92, 0), B.coral) + path(box(298, 88, 124, 14, 0), B.coral),
    })
    + plate(rp([[296, 44, 4], [424, 44, 4], [424, 64, 4], [296, 64, 4]]), wrap, {
        ...SMALL, in: path(box(352, 40, 16, 30, 0), B.coral),
      })
    + plate(sp([[358, 44, 1], [322, 20], [302, 28], [316, 46]]), B.coral, SMALL)
    + plate(sp([[362, 44, 1], [398, 20], [418, 28], [404, 46]]), B.coral, SMALL)
    + plate(circ(360, 42, 9), B.coral, FINE)
    + at(
        440, 132,
        plate(rp([[-20, -40, 2], [22, -40, 2], [22, 0, 2], [-20, 0, 2]]), '#FFF0B0', FINE)
        + line('M-12-29h24M-12-20h20M-12-11h12', '#8C99AB', 2.6),
        1, 9,
      )
    + mug(226, 137, 1.05)
    + mug(182, 139, 0.9, B.glass)
    + at(
        520, 138,
        plate(rp([[-34, -14, 4], [34, -14, 4], [28, 0, 4], [-28, 0, 4]]), B.foam, FINE)
        + plate(rp([[-24, -36, 5], [24, -36, 5], [26, -14, 2], [-26, -14, 2]]), '#F3C9A0', {
            ...FINE, in: path(`M-30-38h60v8q-6 8-10 0t-10 0-10 0-10 0-10 0-10 0z`, B.coral),
          })
        + rod('M0-36V-54', B.foam, 3)
        + path(taper([[0, -54], [-3, -62], [1, -70]], 6, 6, 1), M.buoy, `stroke="${INK}" stroke-width="1.8"`),
      )
  );
};

// ---- the notices, 510 x 116 ----
const strip = (sky, ground, horizon, behind, drawn) => {
  const [id, fall] = lin(sky.map((colour, i) => [i / (sky.length - 1), colour]));
  return fall
  + clip(
      box(0, 0, 510, 116, 0),
      path(box(0, 0, 510, horizon + 1, 0), `url(#${id})`) + behind + path(box(0, horizon, 510, 120 - horizon, 0), ground) + drawn,
    );
};

const cut = ([x, y, r], sun, gap) =>
  path(circ(x, y, r), sun)
  + clip(circ(x, y, r), times(4, i => path(box(x - r, y + r * (0.05 + i * 0.24), 2 * r, 2 + i * 1.2, 0), gap)));

/** The pier has left. Whoever needs it follows the footprints. */
const sails = () => {
  const leg = (x, knee, foot, c) =>
    rod(`M${x} 62L${knee} 76L${foot} 99`, c, 6)
    + plate(rp([[foot - 9, 98, 2], [foot + 11, 98, 2], [foot + 11, 104, 2], [foot - 9, 104, 2]]), M.gun, FINE);
  return strip(
    ['#6C5C9E', '#F29A86', '#FFD9A0'], '#D9B08C', 84,
    cut([352, 74, 44], '#FFF3CF', '#F5B08C') + path('M0 84L40 76 92 80 130 72 190 84zM430 84l34-8 46 4v4z', '#B9828A'),
    path(times(7, i => circ(24 + i * 37, 99 + (i % 2) * 8, 10, 3.2)), '#9C7470')
      + path(
          times(
            7,
            i =>
              circ(16 + i * 37, 96 + (i % 2) * 8, 2.4, 1.4)
              + circ(23 + i * 37, 94 + (i % 2) * 8, 2.4, 1.4)
              + circ(30 + i * 37, 96 + (i % 2) * 8, 2.4, 1.4),
          ),
          '#9C7470',
        )
      + leg(318, 304, 312, far(M.steel)) + leg(370, 380, 372, far(M.steel)) + leg(420, 432, 428, far(M.steel))
      + plate(rp([[292, 50, 4], [462, 50, 4], [452, 66, 5], [302, 66, 5]]), M.brass, {
          ...SMALL, in: times(9, i => path(box(296 + i * 20, 54, 10, 5, 0), B.coral)),
        })
      + leg(308, 288, 282, M.steel) + leg(356, 348, 340, M.steel) + leg(438, 460, 462, M.steel)
      + plate(rp([[312, 50], [312, 26], [356, 26], [356, 50]], 2), M.hull, FINE)
      + plate(rp([[306, 28, 2], [334, 12, 3], [362, 28, 2]]), B.coral, FINE)
      + path(box(318, 33, 9, 9, 1) + box(332, 33, 9, 9, 1), M.buoy, `stroke="${INK}" stroke-width="1.6"`)
      + rod('M384 50V12L424 20M384 16L372 26', M.buoy, 3.4)
      + line('M422 20V34', INK, 1.8)
      + plate(box(414, 34, 16, 10, 1), M.teal, FINE)
      + rod('M448 50V20', M.steel, 2) + plate(rp([[449, 20], [474, 23], [467, 29], [474, 36], [449, 34]], 1), B.coral, FINE),
  );
};

/** The legs are still being mended. Please do not feed the machines. */
const works = () =>
  strip(
    ['#74BBDD', '#BFE3E4', '#FFF4D6'], '#E6CFA4', 90,
    path('M0 90L60 74 130 82 220 68 300 86 380 74 510 90z', '#B9BFC4'),
    rod('M176 104V14M332 104V14M172 44H336M172 74H336', M.steel, 4)
      + line('M178 74L330 44M178 104L330 74', M.steel, 2.4)
      + plate(rp([[222, -6], [288, -6], [282, 40, 4], [228, 40, 4]]), M.brass, SMALL)
      + plate(circ(255, 44, 19), M.gun, SMALL) + plate(circ(255, 44, 8), M.buoy, FINE)
      + plate(rp([[238, 56, 3], [272, 56, 3], [266, 92, 3], [244, 92, 3]]), M.steel, {
          ...SMALL, in: path(box(230, 68, 50, 8, 0), B.coral),
        })
      + plate(rp([[218, 90, 8], [292, 90, 8], [302, 106, 3], [208, 106, 3]]), M.gun, SMALL)
      + at(252, 80, plate(box(-24, -9, 48, 18, 9), '#F3C9A0', FINE) + path(box(-8, -7, 16, 14, 2), '#FFE6CC'), 1, -24)
      + plate(rp([[164, 40], [344, 40], [344, 47], [164, 47]], 1), WOOD, FINE)
      + at(
          388, 104,
          rod('M-24 0V-30M24 0V-30', M.gun, 4)
          + plate(box(-40, -54, 80, 28, 4), B.foam, {
              ...SMALL, in: times(5, i => path(`M${-44 + i * 22}-58h11l-12 36h-11z`, M.buoy)),
            }),
        )
      + at(
          452, 104,
          plate(rp([[-18, 0, 4], [-18, -34, 5], [18, -34, 5], [18, 0, 4]]), M.buoy, SMALL)
          + line('M-10-34v-9a10 10 0 0 1 20 0v9', INK, 9)
          + line('M-10-34v-9a10 10 0 0 1 20 0v9', M.steel, 4.4)
          + path(circ(0, -20, 4.4) + 'M-2.4-18h4.8l1.4 10h-7.6z', INK),
        )
      + at(
          90, 104,
          plate(rp([[-30, 0, 3], [-26, -26, 3], [26, -26, 3], [30, 0, 3]]), M.teal, SMALL)
          + plate(sp([[-22, -26, 1], [-18, -44], [0, -50], [18, -44], [22, -26, 1]]), M.buoy, SMALL)
          + plate(rp([[-28, -30, 3], [30, -30, 3], [36, -24, 3], [-28, -24, 3]]), M.buoy, FINE),
        )
      + at(38, 104, rod('M0 0L10-44', M.steel, 6) + plate('M2-58a11 11 0 1 0 18 2l-4 10-9-2z', M.steel, FINE)),
  );

/** High water: none. Somebody put out a bucket all the same. */
const tide = () =>
  strip(
    ['#7FB5A6', '#C4DDC6', '#F9E6DA'], '#C9B795', 82,
    cut([398, 66, 36], '#FFFBEA', '#D9E6CC'),
    line('M0 24H510', '#FFFFFF', 3, 'stroke-dasharray="12 9" opacity=".85"')
      + path('M0 82h510v3H0z', '#7AD3C3')
      + line('M40 98l14 5 12-5M150 106l16-4 10 5M330 100l14 6 14-5M446 108l12-6 16 4', '#A58E6C', 2.4)
      + at(
          232, 108,
          plate(box(-15, -104, 30, 106, 2), B.foam, {
              ...SMALL, in: times(6, i => path(box(-16, -104 + i * 18, i % 2 ? 12 : 20, 9, 0), i % 2 ? INK : B.coral)),
            })
          + path('M26-84l14-7v14z', '#FFFFFF'),
        )
      + at(
          312, 108,
          plate(rp([[-22, -32, 2], [22, -32, 2], [17, 0, 4], [-17, 0, 4]]), '#8FB4D8', SMALL)
          + plate(circ(0, -32, 22, 4.6), '#46577F', { s: 0, h: 0, ow: 2.6 })
          + line('M-20-34Q0-62 20-34', INK, 2.6),
        )
      + at(
          120, 108,
          plate(sp([[-66, -14, 1], [-50, -2], [44, -2], [66, -22, 1], [30, -16], [-30, -16]]), B.coral, {
              ...SMALL, in: path(box(-70, -12, 140, 4, 0), B.foam),
            })
          + rod('M-6-16V-58', WOOD, 3)
          + plate('M-3-56L30-22H-3z', B.foam, FINE),
          1, -7,
        )
      + at(
          446, 106,
          line('M-6 0l4-12M6 0l-2-12', B.coral, 2.6)
          + plate(sp([[-20, -16, 1], [-6, -24], [8, -24], [12, -34], [22, -34], [24, -26], [16, -14], [0, -10]]), B.foam, FINE)
          + path('M23-31l10 3-9 3z', M.buoy, `stroke="${INK}" stroke-width="1.6"`)
          + path(circ(18, -30, 1.7), INK),
        ),
  );

/** Six umbrellas, three left boots, and eleven seconds of the sea. */
const found = () => {
  const umbrella = (x, c, turn) =>
    at(
      x, 92,
      line('M0-62v-9a6 6 0 0 1 12 0', INK, 5.4)
      + line('M0-62v-9a6 6 0 0 1 12 0', WOOD, 2.4)
      + plate(rp([[-10, -62, 3], [10, -62, 3], [2, 2], [-2, 2]], 1), c, { ...FINE, in: line('M-2-62L0 0', ramp(c).deep, 2) }),
      1, turn,
    );
  const boot = (x, c) =>
    at(
      x, 92,
      plate(rp([[-13, -46, 3], [9, -46, 3], [9, -16, 3], [27, -12, 7], [28, 0, 3], [-13, 0, 3]]), c, {
        ...SMALL, in: path(box(-16, -42, 30, 6, 0), B.foam),
      }),
    );
  return (
    path(box(0, 0, 510, 116, 0), '#A9835C')
    + path(times(11, i => box(i * 48 + 14, 0, 3, 92, 0)), '#8E6B4C')
    + path(box(0, 92, 510, 24, 0), WOOD) + path(box(0, 92, 510, 5, 0), '#D9A86C') + line('M0 91H510', INK, 3)
    + [B.coral, M.teal, M.buoy, M.navy, '#F29DB2', B.glass].map((c, i) => umbrella(34 + i * 27, c, -6 + (i * 5) % 13)).join('')
    + [B.coral, M.buoy, M.teal].map((c, i) => boot(222 + i * 46, c)).join('')
    + path(box(368, 28, 60, 64, 12), '#CDEBF2', 'opacity=".55"')
    + clip(
        box(368, 28, 60, 64, 12),
        path(
            sp(
              [
                [360, 62, 1], [378, 56], [394, 44], [412, 48], [406, 56, 1], [414, 62], [434, 60, 1], [434, 100, 1],
                [360, 100, 1],
              ],
            ),
            B.tide,
          )
        + line('M360 62Q380 56 394 44Q406 42 412 48', B.foam, 4)
        + path('M360 76q18-8 36 0t36 0v24h-72z', '#1F5B78'),
      )
    + line(box(368, 28, 60, 64, 12), INK, 3) + line('M378 42V74', '#FFFFFF', 4, 'opacity=".8"')
    + plate(box(372, 16, 52, 14, 4), WOOD, FINE)
    + at(
        466, 92,
        plate(
            rp(
              [
                [-24, -34, 2], [24, -34, 2], [24, -22, 0], [18, -17], [24, -12, 0], [24, 0, 2], [-24, 0, 2], [-24, -12, 0],
                [-18, -17], [-24, -22, 0],
              ],
            ),
            '#FFE9A8', { ...SMALL, in: path(box(-24, -30, 50, 5, 0), B.coral) },
          )
        + plate('M-12-8Q0-24 12-8Z', B.foam, FINE)
        + line('M-15-7H15', INK, 2.6),
        1, -7,
      )
    + line('M398 16V6', INK, 1.8) + at(398, 0, plate(rp([[-12, -4], [12, -4], [12, 10], [-12, 10]], 1), B.foam, FINE))
  );
};

const STRIP = [0, 0, 510, 116];

/** [viewBox, drawing] */
export const PEAKS = {
  vow_window: [[-4, 0, 488, 540], vow], birthday_table: [[0, 0, 718, 156], present],
  birthday_window: [[76, -208, 566, 364], () => present(208)], notice_sails: [STRIP, sails],
  notice_works: [STRIP, works], notice_tide: [STRIP, tide], notice_found: [STRIP, found],
};
