/*
 * Lays out the settings as titled panels of option groups and reports each choice to the parent.
 * Values come from `userSettings`, the lists of options from `settingsOptions`, and a press
 * travels from `OptionGroup` to one of the callbacks. Plain values leave through `onChange` as a
 * partial record, while the two flags, power saving and the language have callbacks of their own.
 * Some rows depend on others: the line distance is disabled while `aimLine` is off, and the
 * language list while the system language is used.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { UserSettings } from '@/app/settings/userSettings';
import { i18n, t } from '@/app/texts';
import { GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { OptionGroup } from './OptionGroup';
import * as options from './settingsOptions';

/**
 * These go out by name alone, without the wanted value, so the receiver has to flip what it holds.
 * That works because `OptionGroup` stays silent when the button already chosen is pressed.
 */
type Flag = 'aimLine' | 'overrideDeviceAutolock';

export interface OrvaneSettingsProps {
  userSettings: UserSettings;
  /**
   * Decides both which map colours are offered and which of them is shown as chosen, so the two
   * calls must get the same value.
   */
  hasDarkTheme: boolean;
  version: string;
  /**
   * Carries just the field that was changed, such as `{ windUnit }`. It has to be merged into the
   * settings, as putting it in their place would drop the others.
   */
  onChange: (change: Partial<UserSettings>) => void;
  onToggle: (flag: Flag) => void;
  onPowerSavingUnitChange: (unit: UserSettings['powerSavingUnit']) => void;
  /**
   * Gets no value either: a call means that the other one of ON and OFF was pressed.
   */
  onToggleUseSystemLanguage: () => void;
  onLanguageUnitChange: (language: UserSettings['selectedLanguage']) => void;
}

/**
 * The colours depend on the theme and are therefore set while drawing, on top of the static
 * styles, which are created once.
 */
const Panel = ({ title, children }: { title: string; children: ReactNode }) => {
  const { UI1Default } = useGorlinTheme().theme.gorlinChips;
  return (
    <View style={styles.category}>
      <GorlinText variant={TextVariant.Subtitle1Semibold}>{title}</GorlinText>
      <View style={[styles.panel, { backgroundColor: UI1Default.surface, borderColor: UI1Default.strokeOn }]}>
        {children}
      </View>
    </View>
  );
};

/**
 * Numbers stand in for booleans, because `OptionGroup` takes only strings and numbers as values.
 * With `aimLine` true, `Number(true)` gives 1 and ON is filled. Pressing OFF then reports 0, which
 * the row ignores, calling `onToggle('aimLine')` instead. It is a function like the other option
 * lists, so each row gets a fresh array.
 */
const onOrOff = () => [
  { value: 1, label: 'ON' },
  { value: 0, label: 'OFF' },
];

/** The list of settings. It holds none itself: every value comes in, and every change goes out. */
export const OrvaneSettings = ({
  userSettings: settings,
  hasDarkTheme,
  version,
  onChange,
  onToggle,
  onPowerSavingUnitChange,
  onToggleUseSystemLanguage,
  onLanguageUnitChange,
}: OrvaneSettingsProps) => (
  <>
    <Panel title={t('navigation')}>
      <OptionGroup
        title={t('show_navigation_line_while_moving')}
        options={onOrOff()}
        selected={Number(settings.aimLine)}
        testID="OrvaneSettings/NAVIGATION_LINE_CHECKBOX"
        onChange={() => onToggle('aimLine')}
      />
      <OptionGroup
        title={t('settings_navigation_line_distance')}
        options={options.navigationLineOptions()}
        selected={settings.navigationLineDistance}
        disabled={!settings.aimLine}
        testID={`OrvaneSettings/NAVIGATION_LINE_COMPONENT_${!settings.aimLine}`}
        onChange={(navigationLineDistance) => onChange({ navigationLineDistance })}
      />
    </Panel>
    <Panel title={t('battery')}>
      <OptionGroup
        title={t('map_auto_lock_settings_info')}
        options={onOrOff()}
        selected={Number(settings.overrideDeviceAutolock)}
        testID="OrvaneSettings/MAP_AUTO_LOCK_CHECKBOX"
        onChange={() => onToggle('overrideDeviceAutolock')}
      />
      <OptionGroup
        title={t('power_saving_settings')}
        options={options.powerSavingOptions()}
        selected={settings.powerSavingUnit}
        testID="OrvaneSettings/POWER_SAVING_COMPONENT"
        onChange={onPowerSavingUnitChange}
      />
      <GorlinText
        variant={TextVariant.Label1Regular}
        testID={`OrvaneSettings/POWER_SAVING_TEXT_${settings.powerSavingUnit}`}
      >
        {i18n.lookUp(`power_saving_settings_info_${settings.powerSavingUnit}`)}
      </GorlinText>
    </Panel>
    <Panel title={t('language')}>
      <OptionGroup
        title={t('use_system_language')}
        options={onOrOff()}
        selected={Number(settings.useSystemLanguage)}
        testID="OrvaneSettings/SYSTEM_LANGUAGE_TOGGLE"
        onChange={onToggleUseSystemLanguage}
      />
      <OptionGroup
        title={t('override_language')}
        options={options.languageOptions()}
        selected={settings.selectedLanguage}
        disabled={settings.useSystemLanguage}
        testID="OrvaneSettings/OVERRIDE_LANGUAGE_DROPDOWN"
        onChange={onLanguageUnitChange}
      />
    </Panel>
    <Panel title={t('units')}>
      <OptionGroup
        title={t('map_measure_units')}
        options={options.measureOptions()}
        selected={settings.verticalUnits}
        testID="OrvaneSettings/MAP_UNITS_COMPONENT"
        onChange={(verticalUnits) => onChange({ verticalUnits })}
      />
      <OptionGroup
        title={t('speed_boat_units')}
        options={options.speedOptions()}
        selected={settings.speedUnit}
        testID="OrvaneSettings/BOAT_SPEED_UNITS_COMPONENT"
        onChange={(speedUnit) => onChange({ speedUnit })}
      />
      <OptionGroup
        title={t('coordinates_unit')}
        options={options.coordinatesOptions()}
        selected={settings.coordinatesUnit}
        testID="OrvaneSettings/COORDINATES_UNITS_COMPONENT"
        onChange={(coordinatesUnit) => onChange({ coordinatesUnit })}
      />
      <OptionGroup
        title={t('weather_temperature_unit')}
        options={options.temperatureOptions()}
        selected={settings.temperatureUnit}
        testID="OrvaneSettings/TEMPERATURE_UNITS_COMPONENT"
        onChange={(temperatureUnit) => onChange({ temperatureUnit })}
      />
      <OptionGroup
        title={t('weather_windspeed_unit')}
        options={options.windOptions()}
        selected={settings.windUnit}
        testID="OrvaneSettings/WIND_UNITS_COMPONENT"
        onChange={(windUnit) => onChange({ windUnit })}
      />
    </Panel>
    <Panel title={t('display_and_interaction')}>
      <OptionGroup
        title={t('map_colour_settings')}
        options={options.mapColourOptions(hasDarkTheme)}
        selected={options.shownMapColour(settings.mapColors, hasDarkTheme)}
        testID="OrvaneSettings/MAP_COLOUR_COMPONENT"
        onChange={(mapColors) => onChange({ mapColors })}
      />
    </Panel>
    <Panel title={t('version')}>
      <GorlinText variant={TextVariant.BodyRegular}>{version}</GorlinText>
    </Panel>
  </>
);

const styles = StyleSheet.create({
  category: { gap: 8, paddingVertical: 8 },
  panel: { borderWidth: 1, borderRadius: 8, padding: 16 },
});
