import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { getUserSettings } from '@/core/settings/selectors';
import type { AutoRouteParams, UserSettings } from '@/core/settings/userSettings';
import { useAppDispatch } from '@/core/store/hooks';
import { useGorlinTheme } from '@/design';
import { i18n, t } from '@/i18n/texts';
import {
  getActiveVerticalValue,
  getConvertedSpeed,
  knotsToMS,
  roundValue,
  transformActiveVerticalUnit,
} from '@/measures/units';
import { useHeader } from '@/ui/screens/useHeader';
import { OrvaneSettingsMapSlider } from '@/ui/settings/OrvaneSettingsMapSlider';
import { SettingsPanel } from '@/ui/settings/SettingsPanel';
import { OrvaneSettingsMapDepth as ids } from '../routeTestIds';
import { updateAutoRouteSettings } from './autoRouteOperations';

interface Props {
  userSettings: UserSettings;
  onAutoRouteParamsChange: (name: keyof AutoRouteParams, value: number) => void;
}

/** How fast the boat goes, and how much water it wants under itself. The sliders count in knots and metres. */
export const RoutingSettings = ({
  userSettings: { autoRouteParams, speedUnit, verticalUnits },
  onAutoRouteParamsChange,
}: Props) => {
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const { bottom } = useSafeAreaInsets();
  const [speed, setSpeed] = useState(autoRouteParams.averageCruiseSpeed);
  const [depth, setDepth] = useState(autoRouteParams.depthThreshold);
  const handlerFor = (name: keyof AutoRouteParams, show: (value: number) => void) => (value: number) => {
    const rounded = roundValue(value);
    show(rounded);
    onAutoRouteParamsChange(name, rounded);
  };
  return (
    <ScrollView
      style={{ backgroundColor: Background.surface }}
      contentContainerStyle={[styles.list, { paddingBottom: bottom + 16 }]}
    >
      <SettingsPanel>
        <OrvaneSettingsMapSlider
          wrapperStyles={styles.flat}
          min={0}
          max={35}
          step={0.1}
          value={speed}
          text={t('average_cruising_speed', {
            value: roundValue(getConvertedSpeed(knotsToMS(speed), speedUnit)),
            unit: t(speedUnit).toLowerCase(),
          })}
          description={t('average_cruising_speed_description')}
          testID={ids.CRUISING_SPEED}
          onChange={handlerFor('averageCruiseSpeed', setSpeed)}
        />
      </SettingsPanel>
      <SettingsPanel title={t('depths')}>
        <OrvaneSettingsMapSlider
          wrapperStyles={styles.flat}
          min={0}
          max={10}
          step={0.1}
          value={depth}
          text={t('depths_info_short', {
            value: getActiveVerticalValue(verticalUnits, depth),
            unit: transformActiveVerticalUnit(verticalUnits, i18n),
          })}
          description={t('depths_description_second')}
          testID={ids.MAP_DEPTH_SLIDER}
          onChange={handlerFor('depthThreshold', setDepth)}
        />
      </SettingsPanel>
    </ScrollView>
  );
};

// As wide as the settings from which it is opened.
const styles = StyleSheet.create({
  list: { width: '100%', maxWidth: 640, alignSelf: 'center', padding: 16 },
  // The panel is the card.
  flat: { shadowOpacity: 0, elevation: 0 },
});

/** Milliseconds of rest after which the settings are stored. */
const REST = 1000;

const AutoRouteSettingsScreen = () => {
  const dispatch = useAppDispatch();
  useHeader(t('routing'));
  const userSettings = useSelector(getUserSettings);
  const pending = useRef(userSettings.autoRouteParams);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const store = useCallback(() => {
    if (timer.current !== undefined) {
      clearTimeout(timer.current);
      timer.current = undefined;
      dispatch(updateAutoRouteSettings({ autoRouteParams: pending.current }));
    }
  }, [dispatch]);
  // What was set just before the screen goes counts at once: routes may wait for it there.
  useEffect(() => store, [store]);
  const change = (name: keyof AutoRouteParams, value: number) => {
    pending.current = { ...pending.current, [name]: value };
    clearTimeout(timer.current);
    timer.current = setTimeout(store, REST);
  };
  return <RoutingSettings userSettings={userSettings} onAutoRouteParamsChange={change} />;
};
export default AutoRouteSettingsScreen;
