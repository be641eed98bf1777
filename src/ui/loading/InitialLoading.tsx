import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { InitialLoadingScreenColors } from '@/core/config/edition';
import { Wordmark } from '../brand/Wordmark';
import { useComposedTheme } from '../paper/theme/composedTheme';

const SIZE = { width: 329, height: 131 };

/** The first thing that the application draws itself: its name, where the launch picture was. */
export const InitialLoading = () => {
  const width = Math.min(SIZE.width, useWindowDimensions().width - 48);
  const { dark, colors } = useComposedTheme();
  // The launch picture's white would blind whoever keeps watch at night.
  const [background, name] = dark
    ? [colors.background, colors.primary]
    : [InitialLoadingScreenColors.Background, InitialLoadingScreenColors.ProgressBar];
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      <Wordmark width={width} height={SIZE.height} color={name} />
    </View>
  );
};

const styles = StyleSheet.create({ screen: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
