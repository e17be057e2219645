// What opens behind a suit like a pair of wings. The motions for wings move it.
import { at } from '../ink.mjs';
import { tint } from '../suits/fittings.mjs';

/**
 * half draws one side around its joint, opening up and to the left; it gets the tint of its side. hub lies over both joints.
 * turn and size are those of the near side.
 */
export const spread = (half, hub, { turn = -6, size = 0.92, tip = [-60, -120] } = {}) => ({
  sockets: { fire_1: tip },
  parts: [
    { layer: 'Bag', bone: 'wing_in', parent: 'bag', pivot: [4, -16], draw: at(10, -14, half(tint(true)), size * 0.86, turn + 26) },
    { layer: 'Bag', bone: 'wing_out', parent: 'bag', pivot: [-8, -10], draw: at(-8, -8, half(tint(false)), size, turn) },
    { layer: 'Bag', bone: 'bag', parent: 'body', pivot: [0, 0], draw: hub },
  ],
});
