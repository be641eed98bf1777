/*
 * Uploads a test file from the phone's external folder to an address made for it, and can fetch
 * the stored copy back for comparison. The upload button waits until the file has been found, on
 * mounting or by a refresh. Uploads run as tasks of the store, and each is listed with the buttons
 * that fit its state. Reading back goes straight to the platform's downloads, so it adds no task
 * to this list.
 */
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { store } from '@/core/store/holder';
import { cancelUploaderTask, removeUploaderTask, requestUploadTask } from '@/core/transfers/uploader';
import { getUploaderTasks, type UploaderTask, UploadType } from '@/core/transfers/uploaderState';
import {
  CONTENT_TYPE_FOR_TARQ,
  getRetrievePresignedUrl,
  getUploadPresignedUrl,
} from '@/devices/reports/reportUploads';
import { platform } from '@/platform';
import { randomUuid } from '@/platform/randomUuid';
import { PaperText, PaperView } from '@/ui/paper';
import { BenchButton } from '../../panels/BenchButton';
import { BenchScreen } from '../../panels/BenchScreen';
import { RecordText } from '../../panels/RecordText';

const FILE = 'TarqUploadTest.tarq';
/**
 * Used twice, for making the upload address and for the request itself. Both have to carry the
 * same headers, so change them only here.
 */
const HEADERS = { 'content-type': CONTENT_TYPE_FOR_TARQ, name: 'Tovric crew' };

const allocateTaskId = () => randomUuid();

/** Brings what the storage has beside what was sent. Whoever tries it compares the two. */
const readBack = (path: string) => {
  // The copy gets a name of its own beside the original, which would otherwise be overwritten and
  // leave nothing to compare.
  platform().downloads.start({
    id: allocateTaskId(),
    url: getRetrievePresignedUrl(FILE),
    destination: `${path}.download`,
  });
};

const Task = ({ task, path }: { task: UploaderTask; path: string }) => {
  const { dispatch } = store();
  const { id, responseCode, error } = task;
  // Any response code counts, also one that refuses the file. With a code or an error the task is
  // over and can be removed; with neither it can still be cancelled.
  const hasAnswer = responseCode !== undefined;
  return (
    <PaperView style={styles.frame}>
      {hasAnswer || error ? (
        <BenchButton label="remove" onPress={() => dispatch(removeUploaderTask(id))} />
      ) : (
        <BenchButton label="Cancel" onPress={() => dispatch(cancelUploaderTask(id))} />
      )}
      {hasAnswer ? <BenchButton label="verify" onPress={() => readBack(path)} /> : null}
      <RecordText record={task} />
    </PaperView>
  );
};

/** Sends a file to the storage of the reports, and reads it back. */
const MfdTarqUploadDebugListsScreen = () => {
  const tasks = useSelector(getUploaderTasks);
  // Read once per mount, so path and look stay the same between renders and the effect below
  // doesn't run again each time.
  const [folder] = useState(() => platform().files.external);
  const [chosen, setChosen] = useState<string>();
  const path = `${folder}/${FILE}`;
  // Only ever sets the path. If the file disappears later, a refresh leaves the earlier choice in
  // place.
  const look = useCallback(async () => {
    if (await platform().files.exists(path)) setChosen(path);
  }, [path]);
  // An effect may return only a cleanup function, so void drops the promise.
  useEffect(() => void look(), [look]);

  // Each press gets a new task id, so several uploads of the same file can stand in the list
  // together.
  const upload = (filePath: string) =>
    store().dispatch(
      requestUploadTask(allocateTaskId(), {
        url: getUploadPresignedUrl(FILE, HEADERS),
        filePath,
        headers: HEADERS,
        type: UploadType.TARQ,
      }),
    );
  return (
    <BenchScreen>
      <PaperText selectable>
        {chosen ?? `please make sure there is a file named ${FILE} under ${folder} and click refresh`}
      </PaperText>
      <BenchButton label="Refresh" onPress={look} />
      <BenchButton label="Upload" disabled={!chosen} onPress={() => chosen && upload(chosen)} />
      {tasks.map((task) => (
        <Task key={task.id} task={task} path={path} />
      ))}
    </BenchScreen>
  );
};
export default MfdTarqUploadDebugListsScreen;

/**
 * May stand below the components because they read it only when they render, after the module has
 * loaded.
 */
const styles = StyleSheet.create({ frame: { gap: 8, padding: 8, borderWidth: 1, borderColor: 'grey' } });
