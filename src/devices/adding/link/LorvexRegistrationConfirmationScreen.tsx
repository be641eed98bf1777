import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import {
  lorvexNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import {
  CANCEL_REASON_MFD_USER_ABANDONED_MK1_REGISTRATION_CONFIRMATION,
  getDeviceDetails,
} from '../../registry/addingState';
import { lorvexCancelAddFlow } from '../endAdding';
import { lorvexNavigateToStepFive } from '../lorvexFlow';
import { DEVICE_TYPE, RegistrationConfirmation } from './RegistrationConfirmation';

/** Opens after the sign-in of somebody who has come with the link of a sailing processor. */
const LorvexRegistrationConfirmationScreen = () => {
  useNavigationOptions(lorvexNavigationOptionsWithoutBackButton);
  const dispatch = useAppDispatch();
  const { name } = useSelector(getDeviceDetails);
  return (
    <RegistrationConfirmation
      type={DEVICE_TYPE.LORVEX}
      title={name}
      onRegisterPress={() => dispatch(lorvexNavigateToStepFive())}
      onCancelPress={() =>
        dispatch(lorvexCancelAddFlow(CANCEL_REASON_MFD_USER_ABANDONED_MK1_REGISTRATION_CONFIRMATION))
      }
    />
  );
};
export default LorvexRegistrationConfirmationScreen;
