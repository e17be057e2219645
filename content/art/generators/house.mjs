// The walking harbour cut open: a hull in which three floors of six rooms stand, the bridge on its deck, and a leg in parts.
// Rooms and legs are pictures of their own, which a page puts into their places.
import { PAL, INK, mix, rp, circ, path, line, lin, at, times } from './ink.mjs';
import { RW, RH, pl } from './room.mjs';
import { joint } from './mecha.mjs';

const M = PAL.material, B = PAL.base;
const SHAFT = 76, FLOORS = 3, WIDTH = 6 * RW + SHAFT, HEIGHT = FLOORS * RH, DECK = -HEIGHT - 24;

/** How much smaller than the rooms the whole is drawn. */
export const SCALE = 0.57;
export const FRAME = [-110, -920, 2560, 1140].map(v => v * SCALE);

/** Upper and lower half of a leg, hanging straight down from their joint, and what it stands on. */
export const THIGH = 101, SHIN = 97;
const limb = length => line(`M0 0V${length}`, INK, 44) + line(`M0 0V${length}`, M.gun, 35);
export const thigh = () => at(0, 0, limb(THIGH) + joint(0, 0, 30), SCALE);
export const shin = () => at(0, 0, limb(SHIN) + joint(0, 0, 25), SCALE);
export const foot = () =>
  at(0, 0, pl(rp([[-58, -18, 8], [48, -18, 12], [78, 18, 8], [-72, 18, 6]]), B.coral, { s: 10, ow: 4 }), SCALE);

const sheet = (x, y, w, h, colour, sway = 0) =>
  pl(
    `M${x} ${y}Q${x + w / 2} ${y + 5} ${x + w} ${y}Q${x + w + 16} ${y + h * 0.5} ${x + w + 22 + sway} ${y + h - 5}`
      + `Q${x + w / 2 + 18} ${y + h + 9} ${x + 14 + sway} ${y + h}Q${x + 12} ${y + h * 0.5} ${x} ${y}Z`,
    colour,
    { s: 6, ow: 3.4 },
  );

const laundry = at(
  60, DECK,
  line('M20 4V-172M410 4V-172', INK, 11)
    + line('M20 4V-172M410 4V-172', M.brass, 5)
    + line('M20-166Q210-142 410-166', INK, 3)
    + sheet(56, -160, 74, 108, B.foam)
    + sheet(150, -154, 60, 74, B.coral, 4)
    + sheet(226, -152, 44, 56, B.buoy, 6)
    + sheet(286, -154, 88, 100, '#9FC6E8')
    + pl(rp([[96, -34, 3], [160, -34, 3], [150, 2, 4], [106, 2, 4]]), M.brass),
);

const BRIDGE = 3 * RW + SHAFT / 2 - RW / 2;

const bridge = at(
  BRIDGE, DECK - RH + 6,
  path(rp([[-26, -6, 14], [RW + 70, -6, 14], [RW + 26, RH + 8, 2], [-26, RH + 8, 2]]), M.hull, `stroke="${INK}" stroke-width="6"`)
    + path(`M-40 -26h${RW + 96}v24h-${RW + 96}z`, B.coral, `stroke="${INK}" stroke-width="5"`),
);

const funnel = at(
  1480, DECK,
  path('M0 6v-128h104v128z', B.coral, `stroke="${INK}" stroke-width="6"`)
    + path('M-4-134h112v26H-4z', INK)
    + path('M2-74h100v24H2z', B.foam),
);

const tower = at(
  1760, DECK,
  line('M14 4L30-120M126 4L110-120M20-40H120M24-80H116', INK, 9)
    + line('M14 4L30-120M126 4L110-120M20-40H120M24-80H116', M.steel, 4)
    + pl(rp([[6, -206, 14], [134, -206, 14], [134, -116, 8], [6, -116, 8]]), B.glass, {
      s: 12, ow: 5,
      in: path('M0-170h150v10H0z', B.foam),
    })
    + pl(rp([[-4, -204, 4], [70, -244, 6], [144, -204, 4]]), B.coral, { ow: 5 }),
  0.62,
);

const mast = at(
  2160, DECK,
  line('M0 4V-150', INK, 10) + pl(rp([[4, -146], [92, -134], [72, -112], [92, -90], [4, -82]], 2), B.coral, { s: 6, ow: 4 }),
);

const shaft = at(
  3 * RW, 0,
  path(`M0 ${-HEIGHT}h${SHAFT}V0h-${SHAFT}z`, '#27304F')
    + times(FLOORS, i =>
      at(
        0, -HEIGHT + i * RH,
        path(`M6 10h${SHAFT - 12}v166h-${SHAFT - 12}z`, '#333E63')
          + path(`M20 40h36v136h-36z`, '#1B2340', `stroke="${INK}" stroke-width="4"`)
          + path(circ(38, 24, 7), B.buoy, `stroke="${INK}" stroke-width="3"`)
          + path(`M0 176h${SHAFT}v24h-${SHAFT}z`, M.gun)
          + line(`M0 176h${SHAFT}`, INK, 2.6),
      ),
    )
    + line(`M0 ${-HEIGHT}V0M${SHAFT} ${-HEIGHT}V0`, INK, 5),
);

const hull = pl(rp([[-96, -HEIGHT - 16, 10], [WIDTH + 190, -HEIGHT - 40, 12], [WIDTH + 52, 40, 34], [-34, 40, 34]]), M.navy, {
  s: 22, h: 5, ow: 6,
  in: path(`M-240 0h${WIDTH + 560}v80h-${WIDTH + 560}z`, B.coral) + path(`M-240 -12h${WIDTH + 560}v14h-${WIDTH + 560}z`, B.foam),
});

const port = (x, y) =>
  at(x, y, pl(circ(0, 0, 20), M.brass, { ow: 4 }) + path(circ(0, 0, 13), '#FFD99A') + line(circ(0, 0, 13), INK, 3));

const sides =
  at(WIDTH + 66, -HEIGHT / 2 - 20, line(circ(0, 0, 27), B.foam, 7) + line('M-44 0H44', B.foam, 7))
  + times(3, i => port(-48 + i * 12, -HEIGHT + 110 + i * 186));

export const house = () =>
  at(
    0, 0,
    laundry
      + funnel
      + tower
      + mast
      + hull
      + bridge
      + shaft
      + sides
      + line(`M0 ${-HEIGHT}H${WIDTH}V0H0z`, INK, 6),
    SCALE,
  );

/** What is seen through the windows of a room, in white to be coloured by the hour. It goes on to both sides. */
export const outdoors = () => {
  const [id, haze] = lin([[0, '#D3DBE6'], [0.62, '#FFFFFF'], [1, '#FFFFFF']]);
  return at(
    0, 0,
    haze
      + path(`M0 0h${RW}v${RH}H0z`, `url(#${id})`)
      + path('M40 50q26-13 54-3 22-13 44 2 20-4 32 7H30zM236 66q24-9 40 0 22-9 40 4h-88z', '#FFFFFF')
      + path(`M0 76l36-9 30 4 26-14 34 13 40 4 30-9 44 5 24-12 40 12 26 2 30 4V${RH}H0z`, '#B3A9B8')
      + path(`M0 92h${RW}V${RH}H0z`, '#8F8AA0'),
    SCALE,
  );
};

/** Stands between two rooms, its feet on their floor. */
export const door = () =>
  at(
    0, 0,
    path(rp([[-12, 0], [-12, -64, 9], [12, -64, 9], [12, 0]], 0), INK)
      + path(rp([[-7, 0], [-7, -59, 6], [7, -59, 6], [7, 0]], 0), '#FFD9A0'),
    SCALE,
  );

/** The lift, as bright as the rooms, around whoever rides in it. */
export const lift = () =>
  path(rp([[-30, 0], [-30, -150, 4], [30, -150, 4], [30, 0]], 0), '#FFE0A6', `stroke="${INK}" stroke-width="4"`)
  + path('M-28-124h56v5h-56zM-28-60h56v4h-56z', M.brass, 'opacity=".7"')
  + path(circ(0, -138, 5), B.coral);

/** The life buoy around somebody who wants something. */
export const buoy = () => {
  const r = 200,
    w = 40,
    arc = turn => {
      const [from, to] = [turn - 17, turn + 17].map(a => (a * Math.PI) / 180);
      return line(
        `M${r * Math.cos(from)} ${r * Math.sin(from)}A${r} ${r} 0 0 1 ${r * Math.cos(to)} ${r * Math.sin(to)}`,
        B.coral, w,
      );
    };
  return (
    line(circ(0, 0, r), INK, w + 8)
    + line(circ(0, 0, r), B.foam, w)
    + [45, 135, 225, 315].map(arc).join('')
    + line(circ(0, 0, r + 13), '#FFFFFF', 3, 'opacity=".5"')
  );
};

// ---- what lies around the rooms when one of them is seen from near by, in the pixels of a room ----
const LONG = 3 * RW + 24;

/** Bent, its foot on the ground. */
const leg = (x, far = 0) =>
  at(
    x, 26,
    line('M0 0L-40 84L6 164', INK, 40)
      + line('M0 0L-40 84L6 164', far ? mix(M.gun, M.navy, 0.6) : M.gun, 32)
      + joint(0, 0, 27)
      + joint(-40, 84, 22)
      + at(6, 178, pl(rp([[-54, -16, 8], [44, -16, 12], [70, 16, 8], [-66, 16, 6]]), far ? mix(B.coral, M.navy, 0.5) : B.coral, { s: 9 })),
  );

/** Under the lowest floor: the bottom of the hull, the legs and the salt they stand on. */
const keel = () =>
  path(`M0 0h${LONG}v320H0z`, '#8C86B4')
  + path(`M0 118q180-34 340-6t360-18 ${LONG - 700}12V200H0z`, '#7D79A8')
  + path(`M0 176h${LONG}v144H0z`, '#A99AA6')
  + line(times(7, i => `M${i * 170 + 20} ${230 + (i % 3) * 26}h${70 + (i % 2) * 40}`), '#8F8298', 4)
  + times(3, i => path(circ(i * 400 + 170, 220, 96, 12), '#4B4A72', 'opacity=".45"'))
  + times(3, i => leg(i * 400 + 236, 1) + leg(i * 400 + 160))
  + path(`M0 0h${LONG}v42H0z`, B.coral, `stroke="${INK}" stroke-width="5"`)
  + path(`M0 0h${LONG}v13H0z`, B.foam)
  + path(`M0 32h${LONG}v8H0z`, INK, 'opacity=".2"')
  + line(`M0 13h${LONG}`, INK, 2.6);

/** Over the uppermost floor: the deck with its rail, and the sky. */
const topdeck = () =>
  path(`M0 0h${LONG}v216H0z`, '#8C9CCB')
  + path(`M60 92q40-22 84-4 34-26 78 0 40-6 60 16H40zM700 60q44-24 92-4 36-26 84 2 40-4 62 16H680z`, '#A9B5DA')
  + at(-1330, 198 - DECK, funnel + tower)
  + line(`M0 132H${LONG}M0 160H${LONG}`, INK, 8)
  + line(`M0 132H${LONG}M0 160H${LONG}`, M.steel, 3.6)
  + times(9, i => line(`M${i * 140 + 24} 124V198`, INK, 10) + line(`M${i * 140 + 24} 126V198`, M.steel, 5))
  + path(`M0 194h${LONG}v24H0z`, M.navy, `stroke="${INK}" stroke-width="5"`);

/** Beside the last room of a floor: the plates of the hull, with a porthole and the load line. */
const side = () =>
  path(`M0 0h${RW + 8}v${RH + 8}H0z`, M.navy)
  + line(`M0 70h${RW + 8}M0 140h${RW + 8}M120 0v70M250 70v70M120 140v70`, INK, 2.6, 'opacity=".5"')
  + times(12, i => path(circ(i * 32 + 10, 62, 2.6) + circ(i * 32 + 10, 148, 2.6), INK, 'opacity=".4"'))
  + at(96, 104, line(circ(0, 0, 26), B.foam, 7) + line('M-44 0H44', B.foam, 7))
  + port(270, 104);

export const AROUND = { keel: [LONG, 320, keel], topdeck: [LONG, 216, topdeck], side: [RW + 8, RH + 8, side] };
