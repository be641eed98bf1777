import { useSelector } from 'react-redux';
import { enableEncOnly } from '@/chart/chartSettings/changeChartSettings';
import {
  getChangedItemsInCategories,
  getTelvarChartSettings,
  resetTelvarChartSettings,
  switchTelvarChartSettingsFilterUsage,
} from '@/chart/chartSettings/chartSettingsState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getEncOnly } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { PaperPrimaryButton } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { SettingsCard } from '../styleSelector/SettingsCard';
import { ChartSettingsSelectionItem, useFilterDepth } from './settingsParts';

/** What of the chart is drawn, in short, and the ways to change it. */
export const ChartSettingsWidget = () => {
  const dispatch = useAppDispatch();
  const { filtersEnabled, filters } = useSelector(getTelvarChartSettings);
  const hidden = useSelector(getChangedItemsInCategories);
  const isEncOnly = useSelector(getEncOnly) ?? false;
  const { primary } = useComposedTheme().colors;

  return (
    <SettingsCard title={t('map_settings_chart_detail')}>
      <ChartSettingsSelectionItem
        title={t('enconly.cartography_type')}
        showRightIcon
        onPress={() => navigationUtils.navigate('TelvarChartSettingsCartographyType')}
      />
      <ChartSettingsSelectionItem
        title={t('chart_settings_filter')}
        subtitle={t('chart_settings_filter_info', useFilterDepth())}
        isChecked={filtersEnabled}
        showWarningIcon={Object.values(filters).some(({ enabled }) => enabled)}
        showRightIcon
        disabled={isEncOnly}
        onCheck={() => dispatch(switchTelvarChartSettingsFilterUsage(!filtersEnabled))}
        onPress={() => navigationUtils.navigate('TelvarChartSettingsFilterScreen')}
      />
      <ChartSettingsSelectionItem
        title={t('chart_settings_detail_controls')}
        showWarningIcon={Object.values(hidden ?? {}).includes(true)}
        showRightIcon
        onPress={() => navigationUtils.navigate('TelvarChartSettingsRootCategoriesScreen')}
      />
      <PaperPrimaryButton
        text={t('reset')}
        // The button's own blue stays blue at night.
        textStyle={{ color: primary }}
        onPress={() => {
          dispatch(resetTelvarChartSettings());
          dispatch(enableEncOnly(false));
        }}
      />
    </SettingsCard>
  );
};
