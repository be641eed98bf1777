import { keyOf } from '@/core/outbox/itemEdits';
import { isTrack } from '../../tracks/track';
import type { ListRow } from './lists';

/** What stands in the list, one below the other. All heights are known: so it can be drawn from any place on. */
export type ListElement = { key: string; height: number } & (
  | { kind: 'current view' | 'moving' | 'alphabet' }
  | { kind: 'row'; item: ListRow; isCurrentViewActive: boolean }
);

/** In points. */
export const TITLE_HEIGHT = 48;
const ROW_HEIGHT = 64;
const TRACK_HEIGHT = 80;

interface ListContent {
  items: readonly ListRow[];
  /** Those which the chart shows right now stand at the top once more. */
  visibleIds: ReadonlySet<unknown>;
  isMapMoving: boolean;
  isAlphabetical: boolean;
}

export const getListElements = ({
  items,
  visibleIds,
  isMapMoving,
  isAlphabetical,
}: ListContent): ListElement[] => {
  const row = (item: ListRow, isCurrentViewActive: boolean): ListElement => ({
    kind: 'row',
    key: `${isCurrentViewActive ? 'current ' : ''}${keyOf(item)}`,
    height:
      (isTrack(item) ? TRACK_HEIGHT : ROW_HEIGHT) +
      (item.groupTitle && !isAlphabetical && !isCurrentViewActive ? TITLE_HEIGHT : 0),
    item,
    isCurrentViewActive,
  });
  const title = (kind: 'current view' | 'alphabet'): ListElement => ({
    kind,
    key: kind,
    height: TITLE_HEIGHT,
  });
  const visible = visibleIds.size > 0 ? items.filter(({ _id }) => _id && visibleIds.has(_id)) : [];
  const currentView = isMapMoving
    ? [{ kind: 'moving', key: 'moving', height: ROW_HEIGHT } as const]
    : visible.map((item) => row(item, true));
  return [
    ...(visible.length > 0 ? [title('current view'), ...currentView] : []),
    ...(isAlphabetical && items.length > 0 ? [title('alphabet')] : []),
    ...items.map((item) => row(item, false)),
  ];
};

/** Where each element begins, below the first one's upper edge. */
export const getOffsets = (elements: readonly ListElement[]): number[] => {
  let offset = 0;
  return elements.map(({ height }) => {
    offset += height;
    return offset - height;
  });
};
