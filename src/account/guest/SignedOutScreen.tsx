import { type RouteProp, useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { getIsTablet } from '@/core/deviceState/screen';
import { getUserEmail } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { platform } from '@/platform';
import { getScriptUpdateLabel } from '@/settings/beta/scriptUpdate';
import {
  attemptSignOn,
  loginWithQuarnApple,
  loginWithQuarnClientAssertion,
  loginWithQuarnEmail,
  loginWithQuarnFB,
  loginWithQuarnToken,
} from '../singleSignOn';
import { OrvaneSignupUI } from './OrvaneSignupUI';

/** What a link from an e-mail of the account service says. */
interface CallbackLink {
  action?: string;
  token?: string;
  brand?: string;
  clientAssertion?: string;
}

/** The sign-in with which a link goes on, if it says enough. */
const resumedBy = ({ action, token, brand, clientAssertion }: CallbackLink) => {
  if (clientAssertion) {
    return loginWithQuarnClientAssertion(clientAssertion);
  }
  return action && token && brand ? loginWithQuarnToken(action, token, brand) : undefined;
};

/** All ways in. One that has led to the end stays busy: the signed-in screens are about to come. */
export const useSignOn = ({ action, token, brand, clientAssertion }: CallbackLink) => {
  const dispatch = useAppDispatch();
  const [isBusy, setIsBusy] = useState(false);
  const attempts = useRef(0);

  const tryLogin = async (signOn: AppThunk<Promise<void>>) => {
    attempts.current += 1;
    const own = attempts.current;
    // At once: on a weak link an impatient second press would open the pages again, and lose what was typed there.
    setIsBusy(true);
    const isSignedIn = await dispatch(attemptSignOn(signOn));
    // A link from an e-mail may have begun another one meanwhile, which goes on.
    if (!isSignedIn && own === attempts.current) {
      setIsBusy(false);
    }
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each link, however often the screen is drawn.
  useEffect(() => {
    const resumed = resumedBy({ action, token, brand, clientAssertion });
    if (resumed) {
      tryLogin(resumed);
    }
  }, [action, token, brand, clientAssertion]);

  return {
    isBusy,
    /** Gives the controls back, though the attempt goes on. */
    release: () => setIsBusy(false),
    submitEmail: (email: string) => tryLogin(loginWithQuarnEmail(email)),
    submitFacebook: () => tryLogin(loginWithQuarnFB()),
    submitApple: () => tryLogin(loginWithQuarnApple()),
  };
};

/** The first thing that somebody sees who isn't signed in. Links from e-mails of the account service end here too. */
const OrvaneSignupScreenVariantC = () => {
  const { params = {} } = useRoute<RouteProp<{ SignedOutScreen?: CallbackLink }, 'SignedOutScreen'>>();
  const signOn = useSignOn(params);
  useEffect(() => platform().splash.hide(), []);
  return (
    <OrvaneSignupUI
      signOn={signOn}
      scriptUpdateLabel={useSelector(getScriptUpdateLabel)}
      savedUserEmail={useSelector(getUserEmail)}
      isTabletMode={useSelector(getIsTablet)}
    />
  );
};
export default OrvaneSignupScreenVariantC;
