import { openAuthSessionAsync } from 'expo-web-browser';
import { createSignOn } from './openIdConnect';

/** The system's browser, which shares no passwords with the application. */
export const signOn = createSignOn({
  async show(address, returnAddress) {
    const result = await openAuthSessionAsync(address, returnAddress);
    return result.type === 'success' ? result.url : null;
  },
  returnAddressOf: (redirectUrl) => redirectUrl,
});
