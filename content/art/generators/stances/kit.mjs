// What the stances share: how a body leans, a head turns and cloth flies. Faces are in face.mjs, arms and hands in arms.mjs.
import { sp, rp, taper, path, g, at, clip, plate, box, f } from '../ink.mjs';
import { BODY_Y, collar as sailor, legsLayer, torsoLayer, mass, hairRamp, skinRamp, W } from '../pilot.mjs';
import { monster } from '../monster.mjs';
import { CREATURES } from '../monsters/all.mjs';
import { warp } from './warp.mjs';

const deg = Math.PI / 180;

/** The layers of a stance, back to front: [name, drawing]. What an outfit lacks is empty. */
export const layers = all => all.filter(([, drawing]) => drawing);

/** What shines, or only blurs, has no rim. */
export const shines = drawing => g(drawing, 'data-light="1"');

// ---- the body -------------------------------------------------------------
/** A lean from the neck down: a degrees there, grow more with every unit below; slim makes the hips narrower. */
export const lean =
  (a, grow, slim = 0) =>
  (x, y) => {
    const t = Math.max(0, y - 130), b = (a + t * grow) * deg, k = 1.03 - t * slim;
    return [-Math.sin(b) * t + x * k * Math.cos(b * 1.15) + 2, Math.min(y, 130) + Math.cos(b) * t + x * k * Math.sin(b * 1.15)];
  };

/** Draws what is worn on the body as fn bends it. */
export const bend = fn => d => warp(at(0, BODY_Y, d), fn);

/** The face turns on the ball of the head: what is in the middle moves most. */
export const turn = a => (x, y) => {
  const r = 78, u = Math.max(-1, Math.min(1, x / r));
  return [r * Math.sin(Math.asin(u) + a * deg) + (x - u * r), y];
};

/** A monster, or some of its bones turned, as her enemy: it looks to the left. */
export const foe = (id, x, y, size, turn = 0, pose = {}) =>
  at(x, y, monster( CREATURES.find(m => m.id === `monster_${id}`), pose), [-size, size], turn);

// ---- what she wears ---------------------------------------------------------
/** Legs and garment of any outfit; collar and scarf come later, over the arms. */
export const clothes = s => legsLayer(s) + (s.outfit.dress ?? torsoLayer)({ ...s, stance: true });

/** The sailor's collar, if this outfit has one. lift: how far the wind raises its near corner. */
export const collar = (s, lift = 0) => {
  const e = x => (Math.max(0, -x - 30) / 76) ** 2;
  return s.outfit.dress ? '' : warp(sailor(s.outfit.trim), (x, y) => [x - lift * 0.7 * e(x), y - lift * e(x)]);
};

/** The scarf's knot, and its ends as they fly. */
export const scarf = (s, ...ends) =>
  s.outfit.dress
    ? ''
    : [
        ...ends.map(e => sp(e)), rp([[-14, 230], [24, 230], [18, 266], [-8, 266]], 8),
      ]
        .map(d => plate(d, s.outfit.accent, { s: 6, h: 2 }))
        .join('');

/** The shade of the chin on a bare neck. */
export const chin = s => path(sp([[-22, 80, 1], [-24, 98], [0, 122], [20, 116], [23, 80, 1]]), skinRamp(s.skin).shade);

// ---- hair in the wind ---------------------------------------------------------
/** One lock along pts, w wide; root and tip are parts of w. */
export function lock(c, pts, w, shine = [], root = 0.9, tip = 0) {
  const run = (v, a, b) => pts.slice(a, b).map(([x, y], i) => [x - (i ? 0 : 14), y + v * w * (1 - (i + a) / pts.length)]);
  const d = taper(pts, w * root, w, Math.max(1, w * tip)), strands = [[0.3, 0, 5], [-0.12, 1, 5], [0.12, 1, 4]];
  return (
    mass(d, c, { s: 7, shine })
    + clip(d, strands.map(([v, a, b]) => path(taper(run(v, a, b), 1, 5, 0.5), hairRamp(c).deep, 'opacity=".65"')).join(''))
  );
}

/** A smooth curve through pts, at t from 0 to 1. */
export const along = (pts, t) => {
  const i = Math.min(pts.length - 2, Math.floor(t * (pts.length - 1))), u = t * (pts.length - 1) - i;
  const [a, b, c, e] = [i - 1, i, i + 1, i + 2].map(k => pts[Math.max(0, Math.min(pts.length - 1, k))]);
  const on = d =>
    2 * b[d] + (c[d] - a[d]) * u + (2 * a[d] - 5 * b[d] + 4 * c[d] - e[d]) * u * u + (3 * b[d] - a[d] - 3 * c[d] + e[d]) * u ** 3;
  return [on(0) / 2, on(1) / 2];
};

/** A braid along pts: n links, the first k large, and the band at its end. */
export function braid(c, pts, band, n = 8, k = 1.2) {
  const link = m =>
    mass(
      sp([[-17 * m, -20, 1], [8 * m, -22], [21 * m, -4], [4 * m, 22, 1], [-19 * m, 6]]), c,
      { s: 5, shine: [ W([[-6 * m, -13], [6 * m, -6]], 6)] },
    );
  const way = t => {
    const a = along(pts, Math.max(0, t - 0.03)), b = along(pts, Math.min(1, t + 0.03));
    return Math.atan2(a[0] - b[0], b[1] - a[1]) / deg;
  };
  const end = mass(sp([[-13, 0, 1], [13, 0, 1], [20, 26], [8, 56, 1], [2, 42], [-12, 52, 1], [-18, 24]]), c, { s: 5 });
  return (
    at(...along(pts, 1), at(0, 8, end) + plate(box(-15, -6, 30, 16, 4), band, { s: 4 }), 1, way(1))
    + Array.from({ length: n }, (_, i) => (i + 0.2) / (n + 0.1))
      .map((t, i) => at(...along(pts, t), link(i % 2 ? 1 : -1), k - i * 0.03, way(t)))
      .reverse()
      .join('')
  );
}

// ---- towards us -----------------------------------------------------------------
/** A tool drawn from the side, its grip at o: what is further along u comes nearer to us. */
export const toward =
  (o, angle, squeeze, far, size = 1) =>
  (u, v) => {
    const k = size / (1 - u / far), a = angle * deg, x = u * squeeze * k, y = v * k;
    return [o[0] + x * Math.cos(a) - y * Math.sin(a), o[1] + x * Math.sin(a) + y * Math.cos(a)];
  };

/** The same drawing as one pale shape w larger, to stand behind it. What is marked data-light has no rim. */
export function halo(svg, c = '#FFF6E0', w = 3) {
  let depth = 0, cut = 0, out = '';
  for (const [, end, tag, attr] of svg.replace(/<clipPath.*?<\/clipPath>/g, '').matchAll(/<(\/?)(g|path)\b([^>]*)>/g)) {
    const move = (attr.match(/ transform="[^"]*"/) ?? [''])[0];
    if (tag === 'g') {
      if (end) {
        if (cut === depth) cut = 0;
        depth--;
      } else if (++depth && !cut && attr.includes('clip-path')) cut = depth;
      out += end ? '</g>' : `<g${move}>`;
    } else if (!cut && !attr.includes('data-light')) {
      const width = +(attr.match(/stroke-width="([^"]*)"/)?.[1] ?? 0) + w * 2;
      const d = attr.match(/\bd="[^"]*"/)[0], round = 'stroke-linejoin="round" stroke-linecap="round"';
      out += `<path ${d} fill="none" stroke="${c}" stroke-width="${f(width)}" ${round}${move}/>`;
    }
  }
  return out;
}
