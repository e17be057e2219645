// The monsters of Stranded Bay: a dockyard's equipment that has not been told to stop. Same conventions as monster.mjs.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, at, plate, f, times, rod } from '../ink.mjs';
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

/** It grew the bollard it was told to hold, and wears it as a shell. The lasso is for whoever leaves. */
const whelk = () => {
  const iron = '#6D87AE', flesh = '#F2977F', belly = '#FBD3B4';
  const leaning = draw => at(-18, -24, draw, 1, -9);
  const post = sp([
    [-62, 8, 1], [-54, -16], [-34, -32], [-29, -70], [-60, -84], [-66, -108], [-44, -128], [2, -134], [46, -126], [66, -104],
    [58, -82], [30, -70], [34, -32], [56, -14], [66, 8, 1],
  ]);
  const whorl = (x, y, rx, ry, c) => plate(circ(x, y, rx, ry), c, { s: ry * 0.45, h: 2.2 });
  return {
    id: 'monster_whelk', name: '繫船螺', size: 'medium', face: [52, -86, 0.75],
    sockets: { addon: [0, -80], BodyArea: [-58, -156, 130, 154], head: [0, -206], fire_1: [122, -126], aimTarget: [330, -96] },
    parts: [
      part(
        'eye_stalk', 'body', [84, -46],
        rod('M76-40Q70-62 74-80M98-38Q108-56 110-68', flesh, 9)
          + eye(74, -88, 12)
          + eye(112, -76, 10),
      ),
      part(
        'body', 'root', [0, 0],
        plate(
          sp([[-118, 0, 1], [-92, -18], [-50, -30], [30, -32], [58, -50], [92, -58], [120, -44], [126, -18], [116, 0, 1]]), flesh,
          {
            s: 8, h: 2.8,
            in:
              path(sp([[-120, -6], [-40, -12], [50, -12], [80, -20], [130, -22], [130, 10], [-120, 10]]), belly)
              + times(9, i => line(`M${-84 + i * 22}-10q4 5 0 10`, ramp(belly).shade, 2.4)),
          },
        ) + line('M98-24q12 5 22-3', INK, 3),
      ),
      part(
        'spire', 'shell', [-20, -150],
        leaning(
          whorl(-6, -168, 10, 11, B.coral) + whorl(-4, -152, 24, 14, iron) + whorl(0, -134, 42, 18, M.buoy),
        ),
      ),
      part('rope', 'shell', [22, -98], rope('M14-96Q62-150 104-148', 8)),
      part(
        'noose', 'rope', [104, -148],
        rope(sp([[106, -148], [134, -148], [152, -126], [138, -102], [112, -108], [100, -130]]), 7)
          + plate(circ(105, -147, 10), ROPE, { s: 4, ow: 2.8 }),
      ),
      part(
        'shell', 'body', [-4, -22],
        leaning(
          plate(post, iron, {
            s: 13, h: 3,
            in:
              path(box(-80, -140, 160, 60, 0), M.buoy)
              + path(sp([[70, -140], [70, -70], [-50, -76], [10, -88], [44, -104]]), ramp(M.buoy).shade, 'opacity=".7"')
              + line('M-70-82Q0-64 70-82', INK, 2.4)
              + hazard(-70, -10, 140, 15),
          })
            + line('M10-92Q-30-84-34-106Q-32-124-4-124Q20-122 20-106Q18-96 4-97Q-8-99-5-108', INK, 3.4)
            + times(3, i => rope(`M-34 ${-60 + i * 12}Q-2 ${-48 + i * 12} 32 ${-60 + i * 12}`, 9))
            + barnacles([[-42, -6, 8], [-30, 0, 5]]),
        ),
      ),
    ],
  };
};

/** A moray in a pile of fenders: head and tail look out of the same hole. */
const tyre = () => {
  const skin = '#F2C531', stripe = '#5E4A2C', rubber = '#4C5674', pale = mix(skin, B.foam, 0.6);
  /** One tyre lying flat, seen a little from above: its tread, with what the quay painted on it. */
  const ring = (x, y, w, paint) => {
    const a = x - w / 2, b = x + w / 2;
    const tread = sp(
      [[a + 8, y - 15, 1], [x, y - 5], [b - 8, y - 15, 1], [b, y], [b - 8, y + 14], [x, y + 23], [a + 8, y + 14], [a, y]],
    );
    return (
      plate(tread, rubber, {
        s: 8, h: 2.8,
        in:
          paint
          + times(9, i => {
            const t = (i + 0.5) / 9, px = a + w * t, dip = Math.sin(t * Math.PI) * 9;
            return line(`M${f(px - 3)} ${f(y - 8 + dip)}l6 7l-6 7`, INK, 3.2, 'opacity=".75"');
          }),
      })
    );
  };
  const band = (x, y, w, c) => path(box(x, y - 30, w, 70, 0), c);
  const bars = points => points.map(d => line(d, stripe, 6)).join('');
  return {
    id: 'monster_tyre', name: '輪胎鰻', size: 'small', face: [54, -158],
    sockets: { addon: [0, -64], BodyArea: [-56, -150, 130, 148], head: [14, -206], fire_1: [108, -136], aimTarget: [310, -60] },
    parts: [
      part(
        'hole', 'top', [0, -92],
        plate(circ(2, -92, 50, 15), rubber, { s: 0, h: 2 }) + plate(circ(2, -91, 34, 9), '#141A2E', { s: 0, h: 0, ow: 2.4 }),
      ),
      part(
        'tail', 'top', [-18, -92],
        plate(
          sp(
            [
              [-30, -84, 1], [-40, -112], [-62, -128], [-92, -124, 1], [-84, -142], [-98, -162, 1], [-66, -164], [-30, -144],
              [-10, -112], [-8, -84, 1],
            ],
          ),
          skin,
          { s: 6, h: 2.4, in: bars(['M-42-100L-6-116M-52-118L-26-146M-70-122L-62-168']) },
        ),
      ),
      part(
        'neck', 'top', [8, -90],
        plate(
          sp(
            [
              [-6, -92, 1], [-30, -104], [-24, -118, 1], [-38, -134], [-26, -146, 1], [-30, -166], [-14, -174, 1], [-4, -192],
              [16, -190, 1], [20, -140],
            ],
          ),
          B.coral,
          { s: 5, ow: 2.8 },
        ) + plate(taper([[10, -82], [0, -116], [6, -146], [34, -156]], 46, 42, 38), skin, {
          s: 9, h: 2.8,
          in:
            path(sp([[26, -78], [18, -116], [26, -140], [60, -140], [60, -70]]), pale)
            + bars(['M-24-96L12-100M-26-116L6-116M-22-138L8-130']),
        }),
      ),
      part(
        'jaw', 'skull', [34, -142],
        teeth('M64-136l5-14 6 14zM80-135l5-12 5 12z')
          + plate(sp([[24, -150, 1], [56, -138], [98, -136, 1], [86, -120], [46, -118]]), pale, { s: 5 }),
      ),
      part(
        'skull', 'neck', [22, -154],
        teeth('M66-152l6 14 6-14zM84-152l6 13 6-13z')
          + plate(sp([[6, -144], [4, -172], [30, -192], [66, -188], [96, -172], [112, -152, 1], [66, -149], [34, -138]]), skin, {
            s: 8, h: 2.8,
            in: bars(['M8-186L20-140M34-196L38-176M-2-166L12-150']),
          })
          + path(circ(98, -160, 2.4), INK)
          + eye(58, -169, 10),
      ),
      part(
        'body', 'root', [0, 0],
        ring(0, -22, 124, band(-62, -22, 22, B.foam) + band(-6, -22, 22, B.foam) + band(44, -22, 30, B.foam)),
      ),
      part('middle', 'body', [0, -32], ring(-6, -52, 112, '') + rope('M-22-66Q-16-44-22-32M-8-64Q-2-42-8-30', 5)),
      part('top', 'middle', [0, -62], ring(2, -79, 102, band(-30, -79, 64, B.coral)) + weed(-34, -72, 30)),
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
