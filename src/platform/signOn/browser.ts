import { createSignOn } from './openIdConnect';
import { showInWindow, windowReturnAddress } from './signInWindow';

/** No page of a browser can be opened by the application's own scheme. */
export const signOn = createSignOn({ show: showInWindow, returnAddressOf: windowReturnAddress });
