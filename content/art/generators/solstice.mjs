// The solstice board: a bowl of sweet soup, and the dumplings in it, which are the cells.
import { PAL, INK, mix, sp, rp, taper, circ, box, path, line, at, clip, plate, lin, rad, times } from './ink.mjs';

const M = PAL.material, B = PAL.base, GOLD = '#FFC145';

/** Half the width and the height of the soup, round the middle of the bowl. */
const SOUP = [392, 208], CELLS = 20;

/** The way from the rim to the middle, by the share that has been gone. */
const spiral = share => {
  const angle = ((192 + share * 640) * Math.PI) / 180, reach = 0.88 - (0.8 * Math.max(0, share - 0.36) ** 1.12) / 0.64 ** 1.12;
  return [Math.cos(angle) * SOUP[0] * reach, 4 + Math.sin(angle) * SOUP[1] * reach];
};

/** Where the cells of a map swim, evenly along the way. Every bowl is stirred in another direction. */
export const cellsOf = map => {
  const [sx, sy] = [[1, 1], [-1, 1], [1, -1]][map];
  const way = Array.from({ length: 901 }, (_, i) => spiral(i / 900)), gone = [0];
  for (let i = 1; i < 901; i++) {
    const [dx, dy] = [way[i][0] - way[i - 1][0], way[i][1] - way[i - 1][1]];
    gone.push(gone[i - 1] + Math.hypot(dx, dy * 1.25));
  }
  return Array.from({ length: CELLS }, (_, i) => {
    const share = i === CELLS - 1 ? 1 : (i / 18.7) * 0.97, [x, y] = way[Math.max(0, gone.findIndex(v => v >= gone[900] * share - 1e-6))];
    return [x * sx, y * sy];
  });
};

const way = map => {
  const cells = sp(cellsOf(map), false);
  return line(cells, '#A8411F', 15, 'opacity=".45"') + line(cells, '#FFE6BC', 5, 'stroke-dasharray="1 12"');
};

const bowl = () => {
  const [rx, ry] = SOUP;
  return (
    path(circ(10, 40, rx + 70, ry + 50), '#1E1020', 'opacity=".45"')
    + path(circ(0, 18, rx + 52, ry + 38), INK)
    + path(circ(0, 18, rx + 47, ry + 33), '#2F6F86')
    + path(circ(0, 0, rx + 52, ry + 36), INK)
    + path(circ(0, 0, rx + 47, ry + 31), '#F4F1E6')
    + line(circ(0, 0, rx + 35, ry + 22), '#3C86A8', 5)
    + times(40, i => {
      const a = (i * 9 * Math.PI) / 180;
      return path(
        `M${(rx + 35) * Math.cos(a) - 8} ${(ry + 22) * Math.sin(a)}q4-9 8 0t8 0`, 'none', 'stroke="#3C86A8" stroke-width="3"',
      );
    })
    + path(circ(0, 4, rx + 22, ry + 12), INK)
    + path(circ(0, 4, rx + 18, ry + 9), '#C4572F')
    + clip(
      circ(0, 4, rx + 18, ry + 9),
      path(circ(0, 22, rx + 8, ry + 4), '#E8853F')
        + path(circ(-40, 6, rx - 70, ry - 40), '#F2A052', 'opacity=".8"')
        + times(26, i =>
          path(
            circ(-360 + ((i * 149) % 720), -180 + ((i * 83) % 370), 4 + (i % 4) * 2), 'none',
            'stroke="#FFE0AE" stroke-width="2.4" opacity=".7"',
          )),
    )
  );
};

const table = () => {
  const [id, wood] = lin([[0, '#5A2E2C'], [0.5, '#8A4A38'], [1, '#5A2C2E']]);
  return (
    wood
    + path('M0 0h512v640H0z', `url(#${id})`)
    + times(9, i =>
      path(`M0 ${i * 76 + 20}h512v3H0z`, '#3A1C24', 'opacity=".45"')
        + line(`M${(i * 97) % 300} ${i * 76 + 54}q60-12 130 0`, '#3A1C24', 2, 'opacity=".3"'))
  );
};

const dumpling = (r, colour) =>
  path(circ(r * 0.08, r * 0.5, r * 1.08, r * 0.55), '#5A2A24', 'opacity=".35"')
  + plate(circ(0, 0, r, r * 0.86), colour, { s: r * 0.22, h: 2.4, ow: 3 })
  + path(circ(-r * 0.34, -r * 0.42, r * 0.26, r * 0.15), '#FFFFFF', 'opacity=".9"');

const glow = () => {
  const [id, light] = rad([[0, '#FFF3B8', 0.95], [0.45, '#FFF3B8', 0.38], [1, '#FFF3B8', 0]]);
  return light + path(circ(0, 0, 90), `url(#${id})`);
};

const EYES = {
  1: [[0, 0]], 2: [[-1, -1], [1, 1]], 3: [[-1, -1], [0, 0], [1, 1]], 4: [[-1, -1], [1, 1], [-1, 1], [1, -1]],
  5: [[-1, -1], [1, 1], [-1, 1], [1, -1], [0, 0]], 6: [[-1, -1], [-1, 0], [-1, 1], [1, -1], [1, 0], [1, 1]],
};

const die = (face, colour) =>
  plate(box(-37, -37, 74, 74, 22), colour, { s: 9, h: 3, ow: 3.6 })
  + EYES[face].map(([x, y]) => path(circ(x * 18, y * 18, face === 1 ? 9.6 : 6.3), face === 1 ? B.coral : INK)).join('');

/** She stands in it. */
const ladle = () =>
  path(circ(0, 6, 30, 12), INK)
  + path(circ(0, 3, 28, 10), M.steel)
  + line('M26 2L84-26', INK, 10)
  + line('M26 2L84-26', M.steel, 5);

const steam = () => path(taper([[0, 0], [-30, -50], [16, -100], [-14, -150]], 4, 30, 2), '#FFFFFF', 'opacity=".2"');

/** What is rolled for as many taps as the time allows: a ball of dough in the flour. */
const dough = () =>
  path(circ(0, 50, 120, 26), '#F4F1E6')
  + path(circ(0, 46, 110, 20), '#FFFFFF')
  + dumpling(62, '#FFFBF0')
  + line('M-22 8q10 10 22 10t22-10', mix('#FFFBF0', INK, 0.5), 3);

/** Name: view box and drawing. */
export const SOLSTICE = {
  soup_table: [[0, 0, 512, 640], table], soup_bowl: [[-468, -248, 946, 550], bowl],
  ...Object.fromEntries([0, 1, 2].map(map => [`soup_way_${map + 1}`, [[-400, -220, 800, 440], () => way(map)]])),
  tangyuan_white: [[-34, -32, 70, 70], () => dumpling(26, '#FFFBF0')],
  tangyuan_red: [[-34, -32, 70, 70], () => dumpling(26, '#FF9DA0')],
  tangyuan_start: [[-42, -38, 86, 82], () => dumpling(35, '#FFE0A8')],
  tangyuan_end: [[-90, -90, 180, 180], () => glow() + dumpling(40, GOLD)],
  ...Object.fromEntries([1, 2, 3, 4, 5, 6].flatMap(face => [
    [`die_${face}`, [[-42, -42, 84, 84], () => die(face, B.foam)]], [`die_gold_${face}`, [[-42, -42, 84, 84], () => die(face, GOLD)]],
  ])),
  soup_ladle: [[-36, -36, 130, 60], ladle], soup_steam: [[-50, -160, 100, 170], steam], soup_dough: [[-126, -66, 252, 148], dough],
};
