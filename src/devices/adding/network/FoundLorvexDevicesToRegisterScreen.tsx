import { useSelector } from 'react-redux';
import { commonAddLorvexNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { lorvexCancelAddFlow } from '../endAdding';
import { registerLorvexDevicesOnNetworkTopology } from '../registerFoundUnits';
import { getLorvexDevicesOnNetwork, getSupportedNonRegisteredLorvexsOnNetwork } from '../unitsOnNetwork';
import { FoundUnits } from './FoundUnits';
import { NetworkTopologyDeviceList } from './NetworkTopologyDeviceList';

const FoundLorvexDevicesToRegisterScreen = () => {
  useNavigationOptions(commonAddLorvexNavigationOptions);
  const all = useSelector(getLorvexDevicesOnNetwork);
  const news = useSelector(getSupportedNonRegisteredLorvexsOnNetwork);
  const areKnown = news.length === 0;
  return (
    <FoundUnits
      areKnown={areKnown}
      register={registerLorvexDevicesOnNetworkTopology}
      cancelFlow={lorvexCancelAddFlow}
    >
      <NetworkTopologyDeviceList sailingProcessors={areKnown ? all : news} />
    </FoundUnits>
  );
};
export default FoundLorvexDevicesToRegisterScreen;
