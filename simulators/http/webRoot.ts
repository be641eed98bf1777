import { readFile } from 'node:fs/promises';
import path from 'node:path';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.wasm': 'application/wasm',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
  '.mp4': 'video/mp4',
};

/** Files with a fingerprint in their name are never another one. */
const LASTING = /[-.][0-9a-f]{32}\./;

/** The build has put compressed copies beside the files. */
const read = async (file: string): Promise<Response | undefined> => {
  const compressed = await readFile(`${file}.gz`).catch(() => undefined);
  const content = compressed ?? (await readFile(file).catch(() => undefined));
  return (
    content &&
    new Response(content, {
      headers: {
        'content-type': TYPES[path.extname(file)] ?? 'application/octet-stream',
        'cache-control': LASTING.test(path.basename(file)) ? 'max-age=31536000, immutable' : 'no-cache',
        ...(compressed && { 'content-encoding': 'gzip' }),
      },
    })
  );
};

/** The built application, served from a folder. */
export class WebRoot {
  private readonly folder: string;

  constructor(folder: string) {
    this.folder = path.resolve(folder);
  }

  async file(pathname: string): Promise<Response | undefined> {
    const file = path.join(this.folder, decodeURIComponent(pathname));
    const isInside = file.startsWith(this.folder + path.sep);
    return isInside ? read(file) : undefined;
  }

  /** A path of the application itself, which only the application can read. */
  async page(pathname: string): Promise<Response | undefined> {
    return path.extname(pathname) ? undefined : read(path.join(this.folder, 'index.html'));
  }
}
