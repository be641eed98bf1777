import type { Cloud } from './cloud/cloud';
import { put, serve } from './http/routes';

/** Takes the sailing data that phones bring from sailing processors. The log of requests shows it. */
export const sensorLogs = (cloud: Cloud) =>
  serve([
    put('/dovrak/:file', async (call) => {
      await cloud.accountOf(call);
      return new Response(null, { status: 201 });
    }),
  ]);
