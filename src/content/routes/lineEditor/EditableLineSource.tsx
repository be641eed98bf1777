import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import type { ChartLayer } from '@/chart/layers/chartLayer';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { getDefaultMapFont, getTextSize } from '@/chart/layers/layerStyles';
import { getColor, LIGHT_MODE } from '@/chart/mapColors';
import { EDITABLE_ROUTE_FEATURES, ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { isWideScreen } from '@/chart/modes/layout';
import { getIsAutoRouteWeather } from '@/chart/modes/overlayState';
import { InRow, MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';
import { getIsWindOverlayEnabled } from '@/features/weather/overlay/weatherOverlayState';
import { platform } from '@/platform';
import { getRouteMarkerPosition } from '../routesState';
import type { EditableLine } from './editableLine';

const { LINESTRING, POINT } = EDITABLE_ROUTE_FEATURES;
const has = (property: string, value: unknown) => ['==', ['get', property], value];

/** The colours of the day, whatever the chart's. */
const color = (name: Parameters<typeof getColor>[0]) => getColor(name, LIGHT_MODE);

const lineStyles = (isWindShown: boolean) => {
  const visibility = isWindShown ? 'none' : 'visible';
  const size = platform().device.isTablet() || isWideScreen() ? 2 : 1;
  return {
    number: {
      textField: ['to-string', ['get', 'pointNumber']],
      textFont: [getDefaultMapFont()],
      textSize: getTextSize(),
      textOffset: [0, 0.1],
      visibility,
    },
    point: {
      circleRadius: ['interpolate', ['linear'], ['zoom'], 8, 8 * size, 12, 10 * size, 17, 30 * size],
      circleColor: color('BACKGROUND'),
      circleStrokeWidth: 2,
      circleStrokeColor: color('ROUTE_ACCENT'),
      visibility,
    },
    held: {
      circleRadius: platform().device.os === 'ios' ? 50 : 40,
      circleColor: color('ROUTE_DRAG_HIGHLIGHT'),
      circleOpacity: 0.6,
    },
    line: { lineColor: color('ROUTE_ACCENT'), lineJoin: 'round', lineWidth: 6 },
  } satisfies Record<string, MapLayerStyle>;
};

interface Props {
  geoJson: EditableLine;
  capturedFeatureId?: string;
  isWindOverlayEnabled: boolean;
}

/** The line that is being drawn, with its numbered points. */
export const OrvaneMapEditRouteSource = memo(function OrvaneMapEditRouteSource({
  geoJson,
  capturedFeatureId = 'FILTER_NOT_USED',
  isWindOverlayEnabled,
}: Props) {
  const styles = useMemo(() => lineStyles(isWindOverlayEnabled), [isWindOverlayEnabled]);
  return (
    <InRow row="drawnRoute">
      <ShapeSource id="EDITABLE_ROUTE_SOURCE" shape={geoJson}>
        <MapLayer id={LINESTRING} type="line" filter={has('type', LINESTRING)} style={styles.line} />
        <MapLayer
          id="EDITABLE_ROUTE_FEATURES_CAPTURE_HIGHLIGHT"
          type="circle"
          filter={has('id', capturedFeatureId)}
          style={styles.held}
        />
        <MapLayer id={POINT} type="circle" filter={has('type', POINT)} style={styles.point} />
        <MapLayer
          id="EDITABLE_ROUTE_POINT_INDEX"
          type="symbol"
          filter={has('type', POINT)}
          style={styles.number}
        />
      </ShapeSource>
    </InRow>
  );
});

/** Where the boat would be at the time that the weather shows. */
export const RouteMarkerSource = memo(function RouteMarkerSource() {
  const position = useSelector(getRouteMarkerPosition);
  const isWindShown = useSelector(getIsWindOverlayEnabled);
  const isRouteWeather = useSelector(getIsAutoRouteWeather);
  const isVisible = isWindShown || isRouteWeather;
  const shape = useMemo(
    () => collectionOf([pointFeature(position, { type: ORVANE_QUERY_FEATURES.ROUTE_MARKER })]),
    [position],
  );
  const style = useMemo(
    () => ({
      iconImage: 'trackMarker',
      iconSize: 1.4,
      iconAllowOverlap: true,
      visibility: isVisible ? 'visible' : 'none',
    }),
    [isVisible],
  );
  return (
    <InRow row="routeMarker">
      <ShapeSource id="ROUTE_MARKER_SOURCE" shape={shape}>
        <MapLayer id={ORVANE_QUERY_FEATURES.ROUTE_MARKER} type="symbol" style={style} />
      </ShapeSource>
    </InRow>
  );
});

export const routeMarkerLayer: ChartLayer = { key: 'routeMarker', Layer: () => <RouteMarkerSource /> };
