import type { ComponentType } from 'react';

export type DateTimeMode = 'date' | 'time';

export interface DateTimePickerProps {
  mode: DateTimeMode;
  value: Date;
  locale: string;
  /** Nothing later can be picked. */
  latest?: Date;
  /** For screen readers. */
  label: string;
  /** The labels of a dialog's buttons. */
  confirmLabel: string;
  cancelLabel: string;
  /** What it stands on, and in which colour and face texts are drawn there. */
  isOnDark: boolean;
  color: string;
  fontFamily: string;
  /** Called without a date when the user leaves a dialog without choosing. */
  onChange: (date?: Date) => void;
}

/** The device's own way to pick a date or a time of day. */
export interface DateTimePickers {
  /** Whether the picker is a dialog with buttons, or a part of the screen that wants a frame. */
  isDialog: boolean;
  Picker: ComponentType<DateTimePickerProps>;
}
