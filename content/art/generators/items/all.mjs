// Every item that has a drawing, by the name at the end of its row.
import { GIFTS } from './gifts.mjs';
import { MATERIALS } from './materials.mjs';
import { MONEY } from './money.mjs';
import { BAGS } from './bags.mjs';
import { SEASONS } from './seasons.mjs';
import { OUTFITS } from './outfits.mjs';
import { VISITS } from './visits.mjs';
import { DEEDS } from './deeds.mjs';
import { PARCELS } from './parcels.mjs';

export { stub, letter, vow } from './crew.mjs';
export const ITEMS = { ...GIFTS, ...MATERIALS, ...MONEY, ...BAGS, ...SEASONS, ...OUTFITS, ...VISITS, ...DEEDS, ...PARCELS };

/** What would reach out of its square: how much smaller it is drawn, and how far to the right and down. */
export const FITTED = {
  gift_logbook: [1, 0, -4], gift_atlas: [0.97, -1, 0], gift_multitool: [0.8, -2, 6], gift_winch: [1, -4, 0],
  gift_raincoat: [1, 0, 2], gift_pineapple: [1, 0, 2], gift_top: [0.97, 0, 0], gift_tea: [1, 0, 4], star_seal: [0.96, 0, 0],
  fix_pipe: [0.95, 1, 0], fix_bulb: [1, 0, 2], sheet_metal: [1, 0, 6], tuning_fork: [1, 0, 2], night_snack: [0.98, -3, 2],
  knot: [0.94, 0, 0], scrap_seal: [1, 0, -2], flag_2: [0.93, 0, 0], flag_3: [0.93, 0, 0], flag_4: [0.98, 0, 1],
  boarding_pass: [0.96, 0, 0], outfit_sable_sunday: [1, 0, 2], outfit_tamsin_swell: [1, 0, 2], outfit_oda_banquet: [1, 0, 2],
  dungeon_key: [0.97, 0, 0], megaphone: [1, -2, 0], lamp_gold: [0.97, 0, 0], lamp_glass: [0.97, 0, 0], guest_badge: [1, 0, 2],
  guest_tea: [0.97, -1, 2], outfit_ember_ice: [0.93, 0, 4], outfit_ruby_newyear: [0.98, 0, 3],
  guest_fix_3: [0.84, -5, 2], guest_patch: [0.95, 0, 7], summer_barley: [0.95, 0, 4], tower_refill: [0.94, 0, 0], guest_envelope: [0.97, 0, 0],
  summer_wall: [0.96, 0, 0], school_tool: [0.97, 0, 2], guest_water_3: [0.98, 0, 0],
  card_ebb: [0.93, 0, 2], card_city: [0.94, -1, 2], card_desert: [0.94, 0, 2], own_tea: [0.9, -6, 6], own_bowl: [0.94, 0, 5],
  own_umbrella: [0.94, 0, -2], sent_whistle: [0.96, -2, 0], kept_deposit: [0.92, -3, -4], pack_lost: [0.95, 0, 4], rules_change: [0.97, 0, 0],
  scrap_brass: [0.97, 0, 2], lamp_oil: [0.97, 2, 0],
};
