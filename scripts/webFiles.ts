import { readdir, readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { promisify } from 'node:util';
import { constants, gzip } from 'node:zlib';

/**
 * The code of the first page, in the order of its use. The page itself names only the beginning of it. Who is signed in
 * has that of the chart already, and a newcomer would wait for it.
 */
const FIRST_PAGE = ['startApplication', 'browserEngine', 'SignedOutScreen'];

const SCRIPTS = '_expo/static/js/web';

/** Lets a browser fetch all of that at once, instead of one after the other as each part asks for the next. */
const nameCodeAhead = async (folder: string) => {
  const scripts = await readdir(path.join(folder, SCRIPTS));
  const links = FIRST_PAGE.flatMap((name) =>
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
const USED_AT_START = ['startApplication', 'MapWrapperScreen'];

const hastenStart = async (folder: string) => {
  const html = await readFile(path.join(folder, 'index.html'), 'utf8');
  const scripts = (await readdir(path.join(folder, SCRIPTS))).filter((script) => script.endsWith('.js'));
  // Several parts are called index. The page names the entry.
  const isUsed = (script: string) =>
    USED_AT_START.some((name) => script.startsWith(`${name}-`)) ||
    (script.startsWith('index-') && html.includes(script));
  for (const script of scripts.filter(isUsed)) {
    const file = path.join(folder, SCRIPTS, script);
    await writeFile(file, EAGERLY + (await readFile(file, 'utf8')));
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
