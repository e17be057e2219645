// What the meetings, the salt towers and the licence exams are made of.
import { PAL, INK, mix, rp, circ, box, path, line, at, clip, plate, lin, times } from './ink.mjs';
import { cut } from './ui.mjs';

const B = PAL.base, M = PAL.material, W = 1136;

const fall = (stops, d) => {
  const [id, shade] = lin(stops);
  return shade + path(d, `url(#${id})`);
};

// ---- the weekly meeting: everybody sits round one table, bosses included ----
const table = () => {
  const top = circ(0, 0, 548, 116);
  return path(circ(0, 34, 562, 126), '#1A1530', 'opacity=".4"')
    + path(circ(0, 26, 548, 118), '#5C3540')
    + line(circ(0, 26, 548, 118), INK, 4)
    + path(top, '#B9764E')
    + clip(
      top,
      times(15, i => line(`M${(i - 7) * 62}-126L${(i - 7) * 118} 134`, '#8F5640', 3, 'opacity=".6"'))
        + path(circ(0, -24, 520, 86), '#FFFFFF', 'opacity=".09"'),
    )
    + line(top, INK, 4);
};

/** Somebody has spilled a little sea. */
const spill = () =>
  path(circ(0, 0, 120, 22), '#7AC4C0')
  + line(circ(0, 0, 120, 22), INK, 3)
  + line('M-78-2q14-7 28 0t28 0M16 5q14-7 28 0t28 0', '#FFFFFF', 2.6, 'opacity=".7"');

const paper = () =>
  '<g transform="skewX(-18)">'
  + path(box(-34, -12, 68, 30, 1), INK, 'opacity=".4"')
  + path(box(-34, -15, 68, 30, 1), B.foam)
  + line(box(-34, -15, 68, 30, 1), INK, 2)
  + [0, 1, 2].map(i => path(box(-26, -9 + i * 7, 50 - i * 12, 2.4, 1), '#A9B6CC')).join('')
  + '</g>';

const cup = () =>
  path(circ(0, 3, 17, 6), INK, 'opacity=".35"')
  + plate(rp([[-10, -18, 2], [10, -18, 2], [7, 2, 4], [-7, 2, 4]]), B.glass, { s: 4 })
  + path(circ(0, -18, 8.5, 2.8), '#6E4334')
  + line('M-3-27q4-5 0-10M4-27q4-5 0-10', '#FFFFFF', 2, 'opacity=".6"');

/** The tea comes by itself. */
const cart = () =>
  plate(rp([[-40, -92, 6], [40, -92, 6], [40, -28, 4], [-40, -28, 4]]), M.teal, { s: 8 })
  + plate(rp([[-18, -136, 8], [18, -136, 8], [22, -92, 3], [-22, -92, 3]]), M.brass, { s: 6 })
  + path(circ(0, -140, 6), INK)
  + [-26, 26].map(x => path(circ(x, -18, 11), INK) + path(circ(x, -18, 5), M.steel)).join('')
  + path(cut(78, 26, 7), INK, 'transform="translate(-39 -71)"')
  + path(cut(74, 22, 6), B.buoy, 'transform="translate(-37 -69)"');

/** A name plate, as wide as its meeting's name. */
const sign = (paint, edge) =>
  plate(rp([[0, 45, 2], [9, 0, 2], [91, 0, 2], [100, 45, 2]]), paint, { s: 5 }) + path(rp([[9, 0, 2], [91, 0, 2], [93, 8], [7, 8]]), edge);

const pin = colour =>
  path('M-9 26L0 44L9 26z', INK) + path(circ(0, 0, 33), INK) + path(circ(0, 0, 30), colour) + path(circ(0, 0, 26), '#3A2440');

// ---- the salt towers: one shape in five colours, by the row of the tower ----
const SALTS = [
  ['#D9DEE8', '#F6F8FC', '#B2BACB', '#868FA6'], ['#F2E6CF', '#FFF9EC', '#D8C6A6', '#AE9877'],
  ['#F4B3A8', '#FBD5C6', '#DD8C8E', '#B86A7C'], ['#A9D8DC', '#DDF5F3', '#7FB6C2', '#55889C'],
  ['#E5B074', '#F8D7A6', '#C58A54', '#96603C'],
];
/** How wide they are, from the ground, and how high each is. The lowest stands at (568, 602). */
const STOREYS = [312, 278, 246, 214, 182], STOREY = 94;

const storey = ([paint, light, shade, deep], w, n) => {
  const h = STOREY, wall = rp([[-w / 2, h, 2], [-w / 2 + 8, 10, 3], [w / 2 - 8, 10, 3], [w / 2, h, 2]]), edge = w * (0.1 + (n % 2) * 0.08);
  return path(wall, paint)
    + clip(
      wall,
      path(rp([[-w / 2, 10], [-w * 0.3, 10], [-w * 0.42, h * 0.5], [-w / 2, h * 0.8]], 0), light, 'opacity=".8"')
        + path(rp([[-w * 0.3, 10], [w * 0.02, 10], [-edge, h * 0.62], [-w * 0.42, h * 0.5]], 0), light, 'opacity=".38"')
        + path(rp([[-w * 0.42, h * 0.5], [-edge, h * 0.62], [-w * 0.2, h], [-w * 0.5, h]], 0), shade, 'opacity=".28"')
        + path(rp([[w * 0.24, 0], [w, 0], [w, h], [w * 0.34, h]], 0), shade, 'opacity=".6"')
        + path(rp([[w * 0.38, 0], [w, 0], [w, h], [w * 0.44, h]], 0), deep, 'opacity=".45"'),
    )
    + line(wall, INK, 3.4)
    + plate(rp([[-w / 2 - 16, 0, 4], [w / 2 + 16, 0, 4], [w / 2 + 6, 15, 4], [-w / 2 - 6, 15, 4]]), light, { s: 5, ow: 3.2 });
};

const crystal = ([, light, shade]) => {
  const edge = rp([[-14, 0, 1], [-14, -53, 1], [0, -78, 1], [14, -48, 1], [14, 0, 1]]);
  return path(edge, light) + path(rp([[2, 0], [0, -78], [14, -48], [14, 0]], 0), shade) + line(edge, INK, 2.8);
};

const spire = ([, light, shade]) => {
  const edge = rp([[-40, 0], [-26, -44, 3], [0, -70, 3], [28, -40, 3], [42, 0]], 1);
  return path(edge, light) + path(rp([[6, 0], [0, -70], [28, -40], [42, 0]], 1), shade) + line(edge, INK, 3.2);
};

const SKY = '#7C6AA8', DUSK = '#F2A6A0';
const evening = () => fall([[0, SKY], [0.45, DUSK], [0.8, '#FFE0C4'], [1, '#FFE0C4']], 'M0 0h8v640H0z');
const sun = () =>
  path(circ(0, 0, 200), '#FFF0DA', 'opacity=".55"') + times(5, i => path(box(-228, 80 + i * 22, 460, 5 + i * 2, 0), '#FFD3BE'));
const dunes = ([paint, light, shade]) =>
  path('M0 470L120 410 210 452 330 396 470 470 640 430 800 470 940 404 1060 450 1136 420V640H0z', mix(shade, DUSK, 0.3), 'opacity=".65"')
  + path('M0 540Q280 500 568 520T1136 530V640H0z', mix(light, '#F7D5C4', 0.5))
  + path('M0 575Q300 545 600 565T1136 560V640H0z', mix(paint, '#E9B7AC', 0.5))
  + times(20, i => path(rp([[i * 61, 640], [i * 61 + 10, 606 - ((i * 17) % 22)], [i * 61 + 22, 640]], 1), i % 2 ? light : shade));

const flag = () =>
  line('M0 0V-50', INK, 5) + path(rp([[0, -50, 1], [32, -44, 1], [24, -36, 1], [32, -26, 1], [0, -22, 1]]), B.coral, `stroke="${INK}" stroke-width="2.5"`);

// ---- the exams: the boss is the question on the sheet ----
const desk = () => path('M0 0h92v52H0z', '#3E5A50') + path('M0 0h92v2H0zM0 0h2v52H0z', '#2E463F', 'opacity=".7"');

const sheet = () =>
  path(box(5, 8, 610, 556, 3), '#0B1020', 'opacity=".4"')
  + path(box(0, 0, 610, 556, 3), '#FFFDF6')
  + times(23, i => path(`M26 ${136 + i * 16}h558v1H26z`, '#BFDDE2', 'opacity=".75"'))
  + times(26, i => path(`M${26 + i * 22.3} 136v358h1V136z`, '#BFDDE2', 'opacity=".75"'))
  + line(box(0, 0, 610, 556, 3), INK, 3)
  + path('M26 94h558v2.5H26zM26 494h558v2.5H26z', INK);

/** The end of a subject's sheet, which looks out below the one on top. */
const tab = colour => {
  const edge = rp([[0, 0, 8], [220, 0], [220, 94], [0, 94, 8]], 0);
  return path(edge, INK, 'transform="translate(0 4)" opacity=".5"') + path(edge, colour) + line(edge, INK, 2.6);
};
const SUBJECTS = ['#2E7189', '#8A4E86', '#A05A3C'];

const stamp = () => line(cut(120, 46, 8), '#D9402F', 4);
const ring = () => line(circ(0, 0, 54, 44), '#D9402F', 3.4, 'stroke-dasharray="240 14"');
const pointer = () => line('M0 34C5 16 20 1 46 0', '#D9402F', 3);
const ruler = () => line('M0 0V336M-8 0H8M-8 336H8', B.tide, 2);

const podium = (h, colour) =>
  path(box(-92, 5, 184, h + 4, 3), INK, 'opacity=".4"')
  + plate(rp([[-92, 0, 4], [92, 0, 4], [92, h + 4, 2], [-92, h + 4, 2]]), colour, { s: 9, ow: 3.2 })
  + path(box(-92, 0, 184, 9, 2), '#FFFFFF', 'opacity=".5"');

/** Name: view box, drawing, and for what stretches its pad and its edges. */
export const CHALLENGES = {
  meeting_table: [[-566, -120, 1132, 282], table], meeting_spill: [[-124, -26, 248, 52], spill], meeting_paper: [[-42, -20, 84, 42], paper],
  meeting_cup: [[-18, -40, 36, 50], cup], meeting_cart: [[-46, -150, 92, 146], cart],
  meeting_sign: [[-2, -2, 104, 49], () => sign(B.foam, B.tide), 0, '18,12,18,8'],
  meeting_sign_now: [[-2, -2, 104, 49], () => sign(B.foam, B.coral), 0, '18,12,18,8'],
  meeting_sign_locked: [[-2, -2, 104, 49], () => sign('#8E93A6', '#6B7086'), 0, '18,12,18,8'],
  meeting_pin: [[-34, -34, 68, 80], () => pin('#5E7FA8')], meeting_pin_now: [[-34, -34, 68, 80], () => pin(PAL.side.foe)],
  meeting_pin_locked: [[-34, -34, 68, 80], () => pin('#6B7086')],
  salt_sky: [[0, 0, 8, 640], evening], salt_sun: [[-230, -202, 464, 404], sun], salt_flag: [[-3, -54, 39, 56], flag],
  ...Object.fromEntries(
    SALTS.flatMap((salt, i) => [
      ...STOREYS.map((w, n) => [`salt_${i + 1}_storey_${n + 1}`, [[-w / 2 - 18, -3, w + 36, STOREY + 5], () => storey(salt, w, n + 1)]]),
      [`salt_${i + 1}_spire`, [[-44, -74, 90, 76], () => spire(salt)]], [`salt_${i + 1}_crystal`, [[-16, -80, 32, 82], () => crystal(salt)]],
      [`salt_${i + 1}_dunes`, [[0, 394, W, 246], () => dunes(salt)]],
    ]),
  ),
  exam_desk: [[0, 0, 92, 52], desk], exam_sheet: [[-2, -2, 620, 568], sheet], exam_stamp: [[-3, -3, 126, 52], stamp],
  exam_mark: [[0, 0, 12, 16], () => path('M3 0L12 0L9 16L0 16Z', '#FFFFFF')],
  exam_ring: [[-57, -47, 114, 94], ring], exam_pointer: [[-2, -2, 50, 38], pointer],
  exam_ruler: [[-10, -2, 20, 340], ruler],
  ...Object.fromEntries(
    SUBJECTS.flatMap((colour, i) => [
      [`exam_tab_${i + 1}`, [[-2, -2, 224, 102], () => tab(mix(colour, '#2E463F', 0.5))]],
      [`exam_tab_${i + 1}_on`, [[-2, -2, 224, 102], () => tab(colour)]],
    ]),
  ),
  exam_podium_1: [[-95, -3, 190, 172], () => podium(160, '#FFD98A')], exam_podium_2: [[-95, -3, 190, 130], () => podium(118, '#DCE6F0')],
  exam_podium_3: [[-95, -3, 190, 100], () => podium(88, '#EDC29B')],
};
