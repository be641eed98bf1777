import { URLS } from '@/core/config';
import { AppName, nameTransform } from '@/core/config/edition';

/** What an edition puts into the texts of all languages. */
export interface Words {
  /** The name that the edition's users know. */
  brand: string;
  /** English only: one edition calls a track a trail. */
  track: string;
  Track: string;
  supportEmail: string;
  /** Where sign-in e-mails come from, in every edition. */
  senderEmail: string;
}

export const wordsFor = (appName: string): Words => {
  const brand = nameTransform(appName);
  const saysTrail = brand === AppName.Brivel;
  return {
    brand,
    track: saysTrail ? 'trail' : 'track',
    Track: saysTrail ? 'Trail' : 'Track',
    supportEmail: URLS.SUPPORT_EMAIL,
    senderEmail: 'no-reply@tovric.example',
  };
};
