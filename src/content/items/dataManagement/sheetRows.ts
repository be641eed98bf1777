import { ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { awaited, type SheetRow } from '@/chart/modes/sheetRow';
import { BottomSheetPositionKey } from '@/chart/modes/snapPoints';

const list = (content: string, bar: string): SheetRow => ({
  initialSnap: BottomSheetPositionKey.TOP,
  contentPadding: 0,
  customTitle: awaited('DataManagementHeaderTitle'),
  customCloseIcon: awaited('DataManagementHeaderRight'),
  Content: awaited(content),
  hasMapControls: true,
  BottomBarOverflow: awaited(bar),
});

const rowsOf = (
  entity: 'PLACES' | 'ROUTES' | 'TRACKS',
  content: string,
): Partial<Record<RootMode, SheetRow>> => {
  const row = list(content, 'DataManagementBottomBar');
  return {
    [ROOT_MODE[`${entity}_DATA_MANAGEMENT`]]: row,
    [ROOT_MODE[`${entity}_DATA_MANAGEMENT_SHARE`]]: row,
    [ROOT_MODE[`${entity}_DATA_MANAGEMENT_EXPORT_AS_GPX`]]: row,
    [ROOT_MODE[`${entity}_DATA_MANAGEMENT_DELETE`]]: row,
    [ROOT_MODE[`${entity}_DATA_MANAGEMENT_MY_BIN`]]: {
      ...list(content, 'ListPopups'),
      customLeftIcon: awaited('InspectorHeaderIcon'),
    },
    [ROOT_MODE[`${entity}_DATA_MANAGEMENT_RESTORE_FROM_BIN`]]: row,
    [ROOT_MODE[`${entity}_DATA_MANAGEMENT_DELETE_FROM_BIN`]]: row,
    [ROOT_MODE[`${entity}_DATA_MANAGEMENT_HIDE_IN_MAP`]]: row,
  };
};

/** The lists of the user's items, and what can be done from them. */
export const dataManagementBottomSheetRootModeConfig = {
  ...rowsOf('PLACES', 'PlacesListScreen'),
  ...rowsOf('ROUTES', 'RoutesList'),
  ...rowsOf('TRACKS', 'TracksList'),
};
