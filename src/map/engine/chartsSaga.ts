import { call, put, select, take, takeEvery } from 'typed-redux-saga';
import { getIsLoggedIn } from '@/account/accountSelectors';
import { refreshUserQuarnTokenRequest } from '@/app/rest/userTokens';
import { guarded } from '@/app/tasks/guarded';
import { takeEarliest } from '@/app/tasks/taskUtils';
import { getValidLocation, onBackgroundStateChange } from '@/content/location/locationState';
import { initTelvarChartSettings } from '../chartSettings/chartSettingsActions';
import { ORVANE_MAP_MIN_FOLLOW_MODE_ZOOMLEVEL } from '../mapConstants';
import { getCamera } from '../model/camera';
import { getMapCameraZoom, getMapGeolocateState } from '../model/mapSelectors';
import { setCamera } from '../model/mapState';
import { NEWS_OF_POSITION } from '../model/newsOfPosition';
import { handleRefreshQuarnTokenRequest } from './accountTokenRefresh';
import { setStartTelvar } from './telvarState';

/** Brings the camera close enough to see where the boat is, once that is known. */
const getInitialLocation = guarded(function* () {
  while (!(yield* select(getValidLocation))) {
    if ((yield* select(getMapGeolocateState)).fetched) {
      return;
    }
    yield* take(NEWS_OF_POSITION);
  }
  const camera = yield* select(getCamera);
  // Where the user has put the map, it stays: the stored zoom alone would change, and the next step start from there.
  if ((yield* select(getIsLoggedIn)) && !camera.userInitiated) {
    const zoom = Math.max(yield* select(getMapCameraZoom), ORVANE_MAP_MIN_FOLLOW_MODE_ZOOMLEVEL);
    yield* put(setCamera({ ...camera, zoom }));
  }
});

function* setChartConfiguration() {
  yield* put(initTelvarChartSettings());
  yield* call(getInitialLocation);
}

/** What follows the start of the chart engine; and the account tokens that it needs. */
export function* chartsSaga() {
  yield* takeEarliest(refreshUserQuarnTokenRequest.match, handleRefreshQuarnTokenRequest);
  yield* takeEvery(setStartTelvar.match, setChartConfiguration);
  yield* takeEvery(onBackgroundStateChange.match, getInitialLocation);
}
