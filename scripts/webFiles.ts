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

/** Tells a browser to compile all of a file while it arrives, in another thread, instead of bit by bit on first use. */
const EAGERLY = '//# allFunctionsCalledOnLoad\n';
/** Of these, most is used before there is a chart. */
const USED_AT_START = ['index', 'startApplication', 'MapWrapperScreen'];

const hastenStart = async (folder: string) => {
  const html = await readFile(path.join(folder, 'index.html'), 'utf8');
  const named = [...html.matchAll(/="\/([^"]+\/([^"/]+)-[0-9a-f]+\.js)"/g)];
  for (const [, file = '', name = ''] of named) {
    if (USED_AT_START.includes(name)) {
      const script = path.join(folder, file);
      await writeFile(script, EAGERLY + (await readFile(script, 'utf8')));
    }
  }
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
  await hastenStart(folder);
  await compressFiles(folder);
};
