// The hold with its shelves, and the hook on which the chosen thing hangs. Boards and posts are as long as their page asks.
import { PAL, INK, rp, sp, circ, box, path, line, clip, lin, plate, ramp, times } from './ink.mjs';
import { cut } from './ui.mjs';

const B = PAL.base, M = PAL.material;

const fall = (stops, d) => {
  const [id, shade] = lin(stops);
  return shade + path(d, `url(#${id})`);
};

const pl = (d, c, o = {}) => plate(d, c, { s: 12, ow: 4, ...o });

const wall = () => fall([[0, '#1B2A4C'], [0.6, '#2B4A6C'], [1, '#35607C']], 'M0 0h8v640H0z');
const rib = () => path('M22 0h20v40H22z', '#16223F', 'opacity=".6"');

/** One line of things stands on each; the next shelf is 106 lower. */
const board = () =>
  path('M-4 78h628v14H-4z', '#A9764A', `stroke="${INK}" stroke-width="2.6"`)
  + path('M-4 79h628v4H-4z', '#D9A877')
  + line('M38 86h70M198 87h40M398 86h90M548 87h30', '#7C5233', 1.6)
  + times(7, i => path(box(16 + i * 86, 70, 72, 8, 3), '#0B1020', 'opacity=".28"'));

const post = () => path('M0 0h14v100H0z', '#8A5F3D', `stroke="${INK}" stroke-width="2.6"`) + path('M1 1h4v98H1z', '#A9764A');

/** Where the thing hangs: the salt by day, seen through the hatch. */
const hatch = h =>
  clip(
    cut(444, h, 18),
    fall([[0, '#2F6E86'], [1, '#7FC4BE']], `M0 0h444v${h}H0z`)
      + path(circ(226, h * 0.52, h * 0.52), '#FFFFFF', 'opacity=".12"')
      + path(`M0 ${h - 36}q28-10 56 0t56 0 56 0 56 0 56 0 56 0 56 0 56 0v46H0z`, '#F2E4C0')
      + path(`M0 ${h - 5}h444v5H0z`, INK),
  ) + line(cut(444, h, 18), INK, 2.5);

const rope = () =>
  line('M0-240V-96M0-96L-74-50M0-96L74-50', INK, 7)
  + line('M0-240V-96', B.buoy, 3)
  + line('M0-96L-74-50M0-96L74-50', M.steel, 2.6)
  + path(circ(0, -98, 9), INK)
  + path(circ(0, -98, 5), B.buoy);

const ribs = times(11, i => path(`M${-80 + i * 16}-56v120h5v-120z`, ramp(M.teal).shade));

/** Its lodger has agreed to move. */
const container = () =>
  pl(rp([[-92, -52, 4], [92, -52, 4], [92, 58, 4], [-92, 58, 4]]), M.teal, { in: ribs + path('M-100-14h200v22h-200z', B.foam) })
  + path(rp([[20, -44, 2], [84, -44, 2], [84, 50, 2], [20, 50, 2]]), '#141B33')
  + [[44, 6], [66, 10]]
    .map(
      ([x, y]) =>
        line(`M${x} ${y}V${y + 30}`, INK, 9)
        + line(`M${x} ${y}V${y + 30}`, M.coral, 5)
        + path(circ(x, y, 11), PAL.side.foe, 'opacity=".35"')
        + path(circ(x, y, 8.5), INK)
        + path(circ(x, y, 6.4), '#FFF6DE')
        + path(circ(x - 1, y + 1, 3), INK),
    )
    .join('')
  + pl(rp([[84, -48, 2], [132, -62, 3], [132, 66, 3], [84, 54, 2]]), M.teal, { s: 8 })
  + line('M104-56V60', INK, 2)
  + pl(sp([[-22, 52], [-10, 32], [14, 30], [28, 44], [12, 46], [26, 56], [8, 64], [-12, 64]]), M.coral, { s: 5, ow: 3.6 })
  + line(circ(-48, -3, 16), INK, 4)
  + line('M-74-3h52', INK, 4);

/** What has no picture of its own is painted on the board of this one. */
const crate = () =>
  pl(box(-88, -54, 176, 122, 5), '#C08A56', {
    in: times(5, i => path(`M-90 ${-32 + i * 24}h180v2.4h-180z`, '#7C5233', 'opacity=".7"')),
  })
  + path(box(-52, -44, 104, 102, 4), '#8A5F3D', `stroke="${INK}" stroke-width="3"`)
  + path(box(-48, -40, 96, 94, 3), '#2B4A6C')
  + [-78, 66]
    .map(
      x => pl(box(x, -54, 12, 122, 2), '#9A6B43', { s: 3, ow: 3 }) + [-44, 58].map(y => path(circ(x + 6, y, 2.6), INK)).join(''),
    )
    .join('');

const crab = () =>
  [-1, 1]
    .map(
      k =>
        line(
          `M${k * 18} 4q${k * 18}-2 ${k * 26} 12M${k * 16} 10q${k * 12} 2 ${k * 18} 12M${k * 14} 14q${k * 6} 4 ${k * 8} 10`,
          INK, 5.4,
        )
        + line(
          `M${k * 18} 4q${k * 18}-2 ${k * 26} 12M${k * 16} 10q${k * 12} 2 ${k * 18} 12M${k * 14} 14q${k * 6} 4 ${k * 8} 10`,
          M.coral, 2.4,
        )
        + pl(sp([[k * 24, -2], [k * 32, -20], [k * 46, -18], [k * 40, -8], [k * 48, -4], [k * 34, 4]]), M.coral, { s: 3, ow: 3 }),
    )
    .join('')
  + [-8, 8]
    .map(
      x =>
        line(`M${x}-8V-22`, INK, 5)
        + line(`M${x}-8V-22`, M.coral, 2)
        + path(circ(x, -25, 6.5), INK)
        + path(circ(x, -25, 4.4), '#FFF6DE')
        + path(circ(x + 1, -24, 2), INK),
    )
    .join('')
  + pl(sp([[-26, 4], [-16, -10], [16, -10], [26, 4], [14, 17], [-14, 17]]), M.coral, { s: 5, ow: 3.4 })
  + line('M-7 6q7 5 14 0', INK, 2.4);

export const STORES = {
  stores_wall: [[0, 0, 8, 640], wall], stores_rib: [[0, 0, 168, 40], rib], stores_board: [[0, 0, 620, 106], board],
  stores_post: [[-2, -2, 18, 104], post, 0, [4, 8, 4, 8]],
  stores_hatch: [[-2, -2, 448, 296], () => hatch(292), 2],
  stores_hatch_low: [[-2, -2, 448, 180], () => hatch(176), 2],
  stores_rope: [[-84, -240, 168, 198], rope], stores_container: [[-100, -70, 240, 146], container],
  stores_crate: [[-100, -64, 200, 142], crate], stores_crab: [[-56, -36, 112, 64], crab],
};
