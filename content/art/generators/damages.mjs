// What the day on which the pier stood up did to each room: no two walls broke in the same way. Each is drawn round (0, 0), about
// 150 wide and 100 high.
import { PAL, INK, rp, sp, circ, box, path, line, at, clip, lin, rod, times } from './ink.mjs';
import { pl, bx, breach } from './room.mjs';

const M = PAL.material, B = PAL.base, WOOD = '#A8683F', BRICK = '#A9645A', DARK = '#3B3350', SAND = '#E2C58A';

/** What is outside: the evening, and perhaps somebody. */
const opening = (edge, more = '', width = 4) => {
  const [id, glow] = lin([[0, '#8E7CB8'], [0.6, '#F29A86'], [1, '#FFD9A0']]);
  const evening = () =>
    glow
    + path(edge, `url(#${id})`)
    + clip(edge, path(circ(24, 20, 21), '#FFF3CF') + path('M-90 32q30-14 62 0t62-4 62 6v60H-90z', '#8A5F7E'));
  return breach(edge, evening) + (more && clip(edge, more)) + line(edge, INK, width);
};

const cracks = d => line(d, INK, 2.4);
const bricks = edge =>
  path(edge, BRICK)
  + clip(
      edge,
      line(
        times(9, i => `M-90 ${-60 + i * 14}H90`)
        + times(9, row => times(9, i => `M${-90 + i * 24 + (row % 2) * 12} ${-60 + row * 14}v14`)),
        '#743F45', 2,
      ),
    )
  + line(edge, INK, 3);
const nail = (x, y) => path(circ(x, y, 2.2), INK);
const drop = (x, y) => path(`M${x} ${y}q5 8 0 11-5-3 0-11z`, '#BFEAE6', `stroke="${INK}" stroke-width="1.6"`);
const spark = (x, y, r) =>
  at(x, y, path('M0-10l3 7 7 3-7 3-3 7-3-7-7-3 7-3z', '#FFE08A', `stroke="${INK}" stroke-width="1.6"`), r / 10);

const DAMAGE = {
  /** The front window has a frame, four corners of glass, and a breeze. */
  bridge: () =>
    bx(-78, -46, 156, 92, M.brass, {}, 12)
    + opening(box(-69, -37, 138, 74, 7))
    + clip(
      box(-69, -37, 138, 74, 7),
      path(
        'M-69-37h44l-18 13 4 9-14 0-16 16zM69-37v36l-12-14-13 3-4-15-22-10zM-69 37v-26l15 8 3 10 20 8zM69 37H30l14-8 3-12 22-6z',
        '#DDF3F1', `opacity=".9" stroke="${INK}" stroke-width="1.8"`,
      ),
    )
    + pl(
        sp([[-66, -46, 1], [-42, -46, 1], [-36, -22], [-2, -16], [22, -4, 1], [-6, 4], [-22, 22], [-50, 16], [-66, -14]]),
        B.coral, { s: 5, in: path(sp([[-66, -30], [-30, -10], [30, 0], [-20, 8], [-60, -18]]), B.foam) },
      ),
  /** The wall of tools hangs by one screw. It still knows who belongs where. */
  workshop: () =>
    bricks(rp([[-72, -44], [60, -48], [74, -6], [62, 46], [-58, 44], [-76, 4]], 4))
    + at(
      -58, -44,
      pl(rp([[-4, -4, 3], [128, -4, 3], [128, 76, 3], [-4, 76, 3]]), '#D9B98A', {
        s: 4,
        in:
          times(40, i => path(circ(8 + (i % 10) * 13, 10 + Math.floor(i / 10) * 18, 1.6), '#A07C50'))
          + line(
              'M20 62V26M14 18a8 8 0 0 0 12 0M46 60V24M36 22h20M72 62L72 30M66 30h12l-3-12h-6zM96 60l12-38', '#FFFFFF', 4,
              'opacity=".8"',
            ),
      }) + nail(3, 3),
      1, 17,
    ),
  /** Three boards were borrowed, and the nails put in a row. */
  bunks: () =>
    times(3, i => at(-48 + i * 47, [0, 7, -5][i], opening(rp([[-19, -46], [19, -46], [19, 46], [-19, 46]], 1), '', 3.4)))
    + times(6, i => nail(-64 + i * 24, -54 + (i % 2) * 2))
    + at(
        46, 32,
        pl(rp([[-22, -14], [22, -14], [22, 14], [-22, 14]], 1), '#FFE9A8', { s: 2, ow: 2 }) + line('M-14-6h20M-14 2h28', INK, 2),
        1, -8,
      )
    + at(-72, 26, pl(box(-6, -44, 12, 96, 2), '#B98A5C', { s: 3 }), 1, 12),
  /** Somebody wanted to see out, and then somebody else. */
  tatami: () =>
    bx(-76, -48, 152, 98, WOOD)
    + path(box(-69, -41, 138, 84, 2), '#FBF0D4')
    + [[-46, -20, 9], [-4, 14, 12], [42, -18, 15], [44, 22, 6]].map(
        ([x, y, r]) =>
          at(
            x, y,
            opening(
              sp(
                [0, 1, 2, 3, 4, 5, 6].map(
                  i => [Math.cos(i * 0.9) * r * (i % 2 ? 1.15 : 0.8), Math.sin(i * 0.9) * r * (i % 2 ? 1.1 : 0.85)],
                ),
              ),
              '', 2,
            ),
          ),
      ).join('')
    + line('M-23-41V43M23-41V43M-69-13H69M-69 15H69', WOOD, 4.4)
    + path('M-67-39h40v22l-14-8-10 12-16-6z', '#8E7CB8', `stroke="${INK}" stroke-width="2"`)
    + pl('M-27-17l-14-8-8 14 5 24 10-10z', '#FBF0D4', { s: 3, h: 0, ow: 2 }),
  /** The porthole has gone to look for air. */
  hammock: () =>
    opening(circ(0, -8, 40))
    + times(8, i => nail(Math.cos(i * 0.785) * 49, -8 + Math.sin(i * 0.785) * 49))
    + at(
        34, 32,
        line(circ(0, 0, 37, 30), INK, 15)
        + line(circ(0, 0, 37, 30), M.brass, 10)
        + path(circ(0, 0, 31, 24), '#BFEAE6', 'opacity=".5"')
        + line('M-16-8L4-18M-14 4L16-12', '#FFFFFF', 3),
        1, 18,
      )
    + cracks('M-40-10l-20-8M-28-40l-8-16'),
  /** Behind the tiles is sand, and it would like to come in. */
  baths: () =>
    bricks(
      rp(
        [
          [-66, -48], [-20, -48], [-20, -34], [32, -34], [32, -48], [66, -48], [66, 8], [44, 8], [44, 36], [4, 36], [4, 48],
          [-44, 48], [-44, 22], [-66, 22],
        ],
        1,
      ),
    )
    + path(
        sp([[-14, -18, 1], [6, -22], [18, -14, 1], [14, 20], [24, 76], [52, 122, 1], [-56, 122, 1], [-18, 80], [-8, 20]]), SAND,
        `stroke="${INK}" stroke-width="2.2"`,
      )
    + line('M-2-10Q4 30-2 92M8-8Q10 40 16 96', '#B9935C', 2.4)
    + [[-62, 112, 12], [62, 110, -20], [80, 112, 30]].map(
        ([x, y, r]) => at(x, y, bx(-10, -10, 20, 20, '#CFE9E4', { s: 3, ow: 2 }, 1), 1, r),
      ).join(''),
  /** First aid. */
  sickbay: () =>
    line('M-76-34L-44-20-50-4-14 6-20 24 18 18 24 38 62 30 76 46', INK, 9)
    + line('M-76-34L-44-20-50-4-14 6-20 24 18 18 24 38 62 30 76 46', DARK, 4)
    + cracks('M-44-20l-4-22M-14 6l14-22M24 38l-6 16M62 30l4-18')
    + [[-40, -12, -38], [6, 12, 52], [50, 34, -30]].map(([x, y, r]) =>
      at(
        x, y,
        bx(-34, -11, 68, 22, '#F3C9A0', { s: 3 }, 11)
          + path(box(-12, -9, 24, 18, 2), '#FFE6CC')
          + times(4, i => nail(-5 + (i % 2) * 10, -4 + (i >> 1) * 8)),
        1, r,
      )).join(''),
  /** A gull was in a hurry. */
  dayroom: () =>
    opening(
      rp([
        [-92, -30, 3], [-58, -46, 4], [-18, -18, 3], [-8, -34, 7], [16, -36, 7], [22, -22, 2], [40, -16, 1], [22, -10, 3],
        [26, -8, 3], [64, -42, 4],
        [94, -22, 3], [60, -16, 3], [34, 24, 6], [20, 30, 5], [26, 48, 2], [4, 36, 2], [-14, 50, 2], [-8, 28, 5],
        [-30, 16, 6], [-56, -18, 3],
      ]),
    )
    + cracks('M-92-30l-10 8M94-22l10 10M34 24l22 14M-30 16l-24 16')
    + at(58, 46, pl(sp([[0, -14, 1], [7, 0], [0, 16, 1], [-7, 0]]), B.foam, { s: 2, ow: 2 }) + line('M0-10V22', INK, 1.6), 1, 40),
  /** The mast went through here, and took the good channels along. */
  radio: () =>
    bx(-64, -46, 128, 92, M.gun, {}, 5)
    + path(box(-56, -38, 112, 76, 3), '#1E2748')
    + [[-44, B.coral, 22], [-30, B.buoy, -6], [-12, B.glass, 16], [8, '#F29DB2', -2], [30, B.coral, 24], [44, B.buoy, 8]]
      .map(
        ([x, c, y]) =>
          rod(`M${x} -38Q${x + 14} ${y - 22} ${x - 4} ${y}`, c, 4) + line(`M${x - 4} ${y}l-4 8M${x - 4} ${y}l3 9`, '#F3C79A', 2),
      )
      .join('')
    + spark(-8, 26, 9) + spark(34, 30, 7)
    + at(70, 42, bx(-62, -9, 124, 18, M.steel, {}, 3) + nail(-54, 0) + nail(54, 0), 1, 74),
  /** The chimney used to leave the room here. */
  galley: () =>
    path(
      sp(
        Array.from({ length: 20 }, (_, i) => i).map(
          i => { const a = (i / 20) * Math.PI * 2, r = i % 2 ? 50 : 72; return [Math.cos(a) * r, Math.sin(a) * r * 0.72, 1]; },
        ),
      ),
      '#2A2338', 'opacity=".62"',
    )
    + opening(circ(0, 0, 30), '', 4)
    + line(circ(0, 0, 35), INK, 13)
    + line(circ(0, 0, 35), M.steel, 8)
    + times(6, i => nail(Math.cos(i * 1.047) * 35, Math.sin(i * 1.047) * 35))
    + at(
        34, 158,
        pl(rp([[-16, -30, 3], [16, -36, 3], [18, 24, 3], [-14, 28, 3]]), M.steel, { in: path('M-20-14l40-6v7l-40 6z', M.gun) })
        + path(circ(0, -33, 16, 5), '#1E2748', `stroke="${INK}" stroke-width="2.2"`),
        1, 78,
      ),
  /** One of the machines finished work early. */
  breakers: () =>
    bricks(rp([[-60, -40], [-10, -50], [48, -44], [66, -8], [56, 38], [6, 50], [-48, 42], [-68, 4]], 3))
    + cracks('M-60-40l-18-12M66-8l20-4M56 38l16 16M-48 42l-14 14M48-44l10-14')
    + rod('M8-30L40-92', M.gun, 6)
    + pl(circ(0, 2, 36), '#56638A', { s: 10, h: 3, ow: 3 })
    + line('M-18-12q4-10 14-13', '#FFFFFF', 4, 'opacity=".7"')
    + bx(-2, -42, 18, 15, M.gun, { s: 2 })
    + line('M-18 10h30M-18 18h18', B.foam, 2.6, 'opacity=".8"'),
  /** The bricks went into the kiln, to be with the others. */
  kiln: () =>
    bricks(rp([[-72, -46], [70, -46], [70, 46], [-72, 46]], 4))
    + opening(
        rp(
          [
            [-36, -32], [12, -32], [12, -18], [36, -18], [36, -4], [48, -4], [48, 10], [24, 10], [24, 24], [0, 24], [0, 38],
            [-36, 38], [-36, 24], [-48, 24], [-48, -4], [-24, -4], [-24, -18], [-36, -18],
          ],
          1,
        ),
      )
    + [[58, 142, 10], [-58, 140, -14], [22, 145, 4], [40, 130, -6]].map(
        ([x, y, r]) => at(x, y, bx(-13, -7, 26, 14, BRICK, { s: 3, ow: 2 }, 1), 1, r),
      ).join(''),
  /** Three leaks, and three things that were at hand. */
  water: () =>
    path(sp([[-72, -20], [-30, -48], [30, -46], [74, -16], [66, 40], [10, 52], [-56, 44]]), '#1F4E63', 'opacity=".4"')
    + cracks('M-62-26L-38-14-44 4-18 12M20-38L34-18 24-4 42 8M-10 44L6 28 28 36')
    + rod('M-80-6H80', '#C9824E', 13)
    + [-40, 4, 44].map(x => cracks(`M${x - 4}-14l6 7-5 6 6 8`)).join('')
    + at(-40, -8, pl(rp([[-8, -14], [8, -14], [6, 10], [-6, 10]], 2), '#D9A86C', { s: 2, ow: 2 }))
    + at(
        4, -6,
        pl(sp([[-16, -14, 1], [14, -16], [20, 8], [8, 12], [12, 30, 1], [-2, 14], [-18, 12]]), B.coral, {
          s: 4, in: [[-6, -4], [6, 4]].map(([x, y]) => path(circ(x, y, 2.6), B.foam)).join(''),
        }),
      )
    + at(45, -6, bx(-15, -8, 30, 16, '#F3C9A0', { s: 2 }, 8))
    + drop(-40, 16) + drop(12, 32) + drop(46, 14) + drop(46, 34),
  /** One pane less, and half a dune more. */
  garden: () =>
    bx(-78, -50, 156, 98, B.foam)
    + opening(box(-71, -43, 142, 84, 1), '', 2)
    + path('M-69-41h44v40h-44zM-22-41h44v40h-44zM-69 2h44v38h-44z', '#CFEFE6', 'opacity=".62"')
    + path('M25-41h18l-10 12-8 2zM69-41v22l-9-6 3-16zM25-1v-12l8 6 3 6z', '#DDF3F1', `stroke="${INK}" stroke-width="1.8"`)
    + line('M-23-43V41M23-43V41M-71 0H71', INK, 8)
    + line('M-23-43V41M23-43V41M-71 0H71', B.foam, 4)
    + path(
        sp([[8, 41, 1], [30, 22], [50, 10], [70, 6, 1], [76, 60], [92, 130, 1], [-46, 130, 1], [-6, 104], [16, 70]]), SAND,
        `stroke="${INK}" stroke-width="2.4"`,
      )
    + line('M66-28q-20-6-34 4M70-18q-26-4-40 8', '#FFFFFF', 3)
    + [[18, -22, 30], [2, -10, -20]].map(
        ([x, y, r]) => at(x, y, pl(sp([[-9, 0, 1], [0, -5], [9, 0, 1], [0, 5]]), '#B39A68', { s: 1, ow: 1.8 }), 1, r),
      ).join(''),
  /** The fish are asking when it opens again. */
  fishtank: () =>
    opening(
      circ(0, 0, 62),
      at(
        4, 22,
        pl(sp([[-44, 4], [-18, -26], [24, -26], [46, 0], [20, 22], [-20, 24]]), '#F08A5C', { s: 6 })
        + path(circ(18, -6, 10), B.foam, `stroke="${INK}" stroke-width="3"`)
        + path(circ(21, -5, 4.6), INK),
      ),
      8,
    )
    + line(circ(0, 0, 72), INK, 20)
    + line(circ(0, 0, 72), M.brass, 12),
  /** Leg number four kicked. Leg number five says so. */
  engine: () =>
    opening(
      rp(
        [
          [-78, 26, 10], [-70, -6, 12], [-30, -16, 6], [-28, -58, 5], [36, -58, 5], [44, -8, 6], [96, 2, 14], [110, 30, 8],
          [96, 44, 4], [-66, 44, 4],
        ],
      ),
      '', 6,
    )
    + cracks('M-78 26l-22 8M-28-58l-14-16M36-58l14-14M110 30l22 8M44 44l8 20M-40 44l-10 18'),
  /** It has been measured three times. */
  drawing: () =>
    opening(rp([[-60, 44, 2], [-60, -46, 2], [62, 44, 2]]))
    + cracks('M-60-46l-10-10M62 44l12 4')
    + line('M-76-46V44M-82-46h12M-82 44h12M-60 58H62M-60 52v12M62 52v12', B.coral, 2.8)
    + line('M-60 28h16v16', B.coral, 2.4)
    + path('M-76-46l-4 9h8zM-76 44l-4-9h8zM-60 58l9-4v8zM62 58l-9-4v8z', B.coral)
    + at(
        44, -22,
        pl(rp([[-24, -16], [24, -16], [24, 16], [-24, 16]], 1), '#FFE9A8', { s: 2, ow: 2 })
        + line('M-16-7h32M-16 1h20M-16 8h26', INK, 2),
        1, 7,
      ),
};

export const damage = (kind, x, y, grow = 1) => at(x, y, DAMAGE[kind](), grow);
