/*
 * Serves the chart's settings and hidden object kinds: reads answer straight from the engine's
 * state, while each post with a body works out a new value from the old one and hands it to the
 * engine's redraw.
 */
import { recordBody } from '../../http/record';
import { del, get, post, type Route } from '../../http/routes';
import type { Engine } from '../engine/engine';
import { changeSettings } from '../settings/chartSettings';
import { describeKinds, hideKinds } from '../settings/objectKinds';
import { languageOf } from '../settings/texts';
import { done } from './answers';

export const settingsRoutes = (engine: Engine): Route[] => [
  get('/plugin/chartsettings', () => done(engine.state.settings)),
  post('/plugin/chartsettings', async ({ request }) => {
    engine.redraw({ settings: changeSettings(engine.state.settings, await recordBody(request)) });
    return done();
  }),
  get('/plugin/chartsettings/categories', ({ url }) =>
    done(describeKinds(engine.state.hiddenKinds, languageOf(url.searchParams.get('lan')))),
  ),
  post('/plugin/chartsettings/categories', async ({ request }) => {
    // A body of { dangers: false } adds UWTROC, WRECKS and OBSTRN to what is hidden.
    engine.redraw({ hiddenKinds: hideKinds(engine.state.hiddenKinds, await recordBody(request)) });
    return done();
  }),
  del('/relay/sdkclean/:what', () => done()),
  get('/relay/logger', () => done()),
];
