import { t } from '@/i18n/texts';
import { dialog } from '../dialogs/dialog';
import { changeRule, isOnlyHere } from './outboxKinds';
import type { QueuedChange } from './queuedChange';
import { recordsIn } from './requestBody';

/** New items stay although the cloud hasn't taken them. */
const keptItems = ({ meta }: QueuedChange) =>
  Object.values(meta.edits ?? {}).flatMap((edits) =>
    edits.flatMap(({ item, fields }) => (item && !fields && isOnlyHere(item) ? [item] : [])),
  );

const nameOf = (item: object) =>
  ['title', 'name'].map((field) => Reflect.get(item, field)).find((name) => typeof name === 'string' && name);

/** The user believes that a place or route is saved. When it isn't, it must not just vanish from the chart. */
export const tellTakenBack = (change: QueuedChange) => {
  const { type, meta } = change;
  const [kept, ...alsoKept] = keptItems(change);
  if (kept) {
    const isAlone = alsoKept.length === 0 && meta.partOf === undefined;
    const name = isAlone && nameOf(kept);
    dialog(name ? t('item_not_stored', { name }) : t('items_not_stored'));
  } else if (changeRule(type).show || changeRule(type).isMissed?.(change)) {
    const [item, ...others] = recordsIn(meta.offline.effect.opts.body);
    const name = others.length === 0 && item && nameOf(item);
    dialog(name ? t('change_of_item_undone', { name }) : t('change_undone'));
  }
};
