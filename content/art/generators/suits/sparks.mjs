// The radio operator: three sets, of which the second cannot be switched off. Same conventions as mecha.mjs.
import { PAL, INK, rp, sp, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { legs, body, weapon, bag, bolt } from '../mecha.mjs';
import { SMALL, FLAT, tint, shouldered } from './fittings.mjs';

const M = PAL.material, B = PAL.base, VOLT = PAL.damage.electric;
const C = { main: M.navy, trim: M.steel, accent: M.glass }, GLAZE = '#F1F0EA', COPPER = '#D98B5F';

/** Glazed all the way down; the wire behind the heel goes to earth. */
const leg = (c, isFar) => {
  const t = tint(isFar),
    disc = (y, w, colour = GLAZE) =>
      plate(rp([[-w, y, 5], [w + 4, y, 5], [w - 2, y + 14, 5], [-w + 6, y + 14, 5]]), t(colour), { s: 4, h: 1.8 });
  return {
    knee: [4, 46], ankle: [0, 94],
    thigh:
      plate(rp([[-12, -14, 6], [16, -15, 6], [13, 50, 4], [-8, 50, 4]]), t(c.trim), { s: 5 })
      + disc(-8, 23)
      + disc(10, 23)
      + disc(28, 23),
    shin:
      plate(rp([[-20, 44, 8], [28, 42, 8], [30, 102, 6], [-24, 104, 6]]), t(c.main), { s: 8 })
      + plate(circ(4, 48, 10), t(c.accent), SMALL)
      + line('M12 62l-12 16h10l-8 14', t(VOLT), 4.4)
      + line('M-24 74H-18M24 74h6', INK, 2),
    foot:
      line('M-24 92Q-48 96 -52 118', INK, 7)
      + line('M-24 92Q-48 96 -52 118', t(COPPER), 3.4)
      + plate(rp([[-28, 96, 6], [26, 95, 6], [50, 104, 8], [60, 114, 3], [-32, 114, 3]]), t(c.main), { s: 6 })
      + plate(box(-38, 111, 102, 13, 5), t(GLAZE), { s: 3, h: 1.6 })
      + bolt(-16, 104, 2.6),
  };
};

const dial = (x, y, r, needle, lit) =>
  plate(circ(x, y, r), M.brass, { ...SMALL, s: 3 })
  + path(circ(x, y, r * 0.74), lit)
  + line(
    times(5, i => {
      const a = -1 + i * 0.5;
      return `M${(x + Math.sin(a) * r * 0.6).toFixed(1)} ${(y - Math.cos(a) * r * 0.6).toFixed(1)}l.1 0`;
    }),
    INK, 2.6,
  )
  + line(
    `M${x} ${y + r * 0.2}L${(x + Math.sin(needle) * r * 0.56).toFixed(1)} ${(y - Math.cos(needle) * r * 0.56).toFixed(1)}`,
    B.coral, 3,
  );

const cloth = (x, y, w, h) =>
  plate(box(x, y, w, h, 5), '#C9B48C', {
    ...FLAT, s: 3,
    in: line(
      times(Math.ceil((w + h) / 7), i => `M${x - h + i * 7} ${y + h}l${h}-${h}`),
      '#A38C62', 1.8,
    ),
  });

const chest = c => ({
  sockets: {
    arm_out: [-38, -72], arm_in: [48, -78], bag: [-60, -64], player: [6, -98], armor: [36, -48], addon: [6, -54],
    BodyArea: [-58, -150, 134, 274], head: [6, -232],
  },
  // A telegraph pole with its birds' perches; the wires are only long enough for two arms.
  back:
    plate(rp([[-44, -78, 6], [-44, -148, 12], [54, -150, 12], [58, -80, 6]]), c.main, { s: 6 })
    + plate(box(-34, -140, 78, 62, 10), '#2A3354', FLAT)
    + line('M-74-222Q6-190 86-222M-60-196Q6-168 72-196', INK, 2.6)
    + rod('M6-148V-238', '#A9754F', 10)
    + [[-82, 176, -212], [-68, 148, -186]].map(([x, w, y]) => plate(box(x, y, w, 10, 3), '#A9754F', { s: 3, h: 1.4 })).join('')
    + [[-74, -214], [-42, -214], [54, -214], [86, -214], [-60, -188], [72, -188]]
      .map(([x, y]) =>
        plate(rp([[x - 8, y + 2, 3], [x - 6, y - 14, 5], [x + 6, y - 14, 5], [x + 8, y + 2, 3]]), c.accent, {
          s: 3, h: 1.4, ow: 2.4,
        }),
      )
      .join(''),
  front:
    plate(rp([[-60, -84, 16], [-44, -100, 14], [64, -102, 14], [80, -84, 16], [74, -6, 12], [-50, -2, 12]]), c.main, {
      s: 11, h: 3,
      in: path(box(-80, -18, 180, 9, 0), c.accent),
    })
    + cloth(-48, -84, 46, 56)
    + dial(28, -62, 23, -0.6, '#FFE3A0')
    + plate(circ(14, -28, 6.5), c.trim, FLAT)
    + plate(circ(42, -28, 6.5), c.trim, FLAT)
    // The second one. There is tape over the switch.
    + at(
      62, -108,
      plate(box(-24, -30, 50, 36, 8), B.coral, { s: 5, h: 2.2 })
        + dial(-8, -12, 11, 0.5, '#FFF3BE')
        + line('M8-22l12 14M20-22l-12 14', B.foam, 6),
      1, 7,
    )
    + at(
      -36, -108,
      plate(box(-22, -20, 46, 28, 6), M.teal, { s: 4, h: 2 }) + cloth(-16, -14, 18, 16) + plate(circ(14, -6, 5), M.brass, FLAT),
      1, -4,
    ),
});

/** A crane's magnet. The eel moved in later. */
const clamp = c => ({
  muzzle: [132, -8],
  draw:
    plate(rp([[-48, -20, 6], [-6, -24, 6], [-6, 14, 6], [-46, 14, 6]]), c.main, { s: 6 })
    + line('M-34-14v22M-24-14v22', c.accent, 4)
    + plate(rp([[-8, -42, 8], [34, -42, 8], [40, -34, 4], [40, 26, 4], [34, 34, 8], [-8, 34, 8]]), c.trim, { s: 9, h: 2.6 })
    + times(4, i => plate(box(0 + i * 9, -38, 5, 68, 2), COPPER, { s: 0, h: 0, ow: 1.8 }))
    + plate(rp([[36, -48, 3], [92, -50, 4], [122, -30, 3], [116, -24, 3], [88, -34, 3], [36, -32, 3]]), c.main, { s: 4, h: 2 })
    + plate(rp([[36, 40, 3], [92, 42, 4], [122, 22, 3], [116, 16, 3], [88, 26, 3], [36, 24, 3]]), c.main, { s: 4, h: 2 })
    + plate(
      sp([
        [36, 8, 1], [52, 16], [66, 4], [72, -12], [92, -22], [120, -16], [134, -6, 1], [114, -3], [130, 2, 1], [112, 9], [94, 4],
        [84, 16], [62, 30], [36, 24, 1],
      ]),
      '#5DA58A',
      { s: 5, h: 2, in: [[50, 20], [64, 14], [78, 0]].map(([x, y]) => path(circ(x, y, 3.4), VOLT)).join('') },
    )
    + path(circ(104, -11, 3.4), INK)
    + path(circ(103, -12, 1.2), '#FFFFFF')
    + line('M104-36l7 9-9 3 8 8M106 28l8-8-10-4 7-7', VOLT, 3.4),
});

/** The left one is more punctual than the right one. */
const jets = c => [
  rod('M-30-30L-62-112', c.trim, 5)
    + line('M-62-112q-12-10-2-22t-4-24', VOLT, 4)
    + plate(circ(-62, -112, 8), COPPER, SMALL)
    + plate(rp([[-80, -36, 14], [-48, -40, 14], [-44, 18, 8], [-78, 22, 8]]), c.accent, { s: 7 })
    + plate(rp([[-38, -40, 14], [-4, -44, 14], [-2, 12, 8], [-34, 16, 8]]), c.accent, { s: 7 })
    + path(box(-80, -14, 37, 9, 0), c.main)
    + path(box(-37, -18, 36, 9, 0), c.main)
    + path(sp([[-74, 40, 1], [-48, 40, 1], [-54, 66], [-62, 92, 1], [-70, 66]]), VOLT, 'opacity=".85"')
    + path(sp([[-68, 40, 1], [-54, 40, 1], [-62, 70, 1]]), '#FFFFFF')
    + path(sp([[-30, 34, 1], [-8, 34, 1], [-19, 52, 1]]), VOLT, 'opacity=".85"')
    + plate(rp([[-72, 18, 3], [-50, 17, 3], [-42, 42, 3], [-80, 43, 3]]), M.gun, { s: 5 })
    + plate(rp([[-30, 13, 3], [-8, 12, 3], [0, 36, 3], [-38, 37, 3]]), M.gun, { s: 5 }),
  [-40, 48],
];

export const sparks = () => [
  legs('legs_sparks', 'medium', C, leg),
  body('body_sparks', 'medium', C, chest),
  shouldered(
    weapon('weapon_eel', 'clamp', C, { damage: 'electric', form: clamp }),
    t =>
      plate(circ(0, -2, 28), t(C.main), { s: 8, h: 2.4 })
      + plate(circ(0, -2, 18), t('#C9B48C'), { ...SMALL, s: 4 })
      + line('M-10-10h20M-13-2h26M-10 6h20', t('#8C7550'), 2.6),
  ),
  bag('bag_jets', 'jets', C, jets),
];
