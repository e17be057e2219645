// The badges of the factions: an emblem on a round plate for lists, and alone, large and white for the page to colour, behind a pilot.
import { readFileSync } from 'node:fs';
import { PAL, INK, circ, line, path, at, svg } from './ink.mjs';

const glyphs = JSON.parse(readFileSync(new URL('../icons/glyphs.json', import.meta.url)));
const M = PAL.material, B = PAL.base;
export const CAMPS = {
  none: ['person', M.steel], pilotage: ['ship-wheel', M.navy], drydock: ['gear-hammer', M.buoy], light: ['lighthouse', M.brass],
  ferry: ['wave-crest', M.teal], salvage: ['harpoon-trident', B.coral], isles: ['seagull', B.glass], institute: ['radar-sweep', M.steel],
};
const emblem = (name, size, fill) => at(-size / 2, -size / 2, `<g transform="scale(${size / 512})">${path(glyphs[name], fill)}</g>`);

export const campBadge = ([name, colour]) => svg([-36, -36, 72, 72],
  path(circ(0, 0, 32), colour) + line(circ(0, 0, 32), INK, 3) + line(circ(0, 0, 27), B.foam, 1.5) + emblem(name, 38, B.foam));
export const campBackdrop = ([name]) => svg([-200, -200, 400, 400], emblem(name, 390, '#FFFFFF'));
