// The monsters of the Whalebone Desert: they swim in the sand as if it were water. Same conventions as monster.mjs.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { far, bolt, groove, hazard, loadline } from '../mecha.mjs';
import { eye, barnacles, part } from '../monster.mjs';

const M = PAL.material, B = PAL.base;
const SAND = '#E3B08A', PALE_SAND = '#D3C1CC', WOOD = '#A9754F', ROPE = '#D9B877', near = colour => colour;

const teeth = d => path(d, '#FFFDF4', `stroke="${INK}" stroke-width="1.8" stroke-linejoin="round"`);

const heap = (x, width, height) => {
  const crest = [
    [x - width / 2, 2, 1], [x - width * 0.3, -height * 0.42], [x - width * 0.06, -height], [x + width * 0.16, -height * 0.7],
    [x + width * 0.34, -height * 0.3], [x + width / 2, 2, 1],
  ];
  return plate(sp(crest), SAND, {
    s: 6, h: 2,
    in: line(`M${x - width * 0.3} ${-height * 0.16}q${width * 0.2}-6 ${width * 0.4} 0`, ramp(SAND).shade, 2.4),
  });
};

const chainsnake = () => {
  const iron = '#7787A3', skin = '#7A5A8C', frill = '#C9566A', belly = '#E9C9A8';
  // Every other link shows its eye, with a stud across it; those between are seen from the side.
  const ring = 'M-9-12h18a12 12 0 0 1 0 24h-18a12 12 0 0 1 0-24z';
  const eyed = (colour, detail = '') =>
    line(ring, INK, 13)
    + line('M0-12V12', INK, 10.4)
    + line(ring, colour, 8)
    + line('M0-11V11', colour, 5.4)
    + line('M-9 13h18a12 12 0 0 0 11-8', ramp(colour).shade, 3.4)
    + line('M-18-7a12 12 0 0 1 9-7h16', ramp(colour).light, 1.8)
    + detail;
  const side = colour =>
    rod('M-18 0H18', colour, 9) + line('M-16 2.6H17', ramp(colour).shade, 3) + line('M-17-2.6H12', ramp(colour).light, 1.6);
  const weak = eyed(
    B.buoy,
    line('M13-16l-5 6 6 4-4 5', INK, 2.2) + plate(box(-5, -5, 10, 10, 2), B.coral, { s: 2, h: 0, ow: 2.2 }),
  );
  const arch = 'abcdefghi'.split('').map((name, i) => {
    const a = Math.PI * (1 - (0.035 + i * 0.11625)), x = -66 + 76 * Math.cos(a), y = -14 - 112 * Math.sin(a) ** 0.9;
    const turn = (Math.atan2(-112 * Math.cos(a), -76 * Math.sin(a)) * 180) / Math.PI + 180;
    return [
      i,
      part(
        `link_${name}`,
        'body', [x, y],
        at(x, y, i === 4 ? weak : i % 2 ? side(iron) : eyed(iron), i === 4 ? 1.28 : 1.08, turn),
      ),
    ];
  });
  const tooth = (x, y, h) => `M${x - 5} ${y}l5 ${h} 6 ${-h}z`;
  return {
    id: 'monster_chainsnake', name: '錨鏈蛇鰻', size: 'medium',
    sockets: { addon: [50, -90], BodyArea: [-80, -180, 200, 178], head: [40, -220], fire_1: [156, -140], aimTarget: [330, -80] },
    parts: [
      ...arch.filter(([i]) => i % 2).map(([, each]) => each),
      ...arch.filter(([i]) => i % 2 === 0).map(([, each]) => each),
      part('neck_a', 'body', [52, -4], at(52, -30, eyed(iron), 1.1, -88) + at(52, -52, side(iron), 1.1, -96)),
      part(
        'jaw', 'skull', [84, -138],
        teeth(tooth(104, -129, -13) + tooth(122, -130, -13) + tooth(140, -134, -13))
          + plate(
            sp([[66, -140], [96, -130], [130, -132], [166, -146, 1], [164, -126], [134, -112], [92, -110], [70, -120]]),
            belly,
            { s: 5 },
          ),
      ),
      part(
        'skull', 'neck_a', [50, -66],
        plate(
          sp([
            [30, -72, 1], [12, -84], [20, -96], [4, -112], [16, -126], [6, -146], [24, -156], [24, -178], [48, -178], [58, -196],
            [84, -186], [104, -178, 1], [70, -150], [50, -100],
          ]),
          frill,
          { s: 5 },
        )
          + groove('M18-86l16 4M10-114l20 4M14-144l20 8M32-170l14 14M62-188l6 16')
          + teeth(tooth(108, -150, 13) + tooth(126, -150, 12) + tooth(144, -152, 11))
          + plate(
            sp([
              [34, -62, 1], [26, -96], [30, -136], [52, -166], [88, -182], [122, -178], [152, -168], [160, -154, 1], [128, -149],
              [100, -148], [86, -136], [76, -112], [70, -62, 1],
            ]),
            skin,
            {
              s: 8,
              in:
                path(sp([[100, -142], [78, -128], [62, -90], [58, -50], [90, -50]]), belly)
                + [[44, -112, 4], [40, -132, 5], [54, -150, 4], [142, -164, 2.6]]
                  .map(([x, y, r]) => path(circ(x, y, r), ramp(skin).deep, 'opacity=".7"'))
                  .join(''),
            },
          )
          + groove('M74-150q-8 10-4 22')
          + rod('M32-66Q52-58 72-66', M.rust, 9)
          + bolt(52, -62, 3)
          + eye(104, -166, 9),
      ),
      part('body', 'root', [0, 0], heap(-142, 74, 24) + heap(28, 124, 26)),
    ],
  };
};

const driedshark = () => {
  const skin = '#8F93A6', belly = '#DCC9B4';
  const stitch = d => line(d, INK, 2.2);
  const patch = (points, colour, seams) => plate(rp(points, 3), colour, { s: 4, h: 1.4, ow: 2.2 }) + stitch(seams);
  const tooth = (x, y, h, w = 5) => `M${x - w} ${y}l${w} ${h} ${w} ${-h - 1}z`;
  const ski = (dx, dy, tint) =>
    plate(
      sp([
        [-74 + dx, -9 + dy, 1], [60 + dx, -9 + dy], [98 + dx, -16 + dy], [116 + dx, -32 + dy, 1], [108 + dx, -8 + dy],
        [82 + dx, dy], [-74 + dx, dy, 1],
      ]),
      tint(WOOD),
      { s: 3, h: 1.6, ow: 2.8 },
    );
  return {
    id: 'monster_driedshark', name: '風乾鯊', size: 'medium',
    sockets: { addon: [10, -80], BodyArea: [-100, -124, 240, 122], head: [20, -200], fire_1: [150, -64], aimTarget: [360, -60] },
    parts: [
      part(
        'fin_in', 'body', [46, -46],
        plate(sp([[30, -56], [62, -54], [74, -20, 1], [48, -18, 1]]), far(skin), { s: 4 }) + ski(16, -10, far),
      ),
      part(
        'tail', 'body', [-112, -80],
        plate(
          sp([
            [-96, -94], [-124, -96], [-146, -134], [-178, -172, 1], [-168, -112], [-156, -84], [-168, -58], [-174, -32, 1],
            [-142, -52], [-118, -68], [-96, -70],
          ]),
          skin,
          { s: 7 },
        )
          + groove('M-138-92l-28-54M-142-82l-20 32M-150-108l-10-14')
          + rod('M-118-98Q-110-82-117-66', ROPE, 4.6)
          + rod('M-117-68Q-124-48-118-38', ROPE, 2.4)
          + plate(rp([[-127, -38, 2], [-114, -38, 1], [-107, -31, 1], [-107, -14, 2], [-127, -14, 2]]), B.foam, {
            s: 2, h: 0, ow: 2.2,
          })
          + line('M-122-28h9M-122-22h9', B.coral, 2.4),
      ),
      part(
        'sail', 'body', [-6, -108],
        plate(
          sp([[36, -104, 1], [10, -150], [-34, -190, 1], [-30, -164, 1], [-38, -154, 1], [-28, -144, 1], [-36, -104, 1]]),
          skin,
          { s: 8 },
        )
          + groove('M16-116l-34-52M-6-114l-20-30')
          + patch(
            [[-18, -146], [2, -142], [4, -122], [-16, -122]], M.teal,
            'M-22-140h8M-21-130h8M-12-149v7M-3-147v7M0-138h8M0-128h8M-10-126v8M-2-126v8',
          ),
      ),
      part(
        'jaw', 'body', [72, -62],
        teeth([[98, -52], [112, -54], [126, -58], [138, -63]].map(([x, y]) => tooth(x, y, -13)).join(''))
          + plate(sp([[58, -70], [90, -56], [122, -58], [150, -72, 1], [144, -50], [112, -36], [72, -36]]), belly, { s: 5 })
          + groove('M82-46l8 8M98-46l6 8'),
      ),
      part(
        'body', 'root', [0, -20],
        rod('M-30-30L-12-124M16-28L-34-118', ROPE, 4)
          + teeth([[104, -78], [118, -80], [132, -82], [146, -84]].map(([x, y]) => tooth(x, y, 14)).join(''))
          + plate(
            sp([
              [170, -98, 1], [142, -116], [98, -124], [52, -114], [16, -116], [-20, -104], [-58, -104], [-90, -92], [-122, -92],
              [-122, -72], [-86, -70], [-56, -52], [-24, -58], [4, -44], [34, -50], [66, -38], [84, -56], [96, -74], [130, -82],
            ]),
            skin,
            {
              s: 9,
              in:
                path(sp([[178, -86], [110, -84], [60, -66], [-20, -68], [-120, -78], [-120, -20], [100, -20], [104, -70]]), belly)
                + line(
                  'M-4-66q-8 10 0 22M-26-68q-8 8-2 18M-48-72q-8 8-3 16M-70-76q-6 6-3 12M18-66q-6 10 0 18',
                  ramp(belly).deep, 3,
                ),
            },
          )
          + groove(
            'M62-104q-10 18-2 40M72-104q-10 18-2 40M82-102q-9 16-1 36M-90-86q30-8 44 0M-40-92q20-8 36 0M140-112l10 6'
              + 'M124-114l10 6',
          )
          + patch(
            [[0, -106], [36, -104], [34, -78], [2, -76]], B.coral,
            'M-4-98h8M-4-88h8M10-110v8M22-109v8M32-96h8M32-86h8M12-80v8M24-81v8',
          )
          + loadline(18, -91, 6, B.foam)
          + eye(112, -102, 9),
      ),
      part(
        'fin_out', 'body', [26, -46],
        ski(0, 0, near)
          + groove('M-60-5h40M-8-5h44')
          + bolt(-64, -5)
          + bolt(58, -5)
          + plate(sp([[6, -64], [44, -60], [50, -34], [40, -8, 1], [0, -8, 1], [4, -34]]), skin, { s: 6 })
          + stitch('M8-15h8M18-15h8M28-15h8')
          + groove('M18-52l-4 28M30-50l0 26'),
      ),
    ],
  };
};

const sandsnail = () => {
  const skin = '#C98AA8', shell = '#EBDCC6', violet = '#7C5C9C', glow = '#FFC95A', y = -116;
  const end = up =>
    at(
      0, y,
      plate(
        sp([
          [-47, -44, 1], [-62, -50], [-64, -62, 1], [-50, -66], [-46, -78, 1], [-30, -76], [-14, -84], [0, -96, 1], [14, -84],
          [30, -76], [46, -78, 1], [50, -66], [64, -62, 1], [62, -50], [47, -44, 1], [0, -38],
        ]),
        shell,
        {
          s: up ? 8 : 0,
          under: up ? '' : path(box(-70, -100, 140, 32), ramp(shell).shade),
          in: line('M-60-54Q0-42 60-54M-48-70Q0-58 48-70', violet, 6) + line('M-24-82Q0-76 24-82', violet, 4),
        },
      ),
      up ? 1 : [1, -1],
    );
  const bulb = sign =>
    sp([
      [-9, 0, 1], [-14, sign * 12], [-40, sign * 30], [-45, sign * 46, 1], [45, sign * 46, 1], [40, sign * 30], [14, sign * 12],
      [9, 0, 1],
    ]);
  return {
    id: 'monster_sandsnail', name: '沙漏螺', size: 'medium',
    sockets: { addon: [0, y], BodyArea: [-64, -204, 150, 202], head: [0, -230], fire_1: [96, -84], aimTarget: [320, -84] },
    parts: [
      part('bracket', 'body', [-60, -14], rod(`M-56-14Q-112-50-92-96Q-84-112-60 ${y}H0`, M.brass, 7)),
      part(
        'body', 'root', [0, 0],
        plate(
          sp([
            [-124, 0, 1], [-92, -14], [-50, -24], [20, -24], [58, -34], [70, -64], [84, -88], [108, -88], [118, -68], [112, -40],
            [118, -16], [134, 0, 1],
          ]),
          skin,
          {
            s: 7,
            in: line(
              sp([[-120, -5], [-86, -9], [-50, -4], [-14, -9], [22, -4], [58, -9], [90, -4], [130, -7]], false),
              ramp(skin).deep, 3,
            ),
          },
        )
          + groove('M78-56q8 4 14 0M76-46q9 4 15 0M104-70q8 4 14-2')
          + rod('M88-84Q82-104 72-110', skin, 5)
          + plate(circ(71, -112, 6), skin, { s: 2, ow: 2.4 }),
      ),
      part('eye_stalk', 'body', [102, -84], rod('M102-82Q106-106 114-118', skin, 6.4) + eye(116, -126, 11)),
      part(
        'shell', 'body', [0, y],
        at(0, y, plate(bulb(-1), '#54608F', { s: 0, h: 0 }) + plate(bulb(1), '#54608F', { s: 0, h: 0 })),
      ),
      part(
        'sand_top', 'shell', [0, y],
        at(
          0, y,
          path(sp([[-3, 2, 1], [-8, -12], [-31, -30], [-33, -37, 1], [33, -37, 1], [31, -30], [8, -12], [3, 2, 1]]), glow)
            + path('M-33-37h66l-2 5h-60z', '#FFF3C4'),
        ),
      ),
      part('stream', 'shell', [0, y], line(`M0 ${y}V${y + 40}`, '#FFF3C4', 3.4)),
      part(
        'sand_low', 'shell', [0, y + 46],
        at(
          0, y,
          path(sp([[-40, 46, 1], [-30, 36], [-8, 25], [8, 25], [30, 36], [40, 46, 1]]), glow)
            + line('M-26 36Q-8 25 2 25', '#FFF3C4', 3),
        ),
      ),
      part(
        'cap', 'shell', [0, y],
        end(true)
          + end(false)
          + at(
            0, y,
            line('M-30-30Q-16-16-12-9M-30 31Q-18 18-13 12', '#FFFFFF', 4, 'opacity=".7"')
              + plate(box(-17, -8, 34, 16, 5), M.brass, { s: 4 })
              + bolt(0, 0, 3.4),
          ),
      ),
    ],
  };
};

const roller = () => {
  const c = '#8A7A4E', dark = '#5F5B56', yellow = M.buoy;
  const drum = (name, x, r, tint = near) =>
    part(
      `drum_${name}`,
      'body', [x, -r],
      plate(circ(x, -r, r), tint(M.steel), { s: r * 0.2, h: 3, in: line(circ(x, -r, r * 0.84), ramp(tint(M.steel)).shade, 3) })
        + plate(circ(x, -r, r * 0.66), tint(M.gun), { s: 0, h: 0, ow: 2.4 })
        + times(4, i =>
          at(x, -r, plate(circ(r * 0.42, 0, r * 0.15), i ? tint(M.steel) : B.coral, { s: 0, h: 0, ow: 2.2 }), 1, i * 90),
        ),
    );
  const leg = (x, lean) => rod(`M${x}-52L${x + lean}-30L${x + lean * 0.4}-8`, dark, 6);
  return {
    id: 'elite_roller', name: '壓路鱟', size: 'medium', face: [50, -90],
    sockets: { addon: [0, -90], BodyArea: [-90, -160, 250, 158], head: [0, -226], fire_1: [140, -34], aimTarget: [360, -40] },
    parts: [
      part(
        'tail', 'body', [-118, -58],
        plate(taper([[-108, -58], [-150, -66], [-198, -92]], 17, 11, 2), c, { s: 4, h: 1.6 })
          + line('M-140-62L-146-72M-156-66L-162-78', INK, 2.4),
      ),
      part('legs', 'body', [20, -50], leg(-4, 16) + leg(16, 16) + leg(36, 15)),
      drum('back', -54, 30),
      part(
        'hull', 'body', [-60, -62],
        plate(
          sp([
            [-54, -106], [-68, -120, 1], [-76, -102], [-94, -110, 1], [-98, -92], [-116, -94, 1], [-116, -76], [-134, -72, 1],
            [-122, -52, 1], [-90, -44], [-54, -42, 1],
          ]),
          mix(c, M.rust, 0.3),
          { s: 7 },
        ) + groove('M-66-96q-6 20 2 46M-88-88q-6 16 0 38'),
      ),
      part(
        'roof', 'body', [0, -140],
        rod('M-36-130V-186M52-132V-186', M.gun, 4.6)
          + plate(rp([[-62, -200, 6], [62, -200, 4], [80, -186, 2], [80, -178, 2], [-62, -178, 4]]), B.foam, {
            s: 5,
            in: times(4, i => path(`M${-50 + i * 38}-204h19l8 30h-19z`, B.coral)),
          }),
      ),
      drum('front', 118, 60),
      part(
        'body', 'root', [0, -70],
        plate(
          sp([
            [-66, -44, 1], [-78, -84], [-58, -126], [-10, -152], [44, -148], [88, -122], [112, -88], [116, -60, 1], [96, -66],
            [60, -52], [10, -40],
          ]),
          c,
          {
            s: 13, h: 3,
            in: path(sp([[-90, -64], [0, -58], [70, -72], [130, -92], [130, -30], [-90, -20]]), mix(c, '#2A2438', 0.35)),
          },
        )
          + groove('M-54-116Q0-136 26-146M-66-84Q10-92 62-134', 2.6)
          + plate(sp([[34, -116, 1], [60, -128], [92, -110, 1], [62, -112]]), dark, { s: 2, ow: 2.6 })
          + eye(66, -102, 12)
          + barnacles([[-42, -122, 7], [-28, -130, 5], [-52, -108, 5]])
          + plate(
            rp([[-6, -86, 5], [30, -92, 5], [126, -72, 9], [126, -50, 9], [108, -49, 6], [20, -62, 5], [-6, -58, 5]]),
            yellow,
            { s: 5, in: at(0, 0, hazard(-4, -94, 46, 40)) },
          )
          + plate(circ(118, -60, 11), M.gun, { s: 3, ow: 2.6 })
          + bolt(118, -60, 3.4),
      ),
    ],
  };
};

/** Boss: a freighter that went down by the stern, until it opened its mouth. */
const ballast = () => {
  const hull = '#46598A', keel = '#C9574B', belly = '#E6D3BC', water = '#4FB7B4', big = { s: 18, h: 4, ow: 5 };
  // The near rim of the sand lies below the line on which the whale stands, and hides the end of the hull however that leans.
  const dune = (crest, ripples, tint = near) =>
    plate(sp(crest), tint(PALE_SAND), { ...big, s: 13, in: line(ripples, ramp(tint(PALE_SAND)).shade, 5) });
  const hole = sp([
    [-150, -322], [-104, -372], [-30, -376], [34, -330], [56, -250], [44, -160], [-30, -120], [-112, -138], [-158, -210],
  ]);
  const rib = (x, lean) =>
    plate(taper([[x - 10 + lean, -386], [x - 30 + lean * 0.4, -320], [x - 30, -220], [x + 4, -110]], 20, 24, 18), M.bone, {
      s: 7, h: 2.6, ow: 4,
    });
  const fin = (dx, dy, tint) =>
    plate(
      sp([
        [60 + dx, -200 + dy], [120 + dx, -206 + dy], [196 + dx, -150 + dy], [262 + dx, -66 + dy], [268 + dx, -26 + dy, 1],
        [196 + dx, -58 + dy], [120 + dx, -104 + dy], [66 + dx, -140 + dy],
      ]),
      tint(hull),
      {
        ...big, s: 13,
        in: path(
          sp([[150 + dx, -60 + dy], [210 + dx, -74 + dy], [280 + dx, -60 + dy], [280 + dx, 0 + dy], [150 + dx, -20 + dy]]),
          tint(keel),
        ),
      },
    ) + groove(`M${112 + dx} ${-180 + dy}Q${180 + dx} ${-140 + dy} ${226 + dx} ${-78 + dy}`, 4);
  return {
    id: 'boss_ballast', name: '壓艙鯨', size: 'boss', face: [90, -500],
    sockets: {
      addon: [-20, -260], BodyArea: [-230, -600, 440, 600], head: [30, -740], aimTarget: [600, -240], fire_1: [-150, -590],
      fire_2: [300, -500],
    },
    parts: [
      part(
        'tail', 'figure', [-292, -10],
        plate(
          sp([
            [-318, 6, 1], [-306, -90], [-318, -134], [-346, -168], [-348, -214, 1], [-312, -196], [-290, -164], [-262, -202],
            [-222, -218, 1], [-230, -170], [-264, -130], [-262, -80], [-252, 6, 1],
          ]),
          far(hull),
          { ...big, s: 10 },
        ) + groove('M-292-150l-36-40M-284-150l40-48', 4),
      ),
      part(
        'dune_back', 'figure', [-280, 0],
        dune([[-360, 10, 1], [-322, -34], [-286, -58], [-240, -40], [-200, 10, 1], [-280, 24]], 'M-320-10q26-14 50 0', far),
      ),
      part('fin_in', 'body', [110, -210], fin(46, -34, far)),
      part(
        'funnel', 'body', [-170, -480],
        rod('M-250-420L-222-520', M.steel, 6)
          + plate(rp([[-286, -330, 8], [-262, -452, 8], [-176, -500, 8], [-110, -420, 8], [-200, -300, 8]]), B.foam, {
            ...big, s: 11,
          })
          + [[-244, -420], [-224, -432], [-204, -444]]
            .map(([x, y]) => at(x, y, plate(box(-7, -10, 14, 20, 4), '#22466B', { s: 0, h: 0, ow: 3 }), 1, -30))
            .join('')
          + plate(rp([[-190, -478, 4], [-206, -566, 4], [-140, -606, 4], [-98, -520, 4]]), keel, {
            ...big, s: 11,
            in: path(rp([[-220, -530], [-120, -592], [-104, -562], [-204, -500]], 0), B.foam),
          })
          + plate(sp([[-214, -566], [-176, -602], [-136, -612], [-132, -600], [-172, -572], [-206, -554]]), M.gun, {
            s: 4, h: 2, ow: 4,
          }),
      ),
      part(
        'jaw', 'body', [70, -420],
        plate(
          sp([
            [40, -470], [110, -486], [190, -536], [262, -604], [304, -632, 1], [322, -560], [306, -460], [262, -368], [200, -300],
            [90, -300], [30, -380],
          ]),
          belly,
          { ...big, s: 22 },
        ) + groove('M296-590Q286-470 196-330M270-584Q262-470 168-340M240-560Q228-460 142-352M206-532Q196-450 118-366', 5),
      ),
      part(
        'body', 'root', [-20, -60],
        plate(
          sp([
            [-214, 14, 1], [-262, -130], [-248, -290], [-184, -436], [-76, -556], [60, -640], [190, -684], [268, -690, 1],
            [262, -646], [214, -572], [150, -508], [92, -450], [84, -420], [140, -350], [190, -260], [214, -130], [206, -30, 1],
          ]),
          hull,
          {
            ...big, s: 24,
            in:
              path(sp([[290, -680], [210, -620], [110, -530], [40, -440], [60, -400], [160, -400], [300, -600]]), keel)
              + path(sp([[84, -430], [110, -340], [130, -200], [110, 30], [240, 30], [260, -260], [170, -400]]), belly),
          },
        )
          + groove('M170-330Q198-200 186-40M146-316Q172-190 160-40M122-330Q148-190 134-40', 5)
          + groove('M-196-400Q-120-320-190-90M-96-530Q-40-470-20-410M20-610Q60-560 80-520', 4)
          + line('M262-660Q150-560 44-440', INK, 5)
          + plate(circ(166, -630, 17), M.gun, { s: 4, ow: 4 })
          + path(circ(168, -628, 8), INK)
          + loadline(92, -584, 15, B.foam)
          + path(hole, '#1F2E55')
          + eye(36, -488, 22),
      ),
      part(
        'water', 'body', [-52, -190],
        path(
          sp([
            [-154, -262, 1], [-120, -274], [-70, -258], [-20, -272], [30, -258], [52, -264, 1], [40, -168], [-30, -130],
            [-108, -146], [-152, -210],
          ]),
          water,
        )
          + line(sp([[-148, -262], [-120, -272], [-70, -256], [-20, -270], [30, -256], [46, -262]], false), '#D6F5EC', 7)
          + [[-90, -200, 9], [-10, -180, 12], [-50, -226, 6]]
            .map(([x, y, r]) => line(circ(x, y, r), '#D6F5EC', 4, 'opacity=".8"'))
            .join(''),
      ),
      part(
        'ribs', 'body', [-52, -250],
        line(hole, INK, 26) + line(hole, M.rust, 15) + rib(-104, 22) + rib(-46, 12) + rib(12, -8),
      ),
      part('fin_out', 'body', [86, -170], fin(0, 0, near)),
      part(
        'dune_right', 'figure', [180, 0],
        dune(
          [[-70, 20], [10, -14], [84, -56], [150, -88], [212, -84], [268, -40], [354, 12, 1], [296, 34], [150, 42], [0, 38]],
          'M150-62q34-14 62 2M60-14q50-26 96-8t92-2M110 18q60-16 120 0',
        ),
      ),
      part(
        'dune_left', 'figure', [-180, 0],
        dune(
          [
            [-352, 14, 1], [-292, -26], [-232, -92], [-176, -104], [-112, -74], [-30, -36], [50, -16], [100, 16], [40, 38],
            [-130, 43], [-290, 34],
          ],
          'M-216-76q34-14 66 4M-290 0q46-32 96-16t110 0M-150 20q70-18 150-2',
        ),
      ),
    ],
  };
};

export const WHALEBONE = [chainsnake(), driedshark(), sandsnail(), roller(), ballast()];
