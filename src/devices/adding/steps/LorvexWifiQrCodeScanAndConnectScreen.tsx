import { useNavigation } from '@react-navigation/native';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import {
  lorvexNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { ScanStep } from '../../parts/ScanStep';
import { CANCEL_REASON_MFD_WIFI_CONNECT_QR_CODE_FAILED } from '../../registry/addingState';
import { bringDevices } from '../bringDevices';
import { processLorvexQRCode } from '../choosing/processLorvexQRCode';
import { lorvexCancelAddFlow } from '../endAdding';
import { lorvexRegisterQrScannedDevice } from '../lorvexFlow';
import { detailsFromRegistrationDeepLink } from '../registrationLinks';

const LorvexWifiQrCodeScanAndConnectScreen = () => {
  useNavigationOptions(lorvexNavigationOptionsWithoutBackButton);
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const register = (text: string) => {
    const processor = processLorvexQRCode(detailsFromRegistrationDeepLink(text));
    if (!processor) {
      throw new Error('This is no sailing processor');
    }
    dispatch(bringDevices()).then(() => {
      if (navigation.isFocused()) dispatch(lorvexRegisterQrScannedDevice(processor));
    });
  };
  return (
    <ScanStep
      title={t('sailing_processor_registration_qr_code_scan_title')}
      detailInfo={t('sailing_processor_registration_qr_code_scan_body')}
      onRead={register}
      refusal={t('chart_plotter_registration_qr_code_support_sheet_title')}
      onCancel={() => dispatch(lorvexCancelAddFlow(CANCEL_REASON_MFD_WIFI_CONNECT_QR_CODE_FAILED))}
    />
  );
};
export default LorvexWifiQrCodeScanAndConnectScreen;
