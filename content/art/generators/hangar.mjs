// The hold of the harbour: a long hall behind an open door, towards the low sun. Its tiles go on to both sides; the floor line is
// y = 452. Then what moves in it: the gate of a bay, and the machines that change a mecha's pieces.
import { PAL, INK, rp, circ, box, path, line, at, clip, lin, plate, rod, times, f } from './ink.mjs';

const M = PAL.material, B = PAL.base;
export const FLOOR = 452, TILE = 150;
const DEEP = '#1B2747', RIB = '#2C3D66';
const rect = (x, y, w, h, c, extra = '') => path(`M${f(x)} ${f(y)}h${f(w)}v${f(h)}h${f(-w)}z`, c, extra);

const fall = (stops, d, extra = '') => {
  const [id, ramp] = lin(stops);
  return ramp + path(d, `url(#${id})`, extra);
};

// ---- the hall ----
export const wall = () =>
  fall([[0, DEEP], [0.7, '#33466F'], [1, '#3D5180']], `M0 0h${TILE}v${FLOOR}H0z`)
  + rect(64, 0, 22, FLOOR, RIB)
  + rect(64, 0, 5, FLOOR, '#3D5180')
  + rect(81, 0, 5, FLOOR, '#22304F')
  + rect(0, 96, TILE, 3, DEEP, 'opacity=".6"')
  + rect(0, 250, TILE, 2, DEEP, 'opacity=".4"')
  + rect(0, 0, TILE, 30, '#141D38')
  + rect(0, 30, TILE, 4, '#5B73A6', 'opacity=".6"')
  + times(4, i => line(`M${i * 50 - 25} 6l25 20 25-20`, RIB, 4));

export const floor = () =>
  fall([[0, '#51608B'], [0.35, '#3F4E78'], [1, '#2B3759']], `M0 0h${TILE}v188H0z`)
  + rect(0, 0, TILE, 5, '#8EA0CB', 'opacity=".4"')
  + [34, 80, 138].map((y, i) => rect(0, y, TILE, 2 + i * 0.6, DEEP, 'opacity=".35"')).join('');

/** The door and what is seen through it, 560 wide round a gap of 500. */
export const door = () => {
  const gap = rp([[30, FLOOR], [30, 120, 40], [90, 64, 30], [470, 64, 30], [530, 120, 40], [530, FLOOR]], 0);
  return (
    path(gap, '#18223F', 'stroke="#18223F" stroke-width="26"')
    + line(gap, '#5B73A6', 4, 'opacity=".5"')
    + clip(
      gap,
      fall([[0, '#6C5C9E'], [0.42, '#F29A86'], [0.8, '#FFD9A0'], [1, '#FFF0CB']], `M0 0h560v${FLOOR}H0z`)
        + path(circ(340, 330, 92), '#FFF6DC')
        + [300, 322, 346, 372].map((y, i) => rect(0, y, 560, 4 + i * 2.4, '#FFD2A0')).join('')
        + path('M0 400l90-8 40-26h70l14 22 60 4 30-44 12-40 8 40 20 44 200 8 90-4v60H0z', '#C98A94')
        + path('M0 424l220-8 120 10 220-8v40H0z', '#A96F78')
        + line('M398 396V292h-92M398 292l-30 22M314 292v26', '#A96F78', 6),
    )
  );
};

/** The sun on the floor before the door. */
export const light = () => {
  const [id, ramp] = lin([[0, '#FFC98C', 0.5], [1, '#FFC98C', 0.1]]);
  return ramp + path('M130 0L0 183H760L630 0z', `url(#${id})`);
};

/** The lamp above the mecha that is looked at. */
export const beam = () => {
  const [id, ramp] = lin([[0, '#FFE7A8', 0.5], [1, '#FFE7A8', 0.02]]);
  return ramp + path('M174 0h52L396 470H4z', `url(#${id})`);
};

/** The mark of a bay on the floor, 2 × w wide. */
export const bay = (w, on) =>
  path(circ(0, 0, w, w * 0.17), '#141D38', 'opacity=".55"')
  + line(circ(0, 0, w, w * 0.17), on ? B.buoy : '#7488B8', on ? 5 : 3, 'stroke-dasharray="26 12"')
  + (on ? line(circ(0, 0, w * 0.8, w * 0.13), '#FFE7A8', 2, 'opacity=".7"') : '');

/** One leaf of the gate that closes over a bay while the whole mecha changes, 320 x 640. The other leaf is its mirror. */
export const leaf = () =>
  fall([[0, '#4A5C8E'], [1, '#2F3E68']], 'M0 0h320v640H0z')
  + times(8, i => rect(0, i * 80, 320, 3, DEEP, 'opacity=".55"') + rect(0, i * 80 + 3, 320, 2, '#8EA0CB', 'opacity=".35"'))
  + clip('M284 0h36v640h-36z', rect(284, 0, 36, 640, B.buoy) + times(18, i => path(`M280 ${i * 40}l44-30v20l-44 30z`, INK)))
  + line('M284 0V640M318.5 0V640', INK, 3)
  + times(8, i => path(circ(20, i * 80 + 40, 5) + circ(262, i * 80 + 40, 5), INK, 'opacity=".5"'))
  + plate(circ(150, 320, 62), '#22304D', { s: 5 })
  + line(circ(150, 320, 40) + 'M74 320H226', B.foam, 8);

// ---- the machines: everything hangs on the mast, whose tool grips at (0, 0) ----
const mast = (colour, width) =>
  plate(box(-width / 2, -560, width, 500, 4), M.gun, {
    s: 5,
    in: times(7, i => path(`M${-width} ${-540 + i * 72}l${width * 2}-30v16l${-width * 2} 30z`, B.buoy, 'opacity=".85"')),
  })
  + plate(box(-width * 0.85, -98, width * 1.7, 46, 8), colour, { s: 7 })
  + path(circ(-width * 0.5, -75, 4) + circ(width * 0.5, -75, 4), INK)
  + rod(`M0 -54V-34`, M.steel, 9);

const jaw = (side, colour, reach, drop) =>
  plate(
    rp([
      [0, -34, 4], [side * reach, -30, 8], [side * (reach + 8), drop, 6], [side * reach * 0.55, drop + 12, 3],
      [side * (reach - 9), -12, 5], [0, -18, 3],
    ]),
    colour,
    { s: 4 },
  );

const grip = (colour, width, reach, drop) => [
  ['mast', 'root', mast(colour, width)],
  ['jaw_l', 'mast', jaw(-1, colour, reach, drop), [0, -28]],
  ['jaw_r', 'mast', jaw(1, colour, reach, drop) + plate(circ(0, -28, 9), M.steel, { s: 3 }), [0, -28]],
];

const fixed = (colour, width, tool) => [['mast', 'root', mast(colour, width) + tool]];

export const MACHINES = {
  outarm: grip(M.buoy, 34, 40, 20),
  inarm: grip(M.teal, 26, 30, 16),
  back: fixed(
    M.coral, 32,
    plate(
      rp([[-42, -38, 20], [42, -38, 20], [42, 12, 3], [20, 12, 3], [20, -12, 9], [-20, -12, 9], [-20, 12, 3], [-42, 12, 3]]),
      M.coral,
      { s: 6 },
    )
      + plate(box(-42, 0, 22, 13, 2), M.steel, { s: 3 })
      + plate(box(20, 0, 22, 13, 2), M.steel, { s: 3 }),
  ),
  body: grip(M.navy, 40, 72, 34),
  legs: fixed(
    M.olive, 38,
    plate(rp([[-70, -36, 5], [70, -36, 5], [70, -20, 4], [-70, -20, 4]]), M.gun, { s: 4 })
      + times(2, i =>
        at(0, 0, plate(rp([[52, -24, 3], [70, -24, 3], [70, 24, 5], [36, 30, 3], [52, 14, 3]]), M.olive, { s: 4 }), [
          i ? 1 : -1,
          1,
        ]),
      ),
  ),
};
