import { perRun } from '@/core/store/holder';
import { platform } from '@/platform';

/** The newest link that came before there was a screen to hear it. */
const early = perRun<{ address?: string }>(() => ({}));

/** Keeps what comes for the first screens, until these listen themselves. Returns how to end it. */
export const keepEarlyLinks = () =>
  platform().links.subscribe((address) => {
    early().address = address;
  });

/** What the screens of a new window begin with: its user's last wish. */
export const takeLaunchLink = async () => {
  const { address } = early();
  early().address = undefined;
  return address ?? platform().links.launchAddress();
};
