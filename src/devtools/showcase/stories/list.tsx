/*
 * Shows list rows with a checkbox on the left, texts in the middle and an icon on the right, built
 * from one small table. One story has knobs for the size and the disabled state, the other has
 * dividers and a background from the theme.
 */
import { ScrollView } from 'react-native';
import {
  GorlinCheckbox,
  GorlinIcon,
  GorlinIcons,
  type GorlinIconsType,
  GorlinListItem,
  GorlinListItemMiddle,
  ListItemSize,
} from '@/design';
import type { Story } from '../browser/story';
import { CheckboxStory } from './checkbox';

/**
 * In the basic story everything except the key and the right icon is spread into the middle part,
 * so a field added here is passed on to it as well.
 */
interface Item {
  key: string;
  title: string;
  subtitle?: string;
  rightIcon?: GorlinIconsType;
  tailIcon?: GorlinIconsType;
  tailLabel?: string;
}

/**
 * From the barest row to the fullest, to show what happens when the optional parts are missing.
 * The keys must differ, and are also read out as 'Row 1' and so on.
 */
const ITEMS: readonly Item[] = [
  { key: '1', title: 'Title' },
  { key: '2', title: 'Title', subtitle: 'subtitle', rightIcon: GorlinIcons.Location },
  {
    key: '3',
    title: 'Title',
    subtitle: 'subtitle',
    rightIcon: GorlinIcons.Cpu,
    tailIcon: GorlinIcons.Cpu,
    tailLabel: 'Track',
  },
];

/**
 * A row with a tail label is large whatever the knob says, which here is the third one; the other
 * two follow the knob. The first has no right icon, so its right side is left undefined. The
 * checkboxes start ticked and keep their own state.
 */
const basic: Story = ({ knobs, action }) => {
  const disabled = knobs.yesNo('list disabled', true);
  const size = knobs.choice('list item size', Object.values(ListItemSize), ListItemSize.Medium);
  return (
    <ScrollView>
      {ITEMS.map(({ key, rightIcon, ...texts }) => (
        <GorlinListItem
          key={key}
          disabled={disabled}
          selectedVariant="system"
          size={texts.tailLabel ? ListItemSize.Large : size}
          onPress={action('list item pressed')}
          leftComponent={
            <CheckboxStory value onPress={action('checkbox pressed')} accessibilityLabel={`Row ${key}`} />
          }
          middleComponent={<GorlinListItemMiddle {...texts} />}
          rightComponent={rightIcon && <GorlinIcon name={rightIcon} />}
        />
      ))}
    </ScrollView>
  );
};

/**
 * Here the checkbox is the plain one and is given a fixed true, so a press is reported but does
 * not change the value passed to it. The middle part gets title and subtitle alone, so the third
 * row shows no tail, and every row has the same icon on the right.
 */
const withDivider: Story = ({ action, theme }) => (
  <ScrollView>
    {ITEMS.map(({ key, title, subtitle }) => (
      <GorlinListItem
        key={key}
        withDivider
        size={ListItemSize.Medium}
        containerColor={theme.gorlinChips.UI1Default.surface}
        onPress={action('list item pressed')}
        leftComponent={
          <GorlinCheckbox value onPress={action('checkbox pressed')} accessibilityLabel={`Row ${key}`} />
        }
        middleComponent={<GorlinListItemMiddle title={title} subtitle={subtitle} />}
        rightComponent={<GorlinIcon name={GorlinIcons.Cpu} />}
      />
    ))}
  </ScrollView>
);

export default { basic, withDivider };
