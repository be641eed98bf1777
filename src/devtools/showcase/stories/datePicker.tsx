/*
 * Shows the date picker for a date or a time, as the knob says, and ignores what is picked.
 */
import { GorlinDatePicker } from '@/design';
import type { Story } from '../browser/story';

const Basic: Story = ({ knobs }) => (
  <GorlinDatePicker
    mode={knobs.choice('DatePickerMode', ['date', 'time'], 'date')}
    primaryActionLabel="OK"
    secondaryActionLabel="CANCEL"
    onChangeDate={() => {}}
  />
);

export default { Basic };
