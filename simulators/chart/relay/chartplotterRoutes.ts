/*
 * Links the engine to chartplotters by their address and copies downloaded regions to one of them
 * at a time. The copying has no timer: the routes share a variable with its start, and each
 * question about the result works out from the clock how far it has come. That same question
 * writes the names of the regions that have arrived into the areas of the chartplotter, so they
 * don't appear there until somebody asks.
 */
import type { Chartplotters } from '../../boat/chartplotters';
import { type Call, del, get, param, post, type Route } from '../../http/routes';
import type { Engine } from '../engine/engine';
import { done, fail, running } from './answers';

/** Milliseconds to copy one region. */
const COPY_TIME = 1500;

/** Regions on their way to a chartplotter. */
interface Copying {
  remote: string;
  regions: string[];
  since: number;
}

/** The link to the chart engines of the chartplotters aboard, and the copying of areas to their cards. */
export const chartplotterRoutes = (engine: Engine, chartplotters: Chartplotters): Route[] => {
  let copying: Copying | undefined;

  const chartsAt = (ip: string) => chartplotters.at(ip) ?? fail(404, `No engine answers at ${ip}`);
  const linked = ({ url }: Call) => {
    const ip = url.searchParams.get('remote_ip') ?? '';
    // The link must be in the state and the chartplotter must still answer; either failure gives
    // 404.
    return engine.state.chartplotters.includes(ip)
      ? { ip, charts: chartsAt(ip) }
      : fail(404, `There is no link to ${ip}`);
  };
  const downloaded = () => engine.state.regions.filter(({ isDownloaded }) => isDownloaded);

  const progress = ({ regions, since }: Copying, now: number) => {
    // Regions arrive one after the other. After 4000 milliseconds copied is 2: the first two are
    // done, the third is running and the rest are still to do. An empty list is over at once.
    const copied = Math.floor((now - since) / COPY_TIME);
    const states = regions.map((region_id, index) => ({
      region_id,
      state: index < copied ? 'done' : index === copied ? 'running' : 'to_do',
    }));
    return { isOver: copied >= regions.length, states };
  };

  return [
    get('/relay/networks/summary', () => done(...engine.state.chartplotters.map((ip) => ({ ip })))),
    post('/relay/networks/:ip', (call) => {
      const ip = param(call, 'ip');
      chartsAt(ip);
      // An address that is linked already moves to the end instead of appearing twice.
      const others = engine.state.chartplotters.filter((other) => other !== ip);
      engine.change({ chartplotters: [...others, ip] });
      return done({});
    }),
    get('/relay/chartsynchronization/checkregionsstate', (call) => {
      const intersections = linked(call).charts.cards.map(({ sku }) => ({ sdcard: sku }));
      return done({ region_states: downloaded().map(({ id }) => ({ region_id: id, intersections })) });
    }),
    get('/relay/chartsynchronization/start', (call) => {
      const { ip } = linked(call);
      const now = Date.now();
      if (copying && !progress(copying, now).isOver) {
        return fail(303, 'Charts are being copied already');
      }
      // The list is fixed at the start, so regions downloaded later wait for the next copying. It
      // stays here after the end, so that the result can be asked for again.
      copying = { remote: ip, regions: downloaded().map(({ id }) => id), since: now };
      return done({});
    }),
    del('/relay/chartsynchronization', (call) => {
      linked(call);
      copying = undefined;
      return done({});
    }),
    get('/relay/result/chartsynchronization', () => {
      const current = copying ?? fail(404, 'No charts are being copied');
      const charts = chartsAt(current.remote);
      const { isOver, states } = progress(current, Date.now());
      const cards = chartplotters.cardsOf(charts).map(({ sku, error }, index) => ({
        sdcard: sku,
        error_code: error ?? 0,
        regions: index === 0 || error ? [] : states,
      }));
      if (charts.cards.some(({ error }) => !error)) {
        const arrived = states.flatMap(({ region_id, state }) => (state === 'done' ? [region_id] : []));
        const names = downloaded().flatMap(({ id, description }) =>
          arrived.includes(id) ? [description] : [],
        );
        // Each question adds all arrived names again; the Set keeps them from piling up.
        charts.areas = [...new Set([...charts.areas, ...names])];
      }
      return isOver ? done(...cards) : running(...cards);
    }),
  ];
};
