/** Of one record in a collection of the cloud. */
export const itemAddress = (collection: string, id: string | undefined) =>
  `${collection}/${encodeURIComponent(String(id))}`;
