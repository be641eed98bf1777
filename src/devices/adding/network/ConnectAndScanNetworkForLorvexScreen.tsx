import { lorvexCancelAddFlow } from '../endAdding';
import { scanActiveNetworkForLorvexDevicesToRegister } from '../scanning';
import { commonAddLorvexNavigationOptions, useNavigationOptions } from '../steps/navigationOptions';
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
