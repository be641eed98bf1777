import { useRef } from 'react';
import type { DateTimePickerProps, DateTimePickers } from './dateTimePicker';
import { toFieldText, withFieldText } from './fieldText';

const Picker = ({
  mode,
  value,
  latest,
  label,
  isOnDark,
  color,
  fontFamily,
  onChange,
}: DateTimePickerProps) => {
  const text = toFieldText(value, mode);
  const isLeaving = useRef(false);
  return (
    <input
      type={mode}
      // Not the value: a date that is being typed isn't one yet, and would be taken away.
      defaultValue={text}
      max={latest && toFieldText(latest, mode)}
      aria-label={label}
      style={{ ...FIELD, color, fontFamily, colorScheme: isOnDark ? 'dark' : 'light' }}
      // By itself, only the small icon opens the calendar.
      onClick={({ currentTarget }) => currentTarget.showPicker?.()}
      // An open calendar takes the Escape key for itself, and we only hear it come up: that leaves nothing else.
      onKeyDown={({ key }) => {
        isLeaving.current = key === 'Escape';
      }}
      onKeyUp={(event) => {
        if (event.key === 'Escape' && !isLeaving.current) event.stopPropagation();
        isLeaving.current = false;
      }}
      onChange={({ currentTarget: { value: entry, validity } }) => {
        if (entry && validity.valid) onChange(withFieldText(value, entry, mode));
      }}
      onBlur={({ currentTarget }) => {
        currentTarget.value = text;
      }}
    />
  );
};

const FIELD = {
  boxSizing: 'border-box',
  width: '100%',
  height: 48,
  padding: '0 16px',
  border: '1px solid',
  // The browser's ring is white, and the part that is typed in is marked anyway.
  outline: 'none',
  borderRadius: 8,
  background: 'none',
  fontSize: 18,
} as const;

export const dateTimePicker: DateTimePickers = { isDialog: false, Picker };
