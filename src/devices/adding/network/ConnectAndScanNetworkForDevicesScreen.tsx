import { cancelAddMfdFlow } from '../endAdding';
import { scanActiveNetworkForDevicesToRegister } from '../scanning';
import { commonAddMfdNavigationOptions, useNavigationOptions } from '../steps/navigationOptions';
import { ConnectAndScanNetwork } from './ConnectAndScanNetwork';

const ConnectAndScanNetworkForDevicesScreen = () => {
  useNavigationOptions(commonAddMfdNavigationOptions);
  return <ConnectAndScanNetwork scan={scanActiveNetworkForDevicesToRegister} cancelFlow={cancelAddMfdFlow} />;
};
export default ConnectAndScanNetworkForDevicesScreen;
