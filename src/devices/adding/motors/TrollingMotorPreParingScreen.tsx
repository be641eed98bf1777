import pedal from '@assets/pictures/devices/pellar_pairing_mode.png';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { PairingStep } from './PairingStep';

const TrollingMotorPreParingScreen = () => (
  <PairingStep
    step={2}
    info="ble_connection_step2_info"
    picture={pedal}
    done="power_indicator_lights_are_flashing"
    onDone={() => navigationUtils.navigate('TrollingMotorParingScreen')}
  />
);
export default TrollingMotorPreParingScreen;
