import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { commonAddLorvexNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { stepLine, useHelpButton } from '../../parts/stepParts';
import { lorvexPushToNextQrCodeScanScreen } from '../lorvexFlow';

const LorvexConnectPrepareScreen = () => {
  useNavigationOptions(commonAddLorvexNavigationOptions);
  const dispatch = useAppDispatch();
  return (
    <TrollingMotorGuideScreen
      step={stepLine(1, 4)}
      title={t('lets_connect_to_your_sailing_processor_title')}
      detailInfo={t('lets_connect_to_your_sailing_processor_info')}
      primaryButton={{
        text: t('sailing_processor_powered_on'),
        onPress: () => dispatch(lorvexPushToNextQrCodeScanScreen()),
      }}
      secondaryButton={useHelpButton()}
    />
  );
};
export default LorvexConnectPrepareScreen;
