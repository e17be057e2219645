// The monsters of the Tideline, which hold on to a shore that has no water. Same conventions as monster.mjs.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { far, groove, hazard, loadline } from '../mecha.mjs';
import { eye, barnacles, part } from '../monster.mjs';

const M = PAL.material, B = PAL.base, ELECTRIC = PAL.damage.electric;
const near = colour => colour;

/** A soft limb, round at both ends. */
const limb = (points, w0, wm, w1) => {
  const end = (a, b, w) => {
    const l = Math.hypot(a[0] - b[0], a[1] - b[1]);
    return [a[0] + (((a[0] - b[0]) / l) * w) / 2, a[1] + (((a[1] - b[1]) / l) * w) / 2];
  };
  const last = points.length - 1, sides = [[], []];
  points.forEach((p, i) => {
    const a = points[Math.max(0, i - 1)],
      b = points[Math.min(last, i + 1)],
      l = Math.hypot(b[0] - a[0], b[1] - a[1]),
      t = i / last;
    const w = (t < 0.5 ? w0 + (wm - w0) * t * 2 : wm + (w1 - wm) * (t * 2 - 1)) / 2,
      n = [(-(b[1] - a[1]) / l) * w, ((b[0] - a[0]) / l) * w];
    sides[0].push([p[0] + n[0], p[1] + n[1]]);
    sides[1].unshift([p[0] - n[0], p[1] - n[1]]);
  });
  return sp([...sides[0], end(points[last], points[last - 1], w1), ...sides[1], end(points[0], points[1], w0)]);
};

/** Hides the outlines between two halves of a limb. */
const seam = ([x, y], w, colour) => path(circ(x, y, w / 2 - 1.4), colour);

/** A tuft of leaves: a ring of round lobes. */
const tuft = (x, y, rx, ry, lobes) =>
  'M'
  + Array.from({ length: lobes + 1 }, (_, i) => {
    const at = (turn, far) => `${(x + Math.cos(turn) * rx * far).toFixed(1)} ${(y + Math.sin(turn) * ry * far).toFixed(1)}`;
    const turn = (i / lobes) * Math.PI * 2, half = Math.PI / lobes;
    return i ? `C${at(turn - half * 1.75, 1.28)} ${at(turn - half * 0.25, 1.28)} ${at(turn, 1)}` : at(turn, 1);
  }).join('')
  + 'Z';

/** A mangrove that looks back. Six arms stand in the mud like roots; two hang down until somebody is close enough. */
const rootoctopus = () => {
  const skin = '#3F7560', mud = '#7C684C', leaf = '#6FA35C';
  const root = (name, hip, knee, toe, w, tint) => {
    const side = toe[0] > hip[0] ? 1 : -1, colour = tint(skin);
    return [
      {
        toe,
        ...part(
          `tip_${name}`,
          `leg_${name}`,
          knee,
          plate(limb([knee, [(knee[0] + toe[0]) / 2 + side * 8, (knee[1] + toe[1]) / 2], toe], w, w * 0.78, w * 0.5), colour, {
            s: w * 0.24, h: 1.8,
            in:
              path(box(toe[0] - 34, -27, 68, 40, 0), tint(mud)) + line(`M${toe[0] - 34}-27q8 7 15 0t15 0t15 0t15 0t15 0`, INK, 2),
          }),
        ),
      },
      part(
        `leg_${name}`,
        'body', hip,
        plate(limb([hip, [(hip[0] + knee[0]) / 2, Math.min(hip[1], knee[1]) - 7], knee], w * 1.35, w * 1.15, w), colour, {
          s: w * 0.24, h: 1.8,
        })
          + seam([knee[0], knee[1] + 2], w, colour)
          + path(circ(knee[0] - side * 4, knee[1] - w * 0.1, w * 0.13), ramp(colour).deep),
      ),
    ];
  };
  const sucker = (x, y, r) => plate(circ(x, y, r, r * 0.85), '#E7B7A6', { s: 1.4, h: 0, ow: 2 });
  const arm = (name, points, tip, tint) => [
    part(
      `hand_${name}`,
      `arm_${name}`,
      points[2],
      plate(limb([points[2], ...tip], 15, 12, 5), tint(skin), { s: 4, h: 1.8 })
        + sucker(tip[0][0] - 3, tip[0][1] - 3, 4.4)
        + sucker(tip[1][0] - 4, tip[1][1] - 5, 3.4),
    ),
    part(
      `arm_${name}`,
      'body', points[0],
      plate(limb(points, 22, 19, 15), tint(skin), { s: 4, h: 1.8 })
        + seam(points[2], 15, tint(skin))
        + sucker(points[1][0] - 4, points[1][1] + 3, 5),
    ),
  ];
  const clump = (x, y, r, colour) =>
    plate(tuft(x, y, r * 1.16, r * 0.8, r > 28 ? 9 : 7), colour, { s: r * 0.24, h: 2 })
    + line(
      `M${x - r * 0.55} ${y - r * 0.15}q6 8 12 0M${x + r * 0.1} ${y + r * 0.2}q6 8 12 0M${x + r * 0.3} ${y - r * 0.35}q5 7 10 0`,
      ramp(colour).deep, 2.4,
    );
  const pod = (x, y) => plate(taper([[x, y], [x + 2, y + 12], [x - 1, y + 26]], 5, 7, 2), '#A9B85A', { s: 2, h: 1, ow: 2.2 });
  return {
    id: 'monster_rootoctopus', name: '氣根章魚', size: 'medium', view: [-190, -270, 380, 280],
    sockets: { addon: [6, -116], BodyArea: [-80, -226, 164, 224], head: [0, -262], fire_1: [118, -52], aimTarget: [330, -60] },
    parts: [
      ...root('a', [26, -86], [70, -92], [84, -2], 16, far),
      ...root('b', [-26, -86], [-74, -94], [-92, -2], 16, far),
      ...root('g', [0, -80], [20, -62], [16, -2], 15, far),
      ...arm('in', [[40, -104], [84, -116], [112, -92]], [[126, -66], [116, -42]], far),
      part(
        'crown_in', 'body', [0, -180],
        clump(-58, -182, 34, far(leaf)) + clump(56, -190, 32, far(leaf)) + clump(2, -224, 32, far(leaf)),
      ),
      part(
        'body', 'root', [0, -80],
        plate(
          sp([
            [-44, -72, 1], [-56, -104], [-58, -150], [-40, -196], [4, -214], [46, -194], [60, -150], [58, -104], [46, -70, 1],
            [0, -60],
          ]),
          skin,
          {
            s: 12, h: 2.8,
            in:
              path(sp([[-70, -84], [-20, -76], [30, -78], [80, -92], [80, -40], [-70, -40]]), mix(skin, mud, 0.5))
              + line('M-44-170q8 40-2 90M-22-196q6 50 0 120M10-84q4-20 0-30', ramp(skin).deep, 3.4),
          },
        )
          + plate(rp([[-46, -166, 2], [-30, -168, 2], [-24, -78, 2], [-40, -76, 2]]), B.foam, {
            s: 3, ow: 2.8,
            in: times(4, i => path(`M-60 ${-160 + i * 24}h50v12h-50z`, M.coral)),
          })
          + line('M-60-134Q-34-126 4-130M-58-100Q-34-92 0-96', INK, 8)
          + line('M-60-134Q-34-126 4-130M-58-100Q-34-92 0-96', '#D9B877', 4)
          + eye(40, -136, 11)
          + eye(12, -132, 7)
          + plate(sp([[34, -102], [50, -108], [62, -102], [60, -92], [44, -90]]), '#E7B7A6', { s: 3, ow: 2.6 })
          + path(circ(50, -99, 4.4, 3.6), INK),
      ),
      part(
        'lids', 'body', [26, -150],
        plate(
          sp([[-2, -140, 1], [8, -152], [22, -150], [34, -160], [56, -152], [60, -140, 1], [40, -148], [24, -142], [12, -146]]),
          leaf,
          { s: 3, ow: 2.8 },
        ),
      ),
      part(
        'crown', 'body', [0, -180],
        clump(-34, -198, 34, leaf)
          + clump(34, -204, 33, mix(leaf, M.buoy, 0.18))
          + clump(0, -184, 24, mix(leaf, skin, 0.3))
          + clump(-60, -164, 22, leaf)
          + clump(60, -172, 20, leaf)
          + pod(-52, -146)
          + pod(-70, -150)
          + pod(70, -158),
      ),
      ...root('c', [-30, -78], [-84, -72], [-122, 0], 20, near),
      ...root('d', [-8, -72], [-36, -60], [-48, 2], 19, near),
      ...root('e', [24, -74], [54, -62], [52, 2], 19, near),
      ...arm('out', [[38, -88], [82, -86], [104, -58]], [[116, -34], [102, -14]], near),
    ],
  };
};

/** The last ferry: the bow door is its jaw, and the feelers carry the shore supply. */
const catfish = () => {
  const skin = '#53708F', belly = '#E9DDBB', white = '#F5F1E4', red = M.coral;
  const feeler = (name, points, end, tint) =>
    part(
      `feeler_${name}`,
      'body', points[0],
      rod(sp(points, false), tint(M.rubber), 5)
        + line(sp(points, false), tint(M.buoy), 5, 'stroke-dasharray="7 13" style="stroke-linecap:butt"')
        + path(circ(...end, 19), ELECTRIC, 'opacity=".3"')
        + plate(circ(...end, 10), ELECTRIC, { s: 3, h: 2, ow: 2.8 })
        + line(`M${end[0] - 4} ${end[1] - 5}l6 4h-5l5 6`, '#FFFFFF', 2.2),
    );
  const fin = (name, x, tint) =>
    part(
      `fin_${name}`,
      'body', [x, -34],
      plate(
        sp([
          [x + 14, -48], [x + 10, -22], [x - 8, -6], [x - 42, 0, 1], [x - 30, -10, 1], [x - 50, -12, 1], [x - 34, -24, 1],
          [x - 44, -30, 1], [x - 20, -44], [x - 2, -54],
        ]),
        tint('#C97F5A'),
        { s: 5 },
      ) + groove(`M${x + 2}-36l-34 30M${x - 4}-40l-32 20`),
    );
  const window = x =>
    plate(box(x, -132, 17, 17, 3), '#2A3354', {
      s: 0, h: 0, ow: 2.4,
      in: path(`M${x}-116l14-18h5l-14 18z`, M.glass, 'opacity=".8"'),
    });
  return {
    id: 'elite_catfish', name: '渡輪鯰', size: 'medium', face: [70, -80], view: [-250, -270, 530, 280],
    sockets: { addon: [0, -84], BodyArea: [-160, -176, 320, 174], head: [-10, -256], fire_1: [226, -100], aimTarget: [400, -60] },
    parts: [
      fin('in', 92, far),
      feeler('in', [[140, -84], [172, -136], [210, -148], [232, -124]], [234, -118], far),
      part(
        'tail', 'body', [-150, -52],
        plate(
          sp([[-136, -84, 1], [-178, -76], [-226, -118, 1], [-220, -62], [-238, -10, 1], [-186, -30], [-136, -24, 1]]),
          skin,
          { s: 9, h: 2.6 },
        )
          + groove('M-164-58l-50-42M-164-54l-52 4M-164-48l-56 28')
          + plate(box(-176, -62, 22, 16, 4), M.brass, { s: 3, ow: 2.8 }),
      ),
      part(
        'deck', 'body', [-20, -92],
        rod('M-134-92V-124H-92M-134-110H-100', white, 2.8)
          + plate(rp([[-64, -150, 3], [-58, -206, 4], [-30, -206, 4], [-26, -150, 3]]), red, {
            s: 7,
            in: path('M-80-196h70v13h-70z', white),
          })
          + plate(box(-64, -213, 40, 11, 4), M.gun, { s: 3, ow: 2.8 })
          + plate(rp([[-98, -152, 5], [64, -152, 5], [74, -90, 3], [-104, -90, 3]]), white, {
            s: 9, h: 2.6,
            in: path('M-120-106h220v6h-220z', red),
          })
          + times(6, i => window(-88 + i * 25))
          + plate(rp([[4, -192, 5], [58, -192, 5], [72, -152, 3], [0, -152, 3]]), white, { s: 7 })
          + plate(rp([[26, -184, 3], [54, -184, 3], [64, -162, 2], [26, -162, 2]]), '#2A3354', {
            s: 0, h: 0, ow: 2.6,
            in: path('M34-160l16-26h7l-16 26z', M.glass, 'opacity=".8"'),
          })
          + plate(rp([[-8, -200, 3], [66, -200, 3], [70, -190, 3], [-8, -190, 3]]), red, { s: 3, ow: 2.8 })
          + rod('M16-200V-232M16-222H38', M.steel, 2.6),
      ),
      part(
        'horn', 'deck', [40, -204],
        plate(rp([[22, -212, 2], [44, -214, 2], [66, -226, 2], [66, -196, 2], [44, -205, 2], [22, -204, 2]]), M.brass, {
          s: 3, ow: 2.8,
        }),
      ),
      part(
        'body', 'root', [0, -40],
        plate(
          sp([
            [-154, -88, 1], [-60, -94], [40, -96], [104, -108], [150, -98], [172, -72, 1], [150, -46], [110, -24], [40, -8],
            [-80, -6], [-136, -16], [-160, -44],
          ]),
          skin,
          {
            s: 14, h: 3,
            in:
              path(sp([[-180, -34], [-60, -30], [40, -32], [120, -44], [190, -66], [190, 10], [-180, 10]]), belly)
              + path(
                sp([
                  [-180, -46], [-60, -42], [40, -44], [120, -56], [190, -78], [190, -66], [120, -44], [40, -32], [-60, -30],
                  [-180, -34],
                ]),
                red,
              )
              + [[60, -84, 6], [44, -74, 4], [28, -86, 5], [116, -92, 4]]
                .map(([x, y, r]) => path(circ(x, y, r, r * 0.7), ramp(skin).deep, 'opacity=".5"'))
                .join(''),
          },
        )
          + rod('M-150-92H54', white, 3)
          + loadline(-16, -62, 10, white)
          + [[-124, -66], [-70, -66]]
            .map(
              ([x, y]) =>
                plate(circ(x, y, 13), red, { s: 3, ow: 2.8 })
                + plate(circ(x, y, 6), skin, { s: 0, h: 0, ow: 2.4 })
                + line(
                  `M${x - 10} ${y - 10}l5 5M${x + 10} ${y - 10}l-5 5M${x - 10} ${y + 10}l5-5M${x + 10} ${y + 10}l-5-5`,
                  white, 3,
                ),
            )
            .join('')
          + barnacles([[-100, -22, 8], [-84, -16, 6]])
          + eye(104, -92, 11),
      ),
      part(
        'jaw', 'body', [84, -36],
        plate(sp([[80, -46, 1], [128, -54], [182, -74, 1], [186, -62], [164, -32], [120, -14], [84, -18, 1]]), belly, {
          s: 8, h: 2.4,
          in: hazard(70, -26, 120, 14),
        }) + line(sp([[84, -45], [130, -53], [180, -72]], false), INK, 5),
      ),
      part(
        'lip', 'body', [150, -84],
        rod(sp([[92, -58], [132, -66], [178, -82]], false), '#C97F5A', 10) + rod('M112-32q4 14-4 24M134-26q6 12 0 22', skin, 4),
      ),
      feeler('out', [[148, -76], [176, -106], [206, -108], [222, -82]], [224, -76], near),
      fin('out', 40, near),
    ],
  };
};

export const EBB_LINE = [rootoctopus(), catfish()];
