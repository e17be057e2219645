// Where each skin's mouth lies in her bust, so that it can move while she speaks.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { KIT } from './ink.mjs';
import { MOUTH, NECK } from './pilot.mjs';

const HEAD = `# Where each skin's mouth lies in her bust, for UIMouth. The middle picture is her pin on maps, the big one her full figure.
# The drawings decide this: \`node generators/build.mjs\` in \`art/\` writes the file.
PilotMouth
  +UIMouth Textures=[mouth_a0_0 mouth_a0_1 mouth_a0_2 mouth_a0_3] scale=8.75,10.83
    MiddleScale=0.802,0.8097,0.1115,0.1893 BigScale=1.5238,2.8077,-0.2381,-1.6538
`;

/** The skins of the tables, with the picture that each shows. */
const skins = () => {
  const tables = join(KIT, '../tables/pilots');
  return readdirSync(tables)
    .filter(name => name.startsWith('GirlSkinData'))
    .flatMap(name => [...readFileSync(join(tables, name), 'utf8').matchAll(/^ {2}(\d+) .*\n(?: {6}.*\n)*? {6}.*HeadIcon=(\w+)_bust/gm)])
    .map(([, id, bust]) => [+id, bust])
    .sort(([one], [other]) => one - other);
};

/** A head that is tilted takes its mouth along. */
const mouth = ({ tilt = 0 }, [left, top, width, height]) => {
  const turn = (tilt * Math.PI) / 180, [x, y] = [MOUTH[0] - NECK[0], MOUTH[1] - NECK[1]];
  const place = [
    (NECK[0] + x * Math.cos(turn) - y * Math.sin(turn) - left) / width,
    1 - (NECK[1] + x * Math.sin(turn) + y * Math.cos(turn) - top) / height,
  ];
  return `offest=${place.map(share => +share.toFixed(4))} rotate=${tilt}`;
};

/** @param bust The view box of the portraits. */
export const mouths = (pilots, bust) =>
  [HEAD, ...skins().flatMap(([id, name]) => {
    const pilot = pilots.find(one => one.id === name);
    return pilot ? [`Mouth_${id} : PilotMouth\n  +UIMouth ${mouth(pilot, bust)}\n`] : [];
  })].join('\n');
