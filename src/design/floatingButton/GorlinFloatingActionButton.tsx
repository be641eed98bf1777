/*
 * Draws a floating button that changes between a wide form with icon and label and a round one
 * with the icon alone. The animation prop only names the state to reach: an effect sends one
 * shared value, progress, towards 0 or 1, and both the width of the frame and the opacity of the
 * label are derived from it. The two can't drift apart, and a change midway continues from where
 * the button is. The export at the end is wrapped in withTheme, which supplies the theme prop.
 */
import { useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { createButtonColors } from '../buttons/buttonColors';
import { ButtonColor, ButtonMode } from '../buttons/buttonOptions';
import { getShadowStyleObj } from '../elevation/shadows';
import { GorlinIcon, GorlinIcons, type GorlinIconsType } from '../icons';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { GorlinRipple } from '../touch/GorlinRipple';
import { ButtonStates } from './buttonStates';

interface Props {
  text: string;
  onPress?: () => void;
  gorlinIcon?: GorlinIconsType;
  /** The state to show: the button grows or shrinks to it. */
  animation?: ButtonStates;
  /** Colour and mode give the ripple its colour. The button itself keeps the brand's. */
  color?: ButtonColor;
  mode?: ButtonMode;
  testID?: string;
}

const LARGE_WIDTH = 180;
/**
 * Also the width of the small button, which makes it as wide as it is high, and the radius, which
 * is more than enough to round its ends.
 */
const HEIGHT = 56;
const PADDING = 24;
/** Between the left padding and the text. */
const ICON_ROOM = 23;
/**
 * The room left for the text in the large button: 180 - 2 * 24 - 23 = 109.
 */
const TEXT_WIDTH = LARGE_WIDTH - 2 * PADDING - ICON_ROOM;
const GROWTH = { duration: 300, easing: Easing.ease };

const FloatingActionButton = ({
  theme,
  text,
  onPress,
  gorlinIcon = GorlinIcons.Add,
  animation = ButtonStates.large,
  color = ButtonColor.BrandPrinciple,
  mode = ButtonMode.Fill,
  testID,
}: Props & ThemeProp) => {
  const { BrandPrincipleDefault, UI1Default } = theme.gorlinChips;
  // Only the pressed colour is taken from the button colours. The ground, the icon and the text
  // are coloured from the theme's chips below, whatever colour and mode say.
  const ripple = useMemo(() => createButtonColors(theme, color, mode).pressed, [theme, color, mode]);
  // 0 for the large button, 1 for the small one.
  const progress = useSharedValue(0);

  useEffect(() => {
    // Progress starts at 0 on mounting, so a button that is small from the beginning is first
    // drawn large and then shrinks. A new target replaces the running animation and starts from
    // the value reached.
    progress.value = withTiming(animation === ButtonStates.large ? 0 : 1, GROWTH);
  }, [animation, progress]);

  // Halfway, at 0.5, the width is 118, midway between 180 and 56. The frame is held at its right,
  // so it is the left edge that moves.
  const width = useAnimatedStyle(
    () => ({ width: interpolate(progress.value, [0, 1], [LARGE_WIDTH, HEIGHT]) }),
    [progress],
  );
  // The label fades but stays mounted. The button's name comes from accessibilityLabel, so it
  // doesn't depend on the label being visible.
  const fading = useAnimatedStyle(() => ({ opacity: 1 - progress.value }), [progress]);

  return (
    <Animated.View style={[styles.frame, width]}>
      <GorlinRipple
        testID={testID}
        accessibilityLabel={text}
        onPress={onPress}
        rippleColor={ripple}
        borderRadius={HEIGHT}
        containerStyle={[
          styles.ground,
          { backgroundColor: BrandPrincipleDefault.surface },
          getShadowStyleObj('E2'),
        ]}
        style={styles.button}
      >
        <GorlinIcon name={gorlinIcon} size={22} color={UI1Default.surface} containerStyle={styles.icon} />
        <Animated.View style={[styles.label, fading]}>
          <GorlinText
            variant={TextVariant.Button}
            color={UI1Default.surface}
            numberOfLines={1}
            suppressHighlighting
            style={styles.text}
          >
            {text.toUpperCase()}
          </GorlinText>
        </Animated.View>
      </GorlinRipple>
    </Animated.View>
  );
};
FloatingActionButton.displayName = 'GorlinFloatingActionButton';

/**
 * In the small button, the icon of 22 set 17 from the left leaves 17 at the right of the 56, so it
 * ends up in the middle.
 */
const styles = StyleSheet.create({
  frame: { position: 'absolute', right: 16, bottom: 50, height: HEIGHT },
  ground: { height: HEIGHT },
  button: {
    height: HEIGHT,
    paddingHorizontal: PADDING,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  icon: { position: 'absolute', left: 17 },
  // The text keeps its width while the button shrinks: it is clipped beside the icon, not shortened with dots.
  label: { flex: 1, alignItems: 'flex-end', marginLeft: ICON_ROOM, overflow: 'hidden' },
  text: { minWidth: TEXT_WIDTH, width: TEXT_WIDTH, textAlign: 'right', userSelect: 'none' },
});

export const GorlinFloatingActionButton = withTheme(FloatingActionButton);
