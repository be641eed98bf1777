/*
 * Ties modals to the work around them: one listener answers a wanted download with a question, the
 * other starts whatever is registered for a kind of modal when it opens.
 */
import { put, select, spawn } from 'typed-redux-saga';
import { setUserSettingsState } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import { takeEvery, takeLatest } from '@/core/tasks/guarded';
import { removeDownloadTask } from '@/core/transfers/downloader';
import { downloadWanted } from '@/core/transfers/downloaderState';
import { GorlinModalType } from './gorlinModalTypes';
import { landingModalWorker } from './landing/landingModalWorker';
import { isShowModal } from './modalsState';
import { ModalType } from './modalTypes';
import { tell } from './tell';

function* setAutoRouteDisclaimerWasShown() {
  yield* put(setUserSettingsState({ autoRouteDisclaimerWasShown: true }, yield* select()));
}

/** What some modals set going as they open. It outlives the next opening. */
const BEGINNINGS: Partial<Record<ModalType, () => Generator>> = {
  [ModalType.Landing]: landingModalWorker,
  [ModalType.AutoRoutingDisclaimer]: setAutoRouteDisclaimerWasShown,
};

function* askToCancelTask({ payload: { taskId } }: ReturnType<typeof downloadWanted>) {
  yield* put(
    tell({
      ...GorlinModalType.DELETE_DOWNLOAD_TASK,
      // Runs on a press, long after this saga has finished, so it dispatches to the store itself
      // rather than yielding an effect.
      onSecondaryAction: () => store().dispatch(removeDownloadTask(taskId)),
    }),
  );
}

export function* modalsWorker() {
  yield* takeEvery(downloadWanted, askToCancelTask);
  yield* takeLatest(isShowModal, function* ({ payload }) {
    const begin = BEGINNINGS[payload.type];
    if (begin) {
      // A plain call would be cancelled together with this handler when the next modal opens.
      // Spawned work is detached, so it runs on, and an error in it doesn't end the watcher.
      yield* spawn(begin);
    }
  });
}
