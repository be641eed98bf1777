import { type ComponentProps, Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinDivider, GorlinListItem, GorlinListItemMiddle, GorlinSwitch, ListItemSize } from '@/design';
import type { Story } from '../browser/story';

type SwitchProps = ComponentProps<typeof GorlinSwitch>;

interface Props extends Pick<SwitchProps, 'size' | 'haloSize' | 'disabled'> {
  rowSize: ListItemSize;
}

const SwitchRows = ({ rowSize, ...look }: Props) => {
  const [value, setValue] = useState(false);
  return (
    <View style={styles.list}>
      {[0, 1, 2].map((place) => (
        <Fragment key={place}>
          {place > 0 ? <GorlinDivider /> : null}
          <GorlinListItem
            isOnHover
            size={rowSize}
            middleComponent={<GorlinListItemMiddle title={`Title ${place}`} subtitle={`Subtitle ${place}`} />}
            rightComponent={
              <GorlinSwitch
                {...look}
                value={value}
                onValueChange={setValue}
                accessibilityLabel={`Title ${place}`}
              />
            }
          />
        </Fragment>
      ))}
    </View>
  );
};

const Basic: Story = ({ knobs }) => (
  <SwitchRows
    rowSize={knobs.choice('ItemListSize', Object.values(ListItemSize), ListItemSize.Large)}
    disabled={knobs.yesNo('disabled', false)}
    size={knobs.choice('switchSize', ['small', 'large'], 'large')}
    haloSize={knobs.choice('haloSize', ['small', 'medium', 'large'], 'medium')}
  />
);

const styles = StyleSheet.create({ list: { width: '100%' } });

export default { Basic };
