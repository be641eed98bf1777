import { GorlinText } from '@/design';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { getDeviceImageByType } from '../../device/deviceImages';
import { DEVICE_TYPE_PELLAR, DEVICE_TYPE_QUESSA, DeviceFamily } from '../../device/vocabulary';
import { useDeviceHeader } from '../../parts/useDeviceHeader';
import { DeviceChoice } from './DeviceChoice';

/** The phone speaks to the older motor itself, which has no code to read. The newer ones need their maker's module. */
const AddTrollingMotorScreen = () => {
  useDeviceHeader(t('add_device_screens.trolling_motor_screen.header_title'), {
    description: t('add_device_screens.trolling_motor_screen.header_description'),
  });
  return (
    <DeviceChoice
      question={<GorlinText>{t('add_device_screens.trolling_motor_screen.screen_description')}</GorlinText>}
      choices={[
        {
          title: t('add_device_screens.trolling_motor_screen.pellar'),
          picture: getDeviceImageByType(DEVICE_TYPE_PELLAR),
          screen: 'TrollingMotorPowerOnScreen',
        },
        ...(platform().motorBridge
          ? [
              {
                title: t('add_device_screens.trolling_motor_screen.dravel'),
                picture: getDeviceImageByType(DEVICE_TYPE_QUESSA),
                screen: 'QRCodeScanScreen',
                params: { qrCodeType: DeviceFamily.QUESSA },
              },
            ]
          : []),
      ]}
    />
  );
};
export default AddTrollingMotorScreen;
