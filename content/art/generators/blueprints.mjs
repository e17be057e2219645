// The sheets on which the base is drawn: a machine, the house, the way to go.
import { INK, line, path, rp, circ, at, PAL } from './ink.mjs';
import { SETS, pick } from '../mecha/catalogue.mjs';
import { assemble } from './mecha.mjs';
import { drawn } from './building.mjs';
import { harbour } from './room.mjs';
import * as Mp from './map.mjs';

const PALE = '#BFE3F6', B = PAL.base;
const works = () => at(0, 0, drawn(assemble(pick(SETS.bosun, null), { armA: -6 })), 1.42);
const house = () => at(0, 0, drawn(harbour([['bridge', 'bunks', 'galley'], ['workshop', 'garden', 'radio']])), 0.5);

const voyage = () =>
  [[-230, -130, 0, 1.3], [-20, -30, 1, 1.5], [250, -150, 2, 1.2], [-200, 130, 3, 1.2], [210, 120, 4, 1.4]]
    .map(([x, y, i, s]) => at(x, y, drawn(Mp.isle(i % Mp.ISLES.length)), s))
    .join('')
  + line(
    'M-250 -110C-160 -190 -90 -60 -20 -30S150 -220 250 -140M-20 -30C60 60 130 40 210 110',
    PALE, 3, 'stroke-dasharray="4 11"',
  )
  + at(-20, 178, drawn(Mp.rose()), 0.8);

const paw = (x, y, r) =>
  at(
    x, y,
    path(circ(0, 0, 9, 7), PALE)
      + [[-10, -9], [-4, -14], [4, -14], [10, -9]].map(([a, b]) => path(circ(a, b, 3.4, 4.2), PALE)).join(''),
    1, r,
  );

const paws = () =>
  [[16, 62, 60], [56, 34, 62], [90, 56, 56], [134, 22, 58], [172, 46, 52], [212, 10, 50]].map(print => paw(...print)).join('');

const stain = () =>
  line('M50 40a44 40 0 1 1 30 8', '#E8C89A', 6, 'opacity=".7"') + line('M44 28a40 37 0 1 1 40 14', '#E8C89A', 2, 'opacity=".8"');

const octagon = r =>
  rp(
    Array.from({ length: 8 }, (_, i) => {
      const a = ((i + 0.5) * Math.PI) / 4;
      return [r * Math.cos(a), r * Math.sin(a)];
    }),
    3,
  );

const node = (fill, heart) =>
  path(octagon(35), '#08203C', 'transform="translate(0 6)" opacity=".5"')
  + path(octagon(35), INK)
  + path(octagon(32), fill)
  + (heart ? path(octagon(27), heart) : '');

const NODE = [-42, -42, 84, 88];

/** Name: view box and drawing. */
export const BLUEPRINTS = {
  blueprint_works: [[-260, -530, 600, 560], works], blueprint_house: [[-60, -340, 710, 470], house],
  blueprint_voyage: [[-420, -290, 840, 560], voyage], blueprint_paws: [[0, -14, 230, 92], paws],
  blueprint_stain: [[20, -50, 110, 110], stain],
  blueprint_node_0: [NODE, () => node('#2B5F90')],
  blueprint_node_1: [NODE, () => node('#3F7FB0')],
  blueprint_node_2: [NODE, () => node(B.foam, '#FFE9B3')],
  blueprint_chosen: [[-52, -52, 104, 104], () => path(octagon(49), B.coral, 'opacity=".35"') + line(octagon(41), B.coral, 5)],
};
