import { type RouteProp, useRoute } from '@react-navigation/native';
import { useAppDispatch } from '@/core/store/hooks';
import { navigateToCustomerSupport } from '@/settings/support/supportActions';
import type { KnownNetwork } from '../../network/knownNetworks';
import { commonAddMfdNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import {
  navigateToWithoutQRCodeConnectingNetwork,
  navigateToWithoutQRCodeManualConnect,
} from '../chartplotterFlow';
import { CanNotFindQRCodePrimary } from './CanNotFindQRCodePrimary';

const MfdRegistrationWithoutQRCodePrimerScreen = () => {
  useNavigationOptions(commonAddMfdNavigationOptions);
  const { params } = useRoute<RouteProp<{ Primer?: { wifiList?: KnownNetwork[] } }, 'Primer'>>();
  const dispatch = useAppDispatch();
  return (
    <CanNotFindQRCodePrimary
      wifiList={params?.wifiList ?? []}
      onItemPress={navigateToWithoutQRCodeConnectingNetwork}
      onConnectNew={navigateToWithoutQRCodeManualConnect}
      onHelp={() => dispatch(navigateToCustomerSupport())}
    />
  );
};
export default MfdRegistrationWithoutQRCodePrimerScreen;
