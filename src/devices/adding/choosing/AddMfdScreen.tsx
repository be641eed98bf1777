import menuInTheCenter from '@assets/pictures/devices/power_menu_vyx.png';
import menuAtTheTop from '@assets/pictures/devices/power_menu_zorvik.png';
import { GorlinIcon, GorlinIcons, GorlinText } from '@/design';
import { t } from '@/i18n/texts';
import { DeviceFamily } from '../../device/vocabulary';
import { useDeviceHeader } from '../../parts/useDeviceHeader';
import { DeviceChoice } from './DeviceChoice';

/** The platforms of chartplotters show their codes in different places. People tell them apart by a menu. */
const AddMfdScreen = () => {
  useDeviceHeader(t('add_device_screens.chartplotter_screen.header_title'), {
    description: t('add_device_screens.chartplotter_screen.header_description'),
  });
  return (
    <DeviceChoice
      question={
        <GorlinText>
          {t('add_device_screens.chartplotter_screen.screen_description_1')}{' '}
          <GorlinIcon name={GorlinIcons.Power} size={18} />{' '}
          {t('add_device_screens.chartplotter_screen.screen_description_2')}
        </GorlinText>
      }
      choices={[
        {
          title: t('add_device_screens.chartplotter_screen.menu_at_the_top'),
          picture: menuAtTheTop,
          screen: 'QRCodeScanScreen',
          params: { qrCodeType: DeviceFamily.ZORVIK },
        },
        {
          title: t('add_device_screens.chartplotter_screen.menu_in_the_center'),
          picture: menuInTheCenter,
          screen: 'QRCodeScanScreen',
          params: { qrCodeType: DeviceFamily.VYX },
        },
      ]}
    />
  );
};
export default AddMfdScreen;
