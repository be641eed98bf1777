import { t } from '@/i18n/texts';
import { ActionModal } from '@/ui/modals/cards/ActionModal';
import { useHideModal } from '@/ui/modals/useHideModal';

/** Tells whoever saved a track without the internet that the weather along it comes later. */
export const TrackSaveModal = () => (
  <ActionModal
    label={t('track_saved')}
    description={t('dont_forget')}
    firstActionLabel={t('got_it')}
    onClose={useHideModal()}
  />
);
