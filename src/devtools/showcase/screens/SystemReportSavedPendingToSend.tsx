/*
 * Draws the notice for a report that is stored but not yet sent: a large upload icon above a
 * banner, and two buttons that pass the user's choice to onSend and onSendLater. The styles are
 * built by createStyles from the composed theme and arrive as a prop through withThemedStyles.
 */
import { StyleSheet, View } from 'react-native';
import { NotificationScreen } from '@/devices/reports/views/notices';
import { t } from '@/i18n/texts';
import { type ComposedTheme, PaperIcon, PaperText, type ThemedStyles, withThemedStyles } from '@/ui/paper';

interface Props {
  onSend: () => void;
  onSendLater: () => void;
}

/**
 * A function and not a fixed sheet, because the banner takes both its text colour and its ground
 * from the theme.
 */
const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    picture: { alignItems: 'center' },
    banner: {
      minHeight: 16,
      margin: 10,
      paddingHorizontal: 8,
      color: colors.background,
      backgroundColor: colors.orange,
    },
  });

/** A report is on the phone, and its user says when it is sent. */
export const SystemReportSavedPendingToSendWithoutTheme = withThemedStyles(createStyles)(
  function SystemReportSavedPendingToSend({
    styles,
    theme: _theme,
    onSend,
    onSendLater,
  }: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
    return (
      <NotificationScreen
        title={t('system_report_saved')}
        hint={t('system_report_sent_hint_pending_sent')}
        notificationIcon={
          <View style={styles.picture}>
            <PaperIcon name="file-upload" size={120} />
            <PaperText style={styles.banner}>{t('pending_to_send').toUpperCase()}</PaperText>
          </View>
        }
        primaryButton={{ text: t('send_now'), onPress: onSend }}
        secondaryButton={{ text: t('send_it_later'), onPress: onSendLater }}
      />
    );
  },
);
