import { AccessToken, AppEventsLogger, LoginManager } from 'react-native-fbsdk-next';
import type { SocialNetwork } from './socialNetwork';

export const createSocialNetwork = (): SocialNetwork => ({
  logIn: (permissions) => LoginManager.logInWithPermissions(permissions),
  currentAccessToken: async () => (await AccessToken.getCurrentAccessToken())?.accessToken ?? null,
  logOut: () => LoginManager.logOut(),
  logEvent: (name) => AppEventsLogger.logEvent(name),
});
