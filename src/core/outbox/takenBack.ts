import { t } from '@/i18n/texts';
import { dialog } from '../dialogs/dialog';
import { changeRule, itemLists } from './outboxKinds';
import type { QueuedChange } from './queuedChange';
import { recordsIn } from './requestBody';

/** A new item that stays although the cloud hasn't taken it, and what is said of that. */
const keptItem = ({ meta }: QueuedChange) =>
  itemLists().flatMap(({ name, keepsRefused }) => {
    const edit = meta.edits?.[name]?.find(({ item, fields }) => item && !fields);
    return keepsRefused && edit?.item ? [{ text: keepsRefused, item: edit.item }] : [];
  })[0];

/** The user believes that a place or route is saved. When it isn't, it must not just vanish from the chart. */
export const tellTakenBack = (change: QueuedChange) => {
  const { type, meta } = change;
  const kept = keptItem(change);
  if (kept) {
    dialog(t(kept.text, { name: 'name' in kept.item ? String(kept.item.name) : '' }));
  } else if (changeRule(type).show || changeRule(type).isMissed) {
    const [item, ...others] = recordsIn(meta.offline.effect.opts.body);
    const name = others.length === 0 && typeof item?.title === 'string' ? item.title : '';
    dialog(name ? t('change_of_item_undone', { name }) : t('change_undone'));
  }
};
