import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TextKey } from '@/i18n';
import { t } from '@/i18n/texts';
import { AppLogo } from '@/ui/brand/AppLogo';
import { useHideModal } from '@/ui/modals/useHideModal';
import { PaperDivider, PaperMenuButton, PaperModal, PaperText } from '@/ui/paper';

interface Props {
  title: TextKey;
  buttons: readonly { text: TextKey; onPress: () => void }[];
  children?: ReactNode;
}

/** What there is to do when a registration doesn't go on. */
export const SupportModal = ({ title, buttons, children }: Props) => (
  <PaperModal
    aria-label={t(title)}
    visible
    onClose={useHideModal()}
    containerStyle={styles.window}
    scrollContentContainerStyle={styles.content}
  >
    <AppLogo size="medium" />
    <PaperText role="heading" style={styles.title}>
      {t(title)}
    </PaperText>
    {children}
    <PaperDivider />
    <View style={styles.buttons}>
      {buttons.map(({ text, onPress }) => (
        <PaperMenuButton key={text} text={t(text)} onPress={onPress} textStyle={styles.centered} />
      ))}
    </View>
  </PaperModal>
);

/** Numbered steps, and one button that leads back to the screen below. */
export const StepsModal = ({
  title,
  steps,
  closeText,
}: {
  title: TextKey;
  steps: readonly TextKey[];
  closeText: TextKey;
}) => (
  <SupportModal title={title} buttons={[{ text: closeText, onPress: useHideModal() }]}>
    <View style={styles.steps}>
      {steps.map((step, index) => (
        <PaperText key={step}>{`${index + 1}: ${t(step)}`}</PaperText>
      ))}
    </View>
  </SupportModal>
);

const styles = StyleSheet.create({
  window: { width: '90%', maxWidth: 480 },
  content: { alignItems: 'center', gap: 16, padding: 16, paddingTop: 0 },
  title: { fontSize: 20, fontWeight: '500', textAlign: 'center' },
  steps: { width: '100%', gap: 8 },
  buttons: { width: '100%' },
  centered: { textAlign: 'center' },
});
