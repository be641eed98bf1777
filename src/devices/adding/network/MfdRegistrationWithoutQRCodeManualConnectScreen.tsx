import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { commonAddMfdNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { CANCEL_REASON_MFD_USER_ABANDONED_IN_APP_QR_CONNECTION_PRIMING } from '../../registry/addingState';
import { getAllMFDDevices } from '../../registry/registrySelectors';
import { navigateToWifiConnectQRScan, navigateToWithoutQRCodeConnectingNetwork } from '../chartplotterFlow';
import { cancelAddMfdFlow } from '../endAdding';
import { ManualConnectionWithoutSSIDAndPassword } from './ManualConnection';

const MfdRegistrationWithoutQRCodeManualConnectScreen = () => {
  useNavigationOptions(commonAddMfdNavigationOptions);
  const dispatch = useAppDispatch();
  const hasChartplotter = useSelector(getAllMFDDevices).length > 0;
  return (
    <ManualConnectionWithoutSSIDAndPassword
      title={t(hasChartplotter ? 'connect_new' : 'can_not_find_the_qr_code_title')}
      detailInfo={t(hasChartplotter ? 'connect_new_detail' : 'connect_first_detail')}
      onContinue={() => navigateToWithoutQRCodeConnectingNetwork()}
      onScanQRCode={navigateToWifiConnectQRScan}
      onCancel={() =>
        dispatch(cancelAddMfdFlow(CANCEL_REASON_MFD_USER_ABANDONED_IN_APP_QR_CONNECTION_PRIMING))
      }
    />
  );
};
export default MfdRegistrationWithoutQRCodeManualConnectScreen;
