// The New Year tower: ten floors under blue eaves, two couplets of which one is blank, and the clock at the top.
import { PAL, INK, mix, rp, sp, taper, circ, box, path, line, at, clip, plate, lin, rad, times, rod } from './ink.mjs';
import { room } from './room.mjs';
import { QUARTERS } from './quarters.mjs';
import { MONSTERS, monster } from './monster.mjs';

const M = PAL.material, B = PAL.base, RED = '#C7323A', GOLD = '#FFC145', WALL = '#3A2148', WOOD = '#B97545';
/** A floor's inside, and how far its eaves reach beyond it. */
const W = 430, H = 210, REACH = 46;

const glow = (x, y, r, colour, strength) => {
  const [id, light] = rad([[0, colour, strength], [0.45, colour, strength * 0.4], [1, colour, 0]]);
  return light + path(circ(x, y, r), `url(#${id})`);
};

const eave = () =>
  plate(
    sp([
      [-W / 2 - REACH, -8, 1], [-W / 2 - 10, 16], [-W / 2 + 40, -12], [-W / 2 + 60, -34, 1], [W / 2 - 60, -34, 1],
      [W / 2 - 40, -12], [W / 2 + 10, 16], [W / 2 + REACH, -8, 1], [W / 2 + 30, 30, 1], [-W / 2 - 30, 30, 1],
    ]),
    '#30508A',
    { s: 8, h: 3, ow: 4, in: times(24, i => line(`M${-W / 2 - 40 + i * 22}-40v80`, INK, 2, 'opacity=".28"')) },
  ) + path(`M${-W / 2 - 30} 24h${W + 60}v8h-${W + 60}z`, GOLD, `stroke="${INK}" stroke-width="2.6"`);

const lantern = () =>
  glow(0, 24, 74, '#FF9A4E', 0.7)
  + line('M0-30V0', INK, 4)
  + plate(box(-14, -4, 28, 8, 2), GOLD, { s: 2, ow: 2.4 })
  + plate(
    sp([[-14, 4, 1], [-34, 18], [-34, 34], [-14, 48, 1], [14, 48, 1], [34, 34], [34, 18], [14, 4, 1]]),
    '#E8483C',
    {
      s: 6, h: 2,
      in: [-16, 0, 16]
        .map(x => line(sp([[x * 0.6, 2], [x * 1.25, 26], [x * 0.6, 50]], false), '#8E1F2C', 1.8, 'opacity=".6"'))
        .join(''),
    },
  )
  + plate(box(-14, 46, 28, 8, 2), GOLD, { s: 2, ow: 2.4 })
  + line('M0 54v20M-6 54v14M6 54v14', GOLD, 3);

/** Red paper on a rod of wood. On the blank one two places are marked, where a character goes. */
const couplet = isBlank =>
  path(box(5, 8, 116, 262, 3), '#0B1020', 'opacity=".4"')
  + plate(box(0, 0, 116, 262, 3), RED, { s: 9, h: 3, ow: 4 })
  + line(box(9, 9, 98, 244, 2), GOLD, 2.4, 'opacity=".8"')
  + [[16, 16], [100, 16], [16, 246], [100, 246]].map(([x, y]) => path(circ(x, y, 3.4), GOLD)).join('')
  + (isBlank
    ? [76, 188].map(y => line(box(20, y - 38, 76, 76, 5), '#F7A08E', 2.6, 'stroke-dasharray="6 8" opacity=".75"')).join('')
    : '')
  + plate(box(-10, -12, 136, 14, 6), '#8A5434', { s: 4 });

const ribbon = () =>
  path(
    rp([[0, 0, 4], [260, 0, 4], [246, 20, 2], [260, 40, 4], [0, 40, 4], [14, 20, 2]]), RED,
    `stroke="${INK}" stroke-width="3.4"`,
  );

const brush = () =>
  line('M0 0L34-74', INK, 13)
  + line('M0 0L34-74', WOOD, 7)
  + path(sp([[-12, 26, 1], [-8, 2], [4, -6], [10, 4], [2, 18]]), INK);

const dial = () =>
  glow(0, 0, 110, '#FFE39A', 0.6)
  + path(circ(0, 0, 60), INK)
  + path(circ(0, 0, 56), GOLD)
  + path(circ(0, 0, 48), '#FFF8E4')
  + times(12, i => at(0, 0, path(box(-1.6, -45, 3.2, i % 3 ? 6 : 11, 1), INK), 1, i * 30));

/** Hills of roofs in which some are still up. */
const town = () =>
  [[70, 74, 1], [196, 104, 0.7], [318, 84, 0.9], [452, 110, 0.62], [566, 96, 0.8], [700, 78, 0.96], [836, 106, 0.7], [962, 80, 1],
    [1090, 100, 0.8]]
    .map(([x, y, size]) =>
      at(
        x, y,
        path(rp([[-90, 320], [-90, -10], [0, -60, 3], [90, -10], [90, 320]], 2), '#1C1738')
          + times(3, i => path(box(-50 + i * 36, 14, 18, 18, 2), '#FFB45E', `opacity="${(i + x) % 2 ? 0.9 : 0.35}"`)),
        size,
      ),
    )
    .join('');

const stars = () =>
  times(46, i =>
    path(circ((i * 193) % 1136, (i * 89) % 420, 0.9 + (i % 3) * 0.5), '#FFF3D6', `opacity="${0.4 + (i % 3) * 0.2}"`));

const night = () => {
  const [id, sky] = lin([[0, '#0D1230'], [0.55, '#27204E'], [1, '#5A2440']]);
  return sky + path('M0 0h8v640H0z', `url(#${id})`);
};

const cloud = () =>
  [[-116, 0, 190, 18], [-70, -16, 150, 18], [-20, 14, 146, 16], [-10, -30, 70, 16]]
    .map(([x, y, w, h], i) => path(box(x, y - h / 2, w, h, h / 2), i % 2 ? '#5D4C86' : '#4A3D74'))
    .join('');

// ---- what is on each floor. Whoever is there stands behind it: the floor line is y = 0. ----
const small = { s: 3, h: 1.6, ow: 2.6 };

const slipper = (x, colour, turn = 0) =>
  at(
    x, -7,
    plate(sp([[-17, 6, 1], [-15, -3], [0, -9], [14, -3], [18, 6, 1]]), colour, small)
      + line('M-4-7Q2-15 10-5', mix(colour, '#000000', 0.4), 3),
    1, turn,
  );

const shoes = () =>
  plate(box(-196, -14, 392, 14, 3), WOOD, { s: 5 })
  + [B.coral, B.glass, B.buoy, B.foam, M.teal, '#F29DB2', M.navy, B.coral]
    .map((colour, i) => at(-168 + i * 48, -13, slipper(0, colour), 1.15))
    .join('');

/** Melon seeds up to the ceiling, eaten through in the middle. */
const seeds = () =>
  [-1, 1]
    .map(side => {
      const heap = sp([[side * 232, 0, 1], [side * 232, -172, 1], [side * 186, -184], [side * 140, -116], [side * 96, -44],
        [side * 62, 0, 1]]);
      return (
        plate(heap, '#4A3442', { s: 10 })
        + clip(heap, times(70, i => {
          const [x, y] = [side * (64 + ((i * 47) % 168)), -((i * 61) % 180)];
          return at(x, y, path(sp([[0, -7, 1], [4, 1], [0, 6], [-4, 1]]), (i * 7) % 5 < 3 ? '#2B1D2C' : '#F1DFBF'), 1.1, (i * 53) % 180);
        }))
      );
    })
    .join('');

const carton = (x, y, w, h, colour = '#C98F55') =>
  plate(box(x, y - h, w, h, 3), colour, { s: 6, in: path(`M${x + w / 2 - 6} ${y - h}h12v${h}h-12z`, '#F0D6A6', 'opacity=".8"') });

const junk = () =>
  carton(-206, 0, 78, 58) + carton(-196, -58, 56, 40, '#B67D48') + carton(128, 0, 74, 50)
  + at(166, -50, plate(box(-30, -40, 60, 40, 5), M.gun, small) + path(box(-22, -33, 36, 26, 3), '#7AB7B4')
    + line('M-8-40L-20-62M4-40L18-60', INK, 3))
  + at(-96, 0, rod('M0 0L24-118', WOOD, 5) + plate(rp([[-16, 6], [-11, -24], [13, -18], [16, 6]], 2), GOLD, small))
  + at(84, 0, plate(rp([[-22, 0], [-18, -34], [18, -34], [22, 0]], 4), M.teal, small) + line('M-18-34Q0-58 18-34', INK, 3));

const steamer = (x, layers) =>
  at(
    x, 0,
    times(layers, i => at(0, -i * 24, plate(box(-44, -24, 88, 24, 4), '#E0B26C', { s: 5, in: path('M-60-10h120v4h-120z', '#B07A3C') })))
      + at(0, -layers * 24, plate(sp([[-46, 0, 1], [-30, -13], [0, -18], [30, -13], [46, 0, 1]]), '#E9C486', small)
        + plate(circ(0, -19, 5), WOOD, { s: 2, ow: 2.4 }))
      + at(0, -layers * 24 - 20, path(
        taper([[-14, 0], [-24, -22], [-10, -50]], 3, 13, 1) + taper([[14, 0], [24, -26], [10, -54]], 3, 12, 1),
        '#FFFFFF', 'opacity=".6"',
      )),
  );

const cakes = () => steamer(-146, 4) + steamer(-46, 2) + steamer(52, 3) + steamer(148, 2);

const envelope = (x, y, turn, size = 1) =>
  at(
    x, y,
    plate(box(-15, -22, 30, 44, 3), RED, { s: 4, ow: 2.6 }) + path(circ(0, -4, 7), GOLD) + line('M-15-12L0-2L15-12', '#8E1F2C', 2),
    size, turn,
  );

const envelopes = () =>
  plate(box(-120, -46, 240, 46, 6), '#8E3A3E', { s: 7, in: path('M-140-38h280v5h-280z', GOLD) })
  + times(9, i => envelope(-100 + i * 25, -60 - (i % 3) * 7, (i * 37) % 50 - 25))
  + envelope(-176, -96, -24, 1.2) + envelope(176, -96, 24, 1.2) + envelope(-186, -24, 12, 1.2) + envelope(186, -24, -12, 1.2);

const orange = (x, y) => plate(circ(x, y, 11), '#F7902F', small) + path(sp([[x, y - 10, 1], [x + 9, y - 17], [x + 12, y - 10]]), M.moss);

const visit = () =>
  plate(box(-150, -50, 300, 10, 3), WOOD, { s: 4 }) + rod('M-128-40V0M128-40V0', WOOD, 6)
  + [[-24, -62], [0, -62], [24, -62], [-12, -81], [12, -81], [0, -99]].map(([x, y]) => orange(x, y)).join('')
  + at(-98, -50, plate(rp([[-38, 0], [-38, -24], [0, -32], [38, -24], [38, 0]], 6), RED, { s: 5, in: path('M-50-14h100v4h-100z', GOLD) }))
  + [82, 112].map(x => at(x, -50, plate(rp([[-11, 0], [-13, -19], [13, -19], [11, 0]], 3), B.foam, small))).join('');

const hotpot = () =>
  plate(rp([[-176, -52, 8], [176, -52, 8], [168, 10, 2], [-168, 10, 2]]), '#C7423E', {
    s: 7,
    in: path('M-200-34h400v5h-400z', GOLD)
      + times(12, i => path(circ(-165 + i * 30, -10, 7), 'none', `stroke="${GOLD}" stroke-width="2.4" opacity=".8"`)),
  })
  + [-128, -84, 84, 128]
    .map(x => plate(rp([[x - 15, -66, 2], [x + 15, -66, 2], [x + 9, -50, 4], [x - 9, -50, 4]]), B.foam, { s: 3, ow: 2.6 }))
    .join('')
  + plate(rp([[-46, -86, 3], [46, -86, 3], [36, -50, 8], [-36, -50, 8]]), M.brass, { s: 6 })
  + path(circ(0, -86, 47, 11), INK)
  + path(circ(0, -86, 43, 8.4), '#E8743C')
  + [[-22, -88], [4, -85], [24, -89]].map(([x, y]) => path(circ(x, y, 7, 4), '#FFF3D6')).join('')
  + path(
    taper([[-14, -96], [-24, -118], [-10, -146]], 3, 13, 1) + taper([[14, -96], [24, -122], [10, -150]], 3, 12, 1),
    '#FFFFFF', 'opacity=".6"',
  );

const cracker = (x, top, count) =>
  line(`M${x} ${top}v${count * 17 + 6}`, GOLD, 3)
  + times(count, i =>
    [-1, 1].map(side => at(x + side * 8, top + 12 + i * 17, plate(box(-5, -8, 10, 17, 2), RED, { s: 2, ow: 2.2 }), 1, side * -18)).join(''));

const crackers = () =>
  [-184, -136, 136, 184].map((x, i) => cracker(x, -196, 8 + (i % 2) * 2)).join('')
  + plate(box(-70, -40, 140, 40, 4), RED, { s: 6, in: path('M-80-26h160v5h-160z', GOLD) })
  + times(5, i => at(-48 + i * 24, -40, plate(box(-8, -34, 16, 34, 3), i % 2 ? GOLD : '#E8483C', small) + line('M0-34Q3-44 10-46', INK, 2.4)));

/** Whoever nods off first washes these. */
const dishes = () =>
  plate(box(-60, -50, 120, 50, 6), M.steel, { s: 7 })
  + times(7, i => at((i % 2) * 5 - 2, -50 - i * 9, plate(circ(0, -5, 36 - i * 2, 7), i % 2 ? B.glass : B.foam, { s: 2, ow: 2.4 })))
  + at(-150, 0, plate(box(-40, -30, 80, 30, 10), '#7A4E8E', { s: 6 }) + plate(box(-30, -42, 46, 16, 8), B.foam, small))
  + at(150, 0, plate(box(-40, -30, 80, 30, 10), '#2E7189', { s: 6 }) + plate(box(-16, -42, 46, 16, 8), B.foam, small));

/** The great clock from inside, and who holds its hand. */
const clockwork = () =>
  glow(0, -104, 190, '#FFE39A', 0.7)
  + path(circ(0, -104, 100), INK) + path(circ(0, -104, 95), GOLD) + path(circ(0, -104, 84), '#FFF8E4')
  + times(12, i => at(0, -104, path(box(-3, -80, 6, i % 3 ? 10 : 18, 1), INK), 1, i * 30))
  + at(0, -104, path(box(-6, -48, 12, 56, 5), INK), 1, -1.5) + at(0, -104, path(box(-4, -76, 8, 84, 3), RED), 1, -6)
  + path(circ(0, -104, 9), INK);

const keeper = () => at(0, 0, monster(MONSTERS.find(m => m.id === 'boss_lightcrab')), 0.2);

const FLOORS = [
  ['hall', shoes], ['lostfound', seeds], ['laundry', junk], ['kiln', cakes], ['dayroom', envelopes], ['tatami', visit],
  ['galley', hotpot], ['breakers', crackers], ['hammock', dishes], ['radio', keeper, clockwork],
];

const inside = (kind, behind) =>
  clip(box(0, 0, W, H, 0), at(0, 0, room(kind, QUARTERS[kind]), W / 360) + (behind ? at(W / 2, H, behind()) : ''))
  + line(box(0, 0, W, H, 2), INK, 5);

/** The wall between two floors, lit or not. */
const windows = colour =>
  path(`M0 0h${W}v92H0z`, WALL)
  + line(`M0 0V92M${W} 0V92`, INK, 5)
  + times(4, i => path(box(45 + i * 96, 22, 56, 46, 5), colour, `stroke="${INK}" stroke-width="4"`));

/** What the tower stands on: steps, and the door through which everybody comes. */
const gate = () =>
  path(`M${-W / 2} 0h${W}v150h-${W}z`, WALL)
  + line(`M${-W / 2} 0V150M${W / 2} 0V150`, INK, 5)
  + plate(box(-62, 20, 124, 130, 6), '#8E1F2C', { s: 8, in: line('M0 10V160', INK, 4) })
  + [-16, 16].map(x => plate(circ(x, 90, 7), GOLD, small)).join('')
  + [0, 1, 2].map(i => plate(box(-270 - i * 34, 150 + i * 26, 540 + i * 68, 28, 3), '#6B6486', { s: 6 })).join('');

const roof = () =>
  plate(sp([[-190, 60, 1], [-96, 30], [-26, -60, 1], [26, -60, 1], [96, 30], [190, 60, 1]]), '#30508A', {
    s: 9, h: 3, ow: 4, in: times(20, i => line(`M${-190 + i * 20}-70v140`, INK, 2, 'opacity=".28"')),
  })
  + path('M-176 54h352v8h-352z', GOLD, `stroke="${INK}" stroke-width="2.6"`)
  + rod('M0-60V-104', GOLD, 5)
  + plate(circ(0, -112, 12), '#E8483C', small);

/** Round the stage that is next. */
const target = () => line(circ(0, 0, 48), '#FFFFFF', 3.4) + line(circ(0, 0, 56), GOLD, 2, 'stroke-dasharray="3 8"');

/** The hand of the clock, over whoever carries it. */
const hand = () =>
  at(0, 0, plate(sp([[0, 44, 1], [-9, 18], [-5, 6, 1], [-4, -26, 1], [4, -26, 1], [5, 6, 1], [9, 18]]), '#E8483C', { s: 3, ow: 4 }))
  + plate(circ(0, -32, 13), GOLD, { s: 3, ow: 4, in: path(circ(0, -32, 4), INK) });

/** Whoever sweeps has left it by the door, with a pan for what was found. */
const broom = () =>
  rod('M12-66L-6 6', WOOD, 5)
  + plate(rp([[-22, 34], [-12, 2], [4, 6], [8, 40]], 2), GOLD, { s: 4, ow: 2.6, in: line('M-10 8L-14 40M-2 8L-2 40', '#C97F22', 2) })
  + plate(rp([[6, 40], [12, 20], [36, 20], [42, 40]], 3), '#E8483C', small);

/** Name: view box and drawing. */
export const NEWYEAR = {
  tower_eave: [[-W / 2 - REACH - 9, -42, W + 2 * REACH + 18, 82], eave], tower_lantern: [[-76, -54, 152, 150], lantern],
  couplet: [[-14, -16, 146, 294], () => couplet(false)], couplet_blank: [[-14, -16, 146, 294], () => couplet(true)],
  tower_ribbon: [[-4, -4, 268, 48], ribbon], tower_brush: [[-22, -84, 66, 116], brush], tower_clock: [[-112, -112, 224, 224], dial],
  tower_town: [[0, 0, 1136, 180], town], tower_stars: [[0, 0, 1136, 430], stars], tower_night: [[0, 0, 8, 640], night],
  tower_cloud: [[-134, -40, 268, 58], cloud], tower_lit: [[0, 0, W, 92], () => windows('#FFB45E')],
  tower_unlit: [[0, 0, W, 92], () => windows('#8A4A4E')], tower_gate: [[-345, 0, 690, 236], gate],
  tower_roof: [[-196, -128, 392, 200], roof], tower_target: [[-60, -60, 120, 120], target],
  tower_broom: [[-28, -74, 76, 122], broom], tower_hand: [[-24, -52, 48, 104], hand],
  ...Object.fromEntries(
    FLOORS.flatMap(([kind, things, behind], i) => [
      [`tower_floor_${i + 1}`, [[0, 0, W, H], () => inside(kind, behind)]],
      [`tower_things_${i + 1}`, [[-W / 2, -H, W, H + 14], things]],
    ]),
  ),
};
