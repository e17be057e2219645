// The street of the sunken city at half past six, for ever the same minute: its lamps, the shops that wake below them, and the
// strings of bulbs between two houses. What is written on the signs is put there by the page.
import { PAL, INK, mix, rp, sp, taper, circ, box, path, line, at, clip, plate, lin, rad, times } from './ink.mjs';
import { PROP } from './scene.mjs';

const B = PAL.base, M = PAL.material;
const NIGHT = '#232A5C', SHINE = '#FFD28A', PALE = '#FFF3D6';
const BRICK = { l: '#4A4F86', b: '#383E74', s: '#2C3265', d: '#1F2552' };

const glow = (x, y, r, colour, strength, ry = r) => {
  const [id, light] = rad([[0, colour, strength], [0.45, colour, strength * 0.4], [1, colour, 0]]);
  return light + path(circ(x, y, r, ry), `url(#${id})`);
};

const shadow = (x, y, rx, ry = rx * 0.2, strength = 0.3) => path(circ(x, y, rx, ry), '#2A2450', `opacity="${strength}"`);
const tint = (drawing, colour, share) => drawing.replace(/#[0-9A-Fa-f]{6}/g, tone => mix(tone, colour, share));

// ---- the sky, and what lies far off ----
const sky = stops => () => {
  const [id, fill] = lin(stops);
  return fill + path('M0 0h32v640H0z', `url(#${id})`);
};

const DUSK = [[0, '#1D2454'], [0.3, '#4A4484'], [0.52, '#B56E86'], [0.66, '#F4A87C'], [1, '#F4A87C']];
const EVENING = [[0, '#141A48'], [0.5, '#3F3C7C'], [0.8, '#9A5F84'], [1, '#D98872']];

/** Repeats every 1136. */
const stars = () =>
  [[90, 92, 1.4], [300, 60, 1], [520, 110, 1.6], [610, 42, 1], [700, 96, 1.1], [430, 150, 0.9], [180, 150, 1], [840, 72, 1.2],
    [990, 130, 1], [1080, 50, 1.3]]
    .map(([x, y, r]) => path(circ(x, y, r + 0.6), PALE))
    .join('');

/** Repeats every 1136. */
const city = () =>
  [40, 150, 250, 372, 480, 600, 716, 850, 960, 1080]
    .map((x, i) => at(x, 330, tint(PROP.tower(BRICK, 0, '', 170 + ((i * 53) % 120)), '#6A5A90', 0.35), 1.05))
    .join('');

/** The tide line above the city. The harbour passes on it like a ship. */
const cliff = () => {
  const edge = sp([[0, 112, 1], [40, 48], [120, 22], [230, 14], [360, 8], [560, 2, 1], [560, 240, 1], [0, 240, 1]]);
  return (
    path(edge, '#2A2E63')
    + clip(
      edge,
      path(
        sp([
          [0, 112, 1], [40, 48], [120, 22], [230, 14], [360, 8], [560, 2, 1], [560, 14, 1], [360, 22], [230, 30], [130, 38], [60, 70],
        ]),
        '#6B5C96',
      )
        + times(6, i => {
          const x = 100 + i * 80;
          return path(rp([[x, 36], [x + 30, 36], [x + 16, 240], [x - 10, 240]], 4), '#222758', 'opacity=".5"');
        }),
    )
  );
};

/** Repeats every 90. */
const road = () =>
  path('M0 0h90v170H0z', '#2A2F62')
  + path('M0 0h90v7H0z', '#5A5F98')
  + path('M0 46h90v4H0z', '#1B2050')
  + line('M40 7l-26 39', '#1F2555', 2);

// ---- the shops stand on y = 0, and are as wide as the way from one lamp to the next ----
const wall = (h, w, colour, isLit, inside = '') =>
  plate(rp([[0, -h, 3], [w, -h, 3], [w, 0, 1], [0, 0, 1]]), isLit ? colour : mix(colour, NIGHT, 0.6), {
    s: 7, h: isLit ? 2 : 0.8, in: inside,
  });

const pane = (x, y, w, h, isLit, colour = '#FFE0A0') =>
  path(box(x - 3, y - 3, w + 6, h + 6, 2), INK)
  + path(box(x, y, w, h, 1), isLit ? colour : '#1B2250')
  + (isLit ? path(`M${x} ${y}h${w}v${h * 0.3}h-${w}z`, '#FFFFFF', 'opacity=".35"') : '');

const sign = (x, y, w, isLit, colour = B.coral) => {
  const board = box(x - w / 2, y, w, 30, 4);
  return (
    path(board, isLit ? colour : mix(colour, NIGHT, 0.62))
    + line(board, INK, 2.6)
    + (isLit ? line(box(x - w / 2 + 4, y + 4, w - 8, 22, 2), PALE, 1.4, 'opacity=".8"') : '')
  );
};

const dim = (colour, isLit, share = 0.6) => (isLit ? colour : mix(colour, NIGHT, share));
const inked = (shape, colour, width = 2.4) => path(shape, colour, `stroke="${INK}" stroke-width="${width}"`);

const SHOPS = {
  stop: on =>
    plate(rp([[8, -142, 5], [182, -142, 5], [182, -124, 2], [8, -124, 2]]), dim('#5A6DA0', on), { s: 4, ow: 3 })
    + inked('M18-124h9V0h-9zM163-124h9V0h-9z', dim('#69739A', on))
    + path('M27-124h136V-38H27z', on ? '#FFE0A0' : '#1B2250', `opacity="${on ? 0.5 : 0.75}"`)
    + pane(40, -112, 42, 56, on, '#FFF3D6')
    + (on ? line('M48-98h26M48-86h26M48-74h18', INK, 2, 'opacity=".6"') : '')
    + plate(box(36, -38, 118, 12, 3), dim('#B97545', on), { s: 3, ow: 2.6 })
    + inked('M48-26h8V0h-8zM134-26h8V0h-8z', dim('#8A5434', on))
    + sign(118, -108, 74, on, M.teal),
  barber: on =>
    wall(156, 170, '#B9C6D8', on, pane(50, -104, 104, 84, on, '#CFEFF2'))
    + (on ? inked('M86-20v-30q0-14 16-14t16 14v30z', '#E7686C') : '')
    + plate(box(14, -116, 22, 82, 9), dim('#F8F3E7', on, 0.5), {
      s: 3, ow: 3,
      in: times(5, i => path(`M10 ${-112 + i * 22}l30-14v9l-30 14z`, dim([B.coral, '#3C6FD9'][i % 2], on))),
    })
    + path(circ(25, -120, 12, 7), INK)
    + path(circ(25, -120, 9, 4.6), on ? '#FFF8DC' : '#3A3F70')
    + sign(100, -142, 92, on, '#4C78B8'),
  noodle: on =>
    wall(150, 176, '#C98662', on, pane(20, -92, 136, 56, on))
    + times(8, i => {
      const cloth = [[B.coral, 0.6], [B.foam, 0.7]][i % 2], x = i * 20;
      return inked(
        rp([[8 + x, -108, 0], [28 + x, -108, 0], [30 + x, -82, 8], [6 + x, -82, 8]]), dim(cloth[0], on, cloth[1]), 2,
      );
    })
    + inked(box(12, -36, 150, 36, 2), on ? '#A8683F' : '#3A3560')
    + (on
      ? path(
        taper([[60, -62], [52, -84], [64, -104]], 2, 8, 1) + taper([[110, -62], [118, -80], [108, -98]], 2, 7, 1),
        '#FFFFFF', 'opacity=".55"',
      )
      : '')
    + sign(88, -146, 84, on),
  pawn: on =>
    wall(
      186, 160, '#7B6A9A', on,
      pane(18, -150, 46, 40, on) + pane(96, -150, 46, 40, false) + path(box(50, -84, 60, 84, 30), INK)
        + path(box(54, -80, 52, 80, 26), on ? SHINE : '#171D45'),
    )
    + path(circ(138, -98, 19), INK)
    + path(circ(138, -98, 16), on ? B.buoy : '#4A4A76')
    + sign(76, -130, 74, on, M.teal),
  seven: on =>
    plate(rp([[0, -64, 3], [150, -64, 3], [150, 0], [0, 0]]), on ? '#A79A8E' : '#3D4274', {
      s: 6,
      in: times(4, i => line(`M${-10 + (i % 2) * 20} ${-48 + i * 16}h180`, INK, 1.6, 'opacity=".35"'))
        + times(12, i => line(`M${14 + i * 26} ${-64 + (i % 4) * 16}v16`, INK, 1.6, 'opacity=".35"')),
    })
    + at(96, -50, inked(box(0, 0, 26, 32, 2), on ? B.foam : '#9999AA') + line('M5 9h16M5 15h16M5 21h10', INK, 1.6)),
  bridge: on =>
    inked(rp([[-10, -168], [186, -168], [186, -128], [-10, -128]], 2), on ? '#7F89A8' : '#3B4175', 3)
    + times(13, i => line(`M${-4 + i * 15}-168v-20`, INK, 2.6))
    + line('M-10-188H186', INK, 3.4)
    + inked('M10-128h22V0H10zM146-128h22V0H146z', on ? '#69739A' : '#303669', 3)
    + path('M32-128h114V0H32z', on ? '#5C4A70' : '#12173C', 'opacity=".75"')
    + (on ? glow(89, -70, 70, SHINE, 0.6) : '')
    + sign(88, -162, 92, on, '#5A6DA0'),
  fish: on =>
    wall(172, 190, '#4F7FA8', on, pane(16, -122, 158, 92, on, '#7FD6E0'))
    + path(
      taper([[40, -50], [44, -70], [38, -92]], 5, 6, 1) + taper([[140, -40], [134, -66], [142, -84]], 5, 6, 1),
      on ? '#2E8C93' : '#2C4A78',
    )
    + (on ? inked('M70-74q14-14 32 0l12-9v18l-12-9q-18 14-32 0z', B.coral, 2) : '')
    + sign(95, -164, 92, on, M.teal),
  film: on =>
    wall(210, 200, '#8C5A78', on, pane(24, -70, 70, 70, on) + pane(108, -70, 70, 70, on))
    + inked(box(6, -140, 188, 44, 3), on ? '#FFF1C8' : '#454A80', 3)
    + (on ? times(11, i => path(circ(14 + i * 17.2, -140, 3.4), B.buoy, `stroke="${INK}" stroke-width="1.6"`)) : '')
    + sign(100, -200, 92, on),
  phone: on =>
    plate(rp([[52, -168, 8], [126, -168, 8], [126, 0, 1], [52, 0, 1]]), dim(B.coral, on), {
      s: 6, in: pane(62, -132, 54, 104, on, '#FFF1C8'),
    })
    + line('M62-98h54M62-64h54M89-132v104', INK, 2.6)
    + inked('M76-112q-8 12 0 26l8-4-3-9 3-9z', on ? INK : '#12173C', 1)
    + sign(89, -162, 66, on, M.teal)
    + plate(rp([[134, -58, 3], [186, -58, 3], [186, 0], [134, 0]]), dim('#8F8A9E', on), { s: 5 }),
  roof: on =>
    wall(118, 186, '#9A6F86', on, pane(16, -84, 46, 46, on) + pane(76, -84, 46, 46, false) + pane(136, -84, 34, 46, on))
    + inked('M-4-132h196v16H-4z', dim('#7B5A74', on), 3)
    + line('M30-132v-62M150-132v-62', INK, 5)
    + plate(rp([[6, -192, 2], [90, -220, 3], [174, -192, 2]]), dim(B.buoy, on), { s: 6, ow: 3 })
    + inked(box(46, -156, 88, 24, 2), dim('#B97545', on))
    + (on ? glow(90, -166, 80, SHINE, 0.7) + times(4, i => path(circ(58 + i * 21, -162, 6), B.coral)) : '')
    + sign(92, -30, 108, on, '#7A5AA0'),
  tank: on =>
    line('M44 0L66-122M136 0L114-122M52-44H128M58-84H122M52-44L122-84M128-44L58-84', INK, 9)
    + line('M44 0L66-122M136 0L114-122M52-44H128M58-84H122M52-44L122-84M128-44L58-84', dim('#8FA0BC', on), 4)
    + plate(rp([[40, -192, 6], [140, -192, 6], [140, -118, 8], [40, -118, 8]]), dim('#6FA8B8', on), {
      s: 8, in: path('M30-150h130v12H30z', on ? '#CFEFF2' : '#343A70', 'opacity=".8"'),
    })
    + plate(rp([[34, -190, 2], [90, -214, 4], [146, -190, 2]]), dim(B.coral, on), { s: 5 })
    + (on ? glow(90, -216, 60, SHINE, 0.7) : '')
    + sign(90, -180, 92, on, '#4C78B8'),
  end: on =>
    inked('M14 0V-120q0-56 76-56t76 56V0h-24V-112q0-36-52-36t-52 36V0z', dim('#B08A72', on), 3)
    + path('M38 0V-110q0-36 52-36t52 36V0z', on ? '#F4A87C' : '#1B2250')
    + (on
      ? glow(90, -60, 70, '#FFF1C8', 0.8) + path('M60 0q8-24 30-30 20 6 30 30z', '#FFD28A', 'opacity=".8"')
      : path('M62 0V-70h56V0z', '#12173C', 'opacity=".6"'))
    + sign(90, -166, 70, on, B.coral),
};

// ---- a lamp stands on (0, 0) ----
const post = on =>
  (on
    ? glow(26, -196, 96, SHINE, 0.75)
      + path(rp([[12, -190], [40, -190], [92, 4], [-44, 4]], 6), '#FFE39A', 'opacity=".17"')
      + path(circ(24, 2, 66, 11), '#FFE39A', 'opacity=".34"')
    : '')
  + shadow(0, 2, 16, 5, 0.4)
  + line('M0 0V-176Q0-206 26-206', INK, 11)
  + line('M0 0V-176Q0-206 26-206', on ? '#6F7BA6' : '#4C5590', 5.4)
  + plate(rp([[-9, 0, 2], [-6, -18, 2], [6, -18, 2], [9, 0, 2]]), on ? B.coral : '#5A4A78', { s: 3, ow: 2.4 })
  + plate(rp([[8, -194, 3], [16, -210, 4], [36, -210, 4], [44, -194, 3]]), '#535F8E', { s: 3, ow: 2.6 })
  + path(circ(26, -190, 12, 9), INK)
  + path(circ(26, -190, 9.4, 6.6), on ? '#FFF8DC' : '#2A3064');

/** Around the head of the lamp that can be lit. */
const ring = () => line(circ(0, 0, 34), B.buoy, 3, 'opacity=".95"') + line(circ(0, 0, 46), B.buoy, 2, 'stroke-dasharray="3 8" opacity=".5"');

/** The can with which she goes from lamp to lamp. */
const can = () =>
  plate(rp([[-13, 0, 3], [-13, -24, 3], [-2, -34, 2], [13, -24, 3], [13, 0, 3]]), B.coral, { s: 3, ow: 2.4 })
  + path(circ(0, -12, 5), B.foam);

// ---- the bulbs ----
/** The house at the left; the one at the right is its mirror image. */
const house = () =>
  plate(rp([[0, 50], [200, 96], [200, 660], [0, 660]], 0), '#453F76', {
    s: 0, h: 0,
    in: times(4, row =>
      times(3, column => {
        const x = 20 + column * 60, y = 236 + row * 88 + column * 8;
        return inked(
          rp([[x, y], [x + 38, y + 7], [x + 38, y + 56 - column * 2], [x, y + 54 - column * 2]], 2),
          (row * 5 + column * 2) % 4 === 1 ? '#252B5E' : SHINE, 3,
        );
      }),
    ),
  });

const BULBS = [B.buoy, '#FF9C7A', B.foam, B.glass];

/** It hangs at (0, 0). */
const bulb = colour =>
  (colour ? glow(0, 19, 36, colour, 0.85) : '')
  + line('M0 0v6', INK, 3)
  + path(box(-5, 4, 10, 7, 1.5), INK)
  + path(circ(0, 19, 10.6, 11.8), INK)
  + path(circ(0, 19, 8.2, 9.4), colour ? mix(colour, '#FFFFFF', 0.45) : '#39407A')
  + path(circ(-2.6, 15.5, 2.2, 3), '#FFFFFF', `opacity="${colour ? 0.95 : 0.3}"`);

/** The great prize hangs in its middle. */
const lantern = () =>
  glow(0, 66, 240, '#FFB45E', 0.9)
  + line('M0-110V-30', INK, 5)
  + plate(box(-30, -34, 60, 12, 3), M.brass, { s: 3 })
  + plate(
    sp([
      [-30, -22, 1], [-78, 6], [-94, 66], [-78, 126], [-30, 152, 1], [30, 152, 1], [78, 126], [94, 66], [78, 6], [30, -22, 1],
    ]),
    '#FFB13E',
    {
      s: 10, h: 4, ow: 4,
      in: [-60, -22, 22, 60]
        .map(x => line(sp([[x * 0.6, -24], [x * 1.3, 66], [x * 0.6, 154]], false), '#D9702E', 2.4, 'opacity=".55"'))
        .join(''),
    },
  )
  + plate(box(-30, 150, 60, 12, 3), M.brass, { s: 3 })
  + line('M0 164v22M-9 164v16M9 164v16', B.coral, 4.4);

const SHOP_VIEW = [-14, -224, 220, 228], LAMP_VIEW = [-70, -292, 196, 310];

/** Each as [view, draw]. */
export const LIGHTS = {
  lights_dusk: [[0, 0, 32, 640], sky(DUSK)],
  lights_evening: [[0, 0, 32, 640], sky(EVENING)],
  lights_stars: [[0, 0, 1136, 170], stars],
  lights_city: [[0, 0, 1136, 332], city],
  lights_cliff: [[0, 0, 560, 240], cliff], lights_glow: [[-100, -100, 200, 200], () => glow(0, 0, 100, '#FFD98A', 0.7)],
  lights_road: [[0, 0, 90, 170], road],
  lights_can: [[-16, -38, 32, 40], can],
  lights_house: [[0, 40, 203, 600], house],
  lights_lantern: [[-240, -174, 480, 480], lantern],
  street_lamp_ring: [[-48, -48, 96, 96], ring],
  street_lamp_off: [LAMP_VIEW, () => post(false)],
  street_lamp_on: [LAMP_VIEW, () => post(true)],
  bulb_off: [[-36, -17, 72, 72], () => bulb()],
  ...Object.fromEntries(BULBS.map((colour, i) => [`bulb_${i}`, [[-36, -17, 72, 72], () => bulb(colour)]])),
  ...Object.fromEntries(
    Object.entries(SHOPS).flatMap(([name, draw]) => [
      [`street_${name}_off`, [SHOP_VIEW, () => draw(false)]],
      [`street_${name}_on`, [SHOP_VIEW, () => draw(true)]],
    ]),
  ),
};
