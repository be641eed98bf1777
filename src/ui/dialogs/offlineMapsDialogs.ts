/*
 * Asks before offline maps are updated or all deleted, and dispatches the action only from the
 * confirming button. The store is looked up at the press, not when the module loads or the dialog
 * opens.
 */
import { store } from '@/app/store/holder';
import { t } from '@/app/texts';
import { deleteAllOfflinePacks, updateMapVersion } from '@/features/offlineMaps/offlineMapsActions';
import { dialog } from './dialog';

export const offlinePackUpdateAvailableDialog = () =>
  dialog(
    t('offline_maps_update_available'),
    [
      { text: t('download_now'), onPress: () => store().dispatch(updateMapVersion()) },
      { text: t('download_later') },
    ],
    { cancelable: false },
  );

export const offlinePackDeleteAllDialog = () =>
  dialog(t('offline_maps_delete_all_confirm'), [
    { text: t('cancel') },
    { text: t('delete'), onPress: () => store().dispatch(deleteAllOfflinePacks()) },
  ]);
