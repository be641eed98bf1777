import { commonAddMfdNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { cancelAddMfdFlow } from '../endAdding';
import { scanActiveNetworkForDevicesToRegister } from '../scanning';
import { ConnectAndScanNetwork } from './ConnectAndScanNetwork';

const ConnectAndScanNetworkForDevicesScreen = () => {
  useNavigationOptions(commonAddMfdNavigationOptions);
  return <ConnectAndScanNetwork scan={scanActiveNetworkForDevicesToRegister} cancelFlow={cancelAddMfdFlow} />;
};
export default ConnectAndScanNetworkForDevicesScreen;
