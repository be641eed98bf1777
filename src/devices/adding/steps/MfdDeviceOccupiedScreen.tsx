import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { getManagedDevice } from '../../registry/managedDeviceState';

/** The managed chartplotter is signed in to the account of somebody else. */
const MfdDeviceOccupiedScreen = () => {
  const deviceName = useSelector(getManagedDevice)?.properties.model;
  return (
    <TrollingMotorGuideScreen
      title={t('sign_into_device_title', { deviceName })}
      detailInfo={t('device_ocuppied_body', { deviceName })}
      primaryButton={{ text: t('ok'), onPress: navigationUtils.goBack }}
    />
  );
};
export default MfdDeviceOccupiedScreen;
