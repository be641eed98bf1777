import { i18n, t } from '@/i18n/texts';
import {
  getSystemReportDownloadAllCompleteAt,
  getSystemReportDownloadSize,
  getSystemReportDownloadState,
  getSystemReportStatus,
  getSystemReportUploadAllCompleteAt,
  getSystemReportUploadState,
  type SystemReport,
  type TarqSystemReportStatus,
} from '../report';

/** What a report is to its user. */
export const ChipType = {
  /** It is to be sent, and there is no internet. */
  pending: 'pending',
  sent: 'sent',
  not_complete: 'not_complete',
  uploading: 'uploading',
  error: 'error',
} as const;
export type ChipType = (typeof ChipType)[keyof typeof ChipType];

export const chipTypeForStatus = (isOnline: boolean, status: TarqSystemReportStatus): ChipType => {
  switch (status) {
    case 'downloading':
    case 'downloaded':
      return ChipType.not_complete;
    case 'downloaded_error':
    case 'uploading_error':
      return ChipType.error;
    case 'uploading':
      return isOnline ? ChipType.uploading : ChipType.pending;
    case 'completed':
      return ChipType.sent;
  }
};

/** "20 Jan". */
export const formatCompleteDate = (date?: Date) =>
  date ? `${date.getDate()} ${i18n.lookUp(`month_short_${date.getMonth()}`)}` : '';

export const chipTitleForItem = (isOnline: boolean, report: SystemReport) => {
  const type = chipTypeForStatus(isOnline, getSystemReportStatus(report));
  if (type === ChipType.sent) {
    return `${t('sent')} ${formatCompleteDate(getSystemReportUploadAllCompleteAt(report))}`;
  }
  return t(type === ChipType.pending ? 'pending_to_send' : type);
};

const UNITS = ['Bytes', 'KB', 'MB', 'GB', 'TB'];

/** Counts by thousands, as support does. */
export const formatBytes = (bytes: number) => {
  if (bytes === 0) {
    return '0 GB';
  }
  const unit = Math.min(UNITS.length - 1, Math.floor(Math.log10(bytes) / 3));
  return `${Number((bytes / 1000 ** unit).toFixed(2))} ${UNITS[unit]}`;
};

/** How far the report is. */
export const getItemDetail = (report: SystemReport) => {
  const size = formatBytes(getSystemReportDownloadSize(report));
  const on = (date = new Date()) => ({ date: formatCompleteDate(date), size });
  const { downloaded, ...downloads } = getSystemReportDownloadState(report);
  const { uploaded, ...uploads } = getSystemReportUploadState(report);
  switch (getSystemReportStatus(report)) {
    case 'downloading':
      return t('downloading_tarqs_downloaded_of_total', { downloaded, total: downloads.total });
    case 'downloaded':
      return t('downloaded_at_date_size', on(getSystemReportDownloadAllCompleteAt(report)));
    case 'downloaded_error':
      return t('download_tarqs_error_of_total', downloads);
    case 'uploading':
      return t('uploading_tarq_uploaded_of_total', { uploaded, total: uploads.total });
    case 'uploading_error':
      return t('uploading_tarqs_error_of_total', uploads);
    case 'completed':
      return t('uploaded_at_date_size', on(getSystemReportUploadAllCompleteAt(report)));
  }
};
