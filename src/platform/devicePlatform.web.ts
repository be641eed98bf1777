import { showAlert } from './alert/browser';
import { appState } from './appState/browser';
import { backButton } from './backButton/browser';
import { backgroundWork } from './backgroundWork/others';
import { battery } from './battery/battery';
import { noBluetooth } from './bluetooth/none';
import { createBoatRelay } from './boatRelay/boatRelay';
import { captureView } from './capture/capture';
import { copyText } from './clipboard/browser';
import { compass } from './compass/browser';
import { databases } from './database/browser';
import { dateTimePicker } from './dateTimePicker/browser';
import { device } from './device/browser';
import { createBeginTransfer } from './downloads/browser';
import { createDownloads } from './downloads/createDownloads';
import { openEntries } from './entries/browser';
import { files } from './files/browser';
import { hearHiddenFocus, hearWheel, keepFocusWithin } from './focus/browser';
import { Foremost, raise } from './foremost/browser';
import { createFtp } from './ftp/createFtp';
import { http as ownHttp } from './http/browser';
import { createTcpHttp } from './http/tcpHttp';
import { withDevices } from './http/withDevices';
import { identity } from './identity/browser';
import { keepAwake } from './keepAwake/keepAwake';
import { keyboard } from './keyboard/browser';
import { keyValue } from './keyValue/browser';
import { createLinks } from './links/browser';
import { location } from './location/browser';
import { mapRenderer, startMapRenderer } from './mapRenderer/browser';
import { createPlayedMirroring } from './mirroring/playedMirroring';
import { createNetwork } from './network/aboard';
import { network } from './network/netInfo';
import { notifications } from './notifications/browser';
import { orientation } from './orientation/browser';
import { peers } from './peers/browser';
import { createPermissions } from './permissions/device';
import { createPhotos } from './photos/createPhotos';
import type { Platform } from './platform';
import { leadTo, say } from './reader/browser';
import { scriptUpdater } from './scriptUpdater/browser';
import { secureStore } from './secureStore/browser';
import { type ServiceAddresses, serviceFacilities } from './serviceFacilities';
import { onShake } from './shake/browser';
import { shareSheet } from './shareSheet/browser';
import { signOn } from './signOn/browser';
import { createSocialNetwork } from './socialNetwork/browser';
import { createTcpSocket } from './socket/tcpSocket';
import { openSocket } from './socket/toolkit';
import { sounds } from './sound/browser';
import { splash } from './splash/splash';
import { claimStorage } from './storageClaim/browser';
import { setSystemLook } from './systemLook/browser';
import { isAboard } from './tcp/bytes';
import { openTextFiles } from './textFiles/browser';
import { onUncaughtError } from './uncaughtErrors/browser';
import { uploadFile } from './uploads/browser';
import { VectorAnimation } from './vectorAnimation/browser';
import { vibrate } from './vibration/browser';
import { LoopingVideo } from './video/toolkit';
import { noWatch } from './watchLink/none';
import { createWebView } from './webView/browser';
import { createWifi } from './wifi/browser';

/** The platform of a browser. */
export const devicePlatform = (addresses: ServiceAddresses): Platform => {
  const boat = createBoatRelay(addresses.boat, identity.uniqueId);
  const { connectTcp, datagrams, nearbyServices } = boat;
  const http = withDevices(ownHttp, createTcpHttp(connectTcp), isAboard);
  const openDeviceSocket = createTcpSocket(connectTcp);
  const links = createLinks(boat);

  return {
    showAlert,
    appState,
    backButton,
    // Only a page that is being developed plays what is near.
    bluetooth: addresses.boat ? undefined : noBluetooth,
    captureView,
    battery,
    backgroundWork,
    compass,
    connectTcp,
    copyText,
    databases,
    datagrams,
    dateTimePicker,
    device,
    downloads: createDownloads({ device, files, keyValue, beginTransfer: createBeginTransfer(boat) }),
    uploadFile,
    openEntries,
    openLongEntries: openEntries,
    openTextFiles,
    openSocket: (address, listener, wish) =>
      (isAboard(address) ? openDeviceSocket : openSocket)(address, listener, wish),
    ftp: createFtp({ connectTcp, files }),
    http,
    identity,
    keepAwake,
    raise,
    say,
    leadTo,
    keepFocusWithin,
    hearHiddenFocus,
    hearWheel,
    keyboard,
    keyValue,
    links,
    location,
    mapRenderer,
    startMapRenderer,
    // Only simulated units can be reached so.
    mirroring: addresses.boat ? createPlayedMirroring() : undefined,
    motorBridge: addresses.boat ? boat.motorBridge : undefined,
    nearbyServices,
    network: createNetwork(network, boat),
    notifications,
    orientation,
    peers,
    permissions: createPermissions(nearbyServices),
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
    onShake,
    onUncaughtError,
    vibrate,
    Foremost,
    LoopingVideo,
    watchLink: addresses.boat ? boat.watchLink : noWatch,
    VectorAnimation,
    WebView: createWebView(boat),
    wifi: createWifi(boat),
    ...serviceFacilities(addresses, { files, http, identity, keyValue, links }),
  };
};
