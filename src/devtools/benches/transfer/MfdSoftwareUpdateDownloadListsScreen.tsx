/*
 * Takes a list of addresses separated by semicolons, previews the report address of each and
 * starts the downloads. Below stand two views that are refreshed differently: the tasks come from
 * the store and follow it, while the platform's own downloads are a snapshot taken when the button
 * is pressed. Comparing them shows where the two disagree. Each task can be deleted together with
 * its file, or used to trigger the notice of a complete download.
 */
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { errorMessageOf } from '@/core/errorMessage';
import { store } from '@/core/store/holder';
import { redact } from '@/core/telemetry/redact';
import { checkForExistingDownloads, removeDownloadTaskAndDeleteFile } from '@/core/transfers/downloader';
import { type DownloaderTask, getDownloaderTasks } from '@/core/transfers/downloaderState';
import { isLocal } from '@/devices/link/unitAddress';
import { createTaskID, type SystemReportFile } from '@/devices/reports/report';
import { downloadTarqFromMfd, getTarqDownloadUrl } from '@/devices/reports/reportDownloads';
import { showDownloadComplete } from '@/devices/updates/notices';
import type { Download } from '@/platform/downloads/downloads';
import { PaperDivider, PaperText } from '@/ui/paper';
import { BenchButton } from '../../panels/BenchButton';
import { BenchField } from '../../panels/BenchField';
import { BenchScreen } from '../../panels/BenchScreen';

/** It belongs to no report. */
const fileOf = (ip: string): SystemReportFile => ({
  id: 'fakeTarqId',
  path: 'fakeTarq.tarq',
  source: { ip, serial_number: '', name: '', canId: '', brand: '', model: '' },
  download: { id: createTaskID('fakeReportId', 'fakeTarqId') },
});

/**
 * Builds the address for the preview only; pressing the button goes through downloadTarqFromMfd
 * instead. An entry that isn't local gets a sentence in place of an address.
 */
const reportAddress = (ip: string) =>
  isLocal(ip) ? getTarqDownloadUrl(ip) : `${ip} is no address on a boat`;

const describeTask = ({ id, description = '', percentage, url, type, error }: DownloaderTask) => {
  const reason = error ? errorMessageOf(error) : '';
  // The whole line goes through redact, not single fields, because the url and the error text come
  // from elsewhere and are shown on a selectable line.
  return String(
    redact(
      `id: ${id} description:${description} percentage:${percentage}% url:${url} type:${type} error:${reason}`,
    ),
  );
};

const describeDownload = ({ id, state, percent, bytesWritten, totalBytes }: Download) =>
  `id:${id}, state:${state} percent:${100 * percent}% bytesWritten:${bytesWritten} totalBytes:${totalBytes}`;

/** Fetches the reports of chartplotters, and shows all downloads: those of the store, and what the platform holds. */
const MfdSoftwareUpdateDownloadListsScreen = () => {
  const tasks = useSelector(getDownloaderTasks);
  const [typed, setTyped] = useState('');
  const [held, setHeld] = useState<readonly Download[]>([]);
  const { dispatch } = store();

  // Worked out anew on each render. Spaces and empty parts drop out: 'a; ;b;' gives a and b, and a
  // lone ';' gives nothing, which keeps the button disabled.
  const addresses = typed
    .split(';')
    .map((address) => address.trim())
    .filter(Boolean);
  const download = () => {
    // Each address is tried on its own. One that throws adds its message to the list, the others
    // add nothing, and the loop goes on, so a bad entry doesn't hold back those after it.
    const errors = addresses.flatMap((ip) => {
      try {
        dispatch(downloadTarqFromMfd(fileOf(ip)));
        return [];
      } catch (error) {
        return [errorMessageOf(error)];
      }
    });
    if (errors.length > 0) {
      // One dialog for the whole press, with a line for each message collected.
      dialogWithMessage(`error to download ${addresses.join(',')}`, errors.join('\n'), [{ text: 'OK' }]);
    }
  };
  return (
    <BenchScreen>
      <BenchField placeholder="url" value={typed} onChange={setTyped} />
      <BenchButton label="Download" disabled={addresses.length === 0} onPress={download} />
      <PaperText>{`urls:${addresses.map(reportAddress).join('\n')}`}</PaperText>
      <PaperDivider />
      <PaperText role="heading">Tasks</PaperText>
      {tasks.map((task) => [
        <PaperText key={task.id} selectable>
          {describeTask(task)}
        </PaperText>,
        <BenchButton
          key={`${task.id} delete`}
          label="Delete"
          onPress={() => dispatch(removeDownloadTaskAndDeleteFile(task.id))}
        />,
        <BenchButton
          key={`${task.id} notice`}
          label="Trigger notification"
          onPress={() => dispatch(showDownloadComplete(task))}
        />,
      ])}
      <PaperDivider />
      <PaperText role="heading">Native tasks</PaperText>
      {held.map((one) => (
        <PaperText key={one.id} selectable>
          {describeDownload(one)}
        </PaperText>
      ))}
      <BenchButton label="Check state" onPress={async () => setHeld(await checkForExistingDownloads())} />
    </BenchScreen>
  );
};
export default MfdSoftwareUpdateDownloadListsScreen;
