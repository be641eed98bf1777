import { readdirSync } from 'node:fs';
import path from 'node:path';
import { getAssetData } from 'metro/private/Assets';
import { expect, it } from 'vitest';

const folder = path.resolve(import.meta.dirname, '../../assets/mapImages');
const pictures = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((file) =>
  /^[^@]+\.png$/.test(file),
);

it.each([
  ['ios', 2],
  ['android', 1],
  ['web', 1],
])(
  'lets the %s bundle count each picture of the chart with %i pixels to the point',
  async (system, scale) => {
    const scales = await Promise.all(
      pictures.map(
        async (file) => (await getAssetData(path.join(folder, file), file, [], system, '/')).scales,
      ),
    );
    expect(scales).toEqual(pictures.map(() => [scale]));
  },
);
