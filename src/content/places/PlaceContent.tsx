import { useSelector } from 'react-redux';
import { FullInspectorContentSection, InspectorListItem } from '@/chart/inspector/contentParts';
import { positionOf, type SelectedItem } from '@/chart/selection/selectedItem';
import { getCoordinatesUnitSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { WeatherForecastCard } from '@/features/weather/card/WeatherForecastCard';
import { i18n, t } from '@/i18n/texts';
import { localizeCoordinatesUnit } from '@/measures/readable';
import { DISTANCE_UNITS, getConvertedHeight } from '@/measures/units';
import { isNumeric } from '@/measures/validators';
import { InspectionNotes } from '../items/InspectionNotes';
import { findStored } from '../items/itemLists';
import { PLACE_TYPES, type Place } from './place';
import { DEFAULT_PLACE_REQUEST_KEYS } from './placeDefaults';
import { postPlace } from './placeOperations';
import { getPlacesArray } from './placesState';

const asPlace = ({ geometry, ...fields }: SelectedItem): Place => ({
  ...fields,
  ...(geometry?.type === 'Point' && { geometry }),
});

/** Keeps a note with a place, which comes back where another device has deleted it for good meanwhile. */
const saveNote =
  (item: SelectedItem, description: string): AppThunk =>
  (dispatch, getState) => {
    const place = findStored(getPlacesArray(getState()), item) ?? asPlace(item);
    dispatch(postPlace({ ...DEFAULT_PLACE_REQUEST_KEYS, ...place, description }));
  };

/** Notes, position, depth and weather of a place. */
const PlaceContent = ({ selectedItem }: { selectedItem: SelectedItem }) => {
  const dispatch = useAppDispatch();
  const format = useSelector(getCoordinatesUnitSetting);
  const unit = useSelector(getVerticalUnitsSetting);
  const { depth, item_type } = selectedItem;
  const position = positionOf(selectedItem);
  const [latitude = '', longitude] = position ? localizeCoordinatesUnit(position, format, i18n, false) : [];
  return (
    <>
      <InspectionNotes
        selectedItem={selectedItem}
        // Notes belong to the user's own places. A home harbor is everybody's.
        isViewModeOnly={item_type !== PLACE_TYPES.PLACE}
        saveItem={(description) => dispatch(saveNote(selectedItem, description))}
      />
      <FullInspectorContentSection>
        <InspectorListItem itemLabel={t('position')} value={latitude} dimension={longitude} />
        {/* A place of unknown depth is stored with 0. */}
        {isNumeric(depth) && depth > 0 ? (
          <InspectorListItem
            itemLabel={t('place_details_depth')}
            value={String(getConvertedHeight(depth, unit))}
            dimension={t(unit === DISTANCE_UNITS.FEET ? 'ft' : 'mt')}
            dividerAbove
          />
        ) : null}
      </FullInspectorContentSection>
      <WeatherForecastCard />
    </>
  );
};
export default PlaceContent;
