import { useEffect } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { useSpoken } from '@/design/notice/useSpoken';
import { t } from '@/i18n/texts';
import { getDefaultBoxShadow, PaperText } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { getIsNoDataWarningEnabled, toggleNoDataWarning } from './weatherOverlayState';

/** The chosen time lies beyond the forecast. */
export const WeatherDataWarning = ({ style }: { style?: StyleProp<ViewStyle> }) => {
  const dispatch = useAppDispatch();
  const theme = useComposedTheme();
  const isShown = useSelector(getIsNoDataWarningEnabled);
  useEffect(
    () => () => {
      dispatch(toggleNoDataWarning(false));
    },
    [dispatch],
  );
  const spoken = useSpoken([isShown ? t('weather_overlay_data_warning') : undefined]);
  return isShown ? (
    <View
      {...spoken}
      style={[styles.box, getDefaultBoxShadow(theme), { backgroundColor: theme.colors.background }, style]}
    >
      <PaperText style={styles.text}>{t('weather_overlay_data_warning')}</PaperText>
    </View>
  ) : null;
};

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    left: '15%',
    bottom: 210,
    width: '70%',
    minHeight: 58,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: 'rgba(0, 0, 0, 0.24)',
    pointerEvents: 'none',
  },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
