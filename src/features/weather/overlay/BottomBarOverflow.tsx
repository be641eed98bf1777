import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { WEATHER_OVERLAY_TIMELINE } from '@/chart/hints/hintKeys';
import { OrvaneHintContainer } from '@/chart/hints/OrvaneHintContainer';
import { popMapOverlayRootMode } from '@/chart/modes/overlayState';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { overlayOptions } from './overlayTypes';
import { TimeCard } from './TimeCard';
import { WeatherDataWarning } from './WeatherDataWarning';
import { WeatherOverlayColorsFrame } from './WeatherOverlayColorsFrame';
import { getOverlayType, getWindOverlayTime } from './weatherOverlayState';

/** What the weather on the chart shows, for when, and what its colours mean. */
export const BottomBarOverflow = () => {
  const dispatch = useAppDispatch();
  const time = useSelector(getWindOverlayTime);
  const type = useSelector(getOverlayType);
  const options = useMemo(() => overlayOptions(t), []);
  const label = options.find(({ value }) => value === type)?.label;
  return (
    <View style={styles.area}>
      <WeatherDataWarning />
      <WeatherOverlayColorsFrame />
      <OrvaneHintContainer config={WEATHER_OVERLAY_TIMELINE} labelWrapperStyles={styles.hint}>
        <TimeCard
          text={`${label ?? t('wind_at')} ${t('at')}`.toUpperCase()}
          time={time}
          onClose={() => dispatch(popMapOverlayRootMode())}
        />
      </OrvaneHintContainer>
    </View>
  );
};

const styles = StyleSheet.create({
  area: { pointerEvents: 'box-none' },
  hint: { height: 80, bottom: 50 },
});
