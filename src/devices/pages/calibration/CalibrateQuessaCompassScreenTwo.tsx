import { CalibrationPage } from './CalibrationPage';
import { useDeviceCalibration } from './useDeviceCalibration';

const CalibrateQuessaCompassScreenTwo = () => {
  const { handleCompassCalibration } = useDeviceCalibration();
  return (
    <CalibrationPage
      title="calibration_wizard.compass_calibration_title"
      texts={[
        'calibration_wizard.compass_calibration_step_two_description1',
        'calibration_wizard.compass_calibration_step_two_description2',
      ]}
      action={{ label: 'calibration_wizard.begin', onPress: handleCompassCalibration }}
      hasVideo
    />
  );
};
export default CalibrateQuessaCompassScreenTwo;
