import { dispatchCatchError } from '@/core/telemetry/reports';
import { platform } from '@/platform';
import { passFacebookTokenToLogin, passFacebookTokenToSignup } from './accountRequests';

/** The user has closed the network's sign-in. */
export class FBCancelledError {
  readonly isCancelled: boolean;
  constructor(readonly loginResult: { isCancelled: boolean }) {
    this.isCancelled = loginResult.isCancelled;
  }
}

/** Leads the user through the network's sign-in, and gives its token. */
export const facebookLogin = async (): Promise<string> => {
  const { socialNetwork } = platform();
  try {
    const result = await socialNetwork.logIn(['public_profile', 'email']);
    if (result.isCancelled) {
      throw new FBCancelledError(result);
    }
    const token = await socialNetwork.currentAccessToken();
    if (!token) {
      throw new Error('The social network gave no token');
    }
    return token;
  } catch (error) {
    dispatchCatchError(error);
    throw error;
  }
};

export const facebookLogout = () => platform().socialNetwork.logOut();

export const callLoginWithFacebook = async (token?: string) =>
  passFacebookTokenToLogin(token ?? (await facebookLogin()));
export const callSignupWithFacebook = async (token?: string) =>
  passFacebookTokenToSignup(token ?? (await facebookLogin()));
