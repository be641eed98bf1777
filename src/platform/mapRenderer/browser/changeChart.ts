import type { Map as GlMap, StyleSpecification } from 'maplibre-gl';
import { relayAddress } from '../../chartEngine/relayAddress';
import { logError, withAccessToken } from './settings';
import { moveTiles } from './tiles';

/** Milliseconds until a chart that didn't come is asked for again: its engine may be on its way up. */
const FIRST_PAUSE = 1000;
const LONGEST_PAUSE = 30_000;

const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

export const addressOf = (url: string) => withAccessToken(relayAddress(url));

const askForStyle = async (url: string, signal: AbortSignal): Promise<StyleSpecification> => {
  const answer = await fetch(addressOf(url), { signal });
  if (!answer.ok) {
    throw new Error(`The chart's style could not be loaded: ${answer.status}`);
  }
  return answer.json();
};

/** Until it is there, or another chart is wanted. */
export const fetchStyle = async (
  url: string,
  signal: AbortSignal,
  wait = FIRST_PAUSE,
): Promise<StyleSpecification> => {
  try {
    return await askForStyle(url, signal);
  } catch (error) {
    signal.throwIfAborted();
    logError(error instanceof Error ? error : new Error(String(error)));
    await pause(wait);
    return fetchStyle(url, signal, Math.min(2 * wait, LONGEST_PAUSE));
  }
};

/** Milliseconds that a newer chart waits at most, should the first picture never be whole. */
const LONGEST_FIRST_PICTURE = 5000;
const firstPictures = new WeakMap<ChartMap, Promise<unknown>>();

/** What a chart needs of its map. */
interface ChartMap {
  style?: unknown;
  getSource: GlMap['getSource'];
  setStyle(style: StyleSpecification, options: Parameters<GlMap['setStyle']>[1]): unknown;
  once(event: 'load'): unknown;
}

/** Brings the map to a chart, or to other settings of the same one, without an empty picture in between. */
export const changeChart = async (
  map: ChartMap,
  url: string,
  transformStyle: (shown: StyleSpecification | undefined, next: StyleSpecification) => StyleSpecification,
  signal: AbortSignal,
) => {
  const style = await fetchStyle(url, signal);
  // The engine changes its chart while the first one is still being drawn. A chart soon is better than the newest late.
  await firstPictures.get(map);
  if (signal.aborted) {
    return;
  }
  if (!firstPictures.has(map)) {
    firstPictures.set(map, Promise.race([map.once('load'), pause(LONGEST_FIRST_PICTURE)]));
  }
  // The first chart finds an empty map.
  for (const [id, source] of map.style ? Object.entries(style.sources) : []) {
    moveTiles(map, id, source);
  }
  map.setStyle(style, { transformStyle, validate: false });
};
