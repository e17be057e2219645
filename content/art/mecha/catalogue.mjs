// Every equipment piece of the kit. A new piece is one more line: kind, weight or form, three colours.
import { PAL } from '../generators/ink.mjs';
import { legs, body, weapon, bag, armor } from '../generators/mecha.mjs';
import { bollardLeg, bollardBody, stamp, hatch, locker } from '../generators/suits/bollard.mjs';
import { pylonLeg, pylonBody, wingRifle, cableWheel } from '../generators/suits/albatross.mjs';
import { rideLeg, rideBody, rideEngine } from '../generators/suits/puffin.mjs';
import { platformLeg, cabinBody, ticketPunch, tannoy } from '../generators/suits/conductor.mjs';
import { stairLeg, lanternBody, lensRifle, spareLamp } from '../generators/suits/keeper.mjs';
import { rangeGun, flagLocker, ricePuffer, teaUrn, flareTube } from '../generators/suits/gear.mjs';
import { tetrapod } from '../generators/suits/tetrapod.mjs';
import { noongun } from '../generators/suits/noongun.mjs';
import { deckhand } from '../generators/suits/deckhand.mjs';
import { cormorant } from '../generators/suits/cormorant.mjs';
import { gauge } from '../generators/suits/gauge.mjs';
import { pigeon } from '../generators/suits/pigeon.mjs';
import { springtide } from '../generators/suits/springtide.mjs';
import { tern } from '../generators/suits/tern.mjs';
import { sparks } from '../generators/suits/sparks.mjs';
import { gantry } from '../generators/suits/gantry.mjs';
import { CHARMS } from '../generators/charms.mjs';
const M = PAL.material, B = PAL.base;

export const LIVERY = {
  kittiwake: { main: M.hull, trim: M.navy, accent: B.coral },
  bosun: { main: M.buoy, trim: M.navy, accent: B.coral },
  breakwater: { main: M.teal, trim: '#D9D3C4', accent: M.buoy },
  puffin: { main: M.gun, trim: M.hull, accent: B.coral },
  heron: { main: M.navy, trim: M.steel, accent: B.buoy },
  steward: { main: M.teal, trim: M.hull, accent: B.coral },
  bollard: { main: '#6F7B9B', trim: M.rubber, accent: M.buoy },
};

const { kittiwake: k, bosun: b, breakwater: w, puffin: p, heron: h, steward: s, bollard: o } = LIVERY;
// A livery may bring forms of its own.
Object.assign(LIVERY.puffin, { legs: rideLeg, body: rideBody, bag: rideEngine });

const albatross = { main: M.hull, trim: '#63AFA8', accent: M.navy },
  conductor = { main: M.coral, trim: M.hull, accent: M.buoy },
  keeper = { main: M.hull, trim: M.brass, accent: M.buoy };

export const PIECES = {
  legs: [
    legs('legs_kittiwake', 'light', k),
    legs('legs_bosun', 'medium', b),
    legs('legs_breakwater', 'heavy', w),
    legs('legs_puffin', 'light', p),
    legs('legs_heron', 'light', h),
    legs('legs_steward', 'medium', s),
    legs('legs_albatross', 'light', albatross, pylonLeg),
    legs('legs_conductor', 'medium', conductor, platformLeg),
    legs('legs_keeper', 'medium', keeper, stairLeg),
    legs('legs_bollard', 'heavy', o, bollardLeg),
  ],
  body: [
    body('body_kittiwake', 'light', k),
    body('body_bosun', 'medium', b),
    body('body_breakwater', 'heavy', w),
    body('body_puffin', 'light', p),
    body('body_heron', 'light', h),
    body('body_steward', 'medium', s),
    body('body_albatross', 'light', albatross, pylonBody),
    body('body_conductor', 'medium', conductor, cabinBody),
    body('body_keeper', 'medium', keeper, lanternBody),
    body('body_bollard', 'heavy', o, bollardBody),
  ],
  weapon: [
    weapon('weapon_harpoon', 'harpoon', k, { shape: 'fin' }),
    weapon('weapon_lantern', 'lantern', b, { shape: 'round', damage: 'energy' }),
    weapon('weapon_anchor', 'anchor', w, { shape: 'block', off: 'shield', gc: { main: M.coral, trim: M.navy, accent: M.buoy } }),
    weapon('weapon_albatross', 'wing', albatross, { shape: 'round', form: wingRifle }),
    weapon('weapon_conductor', 'punch', conductor, { shape: 'round', form: ticketPunch }),
    weapon('weapon_keeper', 'lens', keeper, { shape: 'round', damage: 'energy', form: lensRifle }),
    weapon('weapon_puffin', 'flare', p, { shape: 'round', damage: 'energy', form: flareTube }),
    weapon('weapon_heron', 'range', h, { shape: 'fin', form: rangeGun }),
    weapon('weapon_steward', 'puffer', s, { shape: 'block', form: ricePuffer }),
    weapon('weapon_bollard', 'stamp', o, { shape: 'round', off: 'shield', form: stamp, offForm: hatch }),
  ],
  bag: [
    bag('bag_sail', 'sail', k),
    bag('bag_crate', 'crate', { ...w, main: M.rust }),
    bag('bag_crane', 'crane', b),
    bag('bag_bollard', 'locker', o, locker),
    bag('bag_albatross', 'wheel', albatross, cableWheel),
    bag('bag_conductor', 'tannoy', conductor, tannoy),
    bag('bag_keeper', 'lamp', keeper, spareLamp),
    bag('bag_heron', 'flags', h, flagLocker),
    bag('bag_steward', 'urn', s, teaUrn),
    bag('bag_puffin', 'jets', p),
  ],
  armor: [
    armor('armor_bow', 'bow', k),
    armor('armor_fender', 'fender', b),
    armor('armor_plate', 'plate', w),
    ...Object.entries(CHARMS).map(([name, draw]) => armor(`armor_${name}`, name, k, draw)),
  ],
};

// Suits whose pieces all have forms of their own bring them along.
for (const suit of [tetrapod, noongun, deckhand, cormorant, gauge, pigeon, springtide, tern, sparks, gantry])
  suit().forEach(piece => PIECES[piece.kind].push(piece));

export const SETS = {
  kittiwake: { legs: 0, body: 0, weapon: 0, bag: 0, armor: 0 },
  bosun: { legs: 1, body: 1, weapon: 1, bag: 2, armor: 1 },
  breakwater: { legs: 2, body: 2, weapon: 2, bag: 1, armor: 2 },
};

export const pick = (s, pilot, look) => ({
  ...Object.fromEntries(Object.entries(s).map(([n, i]) => [n, PIECES[n][i]])),
  pilot, look,
});
