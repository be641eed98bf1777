import { useEffect } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { store } from '@/core/store/holder';
import {
  getIsWindOverlayEnabled,
  setIsWindOverlayEnabled,
} from '@/features/weather/overlay/weatherOverlayState';
import { OverlayControl } from './OverlayControl';
import { WeatherOverlayDropdown } from './WeatherOverlayDropdown';

// Whoever makes a route can have the weather on the chart. It goes with the mode in which it came.

const WeatherHeader = ({ style }: { style: StyleProp<ViewStyle> }) => (
  <View style={[styles.header, style]}>
    {useSelector(getIsWindOverlayEnabled) ? <WeatherOverlayDropdown style={styles.type} /> : null}
    <OverlayControl containerStyles={styles.control} />
  </View>
);

export const RoutesEditorMapOverlayHeader = () => {
  useEffect(
    () => () => {
      store().dispatch(setIsWindOverlayEnabled(false));
    },
    [],
  );
  return <WeatherHeader style={styles.fill} />;
};

export const SetToFromMapOverlayHeaderWithWeather = () => {
  useEffect(
    () => () => {
      if (getIsWindOverlayEnabled(store().getState())) {
        store().dispatch(setIsWindOverlayEnabled(false));
      }
    },
    [],
  );
  return <WeatherHeader style={styles.low} />;
};

const styles = StyleSheet.create({
  header: { alignItems: 'flex-end', paddingRight: 8, pointerEvents: 'box-none' },
  fill: { flex: 1 },
  low: { height: 48 },
  type: { left: 8, top: 8 },
  control: { marginTop: 0 },
});
