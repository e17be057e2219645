// node build.mjs writes every sprite of the kit as an SVG into its folder. It needs nothing but Node.js 18 or newer.
import { PAL, INK, rp, box, circ, line, lin, path, g, at, svg, save, setPrefix, times } from './ink.mjs';
import { ROSTER, VISITORS } from '../pilots/roster.mjs';
import { WARDROBE } from '../pilots/wardrobe.mjs';
import * as Pi from './pilot.mjs';
import { mouths } from './mouths.mjs';
import { stance, AFAR_OF } from './stances/all.mjs';
import { PIECES } from '../mecha/catalogue.mjs';
import { pieceSvg, seated } from './mecha.mjs';
import { ALL as WHOLES } from './wholes/all.mjs';
import { wholeSvg } from './wholes/figure.mjs';
import { monster, monsterSvg } from './monster.mjs';
import { CREATURES } from './monsters/all.mjs';
import { HELPERS } from './monsters/helpers.mjs';
import { WARDS } from './monsters/wards.mjs';
import { MISSILES } from './monsters/dockyard.mjs';
import { LAYERS, layer } from './scene.mjs';
import { STREWN, strewn } from './places/strewn.mjs';
import { PLACES } from './places/all.mjs';
import { TIDE } from './places/shore.mjs';
import { FX } from './fx.mjs';
import { LUGGAGE } from './luggage.mjs';
import * as U from './ui.mjs';
import * as Mp from './map.mjs';
import { SPOTS } from './spots.mjs';
import { THINGS } from './mapthings.mjs';
import { PLOTS } from './plots.mjs';
import { appIcon } from './brand.mjs';
import * as H from './hangar.mjs';
import { KEEPSAKES } from './keepsakes.mjs';
import { PORTRAITS } from './portraits.mjs';
import { RECRUITING } from './recruiting.mjs';
import { BUILDING } from './building.mjs';
import { BLUEPRINTS } from './blueprints.mjs';
import { STORES } from './stores.mjs';
import { DAYS } from './days.mjs';
import { GUESTS } from './guests.mjs';
import { LIGHTS } from './lights.mjs';
import { SCHOOL } from './school.mjs';
import { LANTERNS } from './lanterns.mjs';
import { BEACH } from './beach.mjs';
import { POST } from './post.mjs';
import { GUESTROOMS } from './guestrooms.mjs';
import { ITEMS, FITTED, stub, letter, vow } from './items/all.mjs';
import { PEAKS } from './peaks.mjs';
import { WATERLINE } from './waterline.mjs';
import { FEAST } from './feast.mjs';
import { CHALLENGES } from './challenges.mjs';
import { POSTERS_OF_THE_YEAR } from './posters.mjs';
import { EVENINGS } from './evenings.mjs';
import { MOMENTS } from './moments.mjs';
import { FILMS } from './films.mjs';
import { NEWYEAR } from './newyear.mjs';
import { SOLSTICE } from './solstice.mjs';
import { ANNIVERSARY } from './anniversary.mjs';
import { HOME } from './home.mjs';
import { CAMPS, camp } from './camps.mjs';
import { ROOM, ROOMS, room, harbour, RW, RH, standing, withOpenWindows, withBreaches, withoutLamps, lampshade } from './room.mjs';
import { QUARTERS, BROKEN, broken } from './quarters.mjs';
import { CLOSE, CLOSE_BROKEN, closeup, brokenCloseup } from './closeups.mjs';
import { house, outdoors, door, lift, buoy, thigh, shin, foot, AROUND, FRAME, SCALE } from './house.mjs';
import { ACTS, COVERS } from './acts.mjs';
const B = PAL.base;
const CREW = [...ROSTER, ...VISITORS];

const out = (file, make) => {
  setPrefix(file.replace(/\W|svg/g, ''));
  save(file, make());
};

// ---- pilots ----
const BODY = [-310, -270, 640, 1460], BUST = [-210, -190, 420, 520], SMALL = [-50, -132, 100, 136];
const CAST = [-350, -280, 700, 800], ARMFUL = [-310, -290, 640, 810]; // some outfits come with an umbrella
for (const s of [...CREW, ...WARDROBE]) {
  const id = `data-id="${s.id}"`;
  out(`pilots/${s.id}_full.svg`, () => svg(BODY, Pi.pilot(s), `${id} data-bone-head="4,96"`));
  out(`pilots/${s.id}_bust.svg`, () => svg(BUST, Pi.pilot(s), id));
  out(`pilots/${s.id}_dozing.svg`, () => svg(BUST, Pi.pilot(s, { eyes: 'closed' }), id));
  out(`pilots/${s.id}_seated.svg`, () => svg([-70, -130, 140, 150], seated(s), `${id} data-pivot="0,0"`));
  out(`pilots/${s.id}_asleep.svg`, () => svg(SMALL, standing(s, 108, { eyes: 'closed' }), `${id} data-pivot="0,0"`));
  out(`pilots/${s.id}_glad.svg`, () =>
    svg(SMALL, standing(s, 108, { brow: 'happy', eyes: 'joy', face: 1, level: 2 }), `${id} data-pivot="0,0"`),
  );
  out(`pilots/${s.id}_small.svg`, () => svg(SMALL, standing(s, 108), `${id} data-pivot="0,0"`));
  out(`cast/cast_${s.id}.svg`, () => svg(WARDROBE.includes(s) ? ARMFUL : CAST, Pi.castLayers(s), 'data-pivot="0,0"'));
}
for (const face of [0, 1, 2]) {
  for (const level of [0, 1, 2, 3]) {
    out(`pilots/parts/mouth_a${face}_${level}.svg`, () =>
      svg(BODY, g(Pi.mouthLayer({ ...ROSTER[0], tilt: 0 }, face, level), 'data-layer="mouth"')),
    );
  }
}

for (const s of [...ROSTER, ...WARDROBE]) out(`stances/stance_${s.id}.svg`, () => stance(s));
for (const [key, draw] of Object.entries(AFAR_OF)) out(`stances/afar_${key}.svg`, draw);

save('../views/mouths.template', mouths([...CREW, ...WARDROBE], BUST));

// ---- mecha: each piece around its joint (0, 0); sockets and pivots are data attributes ----
const PIECE_VIEW = {
  legs: [-130, -168, 260, 190], body: [-120, -260, 290, 290], weapon: [-80, -130, 290, 270], bag: [-146, -200, 236, 300],
  armor: [-60, -50, 130, 110],
};
for (const [kind, pieces] of Object.entries(PIECES))
  for (const piece of pieces) out(`mecha/${piece.id}.svg`, () => pieceSvg(piece, PIECE_VIEW[kind]));

for (const suit of WHOLES) out(`mecha/${suit.id}.svg`, () => wholeSvg(suit));

// ---- monsters and what they throw ----
for (const m of [...CREATURES, ...HELPERS, ...WARDS]) out(`monsters/${m.id}.svg`, () => monsterSvg(m));
for (const [id, [view, draw]] of Object.entries(MISSILES)) out(`fx/${id}.svg`, () => svg(view, draw(), 'data-pivot="0,0"'));

// ---- scenes ----
for (const biome of Object.keys(PAL.biome)) {
  for (const [name, width, travel] of LAYERS) {
    out(`scenes/${biome}/${biome}_${name}.svg`, () =>
      svg([0, 0, width, 640], layer(biome, name, PLACES[biome]), `data-travel="${travel}"`),
    );
  }
}

for (const [name, draw] of Object.entries(TIDE)) out(`scenes/shore/shore_${name}.svg`, () => svg([0, 0, 1700, 640], draw()));

for (const biome of Object.keys(STREWN))
  out(`scenes/${biome}/${biome}_strewn.svg`, () => svg([0, -90, 1700, 104], strewn(biome), 'data-pivot="850,0"'));

for (const [chapter, draw] of Object.entries(EVENINGS)) out(
  `chapters/chapter_end_${chapter}.svg`, () => svg([0, 0, 1136, 640], draw()),
);

for (const [name, [view, draw]] of Object.entries(MOMENTS)) out(`moments/moment_${name}.svg`, () => svg(view, draw()));

// ---- charts and stage maps ----
for (const [name, draw] of Object.entries({ ...Mp.SPOT, ...SPOTS }))
  out(`map/spot_${name}.svg`, () => svg([-70, -90, 140, 120], draw(), 'data-pivot="0,0"'));
for (const [name, view, draw] of [
  ['hex', [-32, -32, 64, 64], Mp.hexBase],
  ['hex_face', [-32, -32, 64, 64], Mp.hexFace],
  ['halo', [-48, -48, 96, 96], Mp.halo],
  ['rose', [-60, -60, 120, 120], Mp.rose],
  ['grid', [0, 0, 130, 130], Mp.grid],
  ['cloud', [-140, -80, 280, 150], Mp.cloud],
])
  out(`map/map_${name}.svg`, () => svg(view, draw()));
out('map/isle_8_later.svg', () => svg([-130, -100, 260, 200], Mp.laterIsle()));
Mp.ISLES.forEach((_, i) => out(`map/isle_${i + 1}.svg`, () => svg([-130, -100, 260, 200], Mp.isle(i))));
for (const [name, [view, draw, attr]] of Object.entries(THINGS)) out(`map/nav_${name}.svg`, () => svg(view, draw(), attr));
for (const [name, draw] of Object.entries(PLOTS))
  out(`map/plot_${name}.svg`, () => svg([-42, -46, 84, 96], draw(), 'data-slice="38,30,38,60"'));

// ---- pins ----
const PIN = [-32, -70, 64, 80];
const pinOf = (id, draw) => out(`map/pin_${id}.svg`, () => svg(PIN, draw(), 'data-pivot="0,0"'));
const blankPin = colour =>
  path(rp([[-9, -16], [9, -16], [0, 0]], 2), INK)
  + path(circ(0, -36, 27), INK)
  + path(circ(0, -36, 24.5), colour)
  + path(circ(0, -36, 20.5), '#22375A');
for (const s of CREW) pinOf(s.id, () => Mp.squad(s));
for (const m of CREATURES) {
  const isBoss = m.size === 'boss';
  pinOf(m.id, () => Mp.enemy(monster(m), isBoss ? 0.075 : 0.22, Mp.faceOf(m)));
  if (isBoss) out(`ui/face_${m.id}.svg`, () => svg([-21, -21, 42, 42], Mp.face(monster(m), 0.075, m.face)));
}
for (const [side, colour] of Object.entries(PAL.side))
  out(`map/pin_${side}.svg`, () => svg(PIN, blankPin(colour), 'data-pivot="0,0" data-face="0,-36,20.5"'));
const calf = CREATURES.find(m => m.id === 'monster_hornling');
pinOf('calf', () => Mp.enemy(monster(calf), 0.22, Mp.faceOf(calf), PAL.side.friend));
pinOf('ferry', () => blankPin(PAL.side.friend) + at(0, -30, Mp.SPOT.freighter(), 0.29));

// ---- the base ----
const roomOut = (name, draw) => out(`rooms/${name}.svg`, () => svg([-4, -4, RW + 8, RH + 8], draw(), 'data-floor="176"'));
for (const r of ROOMS) roomOut(r.id, () => room(r.kind));
for (const [kind, r] of Object.entries(QUARTERS)) roomOut(`room_${kind}`, () => room(kind, r));

// In the house the lamps sway, so they are pictures of their own. MCVRoomData says where they hang.
for (const [kind, r] of [...Object.entries(ROOM), ...Object.entries(QUARTERS)].filter(([kind]) => kind in BROKEN))
  out(`rooms/inside_${kind}.svg`, () =>
    svg([-4, -4, RW + 8, RH + 8].map(v => v * SCALE), at(0, 0, withOpenWindows(() => withoutLamps(() => room(kind, r))), SCALE)));
out('rooms/house_outdoors.svg', () => svg([0, 0, RW, RH].map(v => v * SCALE), outdoors()));
out('rooms/house_lamp.svg', () => svg([-46, -36, 92, 100], at(0, 0, lampshade(), SCALE), 'data-pivot="0,0"'));
for (const kind of CLOSE) roomOut(`room_${kind}_close`, () => closeup(kind));
for (const kind of CLOSE.filter(kind => kind in BROKEN)) roomOut(`inside_${kind}_close`, () => withOpenWindows(() => closeup(kind)));
for (const kind of CLOSE_BROKEN) roomOut(`broken_${kind}_close`, () => withBreaches(() => brokenCloseup(kind)));
for (const kind of Object.keys(BROKEN)) roomOut(`broken_${kind}`, () => withBreaches(() => broken(kind)));

// On a card the lamps hang still, but the windows show the hour.
for (const [kind, r] of [...Object.entries(ROOM), ...Object.entries(QUARTERS)].filter(([kind]) => kind in BROKEN))
  roomOut(`lit_${kind}`, () => withOpenWindows(() => room(kind, r)));
for (const [name, [w, h, draw]] of Object.entries(ACTS)) out(`acts/act_${name}.svg`, () => svg([-w / 2, -h / 2, w, h], draw()));
for (const [name, [view, draw]] of Object.entries(COVERS))
  out(`acts/cover_${name}.svg`, () => svg(view, draw(), 'data-pivot="0,0"'));
out('rooms/harbour_shell.svg', () => svg([-90, -640, 1360, 870], harbour([[], []]), 'data-rooms="0,-400,3,2"'));
out('rooms/house.svg', () => svg(FRAME, house()));
for (const [name, [w, h, draw]] of Object.entries(AROUND)) out(`rooms/house_${name}.svg`, () => svg([0, 0, w, h], draw()));
for (const [name, draw] of Object.entries({ thigh, shin }))
  out(`rooms/house_${name}.svg`, () => svg([-20, -20, 40, 92], draw(), 'data-pivot="0,0"'));
out('rooms/house_foot.svg', () => svg([-44, -14, 92, 28], foot(), 'data-pivot="0,0"'));
out('rooms/house_lift.svg', () => svg([-32, -152, 64, 154], lift()));
out('rooms/house_door.svg', () => svg([-8, -38, 16, 40], door()));
out('rooms/house_buoy.svg', () => svg([-226, -226, 452, 452], buoy()));

// ---- the hangar, in parts that a page puts together, and its machines as figures ----
for (const [name, view, draw] of [
  ['wall', [0, 0, H.TILE, H.FLOOR], H.wall],
  ['floor', [0, 0, H.TILE, 188], H.floor],
  ['door', [0, 40, 560, H.FLOOR - 40], H.door],
  ['light', [0, 0, 760, 184], H.light],
  ['beam', [0, 0, 400, 470], H.beam],
  ['bay', [-120, -24, 240, 48], () => H.bay(116)],
  ['bay_on', [-192, -36, 384, 72], () => H.bay(186, 1)],
  ['gate', [0, 0, 320, 640], H.leaf],
])
  out(`hangar/hangar_${name}.svg`, () => svg(view, draw()));
for (const [name, parts] of Object.entries(H.MACHINES)) {
  out(`mecha/machine_${name}.svg`, () =>
    svg(
      [-100, -570, 200, 620],
      parts
        .map(([bone, parent, draw, pivot = [0, 0]]) =>
          g(draw, `data-layer="Body" data-bone="${bone}" data-parent="${parent}" data-pivot="${pivot}"`),
        )
        .join('\n'),
    ),
  );
}

// ---- things of the pages ----
const sheets = {
  crew: KEEPSAKES, portraits: PORTRAITS, post: POST, recruiting: RECRUITING, blueprints: BLUEPRINTS, building: BUILDING,
  stores: STORES, days: DAYS, peaks: PEAKS, guests: GUESTS, guestrooms: GUESTROOMS,
  lights: LIGHTS, school: SCHOOL, lanterns: LANTERNS,
  beach: BEACH,
  newyear: NEWYEAR,
  waterline: WATERLINE, feast: FEAST, challenges: CHALLENGES, posters: POSTERS_OF_THE_YEAR,
  solstice: SOLSTICE,
  anniversary: ANNIVERSARY,
  home: HOME,
  films: FILMS,
};
for (const [folder, things] of Object.entries(sheets)) {
  for (const [name, [view, draw, pad, slice]] of Object.entries(things)) {
    const attr = (slice ? `data-slice="${slice}" ` : '') + (pad ? `data-pad="${pad}"` : '');
    out(`${folder}/${name}.svg`, () => svg(view, draw(), attr));
  }
}

// ---- items: drawn about 110 wide, shown at half of that ----
const item = (name, draw) => out(`items/${name}.svg`, () => svg([-36, -36, 72, 72], at(0, 0, draw(), 72 / 122)));
for (const [name, draw] of Object.entries(ITEMS)) {
  const [size, x, y] = FITTED[name] ?? [1, 0, 0];
  item(`item_${name}`, () => (size === 1 && !x && !y ? draw() : at(x, y, draw(), size)));
}
for (const s of ROSTER) {
  item(`crew/item_stub_${s.id}`, () => stub(s));
  item(`crew/item_notice_${s.id}`, () => letter(s));
  item(`crew/item_oath_${s.id}`, () => vow(s));
}

for (const [name, glyph] of Object.entries(CAMPS)) out(`camps/camp_${name}_big.svg`, () => camp(glyph));

// ---- interface: a slice is left, top, right and bottom of the parts that do not stretch ----
const ui = (name, w, h, draw, slice, pad = 8) =>
  out(`ui/ui_${name}.svg`, () => {
    const attr = (slice ? `data-slice="${slice.map(v => v + pad).join(',')}" ` : '') + `data-pad="${pad}"`;
    return svg([-pad, -pad, w + 2 * pad, h + 2 * pad], draw(), attr);
  });
const WHITE = '#FFFFFF';
/** A white shape, which views colour. */
const white = points => path(rp(points, 2), WHITE);

ui('panel', 96, 96, () => U.panel(96, 96, { ticks: 0 }), [20, 20, 20, 20]);
ui('panel_dark', 80, 80, () => U.dark(80, 80, { o: 1 }), [16, 16, 16, 16]);
ui('panel_head', 80, 42, () => U.panelHead(80, 42), [8, 20, 20, 8]);
ui('panel_glow', 80, 170, () => U.panelGlow(80, 170), [8, 20, 20, 4], 0);
ui('heading', 120, 46, () => U.heading(120), [8, 4, 28, 4]);
ui('titlebar', 200, 44, () => U.titlebar(200), [50, 4, 80, 4]);
ui('dialogue', 320, 140, () => U.dialogue(320, 140), [60, 40, 60, 50]);
ui('nametag', 120, 38, () => U.nameTag(120), [16, 4, 24, 4]);
ui('bubble', 275, 140, U.shout);
ui('tail', 30, 18, () => U.tail(30, 18), null, 3);
ui('answer', 80, 74, () => U.answer(80, 74), [8, 0, 26, 0], 2);
out('ui/ui_ruler.svg', () => svg([0, 0, 40, 10], U.ticks(70, 0, PAL.ui.hairline, 0)));

for (const kind of ['primary', 'secondary', 'plain', 'gold']) {
  for (const state of ['normal', 'pressed', 'disabled', 'selected']) {
    ui(`button_${kind}_${state}`, 120, 46, () => U.button(120, 46, { kind, state }), [16, 14, 52, 16]);
    if (kind !== 'secondary') ui(`button_icon_${kind}_${state}`, 46, 46, () => U.button(46, 46, { kind, state }));
  }
}
ui('tab_on', 100, 38, () => U.tab(100, true), [8, 8, 16, 4]);
ui('tab_off', 100, 38, () => U.tab(100, false), [8, 8, 16, 4]);
ui('chip_on', 72, 44, () => U.chip(72, 44, true), [10, 10, 14, 10]);
ui('chip_off', 72, 44, () => U.chip(72, 44), [10, 10, 14, 10]);
ui('leaf_on', 62, 34, () => U.leaf(62, 34, true), [8, 8, 12, 8], 2);
ui('leaf_off', 62, 34, () => U.leaf(62, 34), [8, 8, 12, 8], 2);
ui('check_on', 24, 24, () => U.checkbox(1));
ui('check_off', 24, 24, () => U.checkbox(0));
ui('toggle_on', 54, 26, () => U.toggle(1));
ui('toggle_off', 54, 26, () => U.toggle(0));
ui('slider_handle', 18, 29, U.sliderHandle);
ui('field', 80, 44, () => U.field(80, 44), [12, 14, 16, 10]);
ui('field_focused', 80, 44, () => U.field(80, 44, true), [12, 14, 16, 10]);

const BAR = [[6, 0, 1], [100, 0, 1], [94, 12, 1], [0, 12, 1]];
const BAR_COLOURS = {
  hp: PAL.state.hp, low: PAL.state.hpLow, armour: PAL.state.armour, foe: PAL.side.foe, gold: B.buoy, glass: B.glass,
  energy: PAL.damage.energy,
};
ui('bar_back', 100, 12, () => U.bar(100, 12, 0), [10, 0, 10, 0]);
ui('bar_white', 100, 12, () => white(BAR), [10, 0, 10, 0]);
for (const [name, colour] of Object.entries(BAR_COLOURS)) {
  ui(
    `bar_${name}`,
    100, 12,
    () => path(rp(BAR), colour) + path(rp([[6, 0], [100, 0], [98, 4], [4, 4]], 1), WHITE, 'opacity=".38"'),
    [10, 0, 10, 0],
  );
}

for (const [quality, colours] of Object.entries(PAL.quality)) {
  const pill = box(0, 0, 48, 26, 13);
  ui(`frame_${quality}`, 76, 76, () => U.frame(quality, 76));
  ui(`frame_${quality}_selected`, 76, 76, () => U.frame(quality, 76, { sel: 1 }));
  ui(`flag_${quality}`, 140, 486, () => U.flag(quality), null, 12);
  ui(`grade_${quality}`, 48, 26, () => path(pill, colours.main) + line(pill, INK, 2.6), [14, 12, 14, 12], 2);
}
ui(
  'flag_chosen', 140, 486,
  () => line(rp([[0, 0, 3], [140, 0, 3], [140, 486, 3], [70, 460, 2], [0, 486, 3]]), B.buoy, 7),
  null, 12,
);
ui('frame_empty', 76, 76, () => U.emptyFrame(76));
ui('frame_empty_selected', 76, 76, () => U.emptyFrame(76, true));
ui('slot_free', 76, 76, () => U.freeSlot(76));
ui('slot_light', 76, 76, () => U.freePlace(76));
ui('cell', 80, 48, () => U.cell(80, 48), [12, 16, 18, 12]);
ui('cell_selected', 80, 48, () => U.cell(80, 48, true), [12, 16, 18, 12]);
ui('paper', 80, 48, () => U.paper(80, 48), [12, 16, 18, 12]);

ui('label', 40, 20, () => U.label(40, 20), [8, 8, 8, 8]);
ui('net', 120, 120, () => U.net(60), null, 2);
ui('storey_1', 26, 26, () => U.storey(B.glass));
ui('storey_2', 26, 26, () => U.storey(B.buoy));
ui('plus', 18, 18, U.plus, null, 0);
ui('reddot', 24, 24, () => U.redDot(12, 12));
ui('resource', 140, 28, () => U.resource(140), [34, 8, 40, 8]);
ui('star_on', 20, 20, () => U.stars(10, 10, 1, 1, 18));
ui('star_off', 20, 20, () => U.stars(10, 10, 0, 1, 18));
ui('star_big_on', 150, 150, () => U.trophy(75, 80, true));
ui('star_big_off', 150, 150, () => U.trophy(75, 80, false));
ui('more', 20, 14, () => path(rp([[0, 0], [20, 0], [10, 14]], 2), B.coral), null, 2);
out('ui/ui_stripes.svg', () => svg([0, 0, 22, 8], path('M1 8l8-8h11l-8 8z', B.buoy)));

// White shapes, which views colour.
ui(
  'pips', 60, 10,
  () => times(5, i => white([[i * 12 + 3, 0, 1], [i * 12 + 11, 0, 1], [i * 12 + 8, 10, 1], [i * 12, 10, 1]])),
  null, 2,
);
ui('pointer_down', 20, 14, () => white([[0, 0, 1], [20, 0, 1], [10, 14, 1]]), null, 1);
ui('dashes_wide', 182, 74, () => line(U.cut(182, 74, 12), WHITE, 2.4, 'stroke-dasharray="8 6"'), null, 2);
ui('chevron', 20, 28, () => line('M5 4L15 14L5 24', WHITE, 5.5), null, 2);
ui('sheet', 80, 48, () => path(U.cut(80, 48, 13), WHITE), [8, 16, 18, 8], 2);
// Like the sheet, for what is coloured but has an ink line, and for what is as low as a line of text.
ui('plate', 80, 48, () => path(U.cut(80, 48, 12), WHITE) + line(U.cut(80, 48, 12), INK, 2), [12, 16, 18, 12]);
ui('tag', 30, 20, () => path(U.cut(30, 20, 6), WHITE), [6, 8, 10, 6], 2);
ui('thread', 24, 3, () => path(box(0, 0, 24, 3, 1.5), WHITE), null, 3);
ui(
  'arrow', 40, 32,
  () => white([[0, 10, 2], [21, 10, 0], [21, 1, 3], [40, 16, 2], [21, 31, 3], [21, 22, 0], [0, 22, 2]]),
  null, 2,
);
// A plain box whose edges lie within the picture, so that they stay smooth when it is turned.
ui('slanted', 4, 2, () => path(box(0, 0, 4, 2, 0), WHITE), [1, 1, 1, 1], 2);
ui('round', 24, 24, () => path(box(0, 0, 24, 24, 6), WHITE), [7, 7, 7, 7], 2);
// A plain box whose edges stay smooth when it is tilted.
ui('slip', 12, 12, () => path('M0 0H12V12H0Z', WHITE), [3, 3, 3, 3], 2);
ui('disc', 64, 64, () => path(circ(32, 32, 32), WHITE), null, 2);
ui('ring', 64, 64, () => line(circ(32, 32, 28), WHITE, 8), null, 2);
ui('rays', 400, 400, U.rays, null, 0);
out('ui/ui_fade.svg', () => {
  const [id, fade] = lin([[0, WHITE, 0], [1, WHITE, 1]]);
  return svg([0, 0, 8, 64], fade + path('M0 0h8v64H0z', `url(#${id})`));
});

// ---- effects, cut into frames ----
for (const [
  name,
  {
    frames,
    size: [w, h],
    draw,
  },
] of Object.entries({ ...FX, ...LUGGAGE })) {
  for (let i = 0; i < frames; i++) {
    out(`fx/fx_${name}_${i}.svg`, () =>
      svg([-w / 2, -h / 2, w, h], draw(frames > 1 ? i / frames + 0.04 : 0), 'data-pivot="0,0"'),
    );
  }
}

// ---- brand ----
out('brand/logo.svg', () => svg([-90, -250, 590, 370], U.logo()));
out('brand/brand_icon.svg', () => svg([0, 0, 512, 512], appIcon()));
