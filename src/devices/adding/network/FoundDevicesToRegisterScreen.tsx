import { useSelector } from 'react-redux';
import { commonAddMfdNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { cancelAddMfdFlow } from '../endAdding';
import { registerDevicesOnNetworkTopology } from '../registerFoundUnits';
import {
  getSupportedMFDDevicesOnNetwork,
  getSupportedNonRegisteredDevicesOnNetwork,
} from '../unitsOnNetwork';
import { FoundUnits } from './FoundUnits';
import { NetworkTopologyDeviceList } from './NetworkTopologyDeviceList';

const register = (signal: AbortSignal) =>
  registerDevicesOnNetworkTopology('mfd-no-qr-code-device-registration', signal);

const FoundDevicesToRegisterScreen = () => {
  useNavigationOptions(commonAddMfdNavigationOptions);
  const all = useSelector(getSupportedMFDDevicesOnNetwork);
  const news = useSelector(getSupportedNonRegisteredDevicesOnNetwork);
  const areKnown = news.length === 0;
  return (
    <FoundUnits areKnown={areKnown} register={register} cancelFlow={cancelAddMfdFlow}>
      <NetworkTopologyDeviceList mfdDevices={areKnown ? all : news} />
    </FoundUnits>
  );
};
export default FoundDevicesToRegisterScreen;
