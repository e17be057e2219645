// What a pilot wears to window three when she signs to sail together: dress whites with a sash in a colour of her own.
// Everybody's is cut from the same sailcloth; the sash is tied with the knot that both keep.
import { PAL, INK, ramp, mix, sp, rp, circ, line, path, at, plate, times } from '../ink.mjs';
import { neckLayer } from '../pilot.mjs';
import { even, folds, both, SHOES, SLEEVES } from './wardrobe.mjs';

const M = PAL.material, B = PAL.base, CLOTH = '#FBF7EC';
const SMALL = { s: 4, h: 1.8, ow: 2.8 };

/** Three waves along the hem: the sea, as it stood when the harbour was built. */
const tide = (y, c, w) => line(times(12, i => `M${-220 + i * 40} ${y}q20-22 40 0`), c, w);

/** The cord ring of the contract, worn where the sash is tied. */
const knot = c =>
  plate(sp([[-6, 10, 1], [-34, 74], [-22, 112, 1], [-4, 78], [8, 30, 1]]), c, SMALL)
  + plate(sp([[6, 10, 1], [30, 66], [32, 104, 1], [10, 80], [-4, 30, 1]]), mix(c, '#FFFFFF', 0.14), SMALL)
  + line(circ(0, 4, 17), INK, 13)
  + line(circ(0, 4, 17), '#E9CE92', 8)
  + line('M-14-6l8 6M-4-15l6 9M9-12l0 10M15 8l-9 0M4 20l-2-8M-12 14l8-5', '#A8793C', 2.4);

const whites = s => {
  const { trim, sash } = s.outfit, R = ramp(CLOTH);
  return (
    plate(
      even([[-62, 396, 1], [-92, 480], [-120, 660], [-156, 880], [-186, 1046, 1], [-96, 1076], [2, 1082]]), CLOTH,
      {
        s: 18, h: 4,
        in:
          folds(CLOTH, 420, 1080, [[-48, -130], [-26, -72], [-6, -16], [22, 44], [42, 100], [56, 146]])
          + tide(1020, trim, 12) + tide(992, M.brass, 5),
      },
    )
    + neckLayer(s)
    + plate(
      even([[2, 152], [-38, 140, 1], [-100, 168], [-114, 206], [-88, 262], [-68, 330], [-72, 404], [-86, 456, 1], [2, 478]]), CLOTH,
      {
        s: 12, h: 3.4,
        in: line('M-34 226L-28 470M38 226L32 470', R.shade, 3) + line(sp([[-96, 448], [2, 470], [100, 448]], false), trim, 8),
      },
    )
    + [252, 306, 360, 414].map(y => both(m => plate(circ(2 + m * 21, y, 7.5), M.brass, { s: 2, h: 1.2, ow: 2.4 }))).join('')
    + plate(sp([[-92, 170, 1], [-52, 152, 1], [8, 240], [62, 322], [86, 392, 1], [56, 420, 1], [10, 346], [-44, 262]]), sash, {
      s: 7, h: 3, in: line(sp([[-74, 158], [-20, 244], [34, 324], [74, 408]], false), mix(sash, '#FFFFFF', 0.45), 5),
    })
    + at(70, 404, knot(sash), 1, -8)
    + plate(even([[2, 186], [-40, 170], [-40, 112, 1], [2, 126]]), CLOTH, {
      s: 6, h: 2.4, in: line(sp([[-44, 122], [2, 136], [48, 122]], false), trim, 9) + line('M2 130V190', INK, 3),
    })
    + both(m => plate(rp([[2 + m * 58, 150], [2 + m * 112, 172], [2 + m * 104, 192], [2 + m * 52, 168]], 6), trim, {
      ...SMALL, in: path(circ(2 + m * 92, 176, 6), M.brass),
    }))
  );
};

/** A white flower that also grows without water. */
export const EXTRA = {
  oath: s =>
    at(
      -80, -52,
      times(6, i => at(0, 0, plate(sp([[0, 0, 1], [-12, -14], [-8, -30], [0, -34, 1], [8, -30], [12, -14]]), '#FFFFFF', SMALL), 1,
        i * 60))
        + path(circ(0, 0, 8), s.outfit.sash)
        + path(circ(0, 0, 4), B.buoy),
      0.94, -12,
    ),
};

/** Her sash has the colour that one knows her by; on white, that is not her main one. */
const sashOf = ({ main, accent }) => (parseInt(main.slice(1, 3), 16) > 200 && parseInt(main.slice(5, 7), 16) > 190 ? accent : main);

export const oathOf = pilot => ({
  cut: 'coat', dress: whites, main: CLOTH, inner: CLOTH, trim: M.navy, accent: M.brass, sash: sashOf(pilot.outfit),
  legs: '#E9E4F0', glove: '#FFFFFF', boot: M.navy, shoe: SHOES.low('#E9E4F0'), sleeve: SLEEVES.plain(CLOTH, M.navy, 0.9),
});
