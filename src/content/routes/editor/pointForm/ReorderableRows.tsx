import { type KeyboardEvent, type ReactNode, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { GorlinIcon, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';

interface Props<Item> {
  items: readonly Item[];
  keyOf: (item: Item) => string;
  /** In points, the space between two rows included. */
  rowHeight: number;
  renderRow: (item: Item, index: number) => ReactNode;
  onDragBegin: () => void;
  /** Gets all items in their new order. */
  onDragEnd: (items: Item[]) => void;
}

interface Drag {
  from: number;
  /** Points that the finger has gone, down. */
  way: number;
}

const moved = <Item,>(items: readonly Item[], from: number, to: number): Item[] => {
  const rest = items.filter((_, index) => index !== from);
  return [...rest.slice(0, to), ...items.slice(from, from + 1), ...rest.slice(to)];
};

interface HandleProps {
  onBegin: () => void;
  onMove: (way: number) => void;
  onEnd: () => void;
  /** For keyboards and screen readers: a place up or down. */
  onStep: (by: number) => void;
}

const STEPS: Partial<Record<string, number>> = { ArrowUp: -1, ArrowDown: 1 };
const ACTIONS = [{ name: 'increment' }, { name: 'decrement' }];

/** Takes the finger at once, before the list or the sheet around it can. */
const Handle = (handle: HandleProps) => {
  const latest = useRef(handle);
  useLayoutEffect(() => {
    latest.current = handle;
  });
  const gesture = useMemo(
    () =>
      Gesture.Pan()
        .runOnJS(true)
        .minDistance(0)
        .onStart(() => latest.current.onBegin())
        .onChange(({ translationY }) => latest.current.onMove(translationY))
        .onFinalize(() => latest.current.onEnd()),
    [],
  );
  const keys = {
    tabIndex: 0 as const,
    onKeyDown: ({ key }: KeyboardEvent) => {
      const by = STEPS[key];
      if (by !== undefined) handle.onStep(by);
    },
  };
  return (
    <GestureDetector gesture={gesture}>
      <View
        {...keys}
        style={styles.handle}
        accessible
        role="button"
        accessibilityLabel={t('change_order')}
        accessibilityActions={ACTIONS}
        onAccessibilityAction={({ nativeEvent }) =>
          handle.onStep(nativeEvent.actionName === 'increment' ? 1 : -1)
        }
      >
        <GorlinIcon name={GorlinIcons.ReorderHandle} size={24} />
      </View>
    </GestureDetector>
  );
};

/** Rows that the user puts into another order by their handles. */
export const ReorderableRows = <Item,>({
  items,
  keyOf,
  rowHeight,
  renderRow,
  onDragBegin,
  onDragEnd,
}: Props<Item>) => {
  const [drag, setDrag] = useState<Drag>();
  const targetOf = ({ from, way }: Drag) =>
    Math.min(Math.max(from + Math.round(way / rowHeight), 0), items.length - 1);
  const target = drag && targetOf(drag);

  /** Points by which a row stands beside its place while another one moves past it. */
  const offsetOf = (index: number) => {
    if (!drag || target === undefined) {
      return 0;
    }
    if (index === drag.from) {
      return drag.way;
    }
    if (index > drag.from && index <= target) {
      return -rowHeight;
    }
    return index < drag.from && index >= target ? rowHeight : 0;
  };
  const end = () => {
    if (drag && target !== undefined && target !== drag.from) {
      onDragEnd(moved(items, drag.from, target));
    }
    setDrag(undefined);
  };
  const step = (index: number, by: number) => {
    const to = index + by;
    if (to >= 0 && to < items.length) {
      onDragEnd(moved(items, index, to));
    }
  };

  return items.map((item, index) => (
    <View
      key={keyOf(item)}
      style={[
        styles.row,
        { height: rowHeight, transform: [{ translateY: offsetOf(index) }] },
        drag?.from === index && styles.dragged,
      ]}
    >
      <Handle
        onBegin={() => {
          setDrag({ from: index, way: 0 });
          onDragBegin();
        }}
        onMove={(way) => setDrag({ from: index, way })}
        onEnd={end}
        onStep={(by) => step(index, by)}
      />
      {renderRow(item, index)}
    </View>
  ));
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  dragged: { zIndex: 1 },
  handle: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', cursor: 'pointer' },
});
