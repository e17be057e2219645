// The monsters of Stranded Bay: a dockyard's equipment that has not been told to stop. Same conventions as monster.mjs.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, plate, times, rod } from '../ink.mjs';
import { far, bolt, groove, hazard } from '../mecha.mjs';
import { eye, barnacles, weed, part, hermit } from '../monster.mjs';

const M = PAL.material, B = PAL.base;
const ORANGE = '#F08A3C', ROPE = '#D9B877', ICE = '#BDEBF5';

const teeth = d => path(d, '#FFFDF4', `stroke="${INK}" stroke-width="1.8" stroke-linejoin="round"`);

const rope = (d, width) =>
  rod(d, ROPE, width) + line(d, ramp(ROPE).deep, width, 'stroke-dasharray="2 7" style="stroke-linecap:butt"');

const wheel = (x, y, r, tint = c => c) =>
  plate(circ(x, y, r), tint(M.rubber), { s: r * 0.25 })
  + plate(circ(x, y, r * 0.52), tint(M.steel), { s: r * 0.15, ow: 2.2 })
  + line(`M${x - r * 0.3} ${y}h${r * 0.6}M${x} ${y - r * 0.3}v${r * 0.6}`, INK, 2.4);

const container = (x, y, w, h) =>
  plate(box(x, y, w, h, 5), M.teal, {
    s: 9, h: 3.4, ow: 5,
    in:
      times(Math.floor(w / 16), i => line(`M${x + 12 + i * 16} ${y}v${h}`, ramp(M.teal).shade, 6))
      + path(box(x, y + h * 0.38, w, h * 0.22, 0), B.foam),
  });

/** The crate crab's body under another roof. */
const crabIn = (id, name, shell, head) => {
  const crab = hermit();
  const parts = crab.parts.map(each => (each.bone === 'shell' ? { ...each, draw: shell } : each));
  return { ...crab, id, name, parts, sockets: { ...crab.sockets, head: [0, head] } };
};

const reefer = () =>
  crabIn(
    'elite_reefer', '冷藏貨櫃蟹',
    // Its cooler stands out behind and above it, so that nobody takes it for a plain container.
    plate(circ(-112, -96, 30), M.steel, { s: 6, in: times(4, i => line(`M-146${-114 + i * 13}h70`, INK, 2.4)) })
      + times(
        2,
        i =>
          plate(box(-72 + i * 30, -196 + i * 12, 16, 62, 5), M.gun, { s: 4 })
          + plate(box(-77 + i * 30, -202 + i * 12, 26, 11, 4), ICE, { s: 0, h: 0, ow: 2.6 }),
      )
      + plate(rp([[-98, -42, 5], [-88, -138, 5], [42, -150, 5], [52, -48, 5]]), '#EEF3F6', {
        s: 10,
        in:
          times(6, i => line(`M${-22 + i * 13}-160l4 130`, '#B8C6D8', 4))
          + path(rp([[-104, -70], [60, -80], [60, -66], [-104, -56]], 0), M.navy),
      })
      + plate(circ(-58, -104, 24), M.gun, { s: 5 })
      + times(
        4,
        i => `<g transform="rotate(${i * 90 + 20} -58 -104)">${path(sp([[-58, -104, 1], [-66, -118], [-52, -122]]), ICE)}</g>`,
      )
      + bolt(-58, -104)
      + plate(box(8, -132, 12, 38, 6), B.foam, { s: 0, h: 0, ow: 2.2 })
      + line('M14-100v-12', '#3C9AD9', 4)
      + plate(circ(14, -94, 8), '#3C9AD9', { s: 2, ow: 2.2 })
      + plate(
        sp([
          [-93, -134, 1], [-84, -148], [-20, -155], [40, -160], [48, -146, 1], [34, -140, 1], [29, -124, 1], [22, -140, 1],
          [-6, -138, 1], [-12, -116, 1], [-19, -137, 1], [-32, -135, 1], [-36, -126, 1], [-42, -134, 1], [-76, -131, 1],
          [-84, -112, 1],
        ]),
        ICE,
        { s: 3, ow: 2.6 },
      ),
    -168,
  );

const vendor = () =>
  crabIn(
    'monster_vendor', '販賣機蟹',
    // A can as large as the machine allows, and an awning for whoever queues.
    plate(rp([[-46, -180, 2], [-50, -222, 7], [-42, -236, 5], [-8, -238, 5], [0, -226, 7], [0, -180, 2]]), M.coral, {
      s: 6,
      in: path(box(-54, -216, 60, 20, 0), B.foam) + path(circ(-25, -206, 7), M.teal),
    })
      + plate(rp([[26, -174, 2], [88, -146, 3], [84, -130, 3], [28, -150, 2]]), B.foam, {
        s: 4,
        in: times(3, i =>
          path(rp([[38 + i * 20, -180], [48 + i * 20, -180], [46 + i * 20, -120], [36 + i * 20, -120]], 0), M.coral),
        ),
      })
      + plate(rp([[-70, -40, 5], [-66, -176, 6], [30, -182, 6], [40, -44, 5]]), B.foam, {
        s: 9,
        in: path(box(-80, -190, 130, 26, 0), M.coral),
      })
      + plate(box(-56, -156, 64, 72, 4), '#CFF3EE', {
        s: 0, ow: 2.4,
        in:
          times(8, i =>
            plate(box(-51 + (i % 4) * 14.5, -149 + (i >> 2) * 33, 10, 22, 3), [M.coral, M.buoy, M.teal][i % 3], {
              s: 2, h: 0, ow: 1.8,
            }),
          ) + line('M-60-123h72', INK, 2),
      })
      + plate(box(15, -146, 12, 28, 2), M.gun, { s: 0, h: 0, ow: 2 })
      + line('M21-139v9', B.buoy, 2.4)
      + plate(box(-50, -76, 56, 16, 3), M.gun, { s: 0, h: 0, ow: 2.4 }),
    -196,
  );

/**
 * A crab that has clocked off: its lamps are out, and it carries something for somebody. The load stands behind its rim, y = -46.
 */
export const offDuty = (id, name, load, head, flag = '') => {
  const skin = '#7CC7C0', crab = hermit(skin);
  const sleepy = (x, y, r) =>
    plate(circ(x, y, r), B.foam, {
      s: 0, h: 0, ow: 2.6,
      in:
        path(circ(x + 2, y + 3, r * 0.45), INK)
        + path(box(x - r, y - r, 2 * r, r, 0), skin)
        + line(`M${x - r} ${y}h${2 * r}`, INK, 2.4),
    });
  const draws = {
    shell: flag + load,
    eye_stalk: rod('M42-48Q48-66 52-82M58-46Q70-58 76-76', skin, 4.6) + sleepy(53, -90, 12) + sleepy(80, -83, 11),
  };
  const parts = crab.parts.map(each => ({ ...each, draw: draws[each.bone] ?? each.draw }));
  return { ...crab, id, name, parts, sockets: { ...crab.sockets, head: [0, head] } };
};

/** The crew's green flag, by which everybody knows whom not to shoot at. */
export const pennant = (top = -186) =>
  rod(`M-88-70V${top}`, M.steel, 2.4)
  + plate(rp([[-89, top], [-124, top + 3], [-114, top + 13], [-124, top + 24], [-89, top + 23]], 1), PAL.side.friend, {
    s: 3, h: 0, ow: 2.4,
  });

const icecart = () => {
  const block = (x, y, w, h) =>
    plate(box(x, y, w, h, 7), ICE, { s: 7, in: line(`M${x + 11} ${y + 22}l12-12M${x + 13} ${y + 31}l21-21`, '#FFFFFF', 3.4) });
  return offDuty(
    'monster_icecart', '冰塊車',
    block(-82, -118, 56, 50)
      + block(-26, -122, 56, 54)
      + block(-56, -164, 58, 46)
      + rope('M-38-70L-30-165M-18-165L-6-70', 3.6)
      + plate(rp([[-94, -78, 4], [36, -82, 4], [40, -46, 5], [-88, -42, 5]]), '#EEF3F6', {
        s: 6,
        in: path('M-100-64L50-68v10L-100-54z', M.navy),
      })
      + plate(sp([[-74, -43, 1], [-58, -44, 1], [-66, -24, 1]]), ICE, { s: 0, h: 0, ow: 2.2 }),
    -178,
    pennant(),
  );
};

/** The ice cart's cousin, who carries a cobbler's stall. */
const stall = () => {
  const wood = '#B9804F';
  const boot = (x, colour) =>
    plate(rp([[x, -122, 3], [x + 17, -122, 3], [x + 18, -102], [x + 36, -96, 6], [x + 36, -84, 2], [x, -84, 2]]), colour, {
      s: 3, ow: 2.6,
    });
  return offDuty(
    'monster_stall', '修鞋攤',
    rod('M-88-80V-160M34-80V-160', wood, 4)
      + boot(-80, B.buoy)
      + boot(-24, M.navy)
      + plate(rp([[-94, -84, 4], [40, -84, 4], [40, -46, 5], [-88, -42, 5]]), wood, { s: 6, in: line('M-100-64H50', INK, 2) })
      + plate(rp([[-92, -186, 6], [38, -186, 6], [58, -148, 3], [-112, -148, 3]]), B.foam, {
        s: 6,
        in: times(4, i => path(box(-100 + i * 42, -190, 21, 50, 0), PAL.side.friend)),
      }),
    -196,
  );
};

const whelk = () => {
  const iron = '#6F7B93', flesh = '#E9A48C';
  const bollard = sp([
    [-58, -20, 1], [-52, -38], [-36, -52], [-32, -104], [-52, -116], [-56, -136], [-28, -156], [14, -158], [48, -144], [52, -122],
    [28, -106], [30, -56], [44, -38], [50, -20, 1],
  ]);
  return {
    id: 'monster_whelk', name: '繫船螺', size: 'medium',
    sockets: { addon: [0, -80], BodyArea: [-58, -156, 130, 154], head: [0, -172], fire_1: [104, -96], aimTarget: [330, -96] },
    parts: [
      part(
        'eye_stalk', 'body', [66, -26],
        rod('M60-26Q64-44 62-58M76-22Q86-36 88-48', flesh, 5) + eye(63, -63, 7) + eye(90, -52, 6),
      ),
      part(
        'body', 'root', [0, 0],
        plate(sp([[-92, 0, 1], [-62, -20], [0, -36], [62, -36], [90, -20], [98, 0, 1]]), flesh, {
          s: 6,
          in: line(sp([[-92, -6], [-60, -10], [-30, -4], [0, -10], [30, -4], [60, -10], [98, -5]], false), ramp(flesh).shade, 3),
        }),
      ),
      part('rope', 'shell', [22, -84], rope('M20-84Q60-118 92-112', 7)),
      part(
        'noose', 'rope', [92, -112],
        rope(sp([[92, -112], [116, -108], [126, -86], [110, -72], [96, -88]]), 6)
          + plate(circ(93, -111, 8), ROPE, { s: 3, ow: 2.6 }),
      ),
      part(
        'shell', 'body', [-4, -22],
        plate(bollard, iron, {
          s: 11, h: 2.6,
          in: hazard(-70, -40, 130, 13) + path(sp([[-60, -128], [-36, -130], [-26, -112], [-50, -104]]), M.rust, 'opacity=".7"'),
        })
          + line('M2-132q6-6-2-9q-12-2-13 8q2 12 18 10q18-6 10-22', INK, 2.6)
          + times(3, i => rope(`M-34 ${-92 + i * 12}Q-2 ${-80 + i * 12} 30 ${-94 + i * 12}`, 8))
          + barnacles([[-42, -48, 6], [-32, -44, 4]]),
      ),
    ],
  };
};

const tyre = () => {
  const skin = '#E9C447', spot = '#7B6A3A';
  const ring = (x, y, w) =>
    plate(box(x - w / 2, y - 17, w, 34, 16), M.rubber, {
      s: 7,
      in: times(8, i => line(`M${x - w / 2 + 12 + (i * (w - 22)) / 7} ${y - 10}l5 10l-5 10`, INK, 3, 'opacity=".7"')),
    });
  const spots = points => points.map(([x, y, r]) => path(circ(x, y, r, r * 0.75), spot)).join('');
  return {
    id: 'monster_tyre', name: '輪胎鰻', size: 'small',
    sockets: { addon: [0, -64], BodyArea: [-56, -150, 130, 148], head: [14, -186], fire_1: [92, -132], aimTarget: [310, -60] },
    parts: [
      part(
        'tail', 'body', [-44, -14],
        plate(taper([[-36, -16], [-74, -12], [-92, -34], [-86, -58]], 22, 17, 2), skin, {
          s: 4,
          in: spots([[-70, -12, 5], [-90, -32, 4]]),
        }),
      ),
      part(
        'neck', 'top', [0, -84],
        plate(taper([[0, -70], [-14, -110], [-6, -142], [22, -152]], 38, 34, 30), skin, {
          s: 7,
          in: spots([[-16, -104, 6], [-2, -118, 4], [-16, -132, 5], [0, -150, 5]]),
        }),
      ),
      part(
        'jaw', 'skull', [26, -138],
        teeth('M50-132l4-10 5 11zM64-130l4-10 5 11z')
          + plate(sp([[16, -144, 1], [48, -134], [84, -130, 1], [70, -118], [34, -120]]), mix(skin, B.foam, 0.55), { s: 4 }),
      ),
      part(
        'skull', 'neck', [16, -148],
        teeth('M56-146l5 11 5-11zM72-146l5 12 5-12z')
          + plate(sp([[4, -140], [6, -164], [36, -174], [70, -162], [92, -146, 1], [56, -143], [28, -134]]), skin, {
            s: 6,
            in: spots([[18, -160, 5], [72, -156, 3]]),
          })
          + eye(46, -159, 6.5),
      ),
      part('body', 'root', [0, 0], ring(0, -17, 112)),
      part('middle', 'body', [0, -32], ring(-5, -47, 104) + line('M-30-47h18', B.foam, 3, 'opacity=".8"')),
      part('top', 'middle', [0, -62], ring(3, -77, 94) + weed(-30, -70, 30)),
    ],
  };
};

const forklift = () => {
  const segment = (d, tone = 0) => plate(sp(d), mix(ORANGE, B.coral, tone), { s: 7 });
  const fork = (dx, dy, tint) =>
    plate(
      rp([
        [84 + dx, -74 + dy], [94 + dx, -74 + dy], [94 + dx, -22 + dy], [156 + dx, -16 + dy, 1], [156 + dx, -12 + dy, 1],
        [84 + dx, -12 + dy],
      ]),
      tint(M.steel),
      { s: 3, ow: 2.6 },
    );
  return {
    id: 'monster_forklift', name: '堆高蝦', size: 'medium',
    sockets: { addon: [0, -66], BodyArea: [-90, -126, 180, 124], head: [0, -168], fire_1: [140, -24], aimTarget: [350, -24] },
    parts: [
      part('fork_in', 'body', [88, -60], fork(8, -10, far)),
      part('feeler', 'body', [58, -100], rod('M58-100Q50-160-20-168M64-98Q84-150 40-186', ORANGE, 2.4)),
      part(
        'cage', 'body', [-10, -100],
        rod('M-38-96V-136H14L28-104', M.gun, 5)
          + plate(rp([[-22, -139], [-19, -156, 6], [-3, -156, 6], [0, -139]]), M.buoy, { s: 3, ow: 2.6 }),
      ),
      part(
        'tail', 'body', [-56, -66],
        plate(
          sp([
            [-108, -50, 1], [-146, -52], [-150, -34, 1], [-134, -32, 1], [-138, -12, 1], [-120, -20, 1], [-108, -6, 1],
            [-96, -30],
          ]),
          B.coral,
          { s: 5 },
        )
          + segment([[-82, -90], [-112, -70], [-120, -40], [-94, -30], [-72, -52]], 0.4)
          + segment([[-48, -106], [-86, -96], [-94, -60], [-70, -38], [-40, -44]], 0.2),
      ),
      part(
        'body', 'root', [0, -30],
        plate(sp([[-58, -40], [-56, -98], [-6, -114], [48, -104], [100, -100, 1], [76, -76], [72, -40], [10, -26]]), ORANGE, {
          s: 10,
          in: hazard(-70, -58, 160, 16),
        })
          + groove('M-22-110q-14 24-6 50M12-110q-12 24-4 50')
          + bolt(-42, -78)
          + plate(box(76, -92, 10, 76, 3), M.gun, { s: 2, ow: 2.6 }),
      ),
      part('eye_stalk', 'body', [48, -92], eye(50, -86, 9)),
      part('wheel_back', 'body', [-36, -20], wheel(-36, -20, 20)),
      part('wheel_front', 'body', [42, -23], wheel(42, -23, 23)),
      part(
        'fork_out', 'body', [88, -60],
        fork(0, 2, c => c),
      ),
    ],
  };
};

/** Boss: the crane of the night shift. */
const gantry = () => {
  const green = '#3FA890', big = { s: 14, h: 3.4, ow: 5 };
  const leg = (name, x, lean, tint) => {
    const foot = x + lean;
    const bogie = [['front', 30], ['back', -30]].map(([end, dx]) =>
      part(`wheel_${name}_${end}`, `leg_${name}`, [foot + dx, -22], wheel(foot + dx, -22, 22, tint)),
    );
    return [
      part(
        `leg_${name}`,
        'body', [x, -350],
        plate(rp([[x - 30, -360], [x + 30, -360], [foot + 17, -48], [foot - 17, -48]], 5), tint(ORANGE), {
          ...big, s: 9,
          in: hazard(foot - 70, -104, 140, 30, tint(M.buoy)),
        })
          + times(4, i => bolt(x + lean * (0.12 + i * 0.17), -322 + i * 53))
          + plate(box(foot - 54, -58, 108, 30, 8), tint(M.gun), { s: 6, ow: 4 }),
      ),
      ...bogie,
    ];
  };
  const arm = (side, dx, dy, tint) => [
    part(
      `arm_${side}`,
      'body', [170 + dx, -380 + dy],
      plate(taper([[170 + dx, -384 + dy], [192 + dx, -300 + dy], [180 + dx, -206 + dy]], 50, 70, 40), tint(green), {
        ...big, s: 11,
      }) + plate(circ(186 + dx, -300 + dy, 15, 22), tint(B.foam), { s: 4, ow: 3.4 }),
    ),
    part(
      `fist_${side}`,
      `arm_${side}`,
      [180 + dx, -212 + dy],
      plate(taper([[180 + dx, -212 + dy], [226 + dx, -214 + dy], [270 + dx, -238 + dy]], 34, 40, 46), tint(M.steel), {
        ...big, s: 8,
      })
        + plate(circ(292 + dx, -250 + dy, 54, 48), tint(B.coral), {
          ...big,
          in: line(`M${306 + dx} ${-296 + dy}q26 44-2 92`, tint(B.foam), 12),
        })
        + plate(circ(180 + dx, -212 + dy, 24), tint(M.buoy), { s: 6, ow: 4.4 })
        + bolt(180 + dx, -212 + dy),
    ),
  ];
  const backPlate = i =>
    plate(
      sp([
        [-196 + i * 66, -404, 1], [-192 + i * 66, -448 - i * 9], [-140 + i * 66, -470 - i * 9], [-112 + i * 66, -452 - i * 9],
        [-108 + i * 66, -404, 1],
      ]),
      mix(green, M.teal, (i % 2) * 0.45),
      big,
    );
  return {
    id: 'boss_gantry', name: '龍門蝦蛄', size: 'boss', face: [170, -480, 1.5],
    sockets: {
      addon: [0, -300], BodyArea: [-210, -500, 440, 500], head: [60, -620], aimTarget: [600, -220], fire_1: [-40, -230],
      fire_2: [330, -240],
    },
    parts: [
      ...leg('a', 128, 22, far),
      ...leg('b', -128, -22, far),
      ...arm('in', 34, -22, far),
      part(
        'hook', 'body', [-40, -344],
        line('M-58-344V-268M-22-344V-268M-40-262L-104-226M-40-262L24-226', INK, 5)
          + plate(box(-68, -280, 56, 26, 8), M.buoy, { s: 6, ow: 4 })
          + container(-116, -228, 152, 84),
      ),
      part(
        'tail', 'body', [-196, -424],
        plate(
          sp([
            [-190, -450, 1], [-262, -486], [-318, -478, 1], [-288, -446, 1], [-334, -420, 1], [-286, -404, 1], [-306, -366, 1],
            [-250, -376], [-190, -404, 1],
          ]),
          B.coral, big,
        ) + groove('M-214-436l-74-30M-214-426l-88 4M-214-416l-66 32', 4),
      ),
      part(
        'eye_stalk', 'body', [176, -480],
        rod('M160-480L158-556M196-470L226-540', green, 14) + eye(158, -572, 21) + eye(232, -554, 19),
      ),
      part(
        'body', 'root', [0, -370],
        times(5, backPlate)
          + plate(sp([[96, -404, 1], [104, -484], [166, -508], [226, -476], [256, -424, 1], [226, -404, 1]]), green, big)
          + plate(rp([[160, -474], [206, -462], [226, -428], [160, -428]], 6), '#FFE08A', {
            s: 6, ow: 4,
            in: line('M188-480v56', INK, 4),
          })
          + plate(box(-250, -412, 500, 72, 8), ORANGE, {
            ...big,
            in: line(`M-244-350${times(8, () => 'l30-52l30 52')}`, ramp(ORANGE).deep, 6),
          })
          + plate(box(-84, -356, 88, 26, 6), M.gun, { s: 6, ow: 4 })
          + barnacles([[-226, -356, 10], [-208, -350, 7], [214, -398, 8]])
          + weed(-170, -342, 54)
          + weed(56, -342, 40),
      ),
      ...leg('c', -176, -34, c => c),
      ...leg('e', 84, 14, c => c),
      ...arm('out', 0, 0, c => c),
    ],
  };
};

/** What they throw: the view box and the drawing of each. */
// An old sail, patched and roped to a shackle: it sets monsters down on the field. Its passenger hangs at (0, 0).
function parachute() {
  const hem = [-150, -90, -30, 30, 90, 150], top = -350, edge = x => -212 - (150 - Math.abs(x)) * 0.1;
  const scallops = hem
    .slice(0, -1)
    .map((x, i) => `Q${x + 30} ${edge(x + 30) - 22} ${hem[i + 1]} ${edge(hem[i + 1])}`)
    .join('');
  const canopy = `M-150 ${edge(150)}${scallops}C156-300 84 ${top} 0 ${top}C-84 ${top}-156-300-150 ${edge(150)}Z`;
  const seam = x => `${x * 1.05} -320 0 ${top - 6}`;
  const gore = (a, b) => path(`M${a} -200Q${seam(a)}Q${b * 1.05} -320 ${b} -200Z`, PAL.material.coral);
  const patch = plate(rp([[-16, -300], [18, -304], [21, -272], [-14, -268]], 2), PAL.material.teal, { s: 3, ow: 2.2 });
  return (
    hem.map(x => rod(`M${x * 0.98} ${edge(x)}L0-96`, ROPE, 1.2)).join('')
    + rope('M0-96V0', 5)
    + plate(circ(0, -100, 11), PAL.material.brass, { s: 3, ow: 2.6 })
    + path(circ(0, -100, 4), INK)
    + plate(canopy, PAL.material.hull, { s: 12, under: gore(-90, -30) + gore(30, 90), in: patch })
  );
}

export const MISSILES = {
  fx_parachute: [[-160, -360, 320, 372], parachute],
  fx_noose: [
    [-150, -26, 190, 52],
    () => rope('M-144 4Q-70-14-16 0', 6) + rope(circ(8, 0, 24, 18), 6) + plate(circ(-17, 0, 8), ROPE, { s: 3, ow: 2.6 }),
  ],
  fx_crate: [[-132, -140, 264, 148], () => container(-126, -134, 252, 134)],
};

export const DOCKYARD = [reefer(), vendor(), icecart(), stall(), whelk(), tyre(), forklift(), gantry()];
