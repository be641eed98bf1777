import type { Action } from '@reduxjs/toolkit';
import { Platform } from 'react-native';
import { call, put, select, take, takeLatest } from 'typed-redux-saga';
import { devError } from '@/core/liveLog/developmentLog';
import { getValidLocation, LOCATION_TYPES } from '@/core/location/locationState';
import { hasLocationPermission } from '@/core/location/permission';
import { PERSIST_REHYDRATE } from '@/core/persistence/restoreAction';
import { store } from '@/core/store/holder';
import { openAppSettings } from '@/core/systemLinks/systemLinks';
import { guarded } from '@/core/tasks/guarded';
import { t } from '@/i18n/texts';
import { isRecord } from '@/platform/isRecord';
import { ButtonType, type ModalButton } from '@/ui/modals/modalParams';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { ORVANE_MAP_MIN_FOLLOW_MODE_ZOOMLEVEL } from '../mapConstants';
import { selectItemAndResetBottomSheet } from '../modes/overlayActions';
import { getMapOverlayRootMode } from '../modes/overlayState';
import { INSPECTOR_MODES, ROOT_MODE } from '../modes/rootModes';
import { getChartItems } from '../selection/knownItems';
import { getMapCameraZoom } from './mapSelectors';
import { MAP_ACTION_TYPES, navigateToLocation, setCamera } from './mapState';

/** For tasks that wait for the boat: any of these may bring the position, or tell that there is none to come. */
export const NEWS_OF_POSITION = [
  LOCATION_TYPES.ON_LOCATION,
  MAP_ACTION_TYPES.SET_GEOLOCATE,
  PERSIST_REHYDRATE,
];

/** A browser has no settings that we could open. */
const inBrowser = Platform.OS === 'web';

/** Tells who has refused their position how to change that: the system hardly asks twice. */
export const explainRefusal = () => {
  const buttons: ModalButton[] = [
    { type: ButtonType.CLOSE, buttonText: t('cancel') },
    { type: ButtonType.ACTION, buttonText: t('open_settings'), action: openAppSettings },
  ];
  return showModal(ModalType.InfoMessage, undefined, {
    label: t('grant_location_access'),
    description: t(inBrowser ? 'html_not_authorized_description' : 'location_services_enable_instructions'),
    extraButtons: inBrowser ? undefined : buttons,
  });
};

/** Shows the user what was just saved, unless something else has begun meanwhile: an inspector would close that. */
function* selectCreated({ type, payload }: Action & { payload?: unknown }) {
  const mode = yield* select(getMapOverlayRootMode);
  const hasInspector = INSPECTOR_MODES.includes(mode);
  const hasErrors = isRecord(payload) && Array.isArray(payload.errors) && payload.errors.length > 0;
  if (!isRecord(payload) || hasErrors || !(hasInspector || mode === ROOT_MODE.ACTIVITY)) {
    return;
  }
  const kind = getChartItems().find(({ created }) => created?.action === type);
  const item = kind?.created?.find(yield* select(), payload);
  if (item) {
    yield* call(() => store().dispatch(selectItemAndResetBottomSheet(item, true, 0, !hasInspector)));
  }
}

/** Waits for a position, however long that takes: the user has asked for it. */
function* goToLocation() {
  try {
    if (!(yield* call(hasLocationPermission, true))) {
      yield* put(explainRefusal());
    }
    let position = yield* select(getValidLocation);
    while (!position || !(yield* call(hasLocationPermission))) {
      yield* take(NEWS_OF_POSITION);
      position = yield* select(getValidLocation);
    }
    const zoom = Math.max(yield* select(getMapCameraZoom), ORVANE_MAP_MIN_FOLLOW_MODE_ZOOMLEVEL);
    yield* put(setCamera({ center: position, zoom, bounds: null, userInitiated: false }));
  } catch (error) {
    devError('Going to the position failed', error);
  }
}

export function* mapSaga() {
  const created = getChartItems().flatMap((item) => item.created?.action ?? []);
  yield* takeLatest(created, guarded(selectCreated));
  yield* takeLatest(navigateToLocation.match, goToLocation);
}
