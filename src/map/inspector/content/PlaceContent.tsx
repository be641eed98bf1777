import { useSelector } from 'react-redux';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { PLACE_TYPES } from '@/content/places/place';
import { getCoordinatesUnitSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { i18n, t } from '@/i18n/texts';
import { localizeCoordinatesUnit } from '@/measures/readable';
import { DISTANCE_UNITS, getConvertedHeight } from '@/measures/units';
import { isNumeric } from '@/measures/validators';
import { positionOf } from '../itemPosition';
import { FullInspectorContentSection } from './FullInspectorContentSection';
import { InspectionNotes } from './InspectionNotes';
import { InspectorListItem } from './InspectorListItem';
import { saveNote } from './saveNote';

/** Notes, position and depth of a place. */
export const PlaceContent = ({ selectedItem }: { selectedItem: SelectedItem }) => {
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
        {isNumeric(depth) ? (
          <InspectorListItem
            itemLabel={t('place_details_depth')}
            value={String(getConvertedHeight(depth, unit))}
            dimension={t(unit === DISTANCE_UNITS.FEET ? 'ft' : 'mt')}
            dividerAbove
          />
        ) : null}
      </FullInspectorContentSection>
    </>
  );
};
