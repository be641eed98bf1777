import { isText, type JsonRecord } from '../../http/record';
import { refuse } from '../../http/refusal';
import type { Cloud } from '../cloud';
import type { Item } from '../items';
import { withMarkedPlaces } from '../trackPlaces';

const KINDS = { place: 'places', route: 'routes', track: 'tracks' } as const;
type ObjectType = keyof typeof KINDS;

const isObjectType = (value: unknown): value is ObjectType => isText(value) && Object.hasOwn(KINDS, value);

export const kindOf = ({ object_type }: JsonRecord) =>
  isObjectType(object_type) ? KINDS[object_type] : refuse('VALIDATION');

/** What an invitation or a share stands for, as its owner has it now, under the name of its type. */
export const sharedItem = (
  cloud: Cloud,
  shared: JsonRecord,
): { object_type: string; item: Item } | undefined => {
  const kind = kindOf(shared);
  const id = String(shared.object_id);
  const owner = cloud.ownerOf(kind, id);
  const item = owner && cloud.itemsOf(owner, kind).find(id);
  if (!item) {
    return undefined;
  }
  const whole = kind === 'tracks' ? withMarkedPlaces(item, cloud.itemsOf(owner, 'places')) : item;
  return {
    object_type: String(shared.object_type),
    item: {
      ...whole,
      // The owner decides whether a track's photos and places go along.
      ...(shared.with_images === false && { images: [] }),
      ...(shared.with_waypoints === false && { places: [], recorded_places: [] }),
    },
  };
};
