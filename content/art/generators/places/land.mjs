// What the places of all areas share: skies, floors, lights and weather.
import { PAL, mix, sp, circ, path, line, at, lin, rad, clip, times } from '../ink.mjs';
import { HORIZON } from '../scene.mjs';

const B = PAL.base;
export const LIT = '#FFE3A0', WIDTH = 1700, TOP = HORIZON - 6;

export const rect = (x, y, w, h) => `M${Math.round(x)} ${Math.round(y)}h${Math.round(w)}v${Math.round(h)}h${-Math.round(w)}z`;
export const faint = (d, colour, opacity) => path(d, colour, `opacity="${opacity}"`);

export const beam = (d, opacity) => {
  const [id, fade] = lin([[0, LIT, opacity], [1, LIT, 0]]);
  return fade + path(d, `url(#${id})`);
};

export function nightSky({ sky: [high, middle, low] }, random) {
  const [id, fall] = lin([[0, high], [0.4, middle], [0.62, low]]), [halo, glow] = rad([[0, B.foam, 0.4], [1, B.foam, 0]]);
  const star = () => circ(Math.round(random() * 1136), Math.round(random() * 270), random() < 0.25 ? 2 : 1.2);
  return (
    fall
    + glow
    + path(rect(0, 0, 1136, 640), `url(#${id})`)
    + faint(times(46, star), B.foam, 0.75)
    + path(circ(420, 150, 150), `url(#${halo})`)
    + path(circ(420, 150, 44), mix(B.foam, low, 0.15))
    + clip(
      circ(420, 150, 44),
      faint(
        times(3, i => rect(370, 160 + i * 11, 100, 2 + i * 1.5)),
        middle, 0.6,
      ),
    )
  );
}

/** Where a row of the floor begins: rows grow towards the viewer. */
export const rowAt = share => Math.round(TOP + (640 - TOP) * share ** 1.5);

/** A floor of slabs or planks, with marks that stay faint so that warnings on it stand out. */
export const paved = (rows, length, marks) => (b, random) => {
  const [id, fall] = lin([[0, mix(b.ground, b.sky[2], 0.5)], [0.25, b.ground], [1, mix(b.ground, b.groundShade, 0.5)]]);
  let joints = '', worn = '';
  for (let row = 0; row < rows; row++) {
    const y = rowAt(row / rows), depth = rowAt((row + 1) / rows) - y;
    joints += rect(0, y, WIDTH, 1);
    for (let x = -random() * length; x < WIDTH; x += length) {
      joints += x > 0 ? rect(x, y, 2, depth) : '';
      worn += random() < 0.2 ? rect(Math.max(x, 0), y, Math.min(length + Math.min(x, 0), WIDTH - x), depth) : '';
    }
  }
  return (
    fall
    + path(rect(0, TOP, WIDTH, 640 - TOP), `url(#${id})`)
    + faint(worn, b.groundShade, 0.2)
    + faint(joints, b.groundShade, 0.6)
    + path(rect(0, TOP, WIDTH, 5), b.groundShade)
    + marks(b)
  );
};

export const patches = (colour, opacity, spots) =>
  faint(
    spots
      .map(([x, y, w]) =>
        sp([
          [x - w, y], [x - w * 0.5, y - w * 0.13], [x + w * 0.4, y - w * 0.15], [x + w, y], [x + w * 0.5, y + w * 0.12],
          [x - w * 0.3, y + w * 0.15],
        ]),
      )
      .join(''),
    colour, opacity,
  );

/** A cloud with a flat belly, around its middle. */
export const cloud = (x, y, w) =>
  sp([
    [x - w, y, 1], [x - w * 0.62, y - w * 0.08], [x - w * 0.36, y - w * 0.2], [x - w * 0.04, y - w * 0.13],
    [x + w * 0.2, y - w * 0.23], [x + w * 0.5, y - w * 0.09], [x + w, y, 1], [x + w * 0.3, y + w * 0.03],
    [x - w * 0.4, y + w * 0.025],
  ]);

export const stars = (n, random, depth = 280) =>
  faint(
    times(n, () => {
      const size = random() < 0.2 ? 2.2 : 1.2;
      return circ(Math.round(random() * 1136), Math.round(random() * depth), size);
    }),
    B.foam, 0.8,
  );

/** A disc as x, y, radius, which the tide has cut into slices. */
export const slicedSun = ([x, y, r], colour, gap) =>
  path(circ(x, y, r), colour)
  + clip(
    circ(x, y, r),
    path(
      times(5, i => rect(x - r, y + ((14 + i * 20) * r) / 112, 2 * r, 3 + i * 2.2)),
      gap,
    ),
  );

/**
 * A sky of the biome's colours: sun as x, y, radius, clouds as x, y, half a width and an opacity, and whatever else hangs in it.
 */
export const skyOf =
  ({ sun, clouds = [], shine = 0.85, more = () => '' }) =>
  (b, random) => {
    const [high, middle, low] = b.sky, [id, fall] = lin([[0, high], [0.36, middle], [0.6, low]]);
    const [halo, glow] = rad([[0, '#FFF6D8', shine], [1, '#FFF6D8', 0]]);
    return (
      fall
      + glow
      + path(rect(0, 0, 1136, 640), `url(#${id})`)
      + more(b, random)
      + (sun ? path(circ(sun[0], sun[1], sun[2] * 2.6), `url(#${halo})`) + slicedSun(sun, mix(low, '#FFFFFF', 0.5), middle) : '')
      + clouds
        .map(([x, y, w, opacity = 0.7]) => faint(cloud(x, y, w), mix(y < 180 ? middle : low, '#FFFFFF', 0.45), opacity))
        .join('')
    );
  };

/** A floor of earth, with an edge that waves; marks(b, random) lie on it. */
export const soil = marks => (b, random) => {
  const [id, fall] = lin([[0, mix(b.ground, b.sky[2], 0.5)], [0.22, b.ground], [1, mix(b.ground, b.groundShade, 0.5)]]);
  return (
    fall
    + path(
      sp([
        [0, TOP + 6, 1], [240, TOP - 2], [520, TOP + 8], [860, TOP], [1200, TOP + 7], [1500, TOP - 1], [WIDTH, TOP + 6, 1],
        [WIDTH, 640, 1], [0, 640, 1],
      ]),
      `url(#${id})`,
    )
    + marks(b, random)
  );
};

/** Things all over the floor, smaller towards the horizon. */
export const scatter = (n, random, draw) =>
  times(n, i => {
    const share = (i + random()) / n;
    return at(40 + random() * (WIDTH - 80), rowAt(share) + 8, draw(i), 0.4 + share * 0.9);
  });

/** A tube of light, on a sign or along an edge. */
export const neon = (d, colour, width = 3) =>
  line(d, colour, width * 3.4, 'opacity=".22"') + line(d, mix(colour, '#FFFFFF', 0.4), width);

/** Mist, smoke or steam that lies in a bank along the foot of a layer. */
export const bank =
  (colour, opacity, height = 70) =>
  () => {
    const [id, fade] = lin([[0, colour, 0], [0.55, colour, opacity], [1, colour, opacity * 0.5]]);
    return (
      fade
      + path(
        sp([
          [0, 16, 1],
          [0, -height * 0.7, 1],
          ...Array.from({ length: 11 }, (_, i) => [150 + i * 140, -height * (0.75 + ((i * 7) % 5) * 0.08)]),
          [WIDTH, -height * 0.7, 1],
          [WIDTH, 16, 1],
        ]),
        `url(#${id})`,
      )
    );
  };

/** Still water on a floor: x, y, half its width. */
export const pools = (spots, colour, rim) =>
  spots
    .map(([x, y, w]) => {
      const h = w * 0.15,
        shore = sp([
          [x - w, y], [x - w * 0.55, y - h], [x, y - h * 0.7], [x + w * 0.45, y - h * 1.05], [x + w, y - h * 0.1],
          [x + w * 0.5, y + h * 0.9], [x - w * 0.35, y + h],
        ]);
      return (
        path(shore, rim, 'transform="translate(0 -3)"')
        + path(shore, colour)
        + clip(
          shore,
          faint(rect(x - w, y - h * 0.2, w * 2, h * 0.3) + rect(x - w * 0.4, y + h * 0.45, w, h * 0.18), '#FFFFFF', 0.3),
        )
      );
    })
    .join('');
