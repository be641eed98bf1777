import { commonAddLorvexNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { lorvexCancelAddFlow } from '../endAdding';
import { scanActiveNetworkForLorvexDevicesToRegister } from '../scanning';
import { ConnectAndScanNetwork } from './ConnectAndScanNetwork';

const ConnectAndScanNetworkForLorvexScreen = () => {
  useNavigationOptions(commonAddLorvexNavigationOptions);
  return (
    <ConnectAndScanNetwork
      scan={scanActiveNetworkForLorvexDevicesToRegister}
      cancelFlow={lorvexCancelAddFlow}
    />
  );
};
export default ConnectAndScanNetworkForLorvexScreen;
