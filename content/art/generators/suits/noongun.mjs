// The noon gun: a listed monument with everything that belongs to it. Same conventions as mecha.mjs.
import { PAL, INK, ramp, rp, sp, circ, box, path, line, at, plate, times } from '../ink.mjs';
import { legs, body, weapon, bag, bolt, groove, loadline } from '../mecha.mjs';
import { SMALL, FLAT, tint, redraw, shouldered } from './fittings.mjs';

const M = PAL.material, B = PAL.base;
const C = { main: M.brass, trim: M.navy, accent: B.coral }, STONE = '#D5CDBD', WOOD = '#A9683F';

const wheel = (x, y, r, t) =>
  plate(circ(x, y, r), t(WOOD), { s: r * 0.3, h: 2 })
  + line(circ(x, y, r * 0.72), ramp(t(WOOD)).deep, 2.2)
  + plate(circ(x, y, r * 0.34), t(M.gun), { ...FLAT, s: 2 });

/** The plinth has not been touched. What moves is underneath it. */
const leg = (c, isFar) => {
  const t = tint(isFar);
  return {
    knee: [8, 34], ankle: [0, 66],
    thigh: plate(box(-18, -8, 42, 50, 10), t(c.trim), { s: 7 }) + groove('M-14 10h34M-14 20h34'),
    shin:
      plate(rp([[-6, 24, 10], [24, 24, 10], [18, 70, 14], [-18, 76, 14], [-20, 56, 8]]), t(c.main), { s: 6, h: 2.4 })
      + plate(circ(8, 34, 9), t(M.gun), SMALL)
      + plate(circ(0, 66, 10), t(M.gun), SMALL),
    foot:
      plate(
        rp([[-44, 56, 4], [10, 54, 4], [10, 66, 2], [28, 66, 4], [28, 78, 2], [46, 78, 4], [46, 98, 5], [-46, 98, 5]]),
        t(WOOD),
        { s: 8, h: 2.4 },
      )
      + path(box(-45, 84, 90, 6, 0), t(M.gun))
      + bolt(-35, 64, 2.8)
      + bolt(36, 92, 2.8)
      + wheel(-26, 94, 18, t)
      + wheel(30, 94, 18, t),
  };
};

const plinth = c =>
  at(
    0, -112,
    plate(
      rp([
        [-74, -16, 3], [78, -16, 3], [78, -5, 2], [70, -3, 2], [70, 16, 2], [76, 18, 2], [76, 26, 3], [-72, 26, 3], [-72, 18, 2],
        [-66, 16, 2], [-66, -3, 2], [-74, -5, 2],
      ]),
      STONE,
      { s: 7, h: 2.4 },
    )
      + plate(box(-20, 0, 46, 15, 2), M.brass, { s: 2, h: 1, ow: 2.2 })
      + line('M-13 5h32M-13 10h22', INK, 1.8)
      + groove('M-52 2v9M52 0v12'),
  );

const chest = c => ({
  sockets: {
    arm_out: [-52, -70], arm_in: [58, -78], bag: [-72, -70], player: [10, -94], armor: [44, -40], addon: [8, -50],
    BodyArea: [-76, -152, 166, 264], head: [10, -190],
  },
  // High noon stands behind her.
  back:
    times(7, i => at(12, -124, plate(rp([[-12, -60], [0, -92, 3], [12, -60]], 1.5), c.main, { s: 4, h: 1.6 }), 1, -84 + i * 28))
    + plate(circ(12, -124, 66), c.main, { s: 9, h: 3 })
    + path(circ(12, -124, 52), c.trim)
    + line(circ(12, -124, 52), INK, 2.4)
    + line(
      times(12, i => {
        const a = (i * Math.PI) / 6;
        return `M${12 + Math.sin(a) * 46} ${-124 - Math.cos(a) * 46}L${12 + Math.sin(a) * 40} ${-124 - Math.cos(a) * 40}`;
      }),
      B.foam, 3,
    ),
  front:
    plate(sp([[-72, -94, 1], [92, -98, 1], [90, -50], [70, -4, 1], [-50, -2, 1], [-70, -48]]), STONE, {
      s: 13, h: 3,
      in: path(rp([[-90, -40], [110, -44], [110, -26], [-90, -22]], 0), c.trim) + line('M-90-40L110-44M-90-22L110-26', INK, 2.2),
    })
    + times(5, i => plate(box(-78 + i * 37, -112 - i, 25, 28, 3), STONE, { s: 5, h: 2 }))
    + line('M-70-86L90-89', INK, 2.4)
    + groove('M-40-84v16M-66-68h154M6-86v18M52-87v19M28-68v14M72-68v14M-18-68v14')
    + at(
      12, -33,
      plate(circ(0, 0, 26), B.foam, { s: 4, h: 0, ow: 3 })
        + line(
          times(8, i => {
            const a = (i * Math.PI) / 4;
            return `M${Math.sin(a) * 21} ${Math.cos(a) * 21}l.1 0`;
          }),
          INK, 3.4,
        )
        + line('M0 0V-16M0 0V-12', INK, 4)
        + path(circ(0, 0, 3.6), c.accent),
    )
    + bolt(-56, -66, 3)
    + bolt(76, -70, 3),
});

const cannon = c => ({
  muzzle: [150, -14],
  draw:
    plate(circ(-68, -12, 9), c.main, SMALL)
    + plate(sp([[-62, -34, 1], [-20, -38], [40, -36], [112, -30, 1], [112, 4, 1], [40, 10], [-20, 12], [-62, 8, 1]]), c.main, {
      s: 11, h: 3,
    })
    + [-50, -8, 46]
      .map(x => plate(box(x, -40 + (x + 50) * 0.03, 11, 54 - (x + 50) * 0.08, 3), c.main, { s: 4, h: 1.6, ow: 2.6 }))
      .join('')
    + plate(sp([[104, -32, 1], [122, -32], [140, -42, 1], [148, -38], [148, 10], [140, 15, 1], [122, 6], [104, 6, 1]]), c.main, {
      s: 7, h: 2.4,
    })
    + plate(circ(147, -14, 7, 22), INK, FLAT)
    + path(circ(148, -14, 4, 15), c.accent)
    + plate(rp([[0, 8], [34, 6], [28, 28], [4, 28]], 3), c.trim, SMALL)
    + line('M-30-40q-4-16 10-20', INK, 6)
    + line('M-30-40q-4-16 10-20', '#E5D3A6', 3)
    + path(circ(-19, -61, 6), c.accent)
    + path(circ(-20, -62, 2.6), '#FFF3C9')
    + loadline(76, -14, 8, c.trim),
});

const tower = c => [
  plate(box(-78, -132, 70, 154, 4), STONE, { s: 10, h: 2.4, in: path(box(-90, -50, 100, 10, 0), c.trim) })
    + plate(box(-84, -138, 82, 14, 3), c.main, SMALL)
    + plate(rp([[-86, -136, 3], [-43, -184, 5], [0, -136, 3]]), c.accent, { s: 8, h: 2.4 })
    + plate(circ(-43, -182, 6.5), c.main, FLAT)
    + plate(circ(-43, -90, 28), c.main, { s: 4 })
    + plate(circ(-43, -90, 21), B.foam, FLAT)
    + line('M-43-90V-106M-43-90V-102', INK, 4.4)
    + path(circ(-43, -90, 3.4), c.accent)
    + plate(sp([[-56, 10, 1], [-56, -18], [-43, -30], [-30, -18], [-30, 10, 1]]), c.trim, { s: 3, h: 0, ow: 2.6 })
    + plate(sp([[-52, -6, 1], [-48, -20], [-38, -20], [-34, -6, 1]]), c.main, FLAT)
    + path(circ(-43, -3, 3.4), INK),
  [-43, -184],
];

export const noongun = () => [
  redraw(legs('legs_noongun', 'heavy', C, leg), { hip: () => plinth(C) }),
  body('body_noongun', 'heavy', C, chest),
  shouldered(
    weapon('weapon_noongun', 'cannon', C, { shape: 'block', form: cannon }),
    t =>
      plate(sp([[-32, 14, 1], [-32, -14], [0, -32], [32, -16], [32, 12, 1], [0, 20]]), t(C.trim), { s: 8 })
      + line('M-31 8Q0 14 31 6', INK, 8)
      + line('M-31 8Q0 14 31 6', t(C.main), 4)
      + times(5, i => path(box(-26 + i * 11, 12, 6, 13, 2), t(C.main), `stroke="${INK}" stroke-width="2"`))
      + plate(circ(0, -12, 8), t(C.main), FLAT),
  ),
  bag('bag_noongun', 'tower', C, tower),
];
