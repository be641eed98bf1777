import { type RouteProp, useRoute } from '@react-navigation/native';
import { useAppDispatch } from '@/core/store/hooks';
import { navigateToCustomerSupport } from '@/settings/support/supportActions';
import type { KnownNetwork } from '../../network/knownNetworks';
import { commonAddLorvexNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import {
  lorvexNavigateToWithoutQrCodeConnectingNetwork,
  lorvexNavigateToWithoutQrCodeManualConnect,
} from '../lorvexFlow';
import { CanNotFindQRCodePrimary } from './CanNotFindQRCodePrimary';

const LorvexRegistrationWithoutQRCodePrimerScreen = () => {
  useNavigationOptions(commonAddLorvexNavigationOptions);
  const { params } = useRoute<RouteProp<{ Primer?: { wifiList?: KnownNetwork[] } }, 'Primer'>>();
  const dispatch = useAppDispatch();
  return (
    <CanNotFindQRCodePrimary
      wifiList={params?.wifiList ?? []}
      onItemPress={lorvexNavigateToWithoutQrCodeConnectingNetwork}
      onConnectNew={lorvexNavigateToWithoutQrCodeManualConnect}
      onHelp={() => dispatch(navigateToCustomerSupport())}
    />
  );
};
export default LorvexRegistrationWithoutQRCodePrimerScreen;
