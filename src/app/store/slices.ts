import { waitingConsentsReducer } from '@/account/consent/waitingConsents';
import { mapReducer } from '@/chart/camera/mapState';
import { telvarChartSettingsReducer } from '@/chart/chartSettings/chartSettingsState';
import { searchByCoordinatesReducer } from '@/chart/coordinateSearch/searchByCoordinatesState';
import { mapMetadataReducer } from '@/chart/depthAtPoint/mapMetadata';
import { telvarReducer } from '@/chart/engine/telvarState';
import { hintsBundleReducer } from '@/chart/hints/hintsBundleState';
import { hintsReducer } from '@/chart/hints/hintsState';
import { bottomSheetReducer } from '@/chart/modes/bottomSheetState';
import { mapOverlayReducer } from '@/chart/modes/overlayState';
import { createSelectionReducer } from '@/chart/selection/selectionState';
import { dataImportReducer } from '@/content/items/exchange/dataImportState';
import { filteringReducer } from '@/content/items/filtering/filteringState';
import { sharesReducer } from '@/content/items/shares/sharesState';
import { orderedFromReducer } from '@/content/items/sorting/orderedFrom';
import { sortingReducer } from '@/content/items/sorting/sortingState';
import { editPlaceReducer } from '@/content/places/editPlaceState';
import { homeHarborReducer } from '@/content/places/homeHarbor/homeHarborState';
import { placesReducer } from '@/content/places/placesState';
import { bookmarksReducer } from '@/content/publicPlaces/bookmarks/bookmarksState';
import { publicPlacesContributeReducer } from '@/content/publicPlaces/contribution/contributionState';
import { marinasNearbyReducer } from '@/content/publicPlaces/nearby/marinasNearbyState';
import { publicPlacesNearbyReducer } from '@/content/publicPlaces/nearby/nearbyState';
import { navilyPublicPlacesReducer } from '@/content/publicPlaces/partner/partnerState';
import { publicPlacesReducer } from '@/content/publicPlaces/publicPlacesState';
import { autoRouteReducer } from '@/content/routes/autoRoute/autoRouteState';
import { drawnRouteReducer } from '@/content/routes/editor/drawnRoute';
import { routeEditorReducer } from '@/content/routes/editor/routeEditorState';
import { editRouteReducer } from '@/content/routes/lineEditor/editRouteState';
import { liveRouteReducer } from '@/content/routes/liveRoute/liveRouteState';
import { measureDistanceReducer } from '@/content/routes/measureDistance/measureDistanceState';
import { routesReducer } from '@/content/routes/routesState';
import {
  categorySearchBottomSheetReducer,
  categorySearchReducer,
} from '@/content/search/category/categorySearchState';
import { searchReducer } from '@/content/search/searchState';
import { recordingTrackReducer } from '@/content/tracks/recording/recordingState';
import { tracksReducer } from '@/content/tracks/tracksState';
import { debugReducer } from '@/core/developer/debugLog';
import { attributionReducer } from '@/core/deviceState/attribution';
import { cameraReducer } from '@/core/deviceState/camera';
import { connectivityReducer } from '@/core/deviceState/connectivity';
import { keyboardReducer } from '@/core/deviceState/keyboard';
import { orientationReducer } from '@/core/deviceState/orientation';
import { permissionsReducer } from '@/core/deviceState/permissions';
import { screenReducer } from '@/core/deviceState/screen';
import { deepLinkingReducer } from '@/core/links/deepLinking';
import { locationReducer } from '@/core/location/locationState';
import type { OfflineState } from '@/core/outbox/outboxState';
import { remoteConfigsReducer } from '@/core/remoteFlags/remoteFlagsState';
import { authReducer } from '@/core/session/authState';
import { userTokensReducer } from '@/core/session/userTokensState';
import { downloaderReducer } from '@/core/transfers/downloaderState';
import { uploaderReducer } from '@/core/transfers/uploaderState';
import { documentationReducer } from '@/devices/help/documents/documentationState';
import { trollingMotorReducer } from '@/devices/link/motors/trollingMotorState';
import { mfdMirroringSession, zorvikMirroringSession } from '@/devices/mirroring/mirroringState';
import { devicesMonitorReducer } from '@/devices/network/devicesMonitorState';
import { addConnectedDeviceReducer } from '@/devices/registry/addingState';
import { manageMfdReducer } from '@/devices/registry/managedDeviceState';
import { devicePairReducerSlice } from '@/devices/registry/pairing/directPairing';
import { pairDeviceReducer } from '@/devices/registry/pairing/pairingState';
import { registeredDevicesReducer } from '@/devices/registry/registeredDevicesState';
import { reportsReducer } from '@/devices/reports/reportsState';
import { sensorLogsReducer } from '@/devices/sensorLogs/sensorLogsState';
import { syncReducer } from '@/devices/sync/syncState';
import { unitItemsReducer } from '@/devices/sync/unitItemsState';
import { unitMemoryReducer } from '@/devices/sync/unitMemoryState';
import { productsUpdateReducer } from '@/devices/updates/manifestState';
import { zorvikABUpdaterReducer } from '@/devices/updates/newerChartplotter/airState';
import { installVerificationsReducer, softwareUpdatesReducer } from '@/devices/updates/softwareUpdates';
import { mfdUpdateUploadReducer } from '@/devices/updates/transfer/uploadState';
import { connectWatchToRovaneReducer } from '@/devices/watch/scanState';
import { appleWatchReducer } from '@/devices/watch/watchState';
import { anchoringAlarmReducer } from '@/features/anchoring/anchoringState';
import { offlineMapsReducer } from '@/features/offlineCharts/offlineMapsState';
import { radarReducer } from '@/features/traffic/trafficState';
import { weatherReducer } from '@/features/weather/forecast/weatherState';
import { weatherOverlayReducer } from '@/features/weather/overlay/weatherOverlayState';
import { tidesAndCurrentsReducer } from '@/features/weather/tides/tidesState';
import { chartItems } from '@/map/chartItems';
import { pushNotificationsReducer } from '@/notifications/push/pushNotificationsState';
import { scriptUpdateReducer } from '@/settings/beta/scriptUpdate';
import { appRatingReducer } from '@/settings/rating/appRatingState';
import { npsReducer } from '@/settings/rating/npsState';
import { modalsReducer } from '@/ui/modals/modalsState';
import { miniToastReducer } from '@/ui/popups/miniToastState';
import { popupsReducer } from '@/ui/popups/popupsState';
import { toastReducer } from '@/ui/toasts/toastState';

/** Every slice of the state, by its key. */
export const rootReducerMap = {
  addConnectedDevice: addConnectedDeviceReducer,
  anchoringAlarm: anchoringAlarmReducer,
  appleWatch: appleWatchReducer,
  appRating: appRatingReducer,
  attribution: attributionReducer,
  auth: authReducer,
  autoManualRoute: routeEditorReducer,
  autoRoute: autoRouteReducer,
  bookmarks: bookmarksReducer,
  bottomSheet: bottomSheetReducer,
  camera: cameraReducer,
  categorySearch: categorySearchReducer,
  categorySearchBottomSheet: categorySearchBottomSheetReducer,
  connectivity: connectivityReducer,
  connectWatchToRovane: connectWatchToRovaneReducer,
  dataImport: dataImportReducer,
  debug: debugReducer,
  deepLinking: deepLinkingReducer,
  ...devicePairReducerSlice,
  devicesMonitor: devicesMonitorReducer,
  documentation: documentationReducer,
  downloaderState: downloaderReducer,
  drawnRoute: drawnRouteReducer,
  editPlace: editPlaceReducer,
  editRoute: editRouteReducer,
  filtering: filteringReducer,
  hints: hintsReducer,
  hintsBundle: hintsBundleReducer,
  homeHarbor: homeHarborReducer,
  keyboard: keyboardReducer,
  liveRoute: liveRouteReducer,
  location: locationReducer,
  manageMfd: manageMfdReducer,
  map: mapReducer,
  mapMetadata: mapMetadataReducer,
  mapOverlay: mapOverlayReducer,
  marinasNearby: marinasNearbyReducer,
  measureDistance: measureDistanceReducer,
  mfdMirroring: mfdMirroringSession.reducer,
  mfdUpdateUpload: mfdUpdateUploadReducer,
  miniToast: miniToastReducer,
  modals: modalsReducer,
  navilyPublicPlaces: navilyPublicPlacesReducer,
  NewTarq: reportsReducer,
  nps: npsReducer,
  offlineMaps: offlineMapsReducer,
  orderedFrom: orderedFromReducer,
  orientation: orientationReducer,
  pairDevice: pairDeviceReducer,
  permissions: permissionsReducer,
  places: placesReducer,
  popups: popupsReducer,
  productsUpdate: productsUpdateReducer,
  publicPlaces: publicPlacesReducer,
  publicPlacesContribute: publicPlacesContributeReducer,
  publicPlacesNearby: publicPlacesNearbyReducer,
  pushNotifications: pushNotificationsReducer,
  radar: radarReducer,
  recordingTrack: recordingTrackReducer,
  registeredDevices: registeredDevicesReducer,
  remoteConfigs: remoteConfigsReducer,
  routes: routesReducer,
  screen: screenReducer,
  scriptUpdate: scriptUpdateReducer,
  search: searchReducer,
  searchByCoordinates: searchByCoordinatesReducer,
  selection: createSelectionReducer(chartItems),
  SensorLogs: sensorLogsReducer,
  shares: sharesReducer,
  softwareUpdateInstallVerificationState: installVerificationsReducer,
  softwareUpdateState: softwareUpdatesReducer,
  sorting: sortingReducer,
  telvar: telvarReducer,
  telvarChartSettings: telvarChartSettingsReducer,
  tidesAndCurrents: tidesAndCurrentsReducer,
  toast: toastReducer,
  tracks: tracksReducer,
  trollingMotor: trollingMotorReducer,
  uploaderState: uploaderReducer,
  userTokens: userTokensReducer,
  unitItems: unitItemsReducer,
  unitMemory: unitMemoryReducer,
  waitingConsents: waitingConsentsReducer,
  waypointsRoutesAndTracksSyncState: syncReducer,
  weather: weatherReducer,
  weatherOverlay: weatherOverlayReducer,
  zorvikABUpdater: zorvikABUpdaterReducer,
  zorvikMirroring: zorvikMirroringSession.reducer,
};

export type RootState = { [Key in keyof typeof rootReducerMap]: ReturnType<(typeof rootReducerMap)[Key]> } & {
  offline: OfflineState;
};
