import Color from 'color';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { InitialLoadingScreenColors } from '@/core/config/edition';
import { Wordmark } from '../brand/Wordmark';
import { useComposedTheme } from '../paper/theme/composedTheme';
import { lightTheme } from '../paper/theme/paperThemes';
import { LoadingNotice } from './LoadingNotice';

const SIZE = { width: 329, height: 131 };

const { Background, ProgressBar } = InitialLoadingScreenColors;
const LAUNCH_COLORS = {
  background: Background,
  primary: ProgressBar,
  // One edition's launch picture is black in the light theme, too.
  text: Color(Background).isDark() ? ProgressBar : lightTheme.colors.text,
};

/** The first thing that the application draws itself: its name, where the launch picture was. */
export const InitialLoading = ({ isFetchingCharts = false }: { isFetchingCharts?: boolean }) => {
  const width = Math.min(SIZE.width, useWindowDimensions().width - 48);
  const { dark, colors } = useComposedTheme();
  // The launch picture's white would blind whoever keeps watch at night.
  const { background, primary, text } = dark ? colors : LAUNCH_COLORS;
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      <Wordmark width={width} height={SIZE.height} color={primary} />
      {isFetchingCharts ? (
        <View style={styles.below}>
          <LoadingNotice textColor={text} ringColor={primary} />
        </View>
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // The name stays where it is.
  below: { position: 'absolute', top: '50%', paddingTop: SIZE.height / 2, paddingHorizontal: 24 },
});
