// The cormorant: an unlicensed fishing boat whose name has been painted over six times. Same conventions as mecha.mjs.
import { PAL, INK, ramp, mix, rp, sp, circ, box, path, line, at, clip, plate, times, rod } from '../ink.mjs';
import { legs, body, weapon, bag, bolt, joint } from '../mecha.mjs';
import { SMALL, tint, shouldered } from './fittings.mjs';

const M = PAL.material, B = PAL.base;
const C = { main: '#46527C', trim: M.teal, accent: M.buoy }, ROPE = '#E5C98A';

/** Webbed feet, and a brush at each heel for the footprints. */
const leg = (c, isFar) => {
  const t = tint(isFar);
  return {
    knee: [20, 42], ankle: [-12, 92],
    thigh:
      plate(
        sp([[-16, -10, 1], [8, -16], [30, 10], [34, 46, 1], [22, 40], [14, 52, 1], [4, 40], [-6, 44, 1], [-16, 18]]),
        t(c.main),
        { s: 7 },
      ) + line('M-4 4q12 8 14 26M10 0q12 10 14 28', ramp(t(c.main)).deep, 2.4),
    shin:
      rod('M20 42L-12 92', t(c.accent), 10)
      + plate(rp([[2, 58], [20, 68], [14, 78], [-4, 68]], 3), t(c.trim), SMALL)
      + joint(20, 42, 9, isFar),
    foot:
      rod('M-18 112L-34 120', t('#B9804F'), 5)
      + plate(rp([[-44, 114, 2], [-30, 112, 2], [-26, 134, 1], [-52, 134, 1]]), t(ROPE), {
        ...SMALL,
        in: line('M-46 118l-2 14M-39 118l-1 14M-33 116l1 16', ramp(t(ROPE)).deep, 2),
      })
      + plate(
        sp([
          [-20, 90, 1], [-4, 88, 1], [10, 108], [40, 114], [60, 126, 1], [50, 134, 1], [36, 129], [22, 134, 1], [8, 129],
          [-6, 134, 1], [-20, 134, 1], [-16, 112],
        ]),
        t(c.accent),
        { s: 6 },
      )
      + line('M-4 106L50 130M-8 108L20 131M-12 110L-8 131', ramp(t(c.accent)).deep, 2.6)
      + joint(-12, 92, 7, isFar),
  };
};

const chest = c => ({
  sockets: {
    arm_out: [-22, -62], arm_in: [28, -68], bag: [-42, -56], player: [0, -78], armor: [30, -44], addon: [4, -48],
    BodyArea: [-46, -132, 108, 266], head: [4, -166],
  },
  back: plate(sp([[-38, -60, 1], [-44, -110], [-30, -138], [-8, -134, 1], [-12, -96], [34, -80, 1], [24, -50, 1]]), c.trim, {
    s: 7,
    in: line('M-40-112q14 8 26 0M-42-92q14 8 30 0', ramp(c.trim).deep, 2.4),
  }),
  // The ring is off her neck. The pale band where it sat is still there.
  front:
    plate(
      sp([
        [40, -62, 1], [52, -92], [46, -118], [54, -146], [78, -158], [98, -148], [130, -146, 1], [126, -130], [120, -124, 1],
        [114, -134], [88, -130], [74, -116], [84, -90], [80, -52, 1],
      ]),
      c.main,
      {
        s: 8, h: 2.4,
        in:
          path(sp([[96, -162], [136, -156, 1], [136, -118, 1], [104, -128], [92, -140]]), c.accent)
          + path(rp([[36, -96], [92, -112], [92, -102], [38, -86]], 0), '#B9C2DC')
          + line('M96-150q-6 8 2 20', INK, 2.4),
      },
    )
    + line('M76-74l10 12', INK, 4)
    + line(circ(88, -54, 9), INK, 7.5)
    + line(circ(88, -54, 9), M.brass, 3.6)
    + plate(
      sp([[-18, 6, 1], [-44, -26], [-50, -74, 1], [-26, -88], [2, -70], [40, -78], [84, -60, 1], [58, -20], [24, 6, 1]]),
      c.main,
      {
        s: 10, h: 2.6,
        in:
          path(sp([[-60, -22], [10, -14], [80, -36, 1], [80, 20, 1], [-60, 20, 1]]), c.trim)
          + line(sp([[-60, -22], [10, -14], [80, -36]], false), INK, 2.2),
      },
    )
    + [
      [-2, -52, 40, 15, -4, '#7F8DB5'],
      [2, -49, 30, 13, 3, '#A3B48F'],
      [16, -52, 26, 12, -6, B.salt],
      [-8, -50, 20, 11, 5, M.teal],
      [26, -47, 17, 10, -3, '#B5624A'],
      [8, -50, 15, 9, 2, '#5B6A98'],
    ]
      .map(([x, y, w, h, r, paint]) =>
        at(
          x, y,
          path(
            rp([[-w / 2, -h / 2], [w / 2, -h / 2 - 1], [w / 2 - 3, h / 2], [-w / 2 + 2, h / 2 + 1]], 2),
            paint,
            `stroke="${INK}" stroke-width="1.8"`,
          ),
          1, r,
        ),
      )
      .join('')
    + bolt(-38, -64)
    + bolt(-20, -76),
});

/** A landing net for something larger than fish. The hole is where it has always been, today. */
const net = () => {
  const bag = sp([[96, -56, 1], [60, -48], [34, -8], [44, 40], [74, 46], [104, 26, 1]]),
    hole = sp([[54, -12, 1], [66, -8], [80, -14, 1], [84, 6], [80, 28, 1], [66, 22], [52, 28, 1], [46, 8]]);
  return {
    muzzle: [146, -14],
    draw:
      rod('M-74 24L98-18', '#B9804F', 8)
      + plate(circ(-74, 24, 7), C.accent, SMALL)
      + line('M-30 13l-4-12M-18 10l-4-12', INK, 3)
      + clip(
        bag + hole,
        path(bag + hole, C.trim, 'opacity=".35"')
          + line(
            times(12, i => `M${-20 + i * 16}-70l70 130M${50 + i * 16}-70l-70 130`),
            INK, 5,
          )
          + line(
            times(12, i => `M${-20 + i * 16}-70l70 130M${50 + i * 16}-70l-70 130`),
            ROPE, 2.6,
          ),
      )
      + line(bag, INK, 6)
      + line(bag, ROPE, 3)
      + line(hole, INK, 4.4)
      + line(hole, ROPE, 2)
      + at(
        102, -15,
        line(circ(0, 0, 19, 45), INK, 13)
          + line(circ(0, 0, 19, 45), M.steel, 7.5)
          + line('M-12-32A19 45 0 0 1 0-45', '#D9E0EA', 3),
        1, -6,
      )
      + [[104, -58, -34], [124, -14, 2], [108, 30, 40]]
        .map(([x, y, r]) =>
          at(x, y, plate(sp([[-6, -7, 1], [16, -8], [32, 4, 1], [14, 5], [-6, 7, 1]]), C.accent, { s: 3, h: 1.4 }), 1, r),
        )
        .join(''),
  };
};

/** Every pack has an opening; this one has two. */
const door = c => [
  plate(box(-82, -116, 70, 140, 4), c.trim, { s: 5 })
    + path(box(-75, -108, 56, 124, 2), '#1B2540')
    + [-66, -40]
      .map(
        x =>
          plate(rp([[x - 6, 22, 3], [x + 16, 22, 3], [x + 20, 42, 3], [x - 10, 42, 3]]), M.gun, { s: 4 })
          + path(circ(x + 5, 42, 11, 4), B.glass),
      )
      .join('')
    + plate(rp([[-20, -112, 3], [-20, 20, 3], [-104, 34, 3], [-104, -128, 3]]), c.main, {
      s: 9, h: 2.6,
      in: path(box(-120, -14, 110, 8, 0), mix(c.main, '#000000', 0.2)),
    })
    + plate(rp([[-34, -96, 3], [-34, -42, 3], [-90, -40, 3], [-90, -104, 3]]), '#5B6A98', { s: 5, h: 0, ow: 2.6 })
    + plate(circ(-92, -20, 7), M.brass, SMALL)
    + plate(rp([[-40, -2, 2], [-40, 16, 2], [-74, 21, 2], [-74, 0, 2]]), c.accent, { s: 3, h: 1.2, ow: 2.6 })
    + plate(box(-78, -142, 60, 24, 4), '#45B08C', { s: 3, ow: 2.8 })
    + path(circ(-44, -136, 3), B.foam)
    + line('M-46-131l-4 6 6 3-3 5M-50-125l-7 4M-46-130l7 3M-64-130h-8M-68-134l-4 4 4 4', B.foam, 2.6),
  [-52, 46],
];

export const cormorant = () => [
  legs('legs_cormorant', 'light', C, leg),
  body('body_cormorant', 'light', C, chest),
  shouldered(
    weapon('weapon_cormorant', 'net', C, { shape: 'fin', form: net }),
    t =>
      plate(
        sp([
          [26, -14, 1], [4, -28], [-22, -22], [-44, 0, 1], [-30, 4], [-40, 22, 1], [-18, 14], [-18, 30, 1], [4, 14], [24, 10, 1],
        ]),
        t(C.main),
        { s: 6 },
      )
      + line('M-26-8q10-6 22-2M-22 6q12-8 26-4', ramp(t(C.main)).deep, 2.4)
      + line('M8-24q8 12 2 32', INK, 8)
      + line('M8-24q8 12 2 32', t(C.accent), 4),
  ),
  bag('bag_cormorant', 'door', C, door),
];
