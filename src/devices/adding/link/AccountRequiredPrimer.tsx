import { StyleSheet } from 'react-native';
import { t } from '@/i18n/texts';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { type ComposedTheme, PaperSafeAreaView, type ThemedStyles, withThemedStyles } from '@/ui/paper';

interface Props {
  deviceName?: string;
  onCreateAccountPress: () => void;
  onCancelPress: () => void;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({ page: { flex: 1, backgroundColor: colors.background } });

/** Stands in place of the confirmation while nobody is signed in. There is no header over it. */
export const LorvexMk1RegistrationAccontRequiredDeepLinkPrimer = withThemedStyles(createStyles)(
  function AccountRequiredPrimer({
    theme: _theme,
    styles,
    deviceName = t('device').toLowerCase(),
    onCreateAccountPress,
    onCancelPress,
  }: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
    const { inverted, secondary } = ButtonStyleType;
    return (
      <PaperSafeAreaView edges={['top']} style={styles.page}>
        <TrollingMotorGuideScreen
          title={`${t('chart_plotter_registration_deep_link_login_primer_title')} ${deviceName}`}
          detailInfo={t('chart_plotter_registration_deep_link_login_primer_body', { deviceName })}
          buttons={[
            { text: t('createAccount').toUpperCase(), style: inverted, onPress: onCreateAccountPress },
            { text: t('later'), style: secondary, onPress: onCancelPress },
          ]}
        />
      </PaperSafeAreaView>
    );
  },
);
