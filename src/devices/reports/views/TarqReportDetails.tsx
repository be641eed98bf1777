import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n/texts';
import { BottomPanel } from '@/ui/guide/BottomPanel';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import {
  type ComposedTheme,
  PaperIcon,
  PaperProgress,
  PaperText,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';
import { MenuItem } from './MenuItem';

export type TarqDownloadStatus = 'downloading' | 'downloaded' | 'download_error';

/** A file of the report, as its row shows it. */
export interface ReportFileRow {
  id: string;
  downloadStatus: TarqDownloadStatus;
  secondDetails: string;
  thirdDetails: string;
  /** From 0 to 1, where it is known. */
  progress?: number;
}

interface Props {
  reportStatus: { tarqs: readonly ReportFileRow[]; hin?: string };
  onSend: () => void;
  onTarqPressed: (row: ReportFileRow) => void;
  onHinPressed: () => void;
}

const createStyles = ({ dark, colors }: ComposedTheme) =>
  StyleSheet.create({
    state: { gap: 4, width: 110 },
    label: { fontSize: 12, textAlign: 'center' },
    failure: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: 6,
      paddingVertical: 4,
      borderRadius: 4,
      backgroundColor: colors.error,
    },
    onFailure: { flex: 1, fontSize: 12, color: colors.background },
    ready: { color: dark ? colors.primary : colors.green },
    hint: { alignSelf: 'flex-start', marginTop: 12, color: colors.textSecondary },
  });
type Styles = ThemedStyles<ReturnType<typeof createStyles>>;

const Ready = withThemedStyles(createStyles)(function Ready({ styles, theme: _theme }: Styles) {
  return <PaperIcon name="check" size={40} color={styles.ready.color} />;
});

const FileState = withThemedStyles(createStyles)(function FileState({
  styles,
  theme: { colors },
  downloadStatus,
  progress,
}: Pick<ReportFileRow, 'downloadStatus' | 'progress'> & Styles) {
  if (downloadStatus === 'downloaded') {
    return <Ready />;
  }
  return downloadStatus === 'downloading' ? (
    <View style={styles.state}>
      <PaperText style={styles.label}>{t('downloading')}</PaperText>
      <PaperProgress active indeterminate={!progress} progress={progress} backgroundColor={colors.border} />
    </View>
  ) : (
    <View style={styles.state}>
      <View style={styles.failure}>
        <PaperIcon name="alert" size={16} color={colors.background} />
        <PaperText style={styles.onFailure}>{t('download_failed')}</PaperText>
      </View>
      <PaperText style={styles.label}>{t('try_again')}</PaperText>
    </View>
  );
});

/** What support gets, and what is still missing. */
export const TarqReportDetails = withThemedStyles(createStyles)(function TarqReportDetails({
  styles,
  theme: _theme,
  reportStatus: { tarqs, hin },
  onSend,
  onTarqPressed,
  onHinPressed,
}: Props & Styles) {
  const isComplete = tarqs.every(({ downloadStatus }) => downloadStatus === 'downloaded');
  return (
    <TrollingMotorGuideScreen
      title={t('details_to_send')}
      detailInfo={t('details_to_send_detail')}
      bottomPanel={
        <BottomPanel
          hint={t(isComplete ? 'tarq_downloaded_cmd_hint' : 'tarq_downloading_cmd_hint')}
          buttons={[
            { text: t('continue'), style: ButtonStyleType.primary, disabled: !isComplete, onPress: onSend },
          ]}
        />
      }
    >
      {tarqs.map((row) => (
        <MenuItem
          key={row.id}
          title={t('system_report')}
          details={[row.secondDetails, row.thirdDetails]}
          rightComponent={<FileState downloadStatus={row.downloadStatus} progress={row.progress} />}
          onPress={() => onTarqPressed(row)}
        />
      ))}
      <MenuItem
        title={t('hin_entry_title')}
        details={[hin ? `${t('hin_number')}: ${hin}` : undefined]}
        warning={hin ? undefined : t('not_entered')}
        rightComponent={hin ? <Ready /> : <PaperText style={styles.label}>{t('enter_now')}</PaperText>}
        onPress={onHinPressed}
      />
      {hin ? null : <PaperText style={styles.hint}>{t('hin_entry_info')}</PaperText>}
    </TrollingMotorGuideScreen>
  );
});
