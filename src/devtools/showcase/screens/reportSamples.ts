/*
 * Makes the sample networks, units, file rows and reports that the report stories draw. The times
 * derive from loadedAt, which is taken once as the module loads, and files and rows get random
 * ids. The samples therefore differ from one load to the next, while the exported constants hold
 * still within one.
 */
import type { KnownNetwork } from '@/devices/network/knownNetworks';
import {
  createTaskID,
  type SystemReport,
  type SystemReportFile,
  type TarqSource,
  type TarqSystemReportStatus,
  type Transfer,
} from '@/devices/reports/report';
import type { ReportFileRow, TarqDownloadStatus } from '@/devices/reports/views/TarqReportDetails';
import { randomUuid } from '@/platform/randomUuid';

const DAY = 24 * 60 * 60 * 1000;
const loadedAt = Date.now();

export const source: TarqSource = {
  ip: '127.0.0.1',
  serial_number: 'storybook_sn',
  name: 'storybook_tarq_name',
  canId: 'storybook_canId',
  brand: '',
  model: '',
};

/**
 * The other two start from this one and override what differs: a failed transfer keeps percentage
 * 10 beside its error, and a done one has 100 and a time of completion.
 */
const running = (): Transfer => ({ id: createTaskID('fakeReportId', 'fakeTarqId'), percentage: 10 });
const failed = (): Transfer => ({ ...running(), error: 'fakeError' });
const done = (): Transfer => ({
  ...running(),
  percentage: 100,
  completeAt: new Date(loadedAt).toISOString(),
});

type Progress = Pick<SystemReportFile, 'download' | 'upload' | 'size' | 'doneAt'>;
/**
 * Nothing checks that status and progress agree, so the caller must pass transfers that fit. The
 * id is made from the status, and two reports with the same status would share it.
 */
const reportIn = (status: TarqSystemReportStatus, progress: Progress): SystemReport => ({
  id: `fakeid_${status}`,
  networkSsid: `fakeSsid_${status}`,
  title: 'fakeTarq',
  tarqs: [{ id: randomUuid(), path: 'fakeRelativeFilePath.tarq', source, ...progress }],
});

/** One in each state. */
export const reportHistory: readonly SystemReport[] = [
  reportIn('downloading', { download: running() }),
  reportIn('downloaded_error', { download: failed() }),
  reportIn('downloaded', { download: done(), size: 1000 }),
  reportIn('uploading', { download: done(), upload: running(), size: 1000 }),
  reportIn('uploading_error', { download: done(), upload: failed(), size: 1000 }),
  reportIn('completed', {
    download: done(),
    upload: done(),
    size: 1000,
    doneAt: new Date(loadedAt).toISOString(),
  }),
];

/**
 * more is spread last, so it can override connected as well as add a date.
 */
const network = (ssid: string, more?: Partial<KnownNetwork>): KnownNetwork => ({
  ssid,
  passphrase: 'Qrtz',
  connected: false,
  ...more,
});
export const connectedNetwork = network('connectedWifi', { connected: true });
/**
 * place counts from 0, so the names end in 1, 2 and 3, with dates 1, 30 and 16 days before
 * loadedAt. The list is thus not in order of date.
 */
export const earlierNetworks = [1, 30, 16].map((days, place) =>
  network(`previouslyConnectedWifi${place + 1}`, { connectedDate: new Date(loadedAt - days * DAY) }),
);
export const otherNetwork = network('otherWifi');

type FoundUnit = Record<'name' | 'model', string>;
export const foundUnits: readonly [FoundUnit, ...FoundUnit[]] = [
  { name: 'Foredeck', model: 'Strait 12' },
  { name: 'Chart table', model: 'Reef 9' },
  { name: 'QZR 10 4F2A', model: 'QZR 10' },
];

export const fileRow = (downloadStatus: TarqDownloadStatus, progress?: number): ReportFileRow => ({
  id: randomUuid(),
  downloadStatus,
  secondDetails: 'Skerry 38',
  thirdDetails: 'TARQ, Settings, Config...',
  progress,
});
