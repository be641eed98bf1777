import { BowOffsetCalibrationButtons } from './BowOffsetCalibrationButtons';
import { CalibrationPage } from './CalibrationPage';
import { useDeviceCalibration } from './useDeviceCalibration';

const CalibrateQuessaBowOffsetScreenTwo = () => {
  const { isManagedDeviceConnected, isBowOffsetCalibrating, onSetSteeringAngle, onSaveBowOffset } =
    useDeviceCalibration();
  return (
    <CalibrationPage
      title="calibration_wizard.bow_offset_step"
      texts={['calibration_wizard.bow_offset_step_two_description']}
      areTextsCentered
      action={{ label: 'calibration_wizard.save', onPress: onSaveBowOffset }}
      hasVideo
      isBusy={isBowOffsetCalibrating}
    >
      <BowOffsetCalibrationButtons
        isConnected={isManagedDeviceConnected}
        setSteeringAngle={onSetSteeringAngle}
      />
    </CalibrationPage>
  );
};
export default CalibrateQuessaBowOffsetScreenTwo;
