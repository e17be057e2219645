// The monsters of the Black Smokers: everything that ended in a pot, and the cook. Same conventions as monster.mjs.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { far, bolt, groove, loadline } from '../mecha.mjs';
import { eye, barnacles, part } from '../monster.mjs';

const M = PAL.material, B = PAL.base;

const COAL = '#4B4F68',
  EMBER = '#FF8A3D',
  COPPER = '#CB7A4C',
  RED = '#D9503F',
  BAMBOO = '#DDB36E',
  SILVER = '#C6D0DC',
  near = colour => colour;

/** A piece of a soft arm, open at both ends: the next piece begins under it with a round end, so that no seam shows. */
const flesh = (points, w0, wm, w1, colour, { s = wm * 0.2, ow = 3 } = {}) => {
  const last = points.length - 1;
  const edge = sign =>
    points.map(([x, y], i) => {
      const from = points[Math.max(0, i - 1)], to = points[Math.min(last, i + 1)], t = i / last;
      const length = Math.hypot(to[0] - from[0], to[1] - from[1]) || 1;
      const half = (sign * (t < 0.5 ? w0 + (wm - w0) * t * 2 : wm + (w1 - wm) * (t - 0.5) * 2)) / 2;
      return [x - ((to[1] - from[1]) / length) * half, y + ((to[0] - from[0]) / length) * half];
    });
  const sides = [edge(1), edge(-1)], depth = side => side.reduce((sum, [x, y]) => sum + x * 0.5 + y, 0);
  const [shaded] = sides.toSorted((one, other) => depth(other) - depth(one));
  return (
    plate(taper(points, w0, wm, w1), colour, { s: 0, h: 0, ow: 0, in: line(sp(shaded, false), ramp(colour).shade, 2 * s) })
    + sides.map(side => line(sp(side, false), INK, ow)).join('')
  );
};

const knob = (x, y, width, colour, ow = 3) => path(circ(x, y, width / 2), colour) + line(circ(x, y, width / 2), INK, ow);

const suckers = (points, colour) =>
  points
    .map(([x, y, r]) => path(circ(x, y, r), mix(colour, B.foam, 0.55)) + line(circ(x, y, r), ramp(colour).deep, 1.8))
    .join('');

const boilercrab = () => {
  const leg = (name, hip, knee, toe, w, tint = near) => [
    {
      toe,
      ...part(
        `tip_${name}`,
        `leg_${name}`,
        knee,
        plate(
          sp([
            [knee[0] - w * 0.5, knee[1] - 2], [knee[0] + w * 0.5, knee[1] - 2],
            [(knee[0] + toe[0]) / 2 + w * 0.42, (knee[1] + toe[1]) / 2], [toe[0] + 3, toe[1], 1], [toe[0] - 3, toe[1], 1],
            [(knee[0] + toe[0]) / 2 - w * 0.34, (knee[1] + toe[1]) / 2],
          ]),
          tint(COAL),
          { s: 4, h: 1.6 },
        ),
      ),
    },
    part(
      `leg_${name}`,
      'body', hip,
      rod(`M${hip[0]} ${hip[1]}L${knee[0]} ${knee[1]}`, tint(COAL), w * 0.8)
        + plate(circ(...knee, w * 0.66), tint(M.brass), { s: 2.4, h: 1.2, ow: 2.6 }),
    ),
  ];
  const tongs = (side, a, k, s, tint = near) => [
    part(
      `claw_${side}`,
      'body', a,
      rod(sp([a, [(a[0] + k[0]) / 2 + 5 * s, (a[1] + k[1]) / 2 + 8 * s], k], false), tint(COAL), 11 * s),
    ),
    part(
      `jaw_${side}`,
      `claw_${side}`,
      k,
      at(
        ...k,
        plate(sp([[-4, 2, 1], [22, 14], [50, 2, 1], [44, 20], [20, 28], [-4, 16]]), tint(COAL), {
          s: 4, h: 1.6,
          in: path(sp([[4, 0], [24, 16], [60, -6], [50, 8], [24, 20]]), tint(EMBER)),
        }),
        s,
      ),
    ),
    part(
      `pinch_${side}`,
      `claw_${side}`,
      k,
      at(
        ...k,
        plate(sp([[-12, 10], [-14, -16], [8, -34], [38, -32], [60, -8, 1], [38, -14], [22, -4], [6, 8]]), tint(COAL), {
          s: 6, h: 1.8,
          in: path(sp([[14, 6], [22, -10], [40, -20], [66, -8], [30, 10]]), tint(EMBER)),
        }) + bolt(-2, -6, 3.4),
        s,
      ),
    ),
  ];
  return {
    id: 'monster_boilercrab', name: '鍋爐蟹', size: 'medium',
    sockets: { addon: [0, -88], BodyArea: [-84, -160, 160, 158], head: [0, -224], fire_1: [104, -116], aimTarget: [330, -70] },
    parts: [
      ...tongs('in', [44, -52], [76, -72], 0.66, far),
      ...leg('a', [34, -44], [72, -60], [92, 0], 13, far),
      ...leg('b', [-44, -44], [-78, -58], [-92, 0], 13, far),
      ...leg('g', [-8, -36], [-28, -48], [-44, -2], 12, far),
      part(
        'valve', 'shell', [20, -156],
        rod('M20-152V-172', M.brass, 6)
          + plate(rp([[6, -186], [34, -186], [28, -170], [12, -170]], 3), M.brass, { s: 3, ow: 2.6 })
          + rod('M20-190H-2', M.steel, 3)
          + plate(circ(-6, -190, 7), B.coral, { s: 2, ow: 2.6 }),
      ),
      part(
        'shell', 'body', [-6, -50],
        plate(rp([[-58, -136], [-66, -206, 3], [-38, -210, 3], [-26, -140]]), COAL, {
          s: 6,
          in: path(box(-80, -196, 70, 11, 0), B.foam) + path(box(-80, -185, 70, 11, 0), B.coral),
        })
          + plate(rp([[-72, -216], [-32, -220], [-31, -207], [-71, -203]], 3), M.gun, { s: 3, ow: 2.6 })
          + rod('M56-104Q78-104 80-116H92', M.brass, 8)
          + plate(rp([[90, -126], [108, -130], [108, -102], [90, -106]], 3), M.brass, { s: 3, ow: 2.6 })
          + plate(sp([[-70, -40], [-86, -84], [-70, -134], [-12, -158], [44, -140], [70, -92], [58, -42], [-6, -24]]), COAL, {
            s: 13, h: 3,
            in: path(sp([[-100, -70], [-10, -56], [80, -72], [80, -60], [-10, -44], [-100, -58]]), ramp(COAL).deep),
          })
          + times(7, i => bolt(-68 + i * 22, -63 + Math.sin((i / 6) * Math.PI) * 11, 2.6))
          + groove('M-50-136Q-68-100-58-70')
          + plate(rp([[-50, -118, 6], [-16, -122, 6], [-14, -84, 4], [-50, -80, 4]]), ramp(COAL).deep, {
            s: 0, ow: 2.8,
            in:
              path(box(-46, -114, 30, 32, 2), EMBER)
              + path(sp([[-46, -80], [-38, -100, 1], [-32, -90], [-26, -106, 1], [-18, -80]]), '#FFE08A')
              + line('M-40-124V-78M-32-124V-78M-24-124V-78', INK, 3.4),
          })
          + plate(circ(26, -104, 28), M.brass, { s: 5 })
          + path(circ(26, -104, 21), INK)
          + times(5, i => at(26, -104, line('M0-24V-26', INK, 3), 1, -100 + i * 50))
          + eye(26, -104, 15),
      ),
      part('needle', 'shell', [26, -104], line('M26-104L12-114', INK, 4.4) + path(circ(26, -104, 4), INK)),
      part(
        'body', 'root', [0, -40],
        plate(sp([[-58, -38], [-20, -46], [30, -46], [60, -38], [44, -20], [0, -14], [-44, -20]]), COAL, { s: 6 })
          + groove('M-24-40l4 20M6-42l0 22M34-40l-4 18'),
      ),
      ...leg('c', [-44, -34], [-76, -50], [-110, 0], 16),
      ...leg('d', [-12, -28], [-30, -44], [-48, 2], 16),
      ...leg('e', [26, -28], [46, -44], [50, 2], 16),
      ...tongs('out', [54, -36], [86, -34], 0.98),
    ],
  };
};

const kettlehorse = () => ({
  id: 'monster_kettlehorse', name: '茶壺海馬', size: 'medium',
  sockets: { addon: [0, -100], BodyArea: [-56, -206, 120, 204], head: [4, -240], fire_1: [142, -202], aimTarget: [330, -120] },
  parts: [
    part(
      'fin', 'body', [-44, -84],
      plate(sp([[-40, -108, 1], [-70, -116, 1], [-64, -102], [-80, -94, 1], [-66, -84], [-74, -68, 1], [-40, -66, 1]]), M.glass, {
        s: 4, ow: 2.6,
      }) + groove('M-42-96l-22-12M-42-88l-28-4M-42-78l-24 4'),
    ),
    part(
      'tail', 'root', [-8, -56],
      plate(
        taper([[-6, -70], [-24, -48], [-26, -26], [-8, -11], [20, -11], [38, -24], [35, -43], [18, -48], [11, -36]], 44, 21, 7),
        COPPER,
        { s: 6 },
      ) + groove('M-44-40l26 8M-38-20l18-6M-18-1l7-18M12 1l2-20M36-6l-10-12M48-30l-18 3', 2.4),
    ),
    part(
      'handle', 'skull', [-14, -190],
      rod('M-10-200Q-72-216-82-166Q-86-130-50-112', M.gun, 5) + rod('M-62-202Q-82-188-82-160Q-82-146-76-134', '#A9754F', 10),
    ),
    part(
      'body', 'root', [-8, -58],
      plate(
        sp([
          [-24, -150], [8, -154], [20, -142, 1], [38, -134], [40, -122, 1], [54, -110], [50, -94, 1], [54, -80], [38, -68, 1],
          [26, -52], [-6, -46], [-34, -54], [-42, -68, 1], [-54, -76], [-50, -92, 1], [-58, -104], [-46, -118, 1], [-46, -132],
        ]),
        COPPER,
        {
          s: 11, h: 3,
          in:
            path(sp([[18, -160], [26, -126], [32, -90], [14, -40], [74, -40], [74, -160]]), mix(COPPER, B.foam, 0.45))
            + path(sp([[-70, -86], [-34, -80], [-26, -56], [-70, -36]]), '#6FB39C', 'opacity=".75"'),
        },
      ) + groove('M-46-118Q0-102 40-122M-50-92Q0-76 50-94M-42-68Q0-52 38-68', 2.6),
    ),
    part(
      'lid', 'skull', [4, -208],
      plate(sp([[-26, -204, 1], [-20, -218], [4, -226], [26, -219], [32, -206, 1]]), M.brass, { s: 4 })
        + plate(
          sp([[-2, -224, 1], [-12, -240, 1], [-2, -237], [4, -250, 1], [10, -237], [20, -240, 1], [10, -224, 1]]),
          B.coral,
          { s: 3, ow: 2.6 },
        ),
    ),
    part(
      'skull', 'body', [-4, -146],
      plate(
        sp([[24, -196, 1], [56, -186], [96, -189], [136, -211, 1], [143, -194, 1], [106, -173], [66, -166], [24, -162, 1]]),
        COPPER,
        { s: 5 },
      )
        + plate(rp([[131, -219], [142, -223], [152, -195], [141, -191]], 3), M.brass, { s: 3, ow: 2.6 })
        + groove('M62-184l1 16M78-186l2 16M94-188l4 14')
        + plate(
          sp([
            [-26, -138], [-26, -162], [-34, -178, 1], [-28, -198], [0, -208], [30, -202], [48, -186], [46, -164], [30, -154],
            [18, -146], [14, -136], [-6, -130],
          ]),
          COPPER,
          { s: 8 },
        )
        + rod('M-26-204Q4-194 32-204', M.brass, 4)
        + groove('M-18-176q8 12 2 26M36-160q-8 2-12-6')
        + eye(14, -180, 11),
    ),
    part(
      'neck', 'body', [0, -142],
      rod('M-30-140Q-6-130 24-144', M.brass, 7) + plate(circ(-2, -134, 6), B.coral, { s: 2, ow: 2.4 }),
    ),
    part(
      'towel', 'body', [22, -112],
      plate(sp([[4, -116], [24, -124], [50, -114], [64, -100], [50, -93], [22, -98]]), COPPER, { s: 4 })
        + plate(rp([[34, -112, 4], [58, -110, 5], [60, -66, 1], [47, -73, 1], [35, -66, 1]]), B.foam, {
          s: 4, ow: 2.6,
          in: path(box(20, -84, 50, 5, 0), B.coral) + path(box(20, -94, 50, 5, 0), B.coral),
        }),
    ),
  ],
});

const steamerclam = () => {
  const skin = '#9C5F9E', rim = ramp(BAMBOO).deep;
  const wave = (x0, x1, y, h, n) =>
    Array.from({ length: n * 2 + 1 }, (_, i) => [x0 + ((x1 - x0) * i) / (n * 2), y + (i % 2 ? -h : h)]);
  const ball = (name, x, y, r) =>
    part(
      `ball_${name}`,
      'body', [x, y],
      plate(circ(x, y, r, r * 0.94), '#C98A6A', { s: 6 })
        + groove(`M${x - 10} ${y - 6}q6-8 14-4M${x - 4} ${y + 4}q6-4 10 0`)
        + path(box(x - 3, y - r + 3, 7, 4, 1), '#5FA868'),
    );
  const weave = (d, y) => times(11, i => line(`M${-100 + i * 20} ${y}l10 24`, rim, 2.6, 'opacity=".55"')) + line(d, rim, 3);
  const dome = sp([
    ...wave(-100, 108, 0, -7, 5)
      .map(([x, y], i) => (i % 10 ? [x, y] : [x, 0, 1]))
      .reverse(),
    [-98, -28],
    [-70, -66],
    [-10, -88],
    [54, -76],
    [96, -36],
  ]);
  return {
    id: 'monster_steamerclam', name: '蒸籠貝', size: 'medium',
    sockets: { addon: [10, -70], BodyArea: [-100, -150, 210, 148], head: [0, -196], fire_1: [70, -84], aimTarget: [330, -60] },
    parts: [
      part(
        'foot', 'body', [0, -14],
        plate(
          sp([[-74, -22], [-84, -6], [-60, 0, 1], [70, 0, 1], [112, -2], [126, -16], [104, -20], [80, -26], [0, -30]]),
          skin,
          { s: 5 },
        ),
      ),
      part(
        'mantle', 'body', [0, -56],
        plate(sp([...wave(-92, 100, -76, 8, 6), [96, -40], [-88, -40]]), skin, {
          s: 5,
          in: line(sp(wave(-92, 100, -62, 7, 6), false), M.glass, 4),
        }),
      ),
      ball('a', -42, -72, 20),
      ball('b', -2, -78, 21),
      ball('c', 36, -72, 19),
      part('pearl', 'body', [74, -70], plate(circ(74, -68, 20), mix(skin, B.foam, 0.4), { s: 4 }) + eye(74, -72, 12)),
      part(
        'lid', 'body', [-96, -60],
        at(
          -96, -62,
          at(
            96, 0,
            plate(sp([[-98, 0, 1], [0, -14], [106, 0, 1], [60, 14], [0, 17], [-60, 12]]), '#6B4A5A', { s: 0, h: 0 })
              + plate(dome, BAMBOO, {
                s: 12, h: 3,
                in:
                  times(7, i => line(`M${-78 + i * 28} 12Q${-66 + i * 22} -50 ${-26 + i * 9} -92`, rim, 3, 'opacity=".7"'))
                  + line('M-104-26Q0-46 112-26M-90-52Q0-72 100-52', rim, 3, 'opacity=".45"'),
              })
              + plate(rp([[-20, -84, 4], [24, -86, 4], [20, -98, 4], [-16, -97, 4]]), M.rust, { s: 3, ow: 2.6 }),
          ),
          1, -24,
        ),
      ),
      part(
        'body', 'root', [0, -10],
        plate(
          sp([...wave(-102, 108, -56, 7, 5).map(([x, y], i) => (i % 10 ? [x, y] : [x, -58, 1])), [104, -34, 1], [-98, -34, 1]]),
          BAMBOO,
          { s: 7, in: times(11, i => line(`M${-96 + i * 20}-66v34`, rim, 2.6, 'opacity=".55"')) },
        )
          + plate(rp([[-96, -36, 4], [102, -36, 4], [92, -12, 8], [-86, -12, 8]]), BAMBOO, {
            s: 6,
            in: times(11, i => line(`M${-96 + i * 20}-40l10 30`, rim, 2.6, 'opacity=".55"')),
          })
          + line('M-98-36H104', INK, 5)
          + line('M-96-36H102', B.coral, 2.4)
          + plate(rp([[-8, -52, 1], [18, -52, 1], [18, -14, 1], [5, -22, 1], [-8, -14, 1]]), B.coral, { s: 3, ow: 2.4 })
          + loadline(5, -38, 6, B.foam)
          + plate(circ(-98, -60, 9), M.brass, { s: 3, ow: 2.6 })
          + bolt(-98, -60, 2.6)
          + barnacles([[-76, -26, 6], [-64, -22, 4]]),
      ),
    ],
  };
};

const cooker = () => {
  // Eight legs, each of two soft pieces: the lower ends in a curl that lies on the ground.
  const leg = (name, hip, knee, toe, w, tint = near) => {
    const out = Math.sign(toe[0] - hip[0]) || 1, c = tint(RED);
    return [
      {
        toe,
        ...part(
          `tip_${name}`,
          `leg_${name}`,
          knee,
          knob(...knee, w, c)
            + plate(
              taper(
                [
                  knee,
                  [knee[0] + out * 9, (knee[1] + toe[1]) * 0.5],
                  [toe[0] - out * 6, toe[1] - 12],
                  [toe[0] + out * 12, toe[1] - 6],
                  [toe[0] + out * 24, toe[1] - 16],
                  [toe[0] + out * 15, toe[1] - 23],
                ],
                w, w * 0.62, 3,
              ),
              c,
              { s: 3, h: 0, ow: 3 },
            )
            + path(circ(...knee, w / 2 - 1.5), c),
        ),
      },
      part(
        `leg_${name}`,
        'body', hip,
        flesh([hip, [(hip[0] + knee[0]) / 2, (hip[1] + knee[1]) / 2 - 7], knee], w * 1.25, w * 1.1, w, c),
      ),
    ];
  };
  return {
    id: 'elite_cooker', name: '快鍋章魚', size: 'medium', face: [0, -110],
    sockets: { addon: [0, -110], BodyArea: [-74, -190, 150, 188], head: [0, -236], fire_1: [66, -112], aimTarget: [340, -70] },
    parts: [
      ...leg('a', [34, -60], [74, -74], [100, -6], 17, far),
      ...leg('b', [-34, -60], [-76, -72], [-104, -6], 17, far),
      ...leg('g', [-14, -56], [-40, -62], [-56, -6], 16, far),
      ...leg('h', [14, -56], [40, -62], [48, -6], 16, far),
      part(
        'valve', 'lid', [4, -184],
        rod('M4-182V-196', M.brass, 6)
          + plate(rp([[-12, -214, 4], [20, -214, 4], [16, -196, 3], [-8, -196, 3]]), B.coral, { s: 4 })
          + line('M-6-205h20', B.foam, 3.4),
      ),
      part(
        'lid', 'body', [0, -150],
        plate(sp([[-74, -148, 1], [-68, -166], [-40, -180], [0, -186], [42, -180], [70, -166], [76, -148, 1]]), SILVER, {
          s: 9, h: 3,
        }) + plate(rp([[-30, -188, 4], [38, -188, 4], [44, -174, 4], [-36, -174, 4]]), M.gun, { s: 4, ow: 2.6 }),
      ),
      part(
        'grip', 'lid', [-58, -163],
        plate(rp([[-142, -171, 6], [-60, -173, 3], [-56, -156, 3], [-142, -156, 6]]), M.rubber, { s: 4 }) + bolt(-130, -163, 2.6),
      ),
      part(
        'body', 'root', [0, -64],
        plate(sp([[-50, -74], [-62, -52], [-30, -42], [0, -46], [30, -42], [62, -52], [50, -74]]), RED, { s: 6 })
          + plate(rp([[-144, -148, 6], [-66, -150, 3], [-62, -132, 3], [-144, -134, 6]]), M.rubber, { s: 4 })
          + plate(circ(-136, -141, 4), M.steel, { s: 0, h: 0, ow: 2 })
          + plate(sp([[-74, -152, 1], [-78, -110], [-62, -74], [0, -62], [62, -74], [78, -110], [76, -152, 1]]), SILVER, {
            s: 15, h: 3.4,
            in: path(sp([[-90, -88], [0, -76], [90, -88], [90, -50], [-90, -50]]), COPPER),
          })
          + line('M-62-132Q-66-112-58-98', '#FFFFFF', 5, 'opacity=".8"')
          + plate(rp([[-82, -156], [84, -156], [84, -142], [-82, -142]], 5), M.steel, { s: 4 })
          + plate(rp([[66, -168], [84, -168], [88, -132], [70, -132]], 4), B.buoy, { s: 3, ow: 2.6 })
          + plate(circ(26, -112, 24), M.gun, { s: 5 })
          + eye(26, -112, 14),
      ),
      ...leg('c', [-44, -54], [-86, -66], [-126, 0], 21),
      ...leg('d', [-18, -50], [-42, -58], [-72, 0], 20),
      ...leg('e', [18, -50], [40, -58], [60, 0], 20),
      ...leg('f', [44, -54], [86, -64], [118, 0], 21),
    ],
  };
};

/** Boss: the cook of the second fleet, in his own cauldron, under a hat as tall as a chimney. */
const caterer = () => {
  const big = { s: 16, h: 4, ow: 5 }, white = '#F4EEE2', cuff = M.teal;
  const foot = (name, x, tint = near) =>
    part(
      `foot_${name}`,
      'figure', [x, -60],
      plate(
        rp([
          [x - 26, -130, 8], [x + 26, -130, 8], [x + 20, -34, 4], [x + 36, -12, 8], [x + 34, 0, 4], [x - 34, 0, 4],
          [x - 36, -12, 8], [x - 20, -34, 4],
        ]),
        tint(COAL),
        { ...big, s: 9 },
      ) + plate(circ(x, -54, 9), tint(M.brass), { s: 3, ow: 3.4 }),
    );
  /** An arm in two pieces with a cook's sleeve over the elbow; the hand curls round what it holds. */
  const arm = (name, a, e, h, w, tool, tint = near) => {
    const c = tint(RED), mid = [(e[0] + h[0]) / 2 + (h[1] - e[1]) * 0.14, (e[1] + h[1]) / 2 - (h[0] - e[0]) * 0.14];
    const turn = (Math.atan2(e[1] - a[1], e[0] - a[0]) * 180) / Math.PI;
    return [
      ...(tool ? [part(`tool_${name}`, `hand_${name}`, h, tool)] : []),
      part(
        `hand_${name}`,
        `arm_${name}`,
        e,
        knob(...e, w, c, 5)
          + plate(taper([e, mid, h], w, w * 0.84, w * 0.5), c, { ...big, s: 7, h: 0 })
          + path(circ(...e, w / 2 - 2.5), c)
          + plate(circ(...h, w * 0.46), c, { s: 4, h: 2, ow: 4 })
          + suckers([[mid[0], mid[1] + w * 0.12, w * 0.13], [(mid[0] + h[0]) / 2, (mid[1] + h[1]) / 2 + w * 0.08, w * 0.11]], c),
      ),
      part(
        `arm_${name}`,
        'body', a,
        knob(...a, w * 1.3, c, 5)
          + flesh([a, [(a[0] + e[0]) / 2, (a[1] + e[1]) / 2 + w * 0.4], e], w * 1.3, w * 1.15, w, c, { ow: 5, s: 8 })
          + at(
            ...e,
            plate(
              rp([[-w * 1.05, -w * 0.66, 6], [w * 0.5, -w * 0.72, 9], [w * 0.5, w * 0.72, 9], [-w * 1.05, w * 0.66, 6]]),
              tint(cuff),
              { s: 7, h: 2.6, ow: 5, in: line(`M${-w * 0.62} ${-w}v${w * 2}M${-w * 0.1} ${-w}v${w * 2}`, tint(B.foam), 5) },
            ),
            1, turn,
          ),
      ),
    ];
  };
  const stick = (x0, y0, x1, y1, colour = '#A9754F', w = 11) => rod(`M${x0} ${y0}L${x1} ${y1}`, colour, w);
  const ladle =
    stick(-262, -470, -292, -612, M.steel, 9)
    + plate(sp([[-346, -622, 1], [-262, -634, 1], [-266, -590], [-300, -572], [-338, -586]]), M.steel, { ...big, s: 9 });
  const cleaver =
    stick(262, -462, 270, -540)
    + plate(rp([[236, -538, 5], [236, -690, 8], [330, -700, 16], [340, -556, 8], [292, -538, 5]]), M.steel, {
      ...big, s: 12,
      in: path(box(318, -720, 40, 190, 0), B.foam, 'opacity=".7"'),
    })
    + path(circ(258, -666, 8), INK);
  const spatula =
    stick(-292, -262, -330, -352)
    + plate(rp([[-352, -346, 6], [-368, -436, 12], [-308, -452, 12], [-306, -360, 6]]), M.gun, { ...big, s: 9 })
    + line('M-344-420l5 50M-326-426l4 52', INK, 5, 'opacity=".6"');
  /** What he never had a hand free for: it lies behind the cleaver, and is left over when that is put down. */
  const spoon =
    stick(262, -462, 272, -590, B.foam, 7) + plate(circ(275, -618, 19, 29), B.foam, { s: 6, h: 2.4, ow: 4 })
    + path(circ(273, -618, 9, 18), '#F2B354');
  /** Ember's chair. It is much too small, and holds. */
  const chair =
    rod('M-58-150V-74M58-150V-74M-66-112H66', M.coral, 12)
    + plate(rp([[-84, -172, 6], [84, -172, 6], [78, -146, 5], [-78, -146, 5]]), M.coral, { ...big, s: 7 });
  const tower =
    times(3, i =>
      plate(box(-266 + i * 4, -348 - i * 34, 112 - i * 8, 34, 7), far(BAMBOO), {
        ...big, s: 7,
        in: times(7, k => line(`M${-262 + k * 18} ${-350 - i * 34}v40`, far(ramp(BAMBOO).deep), 3.4, 'opacity=".6"')),
      }),
    ) + plate(sp([[-256, -418, 1], [-236, -440], [-206, -448], [-176, -440], [-158, -418, 1]]), far(BAMBOO), { ...big, s: 7 });
  const pan =
    stick(308, -330, 350, -352, far(M.rubber), 11)
    + plate(sp([[240, -372, 1], [362, -382, 1], [350, -346], [304, -330], [256, -342]]), far(M.gun), { ...big, s: 8 });
  const tongs = rod('M-126-560L-162-664M-116-562L-120-670', far(M.steel), 8);
  const tureen =
    plate(sp([[96, -356, 1], [98, -300], [126, -262], [174, -250], [222, -262], [250, -300], [252, -356, 1]]), B.foam, {
      ...big, s: 14,
      in: path(sp([[80, -322], [174, -306], [270, -322], [270, -304], [174, -288], [80, -304]]), B.coral),
    })
    + plate(
      sp([[88, -360, 1], [120, -376], [174, -382], [230, -376], [262, -360, 1], [230, -346], [174, -342], [120, -346]]),
      '#F2B354',
      { s: 0, h: 0, ow: 5 },
    )
    + plate(circ(150, -364, 12, 9), B.foam, { s: 2, h: 0, ow: 3 })
    + plate(circ(198, -366, 13, 9), '#C98A6A', { s: 3, h: 0, ow: 3 });
  return {
    id: 'boss_caterer', name: '總鋪章魚', size: 'boss', face: [10, -450],
    sockets: {
      addon: [0, -330], BodyArea: [-210, -560, 420, 560], head: [0, -752], aimTarget: [600, -240], fire_1: [200, -336],
      fire_2: [320, -620],
    },
    parts: [
      foot('a', 118, far),
      foot('b', -118, far),
      part('chair', 'figure', [0, -110], chair),
      ...arm('tower', [-70, -320], [-178, -268], [-212, -330], 40, tower, far),
      ...arm('tongs', [-56, -400], [-160, -470], [-122, -556], 36, tongs, far),
      ...arm('pan', [70, -360], [226, -420], [312, -376], 38, at(6, -38, pan), far),
      ...arm('soup_in', [80, -300], [214, -330], [284, -282], 36, '', far),
      part(
        'hat', 'skull', [0, -500],
        plate(
          sp([
            [-86, -530, 1], [-96, -610], [-126, -660], [-108, -716], [-56, -724], [-16, -748], [40, -732], [88, -726],
            [116, -684], [98, -620], [90, -534, 1],
          ]),
          white,
          { ...big, s: 18 },
        )
          + groove('M-50-540Q-54-620-70-664M-6-540Q-6-630-12-690M42-540Q44-620 58-664', 5)
          + path(
            sp([
              [-112, -690], [-70, -700], [-20, -724], [40, -708], [106, -694], [88, -722], [40, -730], [-16, -746], [-56, -722],
              [-100, -714],
            ]),
            COAL, 'opacity=".28"',
          ),
      ),
      part(
        'soup', 'body', [0, -250],
        plate(
          sp([
            [-196, -236, 1], [-180, -270], [-130, -262], [-80, -274], [0, -266], [80, -274], [130, -262], [180, -270],
            [196, -236, 1],
          ]),
          '#F2B354',
          { s: 8, h: 4, ow: 5 },
        )
          + plate(circ(-150, -266, 20, 14), B.foam, { s: 4, ow: 4 })
          + plate(circ(150, -268, 18, 13), '#E58B4A', { s: 4, ow: 4 }),
      ),
      part(
        'skull', 'body', [0, -270],
        plate(
          sp([
            [-92, -240], [-96, -310], [-122, -380], [-112, -460], [-60, -520], [0, -532], [64, -520], [112, -460], [120, -380],
            [96, -310], [96, -240],
          ]),
          RED,
          {
            ...big, s: 24,
            in: [[-74, -440, 14], [-92, -398, 9], [-54, -474, 8]]
              .map(([x, y, r]) => path(circ(x, y, r), ramp(RED).shade))
              .join(''),
          },
        )
          + plate(rp([[-100, -500, 8], [102, -506, 8], [98, -552, 8], [-96, -546, 8]]), white, { ...big, s: 10 })
          + loadline(4, -526, 13, B.coral)
          + plate(sp([[-104, -316, 1], [0, -286], [106, -318, 1], [100, -274], [0, -246], [-100, -274]]), B.foam, {
            ...big, s: 10,
            in: line('M-110-292Q0-262 112-294', B.coral, 9),
          })
          + plate(sp([[84, -372], [130, -384], [146, -366], [134, -344], [88, -338]]), mix(RED, '#000000', 0.1), { s: 7, ow: 5 })
          + path(circ(136, -364, 7, 12), INK)
          + plate(circ(44, -418, 42), mix(RED, '#000000', 0.16), { s: 8, ow: 5 })
          + eye(46, -416, 25),
      ),
      part('brow', 'skull', [44, -462], plate(taper([[-2, -448], [40, -472], [92, -458]], 13, 20, 9), white, { s: 5, ow: 4 })),
      foot('c', -160),
      foot('d', 160),
      part(
        'body', 'root', [0, -150],
        plate(
          sp([
            [-206, -246, 1], [-218, -180], [-176, -98], [-90, -62], [0, -54], [90, -62], [176, -98], [218, -180], [206, -246, 1],
          ]),
          COAL,
          {
            ...big, s: 24,
            in:
              path(sp([[-200, -104], [-90, -84], [0, -78], [90, -84], [200, -104], [160, -30], [-160, -30]]), EMBER)
              + path(sp([[-130, -76], [0, -64], [130, -76], [90, -40], [-90, -40]]), '#FFD98A'),
          },
        )
          + plate(rp([[-120, -244, 2], [30, -244, 2], [30, -136, 2], [-45, -166, 2], [-120, -136, 2]]), B.coral, {
            ...big, s: 10,
            in: path(box(-130, -206, 170, 20, 0), B.foam),
          })
          + plate(box(-226, -260, 452, 34, 14), ramp(COAL).shade, { ...big, s: 9 })
          + times(2, i => line(circ(-190 + i * 380, -188, 24), INK, 17) + line(circ(-190 + i * 380, -188, 24), M.brass, 8))
          + barnacles([[120, -150, 12], [140, -134, 9]]),
      ),
      ...arm('ladle', [-78, -380], [-212, -392], [-262, -478], 44, ladle),
      ...arm('spatula', [-84, -300], [-222, -214], [-290, -262], 44, spatula),
      part('spoon', 'hand_cleaver', [260, -462], spoon),
      ...arm('cleaver', [84, -350], [222, -372], [260, -462], 46, cleaver),
      part('tureen', 'body', [200, -270], at(26, 34, tureen)),
      ...arm('soup_out', [52, -280], [104, -196], [206, -228], 42, ''),
    ],
  };
};

export const SMOKERS = [boilercrab(), kettlehorse(), steamerclam(), cooker(), caterer()];
