import { CameraPermissionStep } from './CameraPermissionStep';
import { lorvexNavigationOptionsWithoutBackButton, useNavigationOptions } from './navigationOptions';

const LorvexRegistrationCameraPermissionPrimerScreen = () => {
  useNavigationOptions(lorvexNavigationOptionsWithoutBackButton);
  return <CameraPermissionStep next="LorvexRegistrationPairingPrimerScreen" />;
};
export default LorvexRegistrationCameraPermissionPrimerScreen;
