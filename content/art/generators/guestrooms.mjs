// The rooms of the guest harbour: the tank of the waiting room, the parts of the harbour that are repaired, and the pots in which
// its talents grow. White ones are coloured by the page.
import { PAL, INK, mix, rp, sp, taper, circ, box, path, line, rod, at, clip, plate, rad, times } from './ink.mjs';

const B = PAL.base, M = PAL.material;
const TEAL = '#2E8C93', SEA = '#6FD0C8', WOOD = '#B97545', WHITE = '#FFFFFF';
const pl = (d, c, o = {}) => plate(d, c, { s: 7, ow: 3.4, ...o });

// ---- the tank: its water lies between the two ----
const tank = () =>
  line(box(5, 5, 160, 458, 11), INK, 10)
  + line(box(6.5, 6.5, 157, 455, 10), M.brass, 4.6)
  + line(box(10, 10, 150, 448, 7), INK, 2)
  + times(11, i => path(`M10 ${32 + i * 38}h${i % 5 ? 16 : 30}v3h-${i % 5 ? 16 : 30}z`, WHITE, 'opacity=".7"'))
  + path('M134 12h12v444h-12z', WHITE, 'opacity=".18"');

/** One wave of a surface that goes on to both sides. */
const wave = () => path('M0 8Q9.5 0 19 4T38 8V24H0z', WHITE);
const dashes = () => line('M2 8Q9.5 2 19 6T36 8', WHITE, 3, 'stroke-dasharray="7 7"');

/** A chair as it waits: nobody may sit on it yet, it is free, something lies on it, or that is done. */
const seat = state => {
  const isOpen = state !== 'locked', isDone = state === 'done';
  const [frame, wood] = isOpen ? [WOOD, '#D58F55'] : ['#59647F', '#6C7692'];
  const ribbon = isDone ? B.coral : M.teal;
  return (
    path(circ(0, 2, 46, 8), '#2A2450', 'opacity=".35"')
    + line('M-34 0V-116M34 0V-116', INK, 9)
    + line('M-34 0V-116M34 0V-116', frame, 4.4)
    + plate(box(-40, -114, 80, 26, 5), wood, { s: 5 })
    + plate(box(-44, -56, 88, 14, 4), wood, { s: 4 })
    + (state === 'busy' || isDone
      ? at(
        0, -56,
        plate(box(-30, -46, 60, 46, 4), isDone ? B.buoy : '#EBD3A4', { s: 7, in: path('M-5-60h10v80h-10z', ribbon) })
        + path('M0-46q-14-16-18-4 2 8 18 4 16 4 18-4-4-12-18 4z', ribbon, `stroke="${INK}" stroke-width="2.4"`),
      )
      : '')
  );
};

/** The floor of every room, as long as the window. */
const floor = () =>
  path('M0 0h60v94H0z', M.gun) + path('M0 0h60v9H0z', M.steel) + path('M0-2h60v3H0z', INK) + path(circ(30, 54, 4), INK, 'opacity=".5"');

const lamp = () => {
  const [id, shine] = rad([[0, '#FFE7A8', 0.5], [0.45, '#FFE7A8', 0.2], [1, '#FFE7A8', 0]]);
  return (
    shine
    + path(circ(0, 100, 190), `url(#${id})`)
    + line('M0 0V60', INK, 4)
    + pl(rp([[-24, 78, 2], [-13, 56, 3], [13, 56, 3], [24, 78, 2]]), B.coral, { s: 5 })
    + path(circ(0, 80, 11, 7), '#FFF4CF')
  );
};

// ---- what is repaired ----
const ground = w => path(circ(0, 122, w, 15), '#2A2450', 'opacity=".3"');
const tape = (x, y, r) => at(x, y, pl(box(-34, -8, 68, 16, 2), '#E9DFC4', { s: 3, ow: 2.6 }) + line('M-20-8V8M20-8V8', '#C9B98F', 2), 1, r);
const bolt = (x, y) => path(circ(x, y, 5), INK) + path(circ(x - 0.6, y - 0.8, 3.2), M.steel);

const bumper = () =>
  ground(200)
  + times(2, i => at(i ? 120 : -120, 0, pl(box(-17, -70, 34, 176, 4), M.gun)))
  + pl(
    rp([[-206, -40, 22], [-60, -46, 8], [-18, -22, 16], [26, -22, 16], [62, -46, 8], [206, -40, 22], [206, 46, 22], [-206, 46, 22]]),
    B.foam,
    { s: 13, in: times(10, i => path(`M${-240 + i * 52}-60h26l-40 120h-26z`, B.coral)) },
  )
  + line('M-26-4l20 16M34 2L16 18M4-8l2 12', INK, 2.6)
  + tape(4, 20, -9)
  + [-180, 180].map(x => bolt(x, 2)).join('')
  + times(2, i => at(i ? 158 : -158, -78, pl(circ(0, 0, 27), M.brass) + path(circ(0, 0, 18), '#FFF1C8') + line(circ(0, 0, 18), INK, 2.4)));

const wheel = () =>
  ground(130)
  + path(circ(0, 0, 122), INK)
  + path(circ(0, 0, 117), '#3B4467')
  + times(20, i => at(0, 0, path(box(-9, -121, 18, 17, 2), INK), 1, i * 18))
  + path(circ(0, 0, 86), INK)
  + pl(circ(0, 0, 81), M.steel, { s: 12, ow: 0 })
  + times(5, i => at(0, 0, path(box(-10, -74, 20, 44, 9), '#59647F') + line(box(-10, -74, 20, 44, 9), INK, 2.6), 1, i * 72))
  + pl(circ(0, 0, 32), '#E8974C', { s: 6 })
  + path(circ(0, 0, 10), INK)
  + at(78, -72, pl(box(-25, -15, 50, 30, 14), '#D76A57', { s: 4, ow: 2.8 }), 1, 44)
  + at(-92, 46, pl(circ(0, 0, 17), '#D9B36A', { s: 4, ow: 2.8 }));

const bucket = (x, y, s = 1) =>
  at(
    x, y,
    line('M-15-2Q0-34 15-2', INK, 5)
    + line('M-15-2Q0-34 15-2', '#E3D2A8', 2)
    + pl(rp([[-19, 0, 2], [19, 0, 2], [14, 34, 4], [-14, 34, 4]]), '#E8974C', { s: 4, ow: 2.8, in: path('M-30 11h60v5h-60z', M.gun) })
    + path(circ(0, 0, 17, 4.6), SEA)
    + line(circ(0, 0, 17, 4.6), INK, 2),
    s,
  );

const channel = (x, y, w, r) =>
  at(x, y, pl(rp([[0, 0, 2], [w, 0, 2], [w - 10, 30, 5], [10, 30, 5]]), WOOD, { s: 6 }) + path(box(8, 3, w - 16, 9, 4), SEA), 1, r);

const aqueduct = () =>
  ground(210)
  + [-178, -60, 60, 178].map((x, i) => rod(`M${x} ${[-76, -48, -14, 22][i]}V118`, '#8A5A3C', 9)).join('')
  + rod('M-178 66L-60 100M60 66L178 100', '#8A5A3C', 6)
  + channel(-208, -110, 150, 13)
  + channel(-76, -70, 150, 13)
  + channel(58, -30, 150, 13)
  + path(sp([[196, 6, 1], [214, 12], [220, 60], [214, 118, 1], [200, 118, 1], [204, 60]]), SEA, `stroke="${INK}" stroke-width="2.6"`)
  + bucket(-198, -154, 1.25)
  + bucket(-20, 76, 1.2)
  + bucket(30, 78, 1.1);

const chair = (x, c) =>
  at(
    x, 118,
    rod('M-22 0V-70M22 0V-70', c, 5)
    + pl(box(-28, -78, 56, 20, 4), mix(c, '#FFD7A0', 0.3), { s: 4 })
    + pl(box(-31, -40, 62, 11, 4), mix(c, '#FFD7A0', 0.3), { s: 3 }),
    1.25,
  );

const waiting = () =>
  ground(214)
  + pl(box(-208, -112, 416, 150, 6), '#5E8F93', { s: 10, in: times(9, i => path(`M${-190 + i * 48}-120h4v170h-4z`, INK, 'opacity=".12"')) })
  + at(0, -62, pl(circ(0, 0, 38), B.foam, { s: 6 }) + line('M0 0V-24M0 0L17 9', INK, 4.6) + path(circ(0, 0, 4), B.coral))
  + at(124, -64, pl(box(-46, -28, 92, 48, 4), '#22304D', { s: 4 }) + times(3, i => path(box(-34, -18 + i * 11, 40 + (i % 2) * 22, 5, 2), '#FFC145')))
  + at(-126, -64, pl(box(-48, -30, 96, 54, 3), '#F3C59A', { s: 5 }) + path(circ(10, 2, 15), '#FFFDEE') + path('M-46 8h92v4h-92z', '#E69B6E'))
  + [-166, -83, 0, 83, 166].map((x, i) => chair(x, i === 3 ? '#59647F' : WOOD)).join('')
  + at(83, 100, path('M-16-98l11 12-8 9 13 14', 'none', `stroke="${INK}" stroke-width="3"`));

const roof = () =>
  ground(206)
  + times(2, i => at(i ? 150 : -150, 0, pl(box(-13, -6, 26, 122, 3), '#8A5A3C')))
  + path(
    sp([[-66, 120, 1], [-40, 84], [-12, 62], [14, 56], [44, 78], [74, 120, 1]]), B.foam,
    `stroke="${INK}" stroke-width="3.2"`,
  )
  + times(9, i => path(circ(-18 + (i * 37) % 50, -24 + i * 11, 3.4), WHITE, `stroke="${INK}" stroke-width="1.4"`))
  + pl(rp([[-218, 18, 4], [-96, -104, 6], [96, -104, 6], [218, 18, 4]]), '#C7D3DC', {
    s: 12, in: times(15, i => path(`M${-210 + i * 30}-110h5l${(i - 7) * 9} 140h-5z`, INK, 'opacity=".16"')),
  })
  + path(sp([[-34, -64, 1], [-6, -76], [26, -62, 1], [44, -34], [20, -14, 1], [-18, -12], [-44, -30, 1]]), '#22304D')
  + line(sp([[-34, -64, 1], [-6, -76], [26, -62, 1], [44, -34], [20, -14, 1], [-18, -12], [-44, -30, 1]]), INK, 3.4)
  + tape(-44, -56, 38)
  + at(120, -44, pl(box(-27, -14, 54, 28, 3), '#D58F55', { s: 4, ow: 2.8 }) + bolt(-16, 0) + bolt(16, 0), 1, 20);

const brake = () =>
  ground(150)
  + pl(rp([[-140, 118, 4], [-110, 40, 14], [110, 40, 14], [140, 118, 4]]), M.gun, {
    s: 11, in: times(12, i => path(`M${-170 + i * 32} 96h16l-16 26h-16z`, B.buoy)),
  })
  + at(-12, 44, rod('M0 0L66-128', B.coral, 17) + at(70, -138, pl(circ(0, 0, 25), B.foam, { s: 6 }) + path('M-19-3h38v6h-38z', B.coral)))
  + pl(circ(-12, 46, 30), M.brass, { s: 6 })
  + path(circ(-12, 46, 10), INK)
  + at(-86, -24, rod('M0 78V0', '#8A5A3C', 6) + pl(box(-44, -44, 88, 50, 4), B.foam, { s: 5 }) + line('M-26-20H26M14-30l12 10-12 10', B.coral, 5))
  + at(96, 64, rod('M0 0l34-22', M.steel, 8) + at(42, -27, pl(box(-24, -10, 48, 20, 5), '#59647F', { s: 4 }), 1, -32));

const AREA = [-236, -204, 472, 352];

// ---- a talent: sown, in flower, and bearing fruit ----
const pot = () =>
  path(circ(0, 40, 34, 6), '#2A2450', 'opacity=".3"')
  + pl(rp([[-26, 8, 2], [26, 8, 2], [19, 40, 5], [-19, 40, 5]]), '#C9744A', { s: 5 })
  + pl(box(-31, 0, 62, 13, 3), '#D98A5C', { s: 3 })
  + path(circ(0, 2, 25, 4.4), '#5C3F36');

const leaf = (x, y, r, s = 1) =>
  at(x, y, path(taper([[0, 0], [10, -9], [26, -9]], 2, 15, 1), '#5FBF8E', `stroke="${INK}" stroke-width="2.4"`), s, r);
const stem = top => rod(`M0 1Q4 ${top / 2} 0 ${top}`, '#3E9E74', 4);

const seed = () =>
  pot()
  + rod('M0 0v-22', '#8A5A3C', 3)
  + pl(box(-14, -42, 28, 22, 3), B.foam, { s: 3, ow: 2.6 })
  + path(circ(0, -31, 4.4), '#A9A38F');

const flower = () =>
  stem(-40)
  + leaf(2, -12, 0)
  + leaf(-2, -20, 0, [-1, 1])
  + times(6, i => at(0, -46, path(circ(0, -13, 8, 10), '#FFF1B8', `stroke="${INK}" stroke-width="2.4"`), 1, i * 60))
  + path(circ(0, -46, 8.6), B.buoy, `stroke="${INK}" stroke-width="2.4"`)
  + pot();

const fruit = () =>
  stem(-52)
  + leaf(2, -12, 0, 1.15)
  + leaf(-2, -16, 0, [-1.15, 1.15])
  + leaf(1, -40, -18)
  + leaf(-1, -42, -18, [-1, 1])
  + [[-20, -42, 11], [19, -34, 10], [0, -62, 13]]
    .map(([x, y, r]) => pl(circ(x, y, r), B.coral, { s: 4, ow: 2.8 }) + path(circ(x - r * 0.34, y - r * 0.36, r * 0.24), WHITE))
    .join('')
  + pot();

const CHAIR = [-54, -128, 108, 140];
/** A pane of the greenhouse. It is drawn into a square, and shown as wide as a hexagon is. */
const PANE = rp([[96, 48, 1], [72, 95, 1], [24, 95, 1], [0, 48, 1], [24, 1, 1], [72, 1, 1]]);
const pane = () =>
  path(PANE, WHITE, 'opacity=".5"')
  + clip(PANE, path('M20 96L66 0H84L38 96z', WHITE, 'opacity=".3"') + path('M50 96L92 8H98L58 96z', WHITE, 'opacity=".3"'))
  + line(PANE, WHITE, 6);

const POT = [-48, -82, 96, 132];

export const GUESTROOMS = {
  guest_tank: [[0, 0, 170, 468], tank],
  guest_wave: [[0, 0, 38, 24], wave],
  guest_wave_line: [[0, 0, 38, 14], dashes],
  ...Object.fromEntries(['locked', 'free', 'busy', 'done'].map(state => [`guest_chair_${state}`, [CHAIR, () => seat(state)]])),
  guest_floor: [[0, -2, 60, 96], floor],
  guest_lamp: [[-190, -90, 380, 380], lamp],
  guest_area_1: [AREA, bumper],
  guest_area_2: [AREA, wheel],
  guest_area_3: [AREA, aqueduct],
  guest_area_4: [AREA, waiting],
  guest_area_5: [AREA, roof],
  guest_area_6: [AREA, brake],
  guest_pane: [[-2, -2, 100, 100], pane],
  VestaTalentIconLock: [POT, seed],
  VestaTalentIcon1: [POT, flower],
  VestaTalentIcon2: [POT, fruit],
};
