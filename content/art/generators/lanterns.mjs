// Lanterns on the water: three rivers that the neighbours pour out of buckets, their houses, and boats with a candle in each.
import { PAL, INK, mix, rp, sp, taper, circ, box, path, line, clip, plate, lin, rad, times } from './ink.mjs';
import { rng } from './scene.mjs';

const B = PAL.base, CANDLE = '#FFC77A', DARK = '#2A2350';
/** Where the rivers meet, and where each of them reaches her. */
const MEETING = [568, 214], LANES = [236, 568, 900];

const glow = (x, y, r, colour, strength) => {
  const [id, light] = rad([[0, colour, strength], [0.45, colour, strength * 0.4], [1, colour, 0]]);
  return light + path(circ(x, y, r), `url(#${id})`);
};

const gradient = (shape, stops) => {
  const [id, fill] = lin(stops);
  return fill + path(shape, `url(#${id})`);
};

const sky = () => gradient('M0 0h32v300H0z', [[0, '#161238'], [0.6, '#43306B'], [1, '#A85A72']]);
const ground = () => gradient('M0 0h32v430H0z', [[0, '#5A3F70'], [0.25, '#3A2A5E'], [1, '#1C1540']]);

const rivers = () =>
  LANES.map(x => {
    const [mx, my] = MEETING, half = 150, at = share => mx + (x - mx) * share;
    const bed = sp([
      [at(0.03) - 3, my, 1], [at(0.2) - 14, my + 46], [at(0.5) - 52, my + 120], [x - half, 500], [x - half - 40, 660, 1],
      [x + half + 40, 660, 1], [x + half, 500], [at(0.5) + 52, my + 120], [at(0.2) + 14, my + 46], [at(0.03) + 3, my, 1],
    ]);
    return (
      path(bed, '#8E7FC0', 'transform="translate(0 -3)"')
      + path(bed, '#2B4F8E')
      + clip(
        bed,
        gradient('M0 214h1136v440H0z', [[0, '#FFC98A'], [0.16, '#7F6AB0'], [0.5, '#2F5A9A'], [1, '#1C3A78']])
          + times(16, i =>
            path(
              `M${x - 200 + ((i * 47) % 60)} ${my + 40 + i * i * 1.7}q22-7 44 0t44 0 44 0 44 0 44 0 44 0 44 0 44 0`, 'none',
              `stroke="#BFD6F6" stroke-width="${1 + i * 0.16}" opacity=".4"`,
            ),
          ),
      )
    );
  }).join('');

/** Those that others have sent before. */
const horizon = () => {
  const dice = rng(9);
  return times(150, () => {
    const near = dice() ** 1.6, x = 200 + (dice() - 0.5) * (26 + near * 330), y = 12 + near * 30, r = 0.9 + near * 1.2;
    return glow(x, y, r * 7, '#FFB45E', 0.75) + path(circ(x, y, r * 1.3, r), '#FFF3C8');
  });
};

const house = wall => () => {
  const pane = (x, isLit) => path(box(x, -110, 34, 34, 3), isLit ? CANDLE : DARK, `stroke="${INK}" stroke-width="3.4"`);
  return (
    plate(rp([[-92, 0], [-92, -150], [92, -150], [92, 0]], 2), wall, { s: 10, h: 2 })
    + plate(rp([[-108, -146], [-70, -196, 3], [70, -196, 3], [108, -146]], 2), '#3A2F5C', { s: 7 })
    + path(box(-20, -86, 44, 86, 3), CANDLE, `stroke="${INK}" stroke-width="3.4"`)
    + pane(44, wall !== '#7A5478')
    + pane(-78, wall === '#7A5478')
  );
};

/** Folded, with a candle in it. */
const boat = isLit => () => {
  const paper = isLit ? '#FFF3D6' : '#A29BC6';
  return (
    (isLit ? glow(0, -34, 110, '#FFB45E', 0.8) : '')
    + path(circ(0, 8, 66, 12), '#120F2E', 'opacity=".4"')
    + (isLit ? path(circ(0, 14, 74, 14), CANDLE, 'opacity=".35"') : '')
    + plate(rp([[-30, -2, 1], [0, -62, 2], [30, -2, 1]], 1), isLit ? mix(paper, '#FFC98A', 0.4) : '#8D86B4', { s: 6, h: 2 })
    + (isLit
      ? path(sp([[-7, -10, 1], [-10, -22], [0, -40, 1], [10, -22], [7, -10, 1]]), '#FF9A3E')
        + path(sp([[-4, -10, 1], [-5, -18], [0, -28, 1], [5, -18], [4, -10, 1]]), '#FFF6C8')
      : '')
    + plate(rp([[-72, -18, 2], [-32, -4, 2], [0, -12, 2], [32, -4, 2], [72, -18, 2], [42, 18, 5], [-42, 18, 5]]), paper, {
      s: 7, h: 2.4, in: line('M-32-4L-20 20M32-4L20 20', INK, 1.8, 'opacity=".3"'),
    })
  );
};

const bucket = () =>
  plate(rp([[-20, -10, 3], [20, -10, 3], [13, 8, 5], [-13, 8, 5]]), B.coral, { s: 3, ow: 2.6 })
  + path(taper([[14, -8], [34, 2], [46, 34]], 7, 12, 5), '#8FC4F2', 'opacity=".9"');

const HOUSE = [-114, -202, 228, 208];

/** Each as [view, draw]. */
export const LANTERNS = {
  lanterns_sky: [[0, 0, 32, 300], sky],
  lanterns_ground: [[0, 0, 32, 430], ground],
  lanterns_rivers: [[0, 206, 1136, 434], rivers],
  lanterns_horizon: [[0, 0, 400, 56], horizon],
  lanterns_house_0: [HOUSE, house('#7A5478')],
  lanterns_house_1: [HOUSE, house('#6B5A8E')],
  lanterns_boat: [[-114, -148, 228, 190], boat(true)],
  lanterns_boat_off: [[-114, -148, 228, 190], boat(false)],
  lanterns_bucket: [[-24, -16, 76, 56], bucket],
};
