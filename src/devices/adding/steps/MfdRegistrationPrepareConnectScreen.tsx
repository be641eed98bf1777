import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { commonAddMfdNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { stepLine, useHelpButton } from '../../parts/stepParts';
import { pushToNextQRCodeScanScreen } from '../chartplotterFlow';

const MfdRegistrationPrepareConnectScreen = () => {
  useNavigationOptions(commonAddMfdNavigationOptions);
  const dispatch = useAppDispatch();
  return (
    <TrollingMotorGuideScreen
      step={stepLine(1, 4)}
      title={t('lets_connect_to_chartplotter_title')}
      detailInfo={t('lets_connect_to_chartplotter_info')}
      primaryButton={{
        text: t('chart_plotter_powered_on'),
        onPress: () => dispatch(pushToNextQRCodeScanScreen()),
      }}
      secondaryButton={useHelpButton()}
    />
  );
};
export default MfdRegistrationPrepareConnectScreen;
