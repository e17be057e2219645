// What the walls of a stage map are built on, seen from above and in front: in every area what people or the sea would build
// there. A narrow cross in the middle stretches (x -4 to 4, y -16 to -10): only bands may lie in it, and no outlines of things.
import { PAL, INK, mix, rp, circ, box, path, line, at, clip, plate } from './ink.mjs';

const B = PAL.base, M = PAL.material, W = '#FFFFFF';
const FINE = { s: 2, h: 1, ow: 2.2 };

/** The outline, with corners rounded or cut by r; the lower edge is the foot of the front. */
const outline = (r, grow = 0, foot = 42) => {
  const [l, t, d] = [-39 - grow, -37 - grow, foot + grow];
  return r < 0
    ? rp([[l - r, t], [-l + r, t], [-l, t - r], [-l, d + r], [-l + r, d], [l - r, d], [l, d + r], [l, t - r]], 2)
    : rp([[l, t], [-l, t], [-l, d], [l, d]], r);
};

/**
 * A block: its top with a rim and a floor inside it, its front as bands from above to below, and what stands in the corners. The
 * corners behind are drawn first.
 */
const block = ({ r = 9, top, floor = mix(top, W, 0.2), inset = 8, front, behind = '', before = '' }) => {
  const tall = front.map(([h, colour]) => [h * 1.4, colour]), edge = 42 - tall.reduce((sum, [h]) => sum + h, 0);
  let y = edge;
  return (
    path(outline(r, 0, 47), '#2A2F55', 'opacity=".28"')
    + path(outline(r), INK)
    + clip(
      outline(r, -3),
      path(box(-40, -40, 80, 90, 0), top)
        + path(box(-39 + inset, -37 + inset, 78 - 2 * inset, edge + 37 - 1.6 * inset, Math.max(2, Math.abs(r) - 4)), floor)
        + tall.map(([h, colour]) => path(box(-42, (y += h) - h, 84, h + 1, 0), colour)).join('')
        + path(box(-42, edge - 1, 84, 2.4, 0), mix(top, W, 0.5))
        + path('M-42-40h84v5h-84z', W, 'opacity=".22"'),
    )
    + behind
    + before
  );
};

const both = draw => draw(-1) + draw(1);

/** The same thing in all four corners: those behind, and those before. */
const four = (draw, x = 26, up = -26, down = 12) =>
  [up, down].map(y => both(m => at(m * x, y, draw(0, 0), 1.4)));

const bollard = (x, y) =>
  plate(rp([[x - 5, y + 4], [x - 4, y - 4], [x + 4, y - 4], [x + 5, y + 4]], 1), M.gun, FINE)
  + plate(circ(x, y - 6, 7, 4.4), B.buoy, FINE);
const tyre = (x, y) => plate(circ(x, y, 7.4), M.rubber, FINE) + path(circ(x, y, 3), '#8E8377');
const stone = (x, y, w, c) => plate(rp([[x - w, y + 4], [x - w * 0.7, y - 4], [x + w * 0.5, y - 5], [x + w, y + 4]], 3), c, FINE);
const blades = (x, y, c) => {
  const d = 'M-5-8Q-3-3 0 0Q1-6 1-11M0 0Q3-4 7-7';
  return at(x, y, line(d, INK, 4.6) + line(d, c, 2.2));
};
const cone = (x, y, r) =>
  plate(
      rp([[x - r, y + r * 0.6], [x - r * 0.45, y - r * 0.6], [x + r * 0.45, y - r * 0.6], [x + r, y + r * 0.6]], 2), M.bone, FINE,
    )
  + path(circ(x, y - r * 0.5, r * 0.34, r * 0.2), INK);

export const PLOTS = {
  /** A quay: bollards, a yellow line that nobody parks on, fenders, and the mark of the last high water. */
  salt: () => {
    const [behind, before] = four(bollard);
    return block({
      r: 5, top: B.buoy, floor: '#A9AEB9', inset: 7, front: [[11, '#7F879B'], [3, '#5F6781'], [6, '#4F7368']], behind,
      before: before + both(m => at(m * 26, 31, tyre(0, 0), 1.25)),
    });
  },
  /** A terrace of field stones with grass on it. */
  highland: () =>
    block({
      r: 11, top: '#7F9C62', floor: '#A4BD7C', inset: 6, front: [[4, '#5F7C50'], [8, '#A7A9B4'], [2, '#777B8E'], [8, '#8D91A1']],
      behind: both(m => stone(m * 27, -28, 10, '#B9BBC4') + stone(m * 26, -36, 6, '#D2D3D8')),
      before: both(m => at(m * 27, 33, stone(0, 0, 10, '#B9BBC4'), 1.2) + at(m * 22, 12, blades(0, 0, '#DDEB9C'), 1.5)),
    }),
  /** A reef, slippery on top and full of somebody's houses. */
  swamp: () =>
    block({
      r: 19, top: '#5E8A6C', floor: '#7DA67E', inset: 7, front: [[5, '#446B58'], [9, '#7C684C'], [6, '#5C4E40']],
      behind: both(m => cone(m * 22, -27, 8)),
      before: both(m => cone(m * 24, 27, 10) + cone(m * 11, 33, 6) + at(m * 26, 10, blades(0, 0, '#C9E08A'), 1.5)),
    }),
  /** The roof of a block that is still open: a parapet, and under it a row of lit windows. */
  city: () =>
    block({
      r: 3, top: '#AEB8D0', floor: '#5B6689', inset: 7, front: [[5, '#8A95B4'], [8, '#FFDF94'], [3, '#8A95B4'], [6, '#4E587C']],
      behind: plate(box(-32, -31, 17, 11, 2), '#C7CFDF', FINE) + line('M-28-28v5M-24-28v5M-20-28v5', INK, 1.8)
        + line('M26-20V-38M18-33Q26-26 34-33', INK, 5) + line('M26-20V-38M18-33Q26-26 34-33', W, 2.2)
        + path(circ(26, -40, 3.4), INK) + path(circ(26, -40, 2), B.coral),
      before: both(
        m =>
          path(box(m * 33 - 5, 17, 10, 23, 0), '#8A95B4') + line(`M${m * 28} 17V40`, INK, 2) + line(`M${m * 17} 21V32`, INK, 3),
      )
        + plate(rp([[10, 10], [13, -2], [29, -2], [32, 10]], 2), B.glass, FINE),
    }),
  /** Layers of seabed, with the ends of ribs for battlements. */
  desert: () => {
    const rib = (m, y) => {
      const d = `M${m * 24} ${y + 9}Q${m * 38} ${y + 4} ${m * 30} ${y - 12}`;
      return line(d, INK, 10)
      + line(d, M.bone, 5.4)
      + line(`M${m * 25} ${y + 7}Q${m * 35} ${y + 3} ${m * 30} ${y - 8}`, W, 1.6, 'opacity=".7"');
    };
    return block({
      r: 12, top: '#C58263', floor: '#E3AB84', inset: 7, front: [[6, '#A4624F'], [5, '#D99B78'], [5, '#8D5058'], [5, '#B87862']],
      behind: both(m => rib(m, -30)), before: both(m => rib(m, 24)),
    });
  },
  /** Basalt that is not quite cold, and a chimney at every corner. */
  ash: () => {
    const vent = (x, y) =>
      plate(rp([[x - 9, y + 6], [x - 5, y - 7], [x + 5, y - 7], [x + 9, y + 6]], 2), '#5A4A5C', FINE)
      + path(circ(x, y - 7, 4.6, 2.2), '#FFB45E');
    const [behind, before] = four(vent, 27, -27, 12);
    return block({
      r: -9, top: '#4B3E50', floor: '#6B5A6C', inset: 6, front: [
        [8, '#3B3044'], [4, '#FF7A45'], [3, '#FFC468'], [5, '#2E2638'],
      ], behind, before,
    });
  },
  /** Salt as clear as glass, roped off for whoever waits in line. */
  mirror: () => {
    const post = (x, y) =>
      plate(box(x - 3.6, y - 9, 7.2, 14, 2), B.foam, { ...FINE, in: path(box(x - 5, y - 5, 10, 5, 0), B.coral) })
      + plate(circ(x, y - 10, 4.6), B.coral, FINE);
    const [behind, before] = four(post, 29, -25, 14);
    const rope = y => line(`M-28 ${y}H28`, INK, 5) + line(`M-28 ${y}H28`, '#D9486A', 2.4);
    return block({
      r: -7, top: '#BFDDEC', floor: '#EAF6FA', inset: 6, front: [[7, '#8DBBD6'], [2, '#E8F6FB'], [6, '#6E9FC2'], [5, '#5784AC']],
      behind: rope(-30) + behind, before: rope(8) + before,
    });
  },
  /** The wall that was to hold the sea: coping, bands of signal paint, and a lamp at each end. */
  seabed: () => {
    const lamp = (x, y) =>
      plate(rp([[x - 7, y + 6], [x - 5, y - 6], [x + 5, y - 6], [x + 7, y + 6]], 1), B.foam, {
          ...FINE, in: path(box(x - 9, y - 2, 18, 4.4, 0), B.coral),
        })
      + plate(circ(x, y - 9, 5), B.glass, FINE);
    const [behind, before] = four(lamp, 27, -26, 12);
    return block({
      r: 6, top: '#8FA3BA', floor: '#647B99', inset: 8, front: [
        [4, '#50678A'], [5, B.foam], [5, B.coral], [7, '#334968'],
      ], behind, before,
    });
  },
};
