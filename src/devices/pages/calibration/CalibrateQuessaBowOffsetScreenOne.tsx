import { navigationUtils } from '@/core/navigation/navigationUtils';
import { CalibrationPage } from './CalibrationPage';

const CalibrateQuessaBowOffsetScreenOne = () => (
  <CalibrationPage
    title="calibration_wizard.bow_offset_step"
    texts={['calibration_wizard.bow_offset_step_one_description']}
    action={{
      label: 'calibration_wizard.next',
      onPress: () => navigationUtils.navigate('CalibrateQuessaBowOffsetScreenTwo'),
    }}
  />
);
export default CalibrateQuessaBowOffsetScreenOne;
