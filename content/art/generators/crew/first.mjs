// What the first seven carry: Mio, Wren, Yun, Sable, Tamsin, Oda and Ruby. Same spaces as pilot.mjs.
import { PAL, INK, ramp, rp, sp, circ, box, path, line, at, plate } from '../ink.mjs';

const M = PAL.material, B = PAL.base;
const SMALL = { s: 5, h: 2, ow: 2.8 };
const strap = (d, c) => line(d, INK, 17) + line(d, c, 11);

/** Behind her back. */
export const BEHIND = {
  /** The sea charts are newly printed, and rolled up in a tube. */
  mio: () =>
    at(
      -142, 74,
      plate(box(-27, -132, 54, 270, 12), B.salt, { s: 9, h: 2.5, in: path('M-40-96h80v16h-80zM-40 60h80v16h-80z', M.navy) })
        + plate(box(-31, -146, 62, 26, 8), B.coral, SMALL)
        + path(circ(0, -146, 19, 7), B.foam, `stroke="${INK}" stroke-width="2.6"`)
        + line('M-8-146q8-6 12 1t-9 4', B.tide, 2.6),
      1, -20,
    ),
  /** A spanner for bolts as big as her head. */
  wren: () =>
    at(
      -114, 92,
      plate(box(-17, -120, 34, 260, 9), M.steel, { s: 7, h: 2.4 })
        + plate(
          sp([
            [-20, -108, 1], [-50, -134], [-54, -176], [-30, -202, 1], [-24, -164], [24, -164], [30, -202, 1], [54, -176],
            [50, -134], [20, -108, 1],
          ]),
          M.steel,
          { s: 9, h: 2.6 },
        )
        + path(box(-7, -80, 14, 120, 6), ramp(M.steel).deep, 'opacity=".6"'),
      1, -14,
    ),
  /** The weather balloon has a face, so that it isn't lonely up there. */
  yun: () =>
    line('M168-76Q120 160 142 300T118 462', INK, 4.6)
    + line('M168-76Q120 160 142 300T118 462', B.foam, 2)
    + at(
      168, -128,
      plate(sp([[0, 52, 1], [-34, 32], [-46, -6], [-28, -42], [0, -50], [28, -42], [46, -6], [34, 32]]), '#FFB3C7', {
        s: 10, h: 3,
      })
        + path('M-8 50h16l-8-10z', '#E2647C', `stroke="${INK}" stroke-width="2.4"`)
        + path(circ(-15, -2, 4, 6) + circ(17, -2, 4, 6), INK)
        + line('M-8 12q9 9 18 0', INK, 3.2)
        + path(circ(-24, 11, 6, 4) + circ(27, 11, 6, 4), '#FF7F9E', 'opacity=".7"'),
      1, 7,
    ),
  /** Her board is a door on good days and a shield on the others. */
  tamsin: () =>
    at(
      92, 300,
      plate(
        sp([
          [0, -500, 1], [76, -400], [112, -190], [112, 180], [84, 400], [40, 480, 1], [-40, 480, 1], [-84, 400], [-112, 180],
          [-112, -190], [-76, -400],
        ]),
        M.teal,
        {
          s: 18, h: 4,
          in:
            path('M-16-520h32v1020h-32z', B.foam)
            + path('M-130-260h260v34h-260zM-130-206h260v12h-260z', B.buoy)
            + path(sp([[-130, 250], [-60, 216], [0, 250], [60, 284], [130, 250], [130, 520, 1], [-130, 520, 1]]), B.coral),
        },
      ),
      1, 9,
    ),
};

/** Over her clothes, and under the arm that hangs nearer to us. */
export const CARRIED = {
  mio: () => strap('M-92 178Q-20 280 72 396', M.rust),
  wren: () => strap('M-86 182Q-30 270 -66 392', M.rubber),
  /** Three years of tide tables: high water, none. And a ruler. */
  sable: () =>
    at(
      -126, 352,
      plate(box(18, -124, 15, 190, 2), M.brass, SMALL)
        + [[8, 8, B.salt], [4, 3, '#E9EDF4'], [0, -2, B.foam]]
          .map(([x, y, c]) =>
            plate(rp([[-52 + x, -72 + y], [46 + x, -78 + y], [52 + x, 60 + y], [-46 + x, 66 + y]], 3), c, {
              s: 4, h: 0, ow: 2.8,
            }),
          )
          .join('')
        + line([-52, -34, -16, 2, 20, 38].map(y => `M-38 ${y}L34 ${y - 4}`).join(''), B.tide, 2.6, 'opacity=".6"')
        + path(rp([[-36, -66], [-6, -68], [-5, -58], [-35, -56]], 1), B.coral),
      1, -6,
    ),
  /** A long spout reaches every cup at the table. */
  oda: () =>
    at(
      -118, 528,
      line('M-26-24Q-30-68 0-70T28-24', INK, 13)
        + line('M-26-24Q-30-68 0-70T28-24', M.rust, 7)
        + plate(sp([[-34, 4, 1], [-70, -14], [-98, -62, 1], [-84, -68, 1], [-60, -32], [-30, -20]]), M.brass, { s: 5, h: 2 })
        + plate(sp([[-34, -18, 1], [34, -18, 1], [50, 14], [36, 48, 1], [-36, 48, 1], [-50, 14]]), M.brass, { s: 10, h: 3 })
        + plate(box(-24, -30, 48, 14, 6), ramp(M.brass).light, SMALL)
        + path(circ(0, -33, 6), B.coral, `stroke="${INK}" stroke-width="2.6"`)
        + line('M-96-84q-12-14 0-26t0-26', B.foam, 5, 'opacity=".8"'),
    ),
  /** Bigger than her palm, with a wooden grip that has been held a lot. */
  ruby: () =>
    at(
      -122, 500,
      plate(sp([[-15, 16, 1], [-11, -20], [-22, -46], [0, -66], [22, -46], [11, -20], [15, 16, 1]]), '#B9804F', { s: 7, h: 2.4 })
        + plate(box(-36, 12, 72, 17, 5), M.brass, SMALL)
        + plate(box(-46, 27, 92, 36, 7), '#B9804F', { s: 8, h: 2 })
        + plate(box(-42, 61, 84, 15, 3), B.coral, SMALL),
    ),
};
