import { type KeyboardEvent, type ReactNode, type RefObject, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { raisedEdge } from '../elevation/raisedEdge';
import { getShadowStyleObj } from '../elevation/shadows';
import { FloatingPanel } from '../floating/FloatingPanel';
import type { PanelSide } from '../floating/panelPlace';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { perTheme } from '../theme/perTheme';
import { DropdownRow } from './DropdownRow';
import { LIST_PADDING, maxListHeight } from './listPlace';

/** One entry of a dropdown. */
export interface GorlinDropdownData {
  label: string;
  /** Identifies the entry. */
  value: string | number;
}

interface Props {
  field: RefObject<View | null>;
  position: PanelSide;
  onClose: () => void;
  data: readonly GorlinDropdownData[];
  chosen?: GorlinDropdownData['value'];
  onChoose: (value: GorlinDropdownData['value']) => void;
  /** Under the entries. */
  children?: ReactNode;
}

const GAP = 6;

const createStyles = perTheme((theme) =>
  StyleSheet.create({
    list: {
      borderRadius: 8,
      paddingVertical: LIST_PADDING,
      backgroundColor: theme.gorlinChips.UI1Default.surface,
      ...getShadowStyleObj('E1'),
      ...raisedEdge(theme),
    },
  }),
);

export const DropdownList = ({ field, position, onClose, data, chosen, onChoose, children }: Props) => {
  const styles = createStyles(useGorlinTheme().theme);
  const scroll = useRef<ScrollView>(null);
  const rows = useRef<(View | null)[]>([]);
  const chosenIndex = data.findIndex(({ value }) => value === chosen);

  const keysOf = (index: number, value: GorlinDropdownData['value']) => ({
    onKeyDown: (event: KeyboardEvent) => {
      const target = { ArrowDown: index + 1, ArrowUp: index - 1, Home: 0, End: data.length - 1 }[event.key];
      if (target === undefined && event.key !== ' ') return;
      // These keys scroll the list by default.
      event.preventDefault();
      if (target === undefined) onChoose(value);
      else rows.current[target]?.focus();
    },
  });

  return (
    <FloatingPanel
      anchor={field}
      side={position}
      gap={GAP}
      style={styles.list}
      onClose={onClose}
      maxHeight={maxListHeight(data.length)}
      onShow={() => rows.current[Math.max(0, chosenIndex)]?.focus()}
    >
      <ScrollView ref={scroll} showsVerticalScrollIndicator={false} keyboardShouldPersistTaps="handled">
        <View role="radiogroup">
          {data.map(({ label, value }, index) => (
            <View
              key={value}
              {...keysOf(index, value)}
              onLayout={
                index === chosenIndex
                  ? ({ nativeEvent }) =>
                      scroll.current?.scrollTo({ y: nativeEvent.layout.y, animated: false })
                  : undefined
              }
            >
              <DropdownRow
                ref={(row) => {
                  rows.current[index] = row;
                }}
                label={label}
                isChosen={index === chosenIndex}
                onPress={() => onChoose(value)}
              />
            </View>
          ))}
        </View>
        {children}
      </ScrollView>
    </FloatingPanel>
  );
};
