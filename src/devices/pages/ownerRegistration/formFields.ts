import type { TextInputProps } from 'react-native';
import { type TextKey, t } from '@/i18n/texts';
import type { OwnerForm } from './ownerForm';

const TEXTS = 'add_device_screens.owner_form_screen';
type Own<Key> = Key extends `${typeof TEXTS}.${infer Rest}` ? Rest : never;
export type OwnTextKey = Own<TextKey>;
/** A text of the form. */
export const own = (key: OwnTextKey) => t(`${TEXTS}.${key}`);
export const mandatory = (key: OwnTextKey) => `${own(key)} *`;

export interface TextFieldEntry {
  name: 'firstName' | 'lastName' | 'email' | 'zipCode' | 'mailingAdress' | 'phoneNumber' | 'serialNumber';
  text: OwnTextKey;
  /** In characters. Without it the field may stay empty. */
  min?: number;
  input?: TextInputProps;
}

export const NAMES: readonly TextFieldEntry[] = [
  { name: 'firstName', text: 'first_name', min: 2, input: { autoComplete: 'given-name' } },
  { name: 'lastName', text: 'last_name', min: 2, input: { autoComplete: 'family-name' } },
  {
    name: 'email',
    text: 'email_address',
    min: 5,
    input: { autoComplete: 'email', keyboardType: 'email-address', autoCapitalize: 'none' },
  },
];
export const ADDRESS: readonly TextFieldEntry[] = [
  { name: 'zipCode', text: 'zip_code', min: 4, input: { autoComplete: 'postal-code' } },
  { name: 'mailingAdress', text: 'mailing_address', min: 5, input: { autoComplete: 'street-address' } },
  { name: 'phoneNumber', text: 'phone_number', input: { autoComplete: 'tel', keyboardType: 'phone-pad' } },
];
export const DEVICE: readonly TextFieldEntry[] = [{ name: 'serialNumber', text: 'serial_number', min: 9 }];

/** Where people buy devices, as the maker asks. */
export const SOURCES = ['online', 'local_dealer', 'purchased_with_the_boat'] as const;

export const isComplete = (form: OwnerForm) =>
  [...NAMES, ...ADDRESS, ...DEVICE].every(({ name, min = 0 }) => form[name].length >= min) &&
  form.country !== '' &&
  form.purchaseFrom !== '';
