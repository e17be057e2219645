// Where the crew goes when there is something to celebrate. Seen from home, without a battle.
import { PAL, mix, rp, sp, circ, box, path, line, at, times } from '../ink.mjs';
import { LIT, rect, faint, scatter, skyOf, soil } from './land.mjs';

const B = PAL.base, WHITE = '#FFFDF4';

const parasol = (c, lean = 8) => t =>
  faint(circ(34, 2, 66, 8), t.d, 0.3)
  + at(
    0, 0,
    path(rect(-3, -150, 6, 150), WHITE)
      + path('M-86-132Q-70-196 0-200T86-132Q64-146 43-132Q22-146 0-132Q-22-146-43-132Q-64-146-86-132z', c)
      + path('M-43-132Q-38-186 0-200Q-14-176 0-132Q-22-146-43-132zM43-132Q40-186 0-200Q62-190 86-132Q64-146 43-132z', WHITE)
      + path(circ(0, -203, 5), B.buoy),
    1, lean,
  );

/** The reporter's hut: everything happens here, so far. The mast is for whoever may be listening. */
const pressHut = (t, _, accent) =>
  faint(circ(0, 4, 180, 13), t.d, 0.3)
  + path(times(4, i => rect(-112 + i * 72, -46, 9, 48)), t.s)
  + line('M-108-6L-40-42M36-42L104-6', t.s, 5)
  + path(rect(-134, -54, 268, 12), mix(t.l, WHITE, 0.4))
  + path(rect(-112, -164, 220, 110), mix(WHITE, t.l, 0.16))
  + path(times(7, i => rect(-112 + i * 32, -164, 16, 110)), mix(B.glass, WHITE, 0.35))
  + path(rect(62, -164, 46, 110), t.d, 'opacity=".18"')
  + path(rp([[-134, -158], [-104, -206, 4], [104, -206, 4], [130, -158]], 2), accent)
  + path(rp([[-134, -158], [-104, -206, 4], [-50, -206], [-70, -158]], 2), mix(accent, WHITE, 0.3))
  // the counter, and what she works with
  + path(rect(-90, -140, 116, 58), '#35566E')
  + path(rect(-90, -140, 116, 10), '#274058')
  + path(rect(-100, -84, 138, 9), '#A8683F')
  + path(box(-76, -104, 38, 20, 4), B.coral)
  + path(rect(-70, -116, 26, 13), WHITE)
  + path(times(4, i => circ(-68 + i * 8, -92, 2)), WHITE)
  + path(box(-18, -108, 28, 24, 4), '#2F4560')
  + path(circ(-4, -96, 8), mix(B.glass, WHITE, 0.4))
  + path(rect(-12, -113, 10, 5), '#2F4560')
  + path(`M-92-140${times(6, () => 'h20v14q-10 9-20 0zm20 0')}`, WHITE)
  + path(rect(46, -136, 46, 82), '#A8683F')
  + path(rect(52, -130, 34, 34), '#35566E')
  + path(circ(84, -88, 3.4), LIT)
  + line('M112-54L150 2M96-54L132 2M118-38h-16M130-20h-16', '#A8683F', 5)
  // on the roof: a megaphone, a mast, and the lamp that says that she is on
  + line('M70-206V-292M48-256H92M56-276H84M70-292L44-206M70-292L96-206', t.s, 5)
  + path(circ(70, -300, 22), B.coral, 'opacity=".25"')
  + path(circ(70, -300, 8), B.coral)
  + path(rp([[-74, -222, 3], [-52, -230], [-10, -254], [-10, -196], [-52, -212], [-74, -214, 3]], 2), B.buoy)
  + path(circ(-10, -225, 8, 29), mix(B.buoy, WHITE, 0.5))
  + path(rect(-50, -212, 6, 10), t.s);

/** Today's pages, pegged up to dry. */
const pages = t =>
  path(rect(-4, -120, 7, 120) + rect(216, -120, 7, 120), t.s)
  + line('M0-114Q110-84 219-114', WHITE, 3)
  + times(5, i => {
    const x = 22 + i * 40, y = -107 + [5, 12, 14, 12, 5][i];
    return at(
      x, y,
      path(rect(0, 0, 30, 40), WHITE)
      + path(rect(4, 5, 22, 5), '#5E7096')
      + path(rect(4, 14, 22, 12), mix([B.coral, B.glass, B.buoy][i % 3], WHITE, 0.25))
        + path(rect(4, 30, 22, 2) + rect(4, 34, 15, 2), '#A9B6CC') + path(rect(12, -4, 5, 9), B.coral),
      1, (i % 3) * 4 - 4,
    );
  });

const camera = t =>
  line('M0-92L-26 0M0-92L26 0M0-92V-6', t.d, 5)
  + path(box(-26, -124, 52, 34, 5), '#2F4560')
  + path(rp([[24, -120, 2], [46, -126], [46, -88], [24, -94, 2]], 1), '#22344C')
  + path(circ(-8, -132, 10) + circ(14, -130, 8), '#22344C')
  + path(circ(-18, -114, 3), B.coral);

/** A diving tower. The water is being waited for. */
const tower = t =>
  faint(circ(60, 3, 110, 9), t.d, 0.3)
  + line('M-30 0L-16-190M50 0L36-190M-26-40L42-100M46-40L-20-100M-20-110L38-170M40-110L-16-170', WHITE, 6)
  + path(box(-48, -204, 220, 14, 6), mix(B.glass, WHITE, 0.15))
  + path(times(5, i => rect(-30 + i * 42, -204, 18, 14)), mix(B.tide, WHITE, 0.2))
  + line('M-44-204V-240H36V-204M-60 0V-200M-42 0V-200', t.s, 4)
  + line(times(10, i => `M-60-${18 + i * 18}h18`), t.s, 4);

/** Waves, raked by hand every morning. */
const raked = b =>
  line(
    times(6, row => `M${620 - row * 16} ${436 + row * 20}${times(9, () => 'q14-9 28 0t28 0')}`),
    b.groundShade, 4.4, 'opacity=".6"',
  )
  + line(times(6, row => `M${620 - row * 16} ${440 + row * 20}${times(9, () => 'q14-9 28 0t28 0')}`), WHITE, 2, 'opacity=".5"');

const sand = (b, random) =>
  raked(b)
  + scatter(16, random, i =>
    i % 4
      ? path(circ(0, 0, 3, 2), b.groundShade)
      : path(sp([[-12, 0, 1], [-9, -9], [0, -13], [9, -9], [12, 0, 1]]), WHITE)
      + line('M0 0V-11M-5 0l-3-8M5 0l3-8', b.groundShade, 1.6),
  );

export const SEASONS = {
  pressbeach: {
    sky: skyOf(
      { sun: [800, 96, 62], clouds: [[230, 118, 220, 0.85], [560, 62, 150, 0.6], [1010, 214, 210, 0.8], [420, 268, 260, 0.6]] },
    ),
    ground: soil(sand),
    front: () => '',
    far: [['mesa', 120, 1.1], ['mesa', 900, 1.3], ['ship', 560, 0.5], ['mesa', 1500, 1]],
    mid: [
      ['ship', 90, 0.62], [tower, 640, 0.86], [parasol(mix(B.glass, '#2E9CB8', 0.4), -6), 900, 0.66],
      [parasol(B.buoy, 5), 1010, 0.6], ['ship', 1330, 0.7],
    ],
    near: [
      [pages, 30, 0.94, 20], [pressHut, 410, 1.02, 22], [camera, 610, 0.9, 16], [parasol(B.coral, 8), 1000, 1, 14], [
        parasol(B.glass, -7), 1330, 0.94, 16,
      ],
      [pages, 1450, 0.9, 20],
    ],
  },
};
