import { t } from '@/i18n/texts';
import { dialog } from '../dialogs/dialog';
import { changeRule } from './outboxKinds';
import type { QueuedChange } from './queuedChange';
import { recordsIn } from './requestBody';

/** The user believes that a place or route is saved. When it isn't, it must not just vanish from the chart. */
export const tellTakenBack = ({ type, meta }: QueuedChange) => {
  if (changeRule(type).show) {
    const [item, ...others] = recordsIn(meta.offline.effect.opts.body);
    const name = others.length === 0 && typeof item?.title === 'string' ? item.title : '';
    dialog(name ? t('change_of_item_undone', { name }) : t('change_undone'));
  }
};
