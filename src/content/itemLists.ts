import { type Item, isServerId } from './item';

// Lists may hold thousands of items: each function walks one a few times at most, and keeps every record that
// doesn't change.

type Ids = ReadonlySet<string | undefined>;

/** An id that an item lacks is no id: it must not match the items that lack it too. */
const idsOf = (items: readonly Item[], idOf: (item: Item) => string | undefined): Ids =>
  new Set(items.map(idOf).filter(Boolean));

const clientId = (item: Item) => item.client_id;
const id = (item: Item) => item._id;
/** Items from elsewhere may have no client id. */
const key = (item: Item) => item.client_id || item._id;

/**
 * Puts the server's copies of saved items in the place of ours. What has been changed again since its request
 * went out stays as the user sees it, and only learns the server's id: its own request follows.
 */
export const withStored = <Kind extends Item>(list: readonly Kind[], copies: readonly Kind[]): Kind[] => {
  const stored = idsOf(copies, clientId);
  const replaced = new Map(
    list.filter((item) => stored.has(item.client_id)).map((item) => [item.client_id, item]),
  );
  const merged = copies.map((copy) => {
    const known = replaced.get(copy.client_id);
    return known?.updated_at && copy.updated_at && known.updated_at > copy.updated_at
      ? { ...copy, ...known, _id: copy._id }
      : copy;
  });
  return [...list.filter((item) => !stored.has(item.client_id)), ...merged];
};

/** Puts the given items at the end, in the place of those with the same client id or the same id. */
export const withUpserted = <Kind extends Item>(list: readonly Kind[], items: readonly Kind[]): Kind[] => {
  const clientIds = idsOf(items, clientId);
  const ids = idsOf(items, id);
  return [...list.filter((item) => !clientIds.has(item.client_id) && !ids.has(item._id)), ...items];
};

/** The same, but an item with a client id goes by that alone. */
export const withReplaced = <Kind extends Item>(list: readonly Kind[], items: readonly Kind[]): Kind[] => {
  const keys = idsOf(items, key);
  return [...list.filter((item) => !keys.has(key(item))), ...items];
};

/** The list from before a refused change. What has reached the cloud since then keeps the id that it got there. */
export const takenBack = <Kind extends Item>(earlier: readonly Kind[], current: readonly Kind[]): Kind[] => {
  const serverIds = new Map(
    current.flatMap(({ _id, client_id }) => (client_id && isServerId(_id) ? [[client_id, _id]] : [])),
  );
  return earlier.map((item) => {
    const _id = item.client_id && !isServerId(item._id) ? serverIds.get(item.client_id) : undefined;
    return _id ? { ...item, _id } : item;
  });
};

/** The items in the cloud's answer to a save. An empty answer is no item. */
export const answeredItems = <Kind extends Item>(answer: Kind | Kind[], item_type: string): Kind[] => {
  const items = Array.isArray(answer) ? answer : [answer];
  return items.filter(id).map((item) => ({ ...item, item_type }));
};
