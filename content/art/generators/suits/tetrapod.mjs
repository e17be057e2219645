// The tetrapod suit: breakwater blocks that nobody needs on the coast any more, and an arm to throw them with.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate, times } from '../ink.mjs';
import { legs, body, weapon, bag, bolt, groove, hazard, loadline } from '../mecha.mjs';
import { SMALL, tint, redraw, shouldered, rope } from './fittings.mjs';

const M = PAL.material, B = PAL.base;
const C = { main: M.bone, trim: M.gun, accent: B.coral }, CEMENT = '#AEB7C2';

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
      })
        + line('M-33 10h64', INK, 2, 'opacity=".45"')
        + path(rp([[-12, -28], [4, -28], [0, -16], [-15, -15]], 2), t(c.accent)),
    ),
    foot:
      plate(rp([[-50, 92, 8], [-24, 84, 6], [24, 83, 6], [70, 92, 9], [74, 112, 6], [-56, 112, 6]]), t(c.main), { s: 8, h: 2.4 })
      + line('M-33 91l-4 20M50 91l5 20', INK, 2, 'opacity=".5"')
      + bolt(4, 98, 3),
  };
};

const chest = c => ({
  sockets: {
    arm_out: [-50, -74], arm_in: [56, -82], bag: [-70, -70], player: [10, -96], armor: [44, -44], addon: [8, -52],
    BodyArea: [-76, -152, 166, 264], head: [10, -182],
  },
  back:
    at(-30, -94, stub(-34, 98, 33, 20, c.main, B.coral))
    + at(46, -96, stub(34, 98, 33, 20, c.main, M.teal))
    + plate(box(-26, -146, 76, 66, 16), c.trim, { s: 7 }),
  front:
    at(-42, -30, stub(-78, 60, 34, 21, c.main, '#8FB4E8'))
    + plate(
      sp([
        [-62, -92, 1], [-34, -98], [54, -98], [78, -92, 1], [74, -56], [50, -6], [32, 8, 1], [-18, 8, 1], [-44, -2], [-70, -48],
      ]),
      c.main,
      { s: 13, h: 3 },
    )
    + plate(rp([[-50, -104, 5], [76, -106, 5], [80, -88, 5], [-54, -86, 5]]), c.trim, { s: 4 })
    + hazard(-20, -100, 62, 9)
    + plate(circ(10, -42, 31), c.main, { s: 9, h: 2.6 })
    + plate(circ(9, -43, 20), c.trim, { s: 5, h: 0 })
    + loadline(9, -43, 8, c.accent)
    + groove('M-52-66l12 16l-6 10')
    + bolt(-46, -76, 3)
    + bolt(62, -76, 3),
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
    + block(128, -56, 1.12, 16)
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
    + block(-64, -128, 0.86, -8)
    + block(-26, -130, 0.86, 10)
    + plate(box(-92, -106, 92, 10, 2), c.accent, SMALL)
    + block(-66, -66, 0.86, 4)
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
      at(-2, 2, stub(-36, 40, 30, 21, t(C.main), t(M.buoy)))
      + plate(circ(0, 2, 24), t(C.main), { s: 8, h: 2.4 })
      + plate(circ(-1, 1, 12), t(C.trim), SMALL),
  ),
  bag('bag_tetrapod', 'rack', C, rack),
];
