import { showInWindow, windowReturnAddress } from '../signOn/signInWindow';
import type { SocialNetwork } from './socialNetwork';

interface SocialNetworkAddress {
  /** The page that asks a member whether the application may know them. */
  dialog: string;
  applicationId: string;
}

export const createSocialNetwork = ({ dialog, applicationId }: SocialNetworkAddress): SocialNetwork => {
  let token: string | null = null;

  return {
    async logIn(permissions) {
      const returnAddress = windowReturnAddress();
      const query = new URLSearchParams({
        client_id: applicationId,
        redirect_uri: returnAddress,
        response_type: 'token',
        scope: permissions.join(','),
        state: crypto.randomUUID(),
      });
      const returned = await showInWindow(`${dialog}?${query}`, returnAddress);
      const answer = new URLSearchParams(returned?.split('#')[1]);
      token = answer.get('access_token');
      return { isCancelled: token === null };
    },
    currentAccessToken: async () => token,
    logOut: () => {
      token = null;
    },
    share: async ({ address }) => {
      const query = new URLSearchParams({ app_id: applicationId, href: address });
      window.open(`${new URL('share', dialog)}?${query}`, '_blank', 'noopener');
    },
    // Only its own script could take an event from a page, and that would follow the user around.
    logEvent: () => {},
  };
};
