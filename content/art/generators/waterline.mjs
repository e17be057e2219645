// A village that found 0.3 millimetres of water, and the same village at night, where the moon looks into pot lids. Both events
// have one map and one board, at two hours.
import { PAL, INK, mix, rp, sp, circ, box, path, line, at, clip, plate, lin, rad, times } from './ink.mjs';

const B = PAL.base, M = PAL.material, W = 1136;

const HOURS = {
  mark: {
    sky: [[0, '#6E86C6'], [0.42, '#D7B4CF'], [0.74, '#FFD9BE'], [1, '#FFF4D6']],
    ground: [[0, '#EADCD6'], [0.5, '#CDB9C6'], [1, '#A69AB9']],
    floor: [[0, '#D9BFD2'], [0.35, '#F3E2DA'], [0.75, '#D8C4CE'], [1, '#9F93B8']],
    far: '#B7A6CB', mid: '#8B85B4', road: '#FFF7EA',
    way: [[228, 452], [404, 388], [490, 456], [346, 516], [590, 526], [640, 452], [676, 426]],
  },
  moon: {
    sky: [[0, '#0E1638'], [0.5, '#223468'], [0.85, '#4E6496'], [1, '#8EA3C4']],
    ground: [[0, '#A9B6D2'], [0.5, '#7888B4'], [1, '#45568C']],
    floor: [[0, '#16204A'], [0.5, '#5F72A6'], [1, '#33437C']],
    far: '#3B4E84', mid: '#2A3B70', road: '#EEF2FA',
    way: [[290, 392], [404, 388], [490, 456], [346, 516], [590, 526], [664, 456], [706, 432]],
  },
};

const fall = (stops, d) => {
  const [id, shade] = lin(stops);
  return shade + path(d, `url(#${id})`);
};
const glow = (r, colour, strength) => {
  const [id, light] = rad([[0, colour, strength], [0.45, colour, strength * 0.4], [1, colour, 0]]);
  return light + path(circ(0, 0, r), `url(#${id})`);
};

const hills = hour =>
  path(
    sp([[0, 262, 1], [170, 226], [420, 250], [640, 236], [900, 248], [1140, 220, 1], [1140, 330, 1], [0, 330, 1]]), hour.far,
  )
  + path(
    sp([[0, 300, 1], [220, 268], [460, 288], [760, 276], [1140, 282, 1], [1140, 360, 1], [0, 360, 1]]),
    mix(hour.far, hour.ground[1][1], 0.5),
  );

/** The salt has dried in plates. */
const cracks = () =>
  times(30, i => {
    const y = 14 + (i % 10) ** 1.75 * 5.4, w = 60 + (i % 10) * 22;
    return line(`M${(i * 211) % W - 60} ${y}l${w} ${3 + (i % 3)}l${w * 0.4} -8`, '#FFFFFF', 1.8);
  });
const plates = () =>
  times(44, i => {
    const y = 70 + (i % 11) * 52, w = 70 + (i % 11) * 9;
    return line(`M${(i * 263) % W - 70} ${y}l${w} ${4 + (i % 3)}l${w * 0.4}-9m-${w * 0.4} 9l10 30`, '#FFFFFF', 2);
  });

const house = (hour, i) =>
  path(rp([[-26, 0], [-26, -26], [26, -26], [26, 0]], 1), mix('#F1E0D4', hour.mid, i % 2 ? 0.3 : 0.18))
  + path(rp([[-32, -24], [0, -46], [32, -24]], 2), mix([B.coral, M.teal, '#7A6AA8'][i], hour.mid, 0.3))
  + path(box(-6, -18, 12, 18, 1), hour.mid)
  + path(box(12, -18, 9, 8, 1), '#FFE39A');

/** The road with its four stops, at (404, 388), (490, 456), (346, 516) and (590, 526) of the page. */
const road = hour => {
  const way = sp(hour.way, false);
  return line(way, mix(hour.ground[2][1], INK, 0.3), 19, 'opacity=".3" transform="translate(0 4)"')
    + line(way, hour.road, 13)
    + line(way, B.coral, 4, 'stroke-dasharray="2 12"');
};

const sun = () =>
  glow(260, '#FFF6D8', 0.95)
  + path(circ(0, 4, 56), '#FFFDF2')
  + [0, 1, 2].map(i => path(`M-60 ${-4 + i * 14}h120v${3 + i * 2}h-120z`, '#FFE2C6')).join('');

const stars = () =>
  times(34, i => path(circ((i * 197) % W, ((i * 83) % 210) + 8, 0.9 + (i % 3) * 0.5), '#F4F0DA',
    `opacity="${0.5 + (i % 3) * 0.2}"`));

/** It has waited for three years to be read. Its foot stands at (180, 440), and what it reads hangs beside it at (230, 274). */
const gauge = () =>
  path(circ(10, 2, 90, 14), '#2A2450', 'opacity=".28"')
  + plate(rp([[-46, 0, 2], [-34, -340, 3], [34, -340, 3], [46, 0, 2]]), B.foam, {
    s: 12, h: 3, ow: 4,
    in: times(9, i => (i % 2 ? '' : path(`M-60 ${-36 - i * 38}h120v38h-120z`, B.coral)))
      + times(34, i => path(`M-60 ${-6 - i * 9.6}h${i % 5 ? 26 : 44}v2.2h-${i % 5 ? 26 : 44}z`, INK)),
  })
  + plate(rp([[-46, -340, 3], [-40, -366, 4], [40, -366, 4], [46, -340, 3]]), M.navy, { s: 5 })
  + plate(rp([[-30, -366], [0, -392, 4], [30, -366]]), B.coral, { s: 5 })
  + line('M0-392V-414', INK, 4)
  + path('M2-414l30 8-24 8z', B.coral, `stroke="${INK}" stroke-width="2.4"`);

const reading = () =>
  line('M0 32h26', INK, 7)
  + path(rp([[26, 0], [184, 0], [196, 12], [196, 64], [26, 64]], 2), INK)
  + path(rp([[29, 3], [183, 3], [193, 13], [193, 61], [29, 61]], 2), '#17304A');

/**
 * Somebody in a raincoat and rubber boots, crouching. 108 of them sit round the puddle at (832, 404), in rings of 26, 36 and 46,
 * with their backs to us on this side.
 */
const COATS = ['#FFC145', '#F2A25C', '#7AD3C3', '#F8F3E7', '#EE7C6A', '#8FB4E8', '#FFC145', '#B8A6DC'];
const villager = (i, isBehind) => {
  const coat = COATS[i], hat = COATS[(i * 3 + 1) % COATS.length];
  return path(circ(0, 1, 9, 3), '#4A3F6E', 'opacity=".28"')
    + path(sp([[-8, 0, 1], [-9, -9], [-4, -15], [4, -15], [9, -8], [8, 0, 1]]), coat)
    + path(sp([[2, -15, 1], [8, -8], [8, 0, 1], [2, 0, 1]]), '#2A2A63', 'opacity=".2"')
    + path(circ(isBehind ? 0 : 1, -18, 5.6), isBehind ? hat : '#F3CDB0')
    + path(`M-6.2-18a6.2 6.4 0 0 1 12.4 0${isBehind ? 'q-6 3-12.4 0' : ''}z`, hat)
    + (isBehind ? '' : path('M-7.4-18.6h14.8v2H-7.4z', hat))
    + path('M-8-2h6v4h-6zM2-2h6v4H2z', B.coral);
};

const puddle = () => {
  const [rx, ry] = [170, 72];
  const edge = sp([
    [-rx, 0], [-rx * 0.6, -ry * 0.86], [0, -ry * 0.96], [rx * 0.62, -ry * 0.8], [rx, ry * 0.06], [rx * 0.55, ry * 0.86],
    [-rx * 0.1, ry], [-rx * 0.68, ry * 0.78],
  ]);
  return path(edge, '#8D83A8', 'transform="translate(0 -3)"')
    + clip(
      edge,
      fall([[0, '#FFF4D6'], [0.4, '#FFCDB8'], [1, '#7FA5E0']], box(-rx, -ry, rx * 2, ry * 2, 0))
        + path(circ(rx * 0.16, -ry * 0.3, rx * 0.2, ry * 0.34), '#FFFDF0')
        + times(5, i => path(`M-${rx} ${ry * (0.3 * i - 0.4)}h${rx * 2}v${1.4 + i * 0.5}h-${rx * 2}z`, '#FFFFFF', 'opacity=".5"')),
    )
    + line(edge, '#FFFFFF', 2.6, 'opacity=".9"');
};

/** The stake at which the village reads how much there is. The game fills it with the second drawing, from below. */
const post = under =>
  plate(rp([[-11, 22], [-11, -76, 3], [11, -76, 3], [11, 22]], 1), B.foam, {
    s: 4, ow: 3, in: under + times(9, i => path(`M-12 ${14 - i * 10}h${i % 3 ? 9 : 15}v2h-15z`, INK)),
  });
const stake = () => path(circ(0, 22, 18, 5), '#4F6CA8', 'opacity=".5"') + post('');
const stakeLevel = () => post(path('M-20-80h40v104h-40z', B.coral));

/** Three years without a day off. How its eyes are: tired, shut for a moment, or asleep at last. */
const EYES = {
  tired: x =>
    path(circ(x, -0.02, 0.19, 0.13), '#FFF8E0')
    + path(`M${x - 0.2}-0.05a0.2 0.15 0 0 1 0.4 0q-0.2 0.09-0.4 0z`, '#E9DAAE')
    + line(`M${x - 0.17} 0q0.17 0.1 0.34 0`, INK, 0.035)
    + path(circ(x, 0.045, 0.045), INK),
  shut: x => path(circ(x, -0.02, 0.19, 0.13), '#E9DAAE') + line(`M${x - 0.18} 0.05q0.18 0.06 0.36 0`, INK, 0.035),
  asleep: x => path(circ(x, -0.02, 0.19, 0.13), '#F3E4BA') + line(`M${x - 0.17} 0.02q0.17 0.13 0.34 0`, INK, 0.035),
};
const face = eyes =>
  at(
    0, 0,
    clip(
      circ(0, 0, 1),
      path(circ(0, 0, 1), '#FBF0C8')
        + path(sp([[1, -0.5], [0.8, 0.4], [0.2, 0.86], [-0.5, 0.9], [0, 1.1], [1.1, 1]]), '#D9C9A8', 'opacity=".75"')
        + [[-0.62, -0.5, 0.17], [0.1, -0.72, 0.12], [0.66, -0.3, 0.13], [-0.75, 0.35, 0.1], [0.55, 0.6, 0.16], [0.05, 0.78, 0.08]]
          .map(([x, y, r]) => path(circ(x, y, r, r * 0.85), '#E3D3A6'))
          .join(''),
    )
      + [-0.36, 0.3].map(x => path(circ(x, 0.1, 0.21, 0.16), '#8E86A8', 'opacity=".72"')
        + path(circ(x, 0.06, 0.17, 0.1), '#6F6890', 'opacity=".55"') + EYES[eyes](x)).join('')
      + line(eyes === 'asleep' ? 'M-0.14 0.36q0.11 0.12 0.22 0' : 'M-0.1 0.4q0.07-0.03 0.14 0.01', INK, 0.035),
    150,
  );

/** The attendance card, with a stamp for every night. */
const card = () =>
  plate(rp([[0, 0, 3], [60, 0, 1], [70, 10, 1], [70, 94, 3], [0, 94, 3]]), B.foam, {
    s: 4, in: times(5, i => path(`M8 ${22 + i * 13}h54v1.6H8z`, PAL.ui.hairline)),
  })
  + times(5, i => line(circ(50, 29 + i * 13, 4.4), B.coral, 2));

const lid = () =>
  path(circ(0, 2, 23, 11), '#2C3B6C')
  + path(circ(0, 0, 22, 10), '#8FA4CE')
  + path(circ(0, -1.6, 18, 7.6), '#D3DEF2')
  + path('M-15-3A16 6.6 0 0 1 4-8L2-5A12 5 0 0 0-10-2z', '#FFF6D2')
  + path(circ(0, -5, 5.4, 4.4), '#2C3B6C')
  + path(circ(0, -5.8, 3.9, 3.1), B.coral);
const spoon = () =>
  path(circ(0, 0, 13, 6), '#2C3B6C')
  + path(circ(0, -1, 11, 5), '#DCE6F6')
  + line('M11 0l22 5', '#2C3B6C', 6)
  + line('M11 0l22 5', '#C9D4E8', 3);

/** Everything that shines, laid out on the salt: a small sea for the moon to look into, round one brass mirror. */
const lids = () =>
  Array.from({ length: 45 }, (_, k) => {
    const i = k + 1, way = Math.sqrt((i + 0.5) / 46);
    return [Math.cos(i * 2.4) * 176 * way, Math.sin(i * 2.4) * 60 * way, i];
  })
    .sort((a, b) => a[1] - b[1])
    .map(([x, y, i]) => at(x, y, i % 5 === 3 ? spoon() : lid(), 0.8 + ((y + 60) / 60) * 0.18))
    .join('');
const mirror = () =>
  path(circ(0, 4, 82, 32), '#22305E') + path(circ(0, 0, 80, 30), M.brass) + path(circ(0, 0, 72, 26), '#42588F');
const shine = () => path('M-90 0h180v2h-180z', '#FFFFFF', 'opacity=".5"');

/** How far the water may grow, or the ring of lids. */
const rim = () => line(circ(0, 0, 280, 126), '#FFFFFF', 3, 'opacity=".8" stroke-dasharray="4 11"');

/** Name: view box and drawing. */
export const WATERLINE = {
  ...Object.fromEntries(
    Object.entries(HOURS).flatMap(([name, hour]) => [
      [`${name}_sky`, [[0, 0, 8, 300], () => fall(hour.sky, 'M0 0h8v300H0z')]],
      [`${name}_hills`, [[0, 218, W, 84], () => hills(hour)]],
      [`${name}_ground`, [[0, 0, 8, 348], () => fall(hour.ground, 'M0 0h8v348H0z')]],
      [`${name}_floor`, [[0, 0, 8, 640], () => fall(hour.floor, 'M0 0h8v640H0z')]],
      [`${name}_road`, [[210, 370, 510, 176], () => road(hour)]],
      ...[0, 1, 2].map(i => [`${name}_house_${i}`, [[-34, -48, 68, 50], () => house(hour, i)]]),
    ]),
  ),
  mark_sun: [[-260, -260, 520, 520], sun], moon_stars: [[0, 0, W, 230], stars],
  salt_cracks: [[0, 0, W, 348], cracks], salt_plates: [[0, 0, W, 640], plates],
  mark_gauge: [[-84, -336, 168, 350], () => at(0, 0, gauge(), 0.8)], mark_reading: [[-6, -3, 205, 70], reading],
  mark_puddle: [[-174, -78, 348, 154], puddle], mark_stake: [[-22, -80, 44, 110], stake],
  mark_stake_level: [[-22, -80, 44, 110], stakeLevel],
  ...Object.fromEntries(
    [0, 1, 2, 3, 4].flatMap(i => [
      [`villager_front_${i}`, [[-15, -38, 30, 43], () => at(0, 0, villager(i, false), 1.5)]],
      [`villager_back_${i}`, [[-15, -38, 30, 43], () => at(0, 0, villager(i, true), 1.5)]],
    ]),
  ),
  moon_glow: [[-345, -345, 690, 690], () => glow(345, '#FFF2C0', 0.6)],
  moon_tired: [[-151, -151, 302, 302], () => face('tired')], moon_shut: [[-151, -151, 302, 302], () => face('shut')],
  moon_asleep: [[-151, -151, 302, 302], () => face('asleep')], moon_card: [[-4, -4, 78, 102], card],
  moon_lid: [[-25, -13, 50, 28], lid], moon_spoon: [[-15, -8, 52, 18], spoon], moon_lids: [[-214, -76, 428, 156], lids],
  moon_mirror: [[-84, -32, 168, 70], mirror], moon_shine: [[-90, -1, 180, 4], shine],
  board_rim: [[-284, -130, 568, 260], rim],
};
