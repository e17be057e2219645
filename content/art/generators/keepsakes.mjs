// Things of the crew's pages: what a pilot eats, how she travels, the house that a piece grows into, and the album's stamps.
// White ones are coloured by the page.
import { PAL, INK, rp, sp, circ, box, path, line, at, clip, lin, rad, plate, times, f } from './ink.mjs';
import { rays, icon, pennant } from './ui.mjs';

const B = PAL.base, M = PAL.material, Q = PAL.quality;
const pl = (d, c, o = {}) => plate(d, c, { s: 6, h: 2, ow: 3.4, ...o });

const fall = (stops, d) => {
  const [id, ramp] = lin(stops);
  return ramp + path(d, `url(#${id})`);
};

const rect = (x, y, w, h, c, extra = '') => path(`M${f(x)} ${f(y)}h${f(w)}v${f(h)}h${f(-w)}z`, c, extra);

// ---- lunches, about 100 wide round (0, 0) ----
const rice = (x, y, w, h) =>
  pl(
    sp([[x, y + h, 1], [x + w * 0.08, y + h * 0.3], [x + w * 0.5, y], [x + w * 0.92, y + h * 0.3], [x + w, y + h, 1]]),
    '#FFFDF4',
    { s: 5 },
  );

const egg = (x, y, r) =>
  pl(circ(x, y, r), '#F4E2BC', { s: 3, ow: 2.4 })
  + path(circ(x, y, r * 0.55), B.buoy)
  + path(circ(x - r * 0.2, y - r * 0.2, r * 0.18), '#FFFFFF');

const shade = (y, w) => path(circ(0, y, w, 8), INK, 'opacity=".2"');

const lunch = {
  rice_ball: () =>
    shade(40, 44)
    + pl(rp([[0, -44, 22], [46, 38, 20], [-46, 38, 20]]), '#FFFDF4', { s: 10 })
    + pl(rp([[-20, 4, 3], [20, 4, 3], [22, 38, 3], [-22, 38, 3]]), '#2F4A48', { s: 4 })
    + [[-8, -18], [6, -8], [-16, -4], [12, -22]].map(([x, y]) => path(box(x, y, 3, 6, 1.5), '#D9CDB0')).join(''),
  braised_rice: () =>
    shade(42, 44)
    + rice(-40, -26, 80, 34)
    + pl(rp([[-30, -20, 8], [6, -28, 8], [12, -8, 8], [-26, -2, 8]]), '#A8562F', { s: 5 })
    + line('M-22-12l28-6', '#E5A268', 4)
    + egg(22, -14, 13)
    + path('M-34-2q10-8 18 0', M.moss, `stroke="${INK}" stroke-width="2"`)
    + pl(rp([[-50, 0, 4], [50, 0, 4], [34, 40, 14], [-34, 40, 14]]), B.coral, { s: 8 })
    + line('M-40 12H40', B.foam, 4),
  pork_chop_box: () =>
    shade(42, 52)
    + pl(box(-52, -34, 104, 74, 10), '#D9894A', { s: 7 })
    + path(box(-44, -26, 88, 58, 6), '#FFF4DC')
    + line('M6-26V32M6 4H44', INK, 3)
    + rice(-40, -20, 42, 46)
    + pl(rp([[-38, -14, 10], [0, -20, 10], [2, 14, 10], [-30, 20, 10]]), '#B5622F', { s: 6 })
    + line('M-28 2l22-8M-24 12l20-8', '#E9A86C', 3)
    + egg(25, -11, 11)
    + [[16, 14, M.moss], [27, 20, B.coral], [37, 13, '#86B76A']]
      .map(([x, y, c]) => pl(circ(x, y, 7), c, { s: 2, ow: 2 }))
      .join(''),
  high_tide_box: () =>
    shade(46, 54)
    + pl(box(-54, -6, 108, 48, 8), B.deep, { s: 8 })
    + line('M-54 16H54', B.buoy, 5)
    + [[-34, '#B5622F'], [-10, '#FFFDF4'], [16, '#E8735C'], [38, '#86B76A']]
      .map(([x, c], i) => pl(circ(x, -16 - (i % 2) * 6, 17), c, { s: 4 }))
      .join('')
    + egg(4, -30, 12)
    + pl(rp([[-58, -10, 3], [58, -10, 3], [54, 2, 3], [-54, 2, 3]]), B.buoy, { s: 3 })
    + at(
      30, -44,
      line('M0 22V-14', INK, 6)
        + line('M0 22V-14', M.brass, 2.4)
        + pl(rp([[0, -16], [24, -8], [0, 2]], 1), B.coral, { s: 2, ow: 2.4 }),
    ),
};

// ---- travelling ----
/** A ticket's stub, torn at its right side; white. */
const stub = (w, h) => {
  const d =
    `M6 0H${w}${times(Math.round(h / 8), i => `l${i % 2 ? 4 : -4} 8`)}H6Q0 ${h} 0 ${h - 6}V${h * 0.62}`
    + `a${h * 0.12} ${h * 0.12} 0 0 0 0-${h * 0.24}V6Q0 0 6 0z`;
  return path(d, INK, 'transform="translate(0 4)" opacity=".3"') + path(d, '#FFFFFF') + line(d, INK, 3);
};

const ferry = () =>
  line('M-12-13V-30M8-13V-30', INK, 3)
  + path(circ(-12, -32, 4.4) + circ(8, -32, 4.4), INK)
  + plate(rp([[-26, 0, 3], [28, 0, 2], [18, 15, 4], [-20, 15, 4]]), B.coral, { s: 4, h: 1.4, ow: 2.6 })
  + plate(box(-16, -13, 26, 13, 3), B.foam, { s: 3, h: 1, ow: 2.6 })
  + line('M2-13v-9', INK, 6)
  + line('M2-13v-9', B.buoy, 2.6);

const pylon = () => line('M0 74V0M-9 2H9', INK, 6) + line('M0 74V0M-9 2H9', '#9AA8C8', 2.6);

/** The letter that calls a pilot aboard, in the colour of her quality. Nothing tells who she is. */
const call = q => {
  const w = 262,
    h = 392,
    c = Q[q],
    d = rp([[0, 0, 10], [w - 34, 0, 2], [w, 34, 2], [w, h, 10], [0, h, 10]]),
    sun = circ(w / 2, 164, 88);
  return (
    path(d, INK, 'transform="translate(6 9)" opacity=".4"')
    + fall([[0, c.light], [0.5, c.main], [1, c.deep]], d)
    + clip(
      d,
      (q === 'N' ? '' : at(-70, -10, rays()))
        + path(circ(w / 2, 164, 92), B.foam, `stroke="${INK}" stroke-width="5"`)
        + clip(
          sun,
          path(circ(w / 2 + 14, 176, 54), B.coral)
            + [168, 182, 198, 216].map((y, i) => rect(0, y, w, 5 + i * 2.4, B.foam)).join(''),
        )
        + icon('anchor', w / 2, 158, 92, INK)
        + rect(0, 290, w, 102, INK, 'opacity=".9"')
        + rect(0, 286, w, 5, B.foam),
    )
    + line(d, INK, 6)
    + line(rp([[9, 9, 6], [w - 38, 9, 2], [w - 9, 38, 2], [w - 9, h - 9, 6], [9, h - 9, 6]]), c.light, 3)
  );
};

// ---- the house of a piece: five storeys of five windows ----
const storey = () =>
  path(box(0, 0, 344, 68, 3), '#FFFFFF')
  + times(28, i => rect(5 + i * 12, 3, 3, 62, INK, 'opacity=".12"'))
  + rect(0, 60, 344, 8, INK, 'opacity=".2"')
  + line(box(0, 0, 344, 68, 3), INK, 3);

const scaffold = () =>
  ['M10 0V68M326 0V68M10 2H326M10 2L168 68L326 2'].map(d => line(d, INK, 7) + line(d, '#9AA8C8', 3)).join('');

const pane = (c, shine, next) =>
  path(box(0, 0, 48, 36, 5), INK)
  + path(box(3, 3, 42, 30, 3), c)
  + (shine ? path('M3 33L25 3h12L15 33z', '#FFFFFF', 'opacity=".5"') : '')
  + (next ? line(box(3, 3, 42, 30, 3), B.buoy, 3.4, 'stroke-dasharray="6 4"') : '');

const roof = () => path(rp([[0, 20], [18, 0], [330, 0], [352, 20]], 3), B.coral, `stroke="${INK}" stroke-width="3"`);
const flag = () => path(pennant(76, 36, 11), '#FFFFFF') + line(pennant(76, 36, 11), INK, 2.5);

const shirt = [[-14, 2, 2], [-7, 0], [7, 0], [14, 2, 2], [12, 9, 1], [8, 8], [8, 20, 1], [-8, 20, 1], [-8, 8], [-12, 9, 1]],
  trousers = [[-9, 0, 2], [9, 0, 2], [9, 22, 2], [1, 22], [0, 10], [-1, 22], [-9, 22, 2]];

const laundry = () =>
  line('M0 0q60 16 130 0t150 4', INK, 2.4)
  + [[18, B.coral, 4], [56, B.foam, 7], [94, B.glass, 5], [162, B.buoy, -1], [202, B.foam, -1], [238, B.coral, 2]]
    .map(([x, c, y], i) => at(x, y, path(rp(i % 2 ? trousers : shirt), c, `stroke="${INK}" stroke-width="2.2"`)))
    .join('');

// ---- the album ----
const stamp = (w, h) => {
  const n = Math.round(w / 12), m = Math.round(h / 12), a = w / n, b = h / m;
  const d =
    `M0 0${`a${f(a / 2)} ${f(a / 3.2)} 0 0 0 ${f(a)} 0`.repeat(n)}`
    + `${`a${f(b / 3.2)} ${f(b / 2)} 0 0 0 0 ${f(b)}`.repeat(m)}${`a${f(a / 2)} ${f(a / 3.2)} 0 0 0 ${f(-a)} 0`.repeat(n)}`
    + `${`a${f(b / 3.2)} ${f(b / 2)} 0 0 0 0 ${f(-b)}`.repeat(m)}z`;
  return (
    path(d, INK, 'transform="translate(3 5)" opacity=".3"')
    + path(d, '#FFFDF4')
    + path(box(9, 9, w - 18, h - 18, 2), '#E7DDC8', `stroke="${INK}" stroke-width="2.4"`)
  );
};

const postmark = () =>
  line(circ(0, 0, 34), B.coral, 3)
  + line(circ(0, 0, 26), B.coral, 1.6)
  + icon('anchor', 0, 0, 30, B.coral)
  + line('M38-12q10-6 20 0t20 0M38 0q10-6 20 0t20 0M38 12q10-6 20 0t20 0', B.coral, 2.6);

// ---- tea that is never quite full, and the lamps of the talents ----
const GLASS = rp([[0, 0, 3], [104, 0, 3], [94, 112, 12], [10, 112, 12]]);

const glass = () =>
  path(GLASS, '#FFFFFF', 'opacity=".25"')
  + path('M12 6l8 96', 'none', 'stroke="#FFFFFF" stroke-width="7" stroke-linecap="round" opacity=".6"')
  + line(GLASS, INK, 4)
  + line('M100 24q34-2 30 30t-38 28', INK, 12)
  + line('M100 24q34-2 30 30t-38 28', '#DCE6E6', 5);

const tea = () =>
  clip(
    GLASS,
    path('M-4 8q14-9 28 0t28 0 28 0 28 0v110H-4z', '#E9A45A')
      + path('M-4 17q14-9 28 0t28 0 28 0 28 0v101H-4z', '#C9783A', 'opacity=".75"'),
  );

const lamp = (c, rim, on) => {
  const [id, glow] = rad([[0.3, '#FFD35A', 0.8], [1, '#FFD35A', 0]]);
  return (
    (on ? glow + path(circ(0, 0, 72), `url(#${id})`) : '')
    + path(circ(0, 0, 36), INK)
    + (on ? fall([[0, '#FFF3B8'], [1, c]], circ(0, 0, 32)) : path(circ(0, 0, 32), c))
    + line(circ(0, 0, 28), rim, 2, 'opacity=".8"')
  );
};

// ---- the page of one pilot ----
const star = state => {
  const d = rp(
    Array.from({ length: 10 }, (_, k) => {
      const r = k % 2 ? 20 : 44, a = (k * Math.PI) / 5 - Math.PI / 2;
      return [r * Math.cos(a), r * Math.sin(a)];
    }),
    4,
  );
  if (state === 'earned') return pl(d, B.buoy, { s: 9, h: 2.4, ow: 5 });
  const next = state === 'next', [id, glow] = rad([[0.2, '#FFD35A', 0.75], [1, '#FFD35A', 0]]);
  return (
    (next ? glow + path(circ(0, 0, 88), `url(#${id})`) : '')
    + path(d, next ? '#FFF3D2' : '#3A4A7C')
    + line(d, next ? B.coral : '#8FA0CC', 4, next ? 'stroke-dasharray="7 6"' : '')
  );
};

const chevron = () => line('M26 0L4 24l22 24', INK, 13) + line('M26 0L4 24l22 24', B.foam, 6);
const arrow = () => path('M0 14h34V0l26 24-26 24V34H0z', B.buoy, `stroke="${INK}" stroke-width="3" stroke-linejoin="round"`);

/** Name: view box and drawing. */
export const KEEPSAKES = {
  ...Object.fromEntries(Object.entries(lunch).map(([n, d]) => [`lunch_${n}`, [[-60, -64, 120, 120], d]])),
  ...Object.fromEntries(Object.keys(Q).map(q => [`call_${q}`, [[-6, -6, 280, 412], () => call(q)]])),
  ticket_stub: [[-8, -4, 256, 134], () => stub(236, 122)],
  boarding_pass: [[-8, -4, 520, 164], () => stub(502, 150)],
  ferry_small: [[-34, -42, 70, 62], ferry], cable_pylon: [[-14, -4, 28, 82], pylon], house_storey: [[-3, -3, 350, 74], storey],
  house_scaffold: [[0, -4, 336, 76], scaffold], house_roof: [[-4, -4, 360, 28], roof], house_flag: [[-3, -3, 82, 42], flag],
  house_laundry: [[-4, -6, 290, 40], laundry],
  house_window_off: [[-2, -2, 52, 40], () => pane('#27345A')],
  house_window_next: [[-2, -2, 52, 40], () => pane('#7A6A55', 0, 1)],
  house_window_on: [[-2, -2, 52, 40], () => pane('#FFE08A', 1)],
  stamp_pilot: [[-8, -8, 256, 356], () => stamp(240, 336)],
  stamp_piece: [[-8, -8, 122, 132], () => stamp(106, 112)],
  postmark: [[-38, -38, 120, 76], postmark], tea_glass: [[-4, -4, 142, 122], glass], tea: [[-4, -4, 112, 122], tea],
  star_earned: [[-48, -48, 96, 96], () => star('earned')],
  star_open: [[-48, -48, 96, 96], () => star('open')],
  star_next: [[-88, -88, 176, 176], () => star('next')],
  disc_large: [[-256, -256, 512, 512], () => path(circ(0, 0, 255), '#FFFFFF')],
  chevron: [[-6, -8, 42, 64], chevron], growth_arrow: [[-4, -4, 68, 56], arrow],
  lamp_off: [[-74, -74, 148, 148], () => lamp('#51638F', '#7F93BC')],
  lamp_ready: [[-74, -74, 148, 148], () => lamp(B.coral, '#FFD0C4')],
  lamp_on: [[-74, -74, 148, 148], () => lamp(B.buoy, '#FFFFFF', 1)],
};
