// The places of the Mirror Flats: a hand of water over the salt, without wind. Whatever stands there stands there twice: each
// layer
// carries its own reflection, and the floor lets it show through.
import { PAL, mix, rp, sp, circ, box, path, line, g, at, lin, rad, times } from '../ink.mjs';
import { HORIZON, tonesOf } from '../scene.mjs';
import { LIT, WIDTH, TOP, rect, faint, cloud, slicedSun } from './land.mjs';

const B = PAL.base, UPSIDE = [1, -1];

/** A layer of props as scene.mjs has them, and the same once more below the water's edge. */
const doubled = (name, edge, props) => b => {
  const [tones, accent] = tonesOf(b, name);
  const draw = () =>
    props.map(([prop, x, scale = 1, turn = 0, size]) => at(x, 0, prop(tones, turn, accent, size), scale)).join('');
  return (
    at(0, edge, draw()) + g(at(0, edge, draw(), UPSIDE), 'opacity=".5"') + faint(rect(0, edge - 1, WIDTH, 2.4), '#FFFFFF', 0.7)
  );
};

/** Sky above and sky below, with sun, clouds and stars in both. */
const twice =
  ({ sun, clouds, night = 0 }) =>
  (b, random) => {
    const [high, middle, low] = b.sky,
      [id, fall] = lin([
        [0, high],
        [0.36, middle],
        [0.581, low],
        [0.6, mix(low, middle, 0.3)],
        [0.8, middle],
        [1, mix(high, middle, 0.4)],
      ]);
    const [halo, glow] = rad([[0, '#FFF6D8', 0.75], [1, '#FFF6D8', 0]]),
      points = Array.from({ length: night }, () => [random() * 1136, random() * 350, random() < 0.2 ? 2.3 : 1.3]);
    const half = () =>
      path(circ(sun[0], sun[1], sun[2] * 2.5), `url(#${halo})`)
      + slicedSun(sun, mix(low, '#FFFFFF', 0.6), middle)
      + faint(points.map(([x, y, r]) => circ(Math.round(x), Math.round(y), r)).join(''), '#FFFFFF', 0.85)
      + clouds
        .map(
          ([x, y, w, opacity = 0.8]) =>
            faint(cloud(x, y, w), mix(low, '#FFFFFF', night ? 0.1 : 0.7), opacity)
            + faint(cloud(x + w * 0.1, y + 3, w * 0.66), mix(middle, '#FFFFFF', night ? 0.1 : 0.4), opacity * 0.7),
        )
        .join('');
    return (
      fall + glow + path(rect(0, 0, 1136, 640), `url(#${id})`) + half() + g(at(0, HORIZON * 2, half(), UPSIDE), 'opacity=".6"')
    );
  };

/** A skin of water: clear far off, and whole under the viewer's feet. */
const water = (b, random) => {
  const [id, fall] = lin([[0, '#FFFFFF', 0.42], [0.06, b.ground, 0.12], [0.5, b.ground, 0.42], [1, b.groundShade, 0.96]]);
  const cell = (x, y, w) =>
    rp(
      [
        [x - w, y], [x - w * 0.5, y - w * 0.2], [x + w * 0.5, y - w * 0.2], [x + w, y], [x + w * 0.5, y + w * 0.2],
        [x - w * 0.5, y + w * 0.2],
      ],
      4,
    );
  return (
    fall
    + path(rect(0, TOP, WIDTH, 640 - TOP), `url(#${id})`)
    + line(
      times(6, row =>
        times(Math.ceil(13 - row * 1.6), i => cell((i + (row % 2) * 0.5) * (150 + row * 30), 396 + row * row * 8, 74 + row * 15)),
      ),
      '#FFFFFF', 2, 'opacity=".2"',
    )
    + line(
      times(9, () => {
        const x = 80 + random() * 1540, y = 400 + random() * 210, w = 20 + (y - 380) * 0.2;
        return circ(x, y, w, w * 0.2) + circ(x, y, w * 1.7, w * 0.34);
      }),
      '#FFFFFF', 2, 'opacity=".38"',
    )
  );
};

// ---- what stands there ----
const cumulus = (t, _, accent, w = 160) =>
  path(
    sp([
      [-w, 0, 1], [-w * 0.96, -w * 0.2], [-w * 0.66, -w * 0.28], [-w * 0.5, -w * 0.5], [-w * 0.1, -w * 0.62],
      [w * 0.22, -w * 0.44], [w * 0.56, -w * 0.4], [w * 0.72, -w * 0.18], [w, 0, 1],
    ]),
    mix(t.l, '#FFFFFF', 0.5),
  )
  + path(
    sp([[-w * 0.4, 0, 1], [-w * 0.1, -w * 0.24], [w * 0.3, -w * 0.22], [w * 0.6, -w * 0.2], [w, 0, 1]]),
    t.l, 'opacity=".7"',
  );

/** Poles that run away to the left and to the right of the eye. */
const poles = t =>
  times(9, i => {
    const h = 60 + (i % 8) ** 1.5 * 11, x = 60 + i * 198;
    return path(rect(x - 3, -h, 6, h) + rect(x - 22, -h + 8, 44, 5) + rect(x - 16, -h + 20, 32, 4), t.b);
  })
  + line(
    `M60-${52}${times(8, i => {
      const h = 52 + ((i + 1) % 8) ** 1.5 * 11, x = 60 + (i + 1) * 198;
      return `Q${x - 99}-${h * 0.6} ${x}-${h}`;
    })}`,
    t.b, 2, 'opacity=".7"',
  );

const cabinet =
  (open, n = 4) =>
  (t, turn, accent) =>
    at(
      0, 0,
      path(box(-42, -n * 46 - 8, 84, n * 46 + 14, 3), t.b)
        + path(rect(-42, -n * 46 - 8, 15, n * 46 + 14), t.l)
        + times(n, i => {
          const y = -n * 46 + i * 46, out = i === open;
          return (
            path(box(out ? -50 : -34, y, out ? 100 : 68, 40, 3), out ? t.l : t.s)
            + path(rect(-12, y + 17, 24, 6), out ? accent : t.l)
            + (out
              ? path(
                  times(5, k => rect(-40 + k * 17, y - 18 - ((k * 7) % 9), 12, 20)),
                  B.foam,
                )
              : '')
          );
        }),
      1, turn,
    );

/** Open, and behind it the same sky. */
const door = (t, _, accent) =>
  path('M-52 0V-184H52V0H40V-172H-40V0z', t.s)
  + path('M-40-172L22-156V10L-40 0z', accent)
  + path('M-30-158L12-148v56l-42-4zM-30-82l42 4v68l-42-6z', mix(accent, t.l, 0.4))
  + path(circ(14, -80, 5), LIT)
  + path(rect(-66, -4, 132, 8), t.s);

/** The old post of the third fleet. No wind has read its flag for three years. */
const outpost = (t, _, accent) =>
  path(
    times(4, i => rect(-104 + i * 66, -50, 9, 50)),
    t.s,
  )
  + path(rect(-128, -58, 246, 11), t.l)
  + path(rect(-96, -142, 182, 84), t.b)
  + path(rect(-96, -142, 50, 84), t.l)
  + path('M-118-138L-84-176H76l34 38z', accent)
  + path('M-118-138L-84-176h50l-20 38z', mix(accent, t.l, 0.4))
  + path(rect(-30, -124, 46, 32), LIT)
  + path(rect(-8, -124, 3, 32), t.s)
  + path(rect(38, -122, 32, 64), t.d)
  + path(circ(-72, -104, 12), B.foam)
  + line('M-84-104h24', accent, 4)
  + path(rect(128, -270, 7, 270), t.s)
  + path('M135-264q15 4 15 24l4 44q-4 13-12 5l-7-40z', accent)
  + line('M-60-176V-250M-84-226h48M-76-240h32', t.s, 5)
  + line('M-134-52L-160 0M-120-52L-146 0M-140-34h13M-150-14h13', t.s, 5);

const copier = (t, _, accent) =>
  path(box(-66, -84, 132, 84, 5), t.b)
  + path(rect(-66, -84, 26, 84), t.l)
  + path(box(-74, -98, 148, 17, 4), t.s)
  + path('M-70-98L-44-160 84-140 72-98z', t.l)
  + path('M-62-99L-40-146 70-130 62-99z', '#FFFFFF', 'opacity=".8"')
  + path(rect(-28, -62, 74, 10) + rect(-28, -36, 74, 10), t.d)
  + path(rp([[46, -52], [104, -44], [104, -38], [46, -44]], 1), B.foam)
  + path(circ(52, -74, 4), accent);

/** Somebody will be back for the tea. */
const tea = (t, _, accent) =>
  path(rect(-46, -58, 92, 8), t.l)
  + line('M-34-50L-40 0M34-50L40 0', t.s, 6)
  + path(box(-14, -74, 20, 16, 4), B.foam)
  + line('M6-70q9 2 0 9M-8-80q-6-8 0-15 6-7 0-14', B.foam, 3)
  + path(rect(72, -46, 44, 7) + rect(110, -104, 7, 62), accent)
  + path(rect(76, -94, 34, 8) + rect(76, -78, 34, 8), accent)
  + line('M78-40L74 0M112-40L116 0', t.s, 6);

const lantern = t =>
  path(rect(-3, -116, 6, 116), t.s)
  + path(circ(0, -130, 52), LIT, 'opacity=".16"')
  + path(circ(0, -130, 28), LIT, 'opacity=".25"')
  + path(box(-12, -146, 24, 32, 7), LIT)
  + path(rect(-15, -151, 30, 6) + rect(-14, -116, 28, 5), t.d);

const stakes = t =>
  times(5, i => path(rect(i * 54, -54, 6, 54), t.b) + path(rect(i * 54 - 1, -40, 8, 9), B.coral))
  + line('M3-46q27 12 54 0t54 0 54 0 54 0', t.b, 2.4);

const papers = c =>
  path(
    [[60, 628, -8], [470, 634, 5], [1080, 626, 9], [1500, 632, -6]]
      .map(([x, y, k]) => rp([[x - 56, y + k], [x + 40, y - k - 6], [x + 66, y + 14], [x - 30, y + 22]], 3))
      .join(''),
    c, 'opacity=".5"',
  ) + line([[330, 632], [1300, 630]].map(([x, y]) => circ(x, y, 60, 9) + circ(x, y, 34, 5)).join(''), c, 3, 'opacity=".4"');

export const MIRROR_FLATS = {
  mirrorflats: {
    sky: twice({ sun: [820, 170, 74], clouds: [[230, 110, 230], [600, 250, 260, 0.7], [1020, 290, 220, 0.8]] }),
    ground: water, front: papers,
    far: doubled('far', 372, [
      [cumulus, 160, 1, 0, 190],
      [cumulus, 560, 0.8, 0, 150],
      [cumulus, 980, 1.1, 0, 180],
      [cumulus, 1420, 1, 0, 210],
    ]),
    mid: doubled('mid', 375, [
      [poles, 0],
      [cabinet(1), 250, 1],
      [cabinet(9, 3), 340, 0.92, 3],
      [door, 700, 1.1],
      [cabinet(0, 3), 1080, 1, -4],
      [cabinet(2), 1390, 1],
      [copier, 1560, 0.9],
    ]),
    near: doubled('near', 384, [[stakes, 60], [copier, 960, 0.86], [stakes, 1260]]),
  },
  mirrorpost: {
    sky: twice({ sun: [330, 296, 84], clouds: [[760, 120, 260, 0.6], [180, 190, 220, 0.5], [930, 270, 240, 0.7]] }),
    ground: water, front: papers,
    far: doubled('far', 372, [
      [cumulus, 130, 0.9, 0, 150],
      [cumulus, 760, 1.1, 0, 190],
      [cumulus, 1240, 0.9, 0, 170],
      [cumulus, 1560, 0.8, 0, 140],
    ]),
    mid: doubled('mid', 375, [
      [poles, 0],
      [cabinet(2, 3), 170, 0.9, -3],
      [outpost, 700, 1.06],
      [door, 1180, 0.96],
      [cabinet(0), 1420, 0.94],
    ]),
    near: doubled('near', 384, [[lantern, 420, 0.9], [stakes, 930], [lantern, 1500, 0.9]]),
  },
  mirrordawn: {
    sky: twice({ sun: [860, 150, 46], clouds: [[220, 300, 300, 0.35], [980, 262, 260, 0.3]], night: 110 }),
    ground: water, front: papers,
    far: doubled('far', 372, [[cumulus, 260, 0.8, 0, 170], [cumulus, 1060, 0.9, 0, 190], [cumulus, 1480, 0.8, 0, 150]]),
    mid: doubled('mid', 375, [
      [door, 250, 0.9],
      [tea, 620, 1.2],
      [lantern, 540, 1.1],
      [door, 1130, 1.06],
      [cabinet(1, 3), 1460, 0.9, 3],
    ]),
    near: doubled('near', 384, [[stakes, 60], [lantern, 900, 0.8], [stakes, 1330]]),
  },
};
