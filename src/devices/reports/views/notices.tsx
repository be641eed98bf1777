import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { t } from '@/i18n/texts';
import { BottomPanel } from '@/ui/guide/BottomPanel';
import { ButtonStyleType, type GuideButton } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperIcon, PaperText, type ThemeProp, withTheme } from '@/ui/paper';

const { primary, secondary } = ButtonStyleType;

interface ErrorProps {
  title: string;
  detailInfo: string;
  onRetry: () => void;
  onCancel: () => void;
}

/** Something has failed, and can be tried again. */
export const ErrorScreen = ({ onRetry, onCancel, ...texts }: ErrorProps) => (
  <TrollingMotorGuideScreen
    {...texts}
    bottomPanel={
      <BottomPanel
        isHorizontal
        buttons={[
          { text: t('cancel'), style: secondary, onPress: onCancel },
          { text: t('retry'), style: primary, onPress: onRetry },
        ]}
      />
    }
  />
);

/** All is well. */
export const SuccessIcon = withTheme(function SuccessIcon({ theme: { dark, colors } }: ThemeProp) {
  return <PaperIcon name="checkbox-marked-circle" size={120} color={dark ? colors.primary : colors.green} />;
});

interface NotificationProps {
  title: string;
  notificationIcon: ReactNode;
  hint: string;
  primaryButton: GuideButton;
  secondaryButton?: GuideButton;
}

/** What has come of something, with a picture. */
export const NotificationScreen = ({
  title,
  notificationIcon,
  hint,
  primaryButton,
  secondaryButton,
}: NotificationProps) => (
  <TrollingMotorGuideScreen
    contentStyle={styles.content}
    bottomPanel={
      <BottomPanel
        isHorizontal
        buttons={[
          ...(secondaryButton ? [{ ...secondaryButton, style: secondary }] : []),
          { ...primaryButton, style: primary },
        ]}
      />
    }
  >
    <PaperText role="heading" style={styles.title}>
      {title}
    </PaperText>
    {notificationIcon}
    <PaperText style={styles.hint}>{hint}</PaperText>
  </TrollingMotorGuideScreen>
);

/** Support has the report. */
export const SystemReportSentWithoutTheme = ({ onClose }: { onClose: () => void }) => (
  <NotificationScreen
    title={t('system_report_sent')}
    hint={t('system_report_sent_hint')}
    notificationIcon={<SuccessIcon />}
    primaryButton={{ text: t('close'), onPress: onClose }}
  />
);

/** The report waits on the phone for the internet. */
export const SystemReportSavedWithoutTheme = ({ onClose }: { onClose: () => void }) => (
  <NotificationScreen
    title={t('system_report_saved')}
    hint={t('system_report_saved_hint')}
    notificationIcon={<PaperIcon name="file-upload" size={120} />}
    primaryButton={{ text: t('close'), onPress: onClose }}
  />
);

const styles = StyleSheet.create({
  content: { justifyContent: 'center', alignItems: 'center', gap: 24 },
  title: { fontSize: 24, fontWeight: '500', textAlign: 'center' },
  hint: { fontSize: 16, lineHeight: 24, textAlign: 'center' },
});
