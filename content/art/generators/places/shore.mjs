// The morning after: the sea lies down where it stood, and everybody has been given back what they waited for.
import { PAL, mix, rp, sp, circ, box, path, line, at, lin, times } from '../ink.mjs';
import { tonesOf } from '../scene.mjs';
import { LIT, WIDTH, rect, faint, skyOf, stars } from './land.mjs';

const B = PAL.base, M = PAL.material, WHITE = '#FFFDF4', RED = PAL.side.foe, GREEN = PAL.side.friend;
export const SEA = 362;
const SUN = [604, 262, 92];

/** A page shows the middle of a layer. All below is drawn in its pixels, from one end of the layer to the other. */
const START = (1136 - WIDTH) / 2, END = START + WIDTH, onPage = drawing => at(-START, 0, drawing);
const span = i => START + (i % WIDTH);
const [FAR, DEEP, SHALLOW] = ['#D9EBDD', '#4FA6B2', '#9FDCCB'];

/** How far down the water reaches at x: it comes up to the harbour's feet, and leaves the beach to the right. */
const shoreAt = x => 526 - 58 * (0.5 - 0.5 * Math.cos(Math.max(0, Math.min(1, x / 1136)) * Math.PI)) + 5 * Math.sin(x / 87);
const along = (n, y) =>
  Array.from({ length: n + 1 }, (_, i) => START + (i * WIDTH) / n).map(x => [x, shoreAt(x) + y]);
const beachFrom = y => sp([...along(26, y), [END, 642, 1], [START, 642, 1]].map((p, i) => (i === 0 || i === 26 ? [...p, 1] : p)));

/** A crest seen from the side: flat below, and higher towards one end. */
const crest = (x, y, w) =>
  `M${Math.round(x - w)} ${y}q${w * 0.9}-${w * 0.1} ${w * 1.2}-${w * 0.075}t${w * 0.8} ${w * 0.075}`
  + `q-${w} ${w * 0.05}-${w * 2} 0z`;

const GULLS = [[150, 250, 13], [186, 232, 10], [216, 256, 8], [520, 148, 12], [690, 120, 9]]
  .map(([x, y, w]) => `M${x - w} ${y}q${w * 0.5}-${w * 0.45} ${w} 0q${w * 0.5}-${w * 0.5} ${w} -2`)
  .join('');

/** What the sun lays on the water: its own slices, which go on. */
const glitter = times(12, i => {
  const y = SEA + 6 + i * i * 1.1, w = 88 + i * 7 - (i % 3) * 30, x = SUN[0] + ((i * 37) % 30) - 15;
  return sp([[x - w, y, 1], [x - w * 0.3, y - 1.2 - i * 0.22], [x + w, y, 1], [x + w * 0.2, y + 1.2 + i * 0.26]]);
});

const footprints = times(9, i => {
  const x = 452 + i * 21, y = 612 - i * 11.5;
  return circ(x, y, 6 - i * 0.35, 2.7 - i * 0.16) + circ(x + 15, y - 1.5, 6 - i * 0.35, 2.7 - i * 0.16);
});

/** A ball, an empty tin and half a bowl of porridge: they were brought for it, and it has put them back in a row. */
const presents =
  faint(circ(118, 572, 17, 4) + circ(160, 573, 13, 3.4) + circ(201, 573, 17, 4), '#9C7F74', 0.45)
  + path(circ(116, 559, 14), M.buoy)
  + path(sp([[103, 556], [116, 550], [129, 557], [129, 561], [116, 555], [103, 561]]), WHITE)
  + path(circ(111, 552, 4), mix(M.buoy, '#FFFFFF', 0.6))
  + path(box(149, 549, 22, 24, 3), '#C3CEDA')
  + path(box(149, 549, 7, 24, 3), '#E9EFF4')
  + path(circ(160, 549, 11, 3.4), '#7F8DA3')
  + path(sp([[183, 556, 1], [219, 556, 1], [212, 571], [206, 574, 1], [196, 574, 1], [190, 571]]), WHITE)
  + path(circ(201, 556, 18, 4.2), mix(B.tide, WHITE, 0.35))
  + path(circ(201, 557, 14, 2.6), '#F3E3C2');

/** A gradient between two heights of the page, for shapes of any size. */
const fall = (top, bottom, stops) => lin(stops, 0, top, 0, bottom, 'userSpaceOnUse');

const ground = b => {
  const [water, deep] = fall(
      SEA, 560, [[0, FAR], [0.16, mix(FAR, DEEP, 0.45)], [0.42, DEEP], [0.62, mix(DEEP, SHALLOW, 0.55)], [1, SHALLOW]],
    ),
    [sand, dry] = fall(470, 640, [[0, b.groundShade], [0.22, b.ground], [1, mix(b.ground, b.groundShade, 0.45)]]);
  return onPage(
    deep
    + dry
    + path(rect(START, SEA, WIDTH, 640 - SEA), `url(#${water})`)
    + faint(rect(START, SEA, WIDTH, 2), WHITE, 0.7)
    + faint(
      times(30, i => crest(span(i * 397), SEA + 10 + Math.round(i * i * 0.12), 26 + i * 2.4)),
      mix(DEEP, '#22375A', 0.25), 0.22,
    )
    + path(glitter, '#FFF3CC', 'opacity=".85"')
    + path(beachFrom(-9), mix(SHALLOW, WHITE, 0.35))
    + path(beachFrom(0), mix(b.groundShade, '#9C93AA', 0.22))
    + path(beachFrom(13), `url(#${sand})`)
    + faint(footprints, b.groundShade, 0.75)
    + times(15, i => {
        const x = span(i * 283 + 90), y = shoreAt(x) + 34 + ((i * 41) % 70);
        return i % 3
          ? path(circ(x, y, 3.6, 1.7), b.groundShade)
          : path(sp([[x - 9, y, 1], [x - 7, y - 7], [x, y - 10], [x + 7, y - 7], [x + 9, y, 1]]), WHITE)
            + line(`M${x} ${y}v-8M${x - 4} ${y}l-2-6M${x + 4} ${y}l2-6`, b.groundShade, 1.4);
      })
  );
};

// ---- afloat, far out; each floats on y = 0 ----
const reflected = (draw, colour) => draw + faint(times(4, i => rect(-50 + i * 7, 4 + i * 5, 100 - i * 17, 2.4)), colour, 0.5);

/** One of the forty that sat on the ground at the pier. She is upright, and her lamps are on out of habit. */
const steamer = (t, _, accent) =>
  reflected(
    path(rp([[-92, -26, 3], [70, -26, 3], [98, -40, 4], [82, 2, 10], [-78, 2, 8]]), t.b)
      + path(rect(-86, -10, 170, 5), mix(t.l, WHITE, 0.5))
      + path(rp([[-62, -26], [-62, -50, 3], [22, -50, 3], [26, -26]]), mix(t.l, WHITE, 0.5))
      + path(times(5, i => box(-54 + i * 15, -43, 8, 8, 1)), LIT)
      + path(rp([[-34, -50], [-31, -76, 2], [-13, -76, 2], [-10, -50]]), accent)
      + path(rect(-32, -70, 20, 6), WHITE)
      + line('M46-28V-82M46-78L78-36M46-78L4-50', t.s, 2.6)
      + path(rp([[46, -84], [68, -79], [58, -74], [68, -68], [46, -66]], 1), B.coral),
    t.s,
  );

const sail = c => t =>
  reflected(
    path(rp([[-30, -9, 3], [34, -11, 3], [24, 3, 6], [-20, 3, 6]]), t.s)
      + path('M2-12V-74L36-14z', c)
      + path('M-2-14V-60L-26-15z', WHITE),
    t.s,
  );

/** The first pier sits where a red light was missing. It is asleep, and it was asked. */
const pierAsleep = (t, _, accent) =>
  reflected(
    path(rp([[-74, -50, 3], [72, -50, 3], [62, 3, 6], [-64, 3, 6]]), accent)
      + path(rect(-68, -10, 134, 4), mix(t.l, WHITE, 0.4))
      + path(times(8, i => rect(-58 + i * 15, -40, 8, 10) + rect(-56 + i * 14.6, -25, 8, 8)), mix(accent, t.d, 0.6))
      + path(rect(-30, -66, 46, 16), t.l)
      + line('M44-50V-96M30-86h28M-50-50L-76-92V-74', t.d, 3)
      + path(circ(44, -100, 24), RED, 'opacity=".2"')
      + path(circ(44, -100, 7), mix(RED, WHITE, 0.2)),
    t.s,
  );

const greenHead = t =>
  reflected(
    path(rp([[-220, 3], [-220, -14], [-26, -18, 4], [-20, -30, 2], [20, -30, 2], [28, 3]]), t.b)
      + path(rect(-220, -16, 196, 4), mix(t.l, WHITE, 0.4))
      + path(rp([[-10, -30], [-7, -92], [7, -92], [10, -30]], 0), WHITE)
      + path(rect(-9, -78, 18, 12) + rect(-10, -52, 20, 12), M.moss)
      + path(circ(0, -102, 26), GREEN, 'opacity=".24"')
      + path(circ(0, -102, 7), mix(GREEN, WHITE, 0.25)),
    t.s,
  );

const moored = c =>
  [300, 1390].map(x => path(`M${x - 14} 652V594h28v58z` + circ(x, 592, 20, 12), c)).join('')
  + line('M300 612q180 52 330 34M1390 612q-160 50-300 36', c, 9);

// ---- what lies over the ground, and moves: the template "ShoreWater" ----
const swell = (n, top, step, size, colour, opacity) =>
  onPage(faint(times(n, i => crest(span(i * WIDTH * 0.381), top + ((i * 29) % step), size + ((i * 13) % 30))), colour, opacity));

/** The last reach of a wave: water as thin as paper, with its seam of foam. */
const wash = () => {
  const rim = along(40, 0).map(([x, y], i) => [x, y + 5 + 6 * Math.sin(i * 1.9)]);
  const [id, thin] = fall(452, 545, [[0, SHALLOW, 0], [1, SHALLOW, 0.85]]);
  return onPage(
    thin
    + path(sp([...rim.map((p, i) => (i === 0 || i === 40 ? [...p, 1] : p)), [END, 446, 1], [START, 446, 1]]), `url(#${id})`)
    + line(sp(rim, false), WHITE, 5)
    + line(sp(rim.map(([x, y]) => [x, y - 9]), false), WHITE, 2, 'opacity=".6" stroke-dasharray="60 26 18 34"'),
  );
};

const FLEET = [
  [steamer, -210, 0.6], [greenHead, 36, 0.62], [steamer, 268, 0.7], [pierAsleep, 470, 0.62], [steamer, 884, 0.7],
  [greenHead, 1290, 0.62],
];
const BOATS = [[sail(B.glass), -60, 0.6], [sail(B.coral), 168, 0.5], [sail(B.buoy), 742, 0.6], [sail(B.coral), 1060, 0.6]];

const afloat = (things, y) => {
  const b = PAL.biome.shore, [tones, accent] = tonesOf(b, 'mid');
  return onPage(things.map(([draw, x, size]) => at(x, y, draw(tones, 0, accent), size)).join(''));
};

export const TIDE = {
  fleet: () => afloat(FLEET, SEA + 6),
  boats: () => afloat(BOATS, SEA + 14),
  swell1: () => swell(26, SEA + 9, 30, 26, WHITE, 0.6),
  swell2: () => swell(20, SEA + 42, 44, 44, WHITE, 0.5),
  swell3: () => swell(12, SEA + 88, 44, 66, WHITE, 0.5),
  wash,
  presents: () => onPage(presents),
};

export const SHORE = {
  shore: {
    sky: skyOf({
      sun: SUN, shine: 0.95,
      clouds: [
        [210, 176, 250, 0.75], [880, 130, 220, 0.6], [470, 92, 190, 0.5], [1010, 262, 240, 0.75], [90, 300, 220, 0.7],
        [420, 318, 260, 0.6],
      ],
      more: (b, random) => stars(7, random, 70) + line(GULLS, mix(b.sky[0], '#2A2F63', 0.5), 2.6),
    }),
    far: () => '', mid: () => '', near: [], ground, front: moored,
  },
};
