import { isRecord, type JsonRecord, optionalText } from '../http/record';
import type { Database } from './database';
import { newId } from './ids';
import { type Kind, prepared } from './itemKinds';

export interface Item extends JsonRecord {
  _id: string;
}

export type DeletionStatus = 'all' | 'active' | 'deleted';

const isItem = (value: unknown): value is Item => isRecord(value) && typeof value._id === 'string';

/** A change replaces the whole record, except for what only the cloud writes … */
const CLOUD_FIELDS = ['user_id', 'images', 'gpx_url', 'shares_count', 'sensor_data', 'statistics'];
/** … and what stays with an item for its whole life, also when a save leaves it out. */
const LASTING_FIELDS = ['client_id', 'sync_id', 'created_at'];

const MOST = 1_000_000;

const HAVE_PHOTOS: Kind[] = ['places', 'tracks'];

const pick = (record: JsonRecord, fields: string[]) =>
  Object.fromEntries(Object.entries(record).filter(([field]) => fields.includes(field)));

const omit = (record: JsonRecord, fields: string[]) =>
  Object.fromEntries(Object.entries(record).filter(([field]) => !fields.includes(field)));

/** How the sender knows an item that may not have the cloud's id yet. */
const clientKey = (kind: Kind, record: JsonRecord) =>
  optionalText(record, kind === 'connected_devices' ? 'local_id' : 'client_id');

/** One user's records of one kind; those of other users are out of reach from here. */
export class Items {
  constructor(
    private readonly database: Database,
    private readonly owner: string,
    private readonly kind: Kind,
  ) {}

  /** Newest first, so that a limit leaves out the oldest. */
  list(limit = -1, status: DeletionStatus = 'all'): Item[] {
    return this.select(
      "AND (? = 'all' OR deleted = (? = 'deleted')) ORDER BY number DESC LIMIT ?",
      status,
      status,
      Math.min(limit, MOST),
    );
  }

  find(id: string): Item | undefined {
    return this.select('AND id = ?', id)[0];
  }

  /** The item that the sender made under the same key, whether or not it has learnt the cloud's id. */
  byClientKey(sent: JsonRecord): Item | undefined {
    const key = clientKey(this.kind, sent);
    return key === undefined ? undefined : this.select('AND client_key = ?', key)[0];
  }

  create(sent: JsonRecord): Item {
    const item = this.completed(sent, {
      _id: newId(),
      ...(HAVE_PHOTOS.includes(this.kind) && { images: [] }),
    });
    this.database.run(
      'INSERT INTO items (id, kind, owner, client_key, deleted, record) VALUES (?, ?, ?, ?, ?, ?)',
      item._id,
      this.kind,
      this.owner,
      ...this.columns(item),
    );
    return item;
  }

  replace(known: Item, sent: JsonRecord): Item {
    return this.patch(this.completed(sent, known), {});
  }

  /** Changes single fields, the cloud's own ones included. */
  patch(known: Item, changes: JsonRecord): Item {
    const item = { ...known, ...changes };
    this.database.run(
      'UPDATE items SET client_key = ?, deleted = ?, record = ? WHERE owner = ? AND kind = ? AND id = ?',
      ...this.columns(item),
      this.owner,
      this.kind,
      item._id,
    );
    return item;
  }

  toBin(id: string) {
    const known = this.find(id);
    if (known && known.deleted !== true) {
      const now = new Date().toISOString();
      this.patch(known, { deleted: true, deleted_at: now, updated_at: now });
    }
  }

  remove(id: string) {
    this.database.run('DELETE FROM items WHERE owner = ? AND kind = ? AND id = ?', this.owner, this.kind, id);
  }

  private select(condition: string, ...values: (string | number)[]): Item[] {
    const sql = `SELECT record FROM items WHERE owner = ? AND kind = ? ${condition}`;
    return this.database
      .texts(sql, this.owner, this.kind, ...values)
      .map((record): unknown => JSON.parse(record))
      .filter(isItem);
  }

  private columns(item: Item) {
    const isDeleted = Number(item.deleted === true);
    return [clientKey(this.kind, item) ?? null, isDeleted, JSON.stringify(item)] as const;
  }

  private completed(sent: JsonRecord, known: Item): Item {
    const now = new Date().toISOString();
    return {
      created_at: now,
      updated_at: now,
      ...pick(known, LASTING_FIELDS),
      ...prepared(this.kind, omit(sent, CLOUD_FIELDS), known),
      ...pick(known, CLOUD_FIELDS),
      user_id: this.owner,
      _id: known._id,
    };
  }
}
