import type { FeatureCollection } from 'geojson';
import { createContext, type ReactNode, use, useCallback, useEffect, useImperativeHandle } from 'react';
import type {
  MapImagesProps,
  MapLayerProps,
  RasterSourceProps,
  ShapeSourceProps,
  StyleSourceProps,
} from '../mapRenderer';
import type { Overlay } from './overlay';

export const OverlayContext = createContext<Overlay | null>(null);
const SourceContext = createContext<string | undefined>(undefined);

const useOverlay = (): Overlay => {
  const overlay = use(OverlayContext);
  if (!overlay) {
    throw new Error('Sources, layers and images belong into a map');
  }
  return overlay;
};

const Within = ({ source, children }: { source: string; children: ReactNode }) => (
  <SourceContext value={source}>{children}</SourceContext>
);

export const ShapeSource = ({ ref, id, shape, lineMetrics, children }: ShapeSourceProps) => {
  const overlay = useOverlay();
  const setShape = useCallback(
    (data: FeatureCollection) =>
      overlay.setSource(id, { specification: { type: 'geojson', data, lineMetrics }, data }),
    [overlay, id, lineMetrics],
  );
  useImperativeHandle(ref, () => ({ setShape }), [setShape]);
  useEffect(() => setShape(shape), [setShape, shape]);
  useEffect(() => () => overlay.removeSource(id), [overlay, id]);
  return <Within source={id}>{children}</Within>;
};

export const RasterSource = ({
  id,
  tileUrlTemplates,
  tileSize = 256,
  minZoomLevel,
  maxZoomLevel,
  children,
}: RasterSourceProps) => {
  const overlay = useOverlay();
  const addresses = tileUrlTemplates.join('\n');
  useEffect(() => {
    const range = {
      ...(minZoomLevel !== undefined && { minzoom: minZoomLevel }),
      ...(maxZoomLevel !== undefined && { maxzoom: maxZoomLevel }),
    };
    overlay.setSource(id, {
      specification: { type: 'raster', tiles: addresses.split('\n'), tileSize, ...range },
    });
    return () => overlay.removeSource(id);
  }, [overlay, id, addresses, tileSize, minZoomLevel, maxZoomLevel]);
  return <Within source={id}>{children}</Within>;
};

export const StyleSource = ({ id, children }: StyleSourceProps) => <Within source={id}>{children}</Within>;

export const MapLayer = (layer: MapLayerProps) => {
  const overlay = useOverlay();
  const source = use(SourceContext);
  const { id, type, style, filter, sourceLayerID, minZoomLevel, maxZoomLevel, aboveLayerID, belowLayerID } =
    layer;
  useEffect(() => {
    overlay.setLayer({
      id,
      type,
      style,
      filter,
      sourceLayerID,
      minZoomLevel,
      maxZoomLevel,
      aboveLayerID,
      belowLayerID,
      source: type === 'background' ? undefined : source,
    });
  }, [
    overlay,
    source,
    id,
    type,
    style,
    filter,
    sourceLayerID,
    minZoomLevel,
    maxZoomLevel,
    aboveLayerID,
    belowLayerID,
  ]);
  useEffect(() => () => overlay.removeLayer(id), [overlay, id]);
  return null;
};

export const MapImages = ({ images }: MapImagesProps) => {
  const overlay = useOverlay();
  useEffect(() => overlay.setImages(images), [overlay, images]);
  return null;
};
