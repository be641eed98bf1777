import { showAlert } from './alert/browser';
import { appState } from './appState/toolkit';
import { backButton } from './backButton/browser';
import { backgroundWork } from './backgroundWork/others';
import { battery } from './battery/battery';
import { captureView } from './capture/capture';
import { copyText } from './clipboard/browser';
import { compass } from './compass/browser';
import { databases } from './database/browser';
import { dateTimePicker } from './dateTimePicker/browser';
import { device } from './device/browser';
import { beginTransfer } from './downloads/browser';
import { createDownloads } from './downloads/createDownloads';
import { openEntries } from './entries/browser';
import { files } from './files/browser';
import { hearHiddenFocus, keepFocusWithin } from './focus/browser';
import { Foremost } from './foremost/browser';
import { http } from './http/browser';
import { identity } from './identity/browser';
import { keepAwake } from './keepAwake/keepAwake';
import { keyboard } from './keyboard/browser';
import { keyValue } from './keyValue/browser';
import { links } from './links/browser';
import { location } from './location/browser';
import { mapRenderer, startMapRenderer } from './mapRenderer/browser';
import { network } from './network/netInfo';
import { notifications } from './notifications/browser';
import { orientation } from './orientation/browser';
import { permissions } from './permissions/device';
import { createPhotos } from './photos/createPhotos';
import type { Platform } from './platform';
import { scriptUpdater } from './scriptUpdater/browser';
import { secureStore } from './secureStore/browser';
import { type ServiceAddresses, serviceFacilities } from './serviceFacilities';
import { shareSheet } from './shareSheet/browser';
import { signOn } from './signOn/browser';
import { createSocialNetwork } from './socialNetwork/browser';
import { openSocket } from './socket/socket';
import { sounds } from './sound/browser';
import { splash } from './splash/splash';
import { claimStorage } from './storageClaim/browser';
import { setSystemLook } from './systemLook/browser';
import { onUncaughtError } from './uncaughtErrors/browser';
import { vibrate } from './vibration/browser';
import { LoopingVideo } from './video/toolkit';
import { WebView } from './webView/browser';
import { wifi } from './wifi/browser';

/** The platform of a browser. */
export const devicePlatform = (addresses: ServiceAddresses): Platform => ({
  showAlert,
  appState,
  backButton,
  captureView,
  battery,
  backgroundWork,
  compass,
  copyText,
  databases,
  dateTimePicker,
  device,
  downloads: createDownloads({ files, keyValue, beginTransfer }),
  openEntries,
  openSocket,
  http,
  identity,
  keepAwake,
  keepFocusWithin,
  hearHiddenFocus,
  keyboard,
  keyValue,
  links,
  location,
  mapRenderer,
  startMapRenderer,
  network,
  notifications,
  orientation,
  permissions,
  photos: createPhotos(files),
  scriptUpdater,
  secureStore,
  shareSheet,
  signOn,
  sounds,
  socialNetwork: createSocialNetwork(addresses.socialNetwork),
  splash,
  claimStorage,
  setSystemLook,
  onUncaughtError,
  vibrate,
  Foremost,
  LoopingVideo,
  WebView,
  wifi,
  ...serviceFacilities(addresses, { files, http, identity, keyValue, links }),
});
