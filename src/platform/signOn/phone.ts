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
    const result = await openAuthSessionAsync(address, returnAddress, {
      // On Android the page would get a card of its own among the open applications. Whoever left it to look up a code,
      // and came back by our icon, would find its answer refused.
      createTask: false,
    });
    return result.type === 'success' ? result.url : null;
  },
  returnAddressOf: (redirectUrl) => redirectUrl,
});
