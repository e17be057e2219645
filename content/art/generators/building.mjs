// The machines that the works offer to build, each also as the drawing it is built from.
import { INK, at, box, circ, lin, line, path, plate, rp, PAL } from './ink.mjs';
import { PIECES, SETS, pick } from '../mecha/catalogue.mjs';
import { assemble } from './mecha.mjs';

const BOX = [-180, -372, 430, 392], LINE = '#DBF5FF', SHEET = '#3A76A6', B = PAL.base;
const KINDS = ['legs', 'body', 'weapon', 'bag'];
const named = set => Object.fromEntries(KINDS.map(kind => [kind, PIECES[kind].find(piece => piece.id === `${kind}_${set}`)]));
const WHOLE = ['tern', 'puffin', 'cormorant', 'steward', 'conductor', 'noongun', 'heron', 'gantry', 'pigeon'];
const MACHINES = {
  ...Object.fromEntries(WHOLE.map(set => [set, named(set)])),
  breakwater: pick(SETS.breakwater), kittiwake: pick(SETS.kittiwake),
};

/** Ink becomes a bright line, and everything else the paper that shines through. */
export const drawn = machine =>
  machine.replace(/#[0-9a-f]{6}\b/gi, colour => (colour.toUpperCase() === INK.toUpperCase() ? LINE : SHEET));

const grid = () => line('M0 0V21H21', '#FFFFFF', 1, 'opacity=".16"');

const crate = () =>
  path(box(0, 0, 54, 54, 4), '#FFFFFF', `stroke="${INK}" stroke-width="3"`)
  + line('M10 8v38M20 8v38M34 8v38M44 8v38', INK, 2, 'opacity=".3"');

/** What is in work, on its hook: somebody packed it before it was done. */
const load = () => {
  const foot = MACHINES.puffin.legs.parts.map(part => part.draw).join('');
  const plank = (y, colour) => plate(box(-128, y, 256, 40, 3), colour, { s: 6, ow: 4 });
  return (
    line('M0-420V-196', INK, 13)
    + line('M0-420V-196', '#8E97AB', 6)
    + plate(box(-26, -226, 52, 40, 8), B.buoy, { s: 6, ow: 5 })
    + line('M0-186v16q0 14 14 14t14-12', INK, 15)
    + line('M0-186v16q0 14 14 14t14-12', '#C5D0DE', 7)
    + line('M8-160L-120-44M8-160L120-44', INK, 11)
    + line('M8-160L-120-44M8-160L120-44', '#D9B072', 5)
    + at(48, -84, foot, 0.9, 168)
    + [-46, -6, 34, 74].map((y, i) => plank(y, i % 2 ? '#C98A4A' : '#D99B5A')).join('')
    + [-108, 76].map(x => plate(box(x, -52, 32, 172, 3), '#A86F3A', { s: 6, ow: 4.4 })).join('')
    + line(`${circ(-4, 34, 30)}M-52 34h96`, INK, 13)
    + line(`${circ(-4, 34, 30)}M-52 34h96`, B.foam, 7)
    + line('M-40 104h30M-25 104v-18M-33-14l8-8 8 8', B.coral, 5)
  );
};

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
  works_load: [[-140, -420, 280, 550], load],
  works_sheet: [[-3, -3, 86, 86], sheet], works_spark: [[-14, -14, 28, 28], spark],
};
