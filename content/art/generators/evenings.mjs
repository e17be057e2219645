// The last picture of each chapter: its area at dusk, when the lamps have gone home, and one thing that was left behind.
import { PAL, INK, ramp, mix, rp, sp, taper, circ, box, path, line, at, clip, plate, lin, rad, times, rod } from './ink.mjs';
import { LAYERS, layer } from './scene.mjs';
import { PLACES } from './places/all.mjs';
import { LIT, skyOf } from './places/land.mjs';

const M = PAL.material, B = PAL.base, WOOD = '#A8683F', ROPE = '#D9B877';
const BIG = { s: 9, h: 3, ow: 3.6 }, SMALL = { s: 4, h: 1.8, ow: 3 };

/** The colours of a biome an hour after sunset. */
const dusk = b => ({
  sky: [mix(b.sky[0], '#171D4C', 0.74), mix(b.sky[1], '#83508C', 0.66), mix(b.sky[2], '#FF9A5E', 0.78)],
  far: mix(b.far, '#6B4C86', 0.6), mid: mix(b.mid, '#3C3268', 0.62), near: mix(b.near, '#1D2048', 0.62),
  ground: mix(b.ground, '#765A8C', 0.6), groundShade: mix(b.groundShade, '#39346A', 0.62),
});

const SIGNS = new RegExp(
  ['#FF6F9F', '#54E0D8', B.buoy].map(colour => mix(colour, '#FFFFFF', 0.4)).join('|') + '|#FF6F9F|#54E0D8', 'gi',
);

/** Windows and signs are dark, and what shone round them is gone. */
export const lampsOut = drawing =>
  drawing
    .replace(new RegExp(`<path [^>]*fill="${LIT}" opacity="0?\\.[1-4]\\d*"/>`, 'g'), '')
    .replace(new RegExp(`stop-color="${LIT}"( stop-opacity="[^"]*")?`, 'g'), 'stop-color="#332F5E" stop-opacity="0"')
    .replaceAll(LIT, '#332F5E')
    .replace(SIGNS, '#6A6299');

const area = (biome, { camera = 0, sky, without = ['front'] } = {}) => {
  const name = `dusk of ${biome}`, recipe = { ...PLACES[biome], ...(sky && { sky: skyOf(sky) }) };
  PAL.biome[name] = dusk(PAL.biome[biome]);
  const drawn = LAYERS.filter(([each]) => !without.includes(each))
    .map(([each, , travel]) => at(-camera * travel, 0, layer(name, each, recipe)))
    .join('');
  delete PAL.biome[name];
  return lampsOut(drawn);
};

/** The last of the light lies behind the thing, and the rest of the picture steps back. */
const evening = (biome, options, thing, light = '#FFB37A') => {
  const [shine, shines] = rad([[0, light, 0.62], [1, light, 0]]), [fall, falls] = lin(
    [[0, '#12183C', 0.5], [0.42, '#12183C', 0], [0.8, '#12183C', 0], [1, '#12183C', 0.6]],
  );
  const frame = box(0, 0, 1136, 640, 0);
  return (
    shines
    + falls
    + clip(frame, area(biome, options) + path(frame, `url(#${fall})`) + path(circ(568, 520, 420, 170), `url(#${shine})`) + thing)
  );
};

const shadow = (x, y, rx) => path(circ(x, y, rx, rx * 0.13), '#1B1F48', 'opacity=".45"');
const low = { sun: [568, 330, 128], clouds: [[230, 150, 250, 0.35], [900, 196, 260, 0.4], [520, 96, 240, 0.25]] };

// ---- what was left behind; each stands round (568, 560) ----
/** The crane came down to measure how much she had grown: three centimetres. */
const hook = () =>
  shadow(568, 566, 120)
  + at(
    0, -56,
    line('M548-60V196M588-60V196', INK, 9)
      + line('M548-60V196M588-60V196', M.steel, 4)
      + plate(rp([[520, 190, 10], [616, 190, 10], [608, 262, 14], [528, 262, 14]]), M.buoy, BIG)
      + plate(circ(568, 224, 17), M.gun, SMALL)
      + line('M568 262V286C568 300 612 304 612 342C612 376 584 392 560 390C534 388 522 368 524 350', INK, 27)
      + line('M568 262V286C568 300 612 304 612 342C612 376 584 392 560 390C534 388 522 368 524 350', M.coral, 18)
      + line('M563 268V288C566 302 606 308 606 340', mix(M.coral, '#FFFFFF', 0.5), 4),
  )
  + plate(rp([[506, 566, 5], [522, 478, 8], [614, 478, 8], [630, 566, 5]]), '#5E7096', BIG)
  + plate(rp([[494, 488, 18], [494, 458, 18], [642, 458, 18], [642, 488, 18]]), '#7387AE', BIG)
  + plate(sp([[500, 458, 1], [506, 424], [540, 402], [596, 402], [630, 424], [636, 458, 1]]), M.buoy, { ...BIG, s: 12 })
  + plate(rp([[484, 462, 7], [486, 448, 6], [650, 448, 6], [668, 462, 7]]), M.buoy, SMALL)
  + line('M568 402V446M540 408V446M596 408V446', ramp(M.buoy).deep, 4)
  + line('M632 349H742M650 402H742', B.foam, 3, 'stroke-dasharray="8 7"')
  + line('M714 356V395M705 365L714 355L723 365M705 386L714 396L723 386', B.foam, 4.4);

/** The light for whoever comes home late. It is the only one that may stay. */
const lateLamp = () => {
  const [id, halo] = rad([[0, '#FFE7A6', 0.9], [0.35, '#FFCF7A', 0.4], [1, '#FFB35E', 0]]);
  return (
    halo
    + path(circ(568, 372, 250), `url(#${id})`)
    + shadow(568, 566, 110)
    + line('M-10 150Q300 330 552 330', INK, 4)
    + rod('M568 562V330', WOOD, 15)
    + plate(rp([[508, 566, 5], [524, 540, 8], [612, 540, 8], [628, 566, 5]]), '#7C7FA6', BIG)
    + rod('M568 336Q572 306 612 308V324', M.gun, 7)
    + plate(rp([[584, 342, 6], [640, 342, 6], [632, 414, 6], [592, 414, 6]]), '#FFE9A8', { s: 7, h: 0, ow: 3.6 })
    + path(circ(612, 378, 15, 21), '#FFFFFF')
    + line('M612 342V414', INK, 3)
    + plate(rp([[574, 344, 4], [596, 320, 8], [628, 320, 8], [650, 344, 4]]), M.coral, SMALL)
    + plate(box(584, 410, 56, 12, 4), M.gun, SMALL)
    + plate(rp([[474, 470, 4], [556, 464, 4], [556, 504, 4], [474, 510, 4]]), B.foam, {
        ...SMALL, in: path('M470 468l90-6v12l-90 6z', M.coral),
      })
    + plate(sp([[490, 498, 1], [504, 484], [530, 482], [544, 494, 1]]), '#6D7FB0', { s: 3, h: 0, ow: 2.6 })
  );
};

/** Six torches are enough too. */
const torch = () => {
  const [id, ray] = lin([[0, '#FFF1BE', 0.85], [1, '#FFF1BE', 0]], 0, 0, 1, 0);
  return (
    ray
    + path('M672 424L1160 300V620L672 462z', `url(#${id})`)
    + shadow(568, 568, 230)
    + times(4, i => rod(`M${392 + i * 118} 566V404`, M.hull, 10))
    + rod('M340 410H800M340 480H800', M.hull, 9)
    + plate(rp([[488, 422, 8], [606, 422, 4], [606, 464, 4], [488, 464, 8]]), M.buoy, {
        ...BIG, in: times(4, i => path(box(504 + i * 13, 416, 6, 60, 0), ramp(M.buoy).deep)),
      })
    + plate(rp([[602, 424], [658, 408, 5], [658, 478, 5], [602, 462]], 3), M.coral, BIG)
    + plate(circ(662, 443, 11, 36), '#FFFBE4', { s: 0, h: 0, ow: 3.6 })
    + plate(circ(562, 432, 8, 6), B.foam, { s: 0, h: 0, ow: 2.6 })
    + rod('M534 398Q524 444 538 490M552 398Q544 444 556 490', B.glass, 6)
    + plate(sp([[544, 400, 1], [508, 372], [496, 394], [520, 410]]), B.glass, SMALL)
    + plate(sp([[544, 400, 1], [582, 370], [594, 392], [568, 410]]), B.glass, SMALL)
    + line(circ(728, 402, 19, 5), '#B98F78', 4)
    + line(circ(436, 402, 19, 5), '#B98F78', 4)
  );
};

/** Nobody knew how long the sea is. It took all of them to roll the scarf up. */
const scarf = () => {
  const stripes = [B.foam, B.glass, M.buoy, B.foam, B.tide];
  /** The rolled part from one step to another; a step is as long everywhere. */
  const coil = (from, to, out = 0) =>
    sp(
      times(Math.round((to - from) * 2) + 1, i => `${from + i / 2} `).trim().split(' ').map(step => {
        const turn = Math.sqrt(Number(step) * 13.6), r = 9 + turn * 3.2 + out;
        return [560 + Math.cos(turn) * r, 376 + Math.sin(turn) * r];
      }),
      false,
    );
  return (
    shadow(560, 568, 260)
    + rod('M396 560V500M742 560V500', M.gun, 11)
    + plate(box(350, 488, 440, 22, 6), WOOD, BIG)
    + plate(
      sp(
        [
          [560, 466, 1], [690, 464], [756, 470, 1], [768, 520], [764, 566], [820, 574], [916, 568, 1], [918, 590, 1], [800, 596],
          [738, 584], [732, 510, 1], [660, 490], [560, 490, 1],
        ],
      ),
      B.coral,
      { ...SMALL, in: times(9, i => path(box(590 + i * 42, 440, 18, 170, 0), stripes[(i + 1) % 5])) },
    )
    + rod('M600 330L716 232M580 320L668 206', M.brass, 8)
    + plate(circ(719, 229, 12), M.coral, SMALL)
    + plate(circ(670, 203, 12), M.glass, SMALL)
    + path(circ(560, 376, 112), INK)
    + line(coil(0, 74), INK, 27)
    + line(coil(0, 74), B.coral, 18)
    + times(9, i => line(coil(i * 8 + 3, i * 8 + 6), stripes[i % 5], 18, 'style="stroke-linecap:butt"'))
    + line(coil(0, 74, -6), '#FFFFFF', 2.6, 'opacity=".45"')
    + plate(rp([[398, 488, 3], [398, 424, 6], [436, 424, 6], [436, 488, 3]]), '#BFD4E4', {
        ...SMALL, in: path(box(390, 442, 60, 26, 0), B.tide),
      })
    + path(circ(408, 436, 2.6) + circ(427, 478, 2.6) + circ(404, 472, 2) + circ(430, 434, 2), '#FFFFFF')
  );
};

/** It gave three years of water back in one breath. This is the last cup. */
const cupOfSea = () =>
  shadow(568, 568, 190)
  + plate(
      sp([[370, 568, 1], [392, 540], [470, 534], [540, 548], [640, 538], [720, 548], [756, 568, 1], [650, 582], [480, 582]]),
      B.coral, { ...SMALL, in: times(7, i => path(box(380 + i * 56, 520, 16, 70, 0), B.foam)) },
    )
  + path(rp([[476, 330, 8], [660, 330, 8], [636, 556, 20], [500, 556, 20]]), '#CDEBF2', 'opacity=".38"')
  + clip(
    rp([[476, 330, 8], [660, 330, 8], [636, 556, 20], [500, 556, 20]]),
    path(
      sp(
        [
          [460, 430, 1], [510, 420], [548, 392], [600, 362], [646, 372], [640, 392, 1], [616, 384], [600, 402], [628, 424],
          [690, 418, 1], [690, 580, 1], [460, 580, 1],
        ],
      ),
      B.tide,
    )
      + path(sp([[460, 470, 1], [520, 458], [570, 474], [620, 458], [690, 470, 1], [690, 580, 1], [460, 580, 1]]), '#1F5B78')
      + path(sp([[460, 514, 1], [520, 506], [580, 518], [690, 506, 1], [690, 580, 1], [460, 580, 1]]), '#17455F')
      + line('M474 432Q512 420 548 392Q600 360 640 378', B.foam, 7),
  )
  + line(rp([[476, 330, 8], [660, 330, 8], [636, 556, 20], [500, 556, 20]]), INK, 4.4)
  + line('M494 350L512 530', '#FFFFFF', 8, 'opacity=".75"')
  + line(circ(568, 330, 92, 11), INK, 3.6)
  + plate(sp([[560, 420, 1], [602, 420, 1], [594, 436], [568, 436]]), M.buoy, { s: 3, h: 1, ow: 2.6 })
  + plate('M580 418V392L598 414z', B.foam, { s: 0, h: 0, ow: 2.6 })
  + [[300, 470, 0.8, -9], [838, 442, 1, 8], [926, 518, 0.7, -6], [214, 540, 0.6, 5]]
    .map(([x, y, k, r]) =>
      at(
        x, y,
        path(circ(0, 74, 44, 6), '#1B1F48', 'opacity=".3"')
          + rod('M-54-8H-38M38-8H54', M.gun, 6)
          + plate(rp([[-42, -20, 3], [42, -20, 3], [36, 26, 14], [-36, 26, 14]]), '#8C99C0', SMALL)
          + plate(circ(0, -20, 42, 8), B.tide, { s: 0, h: 0, ow: 3 })
          + line('M-22-21q11-5 22 0t20 0', B.foam, 2.6),
        k, r,
      ),
    )
    .join('');

/** Ten tables were set, and nine were cleared. */
const lastTable = () =>
  shadow(568, 574, 210)
  + rod('M500 566L540 470M636 566L596 470', WOOD, 11)
  + plate(
      sp(
        [
          [366, 436, 1], [568, 452], [770, 436, 1], [756, 492], [712, 512, 1], [676, 486], [628, 520, 1], [568, 492],
          [508, 520, 1], [460, 486], [424, 512, 1], [380, 492],
        ],
      ),
      B.coral, { ...BIG, s: 12 },
    )
  + plate(circ(568, 434, 204, 29), mix(B.coral, B.foam, 0.2), { s: 6, h: 3, ow: 3.6 })
  + plate(rp([[506, 436, 6], [516, 392, 8], [620, 392, 8], [630, 436, 6]]), M.gun, BIG)
  + path(
      taper([[554, 430], [548, 414], [556, 398]], 12, 11, 2) + taper([[584, 430], [590, 412], [580, 396]], 12, 11, 2), '#FFC15E',
    )
  + path(taper([[568, 430], [566, 416], [570, 402]], 9, 8, 1), '#FFF3C4')
  + plate(sp([[482, 336, 1], [654, 336, 1], [640, 374], [604, 394], [532, 394], [496, 374]]), B.foam, {
      ...BIG, in: path(box(470, 352, 200, 8, 0), B.tide),
    })
  + plate(circ(568, 336, 86, 14), '#FFF6DE', { s: 4, h: 0, ow: 3.6 })
  + rod('M612 334L672 274', M.steel, 6)
  + plate(circ(610, 336, 16, 7), M.steel, { s: 2, h: 0, ow: 2.6 })
  + line('M540 312q-16-20 0-40t-2-36M572 306q-14-18 0-36t0-34M602 300q-12-16 0-30', '#FFFFFF', 7, 'opacity=".6"')
  + [[250, 1], [884, -1]]
    .map(([x, m]) =>
      at(
        x, 566,
        shadow(0, 4, 60)
          + rod('M-34 0V-62M34 0V-62', WOOD, 8)
          + plate(box(-46, -76, 92, 16, 5), mix(WOOD, '#3A3468', 0.2), SMALL)
          + rod(`M${m * -38}-70V-150`, WOOD, 8)
          + plate(box(m * -38 - 8, -152, 16, 50, 5), WOOD, SMALL),
      ),
    )
    .join('');

/** Half a cup, and a button that was not sewn on to the end. */
const button = () => {
  const cup = (flip = 1) =>
    plate(rp([[-78, -150, 6], [78, -150, 6], [62, -8, 26], [-62, -8, 26]]), '#F7F3E8', {
      ...BIG, s: 12, in: path(box(-100, -116, 200, 13, 0), M.navy),
    })
    + rod('M76-124Q130-120 122-82Q114-50 68-54', '#F7F3E8', 12)
    + (flip ? plate(circ(0, -150, 78, 12), '#7B5440', { s: 0, h: 0, ow: 3.6 }) + path(circ(-8, -150, 46, 5), '#C48A56') : '');
  const brass = () =>
    plate(circ(0, 0, 44, 40), M.brass, { s: 8, h: 3, ow: 3.6 })
    + line(circ(0, 0, 31, 28), ramp(M.brass).deep, 4)
    + path(circ(-9, -7, 5) + circ(9, -7, 5) + circ(-9, 8, 5) + circ(9, 8, 5), INK)
    + line('M-9-7L9 8', M.navy, 5);
  return (
    `<g opacity=".32">${at(520, 566, cup(0), [1, -0.5])}${at(700, 574, brass(), [1, -0.5])}</g>`
    + path(circ(520, 564, 150, 15), '#FFFFFF', 'opacity=".22"')
    + path(circ(704, 566, 90, 9), '#FFFFFF', 'opacity=".22"')
    + line(circ(520, 566, 190, 22), '#FFFFFF', 2.6, 'opacity=".4"')
    + at(520, 568, cup())
    + line('M488 384q-14-18 0-36t-2-32M522 380q-14-18 0-36', '#FFFFFF', 7, 'opacity=".6"')
    + at(704, 526, brass(), 1, -12)
    + line('M711 532Q760 590 806 546T884 500', M.navy, 4.4)
    + line('M884 500L950 452', INK, 7)
    + line('M884 500L950 452', '#E6EDF4', 3.4)
  );
};

/** The chair rocks, and everybody has asked that it should. */
const chair = () =>
  shadow(568, 570, 170)
  + at(
    568, 566,
    rod('M-70-140L-84-4M74-140L88-12M-50-150L-58-40M58-150L64-46', WOOD, 12)
      + rod('M-66-150L-82-330M66-150L84-330', WOOD, 13)
      + plate(rp([[-90, -334, 16], [92, -334, 16], [84, -236, 8], [-82, -236, 8]]), M.navy, { ...BIG, s: 13 })
      + clip(
        circ(1, -284, 30),
        path(circ(1, -284, 30), M.buoy) + times(4, i => path(box(-40, -280 + i * 8, 80, 2.4 + i * 0.8, 0), M.navy)),
      )
      + plate(rp([[-96, -170, 14], [98, -170, 14], [104, -134, 12], [-102, -134, 12]]), M.coral, { ...BIG, s: 11 })
      + plate(rp([[-46, -196, 3], [44, -200, 3], [48, -168, 3], [-50, -166, 3]]), B.foam, { s: 4, h: 0, ow: 3 })
      + line('M-34-186h44M-34-176h28', B.tide, 3.4)
      + plate(sp([[20, -186], [30, -192], [40, -184], [32, -176]]), '#4FB4D8', { s: 0, h: 0, ow: 0 }),
    1, 4,
  )
  + plate(rp([[676, 552, 3], [746, 546, 3], [752, 572, 3], [682, 578, 3]]), '#FFF0B0', SMALL)
  + line('M692 560l40-4M694 568l26-2', '#8C99AB', 3)
  + plate(circ(400, 548, 26), M.buoy, SMALL)
  + line('M382 532Q402 546 400 574', INK, 3)
  + plate(rp([[322, 572, 3], [322, 522, 5], [352, 522, 5], [352, 572, 3]]), '#C9D6E4', SMALL)
  + plate(sp([[776, 536, 1], [852, 536, 1], [842, 566], [814, 576], [786, 566]]), B.foam, {
      ...SMALL, in: path(box(770, 546, 90, 6, 0), B.coral),
    });

export const EVENINGS = {
  1: () => evening('nightyard', { camera: 60, sky: low }, hook()),
  2: () => evening('summit', { sky: low }, lateLamp()),
  3: () => evening('lampslope', { sky: { ...low, sun: [860, 330, 110] } }, torch()),
  4: () => evening('neonstreet', { sky: low }, scarf()),
  5: () => evening('ribroad', { sky: low }, cupOfSea()),
  6: () => evening('hotsprings', { sky: low }, lastTable()),
  7: () => evening('mirrordawn', {}, button()),
  8: () => evening('harbourlights', {}, chair(), '#8FD6D2'),
};
