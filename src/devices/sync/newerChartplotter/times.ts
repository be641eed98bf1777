import type { Item } from '@/core/items/item';

/** The newer platform tells times in milliseconds since 1970; 0 is no time. */
const toMilliseconds = (time?: string) => Date.parse(time ?? '') || 0;

export const toText = (time: number) => new Date(time).toISOString();

/** What is deleted was not changed later than that, or it would be alive again there. */
export const timesOf = ({ created_at, updated_at, deleted, deleted_at }: Item): Times => {
  const updated = toMilliseconds(updated_at);
  const deletion = deleted ? toMilliseconds(deleted_at) || updated : 0;
  return {
    created_at: toMilliseconds(created_at) || updated,
    updated_at: deletion ? Math.min(updated, deletion) : updated,
    deleted_at: deletion,
  };
};

/** What was changed after its deletion is out of the bin. */
export const deletionOf = ({ deleted_at: deletedAt, updated_at: updatedAt }: Times) => {
  const deleted = Boolean(deletedAt) && deletedAt >= updatedAt;
  return { deleted, deleted_at: deletedAt ? toText(deletedAt) : undefined };
};

export interface Times {
  created_at: number;
  updated_at: number;
  deleted_at: number;
}
