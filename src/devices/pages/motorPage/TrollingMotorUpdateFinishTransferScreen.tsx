import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import {
  commonUpdatePellarNavigationOptionsWithoutLeft,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { stepLine } from '../../parts/stepParts';

const toDevices = () => navigationUtils.navigate('MyDevicesScreen');

const TrollingMotorUpdateFinishTransferScreen = () => {
  useNavigationOptions(commonUpdatePellarNavigationOptionsWithoutLeft);
  useFocusEffect(
    useCallback(
      () =>
        platform().backButton.subscribe(() => {
          toDevices();
          return true;
        }),
      [],
    ),
  );
  return (
    <TrollingMotorGuideScreen
      step={stepLine(3, 3)}
      title={t('brivel_pellar_is_updating')}
      detailInfo={t('ble_update_step3_info')}
      primaryButton={{ text: t('return_my_devices'), onPress: toDevices }}
    />
  );
};
export default TrollingMotorUpdateFinishTransferScreen;
