/*
 * Lists the groups of chart objects. The box of a group shows or hides it as a whole, and its row
 * opens the screen with the group's single features, handing over the key and the title.
 */
import { useSelector } from 'react-redux';
import {
  changeRootCategoryVisibility,
  getChangedItemsInCategories,
  getReadableRootCategories,
} from '@/chart/chartSettings/chartSettingsState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { SettingsCard } from '../styleSelector/SettingsCard';
import { ChartSettingsSelectionItem, NothingToSet, SettingsPage } from './settingsParts';

/** The kinds of chart objects by their groups. */
const TelvarChartSettingsRootCategoriesScreen = () => {
  const dispatch = useAppDispatch();
  // The placeholder stands in only while this is null or undefined; an empty list gives an empty
  // card.
  const categories = useSelector(getReadableRootCategories);
  const changed = useSelector(getChangedItemsInCategories);
  // A group's `hidden` serves directly as the visibility to reach: a hidden group sends true and
  // appears, a visible one sends false. The box shows the opposite of `hidden`.
  return (
    <SettingsPage title={t('chart_settings_detail_controls')}>
      <SettingsCard>
        {categories?.map(({ rootCategoryKey, name, hidden, features }) => (
          <ChartSettingsSelectionItem
            key={rootCategoryKey}
            title={name}
            isChecked={!hidden}
            showWarningIcon={changed?.[rootCategoryKey]}
            showRightIcon={features.length > 0}
            onCheck={() => dispatch(changeRootCategoryVisibility(rootCategoryKey, hidden))}
            onPress={() =>
              navigationUtils.navigate('TelvarChartSettingsCategoriesScreen', {
                categoryTitle: name,
                rootCategoryKey,
              })
            }
          />
        )) ?? <NothingToSet />}
      </SettingsCard>
    </SettingsPage>
  );
};
export default TelvarChartSettingsRootCategoriesScreen;
