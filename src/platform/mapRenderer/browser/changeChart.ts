import type { Map as GlMap, StyleSpecification } from 'maplibre-gl';
import { relayAddress } from '../../chartEngine/relayAddress';
import { withAccessToken } from './settings';

export const addressOf = (url: string) => withAccessToken(relayAddress(url));

/** Tiles that lie elsewhere now come one by one; until then the old ones are shown. */
const moveTiles = (map: GlMap, { sources }: StyleSpecification) => {
  for (const [id, next] of Object.entries(sources)) {
    const shown = map.getSource(id);
    if (shown && 'setTiles' in shown && 'tiles' in next && next.tiles?.join() !== shown.tiles.join()) {
      shown.setTiles(next.tiles ?? []);
    }
  }
};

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
    moveTiles(map, style);
    map.setStyle(style, { transformStyle, validate: false });
  }
};
