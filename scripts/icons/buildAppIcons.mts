/**
 * Paints the icon of each edition, as phones, launch screens, notifications and browsers want it, from the
 * drawings in `assets/appIcon`. Run it with `npm run build:app-icons` after a change of a drawing or of an
 * edition's colours, and commit what it writes.
 */
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { EDITIONS } from '../../src/core/config/editions';
import { createPainter, type Picture } from './picture';

const folder = path.resolve(import.meta.dirname, '../../assets/appIcon');
const paint = await createPainter();

for (const [edition, { launchBackground: ground, launchInk: ink }] of Object.entries(EDITIONS)) {
  const pictures: Record<string, Picture> = {
    icon: { size: 1024, ink, ground },
    favicon: { size: 64, ink, ground, cornerRadius: 0.22 },
    splash: { size: 600, ink },
    // Of users who have no picture of their own, cut into a circle.
    profile: { size: 192, ink, ground },
    // Android lays it over the ground by itself, and takes its shape alone for themed icons and notifications.
    foreground: { size: 432, ink, hasMargin: true },
  };
  const svg = await readFile(path.join(folder, `${edition}.svg`), 'utf8');
  await mkdir(path.join(folder, edition), { recursive: true });
  for (const [name, picture] of Object.entries(pictures)) {
    await writeFile(path.join(folder, edition, `${name}.png`), paint(svg, picture));
  }
  console.log(edition);
}
