// The moment of a great skill: each pilot as she sweeps in, on a screen of 1136 x 640, without the close-up's band.
// To look at one, or at an outfit of hers by its name in the wardrobe: node generators/stances/all.mjs mio rain > file.svg
import { fileURLToPath } from 'node:url';
import { f, g, at, setPrefix, svg } from '../ink.mjs';
import { ROSTER } from '../../pilots/roster.mjs';
import { WARDROBE } from '../../pilots/wardrobe.mjs';
import { halo } from './kit.mjs';
import { wearGloves } from './arms.mjs';
import { AFAR, MIDWAY, NEARBY } from './afar.mjs';
import { abby } from './abby.mjs';
import { angie } from './angie.mjs';
import { azalea } from './azalea.mjs';
import { bibi } from './bibi.mjs';
import * as daphne from './daphne.mjs';
import * as ember from './ember.mjs';
import * as finn from './finn.mjs';
import { halle } from './halle.mjs';
import * as lumi from './lumi.mjs';
import { mio } from './mio.mjs';
import * as nea from './nea.mjs';
import * as netta from './netta.mjs';
import * as noon from './noon.mjs';
import * as oda from './oda.mjs';
import * as pascale from './pascale.mjs';
import * as penny from './penny.mjs';
import { poma } from './poma.mjs';
import { regina } from './regina.mjs';
import { ruby } from './ruby.mjs';
import { sable } from './sable.mjs';
import { tamsin } from './tamsin.mjs';
import * as vivi from './vivi.mjs';
import { wren } from './wren.mjs';
import { yun } from './yun.mjs';

/**
 * place: x, y, size and turn on the screen. words: where her tool leaves the band free for her skill's name. behind, before:
 * effects that belong to her. bones: what moves by itself, as [layers, x, y, the bone it hangs on]; motions/stances.motions moves
 * them.
 */
const STANCES = {
  abby: {
    place: [246, 206, 1.08, -3], draw: abby, words: 846,
    bones: { leg: ['leg', 84, 480], hair: ['hair_back', 0, 40], cloth: ['cloak_back cloak', 0, 190] },
  },
  angie: {
    place: [312, 184, 1.2, 0], draw: angie, words: 827,
    bones: { cue: ['tool hand_near arm_near', -120, 200], hair: ['hair_back', 20, 20] },
  },
  azalea: {
    place: [288, 230, 1.21, -5], draw: azalea, words: 720,
    bones: { hand: ['hand_far arm_far', 70, 200], hair: ['hair_back', 0, 40], cloth: ['scarf', 8, 240] },
  },
  bibi: {
    place: [206, 214, 1.12, 0], draw: bibi, words: 757,
    bones: { wall: ['wall', 320, 400], hands: ['hand_far arm_near arm_far', 0, 200], hair: ['hair_back', 20, 30] },
  },
  daphne: {
    place: [318, 290, 1.2, 0], draw: daphne.daphne, words: 748, behind: () => daphne.behind() + daphne.floor(),
    bones: {
      hand: ['hand_far arm_far', 84, 136], bloom: ['behind', 400, 0], hair: ['hair_back', 20, 20],
      cloth: ['cloth', 240, -60],
    },
  },
  ember: {
    place: [284, 280, 1.08, 6], draw: ember.ember, words: 687, behind: ember.trail, before: ember.flame,
    bones: { fist: ['tool arm_near hand_near before', -60, 184], trail: ['behind', -190, -90], hair: ['hair_back', 10, 30] },
  },
  finn: {
    place: [226, 212, 1.16, 3], draw: finn.finn, words: 635, behind: finn.swing,
    bones: {
      strike: ['arm_far tool', 70, 184], hit: ['behind', 460, 60], mine: ['mine', 520, 60],
      hair: ['hair_back', 10, 20], cloth: ['scarf', 8, 240],
    },
  },
  halle: {
    place: [222, 290, 1.08, 5], draw: halle, words: 657,
    bones: {
      ticket: ['arm_far hand_far', 86, 166], jaw: ['tool', 158, 202], chips: ['chips', 400, 150],
      hair: ['hair_back', 10, 20],
    },
  },
  lumi: {
    place: [246, 212, 1.16, 0], draw: lumi.lumi, words: 686, behind: lumi.ray,
    bones: { ray: ['behind', 420, 100], hair: ['hair_back', 25, 30], cloth: ['scarf', 8, 240] },
  },
  mio: {
    place: [226, 212, 1.16, 3], draw: mio, words: 652,
    bones: {
      strike: ['arm_far tool', 70, 184], flag: ['flag', 280, 170, 'strike'], hair: ['hair_back', 18, 30],
      cloth: ['scarf', 8, 240],
    },
  },
  nea: {
    place: [236, 232, 1.2, 0], draw: nea.nea, words: 694, behind: nea.steam,
    bones: {
      glass: ['arm_far tool', 90, 200], steam: ['behind', 320, 0, 'glass'], hair: ['hair_back', 0, 30],
      cloth: ['tail ribbon', -50, 170],
    },
  },
  netta: {
    place: [226, 206, 1.08, 0], draw: netta.netta, words: 698, behind: netta.cast,
    bones: { net: ['behind', 418, 74], hair: ['hair_back', 6, 30], cloth: ['flap', 0, 200] },
  },
  noon: {
    place: [214, 262, 1.1, 0], draw: noon.noon, words: 753, behind: noon.smoke, before: noon.flash,
    bones: {
      fist: ['hand_near arm_near chain', -92, 200], watch: ['watch', -120, 240, 'fist'], gun: ['tool', 300, 200],
      smoke: ['behind', 520, 80], flash: ['before', 500, 90], hair: ['hair_back', 0, 40],
    },
  },
  oda: {
    place: [296, 290, 1.14, 0], draw: oda.oda, words: 695, behind: () => oda.burst(0), before: () => oda.burst(1),
    bones: {
      pot: ['tool', -170, -60], burst: ['behind', 330, -190], rice: ['before', 330, -190], hair: ['braid hair_back', -60, 60],
      cloth: ['scarf', 8, 240],
    },
  },
  pascale: {
    place: [236, 226, 1.2, -8], draw: pascale.pascale, words: 721, before: pascale.sparks,
    bones: { pull: ['arm_far tool hand_far arm_near hand_near', 150, 140], hair: ['hair_back', 0, 30], cloth: ['scarf', 8, 240] },
  },
  penny: {
    place: [258, 202, 1.08, 5], draw: penny.penny, words: 706, behind: penny.sweep, before: penny.glint,
    bones: { throw: ['arm_far tool before shoulder_far', 92, 196], sweep: ['behind', 92, 196], hair: ['hair_back', 0, 20] },
  },
  poma: {
    place: [212, 210, 1.2, 6], draw: poma, words: 647,
    bones: {
      throw: ['arm_far shoulder_far', 92, 196], block: ['tool', 428, -70], card: ['card', 352, -104, 'block'],
      hair: ['hair_back', 0, -60], hand: ['arm_near', -40, 300],
    },
  },
  regina: {
    place: [293, 190, 1.1, 6], draw: regina, words: 896,
    bones: { plane: ['plane', -278, -137], parcel: ['tool', 434, 280], hair: ['hair_back', 0, 0], cloth: ['scarf', 8, 240] },
  },
  ruby: {
    place: [206, 204, 1.08, 4], draw: ruby, words: 786,
    bones: {
      strike: ['arm_far tool', 70, 190], forms: ['forms', -170, -60], hair: ['hair_back', 10, 20],
      cloth: ['scarf', 8, 240],
    },
  },
  sable: {
    place: [228, 226, 1.2, 0], draw: sable, words: 698,
    bones: {
      rifle: ['arm_far arm_near ruler tool hand_far hand_near', 0, 200], hair: ['hair_back', 10, 0],
      cloth: ['scarf', 8, 220],
    },
  },
  tamsin: {
    place: [270, 226, 1.15, 9], draw: tamsin, words: 717,
    bones: { board: ['board arm_far', 230, 200], hand: ['hand_near', -152, 268], hair: ['hair_back', 0, 0] },
  },
  vivi: {
    place: [261, 316, 1.05, 0], draw: vivi.vivi, words: 662, behind: vivi.crumbs,
    bones: {
      lift: ['load arm_far shoulder_far', 90, 190], card: ['card', 20, 180], finger: ['hand_near', -174, 180],
      hair: ['hair_back', 0, 0],
    },
  },
  wren: {
    place: [226, 212, 1.16, 3], draw: wren, words: 692,
    bones: { swing: ['arm_far tool arm_near', -60, 190], hair: ['hair_back', 20, -60], cloth: ['band', -60, 250] },
  },
  yun: {
    place: [208, 240, 1.18, -12], draw: yun, words: 687,
    bones: { pistol: ['arm_far tool', 76, 176], balloon: ['balloon hand_near', -12, 340], hair: ['hair_back', 0, 0] },
  },
};

/** What the edge of the screen cuts is drawn beyond it: she slides in, and a window may be taller or wider. */
const VIEW = [-64, -106, 1580, 852], FAR_VIEW = [-64, -106, 1580, 640];

/** A point of her drawing on the screen. */
const onScreen = ([x0, y0, size, turn], [x, y]) => {
  const a = (turn * Math.PI) / 180, c = Math.cos(a) * size, s = Math.sin(a) * size;
  return [x0 + x * c - y * s, y0 + x * s + y * c];
};

/** The same layer gets the same ids in whatever outfit it is drawn, so that both can share one picture. */
const named = (name, drawing) => {
  const ids = new Map([...drawing.matchAll(/ id="([^"]+)"/g)].map(([, id], i) => [id, `${name}_${i.toString(36)}`]));
  return drawing.replace(/(?<= id="|url\(#)[^")]+/g, id => ids.get(id));
};

/** A layer that moves by itself. What is no part of her has no rim. */
const group = (name, drawing, bone, parent, pivot, more = '') =>
  g(drawing, `data-layer="${name}" data-bone="${bone}" data-parent="${parent}" data-pivot="${pivot.map(f)}"${more}`);
const effects = (all = () => []) =>
  all().map(([name, drawing, x = 0, y = 0]) => group(name, named(name, drawing), name, 'root', [x, y], ' data-light="1"'));

/** Her layers, back to front: [name, drawing]. */
function drawn(s, { draw, behind, before }) {
  setPrefix('stance_');
  wearGloves(s);
  return [['behind', behind?.()], ...draw(s), ['before', before?.()]]
    .filter(([, drawing]) => drawing)
    .map(([name, drawing]) => [name, named(name, drawing)]);
}

/** A pilot in an outfit. A layer that looks as in her usual one is empty, and names the picture of that one. */
export function stance(s) {
  const [key, outfit] = s.id.split('_'), own = STANCES[key], { place: [x, y, size, turn], bones } = own;
  const usual = new Map(outfit ? drawn( ROSTER.find(p => p.id === key), own) : []);
  const groups = drawn(s, own).map(([name, drawing]) => {
    const [bone, [, boneX, boneY, parent = 'root']] = Object.entries(bones).find(([, [layers]]) =>
      layers.split(' ').includes(name),
    ) ?? ['root', ['', 0, 0]];
    const pivot = bone === 'root' ? [0, 0] : onScreen(own.place, [boneX, boneY]), shared = usual.get(name) === drawing;
    const more =
      (name === 'behind' || name === 'before' ? ' data-light="1"' : '') + (shared ? ` data-sprite="stance_${key}_${name}"` : '');
    return group(name, shared ? '' : at(x, y, drawing, size, turn), bone, parent, pivot, more);
  });
  const around = outfit ? of =>
        effects(of).map(d =>
          d.replace(/data-layer="(\w+)"([^>]*)>.*<\/g>$/s, `data-layer="$1"$2 data-sprite="stance_${key}_$1"></g>`),
        )
    : effects;
  return svg(VIEW, [...around(MIDWAY[key]), ...groups, ...around(NEARBY[key])].join('\n'), `data-words="${own.words}"`);
}

/** What happens far from her, whatever she wears; some have nothing there. */
export const AFAR_OF = Object.fromEntries(
  Object.entries(AFAR).map(([key, all]) => [key, () => svg(FAR_VIEW, effects(all).join('\n'))]),
);

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const [key, outfit] = process.argv.slice(2), { place: [x, y, size, turn], ...own } = STANCES[key];
  const layers = drawn([...ROSTER, ...WARDROBE].find(s => s.id === (outfit ? `${key}_${outfit}` : key)), own);
  const rim = layers.filter(([name]) => name !== 'behind' && name !== 'before').map(([, drawing]) => halo(drawing));
  const her = at(x, y, [...rim, ...layers.map(([, drawing]) => drawing)].join(''), size, turn);
  process.stdout.write(svg(VIEW, [...effects(AFAR[key]), ...effects(MIDWAY[key]), her, ...effects(NEARBY[key])].join('')));
}
