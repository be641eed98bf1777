/** Which items a list request asks for: those in the bin, the others, or both. */
export const DeletionStatus = { All: 'all', Active: 'active', Deleted: 'deleted' } as const;
export type DeletionStatus = (typeof DeletionStatus)[keyof typeof DeletionStatus];
