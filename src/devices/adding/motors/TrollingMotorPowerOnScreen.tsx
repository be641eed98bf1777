import { useEffect } from 'react';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { pairPhone } from '../../link/motors/trollingMotorState';
import { commonAddPellarNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { stepLine, useSupportButton } from '../../parts/stepParts';
import { withBLEState } from './withBLEState';

const PowerOnStep = () => (
  <TrollingMotorGuideScreen
    step={stepLine(1, 5)}
    title={t('ble_connection_step1_title')}
    detailInfo={t('ble_connection_step1_info')}
    primaryButton={{
      text: t('the_pellar_is_powered_up'),
      onPress: () => navigationUtils.navigate('TrollingMotorPreParingScreen'),
    }}
    secondaryButton={useSupportButton('help')}
  />
);
const WithBluetooth = withBLEState(PowerOnStep);

/** It stays below the other steps for as long as the guide is open. */
const TrollingMotorPowerOnScreen = () => {
  useNavigationOptions(commonAddPellarNavigationOptions);
  const dispatch = useAppDispatch();
  useEffect(
    () => () => {
      // Whoever comes back may want to add another motor.
      dispatch(pairPhone(null));
    },
    [dispatch],
  );
  return <WithBluetooth />;
};
export default TrollingMotorPowerOnScreen;
