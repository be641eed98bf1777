import { Platform } from 'react-native';
import { openAppSettings } from '@/core/systemLinks/systemLinks';
import { t } from '@/i18n/texts';
import { ButtonType, type ModalButton } from '@/ui/modals/modalParams';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';

/** A browser has no settings that we could open. */
const inBrowser = Platform.OS === 'web';

/** Tells who has refused their position how to change that: the system hardly asks twice. */
export const explainRefusal = () => {
  const buttons: ModalButton[] = [
    { type: ButtonType.CLOSE, buttonText: t('cancel') },
    { type: ButtonType.ACTION, buttonText: t('open_settings'), action: openAppSettings },
  ];
  return showModal(ModalType.InfoMessage, undefined, {
    label: t('grant_location_access'),
    description: t(inBrowser ? 'html_not_authorized_description' : 'location_services_enable_instructions'),
    extraButtons: inBrowser ? undefined : buttons,
  });
};
