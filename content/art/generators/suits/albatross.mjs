// The albatross suit: the last pylon of a cable car, which went on standing straight. Same conventions as mecha.mjs.
import { PAL, INK, ramp, rp, sp, circ, box, path, line, plate, times, rod } from '../ink.mjs';
import { far, bolt, joint, loadline } from '../mecha.mjs';

const M = PAL.material, B = PAL.base;
const BILL = '#F2B9A6';

/** A girder between two points: two rails and the bracing between them. */
function girder([x1, y1], [x2, y2], wide, narrow, bays, colour, width = 4) {
  const length = Math.hypot(x2 - x1, y2 - y1), nx = -(y2 - y1) / length, ny = (x2 - x1) / length;
  const point = (t, side) => {
    const half = ((wide + (narrow - wide) * t) / 2) * side;
    return `${(x1 + (x2 - x1) * t + nx * half).toFixed(1)} ${(y1 + (y2 - y1) * t + ny * half).toFixed(1)}`;
  };
  const zigzag = Array.from({ length: bays + 1 }, (_, i) => point(i / bays, i % 2 ? 1 : -1)).join('L');
  const d = `M${point(0, -1)}L${point(1, -1)}M${point(0, 1)}L${point(1, 1)}M${zigzag}`;
  return rod(d, colour, width);
}

export function pylonLeg(c, isFar) {
  const tint = isFar ? far : colour => colour;
  return {
    knee: [20, 34], ankle: [-16, 90],
    thigh:
      plate(sp([[-18, -8], [-6, -18], [14, -14], [30, 14], [30, 38], [16, 44], [2, 32], [-14, 12]]), tint(c.main), { s: 7 })
      + line('M-8 4Q4 14 8 28M2-4Q14 8 18 24', ramp(tint(c.main)).deep, 2.4),
    shin: girder([20, 36], [-15, 92], 19, 13, 4, tint(M.steel)) + joint(20, 34, 10, isFar),
    foot:
      plate(
        rp([[-24, 84, 6], [-6, 82, 6], [10, 104, 6], [66, 122, 3], [70, 134, 2], [-34, 134, 2], [-30, 122, 4], [-16, 108, 5]]),
        tint(c.trim),
        { s: 5 },
      )
      + line('M4 106L28 131M-2 108L2 131M12 106L52 130', ramp(tint(c.trim)).deep, 2.8)
      + joint(-15, 90, 8, isFar),
  };
}

export const pylonBody = c => ({
  sockets: {
    arm_out: [-20, -62], arm_in: [30, -68], bag: [-42, -56], player: [6, -78], armor: [32, -42], addon: [4, -48],
    BodyArea: [-46, -132, 108, 266], head: [4, -172],
  },
  back:
    girder([-34, -60], [-34, -186], 26, 13, 6, M.steel, 4.5)
    + rod('M-66-184L8-194', c.trim, 9)
    + line('M-34-188L-30-206', INK, 4)
    + [[-64, -174], [-46, -177], [-14, -181], [4, -184]]
      .map(([x, y]) => plate(circ(x, y, 7.5), c.accent, { s: 2.5, h: 1.2, ow: 2.4 }))
      .join('')
    + plate(rp([[-30, -208], [-8, -204], [-14, -199], [-8, -193], [-29, -194]], 0.5), B.coral, { s: 0, h: 0, ow: 2.4 })
    + plate(rp([[-34, -60, 6], [-30, -118, 12], [-10, -124, 10], [-8, -88, 5], [30, -80, 4], [20, -52, 4]]), c.trim, { s: 7 }),
  // A sea bird's breast and bill, and no head between them: the pilot is the face.
  front:
    plate(
      sp([[-70, -50, 1], [-42, -78], [-8, -70], [28, -80], [62, -76], [70, -56], [52, -20], [20, 4, 1], [-22, 4, 1], [-44, -24]]),
      c.main,
      {
        s: 10,
        in:
          path(sp([[-90, -50, 1], [-40, -46], [10, -22], [60, -26], [90, -50, 1], [90, 20, 1], [-90, 20, 1]]), c.trim)
          + line(sp([[-90, -50], [-40, -46], [10, -22], [60, -26], [90, -50]], false), INK, 2.4),
      },
    )
    + plate(sp([[58, -80, 1], [84, -78], [104, -72], [108, -54, 1], [98, -59], [62, -54, 1]]), BILL, {
      s: 4,
      in: path(rp([[94, -90], [120, -90], [120, -40], [94, -40]], 0), M.buoy) + line('M94-82v30M58-68L96-66', INK, 2),
    })
    + plate(rp([[26, -76, 4], [40, -99, 5], [49, -97, 4], [56, -76, 4]]), M.glass, { s: 4, h: 2 })
    + loadline(-28, -58, 7, c.accent)
    + bolt(-6, -62)
    + bolt(48, -66),
});

/** A rifle built along a glider's wing, with a wind sock, since wind is what it must allow for. */
export const wingRifle = c => ({
  muzzle: [170, -12],
  draw:
    rod('M40-12H158', M.steel, 6)
    + plate(rp([[150, -21], [171, -18], [171, -6], [150, -3]], 2), c.accent, { s: 3, h: 1.2, ow: 2.6 })
    + line('M128-10V12', INK, 4)
    + plate(rp([[130, 6], [128, 26], [84, 25], [84, 17]], 2), B.coral, {
      s: 3, h: 0, ow: 2.6,
      in: path('M98 0h12v40h-12z', B.foam),
    })
    + plate(
      sp([[-112, -76], [-98, -80], [-56, -52], [-10, -36], [60, -30], [124, -17, 1], [60, -8], [0, -4], [-58, -24], [-100, -58]]),
      c.main,
      {
        s: 5,
        in:
          path(rp([[-130, -100], [-78, -100], [-96, 0], [-130, 0]], 0), c.accent)
          + path(sp([[-80, -30, 1], [-20, -14], [60, -14], [130, -18, 1], [60, 10, 1], [-80, 10, 1]]), c.trim),
      },
    )
    + line('M-58-40l-6 14M-36-36l-5 16M-14-30l-4 18', INK, 2, 'opacity=".5"')
    + plate(rp([[-36, -14, 4], [38, -14, 4], [34, 4, 4], [-30, 8, 5]]), c.accent, { s: 4 })
    + plate(rp([[6, -46], [44, -44], [44, -32], [6, -33]], 3), M.gun, { s: 3, h: 1.4, ow: 2.6 })
    + plate(circ(45, -38, 4, 9), M.glass, { s: 0, h: 0, ow: 2.2 }),
});

/** The wheel that the cable ran round, and the weight that kept it tight. */
export const cableWheel = c => [
  line('M-101-74V6M-19-80L-20-20', INK, 5)
    + line('M-101-74V6M-19-80L-20-20', '#C3CBDA', 1.8)
    + plate(rp([[-116, 4], [-86, 4], [-82, 40], [-120, 40]], 3), M.bone, { s: 6, in: path(box(-130, 16, 60, 9, 0), c.accent) })
    + times(3, i =>
      rod(
        `M${(-60 - 38 * Math.cos((i * Math.PI) / 3 + 0.3)).toFixed(1)} `
          + `${(-76 - 38 * Math.sin((i * Math.PI) / 3 + 0.3)).toFixed(1)}`
          + `L${(-60 + 38 * Math.cos((i * Math.PI) / 3 + 0.3)).toFixed(1)} `
          + `${(-76 + 38 * Math.sin((i * Math.PI) / 3 + 0.3)).toFixed(1)}`,
        c.trim, 5,
      ),
    )
    + rod(circ(-60, -76, 41), c.trim, 9)
    + line(circ(-60, -76, 41), '#E8EDF2', 2.4, 'stroke-dasharray="9 5"')
    + rod('M-14-10L-60-76', M.steel, 9)
    + plate(circ(-60, -76, 11), M.buoy, { s: 3 })
    + bolt(-60, -76, 3.4)
    + plate(rp([[-32, -28, 8], [4, -30, 8], [6, 22, 8], [-26, 24, 8]]), c.main, { s: 7 })
    + bolt(-13, 8, 3),
  [-60, -120],
];
