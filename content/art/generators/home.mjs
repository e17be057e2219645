// What hangs on the harbour while a season runs: one thing each, which stands on its roof at (0, 0). What moves is a picture of
// its own.
import { PAL, INK, mix, rp, sp, circ, box, path, line, at, plate, rad, times, rod } from './ink.mjs';

const M = PAL.material, B = PAL.base, WOOD = '#A8683F', RED = '#D9363A', GOLD = '#FFD06A', WHITE = '#FFFDF4';
const SOLID = { s: 5, h: 2, ow: 3 }, SMALL = { s: 3, h: 1.4, ow: 2.6 };

const glow = (x, y, r, colour, strength) => {
  const [id, light] = rad([[0, colour, strength], [0.4, colour, strength * 0.45], [1, colour, 0]]);
  return light + path(circ(x, y, r), `url(#${id})`);
};

// ---- the longest night: the first line is on the door, nobody has thought of the second ----
const doorway = () =>
  plate(rp([[-36, 0], [-36, -106, 5], [36, -106, 5], [36, 0]], 2), '#2F5F77', SOLID)
  + line('M0-102V-2', INK, 3)
  + path(circ(-8, -52, 4.6) + circ(8, -52, 4.6), GOLD, `stroke="${INK}" stroke-width="2"`)
  + line('M-26-92h16v30h-16zM10-92h16v30H10zM-26-42h16v30h-16zM10-42h16v30H10z', '#1F4459', 3)
  + plate(rp([[-76, -108], [-70, -132, 4], [70, -132, 4], [76, -108]], 2), RED, {
      ...SOLID, in: path(box(-60, -125, 120, 10, 0), mix(RED, GOLD, 0.25)),
    })
  + line('M-46-120q12-6 22 1t20-2M16-121q13-5 28 2', GOLD, 3.4)
  + plate(box(46, -104, 27, 98, 2), RED, SMALL)
  + line('M59-95q-7 9 1 15t-3 14M62-62q-9 6-2 13t-4 12M60-33q6 8-3 13', GOLD, 4);
const blankLine = () =>
  plate(box(-13.5, 0, 27, 98, 2), RED, SMALL) + path(circ(0, 0, 4), B.foam, `stroke="${INK}" stroke-width="2"`);

// ---- three hundred years of bills, and still lit ----
const lampPost = () =>
  rod('M-34 0V-112Q-34-142-4-142H22V-128', M.teal, 7)
  + plate(rp([[-54, 0, 3], [-48, -16, 3], [-20, -16, 3], [-14, 0, 3]]), M.teal, SMALL)
  + line('M-34-100Q-12-104-8-136', M.teal, 4)
  + times(3, i =>
    at(
      -34 + i * 3, -64 + i * 9,
      plate(box(-14, 0, 30, 22, 1), [B.foam, '#FFE3DA', B.foam][i], { s: 0, h: 0, ow: 2.4 })
        + line('M-8 7h18M-8 13h11', i === 1 ? B.coral : '#A9B6CC', 2.6),
      1, [-10, 7, -4][i],
    ),
  );
const yellowLantern = () =>
  glow(0, 42, 74, '#FFD873', 0.75)
  + line('M0 0V14', INK, 3)
  + plate(sp([[-14, 15, 1], [14, 15, 1], [34, 40], [14, 66, 1], [-14, 66, 1], [-34, 40]]), GOLD, { ...SOLID, s: 4 })
  + line('M0 16V65M-12 16Q-22 40-12 65M12 16Q22 40 12 65', '#E59A2F', 2.4)
  + path(circ(0, 41, 11, 15), '#FFF6CF', 'opacity=".9"')
  + plate(box(-15, 10, 30, 7, 2), RED, { s: 0, h: 0, ow: 2.4 })
  + plate(box(-15, 63, 30, 7, 2), RED, { s: 0, h: 0, ow: 2.4 })
  + line('M-6 72V88M0 72V93M6 72V88', RED, 3);

// ---- the thirty-second pupil ----
const pupil = () =>
  times(3, i => {
    const [hip, knee, foot] = [24 + i * 4, 46 + i * 3, 50 - i * 7], [high, low] = [-20 + i * 3, -27 + i * 7];
    return rod(`M${-hip} ${high}Q${-knee} ${low} ${-foot} 0M${hip} ${high}Q${knee} ${low} ${foot} 0`, M.coral, 4.4);
  })
  + rod('M34-34Q58-42 54-70', M.coral, 6)
  + plate(sp([[40, -76], [42, -98, 1], [54, -84, 1], [64, -100, 1], [70, -78], [56, -64]]), M.coral, SMALL)
  + rod('M-34-34Q-52-28-58-42', M.coral, 6)
  + plate(sp([[-50, -44], [-60, -62, 1], [-64, -50, 1], [-76, -54, 1], [-72, -36], [-58, -34]]), M.coral, SMALL)
  + plate(sp([[-42, -30], [-30, -54], [0, -60], [30, -54], [42, -30], [22, -10], [-22, -10]]), M.coral, { ...SOLID, s: 6 })
  + line('M-14-60V-68M14-60V-68', INK, 7) + line('M-14-60V-68M14-60V-68', M.coral, 3)
  + line('M-30-50L20-12', M.navy, 5)
  + plate(box(4, -32, 30, 23, 5), '#4C9BD6', { ...SMALL, in: path(box(0, -36, 40, 12, 0), '#77B9E6') })
  + path(circ(19, -24, 3), GOLD)
  + path(circ(-14, -74, 8) + circ(14, -74, 8), WHITE, `stroke="${INK}" stroke-width="2.6"`)
  + path(circ(-12, -73, 4) + circ(16, -73, 4), INK)
  + line('M-9-31q8 7 15-1', INK, 2.8)
  + plate(sp([[-25, -84, 1], [-21, -106], [0, -114], [21, -106], [25, -84, 1]]), GOLD, {
      ...SMALL, in: path(box(-30, -93, 60, 7, 0), M.navy),
    })
  + plate(rp([[-38, -82, 4], [-30, -90, 3], [30, -90, 3], [38, -82, 4]]), GOLD, SMALL);

// ---- the neighbours came to borrow a brake ----
const TEAL = '#2E8C93', PAINT = '#E8974C';
const neighbours = () =>
  line('M-70-72V-104M30-72V-104M-70-102Q-20-88 30-102', INK, 2.6)
  + times(5, i => {
    const x = -62 + i * 18, y = -99 + [0, 4, 6, 4, 0][i];
    return path(
      rp([[x, y], [x + 14, y + 2], [x + 6, y + 17]], 1), [B.coral, B.foam, B.buoy, B.glass][i % 4],
      `stroke="${INK}" stroke-width="1.8"`,
    );
  })
  + plate(rp([[34, -70], [38, -94, 3], [66, -94, 3], [70, -70]]), M.hull, {
      ...SMALL, in: path(box(42, -88, 9, 9, 1) + box(55, -88, 9, 9, 1), '#FFD98A'),
    })
  + plate(rp([[-92, -74, 4], [92, -74, 6], [84, -18, 8], [-84, -18, 8]]), TEAL, {
      ...SOLID, in: path(box(-100, -32, 200, 6, 0), B.foam),
    })
  + times(5, i => plate(box(-76 + i * 31, -63, 21, 19, 4), i === 2 ? '#FFE8AE' : '#FFD08A', { s: 0, h: 0, ow: 2.6 }))
  + times(6, i => at(-72 + i * 29, -12, path(circ(0, 0, 15), INK) + path(circ(0, 0, 9), M.steel) + path(circ(0, 0, 5), PAINT)))
  + plate(rp([[86, -62, 3], [102, -62, 5], [102, -28, 5], [84, -28, 3]]), PAINT, SMALL);
const bump = () =>
  path(
    'M0-36l8 20 18-13-7 21 25 2-22 11 15 18-23-7-3 25-13-21-15 18 2-25-25 5 18-16-21-11 25-2-7-21 18 13z', '#FFF1B8',
    `stroke="${INK}" stroke-width="3"`,
  );

// ---- put on your bathing suit; there is no water here ----
const deckchair = () =>
  rod('M0 0V-30', '#D9DFE6', 5)
  + rod('M-70 0L-26-52M-22 0L-66-34', WOOD, 5)
  + plate(rp([[-64, -20], [-28, -56], [-16, -46], [-50, -10]], 3), B.glass, {
      ...SMALL, in: line('M-72-20L-26-66M-52 0L-6-46', WHITE, 6),
    })
  + plate(sp([[34, -24, 1], [70, -24, 1], [62, -5], [52, -2], [42, -5]]), '#BFE4EA', SMALL)
  + plate(sp([[36, -25, 1], [42, -42], [54, -48], [64, -38], [69, -25, 1]]), WHITE, { s: 3, h: 0, ow: 2.6 })
  + path(sp([[42, -37, 1], [54, -47], [64, -36], [58, -29], [52, -36], [46, -28]]), B.coral);
const parasol = () =>
  rod('M0 0V-96', '#E9EEF2', 5)
  + plate('M-92-78Q-74-146 0-150T92-78Q69-92 46-78Q23-92 0-78Q-23-92-46-78Q-69-92-92-78z', B.coral, {
    ...SOLID, s: 7,
    in: path('M-46-78Q-42-132 0-150Q-16-124 0-78Q-23-92-46-78zM46-78Q46-130 0-150Q70-144 92-78Q69-92 46-78z', WHITE),
  })
  + path(circ(0, -153, 5), B.buoy, `stroke="${INK}" stroke-width="2.4"`);

// ---- the lanterns have been allowed, but water has to be found first: a basin of it ----
const basin = () =>
  plate(sp([[-72, -44, 1], [72, -44, 1], [56, -8], [44, 0, 1], [-44, 0, 1], [-56, -8]]), WHITE, {
      ...SOLID, s: 8, in: path(circ(0, -18, 9) + circ(-30, -20, 7) + circ(30, -20, 7), '#F08BA0'),
    });
const water = () =>
  path(circ(0, -44, 70, 13), B.tide, `stroke="${INK}" stroke-width="3"`)
  + line(circ(0, -44, 76, 16), '#3A6FB0', 4)
  + line('M-48-46q14-5 28 0M14-38q16-5 34 0', B.glass, 3);
const paperLantern = () =>
  glow(0, -34, 72, '#FFC76B', 0.8)
  + plate(rp([[-27, -8], [-33, -62, 2], [33, -62, 2], [27, -8]], 1), '#FFE9B4', SOLID)
  + path(sp([[-8, -12, 1], [-9, -30], [0, -48, 1], [9, -30], [8, -12, 1]]), '#FFB348')
  + path(circ(0, -20, 5, 8), WHITE)
  + line('M-11-60L-9-10M11-60L9-10M-31-36H31', '#D98E3C', 2.2)
  + plate(rp([[-40, -10, 2], [40, -10, 2], [30, 3, 5], [-30, 3, 5]]), B.coral, SMALL);

// ---- it has not taken a day off in three years ----
const moon = () =>
  glow(0, 0, 88, '#FFF3C4', 0.55)
  + plate(circ(0, 0, 50), '#F6EBC4', { ...SOLID, s: 9 })
  + path(circ(-20, 12, 9) + circ(22, 20, 6) + circ(-4, 30, 5) + circ(28, -4, 4), '#DDCB9C')
  + line('M-24-4q7 6 14 0M8-4q7 6 14 0', INK, 3.4)
  + line('M-22 2q5 3 10 0M10 2q5 3 10 0', '#B9A3B4', 2.4)
  + path(circ(-1, 15, 3.4, 4.6), INK)
  + plate(sp([[-42, -22, 1], [-36, -48], [-8, -62], [24, -56], [42, -34], [43, -22, 1]]), M.buoy, {
      ...SMALL, s: 6, in: path(box(-6, -66, 12, 46, 0), mix(M.buoy, WHITE, 0.45)),
    })
  + plate(rp([[-54, -18, 5], [-46, -27, 4], [46, -27, 4], [56, -18, 5]]), M.buoy, SMALL)
  + plate(circ(0, -36, 10), '#FFFBE2', SMALL);
const timeCard = () =>
  line('M0 0V26', INK, 2.6)
  + plate(box(-19, 26, 38, 52, 2), B.foam, { s: 3, h: 0, ow: 2.6, in: path(box(-20, 26, 40, 11, 0), M.teal) })
  + line(times(3, i => `M-12 ${46 + i * 9}h14`), '#A9B6CC', 3)
  + line('M5 60l5 6 9-15', RED, 4);

// ---- the water stands at 0.3 millimetres, and everybody looks for boots ----
const boot = () =>
  plate(sp([[-13, -58, 1], [13, -58, 1], [12, -26], [34, -16], [38, -2, 1], [-14, -2, 1], [-12, -30]]), M.buoy, {
      ...SOLID, in: path(box(-20, -62, 40, 11, 0), mix(M.buoy, WHITE, 0.5)),
    })
  + line('M-15-1H39', INK, 5);
const gauge = () =>
  path(circ(2, 0, 88, 9), B.glass, `stroke="${INK}" stroke-width="2.6"`) + line('M-56 0q12-4 26 0M34 3q14-4 30 0', WHITE, 2.6)
  + plate(box(-66, -146, 24, 146, 2), WHITE, {
      ...SMALL, in: times(6, i => path(box(i % 2 ? -66 : -54, -146 + i * 24, 12, 24, 0), RED)),
    })
  + line(times(11, i => `M-66 ${-134 + i * 12}h${i % 2 ? 6 : 11}`), INK, 2)
  + rod('M-54-146V-154', M.gun, 4)
  + plate(sp([[-66, -154, 1], [-64, -168], [-54, -173], [-44, -168], [-42, -154, 1]]), B.coral, SMALL)
  + at(-14, 0, boot());

// ---- eat one, and you are a year older ----
const soupPot = () =>
  rod('M-66-50H-82V-36H-66M66-50H82V-36H66', M.gun, 6)
  + plate(rp([[-66, -64, 2], [66, -64, 2], [58, -2, 16], [-58, -2, 16]]), '#48608A', {
      ...SOLID, s: 9, in: path(box(-80, -34, 160, 7, 0), B.coral),
    })
  + rod('M-40 0L-48 10M40 0L48 10', M.gun, 6);
const dumplings = () =>
  [[-38, -6, 17], [39, -7, 17], [-1, -5, 18], [-20, -24, 17], [19, -25, 17], [0, -43, 16]]
    .map(([x, y, r], i) => plate(circ(x, y, r), i % 2 ? '#F58FA0' : '#FBF3EA', SMALL))
    .join('');
const potRim = () => plate(rp([[-72, -70, 6], [72, -70, 6], [72, -55, 6], [-72, -55, 6]]), '#5F79A6', SMALL);
const steam = () => line('M-34 0q-14-15 0-30t0-30M0-8q-14-15 0-30t0-34M34 0q-14-15 0-30t0-30', WHITE, 8, 'opacity=".75"');

// ---- the anniversary: one bowl too few, until somebody counts it ----
const oneMoreBowl = () =>
  rod('M-82 0V-132M82 0V-132', WOOD, 6)
  + path(circ(-82, -136, 6) + circ(82, -136, 6), GOLD, `stroke="${INK}" stroke-width="2.4"`)
  + rod('M-24 0L-18-26M24 0L18-26', WOOD, 5)
  + plate(rp([[-36, -36, 3], [36, -36, 3], [34, -25, 3], [-34, -25, 3]]), WOOD, SMALL)
  + path(sp([[-29, -69, 1], [-14, -84], [4, -88], [20, -82], [29, -69, 1]]), WHITE, `stroke="${INK}" stroke-width="2.6"`)
  + plate(sp([[-36, -70, 1], [36, -70, 1], [26, -44], [12, -37, 1], [-12, -37, 1], [-26, -44]]), B.tide, {
      ...SOLID, in: path(box(-40, -62, 80, 6, 0), WHITE),
    })
  + line('M20-72L52-98M25-70L58-90', INK, 6) + line('M20-72L52-98M25-70L58-90', B.coral, 2.6);
const pennants = () =>
  line('M-82 0Q0 30 82 0', INK, 3)
  + times(7, i => {
    const x = -66 + i * 22, y = 15 * (1 - (x / 82) ** 2);
    return path(
      rp([[x - 8, y], [x + 8, y], [x + 8, y + 29], [x, y + 21], [x - 8, y + 29]], 1), [B.coral, B.foam, B.buoy, B.glass][i % 4],
      `stroke="${INK}" stroke-width="2.4"`,
    );
  });

// ---- the water round the harbour's feet, from the last scene on ----
const surf = () =>
  [83, 168, 258]
    .map(
      x =>
        path(circ(x, 24, 36, 9), '#62B5BB', 'opacity=".94"')
        + line(circ(x, 24, 36, 9), WHITE, 2.4, 'stroke-dasharray="58 5 22 5"')
        + line(`M${x - 44} 27Q${x} 49 ${x + 44} 27`, WHITE, 1.8, 'opacity=".6" stroke-dasharray="22 9 40 7"'),
    )
    .join('');

const STANDING = [-100, -180, 200, 190];
export const HOME = {
  home_doorway: [STANDING, doorway], home_blankline: [[-20, -8, 40, 112], blankLine],
  home_lamppost: [STANDING, lampPost], home_lantern: [[-76, -34, 152, 152], yellowLantern],
  home_pupil: [STANDING, pupil],
  home_neighbours: [STANDING, neighbours], home_bump: [[-48, -42, 96, 96], bump],
  home_deckchair: [STANDING, deckchair], home_parasol: [STANDING, parasol],
  home_basin: [STANDING, () => water() + basin()], home_waterlight: [[-76, -108, 152, 152], paperLantern],
  home_moon: [[-90, -90, 180, 180], moon], home_timecard: [[-24, -4, 48, 86], timeCard],
  home_gauge: [STANDING, gauge], home_boot: [[-20, -66, 64, 72], boot],
  home_pot: [STANDING, soupPot], home_dumplings: [[-60, -66, 120, 84], dumplings], home_potrim: [STANDING, potRim],
  home_steam: [[-50, -80, 100, 88], steam],
  home_surf: [[0, 0, 344, 44], surf],
  home_onemore: [STANDING, oneMoreBowl], home_pennants: [[-92, -6, 184, 56], pennants],
};
