import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { validatePublicPlaceName } from '@/measures/validators';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import type { FieldHandle } from '@/ui/paper/input/PaperPureInput';
import { TrollingMotorRegisterScreen as TEST_IDS } from '@/ui/testIds/devices';
import {
  DEVICE_CONNECTION_TYPE_BLE,
  DEVICE_TROLLING_MOTOR_PROPERTY_TYPE,
  DEVICE_TYPE_PELLAR,
} from '../../device/vocabulary';
import { getUniquePhoneId } from '../../link/motors/managedMotor';
import { findingTrollingMotor } from '../../link/motors/trollingMotorSelectors';
import type { FoundMotor } from '../../link/motors/trollingMotorState';
import {
  commonAddPellarNavigationOptionsWithoutLeft,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { stepLine } from '../../parts/stepParts';
import { DeviceNameField } from '../steps/DeviceNameField';
import { registerTrollingMotorDevice } from './motorFlow';

/** This phone is the first that is paired with it. */
const register =
  ({ deviceId, serialNumber, firmwareVersion }: FoundMotor, name: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const phoneId = await dispatch(getUniquePhoneId());
    dispatch(
      registerTrollingMotorDevice({
        local_id: serialNumber,
        device_name: name,
        connection_type: DEVICE_CONNECTION_TYPE_BLE,
        device_type_id: DEVICE_TYPE_PELLAR,
        device_software_version: firmwareVersion,
        properties: {
          type: DEVICE_TROLLING_MOTOR_PROPERTY_TYPE,
          serial_number: serialNumber,
          named_at: new Date().toISOString(),
          paired_mobile_devices: [[phoneId, deviceId]],
        },
      }),
    );
  };

const TrollingMotorRegisterScreen = () => {
  useNavigationOptions(commonAddPellarNavigationOptionsWithoutLeft);
  const dispatch = useAppDispatch();
  const motor = useSelector(findingTrollingMotor);
  const [name, setName] = useState('');
  const [isValid, setValid] = useState(true);
  const input = useRef<FieldHandle>(null);
  if (!motor) {
    return null;
  }
  const finish = () => {
    const { isValid: isNameValid } = validatePublicPlaceName(name);
    setValid(isNameValid);
    if (isNameValid) {
      Keyboard.dismiss();
      dispatch(register(motor, name));
    } else {
      input.current?.focus();
    }
  };
  return (
    <TrollingMotorGuideScreen
      step={stepLine(5, 5)}
      title={t('ble_connection_step4_title')}
      primaryButton={{ text: t('finish_setup'), onPress: finish }}
    >
      <DeviceNameField
        ref={input}
        testID={TEST_IDS.motorNameTestID}
        name={name}
        onChange={setName}
        isValid={isValid}
        onSubmit={finish}
      />
    </TrollingMotorGuideScreen>
  );
};
export default TrollingMotorRegisterScreen;
