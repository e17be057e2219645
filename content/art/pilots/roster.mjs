// The pilots of the kit. A new pilot is one more entry: pick a hair style, colours, an outfit cut and an extra.
import { PAL } from '../generators/ink.mjs';
import { HAIR, EXTRA, ARMS } from '../generators/pilot.mjs';
import { BEHIND, CARRIED } from '../generators/crew/first.mjs';
import * as watch from '../generators/crew/watch.mjs';
import * as voyagers from '../generators/crew/voyagers.mjs';
import * as visitors from '../generators/crew/visitors.mjs';
import * as dockside from '../generators/crew/dockside.mjs';

for (const crew of [watch, voyagers, visitors, dockside]) {
  Object.assign(HAIR, crew.HAIR);
  Object.assign(EXTRA, crew.EXTRA);
  Object.assign(ARMS, crew.ARMS);
}

const P = PAL.pilot, M = PAL.material, B = PAL.base;

const deck = (main, trim, accent, o = {}) => ({
  cut: 'deck', main, trim, accent, inner: B.foam, bottom: trim, legs: '#39415F', boot: main, ...o,
});

const coat = (main, trim, accent, o = {}) => ({
  cut: 'coat', main, trim, accent, inner: B.foam, bottom: trim, legs: '#4A4668', boot: trim, ...o,
});

const vest = (main, legs, accent, o = {}) => ({
  cut: 'vest', main, trim: legs, accent, inner: B.foam, bottom: legs, legs, boot: M.rubber, ...o,
});

const who = (id, name, latin, style, hair, eye, skin, eyeShape, outfit, extra, pose, tilt = 0) => ({
  id, name, latin, style, hair: P.hair[hair], eye: P.eyes[eye], skin: P.skin[skin], eyeShape, outfit, extra, pose, tilt,
});

export const ROSTER = [
  who(
    'mio', '洋澪', 'MIO', 'bob', 'coral', 'sea', 'pale', 'round',
    deck(B.foam, M.navy, B.coral, { behind: BEHIND.mio, worn: CARRIED.mio }),
    'headset', 'hip', -4,
  ),
  who(
    'wren', '麥穗', 'WREN', 'pony', 'wheat', 'green', 'warm', 'sharp',
    vest(M.buoy, M.olive, B.coral, { behind: BEHIND.wren, worn: CARRIED.wren }),
    'goggles', 'hip', 3,
  ),
  who(
    'yun', '雲朵', 'YUN', 'twin', 'rose', 'violet', 'pale', 'round',
    deck('#F7D9DE', '#7A4E8E', B.buoy, { inner: '#FFFFFF', behind: BEHIND.yun }),
    'none', 'relax', 5,
  ),
  who(
    'sable', '墨汐', 'SABLE', 'long', 'ink', 'amber', 'pale', 'soft',
    coat(M.navy, '#2A3355', B.buoy, { inner: '#E9EDF4', bottom: '#5A6DA0', worn: CARRIED.sable }),
    'cap', 'relax',
  ),
  who(
    'tamsin', '浪花', 'TAMSIN', 'crop', 'foam', 'rose', 'deep', 'sharp',
    vest(B.coral, '#4B5877', B.buoy, { inner: '#2C3656', behind: BEHIND.tamsin }),
    'visor', 'salute', 4,
  ),
  who(
    'oda', '茶渡', 'ODA', 'braid', 'brown', 'steel', 'tan', 'soft',
    coat(M.teal, B.foam, B.coral, { inner: '#F5E7C8', bottom: '#2B5B73', boot: '#7A4E3C', worn: CARRIED.oda }),
    'clip', 'hip', -5,
  ),
  who(
    'ruby', '朱印', 'RUBY', 'bob', 'plum', 'rose', 'warm', 'soft',
    deck(B.salt, B.deep, B.coral, { worn: CARRIED.ruby }),
    'clip', 'relax', 2,
  ),
  who(
    'azalea', '杜鵑', 'AZALEA', 'trail', 'rose', 'green', 'tan', 'soft',
    coat(M.steel, M.navy, B.coral, { worn: watch.WORN.guide }),
    'flower', 'guide', -2,
  ),
  who('angie', '量角', 'ANGIE', 'level', 'wheat', 'sea', 'pale', 'round', deck(B.foam, M.gun, B.buoy), 'spirit', 'survey', 6),
  {
    ...who(
      'bibi', '雙心', 'BIBI', 'heart', 'rose', 'steel', 'warm', 'soft',
      vest(B.glass, M.moss, B.coral),
      'hearts', 'weigh', -3,
    ),
    hair: '#C88C86',
  },
  who(
    'daphne', '浮游', 'DAPHNE', 'drift', 'glass', 'violet', 'warm', 'sleepy',
    coat(B.tide, B.deep, B.glass),
    'none', 'shelter', -6,
  ),
  {
    ...who(
      'ember', '柴火', 'EMBER', 'flame', 'rose', 'amber', 'warm', 'sharp',
      deck(B.coral, M.gun, B.buoy, { worn: watch.WORN.singed }),
      'none', 'strike', 3,
    ),
    hair: '#E2647C',
  },
  who(
    'halle', '月台', 'HALLE', 'even', 'wheat', 'violet', 'pale', 'soft',
    coat(B.coral, B.deep, B.buoy, { worn: watch.WORN.whistle }),
    'railcap', 'usher',
  ),
  who(
    'lumi', '螢橋', 'LUMI', 'shade', 'foam', 'violet', 'pale', 'round',
    coat(B.deep, M.brass, B.buoy, { worn: watch.WORN.torches, bottom: '#4B5F92', boot: '#6B4A52' }),
    'bulb', 'watch', 4,
  ),
  who(
    'poma', '石榴', 'POMA', 'puffs', 'coral', 'green', 'tan', 'round',
    vest(M.rust, M.gun, B.coral, { worn: voyagers.WORN.poma }),
    'bows', 'cradle', 5,
  ),
  who(
    'noon', '正午', 'NOON', 'loops', 'ink', 'steel', 'tan', 'sharp',
    coat(M.navy, B.abyss, B.coral, { inner: '#E9EDF4', bottom: M.navy, glove: B.foam, worn: voyagers.WORN.noon }),
    'kepi', 'twelve',
  ),
  who(
    'penny', '銅板', 'PENNY', 'bunches', 'brown', 'sea', 'warm', 'round',
    vest(M.brass, M.navy, B.coral, { worn: voyagers.WORN.penny }),
    'coinclip', 'toss', -4,
  ),
  who(
    'netta', '漏網', 'NETTA', 'tucked', 'plum', 'green', 'tan', 'sharp',
    vest(M.rubber, M.teal, B.coral, { inner: '#D9E4DF', sleeves: true, worn: voyagers.WORN.netta }),
    'swimmers', 'caught', 4,
  ),
  who(
    'pascale', '百帕', 'PASCALE', 'gale', 'glass', 'steel', 'pale', 'sharp',
    coat('#8FDACB', B.deep, B.buoy, { inner: '#E9EDF4', wind: -70, worn: voyagers.WORN.pascale }),
    'thermometer', 'rain', -3,
  ),
  who(
    'regina', '掛號', 'REGINA', 'courier', 'ink', 'rose', 'warm', 'sharp',
    deck(M.moss, M.rubber, B.coral, { worn: voyagers.WORN.regina }),
    'postcap', 'delivery', 3,
  ),
  who(
    'nea', '小滿', 'NEA', 'loose', 'wheat', 'sea', 'warm', 'soft',
    coat(M.navy, B.foam, B.glass, { bottom: '#5A6DA0', boot: M.rubber, hem: voyagers.WET, worn: voyagers.WORN.nea }),
    'loosebow', 'teatime', -6,
  ),
  who(
    'vivi', '萬力', 'VIVI', 'sprout', 'brown', 'amber', 'warm', 'sharp',
    vest(M.buoy, M.gun, B.coral, { inner: B.foam, worn: dockside.WORN.vivi }),
    'eyeshade', 'shoulder', -3,
  ),
  who(
    'finn', '招領', 'FINN', 'crook', 'glass', 'rose', 'pale', 'round',
    deck(B.sand, M.teal, B.coral, { worn: dockside.WORN.finn }),
    'claim', 'returns', 5,
  ),
  who(
    'abby', '九孔', 'ABBY', 'whorl', 'ink', 'sea', 'deep', 'round',
    vest(M.olive, M.rubber, B.buoy, { inner: M.olive, worn: dockside.WORN.abby }),
    'abalone', 'share', -5,
  ),
];

// They come for a festival, from the harbour next door, and bring no suits.
const visitor = (cut, main, trim, o) => cut(main, trim, B.glass, { band: B.glass, boot: M.rubber, ...o });

export const VISITORS = [
  who(
    'yoka', '扁擔', 'YOKA', 'palm', 'brown', 'amber', 'deep', 'sharp',
    visitor(vest, B.tide, M.gun, { inner: B.tide, worn: visitors.WORN.yoka }),
    'none', 'pole', 3,
  ),
  who(
    'mara', '沙鈴', 'MARA', 'curtain', 'rose', 'violet', 'pale', 'soft',
    visitor(coat, B.deep, M.navy, { worn: visitors.WORN.mara }),
    'phones', 'sieve', 4,
  ),
  who(
    'sally', '薄鹽', 'SALLY', 'slab', 'foam', 'steel', 'warm', 'sharp',
    visitor(deck, B.foam, B.tide, { worn: visitors.WORN.sally }),
    'ladle', 'taste', -5,
  ),
  who(
    'farrah', '遠足', 'FARRAH', 'pennant', 'coral', 'sea', 'tan', 'round',
    visitor(coat, M.hull, B.tide, { wind: -90, worn: visitors.WORN.farrah }),
    'lookout', 'wave', -4,
  ),
  who(
    'omi', '伴手', 'OMI', 'curls', 'wheat', 'green', 'warm', 'round',
    visitor(deck, B.sand, M.teal, { worn: visitors.WORN.omi }),
    'wrapping', 'secret', 6,
  ),
];
