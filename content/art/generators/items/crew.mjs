// What carries a pilot's face: the stub of her ticket, the letter that says she is coming aboard, and the dress for her vow.
import { INK, LW, mix, rp, sp, box, circ, path, line, at, clip, times } from '../ink.mjs';
import { pilotLayers } from '../pilot.mjs';
import { B, PAPER, pl, bit, leaf, seal } from './kit.mjs';

/** Head and shoulders of a pilot around (0, 0), with lines that hold when small. */
function bust(pilot, scale) {
  LW.k = 2;
  const body = pilotLayers({ ...pilot, pose: 'relax', tilt: 0 })
    .filter(([layer]) => !['legs', 'behind'].includes(layer))
    .map(([, drawing]) => drawing)
    .join('');
  LW.k = 1;
  return at(0, 0, body, scale);
}

const colourfulness = hex => {
  const parts = [1, 3, 5].map(i => parseInt(hex.slice(i, i + 2), 16));
  return Math.max(...parts) - Math.min(...parts);
};

/** Her own colours: her band is strong, and the wall behind her is of her clothes, since many share a colour of hair. */
const colours = ({ outfit }) => {
  const strong = outfit.accent === B.foam ? outfit.trim : outfit.accent;
  const [cloth] = [outfit.main, outfit.trim].sort((a, b) => colourfulness(b) - colourfulness(a));
  return { band: strong, wall: mix(cloth, '#FFFFFF', 0.42) };
};

export const stub = pilot => {
  const { band, wall } = colours(pilot), picture = box(-37, -38, 74, 70, 3);
  return (
    pl('M-42-56H42V56l-10.5-8-10.5 8-10.5-8L0 56l-10.5-8-10.5 8-10.5-8-10.5 8z', PAPER,
      { s: 5, in: path('M-60-60H60V-41H-60z', band) })
    + path(picture, wall)
    + clip(picture, at(0, 5, bust(pilot, 0.28)))
    + line(picture, INK, 3.6)
    + line('M-32 41H32', INK, 3.2, 'stroke-dasharray="1 7"')
  );
};

export const letter = pilot => {
  const { band, wall } = colours(pilot), sheet = leaf(80, 88, 16);
  return (
    pl(box(-54, -10, 108, 60, 5), mix(band, INK, 0.45), { s: 0, h: 0 })
    + at(0, -14, path(sheet, wall) + clip(sheet, at(0, 0, bust(pilot, 0.29))) + line(sheet, INK, 4.6))
    + pl(rp([[-54, -8, 2], [0, 28, 4], [54, -8, 2], [54, 50, 5], [-54, 50, 5]]), band, { s: 6 })
    + line('M-50 46L-12 22M50 46L12 22', INK, 3.4)
    + seal(0, 28, 10, PAPER)
  );
};

/** Her, in the ring of rope that she is given, with a bow of her colours. */
export const vow = pilot => {
  const { band, wall } = colours(pilot), port = circ(0, 4, 41);
  const lay = (from, to, a) =>
    `M${from * Math.cos(a)} ${4 + from * Math.sin(a)}L${to * Math.cos(a + 0.16)} ${4 + to * Math.sin(a + 0.16)}`;
  return (
    path(port, wall)
    + clip(port, at(0, 12, bust(pilot, 0.25)))
    + line(circ(0, 4, 46), INK, 20)
    + line(circ(0, 4, 46), '#F0D19A', 12)
    + times(20, i => line(lay(42, 50, i * 0.314), '#A8712E', 3.2))
    + bit(sp([[-3, -42, 1], [-24, -58], [-26, -34]]), band)
    + bit(sp([[3, -42, 1], [24, -58], [26, -34]]), band)
    + bit(circ(0, -42, 8), band)
  );
};
