import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import type { DetectedMfd } from '../device/detectedUnit';
import {
  DEVICE_MFD_PROPERTY_TYPE,
  DEVICE_TYPE_MFD,
  DeviceFamily,
  MFD_REGISTRATION_FLOW_TYPE_IN_APP_QR_CODE_SCAN,
} from '../device/vocabulary';
import { knownNetworksOf } from '../network/knownNetworks';
import {
  addDeviceSuccess,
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
import {
  getAllMFDDevices,
  getDeviceById,
  getRegisteredDeviceBySerialNumber,
} from '../registry/registrySelectors';
import { mayChangeUnit } from './identity';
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
  ({ Model, Brand, SerialNumber }: Pick<DetectedMfd, 'Model' | 'Brand' | 'SerialNumber'>): AppThunk =>
  (dispatch, getState) => {
    dispatch(
      setDetails({
        ...getDeviceDetails(getState()),
        model: Model,
        brand: Brand,
        serial_number: String(SerialNumber),
      }),
    );
  };

/** Records the unit of the flow, which ends with that. */
const registerConnectedMFD =
  (opensPage = true): AppThunk =>
  (dispatch, getState) => {
    const details = getDeviceDetails(getState());
    const flowId = getConnectionFlowId(getState());
    dispatch(
      // One that came by a link has been asked as a chartplotter is.
      details.os_family === DeviceFamily.LORVEX
        ? upsertLorvexDeviceWithDetails(details, flowId)
        : upsertDeviceWithDetails(details, flowId, getGivenDeviceName(getState())),
    );
    if (opensPage) {
      dispatch(addDeviceSuccess());
      dispatch(openDevice(details.devicecode));
    }
    dispatch(reset());
  };
export const skipOtherDevicesAndRegisterMFD = () => registerConnectedMFD();

/** A unit of the newer platform is known from its code alone. Its page then tells what comes next. */
export const handleZorvikDeviceRegistration = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const details = getDeviceDetails(getState());
  const known = getRegisteredDeviceBySerialNumber(getState(), details.serial_number);
  if (known && !(await mayChangeUnit(known, details))) {
    dispatch(openDevice(known.local_id));
    dispatch(reset());
    return;
  }
  const { welcomeBack, devicePaired } = DeepLinkIntentModalState;
  dispatch(setRequiredAction(known ? welcomeBack : devicePaired));
  dispatch(registerConnectedMFD());
};

const register = (): AppThunk => (dispatch, getState) => {
  const isNewer = getDeviceDetails(getState()).os_family === DeviceFamily.ZORVIK;
  dispatch(isNewer ? handleZorvikDeviceRegistration() : registerConnectedMFD());
};

/** Only those of the operating-system family are asked, and only where the code leads to their Wi-Fi. */
export const isAskedOnItsWifi = ({ os_family, ssid }: RegistrationLinkDetails) =>
  os_family !== DeviceFamily.ZORVIK && Boolean(ssid);

/** Registers a unit of which its code tells everything but perhaps a name. Nothing is left to do for one that the user has. */
export const registerFromCode = (): AppThunk => (dispatch, getState) => {
  const { devicecode, ssid, name } = getDeviceDetails(getState());
  if (!devicecode) {
    // The flow has ended meanwhile.
    navigationUtils.goBack();
  } else if (!ssid && getDeviceById(getState(), devicecode)) {
    dispatch(openDevice(devicecode));
    dispatch(reset());
  } else if (name || getGivenDeviceName(getState())) {
    dispatch(register());
  } else {
    navigationUtils.replace('MfdRegistrationNickNameDeviceScreen');
  }
};

/** Meanwhile the cloud may have told that the user has it already: its record knows more than its code. */
export const setGivenDeviceNameAndRegisterMFD =
  (name: string): AppThunk =>
  (dispatch) => {
    dispatch(setGivenDeviceName(name));
    dispatch(registerFromCode());
  };

/** What comes after the user has agreed to a link. */
export const navigateMFDToStepFive = (): AppThunk => (dispatch, getState) => {
  const details = getDeviceDetails(getState());
  if (isAskedOnItsWifi(details)) {
    navigationUtils.navigate('MfdRegWifiConnectionPrimerScreen');
  } else {
    dispatch(registerFromCode());
  }
};

/** What comes after the unit has been found on its network: the others there are offered, too. */
export const pushPostScanAndRegistrationScreen = (): AppThunk => (dispatch, getState) => {
  const isChartplotter = getDeviceDetails(getState()).os_family !== DeviceFamily.LORVEX;
  if (isChartplotter && getSupportedNonRegisteredDevicesOnNetwork(getState()).length > 1) {
    navigationUtils.navigate('AddOtherDevicesScreen');
  } else {
    dispatch(registerConnectedMFD());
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
  (dispatch) => {
    dispatch(startAddMFDDeviceFromDeepLink(details, 'zorvik-qrcode-deeplink-registration'));
    dispatch(registerConnectedMFD(false));
  };
