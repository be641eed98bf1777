/*
 * Shows a card at the foot of a modal window, with a title, a looping video, a text and a button.
 * `withThemedStyles` hands in the theme and the styles that `createStyles` makes from it, while
 * `layout` holds measures that need no theme. The cross, the button and the window's own request
 * to close all call the same `leave`.
 */
import newBottomsheet from '@assets/videos/new_bottomsheet.mp4';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  ButtonColor,
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinIconButton,
  GorlinIcons,
  GorlinShadowedView,
  GorlinText,
  type GorlinTheme,
  GorlinThemeType,
  TextVariant,
  type WithGorlinStylesType,
  withThemedStyles,
} from '@/design';
import { ModalWindow, READABLE_WIDTH } from '@/design/modal/ModalWindow';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { useHideModal } from '@/ui/modals/useHideModal';
import { useSpringingCard } from './useSpringingCard';

/**
 * The backdrop depends on `dark`, but the video is dimmed only for the night type, so another dark
 * theme shows it in full. `flexShrink` lets the card give way in a low window instead of running
 * out of it at the top.
 */
const createStyles = ({ type, dark, gorlinChips: { UI1Default } }: GorlinTheme) =>
  StyleSheet.create({
    // On dark grounds the colour of texts is a light one, and a whole screen of it would blind.
    ground: {
      flex: 1,
      justifyContent: 'flex-end',
      backgroundColor: dark ? 'rgba(0,0,0,.8)' : UI1Default.subOn,
    },
    card: {
      alignSelf: 'center',
      width: '100%',
      maxWidth: READABLE_WIDTH,
      flexShrink: 1,
      borderTopLeftRadius: 10,
      borderTopRightRadius: 10,
      backgroundColor: UI1Default.surface,
    },
    handle: {
      alignSelf: 'center',
      width: 40,
      height: 5,
      marginTop: 8,
      borderRadius: 2,
      opacity: 0.5,
      backgroundColor: UI1Default.on,
    },
    video: {
      width: 200,
      height: 330,
      borderRadius: 8,
      overflow: 'hidden',
      // It is filmed by day.
      opacity: type === GorlinThemeType.Night ? 0.3 : 1,
    },
  });

/** Introduces the home menu of the map. */
export const BottomsheetModal = withThemedStyles(createStyles)(function BottomsheetModal({
  theme,
  styles,
}: WithGorlinStylesType<ReturnType<typeof createStyles>>) {
  const { bottom } = useSafeAreaInsets();
  // The buttons get `leave` and not the hiding function itself, so the hook stands between a press
  // and the end of the modal.
  const { style, leave } = useSpringingCard(useHideModal());
  const { LoopingVideo } = platform();

  // Only the middle part scrolls, so the cross and the button below stay in view when the text is
  // long or the window low. The footer adds the inset to its own 16 points: an inset of 34 gives
  // 50.
  return (
    <ModalWindow aria-label={t('new_bottomsheet_title')} onRequestClose={leave}>
      <GorlinShadowedView shadowElevation="E1" style={styles.ground}>
        <Animated.View style={[styles.card, style]}>
          <View style={styles.handle} />
          <View style={layout.header}>
            <GorlinText role="heading" variant={TextVariant.Header1} numberOfLines={2} style={layout.title}>
              {t('new_bottomsheet_title')}
            </GorlinText>
            <GorlinIconButton
              iconName={GorlinIcons.Cross}
              mode={ButtonMode.Text}
              color={ButtonColor.Neutral}
              accessibilityLabel={t('close')}
              onPress={leave}
            />
          </View>
          <ScrollView style={layout.scroller} contentContainerStyle={layout.content}>
            <LoopingVideo source={newBottomsheet} style={styles.video} />
            <GorlinText
              variant={TextVariant.BodyRegular}
              color={theme.gorlinChips.UI1Default.subOn}
              style={layout.text}
            >
              {t('new_bottomsheet_description')}
            </GorlinText>
          </ScrollView>
          <View style={[layout.footer, { paddingBottom: bottom + 16 }]}>
            <GorlinButton text={t('done')} shape={ButtonTextShape.Lozenge} onPress={leave} />
          </View>
        </Animated.View>
      </GorlinShadowedView>
    </ModalWindow>
  );
});

/**
 * A `ScrollView` grows by default; `flexGrow: 0` holds it to the height of its content, though it
 * can still shrink. The title's `flex: 1` takes the width that the cross leaves, so a long title
 * wraps instead of pushing the cross out.
 */
const layout = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', paddingLeft: 16, paddingRight: 4 },
  title: { flex: 1 },
  scroller: { flexGrow: 0 },
  content: { alignItems: 'center', gap: 16, padding: 16 },
  text: { textAlign: 'center' },
  footer: { paddingHorizontal: 16, paddingTop: 8 },
});
