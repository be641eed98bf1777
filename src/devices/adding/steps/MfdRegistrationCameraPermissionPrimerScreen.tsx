import {
  getConnectableDeviceNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { CameraPermissionStep } from './CameraPermissionStep';

const MfdRegistrationCameraPermissionPrimerScreen = () => {
  useNavigationOptions(getConnectableDeviceNavigationOptionsWithoutBackButton);
  return <CameraPermissionStep next="MfdRegistrationPairingPrimerScreen" />;
};
export default MfdRegistrationCameraPermissionPrimerScreen;
