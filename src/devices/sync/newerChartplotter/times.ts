/** The newer platform tells times in milliseconds since 1970; 0 is no time. */
export const toMilliseconds = (time?: string) => Date.parse(time ?? '') || 0;

export const toText = (time: number) => new Date(time).toISOString();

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
