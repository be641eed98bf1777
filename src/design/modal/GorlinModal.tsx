import { memo, type ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GorlinShadowedView } from '../elevation/GorlinShadowedView';
import { raisedEdge } from '../elevation/raisedEdge';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { Backdrop } from '../touch/Backdrop';
import { ModalActions } from './ModalActions';
import { ModalWindow, READABLE_WIDTH } from './ModalWindow';

interface Props {
  /** What screen readers call a dialog without a title. */
  'aria-label'?: string;
  title?: string;
  /** The words between `<link>` and `</link>` call `onLinkAction`. */
  description?: string;
  primaryActionLabel?: string;
  secondaryActionLabel?: string;
  abortActionLabel?: string;
  onPrimaryAction?: () => void;
  onSecondaryAction?: () => void;
  onAbortAction?: () => void;
  onLinkAction?: () => void;
  /** Takes the dialog away. Called by a tap beside it, and before each of the other actions. */
  onClose?: () => void;
  /** In place of `onClose` by the Escape key and the like, for a dialog that a tap beside it must not close. */
  onRequestClose?: () => void;
  actionsVerticalAlignment?: boolean;
  /** Reaches the sides of the screen. */
  fullscreen?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  innerStyle?: StyleProp<ViewStyle>;
  textContainerStyle?: StyleProp<ViewStyle>;
  /** Stands between the texts and the buttons. */
  children?: ReactNode;
}

/** A dialog over everything else, for as long as its owner draws it. */
export const GorlinModal = memo(function GorlinModal({
  title,
  description,
  'aria-label': name = title || description?.replaceAll(/<\/?link>/g, ''),
  onPrimaryAction,
  onSecondaryAction,
  onAbortAction,
  onLinkAction,
  onClose,
  onRequestClose = onClose,
  fullscreen = false,
  containerStyle,
  innerStyle,
  textContainerStyle,
  children,
  ...actions
}: Props) {
  const { theme } = useGorlinTheme();
  const { surface, subOn } = theme.gorlinChips.UI1Default;
  // Closes first, so that the action can open the next dialog.
  const closeThen = (action?: () => void) => () => {
    onClose?.();
    action?.();
  };

  return (
    <ModalWindow aria-label={name} onRequestClose={onRequestClose}>
      {/* A phone on its side is lower than a dialog with three buttons: then the dialog scrolls as a whole. */}
      <ScrollView
        style={styles.backdrop}
        contentContainerStyle={[styles.frame, fullscreen && styles.fullscreen, containerStyle]}
        keyboardShouldPersistTaps="handled"
      >
        <GorlinShadowedView
          shadowElevation="E2"
          style={[
            styles.card,
            !fullscreen && styles.readable,
            { borderRadius: theme.roundness, backgroundColor: surface },
            raisedEdge(theme),
            innerStyle,
          ]}
          onAccessibilityEscape={onRequestClose}
        >
          {title || description ? (
            <View style={[styles.texts, textContainerStyle]}>
              {title ? (
                <GorlinText role="heading" variant={TextVariant.Header1}>
                  {title}
                </GorlinText>
              ) : null}
              {description ? (
                <ScrollView
                  nestedScrollEnabled
                  style={styles.scroller}
                  contentContainerStyle={styles.scrolled}
                >
                  <GorlinText
                    selectable
                    variant={TextVariant.BodyRegular}
                    color={subOn}
                    onLinkAction={closeThen(onLinkAction)}
                  >
                    {description}
                  </GorlinText>
                </ScrollView>
              ) : null}
            </View>
          ) : null}
          {children}
          <ModalActions
            {...actions}
            onPrimaryPress={closeThen(onPrimaryAction)}
            onSecondaryPress={closeThen(onSecondaryAction)}
            onAbortPress={closeThen(onAbortAction)}
          />
        </GorlinShadowedView>
        {/* Stands last, though it lies below: the focus goes to the first thing that takes it. */}
        <Backdrop style={styles.beside} onPress={onClose} />
      </ScrollView>
    </ModalWindow>
  );
});

const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(0,0,0,.8)' },
  frame: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12 },
  fullscreen: { paddingHorizontal: 0 },
  beside: { ...StyleSheet.absoluteFill, cursor: 'auto' },
  card: { width: '100%', padding: 16 },
  readable: { maxWidth: READABLE_WIDTH },
  texts: { minWidth: '75%', padding: 24, paddingBottom: 20 },
  scroller: { flexGrow: 0, maxHeight: 200 },
  scrolled: { paddingTop: 12 },
});
