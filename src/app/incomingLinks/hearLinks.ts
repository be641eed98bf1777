import { perRun } from '@/core/store/holder';
import { platform } from '@/platform';
import { openLink } from './openLink';
import { initializeBranch } from './referralLinks';

const hearing = perRun<{ stop?: () => void }>(() => ({}));

/** Hears every link that comes in, in the place of whoever has heard them until now. Returns how to end it. */
export const hearLinks = () => {
  const { links, dynamicLinks } = platform();
  const stops = [
    initializeBranch(),
    links.subscribe((address) => openLink(address)),
    dynamicLinks.subscribe((_error, link) => link && openLink(link, false, 'firebase')),
  ];
  hearing().stop?.();
  const stop = () => {
    for (const end of stops) end();
  };
  hearing().stop = stop;
  return stop;
};
