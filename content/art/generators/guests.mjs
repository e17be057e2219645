// The visit of the guest harbour: its side with the wheels, our own bow that it has run into, and the wheels as stages.
import { PAL, INK, rp, circ, box, path, line, at, clip, plate, lin, rad, times } from './ink.mjs';
import { cut } from './ui.mjs';

const B = PAL.base, M = PAL.material, TEAL = '#2E8C93', PAINT = '#E8974C', SEA = '#6FD0C8';
const band = (w, h, stops) => {
  const [id, defs] = lin(stops);
  return defs + path(`M0 0h${w}v${h}h-${w}z`, `url(#${id})`);
};

/** Its side, which can be as long as the window: only the middle is stretched. */
const side = () =>
  plate(rp([[8, 8, 10], [292, 8, 4], [292, 260, 4], [36, 260, 16]]), TEAL, {
    s: 14, h: 4, ow: 5, in: path('M0 240h300v8h-300z', B.foam),
  });

const FLAGS = [[90, B.coral], [130, B.foam], [172, SEA], [216, B.buoy], [258, B.foam]];
const roof = () =>
  line('M60 0V-46M330 0V-46', INK, 6)
  + line('M60-44Q195-24 330-44', INK, 2.4)
  + FLAGS.map(([x, colour], i) => {
    const top = -37 - Math.abs(2 - i) * 1.4;
    return path(rp([[x, top], [x + 28, top], [x + 26, -8], [x + 3, -10]], 2), colour, `stroke="${INK}" stroke-width="2"`);
  }).join('')
  + plate(rp([[520, 0], [520, -40, 6], [640, -40, 6], [660, 0]]), M.hull, { s: 6 })
  + times(3, i => path(box(534 + i * 36, -30, 26, 16, 3), '#FFE39A', `stroke="${INK}" stroke-width="2.4"`));

const bow = () =>
  plate(rp([[-40, 170, 4], [264, 170, 8], [296, 250, 10], [282, 364, 14], [-40, 364, 4]]), M.navy, {
    s: 16, h: 4, ow: 5, in: path('M-60 332h400v60h-400z', B.coral) + path('M-60 322h400v10h-400z', B.foam),
  });

const bump = () =>
  path(
    'M0-44l10 24 22-16-8 26 30 2-26 14 18 22-28-8-4 30-16-26-18 22 2-30-30 6 22-20-26-14 30-2-8-26 22 16z',
    '#FFF1B8',
    `stroke="${INK}" stroke-width="3.4"`,
  );

const stopSign = () => {
  const corners = Array.from({ length: 8 }, (_, k) => (k * Math.PI) / 4 + Math.PI / 8);
  const face = rp(corners.map(a => [21 * Math.cos(a), -14 + 21 * Math.sin(a)]), 1);
  return line('M0 30V0', INK, 6) + line('M0 30V0', B.foam, 3) + path(face, B.coral, `stroke="${INK}" stroke-width="3"`);
};

const sun = () => {
  const [id, defs] = rad([[0, '#FFF6D8', 0.9], [0.45, '#FFF6D8', 0.36], [1, '#FFF6D8', 0]]);
  return defs
    + path(circ(0, 0, 260), `url(#${id})`)
    + path(circ(0, 0, 74), '#FFFDEE')
    + times(4, k => path(`M-80 ${6 + k * 15}h160v${3 + k * 2}h-160z`, '#FFD9A0'));
};

/** A row of these has no gaps. */
const wheels = () =>
  path(circ(0, 0, 31), INK)
  + path(circ(0, 0, 28), '#3B4467')
  + times(16, i => at(0, 0, path(box(-2.2, -30, 4.4, 4.4, 1), INK), 1, i * 22.5))
  + [[21, INK], [19.5, M.steel], [12.4, PAINT], [4.4, INK]].map(([r, colour]) => path(circ(0, 0, r), colour)).join('');

/** Between two seams of its side, as seen from below. */
const flank = () =>
  band(138, 236, [[0, '#1F5F6D'], [1, TEAL]])
  + path('M12 0h4v236h-4z', INK, 'opacity=".3"')
  + times(6, i => path(circ(11.5 + i * 23, 214, 3), INK, 'opacity=".6"'))
  + path('M0 226h138v10h-138z', B.foam)
  + path('M0 236h138v20h-138z', PAINT)
  + path('M0 256h138v4h-138z', INK);

/** The same higher up, for a high window. */
const plating = () => path('M0 0h138v16h-138z', '#1F5F6D') + path('M12 0h4v16h-4z', INK, 'opacity=".3"');

const loadLine = () =>
  path(circ(0, 0, 30), 'none', `stroke="${B.foam}" stroke-width="6"`) + path('M-52-3h104v6h-104z', B.foam);

/** A wheel without its hub, which the page colours. */
const tyre = colour =>
  path(circ(0, 0, 64), INK)
  + path(circ(0, 0, 60.6), colour)
  + times(18, k => at(0, 0, path(box(-5, -63, 10, 11, 1), INK), 1, k * 20))
  + path(circ(0, 0, 45), INK);

const hub = () =>
  path(circ(0, 0, 42), '#FFFFFF')
  + clip(circ(0, 0, 42), path(circ(0, 18, 46, 34), '#1A2138', 'opacity=".1"'))
  + times(8, k => at(0, 0, path(circ(0, -35.6, 2.8), INK, 'opacity=".6"'), 1, k * 45));

/** The ring round the stage that comes next. */
const call = () =>
  line(circ(0, 0, 74), '#FFFFFF', 4) + line(circ(0, 0, 83), '#FFFFFF', 2, 'opacity=".6" stroke-dasharray="4 9"');

const axle = () =>
  path('M0 0h16v20h-16z', INK) + path('M0 4h16v12h-16z', '#7E8AA8') + path('M0 4.8h16v2.4h-16z', '#C5CEDF');

const parcel = (ribbon, paper) =>
  plate(box(-30, -46, 60, 46, 4), paper, { s: 7, in: path('M-5-60h10v80h-10z', ribbon) })
  + path('M0-46q-14-16-18-4 2 8 18 4 16 4 18-4-4-12-18 4z', ribbon, `stroke="${INK}" stroke-width="2.4"`);

/** Behind the boss of the day, who stands at the right. */
const poster = () => {
  const d = cut(362, 78, 14);
  return path(d, INK, 'transform="translate(0 4)" opacity=".4"')
    + clip(d, path('M0 0h362v78h-362z', '#7A2E46') + path('M0 0h230l-50 78H0z', '#16203A'))
    + line(d, INK, 3);
};

export const GUESTS = {
  guest_sky: [[0, 0, 8, 470], () => band(8, 470, [[0, '#5FA7B4'], [0.45, '#F3C59A'], [0.8, '#FFDDA8'], [1, '#FFF0CB']])],
  guest_sand: [[0, 0, 8, 216], () => band(8, 216, [[0, '#F1D9AE'], [0.4, '#DDB98F'], [1, '#B98C80']])],
  guest_sun: [[-260, -260, 520, 520], sun],
  guest_side: [[0, 0, 300, 270], side, 0, '60,0,20,0'],
  guest_roof: [[50, -56, 620, 64], roof],
  guest_bow: [[-4, 160, 310, 212], bow],
  guest_wheels: [[-31, -31, 62, 62], wheels],
  guest_bump: [[-56, -56, 112, 112], bump],
  guest_stop: [[-26, -42, 52, 76], stopSign],
  guest_flank: [[0, 0, 138, 260], flank],
  guest_plating: [[0, 0, 138, 16], plating],
  guest_mark: [[-54, -35, 108, 70], loadLine],
  guest_tyre: [[-66, -66, 132, 132], () => tyre('#3B4467')],
  guest_hub: [[-44, -44, 88, 88], hub],
  guest_call: [[-88, -88, 176, 176], call],
  guest_axle: [[0, 0, 16, 20], axle],
  guest_poster: [[-2, -2, 366, 86], poster],
  guest_parcel: [[-36, -70, 72, 76], () => parcel(M.teal, '#EBD3A4')],
  guest_parcel_now: [[-36, -70, 72, 76], () => parcel(B.coral, B.buoy)],
};
