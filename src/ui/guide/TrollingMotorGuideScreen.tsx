/*
 * Lays out one step of a guide: a scrolling part with step, title, detail and content, a
 * separately scrolling part with the buttons, and an optional panel at the foot. The buttons stand
 * below the texts, or beside them in a low window that is wider than high. Props that the screen
 * doesn't use itself are gathered as the ways on, which decide through hasButtons whether the
 * button area exists and are then drawn by GuideButtons. Height measurements from the text part
 * are collected in a ref and reported through onScrollable.
 */
import { type ReactNode, useRef } from 'react';
import {
  ScrollView,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type ComposedTheme, PaperText, type ThemedStyles, withThemedStyles } from '../paper';
import { LOW_SCREEN } from '../screens/FieldScreen';
import { ScreenWrapper } from '../screens/ScreenWrapper';
import { GuideButtons, type GuideWays, hasButtons } from './GuideButtons';
import { margin, textSize } from './smallScreen';

export interface GuideScreenProps extends GuideWays {
  /** Which step this is, of how many. */
  step?: string;
  /** Without one, the content brings its own. */
  title?: string;
  detailInfo?: string;
  contentStyle?: StyleProp<ViewStyle>;
  /** Stands at the foot of the screen, over its whole width. */
  bottomPanel?: ReactNode;
  /**
   * Applied last, so a paddingBottom in it replaces the safe-area inset of the panel.
   */
  bottomStyle?: StyleProp<ViewStyle>;
  /** For a panel under which the content goes on. */
  showBottomShadow?: boolean;
  /** Hears whether there is more content than room. */
  onScrollable?: (isScrollable: boolean) => void;
  children?: ReactNode;
}

/**
 * Comes to 20 points, or 14 on a small screen.
 */
const PADDING = margin(20);

/**
 * Some of these rely on their order in the style arrays. In the side-by-side layout
 * buttonsAtMiddle comes last and so replaces both the missing top padding of buttonsContent and
 * the large bottom padding of spaceBelowLink. The cap of 60% keeps room for the texts: in a column
 * 600 high the buttons get at most 360 and scroll beyond that.
 */
const createStyles = ({ dark, colors }: ComposedTheme) =>
  StyleSheet.create({
    ground: { backgroundColor: colors.background },
    column: { flex: 1, width: '100%', maxWidth: 600, alignSelf: 'center' },
    // A phone on its side has no height for both.
    sideBySide: { flexDirection: 'row', maxWidth: '100%' },
    texts: { flex: 1 },
    textsContent: { flexGrow: 1, padding: PADDING },
    step: { fontSize: textSize(17, 13), color: colors.textSecondary },
    title: { marginTop: margin(8), fontSize: textSize(24, 16), fontWeight: '500' },
    detail: { marginTop: margin(12), fontSize: textSize(16, 12), lineHeight: textSize(24, 18) },
    content: { flexGrow: 1, alignItems: 'center', marginTop: margin(16) },
    buttons: { flexGrow: 0, maxHeight: '60%' },
    buttonsBeside: { flexGrow: 0, width: '40%' },
    buttonsContent: { gap: margin(12), padding: PADDING, paddingTop: 0 },
    spaceBelowLink: { paddingBottom: margin(60) },
    buttonsAtMiddle: { flexGrow: 1, justifyContent: 'center', paddingTop: PADDING, paddingBottom: PADDING },
    panel: { backgroundColor: colors.background },
    panelShadow: dark
      ? { borderTopWidth: 1, borderTopColor: colors.border }
      : { boxShadow: '0 -2px 8px rgba(0, 0, 0, 0.2)' },
  });

/** One step of a flow: what it is about, what there is to see or do, and the ways on. */
export const TrollingMotorGuideScreen = withThemedStyles(createStyles)(function TrollingMotorGuideScreen({
  theme: _theme,
  styles,
  step,
  title,
  detailInfo,
  contentStyle,
  bottomPanel,
  bottomStyle,
  showBottomShadow = false,
  onScrollable,
  children,
  ...ways
}: GuideScreenProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  const { left, right, bottom } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  // Both conditions are needed: a wide window with enough height keeps its buttons below the
  // texts, and so does a low one that is still narrower than high.
  const isOnItsSide = height < LOW_SCREEN && width > height;
  // A ref, because the two heights arrive in separate events and storing them needs no new render.
  const heights = useRef({ room: 0, content: 0 });
  // Merges one new height into the stored pair, so each event can bring only its own. Zero stands
  // for not measured yet: with room 600 and content 0 nothing is reported, content 750 then
  // reports true, and content 600 reports false, since it just fits. The callback hears every
  // later measurement too, even when the answer stays the same.
  const measure = (measured: Partial<typeof heights.current>) => {
    Object.assign(heights.current, measured);
    const { room, content } = heights.current;
    if (room && content) onScrollable?.(content > room);
  };
  // The bottom inset is applied once: by the panel if there is one, otherwise by the column.
  // Applied by both, it would leave a double gap.
  return (
    <ScreenWrapper style={[styles.ground, { paddingLeft: left, paddingRight: right }]}>
      <View
        style={[styles.column, isOnItsSide && styles.sideBySide, !bottomPanel && { paddingBottom: bottom }]}
      >
        <ScrollView
          style={styles.texts}
          contentContainerStyle={styles.textsContent}
          keyboardShouldPersistTaps="handled"
          onLayout={({ nativeEvent }) => measure({ room: nativeEvent.layout.height })}
          onContentSizeChange={(_width, content) => measure({ content })}
        >
          {/* Without a step the title stays where it is on the other screens. */}
          <PaperText aria-hidden={!step} numberOfLines={1} style={styles.step}>
            {step || '\u00a0'}
          </PaperText>
          {title ? (
            <PaperText role="heading" style={styles.title}>
              {title}
            </PaperText>
          ) : null}
          {detailInfo ? <PaperText style={styles.detail}>{detailInfo}</PaperText> : null}
          <View style={[styles.content, contentStyle]}>{children}</View>
        </ScrollView>
        {hasButtons(ways) ? (
          <ScrollView
            style={isOnItsSide ? styles.buttonsBeside : styles.buttons}
            contentContainerStyle={[
              styles.buttonsContent,
              ways.quaternaryButton && styles.spaceBelowLink,
              isOnItsSide && styles.buttonsAtMiddle,
            ]}
            keyboardShouldPersistTaps="handled"
          >
            <GuideButtons {...ways} />
          </ScrollView>
        ) : null}
      </View>
      {bottomPanel ? (
        <View
          style={[
            styles.panel,
            showBottomShadow && styles.panelShadow,
            { paddingBottom: bottom },
            bottomStyle,
          ]}
        >
          {bottomPanel}
        </View>
      ) : null}
    </ScreenWrapper>
  );
});
