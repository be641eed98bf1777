/*
 * Shows a centred box with an optional close button and a scrolling body above a half-transparent
 * backdrop. The close button, a press on the backdrop and the close request of `ModalWindow` all
 * end in the same `onClose`, and none of them changes what is shown. The window goes when the
 * owner answers by passing `visible` as false. The keyboard's height is kept free below the box.
 */
import type { ReactNode } from 'react';
import { type ModalProps, ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ModalWindow } from '@/design/modal/ModalWindow';
import { Backdrop } from '@/design/touch/Backdrop';
import { t } from '@/i18n/texts';
import { PaperIconButton } from '../buttons/PaperIconButton';
import { useKeyboardHeight } from '../keyboard/useKeyboardHeight';
import type { ComposedTheme } from '../theme/composedTheme';
import { raisedGround } from '../theme/raisedGround';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';

export interface PaperModalProps {
  /** What screen readers call the window. */
  'aria-label'?: string;
  visible: boolean;
  /** Asks the owner to take the window away. */
  onClose?: () => void;
  animationType?: ModalProps['animationType'];
  /**
   * True unless given. With false, the backdrop and the window's own close request still lead to
   * `onClose`.
   */
  showCloseButton?: boolean;
  /** Of the box. */
  containerStyle?: StyleProp<ViewStyle>;
  /** Of the layer that centres the box. */
  rootStyle?: StyleProp<ViewStyle>;
  /**
   * Of the view around the button, which sits at the right end of the box, not of the icon button
   * itself.
   */
  closeButtonStyle?: StyleProp<ViewStyle>;
  /**
   * Of what scrolls inside the box. The scrolling view keeps its own style.
   */
  scrollContentContainerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * The root fills the window and lies above the backdrop, so `box-none` is what lets a press beside
 * the box fall through to it. `flexShrink` on the box makes tall content scroll instead of running
 * out of the window, and `flexGrow: 0` on the content keeps a box with little in it low.
 */
const createStyles = (theme: ComposedTheme) =>
  StyleSheet.create({
    // Drawn above the backdrop, though it comes first: the focus goes to the first thing that takes it.
    root: {
      flex: 1,
      zIndex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 5,
      pointerEvents: 'box-none',
    },
    backdrop: {
      ...StyleSheet.absoluteFill,
      opacity: 0.5,
      backgroundColor: theme.colors.black,
      cursor: 'auto',
    },
    box: {
      flexShrink: 1,
      minWidth: 200,
      maxWidth: '100%',
      borderRadius: 10,
      ...raisedGround(theme),
    },
    closeButton: { alignSelf: 'flex-end' },
    content: { flexGrow: 0 },
  });

/** A window over everything else. It never closes by itself. */
export const PaperModal = withThemedStyles(createStyles)(function PaperModal({
  theme,
  styles,
  'aria-label': name,
  visible,
  onClose,
  animationType,
  showCloseButton = true,
  containerStyle,
  rootStyle,
  closeButtonStyle,
  scrollContentContainerStyle,
  children,
}: PaperModalProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  // Padding at the foot of the root moves the centre up: 300 points of keyboard in a window of 800
  // leave 500, and the box is centred in those. `rootStyle` comes later in the list, so a
  // `paddingBottom` in it would replace this room.
  const paddingBottom = useKeyboardHeight();
  return (
    <ModalWindow aria-label={name} visible={visible} animationType={animationType} onRequestClose={onClose}>
      <View style={[styles.root, { paddingBottom }, rootStyle]}>
        <View style={[styles.box, containerStyle]}>
          {showCloseButton ? (
            <View style={[styles.closeButton, closeButtonStyle]}>
              <PaperIconButton
                iconName="close"
                color={theme.colors.textSecondary}
                accessibilityLabel={t('close')}
                onPress={onClose}
              />
            </View>
          ) : null}
          <ScrollView
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
            style={styles.content}
            contentContainerStyle={scrollContentContainerStyle}
          >
            {children}
          </ScrollView>
        </View>
      </View>
      <Backdrop style={styles.backdrop} onPress={onClose} />
    </ModalWindow>
  );
});
