import { t } from '@/i18n/texts';
import { isRecord } from '@/platform/isRecord';

/** What an error says of itself: a refusal of the cloud is a plain record, and may come without a word. */
export const errorMessageOf = (error: unknown): string =>
  isRecord(error) && typeof error.message === 'string' ? error.message : t('something_went_wrong');
