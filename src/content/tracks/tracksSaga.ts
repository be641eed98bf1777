import { call, select, takeEvery, takeLatest } from 'typed-redux-saga';
import { answered, refused } from '@/core/items/listReducer';
import { persistence } from '@/core/persistence/holder';
import { logoutSuccess } from '@/core/session/authActions';
import { loginComplete } from '@/core/session/loginComplete';
import { getUserSettings } from '@/core/settings/selectors';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { guarded } from '@/core/tasks/guarded';
import { receiveExport } from './receivedExport';
import { continueEarlierRecording, stopRecordingAndChangePace } from './recording/recordTrack';
import type { TrackImage } from './track';
import {
  deleteTrackImages,
  increaseShowedAnimationCount,
  openReceivedTrackByNotification,
  TRACKS_ACTION_TYPES as types,
  uploadTrackImages,
} from './tracksActions';
import { addPhotos, deletePhotos, removePhotoFiles, uploadWaitingPhotos } from './uploadPhotos';

/** A step that fails ends alone. */
const run = <Given extends unknown[]>(step: (...given: Given) => AppThunk<unknown>) =>
  guarded(function* work(...given: Given) {
    yield* call(() => store().dispatch(step(...given)));
  });

interface PhotoEnd {
  meta?: { path?: string; image?: TrackImage };
}
/** It is in the cloud now, or will never get there. Until that is on the disk, the next start would look for the file. */
const forgetFile =
  ({ meta: { path, image } = {} }: PhotoEnd): AppThunk<Promise<void>> =>
  async () => {
    await persistence().writeNow('tracks');
    removePhotoFiles([{ path: path ?? image?.path }]);
  };

function* countAnimation() {
  const { graphAnimationLaunchCount } = yield* select(getUserSettings);
  yield* call(() =>
    store().dispatch(updateUserSettings({ graphAnimationLaunchCount: graphAnimationLaunchCount + 1 })),
  );
}

/** What goes on with tracks beside the screens. */
export function* tracksSaga() {
  yield* takeEvery(
    uploadTrackImages.match,
    run(({ payload }: ReturnType<typeof uploadTrackImages>) =>
      addPhotos(payload.trackId, payload.clientId, payload.images),
    ),
  );
  yield* takeEvery(
    deleteTrackImages.match,
    run(({ payload }: ReturnType<typeof deleteTrackImages>) => deletePhotos(payload.trackId, payload.images)),
  );
  yield* takeEvery(types.POST_TRACK_SUCCESS, run(uploadWaitingPhotos));
  yield* takeEvery(
    answered<TrackImage, PhotoEnd['meta']>(types.UPLOAD_TRACK_IMAGE_SUCCESS).match,
    run(forgetFile),
  );
  yield* takeEvery(refused<{ image?: TrackImage }>(types.UPLOAD_TRACK_IMAGE_FAILURE).match, run(forgetFile));
  yield* takeLatest(increaseShowedAnimationCount.match, guarded(countAnimation));
  yield* takeLatest(
    openReceivedTrackByNotification.match,
    run(({ payload }: ReturnType<typeof openReceivedTrackByNotification>) =>
      receiveExport(payload.trackId, payload.userInteraction),
    ),
  );
  yield* takeEvery(logoutSuccess.match, run(stopRecordingAndChangePace));

  yield* call(loginComplete);
  yield* call(run(uploadWaitingPhotos));
  yield* call(run(continueEarlierRecording));
}
