import { kittiwake } from './kittiwake.mjs';
import { heron } from './heron.mjs';
import { bosun } from './bosun.mjs';
import { steward } from './steward.mjs';
import { breakwater } from './breakwater.mjs';
import { springtide } from './springtide.mjs';
import { gantry } from './gantry.mjs';
import { gauge } from './gauge.mjs';
import { pigeon } from './pigeon.mjs';
import { keeper } from './keeper.mjs';
import { conductor } from './conductor.mjs';
import { noongun } from './noongun.mjs';
import { tern } from './tern.mjs';
import { deckhand } from './deckhand.mjs';
import { bollard } from './bollard.mjs';
import { puffin } from './puffin.mjs';
import { tetrapod } from './tetrapod.mjs';
import { cormorant } from './cormorant.mjs';
import { albatross } from './albatross.mjs';

/** What a suit becomes when it is switched on. */
export const ALL = [
  kittiwake, heron, bosun, steward, breakwater, springtide, gantry, gauge, pigeon, keeper, conductor, noongun,
  tern, deckhand, bollard, puffin, tetrapod, cormorant, albatross,
].map(draw => draw());
