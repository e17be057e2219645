// Drawing helpers shared by every generator of the kit: path builders, colour ramps and the shaded "plate".
import { readFileSync, writeFileSync, mkdirSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const KIT = join(dirname(fileURLToPath(import.meta.url)), '..');
export const PAL = JSON.parse(readFileSync(join(KIT, 'palette.json'), 'utf8'));
export const INK = PAL.base.ink;

export const f = n => String(+(+n).toFixed(1));

// ---- colour -------------------------------------------------------------
const rgb = h => [1, 3, 5].map(i => parseInt(h.slice(i, i + 2), 16));

const hex = c =>
  '#'
  + c
    .map(v =>
      Math.max(0, Math.min(255, Math.round(v)))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('');

export const mix = (a, b, t) => {
  const A = rgb(a), B = rgb(b);
  return hex(A.map((v, i) => v + (B[i] - v) * t));
};

/** Five tones of one material: light, base, shade, deep, line. Shade goes cool, light goes warm. Tones stay as they are. */
export const ramp = c =>
  typeof c === 'string'
    ? {
      light: mix(c, '#fff4dc', 0.5),
      base: c,
      shade: mix(mix(c, '#000000', 0.14), '#3a3f7c', 0.28),
      deep: mix(mix(c, '#000000', 0.34), '#262a5e', 0.42),
      line: mix(mix(c, '#000000', 0.55), INK, 0.55),
    }
    : c;

// ---- paths --------------------------------------------------------------
/** Polygon with rounded corners: points [x, y, radius?]. */
export function rp(pts, r = 3) {
  const n = pts.length;
  let d = '';
  for (let i = 0; i < n; i++) {
    const p = pts[i], a = pts[(i + n - 1) % n], b = pts[(i + 1) % n];
    const la = Math.hypot(a[0] - p[0], a[1] - p[1]) || 1, lb = Math.hypot(b[0] - p[0], b[1] - p[1]) || 1;
    const q = Math.min(p[2] ?? r, la / 2, lb / 2);
    const s = [p[0] + ((a[0] - p[0]) * q) / la, p[1] + ((a[1] - p[1]) * q) / la];
    const e = [p[0] + ((b[0] - p[0]) * q) / lb, p[1] + ((b[1] - p[1]) * q) / lb];
    d += `${i ? 'L' : 'M'}${f(s[0])} ${f(s[1])}` + (q > 0.05 ? `Q${f(p[0])} ${f(p[1])} ${f(e[0])} ${f(e[1])}` : '');
  }
  return d + 'Z';
}

/** Smooth curve through points [x, y, corner?]; a corner keeps its sharp angle. */
export function sp(pts, closed = true, k = 0.36) {
  const n = pts.length, P = i => pts[(i + n) % n];
  const dir = i => {
    const a = !closed && i === 0 ? P(0) : P(i - 1), b = !closed && i === n - 1 ? P(n - 1) : P(i + 1);
    const l = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
    return [(b[0] - a[0]) / l, (b[1] - a[1]) / l];
  };
  let d = `M${f(pts[0][0])} ${f(pts[0][1])}`;
  for (let i = 0; i < (closed ? n : n - 1); i++) {
    const p = P(i), q = P(i + 1), l = Math.hypot(q[0] - p[0], q[1] - p[1]) * k;
    const seg = [(q[0] - p[0]) / (l / k || 1), (q[1] - p[1]) / (l / k || 1)];
    const u = p[2] ? seg : dir(i), v = q[2] ? seg : dir((i + 1) % n);
    d += `C${f(p[0] + u[0] * l)} ${f(p[1] + u[1] * l)} ${f(q[0] - v[0] * l)} ${f(q[1] - v[1] * l)} ${f(q[0])} ${f(q[1])}`;
  }
  return d + (closed ? 'Z' : '');
}

/** Tapered stroke along points: width w0 at the start, wm in the middle, w1 at the end. */
export function taper(pts, w0, wm, w1) {
  const n = pts.length, L = [], R = [];
  pts.forEach((p, i) => {
    const a = pts[Math.max(0, i - 1)], b = pts[Math.min(n - 1, i + 1)], l = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
    const t = i / (n - 1), w = (t < 0.5 ? w0 + (wm - w0) * t * 2 : wm + (w1 - wm) * (t - 0.5) * 2) / 2;
    const nx = (-(b[1] - a[1]) / l) * w, ny = ((b[0] - a[0]) / l) * w;
    L.push([p[0] + nx, p[1] + ny]);
    R.unshift([p[0] - nx, p[1] - ny]);
  });
  L[0][2] = L[n - 1][2] = R[0][2] = R[n - 1][2] = 1;
  return sp([...L, ...R]);
}

export const circ = (x, y, r, ry = r) =>
  `M${f(x - r)} ${f(y)}A${f(r)} ${f(ry)} 0 1 1 ${f(x + r)} ${f(y)}A${f(r)} ${f(ry)} 0 1 1 ${f(x - r)} ${f(y)}Z`;

export const box = (x, y, w, h, r = 3) => rp([[x, y], [x + w, y], [x + w, y + h], [x, y + h]], r);

/** Outline factor: raise k while drawing something that will be shown much smaller. */
export const LW = { k: 1 };

// ---- drawing ------------------------------------------------------------
// What is drawn while the modules load, before any file is begun, carries this mark until it is saved.
const EARLY = 'early_';
let seq = 0, prefix = EARLY;

export const setPrefix = p => {
  prefix = p;
  seq = 0;
};

export const uid = () => `${prefix}${(seq++).toString(36)}`;

/** Further attributes of an element, which may be missing. */
const more = attr => (attr ? ` ${attr}` : '');
export const path = (d, fill = 'none', extra = '') => `<path d="${d}" fill="${fill}"${more(extra)}/>`;

export const line = (d, c = INK, w = 2, extra = '') =>
  path(d, 'none', `stroke="${c}" stroke-width="${w}" stroke-linecap="round" stroke-linejoin="round"${more(extra)}`);

/** A line with an outline of its own. */
export const rod = (d, colour, width) => line(d, INK, width + 5) + line(d, colour, width);
export const times = (n, draw) => Array.from({ length: n }, (_, i) => draw(i)).join('');
export const g = (inner, attr = '') => `<g${more(attr)}>${inner}</g>`;

/** Moves inner to (x, y), larger by s (one factor, or one for each axis) and turned by r degrees. */
export const at = (x, y, inner, s = 1, r = 0) => {
  const turn = r ? ` rotate(${f(r)})` : '', scale = s === 1 ? '' : ` scale(${Array.isArray(s) ? s : +s.toFixed(4)})`;
  return g(inner, `transform="translate(${f(x)} ${f(y)})${turn}${scale}"`);
};

/** Draws inner only inside path d. */
export const clip = (d, inner) => {
  const id = uid();
  return `<clipPath id="${id}"><path d="${d}"/></clipPath>${g(inner, `clip-path="url(#${id})"`)}`;
};

const stopsOf = stops =>
  stops
    .map(
      ([offset, colour, alpha = 1]) =>
        `<stop offset="${offset}" stop-color="${colour}"${alpha < 1 ? ` stop-opacity="${alpha}"` : ''}/>`,
    )
    .join('');

/** A linear gradient: its id, and the element that defines it. A stop is its offset, its colour and perhaps its alpha. */
export const lin = (stops, x1 = 0, y1 = 0, x2 = 0, y2 = 1, units = '') => {
  const id = uid(), attr = `id="${id}" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}"${units && ` gradientUnits="${units}"`}`;
  return [id, `<linearGradient ${attr}>${stopsOf(stops)}</linearGradient>`];
};

export const rad = (stops, cx = 0.5, cy = 0.5, r = 0.5) => {
  const id = uid();
  return [id, `<radialGradient id="${id}" cx="${cx}" cy="${cy}" r="${r}">${stopsOf(stops)}</radialGradient>`];
};

/**
 * A shaded solid: flat base, one cool shade along the lower right, one warm rim along the upper left, one outline.
 * o: s shade width, h rim width, ow outline width, ol outline colour (or else that of the tones), in extra drawing clipped to the
 * shape.
 */
export function plate(d, c, o = {}) {
  const r = ramp(c), s = o.s ?? 6, h = o.h ?? 2, ow = o.ow ?? 3;
  return (
    path(d, r.base)
    + clip(
      d,
      (o.under ?? '')
        + (s ? line(d, r.shade, 2 * s, `transform="translate(${f(-s * 0.55)} ${f(-s * 0.8)})"`) : '')
        + (o.in ?? '')
        + (h
          ? line(d, r.light, h, `transform="translate(${f(h * 0.5 + ow * 0.5)} ${f(h * 0.5 + ow * 0.55)})" opacity=".9"`)
          : ''),
    )
    + (ow ? line(d, o.ol ?? r.ol ?? INK, ow * LW.k) : '')
  );
}

export const svg = (vb, inner, attr = '') => {
  const size = `viewBox="${vb.map(f).join(' ')}" width="${f(vb[2])}" height="${f(vb[3])}"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" ${size}${more(attr)}>${inner}</svg>\n`;
};

/** Ids that depend on the order in which modules load are numbered anew, so that a new drawing changes no other file. */
export function save(rel, text) {
  const names = new Map(), named = id => names.get(id) ?? names.set(id, `${prefix}_${names.size}`).get(id);
  const p = join(KIT, rel);
  mkdirSync(dirname(p), { recursive: true });
  writeFileSync(p, text.replace(new RegExp(`\\b${EARLY}\\w+`, 'g'), named));
}
