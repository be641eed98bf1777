import { cpSync, existsSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

const BUILT = 'dist/web';

/**
 * Keeps the build as it is when the journeys begin. A page brings most of its code later: after another build it would only
 * tell that there is a newer version.
 */
export default () => {
  if (!existsSync(BUILT)) {
    return;
  }
  const folder = mkdtempSync(path.join(tmpdir(), 'journeys-'));
  cpSync(BUILT, folder, { recursive: true });
  process.env.WEB_ROOT = folder;
  return () => rmSync(folder, { recursive: true });
};
