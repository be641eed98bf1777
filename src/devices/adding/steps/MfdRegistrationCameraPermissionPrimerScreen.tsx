import { CameraPermissionStep } from './CameraPermissionStep';
import {
  getConnectableDeviceNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from './navigationOptions';

const MfdRegistrationCameraPermissionPrimerScreen = () => {
  useNavigationOptions(getConnectableDeviceNavigationOptionsWithoutBackButton);
  return <CameraPermissionStep next="MfdRegistrationPairingPrimerScreen" />;
};
export default MfdRegistrationCameraPermissionPrimerScreen;
