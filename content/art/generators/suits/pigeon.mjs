// The carrier pigeon: a mail plane that walks the last mile. Same conventions as mecha.mjs.
import { PAL, INK, ramp, mix, rp, sp, circ, box, path, line, at, plate, rod } from '../ink.mjs';
import { legs, body, weapon, bag, bolt, joint } from '../mecha.mjs';
import { SMALL, FLAT, tint, shouldered, rope } from './fittings.mjs';

const M = PAL.material, B = PAL.base;
const C = { main: M.moss, trim: M.hull, accent: B.coral }, LEATHER = '#A9744A';

/** Stripes of an airmail envelope along a line. */
const airmail = (d, w = 8) =>
  line(d, B.foam, w)
  + line(d, B.coral, w, 'stroke-dasharray="9 18" style="stroke-linecap:butt"')
  + line(d, '#3F73C4', w, 'stroke-dasharray="9 18" stroke-dashoffset="13.5" style="stroke-linecap:butt"');

/** A ring at the ankle. The number on it is her birthday. */
const leg = (c, isFar) => {
  const t = tint(isFar);
  return {
    knee: [14, 42], ankle: [-10, 92],
    thigh:
      plate(sp([[-22, -6, 1], [0, -20], [26, -6], [32, 26], [20, 52, 1], [4, 44], [-14, 28]]), t(c.main), { s: 8 })
      + line('M0 6q8 10 22 8M-4 20q10 12 24 8', ramp(t(c.main)).deep, 2.6),
    shin:
      rod('M14 42L-10 92', t(c.accent), 9)
      + plate(rp([[-11, 68, 2], [9, 76, 2], [3, 90, 2], [-18, 82, 2]]), t(B.foam), { ...SMALL, ow: 2.6 })
      + line('M-8 76l3 1M-2 79l3 1M4 81l1 1', INK, 2.4)
      + joint(14, 42, 8, isFar),
    foot:
      rod('M-10 96L-32 128M-10 96L16 128M-10 96L44 127', t(c.accent), 8)
      + [[-36, 129], [20, 129], [50, 128]]
        .map(([x, y]) =>
          plate(sp([[x - 9, y - 6, 1], [x + 2, y - 7], [x + 9, y + 5, 1], [x - 9, y + 5, 1]]), t(M.rubber), { ...FLAT, ow: 2.4 }),
        )
        .join('')
      + joint(-10, 94, 8, isFar),
  };
};

const chest = c => ({
  sockets: {
    arm_out: [-20, -60], arm_in: [30, -66], bag: [-40, -54], player: [0, -76], armor: [30, -44], addon: [4, -48],
    BodyArea: [-46, -132, 108, 266], head: [4, -204],
  },
  back:
    rod('M-36-70L-50-174M52-70L62-178', M.steel, 5)
    + plate(rp([[-40, -60, 8], [-34, -122, 12], [-14, -126, 6], [-10, -80, 4], [30, -70, 4], [20, -50, 4]]), c.trim, { s: 6 })
    // Upper wing: express behind, special delivery in front.
    + plate(
      rp([
        [-116, -186, 9], [-10, -198, 3], [34, -198, 3], [126, -190, 9], [122, -170, 8], [30, -172, 3], [-14, -172, 3],
        [-112, -164, 8],
      ]),
      c.main,
      {
        s: 6, h: 2.4,
        in: path('M-130-210h34v60h-34zM102-210h40v60h-40z', c.accent) + path('M-96-210h7v60h-7zM95-210h7v60h-7z', B.foam),
      },
    )
    + line('M-12-197v24M32-197v24', INK, 2, 'opacity=".5"'),
  front:
    plate(sp([[98, -104, 1], [106, -100], [104, -66], [98, -54, 1], [91, -66], [91, -96]]), '#B9804F', { s: 3, ow: 2.6 })
    + plate(sp([[91, -54, 1], [99, -52], [101, -16], [96, -6, 1], [88, -16], [87, -44]]), '#B9804F', { s: 3, ow: 2.6 })
    + plate(
      sp([
        [-18, 6, 1], [-46, -30], [-50, -72, 1], [-26, -84], [4, -70], [44, -82], [82, -76, 1], [84, -34, 1], [50, -8], [22, 6, 1],
      ]),
      c.main,
      {
        s: 10, h: 2.6,
        in:
          path(sp([[-60, -16], [20, -14], [90, -40, 1], [90, 20, 1], [-60, 20, 1]]), c.trim)
          + line(sp([[-60, -16], [20, -14], [90, -40]], false), INK, 2.2),
      },
    )
    + plate(rp([[74, -82, 3], [88, -80, 3], [88, -30, 3], [74, -28, 3]]), M.steel, { s: 4 })
    + plate(sp([[87, -72, 1], [104, -66], [112, -55], [104, -44], [87, -38, 1]]), c.accent, { s: 5 })
    + plate(rp([[22, -76, 4], [38, -100, 5], [46, -98, 4], [50, -78, 4]]), M.glass, { s: 4, h: 2 })
    + at(
      10, -46,
      plate(box(-21, -14, 42, 28, 3), B.foam, SMALL) + line('M-18-11L0 4L18-11', INK, 2.4) + path(circ(0, 3, 4.4), c.accent),
      1, -4,
    )
    + bolt(-36, -66)
    + bolt(62, -66),
});

const parcel = (x, y, w, h, r, paper = '#D9A66B') =>
    at(
      x, y,
      plate(box(-w / 2, -h / 2, w, h, 3), paper, {
        s: 5, h: 1.6,
        in: path(box(-3.5, -h, 7, h * 2, 0), c0) + path(box(-w, -3.5, w * 2, 7, 0), c0),
      }),
      1, r,
    ),
  c0 = B.foam;

/** A letter box turned the other way round: what goes in comes out. */
const chute = c => ({
  muzzle: [126, -12],
  draw:
    parcel(96, -12, 44, 36, -6)
    + line('M92-30l8 8M100-30l-8 8', B.coral, 3)
    + plate(rp([[-54, -30, 5], [66, -30, 5], [66, 12, 5], [-54, 12, 5]]), c.accent, {
      s: 9, h: 2.4,
      in: path(box(-60, -1, 140, 7, 0), c.trim),
    })
    + plate(sp([[-60, -26, 1], [-54, -46], [6, -54], [66, -46], [72, -26, 1]]), c.accent, { s: 6, h: 2.4 })
    + plate(box(58, -36, 18, 54, 4), c.main, { s: 5 })
    + plate(rp([[74, -36, 2], [106, -54, 3], [111, -45, 3], [78, -25, 2]]), c.main, { s: 3, h: 1.4, ow: 2.6 })
    + plate(box(-32, -42, 56, 9, 4), M.rubber, { ...FLAT, ow: 2.4 })
    + at(
      -4, -12,
      plate(box(-26, -12, 52, 24, 3), B.foam, { s: 2, h: 0, ow: 2.4 })
        + line('M-18-4h36M-18 4h22', '#8C99AB', 3)
        + path(circ(17, 5, 4), B.coral),
    )
    + bolt(-46, -20)
    + bolt(-46, 4)
    + bolt(46, 4),
});

const letter = (x, y, r) =>
  at(x, y, plate(box(-17, -24, 34, 46, 2), B.foam, { s: 3, h: 0, ow: 2.4 }) + airmail('M-14-20h28', 5), 1, r);

/** The bundle at the bottom stays where it is. */
const sack = c => [
  [-62, -34]
    .map(
      x =>
        plate(rp([[x - 6, 24, 3], [x + 14, 24, 3], [x + 19, 46, 3], [x - 11, 47, 3]]), M.gun, { s: 4 })
        + path(circ(x + 4, 47, 12, 4), PAL.damage.physical),
    )
    .join('')
    + letter(-70, -82, -20)
    + letter(-24, -84, 16)
    + letter(-48, -90, -2)
    + plate(
      sp([
        [-84, -72, 1], [-48, -66], [-6, -74, 1], [0, -40], [8, 0], [-8, 26, 1], [-46, 32], [-84, 28, 1], [-98, -2], [-88, -42],
      ]),
      LEATHER,
      { s: 10, h: 2.6 },
    )
    + plate(sp([[-90, -76, 1], [-46, -68], [0, -78, 1], [2, -60, 1], [-46, -50], [-92, -58, 1]]), mix(LEATHER, '#FFFFFF', 0.2), {
      s: 4, h: 2,
    })
    + rope('M-93-40Q-46-28 3-42', undefined, 4.5)
    + plate(circ(-44, -6, 17), c.main, { ...SMALL, ow: 2.6 })
    + line('M-53-8q0-6 6-6h9M-38-18l5 4-5 4M-36-3q0 5-6 5h-8', B.foam, 3),
  [-46, 50],
];

export const pigeon = () => [
  legs('legs_pigeon', 'light', C, leg),
  body('body_pigeon', 'light', C, chest),
  shouldered(
    weapon('weapon_pigeon', 'chute', C, { shape: 'fin', form: chute }),
    t =>
      plate(
        sp([
          [26, -6, 1], [10, -26], [-16, -26], [-56, -12, 1], [-44, -4], [-52, 8, 1], [-34, 8], [-36, 20, 1], [-8, 16],
          [20, 16, 1],
        ]),
        t(C.main),
        { s: 6, in: path(sp([[-70, -30, 1], [-28, -30], [-24, 0], [-30, 30, 1], [-70, 30, 1]]), t(C.trim)) },
      )
      + line('M-38-4h22M-32 8h20', ramp(t(C.main)).deep, 2.4)
      + line('M4-26q8 14 2 40', INK, 8)
      + line('M4-26q8 14 2 40', t(C.accent), 4),
  ),
  bag('bag_pigeon', 'sack', C, sack),
];
