// What the crew's skills throw, drop and call: things with an outline, weather without one. Same format as the effects in fx.mjs.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, at, f, plate } from './ink.mjs';
import { rng } from './scene.mjs';
const M = PAL.material, B = PAL.base, D = PAL.damage, TAU = Math.PI * 2;
const thing = (d, c, o = {}) => plate(d, c, { s: 5, h: 1.6, ow: 3, ...o });

const spokes = (n, from, to, turn = -Math.PI / 2) =>
  Array.from({ length: n }, (_, i) => {
    const a = turn + (i / n) * TAU, X = Math.cos(a), Y = Math.sin(a);
    return `M${f(X * from)} ${f(Y * from)}L${f(X * to)} ${f(Y * to)}`;
  }).join('');

export const LUGGAGE = {
  suitcase: {
    size: [100, 80], frames: 1,
    draw: () =>
      line('M-14-24v-8q0-4 4-4h20q4 0 4 4v8', INK, 9)
      + line('M-14-24v-8q0-4 4-4h20q4 0 4 4v8', M.brass, 4)
      + thing(box(-40, -24, 80, 50, 9), M.rust)
      + path(box(-26, -22, 9, 46, 1), M.brass)
      + path(box(17, -22, 9, 46, 1), M.brass)
      + path(rp([[-8, -8], [12, -12], [15, 4], [-5, 8]], 2), B.foam),
  },
  umbrella: {
    size: [130, 44], frames: 1,
    draw: () =>
      line('M-58 8q-6 0-6-6t6-6h20', INK, 9)
      + line('M-58 8q-6 0-6-6t6-6h20', M.brass, 4)
      + thing(sp([[-42, -10], [-6, -13], [34, -8], [60, 0, 1], [34, 8], [-6, 13], [-42, 10]]), B.coral)
      + line('M-42-2L52-1M-42 5L50 2', ramp(B.coral).deep, 2),
  },
  glove: {
    size: [64, 60], frames: 1,
    draw: () =>
      thing(
        sp([
          [-24, 18], [-22, -6], [-26, -20], [-16, -22], [-10, -8], [-8, -25], [2, -26], [3, -9], [8, -24], [17, -21], [14, -4],
          [24, -8], [27, 0], [12, 16], [8, 20],
        ]),
        B.buoy,
      ) + thing(box(-26, 13, 36, 12, 3), M.navy),
  },
  tag: {
    size: [56, 34], frames: 1,
    draw: () =>
      line('M-24 0q-6-8-2-12', M.brass, 3)
      + thing(rp([[-22, 0], [-12, -11], [24, -11], [24, 11], [-12, 11]], 2), B.salt, { s: 3 })
      + path(circ(-12, 0, 3), INK)
      + line('M-2-4h20M-2 4h14', B.tide, 3),
  },
  net: {
    size: [260, 220], frames: 1,
    draw: () => {
      const rope = (c, w) =>
        [30, 58, 84, 104]
          .map(r =>
            line(
              rp(
                Array.from({ length: 12 }, (_, i) => [r * 1.14 * Math.cos((i / 12) * TAU), r * 0.95 * Math.sin((i / 12) * TAU)]),
                4,
              ),
              c, w,
            ),
          )
          .join('') + at(0, 0, line(spokes(12, 8, 104, 0), c, w));
      return (
        rope(INK, 8)
        + rope('#C9A06A', 4)
        + Array.from({ length: 12 }, (_, i) =>
          thing(circ(118 * Math.cos((i / 12) * TAU), 99 * Math.sin((i / 12) * TAU), 7), M.steel, { s: 2 }),
        ).join('')
      );
    },
  },
  tetrapod: {
    size: [150, 140], frames: 1,
    draw: () => {
      const leg = (x, y, c) =>
        thing(taper([[0, 0], [x * 0.5, y * 0.5], [x, y]], 46, 40, 30), c) + path(circ(x * 0.96, y * 0.96, 9), ramp(c).light);
      return (
        leg(-6, -58, M.bone)
        + leg(-56, 38, mix(M.bone, M.gun, 0.2))
        + leg(58, 34, mix(M.bone, M.gun, 0.1))
        + thing(circ(0, 8, 26), M.bone, { s: 8 })
        + path(circ(-6, 3, 4) + circ(12, 3, 4), INK)
        + line('M-6 15q9 7 18 0', INK, 3)
      );
    },
  },
  hook: {
    size: [100, 150], frames: 1,
    draw: () =>
      line('M0-74V-36', INK, 12)
      + line('M0-74V-36', M.steel, 6)
      + thing(box(-20, -44, 40, 30, 8), M.buoy)
      + path('M-14-40h8l-8 20zM4-40h8l-14 22h-8z', INK)
      + line('M0-14V6q24 4 24 26t-24 24-26-18', INK, 20)
      + line('M0-14V6q24 4 24 26t-24 24-26-18', M.steel, 12)
      + line('M2-10V4', '#FFFFFF', 3),
  },
  petal: {
    size: [44, 40], frames: 1,
    draw: () =>
      path(sp([[-18, 6, 1], [-12, -12], [8, -14], [18, -4, 1], [14, 10], [-4, 15]]), '#FF9CC6')
      + path(sp([[-18, 6, 1], [-8, -6], [10, -8], [4, 4]]), '#FFE3EF'),
  },
  parcel: {
    size: [90, 84], frames: 1,
    draw: () =>
      thing(rp([[-36, -22], [36, -22], [36, 32], [-36, 32]], 4), '#C08A52')
      + thing(rp([[-36, -22], [-24, -36], [44, -36], [36, -22]], 3), '#D9AC74', { s: 2 })
      + line('M0-22V32M-36 4H36M6-36L0-22', B.foam, 5)
      + thing(box(12, -16, 18, 15, 2), B.coral, { s: 2, ow: 2 }),
  },
  swell: {
    size: [300, 170], frames: 1,
    draw: () =>
      path(
        sp([
          [-140, 76, 1], [-84, 40], [-30, -30], [30, -62], [86, -50], [116, -14, 1], [84, -22], [62, 4], [72, 44], [104, 76, 1],
        ]),
        M.teal, 'opacity=".85"',
      )
      + path(
        sp([[-120, 76, 1], [-60, 40], [-8, -22], [38, -46], [78, -40], [48, -18], [36, 20], [52, 76, 1]]),
        B.glass, 'opacity=".9"',
      )
      + path(sp([[-70, 76, 1], [-22, 30], [20, -28], [46, -34], [24, 0], [14, 76, 1]]), '#DDF7EF', 'opacity=".7"')
      + [[30, -62, 13], [58, -66, 16], [88, -54, 15], [112, -30, 12], [118, -8, 8], [96, -26, 11], [4, -50, 9]]
        .map(([x, y, r]) => path(circ(x, y, r), '#FFFFFF'))
        .join(''),
  },
  cloud: {
    size: [320, 130], frames: 1,
    draw: () => {
      const p = [[-104, 18, 36], [-62, -8, 46], [-8, -22, 52], [52, -10, 46], [104, 16, 36], [20, 18, 44], [-40, 20, 42]];
      return (
        p.map(([x, y, r]) => path(circ(x, y + 6, r, r * 0.8), '#3B4468')).join('')
        + p.map(([x, y, r]) => path(circ(x - 5, y - 3, r * 0.86, r * 0.66), '#5E6A92')).join('')
        + p
          .slice(1, 4)
          .map(([x, y, r]) => path(circ(x - 12, y - 12, r * 0.5, r * 0.34), '#8C9ABF'))
          .join('')
      );
    },
  },
  bolt: {
    size: [110, 380], frames: 3,
    draw: t => {
      const R = rng(7 + Math.round(t * 9)),
        p = Array.from({ length: 9 }, (_, i) => [i === 8 ? 0 : (R() - 0.5) * 62, -186 + i * 46.5]),
        d = 'M' + p.map(([x, y]) => `${f(x)} ${f(y)}`).join('L');
      return (
        line(d, D.electric, 18, 'opacity=".35"')
        + line(d, D.electric, 9)
        + line(d, '#FFFFFF', 4)
        + line(
          `M${f(p[3][0])} ${f(p[3][1])}l${f(28 - R() * 56)} 36l-8 20M${f(p[5][0])} ${f(p[5][1])}l${f(28 - R() * 56)} 30`,
          D.electric, 4,
        )
      );
    },
  },
  flame: {
    size: [100, 130], frames: 6,
    draw: t => {
      const w = i => 7 * Math.sin(t * TAU + i),
        tongue = (k, c) =>
          path(
            sp([
              [-30 * k, 54, 1],
              [-36 * k, 18],
              [-22 * k + w(1), -14 * k],
              [-14 * k, 6],
              [w(2), -60 * k + 8, 1],
              [16 * k, -2],
              [24 * k + w(3), -24 * k],
              [36 * k, 18],
              [30 * k, 54, 1],
            ]),
            c,
          );
      return tongue(1, D.physical) + tongue(0.74, '#FFC46B') + tongue(0.44, '#FFF6D8');
    },
  },
  protractor: {
    size: [260, 150], frames: 1,
    draw: () => {
      const ticks = (n, a, b) =>
        Array.from({ length: n + 1 }, (_, i) => {
          const q = Math.PI + (i / n) * Math.PI;
          return `M${f(a * Math.cos(q))} ${f(64 + a * Math.sin(q))}L${f(b * Math.cos(q))} ${f(64 + b * Math.sin(q))}`;
        }).join('');
      return (
        line('M-120 64A120 120 0 0 1 120 64ZM-78 64A78 78 0 0 1 78 64', '#FFFFFF', 4)
        + line(ticks(36, 108, 119), '#FFFFFF', 2)
        + line(ticks(6, 84, 119), '#FFFFFF', 3)
      );
    },
  },
  noon: {
    size: [260, 260], frames: 1,
    draw: () =>
      line(circ(0, 0, 116), M.brass, 14)
      + line(circ(0, 0, 116), '#FFF1C8', 4)
      + line(spokes(12, 88, 104), '#FFF1C8', 7)
      + line(spokes(4, 80, 104), '#FFFFFF', 9)
      + line('M0 18V-74', '#FFFFFF', 10)
      + line('M0 14V-46', B.coral, 12)
      + path(circ(0, 0, 11), '#FFFFFF'),
  },
  mailplane: {
    size: [340, 130], frames: 1,
    draw: () =>
      thing(rp([[-34, -8], [-70, -46], [-30, -46], [30, -10]], 5), M.moss)
      + thing(sp([[-150, -18, 1], [-96, -16], [0, -26], [92, -22], [138, 0], [92, 22], [0, 24], [-96, 8]]), M.moss, { s: 9 })
      + thing(rp([[-146, -16], [-166, -56], [-134, -56], [-110, -14]], 4), B.coral)
      + path(rp([[-90, -10], [118, -12], [122, -2], [-90, 2]], 2), B.foam)
      + thing(sp([[44, -22, 1], [56, -42], [84, -42], [98, -20, 1]]), M.glass, { s: 3 })
      + thing(rp([[-50, 8], [50, 8], [8, 54], [-54, 54]], 6), B.foam, { s: 5 })
      + path(rp([[-26, 36], [18, 36], [8, 48], [-34, 48]], 2), B.coral)
      + line('M146-46V46', INK, 9)
      + line('M146-46V46', M.steel, 4),
  },
  bloom: {
    size: [140, 140], frames: 1,
    draw: () =>
      path(circ(0, 0, 66), D.electric, 'opacity=".25"')
      + path(circ(0, 0, 52), '#3FC6C9', 'opacity=".8"')
      + path(circ(-5, -6, 42), '#8FF0DF', 'opacity=".8"')
      + line(circ(0, 0, 54), '#FFFFFF', 3)
      + [[-18, 8, 6], [14, -10, 5], [22, 18, 7], [-6, -24, 4], [2, 26, 5], [-30, -12, 4]]
        .map(([x, y, r]) => path(circ(x, y, r), '#FFFFFF'))
        .join('')
      + path(sp([[-38, -20], [-22, -40], [0, -46], [-18, -32], [-30, -14]]), '#FFFFFF', 'opacity=".8"'),
  },
  match: {
    size: [110, 44], frames: 1,
    draw: () =>
      line('M-46 2H22', INK, 11)
      + line('M-46 2H22', '#DDB083', 5)
      + path(sp([[14, 0], [26, -16], [54, -4, 1], [28, 14]]), D.physical)
      + path(sp([[18, 0], [28, -8], [44, -2, 1], [28, 8]]), '#FFF6D8'),
  },
  punch: {
    size: [60, 60], frames: 1,
    draw: () =>
      path(circ(0, 0, 22), '#FFFFFF') + path(circ(0, 0, 16), INK) + line('M0-9V9M-6-4H6M-9 3q2 7 9 7t9-7', '#FFFFFF', 3),
  },
};
