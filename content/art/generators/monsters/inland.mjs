// Monsters of the areas beyond the bay, on the bones of the jelly, the fish and the urchin. Same conventions as monster.mjs.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { far, bolt, groove, hazard } from '../mecha.mjs';
import { eye, barnacles, weed, part } from '../monster.mjs';

const M = PAL.material, B = PAL.base;

/** A stall's sign that learnt to swim: tubes of light in the shape of a steaming bowl, a fish and an arrow that says where. */
const squid = () => {
  const skin = '#6F63CF', pink = PAL.damage.energy, blue = PAL.damage.electric;
  const neon = (d, colour, w = 4.6) =>
    line(d, colour, w * 2.4, 'opacity=".32"') + line(d, colour, w) + line(d, '#FFFFFF', w * 0.36);
  const arm = (name, points, colour, tip = '') =>
    part(`tentacle_${name}`, 'body', points[0], plate(taper(points, 17, 15, 4), colour, { s: 3.4, h: 1.6, ow: 2.8 }) + tip);
  const club = (x, y, colour) =>
    path(circ(x, y, 22), colour, 'opacity=".22"')
    + plate(sp([[x, y - 19, 1], [x + 13, y], [x, y + 19, 1], [x - 13, y]]), colour, { s: 4, h: 1.6, ow: 2.8 })
    + path(circ(x - 3, y - 3, 3.4), '#FFFFFF');
  return {
    id: 'monster_squid', name: '霓虹烏賊', size: 'medium', face: [6, -118, 0.85], fly: 1, view: [-200, -270, 400, 280],
    sockets: { addon: [0, -128], BodyArea: [-60, -178, 120, 130], head: [0, -264], fire_1: [56, -76], aimTarget: [276, -76] },
    parts: [
      arm('a', [[-22, -90], [-56, -74], [-58, -46], [-82, -30]], far(skin), club(-84, -24, blue)),
      arm('b', [[24, -90], [48, -66], [42, -42], [62, -24]], far(skin), club(64, -18, pink)),
      arm('c', [[-16, -86], [-30, -60], [-22, -38], [-40, -22]], skin),
      arm('d', [[16, -86], [23, -62], [14, -42], [28, -26]], skin),
      arm('e', [[0, -86], [-4, -58], [4, -36], [-8, -12]], mix(skin, B.foam, 0.25)),
      part(
        'lantern', 'body', [38, -150],
        rod('M30-172H94M40-116H60', M.steel, 3.4)
          + plate(rp([[56, -186, 6], [98, -186, 6], [98, -128, 4], [77, -108, 4], [56, -128, 4]]), '#232A52', { s: 4, ow: 2.8 })
          + neon('M63-164Q74-177 86-166L93-172V-156L86-162Q74-152 63-164Z', B.buoy, 3.6)
          + neon('M77-146V-122M69-130L77-121L85-130', pink, 3.8),
      ),
      part(
        'body', 'root', [0, -96],
        plate(
          sp([[-2, -262, 1], [40, -232], [78, -196, 1], [46, -176], [0, -180], [-50, -176], [-82, -196, 1], [-44, -232]]),
          mix(skin, pink, 0.5),
          { s: 9, h: 2.8 },
        )
          + neon('M-62-196L-18-236M58-196L16-236', pink, 3.6)
          + plate(sp([[-38, -124], [40, -124], [50, -100], [30, -76], [-26, -76], [-46, -100]]), mix(skin, B.foam, 0.3), { s: 8 })
          + plate(
            sp([[-50, -118, 1], [-50, -168], [-32, -212], [-2, -250, 1], [28, -212], [46, -168], [48, -118, 1], [0, -125]]),
            skin,
            {
              s: 11, h: 3,
              in: path(sp([[-34, -130], [-36, -172], [-2, -224, 1], [30, -172], [32, -130]]), '#232A52', 'opacity=".72"'),
            },
          )
          + neon('M-26-164H24Q22-138-1-138Q-24-138-26-164Z', blue, 5)
          + neon('M-14-176q-6-8 0-14t0-12M4-176q-6-8 0-14t0-14', B.buoy, 4)
          + eye(24, -101, 12)
          + eye(-14, -100, 8.5),
      ),
    ],
  };
};

const pumptoad = () => {
  const skin = '#A87848', belly = '#EBD3A0', frill = '#D9A441';
  const hose = (d, colour) =>
    rod(d, colour, 11) + line(d, ramp(colour).deep, 11, 'stroke-dasharray="2 6" style="stroke-linecap:butt"');
  const fin = (name, x, tint) =>
    part(
      `fin_${name}`,
      'body', [x, -30],
      plate(
        sp([
          [x + 8, -42], [x - 12, -40], [x - 38, -14, 1], [x - 26, -10, 1], [x - 26, 0, 1], [x - 10, -5, 1], [x, 0, 1],
          [x + 8, -6, 1], [x + 22, 0, 1],
        ]),
        tint(frill),
        { s: 5 },
      ) + groove(`M${x - 4}-32l-20 20M${x - 2}-30l-7 22M${x + 3}-30l4 22`),
    );
  const warts = [[-44, -64, 6], [-24, -80, 8], [-14, -56, 5], [6, -92, 5], [76, -90, 4], [88, -80, 3]];
  return {
    id: 'monster_pumptoad', name: '抽水蟾魚', size: 'medium',
    sockets: { addon: [14, -70], BodyArea: [-70, -128, 170, 126], head: [20, -176], fire_1: [100, -50], aimTarget: [320, -50] },
    parts: [
      fin('in', 66, far),
      part(
        'hose', 'sail', [-40, -128],
        hose('M-40-130Q-96-140-92-84Q-90-30-116-14', M.teal)
          + at(-120, -12, plate(box(-8, -11, 14, 22, 3), M.brass, { s: 2, ow: 2.6 }), 1, -28),
      ),
      part(
        'tail', 'body', [-66, -44],
        plate(sp([[-56, -58], [-92, -56], [-120, -82], [-138, -54], [-122, -26], [-92, -34], [-56, -26]]), frill, { s: 7 })
          + groove('M-94-50l-24-22M-94-46l-36-8M-94-42l-26 8'),
      ),
      part(
        'sail', 'body', [-10, -104],
        plate(box(-22, -166, 22, 16, 3), M.gun, { s: 3, ow: 2.6 })
          + plate(box(-46, -154, 66, 46, 12), M.teal, { s: 7, in: times(4, i => groove(`M-40 ${-145 + i * 9}h38`, 2.6)) })
          + plate(circ(16, -134, 19), M.buoy, { s: 5 })
          + plate(circ(16, -134, 10), B.foam, { s: 0, h: 0, ow: 2.2 })
          + line('M16-134l5-6', INK, 2.4),
      ),
      part(
        'body', 'root', [0, -30],
        plate(
          sp([
            [106, -62, 1], [94, -92], [56, -112], [0, -112], [-50, -90], [-80, -48], [-52, -18], [10, -8], [70, -16], [96, -40],
          ]),
          skin,
          {
            s: 12,
            in:
              path(sp([[110, -50], [30, -44], [-30, -38], [-90, -30], [-60, 10], [110, 10]]), belly)
              + warts.map(([x, y, r]) => path(circ(x, y, r, r * 0.8), ramp(skin).deep, 'opacity=".55"')).join('')
              + path(sp([[24, -56, 1], [110, -64, 1], [104, -30], [60, -26]]), '#5A2B43'),
          },
        )
          + at(-12, -104, plate(box(-40, -7, 76, 14, 3), M.gun, { s: 0, in: hazard(-40, -7, 76, 14) }), 1, -10)
          + rod(sp([[24, -54], [60, -64], [106, -64]], false), frill, 7)
          + barnacles([[-58, -50, 6]]),
      ),
      part(
        'jaw', 'body', [28, -52],
        plate(sp([[22, -50, 1], [64, -54], [112, -54, 1], [104, -28], [66, -14], [32, -26]]), belly, { s: 7 })
          + rod(sp([[24, -51], [64, -54], [111, -54]], false), frill, 8)
          + weed(84, -22, 18, skin)
          + weed(66, -16, 14, skin),
      ),
      part(
        'spout', 'sail', [4, -120],
        hose('M2-118Q-6-92 8-76', M.coral) + plate(circ(9, -73, 10), M.brass, { s: 3, ow: 2.6 }) + bolt(9, -73, 3),
      ),
      part(
        'eye_stalk', 'body', [62, -100],
        plate(circ(82, -106, 13), far(skin), { s: 4 })
          + eye(85, -107, 6.5)
          + plate(circ(54, -106, 18), skin, { s: 5 })
          + eye(58, -106, 9.5),
      ),
      fin('out', 4, colour => colour),
    ],
  };
};

/** Only the skin rolls: the signal, the face and the fins stay upright. */
const puffer = () => {
  const skin = '#F2D98A', fin = '#4FAE9A', y = -58;
  const spines = (turn, length, colour) =>
    times(14, i =>
      at(0, y, plate(rp([[44, -8], [length, 0, 1.5], [44, 8]], 1), colour, { s: 2, h: 1, ow: 2.6 }), 1, ((i + turn) * 360) / 14),
    );
  const signal = (x, colour) =>
    plate(circ(x, y + 24, 9), colour, { s: 2, h: 1.4, ow: 2.2 }) + rod(`M${x - 9} ${y + 18}q9-10 18 0`, M.gun, 1.5);
  return {
    id: 'monster_puffer', name: '號誌河豚', size: 'small',
    sockets: { addon: [0, y], BodyArea: [-50, -108, 100, 108], head: [0, -138], fire_1: [56, y] },
    parts: [
      part(
        'tail', 'face', [-48, y],
        plate(sp([[-44, y - 8], [-70, y - 12], [-94, y - 30, 1], [-88, y], [-94, y + 26, 1], [-70, y + 10], [-44, y + 8]]), fin, {
          s: 5,
        }) + groove(`M-70 ${y - 4}l-16-14M-70 ${y + 3}l-16 12`),
      ),
      part('spikes_in', 'roll', [0, y], spines(0.5, 70, far(M.bone))),
      part(
        'roll', 'root', [0, y],
        spines(0, 64, M.bone)
          + plate(circ(0, y, 51), skin, {
            s: 9, h: 3,
            in: times(9, i => at(0, y, path(circ(i % 2 ? 40 : 33, 0, i % 2 ? 4 : 6), '#B98A4E', 'opacity=".7"'), 1, i * 40)),
          }),
      ),
      part(
        'face', 'root', [0, y],
        plate(box(-33, y + 8, 74, 31, 11), M.rubber, { s: 3 })
          + signal(-18, PAL.side.foe)
          + signal(4, B.buoy)
          + signal(26, PAL.state.heal)
          + plate(sp([[-18, y - 8, 1], [-36, y - 26], [-44, y - 12], [-38, y + 2]]), fin, { s: 3, ow: 2.6 })
          + plate(circ(53, y - 3, 9, 11), M.coral, { s: 3, ow: 2.6 })
          + path(circ(55, y - 3, 3, 4.5), INK)
          + eye(20, y - 19, 10.5),
      ),
      part('brow', 'face', [20, y - 33], rod(`M5 ${y - 37}L35 ${y - 29}`, M.gun, 3)),
    ],
  };
};

export const INLAND = [squid(), pumptoad(), puffer()];
