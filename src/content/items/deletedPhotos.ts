import { store } from '@/core/store/holder';
import { isRecord } from '@/platform/isRecord';

/**
 * Photos as the cloud tells them, without those that it has still to delete. Their deletions wait in the outbox under a type
 * of their own, and the end of each names the photo in a field.
 */
export const withoutDeleted = <Photo extends { id?: string }>(
  photos: readonly Photo[],
  deletion: string,
  field: string,
): Photo[] => {
  const changes = photos.length > 0 ? store().getState().offline.outbox : [];
  const gone = changes.flatMap(({ type, meta: { offline } }) =>
    type === deletion && isRecord(offline.commit?.meta) ? offline.commit.meta[field] : [],
  );
  return photos.filter(({ id }) => !gone.includes(id));
};
