/*
 * Sets the depth of the filter with a slider and switches the single filters below it. Slider
 * moves are throttled on their way to the store, while ticks are dispatched directly.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import {
  changeFilterMaxDepth,
  changeFilterValue,
  getReadableChartFilters,
  getTelvarChartSettings,
} from '@/chart/chartSettings/chartSettingsState';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { PaperCategoryTitle } from '@/ui/paper';
import { OrvaneSettingsMapSlider, useThrottled } from '@/ui/settings/OrvaneSettingsMapSlider';
import { SelectionItemList, SettingsPage, useFilterDepth } from './settingsParts';

/** Each change may send all filters to the chart engine. */
const CHANGE_INTERVAL = 1000;

/** Hides what lies deeper than a boat has to care about. */
const TelvarChartSettingsFilterScreen = () => {
  const dispatch = useAppDispatch();
  // The slider works with the stored number; only the text beside it goes through the user's unit.
  const { maxDepth } = useSelector(getTelvarChartSettings);
  // While the slider is dragged, changes come far faster than they should be dispatched. The last
  // one still has to arrive, even if the screen is left within the interval.
  const changeDepth = useThrottled((depth: number) => dispatch(changeFilterMaxDepth(depth)), CHANGE_INTERVAL);
  // Rounding to one decimal removes floating point remainders before the depth is stored:
  // 5.4999999 becomes 55 and then 5.5.
  return (
    <SettingsPage title={t('filtering')}>
      <OrvaneSettingsMapSlider
        min={1}
        max={100}
        step={0.5}
        value={maxDepth}
        text={t('dont_show_objects_below', useFilterDepth())}
        description={t('filtering_hides_chart_desc')}
        wrapperStyles={styles.slider}
        onChange={(depth) => changeDepth(Math.round(depth * 10) / 10)}
      />
      <PaperCategoryTitle
        title={t('map_settings_chart_detail')}
        size="medium"
        containerStyle={styles.heading}
      />
      <SelectionItemList
        filters={useSelector(getReadableChartFilters)}
        onChangeFilterValue={(key, isEnabled) => dispatch(changeFilterValue(key, isEnabled))}
      />
    </SettingsPage>
  );
};
export default TelvarChartSettingsFilterScreen;

const styles = StyleSheet.create({
  slider: { borderRadius: 8 },
  heading: { marginTop: 24, marginBottom: 8, paddingHorizontal: 16 },
});
