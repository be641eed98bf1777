import { navigationUtils } from '@/core/navigation/navigationUtils';
import { CalibrationPage } from './CalibrationPage';

const CalibrateQuessaCompassScreenOne = () => (
  <CalibrationPage
    title="calibration_wizard.compass_calibration_title"
    texts={[
      'calibration_wizard.compass_calibration_step_one_description1',
      'calibration_wizard.compass_calibration_step_one_description2',
      'calibration_wizard.compass_calibration_step_one_description3',
    ]}
    action={{
      label: 'calibration_wizard.next',
      onPress: () => navigationUtils.navigate('CalibrateQuessaCompassScreenTwo'),
    }}
  />
);
export default CalibrateQuessaCompassScreenOne;
