// More rooms of the walking harbour, as room.mjs has them: first whole, then as they were found after the pier stood up.
// What is wrong with a broken room is a joke that stands on its floor; world/rooms.tsv and the repairs tell it in words.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, at, clip, lin, rod, times } from './ink.mjs';
import { ROOM, RW, room, pl, bx, lampAt, windowAt, outside, shelf } from './room.mjs';
import { hazard } from './mecha.mjs';
import { damage } from './damages.mjs';

const M = PAL.material, B = PAL.base, WOOD = '#A8683F', MAT = '#D8C98A', DRY = '#B39A68', NIGHT = '#17304A';

// ---- things that stand in more than one room ----
const pipe = (d, colour = '#C9824E', width = 8) =>
  rod(d, colour, width) + line(d, '#F3C79A', width * 0.28, 'transform="translate(-1.4 -1.4)" opacity=".8"');

const gauge = (x, y, r, turn) =>
  pl(circ(x, y, r), M.brass, { s: 2 })
  + path(circ(x, y, r * 0.76), B.foam)
  + at(x, y, line(`M0 0V${-r * 0.56}`, B.coral, 2.6), 1, turn)
  + path(circ(x, y, 2), INK);

const gear = (x, y, r, colour, teeth) =>
  at(
    x, y,
    pl(
      rp(
        Array.from({ length: teeth * 4 }, (_, i) => {
          const turn = ((i / teeth) * Math.PI) / 2, reach = i % 4 < 2 ? r : r * 0.82;
          return [reach * Math.cos(turn), reach * Math.sin(turn)];
        }),
        1.5,
      ),
      colour,
    ) + pl(circ(0, 0, r * 0.34), M.gun, { s: 2 }),
  );

const waves = (y, width, colour) => path(`M0 ${y}${times(Math.ceil(width / 36), () => 'q18-9 36 0')}V200H0z`, colour);
const legs = (xs, top) => line(xs.map(x => `M${x} ${top}V176`).join(''), INK, 6);
const stool = (x, colour) => bx(x - 13, 152, 26, 7, colour) + line(`M${x - 8} 159l-4 17M${x + 8} 159l4 17`, INK, 5);
const cup = (x, y, colour) => bx(x, y - 12, 11, 12, colour, { s: 2, ow: 2 }) + line(`M${x + 11} ${y - 9}q6 0 0 6`, INK, 2);

const paper = (x, y, r) =>
  pl(
    rp(
      Array.from({ length: 8 }, (_, i) => [
        x + r * (i % 2 ? 1 : 0.8) * Math.cos(i * 0.785),
        y + r * (i % 2 ? 1 : 0.8) * Math.sin(i * 0.785),
      ]),
      2,
    ),
    B.foam,
    { s: 2, ow: 2 },
  );

/** An open deck instead of a wall: evening, and far off the line of the tide. */
const deck = (rail = true) => {
  const [id, fall] = lin([[0, '#7FA9D8'], [0.6, '#FFD9B0'], [1, '#FFF0CB']]), sky = `M0 10H${RW}V176H0z`;
  return (
    outside(0, 10, RW, 116, () => fall + path(sky, `url(#${id})`) + path(circ(278, 118, 22), '#FFFBE8'))
    + path('M0 126H360V176H0z', '#CFA98C')
    + path('M0 126H360v4H0z', '#7AD3C3')
    + path('M20 60q30-12 54-2 20-16 44 0 20-4 34 6H10zM210 40q26-10 44 0 22-10 44 4h-94z', '#FFFFFF', 'opacity=".6"')
    + (rail
      ? rod(`M-4 138H364M-4 156H364`, M.steel, 3)
        + rod(
          times(5, i => `M${i * 90} 132V176`),
          M.steel, 4,
        )
      : '')
  );
};

const mill = (x, top, turn, blades = 4) =>
  rod(`M${x} 176V${top}`, M.hull, 7)
  + at(
    x, top,
    times(blades, i =>
      at(0, 0, pl(rp([[-3, -6], [-10, -44, 4], [9, -40, 3], [4, -6]], 1), i % 2 ? B.foam : B.coral, { s: 3 }), 1, turn + i * 90),
    ) + pl(circ(0, 0, 8), M.brass, { s: 2 }),
  );

/** A frame with the bones of somebody who never served, and his cap. */
const bones = (x, snack) =>
  at(
    x, 0,
    rod('M0 176V52', M.gun, 3)
      + rod('M-15 176H15', M.gun, 4)
      + rod(times(4, i => `M-${13 - i} ${88 + i * 8}q${13 - i}-7 ${26 - i * 2} 0`) + 'M0 78V124M-11 128H11', M.bone, 3)
      + rod(`M-14 84L-22 112 -17 134M14 84L${snack ? '26 100 14 82' : '22 112 17 134'}M-7 130L-9 164M7 130L9 164`, M.bone, 3.4)
      + pl(sp([[-12, 58], [0, 44], [12, 58], [8, 72], [-8, 72]]), M.bone, { s: 3 })
      + path(circ(-4, 60, 2.8) + circ(5, 60, 2.8), INK)
      + line('M-4 68q4 3 8 0', INK, 1.8)
      + pl(rp([[-14, 49, 2], [-11, 38, 5], [11, 38, 5], [14, 49, 2]]), B.foam, { s: 3 })
      + path('M-14 45h28v4h-28z', M.navy),
  );

const tub = (x, filling = '#DDF7F4') =>
  pl(rp([[x - 76, 130, 3], [x + 76, 130, 3], [x + 68, 176, 4], [x - 68, 176, 4]]), M.brass, {
    in: line([-48, -20, 8, 36].map(k => `M${x + k} 128V178`).join(''), INK, 2) + path(`M${x - 80} 158h160v6h-160z`, M.gun),
  }) + path(`M${x - 72} 134${times(6, () => 'q12-6 24 0')}v7H${x - 72}z`, filling);

const telly = (x, y) =>
  shelf(x - 44, y + 30, 88, [])
  + line(`M${x - 8} ${y - 18}l-12-18M${x + 4} ${y - 18}l14-16`, INK, 3)
  + bx(x - 32, y - 18, 64, 48, WOOD, {}, 7)
  + pl(box(x - 26, y - 12, 40, 36, 9), NIGHT, { s: 0 })
  + path(`M${x - 20} ${y - 6}q8-5 18-3`, 'none', 'stroke="#7AD3C3" stroke-width="3"')
  + path(circ(x + 22, y - 4, 3.4) + circ(x + 22, y + 8, 3.4), B.buoy);

const anvil = x =>
  at(
    x, 176,
    pl(
      rp([
        [-26, -44, 3], [26, -44, 3], [36, -34, 2], [12, -28, 2], [12, -8, 2], [20, 0, 2], [-20, 0, 2], [-12, -8, 2],
        [-12, -28, 2],
      ]),
      M.gun,
    ),
  );

const weeds = tall =>
  [[52, 44], [64, 62], [118, 50], [204, 66], [218, 40], [236, 54]]
    .map(([x, h], i) =>
      path(
        taper([[x, 134], [x + (i % 2 ? 9 : -8), 134 - h * (tall ? 0.5 : 0.16)], [x + 2, 134 - h * (tall ? 1 : 0.3)]], 9, 8, 2),
        i % 2 ? '#4E9A6C' : '#7FBF6B',
        `stroke="${INK}" stroke-width="2"`,
      ),
    )
    .join('');

const blueprint = (prints = '') =>
  bx(236, 30, 104, 74, '#22527F', { s: 3 })
  + line('M250 92l12-34 20-10 22 8 10 36M262 58v34M304 56v36M250 74h64', '#BFE3F6', 2)
  + prints;

// ---- the rooms ----
export const QUARTERS = {
  tatami: {
    wall: '#C2975A',
    draw: () =>
      windowAt(36, 38, 80, 48)
      + lampAt(180, 30)
      + lampAt(320, 16)
      + pl(box(8, 164, 344, 12, 1), MAT, { in: line('M94 160V180M180 160V180M266 160V180', '#7A8A52', 5) })
      + bx(238, 34, 92, 76, '#F0E4C4', { in: line('M261 30V112M284 30V112M307 30V112M236 60H332M236 86H332', WOOD, 2.4) })
      + pl(rp([[132, 136, 3], [224, 136, 3], [220, 146, 2], [136, 146, 2]]), WOOD)
      + legs([146, 210], 146)
      + cup(158, 136, B.glass)
      + pl(circ(194, 130, 7), B.buoy, { s: 2 })
      + pl(circ(206, 131, 6), B.buoy, { s: 2 })
      + bx(104, 156, 30, 9, B.coral, {}, 5)
      + bx(226, 156, 30, 9, M.teal, {}, 5)
      + [0, 1, 2].map(i => bx(20, 152 - i * 13, 56, 13, [B.foam, '#F29DB2', B.glass][i], { s: 3 }, 6)).join('')
      + at(
        300, 164,
        bx(-12, -26, 24, 26, M.navy)
          + path(taper([[0, -24], [-10, -44], [-22, -54]], 4, 4, 2) + taper([[0, -24], [4, -48], [14, -62]], 4, 4, 2), WOOD)
          + [[-22, -54], [14, -62], [6, -50]].map(([x, y]) => pl(circ(x, y, 5), '#F29DB2', { s: 1, ow: 1.8 })).join(''),
      ),
  },
  hammock: {
    wall: '#B08A6E',
    draw: () =>
      windowAt(134, 36, 92, 40)
      + lampAt(60, 16)
      + lampAt(306, 16)
      + [[10, 62, 150, B.coral], [118, 84, 150, M.teal], [206, 58, 142, B.buoy]]
        .map(
          ([x, y, w, colour]) =>
            line(`M${x} ${y}L${x + w * 0.2} ${y + 30}M${x + w} ${y}L${x + w * 0.8} ${y + 30}`, INK, 4)
            + pl(circ(x, y, 4), M.steel, { s: 1 })
            + pl(circ(x + w, y, 4), M.steel, { s: 1 })
            + pl(
              `M${x + w * 0.16} ${y + 24}Q${x + w / 2} ${y + 44} ${x + w * 0.84} ${y + 24}`
                + `Q${x + w * 0.8} ${y + 68} ${x + w / 2} ${y + 70} ${x + w * 0.2} ${y + 68} ${x + w * 0.16} ${y + 24}Z`,
              colour,
            )
            + bx(x + w * 0.24, y + 24, 24, 12, B.foam, { s: 3 }, 6),
        )
        .join('')
      + bx(158, 152, 46, 24, M.teal)
      + line('M162 160h38', INK, 2)
      + shelf(292, 148, 54, [[6, B.buoy, 14], [18, B.foam, 18], [30, B.coral, 12]]),
  },
  baths: {
    wall: '#9CC3BE',
    draw: () =>
      line(times(14, i => `M${i * 28} 10V176`) + times(5, i => `M0 ${38 + i * 28}H360`), '#FFFFFF', 1.6, 'opacity=".35"')
      + at(
        78, 24,
        path(box(0, 0, 206, 70, 4), '#8FD0D8')
          + clip(
            box(0, 0, 206, 70, 4),
            path(circ(156, 34, 21), '#FFF0CB')
              + waves(44, 216, '#3F8FA0')
              + waves(56, 216, '#2E7189')
              + pl('M40 42l14-24 12 24z', B.foam, { s: 2 })
              + pl('M30 42h48l-7 12H39z', B.coral, { s: 2 }),
          )
          + line(box(0, 0, 206, 70, 4), INK, 3),
      )
      + lampAt(36, 16)
      + lampAt(324, 16)
      + tub(88)
      + line('M290 84h56', INK, 4)
      + bx(296, 84, 18, 36, B.coral, { s: 3 })
      + bx(320, 84, 18, 36, B.foam, { s: 3 })
      + bx(292, 148, 50, 7, M.brass)
      + legs([300, 334], 155)
      + [298, 314, 328].map(x => bx(x, 132, 9, 16, B.foam, { s: 2, ow: 2 })).join('')
      + pl(rp([[226, 158], [254, 158], [250, 176], [230, 176]], 2), WOOD, { s: 3 }),
  },
  sickbay: {
    wall: '#93AEB6',
    draw: () =>
      windowAt(40, 36, 64, 44)
      + lampAt(140, 18)
      + lampAt(262, 18)
      + bx(14, 128, 112, 12, B.foam, {}, 5)
      + bx(16, 116, 30, 13, B.foam, { s: 3 }, 6)
      + bx(50, 120, 74, 14, B.glass, { s: 4 }, 5)
      + legs([22, 118], 140)
      + line('M128 42H176', INK, 3)
      + pl(`M130 42h44l3 110q-8 6-16 0-8 6-16 0-8 6-16 0z`, B.foam, {
        in: line('M142 42l-2 112M154 42v112M165 42l3 112', mix(B.foam, M.steel, 0.5), 3),
      })
      + bones(222)
      + bx(258, 62, 86, 114, M.hull, { in: path('M256 86h90v5h-90zM256 118h90v5h-90z', M.brass) })
      + [
        [266, 86, B.coral, 14], [278, 86, B.glass, 18], [292, 86, B.buoy, 12], [308, 86, M.navy, 17], [324, 86, B.coral, 12],
        [268, 118, M.teal, 18], [284, 118, B.foam, 14], [300, 118, B.buoy, 18], [320, 118, B.glass, 13],
      ]
        .map(([x, y, c, h]) => bx(x, y - h, 10, h, c, { s: 2, ow: 1.8 }, 2))
        .join('')
      + pl(circ(300, 148, 14), B.foam, { s: 2 })
      + path('M296 139h8v5h5v8h-5v5h-8v-5h-5v-8h5z', B.coral),
  },
  dayroom: {
    wall: '#7F8B62',
    draw: () =>
      windowAt(150, 32, 70, 42)
      + lampAt(88, 24)
      + lampAt(272, 20)
      + bx(14, 118, 120, 30, B.coral, {}, 10)
      + bx(8, 134, 132, 30, B.coral, {}, 9)
      + line('M74 122V160', ramp(B.coral).deep, 2.4)
      + legs([20, 128], 164)
      + bx(30, 122, 24, 20, B.buoy, { s: 3 }, 6)
      + pl(rp([[206, 134, 3], [342, 134, 3], [342, 148, 3], [206, 148, 3]]), WOOD)
      + pl('M210 126H322q2 9 14 10l2 2H210z', '#3E9C76', { s: 3 })
      + legs([220, 330], 148)
      + [[232, B.coral], [246, B.foam], [270, B.buoy], [296, M.navy]]
        .map(([x, c]) => pl(circ(x, 122, 5), c, { s: 1.6, ow: 1.8 }))
        .join('')
      + rod('M222 110L306 116', M.brass, 2)
      + at(
        172, 176,
        bx(-24, -34, 48, 6, M.brass)
          + line('M-16-28L-20 0M16-28L20 0', INK, 5)
          + times(3, i => path(`M${-15 + i * 11}-38h11v4h-11z`, i % 2 ? INK : B.foam))
          + pl(circ(-8, -43, 4), INK, { s: 0 })
          + pl(circ(9, -43, 4), B.foam, { s: 1 }),
      )
      + telly(296, 66),
  },
  laundry: {
    wall: '#8FB4D8',
    draw: () =>
      deck()
      + rod('M24 176V44M336 176V44', WOOD, 6)
      + line('M24 52Q180 74 336 52', INK, 3)
      + [[44, B.coral, 60, 66], [112, B.foam, 44, 58], [164, B.buoy, 56, 70], [228, B.glass, 38, 52], [274, '#F29DB2', 48, 62]]
        .map(([x, c, w, h], i) =>
          pl(
            `M${x} ${57 + [0, 5, 6, 5, 1][i]}h${w}q10 ${h * 0.5} ${5 + i * 2} ${h}q-${w * 0.3}-8-${w * 0.55} 0t-${w * 0.45}-2`
              + `q-8-${h * 0.5} 0-${h - 2}z`,
            c,
            { in: i % 2 ? path(`M${x - 6} ${86}h${w + 20}v7h-${w + 20}z`, M.teal, 'opacity=".6"') : '' },
          ),
        )
        .join('')
      + bx(24, 152, 56, 24, MAT, { in: line('M20 160H84M20 168H84', WOOD, 2) })
      + pl('M26 152q6-14 18-8 10-10 20 0 10-4 12 8z', B.foam, { s: 3 }),
  },
  breakers: {
    wall: '#77748C',
    draw: () =>
      lampAt(60, 20)
      + lampAt(290, 30)
      + bx(-4, 26, 368, 8, M.gun)
      + line('M176 34V58', INK, 4)
      + rod('M176 58q14 0 12 12t-16 8', B.buoy, 3)
      + at(
        176, 104,
        pl(rp([[-46, -14, 5], [40, -24, 5], [48, 16, 5], [-38, 24, 5]]), M.teal, {
          in: path('M-60-2h130v9h-130z', B.foam, 'transform="rotate(-7)"'),
        }) + line('M-10-22l8 14-12 8 10 20', INK, 2.4),
      )
      + [[14, B.coral], [60, B.buoy], [306, B.glass]]
        .map(
          ([x, colour], i) =>
            [0, 1, 2]
              .map(k => pl(circ(x + 9 + k * 11, 134 - (k % 2) * 5, 8), [M.steel, M.brass, M.rust][(k + i) % 3], { s: 2 }))
              .join('') + bx(x, 138, 40, 38, colour),
        )
        .join('')
      + anvil(238)
      + path('M238 128l12-16-3 14 15-7-10 11 14 4-15 3 6 12-13-8-6 12-2-13-12 6 6-12z', '#FFF1B8'),
  },
  kiln: {
    wall: '#8E5C50',
    draw: () =>
      lampAt(200, 16)
      + lampAt(320, 24)
      + bx(58, 10, 34, 50, M.rust)
      + pl(rp([[14, 176, 2], [14, 108, 46], [48, 56, 30], [104, 56, 30], [138, 108, 46], [138, 176, 2]]), '#B5624A', {
        s: 8,
        in: line(
          times(8, i => `M10 ${66 + i * 14}H142`)
            + times(8, row => times(7, i => `M${14 + i * 22 + (row % 2) * 11} ${66 + row * 14}v14`)),
          '#7A3C38', 1.6,
        ),
      })
      + pl('M46 160V124a30 30 0 0 1 60 0V160z', '#40262E', { s: 0 })
      + path('M54 160V128a22 22 0 0 1 44 0V160z', '#FF8A4C')
      + path(taper([[64, 160], [60, 142], [68, 126]], 14, 12, 1) + taper([[84, 160], [88, 138], [80, 120]], 16, 13, 1), '#FFE08A')
      + rod('M104 142L206 118', M.steel, 3.4)
      + pl(circ(216, 116, 15, 13), B.glass, { s: 3 })
      + bx(246, 128, 104, 8, M.brass)
      + legs([256, 340], 136)
      + [B.buoy, B.glass, B.coral, '#F29DB2']
        .map((c, i) =>
          at(
            262 + i * 25, 128,
            pl('M-10 0Q-9-20 0-22 9-20 10 0z', mix(c, '#FFFFFF', 0.25), { s: 3 })
              + path('M-5-6q1-8 4-10', 'none', 'stroke="#FFFFFF" stroke-width="2"'),
          ),
        )
        .join('')
      + pl(sp([[246, 176, 1], [262, 160], [282, 154], [306, 162], [324, 176, 1]]), MAT, { s: 4 }),
  },
  water: {
    wall: '#4E93A4',
    draw: () =>
      lampAt(250)
      + at(
        26, 40,
        path(box(0, 0, 132, 136, 14), '#BFEAE6')
          + clip(
            box(0, 0, 132, 136, 14),
            waves(44, 132, '#4FB4C2')
              + waves(56, 132, '#2F8FA6')
              + [[30, 100, 5], [44, 78, 3.5], [92, 112, 6], [104, 84, 4], [70, 92, 3]]
                .map(([x, y, r]) => line(circ(x, y, r), '#DDF7F4', 2))
                .join('')
              + path('M14 6h14L10 134H-4z', '#FFFFFF', 'opacity=".3"'),
          )
          + line(box(0, 0, 132, 136, 14), INK, 4)
          + line(
            times(7, i => `M${i % 2 ? 120 : 112} ${22 + i * 15}h${i % 2 ? 8 : 16}`),
            INK, 2,
          )
          + bx(-8, -8, 148, 14, M.brass)
          + bx(-8, 126, 148, 12, M.brass),
      )
      + pipe('M158 66H214V30H318V92')
      + pipe('M214 66V128H236')
      + gauge(214, 66, 17, 50)
      + gauge(262, 66, 13, -40)
      + bx(306, 88, 24, 14, M.brass)
      + path('M318 110q6 9 0 12-6-3 0-12z', '#BFEAE6', `stroke="${INK}" stroke-width="1.6"`)
      + pl(rp([[300, 146], [338, 146], [333, 176], [305, 176]]), M.steel)
      + path('M303 150h32v5h-32z', '#7FD0D6'),
  },
  fishtank: {
    wall: '#41748A',
    draw: () =>
      lampAt(330, 18)
      + path(box(24, 44, 236, 96, 6), '#BFEAE6')
      + clip(
        box(24, 44, 236, 96, 6),
        at(24, 44, waves(14, 240, '#66BFC6') + waves(24, 240, '#3F9FB0'))
          + path(sp([[20, 150, 1], [24, 130], [90, 124], [170, 130], [264, 126], [270, 150, 1]]), MAT)
          + weeds(true)
          + line(
            [[86, 76, 4], [94, 62, 3], [176, 84, 4], [182, 68, 3], [172, 58, 2.4]].map(([x, y, r]) => circ(x, y, r)).join(''),
            '#E9FBF8', 2,
          )
          + path('M44 44h16L36 140H20z', '#FFFFFF', 'opacity=".28"'),
      )
      + line(box(24, 44, 236, 96, 6), INK, 4)
      + bx(16, 136, 252, 12, M.brass)
      + bx(16, 36, 252, 11, M.brass)
      + legs([28, 256], 148)
      + bx(94, 156, 104, 7, WOOD)
      + line('M106 163l-4 13M186 163l4 13', INK, 5)
      + bx(292, 116, 52, 60, M.navy, { in: line('M288 136h60M288 156h60', INK, 2) })
      + cup(304, 116, B.coral)
      + pipe('M268 60H306V116', M.teal, 6),
  },
  engine: {
    wall: '#7F5E66',
    draw: () =>
      lampAt(320, 18)
      + pipe('M0 30H92V60M130 30H260V60M92 30H130', '#8FA0BD', 9)
      + gear(288, 118, 46, M.brass, 12)
      + gear(226, 92, 26, M.steel, 9)
      + [34, 86, 138]
        .map((x, i) =>
          at(
            x, 0,
            bx(0, 88 - (i % 2) * 14, 42, 88 + (i % 2) * 14, B.coral, { in: path('M0 118h42v8H0z', B.foam) })
              + bx(9, 58 - (i % 2) * 18, 24, 34, M.steel)
              + bx(3, 50 - (i % 2) * 18, 36, 12, M.gun)
              + path(circ(21, 150, 7), INK)
              + path(circ(21, 150, 4.6), i === 1 ? B.buoy : B.glass),
          ),
        )
        .join('')
      + gauge(210, 40, 15, 60)
      + gauge(246, 40, 12, 10)
      + hazard(0, 168, 360, 8),
  },
  windmill: {
    wall: '#8FB4D8',
    draw: () =>
      deck()
      + mill(70, 74, 12)
      + mill(178, 58, 40)
      + mill(290, 80, 66)
      + line('M72 86Q120 118 176 100T288 112', INK, 2.4)
      + [[104, B.coral], [132, B.buoy], [220, B.foam], [246, B.glass]]
        .map(([x, c], i) => pl(`M${x} ${i < 2 ? 102 : 104}q12-5 22 3t20 0l-3 8q-12 6-20-1t-19 0z`, c, { s: 1.6, ow: 1.8 }))
        .join('')
      + [[106, B.coral], [134, M.teal], [216, B.buoy]]
        .map(
          ([x, c]) =>
            bx(x, 150, 24, 26, c, { in: path(`M${x - 2} 158h30v5h-30z`, B.foam) })
            + bx(x + 4, 146, 5, 5, M.steel, { s: 0, ow: 2 })
            + bx(x + 15, 146, 5, 5, M.steel, { s: 0, ow: 2 }),
        )
        .join(''),
  },
  drawing: {
    wall: '#5F83B0',
    draw: () =>
      windowAt(30, 38, 70, 46)
      + lampAt(200, 30)
      + blueprint()
      + at(
        150, 108,
        pl(rp([[-66, 14, 4], [58, -20, 4], [66, -8, 4], [-60, 26, 4]]), M.brass)
          + path(rp([[-50, 8], [46, -18], [50, -12], [-46, 14]], 1), '#DCEFF6')
          + rod('M-46 24L-58 68M48 0L60 68M-52 50H54', M.brass, 3),
      )
      + [[30, 168, 9], [52, 171, 7], [262, 168, 9], [286, 171, 7], [274, 158, 8]].map(([x, y, r]) => paper(x, y, r)).join('')
      + bx(300, 118, 44, 58, M.navy)
      + line(
        times(3, i => `M304 ${132 + i * 14}h36`),
        INK, 2,
      ),
  },
};

// ---- as they were found ----
const plank = (x, y, width, turn) =>
  at(
    x, y,
    pl(box(-width / 2, -7, width, 14, 2), '#B98A5C', { s: 3 })
      + path(circ(-width / 2 + 8, 0, 2) + circ(width / 2 - 8, 0, 2), INK),
    1, turn,
  );

const rubble = xs =>
  xs
    .map(([x, r]) =>
      pl(rp([[x - r, 176], [x - r * 0.5, 176 - r], [x + r * 0.6, 176 - r * 0.8], [x + r, 176]], 1), '#8C8296', { s: 2, ow: 2 }),
    )
    .join('');

const deadLamp = (x, turn) =>
  line(`M${x} 10q6 18-4 32`, INK, 3)
  + at(
    x - 5, 46,
    pl(rp([[-14, 10, 2], [-8, -2, 3], [8, -2, 3], [14, 10, 2]]), '#8E4A44') + path(circ(0, 12, 6, 4), '#4B4A5A'),
    1, turn,
  );

const webs =
  path('M0 10Q42 14 36 48 20 28 0 34z', '#FFFFFF', 'opacity=".2"')
  + line('M0 44Q24 30 44 10M0 28Q16 22 28 10M0 10L34 40', '#FFFFFF', 1.4, 'opacity=".5"');

const sock = (x, y, colour) => pl(`M${x} ${y}h10v17l10 7q2 7-5 7h-9q-6-3-6-9z`, colour, { s: 2, ow: 2 });

const wheel = (x, y) =>
  rod(`M${x} 176V${y}`, M.brass, 5)
  + [0, 45, 90, 135].map(turn => at(x, y, rod('M-31 0H31', M.brass, 3.6), 1, turn)).join('')
  + line(circ(x, y, 21), INK, 9)
  + line(circ(x, y, 21), WOOD, 5)
  + pl(circ(x, y, 7), B.buoy);

const hammer = (x, turn) =>
  at(
    x, 175,
    rod('M0 0V-24', M.brass, 3.6)
      + pl(rp([[-9, -34, 2], [8, -34, 2], [15, -31, 2], [15, -24, 2], [8, -21, 2], [-9, -21, 2]]), M.steel, { s: 2 })
      + path(circ(6, -28, 1.8) + circ(11, -28, 1.8), INK),
    1, turn,
  );

const spanner = (x, tall) =>
  at(x, 174, rod(`M0 0V${-tall}`, M.steel, 4.4) + pl(`M-7 ${-tall - 9}a9 9 0 1 0 14 0v8h-14z`, M.steel, { s: 2 }));

const pineapple = (x, y) =>
  path(
    [-14, -5, 5, 14]
      .map(k => taper([[x, y - 24], [x + k * 0.5, y - 36], [x + k * 1.2, y - 46 + Math.abs(k) * 0.6]], 7, 6, 1))
      .join(''),
    '#5FA35E',
    `stroke="${INK}" stroke-width="2"`,
  )
  + pl(circ(x, y - 13, 11, 14), B.buoy, {
    s: 3,
    in: line(
      `M${x - 12} ${y - 20}l24 18M${x - 12} ${y - 10}l18 14M${x + 12} ${y - 20}l-24 18M${x + 12} ${y - 10}l-18 14`,
      '#C77E26', 1.6,
    ),
  });

const paw = (x, y, turn) =>
  at(
    x, y,
    path(circ(0, 2, 4.4, 3.6) + circ(-4.6, -3, 1.7) + circ(-1.6, -5, 1.7) + circ(1.8, -5, 1.7) + circ(4.8, -3, 1.7), B.foam),
    1, turn,
  );

const barnacle = (x, y) =>
  pl(rp([[x - 8, y + 5], [x - 4, y - 6], [x + 4, y - 6], [x + 8, y + 5]], 2), M.bone, { s: 2, ow: 2 })
  + path(circ(x, y - 5, 2.6, 1.6), INK);

const sulk = line('M-9-7l6 4M9-7L3-3M-6 8q6-7 12 0', B.foam, 3);

const note = (x, y, turn = 0) =>
  at(
    x, y,
    pl(rp([[-11, -9], [11, -9], [11, 9], [-11, 9]], 1), '#FFE9A8', { s: 2, ow: 1.8 }) + line('M-6-3H6M-6 2H3', INK, 1.4),
    1, turn,
  );

export const BROKEN = {
  bridge: () =>
    damage('bridge', 250, 76, 0.96)
    + deadLamp(60, 24)
    + rod('M36 66L166 84', M.steel, 3)
    + wheel(110, 128)
    + sock(70, 122, B.coral)
    + sock(134, 118, B.glass)
    + pl('M92 100h36l3 34q-20 5-42 0z', B.foam, { in: path('M88 120h46v6H88z', M.teal) })
    + sock(42, 68, B.buoy)
    + sock(146, 82, B.foam)
    + rubble([[210, 8], [228, 5], [330, 9]]),
  workshop: () =>
    damage('workshop', 264, 72)
    + deadLamp(112, 24)
    + at(
      58, 140,
      pl(box(-44, -26, 90, 50, 3), '#8A6A62', {
        in: line(
          times(4, k => `M${-30 + k * 20}-14v${14 + (k % 2) * 8}`),
          '#5B454A', 5,
        ),
      }),
      1, -16,
    )
    + hammer(172, 7)
    + hammer(194, 7)
    + hammer(216, 7)
    + spanner(238, 30)
    + spanner(256, 24)
    + [B.buoy, B.glass]
      .map((c, i) => at(276 + i * 17, 174, rod('M0 0V-18', M.steel, 2) + pl(box(-5, -34, 10, 18, 3), c, { s: 2 })))
      .join('')
    + rubble([[122, 7], [330, 8], [348, 6]]),
  bunks: () =>
    damage('bunks', 262, 70, 0.94)
    + deadLamp(176, -20)
    + legs([20, 124], 60)
    + rod('M20 60V176M124 60V176', M.brass, 3)
    + rod('M20 84H124', M.brass, 3)
    + times(4, i => line(`M${36 + i * 24} 84v6`, INK, 3))
    + bx(16, 138, 112, 12, M.brass)
    + bx(20, 126, 100, 14, B.glass, {}, 6)
    + bx(24, 118, 28, 13, B.foam, {}, 6)
    + note(78, 110, 8)
    + rod('M146 176L160 62M172 176L176 62M150 146H174M154 116H175M157 88H176', WOOD, 3)
    + bx(146, 104, 34, 12, B.foam, { s: 3 }, 6)
    + pineapple(214, 176)
    + rubble([[250, 8], [268, 5], [340, 8]]),
  tatami: () =>
    damage('tatami', 270, 66, 0.86)
    + deadLamp(150, 24)
    + pl(rp([[40, 128, 16], [210, 128, 16], [210, 176, 16], [40, 176, 16]]), MAT, {
      s: 9,
      in:
        line(
          times(9, i => `M${56 + i * 18} 126V178`),
          '#B7A35E', 2,
        ) + path('M88 124h11v56H88zM160 124h11v56h-11z', '#7A8A52'),
    })
    + pl(circ(210, 152, 15, 24), '#F0E4C4', { s: 3 })
    + line('M210 140q9 4 8 13t-9 8-5-9 4-6', INK, 2)
    + [-1, 1].map(k => pl(`M210 ${151 + k * 8}h22q12-2 12 6t-9 6h-25z`, k < 0 ? B.coral : B.glass, { s: 2, ow: 2 })).join('')
    + line('M20 116h12l-12 12h12M4 98h9l-9 9h9', '#FFFFFF', 3)
    + rubble([[286, 8], [330, 9]]),
  hammock: () =>
    damage('hammock', 262, 62, 0.88)
    + deadLamp(140, -20)
    + [30, 76, 122, 168]
      .map(
        (x, i) =>
          line(`M${x} 10V${50 + (i % 2) * 12}`, INK, 3)
          + at(
            x, 54 + (i % 2) * 12,
            i % 2
              ? pl(sp([[0, -4, 1], [12, 12], [9, 36], [0, 44], [-9, 36], [-12, 12]]), '#C8553D', { s: 4 })
              : times(3, k => pl(box(-7, k * 17 - 2, 14, 16, 7), '#E08A6A', { s: 3 })),
          ),
      )
      .join('')
    + [[44, B.coral, 96], [150, M.teal, 80], [238, B.buoy, 90]]
      .map(([x, c, w]) =>
        pl(`M${x} 176q${w * 0.1}-16 ${w * 0.34}-10 ${w * 0.2}-14 ${w * 0.4} 0 ${w * 0.2}-4 ${w * 0.3} 10z`, c, { s: 5 }),
      )
      .join('')
    + rubble([[20, 7], [342, 8]]),
  baths: () =>
    line(times(14, i => `M${i * 28} 10V176`) + times(5, i => `M0 ${38 + i * 28}H360`), '#FFFFFF', 1.6, 'opacity=".2"')
    + damage('baths', 270, 66, 0.9)
    + deadLamp(176, 20)
    + pipe('M40 10V74H92V92', M.brass, 7)
    + bx(80, 88, 24, 11, M.brass)
    + path('M86 100h12l3 32H83z', MAT, `stroke="${INK}" stroke-width="2"`)
    + tub(96, MAT)
    + pl(sp([[44, 134, 1], [66, 122], [92, 112], [118, 122], [146, 134, 1]]), MAT, { s: 5 })
    + rod('M126 122V96', WOOD, 2)
    + pl('M127 96l18 5-18 7z', B.coral, { s: 1, ow: 2 })
    + pl(sp([[176, 176, 1], [192, 166], [214, 170], [228, 176, 1]]), MAT, { s: 3 })
    + rubble([[318, 8], [338, 6]]),
  sickbay: () =>
    damage('sickbay', 274, 68, 0.9)
    + deadLamp(112, -22)
    + bones(58, true)
    + bx(92, 138, 92, 38, B.foam)
    + pl(rp([[92, 138], [102, 104, 4], [194, 104, 4], [184, 138]]), B.foam)
    + path('M140 114h9v6h7v9h-7v6h-9v-6h-7v-9h7z', B.coral)
    + [[98, B.buoy, -10], [114, B.coral, 6], [132, B.glass, -4], [150, '#F29DB2', 9], [166, B.buoy, 3]]
      .map(([x, c, r]) => at(x, 142, pl(rp([[0, 0], [14, 0], [13, -26], [7, -23], [1, -26]], 1), c, { s: 3, ow: 2 }), 1, r))
      .join('')
    + pl(circ(214, 168, 7), B.coral, { s: 2 })
    + line('M207 168h-9M221 168h9', INK, 3)
    + rubble([[240, 7], [330, 9]]),
  dayroom: () =>
    damage('dayroom', 60, 66, 0.74)
    + deadLamp(320, 20)
    + bx(150, 66, 104, 110, WOOD)
    + path(box(158, 74, 88, 56, 4), NIGHT)
    + clip(box(158, 74, 88, 56, 4), path('M150 130L200 60h24L174 130z', '#FFFFFF', 'opacity=".16"'))
    + at(
      200, 104,
      pl(box(-26, -8, 52, 16, 4), M.gun, { s: 3 })
        + path(circ(-18, 0, 3), PAL.side.foe)
        + path(
          times(4, i => circ(-7 + i * 8, 0, 2.2)),
          B.foam,
        ),
      1, -8,
    )
    + line('M146 76L258 126M258 76L146 126', INK, 10)
    + line('M146 76L258 126M258 76L146 126', M.steel, 5, 'stroke-dasharray="8 5"')
    + pl(box(188, 98, 26, 22, 4), B.buoy)
    + line('M194 98v-6a7 7 0 0 1 14 0v6', INK, 4)
    + at(300, 176, rod('M0 0L16-62', M.steel, 3) + pl(rp([[4, -60], [26, -60], [22, -78], [8, -78]], 3), B.coral, { s: 2 }))
    + bx(20, 148, 88, 28, B.coral, {}, 9)
    + rubble([[126, 7], [276, 6], [340, 8]]),
  radio: () =>
    damage('radio', 52, 66, 0.66)
    + deadLamp(330, 20)
    + bx(110, 32, 150, 86, M.gun, {}, 6)
    + path(box(120, 42, 130, 66, 4), NIGHT)
    + at(184, 84, line('M-28-8H28Q26 16 0 16T-28-8zM28-6h20M-10-18q-6-7 0-13M4-18q-6-7 0-13M16-18q-6-7 0-13', B.glass, 4))
    + bx(84, 130, 200, 11, M.brass)
    + legs([98, 270], 141)
    + bx(118, 112, 40, 18, M.navy)
    + note(232, 121, 4)
    + note(254, 119, -6)
    + rod('M310 176V62M284 76L338 92M290 62L330 50', M.steel, 3)
    + at(
      312, 92,
      line('M0-8V4', INK, 2)
        + pl(sp([[0, 2, 1], [9, 18], [2, 34], [9, 44, 1], [-9, 44, 1], [-2, 34], [-9, 18]]), '#E7A070', { s: 3 }),
      1, 8,
    )
    + rubble([[30, 8], [60, 6]]),
  galley: () =>
    damage('galley', 54, 62, 0.62)
    + deadLamp(196, 20)
    + pl(box(104, 112, 120, 64, 3), B.foam, { in: path('M100 132h130v6H100z', B.coral) })
    + bx(100, 104, 128, 9, M.brass)
    + bx(124, 144, 44, 24, NIGHT, { s: 0 })
    + line('M126 166q16-8 20-20M146 146q4 12 20 20', '#FFFFFF', 1.4, 'opacity=".6"')
    + bx(190, 62, 20, 42, M.steel)
    + at(218, 40, bx(-10, -20, 20, 34, M.steel), 1, 32)
    + [[244, 22], [276, 28], [314, 34]]
      .map(
        ([x, r]) =>
          pl(rp([[x - r * 0.5, 176 - r], [x + r * 0.5, 176 - r], [x + r * 0.42, 176, 4], [x - r * 0.42, 176, 4]]), M.steel, {
            s: 3,
          })
          + line(`M${x - r * 0.6} ${174 - r}h${r * 1.2}`, INK, 4)
          + pl(circ(x, 171 - r, 3), B.coral, { s: 0, ow: 2 }),
      )
      .join('')
    + note(148, 92, -6)
    + rubble([[26, 8], [72, 6]]),
  laundry: () =>
    deck()
    + plank(300, 150, 130, -8)
    + rod('M24 176V44M330 176L344 52', WOOD, 6)
    + line('M24 52Q180 96 344 56', INK, 3)
    + [48, 74, 92, 122, 150, 170, 198, 230, 252, 290, 312]
      .map(
        (x, i) =>
          barnacle(x, 53 + 19 * Math.sin(((x - 24) / 320) * 3.14) + (i % 2) * 3)
          + (i % 3 ? '' : barnacle(x + 8, 64 + 19 * Math.sin(((x - 24) / 320) * 3.14))),
      )
      .join('')
    + sock(136, 84, B.coral)
    + barnacle(146, 100)
    + bx(40, 152, 56, 24, MAT, { in: line('M36 160H100M36 168H100', WOOD, 2) })
    + [56, 74, 88].map(x => barnacle(x, 148)).join('')
    + rubble([[200, 7], [222, 5]]),
  breakers: () =>
    damage('breakers', 276, 62, 0.84)
    + deadLamp(30, 20)
    + bx(-4, 26, 190, 8, M.gun)
    + note(40, 74)
    + note(74, 78, 6)
    + line('M24 176V124H70V176M24 150H70', INK, 6)
    + rod('M24 176V124H70V176M24 150H70', M.steel, 2)
    + at(104, 158, gear(0, 0, 17, M.brass, 9))
    + at(142, 161, gear(0, 0, 13, M.steel, 8))
    + bx(166, 142, 22, 33, B.coral, { in: path('M160 154h34v6h-34z', B.foam) })
    + rod('M206 174V138', M.steel, 5)
    + [224, 240, 254, 266]
      .map((x, i) => pl(circ(x, 170 + i, 7 - i), M.brass, { s: 2, ow: 2 }) + path(circ(x, 170 + i, 2), INK))
      .join('')
    + rubble([[320, 8], [342, 6]]),
  kiln: () =>
    damage('kiln', 292, 64, 0.74)
    + deadLamp(196, 20)
    + bx(58, 10, 34, 50, M.rust)
    + pl(rp([[14, 176, 2], [14, 108, 46], [48, 56, 30], [104, 56, 30], [138, 108, 46], [138, 176, 2]]), '#8E5248', {
      s: 8,
      in: line(
        times(8, i => `M10 ${66 + i * 14}H142`)
          + times(8, row => times(7, i => `M${14 + i * 22 + (row % 2) * 11} ${66 + row * 14}v14`)),
        '#5E302F', 1.6,
      ),
    })
    + pl('M42 162V122a34 34 0 0 1 68 0V162z', M.gun)
    + bx(54, 112, 44, 28, '#FFE3B0', { s: 0 })
    + bx(60, 122, 32, 16, B.coral, { s: 3 })
    + path('M60 127h32v4H60z', B.foam)
    + path(circ(76, 124, 3), B.buoy)
    + plank(76, 150, 92, 5)
    + bx(104, 104, 9, 22, M.brass)
    + rod('M150 172L196 166', M.steel, 3.4)
    + note(166, 120, 8)
    + rubble([[214, 8], [236, 6], [330, 8]]),
  water: () =>
    damage('water', 60, 66, 0.74)
    + deadLamp(330, 20)
    + pipe('M126 10V48H196V74')
    + pipe('M240 10V36')
    + at(246, 58, pipe('M0-8V22'), 1, 26)
    + bx(184, 72, 24, 12, M.brass)
    + path('M196 96q8 12 0 16-8-4 0-16z', '#BFEAE6', `stroke="${INK}" stroke-width="2"`)
    + pl(rp([[178, 146], [214, 146], [209, 176], [183, 176]]), M.steel)
    + stool(122, B.coral)
    + stool(152, M.teal)
    + stool(242, B.buoy)
    + stool(274, '#F29DB2')
    + cup(118, 152, B.foam)
    + cup(147, 152, B.glass)
    + cup(237, 152, B.coral)
    + cup(268, 152, B.foam)
    + rubble([[30, 8], [76, 6], [330, 7]]),
  garden: () =>
    damage('garden', 274, 62, 0.88)
    + deadLamp(200, -20)
    + bx(14, 140, 130, 36, WOOD)
    + [30, 54, 78, 102, 126]
      .map(
        (x, i) =>
          path(
            taper([[x, 141], [x + 3, 118], [x + 13 - (i % 2) * 24, 110 + (i % 3) * 6]], 5, 4, 2),
            DRY,
            `stroke="${INK}" stroke-width="2"`,
          ) + path(circ(x + 14 - (i % 2) * 26, 117 + (i % 3) * 6, 5, 4), '#8A6B4C'),
      )
      .join('')
    + path('M226 112L150 176H262z', '#FFE3B0', 'opacity=".3"')
    + bx(184, 158, 36, 18, B.coral)
    + pineapple(202, 160)
    + cup(232, 176, B.glass)
    + rubble([[290, 8], [316, 6], [340, 8]]),
  fishtank: () =>
    deadLamp(330, 20)
    + path(box(24, 44, 236, 96, 6), '#8FB4BE')
    + clip(
      box(24, 44, 236, 96, 6),
      at(24, 44, waves(74, 240, '#3F8FA0'))
        + path(sp([[20, 150, 1], [24, 130], [90, 124], [170, 130], [264, 126], [270, 150, 1]]), MAT)
        + weeds(false),
    )
    + line('M150 44L138 76 162 92 142 118 154 140M138 76L96 84M162 92L206 80 232 96M142 118L112 128', INK, 2.4)
    + line(box(24, 44, 236, 96, 6), INK, 4)
    + [[140, 80, 30], [160, 96, -24], [114, 82, -70], [198, 84, 80], [142, 122, 10]]
      .map(([x, y, r]) =>
        at(
          x, y,
          path(box(-20, -5, 40, 10, 1), '#FFE9A8', `stroke="${INK}" stroke-width="1.8"`)
            + path(box(-5, -20, 10, 40, 1), '#FFE9A8', `stroke="${INK}" stroke-width="1.8"`),
          1, r,
        ),
      )
      .join('')
    + bx(16, 136, 252, 12, M.brass)
    + bx(16, 36, 252, 11, M.brass)
    + legs([28, 256], 148)
    + path(circ(160, 174, 70, 4), '#8FD0D8')
    + damage('fishtank', 318, 110, 0.42)
    + rubble([[292, 7], [338, 8]]),
  engine: () =>
    damage('engine', 180, 50, 0.5)
    + deadLamp(30, 20)
    + hazard(0, 168, 360, 8)
    + at(96, 116, gear(0, 0, 48, M.brass, 12) + sulk)
    + at(266, 120, gear(0, 0, 44, M.steel, 9) + sulk)
    + line('M182 88V176', B.foam, 5, 'stroke-dasharray="10 7"')
    + [[96, 4], [266, 5]]
      .map(
        ([x, n]) =>
          bx(x - 22, 34, 44, 22, B.foam, { s: 3 })
          + line(times(4, i => `M${x - 11 + i * 6} 39v12`) + (n > 4 ? `M${x - 15} 49l24-9` : ''), B.coral, 2.6),
      )
      .join('')
    + path('M142 62l12 4-10 7 12 4M214 62l-12 4 10 7-12 4', 'none', `stroke="${B.coral}" stroke-width="4"`)
    + rubble([[24, 7], [338, 8]]),
  windmill: () =>
    deck()
    + plank(70, 150, 120, 8)
    + mill(110, 68, 20, 3)
    + at(226, 176, at(0, 0, mill(0, -86, 40, 3), 1, 9))
    + at(
      306, 50,
      pl(sp([[-34, -8, 1], [-14, -15], [0, -4], [16, -18], [38, -12, 1], [18, -4], [2, 8], [-12, 2]]), M.steel, { s: 3 })
        + path(circ(12, -1, 2.4), PAL.side.foe)
        + at(4, 12, pl(rp([[-3, 0], [-10, 38, 4], [9, 34, 3], [4, 0]], 1), B.coral, { s: 3 }), 1, 24),
    )
    + line('M260 60l-16 6M262 46l-20-2', '#FFFFFF', 3)
    + bx(150, 150, 24, 26, M.teal)
    + rubble([[190, 7], [300, 8], [322, 6]]),
  drawing: () =>
    damage('drawing', 62, 64, 0.74)
    + deadLamp(176, 20)
    + blueprint(
      [[252, 90, 40], [268, 76, 50], [284, 84, 40], [300, 66, 50], [316, 72, 44], [328, 52, 40]]
        .map(([x, y, r]) => paw(x, y, r))
        .join(''),
    )
    + at(
      176, 150,
      pl(rp([[-66, 14, 4], [58, -6, 4], [66, 6, 4], [-60, 26, 4]]), M.brass)
        + path(rp([[-50, 12], [46, -4], [50, 2], [-46, 18]], 1), '#DCEFF6')
        + [[-30, 10], [-10, 7], [12, 3], [32, 0]].map(([x, y]) => path(circ(x, y, 3), '#22527F')).join(''),
    )
    + [[250, 160, 70], [272, 148, 60], [296, 156, 70], [318, 142, 60], [340, 148, 70]].map(([x, y, r]) => paw(x, y, r)).join('')
    + paper(34, 168, 8)
    + paper(84, 170, 6)
    + rubble([[104, 7], [336, 7]]),
};

/** The same walls without their lamps. */
export const broken = kind =>
  room(kind, { wall: mix((QUARTERS[kind] ?? ROOM[kind]).wall, '#3C3448', 0.42), draw: () => BROKEN[kind]() + webs });
