// The posters of the year's events: whoever keeps its shop, and the thing that nobody forgets.
import { PAL, INK, rp, sp, circ, box, path, line, at, clip, lin, rad, times } from './ink.mjs';
import { ROSTER, VISITORS } from '../pilots/roster.mjs';
import { pilot } from './pilot.mjs';
import { ITEMS } from './items/all.mjs';
import { WATERLINE } from './waterline.mjs';

const B = PAL.base, W = 526, H = 266;
const CREW = Object.fromEntries([...ROSTER, ...VISITORS].map(one => [one.id, one]));

const fall = stops => {
  const [id, shade] = lin(stops);
  return shade + path(box(0, 0, W, H, 0), `url(#${id})`);
};
const glow = (x, y, r, colour, strength = 0.8) => {
  const [id, light] = rad([[0, colour, strength], [1, colour, 0]]);
  return light + path(circ(x, y, r), `url(#${id})`);
};
const stars = () => times(22, i => path(circ((i * 97) % W, ((i * 53) % 150) + 8, 1 + (i % 3) * 0.5), '#FFF3D6', 'opacity=".7"'));
const ground = (colour, y = 206) => path(`M0 ${y}Q${W / 2} ${y - 16} ${W} ${y}V${H}H0z`, colour);
const waves = (y, colour) => times(3, i => line(`M${-20 + i * 14} ${y + i * 15}${times(16, () => 'q9-6 18 0t18 0')}`, colour, 3, 'opacity=".6"'));
const thing = (name, x, y, scale, turn = 0) => at(x, y, ITEMS[name](), scale, turn);

/** She stands at the right, from the belt upwards. */
const keeper = (id, look = {}) => at(410, 118, pilot({ ...CREW[id], tilt: -3 }, { brow: 'happy', face: 1, level: 1, ...look }), 0.52);

const string = (name, turn = 0) =>
  line('M-10 30Q170 92 350 24', INK, 4) + [[34, 70], [106, 92], [180, 98], [254, 86], [322, 62]]
    .map(([x, y], i) => thing(name, x, y, 0.62, turn + (i % 2 ? 4 : -4))).join('');

const POSTERS = {
  lights: () =>
    fall([[0, '#1F2560'], [0.6, '#5C5499'], [1, '#FFAE92']]) + stars()
    + times(7, i => path(box(i * 54 - 12, 150 - ((i * 37) % 46), 46, 130, 2), '#2B2F66')
      + times(4, k => path(box(i * 54 - 4 + (k % 2) * 18, 166 - ((i * 37) % 46) + Math.floor(k / 2) * 22, 10, 12, 1), '#FFC77A')))
    + glow(180, 96, 190, '#FFD98A', 0.6) + string('lamp_gold') + keeper('penny'),
  training: () =>
    fall([[0, '#8FD3EE'], [1, '#FFF4D6']]) + ground('#9CCB86') + ground('#E9D9A8', 230)
    + [[50, 176], [122, 184], [194, 178], [266, 186]].map(([x, y], i) => path(sp([[x - 26, y + 34, 1], [x - 20, y - 2], [x, y - 12],
      [x + 20, y - 2], [x + 26, y + 34, 1]]), [B.coral, B.glass, '#8FB4E8', '#EF86A6'][i]) + path(circ(x, y - 16, 17), '#FBD8BF')
      + path(`M${x - 20} ${y - 20}q0-22 20-22t20 22z`, '#FFD84A', `stroke="${INK}" stroke-width="3"`)
      + path(box(x - 26, y - 23, 52, 6, 3), '#FFD84A', `stroke="${INK}" stroke-width="3"`)).join('')
    + thing('school_stamp', 150, 72, 0.9, -10) + keeper('netta'),
  harbour: () =>
    fall([[0, '#5FA7B4'], [0.6, '#F3C59A'], [1, '#FFF0CB']]) + glow(150, 150, 150, '#FFF6D8') + ground('#DDB98F')
    + thing('guest_water_3', 150, 130, 1.75) + keeper('yoka'),
  summer: () =>
    fall([[0, '#2C9CC6'], [0.55, '#86D6E0'], [1, '#FFF1CC']]) + path(circ(90, 62, 34), '#FFF6C8') + ground('#F3DCA6', 190) + waves(214, '#D3A66C')
    + thing('summer_ice', 96, 168, 1.1) + thing('summer_volley', 226, 132, 0.95, 12) + keeper('halle'),
  lanterns: () =>
    fall([[0, '#161238'], [0.6, '#43306B'], [1, '#A85A72']]) + stars() + path(box(0, 150, W, 120, 0), '#2B4F8E') + waves(166, '#BFD6F6')
    + [[70, 150, 0.5], [200, 142, 0.36], [290, 158, 0.54], [140, 206, 1.05]].map(([x, y, s]) => glow(x, y, 90 * s, '#FFB45E', 0.9)
      + thing('lantern_paper', x, y, s)).join('') + keeper('ember'),
  moon: () =>
    fall([[0, '#0E1638'], [0.6, '#223468'], [1, '#8EA3C4']]) + stars() + ground('#7888B4', 216) + glow(150, 124, 210, '#FFF2C0', 0.5)
    + at(150, 124, WATERLINE.moon_tired[1](), 0.72) + thing('moon_slip', 268, 196, 0.7, 8) + keeper('vivi', { brow: 'stern', face: 2 }),
  mark: () =>
    fall([[0, '#6E86C6'], [0.42, '#D7B4CF'], [0.7, '#FFD9BE'], [1, '#FFF4D6']]) + ground('#CDB9C6', 150)
    + at(168, 196, WATERLINE.mark_puddle[1](), 0.72) + at(60, 190, WATERLINE.mark_gauge[1](), 0.5)
    + [[100, 176], [132, 166], [168, 162], [204, 166], [238, 176]].map(([x, y], i) => at(x, y, WATERLINE[`villager_front_${i}`][1]())).join('')
    + [[84, 236], [118, 250], [156, 256], [196, 256], [232, 248], [262, 234]].map(([x, y], i) => at(x, y, WATERLINE[`villager_back_${i % 5}`][1](), 1.2)).join('')
    + keeper('angie'),
  solstice: () =>
    fall([[0, '#2B2036'], [0.6, '#7A3F52'], [1, '#FF9D6E']]) + ground('#5C3540', 200) + glow(140, 150, 190, '#FFD98A', 0.7)
    + thing('tangyuan', 138, 142, 1.85) + thing('solstice_die', 278, 196, 0.75, 12) + keeper('oda'),
  tower: () =>
    fall([[0, '#0D1230'], [0.55, '#27204E'], [1, '#5A2440']]) + stars() + glow(160, 140, 200, '#FF9A4E', 0.6)
    + [[70, -4], [250, 4]].map(([x, r]) => at(x, 126, path(rp([[-34, -96, 3], [34, -96, 3], [34, 96, 3], [-34, 96, 3]]), '#C7323A',
      `stroke="${INK}" stroke-width="4"`) + line(box(-26, -88, 52, 176, 2), B.buoy, 2.4), 1, r)).join('')
    + thing('tower_envelope', 160, 130, 1.2, -6) + [-62, 0, 62].map(y => path(circ(70, 126 + y, 9), B.buoy)).join('') + keeper('ruby'),
};

/** Name: view box and drawing. */
export const POSTERS_OF_THE_YEAR = Object.fromEntries(
  Object.entries(POSTERS).map(([name, draw]) => [`event_${name}`, [[0, 0, W, H], () => clip(box(0, 0, W, H, 7), draw())]]),
);
