import { Children, cloneElement, isValidElement, memo, type ReactNode, useEffect } from 'react';
import { Platform, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

interface Colors {
  backgroundColor: string;
  highlightColor: string;
}

interface Props extends Colors {
  /** Plain views. The innermost ones are the shapes, the others only arrange them. */
  children?: ReactNode;
}

interface Box {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const PASSAGE = { duration: 1400, easing: Easing.inOut(Easing.ease) };

const gradient = ({ backgroundColor, highlightColor }: Colors) => ({
  [Platform.OS === 'web' ? 'backgroundImage' : 'experimental_backgroundImage']:
    `linear-gradient(90deg, ${backgroundColor}, ${highlightColor}, ${backgroundColor})`,
});

/** A soft light, as wide as its shape, that crosses it from left to right. */
const Highlight = ({ passage, ...colors }: Colors & { passage: SharedValue<number> }) => {
  const motion = useAnimatedStyle(
    () => ({ transform: [{ translateX: `${200 * passage.value - 100}%` }] }),
    [passage],
  );
  return <Animated.View style={[StyleSheet.absoluteFill, gradient(colors), motion]} />;
};

const paint = (children: ReactNode, colors: Colors, highlight: ReactNode): ReactNode =>
  Children.map(children, (child) => {
    if (!isValidElement<Box>(child)) return child;
    const { style, children: inner } = child.props;
    if (Children.toArray(inner).length) return cloneElement(child, {}, paint(inner, colors, highlight));
    const shape = { backgroundColor: colors.backgroundColor, overflow: 'hidden' } as const;
    return cloneElement(child, { style: [style, shape] }, highlight);
  });

/** Draws the shapes of what is still loading, with a light that passes over them for as long as it takes. */
export const SkeletonPlaceholder = memo(function SkeletonPlaceholder({ children, ...colors }: Props) {
  const passage = useSharedValue(0);
  useEffect(() => {
    passage.value = withRepeat(withTiming(1, PASSAGE), -1);
    return () => cancelAnimation(passage);
  }, [passage]);
  return paint(children, colors, <Highlight {...colors} passage={passage} />);
});
