// The tern: the purchasing office bought four hundred, because the second one was cheaper. Same conventions as mecha.mjs.
import { PAL, INK, ramp, rp, sp, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { legs, body, weapon, bag, bolt, loadline } from '../mecha.mjs';
import { SMALL, FLAT, tint, shouldered } from './fittings.mjs';

const M = PAL.material, B = PAL.base;
const C = { main: M.hull, trim: M.steel, accent: B.coral };

const caster = (x, y, t) =>
  plate(circ(x, y, 12), t(M.rubber), { s: 3, h: 1.4 }) + plate(circ(x, y, 4.6), t(M.steel), { ...FLAT, ow: 1.8 });

/** The same foot for left and right, to save a drawing. Each has lost a wheel, and not the same one. */
const leg = (c, isFar) => {
  const t = tint(isFar),
    fork = x => plate(rp([[x - 7, 104, 3], [x + 7, 104, 3], [x + 5, 124, 3], [x - 5, 124, 3]]), t(c.trim), SMALL);
  return {
    knee: [18, 40], ankle: [-12, 88],
    thigh:
      rod('M-6-6L10 40M10-8L26 40', t(c.trim), 6.4)
      + rod('M0 12L20 16', t(c.trim), 4)
      + plate(circ(2, -3, 13), t(c.main), { s: 4, h: 1.8 })
      + bolt(2, -3, 2.8),
    shin:
      plate(rp([[6, 30, 8], [32, 30, 8], [30, 54, 6], [0, 96, 6], [-24, 94, 6], [-8, 58, 6]]), t(c.main), { s: 6 })
      + path(rp([[2, 54], [24, 62], [18, 71], [-4, 63]], 1), t(c.accent))
      + plate(circ(18, 40, 9.5), t(c.trim), SMALL)
      + bolt(18, 40, 2.8),
    foot:
      caster(isFar ? 34 : -20, 122, t)
      + fork(-20)
      + fork(34)
      + plate(rp([[-34, 96, 6], [0, 84, 6], [20, 96, 4], [54, 102, 6], [56, 112, 3], [-36, 112, 3]]), t(c.accent), { s: 5, h: 2 })
      + line('M-30 104H50', '#FFFFFF', 2.6, 'opacity=".6"'),
  };
};

/** Wire all round, a handle, a fold-down seat: it came from a shop's own stock. */
const chest = c => {
  const tub = rp([[-54, -82, 6], [92, -92, 6], [66, -20, 10], [-34, -12, 10]]);
  return {
    sockets: {
      arm_out: [-26, -60], arm_in: [36, -66], bag: [-46, -58], player: [4, -84], armor: [34, -44], addon: [8, -50],
      BodyArea: [-50, -138, 116, 272], head: [4, -140],
    },
    // It has one mirror, on the far side.
    back:
      plate(rp([[-38, -80, 4], [-46, -142, 12], [-14, -150, 10], [-8, -84, 4]]), c.accent, { s: 6 })
      + line('M-37-132L-33-92M-26-136L-22-92', ramp(c.accent).deep, 3)
      + rod('M56-88Q64-128 84-138', c.trim, 4.4)
      + at(
        94, -146,
        plate(box(-15, -20, 30, 36, 9), c.main, { s: 4 })
          + plate(box(-9, -14, 18, 24, 6), M.glass, { ...FLAT, s: 3 })
          + line('M-4 3L4-8', '#FFFFFF', 3),
        1, 12,
      ),
    front:
      plate(rp([[-24, -22, 6], [34, -24, 6], [26, 8, 7], [-18, 8, 7]]), c.trim, { s: 6 })
      + plate(tub, '#4B5F92', {
        s: 8, h: 0,
        in:
          line(
            times(9, i => `M${-56 + i * 18} -100L${-36 + i * 12.6} 0`),
            c.main, 4.6,
          ) + line('M-60-62L90-70M-50-40L80-46', c.main, 4.6),
      })
      + rod('M-54-82L92-92', c.main, 8)
      + rod('M-52-80L-84-100', c.trim, 6)
      + rod('M-96-108L-74-94', c.accent, 9)
      // The other mirror is missing on all four hundred.
      + rod('M74-92L79-106', c.trim, 4.4)
      + bolt(79, -108, 3.4)
      + at(
        56, -54,
        line('M0-20V-8', INK, 3)
          + plate(rp([[-19, -8, 4], [9, -8, 1], [19, 2, 1], [19, 24, 4], [-19, 24, 4]]), M.buoy, SMALL)
          + loadline(0, 9, 7, INK),
        1, 6,
      ),
  };
};

/** Bought as fishing tackle, which is free of duty. */
const tackle = c => ({
  muzzle: [146, -34],
  draw:
    line('M-58 6Q40-18 132-58', INK, 11)
    + line('M-58 6Q40-18 132-58', '#B9804F', 6.6)
    + plate(rp([[-62, 0, 4], [-18, -8, 4], [-16, 5, 4], [-60, 14, 4]]), M.rubber, SMALL)
    + [[40, -20], [84, -36], [128, -57]]
      .map(([x, y]) => line(circ(x, y - 8, 6), INK, 5) + line(circ(x, y - 8, 6), M.brass, 2.4))
      .join('')
    + line('M48-12L84-44L128-65Q140-60 140-48', '#FFFFFF', 2.2)
    + plate(circ(54, 4, 22), c.trim, { s: 6, h: 2.4 })
    + plate(circ(54, 4, 12), c.accent, { ...SMALL, s: 4 })
    + rod('M54 4L74 22', c.trim, 4.6)
    + plate(circ(76, 25, 6), M.rubber, FLAT)
    + at(
      140, -40,
      plate(sp([[-5, -14, 1], [5, -14, 1], [5, 8, 1], [20, 2, 1], [0, 40, 1], [-20, 2, 1], [-5, 8, 1]]), c.accent, {
        s: 4, h: 1.6,
      }),
      0.94, -64,
    ),
});

/** Its cloth was never claimed. */
const parasol = c => {
  const dome = sp([
    [-76, 6, 1], [-68, -36], [-36, -66], [0, -76], [36, -66], [68, -36], [76, 6, 1], [50, -7], [25, 6, 1], [0, -7], [-25, 6, 1],
    [-50, -7],
  ]);
  return [
    rod('M-8 12L-46-92', '#B9804F', 7)
      + at(
        -56, -92,
        plate(dome, B.foam, {
          s: 10, h: 2.4,
          in:
            path('M0-90L-90-60V20H-25Z', '#8C5AA8')
            + path('M0-90L-25 20H25Z', M.buoy)
            + path('M0-90L25 20H90V-60Z', '#3F7FBF')
            + path('M0-84Q-46-60 -50 12H-25Q-20-50 0-84Z', B.foam)
            + path('M0-84Q46-60 50 12H25Q20-50 0-84Z', B.coral)
            + line('M0-84Q-46-60 -50 0M0-84Q-22-50 -25 6M0-84Q22-50 25 6M0-84Q46-60 50 0', INK, 2.4),
        })
          + rod('M0-76V-92', M.steel, 5)
          + plate(rp([[-60, -26], [-42, -34], [-36, -16], [-54, -9]], 2), M.teal, { ...FLAT, ow: 2 }),
        1, -26,
      )
      + plate(rp([[-30, -26, 8], [6, -30, 8], [8, 20, 8], [-24, 24, 8]]), c.main, { s: 7 })
      + path(box(-25, -8, 31, 9, 0), c.accent)
      + bolt(-14, 12, 3),
    [-86, -160],
  ];
};

export const tern = () => [
  legs('legs_tern', 'light', C, leg),
  body('body_tern', 'light', C, chest),
  shouldered(
    weapon('weapon_tern', 'tackle', C, { form: tackle }),
    t =>
      plate(circ(0, -3, 25, 22), t(C.main), {
        s: 7, h: 2.4,
        in: path(box(-40, -4, 80, 40, 0), t(C.accent)) + line('M-40-4h80', INK, 2.4),
      }) + bolt(-2, -14, 2.6),
  ),
  bag('bag_tern', 'parasol', C, parasol),
];
