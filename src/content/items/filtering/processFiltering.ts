import type { Position } from '@/measures/geodesy';
import { groupByKey } from '@/measures/units';
import { DATA_FILTERS } from './filterGroups';
import type { FilterSelection } from './filteringState';
import { FILTER_RULES, type Filtered } from './filterRules';

const NOT_DELETED: FilterSelection = { groupId: 'other', option: 'not_deleted' };

/** Items in the bin are left out, unless nothing but them is asked for. */
const withoutBin = (filters: readonly FilterSelection[]) =>
  filters.length > 0 && filters.every(({ option }) => option === 'deleted_only')
    ? filters
    : [...filters, NOT_DELETED];

/** The items of a type that match the chosen options, in their order. Without a position to measure from, all are near. */
export const processFiltering = <Kind extends Filtered>(
  items: readonly Kind[],
  itemType: string,
  filters: readonly FilterSelection[],
  from: Position | null,
): Kind[] => {
  const groups = [...groupByKey(withoutBin(filters), 'groupId')].flatMap(([id, chosen]) => {
    const rule = FILTER_RULES[id];
    return rule
      ? {
          isRadio: DATA_FILTERS[id]?.selectionType === 'radio',
          tests: chosen.map(({ option }) => rule(option, from)),
        }
      : [];
  });
  return items.filter(
    (item) =>
      item.item_type === itemType &&
      groups.every(({ isRadio, tests }) =>
        isRadio ? tests.every((test) => test(item)) : tests.some((test) => test(item)),
      ),
  );
};
