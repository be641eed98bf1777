import loadingGrid from '@assets/pictures/loading_grid.png';
import { useEffect } from 'react';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { platform } from '@/platform';
import { AnniversaryLogo } from '@/ui/brand/AnniversaryLogo';
import { Wordmark } from '@/ui/brand/Wordmark';
import { type ComposedTheme, PaperText, type ThemedStyles, withThemedStyles } from '@/ui/paper';
import { SeaScene } from '../scene/SeaScene';
import { useSceneColors } from '../scene/sceneColors';

interface Props {
  isPlaying: boolean;
  /** Which newer scripts run, for whoever helps the user. */
  scriptUpdateLabel: string | null;
  testID?: string;
}

/** The foot of the screen, where the sheet always lies. */
const COVERED = 210;
const LOGO = { width: 196, height: 40 };
/** On a phone on its side, the sheet would cut through the logo. */
const LEAST_HEIGHT_FOR_LOGO = 450;

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    scene: { position: 'absolute', top: 0, left: 0, right: 0, bottom: COVERED },
    logos: {
      position: 'absolute',
      top: platform().device.hasNotch() ? 56 : 40,
      left: 0,
      right: 0,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
    },
    anniversary: { marginLeft: 12 },
    script: {
      position: 'absolute',
      top: 200,
      right: 3,
      height: 20,
      fontSize: 10,
      color: colors.textSecondary,
      transform: [{ rotate: '90deg' }],
    },
    grid: { backgroundColor: colors.background, pointerEvents: 'none' },
    // A picture is as large as its file unless it is told its size: the edges alone don't stretch it.
    tiles: { width: '100%', height: '100%' },
  });

/** The sea behind the ways in. It takes over from the grid of the loading screen. */
export const VideoBackground = withThemedStyles(createStyles)(function VideoBackground({
  theme,
  styles,
  isPlaying,
  scriptUpdateLabel,
  testID,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const { height } = useWindowDimensions();
  const daytime = theme.dark ? 'night' : 'evening';
  const { ink } = useSceneColors(daytime);
  const visibility = useSharedValue(0);
  useEffect(() => {
    visibility.value = withDelay(150, withTiming(1, { duration: 300 }));
  }, [visibility]);
  const fading = useAnimatedStyle(() => ({ opacity: 1 - visibility.value }), [visibility]);

  return (
    <View style={StyleSheet.absoluteFill}>
      <SeaScene
        daytime={daytime}
        isMoving={isPlaying}
        seaDepth={0.44 * (height - COVERED)}
        style={styles.scene}
        testID={testID}
      />
      {height < LEAST_HEIGHT_FOR_LOGO ? null : (
        <View style={styles.logos}>
          <Wordmark {...LOGO} color={ink} />
          <AnniversaryLogo width={117} height={15} style={styles.anniversary} />
        </View>
      )}
      {scriptUpdateLabel ? <PaperText style={styles.script}>{scriptUpdateLabel}</PaperText> : null}
      <Animated.View style={[StyleSheet.absoluteFill, styles.grid, fading]}>
        <Image source={loadingGrid} resizeMode="repeat" style={styles.tiles} />
      </Animated.View>
    </View>
  );
});
