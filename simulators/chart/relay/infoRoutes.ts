/*
 * Tells what lies near a point of the chart, and turns lists of chart objects into descriptions in
 * the language and depth unit asked for. The settings are read at each request, so a change shows
 * in the next answer.
 */
import { recordListBody } from '../../http/record';
import { type Call, get, post, type Route } from '../../http/routes';
import type { Engine } from '../engine/engine';
import { describeObject } from '../info/describe';
import { quickInfo } from '../info/quickInfo';
import type { SeaChart } from '../seaChart';
import { languageOf } from '../settings/texts';
import { done, fail } from './answers';

const numberOf = ({ url }: Call, key: string): number => {
  const text = url.searchParams.get(key);
  // Number('') would be 0, so a missing or empty value becomes NaN and is refused with 400.
  const value = text ? Number(text) : Number.NaN;
  return Number.isFinite(value) ? value : fail(400, `${key} is not a number`);
};

/** A wider question would search whole countries. */
const FARTHEST = 20_000;

export const infoRoutes = (engine: Engine, chart: () => Promise<SeaChart>): Route[] => [
  get('/plugin/info/quick', async (call) => {
    const question = {
      longitude: numberOf(call, 'lng'),
      latitude: numberOf(call, 'lat'),
      padding: Math.min(FARTHEST, numberOf(call, 'padding')),
      level: numberOf(call, 'level'),
    };
    const { settings, hiddenKinds } = engine.state;
    const isSocial = settings['palvane-socialmap']?.value === true;
    // Only a value of exactly true shows MORFAC; a setting that is absent hides it, on top of the
    // kinds hidden already.
    const hidden = isSocial ? hiddenKinds : [...hiddenKinds, 'MORFAC'];
    return done(...(await quickInfo((await chart()).objects, question, hidden)));
  }),
  post('/relay/dictionaries/translateinfo', async ({ request, url }) => {
    const language = languageOf(url.searchParams.get('lan'));
    const isInFeet = engine.state.settings.depth_units?.value === 'Feet';
    const objects = await recordListBody(request);
    return done(...objects.map((object) => describeObject(object, language, isInFeet)));
  }),
];
