import { dismissAuthSession, openAuthSessionAsync } from 'expo-web-browser';
import { Platform } from 'react-native';
import { createSignOn } from './openIdConnect';

/** The system's browser, which shares no passwords with the application. */
export const signOn = createSignOn({
  async show(address, returnAddress) {
    if (Platform.OS === 'ios') {
      // The pages that mailed a link are still open when it leads back, and a second browser would be refused.
      dismissAuthSession();
    }
    const result = await openAuthSessionAsync(address, returnAddress);
    return result.type === 'success' ? result.url : null;
  },
  returnAddressOf: (redirectUrl) => redirectUrl,
});
