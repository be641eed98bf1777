import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { MINIMUM_NAME_LENGTH } from '@/measures/constants';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import type { FieldHandle } from '@/ui/paper/input/PaperPureInput';
import {
  getConnectableDeviceNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { stepLine } from '../../parts/stepParts';
import { getDeviceDetails } from '../../registry/addingState';
import { setGivenDeviceNameAndRegisterMFD } from '../chartplotterFlow';
import { DeviceNameField } from './DeviceNameField';

const MfdRegistrationNickNameDeviceScreen = () => {
  useNavigationOptions(getConnectableDeviceNavigationOptionsWithoutBackButton);
  const dispatch = useAppDispatch();
  // The flow ends before this screen has closed.
  const [given] = useState(useSelector(getDeviceDetails).name);
  const [name, setName] = useState(given ?? '');
  const input = useRef<FieldHandle>(null);
  const isValid = name.length >= MINIMUM_NAME_LENGTH;
  const finish = () => {
    if (isValid) {
      Keyboard.dismiss();
      dispatch(setGivenDeviceNameAndRegisterMFD(name));
    } else {
      input.current?.focus();
    }
  };
  return (
    <TrollingMotorGuideScreen
      step={stepLine(4, 5)}
      title={t('chart_plotter_registration_nick_name_title', {
        deviceName: given ?? t('device').toLowerCase(),
      })}
      primaryButton={{ text: t('finish_setup'), onPress: finish }}
    >
      <DeviceNameField ref={input} name={name} onChange={setName} isValid={isValid} onSubmit={finish} />
    </TrollingMotorGuideScreen>
  );
};
export default MfdRegistrationNickNameDeviceScreen;
