import { InspectorListItem } from '@/chart/inspector/contentParts';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { GorlinSection } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { getShortReadableDate } from '@/measures/readable';

const dateOf = (date: string) => getShortReadableDate(date, true, i18n);

/** When an item came to be and when it was changed last, as far as that is known. */
export const GeneralInfo = ({ created_at, updated_at }: SelectedItem) =>
  created_at || updated_at ? (
    <>
      <GorlinSection title={t('general_info')} />
      {created_at ? (
        <InspectorListItem itemLabel={t('date_created')} value={dateOf(created_at)} isBoldValue={false} />
      ) : null}
      {updated_at ? (
        <InspectorListItem
          itemLabel={t('date_edited')}
          value={dateOf(updated_at)}
          isBoldValue={false}
          dividerAbove={Boolean(created_at)}
        />
      ) : null}
    </>
  ) : null;
