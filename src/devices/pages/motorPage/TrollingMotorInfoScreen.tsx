import picture from '@assets/pictures/devices/generic_trolling_motor.png';
import { TrollingMotorInfoScreen as testIDs } from '@/ui/testIds/devices';
import { type DeviceInfo, DeviceInfoLayout } from '../../parts/DeviceInfoLayout';

export const TrollingMotorInfoScreen = (info: DeviceInfo) => (
  <DeviceInfoLayout picture={picture} testIDs={testIDs} {...info} />
);
