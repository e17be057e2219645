// What moves and stands on a stage map besides pins: 80 px are one cell. White shapes are coloured by the map.
import { PAL, INK, rp, sp, circ, box, path, line, g, at, plate } from './ink.mjs';
const B = PAL.base, W = '#FFFFFF';
const shade = (x, y, rx, ry) => path(circ(x, y, rx, ry), '#2A2F55', 'opacity=".25"');

const buoy = (x, y) =>
  at(
    x, y,
    plate(rp([[-7, 2], [-3.5, -14], [3.5, -14], [7, 2]], 3), B.coral, { s: 2, ow: 2 })
      + path('M-6-4h12v3.4h-12.4z', B.foam)
      + plate(circ(0, -16, 3.4), B.buoy, { s: 1, ow: 1.8 }),
  );

const tuft = (x, y, k, c) =>
  at(
    x, y,
    [[-13, -20, -8], [-5, -30, -3], [4, -27, 3], [12, -19, 9]]
      .map(
        ([a, b, q]) =>
          line(`M${q * 0.4} 2Q${q} ${b * 0.5} ${a} ${b}`, INK, 7.6) + line(`M${q * 0.4} 2Q${q} ${b * 0.5} ${a} ${b}`, c, 4.4),
      )
      .join(''),
    k,
  );

/** [viewBox, drawing, further attributes] */
export const THINGS = {
  landing: [
    [-70, -56, 140, 100],
    () =>
      shade(0, 3, 52, 31)
      + path(circ(0, 0, 50, 30), INK)
      + path(circ(0, 0, 46.5, 27.5), PAL.side.friend)
      + path(circ(0, 0, 36, 21), '#22375A')
      + line(circ(0, 0, 41.5, 24.5), W, 2.2, 'stroke-dasharray="7 7" opacity=".85"')
      + buoy(-50, 2)
      + buoy(50, 2),
    'data-pivot="0,0"',
  ],
  ring: [
    [-60, -40, 120, 80],
    () => line(circ(0, 0, 46, 27), W, 5) + line(circ(0, 0, 54, 33), W, 2.4, 'opacity=".5"'),
    'data-pivot="0,0"',
  ],
  // Round, so that its gaps are seen to turn; the map lays it flat.
  turner: [
    [-60, -60, 120, 120],
    () => line(circ(0, 0, 50), W, 9, 'stroke-dasharray="36 16.36"') + line(circ(0, 0, 39), W, 2.4, 'opacity=".5"'),
    'data-pivot="0,0"',
  ],
  reeds: [
    [-46, -50, 92, 90],
    () =>
      path(sp([[-40, 10], [-18, -8], [18, -8], [40, 10], [16, 28], [-18, 28]]), '#3E6B5A', 'opacity=".34"')
      + tuft(-20, 4, 0.9, '#6FA287')
      + tuft(16, 0, 1, '#5C9277')
      + tuft(-2, 22, 1.05, '#82B494')
      + tuft(26, 24, 0.8, '#6FA287'),
    'data-pivot="0,0"',
  ],
  mud: [
    [-46, -46, 92, 92],
    () =>
      path(sp([[-42, 0], [-30, -34], [4, -40], [38, -26], [42, 8], [24, 38], [-14, 40], [-38, 26]]), '#8A6A55', 'opacity=".72"')
      + path(sp([[-22, -6], [-4, -18], [16, -8], [6, 6]]), '#A98569', 'opacity=".8"')
      + path(circ(-14, 20, 6, 4), '#6E5245', 'opacity=".8"')
      + path(circ(20, 20, 4, 3), '#6E5245', 'opacity=".8"'),
    'data-pivot="0,0"',
  ],
  barrier: [
    [-48, -44, 96, 72],
    () =>
      shade(0, 6, 42, 9)
      + plate(box(-42, -26, 84, 18, 4), B.foam, {
        s: 4, ow: 3,
        in: [0, 1, 2, 3].map(i => path(`M${-40 + i * 24}-30h12l-9 26h-12z`, B.coral)).join(''),
      })
      + plate(box(-40, -32, 9, 42, 2), '#5E6784', { s: 3, ow: 2.6 })
      + plate(box(31, -32, 9, 42, 2), '#5E6784', { s: 3, ow: 2.6 }),
    'data-pivot="0,0"',
  ],
  post: [
    [-50, -110, 100, 150],
    () =>
      shade(4, 5, 42, 24)
      + path(circ(0, 0, 42, 25), INK)
      + path(circ(0, 0, 38.5, 22.5), '#5E6784')
      + path(circ(0, -4, 38.5, 22.5), '#8A93AB')
      + path(circ(0, -4, 30, 17), '#22375A')
      + line('M24-6V-96', INK, 7)
      + line('M24-8V-94', '#A9B6CC', 2.6),
    'data-pivot="0,0"',
  ],
  flag: [
    [-50, -110, 100, 150],
    () =>
      path(rp([[27, -96], [-26, -88], [-12, -76], [-26, -62], [27, -60]], 2), INK, `stroke="${INK}" stroke-width="5"`)
      + path(rp([[26, -94], [-22, -86.5], [-9, -76], [-22, -63.5], [26, -62]], 2), W),
    'data-pivot="0,0"',
  ],
  alert: [
    [-18, -18, 36, 36],
    () =>
      path(circ(0, 0, 16), INK)
      + path(circ(0, 0, 13), W)
      + path(rp([[-3.4, -8.6], [3.4, -8.6], [2, 2.4], [-2, 2.4]], 1), INK)
      + path(circ(0, 6.4, 2.6), INK),
    'data-pivot="0,0"',
  ],
  target: [
    [-30, -24, 60, 40],
    () =>
      [0, 1]
        .map(i =>
          at(
            0, i * 10 - 8,
            path('M-15-7L0 4L15-7V1L0 12L-15 1Z', INK, `stroke="${INK}" stroke-width="5" stroke-linejoin="round"`),
          ),
        )
        .join('')
      + path('M-15-15L0-4L15-15V-7L0 4L-15-7Z', B.coral)
      + path('M-15-5L0 6L15-5V3L0 14L-15 3Z', B.buoy),
    'data-pivot="0,0"',
  ],
  heading: [
    [-16, -16, 32, 32],
    () =>
      path('M-11 8L0-11L11 8L0 3Z', INK, `stroke="${INK}" stroke-width="5" stroke-linejoin="round"`)
      + path('M-11 8L0-11L11 8L0 3Z', W),
    'data-pivot="0,0"',
  ],
  less: [
    [-32, -32, 64, 64],
    () =>
      path('M-10-26H10V0H24L0 26L-24 0H-10Z', INK, `stroke="${INK}" stroke-width="8" stroke-linejoin="round"`)
      + path('M-10-26H10V0H24L0 26L-24 0H-10Z', PAL.state.debuff),
    'data-pivot="0,0"',
  ],
  lamp: [[-12, -12, 24, 24], () => path(circ(0, 0, 11), INK) + path(circ(0, 0, 8), W), 'data-pivot="0,0"'],
  stop: [[-18, -18, 36, 36], () => path(circ(0, 0, 16), INK) + path(circ(0, 0, 13), W), 'data-pivot="0,0"'],
  rope: [
    [0, -8, 24, 16],
    () =>
      path('M0-7h24v14H0z', INK, 'opacity=".3"')
      + path('M0-4.6h24v9.2H0z', W)
      + path(box(7, -1.9, 9, 3.8, 1.9), INK, 'opacity=".35"'),
  ],
  hawser: [
    [0, -8, 24, 16],
    () => path('M0-7h24v14H0z', INK) + path('M0-4.4h24v8.8H0z', PAL.side.friend) + path(box(9, -1.7, 6, 3.4, 1.7), W),
  ],
  chain: [
    [0, -12, 40, 24],
    () =>
      line('M1 0H17M21 0H39', INK, 5)
      + line('M1 0H17M21 0H39', '#8A93AB', 2.2)
      + `<ellipse cx="20" cy="0" rx="9.5" ry="8" fill="none" stroke="${INK}" stroke-width="7"/>`
      + '<ellipse cx="20" cy="0" rx="9.5" ry="8" fill="none" stroke="#A9B6CC" stroke-width="3.4"/>',
  ],
  paint: [[0, -8, 24, 16], () => path(box(2, -4, 16, 8, 2), W)],
  table: [
    [-60, -60, 120, 90],
    () =>
      shade(2, 10, 46, 16)
      + path('M-44-16V4Q0 34 44 4V-16Z', INK, `stroke="${INK}" stroke-width="6" stroke-linejoin="round"`)
      + path('M-44-16V4Q0 34 44 4V-16Z', '#C63D3A')
      + path(circ(0, -18, 47, 22), INK)
      + path(circ(0, -18, 44, 19), B.coral)
      + path(circ(0, -21, 22, 9), B.foam)
      + [-28, 28].map(x => plate(circ(x, -18, 7, 4), B.foam, { s: 1, ow: 2 })).join('')
      + plate('M-9-30Q0-18 9-30Z', '#E2B877', { s: 1, ow: 2.4 })
      + line('M0-38q-5-6 0-12', W, 4, 'opacity=".8"'),
    'data-pivot="0,0"',
  ],
  stones: [
    [0, -30, 60, 60],
    () =>
      [[14, 5, 15], [44, -4, 16], [30, 13, 12]]
        .map(([x, y, r]) => plate(circ(x, y, r, r * 0.86), '#8A8798', { s: 4, ow: 3 }))
        .join(''),
  ],
  pool: [
    [-250, -220, 500, 440],
    () =>
      path(
        'M0 200C-120 110-220 30-220-70C-220-150-160-190-110-190C-50-190-20-150 0-110C20-150 50-190 110-190'
          + 'C160-190 220-150 220-70C220 30 120 110 0 200Z',
        '#8CCBC4',
      )
      + path(
        'M0 165C-100 85-190 20-190-65C-190-130-145-160-105-160C-55-160-20-120 0-80C20-120 55-160 105-160C145-160 190-130 190-65'
          + 'C190 20 100 85 0 165Z',
        '#63AFB8',
      )
      + line('M-120-80q16-10 32 0t32 0M70-20q16-10 32 0t32 0M-70 30q16-10 32 0t32 0', W, 4, 'opacity=".6"'),
    'data-pivot="0,0"',
  ],
  splash: [
    [-60, -60, 120, 120],
    () =>
      path(circ(0, 0, 56), '#3F8FA0', 'opacity=".5"')
      + path(circ(0, 0, 44), '#8CCBC4', 'opacity=".6"')
      + path(circ(0, 0, 28), W, 'opacity=".7"'),
    'data-pivot="0,0"',
  ],
  cock: [
    [-40, -60, 80, 80],
    () =>
      line('M0 14V-40', INK, 7)
      + line('M0 12V-40', '#A9B6CC', 3)
      + path('M-30-34L8-34L8-44L34-30L8-16L8-26L-30-26L-20-30Z', INK, `stroke="${INK}" stroke-width="5" stroke-linejoin="round"`)
      + path('M-30-34L8-34L8-44L34-30L8-16L8-26L-30-26L-20-30Z', B.buoy),
    'data-pivot="0,0"',
  ],
  clock: [
    [-40, -40, 80, 80],
    () =>
      shade(2, 5, 36, 33)
      + path(circ(0, 0, 36), INK)
      + path(circ(0, 0, 32), W)
      + path(circ(0, 0, 28), '#22375A')
      + [0, 90, 180, 270].map(a => `<path d="M-2-27h4v5h-4z" fill="#FFFFFF" opacity=".7" transform="rotate(${a})"/>`).join(''),
    'data-pivot="0,0"',
  ],
  lid: [
    [-60, -70, 120, 100],
    () =>
      shade(0, 8, 48, 15)
      + plate(box(-46, -22, 92, 30, 6), '#E2B877', { s: 4, ow: 3.4, in: path('M-50-8h100v5h-100z', '#B98545') })
      + plate('M-50-20Q0-62 50-20Z', '#EBCB94', { s: 4, ow: 3.4 })
      + plate(circ(0, -43, 6), '#B98545', { s: 2, ow: 3 })
      + line('M-16-50q-6-7 0-13', W, 4, 'opacity=".8"')
      + line('M16-50q6-7 0-13', W, 4, 'opacity=".8"'),
    'data-pivot="0,0"',
  ],
  step: [
    [-24, -24, 48, 48],
    () =>
      [[-9, -5, -10], [9, 7, 10]]
        .map(
          ([x, y, a]) =>
            `<g transform="translate(${x} ${y}) rotate(${a})">`
            + path(circ(0, -5, 6, 9), '#5B3A4A', 'opacity=".55"')
            + path(circ(0, 9, 4.6, 4), '#5B3A4A', 'opacity=".55"')
            + '</g>',
        )
        .join(''),
    'data-pivot="0,0"',
  ],
  keepout: [
    [-60, -90, 120, 110],
    () =>
      shade(4, 4, 24, 9)
      + '<g transform="rotate(7.3)">'
      + plate(box(-4, -50, 8, 54, 2), '#A98569', { s: 2, ow: 3 })
      + plate(box(-46, -84, 92, 42, 5), B.foam, { s: 4, ow: 3.4, in: path('M-46-84h92v9h-92z', B.coral) })
      + line('M-30-62H30', INK, 5)
      + line('M-30-52H12', INK, 5)
      + '</g>',
    'data-pivot="0,0"',
  ],
  sun: [[-150, -150, 300, 300], () => path(circ(0, 0, 148), W)],
  sunset: [
    [-150, -150, 300, 300],
    () =>
      `<clipPath id="mapnav_sun"><path d="${circ(0, 0, 148)}"/></clipPath>`
      + g(
        path(circ(0, 0, 148), '#FFD49A')
          + path(box(-150, -150, 300, 110, 0), '#FFE3BC')
          + path(box(-150, 20, 300, 140, 0), '#FFB884')
          + [34, 60, 86, 112].map((y, i) => path(box(-150, y, 300, 5 + i * 1.6, 0), '#1D5068', 'opacity=".9"')).join(''),
        'clip-path="url(#mapnav_sun)"',
      ),
  ],
  stamp: [
    [-62, -62, 124, 124],
    () => line(circ(0, 0, 58), W, 4) + line(circ(0, 0, 49), W, 2) + line('M-44-14H44M-44 16H44', W, 2),
  ],
  shadow: [
    [-170, -80, 340, 160],
    () =>
      path(
        sp([
          [-160, 14], [-128, -34], [-70, -30], [-28, -70], [44, -62], [78, -26], [132, -30], [160, 12], [118, 48], [46, 40],
          [-6, 72], [-78, 50], [-126, 58],
        ]),
        W,
      ),
  ],
};
