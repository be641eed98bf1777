import { TelvarError } from '@/chart/engine/telvarErrors';
import { OfflinePackMode } from '@/chart/engine/telvarState';
import { errorMessageOf } from '@/core/errorMessage';
import { localGuid } from '@/core/ids';
import type { AppThunk } from '@/core/store/types';
import type { ToastColor } from '@/design';
import { i18n, type TextKey, type TextParameters, t } from '@/i18n/texts';
import { localNotification } from '@/notifications/localNotification';
import { platform } from '@/platform';
import {
  type ButtonAction,
  ButtonType,
  type InfoMessageParams,
  type ModalButton,
} from '@/ui/modals/modalParams';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { getToasts, hideToast, showToast } from '@/ui/toasts/toastState';

// Everything that the offline charts say and ask outside their own screens.

const modal = (params: InfoMessageParams) => showModal(ModalType.InfoMessage, undefined, params);

const close = (text: TextKey): ModalButton => ({ type: ButtonType.CLOSE, buttonText: t(text) });
const act = (text: TextKey, action: ButtonAction, onCloseBack = false): ModalButton => ({
  type: ButtonType.ACTION,
  buttonText: t(text),
  action,
  onCloseBack,
});
const wayTo = (text: TextKey, routeName: string): ModalButton => ({
  type: ButtonType.REDIRECT,
  buttonText: t(text),
  routeName,
});

export const showNoInternetModal = (retry: ButtonAction) =>
  modal({
    label: t('offline_packs.no_connection_title'),
    description: t('offline_packs.no_connection_description'),
    extraButtons: [close('cancel'), act('retry', retry)],
    showInBackground: true,
  });

export const showNotEnoughSpaceModal = () =>
  modal({
    label: t('offline_packs.no_space_title'),
    description: t('offline_packs.no_space_description'),
    extraButtons: [close('ok')],
  });

export const showNotEnoughTilesModal = () =>
  modal({
    label: t('offline_packs.no_tiles_title'),
    description: t('offline_packs.no_tiles_description'),
    extraButtons: [close('ok')],
  });

/** The engine's failures name a text, or bring one. */
const textOf = (failure: unknown) => {
  const message = errorMessageOf(failure);
  const text = failure instanceof TelvarError ? i18n.lookUp(message, { defaultValue: message }) : message;
  return text || t('something_went_wrong');
};

export const showErrorModal = (failure: unknown) =>
  modal({
    label: t('error'),
    description: textOf(failure),
    extraButtons: [close('close')],
    showInBackground: true,
  });

export const showDeleteOfflineMapModal = (remove: ButtonAction, isGoingBack: boolean) =>
  modal({
    label: t('are_you_sure'),
    description: t('offline_packs.delete_map_description'),
    extraButtons: [close('cancel'), act('delete', remove, isGoingBack)],
  });

export const exportStopModal = (stop: ButtonAction) =>
  modal({
    label: t('offline_packs.stop_export'),
    description: t('offline_packs.stop_export_detail'),
    extraButtons: [close('cancel'), act('stop', stop)],
  });

export const showDownloadStoppedModal = () =>
  modal({
    label: t('offline_packs.download_stopped_title'),
    description: t('offline_packs.download_stopped_description'),
    extraButtons: [close('close')],
  });

export const showOnlyWifiModal = () =>
  modal({
    label: t('offline_packs.waiting_wifi_title'),
    description: t('offline_packs.waiting_wifi_description'),
    extraButtons: [close('cancel'), wayTo('settings', 'UpdateAndSyncPreferenceScreen')],
  });

export const showUpdateOfflinePacksModal = (restart: ButtonAction) =>
  modal({
    label: t('offline_packs.update_your_offline_maps'),
    description: t('offline_packs.update_your_offline_maps_detail'),
    extraButtons: [close('cancel'), act('restart', restart)],
  });

export const noChartPlotterModal = () =>
  modal({
    label: t('offline_packs.no_chartplotter'),
    description: t('offline_packs.no_chartplotter_detail'),
    extraButtons: [close('cancel'), wayTo('add', 'MyDevicesScreen')],
    showInBackground: true,
  });

export const exportAreasWarningModal = (start: ButtonAction) =>
  modal({ description: t('offline_packs.export_areas_warning'), extraButtons: [act('ok', start)] });

export const showUpdatedModal = () =>
  modal({
    label: t('offline_packs.you_are_updated_title'),
    description: t('offline_packs.you_are_updated_description'),
    extraButtons: [close('close')],
  });

/** Marks what went wrong among all that is told. */
const FAILURE = 'offlineCharts/failure/';

/** A new try answers what the last one has told. A download says nothing of a card that was full. */
export const takeBackFailures =
  (mode: OfflinePackMode): AppThunk =>
  (dispatch, getState) => {
    for (const { type, id, parameters } of getToasts(getState())) {
      const isOfDownload = parameters?.title === 'offline_packs.downloading_failed';
      const isAnswered = isOfDownload === (mode === OfflinePackMode.DOWNLOADING);
      if (id.startsWith(FAILURE) && isAnswered) dispatch(hideToast(type, id));
    }
  };

/** What a user sees who has something else in front has to say more. */
const notify =
  (color: ToastColor, actionText: TextKey) =>
  (title: TextKey, description: string, parameters: TextParameters): AppThunk =>
  (dispatch) => {
    if (platform().appState.isActive()) {
      const shown = { title, stringParams: parameters, color, actionText, iconName: null };
      const id = `${color === 'negative' ? FAILURE : ''}${localGuid()}`;
      dispatch(showToast({ type: 'GENERIC_MESSAGE', parameters: shown }, id));
    } else {
      localNotification(t(title, parameters), i18n.lookUp(description, parameters));
    }
  };
export const notifyInfo = notify('positive', 'dismiss');
export const notifyError = notify('negative', 'ok');
