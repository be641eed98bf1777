/** What both sides know an item by, when it was made, and where it lies: each keeps its own. */
const OWN = ['_id', 'client_id', 'sync_id', 'created_at', 'deleted', 'deleted_at'];

/** The other side's record laid over ours. What it leaves open stays as we have it. */
export const laidOver = <Ours extends object>(ours: Ours, theirs: Partial<Ours>): Ours => {
  const given = Object.entries(theirs).filter(
    ([field, value]) => !OWN.includes(field) && value !== undefined && value !== null && value !== '',
  );
  return { ...ours, ...Object.fromEntries(given) };
};
