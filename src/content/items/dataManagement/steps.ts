import { ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import type { TextKey } from '@/i18n/texts';
import type { ItemsControlsActionsKey } from './manageItems';

/** One way in which a list is open. */
interface Step {
  title: TextKey;
  /** Of the button at its foot. A bin has none. */
  action?: TextKey;
  /** What the button does with the ticked items. Without it, it adds an item. */
  actionKey?: ItemsControlsActionsKey;
}

const stepsOf = (entity: 'PLACES' | 'ROUTES' | 'TRACKS', title: TextKey, action: TextKey, bin: TextKey) => {
  const mode = <Suffix extends string>(suffix: Suffix) => `${entity}_DATA_MANAGEMENT_${suffix}` as const;
  return {
    [ROOT_MODE[`${entity}_DATA_MANAGEMENT`]]: { title, action },
    [ROOT_MODE[mode('MY_BIN')]]: { title: bin },
    [ROOT_MODE[mode('SHARE')]]: { title: 'share', action: 'share', actionKey: 'Share' },
    [ROOT_MODE[mode('EXPORT_AS_GPX')]]: {
      title: 'data_management_export_as_gpx',
      action: 'export',
      actionKey: 'ExportAsGPX',
    },
    [ROOT_MODE[mode('DELETE')]]: { title: 'delete', action: 'delete', actionKey: 'Delete' },
    [ROOT_MODE[mode('RESTORE_FROM_BIN')]]: {
      title: 'restore',
      action: 'restore',
      actionKey: 'RestoreDeleted',
    },
    [ROOT_MODE[mode('DELETE_FROM_BIN')]]: {
      title: 'delete_from_bin',
      action: 'delete',
      actionKey: 'DeletePermanently',
    },
    [ROOT_MODE[mode('HIDE_IN_MAP')]]: { title: 'hide_in_map', action: 'save', actionKey: 'HideInMap' },
  } satisfies Partial<Record<RootMode, Step>>;
};

export const LIST_STEPS: Partial<Record<RootMode, Step>> = {
  ...stepsOf('PLACES', 'waypoints', 'place_button_label', 'my_places_bin'),
  ...stepsOf('ROUTES', 'routes', 'routes_button_label', 'my_routes_bin'),
  ...stepsOf('TRACKS', 'tracks', 'tracks_button_label', 'my_tracks_bin'),
};
