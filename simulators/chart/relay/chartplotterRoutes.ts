import { type Call, del, get, param, post, type Route } from '../../http/routes';
import type { Engine } from '../engine/engine';
import { done, fail, running } from './answers';

/** The cards in every simulated chartplotter; the first one is built in. */
const CARDS = ['TVR-BASE-01', 'TVR-PLOTTER-01'];
/** Milliseconds to copy one region. */
const COPY_TIME = 1500;

/** Regions on their way to a chartplotter. */
interface Copying {
  remote: string;
  regions: string[];
  since: number;
}

export const chartplotterRoutes = (engine: Engine): Route[] => {
  let copying: Copying | undefined;

  const remoteOf = ({ url }: Call) => {
    const remote = url.searchParams.get('remote_ip') ?? '';
    return engine.state.chartplotters.includes(remote) ? remote : fail(404, `No engine answers at ${remote}`);
  };
  const downloaded = () => engine.state.regions.filter(({ isDownloaded }) => isDownloaded);

  const progress = ({ regions, since }: Copying, now: number) => {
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
      const others = engine.state.chartplotters.filter((ip) => ip !== param(call, 'ip'));
      engine.change({ chartplotters: [...others, param(call, 'ip')] });
      return done({});
    }),
    get('/relay/chartsynchronization/checkregionsstate', (call) => {
      remoteOf(call);
      return done({
        region_states: downloaded().map(({ id }) => ({
          region_id: id,
          intersections: [{ sdcard: CARDS[1] }],
        })),
      });
    }),
    get('/relay/chartsynchronization/start', (call) => {
      const remote = remoteOf(call);
      const now = Date.now();
      if (copying && !progress(copying, now).isOver) {
        return fail(303, 'Charts are being copied already');
      }
      copying = { remote, regions: downloaded().map(({ id }) => id), since: now };
      return done({});
    }),
    del('/relay/chartsynchronization', (call) => {
      remoteOf(call);
      copying = undefined;
      return done({});
    }),
    get('/relay/result/chartsynchronization', () => {
      const { isOver, states } = progress(copying ?? fail(404, 'No charts are being copied'), Date.now());
      const cards = CARDS.map((sdcard, index) => ({
        sdcard,
        error_code: 0,
        regions: index === 0 ? [] : states,
      }));
      return isOver ? done(...cards) : running(...cards);
    }),
  ];
};
