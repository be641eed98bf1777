import { createAction } from '@reduxjs/toolkit';
import { takeLatest } from 'typed-redux-saga';
import { logWarning } from '@/app/liveLog/liveLog';
import { t } from '@/app/texts';
import { dialog } from '@/ui/dialogs/dialog';
import type { Item } from '../item';

export const ExportType = { All: 'ALL', Waypoints: 'WAYPOINTS', Routes: 'ROUTES', Tracks: 'TRACKS' } as const;
export type ExportType = (typeof ExportType)[keyof typeof ExportType];

export const DATA_EXPORT_ACTION_TYPES = { DATA_EXPORT_SET_LOADING: 'DATA_EXPORT/SET_LOADING' } as const;

/** Asks for a GPX file. Without items, it takes all that the account has of the kind. */
export const dataExportSetLoading = createAction(
  DATA_EXPORT_ACTION_TYPES.DATA_EXPORT_SET_LOADING,
  (exportType: ExportType, items?: Item[]) => ({ payload: { exportType, items } }),
);

/** Awaited: nothing writes the file yet, so whoever asks for it is told that it failed. */
export function* DataExport() {
  yield* takeLatest(dataExportSetLoading.match, ({ payload }: ReturnType<typeof dataExportSetLoading>) => {
    logWarning(`The export of ${payload.exportType} is not built yet`);
    dialog(t('unknown_error_try_again'));
  });
}
