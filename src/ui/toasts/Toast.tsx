import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { getBottomSheetWidth } from '@/chart/modes/layout';
import { GorlinToast } from '@/design';
import { t } from '@/i18n/texts';
import { animateByTime, animationDelay } from './motion';
import type { Place } from './places';
import { isPositive, type ShownToast } from './toastContent';

export const autoCloseInSeconds = 3;

interface Props {
  toast: ShownToast;
  place: Place;
  /** How long it takes to another place. */
  moveDuration: number;
  /** Answers whether the card leaves. Then the action runs once it is gone. */
  onDismiss: (toast: ShownToast, action?: () => void) => boolean;
}

/** A card of the stack: it comes in from the right, moves to its place, and leaves to the left. */
export const Toast = ({ toast, place, moveDuration, onDismiss }: Props) => {
  const { width: screenWidth } = useWindowDimensions();
  const x = useSharedValue(screenWidth);
  const y = useSharedValue(place.initial);
  const isIn = useRef(false);

  const arrive = useEffectEvent(() => {
    isIn.current = true;
    animateByTime(y, place.final, undefined, 2 * animationDelay);
  });
  useEffect(() => {
    animateByTime(x, 0, () => arrive());
  }, [x]);

  const moveTo = useEffectEvent((target: number) => animateByTime(y, target, undefined, moveDuration));
  useEffect(() => {
    if (isIn.current) moveTo(place.final);
  }, [place.final]);

  const close = (action?: () => void) => {
    if (onDismiss(toast, action)) animateByTime(x, -screenWidth);
  };
  const closeAlone = useEffectEvent(() => close());
  const closesAlone = isPositive(toast);
  useEffect(() => {
    if (!closesAlone) return;
    const timer = setTimeout(closeAlone, autoCloseInSeconds * 1000);
    return () => clearTimeout(timer);
  }, [closesAlone]);

  const moving = useAnimatedStyle(
    () => ({ transform: [{ translateX: x.value }, { translateY: y.value }] }),
    [x, y],
  );
  const { title, secondaryText, stringParams, actionText, iconName, color, wrapperStyle } = toast;
  return (
    <Animated.View style={[styles.card, { width: getBottomSheetWidth() }, moving]}>
      <GorlinToast
        label={t(title, stringParams)}
        secondaryText={secondaryText && t(secondaryText, stringParams)}
        isWhole
        actionText={actionText && t(actionText)}
        iconName={iconName ?? undefined}
        color={color}
        wrapperStyle={[wrapperStyle, styles.frame]}
        onAction={() => close(toast.onPress ?? toast.onClose)}
        onClose={() => close(toast.onClose)}
      />
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  card: { position: 'absolute', left: 0, top: 0, pointerEvents: 'box-none' },
  frame: { minHeight: 80 },
});
