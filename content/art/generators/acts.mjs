// What the crew has in its hands, and what lies about, when nobody looks. Drawn around (0, 0) at the size of the rooms.
import { PAL, INK, mix, rp, sp, taper, circ, box, path, line, at, rod, times } from './ink.mjs';
import { pl, bx } from './room.mjs';
import { tyre } from './mecha.mjs';

const M = PAL.material, B = PAL.base, WOOD = '#A8683F', PINK = '#F29DB2';
const small = { s: 2, ow: 2 };

const hat = (crown, band) =>
  pl(rp([[-15, 3, 4], [-11, -12, 6], [11, -12, 6], [15, 3, 4]]), crown, small)
  + path('M-13-2h26v5h-26z', band)
  + pl(rp([[-22, 2, 3], [22, 2, 3], [18, 8, 3], [-18, 8, 3]]), crown, small);

const petals = (y, colour) =>
  [0, 72, 144, 216, 288]
    .map(a => path(circ(5 * Math.cos(a / 57.3), y + 5 * Math.sin(a / 57.3), 4), colour, `stroke="${INK}" stroke-width="1.6"`))
    .join('') + path(circ(0, y, 2.6), B.buoy);

const drop = (x, y) => path(`M${x} ${y}q5 7 0 10-5-3 0-10z`, '#BFEAE6', `stroke="${INK}" stroke-width="1.4"`);

/** Width, height and drawing of each. */
export const ACTS = {
  chair: [
    60,
    62,
    () =>
      bx(-21, -28, 42, 34, B.coral, {}, 10)
      + bx(-26, -4, 52, 16, B.coral, {}, 7)
      + line('M0 12V22M-16 28L0 20 16 28', INK, 6)
      + line('M0 12V20', M.steel, 3),
  ],
  wheel: [
    76,
    76,
    () =>
      [0, 45, 90, 135].map(r => at(0, 0, line('M-31 0H31', INK, 7.5) + line('M-31 0H31', M.brass, 3.6), 1, r)).join('')
      + line(circ(0, 0, 21), INK, 9)
      + line(circ(0, 0, 21), WOOD, 5)
      + pl(circ(0, 0, 7), B.buoy),
  ],
  slipper: [
    30,
    14,
    () =>
      pl(sp([[-12, 4, 1], [-12, 0], [-2, -5], [10, -4], [13, 2], [12, 4, 1]]), PINK, small)
      + pl(circ(5, -4, 3), B.foam, { s: 1, ow: 1.4 }),
  ],
  pillow: [40, 26, () => pl(rp([[-17, -9, 5], [17, -9, 5], [15, 0], [17, 9, 5], [-17, 9, 5], [-15, 0]]), B.foam, small)],
  sock: [24, 22, () => pl('M-5-8H4V2l5 4q2 4-2 4h-7q-5-2-5-6z', B.coral, { ...small, in: path('M-8-5H8v3H-8z', B.foam) })],
  glove: [24, 22, () => pl('M-6 9V-2l-1-6h3l1 5 1-6h3v6l2-5h3l-2 7 3 1-4 5v3h-9z', B.glass, { s: 1.4, ow: 1.8 })],
  cup: [22, 18, () => pl(rp([[-6, -6], [6, -6], [5, 6, 2], [-5, 6, 2]]), B.glass, small) + line('M6-3q6 1 0 6', INK, 2)],
  stamp: [18, 24, () => pl(circ(0, -6, 4.6), WOOD, small) + bx(-2, -4, 4, 8, WOOD, small) + bx(-6, 4, 12, 5, B.coral, small)],
  papers: [34, 16, () => [3, 0, -3].map((y, i) => at(i - 1, y, bx(-13, -2, 26, 5, B.foam, { s: 1, ow: 1.6 }, 1))).join('')],
  peel: [
    24,
    94,
    () =>
      path(
        taper([[0, -44], [5, -30], [-4, -14], [5, 2], [-4, 18], [4, 32], [0, 44]], 5, 7, 4),
        B.buoy,
        `stroke="${INK}" stroke-width="1.8"`,
      ),
  ],
  bento: [
    34,
    20,
    () =>
      bx(-14, -6, 28, 13, B.coral, small)
      + path('M-11-6h10v-3h-10zM1-6h10v-3H1z', B.foam, `stroke="${INK}" stroke-width="1.4"`)
      + path(circ(-6, -8, 1.8), B.coral),
  ],
  flowerpot: [
    26,
    38,
    () => line('M0 4V-8', M.moss, 3) + petals(-9, PINK) + pl(rp([[-8, 3], [8, 3], [6, 14, 2], [-6, 14, 2]]), WOOD, small),
  ],
  soap: [
    34,
    28,
    () =>
      line('M0 2V-11', INK, 2)
      + path('M1-11l10 8H1z', B.foam, `stroke="${INK}" stroke-width="1.6"`)
      + pl(rp([[-13, 1, 2], [13, 1, 2], [9, 9, 3], [-9, 9, 3]]), PINK, small),
  ],
  ladle: [42, 16, () => rod('M2-2H15', M.brass, 2) + pl(rp([[-13, -4, 1], [3, -4, 1], [1, 6, 3], [-11, 6, 3]]), WOOD, small)],
  towel: [
    30,
    14,
    () => bx(-13, -5, 26, 10, B.foam, { ...small, in: path('M-9-8h5V8h-5zM4-8h5V8H4z', B.coral, 'opacity=".8"') }, 4),
  ],
  splash: [
    44,
    34,
    () =>
      drop(-14, -8)
      + drop(-4, -14)
      + drop(8, -10)
      + drop(15, 0)
      + path(taper([[-16, 12], [0, 4], [16, 10]], 3, 8, 3), '#BFEAE6', `stroke="${INK}" stroke-width="1.6"`),
  ],
  thermometer: [
    34,
    12,
    () =>
      line('M-11 0H13', INK, 7)
      + line('M-11 0H13', B.foam, 4)
      + line('M-11 0H9', B.coral, 2)
      + path(circ(-12, 0, 3.6), B.coral, `stroke="${INK}" stroke-width="1.4"`),
  ],
  icebag: [
    34,
    24,
    () =>
      pl(sp([[-13, 6], [-10, -4], [-3, -8, 1], [3, -8, 1], [10, -4], [13, 6], [0, 9]]), '#9FC6E8', small)
      + bx(-4, -12, 8, 5, B.coral, { s: 1, ow: 1.6 }),
  ],
  bone: [
    34,
    14,
    () =>
      rod('M-10 0H10', M.bone, 3.4)
      + [-11, 11].map(x => pl(circ(x, -3, 3.4) + circ(x, 3, 3.4), M.bone, { s: 1, ow: 1.8 })).join(''),
  ],
  ticket: [
    26,
    16,
    () =>
      pl('M-10-5H10V-2a2 2 0 0 0 0 4V5H-10V2a2 2 0 0 0 0-4z', B.buoy, { s: 1, ow: 1.8 })
      + line('M-3-5V5', INK, 1.2, 'stroke-dasharray="2 2"'),
  ],
  cushion: [44, 24, () => bx(-18, -8, 36, 16, B.buoy, {}, 7) + path(circ(0, 0, 2), INK)],
  coin: [14, 14, () => pl(circ(0, 0, 5), B.buoy, { s: 1, ow: 1.8 })],
  note: [
    22,
    20,
    () => pl(rp([[-8, -7], [8, -7], [8, 7], [-8, 7]], 1), '#FFE9A8', { s: 1, ow: 1.8 }) + line('M-4-2H4M-4 2H1', INK, 1.4),
  ],
  ball: [16, 16, () => pl(circ(0, 0, 6), B.coral, { s: 1.6, ow: 2 }) + path(circ(0, 0, 2.4), B.foam)],
  mic: [22, 34, () => line('M0 12V-4M-7 13H7', INK, 3.4) + pl(circ(0, -9, 5.5, 6.5), M.steel, small) + line('M-5-9H5', INK, 1.2)],
  rag: [24, 18, () => pl(sp([[-9, -5], [0, -7], [9, -4], [8, 5], [0, 3], [-8, 6]]), B.glass, small)],
  pan: [56, 20, () => rod('M8 0H21', WOOD, 3) + pl(rp([[-18, -3, 2], [10, -3, 2], [6, 6, 4], [-14, 6, 4]]), M.gun, small)],
  lid: [
    46,
    18,
    () =>
      pl(sp([[-19, 5, 1], [-12, -3], [0, -5], [12, -3], [19, 5, 1]]), M.steel, small)
      + path(circ(0, -6, 3), B.coral, `stroke="${INK}" stroke-width="1.6"`),
  ],
  watch: [
    20,
    24,
    () =>
      line('M0-7v-4', INK, 2.4)
      + pl(circ(0, 2, 7), M.brass, { s: 1, ow: 2 })
      + path(circ(0, 2, 4.6), B.foam)
      + line('M0 2V-1M0 2h2', INK, 1.4),
  ],
  hat: [50, 26, () => hat(B.coral, B.foam)],
  hat_other: [50, 26, () => hat(M.teal, B.buoy)],
  sheet: [
    112,
    52,
    () =>
      pl('M-46-18Q0-30 46-16 44 4 48 18 24 8 2 16T-48 16Q-42 0-46-18Z', B.foam, {
        in: path('M-60-6Q0-20 60-4V4Q0-12-60 2z', B.glass, 'opacity=".7"'),
      }),
  ],
  scarf: [
    126,
    22,
    () =>
      pl('M-56-5Q-30-12 0-4T56-5V5Q30 12 0 5T-56 5Z', B.coral, {
        ...small,
        in: line('M-40-14V14M-20-14V14M0-14V14M20-14V14M40-14V14', B.foam, 4),
      }),
  ],
  hand: [
    36,
    22,
    () =>
      bx(2, -6, 12, 12, B.foam, small)
      + pl(sp([[4, -6], [-4, -7], [-9, -2], [-8, 4], [-2, 7], [4, 6]]), M.rubber, small)
      + line('M-8 0h6', mix(M.rubber, '#000000', 0.4), 1.6),
  ],
  scrap: [
    34,
    46,
    () =>
      pl(rp([[-10, -19, 3], [10, -17, 3], [12, 18, 3], [-12, 18, 3]]), M.teal, { in: path('M-20-4h40v7h-40z', B.foam) })
      + path(circ(-4, -11, 2.2) + circ(5, -11, 2.2), INK),
  ],
  spoon: [
    28,
    34,
    () =>
      rod('M0-4V14', M.steel, 2)
      + pl(circ(0, -9, 5, 6), M.steel, { s: 1, ow: 1.8 })
      + path('M2 6h8v6H2z', '#FFE9A8', `stroke="${INK}" stroke-width="1.4"`),
  ],
  mask: [
    46,
    44,
    () =>
      pl(rp([[-17, -16, 8], [17, -16, 8], [15, 12, 9], [0, 19, 6], [-15, 12, 9]]), M.gun) + bx(-11, -6, 24, 10, '#FFE9A8', small),
  ],
  spanner: [20, 42, () => rod('M0 16V-6', M.steel, 3.4) + pl('M-6-16a8 8 0 1 0 12 0v8h-12z', M.steel, { s: 2, ow: 2 })],
  sandwich: [30, 20, () => pl(rp([[-12, 6, 2], [12, 6, 2], [0, -8, 3]]), B.foam, small) + path('M-9 2h18l2 3h-22z', M.moss)],
  ruler: [
    16,
    62,
    () =>
      bx(
        -5, -28, 10, 56, B.buoy,
        {
          ...small,
          in: line(
            times(9, i => `M-6 ${-24 + i * 6}h${i % 2 ? 4 : 7}`),
            INK, 1.4,
          ),
        },
        1,
      ),
  ],
  tyres: [76, 70, () => [[-17, 16], [17, 16], [0, -13]].map(([x, y]) => tyre(x, y, 16)).join('')],
  lamp: [
    26,
    30,
    () => pl('M-10 11Q-9-11 0-13 9-11 10 11Z', mix(B.buoy, '#FFFFFF', 0.25), small) + line('M-5 4q1-8 4-10', '#FFFFFF', 2),
  ],
  potato: [
    34,
    20,
    () =>
      pl(sp([[-13, 1], [-4, -7], [9, -5], [13, 2], [3, 7], [-8, 6]]), '#8E4A6B', small) + line('M-2-12q3-3 0-6', '#FFFFFF', 2),
  ],
  glow: [
    60,
    40,
    () =>
      path(sp([[-26, 0], [-12, -13], [6, -10], [24, -2], [12, 12], [-8, 10]]), '#BFEAE6', 'opacity=".55"')
      + line('M-16 0q8-6 16 0t16 0M-8 6q6-4 12 0', '#FFFFFF', 2, 'opacity=".8"'),
  ],
  bubble: [44, 44, () => pl(circ(0, 0, 18), mix(B.glass, '#FFFFFF', 0.3), { s: 3 }) + line('M-11-5q2-7 9-8', '#FFFFFF', 3)],
  seeds: [
    40,
    8,
    () => [-15, -5, 6, 15].map(x => path(circ(x, 1, 2.4, 1.8), WOOD, `stroke="${INK}" stroke-width="1.2"`)).join(''),
  ],
  can: [
    44,
    30,
    () =>
      line('M8-2L19-9', INK, 5)
      + line('M8-2L19-9', M.teal, 2)
      + line('M-10-2q-10 0-6 10', INK, 3)
      + bx(-10, -7, 19, 18, M.teal, small),
  ],
  balloon: [
    34,
    74,
    () =>
      line('M0-2Q5 14 0 34', INK, 1.6)
      + pl(sp([[0, -34], [13, -22], [10, -8], [0, -1, 1], [-10, -8], [-13, -22]]), B.coral, { s: 4, ow: 2.2 })
      + line('M-6-25q1-4 4-5', '#FFFFFF', 2.4),
  ],
  umbrella: [
    84,
    66,
    () =>
      line('M0-20V24q0 6-7 5', INK, 3) + pl('M-38-6Q-32-30 0-30T38-6Q28-13 19-6 10-13 0-6-10-13-19-6-28-13-38-6Z', B.buoy, small),
  ],
  sprout: [
    24,
    30,
    () =>
      path(
        taper([[0, 6], [-5, -4], [-9, -9]], 4, 6, 1) + taper([[0, 6], [4, -6], [9, -12]], 4, 6, 1),
        '#86B76A',
        `stroke="${INK}" stroke-width="1.8"`,
      ) + pl(rp([[-7, 4], [7, 4], [5, 13, 2], [-5, 13, 2]]), WOOD, small),
  ],
  drops: [64, 40, () => [[-24, -12], [-12, 4], [0, -14], [10, 2], [22, -10]].map(([x, y]) => drop(x, y)).join('')],
  stone: [24, 18, () => pl(sp([[-9, 5, 1], [-8, -3], [0, -6], [8, -2], [9, 5, 1]]), '#8C8296', small)],
  flakes: [
    34,
    26,
    () =>
      [[-10, -6], [-2, 2], [6, -8], [11, 4], [-7, 8]]
        .map(([x, y]) => path(box(x, y, 4, 3, 1), B.coral, `stroke="${INK}" stroke-width="1"`))
        .join(''),
  ],
  card: [
    20,
    28,
    () =>
      bx(-7, -11, 14, 22, B.foam, { s: 1, ow: 1.8 }, 2)
      + line('M-4-6H4M-4-1H4M-4 4H1', INK, 1.4)
      + path(circ(3, 5, 2.4), B.coral),
  ],
  needle: [30, 30, () => path(circ(0, 0, 11), B.foam) + line('M0 0V-9', B.coral, 2.8) + path(circ(0, 0, 2), INK)],
  toast: [24, 24, () => pl('M-8 9V-3q-4-6 3-7h10q7 1 3 7V9Z', '#D99A55', small) + path(circ(0, 1, 4), '#F0C98A')],
  plate: [36, 12, () => pl(rp([[-15, -3, 1], [15, -3, 1], [8, 4, 2], [-8, 4, 2]]), B.foam, small)],
  whistle: [
    24,
    16,
    () =>
      bx(-9, -5, 12, 4, M.brass, { s: 1, ow: 1.8 }) + pl(circ(4, 0, 5.5), M.brass, { s: 1, ow: 1.8 }) + path(circ(4, 0, 2), INK),
  ],
  song: [
    40,
    30,
    () =>
      line('M-12 8V-6l9-3V5M6 4V-9l9-3V1', B.foam, 2.6)
      + path(circ(-15, 8, 3.6) + circ(-6, 5, 3.6) + circ(3, 4, 3.6) + circ(12, 1, 3.6), B.foam),
  ],
  letter: [34, 24, () => bx(-13, -8, 26, 17, B.foam, small) + line('M-12-7L0 2 12-7', INK, 1.8) + path(circ(7, 5, 2.4), B.coral)],
  pencil: [
    12,
    34,
    () =>
      pl(rp([[-3, -13, 1], [3, -13, 1], [3, 8], [0, 15], [-3, 8]], 0.5), B.buoy, { s: 1, ow: 1.8 })
      + path('M-3-13h6v4h-6z', PINK),
  ],
  coast: [84, 22, () => line('M-38 4q6-10 14-4t14-3 10 6 14-2 12-5 12 2', B.coral, 2.6)],
  ball_of_paper: [
    20,
    20,
    () =>
      pl(
        rp(
          Array.from({ length: 8 }, (_, i) => [
            7 * (i % 2 ? 1 : 0.8) * Math.cos(i * 0.785),
            7 * (i % 2 ? 1 : 0.8) * Math.sin(i * 0.785),
          ]),
          2,
        ),
        B.foam,
        { s: 1.6, ow: 2 },
      ),
  ],
  basket: [
    34,
    32,
    () =>
      pl(rp([[-13, -12, 1], [13, -12, 1], [9, 12, 2], [-9, 12, 2]]), WOOD, {
        ...small,
        in: line('M-14-5H14M-14 2H14M-14 9H14', INK, 1.2),
      }),
  ],
};

/** What is drawn in front of somebody who sleeps, from the place of her feet; her head lies to the left. */
export const COVERS = {
  blanket: [
    [-72, -22, 84, 44],
    () =>
      pl(sp([[-66, 14, 1], [-66, -8], [-50, -15], [-16, -14], [4, -8], [8, 14, 1]]), B.foam, {
        in: path('M-66-20h14V20h-14z', '#FFFFFF') + line('M-40-10q4 10-2 22M-16-11q5 10 0 24', mix(B.foam, INK, 0.25), 2),
      }),
  ],
  hammock: [[-106, -12, 124, 60], () => pl('M-96-4Q-45 16 6-4 2 40-44 42-92 40-96-4Z', B.foam)],
  tub: [
    [-80, -54, 160, 58],
    () =>
      pl(rp([[-76, -46, 3], [76, -46, 3], [68, 0, 4], [-68, 0, 4]]), M.brass, {
        in: line([-48, -20, 8, 36].map(k => `M${k}-48V2`).join(''), INK, 2) + path('M-80-18H80v6H-80z', M.gun),
      }) + path(`M-72-42${times(6, () => 'q12-9 24 0')}v8H-72z`, '#DDF7F4'),
  ],
};
