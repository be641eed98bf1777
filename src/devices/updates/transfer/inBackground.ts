import { holdAwake } from '@/core/deviceState/screenAwaking';
import { showTransfer } from '@/core/transfers/transferNotice';
import { t } from '@/i18n/texts';

/** Goes on also while the user looks at something else. An iPhone that locks itself would end it. */
export const inBackground = async (work: Promise<void>) => {
  const title = t('transferring_the_software_update');
  showTransfer(work, { title, text: t('mfd_update_uploading_info') });
  const release = holdAwake();
  await work.finally(() => {
    showTransfer(work);
    release();
  });
};
