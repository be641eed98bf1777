import { navigationUtils } from '@/core/navigation/navigationUtils';
import { t } from '@/i18n/texts';
import { WarningType } from '@/ui/notices/WarningBox';
import { PinChallengeDeviceStatuses } from '../../device/vocabulary';
import { FirmwareUpdateStatus } from '../../updates/managedDeviceUpdate';

/** Something on a device that needs attention. */
export interface DeviceAlert {
  key: string;
  title: string;
  description: string;
  /** There is a button when it has something to do. */
  textButton?: string;
  onPress?: () => void;
  type: WarningType;
}

const { warning, error } = WarningType;
const opens = (screen: string) => () => navigationUtils.navigate(screen);

export const getOwnerRegistrationAlert = (onPress: () => void): DeviceAlert[] => [
  {
    key: 'alert_register_trolling',
    title: t('calibration_wizard.register_your_device_title'),
    description: t('calibration_wizard.register_your_device_description'),
    textButton: t('calibration_wizard.register_your_device_button'),
    onPress,
    type: warning,
  },
];

export const getSoftwareUpdateAlerts = (
  status: FirmwareUpdateStatus | undefined,
  version: string,
): DeviceAlert[] => {
  const onPress = opens('DeviceInfoScreen');
  switch (status) {
    case FirmwareUpdateStatus.OutDated:
    case FirmwareUpdateStatus.DownloadingUpdateFailed:
      return [
        {
          key: 'new_software_update',
          title: t('calibration_wizard.update_available_title'),
          description: t('calibration_wizard.update_available_description', { version }),
          textButton: t('calibration_wizard.update_available_button'),
          onPress,
          type: warning,
        },
      ];
    case FirmwareUpdateStatus.Briefcased:
      return [
        {
          key: 'new_software_update_downloaded',
          title: t('calibration_wizard.update_ready_to_be_installed_title'),
          description: t('calibration_wizard.update_ready_to_be_installed_description'),
          textButton: t('calibration_wizard.update_ready_to_be_installed_button'),
          onPress,
          type: warning,
        },
      ];
    default:
      return [];
  }
};

export type CalibrationState =
  'calibration_config_started' | 'calibration_started' | 'not_calibrated' | 'calibrated';

export const getCalibrationQuessaAlert = (state: CalibrationState): DeviceAlert[] =>
  state === 'calibrated'
    ? []
    : [
        {
          key: 'alert_calibration_trolling',
          title: t('calibration_wizard.title'),
          description: t('calibration_wizard.alert_message'),
          textButton: t(
            state === 'not_calibrated' ? 'calibration_wizard.start' : 'calibration_wizard.continue',
          ),
          onPress: opens(
            state === 'calibration_started' ? 'CalibrationInProgressScreen' : 'CalibrateQuessaStepsScreen',
          ),
          type: warning,
        },
      ];

export const getErrorCodeAlert = (): DeviceAlert[] => [
  {
    key: 'alert_error_code',
    title: t('trolling_error_codes_notifications.title'),
    description: t('trolling_error_codes_notifications.description'),
    textButton: t('trolling_error_codes_notifications.button_title'),
    onPress: opens('ErrorCodesListScreen'),
    type: error,
  },
];

const MINUTE = 60_000;
/** For so long a unit takes no PIN after too many wrong ones. */
const minutesToShowPinTimoutAlert = 5;

/** Whole ones. What was stored comes back as a text. */
const dateFromNowInMinutes = (time?: Date | string) =>
  time === undefined ? 0 : Math.floor((Date.now() - new Date(time).getTime()) / MINUTE);

interface PinChallenge {
  status: string;
  last_update?: Date | string;
}

export const getPinCodeAlerts = (
  { status, last_update }: PinChallenge,
  isConnected: boolean,
  askForPin: () => void,
): DeviceAlert[] => {
  const minutes = minutesToShowPinTimoutAlert - dateFromNowInMinutes(last_update);
  if (status === PinChallengeDeviceStatuses.PinBlocked) {
    return [
      {
        key: status,
        title: t('calibration_wizard.device_disabled_title'),
        description: t('calibration_wizard.device_disabled_description'),
        type: error,
      },
    ];
  }
  if (status === PinChallengeDeviceStatuses.PinTimeout && minutes > 0) {
    return [
      {
        key: status,
        title: t('calibration_wizard.device_unavailable_title'),
        description: t('calibration_wizard.device_unavailable_description', {
          minutes_a: minutes,
          minutes_b: t(minutes === 1 ? 'calibration_wizard.minute' : 'calibration_wizard.minutes'),
        }),
        type: error,
      },
    ];
  }
  return status === PinChallengeDeviceStatuses.PinLocked && isConnected
    ? [
        {
          key: status,
          title: t('pin_locked'),
          description: t('pin_locked_enter_pin_message'),
          textButton: t('pin_locked_button'),
          onPress: askForPin,
          type: warning,
        },
      ]
    : [];
};
