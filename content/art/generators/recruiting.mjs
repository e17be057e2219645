// The recruiting pages: the sonar over the night chart, the ferry on its cable, and the sun before which a pilot comes aboard.
import { PAL, INK, rp, circ, box, path, line, at, clip, lin, rad, plate, times, f } from './ink.mjs';
import { rays } from './ui.mjs';
import { island } from './map.mjs';

/**
 * The keys of Q become the `port_flag_` names in RECRUITING, so each quality in the palette brings
 * its own flag drawing.
 */
const B = PAL.base, M = PAL.material, Q = PAL.quality;

/**
 * The gradient markup has to travel with the path, because the fill finds it only through the id
 * returned by `lin`.
 */
const fall = (stops, d) => {
  const [id, ramp] = lin(stops);
  return ramp + path(d, `url(#${id})`);
};

const rect = (x, y, w, h, c, extra = '') => path(`M${f(x)} ${f(y)}h${f(w)}v${f(h)}h${f(-w)}z`, c, extra);

// ---- the chart ----
const R = 204;

/**
 * Only the top and left edges carry a light line, so tiles laid side by side share one grid line
 * instead of doubling it. Each wave is 22 wide and the rightmost starts at 214, so none is cut at
 * 260.
 */
const sea = () =>
  rect(0, 0, 260, 260, '#3F8FA0')
  + rect(0, 0, 260, 1, '#FFFFFF', 'opacity=".22"')
  + rect(0, 0, 1, 260, '#FFFFFF', 'opacity=".22"')
  + [[30, 44], [150, 92], [66, 156], [204, 190], [118, 232], [214, 36]]
    .map(([x, y]) => line(`M${x} ${y}q6-5 11 0t11 0`, '#7CBDC0', 2.4, 'opacity=".7"'))
    .join('');

/**
 * Polar to screen coordinates, with `a` in radians; y grows downwards, so larger angles turn
 * clockwise.
 */
const ray = (a, r0, r1) => `M${f(r0 * Math.cos(a))} ${f(r0 * Math.sin(a))}L${f(r1 * Math.cos(a))} ${f(r1 * Math.sin(a))}`;

/**
 * Ticks stand 10 degrees apart. Every third runs from 189 to 201, the others from 196 to 201, all
 * just inside the rim.
 */
const scope = () =>
  line(circ(0, 0, R), INK, 12)
  + line(circ(0, 0, R), B.glass, 5)
  + path(
    times(36, i => ray((i * Math.PI) / 18, R - (i % 3 ? 8 : 15), R - 3)),
    'none',
    `stroke="${B.foam}" stroke-width="2"`,
  );

const beam = () => {
  // One radian, about 57 degrees, above the horizontal edge: the arc ends near (110, -172). The
  // arc flags are both 0, which suits a negative angle smaller than half a turn; a positive one
  // would need the sweep flag changed.
  const a = -1;
  return (
    path(`M0 0L${R} 0A${R} ${R} 0 0 0 ${f(R * Math.cos(a))} ${f(R * Math.sin(a))}z`, '#C9FFF2', 'opacity=".32"')
    + line(`M0 0L${R} 0`, '#E9FFFA', 3)
  );
};

/**
 * `dash` is a switch, not a pattern: any truthy value gives the same dots.
 */
const ring = (r, dash) => line(circ(0, 0, r), '#FFFFFF', 2, dash ? 'stroke-dasharray="2 8"' : '');

/**
 * Each value is spread into `island` after 40 plus the entry's position, so near gets 40, relay 41
 * and far 42. Reordering the keys changes those numbers.
 */
const PORTS = {
  near: ['desert', [['port', -8, 4, 0.86], ['buoy', 50, 20, 0.7]]],
  relay: ['highland', [['houses', -16, -6, 0.72], ['cablecar', 30, 18, 0.6]]],
  far: ['salt', [['lighthouse', 30, 2, 0.8], ['freighter', -18, 10, 0.62]]],
};

/** The flag that shows who may wait in a port, and what lies over her picture. */
const FW = 398, FH = 458, FLAG = rp([[0, 0, 3], [FW - 18, 0, 1], [FW, 18, 1], [FW, FH, 3], [FW / 2, FH - 26, 3], [0, FH, 3]]);

/**
 * The outline comes last to cover the cut edge of the rays. The shadow drops 6 below the flag,
 * which the margin of 8 has to hold.
 */
const portFlag = c =>
  path(FLAG, INK, 'transform="translate(0 6)" opacity=".45"')
  + fall([[0, c.light], [0.5, c.main], [1, c.deep]], FLAG)
  + clip(FLAG, at(-20, -36, rays(), 1.15))
  + line(FLAG, INK, 3.4);

/**
 * Shares FLAG and the view box with `portFlag`, so both line up when stacked. The outline is drawn
 * again because a picture laid between them would hide the first one.
 */
const portShade = () =>
  clip(FLAG, fall([[0, '#1A2138', 0], [0.5, '#1A2138', 0.92]], `M0 314h${FW}v150H0z`)) + line(FLAG, INK, 3.4);

// ---- the ferry: since the sea left, it hangs from a cable ----
const hanger = x =>
  line(`M${x} 226V110`, INK, 16)
  + line(`M${x} 226V110`, M.gun, 9)
  + plate(circ(x - 20, 87, 13), M.steel, { s: 4, ow: 4 })
  + plate(circ(x + 20, 87, 13), M.steel, { s: 4, ow: 4 })
  + line(`M${x - 20} 87L${x} 116L${x + 20} 87`, INK, 11)
  + line(`M${x - 20} 87L${x} 116L${x + 20} 87`, B.buoy, 5)
  + plate(box(x - 20, 108, 40, 18, 5), B.buoy, { s: 4, ow: 4 });

/**
 * Order is depth: hangers, funnel and mast come first so the cabin hides their feet, then the hull
 * covers the cabin's lower edge.
 */
const ferry = () => {
  // `hanger` has fixed heights and ends at 226, just under the cabin roof at y - 112 = 222.
  // Changing `y` alone would part the cabin from its cable.
  const x = 206, y = 334, w = 672;
  const hull = rp([[x - 70, y + 62, 6], [x + w + 100, y + 44, 6], [x + w + 10, y + 140, 30], [x - 14, y + 140, 26]]);
  return (
    hanger(x + 210)
    + hanger(x + 500)
    + plate(rp([[x + 40, y - 106], [x + 46, y - 176, 5], [x + 122, y - 176, 5], [x + 128, y - 106]]), B.coral, { s: 12, ow: 5 })
    + rect(x + 46, y - 158, 77, 20, INK)
    + line(`M${x + w - 20} ${y - 106}V${y - 184}`, INK, 9)
    + line(`M${x + w - 20} ${y - 106}V${y - 184}`, B.foam, 4)
    + path(
      rp([[x + w - 18, y - 186], [x + w + 62, y - 180], [x + w + 44, y - 162], [x + w + 62, y - 142], [x + w - 18, y - 140]], 2),
      B.coral,
      `stroke="${INK}" stroke-width="4"`,
    )
    + plate(rp([[x - 16, y - 112, 10], [x + w - 6, y - 112, 10], [x + w + 22, y + 58, 4], [x - 30, y + 62, 4]]), B.foam, {
      s: 12, ow: 5,
    })
    + plate(hull, M.navy, {
      s: 18, ow: 6,
      in: path(`M0 ${y + 104}H1136V640H0z`, B.coral) + path(`M0 ${y + 94}H1136v11H0z`, B.foam),
    })
    + at(x + 40, y + 78, path(circ(0, 0, 11), 'none', `stroke="${B.foam}" stroke-width="4"`) + line('M-20 0h40', B.foam, 4))
  );
};

/**
 * Both states share one shape and differ only in colour, so swapping them moves nothing.
 */
const seat = on =>
  path(box(0, 0, 134, 122, 12), INK)
  + fall(on ? [[0, '#FFE3B0'], [1, '#FFC477']] : [[0, '#2B3A63'], [1, '#3B4D7E']], box(5, 5, 124, 112, 9));

const glare = () => path('M20 116L64 6h18L38 116z', '#FFFFFF');

// ---- boarding passes ----
const coupon = () => path('M6 0H118V150H6Q0 150 0 144V93a18 18 0 0 0 0-36V6Q0 0 6 0z', '#FFFFFF');

/**
 * The stroke is inset by 2 because this view box has no margin; on the edge itself, half of it
 * would be cut off.
 */
const free = () =>
  path(box(0, 0, 502, 150, 8), '#16203A', 'opacity=".55"')
  + line(box(2, 2, 498, 146, 8), '#B9C6E2', 2.6, 'stroke-dasharray="10 8"');

/**
 * Here the stroke straddles the edge and reaches 1.7 outside, hence the margin of 4 in the table.
 */
const wreath = () => line(box(0, 0, 68, 34, 5), '#FFFFFF', 3.4);

/**
 * The posts go first so the box covers their lower ends.
 */
const crate = () =>
  line('M-12-13V-30M8-13V-30', INK, 3)
  + path(circ(-12, -32, 4.4) + circ(8, -32, 4.4), INK)
  + plate(box(-24, -13, 44, 28, 3), '#C98A4A', { s: 5, h: 1.4, ow: 2.6 })
  + line('M-24 1H20M-10-13V15M6-13V15', INK, 2.2);

const locked = () => path(box(0, 0, 502, 150, 8), '#111829', 'opacity=".72"') + line(box(2, 2, 498, 146, 8), '#55618A', 2.6);
const goal = () => path(rp([[0, -8], [24, 0], [0, 9]], 1), B.coral, `stroke="${INK}" stroke-width="2.4"`);

const platform = () =>
  line('M0 4V-26', INK, 5)
  + line('M0 4V-26', B.foam, 2)
  + path(rp([[1, -27], [22, -20], [1, -12]], 1), B.coral, `stroke="${INK}" stroke-width="2.4"`);

// ---- the moment of coming aboard ----
const sun = () => {
  const r = 268, id = 'sunlight', slits = [[-30, 8], [4, 12], [42, 15], [84, 19], [130, 22], [180, 26], [236, 30]];
  // Turns the slits, given as top and height from top to bottom, into the strips between them:
  // -268 to -30, then -22 to 4, and finally 266 to 268. The first -30 repeats the first slit's
  // top, so change both together. Clipping leaves real gaps, through which the sky shows.
  const bands = [[-r, -30], ...slits.map(([y, h], i) => [y + h, slits[i + 1]?.[0] ?? r])];
  return (
    `<clipPath id="${id}"><path d="${bands.map(([a, b]) => `M${-r} ${a}H${r}V${b}H${-r}z`).join('')}"/></clipPath>`
    + `<g clip-path="url(#${id})">${path(circ(0, 0, r), '#FFFFFF')}</g>`
  );
};

const glint = () => path('M0-12L3-3 12 0 3 3 0 12-3 3-12 0-3-3z', '#FFFFFF');

const glow = () => {
  const [id, ramp] = rad([[0, '#FFFFFF', 1], [1, '#FFFFFF', 0]]);
  return ramp + path(circ(0, 0, 100), `url(#${id})`);
};

/**
 * Multiplying and wrapping scatters the stars without chance, so every run gives the same sky;
 * star 6 lands at (130, 66).
 */
const stars = () =>
  times(50, i => path(circ((i * 211) % 1136, (i * 71) % 360, 1 + (i % 3) * 0.6), '#FFFFFF', `opacity="${0.3 + (i % 4) * 0.16}"`));

/**
 * `ends` closes the outline after the lower right corner. By default that is one corner, a
 * straight left edge; the long ribbon passes a second point for a notch there, 25 deep to match
 * the right one (68 * 0.37).
 */
const ribbon = (w = 196, h = 54, ends = [[0, h, 3]]) =>
  path(
    rp([[0, 0, 3], [w, 0, 2], [w - h * 0.37, h / 2, 2], [w, h, 2], ...ends]), '#FFFFFF', `stroke="${INK}" stroke-width="4"`,
  );

/** Name: view box, drawing, and how far it reaches beyond the thing itself. */
export const RECRUITING = {
  chart_sea: [[0, 0, 260, 260], sea], sonar_scope: [[-214, -214, 428, 428], scope], sonar_beam: [[-R, -R, 2 * R, 2 * R], beam],
  sonar_ring: [[-128, -128, 256, 256], () => ring(126)],
  sonar_ring_far: [[-222, -222, 444, 444], () => ring(219, 1)],
  ...Object.fromEntries(
    Object.entries(Q).map(([q, c]) => [`port_flag_${q}`, [[-8, -8, FW + 16, FH + 16], () => portFlag(c), 8]]),
  ),
  port_flag_shade: [[-8, -8, FW + 16, FH + 16], portShade, 8], ferry_cabin: [[128, 66, 860, 418], ferry],
  // Clear margins: the ferry swings, and bare edges would show steps.
  ferry_seat_on: [[-2, -2, 138, 126], () => seat(1), 2],
  ferry_seat_off: [[-2, -2, 138, 126], () => seat(0), 2],
  ferry_glare: [[0, 0, 134, 122], glare],
  ...Object.fromEntries(
    Object.entries(PORTS).map(([n, land], i) => [`port_${n}`, [[-130, -100, 260, 200], () => island(40 + i, ...land)]]),
  ),
  pass_lock: [[0, 0, 502, 150], locked], pass_platform: [[-4, -30, 30, 38], platform], pass_free: [[0, 0, 502, 150], free],
  pass_coupon: [[0, 0, 118, 150], coupon], pass_stamp: [[-4, -4, 76, 42], wreath, 4], pass_goal: [[-3, -11, 30, 23], goal],
  crate_small: [[-34, -42, 70, 62], crate], dawn_sun: [[-268, -268, 536, 536], sun], dawn_glint: [[-13, -13, 26, 26], glint],
  dawn_glow: [[-100, -100, 200, 200], glow], dawn_stars: [[0, 0, 1136, 362], stars],
  dawn_night: [[0, 0, 8, 640], () => fall([[0, '#0D1430'], [0.55, '#2A2F66'], [1, '#A65E7E']], 'M0 0h8v640H0z')],
  dawn_day: [[0, 0, 8, 640], () => fall([[0, '#5A3AA8'], [0.5, '#C86AA0'], [1, '#FFC58A']], 'M0 0h8v640H0z')],
  dawn_ribbon: [[-4, -4, 204, 62], () => ribbon(), 4], dawn_ribbon_long: [[-4, -4, 540, 76], () => ribbon(532, 68, [[0, 68, 2], [25, 34, 2]]), 4],
};
