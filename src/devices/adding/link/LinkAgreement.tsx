import { useNavigation } from '@react-navigation/native';
import { useSelector } from 'react-redux';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import {
  CANCEL_REASON_MFD_USER_ABANDONED_DEEPLINK_REGISTRATION_LOGIN,
  CANCEL_REASON_MFD_USER_ABANDONED_MK1_REGISTRATION_CONFIRMATION,
  cancelAddDeviceAndReset,
  getDeviceDetails,
} from '../../registry/addingState';
import { LorvexMk1RegistrationAccontRequiredDeepLinkPrimer } from './AccountRequiredPrimer';
import { type DEVICE_TYPE, RegistrationConfirmation } from './RegistrationConfirmation';

interface Props {
  type: DEVICE_TYPE;
  onRegister: () => void;
  onCreateAccount: () => void;
  /** Why somebody who isn't signed in leaves it at that. */
  reasonToLeave?: string;
}

/** What a link wants to register, and whose it will be: whoever has no account makes one first. */
export const LinkAgreement = ({
  type,
  onRegister,
  onCreateAccount,
  reasonToLeave = CANCEL_REASON_MFD_USER_ABANDONED_DEEPLINK_REGISTRATION_LOGIN,
}: Props) => {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const isLoggedIn = useSelector(getIsLoggedIn);
  const { name } = useSelector(getDeviceDetails);
  const leave = (reason: string) => () => {
    dispatch(cancelAddDeviceAndReset(reason));
    navigation.goBack();
  };
  return isLoggedIn ? (
    <RegistrationConfirmation
      type={type}
      title={name}
      onRegisterPress={onRegister}
      onCancelPress={leave(CANCEL_REASON_MFD_USER_ABANDONED_MK1_REGISTRATION_CONFIRMATION)}
    />
  ) : (
    <LorvexMk1RegistrationAccontRequiredDeepLinkPrimer
      deviceName={name}
      onCreateAccountPress={onCreateAccount}
      onCancelPress={leave(reasonToLeave)}
    />
  );
};
