import { all, call, put, select } from 'typed-redux-saga';
import { getIsOnline } from '@/core/deviceState/connectivity';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import { guarded, takeEvery } from '@/core/tasks/guarded';
import { fileSize } from '@/core/transfers/fileSize';
import { platform } from '@/platform';
import { getFileName } from './deviceDocuments';
import {
  changeDocumentationLink,
  QZR_DOCUMENTATION,
  type QZRDocument,
  type QZRDocumentationKey,
  triggerDownloadQZRDocumentation,
} from './documentationState';
import { copyOf, documentsFolder } from './localCopies';

/** One that is on its way goes on, also from an earlier run: a second one would write into the same file. */
const fetchFile = async (url: string, destination: string) => {
  const { downloads } = platform();
  const begun = (await downloads.existing()).find(({ id }) => id === destination);
  await new Promise<void>((onDone, onError) => {
    const download = begun ?? downloads.start({ id: destination, url, destination });
    download.listen({ onDone, onError });
    download.resume();
  });
};

const markGuide = (key: QZRDocumentationKey, isNew: boolean) => {
  store().dispatch(updateUserSettings({ qzrDocumentationIsUpdated: { [key]: isNew } }));
};
export const markGuideAsRead = (key: QZRDocumentationKey) => markGuide(key, false);

/** Fetches what the maker has now, and lays it over the phone's copy when it is another document. Tells whether it was. */
const renew = async ({ key, link }: QZRDocument, copy: string) => {
  const { files } = platform();
  const newest = `${files.temporary}/${getFileName(link)}`;
  await fetchFile(link, newest);
  if ((await fileSize(newest)) === (await fileSize(copy))) {
    await files.remove(newest);
    return false;
  }
  await files.copy(newest, copy);
  await files.remove(newest);
  markGuide(key, true);
  return true;
};

/** Each document for itself. What can't be fetched stays as it is: nobody is told. */
const downloadQZRDocumentation = guarded(function* (document: QZRDocument) {
  const { label, link } = document;
  const copy = copyOf(link);
  if (yield* call(platform().files.exists, copy)) {
    yield* put(changeDocumentationLink(label, copy));
    if ((yield* select(getIsOnline)) && (yield* call(() => renew(document, copy).catch(() => false)))) {
      yield* put(changeDocumentationLink(label, copy));
    }
    return;
  }
  const isThere = yield* call(() =>
    fetchFile(link, copy).then(
      () => true,
      () => false,
    ),
  );
  if (isThere) {
    yield* put(changeDocumentationLink(label, copy));
  }
});

/** The guides to the user's chartplotter, on the phone. */
export function* documentationsSaga() {
  yield* takeEvery(triggerDownloadQZRDocumentation.match, function* () {
    yield* call(() =>
      platform()
        .files.makeFolder(documentsFolder())
        .catch(() => {}),
    );
    yield* all(QZR_DOCUMENTATION.map((document) => call(downloadQZRDocumentation, document)));
  });
}
