import { useState } from 'react';

interface NumberField {
  value: number | undefined;
  /** The same as the field shows it when nobody types. */
  shown: string;
  read: (text: string) => number;
  onChange: (value: number) => void;
}

/**
 * For a field that takes a number. What is typed stands as it is until the user leaves the field: "6." would be "6" again
 * before the decimals come, and 6.5 would end as 65.
 */
export const useTypedNumber = ({ value, shown, read, onChange }: NumberField) => {
  const [typed, setTyped] = useState<string>();
  // The buttons beside a field, or another unit, change the value too.
  const isMeant = typed !== undefined && Object.is(read(typed), value);
  return {
    value: isMeant ? typed : shown,
    onChangeText: (text: string) => {
      const number = text.replaceAll(/[^\d.,]/g, '');
      setTyped(number);
      onChange(read(number));
    },
    onBlur: () => setTyped(undefined),
  };
};
