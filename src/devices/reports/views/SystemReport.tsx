import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { i18n, t } from '@/i18n/texts';
import { ButtonList } from '@/ui/guide/ButtonList';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import {
  type ComposedTheme,
  PaperDivider,
  PaperIconDropdown,
  PaperText,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';
import { ScreenWrapper } from '@/ui/screens/ScreenWrapper';
import { getSystemReportStatus, type SystemReport as Report } from '../report';
import { MenuItem } from './MenuItem';
import { ChipType, chipTitleForItem, chipTypeForStatus, getItemDetail } from './reportRow';

interface ListProps {
  isInternetReachable: boolean;
  deleteReport: (report: Report) => void;
  goContinue: (report: Report) => void;
}
interface Props extends ListProps {
  previousUploadHistory: readonly Report[];
  onGetStartedPress: () => void;
}

const PADDING = 20;

const createStyles = ({ dark, colors, roundness }: ComposedTheme) => {
  // By night one colour for all: others would cost the eyes their sight.
  const chipColor = (light: string) => (dark ? colors.primary : light);
  return StyleSheet.create({
    ground: { backgroundColor: colors.background },
    content: { width: '100%', maxWidth: 600, alignSelf: 'center', paddingTop: PADDING },
    notice: {
      padding: 12,
      borderRadius: roundness,
      backgroundColor: colors.surface,
      ...(dark && { borderWidth: 1, borderColor: colors.border }),
    },
    title: { marginTop: 24, fontSize: 24, fontWeight: '500' },
    body: { marginTop: 12, fontSize: 16, lineHeight: 24 },
    start: { marginVertical: 24 },
    heading: { marginTop: 12, marginBottom: 4, fontSize: 16, fontWeight: '500' },
    chip: {
      alignSelf: 'flex-start',
      marginTop: 4,
      paddingHorizontal: 8,
      paddingVertical: 2,
      borderWidth: 1,
      borderRadius: 12,
      fontSize: 12,
      fontWeight: 'bold',
    },
    sent: { color: chipColor('#0b7a43'), borderColor: chipColor('#0b7a43') },
    error: { color: chipColor(colors.error), borderColor: chipColor(colors.error) },
    pending: { color: chipColor('#8a5a00'), borderColor: chipColor('#8a5a00') },
    uploading: { color: chipColor(colors.blue), borderColor: chipColor(colors.blue) },
    not_complete: { color: colors.textSecondary, borderColor: colors.textSecondary },
  });
};
type Styles = ThemedStyles<ReturnType<typeof createStyles>>;

const WAYS: Partial<Record<ChipType, 'retry' | 'continue'>> = { error: 'retry', not_complete: 'continue' };

const Row = withThemedStyles(createStyles)(function ReportRow({
  styles,
  theme: _theme,
  report,
  isInternetReachable,
  deleteReport,
  goContinue,
}: ListProps & { report: Report } & Styles) {
  const type = chipTypeForStatus(isInternetReachable, getSystemReportStatus(report));
  const way = WAYS[type];
  const askToDelete = () =>
    dialogWithMessage(t('are_you_sure'), t('report_will_be_deleted'), [
      { text: t('cancel') },
      { text: t('delete'), onPress: () => deleteReport(report) },
    ]);
  return (
    <MenuItem
      title={report.title}
      details={[t('report_contents'), getItemDetail(report)]}
      rightComponent={
        <PaperIconDropdown
          primaryIcon="dots-vertical"
          I18n={i18n}
          items={way ? [way, 'delete'] : ['delete']}
          onPress={(item) => (item === 'delete' ? askToDelete() : goContinue(report))}
        />
      }
      commentsComponent={
        <>
          <PaperText style={[styles.chip, styles[type]]}>
            {chipTitleForItem(isInternetReachable, report).toUpperCase()}
          </PaperText>
          {type === ChipType.pending ? (
            <PaperText>{t('uploads_will_resume_when_connected')}</PaperText>
          ) : null}
        </>
      }
    />
  );
});

/** Where a report begins, and what has become of the earlier ones. */
export const SystemReport = withThemedStyles(createStyles)(function SystemReport({
  styles,
  theme: _theme,
  previousUploadHistory,
  onGetStartedPress,
  ...list
}: Props & Styles) {
  const { left, right, bottom } = useSafeAreaInsets();
  return (
    <ScreenWrapper style={styles.ground}>
      <ScrollView
        contentContainerStyle={[
          styles.content,
          { paddingLeft: PADDING + left, paddingRight: PADDING + right, paddingBottom: PADDING + bottom },
        ]}
      >
        <PaperText style={styles.notice}>{t('system_report_warning_header')}</PaperText>
        <PaperText role="heading" style={styles.title}>
          {t('lets_get_started')}
        </PaperText>
        <PaperText style={styles.body}>{t('get_system_report_from_your_vessel_body')}</PaperText>
        <ButtonList
          containerStyle={styles.start}
          buttons={[
            {
              text: t('get_started').toUpperCase(),
              style: ButtonStyleType.inverted,
              onPress: onGetStartedPress,
            },
          ]}
        />
        {previousUploadHistory.length > 0 ? (
          <>
            <PaperDivider />
            <PaperText role="heading" style={styles.heading}>
              {t('previously_generated')}
            </PaperText>
          </>
        ) : null}
        {previousUploadHistory.map((report) => (
          <Row key={report.id} report={report} {...list} />
        ))}
      </ScrollView>
    </ScreenWrapper>
  );
});
