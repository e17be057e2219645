// The deckhand: what every newcomer gets on the first day. Same conventions as mecha.mjs.
import { PAL, INK, rp, sp, circ, box, path, line, plate, times, rod } from '../ink.mjs';
import { legs, body, weapon, bag, bolt, groove, hazard, port } from '../mecha.mjs';
import { SMALL, FLAT, tint, shouldered } from './fittings.mjs';

const M = PAL.material, B = PAL.base;
const C = { main: M.steel, trim: M.gun, accent: M.buoy }, WOOD = '#B9804F';

/** Rubber boots, with the salt line of every deck they stood on. */
const leg = (c, isFar) => {
  const t = tint(isFar);
  return {
    knee: [4, 46], ankle: [0, 94],
    thigh:
      plate(rp([[-18, -14, 7], [20, -15, 7], [18, 52, 6], [-12, 52, 6]]), t(c.main), { s: 6 })
      + groove('M-12 12h27M-11 22h26M-10 32h25')
      + bolt(2, -3, 2.6),
    shin:
      plate(sp([[-22, 46, 1], [30, 46, 1], [26, 76], [28, 104, 1], [-24, 104, 1], [-20, 76]]), t(c.accent), {
        s: 8,
        in: path('M-40 92q8-5 16 0t16 0 16 0 16 0 16 0v20h-90z', t('#FFF1CF')),
      }) + plate(rp([[-28, 38, 5], [34, 36, 5], [36, 54, 5], [-29, 56, 5]]), t(c.accent), { s: 4, h: 2.4 }),
    foot:
      plate(sp([[-25, 92, 1], [26, 91, 1], [38, 100], [58, 106], [62, 122, 1], [-30, 122, 1]]), t(c.accent), { s: 6 })
      + plate(
        rp([[-34, 115, 3], [66, 115, 3], [66, 124, 2], [8, 124, 2], [4, 120, 2], [-6, 120, 2], [-10, 124, 2], [-34, 124, 2]]),
        t(M.rubber),
        { s: 2, h: 1.4 },
      )
      + line('M40 104q8 4 10 11', INK, 2.2),
  };
};

const chest = c => ({
  sockets: {
    arm_out: [-34, -70], arm_in: [44, -76], bag: [-56, -62], player: [6, -94], armor: [36, -46], addon: [6, -52],
    BodyArea: [-56, -146, 130, 270], head: [6, -196],
  },
  // An awning, since the harbour office ordered no roof.
  back:
    rod('M-46-70L-52-186M50-74L62-178', c.main, 5)
    + plate(box(-42, -150, 26, 76, 8), c.trim, { s: 5 })
    + plate(
      sp([
        [-70, -180, 1], [-40, -204], [14, -210], [66, -200], [92, -176, 1], [80, -166], [65, -176, 1], [54, -164], [38, -177, 1],
        [26, -165], [10, -179, 1], [-2, -167], [-18, -180, 1], [-30, -168], [-45, -181, 1], [-57, -169],
      ]),
      c.accent,
      { s: 6, h: 2.4, in: [-46, 9, 64].map((x, i) => path(`M${x - 14 + i * 2}-220h26l${i * 4 - 2} 70h-28z`, B.foam)).join('') },
    ),
  front:
    plate(rp([[-54, -92, 8], [72, -94, 8], [68, -30, 14], [46, 6, 12], [-30, 6, 12], [-54, -30, 14]]), c.main, {
      s: 11,
      in:
        path(box(-80, -34, 170, 14, 0), c.accent)
        + line('M-80-34h170M-80-20h170', INK, 2)
        + line('M-40-34v40M60-34v40', INK, 2, 'opacity=".4"'),
    })
    + plate(rp([[-60, -102, 5], [78, -105, 5], [80, -88, 5], [-60, -85, 5]]), WOOD, { s: 4 })
    + groove('M-22-102l-1 14M28-104l1 15')
    // Three fuses and a bent nail.
    + plate(box(14, -76, 48, 34, 4), c.trim, { s: 4, ow: 2.6 })
    + [22, 32, 42].map((x, i) => plate(box(x, -70, 6, 21, 2), [B.foam, B.coral, B.foam][i], { ...FLAT, ow: 1.8 })).join('')
    + line('M55-69q-4 8 1 12t-1 9', '#D9E0EA', 2.4)
    + port(-22, -58, 12)
    + bolt(-44, -78)
    + bolt(58, -10, 2.6)
    + bolt(-32, -8, 2.6),
});

const riveter = c => ({
  muzzle: [122, -10],
  draw:
    line('M-44-8Q-84-10-74 30T-34 58', INK, 12)
    + line('M-44-8Q-84-10-74 30T-34 58', M.rubber, 7)
    + plate(rp([[-50, -28, 8], [30, -30, 8], [44, -22, 4], [44, 4, 4], [30, 10, 6], [-44, 8, 8]]), c.accent, { s: 7 })
    + plate(box(-50, -20, 14, 22, 4), c.trim, SMALL)
    + plate(rp([[42, -22, 3], [78, -20, 3], [78, 2, 3], [42, 4, 3]]), c.main, { s: 5 })
    + line('M52-21v24M60-21v24M68-21v24', INK, 2.2)
    + plate(rp([[76, -26, 3], [92, -24, 3], [92, 6, 3], [76, 8, 3]]), c.trim, { s: 4 })
    + plate(sp([[92, -17, 1], [106, -17], [110, -24, 1], [124, -20], [124, 0], [110, 4, 1], [106, -3], [92, -3, 1]]), '#FF8A4A', {
      s: 3, h: 1.6,
    })
    + plate(circ(14, 20, 21), c.main, { s: 6, h: 2.4 })
    + times(6, i =>
      plate(circ(14 + Math.cos(i * 1.047) * 12.5, 20 + Math.sin(i * 1.047) * 12.5, 4), M.brass, { ...FLAT, ow: 1.8 }),
    )
    + bolt(14, 20, 3.6)
    + hazard(-30, -24, 40, 9),
});

/** One zip has been stuck since the previous owner, and the mop does not fit anyway. */
const kit = c => [
  rod('M-58 0L-78-146', WOOD, 6)
    + plate(
      sp([
        [-92, -142, 1], [-66, -146, 1], [-58, -164], [-62, -186, 1], [-72, -176], [-82, -189, 1], [-90, -174], [-102, -182, 1],
        [-102, -160],
      ]),
      '#E9EDF4',
      { s: 6, h: 0, in: line('M-80-146l-2-34M-72-146l4-30M-87-144l-6-28', '#9DA9C4', 2.6) },
    )
    + plate(box(-94, -150, 30, 10, 3), B.coral, SMALL)
    + rod('M-26 0L-22-106', M.steel, 9)
    + plate(
      sp([
        [-32, -104, 1], [-38, -124], [-30, -142, 1], [-24, -126, 1], [-15, -126, 1], [-8, -141, 1], [-4, -122], [-12, -104, 1],
      ]),
      M.steel,
      { s: 4, h: 2 },
    )
    + plate(sp([[-84, -58, 1], [-40, -70], [2, -60, 1], [10, -10], [4, 26, 1], [-40, 32], [-82, 26, 1], [-90, -14]]), '#6E7FA6', {
      s: 9, h: 2.4,
    })
    + plate(box(-92, -24, 104, 13, 3), c.accent, { s: 3, ow: 2.6 })
    + plate(box(-48, -28, 18, 21, 3), M.brass, SMALL)
    + path(sp([[-78, -46, 1], [-48, -56], [-22, -52, 1], [-40, -42]]), INK)
    + plate(sp([[-66, -50, 1], [-62, -68], [-46, -66], [-38, -78, 1], [-34, -50, 1]]), B.coral, SMALL)
    + line('M-22-52L-2-48', INK, 4)
    + line('M-22-52L-2-48', M.brass, 2, 'stroke-dasharray="2 3"')
    + plate(box(-74, -4, 30, 22, 4), '#5C6C93', SMALL)
    + plate(box(-32, -4, 30, 22, 4), '#5C6C93', SMALL),
  [-78, -184],
];

export const deckhand = () => [
  legs('legs_deckhand', 'medium', C, leg),
  body('body_deckhand', 'medium', C, chest),
  shouldered(
    weapon('weapon_deckhand', 'riveter', C, { form: riveter }),
    t =>
      plate(rp([[-26, -20, 12], [24, -24, 12], [30, 12, 8], [-26, 16, 8]]), t(C.main), { s: 7 })
      + path(rp([[-26, -4], [29, -9], [30, 0], [-26, 6]], 0), t(C.accent))
      + line('M-26-4L29-9M-26 6L30 0', INK, 2)
      + bolt(-2, -14, 2.6),
  ),
  bag('bag_deckhand', 'kit', C, kit),
];
