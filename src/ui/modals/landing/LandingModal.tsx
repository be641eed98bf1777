import { StyleSheet } from 'react-native';
import { t } from '@/i18n/texts';
import { AnniversaryLogo } from '@/ui/brand/AnniversaryLogo';
import { AppLogo } from '@/ui/brand/AppLogo';
import {
  type ComposedTheme,
  PaperDivider,
  PaperMenuButton,
  PaperModal,
  PaperText,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';
import { type LandingModalOption, LandingModalOptionList } from './landingOptions';
import * as testIds from './landingTestIds';

interface Props {
  visible: boolean;
  onOption: (option: LandingModalOption) => void;
  onClose: () => void;
  onNotShow: () => void;
}

const createStyles = ({ dark, colors }: ComposedTheme) => {
  const centred = { marginHorizontal: 0, textAlign: 'center' } as const;
  return StyleSheet.create({
    box: { width: 300 },
    column: { alignItems: 'center', paddingHorizontal: 12, paddingBottom: 16 },
    anniversary: { marginTop: 8 },
    greeting: { ...centred, marginTop: 16, fontSize: 22, color: colors.text },
    welcome: { ...centred, marginTop: 4, fontSize: 18, color: colors.text },
    button: { alignSelf: 'stretch' },
    // Blue would cost the eyes their night sight.
    option: { ...centred, fontSize: 18, color: dark ? colors.primary : colors.universalBlue },
    notShow: { ...centred, fontSize: 12, letterSpacing: 0.5, color: colors.textSecondary },
  });
};

/** A small menu that welcomes a newcomer. Whoever shows it takes it away. */
export const LandingModal = withThemedStyles(createStyles)(function LandingModal({
  theme,
  styles,
  visible,
  onOption,
  onClose,
  onNotShow,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  return (
    <PaperModal
      aria-label={t('landing_modal_hello')}
      visible={visible}
      containerStyle={styles.box}
      scrollContentContainerStyle={styles.column}
      onClose={onClose}
    >
      <AppLogo size="medium" />
      <AnniversaryLogo dark={!theme.dark} width={112} height={20} style={styles.anniversary} />
      <PaperText style={styles.greeting}>{t('landing_modal_hello')}</PaperText>
      <PaperText style={styles.welcome}>{t('landing_modal_welcome')}</PaperText>
      <PaperDivider />
      {LandingModalOptionList.map(({ key, label }) => (
        <PaperMenuButton
          key={key}
          text={t(label)}
          containerStyle={styles.button}
          textStyle={styles.option}
          onPress={() => onOption(key)}
        />
      ))}
      <PaperDivider />
      <PaperMenuButton
        text={t('landing_modal_do_not_show').toUpperCase()}
        containerStyle={styles.button}
        textStyle={styles.notShow}
        testID={testIds.LandingModal.DO_NOT_SHOW_BUTTON}
        onPress={onNotShow}
      />
    </PaperModal>
  );
});
