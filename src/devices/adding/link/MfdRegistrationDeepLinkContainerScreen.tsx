import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useLayoutEffect } from 'react';
import { useSelector } from 'react-redux';
import { devWarn } from '@/core/liveLog/developmentLog';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import {
  MFD_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_IN,
  MFD_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_OUT,
} from '../../device/vocabulary';
import {
  CANCEL_REASON_MFD_USER_ABANDONED_DEEPLINK_REGISTRATION_LOGIN,
  CANCEL_REASON_MFD_USER_ABANDONED_MK1_REGISTRATION_CONFIRMATION,
  cancelAddDeviceAndReset,
  getDeviceDetails,
} from '../../registry/addingState';
import { saveChartplotterRegistrationDeepLinkParamsAndLoginIn } from '../../registry/linksBeforeSignIn';
import { navigateMFDToStepFive, startAddMFDDeviceFromDeepLink } from '../chartplotterFlow';
import { detailsFromRegistrationDeepLink } from '../registrationLinks';
import { showInvalidCode } from '../showInvalidCode';
import { getConnectableDeviceNavigationOptions } from '../steps/navigationOptions';
import { LorvexMk1RegistrationAccontRequiredDeepLinkPrimer } from './AccountRequiredPrimer';
import { RegistrationConfirmation } from './RegistrationConfirmation';

/** The path of the link, as it was opened. */
type Screens = { Container?: { linkParams?: { url?: string } } };

/** Opens with the link of a chartplotter, whoever holds the phone. */
const MfdMk1RegistrationDeepLinkContainerScreen = () => {
  const { url = '' } = useRoute<RouteProp<Screens, 'Container'>>().params?.linkParams ?? {};
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const isLoggedIn = useSelector(getIsLoggedIn);
  const { name } = useSelector(getDeviceDetails);

  useLayoutEffect(() => {
    if (isLoggedIn) navigation.setOptions(getConnectableDeviceNavigationOptions());
  }, [navigation, isLoggedIn]);

  useEffect(() => {
    try {
      const details = detailsFromRegistrationDeepLink(url);
      dispatch(
        startAddMFDDeviceFromDeepLink(
          details,
          isLoggedIn
            ? MFD_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_IN
            : MFD_REGISTRATION_FLOW_TYPE_UNIVERSAL_LINK_LOGGED_OUT,
        ),
      );
    } catch (error) {
      devWarn('The link registers no device', error);
      navigation.goBack();
      dispatch(showInvalidCode());
    }
  }, [dispatch, navigation, url, isLoggedIn]);

  const leave = (reason: string) => () => {
    dispatch(cancelAddDeviceAndReset(reason));
    navigation.goBack();
  };

  return isLoggedIn ? (
    <RegistrationConfirmation
      title={name}
      onRegisterPress={() => dispatch(navigateMFDToStepFive())}
      onCancelPress={leave(CANCEL_REASON_MFD_USER_ABANDONED_MK1_REGISTRATION_CONFIRMATION)}
    />
  ) : (
    <LorvexMk1RegistrationAccontRequiredDeepLinkPrimer
      deviceName={name}
      // The map stays below what opens after the sign-in, so that there is a way back.
      onCreateAccountPress={() =>
        dispatch(saveChartplotterRegistrationDeepLinkParamsAndLoginIn({ requiresLogIn: true }))
      }
      onCancelPress={leave(CANCEL_REASON_MFD_USER_ABANDONED_DEEPLINK_REGISTRATION_LOGIN)}
    />
  );
};
export default MfdMk1RegistrationDeepLinkContainerScreen;
