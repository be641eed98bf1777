import loadingGrid from '@assets/pictures/loading_grid.png';
import { useEffect } from 'react';
import { Image, StyleSheet } from 'react-native';
import { platform } from '@/platform';
import { type ComposedTheme, type ThemedStyles, withThemedStyles } from '@/ui/paper';
import { InitialLoading } from './InitialLoading';

interface Props {
  /** Otherwise a grid, as of a chart that is still empty. */
  showInitialLoading?: boolean;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({ grid: { width: '100%', height: '100%', backgroundColor: colors.background } });

/** Takes over from the launch picture until the first screens stand. */
export const LoadingScreen = withThemedStyles(createStyles)(function LoadingScreen({
  styles,
  showInitialLoading = true,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  useEffect(() => platform().splash.hide(), []);
  return showInitialLoading ? (
    <InitialLoading />
  ) : (
    <Image source={loadingGrid} resizeMode="repeat" style={styles.grid} />
  );
});
