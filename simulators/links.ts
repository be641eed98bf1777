/*
 * Stores a record for each POST under a random key below the requested path, and returns it as
 * JSON to any other method on that path. Both branches meet in the settings table, where a row is
 * named "link " and the path, so reading must arrive with the very path that was stored.
 */
import { randomBytes } from 'node:crypto';
import type { Database } from './cloud/database';
import { isRecord, recordBody } from './http/record';
import { refuse } from './http/refusal';
import type { Handler } from './http/routes';

const recordOf = (value: unknown) => (isRecord(value) ? value : {});

/** A service of short links: what is told of a new one comes back with every opening of it. */
export const shortLinks =
  (database: Database): Handler =>
  async ({ request, url, path }) => {
    if (request.method !== 'POST') {
      const link = database.text('SELECT value FROM settings WHERE name = ?', `link ${path}`);
      return link ? Response.json(JSON.parse(link)) : refuse('NOT_FOUND');
    }
    const { content, properties, control } = await recordBody(request);
    const key = `${path.replace(/\/$/, '')}/${randomBytes(5).toString('hex')}`;
    // The caller's data is spread first, so the three fixed fields replace equal names in it.
    const link = {
      ...recordOf(recordOf(properties).data),
      '+clicked_branch_link': true,
      $canonical_url: recordOf(control).$fallback_url,
      $og_title: recordOf(content).title,
    };
    database.changeSetting(`link ${key}`, JSON.stringify(link));
    return Response.json({ url: `${url.origin}/links${key}` });
  };
