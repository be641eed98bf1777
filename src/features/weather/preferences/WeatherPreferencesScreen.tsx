import { useNavigation } from '@react-navigation/native';
import { Fragment, useLayoutEffect, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { getHomeHarborIsSet } from '@/content/places/homeHarbor/homeHarbor';
import { useBackButton } from '@/core/navigation/useBackButton';
import { defaultWeatherPreferences } from '@/core/settings/defaults';
import { getUserSettings } from '@/core/settings/selectors';
import type { WeatherPreferences } from '@/core/settings/userSettings';
import {
  NotificationStates,
  resetLocalNotification,
  updateUserSettings,
  weatherPreferencesAnalytics,
} from '@/core/settings/userSettingsChange';
import { useSettingsEditor } from '@/core/settings/useSettingsEditor';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk, RootState } from '@/core/store/types';
import { useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { getHomeHarborModalDismissed, showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { PaperButton, PaperCategoryTitle, PaperDivider, PaperRangeSlider, PaperText } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { useHeader } from '@/ui/screens/useHeader';
import { SettingsPanel } from '@/ui/settings/SettingsPanel';
import { WeatherPreferencesScreen as ids } from '../weatherTestIds';
import { getDescription, getInfo, type Range, type WeatherRange, weatherRanges } from './weatherRanges';

/** The number under which the reminder to come here is planned. */
const TAILORED_WEATHER = '5';
const WIDEST = 640;
/** Beside a slider. */
const MARGINS = 75;

const editing = {
  read: (state: RootState) => getUserSettings(state).weatherPreferences,
  save:
    (weatherPreferences: Partial<WeatherPreferences>): AppThunk =>
    (dispatch, getState) => {
      dispatch(weatherPreferencesAnalytics({ ...editing.read(getState()), ...weatherPreferences }));
      dispatch(updateUserSettings({ weatherPreferences }));
    },
  rest: 1000,
};

/** Who has moved a thumb needs no reminder. */
const cancelReminder = (): AppThunk => (dispatch, getState) => {
  const { tailoredWeather } = getUserSettings(getState()).notificationScheduledAt;
  if (tailoredWeather === NotificationStates.cancelled) {
    return;
  }
  platform()
    .notifications.cancel(TAILORED_WEATHER)
    .catch(() => {});
  dispatch(resetLocalNotification('tailoredWeather', NotificationStates.cancelled));
};

interface SliderProps {
  range: WeatherRange;
  value: Range;
  onChange: (value: Range) => void;
  onHold: (isHeld: boolean) => void;
}

/** A range, in numbers and in words. */
const RangeSliderWithInfo = ({ range, value, onChange, onHold }: SliderProps) => {
  const { textSecondary } = useComposedTheme().colors;
  const { width } = useWindowDimensions();
  const { min, max, step, toFixed, bands, testID } = range;
  return (
    <View style={styles.range}>
      <PaperText testID={testID}>{getInfo(range, value)}</PaperText>
      {bands ? (
        <PaperText style={[styles.bands, { color: textSecondary }]}>{getDescription(bands, value)}</PaperText>
      ) : null}
      <PaperRangeSlider
        accessibilityLabel={t(range.title)}
        values={[Number(value.start), Number(value.end)]}
        min={min}
        max={max}
        step={step}
        sliderLength={Math.min(width, WIDEST) - MARGINS}
        containerStyle={styles.slider}
        onValuesChangeStart={() => onHold(true)}
        onValuesChange={([start = min, end = max]) =>
          onChange({ start: start.toFixed(toFixed), end: end.toFixed(toFixed) })
        }
        onValuesChangeFinish={() => onHold(false)}
      />
    </View>
  );
};

/** The weather in which the user likes to go out. */
const WeatherPreferencesScreen = () => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { bottom } = useSafeAreaInsets();
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const settings = useSelector(getUserSettings);
  const { values, change } = useSettingsEditor(editing);
  const [isHeld, setHeld] = useState(false);
  useHeader(t('weather_settings'));
  // A finger that misses a thumb must not leave the screen.
  useLayoutEffect(() => navigation.setOptions({ gestureEnabled: false }), [navigation]);

  const isHarborKnown = useSelector(getHomeHarborIsSet) !== undefined;
  const isHarborUnwanted = useSelector(getHomeHarborModalDismissed);
  useBackButton(!isHarborKnown && !isHarborUnwanted, () => dispatch(showModal(ModalType.HomeHarborAlert)));

  return (
    <ScrollView
      scrollEnabled={!isHeld}
      testID={ids.SCROLL_VIEW}
      style={{ backgroundColor: Background.surface }}
      contentContainerStyle={[styles.list, { paddingBottom: bottom + 16 }]}
    >
      <PaperCategoryTitle title={t('optimal_weather')} testID={ids.TITLE} containerStyle={styles.title} />
      <SettingsPanel>
        {weatherRanges(settings).map((range, index) => (
          <Fragment key={range.field}>
            <RangeSliderWithInfo
              range={range}
              value={values[range.field]}
              onHold={setHeld}
              onChange={(value) => {
                dispatch(cancelReminder());
                change({ [range.field]: value });
              }}
            />
            {index > 0 ? <PaperDivider /> : null}
          </Fragment>
        ))}
        <PaperButton
          text={t('reset')}
          testID={ids.RESET_BUTTON}
          onPress={() => change(defaultWeatherPreferences)}
        />
      </SettingsPanel>
    </ScrollView>
  );
};
export default WeatherPreferencesScreen;

const styles = StyleSheet.create({
  list: { width: '100%', maxWidth: WIDEST, alignSelf: 'center', padding: 16 },
  title: { paddingVertical: 8 },
  range: { alignItems: 'center', paddingVertical: 16 },
  bands: { marginTop: 4, fontSize: 13 },
  slider: { marginTop: 16 },
});
