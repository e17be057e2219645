// Who and what the pilots call to their side, and what the cook serves. Crabs among them show the crew's green lamp.
import { PAL, INK, mix, rp, sp, circ, box, path, line, plate, rod } from '../ink.mjs';
import { bolt, port, loadline } from '../mecha.mjs';
import { hermit, part, barnacles, weed } from '../monster.mjs';
const M = PAL.material, B = PAL.base;

/** The lodger in the other half of Abby's container. */
const roommate = () => {
  const crab = hermit(M.olive);
  return {
    ...crab, id: 'helper_roommate', name: '室友',
    parts: crab.parts.map(p => ({
      ...p,
      draw: p.draw.replaceAll(PAL.side.foe, PAL.side.friend).replaceAll('#FF9C6B', '#B9FFE3'),
    })),
  };
};

/** One half of a stone weir in the shape of a heart. */
const wall = () => {
  const stone = (x, y, w, h, c) =>
    plate(rp([[x - w / 2, y, 7], [x - w / 2 + 5, y - h, 8], [x + w / 2 - 3, y - h + 3, 9], [x + w / 2, y, 7]]), c, {
      s: 7, h: 2,
    });
  const g = [M.steel, mix(M.steel, M.gun, 0.35), mix(M.steel, M.bone, 0.45)];
  const rows = [[-4, 0, 3], [2, -38, 3], [10, -76, 2], [20, -114, 2], [34, -150, 1]];
  return {
    id: 'helper_wall', name: '石滬', size: 'medium',
    sockets: { addon: [0, -90], BodyArea: [-70, -190, 140, 190], head: [20, -206], fire_1: [60, -90], aimTarget: [220, -90] },
    parts: [
      part(
        'shell', 'root', [0, 0],
        rows
          .map(([x, y, n], r) =>
            Array.from({ length: n }, (_, i) => stone(x + (i - (n - 1) / 2) * 44, y, 50 - r, 44, g[(i + r) % 3])).join(''),
          )
          .join('')
          + barnacles([[-40, -8, 7], [-26, -4, 5], [34, -48, 6]])
          + weed(-30, -60, 26)
          + weed(44, -96, 20)
          + path(
            sp([[6, -66], [-10, -84], [4, -96], [10, -86], [18, -96], [30, -84], [10, -62, 1]]),
            B.coral,
            `stroke="${INK}" stroke-width="2.4"`,
          ),
      ),
    ],
  };
};

/** The cockpit that Netta leaves behind. Nobody is in it. */
const cockpit = () => ({
  id: 'helper_cockpit', name: '空座艙', size: 'medium',
  sockets: { addon: [0, -80], BodyArea: [-60, -150, 124, 150], head: [0, -170], fire_1: [60, -70], aimTarget: [220, -70] },
  parts: [
    part(
      'shell', 'root', [0, 0],
      line('M-30-20L-44 0M30-20L44 0', INK, 14)
        + line('M-30-20L-44 0M30-20L44 0', M.gun, 7)
        + plate(sp([[-58, -28, 1], [-66, -84], [-46, -128], [0, -146], [48, -126], [66, -80], [54, -28, 1]]), M.rubber, {
          s: 11, h: 2.4,
        })
        + plate(sp([[-26, -62, 1], [-30, -98], [0, -124], [44, -108], [52, -70, 1], [14, -58]]), '#2A3350', { s: 5 })
        + path(rp([[-6, -104], [18, -104], [22, -62], [-10, -62]], 6), M.rust)
        + path(box(-2, -116, 16, 13, 5), M.rust)
        + port(-44, -62, 8)
        + bolt(-48, -98)
        + bolt(52, -40)
        + loadline(-8, -40, 8, INK)
        + line('M46-30q14 6 26-2', M.brass, 3),
    ),
    part(
      'body', 'root', [-20, -130],
      line('M-24-138L-40-176', INK, 7)
        + line('M-24-138L-40-176', M.steel, 3.4)
        + path(
          rp([[-40, -178], [-76, -170], [-66, -160], [-74, -150], [-36, -160]], 2),
          M.teal,
          `stroke="${INK}" stroke-width="3" stroke-linejoin="round"`,
        ),
    ),
  ],
});

/** One course of the banquet, on a table of its own. Whoever is quicker eats it. */
const course = () => ({ id: 'helper_course', name: '一道菜', size: 'small',
  sockets: { addon: [0, -70], BodyArea: [-64, -112, 128, 112], head: [0, -128], fire_1: [56, -70], aimTarget: [220, -70] },
  parts: [
  part('shell', 'root', [0, 0], rod('M-40-56L34 0M40-56L-34 0', M.steel, 6)
    + plate(sp([[-70, -62, 1], [-64, -32], [-42, -44], [-20, -28], [2, -42], [24, -28], [46, -42], [66, -32], [70, -62, 1]]),
      B.coral, { s: 6 })
    + plate(circ(0, -64, 72, 13), B.foam, { s: 3 }) + plate(circ(0, -72, 50, 9), M.steel, { s: 2, h: 2.4 })
    + plate(sp([[-44, -82, 1], [-24, -102], [12, -102], [32, -86], [52, -104, 1], [48, -70, 1], [30, -78], [8, -72], [-26, -72]]),
      M.buoy, { s: 6, in: line('M-16-106q10 16 0 34M0-106q10 16 0 34M16-106q8 16 0 34', M.rust, 3) })
    + path(circ(-30, -88, 3), INK) + path(circ(-34, -70, 6, 4), M.olive) + path(circ(34, -70, 7, 4), B.buoy))] });

export const HELPERS = [roommate(), wall(), cockpit(), course()];
