import { t } from '@/i18n/texts';
import { question } from '@/ui/dialogs/question';
import type { RegisteredDevice } from '../device/registeredDevice';
import type { RegistrationLinkDetails } from '../registry/addingState';

/**
 * Whether a code may change what the phone knows of the user's unit. Its password goes to whoever shows the identity that the
 * code names, so the user decides about another one: a unit has it after a reset, and a forged code, too.
 */
export const mayChangeUnit = async (
  { device_name, properties: { public_id_md5: known } }: RegisteredDevice,
  { publicIdentityMD5: shown }: RegistrationLinkDetails,
) =>
  !known ||
  !shown ||
  known === shown ||
  question(
    t('unit_shows_other_identity_title', { name: device_name }),
    t('unit_shows_other_identity'),
    t('continue'),
  );
