import { readdir, readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { promisify } from 'node:util';
import { constants, gzip } from 'node:zlib';

/** The code that the way to the chart needs, in the order of its use. The page itself names only the first of it. */
const ON_THE_WAY_TO_THE_CHART = ['startApplication', 'MapWrapperScreen', 'browserEngine', 'BrowserMapView'];

const SCRIPTS = '_expo/static/js/web';

/** Lets a browser fetch all of that at once, instead of one after the other as each part asks for the next. */
const nameCodeAhead = async (folder: string) => {
  const scripts = await readdir(path.join(folder, SCRIPTS));
  const links = ON_THE_WAY_TO_THE_CHART.flatMap((name) =>
    scripts
      .filter((script) => script.startsWith(`${name}-`) && script.endsWith('.js'))
      .map((script) => `<link rel="preload" as="script" href="/${SCRIPTS}/${script}" />`),
  );
  const page = path.join(folder, 'index.html');
  const html = await readFile(page, 'utf8');
  await writeFile(page, html.replace('</head>', `${links.join('')}</head>`));
};

const COMPRESSED = ['.js', '.css', '.html', '.json', '.svg', '.wasm', '.ttf'];
const compress = promisify(gzip);

/** Puts a compressed copy beside each file that gets smaller by it, for whoever serves them. */
const compressFiles = async (folder: string) => {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true });
  const files = entries.filter((entry) => entry.isFile() && COMPRESSED.includes(path.extname(entry.name)));
  await Promise.all(
    files.map(async ({ parentPath, name }) => {
      const file = path.join(parentPath, name);
      const content = await readFile(file);
      await writeFile(`${file}.gz`, await compress(content, { level: constants.Z_BEST_COMPRESSION }));
    }),
  );
};

/** What a built application for browsers needs beyond what the bundler makes. */
export const finishWebFiles = async (folder: string) => {
  await nameCodeAhead(folder);
  await compressFiles(folder);
};
