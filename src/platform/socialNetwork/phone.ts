import { requestTrackingPermissionsAsync } from 'expo-tracking-transparency';
import { AccessToken, AppEventsLogger, LoginManager, ShareDialog } from 'react-native-fbsdk-next';
import type { SocialNetwork } from './socialNetwork';

export const createSocialNetwork = (): SocialNetwork => ({
  async logIn(permissions) {
    // On an iPhone without this permission the network gives no token that its own services would take.
    await requestTrackingPermissionsAsync();
    return LoginManager.logInWithPermissions(permissions);
  },
  currentAccessToken: async () => (await AccessToken.getCurrentAccessToken())?.accessToken ?? null,
  logOut: () => LoginManager.logOut(),
  share: async ({ address, description }) => {
    await ShareDialog.show({ contentType: 'link', contentUrl: address, contentDescription: description });
  },
  logEvent: (name) => AppEventsLogger.logEvent(name),
});
