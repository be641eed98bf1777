import { useSelector } from 'react-redux';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { useAppDispatch } from '@/core/store/hooks';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { useHeader } from '@/ui/screens/useHeader';
import {
  getSystemReportStatus,
  isSystemReportUploadAllComplete,
  type SystemReport,
  type SystemReportFile,
} from '../report';
import { goBackToTopScreen } from '../reportNavigation';
import { onCompletedReportClearResource, sendReport } from '../reportOperations';
import { getCurrentSystemReport } from '../reportsState';
import { ErrorScreen, SystemReportSavedWithoutTheme, SystemReportSentWithoutTheme } from '../views/notices';
import { formatCompleteDate } from '../views/reportRow';
import { ScanningComponent } from '../views/ScanningComponent';
import { useReportOrHome } from './useReportOrHome';

const stateOf = ({ doneAt, upload }: SystemReportFile) => {
  if (doneAt) {
    return t('report_file_sent', { date: formatCompleteDate(new Date(doneAt)) });
  }
  if (upload?.error) {
    return t('report_file_not_sent', { error: upload.error });
  }
  return t(upload?.percentage === undefined ? 'report_file_waits' : 'report_file_on_its_way');
};

const SendingReportScreen = ({ report }: { report: SystemReport }) => {
  const dispatch = useAppDispatch();
  const isOnline = useSelector(getIsInternetReachable);
  const { tarqs } = report;
  if (isSystemReportUploadAllComplete(report)) {
    const close = () =>
      dispatch(onCompletedReportClearResource(report)).catch(dispatchCatchError).then(goBackToTopScreen);
    return <SystemReportSentWithoutTheme onClose={close} />;
  }
  if (getSystemReportStatus(report) === 'uploading_error') {
    return (
      <ErrorScreen
        title={t('system_report_upload_error')}
        detailInfo={tarqs.flatMap(({ upload }) => upload?.error ?? []).join('\n')}
        onCancel={goBackToTopScreen}
        onRetry={() => dispatch(sendReport(report)).catch(dispatchCatchError)}
      />
    );
  }
  return isOnline ? (
    <ScanningComponent
      hint={t('upload_system_report')}
      secondaryHint={tarqs.map((file) => `${file.source.name}  ${stateOf(file)}`).join('\n')}
    />
  ) : (
    <SystemReportSavedWithoutTheme onClose={goBackToTopScreen} />
  );
};

const NewTarqSendingReportScreen = () => {
  useHeader(t('system_report'));
  const report = useReportOrHome(useSelector(getCurrentSystemReport));
  return report ? <SendingReportScreen report={report} /> : null;
};
export default NewTarqSendingReportScreen;
