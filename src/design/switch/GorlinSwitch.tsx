/*
 * Draws a switch that a press, the space bar or a sideways drag can change. The state is kept
 * here: `value` seeds it on the first render and is not read again. Presses and finished drags
 * meet in `decide`, which sets the state, springs the knob to its end and tells the owner. While a
 * finger drags, only `position` moves, so state and colours wait for the release.
 */
import { memo, useMemo, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { GorlinHalo } from '../halo/GorlinHalo';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { pressWithSpace } from '../touch/pressWithSpace';
import { TouchSurface } from '../touch/TouchSurface';
import { useDrag } from '../touch/useDrag';
import { getHaloSize, SWITCH_MEASURES, type SwitchHaloSize, type SwitchSize } from './switchSizes';
import { createSwitchStyles } from './switchStyles';

interface Props {
  /** The state in which the switch first shows. From then on it is the user's. */
  value: boolean;
  /** Called after every press and drag, also when the state stays the same. */
  onValueChange: (value: boolean) => void;
  size?: SwitchSize;
  haloSize?: SwitchHaloSize;
  disabled?: boolean;
  /** Places the switch: its size and colours are its own. */
  style?: StyleProp<ViewStyle>;
  testID?: string;
  accessibilityLabel?: string;
}

/** A drag to the right has to be meant: anything shorter switches off. */
const SWITCHES_ON = 10;

export const GorlinSwitch = memo(function GorlinSwitch({
  value,
  onValueChange,
  size = 'small',
  haloSize = 'large',
  disabled = false,
  style,
  testID,
  accessibilityLabel,
}: Props) {
  const { theme } = useGorlinTheme();
  const [isEnabled, setEnabled] = useState(value);
  const [isPressed, setPressed] = useState(false);
  const [isDragged, setDragged] = useState(false);
  // The knob's place as a share of its way: 0 at the off end, 1 at the on end.
  const position = useSharedValue(value ? 1 : 0);
  const styles = useMemo(
    () => createSwitchStyles(theme, size, isEnabled, disabled),
    [theme, size, isEnabled, disabled],
  );
  const { off, on } = SWITCH_MEASURES[size];

  // Moves the knob alone. A drag that decides nothing uses it to bring the knob back to the state
  // that still holds.
  const settle = (state: boolean) => {
    position.value = withSpring(state ? 1 : 0);
  };
  const decide = (state: boolean) => {
    setEnabled(state);
    settle(state);
    onValueChange(state);
  };
  const toggle = () => decide(!isEnabled);

  // A ref, since the press handler has to read the latest value and no drawing depends on it.
  const wasDragged = useRef(false);
  const letGo = () => {
    setDragged(false);
    // A browser reports a press as well, right after the drag.
    setTimeout(() => {
      // Cleared in a timer, so the press that follows at once still finds it set. Otherwise that
      // press would undo what the drag has just decided.
      wasDragged.current = false;
    });
  };

  const drag = useDrag({
    disabled,
    onStart: () => {
      wasDragged.current = true;
      setDragged(true);
    },
    // For a small switch the way is 26 - 4 = 22: a travel of 11 from off gives 0.5, drawn at 4 +
    // 0.5 * 22 = 15. Longer travels stop at either end.
    onTravel: (travel) => {
      position.value = Math.min(1, Math.max(0, (isEnabled ? 1 : 0) + travel / (on - off)));
    },
    onRelease: (travel) => {
      letGo();
      // A switch disabled in the middle of a drag keeps its state and reports nothing.
      if (disabled) settle(isEnabled);
      else decide(travel > SWITCHES_ON);
    },
    onLost: () => {
      letGo();
      settle(isEnabled);
    },
  });

  const motion = useAnimatedStyle(
    () => ({ transform: [{ translateX: off + position.value * (on - off) }] }),
    [position, off, on],
  );

  return (
    <View style={[style, styles.place]} {...drag}>
      <TouchSurface
        {...(disabled ? undefined : pressWithSpace(toggle))}
        role="switch"
        aria-checked={isEnabled}
        accessibilityLabel={accessibilityLabel}
        testID={testID}
        disabled={disabled}
        style={styles.track}
        onPress={() => {
          if (!wasDragged.current) toggle();
        }}
        onPressIn={() => setPressed(true)}
        onPressOut={() => setPressed(false)}
      >
        <Animated.View style={[styles.carriage, motion]}>
          <GorlinHalo
            enabled={!disabled && (isPressed || isDragged)}
            haloSize={getHaloSize(haloSize, size)}
          />
          <View style={styles.knob} />
        </Animated.View>
      </TouchSurface>
    </View>
  );
});
