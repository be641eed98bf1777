import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import {
  MFD_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_IN,
  MFD_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_OUT,
} from '../../device/vocabulary';
import { getConnectableDeviceNavigationOptions } from '../../parts/navigationOptions';
import { saveChartplotterRegistrationDeepLinkParamsAndLoginIn } from '../../registry/linksBeforeSignIn';
import { bringDevices } from '../bringDevices';
import { navigateMFDToStepFive, startAddMFDDeviceFromDeepLink } from '../chartplotterFlow';
import { LinkAgreement } from './LinkAgreement';
import { DEVICE_TYPE } from './RegistrationConfirmation';
import { useLinkDetails } from './useLinkDetails';

/** Opens with the link of a chartplotter, whoever holds the phone. */
const MfdMk1RegistrationDeepLinkContainerScreen = () => {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const isLoggedIn = useLinkDetails((details, isOwn) =>
    dispatch(
      startAddMFDDeviceFromDeepLink(
        details,
        isOwn
          ? MFD_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_IN
          : MFD_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_OUT,
      ),
    ),
  );
  useLayoutEffect(() => {
    if (isLoggedIn) navigation.setOptions(getConnectableDeviceNavigationOptions());
  }, [navigation, isLoggedIn]);

  const goOn = async () => {
    await dispatch(bringDevices());
    if (navigation.isFocused()) dispatch(navigateMFDToStepFive());
  };
  return (
    <LinkAgreement
      type={DEVICE_TYPE.MK1}
      onRegister={goOn}
      // The map stays below what opens after the sign-in, so that there is a way back.
      onCreateAccount={() =>
        dispatch(saveChartplotterRegistrationDeepLinkParamsAndLoginIn({ requiresLogIn: true }))
      }
    />
  );
};
export default MfdMk1RegistrationDeepLinkContainerScreen;
