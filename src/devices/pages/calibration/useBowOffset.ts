import { useEffect, useEffectEvent, useState } from 'react';
import { devWarn } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { isBowOffsetValid } from '../../device/motorReadings';
import { bridge } from '../../link/motors/motorBridge';
import { BowOffset } from '../../link/motors/motorValues';
import type { CalibratedMotor } from './calibratedMotor';

/** Milliseconds in which a motor finds out where its head points. */
const FINDING_BOW = 3000;

/** Tells the motor where the bow is. */
export const useBowOffset = ({
  address,
  isConnected,
  settings,
  isInFront,
  ask,
  leave,
  explain,
  succeed,
}: CalibratedMotor) => {
  const bowOffset = settings?.bowOffset;
  const [isBowOffsetCalibrating, setBowOffsetCalibrating] = useState(false);
  const [hasOwnScreen] = useState(() => navigationUtils.isScreenInStack('CalibrateQuessaBowOffsetScreenTwo'));

  const tellFailure = () =>
    explain('calibration_wizard.bow_offset_error_title', 'calibration_wizard.bow_offset_error_description');
  const giveUp = useEffectEvent(() => {
    setBowOffsetCalibrating(false);
    tellFailure();
  });
  // What the motor has reported before says nothing of this calibration.
  useEffect(() => {
    if (isBowOffsetCalibrating && !isConnected) giveUp();
  }, [isBowOffsetCalibrating, isConnected]);

  const judge = useEffectEvent(() => {
    setBowOffsetCalibrating(false);
    if (isBowOffsetValid(bowOffset)) {
      if (hasOwnScreen && isInFront) leave();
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
      const timer = setTimeout(judge, FINDING_BOW);
      return () => clearTimeout(timer);
    }
  }, [isBowOffsetCalibrating, bowOffset]);

  return {
    isBowOffsetCalibrating,
    /** One step of the motor head, to the left below 0. */
    onSetSteeringAngle: (step: number) => bridge.setSteeringAngle([address, step]),
    /** The motor head points straight ahead now. */
    onSaveBowOffset: async () => {
      const isAccepted = await ask(() =>
        bridge.setBowOffset([address, BowOffset.START_CALIBRATION], ({ message }) =>
          devWarn(`Error trying to save calibration: ${message}`),
        ),
      );
      if (isAccepted) {
        setBowOffsetCalibrating(true);
      } else if (isAccepted === false) {
        tellFailure();
      }
    },
  };
};
