import { t } from '@/i18n/texts';
import { isRecord } from '@/platform/isRecord';
import { dialog } from '../dialogs/dialog';
import { ITEM_REQUESTS } from './itemRequests';
import type { QueuedChange } from './queuedChange';

const nameIn = (body: unknown): string => {
  try {
    const item: unknown = JSON.parse(String(body));
    return isRecord(item) && typeof item.title === 'string' ? item.title : '';
  } catch {
    return '';
  }
};

/** The user believes that a place or route is saved. When it isn't, it must not just vanish from the chart. */
export const tellTakenBack = ({ type, meta }: QueuedChange) => {
  if (type in ITEM_REQUESTS) {
    const name = nameIn(meta.offline.effect.opts.body);
    dialog(name ? t('change_of_item_undone', { name }) : t('change_undone'));
  }
};
