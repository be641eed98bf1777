import { StyleSheet, View } from 'react-native';
import {
  ButtonMode,
  ButtonSize,
  ButtonTextShape,
  GorlinButton,
  GorlinText,
  type GorlinTheme,
  TextVariant,
  type WithGorlinStylesType,
  withThemedStyles,
} from '@/design';
import { READABLE_WIDTH } from '@/design/modal/ModalWindow';
import { BUTTON_GAP, useButtonShares } from '@/design/modal/useButtonShares';
import { PaperModal } from '@/ui/paper';

interface Props {
  label: string;
  description?: string;
  firstActionLabel?: string;
  /** Stands at the right, and out. */
  secondActionLabel?: string;
  /** Takes the card away. Called by a tap beside it, and before each of the actions. */
  onClose?: () => void;
  onFirstAction?: () => void;
  onSecondAction?: () => void;
}

const createStyles = ({ gorlinChips, roundness }: GorlinTheme) =>
  StyleSheet.create({
    card: {
      width: '90%',
      maxWidth: READABLE_WIDTH,
      borderRadius: roundness,
      backgroundColor: gorlinChips.UI1Default.surface,
    },
    content: { paddingHorizontal: 16, paddingBottom: 16 },
    title: { marginVertical: 16 },
    // On lines of their own, the second button stands on top.
    actions: { flexDirection: 'row', flexWrap: 'wrap-reverse', gap: BUTTON_GAP, marginTop: 40 },
  });

/** A question or a notice with two buttons at most. */
export const ActionModal = withThemedStyles(createStyles)(function ActionModal({
  theme,
  styles,
  label,
  description,
  firstActionLabel,
  secondActionLabel,
  onClose,
  onFirstAction,
  onSecondAction,
}: Props & WithGorlinStylesType<ReturnType<typeof createStyles>>) {
  const { onLayout, share } = useButtonShares();
  const actions = [
    { text: firstActionLabel, mode: ButtonMode.Outline, act: onFirstAction },
    { text: secondActionLabel, mode: ButtonMode.Fill, act: onSecondAction },
  ].filter(({ text }) => text);

  return (
    <PaperModal
      aria-label={label}
      visible
      showCloseButton={false}
      containerStyle={styles.card}
      scrollContentContainerStyle={styles.content}
      onClose={onClose}
    >
      <GorlinText role="heading" variant={TextVariant.Header1} style={styles.title}>
        {label}
      </GorlinText>
      {description ? (
        <GorlinText variant={TextVariant.BodyRegular} color={theme.gorlinChips.Base.subOn}>
          {description}
        </GorlinText>
      ) : null}
      <View style={styles.actions} onLayout={onLayout}>
        {actions.map(({ text, mode, act }) => (
          <GorlinButton
            key={mode}
            text={text}
            mode={mode}
            size={ButtonSize.Small}
            shape={ButtonTextShape.Lozenge}
            containerStyle={share}
            onPress={() => {
              onClose?.();
              act?.();
            }}
          />
        ))}
      </View>
    </PaperModal>
  );
});
