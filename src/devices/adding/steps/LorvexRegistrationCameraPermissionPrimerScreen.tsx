import {
  lorvexNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { CameraPermissionStep } from './CameraPermissionStep';

const LorvexRegistrationCameraPermissionPrimerScreen = () => {
  useNavigationOptions(lorvexNavigationOptionsWithoutBackButton);
  return <CameraPermissionStep next="LorvexRegistrationPairingPrimerScreen" />;
};
export default LorvexRegistrationCameraPermissionPrimerScreen;
