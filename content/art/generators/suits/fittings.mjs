// What suits with forms of their own share. Same conventions as mecha.mjs.
import { line, ramp, rod } from '../ink.mjs';
import { far, piston } from '../mecha.mjs';

export const SMALL = { s: 3, h: 1.4, ow: 2.4 }, FLAT = { s: 0, h: 0, ow: 2.2 };
/** Colours of the near or the far side. */
export const tint = isFar => (isFar ? far : colour => colour);

/** A piece with some of its parts drawn anew, each from its old drawing. */
export const redraw = (piece, draws) => ({
  ...piece,
  parts: piece.parts.map(part => (draws[part.bone] ? { ...part, draw: draws[part.bone](part.draw) } : part)),
});

/** A weapon under other shoulders: cap draws one around the joint. */
export const shouldered = (weapon, cap) =>
  redraw(weapon, {
    armA: () => piston(0, 0, -14, 44, 15, false) + cap(tint(false)),
    armB: () => piston(0, 0, 6, 42, 15, true) + cap(tint(true)),
  });

export const rope = (d, colour = '#D9B877', width = 6) =>
  rod(d, colour, width) + line(d, ramp(colour).deep, width, 'stroke-dasharray="2 7" style="stroke-linecap:butt"');
