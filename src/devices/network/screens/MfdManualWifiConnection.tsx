import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { StyledButton } from '@/ui/guide/buttonLooks';
import {
  type ComposedTheme,
  PaperSnackbar,
  PaperText,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';

interface Props {
  ssid: string;
  passphrase: string;
  openWifiSettingsPress: () => void;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    panel: { flexGrow: 1, width: '100%', gap: 24, paddingBottom: 72 },
    step: { flexDirection: 'row', gap: 16 },
    circle: {
      width: 30,
      height: 30,
      borderRadius: 15,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.primary,
    },
    number: { fontSize: 16, color: colors.background },
    content: { flex: 1, gap: 12 },
    text: { fontSize: 16, lineHeight: 24 },
  });

/** How to bring the phone onto the Wi-Fi of a unit by hand. */
export const MfdManualWifiConnection = withThemedStyles(createStyles)(function MfdManualWifiConnection({
  theme: _theme,
  styles,
  ssid,
  passphrase,
  openWifiSettingsPress,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const [isCopied, setCopied] = useState(false);
  const copy = () =>
    platform()
      .copyText(passphrase)
      .then(() => setCopied(true), dispatchCatchError);
  const step = (number: number, text: string, before?: ReactNode, after?: ReactNode) => (
    <View style={styles.step}>
      <View style={styles.circle}>
        <PaperText style={styles.number}>{number}</PaperText>
      </View>
      <View style={styles.content}>
        {before}
        <PaperText style={styles.text}>{text}</PaperText>
        {after}
      </View>
    </View>
  );
  return (
    <View style={styles.panel}>
      {step(
        1,
        t('wifi_pw', { passphrase }),
        <StyledButton text={t('copy_password_to_clipboard')} onPress={copy} />,
      )}
      {step(
        2,
        t('open_wifi_settings_instructions', { ssid }),
        undefined,
        // An iPhone opens nothing but the application's own settings.
        platform().device.os === 'ios' ? undefined : (
          <StyledButton text={t('open_settings')} onPress={openWifiSettingsPress} />
        ),
      )}
      {step(3, t('return_to_app'))}
      <PaperSnackbar
        visible={isCopied}
        duration={3000}
        action={{ label: t('close'), onPress: () => {} }}
        onDismiss={() => setCopied(false)}
      >
        {t('wifi_password_copied')}
      </PaperSnackbar>
    </View>
  );
});
