/*
 * Chooses between two screens by whether somebody was signed in when it opened: the confirmation,
 * which works on the link at once, or a guide that asks for the sign-in and has the link kept. The
 * confirmation is drawn inside this screen, so it reads `linkParams` from the same route and needs
 * no props.
 */
import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { saveSoftwareUpdateCheckDeepLinkParamsAndLoginIn } from '../../registry/linksBeforeSignIn';
import MavrinSoftwareUpdateConfirmationScreen from './MavrinSoftwareUpdateConfirmationScreen';
import type { UpdateLink } from './processQzrUpdateQRCode';

type Screens = { Container?: { linkParams?: UpdateLink } };

/** Opens with the link of a chartplotter that wants new software, whoever holds the phone. */
const MavrinSoftwareUpdateContainerScreen = () => {
  const { linkParams = {} } = useRoute<RouteProp<Screens, 'Container'>>().params ?? {};
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  // Follows the store, but the state below takes only its first value. A sign-in while the guide
  // is open therefore doesn't swap in the confirmation here.
  const isLoggedIn = useSelector(getIsLoggedIn);
  // After a sign-in the link goes on by itself.
  const [wasLoggedIn] = useState(isLoggedIn);
  return wasLoggedIn ? (
    <MavrinSoftwareUpdateConfirmationScreen />
  ) : (
    <TrollingMotorGuideScreen
      title={t('update_link_sign_in_title')}
      detailInfo={t('update_link_sign_in_body')}
      primaryButton={{
        text: t('sign_in'),
        // What is kept names the confirmation screen as the place to go on, with these parameters.
        onPress: () => dispatch(saveSoftwareUpdateCheckDeepLinkParamsAndLoginIn({ ...linkParams })),
      }}
      secondaryButton={{ text: t('cancel'), onPress: navigation.goBack }}
    />
  );
};
export default MavrinSoftwareUpdateContainerScreen;
