import { navigationUtils } from '@/core/navigation/navigationUtils';
import { t } from '@/i18n/texts';
import { DeviceStep } from './DeviceStep';
import { optionsOf } from './SupportForm';

/** Begins to ask for help with a device. */
const DeviceIssuesScreen = () => (
  <DeviceStep
    title={t('chartplotter_trolling_motor_and_other')}
    connection={{
      text: 'tell_us_more_about_plotter_connection',
      placeholder: 'select_connection',
      options: [
        ...optionsOf(['wifi', 'bluetooth']),
        // A name, the same in every language.
        'NMEA2000',
        ...optionsOf(['network', 'other']),
      ],
    }}
    onNext={(device, plotterConnection) =>
      navigationUtils.navigate('DeviceIssuesDescriptionScreen', { ...device, plotterConnection })
    }
  />
);
export default DeviceIssuesScreen;
