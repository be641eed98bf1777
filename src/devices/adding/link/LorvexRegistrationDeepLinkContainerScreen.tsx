import { useNavigation } from '@react-navigation/native';
import { useSelector } from 'react-redux';
import { getIsDeferredLink } from '@/core/links/deepLinking';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import {
  LORVEX_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_IN,
  LORVEX_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_OUT,
} from '../../device/vocabulary';
import {
  lorvexNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import {
  CANCEL_REASON_MFD_USER_ABANDONED_DEFERRED_LINK_ACCOUNT_CREATION,
  getDeviceDetails,
} from '../../registry/addingState';
import { saveSailingProcessorRegistrationDeepLinkParamsAndLoginIn } from '../../registry/linksBeforeSignIn';
import { bringDevices } from '../bringDevices';
import { lorvexRegisterQrScannedDevice, lorvexStartAddDeviceFromDeepLink } from '../lorvexFlow';
import { LinkAgreement } from './LinkAgreement';
import { DEVICE_TYPE } from './RegistrationConfirmation';
import { useLinkDetails } from './useLinkDetails';

const register =
  (isHere: () => boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    await dispatch(bringDevices());
    if (isHere()) await dispatch(lorvexRegisterQrScannedDevice(getDeviceDetails(getState())));
  };

/** Opens with the link of a sailing processor, which is registered at once when somebody is signed in. */
const LorvexRegistrationDeepLinkContainerScreen = () => {
  useNavigationOptions(lorvexNavigationOptionsWithoutBackButton);
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const isDeferred = useSelector(getIsDeferredLink);
  useLinkDetails((details, isLoggedIn) => {
    const flowId = isLoggedIn
      ? LORVEX_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_IN
      : LORVEX_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_OUT;
    dispatch(lorvexStartAddDeviceFromDeepLink(details, flowId));
    if (isLoggedIn) dispatch(register(navigation.isFocused));
  });
  return (
    <LinkAgreement
      type={DEVICE_TYPE.LORVEX}
      onRegister={() => dispatch(register(navigation.isFocused))}
      onCreateAccount={() =>
        dispatch(saveSailingProcessorRegistrationDeepLinkParamsAndLoginIn({ requiresLogIn: true }))
      }
      reasonToLeave={isDeferred ? CANCEL_REASON_MFD_USER_ABANDONED_DEFERRED_LINK_ACCOUNT_CREATION : undefined}
    />
  );
};
export default LorvexRegistrationDeepLinkContainerScreen;
