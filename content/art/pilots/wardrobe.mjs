// Second outfits. An outfit is her line of the roster with other clothes: she keeps her face, and mostly her hair.
import { PAL } from '../generators/ink.mjs';
import { HAIR, EXTRA, ARMS, skinRamp } from '../generators/pilot.mjs';
import * as W from '../generators/crew/wardrobe.mjs';
import * as S from '../generators/crew/seasons.mjs';
import * as oath from '../generators/crew/oath.mjs';
import { ROSTER } from './roster.mjs';

for (const part of [W, S]) {
  Object.assign(HAIR, part.HAIR);
  Object.assign(EXTRA, part.EXTRA);
  Object.assign(ARMS, part.ARMS);
}
Object.assign(EXTRA, oath.EXTRA);

const M = PAL.material, B = PAL.base, WOOD = '#B9804F', { DRESS, SHOES, SLEEVES } = W;

const wears = (id, name, outfit, extra, pose, more = {}) => {
  const pilot = ROSTER.find(s => s.id === id);
  // No legs named: bare from the knee down, as befits a beach; and then no gloves either.
  const bare = outfit.legs ? {} : { legs: pilot.skin, glove: pilot.skin, shoe: SHOES.low(skinRamp(pilot.skin)) };
  return { ...pilot, id: `${id}_${name}`, outfit: { inner: B.foam, ...bare, ...outfit }, extra, pose, ...more };
};

export const WARDROBE = [
  wears(
    'mio', 'rain',
    {
      cut: 'coat', dress: DRESS.raincoat, main: B.buoy, trim: M.navy, accent: B.coral, legs: '#39415F', boot: B.coral,
      shoe: SHOES.wellies, sleeve: SLEEVES.plain(B.buoy, B.foam, 1.1),
    },
    'headset', 'firstrain',
  ),
  wears(
    'wren', 'wheat',
    {
      cut: 'vest', dress: DRESS.dungarees, main: M.olive, trim: M.olive, accent: B.coral, inner: '#7FA9C9', legs: M.olive,
      boot: '#8A5F48', sleeve: W.rolled('#7FA9C9'),
    },
    'strawhat', 'harvest',
  ),
  wears(
    'yun', 'blanket',
    {
      cut: 'coat', dress: DRESS.quilt, main: '#F4F1FA', trim: '#F7C6D4', accent: B.buoy, band: '#7A4E8E', legs: '#F7D9DE',
      boot: '#FFFFFF', shoe: SHOES.clouds('#F7D9DE'), sleeve: SLEEVES.pyjamas('#F7D9DE'),
    },
    'sleepmask', 'doze',
  ),
  wears(
    'sable', 'sunday',
    {
      cut: 'coat', dress: DRESS.sunday, main: '#F6EEDD', trim: '#F6EEDD', accent: B.coral, bottom: '#6F8FC0', legs: M.navy,
      boot: '#7A4E3C', shoe: SHOES.low(M.navy), sleeve: SLEEVES.under('#F6EEDD', '#E2D6BE', '#CF9C62'), cape: '#CF9C62',
      behind: W.BEHIND.cape,
    },
    'beret', 'sunday',
  ),
  wears(
    'tamsin', 'swell',
    {
      cut: 'coat', dress: DRESS.rashguard, main: M.teal, trim: M.navy, accent: B.buoy, band: B.coral, bottom: M.navy,
      legs: '#2C3656', boot: B.buoy, shoe: SHOES.low('#2C3656', B.buoy), sleeve: SLEEVES.plain(M.navy, B.buoy, 0.74),
    },
    'salt', 'swell', { style: 'brine' },
  ),
  wears(
    'oda', 'banquet',
    {
      cut: 'coat', dress: DRESS.gown, main: '#A8324A', trim: M.teal, accent: M.brass, legs: '#4A2A3E', boot: M.brass,
      shoe: SHOES.low('#4A2A3E', M.brass), sleeve: SLEEVES.guards('#A8324A', M.teal),
    },
    'peonies', 'serve',
  ),
  wears(
    'halle', 'trolley',
    {
      cut: 'vest', dress: S.DRESS.vendor, worn: S.WORN.tray, main: B.foam, trim: B.deep, accent: B.buoy, bottom: B.coral,
      boot: B.coral, sleeve: W.rolled(B.foam),
    },
    'traincap', 'vend', { style: 'flap' },
  ),
  wears(
    'finn', 'press',
    {
      cut: 'vest', dress: S.DRESS.reporter, main: M.teal, trim: M.teal, accent: '#BFE3DE', bottom: B.sand, boot: B.coral,
      sleeve: W.rolled(B.foam),
    },
    'parasol', 'snap',
  ),
  wears(
    'vivi', 'lifeguard',
    {
      cut: 'coat', dress: S.DRESS.lifeguard, behind: S.BEHIND.lifebuoy, main: B.coral, trim: B.foam, accent: B.buoy,
      bottom: M.navy, boot: B.buoy, sleeve: SLEEVES.plain(B.coral, B.foam, 1.16),
    },
    'eyeshade', 'guard',
  ),
  wears(
    'ember', 'ice',
    {
      cut: 'vest', dress: S.DRESS.happi, main: '#5AA9D6', trim: B.foam, accent: B.coral, bottom: M.navy, boot: WOOD,
      sleeve: S.festival('#5AA9D6', '#FFFFFF'),
    },
    'icebag', 'chill',
  ),
  wears(
    'lumi', 'squid',
    {
      cut: 'vest', dress: S.DRESS.linen, main: '#FFFDF6', trim: '#5B7FB0', accent: B.buoy, boot: WOOD,
      sleeve: W.rolled('#FFFDF6'),
    },
    'kerchief', 'grill',
  ),
  wears(
    'ruby', 'newyear',
    {
      cut: 'coat', dress: S.DRESS.padded, main: '#D2364A', trim: B.foam, accent: B.buoy, bottom: '#4B5F92', legs: M.navy,
      boot: '#8A5F48', shoe: SHOES.clouds(M.navy), sleeve: SLEEVES.guards('#D2364A', M.navy, 1.22),
    },
    'sealed', 'allnight',
  ),

  // For the day on which she signs to sail together.
  ...ROSTER.map(pilot => wears(pilot.id, 'oath', oath.oathOf(pilot), 'oath', 'relax', { tilt: 0 })),
];
