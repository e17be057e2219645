// The emblems of the guilds, white for the page to colour.
import { readFileSync } from 'node:fs';
import { path, at, svg } from './ink.mjs';

const glyphs = JSON.parse(readFileSync(new URL('../icons/glyphs.json', import.meta.url)));
const SIZE = 390;

export const CAMPS = {
  none: 'person', pilotage: 'ship-wheel', drydock: 'gear-hammer', light: 'lighthouse', ferry: 'wave-crest',
  salvage: 'harpoon-trident', isles: 'seagull', institute: 'radar-sweep',
};

export const camp = glyph =>
  svg(
    [-200, -200, 400, 400],
    at(-SIZE / 2, -SIZE / 2, `<g transform="scale(${SIZE / 512})">${path(glyphs[glyph], '#FFFFFF')}</g>`),
  );
