// A suit that is switched on is one figure: its pieces are joined here, so each may be drawn anew, and what only the whole has
// is put between them. Same conventions as mecha.mjs; everything is measured from the ground between the feet.
import { at, f, g, svg } from '../ink.mjs';
import { ORDER } from '../mecha.mjs';

const sum = (a, b) => a.map((v, i) => v + (b[i] ?? 0));

/** more: parts that only the whole has, each with a layer, a bone, a parent and a pivot seen from the hip. */
export function whole(id, { legs, body, weapon, bag, armor, more = [] }) {
  const hip = legs.sockets.body, on = name => sum(body.sockets[name], hip);
  const joined = (parts, placeOf) =>
    parts.map(part => {
      const place = placeOf(part);
      return { ...part, pivot: sum(part.pivot, place), draw: at(...place, part.draw) };
    });
  const parts = [
    ...legs.parts,
    ...joined([...body.parts, ...more], () => hip),
    ...joined(weapon.parts, part => on(part.socket)),
    ...joined(bag.parts, () => on('bag')),
    ...joined(armor?.parts ?? [], () => on('armor')),
  ];
  return {
    id,
    parts: ORDER.flatMap(layer => parts.filter(part => part.layer === layer)),
    sockets: {
      body: hip,
      ...Object.fromEntries(['player', 'head', 'addon', 'BodyArea'].map(name => [name, on(name)])),
      ...Object.fromEntries(
        Object.entries(weapon.sockets).filter(([name]) => /^fire_/.test(name)).map((
          [name, place],
        ) => [name, sum(place, on('arm_out'))]),
      ),
      bag_fire: sum(bag.sockets.fire_1, on('bag')),
    },
  };
}

export const wholeSvg = ({ id, parts, sockets }) =>
  svg(
    [-300, -520, 680, 540],
    parts
      .map(part =>
        g(
          part.draw,
          `data-layer="${part.layer}" data-bone="${part.bone}" data-parent="${part.parent}" data-pivot="${
            part.pivot.map(f).join(',')
          }"`,
        )
      )
      .join('\n'),
    `data-id="${id}" data-kind="suit" data-sockets="${
      Object.entries(sockets)
        .map(([name, place]) => `${name}:${place.map(f).join(',')}`)
        .join(';')
    }"`,
  );
