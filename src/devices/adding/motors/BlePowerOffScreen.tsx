import { navigationUtils } from '@/core/navigation/navigationUtils';
import { openAndroidBluetoothSettings, openIPhoneSettings } from '@/core/systemLinks/systemLinks';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';

const openBluetoothSetting = () => openIPhoneSettings('App-prefs:root=Bluetooth');

export const BlePowerOffScreen = () => {
  const isIPhone = platform().device.os === 'ios';
  return (
    <TrollingMotorGuideScreen
      title={t('ble_power_off_screen_title')}
      detailInfo={t('ble_power_off_screen_info')}
      primaryButton={{
        text: t(isIPhone ? 'open_settings' : 'enable_bluetooth'),
        onPress: isIPhone ? openBluetoothSetting : openAndroidBluetoothSettings,
      }}
      secondaryButton={{ text: t('cancel'), onPress: navigationUtils.goBack }}
    />
  );
};
