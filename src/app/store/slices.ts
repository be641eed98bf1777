import type { Reducer } from '@reduxjs/toolkit';
import { authReducer } from '@/account/authState';
import { userTokensReducer } from '@/account/userTokensState';
import { bookmarksReducer } from '@/content/bookmarks/bookmarksState';
import { filteringReducer } from '@/content/filtering/filteringState';
import { homeHarborReducer } from '@/content/homeHarbor/homeHarborState';
import { locationReducer } from '@/content/location/locationState';
import { editPlaceReducer } from '@/content/places/editPlaceState';
import { placesReducer } from '@/content/places/placesState';
import { publicPlacesNearbyReducer } from '@/content/publicPlaces/nearby/nearbyState';
import { navilyPublicPlacesReducer } from '@/content/publicPlaces/partner/partnerState';
import { measureDistanceReducer } from '@/content/routes/measureDistance/measureDistanceState';
import { routesReducer } from '@/content/routes/routesState';
import { searchByCoordinatesReducer } from '@/content/search/searchByCoordinatesState';
import { searchReducer } from '@/content/search/searchState';
import { sharesReducer } from '@/content/shares/sharesState';
import { sortingReducer } from '@/content/sorting/sortingState';
import { tracksReducer } from '@/content/tracks/tracksState';
import { telvarChartSettingsReducer } from '@/map/chartSettings/chartSettingsState';
import { mapMetadataReducer } from '@/map/depthAtPoint/mapMetadataState';
import { telvarReducer } from '@/map/engine/telvarState';
import { hintsBundleReducer } from '@/map/hints/hintsBundleState';
import { hintsReducer } from '@/map/hints/hintsState';
import { mapReducer } from '@/map/model/mapState';
import { bottomSheetReducer } from '@/map/overlay/bottomSheetState';
import { mapOverlayReducer } from '@/map/overlay/overlayState';
import { selectionReducer } from '@/map/selection/selectionState';
import { weatherOverlayReducer } from '@/map/weatherOverlay/weatherOverlayState';
import { appRatingReducer } from '@/settings/rating/appRatingState';
import { npsReducer } from '@/settings/rating/npsState';
import { pushNotificationsReducer } from '@/telemetry/push/pushNotificationsState';
import { modalsReducer } from '@/ui/modals/modalsState';
import { miniToastReducer } from '@/ui/popups/miniToastState';
import { popupsReducer } from '@/ui/popups/popupsState';
import { toastReducer } from '@/ui/toasts/toastState';
import { cameraReducer } from '../deviceState/camera';
import { connectivityReducer } from '../deviceState/connectivity';
import { keyboardReducer } from '../deviceState/keyboard';
import { orientationReducer } from '../deviceState/orientation';
import { permissionsReducer } from '../deviceState/permissions';
import { screenReducer } from '../deviceState/screen';
import { deepLinkingReducer } from '../incomingLinks/deepLinking';
import type { OfflineState } from '../outbox/outboxState';
import { remoteConfigsReducer } from '../remoteFlags/remoteFlagsState';
import { attributionReducer } from './attribution';

/** Keeps what was stored of a slice whose owner isn't built yet. */
type Awaited = Record<string, unknown>;
const awaited: Reducer<Awaited> = (state = {}) => state;

/** Every slice of the state, by its key. Whoever builds an owner puts its reducer into the line here. */
export const rootReducerMap = {
  addConnectedDevice: awaited,
  anchoringAlarm: awaited,
  appleWatch: awaited,
  appRating: appRatingReducer,
  attribution: attributionReducer,
  auth: authReducer,
  autoManualRoute: awaited,
  autoRoute: awaited,
  bookmarks: bookmarksReducer,
  bottomSheet: bottomSheetReducer,
  camera: cameraReducer,
  categorySearch: awaited,
  categorySearchBottomSheet: awaited,
  connectivity: connectivityReducer,
  connectWatchToRovane: awaited,
  dataImport: awaited,
  debug: awaited,
  deepLinking: deepLinkingReducer,
  DevicePair: awaited,
  devicesMonitor: awaited,
  documentation: awaited,
  downloaderState: awaited,
  editPlace: editPlaceReducer,
  editRoute: awaited,
  filtering: filteringReducer,
  hints: hintsReducer,
  hintsBundle: hintsBundleReducer,
  homeHarbor: homeHarborReducer,
  keyboard: keyboardReducer,
  liveRoute: awaited,
  location: locationReducer,
  manageMfd: awaited,
  map: mapReducer,
  mapMetadata: mapMetadataReducer,
  mapOverlay: mapOverlayReducer,
  marinasNearby: awaited,
  measureDistance: measureDistanceReducer,
  mfdConnect: awaited,
  mfdMirroring: awaited,
  mfdUpdateDownload: awaited,
  mfdUpdateUpload: awaited,
  miniToast: miniToastReducer,
  modals: modalsReducer,
  navilyPublicPlaces: navilyPublicPlacesReducer,
  NewTarq: awaited,
  nps: npsReducer,
  offlineMaps: awaited,
  orientation: orientationReducer,
  pairDevice: awaited,
  permissions: permissionsReducer,
  places: placesReducer,
  popups: popupsReducer,
  productsUpdate: awaited,
  publicPlaces: awaited,
  publicPlacesContribute: awaited,
  publicPlacesNearby: publicPlacesNearbyReducer,
  pushNotifications: pushNotificationsReducer,
  radar: awaited,
  recordingTrack: awaited,
  registeredDevices: awaited,
  remoteConfigs: remoteConfigsReducer,
  routes: routesReducer,
  screen: screenReducer,
  scriptUpdate: awaited,
  search: searchReducer,
  searchByCoordinates: searchByCoordinatesReducer,
  selection: selectionReducer,
  SensorLogs: awaited,
  shares: sharesReducer,
  softwareUpdateInstallVerificationState: awaited,
  softwareUpdateState: awaited,
  sorting: sortingReducer,
  telvar: telvarReducer,
  telvarChartSettings: telvarChartSettingsReducer,
  tidesAndCurrents: awaited,
  toast: toastReducer,
  tracks: tracksReducer,
  trollingMotor: awaited,
  uploaderState: awaited,
  userTokens: userTokensReducer,
  waypointsRoutesAndTracksSyncState: awaited,
  weather: awaited,
  weatherOverlay: weatherOverlayReducer,
  zorvikABUpdater: awaited,
  zorvikMirroring: awaited,
};

export type RootState = { [Key in keyof typeof rootReducerMap]: ReturnType<(typeof rootReducerMap)[Key]> } & {
  offline: OfflineState;
};
