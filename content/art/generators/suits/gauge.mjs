// The tide gauge: a whole observatory on its own piles. Same conventions as mecha.mjs.
import { PAL, INK, ramp, rp, sp, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { legs, body, weapon, bag, bolt, loadline } from '../mecha.mjs';
import { SMALL, FLAT, tint, shouldered } from './fittings.mjs';

const M = PAL.material, B = PAL.base;
const C = { main: '#8FDACB', trim: M.gun, accent: M.buoy }, ZAP = PAL.damage.electric;

/** All of them agree. */
const dial = (x, y, r) =>
  plate(circ(x, y, r), M.brass, { s: r * 0.18, h: 1.4, ow: 2.6 })
  + path(circ(x, y, r * 0.74), B.foam)
  + line(`M${x - r * 0.5} ${y + r * 0.2}A${r * 0.54} ${r * 0.54} 0 0 1 ${x + r * 0.5} ${y + r * 0.2}`, '#8C99AB', r * 0.13)
  + line(`M${x} ${y + r * 0.2}L${x - r * 0.42} ${y - r * 0.22}`, B.coral, Math.max(2, r * 0.17))
  + path(circ(x, y + r * 0.2, r * 0.13), INK);

/** Tide boards, on a benchmark that comes along. */
const leg = (c, isFar) => {
  const t = tint(isFar);
  return {
    knee: [3, 34], ankle: [3, 80],
    thigh:
      plate(rp([[-26, -16, 7], [28, -17, 7], [24, 38, 7], [-20, 38, 7]]), t(c.trim), { s: 7 })
      + plate(box(-12, -6, 30, 22, 4), t(c.main), SMALL),
    shin:
      plate(rp([[-21, 24, 4], [27, 24, 4], [27, 100, 22], [-21, 100, 22]]), t(B.foam), {
        s: 8, h: 0,
        in:
          times(4, i => path(`M-24 ${30 + i * 16}h${i % 2 ? 18 : 26}v8h-${i % 2 ? 18 : 26}z`, t(c.trim)))
          + path('M12 20h20v80h-20z', t(c.main))
          + line('M12 20v80', INK, 2),
      })
      + plate(box(-27, 20, 60, 13, 4), t(c.accent), SMALL)
      + plate(circ(3, 80, 8), t(M.brass), FLAT)
      + line('M-3 80h12M3 75v5', INK, 2),
    foot:
      plate(
        rp([[-34, 84, 3], [42, 84, 3], [46, 96, 2], [62, 98, 4], [62, 112, 4], [-54, 112, 4], [-54, 98, 4], [-38, 96, 2]]),
        t('#D5CDBD'),
        { s: 6 },
      ) + line('M-46 105h36M16 105h38', t('#9A9486'), 2.4),
  };
};

const chest = c => ({
  sockets: {
    arm_out: [-52, -70], arm_in: [58, -78], bag: [-72, -66], player: [10, -94], armor: [44, -40], addon: [8, -52],
    BodyArea: [-76, -152, 166, 264], head: [14, -218],
  },
  // A louvred hut with a roof that she does not need yet, and cups for a wind that is always there.
  back:
    rod('M58-186V-210', M.steel, 4)
    + [[-24, 4, 12], [24, -4, 12], [2, 9, 9]]
      .map(
        ([x, y, r]) =>
          rod(`M58-206l${x} ${y}`, M.steel, 3) + plate(circ(58 + x, -206 + y, r * 0.72), c.accent, { s: 3, h: 1.2, ow: 2.4 }),
      )
      .join('')
    + plate(rp([[-46, -84], [-46, -158], [70, -158], [70, -84]], 4), B.foam, {
      s: 7, h: 0,
      in: times(8, i => line(`M-50 ${-152 + i * 10}h130`, '#A9BFD0', 3.4)),
    })
    + plate(box(-28, -152, 78, 74, 12), '#2A3B5C', { s: 0, h: 0, ow: 2.6 })
    + plate(rp([[-64, -152, 3], [-30, -182, 5], [58, -184, 5], [90, -154, 3]]), c.trim, {
      s: 7, h: 2.4,
      in: line('M-20-190l-12 40M14-190v40M48-190l12 40', ramp(c.trim).deep, 2.4),
    }),
  front:
    plate(rp([[-68, -94, 5], [88, -96, 5], [84, -8, 14], [60, 6, 10], [-40, 6, 10], [-66, -8, 14]]), c.main, {
      s: 13, h: 3,
      in: path(box(-90, -18, 200, 40, 0), c.trim) + line('M-90-18h200', INK, 2.4) + path('M-90-25h200v7h-200z', B.foam),
    })
    + plate(rp([[-76, -104, 4], [94, -108, 4], [96, -90, 4], [-76, -86, 4]]), c.trim, { s: 4 })
    + [[-40, -58, 15], [-8, -68, 10], [4, -44, 13], [36, -56, 23], [70, -66, 11], [68, -38, 9], [-16, -38, 7]]
      .map(d => dial(...d))
      .join('')
    + loadline(10, -6, 7, c.accent)
    + bolt(-56, -8, 2.6)
    + bolt(72, -8, 2.6),
});

const arc = d => line(d, ZAP, 8, 'opacity=".35"') + line(d, ZAP, 4) + line(d, '#FFFFFF', 1.6);

const rods = c => ({
  muzzle: [166, -14],
  draw:
    [[-34, 132, -8], [-14, 156, 0], [6, 128, 8]]
      .map(([y, x, r]) =>
        at(
          34, -14,
          rod(`M0 ${(y + 14) * 0.6}L${x - 34} ${(y + 14) * 1.5}`, M.brass, 5)
            + plate(circ(x - 34, (y + 14) * 1.5, 7.5), c.accent, SMALL),
        ),
      )
      .join('')
    + arc('M136-40l9 8-8 5 17 7')
    + arc('M132 12l10-5-6-7 17-7')
    + arc('M98-32l8 7-10 6 12 6-9 8')
    + plate(rp([[-54, -34, 8], [18, -36, 6], [18, 10, 6], [-50, 12, 8]]), c.trim, { s: 7 })
    + times(3, i => plate(box(16 + i * 12, -40 + i * 3, 9, 52 - i * 6, 4), i % 2 ? B.foam : '#C9D3E0', { s: 3, h: 1.2, ow: 2.6 }))
    + dial(-20, -13, 15)
    + plate(box(-56, -42, 50, 9, 3), c.main, SMALL)
    + bolt(6, -26)
    + bolt(6, 0),
});

/** Last emptied three years ago. The cloud is hers. */
const rain = c => [
  times(4, i => line(`M${-76 + i * 17} ${-118 + (i % 2) * 6}l-4 14`, '#5FA8E0', 5))
    + plate(
      sp([
        [-104, -124, 1], [-118, -142], [-102, -160], [-88, -160, 1], [-80, -184], [-48, -186], [-36, -168, 1], [-16, -170],
        [-4, -150], [-12, -128], [-22, -124, 1],
      ]),
      '#8493B8',
      { s: 10, h: 3 },
    )
    + plate(rp([[-90, -94, 3], [-4, -94, 3], [-20, -66, 3], [-74, -66, 3]]), c.accent, { s: 6, h: 2.4 })
    + plate(box(-74, -68, 54, 92, 8), '#D3EEF0', {
      s: 7, h: 0,
      in:
        path('M-80 8h70v30h-70z', '#4E8FD0')
        + line('M-80 8h70', '#A9D8F5', 3)
        + line(
          times(7, i => `M-74 ${-54 + i * 10}h${i % 2 ? 9 : 15}`),
          INK, 2.2,
        )
        + line('M-30-60v60', '#FFFFFF', 5, 'opacity=".8"'),
    })
    + plate(box(-82, 14, 70, 16, 5), c.trim, { s: 4 })
    + plate(rp([[-24, -30, 3], [6, -26, 3], [6, -10, 3], [-24, -6, 3]]), c.trim, SMALL),
  [-48, -150],
];

export const gauge = () => [
  legs('legs_gauge', 'heavy', C, leg),
  body('body_gauge', 'heavy', C, chest),
  shouldered(
    weapon('weapon_gauge', 'rods', C, { shape: 'block', damage: 'electric', form: rods }),
    t =>
      plate(rp([[-34, 14, 4], [-22, -24, 6], [20, -28, 6], [36, 10, 4], [26, 18, 4], [-26, 20, 4]]), t(C.trim), { s: 7 })
      + line('M-27 4L29 0', INK, 7)
      + line('M-27 4L29 0', t(C.accent), 3.6)
      + plate(circ(0, -11, 8), t(C.main), FLAT),
  ),
  bag('bag_gauge', 'rain', C, rain),
];
