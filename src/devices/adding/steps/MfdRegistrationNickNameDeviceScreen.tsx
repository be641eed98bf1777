import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { MINIMUM_NAME_LENGTH } from '@/measures/constants';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperInput } from '@/ui/paper';
import type { FieldHandle } from '@/ui/paper/input/PaperPureInput';
import { getDeviceDetails } from '../../registry/addingState';
import { setGivenDeviceNameAndRegisterMFD } from '../chartplotterFlow';
import {
  getConnectableDeviceNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from './navigationOptions';
import { stepLine } from './stepParts';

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
      <View style={styles.field}>
        <PaperInput
          ref={input}
          label={t('enter_device_name')}
          value={name}
          onChangeText={setName}
          error={!isValid}
          errorLabel={t('invalid_name', { number: MINIMUM_NAME_LENGTH })}
          autoFocus
          autoCorrect={false}
          submitBehavior="submit"
          onSubmitEditing={finish}
        />
      </View>
    </TrollingMotorGuideScreen>
  );
};
export default MfdRegistrationNickNameDeviceScreen;

const styles = StyleSheet.create({ field: { width: '100%' } });
