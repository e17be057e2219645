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

/**
 * Boss: the same harbour on legs that the crew lives in, red where theirs is blue, and every lamp on. Machines walk between its
 * legs; its rooms reach above the picture. On the gallery hangs what its own crew left there three years ago.
 */
const pier = () => {
  const hull = '#C8443F', wall = '#E9E1D2', big = {
    s: 12, h: 2.4, ow: 3.6,
  }, mid = { s: 6, h: 1.8, ow: 3 }, fine = { s: 3, h: 1, ow: 2.2 };
  const deck = -436, keel = -200, PANE = '#2B3354', WOOD = '#B9804F';
  const limb = (name, x, tint) => {
    const hip = [x, -206], knee = [x - 46, -126], ankle = [x + 4, -42];
    const joint = ([cx, cy], r) =>
      plate(circ(cx, cy, r), tint(M.gun), { ...mid, s: 6 })
      + line(circ(cx, cy, r * 0.72), tint(M.steel), 3)
      + plate(circ(cx, cy, r * 0.42), tint(M.steel), fine)
      + times(6, i => path(circ(cx + Math.cos(i * 1.047) * r * 0.72, cy + Math.sin(i * 1.047) * r * 0.72, 2.2), INK));
    const shin = share => [knee[0] + (ankle[0] - knee[0]) * share, knee[1] + (ankle[1] - knee[1]) * share];
    return [
      {
        toe: ankle,
        ...part(
          `tip_${name}`,
          `leg_${name}`,
          knee,
          line(`M${knee.join(' ')}L${ankle.join(' ')}`, INK, 43)
            + line(`M${knee.join(' ')}L${ankle.join(' ')}`, tint(M.gun), 36)
            + line(
                `M${knee[0] - 9} ${knee[1] + 6}L${ankle[0] - 11} ${ankle[1] - 6}`, tint(ramp(M.gun).rim ?? M.steel), 4,
                'opacity=".6"',
              )
            + times(5, i => {
              const [lx, ly] = shin(0.3 + i * 0.13);
              return line(`M${lx + 2} ${ly - 5}l13 7`, tint(M.buoy), 3.4);
            })
            + line(`M${knee[0] + 16} ${knee[1] + 20}L${ankle[0] + 12} ${ankle[1] - 18}`, INK, 9)
            + line(`M${knee[0] + 16} ${knee[1] + 20}L${ankle[0] + 12} ${ankle[1] - 18}`, tint(M.steel), 5),
        ),
      },
      part(
        `leg_${name}`,
        'body', hip,
        line(`M${hip.join(' ')}L${knee.join(' ')}`, INK, 51)
          + line(`M${hip.join(' ')}L${knee.join(' ')}`, tint(M.gun), 44)
          + line(`M${hip[0] - 8} ${hip[1] + 22}L${knee[0] + 8} ${knee[1] - 20}`, tint(hull), 12)
          + line(`M${hip[0] - 3} ${hip[1] + 25}L${knee[0] + 13} ${knee[1] - 17}`, tint(B.foam), 3)
          + joint(knee, 29)
          + joint(hip, 35),
      ),
      part(
        `boot_${name}`,
        'figure', ankle,
        plate(
          rp([[x - 28, -62, 9], [x + 34, -62, 11], [x + 74, -22, 9], [x + 78, 0, 3], [x - 42, 0, 4], [x - 38, -26, 6]]),
          tint(M.navy),
          {
            ...big, s: 8,
            in: times(
              10,
              i =>
                path(
                  rp([[x - 50 + i * 14, 0], [x - 44 + i * 14, -8], [x - 36 + i * 14, -8], [x - 42 + i * 14, 0]], 0), tint(M.buoy),
                ),
            ),
          },
        )
          + line(`M${x - 38}-15H${x + 75}`, tint(B.foam), 3)
          + line(`M${x - 24}-48H${x + 40}M${x - 26}-38H${x + 50}`, tint(M.gun), 3)
          + plate(circ(x + 4, -42, 12), tint(M.steel), fine),
      ),
    ];
  };
  const pane = (x, y, w = 17, h = 22) => plate(box(x, y, w, h, 3), PANE, { s: 0, h: 0, ow: 2.6 });
  const lit = (x, y, w = 17, h = 22) =>
    path(box(x - 4, y - 4, w + 8, h + 8, 7), RED, 'opacity=".22"')
    + path(box(x, y, w, h, 3), '#FF7A55')
    + path(rp([[x + 1, y + 1], [x + w - 2, y + 1], [x + 1, y + h * 0.75]], 1), '#FFD29A');
  const row = (x0, n, y, draw, step = 27, w, h) => times(n, i => draw(x0 + i * step, y, w, h));
  const upper = draw => row(-318, 24, -420, draw, 27.6);
  const lower = draw => row(-306, 20, -286, draw, 27.2);
  const rooms = draw =>
    row(-236, 8, -478, draw, 30) + row(56, 5, -478, draw, 28) + row(-206, 7, -534, draw, 30) + row(-150, 6, -610, draw, 30);
  const attic = draw => row(-110, 5, -668, draw, 30) + row(-88, 4, -742, draw, 28, 15, 20);
  const pot = (x, y, c) =>
    path(circ(x, y - 17, 8, 9), M.moss)
    + path(circ(x + 5, y - 22, 4), c)
    + plate(rp([[x - 7, y - 11], [x + 7, y - 11], [x + 5, y], [x - 5, y]], 1), M.rust, fine);
  const coat = (x, y, c) => plate(rp([[x - 5, y, 2], [x + 5, y, 2], [x + 10, y + 30, 2], [x - 10, y + 30, 2]]), c, fine);
  const shirt = (x, y, c) =>
    plate(
      rp(
        [
          [x - 12, y], [x + 12, y], [x + 14, y + 9], [x + 7, y + 9], [x + 7, y + 24], [x - 7, y + 24], [x - 7, y + 9],
          [x - 14, y + 9],
        ],
        1,
      ),
      c, fine,
    );
  // Somebody meant to be back after lunch.
  const left = () =>
    // four coats, four hooks
    line('M-296-372H-214', WOOD, 4)
    + coat(-286, -370, M.navy)
    + coat(-264, -370, B.buoy)
    + coat(-242, -370, M.teal)
    + coat(-220, -370, B.coral)
    // a bicycle
    + line(circ(-176, -333, 13) + circ(-136, -333, 13), INK, 4.6) + line(circ(-176, -333, 13) + circ(-136, -333, 13), B.foam, 2)
    + line('M-176-333L-164-352H-142L-136-333M-164-352L-156-333L-142-352M-166-358h-8M-143-352l-3-9h7', B.glass, 3)
    // a table: cards, three cups, and a fourth that is half full
    + line('M-96-340H-28M-88-340V-320M-36-340V-320', WOOD, 5)
    + [-86, -66, -40].map(x => plate(box(x, -350, 9, 9, 2), B.foam, { s: 2, h: 0, ow: 2 })).join('')
    + path(rp([[-56, -343], [-48, -343], [-46, -341], [-58, -341]], 0), B.coral)
    + plate(rp([[-112, -346, 2], [-106, -346, 2], [-104, -320], [-110, -320]], 1), WOOD, fine)
    // the washing is dry by now
    + line('M-8-376Q48-366 104-376', B.foam, 2) + shirt(12, -372, B.foam) + shirt(46, -370, M.buoy) + shirt(80, -372, '#8FB4D9')
    + pot(-4, -319, B.coral) + pot(16, -319, B.buoy) + pot(36, -319, '#EF7FA5')
    // a deck chair with a hat on it
    + line('M62-320L100-352M104-320L74-338', WOOD, 4.6)
    + line('M68-326L98-350', B.coral, 8)
    + path(circ(98, -356, 11, 4) + circ(98, -359, 6, 5), '#F4D083')
    // the notice board
    + plate(box(126, -374, 56, 38, 2), WOOD, fine)
    + path(box(132, -369, 16, 20, 1) + box(152, -367, 11, 13, 1) + box(166, -369, 11, 22, 1), PAPER)
    + path(circ(158, -346, 5), STAMP)
    // rod, net, ball
    + line('M200-320L222-378M222-378q14 4 12 22', M.steel, 2.6) + plate(circ(244, -328, 8), B.buoy, fine)
    + line(circ(272, -346, 14), INK, 10)
    + line(circ(272, -346, 14), B.foam, 6)
    + line('M272-362v6M272-336v6M256-346h6M282-346h6', B.coral, 6);
  const railing = () =>
    line('M-316-334H300M-316-346H302', INK, 5) + line('M-316-334H300M-316-346H302', wall, 2.2)
    + line(times(23, i => `M${-310 + i * 27.6}-350V-318`), INK, 4.6)
    + line(times(23, i => `M${-310 + i * 27.6}-350V-318`), wall, 2);
  return {
    id: 'boss_pier', name: '第一碼頭', size: 'boss', face: [200, -400], view: [-400, -920, 900, 950],
    sockets: {
      addon: [0, -300], BodyArea: [-190, -440, 380, 440], head: [0, -470], aimTarget: [640, -200], fire_1: [404, -372],
      fire_2: [446, -450], fire_3: [230, -10],
    },
    parts: [
      ...limb('b', -178, far),
      ...limb('g', 26, far),
      ...limb('a', 232, far),
      part(
        'funnel', 'body', [-250, deck],
        plate(rp([[-300, deck + 10], [-296, -640, 3], [-236, -640, 3], [-232, deck + 10]]), hull, {
          ...big, s: 9,
          in: path(box(-310, -644, 90, 30, 0), M.navy)
          + path(box(-310, -600, 90, 14, 0), B.foam)
          + line(times(7, i => `M-310 ${-570 + i * 22}h90`), ramp(hull).shade, 2.4),
        }),
      ),
      // What nobody in the battle sees whole: the floors above, up to the harbour master's clock.
      part(
        'cabin', 'body', [0, deck],
        line('M-96-860V-900M-96-896l40 9-40 10', INK, 5)
          + path('M-94-897l38 9-38 9z', B.coral)
          + plate(rp([[-130, -846, 3], [-62, -880, 6], [6, -846, 3]]), M.navy, mid)
          + plate(rp([[-116, -756], [-116, -848], [-8, -848], [-8, -756]], 2), wall, { ...mid, s: 9 })
          + plate(circ(-62, -802, 30), B.foam, fine)
          + line('M-62-802V-822M-62-802L-48-794', INK, 4)
          + times(12, i => path(circ(-62 + Math.cos(i * 0.5236) * 24, -802 + Math.sin(i * 0.5236) * 24, 1.8), INK))
          + plate(rp([[-140, -690], [-136, -756, 3], [30, -756, 3], [34, -690]]), hull, mid)
          + plate(box(-148, -764, 190, 10, 4), M.navy, fine)
          + plate(rp([[-184, -564], [-180, -686, 3], [64, -686, 3], [70, -564]]), wall, {
              ...mid, s: 9, in: path(box(-190, -640, 270, 8, 0), hull),
            })
          + plate(box(-196, -694, 276, 11, 4), M.navy, fine)
          + plate(rp([[-226, -498], [-222, -560, 3], [128, -560, 3], [134, -498]]), hull, mid)
          + plate(box(-238, -568, 386, 11, 4), M.navy, fine)
          + plate(rp([[-258, deck + 8], [-254, -494, 3], [204, -494, 3], [214, deck + 8]]), wall, { ...mid, s: 9 })
          + plate(box(-270, -504, 488, 12, 4), M.navy, fine)
          + line('M70-640Q120-616 168-640V-560', INK, 3)
          + shirt(92, -632, B.buoy)
          + shirt(122, -627, B.foam)
          + shirt(150, -632, M.teal)
          + plate(box(146, -612, 50, 52, 14), M.brass, mid) + line('M146-596H196M146-578H196', INK, 2.4)
          + rooms(pane)
          + attic(pane)
          + pot(-246, -504, B.coral) + pot(154, -504, B.buoy) + pot(176, -504, '#EF7FA5') + pot(-160, -694, B.buoy),
      ),
      part('glow_3', 'cabin', [0, -510], rooms(lit)),
      part('glow_4', 'cabin', [0, -700], attic(lit) + path(circ(-62, -802, 38), '#FFD29A', 'opacity=".3"')),
      part(
        'jib', 'crane', [330, -484],
        line('M322-506L352-512L346-548L372-560L366-596L388-606L386-640L404-648', INK, 8)
          + line('M322-506L352-512L346-548L372-560L366-596L388-606L386-640L404-648', M.buoy, 3.4)
          + line('M310-480L424-706M350-480L424-706', INK, 13)
          + line('M310-480L424-706M350-480L424-706', M.buoy, 8)
          + plate(circ(424, -704, 13), M.steel, mid),
      ),
      part('rope', 'jib', [424, -704], line('M418-704V-536M430-704V-536', INK, 3.4)),
      part(
        'hook', 'rope', [424, -538],
        plate(rp([[396, -540, 8], [452, -540, 8], [444, -486, 8], [404, -486, 8]]), M.buoy, {
          ...big, s: 7, in: path('M390-530l20-14 14 0-34 30zM420-500l40-36v16l-24 22z', INK),
        })
          + line('M424-486V-462Q424-440 446-440Q468-442 466-466', INK, 17)
          + line('M424-486V-462Q424-440 446-440Q468-442 466-466', M.steel, 11),
      ),
      part(
        'crane', 'body', [322, deck],
        plate(rp([[284, deck + 8], [290, -510, 6], [362, -510, 6], [360, deck + 8]]), M.buoy, {
          ...big, s: 8, in: line('M280-452H370', INK, 3),
        })
          + plate(box(326, -498, 28, 30, 4), PANE, { s: 0, h: 0, ow: 3 }),
      ),
      part(
        'body', 'root', [0, -300],
        plate(rp([[-342, deck - 4, 7], [372, deck - 14, 8], [304, keel, 18], [-316, keel, 18]]), hull, {
          ...big, s: 15,
          in:
            path(box(-400, -240, 800, 60, 0), M.navy)
            + path(box(-400, -248, 800, 8, 0), B.foam)
            + path(box(-400, -382, 716, 64, 0), '#5B2636')
            + path(box(-400, -382, 716, 12, 0), '#3B1C30')
            + path(box(-400, -320, 716, 8, 0), wall)
            + line('M-400-392H400M-400-256H400', ramp(hull).deep, 3)
            + [[-322, 40], [-180, 30], [-60, 34], [116, 26], [262, 38], [342, 54]]
              .map(
                ([x, l]) => path(taper([[x, deck], [x + 1, deck + l / 2], [x + 2, deck + l]], 9, 6, 1), M.rust, 'opacity=".7"'),
              )
              .join(''),
        })
          + times(
              7,
              i =>
                path(circ(-270 + i * 92, -380, 16, 5), '#FFD29A', 'opacity=".5"') + path(circ(-270 + i * 92, -379, 5), '#FFE9B8'),
            )
          + left()
          + railing()
          + upper(pane)
          + lower(pane)
          + [-280, -190, -100, -10, 80, 170, 260].map(
              x => plate(circ(x, -220, 13), M.rubber, fine) + path(circ(x, -220, 5), INK),
            ).join('')
          + barnacles(
              [
                [-296, -212, 10], [-280, -222, 8], [-304, -226, 6], [252, -212, 10], [272, -222, 7], [-52, -210, 8],
                [-38, -218, 6],
              ],
            )
          + weed(-150, -206, 44)
          + weed(-142, -206, 30)
          + weed(66, -206, 36)
          + weed(78, -206, 26)
          + weed(212, -206, 40)
          + line(times(24, i => `M${-336 + i * 27}-440v-20`), INK, 4.4)
          + line('M-338-460H284', INK, 5)
          + line('M-338-460H284', wall, 2.2)
          + line(circ(280, -276, 15), B.foam, 5)
          + line('M256-276H304', B.foam, 5),
      ),
      part('glow_2', 'body', [0, -409], upper(lit)),
      part('glow', 'body', [0, -275], lower(lit)),
      // The siren leans out over the bow, where whoever walks in front must see it.
      part(
        'mast', 'body', [344, -404],
        line('M336-396L404-404M342-372L396-398', INK, 12)
          + line('M336-396L404-404M342-372L396-398', M.steel, 7)
          + plate(rp([[372, -424, 3], [400, -418], [400, -402], [372, -396, 3]]), M.brass, fine)
          + plate(rp([[382, -402, 4], [426, -402, 4], [420, -390, 3], [388, -390, 3]]), M.gun, mid)
          + eye(404, -370, 21),
      ),
      // For whoever walks below at night.
      part(
        'keel_lamp', 'body', [60, -204],
        line('M60-206V-180', INK, 7)
          + line('M60-206V-180', M.steel, 3)
          + plate(rp([[36, -172, 3], [49, -186, 3], [71, -186, 3], [84, -172, 3]]), M.gun, mid)
          + eye(60, -150, 21),
      ),
      ...limb('c', -228, c => c),
      ...limb('d', -20, c => c),
      ...limb('e', 186, c => c),
    ],
  };
};

export const TIDEGATE = [watchray(), sealsnake(), stampclam(), lampshoal(), inspector(), pier()];
