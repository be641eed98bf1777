/*
 * Draws the rows that change remote flags, by one of two paths. `setScreenConfigValue` writes into
 * the fetched configuration, and `setBetaSettingsOverrides` writes a record that outlives a
 * restart. Plain rows read their state back from the configuration through `useConfig`, so they
 * follow each change in it. A `CachedFlag` instead draws from `flagTable`, which is filled from
 * the configuration at its first drawing and changed by presses alone.
 */
import { useReducer } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { updateMapServer } from '@/chart/engine/engineControl';
import { setChartSettingsUpdate, setUpdatingTelvarStyles } from '@/chart/engine/telvarState';
import { setScreenConfigValue } from '@/core/remoteFlags/fetchRemoteConfig';
import * as flags from '@/core/remoteFlags/flags';
import { getRemoteScreenConfig } from '@/core/remoteFlags/remoteFlags';
import {
  setBetaSettingsOverrides,
  setBetaSettingsOverridesAfterRestart,
} from '@/core/remoteFlags/remoteFlagsState';
import { perRun } from '@/core/store/holder';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { i18n, type TextKey } from '@/i18n/texts';
import { platform } from '@/platform';
import {
  PaperButton,
  PaperButtonRound,
  PaperDivider,
  PaperInput,
  PaperText,
  PaperToggleItem,
} from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { OrvaneSettingsBeta as testIds } from './betaTestIds';

// What is written into the configuration lasts until it is fetched anew, which every start does. An override lasts
// until there is another one, or until all are cleared.

const { ENABLED, DISABLED, DEFAULT, VARIANT_A } = flags;

/**
 * The wider type lets rows look up a flag by a plain string and makes them reckon with one that is
 * absent.
 */
const useConfig = () => {
  const config: Partial<Record<string, string>> = useSelector(getRemoteScreenConfig);
  return config;
};

interface Choice {
  /** Of the flag. */
  name: string;
  heading: string;
  /** The values, each with what its button reads. */
  options: [value: string, label: string][];
}

/**
 * The button whose value equals the current one is drawn inverse. If the flag is absent or holds a
 * value that isn't offered, none is.
 */
const ChoiceBlock = ({ name, heading, options }: Choice) => {
  const dispatch = useAppDispatch();
  const { accent } = useComposedTheme().colors;
  const current = useConfig()[name];
  return (
    <>
      <PaperText role="heading" style={[styles.heading, { color: accent }]}>
        {heading}
      </PaperText>
      <View style={styles.buttons}>
        {options.map(([value, label]) => (
          <PaperButtonRound
            key={value}
            text={label}
            inverse={value === current}
            containerStyle={styles.button}
            onPress={() => dispatch(setScreenConfigValue({ [name]: value }))}
          />
        ))}
      </View>
      <PaperDivider />
    </>
  );
};

/**
 * Texts are looked up when this is called, so it has to run while drawing and not when the module
 * loads, or the labels would keep the language of that moment.
 */
const variant = (name: string, heading: TextKey, labels: [value: string, label: TextKey][]): Choice => ({
  name,
  heading: i18n.t(heading).toUpperCase(),
  options: labels.map(([value, label]) => [value, i18n.t(label)]),
});

export const VariantBlocks = () => {
  const variants: [string, TextKey][] = [
    [DEFAULT, 'variant_default'],
    [VARIANT_A, 'variant_a'],
  ];
  return [
    variant(flags.PUBLIC_PLACE_CONTRIBUTION_FUNNEL, 'public_place_contribution', variants),
    variant(flags.ONBOARDING_HIDE_SKIP_BUTTON, 'internal_settings_onboarding_skip_button', [
      [DISABLED, 'internal_settings_variant_disabled'],
      [ENABLED, 'internal_settings_variant_enabled'],
    ]),
    variant(flags.DOWNLOAD_OFFLINE_MAPS_FUNNEL, 'download_offline_maps', variants),
  ].map((block) => <ChoiceBlock key={block.name} {...block} />);
};

/**
 * The key is both the name of the flag and the React key of its row, so it may occur only once.
 */
const PLAIN_TOGGLES: [label: string, key: string, testID?: string][] = [
  ['Tides and Currents', flags.TIDES_AND_CURRENTS],
  ['Use tides from Telvar offline', flags.TIDES_OFFLINE],
  ['Telvar Chart Settings', flags.TELVAR_CHART_SETTINGS],
  ['Hide Contact Support', flags.HIDE_CONTACT_SUPPORT],
  ['Depth Shading Colors', flags.DEPTH_SHADING_COLORS, testIds.DEPTH_SHADING],
  ['Chartplotter Waypoints, Routes and Tracks sync', flags.OFFLINE_WRNT_SYNC],
  ['Vyx software updates', flags.VYX_SOFTWARE_UPDATES],
  ['Vyx Tarq system reports', flags.VYX_TARQ_SYSTEM_REPORTS],
  ['Software updates auto check', flags.SOFTWARE_UPDATE_AUTO_CHECK],
];

export const PlainToggles = () => {
  const dispatch = useAppDispatch();
  const config = useConfig();
  return PLAIN_TOGGLES.map(([label, key, testID]) => {
    // Only the exact `ENABLED` value counts as on. An absent flag or another value shows as off,
    // and the first press then enables it.
    const isOn = config[key] === ENABLED;
    return (
      <PaperToggleItem
        key={key}
        title={label}
        checked={isOn}
        testID={testID}
        onPress={() => dispatch(setScreenConfigValue({ [key]: isOn ? DISABLED : ENABLED }))}
      />
    );
  });
};

/**
 * The values serve as their own labels here.
 */
export const AutoDownloadBlock = () => (
  <ChoiceBlock
    name={flags.SOFTWARE_UPDATE_AUTO_DOWNLOAD}
    heading="AUTO DOWNLOAD UPDATE"
    options={[flags.AUTO_DOWNLOAD_ALL, flags.AUTO_DOWNLOAD_CHEAP_NET, flags.AUTO_DOWNLOAD_NEVER].map(
      (value) => [value, value],
    )}
  />
);

const DENSITY = 'Track density (1 = save point each 1 meter, default 5)';

/**
 * Each keystroke is stored at once, as text and without a check, so an emptied field stores an
 * empty text. Since the overrides are replaced as a whole, typing here also drops one for the
 * maps.
 */
export const TrackDensity = () => {
  const dispatch = useAppDispatch();
  return (
    <PaperInput
      label={DENSITY}
      accessibilityLabel={DENSITY}
      keyboardType="number-pad"
      value={useConfig()[flags.TRACK_RECORDING_DENSITY] ?? ''}
      onChangeText={(text) => dispatch(setBetaSettingsOverrides({ [flags.TRACK_RECORDING_DENSITY]: text }))}
    />
  );
};

/** What the rows show until the application ends, whatever becomes of the configuration. */
const flagTable = perRun(() => new Map<string, { isEnabled: boolean; isUpdated: boolean }>());

const MAPS_WARNING =
  'If you change this setting, your local cache with map data will be updated with the new map server. The changes wont be applied until you reboot the app and they can take some time. Please, wait a bit before to restart';

/** Nothing of the other server's charts may stay. */
const forgetCharts = (): AppThunk<Promise<void>> => async (dispatch) => {
  // The two dispatches run before the first wait, so the store has changed by the time the map
  // server is updated. The promise settles with that update, which is what `CachedFlag` waits for.
  dispatch(setUpdatingTelvarStyles(false));
  dispatch(setChartSettingsUpdate());
  await updateMapServer();
};

/** A flag whose state is kept for as long as the application runs. */
const CachedFlag = ({ label, name }: { label: string; name: string }) => {
  const dispatch = useAppDispatch();
  const { red } = useComposedTheme().colors;
  const config = useConfig();
  // The count itself is never read. The state is an object changed in place, which React can't
  // notice, so each change has to be followed by a call of `redraw`.
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const isMaps = name === flags.MAPS_FROM_DEV;
  const table = flagTable();
  // The configuration is read only if the table has no entry yet. A flag enabled at the first
  // drawing stays checked here even if a later fetch disables it, until it is pressed.
  const state = table.get(name) ?? { isEnabled: config[name] === ENABLED, isUpdated: false };
  // Puts back the same object on later drawings, so a `press` still under way changes the one that
  // the row draws from, even after the screen was closed and opened again.
  table.set(name, state);

  const press = async () => {
    // Flipped and drawn before anything is dispatched, so the row answers at once while the charts
    // may take longer.
    state.isEnabled = !state.isEnabled;
    redraw();
    const values = { [name]: state.isEnabled ? ENABLED : DISABLED };
    if (isMaps) {
      // The maps flag has to survive the restart that it asks for, and a value in the
      // configuration wouldn't. This replaces all other overrides, such as the track density.
      dispatch(setBetaSettingsOverrides(values));
      await dispatch(forgetCharts());
    } else {
      dispatch(setScreenConfigValue(values));
    }
    // Reached only if nothing before it failed. For the maps this turns the warning into the
    // message that a restart is possible.
    state.isUpdated = true;
    redraw();
  };
  return (
    <>
      <PaperToggleItem
        title={label}
        checked={state.isEnabled}
        // Where the charts could not be forgotten, the warning stays.
        onPress={() => void press().catch(() => {})}
      />
      {isMaps ? (
        <PaperText style={[styles.warning, { color: red }]}>
          {state.isUpdated ? 'YOU CAN RESTART NOW!!!' : MAPS_WARNING}
        </PaperText>
      ) : null}
    </>
  );
};

export const CachedFlags = () => (
  <>
    <CachedFlag label="Show beta features" name={flags.BETA_DEVICES} />
    <CachedFlag label="Enable Zorvik account casting" name={flags.ZORVIK_ACCOUNT_CASTING} />
    <CachedFlag label="Maps from dev" name={flags.MAPS_FROM_DEV} />
    <CachedFlag label="Export offline packs" name={flags.EXPORT_OFFLINE_PACKS} />
  </>
);

export const Heading = ({ title }: { title: string }) => (
  <PaperText role="heading" style={styles.large}>
    {title}
  </PaperText>
);

export const LastFlags = () => (
  <>
    <Heading title="ClickDimensions Dev/Prod" />
    <CachedFlag label="ClickDimensions prod enabled" name={flags.CLICKDIMENSIONS_PROD} />
    <Heading title="Force update comparison true" />
    <CachedFlag
      label="If you activate the check forces to show that there is an update even if it is a lower, equal or higher version."
      name={flags.FORCE_UPDATE_AVAILABLE}
    />
  </>
);

/**
 * Clears what is stored but leaves `flagTable` alone, so the cached rows go on showing what was
 * pressed.
 */
export const ClearOverrides = () => {
  const dispatch = useAppDispatch();
  return (
    <PaperButton
      text="Clear persisted overrides"
      onPress={() => {
        // There are two records of overrides, and both are emptied. Clearing just one would leave
        // the values of the other in the store.
        dispatch(setBetaSettingsOverrides({}));
        dispatch(setBetaSettingsOverridesAfterRestart({}));
        platform().showAlert({ title: 'Cleared', buttons: [{ text: i18n.t('ok') }], cancelable: true });
      }}
    />
  );
};

const styles = StyleSheet.create({
  heading: { marginTop: 12, textAlign: 'center' },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 8, padding: 12 },
  button: { flex: 1, maxWidth: 160 },
  warning: { paddingHorizontal: 15, paddingBottom: 12 },
  large: { padding: 15, fontSize: 18 },
});
