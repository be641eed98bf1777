/*
 * Mounts cards in two steps. A post checks the form of the key and notes a name and the time when
 * the card will be ready; the first question about the result after that time puts the card into
 * the engine's state. Until then it is not listed and can't be removed.
 */
import { recordBody, requiredText } from '../../http/record';
import { del, get, param, post, type Route } from '../../http/routes';
import type { Engine } from '../engine/engine';
import { EMBEDDED_STYLES } from '../style/styleVersion';
import { done, fail, running } from './answers';

const MOUNT_TIME = 600;
const KEY = /^[0-9a-f]{32}$/;

/** Folders of chart resources that are mounted as cards. */
export const resourceCardRoutes = (engine: Engine): Route[] => {
  const mounts = new Map<string, number>();
  const cards = () => engine.state.resourceCards;

  return [
    get('/relay/sdcards', () => done(...cards().map((sdcard) => ({ sdcard })))),
    post('/relay/sdcards', async ({ request }) => {
      const body = await recordBody(request);
      const folder = requiredText(body, 'path');
      if (!KEY.test(requiredText(body, 'key'))) {
        return fail(403, `The key does not open ${folder}`);
      }
      const sdcard = `RES-${Date.now().toString(36)}`;
      mounts.set(sdcard, Date.now() + MOUNT_TIME);
      return running({ sdcard });
    }),
    get('/relay/result/sdcards/mount/:card', (call) => {
      const sdcard = param(call, 'card');
      const readyAt = mounts.get(sdcard) ?? fail(404, `Nothing mounts ${sdcard}`);
      if (Date.now() < readyAt) {
        return running({ sdcard });
      }
      // The mount stays noted after it is done, so the result can be asked for again without
      // adding the card twice.
      if (!cards().includes(sdcard)) {
        engine.change({
          resourceCards: [...cards(), sdcard],
          stylesVersion: Math.max(engine.state.stylesVersion, EMBEDDED_STYLES),
        });
      }
      return done({ sdcard });
    }),
    del('/relay/sdcards/:card', (call) => {
      const sdcard = param(call, 'card');
      if (!cards().includes(sdcard)) {
        return fail(404, `${sdcard} is not mounted`);
      }
      // If the mount stayed noted, a later question about its result would add the card again.
      mounts.delete(sdcard);
      engine.change({ resourceCards: cards().filter((card) => card !== sdcard) });
      return done({ sdcard });
    }),
  ];
};
