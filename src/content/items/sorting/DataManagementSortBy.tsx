import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { store } from '@/core/store/holder';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinRadioGroup, TextVariant } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { ListSettingsScreen } from '../dataManagement/ListSettingsScreen';
import { LISTS } from '../dataManagement/lists';
import { resolveRootMode } from '../dataManagement/openedList';
import { setSelectedSorting } from './sortingActions';
import { getSelectedSorting } from './sortingState';

/** Chooses the order of the open list. */
const DataManagementSortBy = () => {
  const dispatch = useAppDispatch();
  const [entity] = useState(() => resolveRootMode(store().getState()) ?? 'places');
  const { sorting, sortingTypes, applySorting } = LISTS[entity];
  const applied = useSelector(sorting);
  const selected = useSelector(getSelectedSorting);
  const shown = selected ?? applied;
  useEffect(
    () => () => {
      dispatch(setSelectedSorting(null));
    },
    [dispatch],
  );

  return (
    <ListSettingsScreen
      title={t('data_management_sort')}
      actionLabel={t('data_management_sort')}
      onAction={() => {
        if (selected) {
          dispatch(applySorting(selected));
        }
        navigationUtils.goBack();
      }}
    >
      <GorlinRadioGroup
        accessibilityLabel={t('data_management_sort')}
        data={sortingTypes.map((type) => ({
          value: type,
          label: i18n.lookUp(`sorting_option_${type.toLowerCase()}`),
        }))}
        currentValue={shown.type}
        textVariant={TextVariant.BodyRegular}
        containerStyle={styles.row}
        onValueChange={({ data }) => {
          const type = sortingTypes.find((offered) => offered === data.value);
          if (type) {
            dispatch(setSelectedSorting({ ...shown, type }));
          }
        }}
      />
    </ListSettingsScreen>
  );
};
export default DataManagementSortBy;

const styles = StyleSheet.create({ row: { height: 56, paddingHorizontal: 16 } });
