import type { Map as GlMap, RasterTileSource, SourceSpecification, VectorTileSource } from 'maplibre-gl';

/** Tiles that lie elsewhere now come one by one; until then the old ones are shown. */
export const moveTiles = (map: Pick<GlMap, 'getSource'>, id: string, next: SourceSpecification) => {
  const shown = map.getSource<VectorTileSource | RasterTileSource>(id);
  if (shown?.type === next.type && 'tiles' in next && next.tiles?.join() !== shown.tiles?.join()) {
    shown.setTiles(next.tiles ?? []);
  }
};
