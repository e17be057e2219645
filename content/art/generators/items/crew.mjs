// What carries a pilot's face: the stub of her ticket, and the letter that says she is coming aboard.
import { INK, LW, mix, rp, box, path, line, at, clip } from '../ink.mjs';
import { pilotLayers } from '../pilot.mjs';
import { B, PAPER, pl, leaf, seal } from './kit.mjs';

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

/** Her own colours: her paper is pale, her band strong. */
const colours = ({ outfit, hair }) => {
  const strong = outfit.accent === B.foam ? outfit.trim : outfit.accent;
  return { band: strong, wall: mix(hair.base ?? hair, '#FFFFFF', 0.72) };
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
