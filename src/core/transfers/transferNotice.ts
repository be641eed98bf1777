import { platform } from '@/platform';
import type { WorkNotice } from '@/platform/backgroundWork/backgroundWork';
import { devWarn } from '../liveLog/developmentLog';
import { perRun } from '../store/holder';

/** What comes or goes just now, under whatever names it. */
const underWay = perRun(() => new Map<unknown, WorkNotice>());

/** Of all together. One that doesn't tell how far it is leaves that open. */
const progressOf = (notices: readonly WorkNotice[]) => {
  const parts = notices.map(({ progress }) => progress).filter((part) => typeof part === 'number');
  return parts.length < notices.length
    ? 'unknown'
    : parts.reduce((sum, part) => sum + part, 0) / notices.length;
};

/**
 * Without a notice, Android lets nothing go on once the user looks at something else. There is one for all, which stands
 * until nothing is under way any more. A work without a notice has ended.
 */
export const showTransfer = (name: unknown, notice?: WorkNotice) => {
  const before = underWay().get(name);
  if (before && notice && before.progress === notice.progress) {
    return;
  }
  if (notice) underWay().set(name, notice);
  else underWay().delete(name);
  const notices = [...underWay().values()];
  const [first] = notices;
  const { backgroundWork } = platform();
  const shown = first
    ? backgroundWork.show('download', { ...first, progress: progressOf(notices) })
    : backgroundWork.end('download');
  shown.catch((error) => devWarn('The notice of what is under way was refused', error));
};
