/**
 * Cuts the faces to what a browser needs and compresses them. Run it with `npm run build:fonts` after a change of
 * `characters.ts` or of a face, and commit what it writes. Phones have the whole faces in the application.
 */
import { readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';
import subsetFont from 'subset-font';
import { gorlinIconSelection } from '../../src/design/icons/gorlinIconSelection';
import { TEXT_CHARACTERS } from './characters';

const root = path.resolve(import.meta.dirname, '../..');
const NORMAL_WIDTH = 'node_modules/@expo-google-fonts/noto-sans-display';

const textFaces = {
  'NotoSansDisplay-Regular': `${NORMAL_WIDTH}/400Regular/NotoSansDisplay_400Regular.ttf`,
  'NotoSansDisplay-Medium': `${NORMAL_WIDTH}/500Medium/NotoSansDisplay_500Medium.ttf`,
  'NotoSansDisplay-SemiBold': `${NORMAL_WIDTH}/600SemiBold/NotoSansDisplay_600SemiBold.ttf`,
  'NotoSansDisplay-Bold': `${NORMAL_WIDTH}/700Bold/NotoSansDisplay_700Bold.ttf`,
  'NotoSansDisplaySemiCondensed-Medium': 'assets/fonts/NotoSansDisplaySemiCondensed-Medium.ttf',
  'NotoSansDisplaySemiCondensed-Bold': 'assets/fonts/NotoSansDisplaySemiCondensed-Bold.ttf',
  'NotoSansDisplayExtraCondensed-Black': 'assets/fonts/NotoSansDisplayExtraCondensed-Black.ttf',
};
const icons = String.fromCodePoint(...Object.values(gorlinIconSelection));

const cut = async (name: string, source: string, characters: string) => {
  const whole = await readFile(path.join(root, source));
  const face = await subsetFont(whole, characters, { targetFormat: 'woff2' });
  await writeFile(path.join(root, `assets/fonts/web/${name}.woff2`), face);
  console.log(`${name}: ${whole.length} bytes, in a browser ${face.length}`);
};

for (const [name, source] of Object.entries(textFaces)) {
  await cut(name, source, TEXT_CHARACTERS);
}
await cut('GorlinIcons', 'assets/fonts/GorlinIcons.ttf', icons);
