// The machines that the works offer to build, each also as the drawing it is built from.
import { INK, lin, line, path, rp, box, PAL } from './ink.mjs';
import { PIECES, SETS, pick } from '../mecha/catalogue.mjs';
import { assemble } from './mecha.mjs';

const BOX = [-180, -372, 430, 392], LINE = '#DBF5FF', SHEET = '#3A76A6', B = PAL.base;
const KINDS = ['legs', 'body', 'weapon', 'bag'];
const named = set => Object.fromEntries(KINDS.map(kind => [kind, PIECES[kind].find(piece => piece.id === `${kind}_${set}`)]));
const MACHINES = { tern: named('tern'), puffin: named('puffin'), cormorant: named('cormorant'), kittiwake: pick(SETS.kittiwake) };

/** Ink becomes a bright line, and everything else the paper that shines through. */
export const drawn = machine =>
  machine.replace(/#[0-9a-f]{6}\b/gi, colour => (colour.toUpperCase() === INK.toUpperCase() ? LINE : SHEET));

const grid = () => line('M0 0V21H21', '#FFFFFF', 1, 'opacity=".16"');

const crate = () =>
  path(box(0, 0, 54, 54, 4), '#FFFFFF', `stroke="${INK}" stroke-width="3"`)
  + line('M10 8v38M20 8v38M34 8v38M44 8v38', INK, 2, 'opacity=".3"');

const sheet = () => path(rp([[0, 8, 8], [72, 0, 3], [80, 70, 3], [8, 80, 8]]), '#2B6CA3', `stroke="${INK}" stroke-width="3"`);
const spark = () => path('M0-13L3-3 13 0 3 3 0 13-3 3-13 0-3-3z', B.foam);

const dusk = () => {
  const [id, ramp] = lin([[0, '#F7A98A'], [1, '#FFE3B0']]);
  return ramp + path('M0 0h8v260H0z', `url(#${id})`);
};

/** Name: view box, drawing, and how far it reaches beyond the thing itself. */
export const BUILDING = {
  ...Object.fromEntries(
    Object.entries(MACHINES).flatMap(([n, set]) => [
      [`works_${n}`, [BOX, () => assemble(set)]],
      [`works_${n}_plan`, [BOX, () => drawn(assemble(set))]],
    ]),
  ),
  works_dusk: [[0, 0, 8, 260], dusk], works_grid: [[0, 0, 21, 21], grid], works_crate: [[-3, -3, 60, 60], crate, 3],
  works_sheet: [[-3, -3, 86, 86], sheet], works_spark: [[-14, -14, 28, 28], spark],
};
