import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { type TextKey, t } from '@/i18n/texts';
import { tell } from '@/ui/modals/tell';
import { showMiniToast } from '@/ui/popups/miniToastState';
import { isBowOffsetValid } from '../../device/motorReadings';
import { useBLEData, useManagedMotor } from '../../link/motors/liveData';
import { BowOffset, CompassCalibration } from '../../link/motors/motorValues';
import type { CalibratedMotor } from './calibratedMotor';
import { useBowOffset } from './useBowOffset';
import { type CompassStart, useCompass } from './useCompass';

/** Milliseconds that a success is shown. */
const TOAST = 3000;

interface CalibrationStep {
  title: TextKey;
  onPress: () => void;
  isFailed: boolean;
  isCompleted: boolean;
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
  // Whoever calibrates from the overview returns to it, everybody else to the page before.
  const [hasOverview] = useState(() => navigationUtils.isScreenInStack('CalibrateQuessaStepsScreen'));

  const isInFront = useIsFocused();
  const { isFocused } = useNavigation();
  const isAsking = useRef(false);

  const steps: CalibrationStep[] = [
    {
      title: 'calibration_wizard.bow_offset_step',
      onPress: () => navigationUtils.navigate('CalibrateQuessaBowOffsetScreenOne'),
      isFailed: bowOffset === BowOffset.CALIBRATION_ERROR,
      isCompleted: isBowOffsetValid(bowOffset),
    },
    {
      title: 'calibration_wizard.compass_calibration_step',
      onPress: () => navigationUtils.navigate('CalibrateQuessaCompassScreenOne'),
      isFailed: compassCalibration === CompassCalibration.ERROR,
      isCompleted:
        compassCalibration === CompassCalibration.CALIBRATED ||
        compassCalibration === CompassCalibration.INVALID,
    },
  ];
  const motor: CalibratedMotor = {
    address,
    isConnected: isManagedDeviceConnected,
    settings: settingsData,
    isInFront,
    ask: async (order) => {
      if (isAsking.current || !isFocused()) {
        return undefined;
      }
      isAsking.current = true;
      const isAccepted = await order();
      isAsking.current = false;
      return isFocused() ? isAccepted : undefined;
    },
    leave: () => {
      if (hasOverview) {
        const isAllDone = steps.every(({ isCompleted }) => isCompleted);
        navigationUtils.navigate(isAllDone ? 'DevicePageScreen' : 'CalibrateQuessaStepsScreen');
      } else {
        navigationUtils.goBack();
      }
    },
    explain: (title, description) => {
      dispatch(tell({ title, description, primaryActionLabel: 'calibration_wizard.got_it' }));
    },
    succeed: (message) => {
      dispatch(showMiniToast({ message: t(message), duration: TOAST }));
    },
  };

  return {
    isManagedDeviceConnected,
    /** The motor hasn't told yet how it is calibrated. */
    isLoading: bowOffset === undefined,
    calibrationStepsConfig: steps,
    /** Percent. */
    calibrationProgress: systemData?.percentComplete ?? 0,
    ...useBowOffset(motor),
    ...useCompass(motor, compassStart),
  };
};
