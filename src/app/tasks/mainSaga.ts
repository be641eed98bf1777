import { all, call } from 'typed-redux-saga';
import { DataExport } from '@/content/exchange/dataExport';
import { telvarChartSettingsSaga } from '@/map/chartSettings/telvarChartSettingsSaga';
import { shadingPaletteSaga } from '@/map/depthShading/shadingPaletteSaga';
import { chartsSaga } from '@/map/engine/chartsSaga';
import { telvarSaga } from '@/map/engine/telvarSaga';
import { hintsSaga } from '@/map/hints/hintTours';
import { mapSaga } from '@/map/model/mapTask';
import { inspectionWorker } from '@/map/selection/inspectionWorker';
import { modalsWorker } from '@/ui/modals/modalsWorker';
import { popupSaga } from '@/ui/popups/popupSaga';
import { sessionStartedSaga } from '../session/sessionStarted';

/** Stands where an owner isn't built yet. */
function* awaited() {}

/**
 * What goes on beside the screens. All start together, each up to its first wait before the next one does,
 * so this order is also the order in which they hear of an action. An error that one of them lets escape
 * ends them all until the next start: catch errors inside.
 */
const FEATURE_TASKS = {
  sessionStartedSaga,
  planningAnalytics: awaited,
  popupSaga,
  modalsWorker,
  marinasNearby: awaited,
  pairDevicesSaga: awaited,
  routesSaga: awaited,
  customerSupportSaga: awaited,
  weatherSaga: awaited,
  weatherPreferencesSagas: awaited,
  navilyEnrichment: awaited,
  inspectionWorker,
  tracksSaga: awaited,
  dataManagementSaga: awaited,
  DataExport,
  chartsSaga,
  shadingPaletteSaga,
  hintsSaga,
  telvarSaga,
  telvarChartSettingsSaga,
  pushNotificationsSaga: awaited,
  mapSaga,
  productsUpdate: awaited,
  newTarqDownloadSaga: awaited,
  newTarqUploadSaga: awaited,
  softwareUpdateUploadSaga: awaited,
  tidesAndCurrentsSaga: awaited,
  documentationsSaga: awaited,
  sensorLogsSaga: awaited,
  uploaderSaga: awaited,
  sensorLogDownloadSaga: awaited,
  developerDialogSaga: awaited,
};

export function* mainSaga() {
  yield* all(Object.values(FEATURE_TASKS).map((task) => call(task)));
}
