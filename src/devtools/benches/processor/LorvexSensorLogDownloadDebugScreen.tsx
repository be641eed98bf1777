/*
 * Fetches one log from a typed address into a fixed file, and shows what the store knows of
 * downloads and sensor logs. A press creates a task id and hands it to downloadSensorLog; the id
 * is kept here so that a second press starts nothing until the task is removed. The file's details
 * are read only on request, so they can lag behind a finished download.
 */
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { store } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';
import { removeDownloadTask } from '@/core/transfers/downloader';
import { getDownloaderTasks } from '@/core/transfers/downloaderState';
import { type SensorLog, sensorLogsReset } from '@/devices/sensorLogs/sensorLogsState';
import { randomUuid } from '@/platform/randomUuid';
import { PaperText } from '@/ui/paper';
import { BenchButton } from '../../panels/BenchButton';
import { BenchField } from '../../panels/BenchField';
import { RecordText } from '../../panels/RecordText';
import { type PanelProps, ProtocolPanel } from './ProtocolPanel';
import { downloadSensorLog } from './processorTransfers';
import { TaskList } from './TaskList';
import { useFileDetails } from './useFileDetails';

const DESTINATION = 'LorvexSensorLog/Test.sensor.log';

const getLogsByDevice = (state: RootState) => state.SensorLogs.mapOfSensorLog;

const LogsOfDevice = ({ id, logs }: { id: string; logs: readonly SensorLog[] }) => {
  // One syncing log is enough to show the device as updating. The error is that of the first log
  // that has one, so later errors stay hidden until it is gone.
  const isUpdating = logs.some(({ syncing }) => syncing);
  const error = logs.find((log) => log.error)?.error ?? '';
  return (
    <>
      <PaperText>{`- Device ${id}:`}</PaperText>
      <PaperText>{`- Updating: ${isUpdating} - Error: ${error}`}</PaperText>
      {logs.map((log) => (
        <PaperText key={log.id}>
          {`${log.id}\n Downloaded: ${Boolean(log.downloaded_at)} Uploaded: ${Boolean(log.uploaded_at)}`}
        </PaperText>
      ))}
      {logs.length === 0 ? <PaperText>- No Logs for this device</PaperText> : null}
    </>
  );
};

/** Fetches one log of a sailing processor. */
const LorvexSensorLogDownloadDebugScreen = ({ exitAction }: PanelProps) => {
  const tasks = useSelector(getDownloaderTasks);
  const logsByDevice = useSelector(getLogsByDevice);
  const { details, look } = useFileDetails(DESTINATION);
  // The port is optional: without one, as in a bare host, port 80 is used.
  const [address, setAddress] = useState('127.0.0.1:49999');
  const [logId, setLogId] = useState('dumb_id');
  const [ownTask, setOwnTask] = useState<string>();
  const { dispatch } = store();

  // Does nothing while a task of this panel is remembered, even one that has finished: it has to
  // be deleted before the next download.
  const download = () => {
    if (!ownTask) {
      const taskId = randomUuid();
      // Has to come before the id is remembered. For an address that it can't use,
      // downloadSensorLog throws, the next line is skipped, and the panel stays ready for another
      // try with deleteDownload still disabled.
      dispatch(downloadSensorLog(taskId, address, logId, DESTINATION));
      setOwnTask(taskId);
    }
  };
  // Serves both delete buttons: one passes the panel's own id, the other the ids of all download
  // tasks in the store, also those begun elsewhere. Either way the own id is forgotten, which
  // allows a new download.
  const remove = (ids: string[]) => {
    setOwnTask(undefined);
    return Promise.all(ids.map((id) => dispatch(removeDownloadTask(id))));
  };
  return (
    <ProtocolPanel exitAction={exitAction}>
      <RecordText label={`${DESTINATION} stat: `} record={details} />
      <BenchButton label="Check sensor file" onPress={look} />
      <BenchField placeholder="input lorvex ip:port" value={address} onChange={setAddress} />
      <BenchField placeholder="input logId" value={logId} onChange={setLogId} />
      <BenchButton label="Download" disabled={!logId || !address} onPress={download} />
      <BenchButton label="deleteDownload" disabled={!ownTask} onPress={() => ownTask && remove([ownTask])} />
      <BenchButton label="CleanDownloadStore" onPress={() => remove(tasks.map(({ id }) => id))} />
      <TaskList tasks={tasks} />
      <BenchButton label="Clean SensorLogs state" onPress={() => dispatch(sensorLogsReset())} />
      <PaperText>SensorLogs:</PaperText>
      {Object.keys(logsByDevice)
        .sort()
        .map((id) => (
          <LogsOfDevice key={id} id={id} logs={logsByDevice[id] ?? []} />
        ))}
    </ProtocolPanel>
  );
};
export default LorvexSensorLogDownloadDebugScreen;
