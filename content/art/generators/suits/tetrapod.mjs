// The tetrapod suit: breakwater blocks that nobody needs on the coast any more, and an arm to throw them with.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate, times } from '../ink.mjs';
import { legs, body, weapon, bag, bolt, groove, hazard, loadline } from '../mecha.mjs';
import { SMALL, tint, redraw, shouldered, rope } from './fittings.mjs';

const M = PAL.material, B = PAL.base;
const C = { main: '#EADFC9', trim: M.navy, accent: B.coral }, CEMENT = '#AEB7C2', ALGAE = '#5F9C7F';

/** How high the sea used to stand: green below, and a wavy edge. */
const tideMark = (x, y, width, colour) =>
  path(`M${x} ${y}${times(Math.ceil(width / 20), () => 'q5-6 10 0t10 0')}V${y + 90}H${x}z`, colour)
  + line(`M${x} ${y}${times(Math.ceil(width / 20), () => 'q5-6 10 0t10 0')}`, INK, 1.8, 'opacity=".4"');

/** A leg of the great block that she sits in, r degrees from straight up: a painted band, and the face of its blunt end. */
const horn = (r, length, root, tip, c, band, face) =>
  at(
    0, 0,
    plate(rp([[-root, 6, 4], [-tip, -length, 4], [tip, -length, 4], [root, 6, 4]]), c, {
      s: root * 0.36, h: 2.6,
      in: path(box(-60, -length * 0.86, 120, length * 0.2, 0), band) + path(box(-60, -length * 0.58, 120, length * 0.1, 0), band),
    })
      + plate(circ(0, -length, tip + 1, tip * 0.46), face, { s: 3, h: 1.6 }),
    1, r,
  );

/** One leg of a block: from its root at (0, 0) to a blunt end, r degrees from straight up. */
const stub = (r, length, root, tip, c, scar) =>
  at(
    0, 0,
    plate(rp([[-root, 6, 4], [-tip, -length, 7], [tip, -length, 7], [root, 6, 4]]), c, { s: root * 0.36, h: 2.4 })
      + line(`M${-tip + 2} ${-length + 13}h${tip * 2 - 4}`, INK, 2, 'opacity=".45"')
      + (scar
        ? path(
            rp([[-tip + 3, -length + 3], [tip * 0.3, -length + 3], [-tip * 0.1, -length + 11], [-tip + 2, -length + 12]], 2),
            scar,
          )
        : ''),
    1, r,
  );

export const block = (x, y, k = 1, r = 0, c = CEMENT) =>
  at(
    x, y,
    stub(-118, 36, 15, 10.5, c)
      + stub(118, 36, 15, 10.5, c)
      + stub(2, 37, 15, 10.5, c)
      + plate(circ(0, 1, 15), c, { s: 5, h: 2 })
      + plate(circ(-1, 0, 9), c, { ...SMALL, h: 0 }),
    k, r,
  );

const leg = (c, isFar) => {
  const t = tint(isFar);
  return {
    knee: [4, 38], ankle: [2, 78],
    thigh:
      plate(rp([[-24, -16, 8], [26, -17, 8], [22, 44, 8], [-18, 44, 8]]), t(c.trim), { s: 7 })
      + groove('M-18 8h38M-17 18h36')
      + bolt(2, -5, 3),
    shin: at(
      4, 62,
      plate(rp([[-18, -34, 8], [18, -34, 8], [36, 14, 12], [24, 38, 18], [-28, 38, 18], [-39, 14, 12]]), t(c.main), {
        s: 11, h: 3,
        in: tideMark(-44, 10, 90, t(ALGAE)) + path(box(-40, -26, 80, 11, 0), t(c.accent)),
      })
        + line('M-24-12H25', INK, 2, 'opacity=".45"'),
    ),
    foot:
      plate(rp([[-46, 92, 8], [-24, 84, 6], [24, 83, 6], [60, 90, 6], [66, 112, 4], [-52, 112, 6]]), t(ALGAE), { s: 8, h: 2.4 })
      + plate(rp([[46, 86, 6], [76, 92, 10], [88, 112, 4], [46, 112, 3]]), t(M.buoy), { s: 5, h: 2 })
      + line('M-30 91l-4 20', INK, 2, 'opacity=".5"')
      + bolt(4, 98, 3),
  };
};

const chest = c => ({
  sockets: {
    arm_out: [-50, -74], arm_in: [56, -82], bag: [-70, -70], player: [10, -96], armor: [44, -44], addon: [8, -52],
    BodyArea: [-76, -152, 166, 264], head: [10, -182],
  },
  // Three legs of one block stand out of her suit; the one in front is the ram.
  back:
    at(-34, -92, horn(-42, 92, 32, 21, c.main, c.accent, M.gun))
    + at(52, -88, horn(50, 104, 35, 24, c.main, c.accent, M.buoy))
    + plate(box(-26, -146, 76, 66, 16), c.trim, { s: 7 }),
  front:
    at(-42, -30, horn(-84, 60, 34, 22, c.main, M.teal, M.gun))
    + plate(
      sp([
        [-62, -92, 1], [-34, -98], [54, -98], [82, -92, 1], [94, -60], [60, -6], [36, 8, 1], [-18, 8, 1], [-44, -2], [-70, -48],
      ]),
      c.main,
      { s: 13, h: 3, in: tideMark(-80, -28, 180, ALGAE) },
    )
    + plate(rp([[-52, -106, 5], [84, -108, 5], [92, -86, 5], [-56, -84, 5]]), c.accent, { s: 5 })
    + hazard(20, -102, 58, 11)
    + plate(rp([[4, -74, 10], [74, -76, 10], [66, -24, 16], [16, -22, 16]]), c.trim, { s: 7, h: 2.4 })
    + loadline(40, -50, 13, B.foam)
    + groove('M-52-66l12 16l-6 10')
    + plate(circ(-34, -22, 7, 6), M.bone, SMALL)
    + plate(circ(-22, -14, 5, 4), M.bone, SMALL)
    + bolt(-46, -76, 3),
});

/** Eleven metres of arm are folded away inside. */
const slinger = c => ({
  muzzle: [150, -58],
  draw:
    line('M-58 26L96-26', INK, 19)
    + line('M-58 26L96-26', c.trim, 13)
    + line(
      times(6, i => `M${-40 + i * 22} ${27 - i * 7.5}l17-18`),
      M.steel, 3.4,
    )
    + plate(rp([[-84, 14, 5], [-50, 4, 5], [-42, 36, 5], [-76, 48, 5]]), M.rust, { s: 6 })
    + path(rp([[-78, 26], [-48, 16], [-46, 24], [-76, 34]], 1), B.foam)
    + block(128, -56, 1.2, 16, M.buoy)
    + plate(
      sp([
        [82, -36, 1], [92, -16], [120, -8], [150, -18], [160, -38, 1], [170, -22], [152, 4], [116, 10], [80, -6], [70, -26, 1],
      ]),
      c.accent,
      { s: 5 },
    )
    + bolt(92, -10, 3)
    + bolt(146, -6, 3),
});

/** The cement was still wet. Seven people could not leave it alone. */
const rack = c => [
  line('M-84 26V-108M-8 22V-112', INK, 10)
    + block(-64, -128, 0.86, -8, M.teal)
    + block(-26, -130, 0.86, 10, M.buoy)
    + plate(box(-92, -106, 92, 10, 2), c.accent, SMALL)
    + block(-66, -66, 0.86, 4, B.coral)
    + block(-26, -68, 0.86, -6)
    + plate(box(-92, -40, 92, 10, 2), c.accent, SMALL)
    + plate(box(-88, -30, 84, 50, 5), '#C9C7BE', { s: 8 })
    + line(
      'M-78-16q6-8 10 0t10 0M-48-18l8 10 6-12M-30-10q8-10 14-2M-76 2l9 6 10-8M-50 4q5-7 10 0t9-2M-28 8h14',
      INK, 2.2, 'opacity=".6"',
    )
    + line('M-84 26V-108M-8 22V-112', M.steel, 5),
  [-46, -158],
];

export const tetrapod = () => [
  redraw(legs('legs_tetrapod', 'heavy', C, leg), {
    // The spare one hangs between the other two.
    hip: old =>
      old
      + at(
        0, -88,
        rope('M-10-6L-8 14M12-6L10 14', undefined, 4)
          + at(
            1, 10,
            plate(rp([[-12, 0, 5], [12, 0, 5], [21, 44, 5], [-21, 44, 5]]), C.main, { s: 7 })
              + path(box(-9, 8, 18, 9, 1), M.buoy),
          ),
      ),
  }),
  body('body_tetrapod', 'heavy', C, chest),
  shouldered(
    weapon('weapon_tetrapod', 'slinger', C, { shape: 'block', form: slinger }),
    t =>
      at(-2, 2, horn(-30, 44, 28, 19, t(C.main), t(M.buoy), t(M.gun)))
      + plate(circ(0, 2, 25), t(C.main), { s: 8, h: 2.4 })
      + plate(circ(-1, 1, 14), t(C.accent), SMALL)
      + bolt(-1, 1, 3.4),
  ),
  bag('bag_tetrapod', 'rack', C, rack),
];
