import { randomBytes } from 'node:crypto';
import { refuse } from './http/refusal';
import type { Handler } from './http/routes';

/** A service of short links: what is told of a new one comes back with every opening of it. */
export const shortLinks = (): Handler => {
  const links = new Map<string, Record<string, unknown>>();

  return async ({ request, url, path }) => {
    if (request.method !== 'POST') {
      const link = links.get(path);
      return link ? Response.json(link) : refuse('NOT_FOUND');
    }
    const { content, properties, control } = await request.json();
    const key = `${path.replace(/\/$/, '')}/${randomBytes(5).toString('hex')}`;
    links.set(key, {
      ...properties?.data,
      '+clicked_branch_link': true,
      $canonical_url: control?.$fallback_url,
      $og_title: content?.title,
    });
    return Response.json({ url: `${url.origin}/links${key}` });
  };
};
