// What the story tells of a place, and what therefore must be seen there. Each picture is of 1136 x 640; what comes, goes or
// opens in it is a drawing of its own, which the background's graph moves (views/story).
import { PAL, mix, rp, sp, circ, box, path, line, at, clip, lin, rad, times } from './ink.mjs';
import { HORIZON, LAYERS, layer, tonesOf } from './scene.mjs';
import { lampsOut } from './evenings.mjs';
import { PLACES } from './places/all.mjs';
import { rect, faint } from './places/land.mjs';
import { house, stall, lanternRow } from './places/sunkencity.mjs';

const B = PAL.base, FRAME = box(0, 0, 1136, 640, 0);

/** A place as it lies there for everybody, with other things in it. */
const place = (biome, changes, without = ['front']) =>
  clip(
    FRAME,
    LAYERS.filter(([name]) => !without.includes(name))
      .map(([name]) => layer(biome, name, { ...PLACES[biome], ...changes }))
      .join(''),
  );

// ---- somebody far out in the water ----
const COAT = '#22305C', COAT_LIT = '#4D659F', WET = '#141C3C', HAIR = '#C9A06A', HAIR_LIT = '#FFE0A6', FACE = '#8F7F97';

/**
 * 200 high, without a line or a face, and the light comes from behind her. The water does not show her a second time: that is
 * all that is wrong.
 */
const coated = bows => {
  const head =
    path(
      sp(
        [[-12, -164, 1], [-18, -176], [-15, -193], [0, -201], [15, -193], [18, -176], [15, -158], [19, -146, 1], [-17, -148, 1]],
      ),
      HAIR,
    )
    + path(sp([[-8, -170], [-8, -184], [2, -188], [10, -182], [9, -171], [1, -164]]), FACE)
    + path(sp([[-17, -176], [-13, -193], [0, -201], [13, -194], [3, -193], [-9, -187]]), HAIR_LIT);
  const sleeve = side =>
    path(
      sp([
        [side * 15, -150], [side * 25, -142], [side * 31, -112], [side * 30, -82], [side * 21, -80], [side * 19, -112],
        [side * 14, -130],
      ]),
      side < 0 ? COAT_LIT : COAT,
    );
  return (
    path(rp([[-13, -44], [-2, -44], [-3, 0], [-14, 0]], 2) + rp([[3, -44], [14, -44], [15, 0], [4, 0]], 2), WET)
    + path(
      sp([
        [-8, -156, 1], [-22, -148], [-23, -120], [-18, -102], [-29, -34, 1], [0, -29], [30, -35, 1], [18, -102], [23, -120],
        [22, -148], [8, -156, 1],
      ]),
      COAT,
    )
    + path(sp([[-29, -34, 1], [-26, -54], [-12, -48], [2, -57], [16, -49], [26, -56], [30, -35, 1], [0, -29]]), WET)
    + path(
        sp([[-9, -155, 1], [-22, -147], [-23, -120], [-18, -102], [-29, -35, 1], [-23, -34, 1], [-12, -102], [-16, -122]]),
        COAT_LIT,
      )
    + path(rp([[-7, -157], [0, -136], [7, -157]], 0), '#C9D3E6')
    + line('M0-136V-32', WET, 2)
    + path([[-7, -124], [7, -124], [-7, -108], [7, -108], [-7, -92]].map(([x, y]) => circ(x, y, 2.2)).join(''), '#FFD27A')
    + line('M7-94q5 4 1 9', '#E8EEF8', 1.6) // the thread of a button
    + sleeve(-1)
    + sleeve(1)
    + (bows ? at(5, 15, head, [1, 0.94], 0) : head)
  );
};

/** Half of it has been drunk. */
const halfCup = () =>
  path(rp([[-9, -15], [9, -15], [7, 0], [-7, 0]], 2), '#E9EDF6')
  + path(rect(-8, -8, 16, 2), '#C98B5A')
  + line('M9-12q7 0 5 7h-6', '#E9EDF6', 2.4)
  + line('M-2-19q-4-6 0-11t0-11M4-20q4-5 1-9', '#FFFFFF', 1.8, 'opacity=".8"');

/** Two rings on the water, where something stands. */
const rings = (x, y, w) =>
  line(circ(x, y, w, w * 0.13) + circ(x, y, w * 1.75, w * 0.23), '#FFFFFF', 1.8, 'opacity=".6"');

const mirror = () => {
  const [id, glow] = rad([[0, '#FFE6CF', 0.85], [0.5, '#FFD9C6', 0.3], [1, '#FFD9C6', 0]]);
  const few = PLACES.mirrordawn;
  return place('mirrordawn', { mid: () => '', near: () => '', far: few.far })
    + glow + clip(FRAME, path(circ(600, 376, 330, 92), `url(#${id})`));
};

const torchlight = () => {
  const [id, fade] = lin([[0, '#FFF3C4', 0.7], [1, '#FFF3C4', 0]], 0, 0, 1, 0);
  const [pool, shine] = rad([[0, '#FFF3C4', 0.75], [1, '#FFF3C4', 0]]);
  return fade + shine + path('M0 96L296 10V250L0 116z', `url(#${id})`) + path(circ(300, 232, 150, 26), `url(#${pool})`);
};

// ---- the night market, which has never closed ----
const ROSE = '#FF6F9F', TEAL = '#54E0D8';

/** What goes dark together, in its turn; the soup is last. Each is drawn twice: in the street without light, and lit on top. */
const STREET = {
  pawnshop: [[house(['coin', 'coin', 'coin'], B.buoy), 92, 1.12, 0, 0, 300]],
  barber: [[house(['shears', 'star'], ROSE), 316, 1.04, 0, 0, 236]],
  inn: [[house(['bed', 'umbrella', 'cup'], TEAL, -1), 1050, 1.16, 0, 0, 310]],
  lanterns: [[lanternRow, -60, 1, 66]],
  grill: [[stall(TEAL, 'fish'), 838, 1.02, 0]],
  soup: [[stall(B.buoy, 'bowl'), 580, 1.34, -14]],
};
const [marketTones, marketAccent] = tonesOf(PAL.biome.nightmarket, 'mid');
const put = ([prop, x, scale, up, turn = 0, size]) =>
  at(x, HORIZON + 14 - up, prop(marketTones, turn, marketAccent, size), scale);
const shops = name => STREET[name].map(put).join('');

const darkMarket = () => {
  const dark = lampsOut(
    LAYERS.filter(([name]) => ['sky', 'far', 'ground'].includes(name))
      .map(([name]) => layer('nightmarket', name, PLACES.nightmarket))
      .join('') + Object.keys(STREET).map(shops).join(''),
  ).replaceAll(B.buoy, '#6A6299');
  return clip(FRAME, dark);
};

/** Six torches, all of them turned up: for a street that knows no better it is day. */
const sixTorches = () => {
  const [id, ray] = lin([[0, '#FFF6D2', 0], [0.5, '#FFF1BE', 0.3], [1, '#FFF1BE', 0.85]]);
  const [dawn, day] = rad([[0, '#FFF3D0', 0.75], [1, '#FFE0B0', 0]]);
  return (
    ray + day
    + clip(FRAME, path(circ(568, 0, 700, 330), `url(#${dawn})`)
      + [-330, -190, -64, 66, 196, 336]
        .map((x, i) => path(`M${568 + x * 0.2 - 5} 480L${568 + x * 1.25 - 62} -10h124L${568 + x * 0.2 + 5} 480z`, `url(#${id})`))
        .join(''))
  );
};

/** The first night: what was a city is an edge, and above it are stars that were always there. */
const firstNight = () => {
  let seed = 5;
  const next = () => ((seed = (seed * 16807) % 2147483647) / 2147483647);
  const [id, fall] = lin([[0, '#080C26'], [0.6, '#1A2150'], [0.62, '#0A0E28'], [1, '#060919']]);
  const edge = Object.keys(STREET).filter(name => name !== 'lanterns').map(shops).join('').replace(/#[0-9a-f]{6}/gi, '#070A20');
  const star = () => circ(Math.round(next() * 1136), Math.round(next() ** 1.3 * 350), next() < 0.2 ? 2.2 : 1.2);
  return fall + path(FRAME, `url(#${id})`) + faint(times(120, star), '#FFFFFF', 0.85) + clip(FRAME, edge);
};

// ---- the door in the sea ----
const WOOD = '#A8683F', WOOD_LIT = '#C98A58', WOOD_DARK = '#7A4630', GLOW = '#FFE3A0';
const arch = (w, h) =>
  rp([[-w, 0], [-w, -h + w], [-w * 0.72, -h + w * 0.28, 12], [0, -h, 30], [w * 0.72, -h + w * 0.28, 12], [w, -h + w], [w, 0]], 6);

/** Behind it is water, and it is as warm as a hand. */
const behindDoor = () => {
  const [id, fall] = lin([[0, '#FFF0C8'], [0.4, '#9FE3D6'], [1, '#2F93A8']]);
  return fall + path(arch(62, 214), `url(#${id})`);
};

const swell = () => line(times(6, i => `M-54 ${-28 - i * 26}q14-9 27 0t27 0 27 0 27 0`), '#FFFFFF', 3, 'opacity=".6"');

const sea = () => {
  const [pool, shine] = rad([[0, GLOW, 0.6], [1, GLOW, 0]]), [halo, glow] = rad([[0, GLOW, 0.5], [1, GLOW, 0]]);
  return (
    place('standingsea', { mid: () => '', near: () => '' })
    + shine + glow
    + clip(
      FRAME,
      path(circ(568, 250, 270, 250), `url(#${halo})`)
        + path(circ(568, 410, 330, 60), `url(#${pool})`)
        + clip(
          rect(0, 0, 1136, 372),
          line(times(4, i => circ(568, 262, 150 + i * 52, 148 + i * 44)), '#E9FFFA', 2.4, 'opacity=".2"'),
        )
        + at(
          568, 388,
          path(arch(80, 240), WOOD_DARK)
            + path(arch(72, 228), WOOD_LIT)
            + behindDoor()
            + path(rect(-112, -4, 224, 14), '#D9C9A6')
            + path(rect(-132, 8, 264, 12), '#A99B88')
            + path(rect(-52, 24, 104, 10), mix(B.coral, '#5C7590', 0.3))
            + path(circ(0, -262, 34), GLOW, 'opacity=".3"')
            + path(circ(0, -262, 10), '#FFF6DC')
            + path(rect(-3, -252, 6, 16), WOOD_DARK),
        ),
    )
  );
};

const doorLeaf = () =>
  path(arch(62, 214), WOOD)
  + clip(
    arch(62, 214),
    times(5, i => path(rect(-62 + i * 25, -220, 22, 224), i % 2 ? WOOD : WOOD_LIT))
      + path(rect(-62, -60, 124, 12) + rect(-62, -168, 124, 12), WOOD_DARK)
      + path(rect(40, -220, 30, 224), WOOD_DARK, 'opacity=".35"'),
  )
  + path(circ(44, -98, 7), GLOW)
  + path(circ(42, -100, 2.6), '#FFFFFF');

/** It stands open towards us, and one sees its edge. */
const doorAjar = () =>
  path(rp([[-62, 0], [-62, -160, 4], [-92, -190, 10], [-104, -176, 6], [-104, 14]], 2), WOOD_DARK)
  + path(rp([[-66, -2], [-66, -156, 4], [-92, -182, 8], [-98, -170, 6], [-98, 8]], 2), WOOD)
  + path(circ(-94, -92, 6), GLOW);

/** Visiting hours; four at a time; please knock softly. */
const doorPlate = () =>
  path(rp([[-34, -20, 4], [34, -20, 4], [34, 20, 4], [-34, 20, 4]]), '#F8F3E7')
  + path(rect(-26, -12, 36, 5) + rect(-26, -2, 52, 4) + rect(-26, 7, 44, 4), '#5E7096')
  + path(circ(20, -10, 4.6), B.coral);

const doorNote = () =>
  path(rp([[-17, -20], [17, -20], [17, 12], [9, 20], [-17, 20]], 1), '#FFF3B8')
  + path(rp([[9, 20], [9, 12], [17, 12]], 0), '#D9C27A')
  + line('M-11-9h20M-11 0h22M-11 9h12', '#5E7096', 2.6);

export const MOMENTS = {
  market: [[0, 0, 1136, 640], darkMarket],
  market_lanterns: [[0, 60, 1136, 160], () => shops('lanterns')],
  market_pawnshop: [[0, 0, 240, 400], () => shops('pawnshop')],
  market_barber: [[240, 80, 200, 320], () => shops('barber')],
  market_inn: [[900, 0, 236, 400], () => shops('inn')],
  market_grill: [[730, 230, 216, 170], () => shops('grill')],
  market_soup: [[440, 190, 290, 220], () => shops('soup')],
  market_day: [[0, 0, 1136, 640], sixTorches],
  market_night: [[0, 0, 1136, 640], firstNight],
  sea: [[0, 0, 1136, 640], sea],
  sea_swell: [[-58, -176, 116, 168], swell],
  sea_door: [[-66, -218, 132, 222], doorLeaf],
  sea_door_ajar: [[-110, -200, 60, 220], doorAjar],
  sea_plate: [[-38, -24, 76, 48], doorPlate],
  sea_note: [[-20, -23, 40, 46], doorNote],
  mirror: [[0, 0, 1136, 640], mirror],
  her_far: [[-30, -60, 60, 70], () => rings(0, 0, 13) + at(0, 0, coated(), 0.28) + at(15, 1, halfCup(), 0.4)],
  her_near: [[-70, -215, 140, 235], () => rings(0, 0, 34) + coated() + at(48, 4, halfCup(), 0.9)],
  her_bow: [[-70, -215, 140, 235], () => rings(0, 0, 34) + coated(true) + at(48, 4, halfCup(), 0.9)],
  water_rings: [[-150, -24, 300, 48], () => rings(0, 0, 40) + line(circ(0, 0, 112, 17), '#FFFFFF', 1.6, 'opacity=".4"')],
  torchlight: [[0, 0, 460, 270], torchlight],
};
