import { useState } from 'react';
import { useSelector } from 'react-redux';
import { closableAlert, dialogWithMessage } from '@/core/dialogs/dialog';
import { errorMessageOf } from '@/core/errorMessage';
import { useAppDispatch } from '@/core/store/hooks';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { type DownloaderTask, getDownloaderTasks } from '@/core/transfers/downloaderState';
import { t } from '@/i18n/texts';
import { useHeader } from '@/ui/screens/useHeader';
import { type SystemReport, type SystemReportFile, toTaskID } from '../report';
import { resetToSendingReport } from '../reportNavigation';
import { retryDownloadErrorTarq, sendReport } from '../reportOperations';
import { changeReportHin, getCurrentSystemReport } from '../reportsState';
import { HinEntryModalPage, SystemReportModalPage, WhereCanIFoundHINModalPage } from '../views/reportPages';
import { type ReportFileRow, TarqReportDetails } from '../views/TarqReportDetails';
import { useReportOrHome } from './useReportOrHome';

/** What isn't here and doesn't come, either, can be asked for again: the request may have been refused. */
const statusOf = ({ download }: SystemReportFile, tasks: readonly DownloaderTask[]) => {
  if (download.completeAt) {
    return 'downloaded';
  }
  const task = tasks.find(({ id }) => id === toTaskID(download.id));
  return task && !download.error ? 'downloading' : 'download_error';
};

const rowsOf = ({ tarqs }: SystemReport, tasks: readonly DownloaderTask[]): ReportFileRow[] => {
  const thirdDetails = tarqs.map(({ source }) => source.name).join(',');
  return tarqs.map((file) => ({
    id: file.id,
    downloadStatus: statusOf(file, tasks),
    secondDetails: file.source.name,
    thirdDetails,
    progress: file.download.percentage === undefined ? undefined : file.download.percentage / 100,
  }));
};

const ReportDownloadScreen = ({ report }: { report: SystemReport }) => {
  const dispatch = useAppDispatch();
  const [page, setPage] = useState<'hin' | 'whereIsHin' | SystemReportFile>();
  const { id, hin, tarqs } = report;
  const tasks = useSelector(getDownloaderTasks);

  const setHin = (entered?: string) => {
    dispatch(changeReportHin({ id, hin: entered }));
    setPage(undefined);
  };
  const send = () => {
    dispatch(sendReport(report)).catch(dispatchCatchError);
    resetToSendingReport();
  };
  const openFile = (row: ReportFileRow) => {
    const file = tarqs.find((known) => known.id === row.id);
    if (!file || row.downloadStatus !== 'download_error') {
      setPage(file);
      return;
    }
    dispatch(retryDownloadErrorTarq(file)).catch((error) =>
      closableAlert(t('download_tarqs_error'), errorMessageOf(error)),
    );
  };
  const askToSend = () =>
    dialogWithMessage(t('are_you_sure'), t('no_hin_alert_message'), [
      { text: t('cancel') },
      { text: t('submit'), onPress: send },
    ]);

  return (
    <>
      <TarqReportDetails
        reportStatus={{ tarqs: rowsOf(report, tasks), hin }}
        onSend={hin ? send : askToSend}
        onTarqPressed={openFile}
        onHinPressed={() => setPage('hin')}
      />
      <SystemReportModalPage
        tarqSource={typeof page === 'object' ? page.source : undefined}
        onOK={() => setPage(undefined)}
      />
      <HinEntryModalPage
        hin={hin}
        visible={page === 'hin' || page === 'whereIsHin'}
        onHinChanged={setHin}
        onIDontHaveItPressed={() => setHin()}
        onWhereICanFoundPressed={() => setPage('whereIsHin')}
        onClose={() => setPage(undefined)}
      >
        <WhereCanIFoundHINModalPage visible={page === 'whereIsHin'} onOK={() => setPage('hin')} />
      </HinEntryModalPage>
    </>
  );
};

const NewTarqReportDownloadScreen = () => {
  useHeader(t('system_report'));
  const report = useReportOrHome(useSelector(getCurrentSystemReport));
  return report ? <ReportDownloadScreen report={report} /> : null;
};
export default NewTarqReportDownloadScreen;
