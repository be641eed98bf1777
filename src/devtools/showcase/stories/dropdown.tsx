/*
 * Shows a dropdown with a fixed list, whose error, success and disabled states come from the
 * switches above it.
 */
import { GorlinDropdown } from '@/design';
import type { Story } from '../browser/story';
import { FieldStates } from './FieldStates';

/**
 * Pairs 'a' with 'value1' and so on to 'd' with 'value4'. The default value below has to be one of
 * these.
 */
const DATA = ['a', 'b', 'c', 'd'].map((value, index) => ({ value, label: `value${index + 1}` }));

const Basic: Story = ({ action }) => (
  <FieldStates>
    {({ hasError, isSuccess, isDisabled }) => (
      <GorlinDropdown
        data={DATA}
        defaultValue="a"
        notes="Helps text goes here"
        hasError={hasError}
        isSuccess={isSuccess}
        disabled={isDisabled}
        showLastItem
        lastItemLabel="See More"
        onChangeItem={action('togglePressed')}
      />
    )}
  </FieldStates>
);

export default { Basic };
