import { httpStatusOf } from '@/core/rest';
import { isRecord } from '@/platform/isRecord';
import { tellRequestFailure } from '@/ui/dialogs/notices';
import {
  shareAlreadyAccepted,
  showDialogIsOwner,
  showDialogNotFound,
  showUnknownErrorDialog,
} from './shareDialogs';

/** What the cloud says when it refuses to save a share. */
const SHARE_ERROR_MESSAGES = {
  OWNER_ERROR: "Validation error : owner of object can't be a contributor",
  ALREADY_RESPONDED_ERROR: 'Validation error : contributor already responded to this invitation',
  ALREADY_ACCEPTED_ERROR: 'Validation error : contributor has already accepted another invitation',
  NOT_ALLOWED_ERROR: 'You are not allowed to access this resource',
} as const;
type ShareErrorType = keyof typeof SHARE_ERROR_MESSAGES | 'UNKNOWN';

const DIALOGS: Record<ShareErrorType, () => void> = {
  OWNER_ERROR: showDialogIsOwner,
  ALREADY_RESPONDED_ERROR: shareAlreadyAccepted,
  ALREADY_ACCEPTED_ERROR: shareAlreadyAccepted,
  NOT_ALLOWED_ERROR: showDialogNotFound,
  UNKNOWN: showUnknownErrorDialog,
};

export const getShareErrorType = (error: unknown): ShareErrorType => {
  const message = isRecord(error) && typeof error.message === 'string' ? error.message : '';
  if (message.includes(SHARE_ERROR_MESSAGES.ALREADY_ACCEPTED_ERROR)) {
    return 'ALREADY_ACCEPTED_ERROR';
  }
  switch (message) {
    case SHARE_ERROR_MESSAGES.OWNER_ERROR:
      return 'OWNER_ERROR';
    case SHARE_ERROR_MESSAGES.ALREADY_RESPONDED_ERROR:
      return 'ALREADY_RESPONDED_ERROR';
    case SHARE_ERROR_MESSAGES.NOT_ALLOWED_ERROR:
      return 'NOT_ALLOWED_ERROR';
    default:
      return 'UNKNOWN';
  }
};

/** The cloud has answered, as the status says, but with nothing to show. */
export class NothingShared extends Error {
  readonly httpStatus = 200;
}

/** How the cloud refuses an invitation that was withdrawn, has expired or was deleted. */
const ENDED = [403, 404, 410];
export const isEnded = (error: unknown) => ENDED.includes(httpStatusOf(error) ?? 0);

/** A lost connection and a server in trouble say nothing about the share. */
export const isPassing = (error: unknown) => (httpStatusOf(error) ?? 500) >= 500;

/** Tells why a share wasn't saved. Where that may pass, the item stays on the chart for another try. */
export const onShareError = (error: unknown) =>
  isPassing(error) ? tellRequestFailure(error) : DIALOGS[getShareErrorType(error)]();
