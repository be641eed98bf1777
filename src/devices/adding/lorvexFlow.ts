import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { serialNumberIn } from '../device/lorvexCode';
import type { DeviceAuthentication } from '../device/registeredDevice';
import {
  DEVICE_LORVEX_PROPERTY_TYPE,
  DEVICE_REGISTRATION_CONTEXTS,
  DEVICE_TYPE_LORVEX,
  DOVRAK_BRAND,
  LORVEX_REGISTRATION_FLOW_TYPE_IN_APP_NETWORK_SCAN,
  LORVEX_REGISTRATION_FLOW_TYPE_IN_APP_QR_CODE_SCAN,
} from '../device/vocabulary';
import { knownNetworksOf } from '../network/knownNetworks';
import {
  addDeviceSuccess,
  getConnectionFlowId,
  getDeviceDetails,
  type RegistrationLinkDetails,
  setDetails,
  start,
} from '../registry/addingState';
import { addAuthentication } from '../registry/deviceActions';
import { getAllLorvexDevices } from '../registry/registrySelectors';
import { recordAndOpen } from './identity';
import { type UnitDetails, upsertLorvexDeviceWithDetails } from './recordUnit';
import { type JoinedNetwork, scanParams } from './scanParams';
import { withCamera } from './withCamera';

export const lorvexStartRegistration = (flowId: string) => start(DEVICE_LORVEX_PROPERTY_TYPE, flowId);

export const lorvexStartAddDeviceFromDeepLink =
  (details: RegistrationLinkDetails, flowId: string): AppThunk =>
  (dispatch) => {
    dispatch(start(DEVICE_TYPE_LORVEX, flowId));
    dispatch(setDetails(details));
  };

/** Records a sailing processor, and what it has given to be let in. */
export const lorvexRegisterConnectedDevice =
  (details: UnitDetails, authentication?: DeviceAuthentication): AppThunk =>
  (dispatch, getState) => {
    dispatch(upsertLorvexDeviceWithDetails(details, getConnectionFlowId(getState())));
    if (authentication) dispatch(addAuthentication(authentication));
    dispatch(addDeviceSuccess());
  };

/** Its code tells all that is needed: the phone joins its Wi-Fi when there is something to do with it. */
export const lorvexRegisterQrScannedDevice =
  (code: RegistrationLinkDetails): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { lang, model, devicecode = '', ssid, passphrase, ip, os_family, registrationContext } = code;
    const details = {
      ...{ lang, model, devicecode, ssid, passphrase, ip, os_family, registrationContext },
      origin: 'companion_app',
      last_seen_on_network: ssid,
      last_seen: new Date(),
      device_type: DEVICE_TYPE_LORVEX,
      brand: DOVRAK_BRAND,
      swversion: '',
      serial_number: serialNumberIn(devicecode),
    };
    const flowId = getConnectionFlowId(getState());
    const record: AppThunk = () => {
      dispatch(upsertLorvexDeviceWithDetails(details, flowId));
      dispatch(lorvexStartRegistration(LORVEX_REGISTRATION_FLOW_TYPE_IN_APP_QR_CODE_SCAN));
    };
    await dispatch(recordAndOpen(details, record));
  };

export const lorvexNavigateToStepFive = (): AppThunk => (_dispatch, getState) => {
  const { registrationContext } = getDeviceDetails(getState());
  const { CONNECT, UPDATE } = DEVICE_REGISTRATION_CONTEXTS;
  if (registrationContext === CONNECT || registrationContext === UPDATE) {
    navigationUtils.navigate('LorvexRegWifiConnectionPrimerScreen');
  } else {
    // The flow has ended meanwhile.
    navigationUtils.goBack();
  }
};

export const lorvexPushToNextQrCodeScanScreen = () =>
  withCamera('LorvexRegistrationPairingPrimerScreen', 'LorvexRegistrationCameraPermissionPrimerScreen');
export const lorvexNavigateToRegistrationQrScan = () =>
  navigationUtils.navigate('LorvexWifiQrCodeScanAndConnectScreen');

/** Without a network the phone stays on the one that it is on. */
export const lorvexNavigateToWithoutQrCodeConnectingNetwork = (network?: JoinedNetwork) =>
  navigationUtils.navigate('ConnectAndScanNetworkForLorvexScreen', scanParams(network));
export const lorvexNavigateToWithoutQrCodeManualConnect = () =>
  navigationUtils.navigate('LorvexRegistrationWithoutQrCodeManualConnectScreen');

/** Offers the networks on which the user has sailing processors, or the steps to join another one. */
export const lorvexOnCanNotSeeQrCode = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const wifiList = await knownNetworksOf(getAllLorvexDevices(getState()));
  if (wifiList.length > 0) {
    navigationUtils.navigate('LorvexRegistrationWithoutQRCodePrimerScreen', { wifiList });
  } else {
    dispatch(lorvexStartRegistration(LORVEX_REGISTRATION_FLOW_TYPE_IN_APP_NETWORK_SCAN));
    lorvexNavigateToWithoutQrCodeManualConnect();
  }
};
