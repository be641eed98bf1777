/*
 * Builds the messages shown over the current screen, from plain notices to errors with a title.
 * The plain ones are functions made once at load from a text key; the text itself is looked up at
 * each call. tellRequestFailure picks between two messages by whether the error carries an HTTP
 * status.
 */
import { dialog, dialogWithMessage } from '@/core/dialogs/dialog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { httpStatusOf } from '@/core/rest';
import { type TextKey, t } from '@/i18n/texts';

/** A message to read, in the language of the moment. */
const notice = (message: TextKey) => () => dialog(t(message));

export const noNetwork = notice('no_network_connection');
export const rateLimit = notice('api_rate_limit');
export const radarLocationNotAvailable = notice('radar_location_not_available');
export const logoutFailure = notice('logout_failure');
export const isShortRecordedTrack = notice('is_short_recorded_track');
export const noLocationPermissions = notice('no_location_permissions_description');
export const noPushNotificationPermissions = notice('no_push_notification_permissions_description');
export const reportSent = notice('report_sent');
export const reportAlreadySent = notice('report_already_sent');
export const placePartOfRouteDeleteDialog = notice('place_used_in_route_unable_to_delete');
export const routeNotEditable = notice('route_not_editable');
export const showAutoRouteNoConnectionDialog = notice('auto_route_no_connection_dialog_text');

/** What didn't work, and what can be done. */
export const showGenericError = (title: TextKey, description: TextKey) =>
  dialogWithMessage(t(title), t(description), [{ text: t('close'), style: 'cancel' }]);

/** Of a request that somebody waits for. Without an answer it was the connection. */
export const tellRequestFailure = (error: unknown) =>
  httpStatusOf(error) === undefined ? noNetwork() : dialog(t('something_went_wrong'));

/**
 * The detail is appended as it comes, untranslated, after the translated sentence.
 */
export const unknownError = (detail = '') => dialog(`${t('unknown_error')} ${detail}`);

/**
 * Passes its own close button, where the plain notices leave the buttons to dialog.
 */
export const RouteFeedbackSuccessDialog = () =>
  dialog(t('auto_route_feedback_success_dialog_text'), [{ text: t('close') }]);

/**
 * Going back hangs on the press of the button, so the dialog is passed as not cancelable: closed
 * another way, it would leave the user on the finished form.
 */
export const publicPlaceSuggestionSent = () =>
  dialog(
    t('public_places_suggest_changes_successful'),
    [{ text: t('ok'), onPress: () => navigationUtils.goBack() }],
    { cancelable: false },
  );
