import { devWarn } from '@/core/liveLog/developmentLog';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';

/** Without a notice, Android lets nothing go on once the user looks at something else. */
export const inBackground = async (work: Promise<void>) => {
  const { backgroundWork } = platform();
  const notice = { title: t('transferring_the_software_update'), text: t('mfd_update_uploading_info') };
  backgroundWork
    .show('download', { ...notice, progress: 'unknown' })
    .catch((error) => devWarn('The notice of the transfer was refused', error));
  await work.finally(() => backgroundWork.end('download'));
};
