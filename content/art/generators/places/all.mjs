// The battle scenes of all areas: a biome of the palette that has a recipe here is drawn after it.
import { BAY } from './bay.mjs';
import { HIGH_ISLES } from './highisles.mjs';
import { EBB_LINE } from './ebbline.mjs';
import { SUNKEN_CITY } from './sunkencity.mjs';
import { WHALEBONE } from './whalebone.mjs';
import { SMOKERS } from './smokers.mjs';
import { MIRROR_FLATS } from './mirrorflats.mjs';
import { TIDEGATE } from './tidegate.mjs';
import { SEASONS } from './seasons.mjs';
import { SHORE } from './shore.mjs';

export const PLACES = {
  ...BAY, ...HIGH_ISLES, ...EBB_LINE, ...SUNKEN_CITY, ...WHALEBONE, ...SMOKERS, ...MIRROR_FLATS, ...TIDEGATE,
  ...SEASONS,
  ...SHORE,
};
