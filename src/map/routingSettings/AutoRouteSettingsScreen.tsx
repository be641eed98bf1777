/*
 * Lets the user set cruising speed and least depth for automatic routing, and stores them with a
 * delay. The sliders keep their own state for a prompt display and report each rounded value to
 * the screen. The screen gathers the values in a ref and dispatches them together after a second
 * of rest, or at once when it unmounts.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { updateAutoRouteSettings } from '@/content/routes/autoRoute/autoRouteOperations';
import { getUserSettings } from '@/core/settings/selectors';
import type { AutoRouteParams, UserSettings } from '@/core/settings/userSettings';
import { useAppDispatch } from '@/core/store/hooks';
import { i18n, t } from '@/i18n/texts';
import {
  getActiveVerticalValue,
  getConvertedSpeed,
  knotsToMS,
  roundValue,
  transformActiveVerticalUnit,
} from '@/measures/units';
import { type ComposedTheme, PaperText, type ThemedStyles, withThemedStyles } from '@/ui/paper';
import { useHeader } from '@/ui/screens/useHeader';
import { OrvaneSettingsMapSlider } from '../styleSelector/OrvaneSettingsMapSlider';

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.backgroundDark },
    content: { margin: 8, gap: 8 },
    title: { marginTop: 8, marginLeft: 8 },
    section: { borderRadius: 8, overflow: 'hidden' },
  });

interface Props {
  userSettings: UserSettings;
  /**
   * The value comes in knots or metres, whatever units the user reads; conversion is for the label
   * only.
   */
  onAutoRouteParamsChange: (name: keyof AutoRouteParams, value: number) => void;
}

/** How fast the boat goes, and how much water it wants under itself. The sliders count in knots and metres. */
export const RoutingSettings = withThemedStyles(createStyles)(function RoutingSettings({
  theme: _theme,
  styles,
  userSettings: { autoRouteParams, speedUnit, verticalUnits },
  onAutoRouteParamsChange,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  // The settings only seed this state. A later change in the store doesn't move the slider, so a
  // delayed save can't pull it back under the finger.
  const [speed, setSpeed] = useState(autoRouteParams.averageCruiseSpeed);
  const [depth, setDepth] = useState(autoRouteParams.depthThreshold);
  // Shows and reports the same rounded number, so that what is stored is what the label was made
  // from.
  const handlerFor = (name: keyof AutoRouteParams, show: (value: number) => void) => (value: number) => {
    const rounded = roundValue(value);
    show(rounded);
    onAutoRouteParamsChange(name, rounded);
  };
  return (
    <ScrollView style={styles.page}>
      <View style={styles.content}>
        <OrvaneSettingsMapSlider
          min={0}
          max={35}
          step={0.1}
          value={speed}
          text={t('average_cruising_speed', {
            value: roundValue(getConvertedSpeed(knotsToMS(speed), speedUnit)),
            unit: t(speedUnit).toLowerCase(),
          })}
          description={t('average_cruising_speed_description')}
          testID="OrvaneSettingsMapDepth/CRUISING_SPEED"
          onChange={handlerFor('averageCruiseSpeed', setSpeed)}
        />
        <PaperText style={styles.title}>{t('depths')}</PaperText>
        <View style={styles.section}>
          <OrvaneSettingsMapSlider
            min={0}
            max={10}
            step={0.1}
            value={depth}
            text={t('depths_info_short', {
              value: getActiveVerticalValue(verticalUnits, depth),
              unit: transformActiveVerticalUnit(verticalUnits, i18n),
            })}
            description={t('depths_description_second')}
            testID="OrvaneSettingsMapDepth/MAP_DEPTH_SLIDER"
            onChange={handlerFor('depthThreshold', setDepth)}
          />
        </View>
      </View>
    </ScrollView>
  );
});

/** Milliseconds of rest after which the settings are stored. */
const REST = 1000;

const AutoRouteSettingsScreen = () => {
  const dispatch = useAppDispatch();
  useHeader(t('routing'));
  const userSettings = useSelector(getUserSettings);
  // Holds the newest values without rendering again. Like the sliders' state, it starts from the
  // settings at mount.
  const pending = useRef(userSettings.autoRouteParams);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Must keep its identity between renders: the effect below returns it as its cleanup, and a new
  // function each time would store on every render instead of after the rest.
  const store = useCallback(() => {
    // The timer also tells whether anything is waiting. Leaving an untouched screen, or one whose
    // timer has already fired, therefore dispatches nothing.
    if (timer.current !== undefined) {
      clearTimeout(timer.current);
      timer.current = undefined;
      dispatch(updateAutoRouteSettings({ autoRouteParams: pending.current }));
    }
  }, [dispatch]);
  // What was set just before the screen goes counts at once: routes may wait for it there.
  useEffect(() => store, [store]);
  const change = (name: keyof AutoRouteParams, value: number) => {
    // Builds on the pending values and not on the stored ones, which lag behind. If speed changes
    // at 0 milliseconds and depth at 400, one dispatch at 1400 carries both.
    pending.current = { ...pending.current, [name]: value };
    // Each change starts the rest anew; with no timer set, clearing does nothing.
    clearTimeout(timer.current);
    timer.current = setTimeout(store, REST);
  };
  return <RoutingSettings userSettings={userSettings} onAutoRouteParamsChange={change} />;
};
export default AutoRouteSettingsScreen;
