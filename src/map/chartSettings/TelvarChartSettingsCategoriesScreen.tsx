/*
 * Lists the features of one category as checkbox rows. The route brings the category's key and
 * title, while the features themselves are read from the store, so a tick that changes the store
 * is drawn at once.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useSelector } from 'react-redux';
import { codeOf, isFeatureVisible } from '@/chart/chartSettings/categories';
import { changeCategoryVisibility, getTelvarChartSettings } from '@/chart/chartSettings/chartSettingsState';
import { useAppDispatch } from '@/core/store/hooks';
import { SettingsCard } from '../styleSelector/SettingsCard';
import { ChartSettingsSelectionItem, NothingToSet, SettingsPage } from './settingsParts';

interface Params {
  categoryTitle?: string;
  /**
   * Has to be the key under which the store holds the category; it is used both to read the
   * features and to change them.
   */
  rootCategoryKey: string;
}

/** The kinds of chart objects of one group. */
const TelvarChartSettingsCategoriesScreen = () => {
  const dispatch = useAppDispatch();
  const { categoryTitle, rootCategoryKey } =
    useRoute<RouteProp<{ Categories: Params }, 'Categories'>>().params;
  // Categories that aren't there yet, an unknown key and a category without features all end as an
  // empty list, which brings the placeholder.
  const features = useSelector(getTelvarChartSettings).categories?.[rootCategoryKey]?.features ?? [];
  return (
    <SettingsPage title={categoryTitle}>
      <SettingsCard>
        {features.length > 0 ? (
          features.map((feature) => {
            const code = codeOf(feature);
            const isShown = isFeatureVisible(feature);
            // The action takes the state to reach, not a toggle: a shown feature sends false.
            const change = () => dispatch(changeCategoryVisibility(rootCategoryKey, code, !isShown));
            return (
              <ChartSettingsSelectionItem
                key={code}
                title={feature.name}
                isChecked={isShown}
                onCheck={change}
                onPress={change}
              />
            );
          })
        ) : (
          <NothingToSet />
        )}
      </SettingsCard>
    </SettingsPage>
  );
};
export default TelvarChartSettingsCategoriesScreen;
