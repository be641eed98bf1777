/** What places, routes and tracks have in common. Any of it may be missing in what other sources send. */
export interface Item {
  /** The server's id; one made on the phone until the server has given its own, and none for imported items. */
  _id?: string;
  /** Made on the phone at the first save. It stays for good, so it tells which copies are of one item. */
  client_id?: string;
  /** Names the item on chartplotters too. */
  sync_id?: string;
  item_type?: string;
  created_at?: string;
  updated_at?: string;
  /** In the bin. */
  deleted?: boolean;
  deleted_at?: string;
  /** How the item shows on the chart. */
  flags?: number;
  /** Names what was measured along a long track, and lies on the disk alone. See `wholeTrack.ts`. */
  measured?: string;
  /** What this version can't read of it, as it came. See `readable.ts`. */
  unread?: Readonly<Record<string, unknown>>;
}
