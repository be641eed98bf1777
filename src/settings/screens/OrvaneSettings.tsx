import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { UserSettings } from '@/core/settings/userSettings';
import { i18n, t } from '@/i18n/texts';
import {
  PaperCategoryTitle,
  PaperDropdown,
  PaperSettingItems,
  PaperText,
  PaperToggleItem,
  PaperView,
} from '@/ui/paper';
import type { PaperSettingItemsProps } from '@/ui/paper/containers/PaperSettingItems';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { OrvaneSettings as testIds } from '@/ui/testIds/settings';
import * as options from './settingsOptions';

type Flag = 'aimLine' | 'overrideDeviceAutolock';

export interface OrvaneSettingsProps {
  userSettings: UserSettings;
  hasDarkTheme: boolean;
  version: string;
  onChange: (change: Partial<UserSettings>) => void;
  onMeasureUnitsChange: (unit: UserSettings['verticalUnits']) => void;
  onToggle: (flag: Flag) => void;
  onPowerSavingUnitChange: (unit: UserSettings['powerSavingUnit']) => void;
  onToggleUseSystemLanguage: () => void;
  onLanguageUnitChange: (language: UserSettings['selectedLanguage']) => void;
}

const Panel = ({ title, children }: { title: string; children: ReactNode }) => {
  const { border } = useComposedTheme().colors;
  return (
    <View style={styles.category}>
      <PaperCategoryTitle title={title} size="medium" containerStyle={styles.title} />
      <PaperView style={[styles.panel, { borderColor: border }]}>{children}</PaperView>
    </View>
  );
};

interface ChoiceProps<Value> extends Omit<PaperSettingItemsProps<Value>, 'items' | 'rawItems'> {
  options: options.SettingOption<Value>[];
}

const Choice = <Value,>({ options, ...item }: ChoiceProps<Value>) => (
  <PaperSettingItems
    {...item}
    items={options.map(({ label }) => label)}
    rawItems={options.map(({ value }) => value)}
  />
);

/** The level that costs position accuracy stands out when it is chosen. */
const PowerSaving = ({
  level,
  onChange,
}: {
  level: UserSettings['powerSavingUnit'];
  onChange: OrvaneSettingsProps['onPowerSavingUnitChange'];
}) => {
  const { orange } = useComposedTheme().colors;
  return (
    <>
      <Choice
        title={t('power_saving_settings')}
        options={options.powerSavingOptions()}
        value={level}
        buttonSelectedStyle={level === 'extreme' && { backgroundColor: orange, borderColor: orange }}
        onChange={onChange}
      />
      <PaperText testID={computeTestID(testIds.POWER_SAVING_TEXT, level)} style={styles.note}>
        {i18n.lookUp(`power_saving_settings_info_${level}`)}
      </PaperText>
    </>
  );
};

/** The list of settings. It holds none itself: every value comes in, and every change goes out. */
export const OrvaneSettings = ({
  userSettings: settings,
  hasDarkTheme,
  version,
  onChange,
  onMeasureUnitsChange,
  onToggle,
  onPowerSavingUnitChange,
  onToggleUseSystemLanguage,
  onLanguageUnitChange,
}: OrvaneSettingsProps) => (
  <>
    <Panel title={t('navigation')}>
      <PaperToggleItem
        title={t('show_navigation_line_while_moving')}
        checked={settings.aimLine}
        testID={testIds.NAVIGATION_LINE_CHECKBOX}
        onPress={() => onToggle('aimLine')}
      />
      <Choice
        title={t('settings_navigation_line_distance')}
        options={options.navigationLineOptions()}
        value={settings.navigationLineDistance}
        disabled={!settings.aimLine}
        testID={computeTestID(testIds.NAVIGATION_LINE_COMPONENT, !settings.aimLine)}
        onChange={(navigationLineDistance) => onChange({ navigationLineDistance })}
      />
    </Panel>
    <Panel title={t('battery')}>
      <PaperToggleItem
        title={t('map_auto_lock_settings_info')}
        checked={settings.overrideDeviceAutolock}
        testID={testIds.MAP_AUTO_LOCK_CHECKBOX}
        onPress={() => onToggle('overrideDeviceAutolock')}
      />
      <PowerSaving level={settings.powerSavingUnit} onChange={onPowerSavingUnitChange} />
    </Panel>
    <Panel title={t('language')}>
      <PaperToggleItem
        title={t('use_system_language')}
        checked={settings.useSystemLanguage}
        testID={testIds.SYSTEM_LANGUAGE_TOGGLE}
        onPress={onToggleUseSystemLanguage}
      />
      <PaperDropdown
        label={t('override_language')}
        options={options.languageOptions()}
        value={settings.selectedLanguage}
        disabled={settings.useSystemLanguage}
        containerStyle={styles.dropdown}
        testID={testIds.OVERRIDE_LANGUAGE_DROPDOWN}
        onChange={onLanguageUnitChange}
      />
    </Panel>
    <Panel title={t('units')}>
      <Choice
        title={t('map_measure_units')}
        options={options.measureOptions()}
        value={settings.verticalUnits}
        testID={testIds.MAP_UNITS_COMPONENT}
        onChange={onMeasureUnitsChange}
      />
      <Choice
        title={t('speed_boat_units')}
        options={options.speedOptions()}
        value={settings.speedUnit}
        testID={testIds.BOAT_SPEED_UNITS_COMPONENT}
        onChange={(speedUnit) => onChange({ speedUnit })}
      />
      <Choice
        title={t('coordinates_unit')}
        options={options.coordinatesOptions()}
        value={settings.coordinatesUnit}
        testID={testIds.COORDINATES_UNITS_COMPONENT}
        onChange={(coordinatesUnit) => onChange({ coordinatesUnit })}
      />
      <Choice
        title={t('weather_temperature_unit')}
        options={options.temperatureOptions()}
        value={settings.temperatureUnit}
        testID={testIds.TEMPERATURE_UNITS_COMPONENT}
        onChange={(temperatureUnit) => onChange({ temperatureUnit })}
      />
      <Choice
        title={t('weather_windspeed_unit')}
        options={options.windOptions()}
        value={settings.windUnit}
        testID={testIds.WIND_UNITS_COMPONENT}
        onChange={(windUnit) => onChange({ windUnit })}
      />
    </Panel>
    <Panel title={t('display_and_interaction')}>
      <Choice
        title={t('map_colour_settings')}
        options={options.mapColourOptions(hasDarkTheme)}
        value={options.shownMapColour(settings.mapColors, hasDarkTheme)}
        testID={testIds.MAP_COLOUR_COMPONENT}
        onChange={(mapColors) => onChange({ mapColors })}
      />
    </Panel>
    <Panel title={t('version')}>
      <PaperText style={styles.version}>{version}</PaperText>
    </Panel>
  </>
);

const styles = StyleSheet.create({
  category: { paddingVertical: 8 },
  title: { paddingHorizontal: 15, paddingVertical: 8 },
  panel: { borderWidth: 1, borderRadius: 8, overflow: 'hidden', paddingVertical: 4 },
  dropdown: { marginHorizontal: 15, marginVertical: 12 },
  note: { paddingHorizontal: 15, paddingBottom: 12 },
  version: { padding: 15, fontSize: 16 },
});
