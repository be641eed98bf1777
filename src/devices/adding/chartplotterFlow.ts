import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk, RootState } from '@/core/store/types';
import type { DetectedMfd } from '../device/detectedUnit';
import {
  DEVICE_MFD_PROPERTY_TYPE,
  DEVICE_TYPE_MFD,
  DeviceFamily,
  MFD_REGISTRATION_FLOW_TYPE_IN_APP_QR_CODE_SCAN,
} from '../device/vocabulary';
import { knownNetworksOf } from '../network/knownNetworks';
import {
  getConnectionFlowId,
  getDeviceDetails,
  getGivenDeviceName,
  type RegistrationLinkDetails,
  reset,
  setDetails,
  setGivenDeviceName,
  start,
} from '../registry/addingState';
import { DeepLinkIntentModalState, setRequiredAction } from '../registry/managedDeviceState';
import { openDevice } from '../registry/openDevice';
import { getAllMFDDevices, getDeviceById } from '../registry/registrySelectors';
import { getKnownUnit, recordAndOpen } from './identity';
import { upsertDeviceWithDetails, upsertLorvexDeviceWithDetails } from './recordUnit';
import { type JoinedNetwork, scanParams } from './scanParams';
import { getSupportedNonRegisteredDevicesOnNetwork } from './unitsOnNetwork';
import { withCamera } from './withCamera';

export const startAddMFDDeviceFromDeepLink =
  (details: RegistrationLinkDetails, flowId: string): AppThunk =>
  (dispatch) => {
    dispatch(start(DEVICE_TYPE_MFD, flowId));
    dispatch(setDetails(details));
  };

export const startAddMFDViaInAppQRCodeScan = () =>
  start(DEVICE_MFD_PROPERTY_TYPE, MFD_REGISTRATION_FLOW_TYPE_IN_APP_QR_CODE_SCAN);

/** The unit itself knows better than its code. */
export const updateMfdWithRequestedDetails =
  ({ Model, Brand, SerialNumber, IP }: DetectedMfd): AppThunk =>
  (dispatch, getState) => {
    dispatch(
      setDetails({
        ...getDeviceDetails(getState()),
        model: Model,
        brand: Brand,
        serial_number: String(SerialNumber),
        ip: IP,
      }),
    );
  };

/** Records the unit of the flow with what is known of it by now. */
export const recordConnectedUnit = (state: RootState, flowId = getConnectionFlowId(state)) => {
  const details = getDeviceDetails(state);
  // One that came by a link has been asked as a chartplotter is.
  return details.os_family === DeviceFamily.LORVEX
    ? upsertLorvexDeviceWithDetails(details, flowId)
    : upsertDeviceWithDetails(details, flowId, getGivenDeviceName(state));
};

/** Ends the flow with the page of its unit. Answers whether that has been recorded. */
const registerConnectedMFD = (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
  const state = getState();
  const isRecorded = await dispatch(recordAndOpen(getDeviceDetails(state), recordConnectedUnit(state)));
  dispatch(reset());
  return isRecorded;
};
export const skipOtherDevicesAndRegisterMFD = registerConnectedMFD;

/** A unit of the newer platform is known from its code alone. Its page then tells what comes next. */
const handleZorvikDeviceRegistration = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const known = getKnownUnit(getState(), getDeviceDetails(getState()));
  const { welcomeBack, devicePaired } = DeepLinkIntentModalState;
  if (await dispatch(registerConnectedMFD())) {
    dispatch(setRequiredAction(known ? welcomeBack : devicePaired));
  }
};

/** Only those of the operating-system family are asked, and only where the code leads to their Wi-Fi. */
export const isAskedOnItsWifi = ({ os_family, ssid }: RegistrationLinkDetails) =>
  os_family !== DeviceFamily.ZORVIK && Boolean(ssid);

/** Registers a unit of which its code tells everything but perhaps a name. Nothing is left to do for one that the user has. */
export const registerFromCode = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { devicecode, ssid, name, os_family } = getDeviceDetails(getState());
  if (!devicecode) {
    // The flow has ended meanwhile.
    navigationUtils.goBack();
  } else if (!ssid && getDeviceById(getState(), devicecode)) {
    dispatch(openDevice(devicecode));
    dispatch(reset());
  } else if (name || getGivenDeviceName(getState())) {
    await (os_family === DeviceFamily.ZORVIK
      ? dispatch(handleZorvikDeviceRegistration())
      : dispatch(registerConnectedMFD()));
  } else {
    navigationUtils.replace('MfdRegistrationNickNameDeviceScreen');
  }
};

/** Meanwhile the cloud may have told that the user has it already: its record knows more than its code. */
export const setGivenDeviceNameAndRegisterMFD =
  (name: string): AppThunk<Promise<void>> =>
  (dispatch) => {
    dispatch(setGivenDeviceName(name));
    return dispatch(registerFromCode());
  };

/** What comes after the user has agreed to a link, or has scanned a code. */
export const navigateMFDToStepFive = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (isAskedOnItsWifi(getDeviceDetails(getState()))) {
    navigationUtils.navigate('MfdRegWifiConnectionPrimerScreen');
  } else {
    await dispatch(registerFromCode());
  }
};

/** What comes after the unit has been found on its network: the others there are offered, too. */
export const pushPostScanAndRegistrationScreen =
  (): AppThunk<Promise<void>> => async (dispatch, getState) => {
    const isChartplotter = getDeviceDetails(getState()).os_family !== DeviceFamily.LORVEX;
    if (isChartplotter && getSupportedNonRegisteredDevicesOnNetwork(getState()).length > 1) {
      navigationUtils.navigate('AddOtherDevicesScreen');
    } else {
      await dispatch(registerConnectedMFD());
    }
  };

export const pushToNextQRCodeScanScreen = () =>
  withCamera('MfdRegistrationPairingPrimerScreen', 'MfdRegistrationCameraPermissionPrimerScreen');
export const navigateToRegistrationQRScan = () => navigationUtils.navigate('MfdRegistrationQRCodeScanScreen');
export const navigateToWifiConnectQRScan = () => navigationUtils.navigate('WifiConnectionQRCodeScanScreen');

/** Without a network the phone stays on the one that it is on. */
export const navigateToWithoutQRCodeConnectingNetwork = (network?: JoinedNetwork) =>
  navigationUtils.navigate('ConnectAndScanNetworkForDevicesScreen', scanParams(network));
export const navigateToWithoutQRCodeManualConnect = () =>
  navigationUtils.navigate('MfdRegistrationWithoutQRCodeManualConnectScreen');

/** Offers the networks on which the user has chartplotters, or the steps to join another one. */
export const onCanNotSeeQRCode = (): AppThunk<Promise<void>> => async (_dispatch, getState) => {
  const wifiList = await knownNetworksOf(getAllMFDDevices(getState()));
  if (wifiList.length > 0) {
    navigationUtils.navigate('MfdRegistrationWithoutQRCodePrimerScreen', { wifiList });
  } else {
    navigateToWithoutQRCodeManualConnect();
  }
};

/** Registers a unit of the newer platform by its code, whatever screen is open. */
export const registerZorvikMfdWithQRCodeDetails =
  (details: RegistrationLinkDetails): AppThunk =>
  (dispatch, getState) => {
    dispatch(startAddMFDDeviceFromDeepLink(details, 'zorvik-qrcode-deeplink-registration'));
    dispatch(recordConnectedUnit(getState()));
    dispatch(reset());
  };
