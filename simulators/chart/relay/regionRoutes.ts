/*
 * Lists, adds, renames and deletes the regions in the engine's state, handing engine.change a new
 * list each time. A deletion leaves the state at once, but its result route keeps answering
 * 'running' until the time noted in deletions has passed.
 */
import { recordBody, requiredText } from '../../http/record';
import { del, get, param, post, type Route } from '../../http/routes';
import type { Engine } from '../engine/engine';
import { done, fail, running } from './answers';

const DELETION_TIME = 400;
/**
 * Accepts one ring of at least four points, as a closed triangle has. The spelling is strict:
 * POLYGON((10 59, 11 59, 11 60, 10 59)) passes, but a space after the word POLYGON is refused.
 */
const POLYGON = /^POLYGON\(\((-?[\d.]+ -?[\d.]+(, )?){4,}\)\)$/;

/** Areas that are kept on the device. */
export const regionRoutes = (engine: Engine): Route[] => {
  const deletions = new Map<string, number>();
  const regions = () => engine.state.regions;
  const known = (id: string) =>
    regions().find((region) => region.id === id) ?? fail(404, `There is no region ${id}`);

  return [
    get('/relay/regions', () =>
      done(...regions().map(({ id, description, geometry }) => ({ id, description, geometry }))),
    ),
    post('/relay/regions', async ({ request }) => {
      const body = await recordBody(request);
      const geometry = requiredText(body, 'geometry');
      if (!POLYGON.test(geometry)) {
        return fail(400, 'The geometry is not a polygon');
      }
      if (!engine.state.hasChartCard) {
        return fail(404, 'There is no card for charts');
      }
      // Counts the regions ever made, not those that are left, so an id is not given twice: after
      // three were made and one deleted, the next is '4'.
      const id = String(engine.state.regionsMade + 1);
      const region = { id, description: requiredText(body, 'description'), geometry, isDownloaded: false };
      engine.change({ regions: [...regions(), region], regionsMade: engine.state.regionsMade + 1 });
      return done(id);
    }),
    post('/relay/regions/rename', async ({ request }) => {
      const body = await recordBody(request);
      // The other fields carry over, isDownloaded among them, so a new name calls for no new
      // download.
      const renamed = { ...known(requiredText(body, 'id')), description: requiredText(body, 'description') };
      engine.change({ regions: regions().map((region) => (region.id === renamed.id ? renamed : region)) });
      return done({});
    }),
    del('/relay/regions/:id', (call) => {
      // A second deletion finds no region and gets 404, so it can't push back the end of the
      // first.
      const { id } = known(param(call, 'id'));
      deletions.set(id, Date.now() + DELETION_TIME);
      engine.change({ regions: regions().filter((region) => region.id !== id) });
      return done({ id });
    }),
    get('/relay/result/regions/delete/:id', (call) => {
      const id = param(call, 'id');
      const endsAt = deletions.get(id) ?? fail(404, `Nobody deletes the region ${id}`);
      return Date.now() < endsAt ? running({ id }) : done({ id });
    }),
    // Maps of earlier versions: a device that starts today never had any.
    get('/relay/offline/bundles', () => done()),
    get('/relay/offline/bundles/:bundle', (call) => fail(404, `There is no map ${param(call, 'bundle')}`)),
    del('/relay/offline/bundles/:bundle', (call) => fail(404, `There is no map ${param(call, 'bundle')}`)),
  ];
};
