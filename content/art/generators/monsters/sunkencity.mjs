// The monsters of the Sunken City, which keep the streets in order. Same conventions as monster.mjs.
import { PAL, INK, ramp, mix, sp, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { far, bolt, groove, hazard } from '../mecha.mjs';
import { eye, part } from '../monster.mjs';

const M = PAL.material, B = PAL.base;
const near = colour => colour;

/** A flounder that passes for a manhole cover. It is hinged at the tail, like the lid that it plays. */
const manhole = () => {
  const iron = '#76849C', flesh = '#E0A27E';
  const ring = (rx, ry) => circ(0, -40, rx, ry);
  const studs = [[30, 8, 8], [52, 15, 14]]
    .map(([rx, ry, n]) =>
      times(n, i => {
        const a = ((i + 0.5) / n) * Math.PI * 2;
        return (
          path(circ(Math.cos(a) * rx, -40 + Math.sin(a) * ry * 1.5, 5.4, 3), ramp(iron).light)
          + line(circ(Math.cos(a) * rx, -40 + Math.sin(a) * ry * 1.5, 5.4, 3), INK, 1.6)
        );
      }),
    )
    .join('');
  const frill = (name, flip, tint) =>
    part(
      `frill_${name}`,
      'body', [0, -34],
      plate(
        `M-78 -36${times(8, i => {
          const a0 = Math.PI - (i / 8) * Math.PI, a1 = Math.PI - ((i + 1) / 8) * Math.PI, am = (a0 + a1) / 2;
          return (
            `Q${Math.cos(am) * 118} ${-36 + flip * Math.sin(am) * (flip < 0 ? 58 : 46)} ${Math.cos(a1) * 88} `
            + `${-36 + flip * Math.sin(a1) * (flip < 0 ? 38 : 32)}`
          );
        })}Z`,
        tint(flesh),
        { s: 5, ow: 2.8 },
      ),
    );
  return {
    id: 'monster_manhole', name: '孔蓋比目', size: 'medium',
    sockets: { addon: [0, -40], BodyArea: [-82, -84, 176, 82], head: [10, -124], fire_1: [104, -40], aimTarget: [320, -40] },
    parts: [
      frill('in', -1, far),
      part(
        'tail', 'body', [-80, -34],
        plate(sp([[-72, -48, 1], [-100, -48], [-134, -66, 1], [-128, -38], [-138, -8, 1], [-102, -24], [-72, -24, 1]]), flesh, {
          s: 6,
        }) + groove('M-94-38l-30-18M-94-34h-32M-94-30l-32 12'),
      ),
      frill('out', 1, near),
      part(
        'body', 'root', [-78, -20],
        plate('M-84-40V-32A84 30 0 0 0 84-32V-40Z', far(iron), { s: 4 })
          + line('M-72-20q4 4 8 5M-40-7q8 3 14 3M20-4q10 0 18-2M58-14q8-4 12-8', flesh, 4)
          + plate(ring(84, 32), iron, { s: 7, h: 3 })
          + plate(ring(70, 25.5), mix(iron, INK, 0.18), {
            s: 3, h: 0, ow: 2.6,
            in: studs + line('M-70-40H70M0-70V-10', ramp(iron).deep, 3),
          })
          + plate(circ(0, -40, 17, 7), M.buoy, { s: 2, ow: 2.4 })
          + line('M-11-40q5-4 11 0t11 0', INK, 2.4)
          + path('M-60-52l4-8 4 8 9 3-9 3-4 8-4-8-9-3z', '#FFFFFF')
          + path('M-34-59l2-5 2 5 6 2-6 2-2 5-2-5-6-2z', '#FFFFFF'),
      ),
      part(
        'mouth', 'body', [84, -36],
        plate(sp([[34, -58], [62, -62], [92, -54], [114, -42], [110, -28], [88, -20], [66, -26], [52, -42]]), flesh, { s: 5 })
          + line('M111-36Q96-28 84-33', INK, 3)
          + path(circ(98, -45, 2), INK),
      ),
      part(
        'eye_stalk', 'body', [50, -56],
        plate(sp([[22, -58], [24, -78], [42, -86], [58, -76], [60, -58], [42, -50]]), flesh, { s: 5 })
          + eye(42, -70, 9.5)
          + plate(sp([[58, -54], [60, -70], [74, -76], [88, -66], [88, -52], [74, -46]]), flesh, { s: 4 })
          + eye(75, -62, 8),
      ),
    ],
  };
};

/** A pedestrian crossing that insists. Its stripes rise one after the other; the signal is the tip of its tail. */
const zebra = () => {
  const white = '#F4F1E8',
    black = '#3A4160',
    mid = -68,
    tailEnd = -154,
    tip = -22,
    nose = 126,
    count = 8,
    step = (nose - tailEnd) / count;
  /** How wide the ray is at x, from 0 to 1: hollow behind the wing tips, round before them. */
  const span = x =>
    x < tip ? ((x - tailEnd) / (tip - tailEnd)) ** 1.5 : Math.max(0, 1 - ((x - tip) / (nose - tip)) ** 1.9) ** 0.8;
  const edge = x => [[x + 34 * span(x), mid - 82 * span(x)], [x - 34 * span(x), mid + 70 * span(x)]];
  const stripe = i => {
    const xs = [0, 0.33, 0.67, 1].map(t => tailEnd + (i + t) * step),
      rims = xs.map(edge),
      ends = (p, j) => (j % 3 ? p : [...p, 1]);
    return part(
      `band_${i + 1}`,
      'body', [xs[0] + step / 2, mid],
      plate(
        sp([...rims.map((each, j) => ends(each[0], j)), ...rims.map((each, j) => ends(each[1], j)).reverse()]),
        i % 2 ? white : black,
        { s: 5, h: 2, ow: 2.8 },
      ),
    );
  };
  const rim = Array.from({ length: 15 }, (_, i) => edge(tailEnd + ((nose - tailEnd) * i) / 14));
  const bump = (x, y, r) =>
    plate(
      sp([
        [x - r * 1.6, y + r], [x - r * 1.4, y - r], [x, y - r * 1.8], [x + r * 1.4, y - r], [x + r * 1.6, y + r],
        [x, y + r * 1.5],
      ]),
      black,
      { s: 4 },
    ) + eye(x, y - r * 0.2, r);
  const mast = sp([[-144, -68], [-196, -70], [-222, -126], [-196, -196], [-150, -224]], false);
  return {
    id: 'elite_zebra', name: '斑馬線魟', size: 'medium', face: [60, -90], view: [-260, -270, 460, 290],
    sockets: { addon: [6, -74], BodyArea: [-130, -146, 290, 144], head: [10, -256], fire_1: [130, -70], aimTarget: [360, -60] },
    parts: [
      part(
        'body', 'root', [0, -20],
        plate(sp([...rim.map(each => each[0]), ...rim.map(each => [each[1][0], each[1][1] + 5]).reverse()]), M.gun, {
          s: 0, h: 0,
        }),
      ),
      ...Array.from({ length: count }, (_, i) => stripe(i)),
      part(
        'tail', 'body', [-146, mid],
        rod(mast, M.gun, 11) + line(mast, M.buoy, 11, 'stroke-dasharray="16 20" style="stroke-linecap:butt"'),
      ),
      part(
        'signal', 'tail', [-152, -226],
        rod('M-154-224Q-132-234-122-226', M.gun, 6)
          + plate(box(-150, -232, 56, 98, 9), M.gun, { s: 5, h: 2.4 })
          + plate(circ(-122, -162, 18), '#24304A', { s: 0, h: 0, ow: 2.6 })
          + path(circ(-122, -173, 4), PAL.state.heal)
          + line('M-122-167v11M-122-156l-6 9M-122-156l7 8M-130-160l8-6 8 5', PAL.state.heal, 3.6)
          + eye(-122, -206, 13),
      ),
      part(
        'face', 'body', [104, mid],
        plate(sp([[86, -96], [122, -94], [150, -70], [124, -46], [84, -42], [96, -68]]), white, { s: 6 })
          + line('M143-62Q128-54 114-56', INK, 3)
          + bump(96, -94, 10)
          + bump(126, -82, 8),
      ),
    ],
  };
};

/** Boss: the last train of the night is an eel that wears twelve carriages. It coils back into the distance. */
const lasttrain = () => {
  const blue = '#3F6FB0', cream = '#F3EFE2', gold = '#FFE08A', fin = '#48A89A', tail = '#2C4F8A';
  const big = { s: 12, h: 3.2, ow: 5 };
  // Middle, length, height and slope of each carriage behind the second, whose joint lies nearer to the head.
  const coil = [
    [-76, -106, 138, 142, 2, 0, -106],
    [-204, -142, 118, 132, 32, -146, -112],
    [-270, -238, 104, 122, 82, -252, -186],
    [-232, -342, 104, 112, -56, -262, -296],
    [-132, -398, 108, 104, -12, -186, -384],
    [-20, -404, 108, 97, 5, -76, -406],
    [88, -398, 104, 90, -6, 36, -399],
    [178, -434, 92, 82, -52, 140, -406],
    [190, -520, 84, 74, 76, 196, -476],
    [122, -578, 84, 66, 18, 166, -562],
  ];
  const carriage = (x, y, length, height, slope, fitting = '') => {
    const [l, h] = [length / 2, height / 2], panes = length > 120 ? 3 : 2, pane = length / (panes + 0.9);
    const wave = times(
      3,
      i => `Q${-l + (length * (i + 0.3)) / 3} ${-h - height * 0.24} ${-l + (length * (i + 1)) / 3} ${-h - height * 0.06}`,
    );
    return at(
      x, y,
      (slope === 82 ? '' : plate(`M${-l} ${-h - height * 0.06}${wave}V0H${-l}Z`, fin, { s: 4, h: 2, ow: 4.4 }))
        + plate(box(-l, -h, length, height, height * 0.2), blue, {
          ...big, s: height * 0.09,
          in:
            path(`M${-l} ${h * 0.38}h${length}v${h * 0.22}h${-length}z`, cream)
            + path(`M${-l} ${h * 0.7}h${length}v${h * 0.4}h${-length}z`, tail),
        })
        + times(panes, i =>
          plate(box((-pane * panes) / 2 + pane * (i + 0.1), -h * 0.62, pane * 0.8, h * 0.78, 5), gold, {
            s: 0, h: 0, ow: 3.6,
            in: path(
              `M${(-pane * panes) / 2 + pane * (i + 0.1)} ${-h * 0.1}l${pane * 0.5} ${-h * 0.6}h${pane * 0.2}`
                + `l${-pane * 0.5} ${h * 0.6}z`,
              '#FFFFFF', 'opacity=".6"',
            ),
          }),
        )
        + fitting,
      1, slope,
    );
  };
  const bellows = (x, y, r) =>
    plate(circ(x, y, r), M.gun, { s: 5, ow: 4.4 })
    + line(`M${x - r * 0.4} ${y - r * 0.8}v${r * 1.6}M${x + r * 0.1} ${y - r * 0.95}v${r * 1.9}`, INK, 3, 'opacity=".5"');
  const wheel = (n, x, parent) =>
    part(
      `wheel_${n}`,
      parent, [x, -19],
      plate(circ(x, -19, 19), M.gun, { s: 5, ow: 4.4 })
        + plate(circ(x, -19, 9), M.steel, { s: 2, ow: 3 })
        + line(`M${x - 15}-19h30`, INK, 3),
    );
  const cars = coil.map(([x, y, length, height, slope, jx, jy], i) =>
    part(
      `car_${i + 3}`,
      i ? `car_${i + 2}` : 'body',
      [jx, jy],
      bellows(jx, jy, height * 0.4)
        + carriage(
          x, y, length, height, slope,
          i
            ? ''
            : hazard(-69, 54, 138, 14)
                + plate(box(34, 8, 30, 34, 3), M.rust, { s: 4, ow: 3.6 })
                + bolt(40, 14, 3)
                + bolt(58, 36, 3),
        ),
    ),
  );
  const door = (n, x, parent) => [
    part(
      `inside_${n}`,
      parent, [x, -100],
      plate(box(x - 21, -154, 42, 104, 4), '#33243F', {
        s: 0, h: 0, ow: 4,
        in:
          path(box(x - 21, -154, 42, 26, 0), gold, 'opacity=".75"')
          + line(`M${x - 8}-154v20M${x + 8}-154v20`, INK, 3)
          + line(circ(x - 8, -128, 5) + circ(x + 8, -128, 5), cream, 3),
      }),
    ),
    part(
      `door_${n}`,
      parent, [x, -100],
      plate(box(x - 21, -154, 42, 104, 4), cream, { s: 5, ow: 4, in: path(box(x - 21, -72, 42, 10, 0), M.coral) })
        + plate(box(x - 14, -146, 28, 40, 4), gold, { s: 0, h: 0, ow: 3.4 })
        + line(`M${x}-104v50`, INK, 3),
    ),
  ];
  return {
    id: 'boss_lasttrain', name: '末班海鰻', size: 'boss', face: [226, -150, 1.8], view: [-370, -690, 780, 720],
    sockets: {
      addon: [60, -110], BodyArea: [-150, -230, 500, 230], head: [60, -690], aimTarget: [640, -140], fire_1: [286, -196],
      fire_2: [330, -110],
    },
    parts: [
      part(
        'tail', 'car_12', [84, -590],
        plate(
          sp([[96, -618, 1], [30, -634], [-40, -672, 1], [-70, -626], [-84, -570, 1], [-20, -580], [40, -570], [86, -556, 1]]),
          fin,
          { ...big, s: 10 },
        ) + groove('M70-592L-50-640M70-586L-66-610M70-580L-60-584', 4),
      ),
      ...cars.toReversed(),
      part('body', 'root', [70, -30], bellows(150, -106, 62) + carriage(72, -108, 146, 152, 0)),
      ...door(2, 72, 'body'),
      ...door(3, -84, 'car_3'),
      wheel('a', -116, 'car_3'),
      wheel('b', -40, 'car_3'),
      wheel('c', 32, 'body'),
      wheel('d', 108, 'body'),
      part(
        'throat', 'front', [200, -100],
        plate(sp([[170, -150, 1], [250, -140], [312, -130, 1], [290, -92], [230, -66], [170, -56, 1]]), '#5A2B43', {
          s: 0, h: 0, ow: 0,
        }),
      ),
      part(
        'jaw', 'front', [172, -84],
        times(4, i =>
          path(
            `M${222 + i * 24} ${-98 - i * 4}l7-20 9 18z`,
            '#FFFDF4',
            `stroke="${INK}" stroke-width="3.4" stroke-linejoin="round"`,
          ),
        )
          + plate(
            sp([[150, -96], [206, -92], [262, -98], [332, -118, 1], [326, -82], [286, -50], [226, -32], [168, -36], [142, -62]]),
            tail,
            {
              ...big, s: 12,
              in:
                path(sp([[150, -66], [220, -66], [290, -84], [340, -110], [340, 0], [150, 0]]), cream)
                + hazard(130, -50, 210, 16),
            },
          )
          + plate(circ(172, -84, 13), M.steel, { s: 3, ow: 4 })
          + bolt(172, -84, 4),
      ),
      part(
        'front', 'body', [150, -108],
        times(5, i =>
          path(
            `M${206 + i * 26} ${-128 - i * 1}l8 22 9-21z`,
            '#FFFDF4',
            `stroke="${INK}" stroke-width="3.4" stroke-linejoin="round"`,
          ),
        )
          + plate(sp([[146, -206, 1], [176, -236], [206, -226], [238, -250], [250, -214, 1], [200, -190, 1]]), fin, {
            ...big, s: 6,
          })
          + plate(
            sp([
              [140, -190, 1], [196, -216], [262, -214], [318, -182], [352, -136, 1], [318, -122], [252, -120], [206, -108],
              [184, -84], [140, -76, 1],
            ]),
            blue,
            {
              ...big, s: 15,
              in: path(
                sp([
                  [130, -112], [180, -114], [230, -142], [300, -144], [360, -148], [360, -132], [300, -128], [230, -124],
                  [190, -92], [130, -92],
                ]),
                cream,
              ),
            },
          )
          + plate(sp([[250, -206, 1], [286, -196], [318, -166, 1], [286, -158], [248, -160, 1]]), '#2A3354', {
            s: 0, h: 0, ow: 4,
            in: path('M258-150l26-60h14l-26 60z', M.glass, 'opacity=".8"'),
          })
          + groove('M158-184v70M172-190v74', 5)
          + eye(216, -160, 15),
      ),
      part(
        'headlight', 'front', [268, -214],
        plate(sp([[238, -210, 1], [240, -240], [266, -252], [290, -240], [300, -206, 1], [270, -200]]), M.gun, { ...big, s: 7 })
          + eye(273, -224, 19),
      ),
    ],
  };
};

export const SUNKEN_CITY = [manhole(), zebra(), lasttrain()];
