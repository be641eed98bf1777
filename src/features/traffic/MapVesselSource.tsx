import type { Feature } from 'geojson';
import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import type { ChartLayer } from '@/chart/layers/chartLayer';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { getDefaultMapFont, getIconSize, getTextSize } from '@/chart/layers/layerStyles';
import { getColor } from '@/chart/mapColors';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';
import { RADAR_STILL_SPEED_THRESHOLD } from './vesselChartItem';
import { getRadarFilteredVessels } from './vessels';

const { VESSEL_STILL, VESSEL_MOVING } = ORVANE_QUERY_FEATURES;

const vesselStyles = (color: string) => {
  const vessel = {
    iconSize: getIconSize('small'),
    iconAllowOverlap: true,
    textField: ['get', 'name'],
    textFont: [getDefaultMapFont()],
    textSize: getTextSize('very_small'),
    textColor: getColor('LAND_LABEL', color),
    textHaloColor: getColor('LAND_LABEL_HALO', color),
    textHaloWidth: 1.5,
    textHaloBlur: 1,
    textAnchor: 'left',
    textJustify: 'left',
    textOffset: [1, 0.1],
    textPadding: 15,
    textAllowOverlap: false,
    textOptional: true,
  };
  return {
    VESSEL_STILL: { ...vessel, iconImage: 'boat_radar_still' },
    VESSEL_MOVING: {
      ...vessel,
      iconImage: 'boat_radar_moving',
      iconRotationAlignment: 'map',
      iconRotate: ['get', 'heading'],
    },
  } satisfies Record<string, MapLayerStyle>;
};

const toFeature = ({ _id, name, speed = 0, heading = 0, geometry }: SelectedItem): Feature[] =>
  geometry?.type === 'Point'
    ? [pointFeature(geometry.coordinates, { _id, speed, heading, name, type: VESSEL_MOVING }, _id)]
    : [];

const known = new WeakMap<SelectedItem, Feature[]>();
const featureOf = (vessel: SelectedItem) => {
  const feature = known.get(vessel) ?? toFeature(vessel);
  known.set(vessel, feature);
  return feature;
};

const LIES_STILL = ['<=', ['get', 'speed'], RADAR_STILL_SPEED_THRESHOLD];
const MOVES = ['>', ['get', 'speed'], RADAR_STILL_SPEED_THRESHOLD];

/** The vessels around. Those that lie still show closer in only: harbors are full of them. */
const MapVesselSource = memo(function MapVesselSource({ color }: { color: string }) {
  const vessels = useSelector(getRadarFilteredVessels);
  const shape = useMemo(() => collectionOf(vessels.flatMap(featureOf)), [vessels]);
  const styles = useMemo(() => vesselStyles(color), [color]);
  return (
    <ShapeSource id="VESSEL_SOURCE" shape={shape}>
      <MapLayer
        id={VESSEL_STILL}
        type="symbol"
        minZoomLevel={11}
        filter={LIES_STILL}
        style={styles.VESSEL_STILL}
      />
      <MapLayer
        id={VESSEL_MOVING}
        type="symbol"
        minZoomLevel={8}
        filter={MOVES}
        style={styles.VESSEL_MOVING}
      />
    </ShapeSource>
  );
});

export const vesselsLayer: ChartLayer = { key: 'vessels', Layer: MapVesselSource };
