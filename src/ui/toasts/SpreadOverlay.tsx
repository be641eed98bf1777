import { type ReactNode, useEffect, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBackButton } from '@/core/navigation/useBackButton';
import { ButtonColor, ButtonTextShape, GorlinButton, GorlinIconButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { animateByTime } from './motion';

/** Where the buttons wait above the screen. */
export const buttonsHiddenPos = -190;
const DARKNESS = 0.8;

interface Props {
  isExpanded: boolean;
  onCollapse: () => void;
  onDismissAll: () => void;
  /** The cards, between the dark and the buttons. */
  children?: ReactNode;
}

/** Darkens the screen behind the spread cards, and offers to pile them up again or to dismiss them all. */
export const SpreadOverlay = ({ isExpanded, onCollapse, onDismissAll, children }: Props) => {
  const insets = useSafeAreaInsets();
  useBackButton(isExpanded, onCollapse);
  const spread = useSharedValue(0);
  const [isThere, setIsThere] = useState(isExpanded);
  if (isExpanded && !isThere) setIsThere(true);

  useEffect(() => {
    animateByTime(spread, isExpanded ? 1 : 0, () => setIsThere(isExpanded));
  }, [isExpanded, spread]);

  const shownPos = 16 + insets.top;
  const darkening = useAnimatedStyle(() => ({ opacity: DARKNESS * spread.value }), [spread]);
  const comingDown = useAnimatedStyle(
    () => ({ top: interpolate(spread.value, [0, 1], [buttonsHiddenPos, shownPos]), opacity: spread.value }),
    [spread, shownPos],
  );

  return (
    <>
      {isThere ? (
        <Animated.View style={[styles.dark, !isExpanded && styles.passed, darkening]}>
          <Pressable accessible={false} tabIndex={-1} style={styles.full} onPress={onCollapse} />
        </Animated.View>
      ) : null}
      {children}
      {isThere ? (
        <Animated.View
          style={[
            styles.buttons,
            { paddingLeft: insets.left + 12, paddingRight: insets.right + 12 },
            comingDown,
          ]}
        >
          <GorlinIconButton
            iconName={GorlinIcons.ChevronDown}
            color={ButtonColor.UI1}
            accessibilityLabel={t('close')}
            onPress={onCollapse}
          />
          <GorlinButton
            text={t('dismiss_all')}
            color={ButtonColor.UI1}
            shape={ButtonTextShape.Lozenge}
            onPress={onDismissAll}
          />
        </Animated.View>
      ) : null}
    </>
  );
};

const styles = StyleSheet.create({
  full: { flex: 1, cursor: 'auto' },
  dark: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
  passed: { pointerEvents: 'none' },
  buttons: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
});
