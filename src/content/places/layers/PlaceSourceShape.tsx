import type { FeatureCollection } from 'geojson';
import { useMemo } from 'react';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { MapLayer, ShapeSource } from '@/chart/view/parts';
import { placeStyles } from './placeStyles';

const MIN_ZOOM = 7;
const HAS_DEVICE_ICON = ['==', ['get', 'isZorvikPlaceCategory'], true];
const HAS_OLDER_ICON = ['==', ['get', 'isZorvikPlaceCategory'], false];

interface Props {
  color: string;
  geoJson: FeatureCollection;
  sourceId: string;
}

/** Places with their icons and names. The ids of the layers are what a press on the chart looks for. */
export const PlaceSourceShape = ({ color, geoJson, sourceId }: Props) => {
  const styles = useMemo(() => placeStyles(color), [color]);
  return (
    <ShapeSource id={sourceId} shape={geoJson}>
      <MapLayer
        id={ORVANE_QUERY_FEATURES.ZORVIK_PLACE_ICON}
        type="circle"
        minZoomLevel={MIN_ZOOM}
        filter={HAS_DEVICE_ICON}
        style={styles.ZORVIK_ICON_BACKDROP}
      />
      <MapLayer
        id="ZORVIK_PLACE_ICON"
        type="symbol"
        minZoomLevel={MIN_ZOOM}
        filter={HAS_DEVICE_ICON}
        style={styles.ZORVIK_PLACE_ICON}
      />
      <MapLayer
        id={ORVANE_QUERY_FEATURES.PLACE}
        type="symbol"
        minZoomLevel={MIN_ZOOM}
        filter={HAS_OLDER_ICON}
        style={styles.PLACE}
      />
      {/* Without a filter, so that a press on any place's name finds the place: the icons' layers don't answer. */}
      <MapLayer
        id={ORVANE_QUERY_FEATURES.PUBLIC_PLACE}
        type="symbol"
        minZoomLevel={MIN_ZOOM}
        style={styles.PUBLIC_PLACE}
      />
    </ShapeSource>
  );
};
