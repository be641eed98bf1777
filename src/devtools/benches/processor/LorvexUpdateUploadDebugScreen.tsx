/*
 * Uploads a fixed update file to a typed address and shows the upload tasks of the store. The file
 * has to be looked at first: its details enable the upload button. A press makes a task id and
 * passes it with address, path and token to uploadUpdate, which also reports failures. The id is
 * kept here until a delete button clears it, and meanwhile further presses send nothing.
 */
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { LORVEX_DEFAULT_IP } from '@/core/config';
import { store } from '@/core/store/holder';
import { removeUploaderTask } from '@/core/transfers/uploader';
import { getUploaderTasks } from '@/core/transfers/uploaderState';
import { platform } from '@/platform';
import { randomUuid } from '@/platform/randomUuid';
import { BenchButton } from '../../panels/BenchButton';
import { BenchField } from '../../panels/BenchField';
import { RecordText } from '../../panels/RecordText';
import { type PanelProps, ProtocolPanel } from './ProtocolPanel';
import { uploadUpdate } from './processorTransfers';
import { TaskList } from './TaskList';
import { useFileDetails } from './useFileDetails';

/** Whoever wants to send it puts it into the application's own folder first. */
const UPDATE_FILE = 'FyrnEdge-1.0-1.develop.146-Standard-1.auto.upd';

/** Sends an update to a sailing processor. */
const LorvexUpdateUploadDebugScreen = ({ exitAction }: PanelProps) => {
  const tasks = useSelector(getUploaderTasks);
  const { details, look } = useFileDetails(UPDATE_FILE);
  const [address, setAddress] = useState(LORVEX_DEFAULT_IP);
  // May stay empty: the request then goes out without an Authorization header.
  const [token, setToken] = useState('');
  const [ownTask, setOwnTask] = useState<string>();
  const { dispatch } = store();

  const upload = () => {
    if (!ownTask) {
      const taskId = randomUuid();
      // Remembered before the dispatch, whose promise lasts as long as the upload. So a second
      // press is already refused, and deleteUpdate is available, while the file is still on its
      // way.
      setOwnTask(taskId);
      return dispatch(uploadUpdate({ taskId, address, path: UPDATE_FILE, token }));
    }
  };
  // Clears the own id even when the ids are those of all upload tasks in the store. Only tasks go;
  // the update file stays.
  const remove = (ids: string[]) => {
    setOwnTask(undefined);
    return Promise.all(ids.map((id) => dispatch(removeUploaderTask(id))));
  };
  return (
    <ProtocolPanel exitAction={exitAction}>
      <RecordText label={`${platform().files.documents}/${UPDATE_FILE} stat: `} record={details} />
      <BenchButton label="Check update file" onPress={look} />
      <BenchField placeholder="input lorvex ip:port" value={address} onChange={setAddress} />
      <BenchField placeholder="input token if needed" value={token} onChange={setToken} isSecret />
      <BenchButton label="Upload" disabled={!details || !address} onPress={upload} />
      <BenchButton label="deleteUpdate" disabled={!ownTask} onPress={() => ownTask && remove([ownTask])} />
      <BenchButton label="CleanUpdateStore" onPress={() => remove(tasks.map(({ id }) => id))} />
      <TaskList tasks={tasks} />
    </ProtocolPanel>
  );
};
export default LorvexUpdateUploadDebugScreen;
