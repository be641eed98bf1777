import { APP_NAME, nameTransform } from '@/core/config/edition';
import { COUNTRY_LIST } from './countries';

/** What the owner of a device fills in. */
export interface OwnerForm {
  firstName: string;
  lastName: string;
  email: string;
  /** A code of two letters. */
  country: string;
  zipCode: string;
  mailingAdress: string;
  phoneNumber: string;
  serialNumber: string;
  purchaseDate: Date;
  purchaseFrom: string;
  /** To get news of products. */
  consent: boolean;
}

/** As the form's readers know the editions. */
const getBrandString = () => nameTransform(APP_NAME).toLowerCase();

const countryNameOf = (code: string) =>
  (COUNTRY_LIST.find(({ value }) => value === code.toUpperCase())?.label ?? code).toLowerCase();

/** The day that was chosen, wherever the phone is. */
const dayOf = (date: Date) =>
  new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate())).toISOString().slice(0, 10);

/** The form as it is sent. Its readers know the keys by these spellings. */
export const createFormattedData = ({ model, ...form }: OwnerForm & { model: string }): string => {
  const brand = getBrandString();
  const country = countryNameOf(form.country);
  const fields = {
    brand,
    brand_app_product_registration: brand,
    SerialNumber: form.serialNumber,
    Model: model,
    FirstName: form.firstName,
    LastName: form.lastName,
    Email: form.email,
    MailingAddress: form.mailingAdress,
    Country: country,
    source_mobapp_country: country,
    zipPostalCode: form.zipCode,
    Phone: form.phoneNumber,
    PurchaseDate: dayOf(form.purchaseDate),
    Purchasedfrom: form.purchaseFrom,
    DeviceRegTerms: 'agree',
    consent: form.consent ? 'accepted' : 'rejected',
  };
  return Object.entries(fields)
    .map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
    .join('&');
};
