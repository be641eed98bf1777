import { getDefaultMapFont, getIconSize, getTextSize } from '@/chart/layers/layerStyles';
import { getColor } from '@/chart/mapColors';
import type { MapLayerStyle } from '@/chart/view/parts';

/** The name beside the icon. Where it would run into another one, the icon stays alone. */
const label = (color: string): MapLayerStyle => ({
  textField: ['get', 'title'],
  textFont: [getDefaultMapFont()],
  textSize: getTextSize('small'),
  textColor: getColor('LAND_LABEL', color),
  textHaloColor: getColor('LAND_LABEL_HALO', color),
  textHaloWidth: 1.5,
  textHaloBlur: 1,
  textOffset: [1, 0.15],
  textAnchor: 'left',
  textJustify: 'left',
  textAllowOverlap: false,
  textOptional: true,
  iconAllowOverlap: true,
});

export const defaultPlaceStyles = (color: string): MapLayerStyle => ({ ...label(color), textPadding: 15 });

const namedBy = (prefix: string, property: string) => ['concat', prefix, ['get', property]];

export const placeStyles = (color: string) => {
  const labelled = defaultPlaceStyles(color);
  return {
    ZORVIK_ICON_BACKDROP: { circleRadius: 10, circleColor: ['get', 'backdropColor'] },
    ZORVIK_PLACE_ICON: { ...labelled, iconImage: namedBy('zorvikPlace', 'category_id'), iconSize: 0.5 },
    PLACE: { ...labelled, iconImage: namedBy('ic_app_place', 'category_id'), iconSize: getIconSize() },
    PUBLIC_PLACE: {
      ...labelled,
      // Most places have no such icon, and the renderer complains of every image that it can't find.
      iconImage: [
        'case',
        ['has', 'telvar_public_place_category_id'],
        namedBy('ic_app_place', 'telvar_public_place_category_id'),
        '',
      ],
      iconSize: getIconSize(),
    },
  };
};

const HOME_HARBOR_ICON = { iconImage: 'ic_app_placeHomeHarbor', iconSize: getIconSize() };
export const homeHarborStyle = (color: string): MapLayerStyle => ({ ...label(color), ...HOME_HARBOR_ICON });
/** While a place is being made the home harbor. */
export const editedHomeHarborStyle = (color: string): MapLayerStyle => ({
  ...defaultPlaceStyles(color),
  ...HOME_HARBOR_ICON,
});

export const TRACK_PLACE_STYLE: MapLayerStyle = {
  iconImage: 'place',
  iconAllowOverlap: true,
  textOptional: true,
  iconSize: getIconSize(),
};
