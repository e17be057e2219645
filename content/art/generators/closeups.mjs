// The rooms as they are seen from near by, in the story and when the player goes in: as large as the window, beside people. Lines
// are as thin there as theirs, nothing frames the room, and what a small picture has no space for can be seen.
import { PAL, INK, mix, rp, sp, taper, circ, box, path, line, at, lin, times } from './ink.mjs';
import { ROOM, RW, RH, room, pl } from './room.mjs';
import { QUARTERS, BROKEN, broken } from './quarters.mjs';

const M = PAL.material, B = PAL.base, WOOD = '#A8683F', OUT = 6;
const THIN = 0.4, STOUT = 4.4;

const STROKE = `fill="none" stroke="${INK}" stroke-width="([\\d.]+)"([^>]*)/>`;
/** A line of ink, and perhaps the same line over it in a colour. */
const OVER = '(?:(<path d="\\1" fill="none" stroke="#\\w+" stroke-width=")([\\d.]+))?';
const LINES = new RegExp(`<path d="([^"]*)" ${STROKE}${OVER}`, 'g');
const EDGES = new RegExp(`(fill="#\\w+" stroke="${INK}" stroke-width=")([\\d.]+)`, 'g');

/** Outlines become thin; what is itself drawn as a stout line of ink, such as the leg of a table, stays as stout. */
const thin = drawing =>
  drawing
    .replace(LINES, (_, d, width, rest, over = '', core = '') => {
      const stroke = (colour, w) => `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${+w.toFixed(2)}"${rest}/>`;
      if (over && +core < +width) return stroke(INK, +core + (width - core) * THIN) + over + core;
      if (over || +width <= STOUT) return stroke(INK, width * THIN) + over + core;
      return stroke(INK, +width) + stroke('#4B5577', width - 2.2);
    })
    .replace(EDGES, (_, start, width) => start + +(width * THIN).toFixed(2));

/** The room goes on past the edges of the picture. */
const unframed = drawing =>
  drawing
    .replace(line(box(0, 0, RW, RH, 8), INK, 4), '')
    .replace(`<path d="${box(0, 0, RW, RH, 8)}"/>`, `<path d="${box(-OUT, -OUT, RW + 2 * OUT, RH + 2 * OUT, 0)}"/>`)
    .replace(`<path d="${box(0, 0, RW, RH, 0)}"`, `<path d="${box(-OUT, -OUT, RW + 2 * OUT, RH + 2 * OUT, 0)}"`)
    .replace(`M0 176h${RW}v24H0z`, `M-6 176h372v30H-6z`)
    .replace(`M0 176h${RW}v5H0z`, 'M-6 176h372v5H-6z')
    .replace(`M0 176h${RW}"`, 'M-6 176h372"')
    .replace(`M0 0h${RW}v10H0z`, 'M-6-6h372v16H-6z')
    .replace(`M0 10h${RW}"`, 'M-6 10h372"')
    // An open deck has the sky for a wall.
    .replace(/M0 (10|126)H360V176H0z/g, 'M-6 $1H366V176H-6z')
    .replace('M0 126H360v4H0z', 'M-6 126H366v4H-6z');

// ---- what only shows from near by ----
const FINE = { s: 1.6, h: 0.7, ow: 0.9 };
const fine = (x, y, w, h, c, r = 1, o = {}) => pl(box(x, y, w, h, r), c, { ...FINE, ...o });
const pin = (x, y, c = B.coral) => path(circ(x, y, 1.5), c, `stroke="${INK}" stroke-width=".6"`);
const sheet = (x, y, turn = 0, c = '#FFF4D2', w = 17, h = 21) =>
  at(
    x, y,
    fine(-w / 2, 0, w, h, c, 0.6, { s: 1.4 })
    + line(times(4, i => `M${-w / 2 + 3} ${5 + i * 3.8}h${w - (i === 3 ? 10 : 6)}`), '#8C99AB', 0.8)
    + pin(0, 2),
    1, turn,
  );
const chart = (x, y, turn = 0) =>
  at(
    x, y,
    fine(-15, 0, 30, 22, '#CFE6E2', 0.6)
    + path(sp([[-11, 12], [-4, 5], [4, 8], [10, 5], [11, 14], [2, 18], [-8, 17]]), '#E8CFA0')
    + line('M-9 16L-2 10L5 13L10 7', B.coral, 1, 'stroke-dasharray="2 1.4"')
    + pin(-13, 2)
    + pin(13, 2),
    1, turn,
  );
const photo = (x, y, turn = 0, c = B.glass) =>
  at(
    x, y,
    fine(-8, 0, 16, 18, B.foam, 0.6)
    + path(box(-6, 2, 12, 10, 0), c)
    + path(circ(-1.5, 8, 2.4) + circ(3, 8.6, 2), INK, 'opacity=".7"')
    + pin(0, 1, B.buoy),
    1, turn,
  );
const socket = (x, y) => fine(x, y, 9, 9, B.foam, 1.6) + path(circ(x + 3, y + 4.5, 0.9) + circ(x + 6, y + 4.5, 0.9), INK);
const mug = (x, y, c) =>
  line(`M${x + 7} ${y - 7}q4.4 0 0 4.6`, INK, 1.8)
  + fine(x, y - 9, 7.4, 9, c)
  + line(`M${x + 2}  ${y - 11}q-2-2.4 0-4.6M${x + 5} ${y - 11}q-2-2.4 0-4.6`, '#FFFFFF', 0.9, 'opacity=".6"');
const books = (x, y, colours) =>
  colours.map((c, i) => fine(x + i * 4.2, y - 13 - (i * 5) % 4, 4.2, 13 + (i * 5) % 4, c, 0.4)).join('');
const hook = (x, y, colour) =>
  line(`M${x} ${y}v4`, INK, 1.4)
  + pl(
      sp([[x - 4, y + 3, 1], [x + 4, y + 3, 1], [x + 7, y + 24], [x + 2, y + 34, 1], [x - 5, y + 33, 1], [x - 7, y + 20]]),
      colour, FINE,
    )
  + line(`M${x - 1} ${y + 8}l-1 20`, INK, 0.7, 'opacity=".5"');
const plant = (x, y) =>
  [[-7, -13], [-2, -18], [4, -17], [8, -11]].map(
      ([a, b]) =>
        path(
          taper([[x, y - 6], [x + a * 0.5, y - 6 + b * 0.6], [x + a, y - 6 + b]], 2.6, 4, 0.6), '#5FA36E',
          `stroke="${INK}" stroke-width=".8"`,
        ),
    ).join('')
  + pl(rp([[x - 5.4, y - 8], [x + 5.4, y - 8], [x + 4, y], [x - 4, y]], 1), B.coral, FINE);

/** In every room: seams and rivets of the wall, a skirting board, plates on the floor, the light that falls on it. */
const wallAndFloor = (wall, lamps = true) => {
  const [id, fall] = lin([[0, '#FFF1C8', 0.22], [1, '#FFF1C8', 0]]), [low, dark] = lin([[0, '#141A36', 0], [1, '#141A36', 0.26]]);
  return {
    behind:
      dark
      + path('M-6 120h372v56H-6z', `url(#${low})`)
      + path(times(8, i => times(6, k => circ(i * 48 + 12, 24 + k * 26, 0.9))), INK, 'opacity=".34"')
      + path('M-6 170h372v6H-6z', mix(wall, '#1E2448', 0.5))
      + line('M-6 170h372', mix(wall, '#FFFFFF', 0.35), 0.8, 'opacity=".7"')
      + path('M-6 93h372v1H-6z', '#FFFFFF', 'opacity=".2"'),
    before:
      fall
      + line(times(9, i => `M${i * 44 - 14} 206L${i * 42 + 4} 181`), INK, 0.9, 'opacity=".42"')
      + line('M-6 194h372', INK, 0.7, 'opacity=".3"')
      + (lamps ? path('M-6 176h372v6H-6z', `url(#${id})`) : '')
      + line('M40 187l16 1M120 199l22-1M206 186l12 2M300 198l18-2', '#FFFFFF', 0.8, 'opacity=".3"'),
  };
};

const suitcase = (x, y, c) =>
  line(`M${x + 7} ${y - 11}v-3h8v3`, INK, 1.4)
  + fine(x, y - 11, 22, 11, c, 2)
  + line(`M${x + 5} ${y - 10}v9M${x + 17} ${y - 10}v9`, INK, 0.8, 'opacity=".6"');
const duck = (x, y) =>
  pl(
    sp(
      [
        [x - 9, y - 5, 1], [x - 5, y - 3], [x, y - 5], [x + 1, y - 10], [x + 6, y - 13], [x + 11, y - 9], [x + 9, y - 3],
        [x + 6, y + 1], [x - 5, y + 1],
      ],
    ),
    M.buoy, FINE,
  )
  + path(rp([[x + 10, y - 9], [x + 15, y - 8], [x + 10, y - 6]], 0.6), B.coral, `stroke="${INK}" stroke-width=".7"`)
  + path(circ(x + 7, y - 9.6, 0.9), INK);
const menu = (x, y) =>
  fine(x, y, 36, 40, '#2C4A4C', 1.4, { s: 0 })
  + line(box(x, y, 36, 40, 1.4), WOOD, 2)
  + line(times(5, i => `M${x + 6} ${y + 9 + i * 6}h${[20, 24, 14, 22, 11][i]}`), '#FFFFFF', 1.1, 'opacity=".8"');

const helm = () =>
  chart(32, 56, -3) + sheet(60, 58, 4) + photo(340, 34, 5) + socket(102, 152) + hook(350, 62, B.buoy) + mug(72, 115, B.coral);

const DETAILS = {
  bridge: helm,
  bridge_sea: helm,
  workshop: () =>
    sheet(115, 50, -5) + sheet(114, 76, 4, '#CFE6F6') + socket(338, 150) + photo(342, 56, -4, B.buoy) + mug(88, 135, B.foam),
  bunks: () =>
    photo(150, 90, -6) + photo(171, 94, 4, B.buoy) + photo(192, 89, -2, '#F29DB2') + sheet(216, 90, 5) + socket(134, 150),
  galley: () => menu(136, 50) + sheet(16, 24, -4) + socket(344, 96) + hook(350, 110, B.coral) + mug(78, 117, B.glass),
  garden: () => sheet(174, 36, -4, '#DFF0D2') + socket(170, 140) + plant(350, 176),
  radio: () =>
    sheet(14, 24, -3)
    + photo(344, 24, 5)
    + sheet(340, 46, -4, '#CFE6F6')
    + books(28, 84, [B.coral, B.foam, M.teal, B.buoy])
    + mug(222, 121, B.coral),
  lostfound: () => suitcase(34, 34, B.coral) + suitcase(58, 34, M.teal) + suitcase(302, 34, B.buoy) + sheet(180, 112, -4),
  hall: () => sheet(14, 60, -4) + plant(350, 116),
  baths: () => duck(112, 134),
  drawing: () =>
    sheet(118, 34, -5, '#CFE6F6') + sheet(136, 38, 4) + socket(214, 150) + mug(326, 118, B.coral) + mug(338, 118, B.foam),
  tatami: () =>
    sheet(146, 62, -5) + photo(168, 68, 4, B.buoy) + photo(166, 92, -3, '#F29DB2') + chart(24, 104, -3) + hook(346, 104, B.coral),
  hammock: () => photo(34, 112, -6) + photo(56, 116, 4, B.buoy) + sheet(332, 98, 4) + socket(20, 150) + suitcase(96, 176, B.coral),
  sickbay: () => sheet(22, 30, -4) + photo(22, 92, 5, '#F29DB2') + sheet(196, 34, 4, '#CFE6F6') + mug(100, 118, B.coral),
  dayroom: () =>
    chart(48, 44, -3) + photo(84, 62, 5) + photo(106, 58, -4, B.buoy) + sheet(238, 86, 4) + socket(152, 134) + mug(346, 92, B.coral),
  laundry: () => plant(138, 176) + duck(204, 174) + suitcase(246, 176, M.teal),
  breakers: () =>
    sheet(124, 52, -5) + sheet(124, 80, 4, '#CFE6F6') + photo(334, 62, 5, B.buoy) + socket(122, 150) + hook(284, 64, B.coral),
  kiln: () => sheet(150, 34, -4) + photo(172, 40, 5, B.buoy) + photo(262, 62, -4) + hook(206, 48, B.foam) + sheet(22, 40, 5, '#CFE6F6'),
  water: () => sheet(184, 26, -4, '#CFE6F6') + photo(186, 92, 5, B.buoy) + socket(184, 150) + sheet(282, 92, 4) + duck(250, 174),
  fishtank: () => sheet(296, 88, -4) + photo(338, 58, 5, B.buoy) + photo(340, 84, -4) + mug(318, 115, B.coral) + duck(134, 155),
  engine: () =>
    sheet(16, 52, -4) + photo(17, 84, 5, B.buoy) + sheet(188, 58, 4, '#CFE6F6') + socket(184, 150) + photo(342, 64, -5, '#F29DB2'),
  windmill: () => plant(96, 176) + suitcase(262, 176, B.coral) + mug(330, 175, B.foam),
};

/** Rooms that can be seen from near by: those of the base, and some in which only the story plays. */
export const CLOSE = Object.keys(DETAILS);

export const closeup = kind => {
  const recipe = ROOM[kind] ?? QUARTERS[kind], near = wallAndFloor(recipe.wall);
  const whole = room(kind, { ...recipe, draw: () => near.behind + recipe.draw() });
  return thin(unframed(whole)) + near.before + DETAILS[kind]();
};

/** The same room as it was found. */
export const brokenCloseup = kind => thin(unframed(broken(kind))) + wallAndFloor((ROOM[kind] ?? QUARTERS[kind]).wall, false).before;
export const CLOSE_BROKEN = Object.keys(BROKEN);
