// The pilots of the kit. A new pilot is one more entry: pick a hair style, colours, an outfit cut and an extra.
import { PAL } from '../generators/ink.mjs';
const P = PAL.pilot, M = PAL.material, B = PAL.base;
const deck = (main, trim, accent, o = {}) => ({ cut: 'deck', main, trim, accent, inner: B.foam, bottom: trim, legs: '#39415F', boot: main, ...o });
const coat = (main, trim, accent, o = {}) => ({ cut: 'coat', main, trim, accent, inner: B.foam, bottom: trim, legs: '#4A4668', boot: trim, ...o });
const vest = (main, legs, accent, o = {}) => ({ cut: 'vest', main, trim: legs, accent, inner: B.foam, bottom: legs, legs, boot: M.rubber, ...o });
const who = (id, name, latin, style, hair, eye, skin, eyeShape, outfit, extra, pose, tilt = 0) => ({ id, name, latin, style, hair: P.hair[hair], eye: P.eyes[eye], skin: P.skin[skin], eyeShape, outfit, extra, pose, tilt });
export const ROSTER = [
  who('mio', '洋澪', 'MIO', 'bob', 'coral', 'sea', 'pale', 'round', deck(B.foam, M.navy, B.coral), 'headset', 'hip', -4),
  who('wren', '麥穗', 'WREN', 'pony', 'wheat', 'green', 'warm', 'sharp', vest(M.buoy, M.olive, B.coral), 'goggles', 'hip', 3),
  who('yun', '雲朵', 'YUN', 'twin', 'rose', 'violet', 'pale', 'round', deck('#F7D9DE', '#7A4E8E', B.buoy, { inner: '#FFFFFF' }), 'none', 'relax', 5),
  who('sable', '墨汐', 'SABLE', 'long', 'ink', 'amber', 'pale', 'soft', coat(M.navy, '#2A3355', B.buoy, { inner: '#E9EDF4', bottom: '#5A6DA0' }), 'cap', 'relax'),
  who('tamsin', '浪花', 'TAMSIN', 'crop', 'foam', 'rose', 'deep', 'sharp', vest(B.coral, '#4B5877', B.buoy, { inner: '#2C3656' }), 'visor', 'salute', 4),
  who('oda', '茶渡', 'ODA', 'braid', 'brown', 'steel', 'tan', 'soft', coat(M.teal, B.foam, B.coral, { inner: '#F5E7C8', bottom: '#2B5B73', boot: '#7A4E3C' }), 'clip', 'hip', -5),
  who('ruby', '朱印', 'RUBY', 'bob', 'plum', 'rose', 'warm', 'soft', deck(B.salt, B.deep, B.coral), 'clip', 'relax', 2),
];
// Those who so far only appear in the story.
export const GUESTS = [
  who('vivi', '萬力', 'VIVI', 'crop', 'brown', 'amber', 'warm', 'sharp', vest(M.buoy, M.gun, B.coral, { inner: M.buoy }), 'visor', 'salute', -3),
  who('finn', '招領', 'FINN', 'pony', 'glass', 'rose', 'pale', 'round', deck(B.sand, M.teal, B.coral), 'ribbon', 'hip', 5),
  who('abby', '九孔', 'ABBY', 'crop', 'ink', 'sea', 'deep', 'round', vest(M.olive, M.rubber, B.buoy, { inner: M.olive }), 'ribbon', 'hip', -5),
];
