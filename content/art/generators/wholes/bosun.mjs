// Crane, street lamp and ice cream van at work at once: the jib is up with the dinner bell, the lamp has opened like a
// sunflower, and a cone keeps the balance.
import { PAL, INK, rp, sp, circ, path, line, at, plate, times, f } from '../ink.mjs';
import { legs, body, weapon, armor, bolt, groove, joint, loadline, tyre } from '../mecha.mjs';
import { LIVERY } from '../../mecha/catalogue.mjs';
import { SMALL, FLAT } from '../suits/fittings.mjs';
import { whole } from './figure.mjs';

const M = PAL.material, B = PAL.base, C = LIVERY.bosun, WAFER = '#D99A4E', CREAM = '#FFF3DC';

const cone = () =>
  plate(rp([[-26, 0, 4], [26, 0, 4], [3, 66, 4], [-3, 66, 4]]), WAFER, {
    s: 7,
    in: line(times(6, i => `M${-50 + i * 16} 0l50 66M${50 - i * 16} 0l-50 66`), '#A96A35', 2.2),
  })
  + plate(
    sp([
      [-32, 2], [-30, -16], [-18, -22], [-20, -38], [-4, -46], [4, -64, 1], [12, -44], [22, -34], [20, -22], [32, -14], [32, 2],
      [0, 9],
    ]),
    CREAM,
    {
      s: 7,
      in: line('M-26-8Q0 6 30-10M-18-28Q2-16 21-30', '#E7B9A2', 3.4),
    },
  )
  + plate(circ(6, -62, 8), B.coral, SMALL);

const bell = () =>
  line('M0-26V-8', INK, 4)
  + plate(sp([[-6, -10], [6, -10], [14, 4], [17, 24, 1], [-17, 24, 1], [-14, 4]]), M.brass, { s: 5 })
  + plate(circ(0, 28, 5), M.gun, FLAT)
  + line('M-16 18h32', INK, 2);

/** Seen from the joint on her back; it leans over her head. */
const FOOT = [-92, -22], TIP = [196, -134];
const on = (t, off) => [FOOT[0] + (TIP[0] - FOOT[0]) * t + off * 0.36, FOOT[1] + (TIP[1] - FOOT[1]) * t + off * 0.93];
const jib = () => {
  const chord = (off, w) => [on(0, off * w), on(1, off * 0.45)].map(p => p.map(f).join(' ')).join('L');
  const web = times(11, i => `${i ? 'L' : 'M'}${on(i / 10, (i % 2 ? -1 : 1) * (13 - i * 0.7)).map(f).join(' ')}`);
  return (
    line(`${web}M${chord(-13, 1)}M${chord(13, 1)}`, INK, 10)
    + line(web, M.steel, 3.4)
    + line(`M${chord(-13, 1)}M${chord(13, 1)}`, B.coral, 5.4)
  );
};

const crane = () => ({
  sockets: { fire_1: TIP },
  parts: [
    { layer: 'Bag', bone: 'bell', parent: 'jib', pivot: TIP, draw: at(TIP[0], TIP[1] + 22, bell(), 1.1) },
    { layer: 'Bag', bone: 'cone', parent: 'jib', pivot: FOOT, draw: at(FOOT[0] - 4, FOOT[1] + 14, cone(), 1, 8) },
    {
      layer: 'Bag', bone: 'jib', parent: 'bag', pivot: [-12, -56],
      draw: jib() + plate(circ(...TIP, 9), M.gun, SMALL) + plate(circ(...on(0.02, 0), 10), M.gun, SMALL),
    },
    {
      layer: 'Bag', bone: 'bag', parent: 'body', pivot: [0, 0],
      draw: plate(rp([[-30, -66, 5], [6, -70, 5], [8, 22, 8], [-36, 26, 8]]), C.main, { s: 8 }) + joint(-12, -54, 12)
        + tyre(-16, 0, 13),
    },
  ],
});

/** The mirrors of the street lamp open round the lens. */
const sunflower = c => ({
  muzzle: [106, -8],
  draw: [[-1, 1.12, 62], [-1, 0.9, 30], [1, 0.9, -30], [1, 1.12, -62]]
    .map(([side, k, turn]) =>
      at(
        60,
        -8 + side * 16,
        plate(sp([[-4, -10, 1], [26, -17], [58, 0, 1], [26, 17], [-4, 10, 1]]), M.buoy, {
          s: 4,
          in: path(sp([[4, -5, 1], [28, -9], [46, 0, 1], [28, 9], [4, 5, 1]]), '#FFF0B0'),
        }),
        k,
        -turn,
      )
    )
    .join('')
    + plate(rp([[-42, -26, 8], [42, -32, 6], [46, 16, 6], [-38, 18, 8]]), c.main, { s: 8 })
    + plate(rp([[40, -38, 5], [58, -38, 5], [58, 22, 5], [40, 22, 5]]), M.brass, { s: 4 })
    + plate(rp([[58, -34, 3], [84, -30, 8], [100, -8, 10], [84, 14, 8], [58, 18, 3]]), PAL.damage.energy, {
      s: 6, h: 2,
      in: path('M62-44h6v76h-6zM74-44h6v76h-6z', '#FFFFFF', 'opacity=".55"'),
    })
    + groove('M-26-16h52M-26-5h52')
    + loadline(2, 6, 6, B.foam)
    + bolt(-30, 8)
    + bolt(32, 8),
});

export const bosun = () =>
  whole('suit_bosun', {
    legs: legs('legs', 'medium', C),
    body: body('body', 'medium', C),
    weapon: weapon('weapon', 'sunflower', C, { shape: 'round', damage: 'energy', form: sunflower }),
    bag: crane(),
    armor: armor('armor', 'fender', C),
  });
