/*
 * Shows internal values of the running application and offers buttons that reset counters, plan
 * tips anew, fetch scripts and try out toasts. Each tool is a small component that reads the store
 * or the platform itself and dispatches its own actions, so the list at the end only sets their
 * order. The switches for flags come from `betaSwitches`. Local state holds what the store
 * doesn't: the engine version, the push token, the entry picked in a dropdown and a copy of the
 * dark theme toggle.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { getCurrentTelvarStyle } from '@/chart/engine/chartStyle';
import { getTelvarVersion } from '@/chart/engine/mapManager';
import { doResetHints } from '@/chart/hints/seenHints';
import { GET_DARK_THEME_SELECTOR, SET_DARK_THEME_SELECTOR } from '@/core/developer/toggles';
import { defaultSettings } from '@/core/settings/defaults';
import { getDeviceCountryCode } from '@/core/settings/deviceLocale';
import { getUserSettings } from '@/core/settings/selectors';
import type { NotificationTimes } from '@/core/settings/userSettings';
import {
  NotificationStates,
  resetLocalNotification,
  resetUserSessions,
  updateUserSettings,
} from '@/core/settings/userSettingsChange';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { ButtonColor, ButtonSize, GorlinButton } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import { cancelNotification } from '@/notifications/localNotification';
import { getIsFCMPermissionGranted } from '@/notifications/push/pushNotificationsState';
import { getFCMPermission } from '@/notifications/push/pushRegistration';
import { platform } from '@/platform';
import {
  PaperButton,
  PaperDivider,
  PaperDropdown,
  PaperProgress,
  PaperText,
  PaperToggleItem,
} from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { showMiniToast } from '@/ui/popups/miniToastState';
import { showToast } from '@/ui/toasts/toastState';
import type { ToastType } from '@/ui/toasts/toastTypes';
import { resetNPS } from '../rating/npsState';
import {
  AutoDownloadBlock,
  CachedFlags,
  ClearOverrides,
  Heading,
  LastFlags,
  PlainToggles,
  TrackDensity,
  VariantBlocks,
} from './betaSwitches';
import { OrvaneSettingsBeta as testIds } from './betaTestIds';
import { getScriptUpdateEnvironment, getScriptUpdateState, syncAndInstallScriptUpdate } from './scriptUpdate';

// Only the makers see this. What isn't looked up speaks English.

const Value = ({ label, value }: { label: string; value?: string | null }) => {
  // A null or missing value leaves the line under the label empty, so a row can be drawn before
  // its value is known.
  const { textSecondary } = useComposedTheme().colors;
  return (
    <View style={styles.value}>
      <PaperText style={[styles.label, { color: textSecondary }]}>{label}</PaperText>
      <PaperText selectable>{value}</PaperText>
    </View>
  );
};

const ChartStyles = () => {
  const version = useSelector(getCurrentTelvarStyle)?.version;
  const [engineVersion, setEngineVersion] = useState('');
  // The engine is asked once, after the first drawing. `String(told ?? '')` turns a missing answer
  // into an empty text rather than the word "undefined".
  useEffect(() => {
    getTelvarVersion().then((told) => setEngineVersion(String(told ?? '')));
  }, []);
  // An empty engine version empties the whole value, so no lone brackets appear while the answer
  // is pending. With engine version 11.2 and style version 7 the row reads `11.2(7)`, and without
  // a loaded style `11.2()`.
  return <Value label="PQA styles version" value={engineVersion && `${engineVersion}(${version ?? ''})`} />;
};

/** By which messages from afar reach this phone. */
const PushToken = () => {
  const [token, setToken] = useState('');
  useEffect(() => {
    // A refused registration is swallowed on purpose here: the token stays empty, and the
    // rejection doesn't go unhandled.
    platform()
      .notifications.registerForMessages()
      .then(setToken, () => {});
  }, []);
  return <Value label="Firebase Token:" value={token} />;
};

/**
 * The button leaves the list as soon as the store says that the permission is granted.
 */
const PushPermission = () => {
  const dispatch = useAppDispatch();
  return useSelector(getIsFCMPermissionGranted) ? null : (
    <PaperButton text={t('request_notifications_title')} onPress={() => dispatch(getFCMPermission())} />
  );
};

/**
 * The details appear only once `packageData` is in the store, but the two buttons are there
 * without it. Passing `true` asks for the staging deployment, no argument for production.
 */
const ScriptUpdate = () => {
  const dispatch = useAppDispatch();
  const { packageData } = useSelector(getScriptUpdateState);
  // The deployment keys differ by operating system, so the same package key can belong to an
  // environment on one system and to none on the other.
  const environment = useSelector((state: RootState) =>
    getScriptUpdateEnvironment(state, platform().device.os),
  );
  return (
    <>
      {packageData ? (
        <>
          <Value label={t('version')} value={packageData.appVersion} />
          <Value label={t('version_label')} value={packageData.label} />
          <Value label={t('deployment_key')} value={packageData.deploymentKey} />
          <Value label={t('package_hash')} value={packageData.packageHash} />
          <Value label={t('environment')} value={environment} />
        </>
      ) : null}
      <View style={[styles.buttons, styles.atEnd]}>
        <PaperButton text={t('sync_production')} onPress={() => dispatch(syncAndInstallScriptUpdate())} />
        <PaperButton text={t('sync_stage')} onPress={() => dispatch(syncAndInstallScriptUpdate(true))} />
      </View>
    </>
  );
};

/**
 * Lists the counters among the settings with their present values and sets the chosen one to 0.
 */
const CounterReset = () => {
  const dispatch = useAppDispatch();
  // The spread makes a copy that can be read by any name. The names below are plain strings, which
  // the type of the settings wouldn't accept as keys.
  const settings: Partial<Record<string, unknown>> = { ...useSelector(getUserSettings) };
  const [chosen, choose] = useState<string>('weatherOverlayHintSeenCount');
  // The names come from the defaults, not from the stored settings, so a counter that was never
  // stored is listed too, as `undefined`. The pattern ignores case, which is what lets it find the
  // `Count` at the end of `weatherOverlayHintSeenCount`.
  const options = Object.keys(defaultSettings(getDeviceCountryCode()))
    .filter((name) => /count/i.test(name))
    .map((name) => ({ value: name, label: `${name}: ${settings[name]}` }));
  return (
    <>
      <PaperDropdown label="Counter" options={options} value={chosen} onChange={choose} />
      <PaperButton text="Reset counter" onPress={() => dispatch(updateUserSettings({ [chosen]: 0 }))} />
    </>
  );
};

/** In the order of the numbers under which they are planned. */
const TIPS: [kind: string, field: keyof NotificationTimes][] = [
  ['WEATHER_OVERLAY', 'weatherOverlayLocalNotification'],
  ['WAYPOINTS', 'waypointsLocalNotification'],
  ['RURO', 'ruroLocalNotification'],
  ['TRAFFIC', 'trafficLocalNotification'],
  ['TAILORED_WEATHER', 'tailoredWeather'],
];

/**
 * A time field holds either a moment in milliseconds or one of two marks. The marks must be ruled
 * out first, or they would be shown as dates.
 */
const stateOfTip = (time: number) => {
  if (time === NotificationStates.cancelled) return 'user cancelled';
  return time === NotificationStates.notScheduled ? 'not scheduled' : new Date(time).toLocaleString();
};

const TipReset = () => {
  const dispatch = useAppDispatch();
  const { notificationScheduledAt: times } = useSelector(getUserSettings);
  const [chosen, choose] = useState<keyof NotificationTimes>('weatherOverlayLocalNotification');
  // The planned notification is cancelled on the phone and its stored time is reset as well, so
  // that the two agree.
  const reset = () => {
    // Numbers start at 1 while indexes start at 0: `ruroLocalNotification` has index 2 and is
    // cancelled as 3. Moving a row of `TIPS` would therefore cancel the wrong tip. The index is
    // always found, since the dropdown offers only fields from that table.
    cancelNotification(TIPS.findIndex(([, field]) => field === chosen) + 1);
    dispatch(resetLocalNotification(chosen));
  };
  return (
    <>
      <PaperDropdown
        label="Tip"
        options={TIPS.map(([kind, field]) => ({
          value: field,
          label: `${kind}: ${stateOfTip(times[field])}`,
        }))}
        value={chosen}
        onChange={choose}
      />
      <PaperButton text="Reset scheduled local notification" onPress={reset} />
    </>
  );
};

/**
 * One sample for each look of a toast. The text is the label of the button and its key, so it has
 * to be unique. A row without a title sends no parameters.
 */
const TOASTS: [text: string, color: ButtonColor, type: ToastType, title?: TextKey][] = [
  ['error', ButtonColor.Negative, 'ANCHORING_ALARM'],
  ['warning', ButtonColor.Inverted, 'POOR_GPS_SIGNAL', 'depth_unit'],
  ['info', ButtonColor.BrandPrinciple, 'GENERIC_MESSAGE', 'depth_unit'],
  ['success', ButtonColor.Inverted, 'ANCHORING_ALARM_DEACTIVATED', 'depth_unit'],
];

const Toasts = () => {
  const dispatch = useAppDispatch();
  return (
    <>
      <Heading title="Toasts" />
      <View style={styles.buttons}>
        {TOASTS.map(([text, color, type, title]) => (
          <GorlinButton
            key={text}
            text={text}
            color={color}
            size={ButtonSize.Small}
            onPress={() => {
              // Without a title this is undefined, as for `error`. Otherwise the current time
              // fills the `verticalUnits` placeholder, so the parameters differ from one press to
              // a later one.
              const parameters = title && { title, stringParams: { verticalUnits: Date.now() } };
              dispatch(showToast({ type, parameters }));
            }}
          />
        ))}
      </View>
    </>
  );
};

/**
 * Limits for the duration of the sample toast, both of them included.
 */
const SHORTEST = 1000;
const LONGEST = 8000;

const MiniToast = () => {
  const dispatch = useAppDispatch();
  return (
    <>
      <Heading title="Mini Toast" />
      <View style={styles.buttons}>
        <GorlinButton
          text="Mini Toast "
          onPress={() => {
            // The `+ 1` makes the upper limit reachable, since `Math.random()` stays below 1. A
            // draw of 0.5 gives 1000 + floor(3500.5) = 4500, and the highest draws give 1000 +
            // 7000 = 8000.
            const duration = SHORTEST + Math.floor(Math.random() * (LONGEST - SHORTEST + 1));
            dispatch(showMiniToast({ message: `Mini Toast ${duration}`, duration }));
          }}
        />
      </View>
    </>
  );
};

const DarkTheme = () => {
  // The getter itself is passed, not its result, so React calls it for the first drawing only.
  const [isOn, setOn] = useState(GET_DARK_THEME_SELECTOR);
  return (
    <PaperToggleItem
      title="Dark theme selector enabled"
      checked={isOn}
      onPress={() => {
        SET_DARK_THEME_SELECTOR(!isOn);
        // The toggle lives outside React and the store, so nothing redraws when it changes.
        // Reading it back shows what was really set rather than what was asked for.
        setOn(GET_DARK_THEME_SELECTOR());
      }}
    />
  );
};

/** Everything that the makers can look up, reset and switch on their own phones. */
export const OrvaneSettingsBeta = () => {
  // The bottom inset is added to the padding of the list, so that the last row can be scrolled
  // clear of the system's bar.
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  return (
    <>
      <PaperProgress indeterminate active={useSelector(getScriptUpdateState).isLoading} />
      <ScrollView
        testID={testIds.SCROLL_BETA_SETTINGS}
        contentContainerStyle={[styles.list, { paddingBottom: bottom + 16 }]}
      >
        <ChartStyles />
        <PaperDivider />
        <PushToken />
        <PaperDivider />
        <ScriptUpdate />
        <PaperDivider />
        <View style={[styles.buttons, styles.centred]}>
          <PaperButton text={t('reset_hints')} onPress={() => dispatch(doResetHints())} />
          <PaperButton text={t('nps_reset')} onPress={() => dispatch(resetNPS())} />
        </View>
        <PaperDivider />
        <PaperButton text="Reset session counter" onPress={() => dispatch(resetUserSessions())} />
        <PaperDivider />
        <CounterReset />
        <PaperDivider />
        <VariantBlocks />
        <PushPermission />
        <PlainToggles />
        <AutoDownloadBlock />
        <TrackDensity />
        <CachedFlags />
        <DarkTheme />
        <PaperDivider />
        <ClearOverrides />
        <TipReset />
        <PaperDivider />
        <Toasts />
        <LastFlags />
        <PaperDivider />
        <MiniToast />
      </ScrollView>
    </>
  );
};

const styles = StyleSheet.create({
  list: { gap: 8, width: '100%', maxWidth: 640, alignSelf: 'center', padding: 16 },
  value: { paddingVertical: 4 },
  label: { fontSize: 12 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  atEnd: { justifyContent: 'flex-end' },
  centred: { justifyContent: 'center' },
});
