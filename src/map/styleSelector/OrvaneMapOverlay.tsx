import { type ReactNode, useDeferredValue, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getOverlayHeight, PANEL_WIDTH } from '@/chart/modes/layout';
import { reachable } from '@/chart/modes/overlayStyles';
import { useBackButton } from '@/core/navigation/useBackButton';
import { Backdrop } from '@/design/touch/Backdrop';
import { type TextKey, t } from '@/i18n/texts';
import { platform } from '@/platform';
import { OrvaneSettings } from '@/settings/screens/settingsTestIds';
import { PaperIconButton, PaperText } from '@/ui/paper';
import type { ComposedTheme } from '@/ui/paper/theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '@/ui/paper/theme/withTheme';

interface OrvaneMapOverlayProps {
  showOverlay: boolean;
  /** Asks the owner to hide the panel. */
  onClosePress: () => void;
  title?: TextKey;
  children: ReactNode;
}

const SLIDE = { duration: 300 };
const HEADER_HEIGHT = 60;

const useSlide = (isShown: boolean, height: number) => {
  /** From 0, in place, to 1, below the edge of the screen. */
  const away = useSharedValue(isShown ? 0 : 1);
  useEffect(() => {
    away.value = withTiming(isShown ? 0 : 1, SLIDE);
  }, [isShown, away]);
  return {
    panel: useAnimatedStyle(
      () => ({ transform: [{ translateY: height * away.value }], ...reachable(away.value < 1) }),
      [away, height],
    ),
    backdrop: useAnimatedStyle(() => ({ opacity: 0.2 * (1 - away.value) }), [away]),
  };
};

/** A bar in the primary colour would cost eyes on night watch their sight. */
const headerColors = ({ dark, colors }: ComposedTheme) =>
  dark ? { ground: colors.background, text: colors.text } : { ground: colors.primary, text: colors.white };

const createStyles = (theme: ComposedTheme) => {
  const { colors } = theme;
  const header = headerColors(theme);
  return StyleSheet.create({
    root: { ...StyleSheet.absoluteFill, zIndex: 6, elevation: 10, alignItems: 'center', outlineWidth: 0 },
    backdrop: { ...StyleSheet.absoluteFill, backgroundColor: colors.black },
    fill: { flex: 1 },
    panel: {
      position: 'absolute',
      bottom: 0,
      width: '100%',
      maxWidth: PANEL_WIDTH,
      // A browser's window may be much lower than its screen.
      maxHeight: '100%',
      borderTopLeftRadius: 8,
      borderTopRightRadius: 8,
      overflow: 'hidden',
      backgroundColor: colors.background,
      ...(theme.dark && { borderWidth: 1, borderBottomWidth: 0, borderColor: colors.border }),
    },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      height: HEADER_HEIGHT,
      paddingLeft: 16,
      paddingRight: 8,
      borderBottomWidth: 1,
      borderBottomColor: theme.dark ? colors.border : colors.divider,
      backgroundColor: header.ground,
    },
    title: { flex: 1, fontSize: 24, color: header.text },
  });
};

/** A panel of settings that slides up over the chart. It stays when it is hidden, and what is in it keeps its state. */
export const OrvaneMapOverlay = withThemedStyles(createStyles)(function OrvaneMapOverlay({
  theme,
  styles,
  showOverlay,
  onClosePress,
  title = 'map_settings_title',
  children,
}: OrvaneMapOverlayProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  // Draws the panel anew when the screen is turned.
  useWindowDimensions();
  const height = getOverlayHeight();
  const slide = useSlide(showOverlay, height);
  const { bottom } = useSafeAreaInsets();
  const layer = useRef<View>(null);
  const body = useRef<ScrollView>(null);
  // The chart comes first: nobody looks for the settings before it is there.
  const hasBody = useDeferredValue(true, false);

  useBackButton(showOverlay, onClosePress);
  useEffect(() => (showOverlay ? platform().keepFocusWithin(layer.current) : undefined), [showOverlay]);
  useEffect(() => {
    if (!showOverlay) {
      body.current?.scrollTo({ y: 0, animated: true });
    }
  }, [showOverlay]);

  return (
    <View
      ref={layer}
      role="dialog"
      aria-label={t(title)}
      aria-modal={showOverlay}
      tabIndex={-1}
      pointerEvents={showOverlay ? 'box-none' : 'none'}
      aria-hidden={!showOverlay || undefined}
      style={styles.root}
    >
      <Animated.View style={[styles.backdrop, slide.backdrop]}>
        <Backdrop style={styles.fill} onPress={onClosePress} />
      </Animated.View>
      <Animated.View style={[styles.panel, { height }, slide.panel]}>
        <View style={styles.header}>
          <PaperText role="heading" numberOfLines={1} style={styles.title}>
            {t(title)}
          </PaperText>
          <PaperIconButton
            iconName="close"
            color={headerColors(theme).text}
            accessibilityLabel={t('close')}
            testID={OrvaneSettings.CLOSE_LAYERS_MENU}
            onPress={onClosePress}
          />
        </View>
        <ScrollView
          ref={body}
          style={styles.fill}
          contentContainerStyle={{ paddingBottom: bottom }}
          showsVerticalScrollIndicator={false}
          testID={OrvaneSettings.SCROLL_VIEW_LAYERS}
          // Pulled down beyond its top, as iPhones let it.
          onScrollEndDrag={({ nativeEvent }) => nativeEvent.contentOffset.y < 0 && onClosePress()}
        >
          {hasBody ? children : null}
        </ScrollView>
      </Animated.View>
    </View>
  );
});
