// Whom the missions look after, two in each area: crabs that have come off duty, and carry things for others.
import { PAL, INK, mix, rp, sp, taper, circ, box, path, line, at, plate, rod, times } from '../ink.mjs';
import { offDuty, pennant } from './dockyard.mjs';

const M = PAL.material, B = PAL.base, WOOD = '#B9804F', LEAF = '#6FA35A', RED = '#D9473C', GOLD = '#F6C65B';

const tray = (colour = WOOD, inner = line('M-100-64H50', INK, 2)) =>
  plate(rp([[-94, -84, 4], [40, -84, 4], [40, -46, 5], [-88, -42, 5]]), colour, { s: 6, in: inner });

const steam = (x, y) => line(`M${x} ${y}q-9-10 0-20t0-20`, '#FFFFFF', 6, 'opacity=".85"');
const ball = (x, y, r, colour) => plate(circ(x, y, r), colour, { s: r * 0.3, ow: 2.6 });
const ward = (id, name, load, head = -196, flag = pennant()) => offDuty(`ward_${id}`, name, load, head, flag);

export const WARDS = [
  // The High Isles
  ward(
    'kettle', '熱水壺',
    steam(-22, -178)
      + steam(6, -172)
      + rod('M-64-128Q-64-176-26-178T12-128', M.gun, 6)
      + plate(rp([[10, -116, 4], [44, -146, 3], [50, -136, 3], [18, -92, 4]]), M.steel, { s: 4 })
      + plate(sp([[-78, -84, 1], [-80, -116], [-56, -138], [-26, -142], [4, -138], [26, -116], [24, -84, 1]]), M.coral, {
        s: 9,
        in: path(box(-90, -106, 130, 12, 0), B.foam),
      })
      + ball(-26, -148, 8, M.gun)
      + tray(),
  ),
  ward(
    'greens', '祖母的菜車',
    [[-74, 26], [-54, 34], [-36, 28]]
      .map(
        ([x, h]) =>
          plate(taper([[x, -80], [x - 4, -118 - h]], 9, 9, 6), B.foam, { s: 2, ow: 2.4 })
          + plate(
            sp([[x - 10, -112, 1], [x - 22, -158 - h / 2], [x - 2, -140], [x + 14, -166 - h / 2], [x + 6, -112, 1]]),
            LEAF,
            { s: 4, ow: 2.6 },
          ),
      )
      .join('')
      + plate(sp([[-26, -80, 1], [-34, -112], [-10, -136], [18, -130], [36, -104], [30, -80, 1]]), '#A9D08A', {
        s: 7,
        in: line('M2-80Q-6-112-18-126M4-80Q8-110 22-124M2-96Q16-100 28-98', LEAF, 3),
      })
      + [[-82, -16], [-64, 4]]
        .map(([x, r]) => at(x, -88, plate(rp([[-7, -22, 4], [7, -22, 4], [1, 16, 2]]), M.buoy, { s: 3, ow: 2.4 }), 1, r + 180))
        .join('')
      + tray(WOOD, line('M-100-70H50M-100-57H50', INK, 2)),
    -190,
  ),
  // The Ebb Line
  ward(
    'angler', '夜釣攤',
    rod('M-70-70L34-214', WOOD, 4.4)
      + line('M34-214Q62-196 58-152', B.foam, 2.2)
      + ball(58, -148, 6, M.coral)
      + rod('M-58-86L-66-128M-14-86L-8-128', WOOD, 4)
      + plate(box(-76, -140, 78, 14, 5), M.teal, { s: 4 })
      + plate(rp([[2, -84], [-2, -118, 3], [36, -118, 3], [32, -84]]), M.steel, { s: 5 })
      + plate(sp([[8, -116, 1], [12, -138], [26, -140], [22, -128], [30, -116, 1]]), '#8FB4D9', { s: 3, ow: 2.4 })
      + tray('#9C7A5A'),
    -214,
  ),
  ward(
    'dumplings', '粽子車',
    rod('M-88-80V-180M34-80V-180M-92-178H40', WOOD, 5)
      + times(7, i => {
        const x = -76 + (i % 4) * 33 + (i > 3 ? 16 : 0), y = i > 3 ? -118 : -150;
        return (
          line(`M${x}-176V${y - 14}`, GOLD, 2.4)
          + plate(rp([[x, y - 18, 3], [x + 17, y + 12, 4], [x - 17, y + 12, 4]]), i % 2 ? LEAF : mix(LEAF, '#2F5B3C', 0.3), {
            s: 4, ow: 2.6,
            in: line(`M${x - 20} ${y}h40`, GOLD, 3),
          })
        );
      })
      + tray(),
    -200,
  ),
  // The Sunken City
  ward(
    'skewers', '糖葫蘆攤',
    rod('M-28-80V-190', WOOD, 6)
      + [[-62, -34], [-44, -14], [-28, 0], [-12, 14], [6, 34]]
        .map(([x, r]) =>
          at(
            -28 + (x + 28) * 0.35, -158,
            line('M0 0V-66', '#F3DDB0', 3)
              + times(4, i => ball(0, -20 - i * 14, 8, RED) + path(circ(-3, -23 - i * 14, 2.2), '#FFFFFF')),
            1, r * 1.7,
          ),
        )
        .join('')
      + plate(rp([[-54, -112, 8], [-52, -172, 10], [-4, -172, 10], [-2, -112, 8]]), '#E8C27A', {
        s: 8,
        in: line('M-60-150H4M-60-132H4', '#B98A45', 3),
      })
      + tray(M.coral, path(box(-100, -70, 150, 10, 0), B.foam)),
    -236, '',
  ),
  ward(
    'umbrellas', '六支雨傘',
    [[-66, -13, M.teal], [-44, -6, GOLD], [12, 12, '#B689D8']]
      .map(([x, r, c]) =>
        at(
          x, -80,
          rod('M0 0V-92', M.gun, 3) + plate(rp([[-9, -30, 3], [9, -30, 3], [2, -88, 2], [-2, -88, 2]]), c, { s: 3, ow: 2.4 }),
          1, r,
        ),
      )
      .join('')
      + rod('M-14-84V-186', M.gun, 4)
      + plate(
        sp([
          [-84, -140, 1], [-62, -184], [-14, -202], [34, -184], [56, -140, 1], [34, -148, 1], [12, -138, 1], [-14, -148, 1],
          [-40, -138, 1], [-62, -148, 1],
        ]),
        RED,
        { s: 8, in: path(sp([[-40, -138, 1], [-32, -184], [-14, -202, 1], [4, -184], [12, -138, 1]]), B.foam) },
      )
      + tray(M.navy),
    -214,
  ),
  // The Whalebone Desert
  ward(
    'canteens', '駱駝隊的水壺',
    [[-62, -112, 30, '#C98A5A'], [4, -112, 32, '#D9A066']]
      .map(
        ([x, y, r, c]) =>
          plate(box(x - 9, y - r - 14, 18, 18, 3), B.foam, { s: 3 })
          + plate(circ(x, y, r), c, { s: 9, in: line(circ(x, y, r * 0.62), mix(c, '#5A3A2A', 0.4), 4) }),
      )
      .join('')
      + plate(box(-40, -178, 18, 16, 3), B.foam, { s: 3 })
      + plate(circ(-30, -146, 24), M.teal, { s: 7, in: path(box(-60, -152, 60, 11, 0), B.foam) })
      + tray(WOOD, path(rp([[-94, -70], [40, -70], [40, -60], [-94, -60]], 0), RED)),
    -190,
  ),
  ward(
    'clock', '不能停的鐘',
    plate(rp([[-72, -84, 4], [-72, -176, 4], [-26, -206, 4], [20, -176, 4], [20, -84, 4]]), '#8A5A44', { s: 9 })
      + plate(circ(-26, -158, 25), B.foam, { s: 4 })
      + rod('M-26-158V-175M-26-158L-14-150', INK, 2)
      + plate(box(-48, -126, 44, 40, 4), '#4A3344', { s: 0, h: 0, ow: 2.4 })
      + line('M-26-126L-18-100', GOLD, 3.4)
      + ball(-17, -98, 8, GOLD)
      + tray(),
    -214,
    pennant(-176),
  ),
  // The Black Smokers
  ward(
    'table', '十張圓桌',
    rod('M-60-84L6-184M8-84L-58-184', M.steel, 4)
      + plate(circ(-26, -140, 56), RED, {
        s: 10,
        in: line(circ(-26, -140, 45), GOLD, 3) + path(circ(-26, -140, 20), mix(RED, '#7A1F2B', 0.3)),
      })
      + line('M-36-150h20v20h-20zM-36-140h20', GOLD, 3)
      + tray(),
    -206, '',
  ),
  ward(
    'soup', '一鍋湯',
    steam(-50, -176)
      + steam(-4, -178)
      + plate(sp([[-84, -142, 1], [-78, -96], [-54, -82], [0, -82], [26, -96], [32, -142, 1]]), M.gun, {
        s: 10,
        in: path(box(-90, -126, 130, 11, 0), M.coral),
      })
      + rod('M-86-130h-12M34-130h12', M.steel, 6)
      + plate(rp([[-92, -140, 5], [-78, -160, 8], [26, -160, 8], [40, -140, 5]]), M.steel, { s: 5 })
      + ball(-26, -166, 9, M.coral)
      + line('M-66-162L-58-82M14-162L6-82', GOLD, 4)
      + tray(),
    -190, '',
  ),
  // The Mirror Flats
  ward(
    'balloons', '氣球攤',
    [[-78, -196, M.teal], [-34, -222, RED], [14, -204, GOLD], [-54, -166, '#B689D8'], [-8, -172, M.coral], [36, -162, '#7FC8E8']]
      .map(
        ([x, y, c]) =>
          line(`M${x} ${y + 24}Q${(x - 26) / 2} -118-26-84`, INK, 2)
          + plate(sp([[x, y + 27, 1], [x - 21, y], [x, y - 25], [x + 21, y]]), c, { s: 7, ow: 2.6 })
          + path(circ(x - 8, y - 9, 4, 6), '#FFFFFF', 'opacity=".8"'),
      )
      .join('')
      + plate(box(-42, -104, 32, 22, 4), B.foam, { s: 4 })
      + tray(M.steel),
    -250, '',
  ),
  ward(
    'parcel', '掛號的包裹車',
    plate(box(-78, -166, 104, 84, 5), '#D9A66B', {
      s: 10,
      in: path(box(-34, -176, 14, 100, 0), RED) + path(box(-90, -132, 130, 13, 0), RED),
    })
      + plate(sp([[-27, -166, 1], [-56, -190], [-52, -166, 1]]), RED, { s: 3, ow: 2.4 })
      + plate(sp([[-27, -166, 1], [2, -190], [-2, -166, 1]]), RED, { s: 3, ow: 2.4 })
      + plate(box(-6, -158, 24, 20, 2), B.foam, { s: 0, h: 0, ow: 2 })
      + path(circ(6, -148, 6), M.coral)
      + tray(M.teal),
    -198,
  ),
  // The Tidegate
  ward(
    'door', '裡面在睡覺的門',
    at(
      -26, -82,
      plate(rp([[-42, 0, 2], [-42, -124, 26], [42, -124, 26], [42, 0, 2]]), M.navy, { s: 7 })
        + plate(rp([[-31, 0], [-31, -113, 20], [31, -113, 20], [31, 0]], 0), RED, {
          s: 6,
          in: line('M-17-24V-88H17V-24z', mix(RED, '#7A1F2B', 0.4), 4),
        })
        + plate(box(-13, -84, 26, 14, 3), B.foam, { s: 0, h: 0, ow: 2 })
        + ball(21, -48, 5, GOLD),
      1, -3,
    ) + tray(),
    -214, '',
  ),
  ward(
    'lantern', '要送的燈',
    path(circ(-26, -140, 74), '#FFE3A0', 'opacity=".22"')
      + path(circ(-26, -140, 54), '#FFE3A0', 'opacity=".3"')
      + rod('M-26-196V-212M-40-212H-12', M.gun, 4)
      + plate(rp([[-66, -172, 4], [-26, -204, 6], [14, -172, 4]]), M.teal, { s: 5 })
      + plate(box(-56, -172, 60, 76, 8), '#FFF0BE', {
        s: 0, ow: 3,
        in: path(circ(-26, -134, 22), '#FFC94F') + path(circ(-26, -134, 11), '#FFFFFF'),
      })
      + line('M-26-170V-98', INK, 2.6)
      + plate(box(-64, -98, 76, 14, 4), M.teal, { s: 4 })
      + tray(),
    -222, '',
  ),
];
