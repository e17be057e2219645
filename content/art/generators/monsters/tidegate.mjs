// The monsters of Tidegate: the night watch, which nobody has relieved. Same conventions as monster.mjs.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { far, bolt, groove } from '../mecha.mjs';
import { eye, barnacles, weed, part } from '../monster.mjs';

const M = PAL.material, B = PAL.base, RED = PAL.side.foe;
const PAPER = '#FBF7EC', STAMP = '#D93A3A';

/** Marks that look like a seal's writing and say nothing. */
const seal = (r, colour = STAMP) =>
  line(box(-r, -r, 2 * r, 2 * r, r * 0.3), colour, r * 0.22)
  + line(
    `M${-r * 0.5} ${-r * 0.5}h${r * 0.4}v${r * 0.5}h${-r * 0.4}M${r * 0.2} ${-r * 0.55}v${r * 0.6}`
      + `M${r * 0.55} ${-r * 0.55}v${r * 0.6}M${-r * 0.5} ${r * 0.45}h${r}`,
    colour, r * 0.2,
  );

/** A ray on its round, with the wheelhouse of a ship that is not there. Its lamps hang in a row; behind it all is black. */
const watchray = () => {
  const skin = '#2C4A86', lamps = [[78, -92, 8], [48, -84, 8.5], [17, -80, 8.5], [-14, -79, 8.5], [-45, -80, 8]];
  return {
    id: 'monster_watchray', name: '值更魟', size: 'medium', fly: 1,
    sockets: { addon: [0, -112], BodyArea: [-90, -156, 190, 100], head: [0, -224], fire_1: [20, -72], aimTarget: [260, -40] },
    parts: [
      part(
        'tail', 'body', [-70, -124],
        plate(taper([[-56, -122], [-96, -140], [-122, -176], [-166, -196]], 24, 11, 2), '#1D2850', { s: 3 }),
      ),
      part(
        'wing_in', 'body', [60, -122],
        plate(sp([[34, -140], [84, -146], [126, -124], [152, -76, 1], [118, -92], [84, -96], [50, -100]]), far(skin), { s: 7 }),
      ),
      part(
        'beam', 'body', [10, -78],
        path('M-18-80L-74 0Q10 12 94 0L38-80Z', RED, 'opacity=".2"')
          + path('M0-80L-26 2Q10 7 46 2L20-80Z', '#FFB39A', 'opacity=".28"'),
      ),
      part(
        'bridge', 'body', [0, -148],
        rod('M-14-180V-200M-34-203H6', M.steel, 4)
          + plate(rp([[-36, -150], [-32, -180, 4], [34, -180, 4], [46, -150]]), B.foam, {
            s: 5,
            in: path(box(-50, -158, 110, 6, 0), B.coral),
          })
          + times(3, i => plate(box(-24 + i * 20, -173, 14, 12, 2), '#2A3354', { s: 0, h: 0, ow: 2.2 }))
          + plate(box(-40, -186, 80, 8, 3), M.gun, { s: 2, ow: 2.6 }),
      ),
      part(
        'body', 'root', [0, -112],
        plate(
          sp([
            [-104, -108, 1], [-66, -138], [-10, -156], [50, -152], [96, -130], [118, -104, 1], [98, -96], [70, -78], [0, -66],
            [-66, -72],
          ]),
          skin,
          {
            s: 8, h: 2.6,
            in:
              path(sp([[-120, -170], [-60, -170], [-52, -120], [-70, -60], [-130, -60]]), '#151D3C')
              + path(sp([[130, -104], [60, -98], [0, -96], [-100, -100], [-110, -50], [130, -50]]), '#C9D6E6'),
          },
        )
          + groove('M52-146q-10 14-2 34M66-142q-10 14-2 30')
          + lamps.map(each => eye(...each)).join(''),
      ),
      part(
        'horn', 'body', [98, -100],
        plate(sp([[88, -114], [112, -114], [138, -96], [150, -66, 1], [128, -76], [98, -90]]), skin, { s: 5 }),
      ),
      part(
        'wing_out', 'body', [-10, -124],
        plate(
          sp([
            [38, -138], [0, -150], [-64, -140], [-122, -106], [-162, -40, 1], [-128, -62], [-98, -66], [-78, -50, 1], [-62, -88],
            [-10, -106],
          ]),
          skin,
          {
            s: 9, h: 2.6,
            in:
              path(sp([[-190, -30], [-104, -30], [-92, -100], [-140, -140], [-190, -80]]), '#151D3C')
              + line('M-6-138L-78-78M10-132L-44-98', mix(skin, '#FFFFFF', 0.2), 3),
          },
        ),
      ),
    ],
  };
};

/** A roll of barrier tape that has become a snake, or the other way round. It rolls; the loose end strikes. */
const sealsnake = () => {
  const strip = (points, w0, w1, w2) =>
    plate(taper(points, w0, w1, w2), PAPER, {
      s: 5,
      in: line(sp(points, false), STAMP, w1 * 0.9) + line(sp(points, false), PAPER, w1 * 0.62),
    });
  const x = -44, y = -62;
  return {
    id: 'monster_sealsnake', name: '封條海蛇', size: 'medium',
    sockets: { addon: [-30, -66], BodyArea: [-104, -150, 170, 148], head: [0, -226], fire_1: [112, -166], aimTarget: [320, -66] },
    parts: [
      part(
        'tail', 'figure', [x, -4],
        plate(
          rp(
            [
              [-44, -12], [-104, -12], [-132, -34, 8], [-160, -30, 1], [-152, -24, 1], [-157, -17, 1], [-148, -12, 1],
              [-152, -4, 1], [-134, -8, 6], [-112, 0], [-44, 0],
            ],
            3,
          ),
          PAPER,
          { s: 3 },
        ) + line('M-60-6H-104M-112-8L-136-22', STAMP, 3.4),
      ),
      part(
        'neck', 'figure', [x, y - 52],
        strip([[-46, -110], [-18, -119], [20, -112], [50, -92]], 14, 24, 24) + at(-14, -119, seal(5.5), 1, 4),
      ),
      part(
        'neck_2', 'neck', [48, -94],
        strip([[38, -100], [66, -84], [92, -104], [86, -138], [58, -160]], 24, 25, 27)
          + at(93, -110, seal(5.5), 1, 96)
          + plate(circ(47, -94, 15), STAMP, { s: 4, ow: 2.6 })
          + at(47, -94, seal(6, '#FFB9A8')),
      ),
      part(
        'jaw', 'skull', [56, -150],
        plate(
          rp(
            [
              [40, -156], [104, -150, 4], [112, -138, 1], [104, -142, 1], [98, -132, 1], [91, -141, 1], [84, -131, 1],
              [77, -141, 1], [70, -132, 1], [50, -140, 5],
            ],
            3,
          ),
          M.steel,
          { s: 3 },
        ),
      ),
      part(
        'skull', 'neck_2', [50, -154],
        plate(sp([[30, -150], [28, -178], [54, -194], [92, -188], [122, -164, 1], [108, -152], [60, -148]]), PAPER, {
          s: 6, h: 2.4,
          in: path(rp([[20, -200], [44, -200], [52, -140], [20, -140]], 0), STAMP) + line('M96-186L110-158', STAMP, 4),
        }) + eye(72, -172, 8),
      ),
      part(
        'roll', 'root', [x, y],
        plate(circ(x, y, 61), PAPER, { s: 11, h: 3 })
          + times(2, i => line(circ(x, y, 51 - i * 10), i ? INK : STAMP, i ? 2 : 4, i ? 'opacity=".4"' : ''))
          + times(6, i => at(x, y, at(0, -50, line('M-7-7L7 7M-7 7L7-7', STAMP, 4)), 1, i * 60))
          + plate(circ(x, y, 31), M.gun, { s: 5 })
          + times(3, i => at(x, y, plate(circ(0, -18, 6), '#262F50', { s: 0, h: 0, ow: 2.2 }), 1, i * 120))
          + plate(circ(x, y, 8), M.steel, { s: 2, ow: 2.4 }),
      ),
    ],
  };
};

/** It weighs a ton and has a handle: it jumps up and puts its seal on you. */
const stampclam = () => {
  const shell = '#F4F1E8', wood = '#B9764A', mantle = '#3E9AA8';
  const wave = (y, dy, x0 = -92, x1 = 92) => times(7, i => `L${x0 + ((x1 - x0) * (i + 0.5)) / 7} ${y + (i % 2 ? -dy : dy)}`);
  return {
    id: 'monster_stampclam', name: '印章硨磲', size: 'medium',
    sockets: { addon: [0, -56], BodyArea: [-86, -122, 172, 120], head: [0, -236], fire_1: [0, -4], aimTarget: [260, -56] },
    parts: [
      part(
        'seal', 'body', [0, -10],
        plate(sp([[-84, -26, 1], [84, -26, 1], [84, -8], [50, 0], [-50, 0], [-84, -8]]), STAMP, { s: 5 })
          + times(9, i => line(`M${-72 + i * 18}-18v${10 + (i % 2) * 4}`, '#FF9D8C', 4)),
      ),
      part(
        'body', 'root', [0, -10],
        plate(
          sp([
            [-96, -44, 1], [-70, -58], [-44, -42], [-18, -58], [10, -42], [38, -58], [66, -42], [98, -52, 1], [92, -30],
            [66, -18], [0, -13], [-66, -18], [-92, -30],
          ]),
          shell,
          {
            s: 8, h: 2.6,
            in: [-70, -44, -18, 10, 38, 66]
              .map((px, i) => line(`M${px} ${i % 2 ? -42 : -58}Q${px * 0.9}-26 ${px * 0.7} 0`, ramp(shell).shade, 4))
              .join(''),
          },
        ),
      ),
      part(
        'mantle', 'body', [0, -54],
        plate(
          sp([
            [-88, -56], [-64, -88], [0, -104], [62, -92], [90, -60], [66, -48], [38, -62], [10, -46], [-18, -62], [-44, -46],
            [-70, -62],
          ]),
          mantle,
          { s: 5, in: times(7, i => path(circ(-72 + i * 24, -68 + (i % 2) * 5, 4), '#9BE3DD')) },
        )
          + eye(34, -66, 8)
          + eye(62, -62, 6),
      ),
      part(
        'lid', 'body', [-84, -64],
        plate(rp([[-13, -118], [-17, -144], [17, -144], [13, -118]], 4), wood, { s: 4 })
          + plate(sp([[-30, -156], [-26, -186], [0, -200], [26, -186], [30, -156], [16, -142], [-16, -142]]), wood, {
            s: 7, h: 3,
          })
          + plate(box(-22, -126, 44, 12, 4), M.brass, { s: 3 })
          + plate(
            sp([
              [-94, -72, 1], [-84, -98], [-48, -116], [0, -122], [50, -116], [86, -98], [98, -74, 1], [66, -66], [38, -82],
              [10, -66], [-18, -82], [-44, -66], [-70, -82],
            ]),
            shell,
            {
              s: 9, h: 3,
              in:
                [[-70, -82], [-44, -66], [-18, -82], [10, -66], [38, -82], [66, -66]]
                  .map(([px, py]) => line(`M${px} ${py}Q${px * 0.9}-100 ${px * 0.35}-122`, ramp(shell).shade, 4))
                  .join('') + path(rp([[-30, -130], [30, -130], [24, -104], [-24, -104]], 0), ramp(shell).shade, 'opacity=".6"'),
            },
          )
          + barnacles([[-62, -96, 6], [-50, -102, 4]]),
      ),
    ],
  };
};

/** None of them is big, and they know it: they swim round each other until it looks like something. */
const lampshoal = () => {
  const y = -104, rings = [['c', 82, 11, 1.16], ['b', 51, 7, 1.04], ['a', 21, 3, 1]];
  const fish = (colour, s) =>
    plate(
      sp(
        [[17, 0, 1], [8, -8], [-6, -7], [-13, -2], [-23, -9, 1], [-20, 0], [-23, 9, 1], [-13, 2], [-6, 7], [8, 8]].map(
          ([a, b, c]) => [a * s, b * s, c],
        ),
      ),
      colour,
      { s: 2.4, h: 1.4, ow: 2.2 },
    ) + path(circ(5 * s, -0.5, 5.4 * s), '#4A2A48');
  const spot = s =>
    path(circ(5 * s, -0.5, 11 * s), RED, 'opacity=".3"')
    + path(circ(5 * s, -0.5, 5.6 * s), RED)
    + path(circ(5 * s, -0.5, 2.8 * s), '#FFD9B0');
  const round = (r, n, draw) =>
    times(n, i => {
      const angle = ((i + r / 90) * 360) / n, reach = r * (i % 2 ? 0.95 : 1.05);
      return at(
        reach * Math.cos((angle * Math.PI) / 180),
        y + reach * Math.sin((angle * Math.PI) / 180),
        draw(i),
        1, angle + 90 + ((i % 3) - 1) * 8,
      );
    });
  const strays = [[128, -34, -12], [146, -2, 4], [124, 26, 14], [-128, 54, -24], [-134, -40, 20]];
  const colours = ['#7FA4DC', '#6B8ECB', '#A6C3EA'];
  return {
    id: 'monster_lampshoal', name: '紅燈魚群', size: 'medium', fly: 1,
    sockets: { addon: [0, y], BodyArea: [-86, y - 84, 172, 168], head: [0, -224], fire_1: [60, y], aimTarget: [280, y] },
    parts: [
      ...rings.flatMap(([name, r, n, s], k) => [
        part(
          `ring_${name}`,
          'root', [0, y],
          round(r, n, i => fish(colours[(i + k) % 3], s)),
        ),
        part(
          k === 2 ? 'glow' : `glow_${3 - k}`,
          `ring_${name}`,
          [0, y],
          round(r, n, () => spot(s)),
        ),
      ]),
      part(
        'lead', 'root', [120, y],
        strays.map(([x, dy, turn], i) => at(x, y + dy, fish(colours[i % 3], 0.96), 1, turn)).join(''),
      ),
      part('glow_4', 'lead', [120, y], strays.map(([x, dy, turn]) => at(x, y + dy, spot(0.96), 1, turn)).join('')),
    ],
  };
};

/** A shark in a pinstripe suit. It looks at one person only: it wears blinkers. */
const inspector = () => {
  const suit = '#66718F', dark = '#3A4263', belly = '#F1F0EA';
  const stripes = (x0, x1, lean) =>
    times(Math.ceil((x1 - x0) / 13), i =>
      line(`M${x0 + i * 13}-230Q${x0 + i * 13 + lean}-110 ${x0 + i * 13} 10`, '#A5B0CB', 2, 'opacity=".75"'),
    );
  const shoe = (name, x, tint) => [
    part(
      `leg_${name}`,
      'body', [x, -52],
      plate(taper([[x, -58], [x + 2, -34], [x, -12]], 34, 30, 24), tint(suit), {
        s: 5,
        in: times(3, i => line(`M${x - 10 + i * 10}-70V0`, tint('#A5B0CB'), 2)),
      }),
    ),
    part(
      `shoe_${name}`,
      'figure', [x, -10],
      plate(rp([[x - 15, -16, 5], [x + 10, -16, 5], [x + 34, -8, 6], [x + 36, 0, 1], [x - 16, 0, 1]]), tint('#2B3152'), { s: 3 })
        + line(`M${x + 2}-12l8-2`, '#FFFFFF', 2.4, 'opacity=".6"'),
    ),
  ];
  return {
    id: 'elite_inspector', name: '督察鯊', size: 'medium', face: [50, -170],
    sockets: { addon: [4, -104], BodyArea: [-52, -206, 120, 204], head: [14, -240], fire_1: [110, -104], aimTarget: [320, -104] },
    parts: [
      part(
        'fin_in', 'body', [42, -122],
        plate(sp([[36, -142], [66, -132], [112, -122], [122, -108, 1], [86, -102], [44, -108]]), far(suit), { s: 5 }),
      ),
      part(
        'pen', 'fin_in', [112, -114],
        at(
          116, -112,
          plate(rp([[-6, -44, 3], [6, -44, 3], [6, 12], [0, 30, 1], [-6, 12]]), B.coral, { s: 3, ow: 2.6 })
            + path(rp([[-6, 12], [6, 12], [0, 30]], 1), M.brass)
            + line('M9-40V-16', M.brass, 3),
          1, -24,
        ),
      ),
      part(
        'tail', 'body', [-36, -56],
        plate(
          sp([
            [-26, -76], [-66, -62], [-104, -88], [-142, -130, 1], [-128, -76], [-146, -28, 1], [-104, -46], [-64, -30],
            [-24, -30],
          ]),
          suit,
          { s: 7 },
        ),
      ),
      ...shoe('in', 30, far),
      ...shoe('out', -10, c => c),
      part(
        'body', 'root', [0, -56],
        plate(sp([[-46, -88], [-82, -112], [-112, -158, 1], [-66, -156], [-34, -138]]), suit, { s: 6 })
          + plate(
            sp([[-34, -40], [-52, -96], [-42, -152], [-8, -186], [36, -182], [60, -140], [62, -92], [46, -42], [4, -34]]),
            suit,
            {
              s: 10, h: 2.6,
              in: stripes(-56, 70, -14) + path(sp([[22, -200], [74, -200], [80, -60], [56, -74], [34, -96], [20, -140]]), belly),
            },
          )
          + plate(
            rp([[36, -140, 2], [52, -140, 2], [50, -128], [58, -88, 1], [46, -96, 1], [34, -86, 1], [40, -128]], 1),
            B.coral,
            { s: 3, ow: 2.6, in: path(box(30, -116, 40, 9, 0), PAPER) },
          )
          + plate(rp([[16, -152, 2], [30, -138, 2], [34, -98, 2], [20, -112, 3], [4, -122, 3]]), dark, { s: 3, ow: 2.6 })
          + plate(rp([[60, -146, 2], [52, -136, 2], [58, -100, 2], [66, -118, 3]]), dark, { s: 2, ow: 2.6 })
          + plate(box(-14, -104, 24, 5, 2), dark, { s: 0, h: 0, ow: 2 })
          + rod('M-6-104V-118M3-104V-114', M.brass, 2.6)
          + bolt(14, -72, 3)
          + bolt(14, -58, 3),
      ),
      part(
        'jaw', 'skull', [34, -150],
        path('M56-154l5 10 6-10M70-156l5 10 6-11M84-158l4 8 5-9', '#FFFDF4', `stroke="${INK}" stroke-width="1.8"`)
          + plate(sp([[20, -152, 1], [60, -150], [98, -158, 1], [86, -140], [54, -130], [26, -136]]), belly, { s: 4 }),
      ),
      part(
        'skull', 'body', [16, -160],
        plate(
          sp([[-22, -152], [-24, -188], [8, -216], [58, -216], [104, -196], [134, -170, 1], [100, -160], [50, -152], [10, -146]]),
          suit,
          { s: 8, h: 2.6, in: path(sp([[140, -176], [96, -170], [40, -164], [0, -150], [140, -130]]), belly) },
        )
          + groove('M2-176q-8 12 0 24M12-178q-8 12 0 24')
          + eye(62, -188, 8.5),
      ),
      part(
        'blinker', 'skull', [42, -204],
        plate(rp([[26, -210, 4], [50, -210, 4], [53, -172, 6], [30, -172, 6]]), dark, { s: 4 })
          + bolt(40, -202)
          + line('M28-206L0-200', INK, 4),
      ),
      part(
        'fin_out', 'body', [-8, -124],
        plate(
          sp([[-34, -128], [-10, -138], [10, -118], [24, -88], [60, -70], [56, -52, 1], [18, -56], [-14, -76], [-32, -102]]),
          suit,
          { s: 6, in: stripes(-40, 70, 30) },
        ) + at(42, -68, plate(box(-5, -10, 10, 20, 3), PAPER, { s: 2, ow: 2.4 }), 1, -62),
      ),
      part(
        'board', 'fin_out', [58, -62],
        at(
          80, -68,
          plate(rp([[-24, -34, 4], [24, -34, 4], [24, 32, 4], [-24, 32, 4]]), '#A8683F', { s: 4 })
            + plate(rp([[-19, -27], [19, -27], [19, 27], [-19, 27]], 1), PAPER, { s: 2, h: 0, ow: 2 })
            + times(
              4,
              i => line(`M-13 ${-14 + i * 10}H${i % 2 ? 0 : 4}`, dark, 2.6) + line(`M8 ${-16 + i * 10}l3 4l5-7`, STAMP, 2.6),
            )
            + plate(box(-10, -39, 20, 9, 3), M.steel, { s: 2, ow: 2.4 }),
          1, 14,
        ),
      ),
    ],
  };
};

/** Boss: the same harbour on legs that the crew lives in, red where theirs is blue, and every lamp on. */
const pier = () => {
  const hull = '#C8443F', big = { s: 14, h: 3.4, ow: 5 }, deck = -436, keel = -200;
  const limb = (name, x, tint) => {
    const hip = [x, -206], knee = [x - 46, -126], ankle = [x + 4, -42];
    return [
      {
        toe: ankle,
        ...part(
          `tip_${name}`,
          `leg_${name}`,
          knee,
          rod(`M${knee.join(' ')}L${ankle.join(' ')}`, tint(M.gun), 38)
            + rod(`M${knee[0] + 12} ${knee[1] + 22}L${ankle[0] - 8} ${ankle[1] - 16}`, tint(M.steel), 9),
        ),
      },
      part(
        `leg_${name}`,
        'body', hip,
        rod(`M${hip.join(' ')}L${knee.join(' ')}`, tint(M.gun), 46)
          + plate(circ(...knee, 29), tint(M.gun), { s: 7, ow: 4.4 })
          + plate(circ(...knee, 14), tint(M.steel), { s: 4, ow: 3 })
          + plate(circ(...hip, 35), tint(M.gun), { s: 8, ow: 4.4 })
          + plate(circ(...hip, 17), tint(M.steel), { s: 4, ow: 3 }),
      ),
      part(
        `boot_${name}`,
        'figure', ankle,
        plate(
          rp([[x - 28, -62, 9], [x + 34, -62, 11], [x + 74, -22, 9], [x + 78, 0, 3], [x - 42, 0, 4], [x - 38, -26, 6]]),
          tint(M.navy),
          { ...big, s: 9 },
        ) + line(`M${x - 39}-14H${x + 75}`, tint(B.foam), 5),
      ),
    ];
  };
  const rooms = [-296, -108, 80];
  const windows = (y, draw) => rooms.map(x => times(4, i => draw(x + 14 + i * 41, y))).join('');
  const pane = (x, y) => plate(box(x, y, 30, 38, 5), '#2B3354', { s: 0, h: 0, ow: 4 });
  const lit = (x, y, w = 30, h = 38) =>
    path(box(x - 7, y - 7, w + 14, h + 14, 12), RED, 'opacity=".22"')
    + path(box(x + 1, y + 1, w - 2, h - 2, 4), '#FF7A55')
    + path(rp([[x + 2, y + 2], [x + w - 4, y + 2], [x + 2, y + h * 0.75]], 2), '#FFD29A');
  const cabin = i => [36 + i * 44, -494];
  return {
    id: 'boss_pier', name: '第一碼頭', size: 'boss', face: [150, -480],
    sockets: {
      addon: [0, -310], BodyArea: [-320, -440, 640, 440], head: [0, -742], aimTarget: [640, -260], fire_1: [246, -640],
      fire_2: [446, -450], fire_3: [230, -10],
    },
    parts: [
      ...limb('b', -178, far),
      ...limb('g', 26, far),
      ...limb('a', 232, far),
      part(
        'funnel', 'body', [-150, deck],
        plate(rp([[-192, deck + 10], [-188, -596, 3], [-116, -596, 3], [-112, deck + 10]]), hull, {
          ...big, s: 12,
          in: path(box(-200, -600, 100, 34, 0), M.navy) + path(box(-200, -546, 100, 18, 0), B.foam),
        }),
      ),
      part(
        'mast', 'body', [246, deck],
        rod(`M246 ${deck}V-668M214-548H278`, M.steel, 9)
          + plate(rp([[243, -536], [186, -528], [202, -512], [184, -494], [243, -492]], 2), B.coral, {
            s: 5, h: 2, ow: 4,
            in: path(box(205, -550, 18, 70, 0), B.foam),
          })
          + plate(rp([[220, -598, 3], [250, -592], [250, -574], [220, -568, 3]]), M.brass, { s: 4, ow: 3.4 })
          + plate(rp([[246, -592], [284, -604, 3], [284, -562, 3], [246, -574]]), M.brass, { s: 4, ow: 3.4 })
          + eye(246, -650, 25),
      ),
      part(
        'cabin', 'body', [110, deck],
        plate(rp([[12, deck + 8], [12, -528, 8], [192, -528, 8], [222, deck + 8]]), M.hull, {
          ...big,
          in: path(box(0, deck - 14, 240, 8, 0), hull),
        })
          + times(4, i => plate(box(...cabin(i), 34, 32, 5), '#2B3354', { s: 0, h: 0, ow: 4 }))
          + plate(box(2, -540, 206, 14, 5), M.navy, { s: 4, ow: 4 }),
      ),
      part(
        'glow_3', 'cabin', [110, -478],
        times(4, i => lit(...cabin(i), 34, 32)),
      ),
      part(
        'jib', 'crane', [330, -484],
        line('M322-506L352-512L346-548L372-560L366-596L388-606L386-640L404-648', INK, 10)
          + line('M322-506L352-512L346-548L372-560L366-596L388-606L386-640L404-648', M.buoy, 4)
          + rod('M310-480L424-706M350-480L424-706', M.buoy, 10)
          + plate(circ(424, -704, 13), M.steel, { s: 4, ow: 4 }),
      ),
      part('rope', 'jib', [424, -704], line('M418-704V-536M430-704V-536', INK, 4)),
      part(
        'hook', 'rope', [424, -538],
        plate(rp([[396, -540, 8], [452, -540, 8], [444, -486, 8], [404, -486, 8]]), M.buoy, { s: 8, ow: 5 })
          + rod('M424-486V-462Q424-440 446-440Q468-442 466-466', M.steel, 12),
      ),
      part(
        'crane', 'body', [322, deck],
        plate(rp([[288, deck + 8], [292, -506, 6], [360, -506, 6], [356, deck + 8]]), M.buoy, { ...big, s: 9 })
          + plate(box(326, -494, 26, 26, 4), '#2B3354', { s: 0, h: 0, ow: 3.4 }),
      ),
      part(
        'body', 'root', [0, -300],
        plate(rp([[-342, deck - 4, 7], [372, deck - 14, 8], [304, keel, 18], [-316, keel, 18]]), hull, {
          ...big, s: 20,
          in:
            path(box(-400, -236, 800, 60, 0), M.navy)
            + path(box(-400, -246, 800, 11, 0), B.foam)
            + [[-322, 70], [-306, 44], [-114, 60], [74, 46], [262, 76], [342, 54]]
              .map(([x, l]) =>
                path(taper([[x, deck], [x + 2, deck + l / 2], [x + 4, deck + l]], 13, 9, 2), M.rust, 'opacity=".75"'),
              )
              .join(''),
        })
          + rooms.map(x => line(box(x, -424, 182, 78, 6) + box(x, -338, 182, 78, 6), ramp(hull).deep, 5)).join('')
          + windows(-404, pane)
          + windows(-318, pane)
          + [-240, -60, 130].map(x => plate(circ(x, -222, 19), M.rubber, { s: 5, ow: 4 }) + path(circ(x, -222, 8), INK)).join('')
          + barnacles([
            [-296, -216, 15], [-272, -226, 11], [-292, -238, 9], [252, -216, 14], [276, -228, 10], [258, -234, 8],
            [-92, -212, 10],
          ])
          + weed(-150, -206, 44)
          + weed(66, -206, 36)
          + weed(78, -206, 26)
          + [-320, -262, -64]
            .map(x =>
              plate(
                rp(
                  [
                    [x - 10, deck - 2], [x - 8, deck - 20], [x - 14, deck - 30, 4], [x + 14, deck - 30, 4], [x + 8, deck - 20],
                    [x + 10, deck - 2],
                  ],
                  2,
                ),
                M.gun,
                { s: 4, ow: 3.4 },
              ),
            )
            .join('')
          + line(circ(306, -352, 22), B.foam, 8)
          + line('M268-352H344', B.foam, 8),
      ),
      part('glow_2', 'body', [0, -385], windows(-404, lit)),
      part('glow', 'body', [0, -299], windows(-318, lit)),
      ...limb('c', -228, c => c),
      ...limb('d', -20, c => c),
      ...limb('e', 186, c => c),
    ],
  };
};

export const TIDEGATE = [watchray(), sealsnake(), stampclam(), lampshoal(), inspector(), pier()];
