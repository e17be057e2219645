// The monsters of the Mirror Flats: everything here has a double. Same conventions as monster.mjs.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, g, at, plate, times, rod } from '../ink.mjs';
import { far, bolt, groove } from '../mecha.mjs';
import { darkEye, eye, barnacles, part, crabLeg as leg } from '../monster.mjs';

const M = PAL.material, B = PAL.base;
const SILVER = '#D3DEE8', CARBON = '#5B57B8', COPIES = ['#FBF6EA', '#F6DE8D', '#F3B3C0'];

/** A form's sheet: perforated at the bound end, ruled, with a stamp box. The bound end is at (0, 0), the sheet points up. */
const sheet = (w, h, colour, bend = 10) =>
  plate(
    sp([
      [-w / 2, 0, 1], [-w / 2 - bend * 0.4, -h * 0.5], [-w / 2 + bend, -h, 1], [w / 2 + bend, -h + 4, 1],
      [w / 2 - bend * 0.4, -h * 0.5], [w / 2, 0, 1],
    ]),
    colour,
    {
      s: w * 0.09, h: w * 0.03,
      ow: w > 100 ? 5 : 2.6,
      in: times(4, i =>
        line(`M${-w * 0.3} ${-h * (0.3 + i * 0.13)}h${w * (i % 2 ? 0.42 : 0.58)}`, ramp(colour).deep, w * 0.04, 'opacity=".55"'),
      ),
    },
  );

/** Two gulls, sole to sole on a porthole full of water. The lamp is in the lower one: she is real. */
const mirrorgull = () => {
  const water = -112;
  const wing = (points, colour) =>
    plate(sp(points), colour, {
      s: 5,
      in:
        path(sp([[-70, -130], [-12, -124], [-34, -92], [-70, -92]]), mix(colour, B.deep, 0.72))
        + line('M-4-74L16-50M-16-84L6-50', '#FFFFFF', 4, 'opacity=".6"'),
    });
  const near = colour => wing([[18, -46], [12, -76], [-18, -100], [-56, -108, 1], [-46, -82], [-30, -56], [-4, -38]], colour);
  const away = colour => wing([[24, -54], [24, -82], [6, -106], [-14, -114, 1], [-16, -88], [-8, -58]], far(colour));
  const bird = colour =>
    rod('M-2-26L-6-2M14-26L12-2', M.buoy, 3.4)
    + line('M-14-1H3M5-1H23', INK, 6)
    + line('M-13-1H2M6-1H22', M.buoy, 2.4)
    + plate(
      sp([
        [-72, -52, 1], [-30, -62], [8, -68], [26, -88], [50, -88], [58, -72], [50, -56], [42, -36], [14, -20], [-18, -26],
        [-50, -36],
      ]),
      colour,
      {
        s: 7, h: 2.4,
        in: path(sp([[-90, -30], [-30, -40], [20, -30], [60, -50], [60, 0], [-90, 0]]), '#FFFFFF', 'opacity=".5"'),
      },
    )
    + plate(sp([[52, -84, 1], [76, -80], [90, -62, 1], [74, -66], [55, -64, 1]]), B.coral, { s: 3, ow: 2.6 })
    + darkEye(41, -74, 7);
  const up = draw => at(0, water, draw), down = draw => at(0, water, draw, [1, -1]);
  const pale = SILVER, deep = '#7FA3C6';
  return {
    id: 'monster_mirrorgull', name: '倒影鷗', size: 'medium', fly: 1,
    sockets: { addon: [4, -112], BodyArea: [-54, -206, 130, 190], head: [10, -236], fire_1: [88, -50], aimTarget: [300, -112] },
    parts: [
      part('twin_wing_in', 'twin', [8, water + 52], down(away(deep))),
      part('twin', 'body', [0, water], down(bird(deep)) + eye(41, water + 74, 7)),
      part('twin_wing_out', 'twin', [4, water + 48], down(near(deep))),
      part('wing_in', 'bird', [8, water - 52], up(away(pale))),
      part(
        'body', 'root', [0, water],
        plate(circ(4, water, 54, 12), M.brass, { s: 4 })
          + plate(circ(4, water - 1, 44, 7.5), '#9ED8E6', { s: 3, h: 0, ow: 2.4 })
          + line(`M-18 ${water - 2}q12-4 24 0M10 ${water + 2}q12-3 20 0`, '#FFFFFF', 2)
          + bolt(-45, water)
          + bolt(53, water),
      ),
      part('bird', 'body', [0, water], up(bird(pale))),
      part('wing_out', 'bird', [4, water - 48], up(near(pale))),
    ],
  };
};

/** Its back is a pad of forms in three colours; its nose is the pen. */
const carbonshrimp = () => {
  const skin = '#9C92E4';
  const trunk = colour => {
    const ring = (points, tone) => plate(sp(points), mix(colour, CARBON, tone), { s: 6 });
    return (
      ring([[-92, -20], [-104, -44], [-84, -62], [-62, -48], [-66, -24]], 0.1)
      + ring([[-66, -24], [-88, -62], [-62, -92], [-34, -66], [-44, -34]], 0)
      + ring([[-40, -32], [-62, -88], [-28, -116], [6, -84], [-10, -36]], 0.1)
      + ring([[-8, -30], [-26, -108], [10, -124], [50, -116], [84, -88, 1], [66, -62], [44, -36]], 0)
    );
  };
  const feeler = (bone, d, tint) => part(bone, 'body', [58, -102], rod(d, tint(skin), 2.4));
  return {
    id: 'monster_carbonshrimp', name: '複寫蝦', size: 'medium',
    sockets: { addon: [0, -72], BodyArea: [-92, -126, 180, 124], head: [0, -190], fire_1: [156, -82], aimTarget: [340, -72] },
    parts: [
      part('copy', 'root', [0, 0], g(trunk('#DCD8FA'), 'opacity=".8"')),
      feeler('feeler_in', 'M56-104Q70-160 20-190', far),
      ...leg('a', [46, -40], [66, -50], [74, 0], 9, far(skin)),
      ...leg('b', [-26, -36], [-42, -50], [-46, 0], 9, far(skin)),
      part(
        'tail', 'body', [-92, -34],
        [[0, -30], [1, 2], [2, 34]].map(([i, turn]) => at(-94, -36, sheet(22, 50, COPIES[i], 4), 1, -94 + turn)).join('')
          + bolt(-94, -34, 4),
      ),
      ...[2, 1, 0].map(i =>
        part(
          `sheet_${i + 1}`,
          'body', [-10 - i * 4, -108],
          at(-6 - i * 10, -104 + i * 2, sheet(62, 62 - i * 2, COPIES[i], -16), 1, -18 - i * 22),
        ),
      ),
      part(
        'body', 'root', [0, -40],
        trunk(skin)
          + line(sp([[-86, -42], [-62, -64], [-20, -78], [30, -74]], false), CARBON, 6, 'opacity=".4"')
          + times(4, i => path(circ(-72 + i * 28, -38 - i * 2, 8, 5), '#FFFFFF', 'opacity=".35"'))
          + plate(sp([[-62, -84, 1], [-28, -118], [12, -128], [46, -120, 1], [34, -96], [-6, -92], [-40, -62, 1]]), CARBON, {
            s: 6,
            in: line('M-60-74Q-20-114 44-112M-52-66Q-16-104 40-104', mix(CARBON, '#FFFFFF', 0.45), 2),
          })
          + groove('M10-84q-8 22 0 46M26-82q-8 22 0 44')
          + eye(54, -90, 9),
      ),
      part(
        'pen', 'body', [70, -84],
        plate(rp([[66, -96, 4], [124, -94, 3], [126, -78, 3], [66, -74, 4]]), M.navy, { s: 4 })
          + plate(rp([[124, -93], [160, -84, 1.5], [160, -82, 1.5], [124, -78]], 1), M.brass, { s: 3, ow: 2.6 })
          + plate(box(78, -104, 40, 7, 3), M.steel, { s: 2, h: 1, ow: 2.4 }),
      ),
      feeler('feeler_out', 'M60-102Q96-150 76-196', c => c),
      ...leg('c', [-34, -34], [-54, -46], [-62, 0], 10, skin),
      ...leg('d', [0, -34], [-10, -48], [-14, 0], 10, skin),
      ...leg('e', [34, -36], [50, -48], [48, 0], 10, skin),
    ],
  };
};

/** A whale calf in a swimming ring. The horn is as big as its voice. */
const hornling = () => {
  const skin = '#5E88B4', belly = '#EAF0EE';
  const fin = (name, x, tint) =>
    part(
      `fin_${name}`,
      'body', [x, -34],
      plate(sp([[x - 12, -46], [x + 12, -44], [x + 14, -22], [x + 2, -2], [x - 26, 0, 1], [x - 20, -20]]), tint(skin), { s: 5 }),
    );
  return {
    id: 'monster_hornling', name: '霧笛仔', size: 'medium',
    sockets: { addon: [0, -66], BodyArea: [-70, -130, 150, 128], head: [10, -226], fire_1: [118, -168], aimTarget: [320, -120] },
    parts: [
      fin('in', 52, far),
      part(
        'tail', 'body', [-62, -44],
        plate(
          sp([
            [-92, -108, 1], [-112, -108], [-142, -94, 1], [-140, -122], [-112, -138], [-92, -128], [-76, -148], [-46, -152, 1],
            [-54, -126], [-76, -108, 1],
          ]),
          mix(skin, B.deep, 0.2),
          { s: 5 },
        )
          + plate(
            sp([
              [-40, -82], [-66, -78], [-72, -96], [-74, -118, 1], [-96, -118, 1], [-108, -84], [-100, -50], [-70, -26],
              [-36, -18],
            ]),
            skin,
            { s: 6 },
          ),
      ),
      part(
        'body', 'root', [0, -20],
        plate(sp([[-70, -50], [-56, -92], [-14, -122], [40, -122], [82, -94], [90, -56], [66, -18], [10, -2], [-40, -8]]), skin, {
          s: 11, h: 3,
          in:
            path(sp([[120, -62], [60, -46], [20, -48], [-90, -30], [-90, 20], [120, 20]]), belly)
            + line('M34-40Q60-34 84-38M30-28Q54-20 80-26M26-16Q48-8 70-12', ramp(belly).deep, 2.4, 'opacity=".6"'),
        })
          + line('M88-58Q66-50 50-62', INK, 3)
          + path(circ(42, -60, 9, 6), PAL.damage.energy, 'opacity=".35"')
          + eye(58, -80, 10),
      ),
      part(
        'ring', 'body', [-14, -62],
        plate(
          sp([
            [-36, -126], [-14, -132], [6, -112], [16, -66], [8, -18], [-14, -2], [-36, -6], [-40, -18], [-20, -40], [-12, -68],
            [-20, -96], [-42, -112],
          ]),
          B.foam,
          {
            s: 6,
            in:
              path(rp([[-60, -120], [40, -126], [40, -92], [-60, -84]], 0), B.coral)
              + path(rp([[-60, -54], [40, -50], [40, -18], [-60, -28]], 0), B.coral)
              + line('M-60-119L40-125M-60-85L40-93M-60-53L40-49M-60-28L40-18', INK, 2),
          },
        ),
      ),
      part(
        'horn', 'body', [22, -116],
        rod('M4-120L16-146', M.steel, 5)
          + plate(box(0, -128, 44, 16, 5), M.gun, { s: 4 })
          + bolt(8, -120)
          + bolt(36, -120)
          + plate(
            sp([[-10, -150, 1], [30, -156], [70, -178], [94, -206, 1], [126, -136, 1], [84, -138], [36, -130], [-4, -128, 1]]),
            B.coral,
            { s: 8, h: 2.6, in: path(rp([[36, -200], [52, -200], [62, -110], [46, -110]], 0), B.foam) },
          )
          + plate(sp([[92, -208], [108, -204], [130, -160], [126, -134], [110, -140], [92, -178]]), M.brass, { s: 4 })
          + path(sp([[97, -198], [108, -192], [122, -160], [120, -144], [110, -150], [98, -178]]), '#4A2638')
          + plate(circ(-8, -139, 11), M.brass, { s: 3, ow: 2.6 }),
      ),
      fin('out', 24, c => c),
    ],
  };
};

/** Blue lobster under a photocopier. The sheet it prints shows your own machine. */
const copier = () => {
  const skin = '#3F7FC4', housing = '#EDE6D6', light = '#7CF0B4';
  const claw = (side, x, y, s, tint) => {
    const p = points => points.map(([a, b, c]) => [x + a * s, y + b * s, c]);
    return [
      part(
        `claw_${side}`,
        'body', [x - 34 * s, y - 4 * s],
        plate(taper(p([[-36, -4], [-16, 10], [4, 0]]), 13 * s, 17 * s, 15 * s), tint(skin), { s: 4 }),
      ),
      part(
        `jaw_${side}`,
        `claw_${side}`,
        [x + 8 * s, y + 4 * s],
        plate(sp(p([[0, 0, 1], [26, 4], [52, -2], [74, -16, 1], [66, 10], [36, 22], [8, 16]])), tint(mix(skin, B.deep, 0.25)), {
          s: 5,
        }),
      ),
      part(
        `pinch_${side}`,
        `claw_${side}`,
        [x, y],
        plate(
          sp(
            p([
              [-6, 10], [-12, -18], [8, -44], [42, -52], [74, -38], [82, -14, 1], [64, -20], [56, -10, 1], [46, -18], [36, -6, 1],
              [26, -10], [16, 2, 1],
            ]),
          ),
          tint(skin),
          { s: 7, h: 2.4 },
        )
          + times(3, i =>
            path(circ(x + (10 + i * 17) * s, y - (30 + (i % 2) * 6) * s, 3.4 * s), ramp(tint(skin)).light, 'opacity=".7"'),
          ),
      ),
    ];
  };
  return {
    id: 'elite_copier', name: '影印龍蝦', size: 'medium', face: [30, -90],
    sockets: {
      addon: [-10, -80], BodyArea: [-96, -146, 180, 144], head: [-10, -206], fire_1: [-20, -142], aimTarget: [340, -80],
    },
    parts: [
      ...claw('in', 92, -74, 0.74, far),
      ...leg('a', [34, -34], [62, -46], [78, 0], 12, far(skin)),
      ...leg('b', [-36, -34], [-56, -50], [-66, 0], 12, far(skin)),
      part('feeler', 'body', [64, -66], rod('M64-66Q96-150 60-206M70-62Q126-130 112-190', skin, 2.4)),
      part(
        'tail', 'body', [-72, -40],
        [[-112, -14, 16], [-126, -27, -6], [-120, -44, -30]]
          .map(([x, y, r]) => at(x, y, plate(circ(0, 0, 24, 12), mix(skin, B.foam, 0.2), { s: 4, ow: 2.6 }), 1, -r))
          .join('')
          + plate(sp([[-94, -12], [-112, -24], [-104, -46], [-84, -54], [-70, -34]]), skin, { s: 5 })
          + plate(sp([[-62, -14], [-92, -18], [-94, -50], [-62, -64], [-44, -36]]), skin, { s: 6 }),
      ),
      part(
        'print', 'body', [-92, -96],
        at(
          -92, -94,
          plate(rp([[-46, -30], [8, -30], [8, 8], [-46, 8]], 1), '#FFFFFF', { s: 3, h: 0, ow: 2.6 })
            + path(
              rp(
                [
                  [-35, -15, 2], [-29, -24, 3], [-18, -24, 3], [-13, -17], [-4, -17], [-4, -12], [-13, -11], [-15, -3], [-11, 3],
                  [-18, 3], [-23, -5], [-28, 3], [-35, 3], [-30, -6],
                ],
                1,
              ),
              skin, 'opacity=".75"',
            ),
          1, -8,
        ),
      ),
      part(
        'scan', 'shell', [-56, -134],
        path(rp([[-65, -136], [-47, -136], [-46, -152], [-69, -144]], 2), light, 'opacity=".55"')
          + plate(box(-66, -142, 20, 8, 3), light, { s: 0, h: 0, ow: 2.4 }),
      ),
      part(
        'lid', 'shell', [-84, -134],
        at(
          -84, -136,
          plate(box(-4, -13, 126, 15, 5), housing, { s: 4 })
            + path(box(4, 0, 110, 4, 1), light, 'opacity=".8"')
            + plate(box(84, -18, 26, 7, 3), M.gun, { s: 2, ow: 2.4 }),
          1, -24,
        ),
      ),
      part(
        'shell', 'body', [-20, -60],
        plate(rp([[-92, -130, 5], [40, -130, 5], [46, -62, 6], [-84, -56, 8]]), housing, {
          s: 9,
          in: path(rp([[-100, -84], [60, -84], [60, -76], [-100, -76]], 0), skin),
        })
          + plate(box(-88, -136, 112, 11, 3), '#B7F5D6', { s: 2, h: 1, ow: 2.6 })
          + plate(rp([[24, -142, 4], [52, -136, 8], [50, -116, 3], [24, -118, 3]]), M.buoy, { s: 4, ow: 2.6 })
          + path(circ(33, -129, 3), INK)
          + path(circ(43, -127, 3), B.coral)
          + plate(box(-94, -112, 14, 26, 3), M.gun, { s: 2, ow: 2.6 })
          + groove('M-66-108h52M-66-98h38')
          + barnacles([[-68, -66, 6], [-56, -64, 4]]),
      ),
      part(
        'body', 'root', [0, -40],
        plate(sp([[-66, -26], [-50, -58], [0, -68], [56, -76], [98, -62, 1], [76, -46], [62, -26], [0, -14]]), skin, {
          s: 8, h: 2.4,
        })
          + groove('M-28-60q-10 20 0 40M0-64q-10 22 0 46M28-66q-8 20 0 46')
          + eye(60, -62, 8.5),
      ),
      ...leg('c', [-44, -28], [-66, -42], [-84, 0], 14, skin),
      ...leg('d', [-12, -24], [-24, -38], [-36, 0], 14, skin),
      ...leg('e', [22, -24], [38, -36], [36, 0], 14, skin),
      ...claw('out', 86, -46, 0.98, c => c),
    ],
  };
};

/** What the lantern shows: an admiral whose coat lacks a button, cup in hand. (0, 0) is between her boots. */
const admiral = () => {
  const coat = '#3E5390', hair = '#F2C877', skin = '#FBD8BF';
  const small = { s: 3, h: 1.4, ow: 2.6 };
  return (
    plate(
      sp([[-22, -112], [-32, -84], [-27, -50], [-14, -44, 1], [14, -44, 1], [28, -52], [30, -86], [20, -114], [0, -128]]),
      hair, small,
    )
    + plate(box(-13, -24, 11, 24, 3), B.ink, small)
    + plate(box(3, -24, 11, 24, 3), B.ink, small)
    + plate(rp([[-17, -82, 6], [17, -82, 6], [26, -16, 3], [-26, -16, 3]]), coat, { ...small, s: 5 })
    + plate(rp([[-9, -83], [9, -83], [0, -62]], 1), B.foam, { ...small, s: 0 })
    + line('M0-62V-17', INK, 2)
    + [[-8, -54], [8, -54], [-9, -40], [9, -40], [-10, -27]].map(([x, y]) => path(circ(x, y, 3), B.buoy)).join('')
    + line('M10-29q4 4 1 8', B.foam, 1.6)
    + plate(circ(0, -99, 19, 18), skin, small)
    + line('M4-98q4 3 7 0M-9-98q4 3 7 0M-1-89q4 3 7-1', INK, 2)
    + plate(sp([[-21, -96, 1], [-19, -114], [0, -123], [18, -114], [21, -96, 1], [11, -108], [-4, -106]]), hair, {
      ...small, s: 2,
    })
  );
};

/** Boss: it has no approver, so it made one. */
const angler = () => {
  const skin = '#454E6C', silver = '#B4C1D1', big = { s: 14, h: 3.4, ow: 5 };
  const paddle = (name, hip, knee, toe, tint) => [
    {
      toe,
      ...part(
        `tip_${name}`,
        `leg_${name}`,
        knee,
        plate(
          sp([
            [knee[0] - 21, knee[1] - 12], [knee[0] + 20, knee[1] - 14], [toe[0] + 22, -44], [toe[0] + 62, -4, 1],
            [toe[0] + 30, -10], [toe[0] + 14, 2, 1], [toe[0] - 6, -9], [toe[0] - 30, 2, 1], [toe[0] - 24, -44],
          ]),
          tint(silver),
          { ...big, s: 9 },
        ) + groove(`M${toe[0] + 4}-52l30 34M${toe[0] - 2}-50l6 36M${toe[0] - 10}-50l-10 36`, 3.4),
      ),
    },
    part(
      `leg_${name}`,
      'body', hip,
      plate(
        sp([
          [hip[0] - 36, hip[1] - 14], [hip[0], hip[1] - 42], [hip[0] + 38, hip[1] - 10], [knee[0] + 30, knee[1] + 2],
          [knee[0], knee[1] + 24], [knee[0] - 28, knee[1] + 4],
        ]),
        tint(skin),
        { ...big, s: 9 },
      ),
    ),
  ];
  const fangs = (points, up) =>
    points
      .map(([x, y, h]) =>
        path(
          rp([[x - 13, y], [x + 13, y], [x + 3, y + (up ? -h : h), 3]], 1),
          '#F4F7F4',
          `stroke="${INK}" stroke-width="3.4" stroke-linejoin="round"`,
        ),
      )
      .join('');
  const lx = 272, glow = '#FFD98A';
  return {
    id: 'boss_carbon', name: '複寫鮟鱇', size: 'boss', face: [90, -330],
    sockets: {
      addon: [-20, -290], BodyArea: [-230, -480, 440, 480], head: [0, -730], aimTarget: [600, -240], fire_1: [lx, -520],
      fire_2: [220, -250],
    },
    parts: [
      ...paddle('a', [110, -150], [156, -128], [150, -2], far),
      ...paddle('b', [-120, -150], [-128, -110], [-120, -2], far),
      part(
        'tail', 'body', [-230, -300],
        plate(
          sp([[-200, -370], [-262, -330], [-318, -400, 1], [-336, -310], [-316, -212, 1], [-262, -262], [-200, -240]]),
          skin, big,
        ) + groove('M-268-312l-44-58M-272-300h-52M-268-286l-42 48', 4),
      ),
      ...[2, 1, 0].map(i =>
        part(
          `sheet_${i + 1}`,
          'body', [-70 - i * 46, -450 + i * 12],
          at(-66 - i * 52, -438 + i * 18, sheet(150, 150 - i * 14, COPIES[i], -26), 1, -10 - i * 20),
        ),
      ),
      part(
        'rod', 'body', [60, -430],
        plate(taper([[50, -410], [44, -560], [110, -692], [lx + 6, -706]], 42, 24, 13), skin, { ...big, s: 7 }),
      ),
      part(
        'lantern', 'rod', [lx, -700],
        line(circ(lx, -692, 12), INK, 11)
          + line(circ(lx, -692, 12), M.brass, 5)
          + plate(rp([[lx - 60, -612], [lx + 60, -612], [lx + 54, -444], [lx - 54, -444]], 10), '#2E3658', {
            ...big, s: 0, h: 0,
          }),
      ),
      part(
        'glow', 'lantern', [lx, -530],
        path(circ(lx, -528, 118, 122), glow, 'opacity=".22"')
          + path(rp([[lx - 57, -610], [lx + 57, -610], [lx + 51, -446], [lx - 51, -446]], 8), glow)
          + path(circ(lx, -524, 46, 66), '#FFF3CC'),
      ),
      part('admiral', 'lantern', [lx, -450], at(lx, -450, admiral())),
      part(
        'cup', 'admiral', [lx + 14, -524],
        rod(`M${lx + 14}-523L${lx + 31}-512L${lx + 33}-533`, '#3E5390', 8)
          + plate(rp([[lx + 24, -554], [lx + 43, -554], [lx + 40, -537], [lx + 27, -537]], 2), B.foam, { s: 3, h: 0, ow: 2.4 })
          + line(`M${lx + 31}-560q-4-6 0-11q4-5 0-10`, '#FFFFFF', 2.4),
      ),
      part(
        'cage', 'lantern', [lx, -530],
        line(`M${lx - 56}-612L${lx - 50}-444M${lx + 56}-612L${lx + 50}-444M${lx - 54}-486H${lx + 54}`, INK, 9)
          + line(`M${lx - 56}-612L${lx - 50}-444M${lx + 56}-612L${lx + 50}-444M${lx - 54}-486H${lx + 54}`, M.brass, 4)
          + plate(
            sp([
              [lx - 84, -606, 1], [lx - 48, -632], [lx - 22, -676], [lx + 22, -676], [lx + 48, -632], [lx + 84, -606, 1],
              [lx, -598],
            ]),
            M.brass,
            { ...big, s: 9 },
          )
          + plate(rp([[lx - 64, -452], [lx + 64, -452], [lx + 44, -422], [lx - 44, -422]], 6), M.brass, { ...big, s: 7 }),
      ),
      part(
        'body', 'root', [-20, -250],
        plate(
          sp([
            [216, -334, 1], [170, -400], [90, -452], [-30, -474], [-150, -440], [-236, -350], [-246, -260], [-190, -164],
            [-60, -112], [70, -116], [140, -160], [150, -220],
          ]),
          skin,
          {
            ...big, s: 22,
            in:
              path(sp([[-300, -250], [-180, -216], [-60, -196], [60, -190], [200, -180], [200, -60], [-300, -60]]), silver)
              + times(5, i => line(`M${-190 + i * 46} ${-330 + (i % 2) * 34}q18-16 36 0`, silver, 5, 'opacity=".7"'))
              + times(4, i => line(`M${-150 + i * 46} ${-382 + (i % 2) * 30}q18-16 36 0`, silver, 5, 'opacity=".7"'))
              + path(sp([[-206, -356], [-120, -440], [0, -460], [90, -438], [0, -436], [-110, -408]]), silver, 'opacity=".8"')
              + path(sp([[240, -342, 1], [150, -318], [70, -290], [40, -240], [70, -190], [260, -180]]), '#3A2038'),
          },
        )
          + line('M214-333Q110-318 66-284Q36-244 64-192', INK, 5)
          + fangs([[84, -292, 46], [118, -308, 40], [152, -318, 58], [190, -328, 40]], false)
          + groove('M-24-330q-34 50-4 110M-50-320q-30 46-4 96', 5)
          + barnacles([[-170, -236, 14], [-146, -222, 10], [-180, -210, 9]])
          + eye(104, -366, 19),
      ),
      part(
        'jaw', 'body', [54, -190],
        fangs([[102, -178, 60], [138, -184, 48], [176, -192, 62], [212, -210, 48]], true)
          + plate(
            sp([
              [36, -214, 1], [84, -182], [150, -192], [214, -224], [250, -262, 1], [252, -204], [206, -146], [120, -118],
              [50, -136],
            ]),
            skin,
            { ...big, in: path(sp([[30, -150], [130, -150], [210, -176], [270, -230], [270, -90], [30, -90]]), silver) },
          )
          + plate(circ(58, -176, 17), M.steel, { s: 5, ow: 4 })
          + bolt(58, -176, 5),
      ),
      ...paddle('c', [-160, -160], [-208, -124], [-206, 0], c => c),
      ...paddle('e', [40, -136], [92, -118], [78, 0], c => c),
    ],
  };
};

export const MIRROR_FLATS = [mirrorgull(), carbonshrimp(), hornling(), copier(), angler()];
