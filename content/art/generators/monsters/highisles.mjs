// The monsters of the High Isles, where everything has to do with wind, height or rope. Same conventions as monster.mjs.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, at, lin, plate, times, rod } from '../ink.mjs';
import { far, bolt, groove, hazard } from '../mecha.mjs';
import { eye, barnacles, weed, part } from '../monster.mjs';

const M = PAL.material, B = PAL.base;
const near = colour => colour;
const big = { s: 14, h: 3.4, ow: 5 };

/** A ray that carries the weather station it was told to mind: cock and arrow turn to where the wind will come from. */
const vane = () => {
  const skin = '#4F8FC4', white = '#F2F6F4';
  const wing = (name, outline, seams, tint) =>
    part(
      `wing_${name}`,
      'body', [4, -92],
      plate(sp(outline), tint(skin), {
        s: 9, h: 2.4, under: '',
        in: line(sp(outline), tint(white), 15) + line(seams, ramp(tint(skin)).shade, 3),
      }),
    );
  const cup = (x, way) =>
    plate(sp([[x, -181, 1], [x + way * 15, -180], [x + way * 19, -170], [x + way * 15, -160], [x, -159, 1]]), M.coral, {
      s: 4, h: 1, ow: 2.6,
    }) + plate(circ(x, -170, 4.5, 11), ramp(M.coral).deep, { s: 0, h: 0, ow: 2.4 });
  return {
    id: 'monster_vane', name: '風向魟', size: 'medium', fly: 1, view: [-190, -330, 350, 340],
    sockets: { addon: [14, -96], BodyArea: [-76, -150, 176, 126], head: [0, -292], fire_1: [100, -92], aimTarget: [320, -92] },
    parts: [
      wing(
        'in',
        [[62, -102, 1], [60, -132], [40, -164], [-4, -186, 1], [-14, -154], [-44, -118], [-62, -98, 1]],
        'M36-106Q32-142 6-172M4-102Q0-134-10-158', far,
      ),
      part(
        'tail', 'body', [-66, -92],
        rod(sp([[-60, -92], [-104, -88], [-140, -106]], false), far(skin), 6)
          + plate(
            rp([[-122, -106, 2], [-146, -130, 2], [-176, -134, 2], [-158, -110, 2], [-172, -84, 2], [-142, -88, 2]]),
            M.coral,
            { s: 5 },
          )
          + line('M-128-106L-158-110', INK, 2.2),
      ),
      part(
        'mast', 'body', [-12, -112],
        rod('M-12-106V-218', M.steel, 4) + plate(box(-24, -122, 24, 16, 4), M.gun, { s: 3, ow: 2.6 }),
      ),
      part('cups', 'mast', [-12, -170], rod('M-40-170H18', M.gun, 2.6) + cup(-40, -1) + cup(16, 1) + bolt(-12, -170, 4)),
      part(
        'cock', 'mast', [-12, -214],
        rod('M-62-214H32', M.brass, 3.4)
          + plate(rp([[28, -226, 1], [52, -214, 1], [28, -202, 1]]), M.brass, { s: 3, ow: 2.6 })
          + plate(rp([[-58, -222, 1], [-80, -230, 1], [-72, -214, 1], [-80, -198, 1], [-58, -206, 1]]), M.brass, {
            s: 3, ow: 2.6,
          })
          + times(3, i =>
            plate(
              sp([
                [-22, -222, 1], [-48 - i * 3, -226 - i * 14], [-62 + i * 10, -252 - i * 11], [-44 + i * 10, -246 - i * 8],
                [-14, -228, 1],
              ]),
              [M.teal, M.coral, M.brass][i],
              { s: 3, h: 1, ow: 2.6 },
            ),
          )
          + plate(
            sp([[-30, -232], [-14, -244], [-4, -268], [10, -272], [18, -260], [14, -238], [2, -220], [-20, -218]]),
            M.brass,
            { s: 5, ow: 2.8 },
          )
          + plate(rp([[17, -266, 1], [30, -259, 1], [16, -254, 1]]), M.buoy, { s: 0, h: 0, ow: 2.4 })
          + plate(circ(14, -248, 4, 6), M.coral, { s: 0, h: 0, ow: 2.2 })
          + plate(sp([[-5, -266, 1], [-9, -279], [0, -276], [5, -285], [9, -276], [17, -277], [13, -266, 1]]), M.coral, {
            s: 0, h: 0, ow: 2.4,
          })
          + path(circ(8, -261, 2.2), INK),
      ),
      part(
        'body', 'root', [0, -92],
        plate(sp([[84, -106], [102, -116], [120, -108], [116, -97], [98, -94]]), far(skin), { s: 4 })
          + plate(
            sp([
              [108, -88], [88, -108], [50, -120], [0, -120], [-44, -108], [-84, -92, 1], [-40, -74], [10, -64], [60, -66],
              [96, -76],
            ]),
            skin,
            {
              s: 8, h: 2.6,
              in:
                path(sp([[120, -84], [70, -80], [10, -78], [-50, -84], [-90, -90], [-50, -50], [110, -50]]), white)
                + [[-24, -102, 7], [-4, -110, 5], [16, -104, 6], [-46, -96, 5]]
                  .map(([x, y, r]) => path(circ(x, y, r, r * 0.6), white, 'opacity=".85"'))
                  .join(''),
            },
          )
          + line(sp([[104, -82], [94, -76], [82, -76]], false), INK, 2.6)
          + groove('M58-78l-4 8M48-77l-4 8M38-76l-4 8')
          + eye(70, -101, 9)
          + plate(sp([[82, -86], [104, -93], [122, -86], [124, -73], [112, -69], [106, -77], [86, -74]]), skin, {
            s: 4,
            in: path(circ(122, -68, 13), white),
          }),
      ),
      wing(
        'out',
        [[66, -84, 1], [56, -54], [28, -26], [-16, -4, 1], [-26, -36], [-50, -66], [-66, -92, 1], [-20, -100], [30, -98]],
        'M40-82Q32-50 2-22M8-84Q0-52-16-30', near,
      ),
    ],
  };
};

/** It hangs from the ropeway by its own belly, which is a pulley, and punches tickets with its claws. */
const cablespider = () => {
  const shell = '#A8506A', pale = '#F0D7C4', y = -150;
  /** The cable is lost in the light above. */
  const rising = (x, width, colour) => {
    const [id, fade] = lin([[0, colour, 0], [1, colour]], 0, -500, 0, -330, 'userSpaceOnUse');
    return fade + path(`M${x}-500h${width}v320h${-width}z`, `url(#${id})`);
  };
  const leg = (name, hip, knee, tip, tint) => {
    const colour = tint(shell), sock = tint(pale);
    return [
      part(
        `tip_${name}`,
        `leg_${name}`,
        knee,
        plate(
          taper([knee, [(knee[0] + tip[0]) / 2 + (knee[0] > 0 ? 5 : -5), (knee[1] + tip[1]) / 2], tip], 9, 7.5, 1.5),
          colour,
          { s: 2.4, h: 1.4, ow: 2.6, in: path(circ((knee[0] + tip[0]) / 2, (knee[1] + tip[1]) / 2, 9), sock) },
        ),
      ),
      part(
        `leg_${name}`,
        'body', hip,
        plate(taper([hip, [(hip[0] + knee[0]) / 2, (hip[1] + knee[1]) / 2 - 5], knee], 12, 11, 9), colour, {
          s: 2.6, h: 1.4, ow: 2.6,
        }) + plate(circ(...knee, 6.5), sock, { s: 2, h: 1, ow: 2.4 }),
      ),
    ];
  };
  const punch = (name, root, wrist, tint) => [
    part(
      `claw_${name}`,
      'body', root,
      plate(taper([root, [(root[0] + wrist[0]) / 2 + 4, (root[1] + wrist[1]) / 2 + 9], wrist], 10, 12, 11), tint(shell), {
        s: 3, h: 1.4, ow: 2.8,
      }),
    ),
    part(
      `jaw_${name}`,
      `claw_${name}`,
      wrist,
      plate(
        sp([
          [wrist[0] - 4, wrist[1] + 2, 1], [wrist[0] + 22, wrist[1] + 14], [wrist[0] + 50, wrist[1] + 9, 1],
          [wrist[0] + 50, wrist[1] + 1, 1], [wrist[0] + 20, wrist[1]],
        ]),
        tint(M.steel),
        { s: 3, h: 1.4, ow: 2.8 },
      ),
    ),
    part(
      `pinch_${name}`,
      `claw_${name}`,
      wrist,
      plate(
        sp([
          [wrist[0] - 8, wrist[1] + 6], [wrist[0] - 8, wrist[1] - 12], [wrist[0] + 20, wrist[1] - 22],
          [wrist[0] + 52, wrist[1] - 16], [wrist[0] + 56, wrist[1] - 2, 1], [wrist[0] + 44, wrist[1] - 2, 1],
          [wrist[0] + 43, wrist[1] + 5, 1], [wrist[0] + 36, wrist[1] + 5, 1], [wrist[0] + 35, wrist[1] - 4, 1],
          [wrist[0] + 14, wrist[1] - 2],
        ]),
        tint(M.coral),
        { s: 4, h: 1.6, ow: 2.8 },
      ) + bolt(wrist[0] + 2, wrist[1] - 2, 3),
    ),
  ];
  return {
    id: 'monster_cablespider', name: '纜索蛛蟹', size: 'medium', view: [-180, -500, 380, 510],
    sockets: { addon: [0, y], BodyArea: [-70, -212, 150, 150], head: [0, -250], fire_1: [130, -118], aimTarget: [330, -118] },
    parts: [
      ...leg('a', [26, -168], [84, -214], [130, -104], far),
      ...leg('b', [10, -172], [50, -238], [84, -150], far),
      ...leg('g', [-16, -172], [-58, -232], [-96, -138], far),
      ...leg('h', [-30, -164], [-92, -200], [-134, -84], far),
      ...punch('in', [44, -146], [88, -176], far),
      part(
        'flakes', 'body', [0, -176],
        [[-12, -178, 5], [6, -186, 4], [14, -172, 5], [-4, -168, 4]]
          .map(([x, yy, r]) =>
            plate(rp([[x - r, yy], [x, yy - r], [x + r, yy + 1], [x - 1, yy + r]], 1), M.rust, { s: 1, h: 0, ow: 2 }),
          )
          .join(''),
      ),
      part(
        'cable', 'body', [0, -190],
        rising(-9, 10, INK)
          + rising(-6.5, 5, M.steel)
          + times(34, i =>
            path(`M-6.5 ${-438 + i * 7}h5v3h-5z`, M.gun, i < 16 ? `opacity=".${String(i * 6 + 4).padStart(2, '0')}"` : ''),
          )
          + plate(box(-15, -222, 22, 26, 4), M.buoy, { s: 4, ow: 2.8 })
          + bolt(-4, -209, 3),
      ),
      part(
        'wheel', 'body', [-4, y],
        plate(circ(-4, y, 46), M.buoy, { s: 9, h: 2.6 })
          + plate(circ(-4, y, 33), M.gun, { s: 6, h: 0, ow: 2.8 })
          + times(5, i =>
            at(-4, y, plate(rp([[-5, 0], [5, 0], [7, -34], [-7, -34]], 1), M.steel, { s: 2, h: 1, ow: 2.4 }), 1, i * 72),
          )
          + times(10, i => at(-4, y, path(circ(0, -39.5, 2.4), INK, 'opacity=".65"'), 1, i * 36)),
      ),
      ...leg('c', [-14, -138], [-82, -182], [-116, -40], near),
      ...leg('d', [-4, -130], [-52, -146], [-70, -14], near),
      ...leg('f', [14, -124], [40, -92], [30, -4], near),
      ...leg('e', [34, -124], [84, -78], [86, -12], near),
      part(
        'body', 'root', [0, y],
        plate(sp([[-26, -138], [-8, -158], [24, -164], [58, -156], [72, -136], [58, -118], [22, -110], [-10, -116]]), shell, {
          s: 8, h: 2.6,
          in: path(sp([[-30, -126], [20, -122], [80, -130], [80, -100], [-30, -100]]), pale),
        })
          + plate(circ(-4, -138, 11), M.steel, { s: 3, ow: 2.8 })
          + bolt(-4, -138, 4)
          + [[20, -154], [34, -158], [28, -144]]
            .map(([x, yy]) => plate(rp([[x - 5, yy + 3], [x, yy - 8], [x + 5, yy + 3]], 1), pale, { s: 0, h: 0, ow: 2 }))
            .join('')
          + eye(58, -142, 8)
          + eye(38, -136, 5.5),
      ),
      ...punch('out', [50, -124], [86, -118], near),
    ],
  };
};

/**
 * A gun turret that grew on the highest rock, and keeps looking for the sea. It can only be hurt while its beak is open.
 */
const barnacle = () => {
  const lime = '#F6E3D6', stripe = '#B0608F', beak = '#F08A3C', rock = '#3F7F8C', at0 = [-10, -112], turn = 34;
  const rad = (turn * Math.PI) / 180;
  /** From the cone's own upright space, where its mouth is at the top, to the picture's. */
  const P = ([x, y]) => [at0[0] + x * Math.cos(rad) - y * Math.sin(rad), at0[1] + x * Math.sin(rad) + y * Math.cos(rad)];
  const leaning = draw => at(...at0, draw, 1, turn);
  const barrel = (x, colour) =>
    plate(box(x - 7, -68, 14, 88, 2), colour, { s: 3, h: 1.6, ow: 2.8 })
    + plate(box(x - 9, -74, 18, 15, 3), M.gun, { s: 3, h: 1.4, ow: 2.8 });
  const lid = (name, points, seam, tint) =>
    part(`lid_${name}`, 'shell', P(points[0]), leaning(plate(sp(points), tint(beak), { s: 7, h: 2.6 }) + groove(seam)));
  const cirrus = (x, y, r, k) =>
    at(
      x, y,
      rod('M0 0Q12-26-4-58', '#F58FA0', 4.4)
        + line('M5-18l13-8M5-30l14-7M2-42l12-7M5-18l-11-7M5-30l-12-7M2-42l-11-6', INK, 5)
        + line('M5-18l13-8M5-30l14-7M2-42l12-7M5-18l-11-7M5-30l-12-7M2-42l-11-6', '#F58FA0', 2),
      k, r,
    );
  return {
    id: 'monster_barnacle', name: '哨塔藤壺', size: 'medium', face: [12, -132, 0.8], view: [-170, -270, 340, 280],
    sockets: { addon: [6, -128], BodyArea: [-74, -208, 156, 206], head: [8, -252], fire_1: P([0, -140]), aimTarget: [330, -150] },
    parts: [
      part(
        'flag', 'body', [-50, -112],
        rod('M-50-98V-222', M.steel, 2.8)
          + plate(rp([[-51, -222], [-106, -216], [-90, -202], [-106, -188], [-51, -186]], 1), M.coral, {
            s: 4, h: 1.4, ow: 2.8,
            in: path(box(-82, -226, 13, 50, 0), B.foam),
          }),
      ),
      part(
        'body', 'root', [0, 0],
        plate(
          rp([
            [-86, 0, 3], [-64, -24, 6], [-44, -40, 8], [-40, -72, 8], [-56, -104, 8], [40, -104, 8], [34, -70, 8], [36, -42, 8],
            [58, -22, 6], [78, 0, 3],
          ]),
          rock,
          {
            s: 13, h: 2.8,
            in:
              path(rp([[-100, -20], [-40, -30], [0, -16], [40, -26], [90, -14], [90, 10], [-100, 10]], 4), M.moss)
              + line('M-30-100l8 34-10 30M14-100l-6 40 12 26', INK, 2.4, 'opacity=".5"'),
          },
        )
          + rod('M-16-2V-80M6-2V-80M-16-16H6M-16-32H6M-16-48H6M-16-64H6', M.buoy, 2.8)
          + barnacles([[-62, -10, 11], [-44, -4, 7], [42, -12, 12], [62, -4, 7]]),
      ),
      part('cone', 'shell', at0, leaning(plate(circ(0, -70, 44, 14), '#3B2350', { s: 0, h: 0 }))),
      part(
        'fans', 'shell',
        P([0, -40]),
        leaning(cirrus(-34, -56, -52, 0.9) + cirrus(-30, -60, -24, 1.05) + cirrus(30, -60, 26, 1.05) + cirrus(34, -56, 54, 0.9)),
      ),
      part('gun', 'shell', P([0, 0]), leaning(barrel(-19, far(M.steel)) + barrel(19, far(M.steel)) + barrel(0, M.steel))),
      lid('in', [[46, -70, 1], [42, -98], [12, -132, 1], [-4, -96], [0, -62, 1]], 'M34-80Q30-102 14-118', far),
      lid(
        'out', [[-46, -70, 1], [-44, -100], [-8, -140, 1], [14, -100], [12, -60, 1], [-18, -56]],
        'M-34-78Q-34-104-12-124M-4-74Q2-98-4-118', c => c,
      ),
      part(
        'shell', 'body', at0,
        leaning(
          plate(
            sp([
              [-82, 16], [-66, -26], [-46, -74, 1], [-24, -62], [0, -58], [24, -62], [46, -74, 1], [66, -28], [80, 10], [66, 32],
              [30, 30], [0, 40], [-34, 32], [-68, 34],
            ]),
            lime,
            {
              s: 13, h: 3,
              in:
                [[-50, -42, -74, -58], [-26, -20, -32, -20], [-6, 1, -8, 4], [19, 25, 20, 32], [42, 50, 60, 76]]
                  .map(([a, b, c, d]) => path(`M${a * 0.8}-76L${c} 46H${d}L${b * 0.8}-76z`, stripe))
                  .join('')
                + line('M-28-76L-46 46M8-76L12 46M28-76L44 46', INK, 2.4)
                + path(sp([[-90, 24], [-30, 20], [30, 24], [90, 12], [90, 60], [-90, 60]]), ramp(lime).shade, 'opacity=".55"'),
            },
          )
            + plate(circ(0, -12, 25), '#3B2350', { s: 0, h: 0, ow: 3 })
            + plate(sp([[-33, -12, 1], [-26, -34], [0, -44], [26, -34], [33, -12, 1], [0, -22]]), beak, { s: 5, ow: 3 }),
        ) + eye(...P([0, -7]), 14),
      ),
    ],
  };
};

/** The guide of the flock: the flag is up, the licence hangs from the neck, and nobody falls behind. */
const leadgull = () => {
  const white = '#F7F4EA', grey = '#8FA3BC', tip = '#39436B';
  const wing = (name, outline, cut, seams, tint) =>
    part(
      `wing_${name}`,
      'body',
      name === 'out' ? [-6, -146] : [4, -152],
      plate(sp(outline), tint(grey), { s: 8, h: 2.6, in: path(sp(cut), tint(tip)) + line(seams, INK, 2.2, 'opacity=".5"') }),
    );
  return {
    id: 'elite_leadgull', name: '領航鷗', size: 'medium', face: [30, -150], fly: 1, view: [-190, -320, 340, 330],
    sockets: { addon: [10, -138], BodyArea: [-70, -196, 176, 112], head: [36, -312], fire_1: [112, -84], aimTarget: [330, -84] },
    parts: [
      wing(
        'in',
        [
          [24, -156, 1], [36, -196], [12, -234], [-30, -260], [-72, -268], [-62, -250], [-36, -236, 1], [-62, -238], [-74, -230],
          [-62, -218], [-28, -210, 1], [-50, -208], [-58, -198], [-44, -188], [-18, -186, 1], [-28, -152, 1],
        ],
        [[-6, -290], [-90, -290], [-100, -180], [-40, -176], [-24, -226]], 'M6-166Q12-204-28-236M-10-166Q-8-196-34-212', far,
      ),
      part(
        'tail', 'body', [-62, -138],
        plate(
          sp([
            [-50, -152, 1], [-92, -166], [-122, -164, 1], [-114, -150], [-128, -140, 1], [-112, -130], [-116, -116, 1],
            [-84, -118], [-50, -122, 1],
          ]),
          tip,
          { s: 5, in: path(sp([[-40, -170], [-80, -170], [-88, -140], [-80, -110], [-40, -110]]), white) },
        ) + groove('M-70-146l-36-8M-70-138h-40M-70-130l-32 6'),
      ),
      part(
        'feet', 'body', [-6, -104],
        rod('M-10-106L-34-84M10-104L-10-80', M.buoy, 4.4)
          + plate(rp([[-32, -92, 2], [-60, -84, 2], [-44, -78, 1], [-46, -68, 2], [-24, -80, 3]]), M.buoy, {
            s: 3, h: 1.2, ow: 2.6,
          })
          + plate(rp([[-8, -88, 2], [-38, -76, 2], [-20, -72, 1], [-20, -62, 2], [0, -76, 3]]), M.buoy, {
            s: 3, h: 1.2, ow: 2.6,
          }),
      ),
      part(
        'flag', 'body', [52, -196],
        rod('M50-190L34-284', M.brass, 3)
          + plate(circ(33, -286, 5), M.buoy, { s: 2, h: 0, ow: 2.4 })
          + plate(
            sp([[36, -276, 1], [0, -270], [-46, -282, 1], [-30, -262, 1], [-42, -238, 1], [0, -236], [42, -242, 1]]),
            M.coral,
            { s: 6, in: path(circ(8, -255, 8), B.foam) + path(circ(8, -255, 3.6), M.coral) },
          ),
      ),
      part(
        'body', 'root', [0, -130],
        plate(
          sp([
            [-72, -134], [-40, -158], [4, -166], [30, -176], [44, -198], [70, -204], [92, -190], [92, -168], [76, -150],
            [66, -124], [34, -102], [-10, -98], [-48, -112],
          ]),
          white,
          { s: 11, h: 3 },
        )
          + plate(sp([[26, -172, 1], [50, -158], [82, -154, 1], [78, -143, 1], [46, -146], [18, -162, 1]]), M.teal, {
            s: 3, ow: 2.8,
          }),
      ),
      part(
        'badge', 'body', [47, -150],
        line('M36-156L46-136L58-148', M.teal, 3)
          + plate(rp([[34, -138], [60, -140], [62, -112], [36, -110]], 3), B.foam, {
            s: 3, ow: 2.8,
            in: path('M30-142l34-2v12l-34 2z', M.coral),
          })
          + path(circ(44, -122, 4), INK)
          + line('M52-125h5M52-119h5', INK, 2),
      ),
      part(
        'beak', 'body', [84, -180],
        plate(sp([[84, -176, 1], [108, -172], [122, -160, 1], [104, -160], [84, -164, 1]]), mix(M.buoy, M.coral, 0.3), {
          s: 3, ow: 2.8,
        })
          + plate(sp([[82, -192, 1], [112, -188], [136, -172], [136, -154, 1], [124, -168], [84, -172, 1]]), M.buoy, { s: 5 })
          + path(circ(120, -176, 4), M.coral)
          + eye(70, -182, 9)
          + line('M52-196L82-192', INK, 4.4),
      ),
      part(
        'gun', 'body', [24, -100],
        plate(box(0, -102, 36, 22, 5), M.gun, { s: 4 })
          + plate(rp([[34, -98, 2], [82, -112, 3], [82, -66, 3], [34, -84, 2]]), B.foam, {
            s: 6,
            in: path('M64-120h10v60h-10z', M.coral),
          })
          + plate(circ(83, -89, 7, 23), M.gun, { s: 0, h: 0 }),
      ),
      wing(
        'out',
        [
          [26, -146, 1], [18, -112], [-16, -80], [-60, -50], [-94, -36], [-100, -50], [-74, -72, 1], [-104, -60], [-120, -64],
          [-114, -78], [-82, -92, 1], [-108, -86], [-120, -94], [-108, -106], [-76, -118], [-46, -146], [-10, -160],
        ],
        [[-30, -76], [-60, -20], [-140, -20], [-140, -120], [-90, -112], [-64, -96]],
        'M2-132Q-20-104-62-74M-18-140Q-44-112-80-92', near,
      ),
    ],
  };
};

/** Boss: the wind turbine of a sea that is gone. The rotor is its halo, the nacelle its head, and the foundation got talons. */
const roc = () => {
  const white = '#F1EFE6', yellow = '#F3B530', plume = '#6FA3C7', hub = [-6, -520];
  const blade = angle =>
    at(
      ...hub,
      plate(sp([[-17, -30, 1], [-40, -92], [-42, -150], [-20, -256], [6, -288, 1], [14, -230], [17, -90], [15, -30]]), white, {
        s: 10, h: 3, ow: 5,
        in:
          path('M-50-262h90v28h-90zM-50-212h90v28h-90z', M.coral)
          + line('M4-40Q6-150 4-280', INK, 3, 'opacity=".45"')
          + line('M-38-92l40-18M-42-134l44-18M-36-172l40-16', INK, 2.6, 'opacity=".4"'),
      }),
      1, angle,
    );
  const leg = (name, hip, knee, toe, tint) => [
    {
      toe,
      ...part(
        `tip_${name}`,
        `leg_${name}`,
        knee,
        plate(
          taper([knee, [(knee[0] + toe[0]) / 2 - 5, (knee[1] + toe[1]) / 2], [toe[0], toe[1] - 20]], 26, 22, 24),
          tint(yellow),
          {
            ...big, s: 7,
            in: times(5, i =>
              line(`M${Math.min(knee[0], toe[0]) - 30} ${knee[1] + 30 + i * 20}h120`, ramp(tint(yellow)).shade, 4),
            ),
          },
        )
          + [[-62, 0], [66, 0], [34, 6]]
            .map(([dx, dy]) =>
              plate(
                sp([
                  [toe[0] - 10, toe[1] - 30], [toe[0] + dx * 0.55, toe[1] - 30 + dy], [toe[0] + dx, toe[1] + dy, 1],
                  [toe[0] + dx * 0.5, toe[1] - 4 + dy], [toe[0] + 6, toe[1] - 6 + dy],
                ]),
                tint(M.gun),
                { s: 6, ow: 4.4 },
              ),
            )
            .join(''),
      ),
    },
    part(
      `leg_${name}`,
      'body', hip,
      plate(taper([hip, [(hip[0] + knee[0]) / 2 - 4, (hip[1] + knee[1]) / 2], knee], 58, 50, 30), tint(plume), {
        ...big, s: 10,
        in: times(4, i => line(`M${hip[0] - 60} ${hip[1] + 14 + i * 22}q15 16 30 0t30 0t30 0t30 0`, INK, 3, 'opacity=".5"')),
      })
        + plate(circ(...knee, 16), tint(M.steel), { s: 4, ow: 4.4 })
        + bolt(...knee, 5),
    ),
  ];
  const feather = (x, y, s, colour) =>
    plate(
      sp([
        [x - 22 * s, y - 8, 1], [x - 20 * s, y + 22 * s], [x, y + 44 * s, 1], [x + 20 * s, y + 22 * s], [x + 22 * s, y - 8, 1],
      ]),
      colour,
      { s: 5, h: 2, ow: 3.6 },
    ) + line(`M${x} ${y}v${30 * s}`, INK, 2.4, 'opacity=".45"');
  const coat = [[-250, 5, 66], [-282, 5, 58], [-316, 4, 48]]
    .map(([y, n, w], row) =>
      times(n, i =>
        feather(
          -10 + (i - (n - 1) / 2) * ((w * 2) / n), y, 1 - row * 0.06,
          [plume, mix(plume, M.navy, 0.45), mix(plume, white, 0.5)][row],
        ),
      ),
    )
    .join('');
  const wing = (name, dx, tint) =>
    part(
      `wing_${name}`,
      'body', [dx, -276],
      plate(
        sp([
          [dx - 24, -298], [dx + 18, -302], [dx + 24, -258], [dx - 6, -214], [dx - 44, -162], [dx - 66, -150], [dx - 72, -164],
          [dx - 52, -196, 1], [dx - 78, -174], [dx - 98, -174], [dx - 98, -190], [dx - 70, -222, 1], [dx - 96, -204],
          [dx - 114, -208], [dx - 108, -224], [dx - 72, -262],
        ]),
        tint(mix(plume, M.navy, 0.3)),
        {
          ...big,
          in: path(sp([[dx - 50, -330], [dx + 40, -340], [dx + 30, -280], [dx - 10, -262], [dx - 70, -250]]), tint(plume)),
        },
      )
        + groove(
          `M${dx - 6}-236Q${dx - 30}-196 ${dx - 56}-166M${dx - 26}-246Q${dx - 50}-212 ${dx - 82}-186`
            + `M${dx - 40}-258L${dx - 92}-218`,
          4,
        ),
    );
  return {
    id: 'boss_roc', name: '離岸風鵬', size: 'boss', face: [20, -520], view: [-350, -830, 760, 860],
    sockets: {
      addon: [-10, -300], BodyArea: [-130, -590, 280, 590], head: [0, -830], aimTarget: [560, -420], fire_1: [146, -506],
      fire_2: [120, -40],
    },
    parts: [
      ...leg('in', [40, -184], [-4, -110], [56, 0], far),
      wing('in', 40, far),
      part(
        'tail', 'body', [-70, -210],
        plate(
          sp([
            [-50, -250, 1], [-120, -236], [-186, -194], [-200, -176], [-182, -170], [-142, -184, 1], [-178, -156], [-184, -140],
            [-166, -138], [-126, -166, 1], [-148, -136], [-146, -122], [-126, -124], [-96, -154], [-50, -176, 1],
          ]),
          M.navy,
          { ...big, s: 10 },
        ) + groove('M-76-220L-170-170M-74-208L-160-158M-70-196L-136-142', 4),
      ),
      part(
        'neck', 'body', [-8, -330],
        plate(rp([[-54, -300], [-30, -500], [26, -500], [46, -300]], 3), white, {
          ...big,
          in: path('M-80-452h160v26h-160z', M.coral) + line('M14-500L24-330', INK, 3, 'opacity=".35"'),
        }) + plate(rp([[-14, -390, 8], [8, -390, 8], [10, -352, 2], [-16, -352, 2]]), '#2A3354', { s: 4, h: 0, ow: 4 }),
      ),
      part(
        'body', 'root', [0, -200],
        plate(
          sp([
            [-58, -306], [-82, -262], [-86, -214], [-62, -174], [0, -160], [56, -174], [74, -220], [64, -272], [44, -308],
            [-8, -320],
          ]),
          plume,
          { ...big, s: 18 },
        )
          + coat
          + plate(rp([[-94, -206, 5], [84, -206, 5], [74, -168, 6], [-82, -168, 6]]), yellow, {
            ...big, s: 8,
            in: hazard(-100, -186, 200, 18),
          })
          + line('M-98-206v-30H88v30M-50-206v-30M-2-206v-30M44-206v-30', INK, 9)
          + line('M-98-206v-30H88v30M-50-206v-30M-2-206v-30M44-206v-30', yellow, 4)
          + weed(-72, -166, 46)
          + weed(50, -166, 34)
          + barnacles([[-70, -190, 9], [62, -186, 8]]),
      ),
      wing('out', -34, near),
      ...leg('out', [-24, -180], [-72, -108], [-40, 4], near),
      part(
        'disc', 'neck', hub,
        path(circ(...hub, 48), white, 'opacity=".5"')
          + line(circ(...hub, 41), M.coral, 4, 'opacity=".7"')
          + line(circ(...hub, 33), M.coral, 4, 'opacity=".7"'),
      ),
      part('rotor', 'neck', hub, blade(0) + blade(120) + blade(240)),
      part(
        'hub', 'neck', hub,
        plate(circ(...hub, 60), M.steel, { ...big, s: 12 }) + times(9, i => at(...hub, bolt(0, -50, 4), 1, i * 40)),
      ),
      part(
        'jaw', 'nacelle', [52, -500],
        plate(sp([[30, -506, 1], [80, -502], [116, -490, 1], [88, -480], [34, -482]]), mix(yellow, M.coral, 0.35), {
          ...big, s: 6,
        }),
      ),
      part(
        'nacelle', 'neck', [-6, -500],
        line('M-56-562V-596M-56-596H-80M-56-596H-34', INK, 9)
          + line('M-56-562V-596M-56-596H-80M-56-596H-34', M.steel, 4)
          + plate(circ(-80, -596, 8), M.coral, { s: 3, ow: 4 })
          + plate(circ(-34, -596, 8), M.coral, { s: 3, ow: 4 })
          + times(3, i =>
            plate(
              sp([
                [-56, -546 + i * 18, 1], [-92, -562 + i * 24], [-134 + i * 10, -566 + i * 34, 1], [-96, -536 + i * 24],
                [-56, -524 + i * 16, 1],
              ]),
              mix(plume, M.navy, i * 0.25),
              { ...big, s: 6 },
            ),
          )
          + plate(
            sp([[42, -560, 1], [90, -552], [132, -528], [148, -484], [138, -466, 1], [120, -498], [88, -506], [42, -502, 1]]),
            yellow,
            { ...big, s: 9 },
          )
          + path(sp([[72, -536], [84, -532], [88, -526], [78, -528]]), INK)
          + plate(
            sp([[-70, -550, 1], [-26, -570], [30, -570], [66, -552, 1], [64, -506, 1], [30, -488], [-34, -484], [-70, -496, 1]]),
            white,
            { ...big, s: 11, in: path('M-100-506H100v11H-100z', M.coral) },
          )
          + line('M-70-532h16M-70-520h16', INK, 4)
          + groove('M-40-566q-8 38 2 78', 4)
          + eye(28, -532, 16)
          + line('M0-560L58-546', INK, 10),
      ),
    ],
  };
};

export const HIGH_ISLES = [vane(), cablespider(), barnacle(), leadgull(), roc()];
