import type { Map as GlMap, StyleSpecification } from 'maplibre-gl';
import { relayAddress } from '../../chartEngine/relayAddress';
import { withAccessToken } from './settings';
import { moveTiles } from './tiles';

export const addressOf = (url: string) => withAccessToken(relayAddress(url));

/** Brings the map to another chart, or to other settings of the same one, without an empty picture in between. */
export const changeChart = async (
  map: GlMap,
  url: string,
  transformStyle: (shown: StyleSpecification | undefined, next: StyleSpecification) => StyleSpecification,
  signal: AbortSignal,
) => {
  const answer = await fetch(addressOf(url), { signal });
  if (!answer.ok) {
    throw new Error(`The chart's style could not be loaded: ${answer.status}`);
  }
  const style: StyleSpecification = await answer.json();
  if (!signal.aborted) {
    for (const [id, source] of Object.entries(style.sources)) {
      moveTiles(map, id, source);
    }
    map.setStyle(style, { transformStyle, validate: false });
  }
};
