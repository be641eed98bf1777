import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useSelector } from 'react-redux';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserSettings } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import type { MotorSettings } from '@/platform/motorBridge/motorBridge';
import { getModalType } from '@/ui/modals/modalsState';
import { tell } from '@/ui/modals/tell';
import { getDeviceSerialNumber } from '../../device/kinds';
import { isBowOffsetValid } from '../../device/motorReadings';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { useBLEData } from '../../link/motors/liveData';
import { BowOffset, CompassCalibration } from '../../link/motors/motorValues';
import { addActiveDeviceErrors, setDeviceAsGuestUser } from '../../registry/deviceActions';
import { askForInternet } from '../askForInternet';
import { useDeviceUpdater } from '../deviceInfo/useDeviceUpdater';
import { QuessaIntroCard } from '../motorDashboard/QuessaIntroCard';
import { DevicePage } from './DevicePage';
import {
  type CalibrationState,
  getCalibrationQuessaAlert,
  getErrorCodeAlert,
  getOwnerRegistrationAlert,
  getSoftwareUpdateAlerts,
} from './deviceAlerts';
import { useMotorConnection } from './useMotorConnection';

/** Milliseconds between two looks at what the motor says. */
const LOOK = 200;
/** Before the user is asked to calibrate. */
const PAUSE = 1000;

const calibrationStateOf = ({
  compassCalibration: compass,
  bowOffset,
}: MotorSettings = {}): CalibrationState => {
  const hasNoBow = bowOffset === BowOffset.NOT_CALIBRATED;
  const isCompassDone = compass === CompassCalibration.CALIBRATED || compass === CompassCalibration.INVALID;
  const hasNoCompass = compass === CompassCalibration.NOT_CALIBRATED;
  if (
    (hasNoCompass && isBowOffsetValid(bowOffset)) ||
    (isCompassDone && hasNoBow) ||
    compass === CompassCalibration.ERROR ||
    bowOffset === BowOffset.CALIBRATION_ERROR
  ) {
    return 'calibration_config_started';
  }
  if (compass === CompassCalibration.CALIBRATING) {
    return 'calibration_started';
  }
  return hasNoCompass || hasNoBow ? 'not_calibrated' : 'calibrated';
};

/** Asks whether the user is the motor's owner. Whoever says no isn't asked again. */
const askForOwner =
  (device: RegisteredDevice): AppThunk =>
  (dispatch, getState) => {
    dispatch(
      getIsInternetReachable(getState())
        ? tell({
            title: 'add_a_device',
            description: 'add_a_device_owner_description',
            primaryActionLabel: 'user_yes',
            onPrimaryAction: () =>
              navigationUtils.navigate('OwnerRegistrationScreen', {
                deviceID: getDeviceSerialNumber(device),
              }),
            secondaryActionLabel: 'user_no',
            onSecondaryAction: () => dispatch(setDeviceAsGuestUser(device._id)),
          })
        : askForInternet(),
    );
  };

/** The page says so too: what another dialog tells, such as why an update has failed, must not be lost for it. */
const askToCalibrate = (): AppThunk => (dispatch, getState) => {
  if (getModalType(getState()) === null) {
    dispatch(
      tell({
        title: 'settings',
        description: 'settings_calibration_description',
        primaryActionLabel: 'continue',
        onPrimaryAction: () => navigationUtils.navigate('CalibrateQuessaStepsScreen'),
        secondaryActionLabel: 'cancel',
      }),
    );
  }
};

/** Once for each connection, and over this page alone. */
const useCalibrationPrompt = (
  isConnected: boolean,
  { compassCalibration, bowOffset }: MotorSettings = {},
) => {
  const dispatch = useAppDispatch();
  const isInFront = useIsFocused();
  const isAsked = useRef(false);
  const isRaw =
    compassCalibration === CompassCalibration.NOT_CALIBRATED || bowOffset === BowOffset.NOT_CALIBRATED;
  useEffect(() => {
    if (!isConnected) {
      isAsked.current = false;
    }
    if (!isConnected || !isRaw || !isInFront || isAsked.current) {
      return;
    }
    const timer = setTimeout(() => {
      isAsked.current = true;
      dispatch(askToCalibrate());
    }, PAUSE);
    return () => clearTimeout(timer);
  }, [dispatch, isConnected, isRaw, isInFront]);
};

/** Notes what the motor complains about. */
const useErrorNotes = (device: RegisteredDevice, reported?: readonly number[]) => {
  const dispatch = useAppDispatch();
  const active = device.localProperties?.device_errors?.activeErrors ?? [];
  const note = useEffectEvent(() => {
    const known = new Set(active.map(({ errorId }) => Number(errorId)));
    const told = new Set(reported);
    if (reported && (told.size !== known.size || [...told].some((id) => !known.has(id)))) {
      dispatch(addActiveDeviceErrors(device._id, [...told]));
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the event reads them
  useEffect(() => note(), [reported, device._id, active.length]);
  return active.length > 0;
};

/** The page of a newer trolling motor, with how it is just now. */
export const MotorPage = ({ device }: { device: RegisteredDevice }) => {
  const dispatch = useAppDispatch();
  const { isConnected, isBusy, connect } = useMotorConnection();
  const { speedUnit } = useSelector(getUserSettings);
  const { dataSet } = useBLEData({
    customDataFlag: true,
    systemDataFlag: true,
    settingsDataFlag: true,
    refreshRate: LOOK,
  });
  const { updateStatus, newVersion } = useDeviceUpdater();
  const hasErrors = useErrorNotes(device, dataSet.systemData?.errorStatus);
  useCalibrationPrompt(isConnected, dataSet.settingsData);
  const { has_owner, properties } = device;
  const mayRegisterOwner = has_owner === false && !properties.isGuestUser && Boolean(device.serial_number);
  return (
    <DevicePage
      device={device}
      isConnected={isConnected}
      isBusy={isBusy}
      alerts={[
        ...(hasErrors ? getErrorCodeAlert() : []),
        ...(mayRegisterOwner ? getOwnerRegistrationAlert(() => dispatch(askForOwner(device))) : []),
        ...getSoftwareUpdateAlerts(updateStatus, newVersion),
        ...(isConnected ? getCalibrationQuessaAlert(calibrationStateOf(dataSet.settingsData)) : []),
      ]}
      card={
        <QuessaIntroCard
          dataSet={dataSet}
          isConnected={isConnected}
          peripherals={properties.peripherals}
          speedUnit={speedUnit}
        />
      }
      onConnect={connect}
    />
  );
};
