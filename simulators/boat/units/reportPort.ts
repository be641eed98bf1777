/*
 * Answers one address with the unit's details and the uptime of the process as JSON, padded with a
 * log of a million characters unless Minimise is 'true'.
 */
import { get } from '../../http/routes';
import type { Identity } from './make';
import { restPort } from './restPort';

/** Where a chartplotter writes for support how it is. */
export const reportPort = (details: Identity) =>
  restPort([
    get('/cgi-bin/report.cgi', ({ url }) => {
      const isShort = url.searchParams.get('Minimise') === 'true';
      const report = { ...details, uptime: process.uptime(), ...(isShort ? {} : { log: 'x'.repeat(1e6) }) };
      return new Response(JSON.stringify(report), {
        headers: { 'content-type': 'application/octet-stream' },
      });
    }),
  ]);
