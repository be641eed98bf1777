import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import type { ChartLayer } from '@/chart/layers/chartLayer';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { getIconSize } from '@/chart/layers/layerStyles';
import { DARK_MODE } from '@/chart/mapColors';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { MapLayer, ShapeSource } from '@/chart/view/parts';
import { defaultPlaceStyles } from '../../places/layers/placeStyles';
import { getTelvarCategory } from '../../places/placeDefaults';
import type { PublicPlace } from '../publicPlace';
import { getNavilyPlacesArray } from './partnerState';

const Kind = ORVANE_QUERY_FEATURES;

const toFeature = ({ navily_id, name, category_id, geometry }: PublicPlace) =>
  geometry
    ? pointFeature(
        geometry.coordinates,
        {
          navily_id,
          title: name,
          category_id,
          telvar_public_place_category_id: getTelvarCategory(category_id),
          type: Kind.NAVILY_PUBLIC_PLACE,
        },
        navily_id,
      )
    : [];

/** The ports and anchorages that the partner's cruising guide knows around the middle of the chart. */
const MapNavilyPlaceSource = memo(function MapNavilyPlaceSource({ color }: { color: string }) {
  const places = useSelector(getNavilyPlacesArray);
  const shape = useMemo(() => collectionOf(places.flatMap(toFeature)), [places]);
  const style = useMemo(
    () => ({
      ...defaultPlaceStyles(color),
      iconImage: ['concat', 'ic_app_place', ['get', 'telvar_public_place_category_id']],
      iconSize: getIconSize(),
      // As the chart's own symbols at night.
      iconOpacity: color === DARK_MODE ? 0.65 : 1,
    }),
    [color],
  );
  return (
    <ShapeSource id="NAVILY_PUBLIC_PLACE_SOURCE" shape={shape}>
      <MapLayer id={Kind.NAVILY_PUBLIC_PLACE} type="symbol" minZoomLevel={7} style={style} />
    </ShapeSource>
  );
});

export const partnerPlacesLayer: ChartLayer = { key: 'partnerPlaces', Layer: MapNavilyPlaceSource };
