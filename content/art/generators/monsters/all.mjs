// Every monster and boss, area by area.
import { MONSTERS } from '../monster.mjs';
import { DOCKYARD } from './dockyard.mjs';
import { INLAND } from './inland.mjs';
import { HIGH_ISLES } from './highisles.mjs';
import { EBB_LINE } from './ebbline.mjs';
import { SUNKEN_CITY } from './sunkencity.mjs';
import { WHALEBONE } from './whalebone.mjs';
import { SMOKERS } from './smokers.mjs';
import { MIRROR_FLATS } from './mirrorflats.mjs';
import { TIDEGATE } from './tidegate.mjs';

export const CREATURES = [
  ...MONSTERS,
  ...DOCKYARD,
  ...INLAND,
  ...HIGH_ISLES,
  ...EBB_LINE,
  ...SUNKEN_CITY,
  ...WHALEBONE,
  ...SMOKERS,
  ...MIRROR_FLATS,
  ...TIDEGATE,
];
