import isEqual from 'fast-deep-equal';
import { perRun } from '@/core/store/holder';
import { handleOpenURL } from './handleOpenURL';

type Link = Parameters<typeof handleOpenURL>;

/** What came before there was a screen to open, in its order. Nothing any more once there is one. */
const early = perRun<{ links?: Link[] }>(() => ({ links: [] }));

/** Opens a link or takes a file in as soon as the first screens stand. */
export const openLink = (...link: Link) => {
  const { links } = early();
  if (links) {
    links.push(link);
  } else {
    handleOpenURL(...link);
  }
};

/**
 * The first screens stand, or those of a new window: opens what that was opened by, then what has come since. Whoever had to
 * wait may have pressed the same link again.
 */
export const openFirstLinks = (launchAddress: string | null) => {
  const launch: Link[] = launchAddress ? [[launchAddress]] : [];
  const links = [...launch, ...(early().links ?? [])];
  early().links = undefined;
  for (const [index, link] of links.entries()) {
    if (!links.slice(index + 1).some((later) => isEqual(later, link))) {
      handleOpenURL(...link);
    }
  }
};
