import pedal from '@assets/pictures/devices/pellar_pairing_mode_test.png';
import { useAppDispatch } from '@/core/store/hooks';
import { gotoFirstTrollingMotor } from './findMotor';
import { PairingStep } from './PairingStep';

const TrollingMotorParingScreen = () => {
  const dispatch = useAppDispatch();
  return (
    <PairingStep
      step={3}
      info="ble_connection_step2_2nd_info"
      picture={pedal}
      done="all_indicator_lights_are_flashing"
      onDone={() => dispatch(gotoFirstTrollingMotor())}
    />
  );
};
export default TrollingMotorParingScreen;
