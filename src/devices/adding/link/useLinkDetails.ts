import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { devWarn } from '@/core/liveLog/developmentLog';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { RegistrationLinkDetails } from '../../registry/addingState';
import { detailsFromRegistrationDeepLink } from '../registrationLinks';
import { showInvalidCode } from '../showInvalidCode';

/** The path of the link, as it was opened. */
type Screens = { Container?: { linkParams?: { url?: string } } };

/** Begins with the device of the link that has opened the screen, and anew once somebody has signed in. */
export const useLinkDetails = (begin: (details: RegistrationLinkDetails, isLoggedIn: boolean) => void) => {
  const { url = '' } = useRoute<RouteProp<Screens, 'Container'>>().params?.linkParams ?? {};
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const isLoggedIn = useSelector(getIsLoggedIn);
  const open = useEffectEvent(begin);
  useEffect(() => {
    try {
      open(detailsFromRegistrationDeepLink(url), isLoggedIn);
    } catch (error) {
      devWarn('The link registers no device', error);
      navigation.goBack();
      dispatch(showInvalidCode());
    }
  }, [dispatch, navigation, url, isLoggedIn]);
  return isLoggedIn;
};
