import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import type { ChartLayer } from '@/chart/layers/chartLayer';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';
import { getCurrentStationsPositionPoints, getTideStationsPositionPoints } from './tides/tidesState';

const TIDE_ICON: MapLayerStyle = {
  iconImage: ['get', 'iconName'],
  iconIgnorePlacement: true,
  iconAllowOverlap: true,
};

/** Where tides and currents are known, each with what the water does now. */
const TidesAndCurrentsSource = () => {
  const tides = useSelector(getTideStationsPositionPoints);
  const currents = useSelector(getCurrentStationsPositionPoints);
  const shape = useMemo(
    () =>
      collectionOf(
        [...tides, ...currents].map(({ tide_id, name, position, iconName, type }) =>
          pointFeature(position, { tide_id, name, position, iconName, type }, `${type}/${tide_id}`),
        ),
      ),
    [tides, currents],
  );
  return (
    <ShapeSource id="TIDES_AND_CURRENTS_SOURCE" shape={shape}>
      <MapLayer id={ORVANE_QUERY_FEATURES.TIDE_STATION} type="symbol" minZoomLevel={10} style={TIDE_ICON} />
    </ShapeSource>
  );
};

export const tidesLayer: ChartLayer = { key: 'tides', Layer: TidesAndCurrentsSource };
