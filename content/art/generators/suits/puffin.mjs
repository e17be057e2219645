// The puffin suit: a rocking aeroplane from the fairground, one coin a ride. Same conventions as mecha.mjs.
import { PAL, INK, ramp, rp, sp, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { far, bolt, joint } from '../mecha.mjs';

const M = PAL.material, B = PAL.base;
const WEB = '#F58A3C', WOOD = '#B9804F';

/** It limps: the near leg still has the ride's spring, the far one had to be replaced. */
export function rideLeg(c, isFar) {
  const tint = isFar ? far : colour => colour;
  const spring =
    line('M14 44L-8 90', INK, 9)
    + line('M14 44L-8 90', M.gun, 4)
    + times(5, i => rod(`M${(-6 - i * 4.6).toFixed(1)} ${45 + i * 9}L${(27 - i * 4.6).toFixed(1)} ${50 + i * 9}`, M.steel, 5));
  const strut = rod('M16 42L-10 92', tint(M.steel), 9) + rod('M16 42L6 61', tint(c.accent), 13);
  return {
    knee: [16, 40], ankle: [-12, 92],
    thigh: plate(sp([[-20, -6], [-8, -20], [16, -18], [34, 8], [34, 36], [16, 48], [-4, 40], [-18, 18]]), tint(c.main), {
      s: 8,
      in: path(sp([[-30, 30, 1], [0, 24], [20, 26], [50, 14, 1], [50, 60, 1], [-30, 60, 1]]), tint(c.trim)),
    }),
    shin: (isFar ? strut : spring) + joint(16, 40, 9, isFar),
    foot:
      plate(
        rp([
          [-22, 88, 6], [0, 86, 6], [14, 106, 6], [48, 116, 8], [58, 134, 3], [36, 129, 3], [20, 134, 3], [4, 129, 3],
          [-14, 134, 3], [-32, 134, 3], [-20, 112, 5],
        ]),
        tint(WEB),
        { s: 6 },
      )
      + line('M8 108L34 124M0 110L4 124', ramp(tint(WEB)).deep, 2.8)
      + joint(-12, 92, 8, isFar),
  };
}

export const rideBody = c => ({
  sockets: {
    arm_out: [-24, -62], arm_in: [30, -70], bag: [-46, -56], player: [4, -80], armor: [22, -8], addon: [4, -50],
    BodyArea: [-46, -132, 108, 266], head: [4, -132],
  },
  back: plate(
    sp([
      [-36, -60, 1], [-50, -100], [-84, -138, 1], [-56, -150], [-34, -140], [-18, -118], [-8, -92], [28, -84, 1], [20, -54, 1],
    ]),
    c.main,
    {
      s: 7,
      in:
        path(rp([[-110, -150], [-40, -170], [-30, -140], [-100, -118]], 0), c.accent)
        + path(rp([[-110, -128], [-30, -146], [-28, -136], [-100, -116]], 0), B.foam),
    },
  ),
  front:
    [-1, 1]
      .map(side =>
        at(
          66, -74,
          plate(sp([[-5, 0, 1], [-12, -30], [-10, -58], [1, -70], [11, -58], [10, -28], [5, 0, 1]]), WOOD, {
            s: 4,
            in: path(box(-20, -80, 40, 20, 0), B.coral) + path(box(-20, -60, 40, 10, 0), B.foam),
          }),
          [1, -side], 10,
        ),
      )
      .join('')
    + plate(
      sp([
        [-46, -72], [-20, -84], [8, -76], [36, -94], [60, -96], [66, -70], [58, -24], [18, 5], [-18, 5], [-46, -16], [-56, -46],
      ]),
      c.main,
      {
        s: 10,
        in:
          path(sp([[-70, -26, 1], [-20, -38], [20, -42], [80, -78, 1], [80, 20, 1], [-70, 20, 1]]), c.trim)
          + line(sp([[-70, -26], [-20, -38], [20, -42], [80, -78]], false), INK, 2.4),
      },
    )
    // The spinner is a puffin's bill.
    + plate(sp([[64, -101, 1], [88, -98], [108, -78], [114, -62, 1], [94, -53], [64, -50, 1]]), B.coral, {
      s: 4,
      in:
        path('M60-110h13v80h-13z', M.steel)
        + path('M73-110h7v80h-7z', M.buoy)
        + line('M73-110v80M80-110v80M93-102q-5 26 0 54', INK, 1.8),
    })
    + plate(box(8, -74, 26, 32, 5), M.buoy, { s: 4, h: 1.6, ow: 2.6 })
    + line('M21-69v11', INK, 4)
    + plate(circ(21, -50, 5), M.brass, { s: 1.5, h: 1, ow: 2 })
    + bolt(-34, -62)
    + bolt(50, -84),
});

/** Three minutes on the clock, then another coin. */
export const rideEngine = c => [
  plate(sp([[-24, -34, 1], [-60, -66], [-92, -72], [-100, -54], [-82, -34], [-30, 2, 1]]), c.trim, {
    s: 5,
    in: path(sp([[-110, -80, 1], [-78, -80, 1], [-70, -40, 1], [-110, -30, 1]]), c.main),
  })
    + [-32, -6]
      .map(
        x =>
          path(sp([[x - 7, 42, 1], [x + 2, 68, 1], [x + 11, 42, 1]]), WEB)
          + path(sp([[x - 2, 42, 1], [x + 2, 56, 1], [x + 6, 42, 1]]), M.buoy)
          + plate(rp([[x - 8, 20], [x + 12, 20], [x + 16, 44], [x - 12, 44]], 4), M.steel, { s: 4 }),
      )
      .join('')
    + plate(sp([[-44, 22, 1], [-48, -20], [-40, -56], [-16, -74], [6, -56], [14, -20], [10, 22, 1]]), c.accent, {
      s: 9,
      in: path(box(-60, 2, 90, 10, 0), c.trim) + line('M-60 2h90M-60 12h90', INK, 2),
    })
    + plate(circ(-17, -26, 19), B.foam, { s: 4 })
    + path('M-17-26V-40A14 14 0 0 1-5-19Z', B.coral)
    + line('M-17-26V-39', INK, 2.8)
    + bolt(-17, -26, 2.8)
    + at(-17, -74, rod('M0 0v-7', M.steel, 3) + plate(circ(0, -12, 6), M.buoy, { s: 2, h: 1, ow: 2.4 })),
  [-14, 60],
];
