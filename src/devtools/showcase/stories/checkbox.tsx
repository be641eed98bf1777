/*
 * Gives a checkbox a state of its own, so that it can be ticked in a story while each press is
 * still reported outside.
 */
import { type ComponentProps, useState } from 'react';
import { GorlinCheckbox } from '@/design';
import type { Story } from '../browser/story';

type Props = ComponentProps<typeof GorlinCheckbox>;

/** A checkbox that keeps its own value. */
export const CheckboxStory = ({ value, onPress, ...checkbox }: Props) => {
  // The prop counts at mount alone, and later changes to it are ignored.
  const [isChecked, setChecked] = useState(value);
  return (
    <GorlinCheckbox
      {...checkbox}
      value={isChecked}
      onPress={(next) => {
        setChecked(next);
        onPress(next);
      }}
    />
  );
};

const Basic: Story = ({ knobs, action }) => {
  // Serves as the key as well, so turning the knob mounts a new checkbox that starts from the new
  // value.
  const value = knobs.yesNo('value', false);
  return (
    <CheckboxStory
      key={String(value)}
      text="wow"
      value={value}
      disabled={knobs.yesNo('disabled', false)}
      onPress={action('checkbox pressed')}
    />
  );
};

export default { Basic };
