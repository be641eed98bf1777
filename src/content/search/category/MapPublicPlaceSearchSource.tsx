import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { type ChartLayer, isInMode } from '@/chart/layers/chartLayer';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { getDefaultMapFont, getIconSize, getTextSize } from '@/chart/layers/layerStyles';
import { getColor } from '@/chart/mapColors';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';
import { getTelvarCategory } from '../../places/placeDefaults';
import type { PublicPlaceFeature } from '../../publicPlaces/publicPlaceFeature';
import { getCategorySearchResults } from './categorySearchState';

const { PUBIC_PLACE_SEARCH_RESULT } = ORVANE_QUERY_FEATURES;

const publicPlaceStyle = (color: string): MapLayerStyle => ({
  iconImage: ['concat', 'ic_app_place', ['get', 'telvar_public_place_category_id']],
  iconSize: getIconSize(),
  iconAllowOverlap: true,
  textField: ['get', 'name'],
  textFont: [getDefaultMapFont()],
  textSize: getTextSize('small'),
  textColor: getColor('LAND_LABEL', color),
  textHaloColor: getColor('LAND_LABEL_HALO', color),
  textHaloWidth: 1.5,
  textHaloBlur: 1,
  textAnchor: 'left',
  textJustify: 'left',
  textOffset: [1.2, 0],
  textPadding: 15,
  textOptional: true,
});

const toFeature = ({ geometry, properties }: PublicPlaceFeature) => {
  const { id, name, categoryId, navily_id } = properties;
  return geometry
    ? pointFeature(geometry.coordinates, {
        id,
        name,
        category_id: categoryId,
        telvar_public_place_category_id: getTelvarCategory(categoryId),
        navily_id,
        type: PUBIC_PLACE_SEARCH_RESULT,
      })
    : [];
};

/** What a search for harbors, anchorages or fuel has found. */
const MapPublicPlaceSearchSource = memo(function MapPublicPlaceSearchSource({ color }: { color: string }) {
  const results = useSelector(getCategorySearchResults);
  const shape = useMemo(() => collectionOf(results.flatMap(toFeature)), [results]);
  const style = useMemo(() => publicPlaceStyle(color), [color]);
  return (
    <ShapeSource id="PUBLIC_PLACE_SOURCE" shape={shape}>
      <MapLayer id={PUBIC_PLACE_SEARCH_RESULT} type="symbol" minZoomLevel={2} style={style} />
    </ShapeSource>
  );
});

export const publicPlaceSearchLayer: ChartLayer = {
  key: 'publicPlaceSearch',
  isDrawn: (state) => isInMode(state, [ROOT_MODE.CATEGORY_SEARCH]),
  Layer: MapPublicPlaceSearchSource,
};
