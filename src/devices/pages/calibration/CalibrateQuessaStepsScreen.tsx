import { t } from '@/i18n/texts';
import { LoadingComponent } from '../../parts/LoadingComponent';
import { CalibrationPage } from './CalibrationPage';
import { CalibrationStepButton } from './CalibrationStepButton';
import { useDeviceCalibration } from './useDeviceCalibration';

/** Both calibrations that a newer trolling motor needs on its boat, and how they went. */
const CalibrateQuessaStepsScreen = () => {
  const { isLoading, calibrationStepsConfig, isManagedDeviceConnected } = useDeviceCalibration();
  return (
    <CalibrationPage
      title="calibration_wizard.title"
      texts={isLoading ? [] : ['calibration_wizard.description']}
    >
      {isLoading ? (
        <LoadingComponent />
      ) : (
        calibrationStepsConfig.map(({ title, ...step }) => (
          <CalibrationStepButton
            key={title}
            title={t(title)}
            isDisabled={!isManagedDeviceConnected}
            {...step}
          />
        ))
      )}
    </CalibrationPage>
  );
};
export default CalibrateQuessaStepsScreen;
