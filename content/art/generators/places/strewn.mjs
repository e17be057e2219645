// What lies about on the ground of a battle: small, pale, and never where a warning must be read.
import { PAL, mix, rp, sp, circ, box, path, line, at } from '../ink.mjs';
import { faint, rect } from './land.mjs';

const B = PAL.base;

// ---- things: they stand on y = 0, and take tones and an accent ----
const bollard = t =>
  path('M-15 0L-10-34H10L15 0z', t.b)
  + path('M-15 0L-10-34H-3L-5 0z', t.l)
  + path(box(-17, -45, 34, 13, 6), t.s)
  + line('M-14-8q14 9 28 0M-13-15q13 8 26 0', t.l, 4)
  + line('M14-10q30 14 58 2', t.l, 4);

const tyre = t =>
  path(circ(0, -9, 36, 13), t.d)
  + path(circ(0, -15, 36, 13), t.s)
  + path(circ(0, -16, 17, 6), t.d)
  + line('M-31-15q8-9 20-11', t.l, 3);

const anchor = t =>
  at(
    0, 0,
    line('M0 4V-58', t.s, 9) + line('M-17-46H17', t.s, 7) + line(circ(0, -66, 8), t.s, 6) + line('M-3 2V-58', t.l, 3),
    1, 24,
  ) + path(sp([[-34, 4, 1], [-14, -9], [12, -7], [34, 4, 1]]), t.g);

const planks = t =>
  path('M-52-2L34-14 38-7-50 6z', t.s) + path('M-40-12L50-8V0L-40-4z', t.b) + path('M-40-12L50-8V-6L-40-10z', t.l);

const bucket = (t, accent) =>
  path('M-17-32H17L13 0H-13z', t.b)
  + path('M-16-22H16L15-12H-15z', accent)
  + path(circ(0, -32, 17, 5), t.d)
  + line('M-17-32q17-26 34 0', t.s, 3);

const fishbone = t =>
  line('M-36-6L26-12', t.l, 5)
  + line('M-22-18l6 20M-8-20l6 20M6-22l6 20', t.l, 4)
  + path(rp([[22, -21], [46, -13], [24, -3]], 4), t.l)
  + path(circ(32, -13, 2.6), t.d)
  + path(rp([[-36, -6], [-50, -17], [-48, 3]], 2), t.l);

const cone = (t, accent) =>
  path(box(-20, -5, 40, 6, 2), t.s)
  + path('M-14-5L-4-44H4L14-5z', accent)
  + path('M-11-17l3-11H8l3 11z', mix(t.l, B.foam, 0.6));

const suitcase = (t, accent) =>
  line('M-9-35v-8H9v8', t.d, 4)
  + path(box(-30, -35, 60, 35, 4), t.b)
  + path(rect(-30, -35, 60, 9), t.l)
  + path(rect(-18, -35, 7, 35) + rect(11, -35, 7, 35), accent);

const manhole = t =>
  path(circ(0, 0, 42, 12), t.s)
  + path(circ(0, -2, 36, 9.5), t.b)
  + line('M-24-4H24M-28 0H28M-20 4H20', t.s, 2.4);

const floats = (t, accent) =>
  line('M-46-2q24 8 46 0t46 0', t.s, 3) + [-40, -8, 26].map((x, i) => path(circ(x, -9, 10), i % 2 ? t.l : accent)).join('');

const shell = t =>
  path(sp([[-20, 0, 1], [-22, -16], [0, -28], [22, -16], [20, 0, 1]]), t.l)
  + line('M0 0V-25M-8 0L-14-20M8 0L14-20', t.s, 2.6);

const tuft = (t, accent) =>
  line('M-14 0q-2-14-12-22M-6 0q0-20-6-32M2 0q2-20 8-30M10 0q4-12 14-18', t.s, 4.4)
  + path(circ(-13, -34, 5) + circ(12, -31, 5), accent);

const valve = (t, accent) =>
  path(rect(-6, -34, 12, 34) + rect(-34, -12, 68, 12), t.s)
  + path(rect(-34, -12, 68, 4), t.l)
  + line(circ(0, -40, 15, 6), accent, 5)
  + path(rect(-40, -15, 9, 18) + rect(31, -15, 9, 18), t.b);

const papers = (t, accent) =>
  path('M-34-3L14-9 34-1-14 6z', t.s)
  + path('M-32-9L16-15 36-7-12 0z', t.l)
  + path('M-24-10L12-14 26-8-10-3z', mix(t.l, B.foam, 0.7))
  + path(circ(2, -15, 8, 6), accent);

const chair = t =>
  line('M-22 0L-10-24M22 0L12-24M-10-24V-58M-16-2L-4-22', t.s, 5) + path(rect(-15, -28, 32, 7), t.l) + path(rect(-14, -60, 9, 22), t.b);

const stones = t =>
  path(box(-30, -15, 34, 16, 7), t.s) + path(box(0, -11, 28, 12, 6), t.b) + path(box(-20, -26, 26, 13, 6), t.l);

const oar = (t, accent) => at(0, 0, path(rect(-3, -62, 6, 64), t.s) + path(box(-9, -92, 18, 34, 7), accent), 1, 16)
  + path(sp([[-22, 4, 1], [-6, -6], [12, -5], [24, 4, 1]]), t.g);

const rib = t =>
  path(sp([[-40, 3, 1], [-30, -36], [6, -56, 1], [-12, -32], [-18, 3, 1]]), t.l) + path(sp([[-18, 3, 1], [-12, -32], [6, -56, 1], [-4, -28], [-8, 3, 1]]), t.s);

/** Where along the ground, how much nearer than the others, and how large. */
const SPOTS = [[90, 0, 1], [430, 6, 1.1], [770, -3, 0.95], [1090, 8, 1.15], [1500, 2, 1]];

export const STREWN = {
  wasteland: [bollard, tyre, anchor, planks, fishbone], swamp: [tuft, bucket, floats, planks],
  highland: [stones, tuft, bucket, oar], desert: [rib, suitcase, stones, bucket], city: [cone, tyre, manhole, suitcase],
  pier: [bollard, planks, bucket, floats, cone], street: [cone, manhole, tyre, suitcase, bollard],
  nightmarket: [bucket, floats, planks, chair], coldstore: [bucket, bollard, cone, planks],
  pressbeach: [shell, bucket, floats, papers], nightyard: [cone, tyre, bollard, chair],
  cablecars: [tuft, stones, suitcase, bucket, tuft], twinhearts: [stones, tuft, oar, shell], summit: [stones, tuft, stones, anchor],
  mudflats: [oar, shell, bucket, tyre, floats], lampslope: [bucket, oar, shell, chair], lampsea: [floats, oar, bollard],
  neonstreet: [manhole, cone, suitcase, tyre], breastbone: [rib, fishbone, stones, shell],
  ribroad: [rib, fishbone, suitcase, stones], whalehead: [rib, shell, fishbone, bucket],
  steamerlane: [valve, stones, bucket, valve], hotsprings: [bucket, stones, valve, chair], engines: [valve, tyre, bucket, cone],
  mirrorflats: [papers, chair, papers], mirrorpost: [papers, suitcase, chair], mirrordawn: [chair, papers, oar],
  fairway: [floats, anchor, shell, oar], tidegate: [anchor, floats, shell, bollard], standingsea: [shell, anchor, floats],
  lastplatform: [suitcase, papers, cone, chair], harbourlights: [bollard, floats, anchor, bucket],
  daybreak: [shell, oar, floats], banquet: [chair, bucket, valve],
};

/** The things of a biome, in the tones of its ground. */
export function strewn(biome) {
  const { ground, groundShade } = PAL.biome[biome], things = STREWN[biome];
  const t = {
    g: mix(ground, groundShade, 0.5), l: mix(ground, '#FFFFFF', 0.5), b: mix(groundShade, B.foam, 0.25),
    s: mix(groundShade, '#2A2F63', 0.22), d: mix(groundShade, '#2A2F63', 0.42),
  };
  return SPOTS.map(([x, y, size], i) => {
    const accent = mix(groundShade, [B.coral, B.glass, B.buoy][i % 3], 0.45);
    return at(x, y, faint(circ(8, 1, 44, 7), t.d, 0.25) + things[i % things.length](t, accent), size);
  }).join('');
}
