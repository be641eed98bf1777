import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { DeviceFamily } from '../../device/vocabulary';
import { getConnectableDeviceNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { ScanStep } from '../../parts/ScanStep';
import { CANCEL_REASON_MFD_IN_APP_QR_CODE_SCAN_FAILED, setDetails } from '../../registry/addingState';
import { cancelAddMfdFlow } from '../endAdding';
import { detailsFromRegistrationDeepLink } from '../registrationLinks';

const MfdRegistrationQRCodeScanScreen = () => {
  useNavigationOptions(getConnectableDeviceNavigationOptions);
  const dispatch = useAppDispatch();
  const goOn = (text: string) => {
    const details = detailsFromRegistrationDeepLink(text);
    if (details.os_family !== DeviceFamily.VYX && details.os_family !== DeviceFamily.ZORVIK) {
      throw new Error('This is no chartplotter');
    }
    dispatch(setDetails(details));
    navigationUtils.navigate('MfdRegWifiConnectionPrimerScreen');
  };
  return (
    <ScanStep
      title={t('chart_plotter_registration_qr_code_scan_title')}
      detailInfo={t('chart_plotter_registration_qr_code_scan_body')}
      onRead={goOn}
      refusal={t('chart_plotter_registration_qr_code_support_sheet_title')}
      onCancel={() => dispatch(cancelAddMfdFlow(CANCEL_REASON_MFD_IN_APP_QR_CODE_SCAN_FAILED))}
    />
  );
};
export default MfdRegistrationQRCodeScanScreen;
