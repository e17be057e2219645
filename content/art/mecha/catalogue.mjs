// Every equipment piece of the kit. A new piece is one more line: kind, weight or form, three colours.
import { PAL } from '../generators/ink.mjs';
import { legs, body, weapon, bag, armor } from '../generators/mecha.mjs';
import { bollardLeg, bollardBody, stamp, hatch, locker } from '../generators/bollard.mjs';
import { rangeGun, flagLocker, ricePuffer, teaUrn, flareTube } from '../generators/gear.mjs';
const M = PAL.material, B = PAL.base;
export const LIVERY = { kittiwake: { main: M.hull, trim: M.navy, accent: B.coral }, bosun: { main: M.buoy, trim: M.navy, accent: B.coral }, breakwater: { main: M.teal, trim: '#D9D3C4', accent: M.buoy },
  puffin: { main: M.gun, trim: M.hull, accent: B.coral }, heron: { main: M.navy, trim: M.steel, accent: B.buoy }, steward: { main: M.teal, trim: M.hull, accent: B.coral },
  bollard: { main: '#6F7B9B', trim: M.rubber, accent: M.buoy } };
const { kittiwake: k, bosun: b, breakwater: w, puffin: p, heron: h, steward: s, bollard: o } = LIVERY;
export const PIECES = {
  legs: [legs('legs_kittiwake', 'light', k), legs('legs_bosun', 'medium', b), legs('legs_breakwater', 'heavy', w), legs('legs_puffin', 'light', p), legs('legs_heron', 'light', h), legs('legs_steward', 'medium', s),
    legs('legs_bollard', 'heavy', o, bollardLeg)],
  body: [body('body_kittiwake', 'light', k), body('body_bosun', 'medium', b), body('body_breakwater', 'heavy', w), body('body_puffin', 'light', p), body('body_heron', 'light', h), body('body_steward', 'medium', s),
    body('body_bollard', 'heavy', o, bollardBody)],
  weapon: [weapon('weapon_harpoon', 'harpoon', k, { shape: 'fin' }), weapon('weapon_lantern', 'lantern', b, { shape: 'round', damage: 'energy' }), weapon('weapon_anchor', 'anchor', w, { shape: 'block', off: 'shield', gc: { main: M.coral, trim: M.navy, accent: M.buoy } }), weapon('weapon_eel', 'eel', { ...k, main: M.steel }, { shape: 'round', damage: 'electric' }),
    weapon('weapon_puffin', 'flare', p, { shape: 'round', damage: 'energy', form: flareTube }), weapon('weapon_heron', 'range', h, { shape: 'fin', form: rangeGun }), weapon('weapon_steward', 'puffer', s, { shape: 'block', form: ricePuffer }),
    weapon('weapon_bollard', 'stamp', o, { shape: 'round', off: 'shield', form: stamp, offForm: hatch })],
  bag: [bag('bag_sail', 'sail', k), bag('bag_jets', 'jets', b), bag('bag_crate', 'crate', { ...w, main: M.rust }), bag('bag_crane', 'crane', b), bag('bag_bollard', 'locker', o, locker),
    bag('bag_heron', 'flags', h, flagLocker), bag('bag_steward', 'urn', s, teaUrn), bag('bag_puffin', 'jets', p)],
  armor: [armor('armor_bow', 'bow', k), armor('armor_fender', 'fender', b), armor('armor_plate', 'plate', w)],
};
export const SETS = {
  kittiwake: { legs: 0, body: 0, weapon: 0, bag: 0, armor: 0 }, bosun: { legs: 1, body: 1, weapon: 1, bag: 3, armor: 1 }, breakwater: { legs: 2, body: 2, weapon: 2, bag: 2, armor: 2 },
};
export const pick = (s, pilot, look) => ({ ...Object.fromEntries(Object.entries(s).map(([n, i]) => [n, PIECES[n][i]])), pilot, look });
