import type { TextLookup } from '@/i18n/texts';
import {
  PLACE_CATEGORIES_MAP as Category,
  PLACE_CATEGORIES,
  ZORVIK_PLACE_CATEGORIES,
} from '../places/categories';

// What is known of a public place depends on its category. Ids of categories and tags are the keys of their names too.

const TAGS: Partial<Record<string, readonly string[]>> = {
  [Category.MARINA]: [
    'Fuel',
    'Guest_harbor',
    'Hotel',
    'Repairs',
    'Ramp',
    'Toilet',
    'Trash_can',
    'Electricity',
    'Toilet_pump_out',
    'Kiosk',
  ],
  [Category.GUEST_HARBOR]: ['Fuel', 'Ramp', 'Kiosk', 'Electricity', 'Toilet'],
  [Category.YACHT_CLUB]: ['Fuel', 'Guest_harbor', 'Ramp', 'Kiosk', 'Electricity', 'Toilet'],
  [Category.BUSINESS]: ['Groceries', 'Equipment', 'Repairs', 'Boats'],
  [Category.MOORING]: ['Mooring_bolts', 'Toilet'],
};

/** What there can be, in the order in which it is offered. */
export const availableTagsForCategory = (category = ''): readonly string[] => TAGS[category] ?? [];

const WITH_CONTACT: readonly string[] = [
  Category.BUSINESS,
  Category.CAMPING,
  Category.CAFE,
  Category.FUEL,
  Category.GUEST_HARBOR,
  Category.HOTEL,
  Category.MARINA,
  Category.RAMP,
  Category.RESTAURANT,
  Category.YACHT_CLUB,
];

/** Whether there is somebody who could have a phone number and a website. */
export const availableMetaForCategory = (category = ''): boolean => WITH_CONTACT.includes(category);

/** An entry of a category picker. */
export interface CategoryChoice {
  /** The category's name. */
  value: string;
  category_id: string;
}

const asChoices =
  (categories: readonly string[]) =>
  ({ lookUp }: TextLookup): CategoryChoice[] =>
    categories.map((category_id) => ({ value: lookUp(category_id), category_id }));

export const availableCategories = asChoices(PLACE_CATEGORIES);
/** Those that the edition's chartplotters know. */
export const zorvikAvailableCategories = asChoices(ZORVIK_PLACE_CATEGORIES);

/** "Fuel · Toilet" */
export const computeTagString = (tags: readonly string[] | undefined, { lookUp }: TextLookup): string =>
  (tags ?? []).map((tag) => lookUp(tag)).join(' · ');
