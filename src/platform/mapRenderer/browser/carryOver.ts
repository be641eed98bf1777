import type { StyleSpecification } from 'maplibre-gl';

interface Ids {
  has(id: string): boolean;
}

/**
 * A new chart with everything on it that the application has drawn over the old one. Each of our layers keeps its
 * place: over the same layer of the chart, or on top of them all.
 */
export const carryOver = (
  shown: StyleSpecification | undefined,
  next: StyleSpecification,
  ours: { sources: Ids; layers: Ids },
): StyleSpecification => {
  if (!shown) {
    return next;
  }
  const ourSources = Object.entries(shown.sources).filter(([id]) => ours.sources.has(id));
  const sources = { ...next.sources, ...Object.fromEntries(ourSources) };
  const layers = [...next.layers];
  const top = shown.layers.findLastIndex(({ id }) => !ours.layers.has(id));
  let place = 0;
  for (const [index, layer] of shown.layers.entries()) {
    if (!ours.layers.has(layer.id)) {
      const found = layers.findIndex(({ id }) => id === layer.id);
      place = found < 0 ? place : found + 1;
    } else if (!('source' in layer) || (typeof layer.source === 'string' && layer.source in sources)) {
      place = index > top ? layers.length : place;
      layers.splice(place, 0, layer);
      place += 1;
    }
  }
  return { ...next, sources, layers };
};
