import type { Map as GlMap } from 'maplibre-gl';

/** Milliseconds. */
const PAUSE = 4000;

/**
 * The renderer gives a tile up that didn't come, and shows plain water or land there for as long as nobody moves
 * away. Ours are asked for again: the engine may be busy, or the network back soon.
 */
export const askAgainForTiles = (map: GlMap) => {
  const incomplete = new Set<string>();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const ask = () => {
    timer = undefined;
    // Without a drawing surface there is no style, and its return brings all tiles.
    for (const source of [...incomplete].filter((id) => map.style && map.getSource(id))) {
      map.refreshTiles(source);
    }
    incomplete.clear();
  };
  map.on('error', (event) => {
    if ('tile' in event && 'sourceId' in event) {
      incomplete.add(String(event.sourceId));
      timer ??= setTimeout(ask, PAUSE);
    }
  });
  map.on('remove', () => clearTimeout(timer));
};
