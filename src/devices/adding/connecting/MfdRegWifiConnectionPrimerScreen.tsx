import { useCallback } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperActivityIndicator } from '@/ui/paper';
import { getConnectableDeviceNavigationOptions, useNavigationOptions } from '../steps/navigationOptions';
import { stepLine } from '../steps/stepParts';
import { useRunInFront } from '../steps/useRunInFront';
import { connectAndRegister } from './connectAndRegister';

const MfdRegWifiConnectionPrimerScreen = () => {
  useNavigationOptions(getConnectableDeviceNavigationOptions);
  const dispatch = useAppDispatch();
  useRunInFront(useCallback((signal) => dispatch(connectAndRegister(signal)), [dispatch]));
  return (
    <TrollingMotorGuideScreen
      step={stepLine(4, 5)}
      title={t('chart_plotter_registration_wifi_connection_title')}
      detailInfo={t('chart_plotter_registration_wifi_connection_body')}
    >
      <PaperActivityIndicator size={120} />
    </TrollingMotorGuideScreen>
  );
};
export default MfdRegWifiConnectionPrimerScreen;
