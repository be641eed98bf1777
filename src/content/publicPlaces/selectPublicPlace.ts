import { ORVANE_MAP_SELECTION_ZOOM } from '@/chart/mapConstants';
import { selectItemAndResetBottomSheet } from '@/chart/modes/overlayActions';
import {
  SelectedFromReferrer,
  type SelectedGeometry,
  type SelectedItem,
} from '@/chart/selection/selectedItem';
import { logWarning } from '@/core/liveLog/liveLog';
import type { AppThunk } from '@/core/store/types';
import { PLACE_TYPES } from '../places/place';

/** Selects a public place by its id. Public places aren't built yet, so a link to one is only noted. */
export const selectPublicPlaceById =
  (id: string): AppThunk =>
  () => {
    logWarning(`This version can't show the public place ${id}`);
  };

interface Feature {
  geometry?: SelectedGeometry;
  properties: { id?: string; name?: string; category?: string };
}

/** What a list knows of a public place already. */
export const constructPublicPlacePartial = ({ geometry, properties }: Feature): SelectedItem => ({
  _id: properties.id,
  name: properties.name,
  category_id: properties.category,
  geometry,
  item_type: PLACE_TYPES.PUBLIC_PLACE_PARTIAL,
});

/** Selects a public place of a list. Its whole record, with photos and reviews, isn't fetched yet. */
export const selectPublicPlaceFeature =
  (feature: Feature, selectedFrom = SelectedFromReferrer.Chart): AppThunk =>
  (dispatch) => {
    const opensInspector = selectedFrom !== SelectedFromReferrer.Chart;
    const place = { ...constructPublicPlacePartial(feature), item_zoom_level: ORVANE_MAP_SELECTION_ZOOM };
    dispatch(selectItemAndResetBottomSheet(place, undefined, undefined, opensInspector));
  };
