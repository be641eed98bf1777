import { type ComponentProps, type KeyboardEvent, type ReactNode, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { DropdownRow } from './DropdownRow';
import { FloatingList } from './FloatingList';
import { maxListHeight } from './listPlace';

/** One entry of a dropdown. */
export interface GorlinDropdownData {
  label: string;
  /** Identifies the entry. */
  value: string | number;
}

interface Props extends Pick<ComponentProps<typeof FloatingList>, 'field' | 'position' | 'onClose'> {
  data: readonly GorlinDropdownData[];
  chosen?: GorlinDropdownData['value'];
  onChoose: (value: GorlinDropdownData['value']) => void;
  /** Under the entries. */
  children?: ReactNode;
}

export const DropdownList = ({ data, chosen, onChoose, children, ...floating }: Props) => {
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
    <FloatingList
      {...floating}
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
    </FloatingList>
  );
};
