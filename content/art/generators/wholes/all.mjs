import { kittiwake } from './kittiwake.mjs';
import { heron } from './heron.mjs';
import { bosun } from './bosun.mjs';
import { steward } from './steward.mjs';
import { breakwater } from './breakwater.mjs';
import { springtide } from './springtide.mjs';

/** What a suit becomes when it is switched on. */
export const ALL = [kittiwake, heron, bosun, steward, breakwater, springtide].map(draw => draw());
