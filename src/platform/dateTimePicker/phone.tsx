import RNDateTimePicker from '@react-native-community/datetimepicker';
import { useCallback, useLayoutEffect, useRef } from 'react';
import { Platform } from 'react-native';
import type { DateTimePickerProps, DateTimePickers } from './dateTimePicker';

const InlinePicker = ({ mode, value, locale, latest, isOnDark, color, onChange }: DateTimePickerProps) => (
  <RNDateTimePicker
    mode={mode}
    value={value}
    locale={locale}
    maximumDate={latest}
    display={mode === 'date' ? 'inline' : 'spinner'}
    themeVariant={isOnDark ? 'dark' : 'light'}
    textColor={color}
    accentColor={color}
    onValueChange={(_event, date) => onChange(date)}
  />
);

const PickerDialog = ({ mode, value, latest, confirmLabel, cancelLabel, onChange }: DateTimePickerProps) => {
  const report = useRef(onChange);
  useLayoutEffect(() => {
    report.current = onChange;
  });
  // The package opens the dialog again whenever it gets a new handler. Its older `onChange` isn't for us: it
  // reports a date for a dialog that was left without choosing, too.
  const choose = useCallback((_event: unknown, date: Date) => report.current(date), []);
  const leave = useCallback(() => report.current(), []);

  return (
    <RNDateTimePicker
      mode={mode}
      value={value}
      maximumDate={latest}
      display={mode === 'date' ? 'calendar' : 'clock'}
      positiveButton={{ label: confirmLabel }}
      negativeButton={{ label: cancelLabel }}
      onValueChange={choose}
      onDismiss={leave}
    />
  );
};

export const dateTimePicker: DateTimePickers =
  Platform.OS === 'ios'
    ? { isDialog: false, Picker: InlinePicker }
    : { isDialog: true, Picker: PickerDialog };
