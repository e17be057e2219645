// Outfits of the seasons: five summer jobs at a beach without water, and the night before New Year at window three.
// Same spaces as pilot.mjs; the garments are made like those in wardrobe.mjs.
import { PAL, INK, ramp, mix, rp, sp, circ, box, path, line, at, plate, times, rod } from '../ink.mjs';
import { HAIR as CUTS, EXTRA as HEADWEAR, ARMS as STANCES, near, far, tube, neckLayer } from '../pilot.mjs';
import { even, both, folds, upright, collar, scarf } from './wardrobe.mjs';

const M = PAL.material, B = PAL.base;
const SMALL = { s: 4, h: 1.8, ow: 2.8 };
const WOOD = '#B9804F', ICE = '#E9FAFB', GOLD = '#F2C14E';

const SHIRT = [[2, 206, 1], [-34, 146, 1], [-96, 170], [-112, 204], [-90, 262], [-72, 340], [-76, 424, 1]];

/** Wide and down to the knee. */
const shorts = (c, more = '') =>
  plate(even([[-66, 404, 1], [-104, 500], [-124, 640], [-132, 752, 1], [-70, 764], [-12, 752, 1], [2, 560, 1]]), c, {
    s: 14, h: 3.4, in: line('M2 420V560M-60 440q-14 60-34 70M64 440q14 60 34 70', ramp(c).deep, 3) + more,
  });

const belt = (c = M.rubber) => plate(rp([[-76, 408], [80, 408], [82, 434], [-78, 434]], 5), c, SMALL);

// ---- Halle: refreshments, and the barrier that goes with them ------------------------------
/** A paper cup of shaved ice. */
const ice = (x, y, syrup, k = 1) =>
  at(
    x, y,
    plate(sp([[-34, 0, 1], [-38, -22], [-24, -48], [0, -66, 1], [26, -46], [38, -20], [34, 0, 1]]), ICE, {
      s: 7, h: 0,
      in: path(
        sp(
          [
            [-40, -26], [-24, -48], [0, -80, 1], [30, -48], [44, -22], [24, -10, 1], [14, -26], [0, -6, 1], [-12, -24],
            [-26, -8, 1],
          ],
        ),
        syrup,
      ),
    })
      + plate(rp([[-38, -4], [38, -4], [24, 34], [-24, 34]], 4), B.foam, {
        ...SMALL, in: path(box(-40, 8, 80, 10, 0), B.coral),
      }),
    k,
  );

/** It holds her tray, which she has put down in the moment of her great skill. */
const STRAP = 'M-60 160Q-104 280-136 420M64 160Q108 280 140 420';
const vendor = s => {
  const o = s.outfit;
  return (
    neckLayer(s, 276)
    + shorts(o.bottom, path('M-150 716h300v14h-300z', B.foam))
    + plate(even(SHIRT), o.main, { s: 11, h: 3 })
    + line('M2 210V420', INK, 2.8)
    + belt(o.trim)
    + collar(o.trim)
    + scarf(o.accent)
    + both(m => plate(rp([[2 + m * 62, 158], [2 + m * 108, 180], [2 + m * 102, 196], [2 + m * 56, 174]], 4), B.buoy, SMALL))
    + (s.stance ? '' : line(STRAP, INK, 17) + line(STRAP, M.rust, 11))
  );
};

const tray = () =>
  ice(-104, 386, '#FF6B5A', 1.1) + ice(108, 386, '#B06BE0', 1.1) + ice(2, 378, B.buoy, 1.3)
  + plate(rp([[-196, 404], [200, 404], [188, 474], [-184, 474]], 6), WOOD, { s: 8, h: 3 })
  + plate(box(-222, 420, 448, 36, 6), B.foam, {
    s: 6, h: 2, in: times(
      9, i => path(rp([[-232 + i * 56, 410], [-204 + i * 56, 410], [-220 + i * 56, 464], [-248 + i * 56, 464]], 0), B.coral),
    ),
  })
  + plate(circ(2, 436, 15), B.buoy, SMALL)
  + path(circ(-2, 431, 5), '#FFFFFF');

const traincap = s =>
  at(
    0, 8,
    plate(sp([
      [-94, -66, 1], [-92, -124], [-68, -140, 1], [0, -148], [74, -140, 1], [100, -124], [102, -62, 1], [0, -88],
    ]), B.foam, {
      s: 11, h: 3,
      in: line(sp([[-98, -88], [0, -110], [106, -84]], false), s.outfit.bottom, 17),
    })
      + plate(sp([
        [-78, -70, 1], [0, -92], [92, -64, 1], [118, -34, 1], [60, -46], [10, -52], [-44, -48], [-90, -38, 1],
      ]), '#8FD8D0', {
        s: 5, h: 2.4, in: path('M-40-100h22l-34 80h-22z', '#FFFFFF', 'opacity=".6"'),
      })
      + plate(circ(4, -118, 15), M.brass, SMALL)
      + line('M4-127v18M-5-118h18', INK, 2.6),
  );

// ---- Finn: the beach has news -----------------------------------------------------------------
const tag = (x, y, r, c = B.coral) =>
  at(
    x, y,
    line('M0-12V4', INK, 3.4)
    + plate(rp([[-8, 2], [8, 2], [15, 12], [15, 44], [-15, 44], [-15, 12]], 3), '#F3DFB4', SMALL)
    + path(circ(0, 12, 3.6), c)
    + line('M-8 24h16M-8 33h10', '#A08C6A', 2.6),
    1, r,
  );

const reporter = s => {
  const o = s.outfit, V = ramp(o.main);
  const pocket = (x, y, w = 46) =>
    plate(box(x, y, w, 46, 6), mix(o.main, '#FFFFFF', 0.14), SMALL) + line(`M${x} ${y + 14}h${w}`, V.deep, 3.4);
  return (
    neckLayer(s, 276)
    + shorts(o.bottom, path('M-150 700h300v80h-300z', mix(o.bottom, '#FFFFFF', 0.25)))
    + plate(even(SHIRT), o.inner, { s: 10, h: 3, in: line(times(8, i => `M-120 ${180 + i * 32}H124`), o.accent, 9) })
    + belt()
    + both(
        m =>
          plate(
            sp(
              [
                [2 + m * 40, 148, 1], [2 + m * 90, 168], [2 + m * 108, 200], [2 + m * 90, 264], [2 + m * 84, 350],
                [2 + m * 98, 470, 1], [2 + m * 26, 476, 1], [2 + m * 24, 300],
              ],
            ),
            o.main, { s: 9, h: 3 },
          ),
      )
    + pocket(-86, 400) + pocket(44, 400) + pocket(-78, 244, 40) + pocket(42, 244, 40)
    + tag(-62, 452, 8) + tag(74, 452, -10, M.teal) + tag(66, 290, 6)
  );
};

/** It has taken the same sky sixteen times. */
const camera = () =>
  at(
    76, -34,
    plate(box(-74, -64, 44, 24, 5), M.brass, SMALL)
      + plate(circ(54, -60, 30), '#DCE6F0', {
          s: 6, h: 2,
          in: times(8, i => line(`M54-60L${54 + Math.cos(i * 0.785) * 30} ${-60 + Math.sin(i * 0.785) * 30}`, '#9FB2C6', 3)),
        })
      + path(circ(54, -60, 9), '#FFF3B0', `stroke="${INK}" stroke-width="2.6"`)
      + plate(box(-92, -44, 184, 112, 12), M.rubber, {
          s: 9, h: 3, in: path(box(-100, -20, 200, 56, 0), M.rust) + path('M-100-30h200v8h-200z', M.brass),
        })
      + plate(circ(0, 12, 54), M.steel, { s: 8, h: 3 })
      + plate(circ(0, 12, 40), M.navy, { s: 5, h: 0 })
      + path(circ(0, 12, 26), '#2FA6B8')
      + path(circ(-9, 2, 9), '#FFFFFF', 'opacity=".9"')
      + path(circ(10, 22, 4.6), '#FFFFFF', 'opacity=".8"')
      + plate(circ(70, -50, 8), B.coral, SMALL),
    0.94, -5,
  );

/** The seventh umbrella wanted to come along. */
const parasol = () =>
  at(
    0, 30, plate(sp([
      [-182, -92, 1], [-150, -150], [-84, -190], [2, -204], [88, -188], [154, -146], [186, -86, 1], [120, -104], [64, -92, 1],
      [2, -108], [-62, -94, 1], [-122, -108],
    ]), B.coral, {
        s: 12, h: 4,
        in: path('M2-208Q-60-170-62-80H-122Q-140-160 2-208zM2-208Q64-170 64-80H124Q150-160 2-208z', B.foam),
      })
      + plate(circ(2, -206, 8), B.buoy, SMALL),
    1, -7,
  );

// ---- Vivi: drowned today, none; yesterday, the same ----------------------------------------------
const lifebuoy = () => {
  const O = 232, I = 128, a = (r, t) => `${(Math.cos(t) * r).toFixed(1)} ${(Math.sin(t) * r).toFixed(1)}`;
  const band = t =>
    `M${a(O + 3, t - 0.3)}A${O + 3} ${O + 3} 0 0 1 ${a(O + 3, t + 0.3)}L${a(I, t + 0.3)}A${I} ${I} 0 0 0 ${a(I, t - 0.3)}Z`;
  return at(
    2, 236,
    line(circ(0, 0, (O + I) / 2), INK, O - I + 8)
      + line(circ(0, 0, (O + I) / 2), B.foam, O - I)
      + line(circ(0, 0, (O + I) / 2 + 22), '#FFFFFF', 14, 'opacity=".9"')
      + line(circ(0, 0, I + 14), ramp(B.foam).shade, 26, 'opacity=".75"')
      + [0.05, 1.62, 3.19, 4.76].map(t => path(band(t + 0.5), B.coral, `stroke="${INK}" stroke-width="4"`)).join(''),
  );
};

const lifeguard = s => {
  const o = s.outfit, R = ramp(o.main);
  return (
    neckLayer(s, 276)
    + shorts(o.bottom)
    + plate(even([
      [2, 230, 1], [-30, 140, 1], [-104, 168], [-124, 208], [-106, 290], [-112, 420], [-126, 560], [-120, 606, 1], [2, 620],
    ]), o.main, {
      s: 14, h: 4,
      in:
        path('M-160 330h330v54h-330z', B.foam)
        + folds(o.main, 400, 610, [[-50, -80], [56, 88]])
        + path('M-160 574h330v60h-330z', R.deep),
    })
    + line('M2 232V616', INK, 6)
    + line('M2 232V616', M.brass, 2.4, 'stroke-dasharray="4 4"')
    + plate(sp([[2, 232, 1], [-30, 134, 1], [-74, 130], [-88, 176], [-50, 226]]), B.foam, { s: 7, h: 2 })
    + plate(sp([[2, 232, 1], [36, 134, 1], [80, 130], [94, 174], [56, 226]]), B.foam, { s: 7, h: 2 })
    + at(
        -58, 290,
        plate(circ(0, 0, 22), B.foam, { ...SMALL, s: 0, in: line(circ(0, 0, 11), B.coral, 4) + line('M-18 0H18', B.coral, 4) }),
      )
    + line('M-22 196Q-10 270 8 288M28 196Q26 260 12 288', INK, 7)
    + line('M-22 196Q-10 270 8 288M28 196Q26 260 12 288', B.buoy, 3.6)
    + at(
        8, 300,
        plate(sp([[-14, -12, 1], [34, -12, 1], [34, 0, 1], [14, 2], [8, 16], [-10, 18], [-20, 4]]), B.buoy, SMALL)
        + path(circ(-3, 3, 4.5), INK),
        1.3, 14,
      )
  );
};

/** The only water on the whole beach, and who is in it. */
const bucket = () =>
  at(
    4, 82,
    line('M-54 34Q-50-54 0-54T54 34', INK, 11)
      + line('M-54 34Q-50-54 0-54T54 34', M.steel, 5)
      + plate(sp([
        [-30, 38, 1], [-44, 16], [-30, 2], [-12, 2, 1], [-16, -16], [2, -32], [22, -18], [18, 0], [36, 14], [28, 38, 1],
      ]), B.buoy, {
        s: 6, h: 2.4,
      })
      + plate(sp([[18, -18, 1], [42, -12], [20, -4, 1]]), B.coral, { ...SMALL, s: 0 })
      + path(circ(6, -16, 4), INK)
      + plate(rp([[-64, 26], [64, 26], [48, 126], [-48, 126]], 8), B.foam, {
        s: 9, h: 3, in: path('M-80 62h160v32h-160z', B.coral) + path('M-80 20h160v22h-160z', '#6CC5DE'),
      })
      + line('M-52 40q9-8 18 0t18 0t18 0t18 0t18 0', '#FFFFFF', 4),
    1.12,
  );

// ---- Ember: the hottest temper sells the coldest thing ------------------------------------------------
const happi = s => {
  const o = s.outfit, R = ramp(o.main);
  const drip = y =>
    sp(
      [
        [-170, y, 1], [170, y, 1], [170, y + 34, 1], [130, y + 60], [96, y + 26, 1], [62, y + 72], [30, y + 26, 1], [2, y + 56],
        [-30, y + 24, 1], [-62, y + 74], [-94, y + 26, 1], [-130, y + 58], [-170, y + 32, 1],
      ],
    );
  return (
    neckLayer(s, 276)
    + shorts(o.bottom)
    + plate(even([[2, 260, 1], [-36, 150, 1], [-80, 190], [-72, 420, 1]]), o.inner, { s: 8, h: 2 })
    + plate(even([
      [-20, 320, 1], [-46, 146, 1], [-104, 168], [-122, 212], [-104, 300], [-110, 420], [-136, 590, 1], [-18, 606, 1],
    ]), o.main, {
      s: 13, h: 3.4,
      in: path(drip(150), '#FFFFFF')
      + path('M-170 556h340v20h-340z', o.accent)
      + path(sp([[-40, 140, 1], [-10, 330], [-6, 620, 1], [10, 620, 1], [14, 330], [44, 140, 1]]), R.deep),
    })
    + both(
        m =>
          plate(tube([[2 + m * 46, 146, 26], [2 + m * 26, 260, 28], [2 + m * 20, 400, 28], [2 + m * 20, 606, 28]]), o.accent, {
            s: 5, h: 2,
          }),
      )
    + plate(rp([[-110, 408], [114, 408], [118, 440], [-112, 440]], 6), B.foam, SMALL)
    + plate(sp([[-8, 424, 1], [-34, 470], [-26, 520, 1], [-4, 480], [6, 440]]), B.foam, SMALL)
    + plate(sp([[4, 424, 1], [34, 468], [30, 516, 1], [10, 482], [0, 440]]), B.foam, SMALL)
  );
};

/** One match a day is for decoration. */
const mountain = () =>
  at(
    6, -40,
    plate(sp([
      [-74, 0, 1], [-88, -40], [-66, -84], [-40, -130], [-8, -176, 1], [24, -134], [58, -88], [84, -44], [74, 0, 1],
    ]), ICE, {
      s: 14, h: 3,
      in:
        path(
          sp(
            [
              [-60, -96], [-8, -190, 1], [60, -96], [76, -50, 1], [50, -72], [36, -34, 1], [14, -70], [-8, -18, 1], [-26, -70],
              [-48, -44, 1], [-56, -72], [-80, -40, 1],
            ],
          ),
          '#FF6B5A',
        )
        + path(sp([[-34, -100], [-12, -146, 1], [-18, -100]]), '#FFC9BE'),
    })
      + plate(rp([[-92, -10], [92, -10], [62, 48], [-62, 48]], 10), '#7FC4E8', {
          s: 9, h: 3, in: path('M-100 8h200v10h-200z', B.foam),
        })
      + at(
          -8, -172,
          rod('M0 6V-44', WOOD, 5)
          + plate(sp([[0, -42], [-16, -58], [-12, -78], [2, -106, 1], [8, -84], [18, -70], [14, -50]]), '#FF8A3C', SMALL)
          + path(sp([[1, -46], [-6, -58], [1, -76, 1], [8, -58]]), '#FFF0B0'),
        ),
  );

/** It has to be refilled every eleven minutes. */
const icebag = () =>
  plate(
    sp(
      [
        [-100, -50, 1], [-62, -84], [0, -96], [66, -82], [104, -46, 1], [100, -14, 1], [62, -50], [0, -64], [-58, -52],
        [-94, -18, 1],
      ],
    ),
    B.foam,
    {
      s: 6, h: 2.4,
      in: line(times(8, i => `M${-96 + i * 27} ${[-10, -38, -50, -58, -60, -54, -42, -18][i]}l16-46`), '#7FC4E8', 6),
    },
  )
  + at(
    34, -124,
    plate(sp([
      [-72, 22, 1], [-84, -10], [-54, -36], [-16, -40, 1], [20, -40, 1], [58, -34], [86, -8], [74, 24, 1], [0, 34],
    ]), '#8CCBEA', {
      s: 11, h: 4, in: path(circ(-40, 0, 8) + circ(24, 10, 7) + circ(54, -6, 6), '#FFFFFF', 'opacity=".8"'),
    })
      + plate(rp([[-24, -56], [26, -56], [22, -34], [-20, -34]], 5), B.coral, SMALL)
      + path(
          sp([[-62, 36, 1], [-70, 54], [-62, 62], [-54, 54]]) + sp([[60, 34, 1], [52, 52], [60, 60], [68, 52]]), '#8CCBEA',
          `stroke="${INK}" stroke-width="2.6"`,
        ),
    0.78, 14,
  );

// ---- Lumi: what a lens is for, by day ------------------------------------------------------------------
const linen = s => {
  const o = s.outfit;
  return (
    neckLayer(s, 276)
    + plate(even([
      [2, 214, 1], [-36, 146, 1], [-98, 168], [-114, 206], [-88, 264], [-72, 340], [-76, 420], [-120, 600], [-152, 800],
      [-162, 884, 1], [-80, 906], [2, 912],
    ]), o.main, {
      s: 15, h: 4,
      in: folds(o.main, 440, 910, [[-50, -110], [-20, -46], [26, 52], [56, 116]])
      + line(sp([[-180, 856], [-80, 880], [2, 886], [84, 880], [184, 856]], false), o.accent, 9),
    })
    + plate(even([[-52, 300, 1], [-66, 410], [-94, 520], [-108, 700, 1], [-50, 718], [2, 722]]), o.trim, {
      s: 11, h: 3, in: line(times(9, i => `M${-110 + i * 28} 280V730`), mix(o.trim, '#FFFFFF', 0.45), 9),
    })
    + line('M-48 304L-58 156M52 304L62 156', INK, 19)
    + line('M-48 304L-58 156M52 304L62 156', o.trim, 13)
    + plate(rp([[-76, 400], [80, 400], [82, 424], [-78, 424]], 6), o.accent, SMALL)
    + at(
        -30, 520,
        plate(box(-36, 0, 140, 74, 10), mix(o.trim, '#FFFFFF', 0.2), SMALL)
        + shades(6, 2, 0.66, B.coral)
        + shades(66, 4, 0.66, B.buoy),
      )
    + plate(sp([[2, 214, 1], [-36, 140, 1], [-78, 156], [-64, 216], [-22, 236]]), '#FFFFFF', { s: 5, h: 2 })
    + plate(sp([[2, 214, 1], [42, 140, 1], [82, 156], [70, 216], [26, 236]]), '#FFFFFF', { s: 5, h: 2 })
  );
};

const shades = (x, y, k, c, r = 0) =>
  at(
    x, y,
    line('M-10-4Q0-12 10-4', INK, 9)
      + both(
          m =>
            plate(sp([[m * 8, -12, 1], [m * 56, -16, 1], [m * 58, 8], [m * 34, 24], [m * 12, 12]]), c, {
              ...SMALL,
              in: path(sp([[m * 14, -6], [m * 50, -9], [m * 50, 6], [m * 33, 17], [m * 17, 8]]), INK)
              + path(`M${m * 30 - 8}-12h9l-12 30h-9z`, '#FFFFFF', 'opacity=".55"'),
            }),
        ),
    k, r,
  );

/** Sun, lens, squid. */
const burningGlass = () =>
  at(
    6, 20,
    rod('M0 268V-250', M.brass, 9)
      + path(sp([[-66, -214, 1], [90, -214, 1], [26, 40, 1], [2, 40, 1]]), '#FFF0A6')
      + path(sp([[-20, -214, 1], [50, -214, 1], [20, 40, 1], [8, 40, 1]]), '#FFFBE0')
      + at(
        14, -226,
        plate(circ(0, 0, 96, 32), M.brass, { s: 5, h: 3 })
        + path(circ(0, -1, 78, 21), '#BFEDF0', `stroke="${INK}" stroke-width="3"`)
          + path(sp([[-60, -2], [-30, -15], [10, -17, 1], [-16, -6], [-40, 6, 1]]), '#FFFFFF'),
      )
      + line('M-8 30q-18-16-4-34t-6-32M40 34q14-16 0-32t4-28', '#FFFFFF', 6, 'opacity=".9"')
      + at(
        14, 92,
        rod('M0 78V-66', WOOD, 6)
          + line('M-24 34Q-34 56-24 74M-10 38Q-14 62-6 82M10 38Q14 62 8 82M24 34Q36 56 26 74', INK, 13)
          + line('M-24 34Q-34 56-24 74M-10 38Q-14 62-6 82M10 38Q14 62 8 82M24 34Q36 56 26 74', '#E88A5A', 7.4)
          + plate(sp([[0, -72, 1], [-44, -34, 1], [-26, -28], [-30, 40, 1], [30, 40, 1], [26, -28], [44, -34, 1]]), '#E88A5A', {
            s: 7, h: 2.6, in: line('M-34-4L30-20M-34 14L32-2M-32 32L32 16', '#9E4A34', 6),
          }),
      ),
    1, 4,
  );

const kerchief = s =>
  plate(sp([
    [-97, -22, 1], [-98, -70], [-60, -118], [-4, -138], [52, -128], [94, -80], [102, -18, 1], [70, -58], [0, -80], [-62, -60],
  ]), s.outfit.trim, {
    s: 10, h: 3, in: line(
      sp([[-96, -30], [-62, -70], [0, -90], [70, -68], [102, -26]], false), mix(s.outfit.trim, '#FFFFFF', 0.45), 8,
    ),
  })
  + shades(4, -104, 1.3, B.buoy, -3)
  + HEADWEAR.bulb();

// ---- Ruby: four hundred red envelopes by sunrise ------------------------------------------------------------
const padded = s => {
  const o = s.outfit, R = ramp(o.main), S = ramp(o.bottom);
  const frog = y =>
    line(`M-36 ${y}H40`, INK, 13)
    + line(`M-36 ${y}H40`, GOLD, 7)
    + plate(circ(-38, y, 11), GOLD, SMALL)
    + plate(circ(42, y, 11), GOLD, SMALL)
    + plate(circ(2, y, 8), GOLD, SMALL);
  return (
    plate(even([[-84, 440, 1], [-126, 560], [-146, 760], [-150, 960, 1], [-76, 980], [2, 984]]), o.bottom, {
      s: 16, h: 4,
      in:
        line(times(9, i => `M${-170 + i * 44} 430L${-190 + i * 49} 990`), mix(o.bottom, '#FFFFFF', 0.3), 9)
        + line([520, 620, 720, 820, 920].map(y => `M-200 ${y}Q0 ${y + 24} 204 ${y}`).join(''), mix(o.bottom, '#FFFFFF', 0.3), 9)
        + path(sp([[30, 430, 1], [70, 700], [60, 1000, 1], [90, 1000, 1], [110, 700], [70, 430, 1]]), S.deep, 'opacity=".55"'),
    })
    + line(times(16, i => `M${-142 + i * 19} ${966 + Math.sin((i / 15) * Math.PI) * 18}v20`), INK, 8)
    + line(times(16, i => `M${-142 + i * 19} ${966 + Math.sin((i / 15) * Math.PI) * 18}v20`), B.foam, 4)
    + plate(even([
      [2, 168], [-44, 146, 1], [-110, 166], [-136, 210], [-122, 290], [-128, 400], [-140, 474], [-116, 516, 1], [2, 528],
    ]), o.main, {
      s: 17, h: 5,
      in:
        [[236, 8], [310, 14], [386, 16], [458, 18]].map(
          ([y, b]) =>
            line(`M-160 ${y}Q2 ${y + b + 10} 164 ${y}`, R.shade, 8)
            + line(`M-160 ${y + 8}Q2 ${y + b + 18} 164 ${y + 8}`, R.light, 3, 'opacity=".6"'),
        ).join('')
        + [[-86, 272], [86, 346], [-92, 424], [92, 196], [84, 486]].map(
            ([x, y]) => times(5, i => at(x, y, path(circ(0, -11, 7), GOLD), 1, i * 72)) + path(circ(x, y, 5), o.main),
          ).join(''),
    })
    + line('M2 196V524', INK, 3)
    + [256, 334, 412].map(frog).join('')
    + plate(
        sp([[-72, 190], [-84, 148], [-48, 112], [2, 122], [54, 110], [90, 146], [78, 188], [30, 208], [2, 194], [-26, 208]]),
        B.foam, { s: 9, h: 3 },
      )
    + plate(
        sp(
          [
            [-136, 494, 1], [-60, 512], [2, 516], [64, 512], [140, 492, 1], [142, 528, 1], [66, 548], [2, 552], [-62, 548],
            [-138, 530, 1],
          ],
        ),
        B.foam, { s: 7, h: 2.4 },
      )
  );
};

const envelope = (x, y, r, k = 1) =>
  at(
    x, y,
    plate(box(-34, -22, 68, 44, 3), '#D8324A', { s: 5, h: 1.8, ow: 2.8 })
    + path(circ(0, 0, 12), GOLD)
    + line('M-6 0h12', '#D8324A', 4),
    k, r,
  );

const pile = () =>
  at(
    -4, 20,
    times(
      11,
      i =>
        at(
          [0, 6, -5, 3, -7, 5, 0, 9, -4, 4, -2][i] - 10, -i * 19,
          plate(box(-62, -10, 124, 21, 4), i % 4 === 2 ? GOLD : i % 2 ? '#D8324A' : '#B92840', { s: 4, h: 2, ow: 2.8 }), 1,
          [0, 2, -2, 1, -3, 2, 0, 3, -2, 1, -4][i],
        ),
    )
      + envelope(-10, -226, -16, 1.3),
  );

const stamp = () =>
  at(
    2, -14,
    plate(sp([[-17, 16, 1], [-12, -24], [-25, -54], [0, -76], [25, -54], [12, -24], [17, 16, 1]]), WOOD, { s: 7, h: 2.4 })
      + plate(box(-42, 12, 84, 19, 5), M.brass, SMALL)
      + plate(box(-54, 29, 108, 42, 7), WOOD, { s: 8, h: 2 })
      + plate(box(-50, 69, 100, 18, 3), B.coral, SMALL),
    1.16, -66,
  );

/** One of them is on her cheek. She had only closed her eyes for a moment. */
const sealed = () =>
  at(-44, 52, line(circ(0, 0, 14), '#D8243C', 4.4) + line('M-20 0H20', '#D8243C', 4.4), 1, -18)
  + at(
    -74, -58,
    envelope(0, 8, 0, 1.3)
      + plate(rp([[-22, -34], [22, -34], [30, -12], [-30, -12]], 3), INK, { s: 0, h: 2, ow: 2 })
      + line('M-14-34Q-20-62 0-62T14-34', INK, 9)
      + line('M-14-34Q-20-62 0-62T14-34', M.steel, 4.4),
    1, -24,
  );

// ---- joined in pilots/wardrobe.mjs -------------------------------------------------------------------------------
export const DRESS = { vendor, reporter, lifeguard, happi, linen, padded };
export const BEHIND = { lifebuoy };
export const WORN = { tray };
export const EXTRA = { traincap, parasol, icebag, kerchief, sealed };

/** A cap for the sun, and a cloth for her neck. */
export const HAIR = {
  flap: {
    ...CUTS.even,
    back: c =>
      plate(sp([
        [-96, -60, 1], [-128, 40], [-146, 130, 1], [-84, 146], [0, 140], [90, 146], [152, 126, 1], [132, 36], [100, -60, 1],
      ]), B.foam, {
        s: 9, h: 3, in: line(sp([[-150, 112], [-84, 128], [0, 122], [90, 128], [156, 108]], false), B.coral, 9),
      }) + CUTS.even.back(c),
  },
};

/** The wide sleeves of a festival coat, over bare arms. */
export const festival = (c, edge) => ({
  bands: () => '',
  over: (across, S, E, W, mid) =>
    plate(tube([[...S, 66], [...mid(S, E, 0.45), 88], [...mid(S, E, 0.98), 104]], 0.4), c, {
      s: 9, h: 3, in: path(across(S, E, 0.8, 0.98, 130), edge),
    }),
});

const TRAY = { near: near([-166, 306], [-182, 396]), far: far([170, 302], [188, 392]) };
const MOUNTAIN = near([-130, 322], [-112, 428], 'relax');

export const ARMS = {
  vend: { ...TRAY, feet: [14, -16] },
  snap: { near: near([-156, 308], [-74, 360], 'fist', camera), far: far([160, 304], [84, 356]), over: ['far'], feet: [-14, 14] },
  guard: { near: STANCES.hip.near, far: far([156, 304], [196, 392], 'fist', bucket), small: 'guarding', feet: [-24, 20] },
  guarding: { near: STANCES.hip.near, far: far([156, 300], [210, 380], 'fist', upright(bucket, 1.15)), feet: [-24, 20] },
  chill: { near: MOUNTAIN, far: far([172, 290], [190, 190], 'fist', mountain), over: ['far'], small: 'chilled', feet: [-20, 16] },
  chilled: { near: MOUNTAIN, far: far([160, 296], [218, 270], 'fist', upright(mountain, 1.2)), feet: [-20, 16] },
  grill: { near: STANCES.hip.near, far: far([164, 292], [194, 250], 'fist', burningGlass), small: 'grilling', feet: [14, -16] },
  grilling: { near: STANCES.hip.near, far: far([160, 300], [232, 300], 'fist', upright(burningGlass, 1)), feet: [14, -16] },
  allnight: {
    near: near([-160, 316], [-112, 416], 'fist', pile), far: far([182, 268], [196, 150], 'fist', stamp), over: ['far'],
    small: 'sealing', feet: [14, -16],
  },
  sealing: {
    near: near([-160, 316], [-132, 416], 'fist', pile), far: far([166, 290], [230, 250], 'fist', upright(stamp, 1.3)),
    feet: [14, -16],
  },
};
