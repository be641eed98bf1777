/** What every place, route, track and share has in common. */
export interface Item {
  /** The server's id; one made on the phone until the server has given its own. */
  _id?: string;
  client_id?: string;
  sync_id?: string;
  item_type?: string;
  created_at?: string;
  updated_at?: string;
  [field: string]: unknown;
}
