import { isText } from '../http/record';
import type { Item, Items } from './items';

/** A track comes with the places that were marked on the way, as they are now. */
export const withMarkedPlaces = (item: Item, places: Items): Item => {
  const marked = Array.isArray(item.recorded_places) ? item.recorded_places.filter(isText) : [];
  const found = marked.map((id) => places.find(id)).filter((place) => place !== undefined);
  return marked.length ? { ...item, places: found } : item;
};
