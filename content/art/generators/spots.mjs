// The landmarks of the charts of areas 2 to 8, as `SPOT` in map.mjs: seen from above, standing at 0, 0, 140 wide and 120 high.
import { PAL, INK, rp, sp, taper, circ, box, path, line, at, plate, rod, times } from './ink.mjs';

const B = PAL.base, M = PAL.material, RED = PAL.side.foe, LIT = '#FFE3A0', WOOD = '#A8683F', GRASS = '#8DB26E', BONE = '#F1E2CB';

const shadow = (rx, ry = rx * 0.32, x = 2, y = 4) => path(circ(x, y, rx, ry), '#2A2F55', 'opacity=".25"');
const solid = (d, colour, more = {}) => plate(d, colour, { s: 5, ow: 2.6, ...more });
const block = (x, y, width, height, colour, more, r = 2) => solid(box(x, y, width, height, r), colour, more);
const steam = (x, y) => line(`M${x} ${y}q-7-8 0-16t0-15`, '#FFFFFF', 4, 'opacity=".8"');

export const SPOTS = {
  // the High Isles
  cablecar: () =>
    shadow(58, 14)
    + line('M-68-74L4-56 68-78', INK, 3)
    + block(-34, -46, 66, 48, M.hull, { in: path('M-40-12h80v6h-80z', B.coral) })
    + path(box(-18, -34, 34, 36, 8), INK)
    + line(circ(0, -14, 11), M.steel, 4)
    + solid(rp([[-44, -42, 2], [-4, -66, 3], [42, -42, 2]]), B.coral)
    + at(
      50, -60,
      line('M0-14V0', INK, 3)
        + solid(rp([[-16, 0, 3], [16, 0, 3], [11, 14, 5], [-11, 14, 5]]), M.teal, { s: 3 })
        + path('M-10 3h20v4h-20z', LIT),
    ),
  hearts: () => {
    const heart = x =>
      at(
        x, -18,
        solid('M0 30C-40 6-44-24-22-28-8-30 0-20 0-14 0-20 8-30 22-28 44-24 40 6 0 30z', '#7CC8D8', { s: 4, ow: 11, ol: INK })
          + line(
            'M0 30C-40 6-44-24-22-28-8-30 0-20 0-14 0-20 8-30 22-28 44-24 40 6 0 30z',
            '#CFCBC0', 6, 'stroke-dasharray="7 3"',
          ),
      );
    return shadow(62, 18, 0, 0) + heart(-24) + heart(24);
  },
  turbine: () =>
    shadow(24)
    + solid(rp([[-5, 4], [-2.6, -48], [2.6, -48], [5, 4]], 1), B.foam, { s: 3 })
    + at(
      0, -50,
      times(3, i =>
        at(
          0, 0,
          solid(rp([[-3, -4], [-7, -30, 4], [1, -38, 2], [4, -4]], 1), i ? B.foam : B.coral, { s: 2, h: 1, ow: 2.2 }),
          1, i * 120 + 16,
        ),
      ) + solid(circ(0, 0, 5), M.steel, { s: 0 }),
    ),
  peak: () =>
    shadow(58, 16)
    + solid(rp([[-58, 4, 6], [-42, -30, 6], [-30, -66, 5], [22, -70, 5], [40, -34, 6], [58, 4, 6]]), '#8FA5B8', {
      s: 10,
      in:
        path('M-70-34h140v6h-140z', '#E6EEF0')
        + path(
          times(5, i => `M${-40 + i * 18}-26q4 12 0 22-5-10 0-22z`),
          '#6F8399',
        ),
    })
    + solid(sp([[-36, -60, 1], [-24, -76], [0, -80], [22, -76], [32, -58, 1], [14, -62], [-2, -54], [-18, -62]]), GRASS),
  // the Ebb Line
  mangrove: () =>
    shadow(44)
    + line('M0-30L-26 4M0-30L-10 6M0-30L12 6M0-30L28 3', INK, 9)
    + line('M0-30L-26 4M0-30L-10 6M0-30L12 6M0-30L28 3', '#8A6A58', 4)
    + [[-20, -42, 20], [20, -44, 22], [0, -62, 22]]
      .map(([x, y, r]) =>
        solid(
          sp([[x - r, y + 6], [x - r * 0.6, y - r * 0.6], [x + r * 0.5, y - r * 0.66], [x + r, y + 6], [x, y + r * 0.5]]),
          M.moss,
          { s: 6 },
        ),
      )
      .join(''),
  greenmark: () =>
    shadow(24)
    + at(
      0, 0,
      solid(rp([[-20, 4, 6], [-17, -14, 4], [17, -14, 4], [20, 4, 6]]), '#2FA886')
        + rod('M-10-14L-4-48M10-14L4-48M-8-28H8', '#2FA886', 3)
        + block(-11, -70, 22, 20, '#2FA886', { s: 4 }),
      1, -7,
    ),
  redmark: () =>
    shadow(24)
    + at(
      0, 0,
      solid(rp([[-20, 4, 6], [-17, -14, 4], [17, -14, 4], [20, 4, 6]]), RED)
        + rod('M-10-14L-4-48M10-14L4-48M-8-28H8', RED, 3)
        + solid(rp([[-14, -50], [14, -50], [0, -74]], 2), RED, { s: 4 }),
      1, 7,
    ),
  stilthut: () =>
    shadow(46)
    + rod('M-30 4V-22M-10 6V-22M12 6V-22M32 4V-22', '#8A6A58', 3)
    + block(-40, -26, 80, 7, M.brass)
    + block(-30, -52, 60, 28, M.teal)
    + path(box(-20, -46, 14, 12, 1), LIT)
    + path(box(4, -46, 14, 21, 1), INK)
    + solid(rp([[-42, -50, 2], [-6, -72, 3], [42, -50, 2]]), B.coral),
  leftlight: () =>
    shadow(58, 15)
    + solid(sp([[-60, 6, 1], [-40, -12], [0, -28], [34, -22], [60, 6, 1]]), '#8FAE8B')
    + solid(circ(18, -24, 22, 8), M.hull, { s: 3 })
    + path(circ(18, -25, 14, 4.6), INK)
    + block(-26, -48, 26, 24, M.hull, { s: 3 })
    + path(box(-20, -40, 7, 7, 1) + box(-10, -40, 7, 16, 1), LIT)
    + solid(rp([[-32, -46, 2], [-13, -62, 2], [6, -46, 2]]), B.coral, { s: 3 })
    + [[-50, -2], [-38, -12]]
      .map(([x, y]) => line(`M${x} ${y}v-14`, INK, 3) + path(circ(x, y - 16, 5), LIT, `stroke="${INK}" stroke-width="2"`))
      .join(''),
  // the Sunken City
  clockhall: () =>
    shadow(62, 15)
    + block(-58, -32, 116, 36, '#7C86B6')
    + path(
      times(8, i => `M${-50 + i * 13 + (i > 3 ? 8 : 0)} 2v-18a4 4 0 0 1 8 0v18z`),
      LIT,
    )
    + block(-22, -52, 44, 56, '#949EC8')
    + path('M-9 4v-14a9 9 0 0 1 18 0v14z', INK)
    + solid('M-28-50Q-22-78 0-80 22-78 28-50z', B.coral)
    + solid(circ(0, -34, 12), B.foam, { s: 2 })
    + line('M0-34v8', INK, 2.6)
    + line('M0-34l-2 6', INK, 3.4),
  neontower: () =>
    shadow(42)
    + block(-30, -72, 40, 76, '#5A669E', { s: 8 })
    + path(
      times(5, row => times(3, i => ((row + i) % 3 ? box(-25 + i * 11, -66 + row * 13, 7, 8, 1) : ''))),
      LIT,
    )
    + block(14, -66, 18, 56, INK, { s: 0, h: 0 })
    + line(box(17, -63, 12, 50, 3), '#FF6F9F', 2.4)
    + path(circ(23, -53, 3.4), B.buoy)
    + path(circ(23, -39, 3.4), '#54E0D8')
    + path(circ(23, -25, 3.4), '#FF6F9F')
    + block(-6, -18, 36, 22, '#3E4A80', { s: 3 })
    + path(box(0, -12, 24, 16, 1), LIT),
  nightstalls: () =>
    shadow(62, 15)
    + rod('M-54 4V-52M54 4V-52', '#5A4A7A', 4)
    + solid(rp([[-64, -50, 2], [-44, -64, 3], [44, -64, 3], [64, -50, 2]]), B.coral)
    + line('M-50-44Q0-26 50-44', INK, 2.4)
    + [[-32, B.buoy], [-11, '#FF6F9F'], [11, B.buoy], [32, '#FF6F9F']]
      .map(([x, c]) => solid(circ(x, -31 - Math.abs(x) * 0.12, 6), c, { s: 1, h: 1, ow: 2 }))
      .join('')
    + [[-32, '#FF6F9F'], [18, B.buoy]]
      .map(
        ([x, c]) =>
          block(x - 18, -8, 38, 13, M.navy, { s: 3 })
          + solid(rp([[x - 22, -10], [x - 18, -20], [x + 20, -20], [x + 24, -10]], 1), c, {
            s: 2,
            in: path(`M${x - 8}-22h8v14h-10zM${x + 8}-22h8l2 14h-9z`, B.foam),
          }),
      )
      .join(''),
  metro: () =>
    shadow(58, 15)
    + solid(rp([[-54, 6, 3], [-54, -34, 22], [54, -34, 22], [54, 6, 3]]), '#6C76A4')
    + path('M-42 6v-20a20 20 0 0 1 20-18h44a20 20 0 0 1 20 18V6z', INK)
    + solid(rp([[-26, 6, 2], [-26, -16, 10], [26, -16, 10], [26, 6, 2]]), M.hull, { s: 4 })
    + path(box(-19, -11, 38, 9, 2), LIT)
    + path(circ(-16, 2, 3) + circ(16, 2, 3), RED)
    + solid(circ(0, -48, 13), B.coral, { s: 3 })
    + line('M-6-44l6-9 6 9', B.foam, 3.4),
  // the Whalebone Desert
  ribs: () =>
    shadow(62, 15)
    + [[-34, 0.8], [-6, 1], [24, 0.9]]
      .map(([x, z], i) =>
        at(
          x, 2,
          solid(taper([[-24, 0], [-30, -34], [-14, -62], [4, -70]], 10, 9, 3), BONE, { s: 3 })
            + solid(taper([[34, 0], [40, -34], [26, -60], [12, -69]], 10, 9, 3), BONE, { s: 3 }),
          z,
        ),
      )
      .join(''),
  hourglass: () =>
    shadow(32)
    + block(-24, -4, 48, 8, B.coral, { s: 2 })
    + block(-24, -74, 48, 8, B.coral, { s: 2 })
    + solid('M-16-66H16Q16-44 3-35 16-26 16-4H-16Q-16-26-3-35-16-44-16-66z', '#DDEBF0', { s: 3 })
    + path('M-13-6Q-10-20 0-26T13-6zM-7-46q7-5 14 0l-5 8h-4z', '#E8A87C')
    + rod('M-20-66V-4M20-66V-4', M.steel, 2),
  anchor: () =>
    shadow(42)
    + at(
      0, 0,
      line(circ(0, -66, 7), INK, 9)
        + line(circ(0, -66, 7), M.gun, 4)
        + solid('M-4-58h8l3 42q16-2 24-20l-8-2 16-12 7 18-6-1Q34 6 0 8-34 6-40-27l-6 1 7-18 16 12-8 2q8 18 24 20z', M.gun)
        + block(-22, -54, 44, 8, B.coral, { s: 2 }, 4),
      1, 12,
    ),
  whalehead: () =>
    shadow(66, 16)
    + solid(
      sp([[-66, -2, 1], [-50, -28], [-10, -56], [34, -54], [58, -28], [60, 5, 1], [42, 5, 1], [36, -20], [4, -32], [-34, -18]]),
      BONE,
      { s: 8 },
    )
    + line(
      times(7, i => `M${-36 + i * 11} ${-14 - Math.sin((i / 6) * 2.7) * 13}V4`),
      INK, 5,
    )
    + line(
      times(7, i => `M${-36 + i * 11} ${-14 - Math.sin((i / 6) * 2.7) * 13}V4`),
      '#8D7EB0', 2.4,
    )
    + rod('M-62 0Q0 12 46 4', BONE, 4)
    + path(circ(44, -26, 6, 5), INK),
  // the Black Smokers
  smoker: () =>
    shadow(38)
    + at(
      0, 0,
      [[4, -80, 9], [16, -84, 11], [-6, -84, 8]].map(([x, y, r]) => path(circ(x, y, r), '#FFFFFF', 'opacity=".55"')).join('')
        + solid(
          rp([[-32, 4, 4], [-24, -22, 6], [-18, -40, 5], [-12, -70, 3], [12, -70, 3], [18, -42, 5], [24, -20, 6], [34, 4, 4]]),
          '#6B5260',
          { s: 8 },
        )
        + path(circ(0, -69, 9, 3), '#FF8A4C')
        + line('M-8-14l5-9-3-8 5-8M12-26l-4-8 4-8', '#FF8A4C', 3),
      0.92,
    ),
  bath: () =>
    shadow(60, 16)
    + solid(circ(-14, -4, 46, 17), M.hull, { s: 5 })
    + path(circ(-14, -7, 37, 11), '#7FD8D4')
    + line('M-34-8h18M-14-3h20', '#FFFFFF', 2.4)
    + steam(-32, -14)
    + steam(-8, -16)
    + rod('M26 4V-40M58 4V-40', '#8A4A42', 3)
    + solid(rp([[16, -38, 2], [26, -52, 3], [58, -52, 3], [68, -38, 2]]), B.coral, { s: 3 })
    + solid('M28-38h28v20q-14 5-28 0z', '#3E7FA6', { s: 3, in: line('M37-26q5-4 10 0M42-30v-5', B.foam, 2) }),
  steamers: () =>
    shadow(50)
    + at(
      0, 0,
      [[-24, 3], [18, 4]]
        .map(
          ([x, n]) =>
            times(n, i =>
              block(
                x - 20, -11 - i * 14, 40, 14, '#E2B877',
                { s: 3, in: path(`M${x - 22} ${-3 - i * 14}h44v3h-44z`, '#B98545') },
                4,
              ),
            )
            + solid(`M${x - 20} ${3 - n * 14}q20-18 40 0z`, '#EBCB94', { s: 3 })
            + steam(x, -12 - n * 14),
        )
        .join(''),
      0.88,
    ),
  pot: () =>
    shadow(58, 16)
    + [[-30, 0], [0, 4], [30, 0]]
      .map(([x, y]) =>
        path(taper([[x, y + 4], [x - 4, y - 8], [x + 2, y - 20]], 14, 11, 1), '#FF8A4C', `stroke="${INK}" stroke-width="2"`),
      )
      .join('')
    + solid(sp([[-54, -54, 1], [-48, -24], [-24, -8], [24, -8], [48, -24], [54, -54, 1]]), '#5E4658', {
      s: 9,
      in: path('M-60-40H60v7H-60z', B.coral),
    })
    + solid(circ(0, -54, 55, 10), M.steel, { s: 2 })
    + path(circ(0, -55, 46, 6.4), '#F2C98C')
    + path(circ(-16, -56, 6, 2.4) + circ(14, -54, 8, 3), '#FFF0CE')
    + steam(-18, -62)
    + steam(14, -60),
  // the Mirror Flats
  door: () =>
    path(rp([[-22, 6], [22, 6], [22, 28], [-22, 28]], 1), '#6E8CB0', 'opacity=".3"')
    + block(-26, -70, 52, 76, M.steel, { s: 4 })
    + path(box(-19, -63, 38, 69, 1), '#CFE7F3')
    + solid(rp([[-19, -63], [8, -56], [8, 13], [-19, 6]], 1), B.coral, { s: 4 })
    + path(circ(2, -22, 2.6), LIT),
  files: () =>
    path(box(-38, 5, 74, 20, 1), '#6E8CB0', 'opacity=".3"')
    + [[-38, 56, 1], [0, 70, 2]]
      .map(
        ([x, h, open]) =>
          block(x, -h + 5, 34, h, '#8FA9C4', { s: 5 })
          + times(
            Math.floor(h / 17),
            i =>
              block(i === open ? x - 4 : x + 4, -h + 10 + i * 16, i === open ? 42 : 26, 13, i === open ? B.foam : '#B7CBDC', {
                s: 2, ow: 2,
              }) + path(box(x + 12, -h + 15 + i * 16, 10, 3, 0), INK),
          ),
      )
      .join(''),
  outpost: () =>
    path(box(-36, 8, 72, 18, 1), '#6E8CB0', 'opacity=".3"')
    + rod('M-30 8V-14M-10 8V-14M10 8V-14M28 8V-14', M.steel, 3)
    + block(-40, -18, 78, 7, M.brass)
    + block(-30, -44, 58, 28, M.hull)
    + path(box(-22, -38, 20, 12, 1), LIT)
    + path(box(8, -38, 12, 21, 1), INK)
    + solid(rp([[-40, -42, 2], [-26, -60, 2], [24, -60, 2], [38, -42, 2]]), B.coral)
    + rod('M50 8V-78', M.steel, 2)
    + solid(rp([[52, -76], [61, -70], [62, -44], [56, -40], [52, -48]], 2), PAL.side.friend, { s: 2, h: 1 }),
  tea: () =>
    path(circ(0, 12, 40, 8), '#6E8CB0', 'opacity=".3"')
    + rod('M-24-16L-28 6M14-16L18 6', WOOD, 3)
    + block(-32, -22, 54, 7, WOOD, { s: 2 })
    + block(-14, -36, 17, 15, B.foam, { s: 3 }, 4)
    + line('M4-32q7 1 0 8', INK, 2.6)
    + steam(-6, -40)
    + rod('M36 6V-44M56 6V-14M36-14H56M36-40V-18', B.coral, 4),
  // the Tidegate
  seawall: () =>
    solid(rp([[-64, 8, 3], [-64, -84, 6], [64, -84, 6], [64, 8, 3]]), '#2C7C9E', {
      s: 12,
      in:
        line(
          times(6, i => `M-70 ${-74 + i * 14}q12-7 24 0t24 0 24 0 24 0 24 0 24 0`),
          '#7CC9CF', 2.6,
        ) + path('M-30-90h18l-20 100h-26z', '#FFFFFF', 'opacity=".16"'),
    })
    + solid(sp([[-68, 10, 1], [-56, -4], [-40, 2], [-22, -6], [-4, 2], [14, -5], [32, 2], [50, -5], [68, 10, 1]]), B.foam, {
      s: 3,
    }),
  /** Where the wall stood, from the last scene on. */
  boats: () =>
    line('M-62 14q12-7 24 0t24 0M2 20q12-7 24 0t24 0M-30 26q10-6 20 0t20 0', B.foam, 4)
    + at(
      -24, 6,
      rod('M0 0V-62', WOOD, 3)
        + solid('M4-56L36-12H4z', B.coral, { s: 4 })
        + solid('M-4-48V-12H-24z', B.foam, { s: 3 })
        + solid(rp([[-32, -8, 3], [38, -8, 3], [26, 8, 7], [-22, 8, 7]]), B.tide, { s: 4 }),
    )
    + at(
      36, 12,
      solid('M3-38L24-8H3z', B.buoy, { s: 3 })
        + solid(rp([[-18, -6, 2], [26, -6, 2], [18, 6, 5], [-12, 6, 5]]), M.navy, { s: 3 }),
    ),
  /** A piece of the wall that goes on above and below: placed every 70, no seam shows. */
  seawallrun: () =>
    path('M-64-90H64V30H-64z', '#2C7C9E')
    + path('M-64-90h14V30h-14z', '#4B9DB6')
    + path('M40-90H64V30H40z', '#24638A')
    + line(
      times(9, i => `M-64 ${-82 + i * 14}q11-7 21 0t21 0 21 0 21 0 21 0 23 0`),
      '#7CC9CF', 2.6,
    )
    + line('M-64-90V30M64-90V30', INK, 3)
    + path(
      times(8, i => circ(-63, -82 + i * 14, 10)),
      INK,
    )
    + path(
      times(8, i => circ(-63, -82 + i * 14, 7.4)),
      B.foam,
    ),
  booth: () =>
    shadow(48)
    + block(-34, -44, 34, 48, M.navy)
    + path(box(-28, -37, 18, 14, 1), LIT)
    + solid(rp([[-42, -42, 2], [-17, -58, 2], [8, -42, 2]]), B.coral, { s: 3 })
    + path(circ(-17, -64, 6), RED, `stroke="${INK}" stroke-width="2.4"`)
    + block(8, -20, 10, 24, M.steel, { s: 2 })
    + at(13, -20, block(-2, -4, 52, 8, B.foam, { s: 1, in: path('M8-6h9v12H8zM26-6h9v12h-9zM43-6h9v12h-9z', RED) }), 1, -10),
  letters: () =>
    shadow(46)
    + block(-42, -16, 84, 8, WOOD, { s: 2 })
    + rod('M-32-8V6M32-8V6', WOOD, 3)
    + [[-26, 6], [0, 10], [26, 4]]
      .map(([x, n]) =>
        times(n, i => block(x - 11 + (i % 2) * 2, -21 - i * 5, 22, 5, i % 3 ? B.foam : '#FFD98A', { s: 0, h: 0, ow: 1.8 }, 1)),
      )
      .join('')
    + solid(circ(26, -45, 6), RED, { s: 2 }),
  firstpier: () =>
    shadow(62, 15)
    + [-34, 0, 34]
      .map(
        x =>
          rod(`M${x + 8}-24L${x + 15}-9 ${x + 9} 6M${x}-24L${x + 7}-9 ${x} 6`, M.gun, 5)
          + solid(rp([[x - 8, 3], [x + 14, 3], [x + 14, 10, 2], [x - 12, 10, 2]]), M.navy, { s: 2 }),
      )
      .join('')
    + rod('M34-58L55-84V-66', M.buoy, 3.4)
    + rod('M22-56V-76', M.steel, 3)
    + block(-38, -78, 11, 24, B.coral, { s: 3, in: path('M-40-72h16v5h-16z', B.foam) }, 2)
    + block(-12, -68, 32, 14, M.hull, {
      s: 2,
      in: path(
        times(4, i => box(-8 + i * 7, -63, 4, 5, 1)),
        RED,
      ),
    })
    + solid(rp([[-56, -56, 2], [56, -56, 2], [44, -20, 5], [-44, -20, 5]]), B.coral, {
      s: 6,
      in:
        path(times(8, i => box(-42 + i * 10, -50, 6, 7, 1)) + times(8, i => box(-40 + i * 9.6, -39, 6, 7, 1)), LIT)
        + path('M-60-28H60v4H-60z', B.foam),
    })
    + path(circ(22, -79, 10), RED, 'opacity=".25"')
    + path(circ(22, -79, 5), RED, `stroke="${INK}" stroke-width="2.2"`),
};
