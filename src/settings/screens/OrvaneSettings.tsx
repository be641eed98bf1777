import { StyleSheet } from 'react-native';
import type { UserSettings } from '@/core/settings/userSettings';
import { i18n, t } from '@/i18n/texts';
import { NOTIFICATIONS_TYPE } from '@/notifications/push/notificationSettings';
import {
  PaperDropdown,
  PaperSettingItems,
  PaperText,
  PaperToggleItem,
  PaperTouchableListItem,
} from '@/ui/paper';
import type { PaperSettingItemsProps } from '@/ui/paper/containers/PaperSettingItems';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { SettingsPanel } from '@/ui/settings/SettingsPanel';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { type HomeHarborCardProps, PlacesListHeader } from './HomeHarborCard';
import { InternalUserSettings } from './InternalUserSettings';
import * as options from './settingsOptions';
import { OrvaneSettings as testIds } from './settingsTestIds';

type Flag = 'aimLine' | 'overrideDeviceAutolock';

export interface NotificationSettings {
  areNotificationsEnabled: boolean;
  areLocalNotificationsEnabled: boolean;
  /** Browsers and iPhones have none. */
  canHaveRemoteNotifications: boolean;
  areRemoteNotificationsEnabled: boolean;
  /** The cloud knows this phone, also when the system doesn't let its messages through. */
  areRemoteNotificationsActive: boolean;
  allNotificationsDisabled: boolean;
  /** The phone is being registered or withdrawn. */
  loading: boolean;
}

interface OrvaneSettingsProps {
  userSettings: UserSettings;
  homeHarbor: HomeHarborCardProps;
  notifications: NotificationSettings;
  hasDarkTheme: boolean;
  /** While offline maps are at work, the colors of the chart stay. */
  areColorsLocked: boolean;
  version: string;
  showInternalUserSetting: boolean;
  onMapPress: () => void;
  onRoutingPress: () => void;
  onWeatherPreferencesPress: () => void;
  onAnchoringAlarmPress: () => void;
  onUpdateAndSyncPress: () => void;
  onNotificationsChange: (value: string, kind?: NOTIFICATIONS_TYPE) => void;
  onChange: (change: Partial<UserSettings>) => void;
  onMeasureUnitsChange: (unit: UserSettings['verticalUnits']) => void;
  onToggle: (flag: Flag) => void;
  onPowerSavingUnitChange: (unit: UserSettings['powerSavingUnit']) => void;
  onToggleUseSystemLanguage: () => void;
  onLanguageUnitChange: (language: UserSettings['selectedLanguage']) => void;
}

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

interface RowProps {
  title: string;
  onPress?: () => void;
  testID?: string;
}

const Row = (row: RowProps) => <PaperTouchableListItem {...row} icon="chevron-right" />;

const Notifications = ({
  loading,
  onChange,
  ...are
}: NotificationSettings & { onChange: OrvaneSettingsProps['onNotificationsChange'] }) => {
  const { LOCAL, REMOTE } = NOTIFICATIONS_TYPE;
  return (
    <SettingsPanel title={t('notifications_permission_title')}>
      <Choice
        accessibilityLabel={t('notifications_permission_title')}
        options={options.NOTIFICATION_OPTIONS}
        value={are.areNotificationsEnabled ? '1' : '0'}
        onChange={(value) => onChange(value)}
      />
      <PaperToggleItem
        title={t('notifications_permission_update')}
        checked={are.areLocalNotificationsEnabled && !are.allNotificationsDisabled}
        onPress={() => onChange(are.areLocalNotificationsEnabled ? '0' : '1', LOCAL)}
      />
      {are.canHaveRemoteNotifications ? (
        <PaperToggleItem
          title={t('notifications_permission_alarms')}
          checked={are.areRemoteNotificationsEnabled && !loading}
          onPress={() => onChange(are.areRemoteNotificationsActive ? '0' : '1', REMOTE)}
        />
      ) : null}
    </SettingsPanel>
  );
};

/** The list of settings. It holds none itself: every value comes in, and every change goes out. */
export const OrvaneSettings = ({
  userSettings: settings,
  homeHarbor,
  notifications,
  hasDarkTheme,
  areColorsLocked,
  version,
  showInternalUserSetting,
  onChange,
  onMeasureUnitsChange,
  onToggle,
  onPowerSavingUnitChange,
  onToggleUseSystemLanguage,
  onLanguageUnitChange,
  onNotificationsChange,
  ...on
}: OrvaneSettingsProps) => (
  <>
    <SettingsPanel>
      <PlacesListHeader {...homeHarbor} hideDivider />
    </SettingsPanel>
    <SettingsPanel>
      <Row title={t('map')} testID={testIds.MAP_BUTTON} onPress={on.onMapPress} />
      <Row title={t('routing')} testID={testIds.ROUTING_BUTTON} onPress={on.onRoutingPress} />
      <Row
        title={t('weather_settings')}
        testID={testIds.WEATHER_PREFERENCES_BUTTON}
        onPress={on.onWeatherPreferencesPress}
      />
      <Row
        title={t('anchor_alarm')}
        testID={testIds.ANCHOR_ALARM_BUTTON}
        onPress={on.onAnchoringAlarmPress}
      />
      <Row title={t('updates_and_syncing_preferences')} onPress={on.onUpdateAndSyncPress} />
    </SettingsPanel>
    <SettingsPanel title={t('navigation')}>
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
    </SettingsPanel>
    <SettingsPanel title={t('battery')}>
      <PaperToggleItem
        title={t('map_auto_lock_settings_info')}
        checked={settings.overrideDeviceAutolock}
        testID={testIds.MAP_AUTO_LOCK_CHECKBOX}
        onPress={() => onToggle('overrideDeviceAutolock')}
      />
      <PowerSaving level={settings.powerSavingUnit} onChange={onPowerSavingUnitChange} />
    </SettingsPanel>
    <SettingsPanel title={t('language')}>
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
    </SettingsPanel>
    <SettingsPanel title={t('units')}>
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
    </SettingsPanel>
    <SettingsPanel title={t('display_and_interaction')}>
      <Choice
        title={t('map_colour_settings')}
        options={options.mapColourOptions(hasDarkTheme)}
        value={options.shownMapColour(settings.mapColors, hasDarkTheme)}
        disabled={areColorsLocked}
        testID={testIds.MAP_COLOUR_COMPONENT}
        onChange={(mapColors) => onChange({ mapColors })}
      />
    </SettingsPanel>
    <Notifications {...notifications} onChange={onNotificationsChange} />
    <SettingsPanel title={t('version')}>
      <PaperText style={styles.version}>{version}</PaperText>
    </SettingsPanel>
    {showInternalUserSetting ? <InternalUserSettings /> : null}
  </>
);

const styles = StyleSheet.create({
  dropdown: { marginHorizontal: 15, marginVertical: 12 },
  note: { paddingHorizontal: 15, paddingBottom: 12 },
  version: { padding: 15, fontSize: 16 },
});
