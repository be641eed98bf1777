/*
 * Plays an update of the styles that takes time. The post only notes when the update will be due,
 * and the result route answers as running until then. The first poll after that moves the engine
 * to the newest version, so without a poll nothing changes.
 */
import { get, post, type Route } from '../../http/routes';
import type { Engine } from '../engine/engine';
import { STYLES } from '../style/palettes';
import { NEWEST_STYLES } from '../style/styleVersion';
import { done, fail, running } from './answers';

const UPDATE_TIME = 700;

export const styleRoutes = (engine: Engine): Route[] => {
  let updatedAt: number | undefined;

  const isOutdated = () => engine.state.stylesVersion < NEWEST_STYLES;
  // Callers drop what this returns, so stopping a request offline rests on fail throwing.
  const needsInternet = () => engine.isOnline || fail(502, 'The index of styles could not be reached');

  return [
    get('/relay/style/getstyles', () => {
      const version = String(engine.state.stylesVersion);
      // Version 0 stands for a board without styles, which gets an empty list.
      const isOnBoard = engine.state.stylesVersion > 0;
      return done(...(isOnBoard ? Object.keys(STYLES).map((styleid) => ({ styleid, version })) : []));
    }),
    get('/relay/style/version', () => done({ version: String(engine.state.stylesVersion) })),
    post('/relay/style/update-check', () => {
      needsInternet();
      return done({ update: isOutdated() });
    }),
    post('/relay/style/updatestyles', () => {
      needsInternet();
      updatedAt = Date.now() + UPDATE_TIME;
      return running();
    }),
    get('/relay/result/style/updatestyles', () => {
      if (updatedAt === undefined) {
        return fail(404, 'No update of the styles has been asked for');
      }
      if (Date.now() < updatedAt) {
        return running();
      }
      if (isOutdated()) {
        engine.change({ stylesVersion: NEWEST_STYLES });
      }
      return done({ version: String(NEWEST_STYLES) });
    }),
  ];
};
