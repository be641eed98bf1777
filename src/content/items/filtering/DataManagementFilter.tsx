import { useState } from 'react';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { store } from '@/core/store/holder';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { ListSettingsScreen } from '../dataManagement/ListSettingsScreen';
import { filterItems, resolveRootMode } from '../dataManagement/openedList';
import { FilteringGroup } from './FilteringGroup';
import { FILTERING_CATEGORIES } from './filterGroups';
import { getFilters } from './filteringState';

/** Chooses what the open list shows. The list changes once that is saved. */
const DataManagementFilter = () => {
  const dispatch = useAppDispatch();
  // Closing the list closes this screen too, which is still seen for a moment.
  const [entity] = useState(() => resolveRootMode(store().getState()) ?? 'places');
  const applied = useSelector(getFilters(entity));
  const [newFilters, setNewFilters] = useState(applied);
  return (
    <ListSettingsScreen
      title={t('data_management_filters')}
      actionLabel={t('save')}
      onAction={() => {
        dispatch(filterItems(newFilters, entity));
        navigationUtils.goBack();
      }}
    >
      {FILTERING_CATEGORIES[entity].map((group) => (
        <FilteringGroup key={group.id} group={group} filters={newFilters} onChange={setNewFilters} />
      ))}
    </ListSettingsScreen>
  );
};
export default DataManagementFilter;
