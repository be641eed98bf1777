import type { Item } from '@/core/items/item';
import { UNIT_CONVERSION } from '@/measures/constants';
import { lengthOf, type StoredLine } from '@/measures/geodesy';
import type { SortedItem } from '@/measures/readable';
import { newestFirst } from '../newestFirst';
import { orderBy } from '../orderBy';
import { isGroupTop, markGroups, sortArray } from './sortArray';
import type { SortingSetting } from './sortingTypes';

// Each order with the groups that it forms. Items that are equal in it keep the order in which they came.

/** By code units, in every language the same. */
const compareTexts = (one: string, other: string) => {
  if (one === other) {
    return 0;
  }
  return one < other ? -1 : 1;
};

export const sortAlphabeticallyByKey = <
  Key extends string,
  Kind extends SortedItem & { [Field in Key]?: string },
>(
  items: readonly Kind[],
  sorting: SortingSetting,
  field: Key,
): Kind[] => {
  const textOf = (item: Kind) => item[field]?.toLowerCase() ?? '';
  return sortArray<Kind>(
    (all) => orderBy(all, textOf, compareTexts),
    markGroups(
      (item) => textOf(item).charAt(0),
      (initial) => ({ groupTitle: initial.toUpperCase() }),
    ),
  )(items, sorting);
};

/** Nautical miles. */
const DISTANCE_SORTING_GROUP_BORDERS = [1, 10, 50, 100, 1000, 5000];
const FARTHEST_BORDER = 5000;

/** What has no position is farther away than anything else. */
const distanceOf = ({ distance = Number.POSITIVE_INFINITY }: SortedItem) => distance;

export const sortArrayByDistance = <Kind extends SortedItem>(
  items: readonly Kind[],
  sorting: SortingSetting,
) =>
  sortArray<Kind>(
    // Infinity less infinity is no number.
    (all) => orderBy(all, distanceOf, (one, other) => (one === other ? 0 : one - other)),
    markGroups(
      (item) => DISTANCE_SORTING_GROUP_BORDERS.find((border) => border > distanceOf(item)),
      (border = FARTHEST_BORDER) => ({ groupBorderDistance: border }),
    ),
  )(items, sorting);

/** By the id, not by the name that the user reads. */
export const sortByCategory = <Kind extends SortedItem>(items: readonly Kind[], sorting: SortingSetting) =>
  sortArray<Kind>(
    (all) => orderBy(all, ({ category_id }) => category_id?.toLowerCase() ?? '', compareTexts),
    markGroups(
      ({ category_id }) => category_id,
      () => ({}),
    ),
  )(items, sorting);

interface Located extends SortedItem {
  adm_areas?: { adm2?: string; adm4?: string };
}
const areaOf = ({ adm_areas }: Located) => adm_areas?.adm4 || adm_areas?.adm2 || '';

export const sortByGazetteer = <Kind extends Located>(items: readonly Kind[], sorting: SortingSetting) =>
  sortArray<Kind>(
    (all) =>
      orderBy(all, areaOf, (one, other) =>
        one && other ? compareTexts(one, other) : Number(!one) - Number(!other),
      ),
    markGroups<Kind, string>(areaOf, (groupTitle) => ({ groupTitle })),
  )(items, sorting);

const periodOf = ({ created_at }: Item) => {
  const created = new Date(created_at ?? '');
  return { month: created.getMonth(), year: created.getFullYear() };
};
const monthOf = ({ datePeriod }: SortedItem) => `${datePeriod?.year} ${datePeriod?.month}`;

/** Newest first, in months of the device's own time zone. */
export const sortByDate = <Kind extends SortedItem & Item>(items: readonly Kind[], sorting: SortingSetting) =>
  sortArray<Kind>(newestFirst, (...at) => ({ ...at[0], groupTopItem: isGroupTop(monthOf, at) }))(
    items.map((item) => ({ ...item, datePeriod: periodOf(item) })),
    sorting,
  );

/** Bookmarks tell under another name when they were made. */
export const getItemsWithSyncedCreatedAt = <Kind extends Item & { created?: string }>(
  items: readonly Kind[],
  time = new Date().toISOString(),
): Kind[] => items.map((item) => (item.created_at ? item : { ...item, created_at: item.created || time }));

/** Kilometres, each of so many nautical miles. */
const LENGTH_SORTING_GROUP_BORDERS = [10, 50, 100, 500, 1000, 5000, 100_000, 500_000, 1_000_000].map(
  (miles) => miles / UNIT_CONVERSION.KM_TO_NAUTICAL_MILES,
);

type Line = SortedItem & StoredLine;
export type WithLength<Kind> = Kind & { length?: number };

/** Routes and tracks by the kilometres of their lines, the shortest first. */
export const sortByLength = <Kind extends Line>(
  items: readonly Kind[],
  sorting: SortingSetting,
): WithLength<Kind>[] =>
  sortArray<WithLength<Kind>>(
    (all) =>
      orderBy(
        all,
        ({ length = 0 }) => length,
        (one, other) => one - other,
      ),
    markGroups(
      ({ length = 0 }) => LENGTH_SORTING_GROUP_BORDERS.find((border) => border > length),
      (groupBorderlength) => ({ groupBorderlength }),
    ),
  )(
    items.map((item) => ({ ...item, length: lengthOf(item) })),
    sorting,
  );
