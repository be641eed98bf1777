import { useEffect, useRef, useState } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { attemptSignOn } from '../signOnAttempt';
import {
  loginWithQuarnApple,
  loginWithQuarnClientAssertion,
  loginWithQuarnEmail,
  loginWithQuarnFB,
  loginWithQuarnToken,
} from '../singleSignOn';

/** What a link from an e-mail of the account service says. */
export interface CallbackLink {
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
