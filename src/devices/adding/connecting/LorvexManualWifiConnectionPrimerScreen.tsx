import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { scanNetworkForMFDs } from '../../network/monitor/monitor';
import { ManualWifiConnectionPrimerScreen } from '../../network/screens/ManualWifiConnectionPrimerScreen';
import { commonAddLorvexNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { getDeviceDetails } from '../../registry/addingState';
import { pushPostScanAndRegistrationScreen, updateMfdWithRequestedDetails } from '../chartplotterFlow';
import { scanNetworkForAdditionalDevices } from '../scanning';
import { registerMfd } from '../unitIdentity';
import { processorName } from './processorName';

const meetProcessor = (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
  dispatch(updateMfdWithRequestedDetails(await registerMfd(getDeviceDetails(getState()).ip ?? '')));
  dispatch(scanNetworkForMFDs());
  await dispatch(scanNetworkForAdditionalDevices());
  return true;
};

/** For users whose phone hasn't joined the Wi-Fi of the sailing processor by itself. */
const LorvexManualWifiConnectionPrimerScreen = () => {
  useNavigationOptions(commonAddLorvexNavigationOptions);
  const dispatch = useAppDispatch();
  const details = useSelector(getDeviceDetails);
  return (
    <ManualWifiConnectionPrimerScreen
      name={processorName(details)}
      ssid={details.ssid ?? ''}
      passphrase={details.passphrase ?? ''}
      unreachableText="sailing_processor_cannot_be_reached_on_network"
      onVerifyConnectSuccess={() => dispatch(meetProcessor())}
      onContinue={() => dispatch(pushPostScanAndRegistrationScreen())}
    />
  );
};
export default LorvexManualWifiConnectionPrimerScreen;
