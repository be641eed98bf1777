import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { devWarn } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { type TextKey, t } from '@/i18n/texts';
import type { MotorSettings } from '@/platform/motorBridge/motorBridge';
import { tell } from '@/ui/modals/tell';
import { showMiniToast } from '@/ui/popups/miniToastState';
import { isBowOffsetValid } from '../../device/motorReadings';
import { useBLEData, useManagedMotor } from '../../link/motors/liveData';
import { bridge } from '../../link/motors/motorBridge';
import { BowOffset, CompassCalibration } from '../../link/motors/motorValues';

/** Milliseconds in which a motor finds out where its head points. */
const FINDING_BOW = 3000;
const TOAST = 3000;

interface CalibrationStep {
  title: TextKey;
  onPress: () => void;
  isFailed: boolean;
  isCompleted: boolean;
}

/** Where the user came from: whoever calibrates from the overview returns to it, everybody else to the page before. */
const screensBelow = () => ({
  hasSteps: navigationUtils.isScreenInStack('CalibrateQuessaStepsScreen'),
  hasProgress: navigationUtils.isScreenInStack('CalibrationInProgressScreen'),
  hasBowOffset: navigationUtils.isScreenInStack('CalibrateQuessaBowOffsetScreenTwo'),
});

/** How the motor took the order to calibrate its compass. */
export interface CompassStart {
  hasBegun: boolean;
}

/**
 * Calibrates the managed motor, which keeps the result itself: all that is known here is what it reports, once a second. Each
 * screen of the calibration has its own.
 */
export const useDeviceCalibration = (compassStart?: CompassStart) => {
  const dispatch = useAppDispatch();
  const { managedAddressId: address = '', isManagedDeviceConnected } = useManagedMotor();
  const { settingsData, systemData } = useBLEData({ settingsDataFlag: true, systemDataFlag: true }).dataSet;
  const { bowOffset, compassCalibration = 0 } = settingsData ?? {};
  const [below] = useState(screensBelow);
  const [isBowOffsetCalibrating, setBowOffsetCalibrating] = useState(false);

  const isCompassDone =
    compassCalibration === CompassCalibration.CALIBRATED || compassCalibration === CompassCalibration.INVALID;
  const isBowOffsetDone = isBowOffsetValid(bowOffset);

  const leave = () => {
    if (below.hasSteps) {
      const isAllDone = isCompassDone && isBowOffsetDone;
      navigationUtils.navigate(isAllDone ? 'DevicePageScreen' : 'CalibrateQuessaStepsScreen');
    } else {
      navigationUtils.goBack();
    }
  };
  const explain = (title: TextKey, description: TextKey) =>
    dispatch(tell({ title, description, primaryActionLabel: 'calibration_wizard.got_it' }));
  const succeed = (message: TextKey) => dispatch(showMiniToast({ message: t(message), duration: TOAST }));

  const judgeBowOffset = useEffectEvent(() => {
    setBowOffsetCalibrating(false);
    if (isBowOffsetDone) {
      if (below.hasBowOffset) leave();
      succeed('calibration_wizard.bow_offset_calibration_successful');
    } else {
      explain(
        'calibration_wizard.bow_offset_invalid_title',
        'calibration_wizard.bow_offset_invalid_description',
      );
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new offset begins the wait anew
  useEffect(() => {
    if (isBowOffsetCalibrating) {
      const timer = setTimeout(judgeBowOffset, FINDING_BOW);
      return () => clearTimeout(timer);
    }
  }, [isBowOffsetCalibrating, bowOffset]);

  const compassBefore = useRef<number>(CompassCalibration.NOT_CALIBRATED);
  const followCompass = useEffectEvent((now: number) => {
    if (compassBefore.current === CompassCalibration.CALIBRATING && now === CompassCalibration.CALIBRATED) {
      succeed('calibration_wizard.calibration_successful');
      if (below.hasProgress) leave();
    }
    compassBefore.current = now;
  });
  useEffect(() => followCompass(compassCalibration), [compassCalibration]);

  /** The failures that the user has read. A compass that fails once more says so in a new report. */
  const [read, setRead] = useState<{ start?: CompassStart | undefined; report?: MotorSettings | undefined }>(
    {},
  );
  const hasNotBegun =
    compassStart?.hasBegun === false &&
    compassStart !== read.start &&
    compassCalibration !== CompassCalibration.CALIBRATING;
  const hasFailed = compassCalibration === CompassCalibration.ERROR && settingsData !== read.report;

  const steps: CalibrationStep[] = [
    {
      title: 'calibration_wizard.bow_offset_step',
      onPress: () => navigationUtils.navigate('CalibrateQuessaBowOffsetScreenOne'),
      isFailed: bowOffset === BowOffset.CALIBRATION_ERROR,
      isCompleted: isBowOffsetDone,
    },
    {
      title: 'calibration_wizard.compass_calibration_step',
      onPress: () => navigationUtils.navigate('CalibrateQuessaCompassScreenOne'),
      isFailed: compassCalibration === CompassCalibration.ERROR,
      isCompleted: isCompassDone,
    },
  ];

  return {
    isManagedDeviceConnected,
    /** The motor hasn't told yet how it is calibrated. */
    isLoading: bowOffset === undefined,
    calibrationStepsConfig: steps,
    calibrationError: hasNotBegun || hasFailed ? t('calibration_wizard.compass_error') : undefined,
    handleClearError: () => {
      setRead({ start: compassStart, report: settingsData });
      navigationUtils.navigate('CalibrateQuessaCompassScreenOne');
    },
    /** Percent. */
    calibrationProgress: systemData?.percentComplete ?? 0,
    isBowOffsetCalibrating,

    /** One step of the motor head, to the left below 0. */
    onSetSteeringAngle: (step: number) => {
      bridge.setSteeringAngle([address, step]);
    },
    /** The motor head points straight ahead now. */
    onSaveBowOffset: async () => {
      const isAccepted = await bridge.setBowOffset([address, BowOffset.START_CALIBRATION], ({ message }) =>
        devWarn(`Error trying to save calibration: ${message}`),
      );
      if (isAccepted) {
        setBowOffsetCalibrating(true);
      } else {
        explain(
          'calibration_wizard.bow_offset_error_title',
          'calibration_wizard.bow_offset_error_description',
        );
      }
    },
    handleCompassCalibration: async () => {
      if (!isManagedDeviceConnected) {
        explain('calibration_wizard.connection_lost_title', 'calibration_wizard.connection_lost_description');
        return;
      }
      const hasBegun = await bridge.setCompassCalibration(
        [address, CompassCalibration.BEGIN_CALIBRATION],
        ({ message }) => devWarn(`Error trying to start calibration: ${message}`),
      );
      const start: CompassStart = { hasBegun };
      navigationUtils.navigate('CalibrationInProgressScreen', start);
    },
  };
};
