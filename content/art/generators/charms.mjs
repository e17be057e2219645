// What pilots hang on the chest of a mecha: a charm each, drawn around the hook that it hangs on.
import { PAL, INK, ramp, mix, rp, sp, circ, box, path, line, plate, f } from './ink.mjs';
const M = PAL.material, B = PAL.base, TAU = Math.PI * 2;
const solid = (d, c, o = {}) => plate(d, c, { s: 5, h: 1.8, ...o });

const cord = (x = 0, y = -10) =>
  line(`M-8-38Q${x - 14} ${y - 14} ${x} ${y}M8-38Q${x + 14} ${y - 14} ${x} ${y}`, INK, 7)
  + line(`M-8-38Q${x - 14} ${y - 14} ${x} ${y}M8-38Q${x + 14} ${y - 14} ${x} ${y}`, M.rust, 3);

const ring = (x, y, r, w, c) => line(circ(x, y, r), INK, w + 5) + line(circ(x, y, r), c, w);

export const CHARMS = {
  lifebuoy: () =>
    ring(4, 8, 27, 17, M.hull)
    + Array.from({ length: 4 }, (_, i) => {
      const a = (TAU * (i + 0.5)) / 4, b = 0.3;
      return line(
        `M${f(4 + 27 * Math.cos(a - b))} ${f(8 + 27 * Math.sin(a - b))}`
          + `A27 27 0 0 1 ${f(4 + 27 * Math.cos(a + b))} ${f(8 + 27 * Math.sin(a + b))}`,
        B.coral, 15,
      );
    }).join('')
    + line(circ(4, 8, 18.5) + circ(4, 8, 35.5), INK, 2.4),
  compass: () =>
    cord(4, -18)
    + solid(circ(4, 10, 32), M.brass, { s: 8 })
    + path(circ(4, 10, 24), B.foam)
    + line('M4-10v5M4 25v5M-16 10h5M19 10h5', B.deep, 3)
    + path(rp([[18, -7], [9, 14], [-1, 6]], 1), B.coral, `stroke="${INK}" stroke-width="2"`)
    + path(rp([[-10, 27], [9, 14], [-1, 6]], 1), M.steel, `stroke="${INK}" stroke-width="2"`)
    + path(circ(4, 10, 3), INK),
  foghorn: () =>
    solid(rp([[-30, 2], [-8, -4], [-8, 22], [-30, 16]], 4), M.gun)
    + solid(sp([[-8, -5, 1], [14, -12], [42, -30, 1], [42, 46, 1], [14, 30], [-8, 23, 1]]), M.brass, { s: 8 })
    + solid(circ(42, 8, 9, 38), ramp(M.brass).light, { s: 3 })
    + path(circ(43, 8, 5, 30), ramp(M.brass).deep)
    + line('M-20-2V-18H-2', INK, 5),
  charm: () =>
    cord(4, -14)
    + solid(rp([[-20, -12, 6], [4, -24, 5], [28, -12, 6], [28, 44, 4], [-20, 44, 4]]), M.coral, { s: 7 })
    + path(rp([[-10, 0], [18, 0], [18, 32], [-10, 32]], 2), B.foam)
    + line('M4 4V29M-5 11H13M-3 20H11', B.coral, 4)
    + path(circ(4, -15, 4), B.buoy, `stroke="${INK}" stroke-width="2"`),
  barnacle: () =>
    [[-20, -8, 10], [36, 4, 10], [12, 4, 19], [-18, 20, 15], [26, 30, 14], [2, 36, 12]]
      .map(
        ([x, y, r]) =>
          solid(circ(x, y, r, r * 0.9), M.bone, { s: r * 0.4 }) + path(circ(x, y - r * 0.12, r * 0.4, r * 0.32), INK),
      )
      .join(''),
  whistle: () =>
    cord(-8, -14)
    + solid(sp([[-26, -12, 1], [40, -12, 1], [40, 6, 1], [22, 6], [22, 20], [6, 38], [-18, 34], [-30, 12]]), M.steel, { s: 8 })
    + path(circ(-3, 14, 9), INK)
    + path(circ(-3, 14, 5), B.coral)
    + path(box(10, -12, 12, 7, 1), INK),
  prism: () =>
    cord(2, -22)
    + path(rp([[30, 4], [62, -10], [62, 6], [32, 12]], 1), B.coral, 'opacity=".75"')
    + path(rp([[32, 12], [62, 6], [62, 22], [34, 20]], 1), B.buoy, 'opacity=".75"')
    + path(rp([[34, 20], [62, 22], [62, 38], [36, 28]], 1), B.glass, 'opacity=".75"')
    + solid(rp([[2, -24, 3], [38, 42, 3], [-32, 42, 3]]), M.glass, { s: 8 })
    + line('M2-24L10 42M-16 14L24 42', '#FFFFFF', 2.6),
  spring: () => {
    const z = 'M-20-22L28-14L-20-2L28 6L-20 18L28 26L-20 38';
    return (
      line(z, INK, 13)
      + line(z, M.steel, 7)
      + line(z, '#FFFFFF', 1.8, 'opacity=".6"')
      + solid(box(-28, -32, 64, 13, 4), M.rust)
      + solid(box(-28, 36, 64, 13, 4), M.rust)
    );
  },
  kettle: () =>
    line('M-16-10Q4-44 26-10', INK, 9)
    + line('M-16-10Q4-44 26-10', M.rust, 4)
    + solid(rp([[28, 8], [50, -10], [54, -2], [34, 26]], 3), M.teal)
    + solid(sp([[-26, -8, 1], [34, -8, 1], [40, 18], [28, 42, 1], [-20, 42, 1], [-32, 18]]), M.teal, { s: 9 })
    + solid(box(-18, -16, 44, 10, 4), ramp(M.teal).light)
    + path(circ(4, -19, 5), B.buoy, `stroke="${INK}" stroke-width="2.4"`)
    + line(circ(4, 18, 8) + 'M-8 18H16', INK, 3),
  snowshoe: () => {
    const web = [-16, -2, 12, 26].map(y => `M-18 ${y}L26 ${y + 4}`).join('') + 'M-8-24L-4 40M10-28L12 42';
    return (
      line(sp([[4, -38], [26, -24], [28, 14], [10, 50, 1], [-14, 18], [-20, -20]]), INK, 12)
      + line(web, INK, 5)
      + line(web, '#D9B877', 2.4)
      + line(sp([[4, -38], [26, -24], [28, 14], [10, 50, 1], [-14, 18], [-20, -20]]), '#B9804F', 6)
      + solid(box(-18, -4, 46, 13, 4), B.coral)
    );
  },
  coin: () =>
    cord(4, -22)
    + solid(circ(4, 12, 33), B.buoy, { s: 8 })
    + line(circ(4, 12, 25), ramp(B.buoy).deep, 2.6)
    + path(box(-5, 3, 18, 18, 2), INK)
    + line('M4-8v5M4 27v5M-16 12h5M19 12h5', ramp(B.buoy).deep, 4),
  barograph: () =>
    solid(box(-34, -26, 76, 70, 7), '#B9804F', { s: 8 })
    + path(box(-26, -18, 60, 42, 3), B.foam)
    + line('M-26-4H34M-26 10H34M-8-18V24M12-18V24', mix(B.foam, B.tide, 0.35), 1.8)
    + line('M-24-10L-10-6L0 2L10-4L20 16L32 20', B.coral, 4)
    + line('M42 34L30 18', INK, 4)
    + path(circ(-12, 34, 4) + circ(4, 34, 4), INK)
    + path(circ(22, 34, 5), B.coral),
  shell: () =>
    solid(sp([[-30, 24], [-22, -10], [8, -26], [38, -8], [44, 20, 1], [30, 42], [-4, 46]]), '#F2C9B6', { s: 10 })
    + line('M6 12q0-9 9-9t12 12-14 18-26-8-2-32 36-10', ramp('#D98F7C').shade, 4.4)
    + path(sp([[14, 38, 1], [44, 20, 1], [46, 36], [30, 46]]), '#D98F7C', `stroke="${INK}" stroke-width="2.4"`)
    + line('M-34-18q-9 9-3 22M-44-24q-14 15-6 36', B.glass, 3.4),
};
