// Second outfits of the first six: the rain shift, harvest day, the quilt, Sunday, the long swell and the banquet.
// Same spaces as pilot.mjs. A garment is the whole torso: outfit.dress draws it, outfit.sleeve and outfit.shoe fit the limbs.
import { PAL, INK, LW, ramp, mix, rp, sp, taper, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { ARMS as STANCES, EXTRA as EYEWEAR, HAIR as CUTS, mass, ring, near, far, sides, tube, neckLayer } from '../pilot.mjs';

const M = PAL.material, B = PAL.base;
const SMALL = { s: 4, h: 1.8, ow: 2.8 }, FLAT = { s: 0, h: 0, ow: 2.4 };
const STRAW = '#EBC878', WOOD = '#B9804F', SKY = '#BFE0F0';

// ---- what every wardrobe needs ---------------------------------------------------
/** The same on both sides of her: points of the left one, from the top down. */
export const even = (left, cx = 2) =>
  sp([
    ...left,
    ...left
      .filter(([x]) => x !== cx)
      .toReversed()
      .map(([x, y, c]) => [2 * cx - x, y, c]),
  ]);

export const both = draw => draw(-1) + draw(1);

/** Folds that fall from the waist: [x at the top, x at the hem]. */
export const folds = (c, top, hem, xs) =>
  xs.map(([a, b]) => path(taper([[a, top], [(a + b) / 2, (top + hem) / 2], [b, hem]], 1, 8, 5), ramp(c).shade)).join('');

/** What is held by the small figure, whose body is short, keeps its own proportions. */
export const upright =
  (draw, size = 1.4) =>
  (s, w) =>
    at(0, 0, draw(s, w), [+(size / 1.06).toFixed(3), +(size / 0.74).toFixed(3)]);

const toe = m => (m > 0 ? 62 : 46);
/** The lower leg over a low shoe; without an outline where the upper one goes on. */
const shin = (x, c) => {
  const R = c.line ? c : ramp(c), leg = [[x + 0.5, 1000, 42], [x, 1060, 41], [x, 1150, 41]];
  return (
    plate(tube(leg), R, { s: 13, h: 0, ow: 0 })
    + sides(leg)
      .map(side => line(sp(side, false), R.line, 3 * LW.k))
      .join('')
  );
};

export const SHOES = {
  /** Rubber boots: no laces, a wide top. */
  wellies: (x, m, c, trim) => {
    const X = v => x + v * m, t = toe(m);
    return (
      plate(
        rp([
          [X(-42), 926, 8], [X(40), 926, 8], [X(34), 1060, 20], [X(34), 1112, 16], [X(t), 1138, 20], [X(t + 8), 1178, 12],
          [X(-36), 1178, 10], [X(-34), 1060, 20],
        ]),
        c,
        { s: 11, h: 4 },
      )
      + plate(box(x - 45, 918, 90, 26, 10), trim, { s: 5, h: 2 })
      + plate(rp([[X(-38), 1168, 5], [X(t + 10), 1168, 8], [X(t + 8), 1190, 6], [X(-38), 1190, 6]]), trim, { s: 4, h: 2 })
    );
  },
  /** Two clouds. */
  clouds: leg => (x, m, c) => {
    const X = v => x + v * m, t = toe(m);
    return (
      shin(x, leg)
      + plate(tube([[x, 992, 58], [x, 1050, 50], [x, 1130, 50]]), mix(c, '#FFFFFF', 0.4), { s: 6, h: 2 })
      + plate(
        sp([
          [X(-46), 1190, 1], [X(-58), 1160], [X(-34), 1130], [X(-6), 1112], [X(24), 1126], [X(t - 4), 1128], [X(t + 22), 1160],
          [X(t + 12), 1190, 1],
        ]),
        c,
        { s: 9, h: 3 },
      )
      + line(`M${X(t - 26)} 1160q${m * 5} 6 ${m * 10} 0M${X(t - 4)} 1160q${m * 5} 6 ${m * 10} 0`, INK, 3)
    );
  },
  /** Low shoes; what is above them has the colour of her legs, and her socks are turned down. */
  low: (leg, sock = B.foam) => (x, m, c) => {
    const X = v => x + v * m, t = toe(m);
    return (
      shin(x, leg)
      + plate(tube([[x, 992, 54], [x, 1050, 47], [x, 1130, 46]]), sock, { s: 6, h: 2 })
      + line(`M${x - 24} 1014H${x + 24}`, ramp(sock).shade, 4)
      + plate(
        rp([[X(-34), 1118, 8], [X(22), 1124, 14], [X(t), 1146, 16], [X(t + 6), 1178, 8], [X(-36), 1178, 8]]),
        c,
        { s: 7, h: 2.4 },
      )
      + plate(rp([[X(-38), 1172, 4], [X(t + 8), 1172, 6], [X(t + 6), 1190, 5], [X(-38), 1190, 5]]), B.foam, { s: 3, h: 0 })
    );
  },
};

/** Rolled up above the elbow, over a bare arm. */
export const rolled = (colour, pattern = () => '') => ({
  bands: () => '',
  over: (across, S, E, W, mid) =>
    plate(tube([[...S, 62], [...mid(S, E, 0.4), 74], [...mid(S, E, 0.8), 72]], 0.42), colour, {
      s: 8, h: 2.4, in: pattern(S, E),
    }) + plate(across(S, E, 0.7, 0.86, 82), mix(colour, '#FFFFFF', 0.3), SMALL),
});

const hips = c =>
  plate(sp([[-66, 402, 1], [-104, 470], [-112, 560, 1], [0, 590], [114, 556, 1], [106, 466], [68, 398, 1]]), c, { s: 12, h: 3 });

/** A collar that lies flat, and perhaps a scarf under it. */
export const collar = c =>
  plate(sp([[2, 214, 1], [-34, 140, 1], [-76, 156], [-66, 214, 1], [-26, 242, 1]]), c, { s: 5, h: 2 })
  + plate(sp([[2, 214, 1], [40, 138, 1], [80, 154], [70, 212, 1], [30, 242, 1]]), c, { s: 5, h: 2 });

export const scarf = c =>
  plate(sp([[0, 226, 1], [-36, 292], [-26, 326, 1], [-4, 292], [8, 250, 1]]), c, SMALL)
  + plate(sp([[6, 226, 1], [42, 288], [36, 332, 1], [12, 298], [0, 250, 1]]), c, SMALL)
  + plate(rp([[-14, 214], [20, 214], [15, 246], [-9, 246]], 7), c, SMALL);

// ---- Mio: the first rain is due any year now ------------------------------------------
const raincoat = s => {
  const c = s.outfit.main, R = ramp(c);
  return (
    plate(even([[2, 92], [-50, 96], [-102, 128], [-110, 176], [-60, 196, 1]]), c, { s: 9, h: 3 })
    + path(even([[2, 112], [-40, 116], [-80, 146], [-74, 178]]), R.deep)
    + neckLayer(s, 276)
    + plate(
      even([
        [2, 216, 1], [-34, 146, 1], [-100, 170], [-118, 208], [-100, 280], [-110, 430], [-150, 640], [-172, 764, 1], [-90, 788],
        [2, 794],
      ]),
      c,
      {
        s: 15, h: 4,
        in:
          folds(c, 380, 790, [[-60, -110], [-30, -46], [44, 66], [72, 128]])
          + line(sp([[-190, 728], [-90, 754], [2, 760], [94, 754], [194, 728]], false), B.foam, 20)
          + line(sp([[-130, 400], [2, 418], [134, 400]], false), R.shade, 5),
      },
    )
    + line('M2 232V792', INK, 3)
    + line('M14 240V790', R.shade, 4)
    + [290, 400, 510, 620].map(y => plate(circ(2, y, 8), B.coral, { s: 2, h: 1.2, ow: 2.6 })).join('')
    + both(m =>
      plate(
        rp([[2 + m * 42, 500], [2 + m * 104, 488], [2 + m * 112, 530], [2 + m * 46, 544]], 6),
        mix(c, '#FFFFFF', 0.25), SMALL,
      ),
    )
    + collar(M.navy)
    + scarf(s.outfit.accent)
  );
};

const DOME = sp([
  [-214, 0, 1], [-190, -84], [-104, -146], [0, -164], [104, -146], [190, -84], [214, 0, 1], [172, -22], [130, 2, 1], [66, -20],
  [0, 4, 1], [-66, -20], [-130, 2, 1], [-172, -22],
]);

/** Nobody has had the heart to take the label off. */
const canopy = () =>
  path(DOME, '#DDF6F6', 'opacity=".34"')
  + path(sp([[-176, -40, 1], [-150, -96], [-90, -134, 1], [-110, -84], [-124, -34, 1]]), '#FFFFFF', 'opacity=".7"')
  + path(sp([[120, -30, 1], [112, -90], [84, -130, 1], [104, -124], [134, -94], [146, -34, 1]]), '#FFFFFF', 'opacity=".5"')
  + line('M0-164Q-100-120-130 0M0-164Q-30-100 0 2M0-164Q100-120 130 0', M.teal, 3, 'opacity=".7"')
  + line(DOME, INK, 4.4)
  + line('M0-166V-182', INK, 10)
  + line('M0-166V-182', B.coral, 5);

const umbrella = drop => () =>
  at(
    4, 16,
    rod(`M0-${drop}V44`, M.steel, 6)
      + line('M0 40V84Q0 108 22 108T42 84', INK, 16)
      + line('M0 40V84Q0 108 22 108T42 84', B.coral, 10)
      + at(0, -drop, canopy(), [1, 0.86], 8)
      + line('M42 84Q50 104 58 112', INK, 2.6)
      + at(
        60, 112,
        plate(rp([[-14, 0], [14, 0], [18, 10], [18, 48], [-18, 48], [-18, 10]], 3), '#F3DFB4', SMALL)
          + path(circ(0, 9, 4), B.coral)
          + line('M-9 24h18M-9 34h12', '#8A7350', 3),
        1, 4,
      ),
    1, -17,
  );

// ---- Wren: where she comes from, the sea is yellow --------------------------------------
const ear = (x, y, r, k = 1) =>
  at(
    x, y,
    line('M-6-58L-12-96M0-62V-104M6-58L13-96', INK, 5)
      + line('M-6-58L-12-96M0-62V-104M6-58L13-96', STRAW, 2.2)
      + plate(sp([[0, 8, 1], [-15, -10], [-16, -40], [0, -70, 1], [16, -40], [15, -10]]), '#E9B448', {
        s: 4, h: 2, ow: 2.6,
        in: line('M0 8V-66M-18-4L0 8L18-4M-18-22L0-10L18-22M-18-40L0-28L18-40', '#A8712E', 3),
      }),
    k, r,
  );

const sheaf = () => {
  const fan = [-5, 5, -4, 4, -3, 3, -2, 2, -1, 1, 0];
  const tip = i => [i * 27, -236 + Math.abs(i) * 14 + (i % 2 ? 26 : 0)];
  return at(
    6, 26,
    fan.map(i => line(`M${i * 7} 130L${i * 3} 0L${tip(i)[0]} ${tip(i)[1]}`, INK, 9)).join('')
      + fan.map(i => line(`M${i * 7} 130L${i * 3} 0L${tip(i)[0]} ${tip(i)[1]}`, i % 2 ? STRAW : '#D9A94E', 5)).join('')
      + fan.map(i => ear(...tip(i), i * 7, 1.12)).join('')
      + plate(rp([[-30, -18], [30, -18], [32, 12], [-32, 12]], 7), B.coral, SMALL),
    0.98, -3,
  );
};

const checks = (c, x0 = -130, x1 = 130, y0 = 140, y1 = 560) =>
  line(times(9, i => `M${x0 + i * 32} ${y0}V${y1}`), c, 7, 'opacity=".75"')
  + line(times(13, i => `M${x0} ${y0 + 14 + i * 32}H${x1}`), c, 7, 'opacity=".75"');

const dungarees = s => {
  const o = s.outfit, R = ramp(o.main);
  return (
    neckLayer(s, 276)
    + plate(
      even([[2, 212, 1], [-34, 146, 1], [-96, 170], [-112, 204], [-90, 262], [-80, 340], [-86, 440, 1]]), o.inner,
      { s: 11, h: 3, in: checks('#FFFFFF') },
    )
    + hips(o.main)
    + plate(even([[-62, 290, 1], [-70, 350], [-82, 430], [-90, 466, 1]]), o.main, {
      s: 9, h: 3, in: line('M-100 420H110', R.deep, 3),
    })
    + [[-1, -58], [1, 62]]
      .map(([m, x]) => plate(tube([[x * 1.04, 156, 22], [x, 230, 22], [x * 0.86, 308, 22]]), o.accent, { s: 4, h: 1.5, ow: 2.6 }))
      .join('')
    + both(m => plate(circ(2 + m * 50, 306, 9), M.brass, { s: 2, h: 1.2, ow: 2.6 }))
    + at(-8, 352, ear(0, 0, -16, 0.62) + ear(20, 4, 6, 0.62) + ear(38, 6, 26, 0.56))
    + plate(rp([[-36, 344], [42, 344], [38, 408], [2, 418], [-32, 408]], 6), mix(o.main, '#FFFFFF', 0.16), {
      ...SMALL, in: line('M-40 358H46', o.accent, 4),
    })
    + plate(sp([[2, 214, 1], [-34, 140, 1], [-76, 156], [-66, 214, 1], [-26, 242, 1]]), o.inner, { s: 5, h: 2 })
    + plate(sp([[2, 214, 1], [40, 138, 1], [80, 154], [70, 212, 1], [30, 242, 1]]), o.inner, { s: 5, h: 2 })
  );
};

/** One screw was left over. It went into the hat band. */
const strawhat = () =>
  at(
    2, 0,
    plate(sp([[-200, -52], [-150, -92], [0, -112], [150, -92], [204, -48], [150, -36], [0, -56], [-146, -38]]), STRAW, {
      s: 10, h: 3,
      in: line(
        sp([[-190, -56], [0, -92], [194, -52]], false) + sp([[-170, -46], [0, -76], [174, -44]], false), '#C79A4C', 3,
      ),
    })
      + plate(sp([[-92, -84, 1], [-88, -140], [-60, -178], [0, -190], [62, -178], [90, -138], [96, -82, 1], [0, -104]]), STRAW, {
        s: 12, h: 3,
        in:
          line(sp([[-96, -130], [0, -152], [98, -128]], false) + sp([[-90, -154], [0, -174], [92, -152]], false), '#C79A4C', 3)
          + line(sp([[-100, -96], [0, -118], [104, -94]], false), B.coral, 24),
      })
      + at(
        58, -116,
        plate(rp([[-7, 0], [7, 0], [5, 42], [0, 52], [-5, 42]], 2), M.steel, {
          ...FLAT, in: line('M-9 12l18-6M-9 22l18-6M-9 32l18-6', INK, 2.2),
        })
          + plate(rp([[-18, -15], [18, -15], [18, 1], [-18, 1]], 5), M.steel, SMALL)
          + line('M-7-8h14', INK, 3),
        1, 24,
      ),
    1, -4,
  );

// ---- Yun: the sleeves were sewn on later ------------------------------------------------
const cloud = (x, y, k, c = '#FFFFFF') =>
  at(x, y, path(sp([[-34, 14, 1], [-40, -2], [-22, -12], [-8, -24], [14, -18], [30, -10], [40, 6], [32, 14, 1]]), c), k);

/** One square of down: light above, heavy below. */
const puff = (x, y, w, h) =>
  path(
    sp(
      [
        [x + 22, y + h * 0.5], [x + 30, y + 34], [x + w * 0.5, y + 24], [x + w * 0.7, y + 34, 1], [x + w * 0.4, y + 44],
        [x + 40, y + h * 0.6, 1],
      ],
    ),
    '#FFFFFF', 'opacity=".38"',
  )
  + path(
      sp([[x + 6, y + h, 1], [x + w * 0.5, y + h - 24], [x + w - 26, y + h * 0.6], [x + w, y, 1], [x + w, y + h, 1]]), '#7C78B8',
      'opacity=".26"',
    );

const quilt = s => {
  const c = s.outfit.main, seam = ramp(c).shade;
  const d = even([
    [2, 170], [-50, 150], [-112, 168], [-146, 226], [-150, 300], [-160, 400], [-176, 520], [-196, 660], [-204, 790],
    [-190, 838, 1],
    [-150, 868], [-98, 842, 1], [-48, 872], [2, 846, 1],
  ]);
  return (
    plate(d, c, {
      s: 18, h: 5,
      in:
        [
          [-150, 250, 300, 150, SKY], [2, 400, 210, 150, SKY], [-210, 550, 212, 150, SKY], [2, 700, 212, 190, SKY],
          [-210, 250, 212, 150, '#F7C6D4'], [2, 550, 212, 150, '#FFE3A3'], [-210, 700, 212, 190, '#F7C6D4'],
        ]
          .map(([x, y, w, h, f]) => path(box(x, y, w, h, 0), f))
          .join('')
        + [0, 1, 2, 3, 4].map(i => [-1, 0].map(k => puff(k * 208 + 2, 100 + i * 150, 208, i === 4 ? 170 : 150)).join('')).join('')
        + [[-84, 330, 1], [92, 480, 1.1], [-100, 630, 1.15], [104, 780, 1.2], [92, 330, 0.9]].map(a => cloud(...a)).join('')
        + line('M2 150V880M-240 250Q0 264 240 250M-240 400Q0 416 240 400M-240 550Q0 568 240 550M-240 700Q0 720 240 700', seam, 9)
        + line(
            'M2 150V880M-240 250Q0 264 240 250M-240 400Q0 416 240 400M-240 550Q0 568 240 550M-240 700Q0 720 240 700', INK, 2.6,
            'stroke-dasharray="12 9"',
          )
        + path(sp([[130, 200, 1], [210, 300], [240, 900, 1], [150, 900, 1], [170, 600]]), seam, 'opacity=".6"'),
    })
    + plate(sp([
      [-96, 182], [-108, 140], [-60, 116], [2, 126], [66, 114], [112, 138], [100, 182], [52, 206], [2, 200], [-48, 206],
    ]), s.outfit.trim, {
      s: 10, h: 3.4, in: line('M-60 118Q-70 160-50 206M2 124V204M64 116Q76 160 54 206', ramp(s.outfit.trim).shade, 4),
    })
    + at(
        150, 826,
        plate(rp([[-16, 0], [16, -4], [18, 46], [-14, 48]], 3), B.foam, SMALL) + line('M-7 14h14M-7 24h14M-6 34h8', B.coral, 3),
      )
  );
};

const pillow = () =>
  at(
    40, -58,
    plate(
      sp([[-118, -62, 1], [-60, -76], [0, -70], [60, -78], [120, -66, 1], [112, 0], [122, 66, 1], [60, 74], [0, 80], [-62, 74],
        [-122, 62, 1], [-110, 0]]),
      '#FFFFFF',
      {
        s: 13, h: 3,
        in: line('M-92-84V90M92-84V90', B.buoy, 8)
        + line('M-36-8q12 10 24 0M16-8q12 10 24 0', INK, 4.4)
        + line('M-4 16q6 6 12 0', INK, 3.6)
          + path(circ(-46, 14, 12, 7) + circ(50, 14, 12, 7), '#FFB3C7', 'opacity=".8"'),
      },
    ),
    1, -6,
  );

/** With this on, nobody sees that she is asleep. */
const sleepmask = s =>
  at(
    2, -74,
    line(sp([[-98, 22], [-60, -4], [64, -4], [102, 22]], false), INK, 14)
      + line(sp([[-98, 22], [-60, -4], [64, -4], [102, 22]], false), B.buoy, 8)
      + plate(sp([
        [-74, 0], [-66, -30], [-30, -40], [0, -36], [34, -40], [70, -30], [78, 0], [56, 26], [20, 22], [2, 8], [-16, 22],
        [-52, 26],
      ]), s.outfit.band, {
        s: 7, h: 2.6,
      })
      + [[-36, 0], [40, 0]]
        .map(
          ([x, y]) =>
            path(circ(x, y - 6, 21, 17), '#FFFFFF', `stroke="${INK}" stroke-width="3.4"`)
            + path(circ(x + 2, y - 5, 10, 12), '#8A5FD6')
            + path(circ(x + 2, y - 5, 5, 7), INK)
            + path(circ(x - 2, y - 10, 3.6), '#FFFFFF'),
        )
        .join(''),
    1, -3,
  );

// ---- Sable: uniform for use off duty --------------------------------------------------------
/** The front edge of a coat that only hangs from her shoulders; the near one lies on her arm. */
const drape = (c, m) =>
  plate(
    sp([
      [2 + m * 42, 136, 1], [2 + m * 112, 154], [2 + m * 158, 212], [2 + m * 178, 340], [2 + m * 184, 470, 1], [2 + m * 156, 380],
      [2 + m * 132, 280], [2 + m * 104, 216], [2 + m * 76, 196], [2 + m * 62, 256, 1], [2 + m * 36, 190],
    ]),
    c,
    { s: 8, h: 3 },
  ) + plate(circ(2 + m * 104, 184, 8), M.brass, SMALL);

const cape = s => {
  const c = s.outfit.cape, R = ramp(c);
  return plate(even([
    [-44, 146, 1], [-124, 160], [-164, 226], [-180, 420], [-200, 640], [-206, 806, 1], [-100, 826], [2, 832],
  ]), c, {
    s: 16, h: 4,
    in: path(even([[-40, 150, 1], [-112, 240], [-122, 840, 1]]), R.deep)
    + path('M-230 770h460v16h-460z', R.shade)
    + [460, 560, 660].map(y => path(circ(-152, y, 8), M.brass) + path(circ(156, y, 8), M.brass)).join(''),
  });
};

const sunday = s => {
  const o = s.outfit, K = ramp(o.main), S = ramp(o.bottom);
  const stitch = x => line(times(8, i => `M${x - 7} ${250 + i * 24}q7 12 14 0`), K.shade, 4);
  return (
    plate(
      even([[-62, 410, 1], [-96, 500], [-128, 680], [-160, 900], [-172, 1010, 1], [-88, 1034], [2, 1040]]), o.bottom,
      {
        s: 16, h: 4,
        in:
          [[-44, -120], [-22, -60], [2, 2], [26, 64], [48, 124]].map(([a, b]) => line(`M${a} 430L${b} 1040`, S.deep, 4)).join('')
          + [[-34, -92], [-10, -30], [14, 32], [38, 94]].map(
              ([a, b]) => path(taper([[a, 440], [(a + b) / 2, 740], [b, 1040]], 1, 16, 24), S.shade, 'opacity=".7"'),
            ).join('')
          + line(sp([[-190, 960], [-90, 990], [2, 996], [94, 990], [194, 960]], false), B.foam, 12)
          + line(sp([[-190, 934], [-90, 964], [2, 970], [94, 964], [194, 934]], false), B.coral, 7),
      },
    )
    + neckLayer(s, 276)
    + plate(
      even([[-40, 148, 1], [-104, 172], [-122, 212], [-100, 280], [-94, 380], [-104, 446], [-92, 480, 1], [2, 488]]), o.main,
      {
        s: 13, h: 3.4,
        in: [-56, 2, 60].map(stitch).join('')
        + line('M-30 240V450M-82 250V450M34 240V450M88 250V450', K.shade, 3)
        + path('M-130 446h270v50h-270z', K.shade)
        + line(times(14, i => `M${-104 + i * 16} 452v30`), K.deep, 3),
      },
    )
    + plate(sp([[-40, 176], [-46, 136], [-34, 116, 1], [2, 126], [46, 114, 1], [56, 136], [50, 176], [4, 192]]), o.main, {
      s: 7, h: 2.4, in: line('M-26 120V186M-8 124V190M12 124V190M30 120V186', K.shade, 3.4),
    })
    + both(m => drape(o.cape, m))
  );
};

/** She has always made two cups. */
const cups = () =>
  at(
    -4, 66,
    line('M0-34Q-54-20-58 20M0-34Q56-20 62 20', INK, 9)
      + line('M0-34Q-54-20-58 20M0-34Q56-20 62 20', WOOD, 4.4)
      + [[-32, B.coral], [36, B.foam]]
        .map(([x, c]) =>
          at(
            x, 12,
            line('M-6-42q-8-10 0-20t0-18', B.foam, 4.4, 'opacity=".85"')
              + plate(rp([[-27, -30], [27, -30], [21, 48], [-21, 48]], 4), c, {
                  s: 6, h: 2, in: path(box(-30, -4, 60, 24, 0), M.navy),
                })
              + plate(box(-30, -38, 60, 12, 5), B.foam, SMALL),
          ),
        )
        .join('')
      + plate(rp([[-74, 40], [78, 40], [70, 70], [-66, 70]], 6), WOOD, SMALL),
    1.05,
  );

const beret = s =>
  at(
    -6, -4,
    line('M-20-170l-4-20', INK, 11)
      + line('M-20-170l-4-20', s.outfit.accent, 6)
      + plate(sp([
        [-96, -60, 1], [-140, -96], [-128, -142], [-60, -176], [20, -174], [84, -142], [104, -88], [100, -56, 1], [0, -92],
      ]), s.outfit.accent, {
        s: 13, h: 3.4, in: path(
          sp([[-140, -100], [-60, -124], [20, -120], [96, -84], [100, -50], [0, -90], [-96, -50]]), ramp(s.outfit.accent).shade,
          'opacity=".5"',
        ),
      })
      + plate(sp([[-98, -66, 1], [0, -100], [104, -62, 1], [102, -46, 1], [0, -82], [-96, -48, 1]]), ramp(s.outfit.accent).deep, {
          s: 3, h: 1.6,
        })
      + at(46, -112, plate(circ(0, 0, 17), M.brass, SMALL) + line('M0-10V10M-8 3q8 9 16 0', INK, 3)),
  );

// ---- Tamsin: a jellyfish shirt has a jellyfish on it ---------------------------------------------
const jelly = c =>
  line('M-40 8Q-52 44-36 74T-44 124M-14 12Q-24 56-10 84T-16 140M14 12Q4 56 18 84T12 140M40 8Q30 44 46 74T38 124', c, 8)
  + path(
      sp([[-58, 14, 1], [-56, -34], [0, -70], [56, -34], [58, 14, 1], [38, 4], [20, 16, 1], [0, 4], [-20, 16, 1], [-38, 4]]), c,
    )
  + path(sp([[-36, -14], [-30, -38], [-6, -52, 1], [-16, -28]]), '#FFFFFF');

const rashguard = s => {
  const o = s.outfit, S = ramp(o.bottom);
  return (
    plate(even([[-64, 402, 1], [-100, 480], [-122, 600], [-134, 716, 1], [-70, 728], [-14, 716, 1], [2, 560, 1]]), o.bottom, {
      s: 14, h: 3.4,
      in:
        path(
          sp(
            [[-150, 640], [-96, 590], [-40, 640], [10, 600, 1], [60, 640], [110, 590], [150, 640], [150, 760, 1], [-150, 760, 1]],
          ),
          B.coral,
        )
        + line(sp([[-150, 628], [-96, 578], [-40, 628], [10, 588, 1], [60, 628], [110, 578], [150, 628]], false), B.foam, 9)
        + line('M2 420V570', S.deep, 3),
    })
    + plate(even([[2, 150], [-40, 140, 1], [-100, 170], [-112, 206], [-86, 262], [-68, 330], [-72, 420, 1], [2, 432]]), o.main, {
      s: 12, h: 3,
      in:
        path(sp([[-130, 130, 1], [-60, 130, 1], [-96, 260], [-84, 440, 1], [-130, 440, 1]]), o.trim)
        + path(sp([[134, 130, 1], [64, 130, 1], [100, 260], [88, 440, 1], [134, 440, 1]]), o.trim)
        + at(2, 322, jelly(B.foam), 0.84),
    })
    + plate(even([[2, 176], [-38, 166], [-40, 112, 1], [2, 126]]), o.main, { s: 6, h: 2.4 })
    + at(0, 250, EYEWEAR.visor(s), 0.74)
    + plate(rp([[-30, 414], [34, 414], [30, 428], [-26, 428]], 3), B.foam, FLAT)
    + line('M-6 422L-22 470M8 422L26 466', INK, 8)
    + line('M-6 422L-22 470M8 422L26 466', B.foam, 4)
  );
};

/** Longer than the last one: so is the wait. */
const longboard = () =>
  plate(
    sp([[0, -420, 1], [52, -350], [76, -160], [80, 260], [66, 620], [34, 760], [0, 790, 1], [-34, 760], [-66, 620], [-80, 260],
      [-76, -160], [-52, -350]]),
    B.foam,
    {
      s: 16, h: 4,
      in:
        path('M-7-430h14v1230h-14z', WOOD)
        + path(sp([[-100, -240], [-40, -290], [10, -230], [50, -190], [100, -240], [100, -440, 1], [-100, -440, 1]]), B.coral)
        + path('M-100-150h200v26h-200zM-100-108h200v10h-200z', M.teal)
        + path(sp([[-100, 520], [-50, 470], [0, 520], [50, 570], [100, 520], [100, 820, 1], [-100, 820, 1]]), M.teal)
        + at(0, 250, line(circ(0, 0, 38), M.navy, 8) + line('M-58 0H58', M.navy, 8)),
    },
  );

/** Crystals in her hair, and a stripe of sun cream on either cheek. */
const salt = () =>
  [
    [-62, -96, 1], [-22, -118, 0.8], [30, -112, 1], [74, -84, 0.8], [-96, -30, 0.8], [96, -36, 1], [-90, 24, 0.7], [92, 20, 0.7],
    [4, -84, 0.7],
  ]
    .map(
      ([x, y, k], i) =>
        at(
          x, y, plate(rp([[0, -12], [10, 0], [0, 12], [-10, 0]], 1), '#FFFFFF', { s: 3, h: 0, ow: 2.2, ol: '#7F93B8' }), k,
          i * 24,
        ),
    )
    .join('') + line('M-60 42L-30 46M36 46L60 42', B.foam, 8);

/** Stiff with salt, it stands out all round. */
const brine = c =>
  mass(
    sp([
      [-72, 60, 1], [-90, 40], [-114, 44, 1], [-100, 10], [-120, -12, 1], [-101, -40], [-114, -76, 1], [-84, -92], [-86, -128, 1],
      [-48, -121], [-22, -129], [-14, -156, 1], [26, -136], [68, -150, 1], [72, -119], [110, -114, 1], [101, -78], [124, -54, 1],
      [103, -30], [120, 2, 1], [99, 16], [108, 50, 1], [84, 40], [72, 66, 1], [70, 16], [66, -18, 1], [52, -2], [38, 0, 1],
      [36, -20], [26, -44, 1], [8, -12], [-24, 4, 1], [-18, -16], [-18, -36, 1], [-40, -8], [-62, 4, 1], [-58, -14], [-66, 14],
    ]),
    c,
    {
      strands: [
        [[0, -110], [-10, -140], [-12, -164]],
        [[-30, -100], [-60, -116], [-86, -132]],
        [[40, -100], [60, -126], [72, -152]],
        [[70, -80], [96, -102], [114, -120]],
        [[-60, -60], [-90, -68], [-118, -78]],
        [[70, -40], [100, -46], [130, -56]],
        [[-10, -100], [-30, -70], [-16, -34]],
        [[20, -100], [40, -60], [36, -20]],
      ],
      band: ring(),
    },
  );

// ---- Oda: an evening gown, and what protects it --------------------------------------------------
const gown = s => {
  const o = s.outfit;
  const apron = even([[-58, 262, 1], [-66, 340], [-70, 410], [-112, 520], [-124, 700], [-116, 800, 1], [-60, 824], [2, 830]]);
  return (
    neckLayer(s, 276)
    + plate(
      even([
        [2, 150], [-40, 132, 1], [-98, 168], [-112, 204], [-88, 262], [-68, 330], [-70, 410], [-106, 510], [-116, 700],
        [-128, 920],
        [-176, 1096, 1], [-90, 1124], [2, 1130],
      ]),
      o.main,
      {
        s: 15, h: 4,
        in:
          folds(o.main, 700, 1130, [[-70, -130], [-30, -60], [36, 64], [74, 134]])
          + line(sp([[-200, 1066], [-90, 1098], [2, 1104], [94, 1098], [204, 1066]], false), M.brass, 14)
          + line(sp([[-200, 1036], [-90, 1068], [2, 1074], [94, 1068], [204, 1036]], false), M.brass, 5),
      },
    )
    + plate(even([[2, 164], [-36, 156], [-38, 108, 1], [2, 124]]), o.main, {
        s: 5, h: 2, in: line(sp([[-40, 114], [2, 130], [44, 114]], false), M.brass, 9),
      })
    + [[190, 16], [222, 22]].map(
        ([y, x]) => line(`M2 ${y}L${x + 22} ${y + 20}`, M.brass, 7) + path(circ(x + 24, y + 21, 6), M.brass),
      ).join('')
    + line('M-60 264Q-66 190-40 150M64 264Q70 190 44 150', INK, 17)
    + line('M-60 264Q-66 190-40 150M64 264Q70 190 44 150', o.inner, 11)
    + plate(apron, o.inner, {
      s: 13, h: 3.4,
      in:
        folds(o.inner, 440, 830, [[-60, -86], [66, 92]])
        + path(sp([[-130, 760], [2, 796], [134, 760], [134, 840, 1], [-130, 840, 1]]), o.trim)
        + line(sp([[-130, 742], [2, 778], [134, 742]], false), o.trim, 6),
    })
    + plate(rp([[-74, 396], [78, 396], [80, 424], [-76, 424]], 6), o.trim, SMALL)
    + plate(rp([[-50, 520], [54, 520], [50, 610], [2, 626], [-46, 610]], 10), mix(o.inner, '#000000', 0.05), SMALL)
    + rod('M20 556V480', WOOD, 8)
    + plate(circ(20, 470, 17, 22), WOOD, SMALL)
  );
};

/** The eighth course of twelve. It is looking at you. */
const platter = () =>
  at(
    4, 84,
    line('M-50-120q-14-16 0-32t0-30M10-130q-14-16 0-32t0-30M64-118q-12-14 0-28t0-26', B.foam, 7, 'opacity=".9"')
      + plate(sp([[-146, 0, 1], [-104, 32], [0, 42], [104, 32], [146, 0, 1], [0, 18]]), M.steel, { s: 7, h: 3 })
      + plate(circ(0, -2, 146, 22), '#DDE6F0', { s: 6, h: 3 })
      + path(sp([[-110, -4], [-60, -18], [0, -14], [70, -18], [110, -4], [40, 10], [-50, 10]]), M.moss)
      + plate(sp([
        [-112, -34], [-70, -70], [0, -82], [62, -62], [92, -40, 1], [132, -74, 1], [126, -30], [134, 6, 1], [92, -18, 1], [40, 2],
        [-30, 8], [-86, -6],
      ]), '#E8674C', {
        s: 10, h: 3,
        in: line('M-66-80Q-46-36-70 14M-20-60l18 20-18 20M14-60l18 20-18 20M46-54l14 16-14 16', '#9E3436', 5),
      })
      + path(circ(-88, -38, 9), '#FFFFFF', `stroke="${INK}" stroke-width="3"`)
      + path(circ(-90, -40, 3.6), INK)
      + line('M-30-90l30 14M-12-96l26 16M14-94l22 16', M.moss, 7),
    1, 0,
  );

const peony = (x, y, k, r = 0) =>
  at(
    x, y,
    times(
      6,
      i =>
        at(
          0, 0,
          plate(sp([[0, 0, 1], [-18, -18], [-12, -38], [0, -32, 1], [12, -38], [18, -18]]), '#F25468', { s: 4, h: 1.6, ow: 2.6 }),
          1, i * 60,
        ),
    )
      + times(4, i => at(0, 0, path(sp([[0, 0, 1], [-9, -10], [0, -19], [9, -10]]), '#FFC2C4'), 1, i * 90 + 20))
      + path(circ(0, 0, 6), B.buoy),
    k, r,
  );

// ---- joined in pilots/wardrobe.mjs ---------------------------------------------------------------
export const BEHIND = { cape };
export const DRESS = { raincoat, dungarees, quilt, sunday, rashguard, gown };
export const EXTRA = {
  strawhat, sleepmask, beret, salt,
  peonies: () => peony(-80, -44, 1.1) + peony(-50, -84, 0.72, 30),
};

export const HAIR = { brine: { back: CUTS.crop.back, front: brine } };

export const SLEEVES = {
  /** Striped pyjamas, sewn on with what thread there was. */
  pyjamas: c => ({
    colour: c, wide: 1.24, cuff: B.buoy,
    bands: (across, S, E, W) =>
      times(6, i => path(across(S, E, i * 0.2, i * 0.2 + 0.08, 110), '#7A4E8E', 'opacity=".55"'))
      + times(6, i => path(across(E, W, i * 0.2 + 0.1, i * 0.2 + 0.18, 110), '#7A4E8E', 'opacity=".55"')),
    over: (across, S, E) => line(across(S, E, 0.1, 0.11, 84), INK, 4, 'stroke-dasharray="8 7"'),
  }),
  plain: (c, cuff = c, wide = 1) => ({ colour: c, cuff, wide, bands: () => '' }),
  under: (c, cuff, coat) => ({ ...SLEEVES.plain(c, cuff), over: (across, S) => (S[0] < 0 ? drape(coat, -1) : '') }),
  /** Sleeve guards: each from another kitchen. */
  guards: (c, guard, wide = 0.84) => ({
    colour: c, cuff: c, wide, bands: () => '',
    over: (across, S, E, W, mid) =>
      plate(tube([[...mid(E, W, 0.1), 40 + 20 * wide], [...mid(E, W, 0.5), 46 + 24 * wide], [...mid(E, W, 0.92), 50]]), guard, {
        s: 7, h: 2,
        in: [0.25, 0.45, 0.65, 0.85].map(
          (t, i) => path(circ(...mid(E, W, t).map((v, k) => v + (k ? 0 : i % 2 ? 12 : -12)), 6), B.foam),
        ).join(''),
      }) + plate(across(E, W, 0.86, 0.98, 52), mix(guard, '#000000', 0.2), SMALL),
  }),
};

const HUGS = near([-148, 320], [-34, 366], 'fist', pillow), CARRIES = near([-136, 316], [-152, 424], 'fist', cups);
const SHEAF = near([-156, 306], [-92, 400], 'fist', sheaf);

export const ARMS = {
  firstrain: {
    near: STANCES.relax.near, far: far([168, 306], [152, 202], 'fist', umbrella(306)), over: ['far'], small: 'drizzle',
    feet: [14, -14],
  },
  drizzle: { near: STANCES.relax.near, far: far([176, 306], [210, 214], 'fist', upright(umbrella(322), 1.5)), feet: [14, -14] },
  harvest: { near: SHEAF, far: STANCES.hip.far, feet: [-16, 12] },
  doze: { near: HUGS, far: far([152, 318], [70, 372]), over: ['far'], feet: [12, -14], toes: [-1, 1] },
  sunday: { near: CARRIES, far: far([134, 318], [120, 424], 'relax'), feet: [16, -16] },
  swell: {
    near: STANCES.hip.near, far: far([172, 292], [206, 186], 'flat', () => at(2, 206, longboard())), small: 'swell',
    feet: [-24, 10],
  },
  serve: {
    near: STANCES.relax.near, far: far([186, 268], [196, 140], 'flat', () => at(-6, -150, platter(), 0.9)), over: ['far'],
    small: 'serving', feet: [14, -18],
  },
  serving: {
    near: STANCES.relax.near, far: far([160, 290], [222, 236], 'flat', upright(() => at(10, -120, platter()), 1.2)),
    over: ['far'], feet: [14, -18],
  },
};
