// What happens far from a pilot in the moment of her great skill, on a screen of 1136 x 640: AFAR behind the close-up's band,
// MIDWAY between that and her, NEARBY before her. Each is [layer, drawing, x, y]: a bone of that name turns and grows around
// that point.
import { PAL, INK, at, box, circ, clip, line, path, plate, rp, sp, taper, times } from '../ink.mjs';
import { along, foe, halo } from './kit.mjs';
import { door } from './abby.mjs';
import { froth } from './nea.mjs';
import { STORM } from './pascale.mjs';
import { skipping } from './penny.mjs';
import { letter, parcel } from './regina.mjs';
import { surf } from './tamsin.mjs';

const B = PAL.base, M = PAL.material, LIGHT = '#FFF6E0', deg = Math.PI / 180;

/** The upper rim of the band. */
const rim = x => 483 - (x * 80) / 1136;

const polar = ([x, y], a, r, flat = 1) => [x + r * Math.cos(a * deg) * flat, y + r * Math.sin(a * deg)];

/** A star of n rays, r long; k is how deep it is cut. */
const star = (n, r, k, c, turn = 0) =>
  path(
    rp(
      Array.from({ length: 2 * n }, (_, i) =>
        polar([0, 0], (i * 180) / n + turn, i % 2 ? r * k : r * [1, 0.78, 0.92][(i / 2) % 3]),
      ),
      0,
    ),
    c,
  );

/** Where a shot ends. */
const burst = r =>
  star(11, r, 0.6, '#FF8A3C', 11) + star(11, r * 0.74, 0.62, '#FFD35A', 11) + star(11, r * 0.46, 0.66, '#FFFFFF', 11);

/** Rays from c: [degrees, from, to, width]. */
const rays = (c, all) =>
  all
    .map(([a, from, to, w]) =>
      path(taper([polar(c, a, from), polar(c, a, (from + to) / 2), polar(c, a, to)], 0.3, w * 0.6, w), LIGHT, 'opacity=".42"'),
    )
    .join('');

const dashes = (a, b, w, c, gaps) => line(`M${a}L${b}`, c, w, `stroke-dasharray="${gaps}"`);

/** A bullet that flies to the right, with the wind behind it. */
const bullet = () => {
  const d = sp([[-15, -9, 1], [4, -9], [18, -4], [23, 0, 1], [18, 4], [4, 9], [-15, 9, 1]]);
  return (
    path(taper([[-60, -3], [-20, 0], [6, 0]], 1, 20, 18), LIGHT, 'opacity=".85"')
    + line(d, LIGHT, 9)
    + plate(d, M.brass, { s: 4, h: 2, ow: 2.8, in: path('M-12-12h6v24h-6z', B.coral) })
  );
};

// ---- 九孔: the door, and its bolts ------------------------------------------------
const bolt = () =>
  plate(box(-6, -4, 12, 30, 2), M.steel, { s: 3, h: 1.5, in: line('M-8 6l16 4M-8 13l16 4M-8 20l16 4', INK, 1.6) })
  + plate(rp([[-14, -14, 3], [14, -14, 3], [14, 0, 3], [-14, 0, 3]]), M.brass, { s: 4, h: 2 });

function opened() {
  const c = [838, 190], leaf = door([[872, 40], [1064, 0], [1092, 330], [894, 392]]);
  const crash = (r, k, colour, turn) =>
    path(
      rp(
        Array.from({ length: 22 }, (_, i) =>
          polar(c, (i * 360) / 22 + turn, i % 2 ? r * k : r * (1 + 0.22 * Math.sin(i * 1.9 + 1)), 0.72),
        ),
        1,
      ),
      colour,
    );
  const bolts = [[1112, 84, 1, 60], [1114, 262, 0.9, 130], [800, 30, 0.95, -50], [846, 398, 0.8, -150]];
  return [
    [
      'rays',
      rays(c, [
        [-168, 230, 900, 11], [-158, 240, 900, 24], [-146, 240, 700, 12], [-132, 230, 600, 20], [-114, 230, 500, 12],
        [-92, 230, 500, 18], [-70, 230, 500, 10], [-50, 230, 500, 20], [-30, 220, 500, 12], [-12, 220, 500, 18],
        [8, 220, 500, 12],
      ]),
    ],
    ['crash', crash(214, 0.62, '#F2A25C', 0) + crash(182, 0.62, '#FFD873', 4) + crash(146, 0.62, '#FFFDF0', 2), ...c],
    ['door', halo(leaf) + leaf, 960, 190],
    ['bolts', bolts.map(([x, y, size, turn]) => at(x, y, bolt(), size, turn)).join(''), ...c],
  ];
}

// ---- 量角: off a sign, and into the next one -----------------------------------------
function cushion() {
  const from = [812, 250], hit = [910, 100], end = [1106, 400], q = Math.atan2(from[1] - hit[1], hit[0] - from[0]) / deg;
  const way = (a, b) => dashes(a, b, 11, LIGHT, '20 18') + dashes(a, b, 6, B.coral, '20 18');
  const arc = (a, b) => line(`M${polar([0, 0], a, 78)}A78 78 0 0 0 ${polar([0, 0], b, 78)}`, LIGHT, 6);
  const tick = a => [-3, 3].map(d => line(`M${polar([0, 0], a + d, 68)}L${polar([0, 0], a + d, 89)}`, LIGHT, 4.5)).join('');
  const sign =
    line('M-62-120V-58M62-120V-58', INK, 5)
    + plate(box(-92, -62, 184, 58, 5), B.foam, { s: 7, h: 3, in: path('M-100-70h40v80h-40zM60-70h40v80h-40z', B.coral) })
    + line(circ(0, -33, 16), INK, 5)
    + line('M-26-33h52', INK, 5);
  return [
    [
      'angles',
      at(
        ...hit,
        dashes([0, 8], [0, 128], 3, LIGHT, '8 7') + arc(90, q) + arc(180 - q, 90) + tick((90 + q) / 2) + tick((270 - q) / 2),
      ),
      ...hit,
    ],
    ['way', way(from, hit) + way(hit, end), ...from],
    [
      'sign',
      at(...hit, at(0, -33, line(box(-92, -29, 184, 58, 5), LIGHT, 3, 'stroke-dasharray="9 8" opacity=".8"'), 1, 9) + sign),
      hit[0], -20,
    ],
    ['hits', at(...hit, star(8, 30, 0.46, '#FF8A3C') + star(8, 19, 0.5, '#FFFDF2')) + at(...end, burst(46)), ...end],
  ];
}

// ---- 杜鵑: the long way, with a flower at each turn -------------------------------------
const ROUTE = [
  [64, 20], [58, -30], [120, -160], [560, -60], [760, 14], [930, 40], [1036, 62], [1060, 104], [1010, 134], [860, 132],
  [640, 132], [510, 150], [470, 190], [500, 232], [560, 262], [626, 272],
];

function roundabout() {
  const near = t => (t < 0.25 ? 1.15 : 0.55 + 0.75 * Math.min(1, Math.abs(t - 0.46) / 0.42));
  const strokes = times(62, i => {
    const t = i / 62, k = near(t), [a, b, c] = [0, 0.005, 0.01].map(d => along(ROUTE, t + d));
    return `${line(`M${a}Q${b} ${c}`, '#F2547D', 7 * k)}`;
  });
  const petal = plate(
    sp([[0, 0, 1], [-17, -16], [-14, -36], [0, -42, 1], [14, -36], [17, -16]]), '#F2547D', { s: 4, h: 1.6, ow: 2.6 },
  );
  const flower =
    path(circ(0, 0, 44), LIGHT, 'opacity=".5"') + times(5, i => at(0, 0, petal, 1, i * 72)) + path(circ(0, 0, 7), B.buoy);
  const leaf = sp([[0, 16, 1], [-13, 2], [-10, -15], [0, -11, 1], [10, -15], [13, 2]]);
  const petals = [[152, 44, 0.9, 60], [96, 132, 0.9, 110], [14, 214, 1.05, 40], [434, 60, 0.7, -30]];
  return [
    ['way', halo(strokes, LIGHT, 2.2) + strokes],
    ['flower_far', at(1058, 88, flower, 0.46, -20), 1058, 88],
    ['flower_near', at(470, 190, flower, 0.74, 10), 470, 190],
    [
      'petals',
      petals
        .map(([x, y, size, turn]) =>
          at(x, y, line(leaf, LIGHT, 5) + path(leaf, '#F2547D') + line('M0 12Q2 0 0-6', '#FFB3C6', 2.4), size, turn),
        )
        .join(''),
    ],
  ];
}

// ---- 雙心: what the wall holds back -------------------------------------------------------
const SHOTS = [[662, 91, 46], [690, 213, 88], [690, 347, 44]];

const held = () => [
  [
    'shots',
    SHOTS.map(([x, y, r]) =>
      [0, 1]
        .map(i =>
          path(
            taper(
              [[x + 10, y], [x + 240, y - r * 0.1], [1220, y - r * 0.4 - i * 4]], r * (i ? 0.2 : 0.42), r * (i ? 0.14 : 0.3), 0.5,
            ),
            i ? '#FFFDF2' : '#FFC145', `opacity="${i ? 0.95 : 0.7}"`,
          ),
        )
        .join(''),
    ).join(''),
    1136, 220,
  ],
  ['bursts', SHOTS.map(([x, y, r]) => at(x, y, burst(r))).join(''), 690, 213],
  [
    'chips',
    [[756, 92, 10, 10], [804, 174, 8, 60], [746, 297, 11, 20], [820, 264, 9, 100], [716, 30, 8, 40]]
      .map(([x, y, r, turn]) =>
        at(
          x, y, plate(rp([[-r, -r * 0.6], [r * 0.3, -r], [r, r * 0.2], [-r * 0.2, r]], 2), '#9AA3B5', { s: 4, h: 1, ow: 2.8 }), 1,
          turn,
        ),
      )
      .join(''),
    690, 213,
  ],
];

// ---- 螢橋: glass needs a dark scene behind it -----------------------------------------------
/** A small piece of night; her motion spreads it over the screen. */
const night = () => path('M-10-10h20v20h-20z', '#161B4A', 'opacity=".5" transform="translate(568 320)"');

const fireflies = () =>
  [
    [446, 74, 5], [512, 168, 4], [600, 58, 3.4], [668, 150, 4.6], [742, 96, 3], [560, 228, 3], [936, 120, 3.6], [1036, 70, 4.4],
    [1092, 330, 3.6], [958, 356, 3],
  ]
    .map(([x, y, r]) => path(circ(x, y, r * 3.4), '#FFE08A', 'opacity=".22"') + path(circ(x, y, r), '#FFF3C4'))
    .join('');

// ---- 小滿: the wave she borrows --------------------------------------------------------------
const DEEP = '#22577A',
  CREST = [
    [262, 17, 13], [300, 11, 16], [352, 7, 20], [410, 6, 26], [470, 8, 28], [536, 14, 32], [600, 26, 34], [660, 50, 34],
    [714, 84, 36], [758, 126, 34], [792, 174, 32], [814, 224, 27], [824, 268, 18],
  ];

/** Water with foam along its edge [x, y, width]; flow: the lines in it. */
function water(edge, rest, flow, [pale, white] = [0.8, 0.6]) {
  const d = sp([...edge.map(([x, y]) => [x, y]), ...rest]);
  return (
    path(d, B.tide)
    + clip(d, flow.map((p, i) => path(taper(p, 1, 9 - i * 2, 1), i ? '#7AD3C3' : '#BFEDE2', 'opacity=".7"')).join(''))
    + path(froth( edge.map(([x, y, w]) => [x, y + 7, w * 1.1]), pale), '#A9E4DA')
    + path(froth(edge, white), LIGHT)
  );
}

function wave() {
  const back = [[-80, 110, 1], [90, 46], [260, 14], [430, 2], [590, 18], [720, 74], [800, 160], [826, 250, 1]];
  const hollow = [[780, 196], [720, 136], [640, 112], [560, 132], [508, 200], [500, 290], [540, 376], [600, 420]];
  const d = sp([...back, ...hollow, [660, 470, 1], [-80, 520, 1]]);
  const flow = [
    [[-40, 240], [200, 130], [440, 70], [640, 76], [770, 168]], [[-40, 340], [180, 230], [400, 110], [600, 92], [720, 124]],
    [[-40, 440], [200, 330], [420, 170], [540, 116], [640, 104]], [[40, 500], [300, 400], [440, 240], [520, 150], [580, 116]],
    [[220, 500], [420, 420], [470, 300], [490, 200], [530, 150]],
  ];
  const drops = [
    [862, 300, 8], [844, 326, 5], [872, 236, 7], [902, 286, 4.5], [858, 158, 7], [842, 96, 5], [904, 206, 4], [770, 44, 5],
    [930, 250, 5], [890, 338, 3.5],
  ];
  return (
    path(d, B.tide)
    + clip(
      d,
      path(
        sp([
          [-80, 110, 1], [260, 8], [430, -6], [590, 12], [720, 70], [826, 250, 1], [730, 120], [600, 70], [430, 80], [200, 150],
          [-80, 270, 1],
        ]),
        '#4FA6A8',
      )
        + path(
          sp([
            [800, 462, 1], [650, 430], [548, 376], [500, 290], [508, 200], [560, 132], [640, 112, 1], [540, 108], [462, 190],
            [450, 300], [500, 410], [620, 480], [800, 520, 1],
          ]),
          DEEP,
        )
        + flow
          .map((p, i) => path(taper(p, 2, 11 - i, 1), i % 2 ? '#7AD3C3' : '#BFEDE2', `opacity="${0.75 - i * 0.06}"`))
          .join(''),
    )
    + path(froth( CREST.map(([x, y, w]) => [x - 3, y + 9, w * 1.1]), 1.2), '#A9E4DA')
    + path(froth(CREST, 0.85), LIGHT)
    + drops
      .map(([x, y, r]) =>
        path(
          sp([[x - r, y + r * 0.2], [x, y - r], [x + r * 1.5, y - r * 0.7, 1], [x + r * 0.8, y + r * 0.6], [x - r * 0.2, y + r]]),
          LIGHT,
        ),
      )
      .join('')
  );
}

/** The slip she has filled in for it. */
const slip = () =>
  plate(rp([[-30, -38, 3], [14, -38, 3], [30, -22, 3], [30, 38, 3], [-30, 38, 3]]), '#FFF0B0', { s: 4, h: 2 })
  + line('M-18-22h22M-18-10h34M-18 2h26', '#8C99AB', 3.4)
  + line(circ(8, 20, 10), B.coral, 4)
  + line('M-9 20h34', B.coral, 4);

const SURGE = [
  [560, 424, 16], [602, 416, 18], [646, 410, 20], [692, 402, 22], [738, 392, 24], [790, 384, 22], [842, 380, 26], [894, 372, 24],
  [946, 360, 28], [998, 340, 30], [1046, 334, 28], [1084, 356, 24], [1138, 374, 22],
  [1200, 384, 24], [1268, 378, 22], [1338, 387, 24], [1408, 380, 22], [1478, 388, 24], [1550, 382, 20],
];

const borrowed = () => [
  ['wave', wave(), 300, 480],
  ['slip', at(440, 112, slip(), 0.9, 14), 440, 112],
  ['foes', foe('hermit', 922, 376, 0.74, 20) + foe('puffer', 1050, 322, 0.68, 50), 980, 400],
  [
    'surge',
    water(
      SURGE, [[1580, 470, 1], [540, 470, 1]],
      [[[560, 452], [800, 412], [960, 392], [1070, 352]], [[700, 446], [880, 420], [1010, 400], [1096, 376]]],
    ),
    800, 440,
  ],
];

/** The water in front is her armchair. */
const armchair = () =>
  water(
    [
      [-80, 506, 20], [-30, 520, 20], [6, 528, 24], [48, 544, 20], [90, 562, 24], [134, 576, 20], [178, 586, 24], [224, 592, 20],
      [268, 598, 23], [314, 608, 19], [356, 622, 20], [396, 640, 18], [430, 662, 16], [480, 700, 16], [530, 756, 16],
    ],
    [[530, 800, 1], [-80, 800, 1]], [[[-40, 580], [100, 618], [300, 650]]], [1.1, 0.8],
  );

// ---- 正午: the sky is her dial ------------------------------------------------------------------
function dial() {
  const c = [391, 427], R = 414;
  const mark = i => {
    const a = i * 6 - 90, hour = i % 5 === 0, w = hour ? 12 : 4;
    return (
      path(
        taper([polar(c, a, R), polar(c, a, R - w * 2), polar(c, a, R - w * 4)], w, w, w), i ? LIGHT : B.coral,
        `opacity="${i ? (hour ? 0.7 : 0.5) : 1}"`,
      )
      + (hour
        ? path(taper([polar(c, a, R + 26), polar(c, a, R + 200), polar(c, a, R + 500)], 1, 10, 18), LIGHT, 'opacity=".34"')
        : '')
    );
  };
  return [['dial', clip('M-80-120H1300V396L-80 492z', line(circ(...c, R), LIGHT, 5, 'opacity=".55"') + times(60, mark)), ...c]];
}

// ---- 百帕: the storm she pulls down ----------------------------------------------------------------
const CLOUD = [
  [560, -6, 70], [636, 34, 56], [716, 48, 84], [806, 78, 56], [884, 50, 94], [984, 86, 54], [1060, 46, 90], [1146, 70, 64],
  [1226, 40, 88], [1310, 66, 62], [1390, 40, 86], [1474, 70, 60], [1556, 44, 84],
  [700, -20, 90], [800, -20, 80], [900, -20, 100], [1060, -30, 90], [1200, -30, 96], [1330, -30, 90], [1460, -30, 96], [1580, -30, 90],
];
const PUFFS = [
  [620, -20, 46], [690, 4, 44], [764, -14, 52], [884, 4, 50], [950, -10, 46], [1052, 6, 50], [1124, -14, 52], [1216, 0, 50], [1300, -10, 48],
  [1390, 4, 50], [1474, -12, 50],
];

function thundercloud() {
  const all = (x, y, k, of = CLOUD) => of.map(([a, b, r]) => circ(a + x, b + y, r * k)).join(''), whole = all(0, 0, 1);
  return (
    line(whole, LIGHT, 13)
    + line(whole, INK, 7)
    + path(whole, STORM[2])
    + clip(
      whole,
      path(all(-4, -16, 0.96), STORM[1])
        + path(all(-12, -40, 0.86), '#7C90BC')
        + path(all(0, 0, 1, PUFFS), STORM[1])
        + path(all(-5, -13, 1, PUFFS), '#93A6CE'),
    )
  );
}

/** White core, light ring, colour. */
function lightning(pts, w) {
  const last = pts.length - 1;
  const side = (k, q) =>
    pts.map(([x, y], i) => [
      x + k * w * q * (i === last ? 0 : 1 - (i / last) * 0.55), y + (i && i < last ? k * w * q * 0.5 : 0), 0,
    ]);
  const d = q => rp([...side(-1, q), ...side(1, q).reverse()], 0);
  return (
    path(d(1), '#5FDCFF', 'stroke="#5FDCFF" stroke-width="11" opacity=".55"')
    + path(d(1), '#C9F6FF', 'stroke="#C9F6FF" stroke-width="5"')
    + path(d(0.8), '#FFFFFF')
  );
}

function storm() {
  const lit = d => halo(d, '#8FEBFF', 7) + halo(d, '#FFFFFF', 3.5) + d;
  const drop = i => {
    const x = 640 + ((i * 137.5) % 890), y = 120 + ((i * i * 31 + i * 17) % 270), l = 26 + ((i * 13) % 22);
    return line(`M${x} ${y}l${-l * 0.32} ${l}`, i % 3 ? '#DDF6FF' : '#7FC4EE', 3.2, 'opacity=".75"');
  };
  return [
    [
      'isobars',
      [[330, 5.5, 0.5], [392, 5, 0.46], [466, 4.5, 0.42], [556, 4, 0.36], [666, 3.5, 0.3], [800, 3, 0.26]]
        .map(([r, w, o]) => line(circ(800, -90, r * 1.05, r), LIGHT, w, `opacity="${o}"`))
        .join(''),
      800, -90,
    ],
    [
      'rain',
      path('M690 60H1560V395L574 452z', '#2A3566', 'opacity=".3"')
        + path('M780 60H1560V395L664 452z', '#2A3566', 'opacity=".2"')
        + times(112, drop),
      900, 60,
    ],
    ['foes', lit(foe('boilercrab', 818, 422, 0.52)) + lit(foe('urchin', 1004, 410, 0.5)), 900, 420],
    ['bolt_1', lightning([[838, 130], [796, 212], [850, 222], [808, 292], [846, 297], [822, 346]], 9), 838, 120],
    ['bolt_2', lightning([[986, 126], [1016, 206], [968, 222], [1010, 300], [976, 308], [1002, 352]], 8), 986, 120],
    ['bolt_3', lightning([[1086, 130], [1066, 190], [1100, 200], [1076, 280]], 5), 1086, 120],
  ];
}

// ---- 石榴: where the block is meant to land ------------------------------------------------------------
function throwing() {
  const way = t => {
    const k = 1 - t, P = [[760, 170], [850, -10], [1010, 30], [1062, 372]];
    return [0, 1].map(i => k ** 3 * P[0][i] + 3 * k * k * t * P[1][i] + 3 * k * t * t * P[2][i] + t ** 3 * P[3][i]);
  };
  const dash = i => path(taper([0, 0.022, 0.044].map(d => way(0.26 + i * 0.074 + d)), 8, 10, 8), LIGHT, 'opacity=".95"');
  return [
    [
      'rays',
      rays([610, 330], [
        [-174, 150, 700, 16], [-163, 170, 700, 22], [-151, 190, 700, 12], [-128, 200, 560, 18], [-112, 190, 500, 10],
        [-98, 220, 500, 20], [-80, 250, 500, 10], [-66, 240, 560, 22], [-52, 280, 620, 12], [-37, 270, 700, 24],
        [-24, 300, 700, 12], [-12, 290, 700, 20],
      ]),
      610, 330,
    ],
    ['way', times(10, dash), 760, 170],
    ['mark', line(circ(1062, 380, 66, 17), LIGHT, 5) + line(circ(1062, 380, 36, 9), B.buoy, 4), 1062, 380],
  ];
}

// ---- 掛號: the other deliveries ---------------------------------------------------------------------------
function chute(turn) {
  const canopy = sp([
    [-74, -62, 1], [-66, -106], [0, -142], [66, -106], [74, -62, 1], [50, -70], [26, -54, 1], [0, -64], [-26, -54, 1], [-50, -70],
  ]);
  const stripes = path('M-90-60Q-60-150 0-150Q-40-120-28-54zM28-54Q34-110 0-150Q66-150 90-60z', B.coral);
  return (
    line('M-70-64L0 36M-26-56L0 36M26-56L0 36M70-64L0 36', INK, 2.4)
    + plate(canopy, B.foam, { s: 8, h: 3, ow: 3, in: stripes })
    + at(0, 58, parcel(27, turn, { ow: 3, label: false }))
  );
}

const delivered = () => [
  ['burst', at(1064, 338, burst(74)), 1064, 338],
  [
    'letters',
    [[986, 300, -20], [1104, 262, 24], [1034, 250, 8]]
      .map(([x, y, turn]) => at(x, y, letter(), 0.36, turn))
      .join(''),
    1064, 338,
  ],
  ['chute_near', at(736, 196, chute([-30, 24, 6]), 0.92, 8), 736, 60],
  ['chute_far', at(910, 148, chute([30, 24, -4]), 0.64, -6), 910, 50],
];

// ---- 朱印: the way her hand has come --------------------------------------------------------------------------
function stamping() {
  const arc = (r, from, to, w, c, opacity) => {
    const edge = side =>
      Array.from({ length: 15 }, (_, i) => {
        const t = i / 14, [x, y] = polar([276, 452], from + (to - from) * t, r + side * w * t * t * 0.5);
        return [x, 452 + (y - 452) * 0.95, i % 14 ? 0 : 1];
      });
    return path(sp([...edge(1), ...edge(-1).reverse()]), c, `opacity="${opacity}"`);
  };
  return [[
    'arc',
    arc(268, -125, 12, 120, B.coral, 0.55)
      + arc(276, -118, 12, 74, B.buoy, 0.7)
      + arc(284, -108, 12, 34, LIGHT, 0.95)
      + arc(350, -80, -8, 10, LIGHT, 0.8)
      + arc(212, -70, -4, 8, LIGHT, 0.7),
    276, 452,
  ]];
}

// ---- 墨汐: one line, measured ---------------------------------------------------------------------------------------
function measured() {
  const at = t => [796 + t * 420, 302 - t * 118], n = [0.27, 0.963];
  const tick = i => {
    const t = (i + 1) ** 1.5 / 18, [x, y] = at(t), h = 7 + i * 3.4;
    return line(`M${x - n[0] * h} ${y - n[1] * h}L${x + n[0] * h} ${y + n[1] * h}`, LIGHT, 2.6 + i * 0.4);
  };
  return [['shot', path(taper([at(0), at(0.5), at(1)], 1.5, 4, 7), LIGHT, 'opacity=".9"') + times(6, tick), ...at(0)]];
}

// ---- 麥穗: the light that her lens draws ------------------------------------------------------------------------------
const drawnLight = () => [[
  'light',
  [[0, 44, B.buoy, 0.75], [4, 22, '#FFE7A6', 0.9], [26, 6, LIGHT, 0.8], [-26, 6, LIGHT, 0.6]]
    .map(([d, w, c, o]) =>
      path(
        taper([[-60, 130 + d], [90, 52 + d], [270, 18 + d], [450, 44 + d], [600, 150 + d]], 0.5, w, w * 0.9), c, `opacity="${o}"`,
      ),
    )
    .join(''),
  330, 640,
]];

// ---- 雲朵: light rain, then heavy ------------------------------------------------------------------------------------------
function flares() {
  const puffs = [
    [850, 60, 34], [884, 96, 30], [930, 60, 52], [1000, 84, 44], [1070, 60, 56], [1140, 84, 46], [900, 0, 70], [1020, -10, 80],
    [1140, 0, 80], [1210, 50, 60],
  ];
  const cloud = (d, c) => path(puffs.map(([x, y, r]) => circ(x + d, y + d * 2, r)).join(''), c);
  const flare = i => {
    const x = 890 + ((i * 137.5) % 300), y = 170 + ((i * i * 31 + i * 17) % 244), l = 70 + ((i * 37) % 60);
    return (
      path(taper([[x - l * 0.3, y - l], [x - l * 0.15, y - l / 2], [x, y]], 0.5, 3, 6), '#FFD27A', 'opacity=".9"')
      + path(circ(x, y, 6), '#FF7A4A')
      + path(circ(x, y, 3), '#FFFDF0')
    );
  };
  return [
    ['flares', times(20, flare), 1000, 60],
    ['cloud', cloud(5, '#F0A79C') + cloud(0, '#FBD0C2') + cloud(-7, '#FFE4DA'), 1010, 30],
  ];
}

export const AFAR = {
  abby: opened, angie: cushion, azalea: roundabout, bibi: held,
  lumi: () => [['night', night(), 568, 320], ['fireflies', fireflies(), 600, 200]], nea: borrowed,
  noon: dial, pascale: storm, poma: throwing, regina: delivered, sable: measured,
  tamsin: () => [['surf', surf(foe('skipper', 946, 286, 0.72, -30), foe('pumptoad', 1052, 356, 0.72, 18)), 900, 450]],
  yun: flares,
};

export const MIDWAY = {
  penny: () => {
    const { back, coins } = skipping(rim);
    return [['skips', back, 760, 430], ['coins', halo(coins, LIGHT, 2.4) + coins, 760, 430]];
  },
  ruby: stamping, wren: drawnLight,
};

export const NEARBY = {
  angie: () => [['bullet', at(796, 272, bullet(), 1.3, -57), 796, 272]],
  azalea: () => [['bullet', at(702, 284, bullet(), 1.4, 8), 702, 284]], nea: () => [['armchair', armchair(), 100, 640]],
  pascale: () => [['cloud', thundercloud(), 860, 0]],
  yun: () => [
    ['flash', at(742, 52, star(11, 98, 0.6, '#FF7A3C') + star(11, 76, 0.62, B.buoy) + star(11, 54, 0.66, '#FFFDF0')), 742, 52],
  ],
};
