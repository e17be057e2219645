// The beach of the summer line: a long bright afternoon, four stops along the sand, and no sea.
import { PAL, INK, rp, sp, circ, box, path, line, at, clip, lin, rad, plate, times, mix, f } from './ink.mjs';
import { ARMS, pilot } from './pilot.mjs';
import { PROP } from './scene.mjs';
import { WARDROBE } from '../pilots/wardrobe.mjs';

const B = PAL.base, M = PAL.material, Q = PAL.quality, SHADE = '#A86B4A', POOL = '#4FC0CE', WOOD = '#B97545';
const SOLID = { s: 5, h: 2, ow: 3.2 };

const fall = (stops, d) => {
  const [id, ramp] = lin(stops);
  return ramp + path(d, `url(#${id})`);
};

const shadow = (x, y, rx, ry = rx * 0.12) => path(circ(x, y, rx, ry), SHADE, 'opacity=".32"');

const sun = () => {
  const [id, glow] = rad([[0, '#FFFDE8', 1], [0.45, '#FFFDE8', 0.4], [1, '#FFFDE8', 0]]);
  return glow + path(circ(0, 0, 330), `url(#${id})`) + path(circ(0, 0, 62), '#FFFFFF');
};

const cloud = () =>
  path(sp([[-150, 0, 1], [-75, -20], [-15, -12], [45, -30], [150, 0, 1], [0, 5]]), '#FFFFFF', 'opacity=".82"');

/** A table mountain in the haze. It was an island. */
const mesa = () => {
  const outline = rp([[-232, 0, 4], [-206, -58, 16], [-178, -74, 10], [-160, -168, 8], [134, -182, 12], [158, -92, 14], [198, -70, 18], [238, 0, 4]]);
  return (
    path(outline, '#E4B095')
    + clip(
      outline,
      path(rp([[134, -182, 2], [158, -92, 14], [198, -70, 18], [238, 0, 4], [76, 0, 4], [98, -110, 10]]), '#D2998A')
        + [[-300, -146, 470], [-300, -104, 390], [-120, -66, 420], [-300, -30, 560]]
          .map(([x, y, w]) => path(rp([[x, y, 4], [x + w, y - 6, 4], [x + w, y + 5, 4], [x, y + 9, 4]]), '#F2CBAA', 'opacity=".75"'))
          .join(''),
    )
  );
};

const wreck = () => PROP.ship({ b: '#DDBC9B', l: '#F1D5B6', s: '#C8A78E', d: '#AE8F87' }, 8, '#E39A80');

/** A tile of sand: what the wind wrote, and what the sea forgot. */
const ripples = () =>
  [[18, 30], [196, 12], [300, 74], [92, 96], [240, 142], [30, 176], [160, 206], [318, 222]]
    .map(([x, y]) => line(`M${x} ${y}q14-7 28 0t28 0`, '#FFFFFF', 2.4, 'opacity=".6"'))
    .join('')
  + [[60, 62], [150, 54], [270, 40], [214, 100], [338, 126], [70, 140], [130, 164], [286, 186], [14, 224], [210, 232]]
    .map(([x, y]) => path(circ(x, y, 2), '#CB9364', 'opacity=".5"'))
    .join('');

const cabin = (x, colour, open) => {
  const front = box(-44, -118, 88, 118, 3);
  return at(
    x, 0,
    plate(front, B.foam, { ...SOLID, in: times(4, i => path(`M${-44 + i * 24}-118h12v118h-12z`, colour)) })
      + plate(rp([[-58, -112, 3], [0, -158, 4], [58, -112, 3], [52, -102, 3], [0, -143, 3], [-52, -102, 3]]), colour, SOLID)
      + (open
        ? path(box(-22, -86, 44, 86, 2), '#8C5B48')
          + path(box(-19, -83, 38, 60, 1), '#FFE7B6')
          + path('M-19-40q10-9 19-2t19-4V-22h-38z', '#F0BE85')
          + plate(rp([[22, -86, 1], [48, -78, 2], [48, 8, 2], [22, 0, 1]]), mix(colour, B.foam, 0.5), { s: 3, ow: 2.6 })
        : plate(box(-22, -86, 44, 86, 2), mix(colour, B.foam, 0.55), { s: 3, ow: 2.6 })
          + path('M-13-74h26v5h-26zM-13-64h26v5h-26zM-13-54h26v5h-26z', INK, 'opacity=".35"')
          + path(circ(14, -38, 3.4), INK)),
  );
};

/** Where she changes, and then has nowhere to go. The middle door leads to the beach on the other side. */
const cabins = () =>
  shadow(0, 2, 190, 18)
  + cabin(-104, B.coral)
  + cabin(0, POOL, true)
  + cabin(104, B.buoy)
  + line('M-150-96C-110-78-80-78-52-98', INK, 3)
  + [[-128, -86, '#FF9C7A'], [-92, -83, '#8FE0E6']]
    .map(([x, y, c]) => plate(rp([[x - 9, y, 2], [x + 9, y, 2], [x + 7, y + 24, 3], [x - 7, y + 24, 3]]), c, { s: 2, ow: 2.2 }))
    .join('');

/** Nobody has drowned today, nor yesterday. */
const lifeguard = () => {
  const legs = 'M-52 0L-30-150M52 0L30-150M-46-40H46M-40-84H40', ring = circ(0, 0, 19);
  return (
    shadow(4, 2, 92, 14)
    + line(legs, INK, 12)
    + line(legs, B.foam, 6.4)
    + times(5, i => line(`M${f(-44 + i * 4.4)} ${-20 - i * 26}H${f(44 - i * 4.4)}`, INK, 6.5) + line(`M${f(-44 + i * 4.4)} ${-20 - i * 26}H${f(44 - i * 4.4)}`, B.buoy, 2.8))
    + plate(box(-46, -168, 92, 18, 4), B.coral, SOLID)
    + plate(rp([[-34, -216, 6], [34, -216, 6], [38, -168, 2], [-38, -168, 2]]), B.foam, { ...SOLID, in: path('M-40-200h80v14h-80z', B.coral) })
    + line('M0-216V-262', INK, 7)
    + line('M0-216V-262', B.foam, 3)
    + plate(sp([[-84, -250, 1], [-60, -284], [0, -306], [60, -284], [84, -250, 1], [42, -258, 1], [0, -250, 1], [-42, -258, 1]]), B.coral, {
      ...SOLID,
      in: path(sp([[-42, -258, 1], [-28, -290], [0, -306, 1], [0, -250, 1]]), B.foam) + path(sp([[42, -258, 1], [34, -286], [60, -284], [84, -250, 1]]), B.foam),
    })
    + at(-62, -112, line(ring, INK, 15) + line(ring, B.foam, 10) + line(ring, B.coral, 10, 'stroke-dasharray="15 15"'))
    + at(70, -30, line('M0 30V-14', INK, 7) + line('M0 30V-14', WOOD, 3.4) + plate(rp([[-27, -50, 3], [27, -54, 3], [29, -16, 3], [-26, -12, 3]]), B.foam, { s: 3 }) + line(circ(1, -33, 9.5, 12), '#2E7189', 4.5))
  );
};

/** What it says is another joke each day. */
const sign = () =>
  line('M0-20V18', INK, 7) + line('M0-20V18', WOOD, 3.4) + plate(rp([[-48, -56, 3], [48, -60, 3], [50, -18, 3], [-46, -14, 3]]), B.foam, { s: 3 });

/** Where the reporter hangs her pictures to dry. */
const photoLine = () =>
  line('M0 0V-128M560 0V-132', INK, 12)
  + line('M0 0V-128M560 0V-132', WOOD, 6.4)
  + line('M0-122Q280-66 560-126', INK, 3.4);

const photo = () =>
  plate(rp([[-42, -48, 3], [42, -48, 3], [42, 52, 3], [-42, 52, 3]]), B.foam, { s: 3, ow: 2.8 })
  + path(box(-33, -39, 66, 58, 2), '#BFE6EA')
  + path('M-33-4q16-11 33-3t33-5V19h-66z', '#F0C68F');

const peg = () => plate(rp([[-5, -12, 2], [5, -12, 2], [4, 14, 3], [-4, 14, 3]]), B.buoy, { s: 2, ow: 2.2 });

/** The dining car's pushcart: one bowl is always missing. */
const cart = () =>
  shadow(0, 4, 170, 16)
  + [-96, 96].map(x => line(circ(x, -22, 24), INK, 11) + line(circ(x, -22, 24), M.steel, 5) + path(circ(x, -22, 6), INK)).join('')
  + plate(rp([[-150, -132, 8], [150, -132, 8], [138, -34, 10], [-138, -34, 10]]), POOL, {
    ...SOLID, s: 9, in: path('M-160-104h320v20h-320z', B.foam) + path('M-160-56h320v10h-320z', B.foam),
  })
  + line('M-136-132V-262M136-132V-262', INK, 9)
  + line('M-136-132V-262M136-132V-262', B.foam, 4)
  + plate(rp([[-172, -262, 4], [-152, -304, 6], [152, -304, 6], [172, -262, 4]]), B.foam, { ...SOLID, in: times(5, i => path(`M${-172 + i * 76}-310h38v60h-38z`, B.coral)) });

/** Waves that somebody raked into the sand. */
const raked = () => {
  const wave = (x, y, waves) => `M${x} ${y}${times(waves, () => 'q11-9 22 0t22 0')}`;
  return times(
    6,
    i =>
      line(wave(i * 10, i * 17, 8), '#C98D55', 4.6 - i * 0.2, 'opacity=".55"')
      + line(wave(i * 10 + 1, i * 17 + 3, 8), '#FFFFFF', 1.8, 'opacity=".8"'),
  );
};

const parasol = colour =>
  path(circ(24, 4, 60, 11), SHADE, 'opacity=".3"')
  + line('M0 4V-120', INK, 8)
  + line('M0 4V-120', B.foam, 4)
  + plate(sp([[-76, -104, 1], [-56, -140], [0, -162], [56, -140], [76, -104, 1], [38, -112, 1], [0, -104, 1], [-38, -112, 1]]), colour, {
    s: 7, h: 2,
    in: path(sp([[-38, -112, 1], [-26, -146], [0, -162, 1], [0, -104, 1]]), '#FFFFFF', 'opacity=".85"')
      + path(sp([[38, -112, 1], [30, -146], [0, -162, 1], [56, -140], [76, -104, 1]]), '#FFFFFF', 'opacity=".85"'),
  });

/** Half a swimming ring: the back goes behind whoever wears it, the front before her. */
const swimRing = (colour, front) => {
  const half = `M-74 0A74 25 0 0 ${front ? 0 : 1} 74 0`, w = 26.6;
  return (
    line(half, INK, w + 6)
    + line(half, B.foam, w)
    + line(half, colour, w, 'stroke-dasharray="31 31"')
    + line(half, '#FFFFFF', 3, 'opacity=".6" transform="translate(0 -7)"')
  );
};

/** Three metres over the sand. Its board is a part of its own, since it bends. */
const tower = () => {
  const legs = 'M0 0L22-262M112 0L92-262M6-70L106-140M108-70L12-140M14-160L100-226M100-160L18-226';
  return (
    path(circ(60, 4, 130, 16), SHADE, 'opacity=".3"')
    + line(legs, INK, 12)
    + line(legs, '#F4F7F6', 6.4)
    + times(9, i => line(`M-32 ${-8 - i * 29}h26`, INK, 7) + line(`M-32 ${-8 - i * 29}h26`, B.buoy, 3))
    + line('M-34 4V-262M-6 4V-262', INK, 8)
    + line('M-34 4V-262M-6 4V-262', B.buoy, 4)
    + line('M-40-262V-306H96V-262', INK, 6)
    + line('M-40-262V-306H96V-262', B.foam, 2.6)
  );
};

const board = () =>
  plate(rp([[-44, -11, 3], [304, -11, 8], [304, 3, 8], [-44, 11, 3]]), POOL, {
    s: 4, ow: 3.4, in: times(10, i => path(`M${-30 + i * 36}-15h16v40h-16z`, '#FFFFFF', 'opacity=".5"')),
  });

// ---- the way from stop to stop ----
/** Laid out to keep a place in the queue. */
const towel = colour =>
  path(rp([[-62, -8, 4], [60, -14, 4], [78, 26, 4], [-54, 30, 4]]), SHADE, 'opacity=".3"')
  + plate(rp([[-66, -16, 4], [56, -22, 4], [74, 18, 5], [-56, 22, 5]]), colour, {
    s: 3, h: 0, ow: 2.8,
    in: [-46, -12, 22].map(x => path(`M${x}-24h14l12 50h-14z`, B.foam)).join('') + path('M52-30l12-1 18 56h-12z', mix(colour, INK, 0.25)),
  });

/** Somebody has been looking for the other one since the changing cabins. */
const slipper = () =>
  path(circ(4, 6, 27, 9), SHADE, 'opacity=".3"')
  + plate(sp([[-26, 0], [-14, -9], [8, -9], [25, -2], [20, 7], [-10, 8]]), B.coral, { s: 3, h: 1, ow: 2.6 })
  + line('M-4-7Q10-16 18 1M-4 6Q8-8 18 1', INK, 5.4)
  + line('M-4-7Q10-16 18 1M-4 6Q8-8 18 1', B.foam, 2.4);

/** A harbour, as it should be: with water all round. The moat is dry. */
const castle = () => {
  const sand = '#EDBD84', tower = (x, h, w = 17) =>
    plate(rp([[x - w, 0, 2], [x - w + 3, -h, 2], [x - w / 3, -h, 1], [x - w / 3, -h + 7, 1], [x + w / 3, -h + 7, 1], [x + w / 3, -h, 1], [x + w - 3, -h, 2], [x + w, 0, 2]]), sand, { s: 5, h: 2, ow: 2.8 });
  return (
    path(circ(0, 2, 92, 15), '#C98D55', 'opacity=".55"')
    + path(circ(0, -1, 76, 11), '#F6D9A6')
    + tower(-42, 44)
    + tower(42, 38)
    + plate(box(-40, -28, 80, 28, 2), sand, { s: 4, h: 2, ow: 2.8 })
    + tower(0, 62, 20)
    + path('M-8 0V-14Q0-24 8-14V0z', '#8C5B48')
    + line('M0-56V-92', INK, 3)
    + plate(rp([[1, -92, 1], [28, -85, 1], [19, -80, 1], [28, -72, 1], [1, -72, 1]]), B.coral, { s: 2, h: 0, ow: 2.2 })
  );
};

/** The rope behind which it would be deep. */
const rope = () =>
  line('M0 8Q70 26 140 8T280 8', INK, 5)
  + line('M0 8Q70 26 140 8T280 8', B.foam, 2.2)
  + [[0, 8], [36, 15], [72, 17], [108, 14], [140, 8], [174, 2], [210, -1], [246, 2], [280, 8]]
    .map(([x, y], i) => plate(circ(x, y, 10, 7.5), i % 2 ? B.foam : B.coral, { s: 3, h: 1, ow: 2.4 }))
    .join('');

/** Everybody has gone the same way, and nobody has come back wet. */
const tracks = () =>
  times(8, i => {
    const [x, y] = [10 + i * 17, i % 2 ? 7 : -7];
    return path(circ(x, y, 6.4, 3.2), '#B97D4C', 'opacity=".5"') + path(circ(x + 8, y - 0.6, 2, 1.6), '#B97D4C', 'opacity=".5"');
  });

// ---- the game ----
const ball = () => {
  const r = 76;
  return (
    path(circ(0, 0, r + 3), INK)
    + clip(
      circ(0, 0, r),
      path(circ(0, 0, r), B.foam)
        + times(6, i => at(
          0, 0,
          path(`M0 0Q${f(r * 0.5)} ${f(-r * 0.1)} ${f(r * 0.88)} ${f(-r * 0.5)}L${r} 0Q${f(r * 0.5)} ${f(r * 0.25)} 0 0z`, i % 2 ? B.coral : '#3FA9C8'),
          [1.15, 1.15], i * 60,
        ))
        + path(circ(r * 0.35, r * 0.4, r), '#2A2A63', 'opacity=".12"')
        + path(circ(-r * 0.35, -r * 0.42, r * 0.28, r * 0.18), '#FFFFFF', 'opacity=".85"'),
    )
    + path(circ(0, 0, r * 0.16), B.buoy, `stroke="${INK}" stroke-width="2.6"`)
  );
};

const net = () => {
  const threads = times(13, i => `M${i * 36} ${f(22 - i * 2.2)}V${f(152 - i * 3.1)}`) + times(5, i => `M0 ${22 + i * 32}L460 ${-6 + i * 29}`);
  return (
    line('M0 298V0', INK, 15)
    + line('M0 298V0', B.foam, 9)
    + times(4, i => path(`M-4.5 ${22 + i * 70}h9v30h-9z`, B.coral))
    + path('M0 22L460-6V112L0 152z', '#FFFFFF', 'opacity=".18"')
    + line(threads, INK, 2, 'opacity=".55"')
    + line('M0 22L460-6', INK, 12)
    + line('M0 22L460-6', B.foam, 7)
  );
};

/** The rays of a sun that stands still to watch. */
const rays = () =>
  times(20, i => {
    const [a, b] = [0, 0.11].map(more => ((i * 18 + 5) * Math.PI) / 180 + more);
    return path(`M0 0L${f(900 * Math.cos(a))} ${f(900 * Math.sin(a))}L${f(900 * Math.cos(b))} ${f(900 * Math.sin(b))}z`, '#FFFFFF');
  });

/** Where the ball has met somebody. */
const burst = () => {
  const star = (r, R) =>
    rp(Array.from({ length: 22 }, (_, i) => {
      const a = (i * Math.PI) / 11, d = i % 2 ? r : R * (i % 4 ? 0.86 : 1);
      return [d * Math.cos(a), d * Math.sin(a), 2];
    }));
  return plate(star(54, 98), B.buoy, { s: 0, h: 0, ow: 4 }) + path(star(34, 64), '#FFFFFF');
};

ARMS.leap = { near: [[-88, 196], [-196, 130], [-178, -12], 186, 'flat'], far: [[88, 192], [206, 150], [248, 16], 172, 'flat'], over: ['far'] };
ARMS.smash = { near: [[-88, 196], [-176, 300], [-128, 404], -40, 'fist'], far: [[88, 192], [214, 214], [320, 300], -58, 'flat'], over: ['far'] };

const player = (pose, look) => pilot({ ...WARDROBE.find(each => each.id === 'tamsin_swell'), pose, tilt: 0 }, look);

// ---- the machine ----
const capsule = colour =>
  path(circ(0, 0, 27.6), INK)
  + clip(
    circ(0, 0, 26),
    path(circ(0, 0, 26), '#FFFDF4')
      + path('M-26 1h52v26h-52z', colour)
      + path('M-26-1.4h52v3h-52z', INK)
      + path(circ(10.4, 11.7, 26), '#2A2A63', 'opacity=".12"')
      + path(circ(-9.4, -10.9, 6.8, 4.7), '#FFFFFF'),
  );

/** Half of an opened capsule, as a bowl. */
const shell = colour => plate('M-27 0H27C27 16 16 27 0 27S-27 16-27 0z', colour, { s: 5, ow: 3.2, h: 2 });

const glass = () => path(circ(0, 0, 192), INK) + path(circ(0, 0, 186), '#CFF3F2') + path(circ(0, 0, 176), '#EAFBF8');

const shine = () =>
  path(sp([[-150, -60], [-112, -130], [-60, -158], [-96, -108], [-124, -40]]), '#FFFFFF', 'opacity=".8"')
  + clip(circ(0, 0, 186), path(circ(60, 60, 226), '#2E7189', 'opacity=".07"'));

/** The flavour runs down over the glass. */
const lid = colour =>
  plate(
    sp([
      [-120, 64, 1], [-104, 28], [-40, 0], [44, 2], [104, 28], [120, 64, 1], [70, 54], [30, 78], [-10, 50], [-60, 80],
    ]),
    colour, { s: 9, h: 3, ow: 4 },
  );

const FLAVOURS = { bean: '#B4503F', mango: '#FFC23E', peanut: '#D8A463', taro: '#A98BD6', eight: '#7FC7A0' };

const knob = () => plate(circ(0, 0, 15), B.coral, { s: 4 });

const body = () =>
  path(circ(20, 166, 280, 20), SHADE, 'opacity=".35"')
  + plate(rp([[-196, 14, 10], [196, 14, 10], [222, 160, 10], [-222, 160, 10]]), B.coral, {
    s: 14, h: 4, ow: 4.4, in: times(8, i => path(`M${-216 + i * 60} 10h30v160h-30z`, B.foam)),
  })
  + plate(box(-206, -2, 412, 26, 8), B.foam, { s: 6 })
  + path(circ(-88, 94, 52), INK)
  + path(circ(-88, 94, 48), B.buoy)
  + path(circ(-88, 94, 36), '#FFE09A')
  + plate(box(30, 46, 118, 96, 10), '#22304D', { s: 6, in: path(box(40, 56, 98, 86, 8), '#101A33') });

const crank = () => plate(rp([[-44, -11, 8], [44, -11, 8], [44, 11, 8], [-44, 11, 8]]), M.navy, { s: 4 });

const hue = { coral: B.coral, teal: POOL, gold: B.buoy };

/** Name: view box, drawing, and how far it reaches beyond the thing itself. */
export const BEACH = {
  beach_sky: [[0, 0, 8, 400], () => fall([[0, '#3FB2D8'], [0.5, '#A6E4E6'], [1, '#FFF6D2']], 'M0 0h8v400H0z')],
  beach_sand: [[0, 0, 8, 340], () => fall([[0, '#FFF3CF'], [0.35, '#FBDFA6'], [1, '#E9B87E']], 'M0 0h8v340H0z')],
  beach_sign: [[-53, -64, 106, 82], sign], beach_sun: [[-330, -330, 660, 660], sun], beach_cloud: [[-154, -36, 308, 46], cloud],
  beach_mesa: [[-236, -188, 480, 190], mesa], beach_wreck: [[-240, -210, 480, 270], wreck],
  beach_ripples: [[0, 0, 360, 240], ripples], beach_cabins: [[-200, -166, 400, 194], cabins],
  beach_lifeguard: [[-104, -314, 214, 334], lifeguard], beach_line: [[-10, -142, 580, 152], photoLine],
  beach_raked: [[-10, -16, 430, 116], raked], beach_tower: [[-78, -314, 270, 340], tower], beach_board: [[-50, -18, 362, 36], board],
  ...Object.fromEntries(Object.entries(hue).map(([name, c]) => [`beach_parasol_${name}`, [[-90, -168, 190, 186], () => parasol(c)]])),
  ...Object.fromEntries(Object.entries(hue).flatMap(([name, c]) => [
    [`beach_ring_${name}_back`, [[-94, -44, 188, 70], () => swimRing(c, false)]],
    [`beach_ring_${name}_front`, [[-94, -26, 188, 70], () => swimRing(c, true)]],
  ])),
  ...Object.fromEntries(Object.entries(hue).map(([name, c]) => [`beach_towel_${name}`, [[-72, -30, 156, 66], () => towel(c)]])),
  beach_slipper: [[-32, -18, 68, 36], slipper], beach_castle: [[-96, -98, 192, 118], castle], beach_rope: [[-14, -14, 308, 44], rope],
  beach_tracks: [[0, -14, 146, 28], tracks],
  beach_ball: [[-82, -82, 164, 164], ball], beach_net: [[-14, -16, 484, 324], net], beach_rays: [[-640, -640, 1280, 1280], rays],
  beach_burst: [[-104, -104, 208, 208], burst],
  beach_leap: [[-310, -270, 640, 1460], () => player('leap', { brow: 'stern', face: 1, level: 3 })],
  beach_smash: [[-310, -270, 740, 1460], () => player('smash', { brow: 'happy', face: 1, level: 3 })],
  ...Object.fromEntries(Object.entries(Q).flatMap(([q, c]) => [
    [`capsule_${q}`, [[-30, -30, 60, 60], () => capsule(c.main)]], [`capsule_shell_${q}`, [[-32, -6, 64, 38], () => shell(c.main)]],
  ])),
  capsule_shell_top: [[-32, -32, 64, 38], () => at(0, 0, shell('#FFFDF4'), [1, -1])],
  machine_glass: [[-196, -196, 392, 392], glass], machine_shine: [[-190, -190, 380, 380], shine],
  ...Object.fromEntries(Object.entries(FLAVOURS).map(([name, c]) => [`machine_lid_${name}`, [[-126, -6, 252, 92], () => lid(c)]])),
  machine_knob: [[-20, -20, 40, 40], knob], machine_body: [[-306, -12, 612, 204], body],
  machine_crank: [[-52, -18, 104, 36], crank],
  beach_photo: [[-50, -56, 100, 118], photo], beach_peg: [[-9, -16, 18, 34], peg], beach_cart: [[-184, -314, 368, 340], cart],
};
