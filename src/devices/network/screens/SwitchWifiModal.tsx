import { t } from '@/i18n/texts';
import { ActionModal } from '@/ui/modals/cards/ActionModal';
import { useHideModal } from '@/ui/modals/useHideModal';
import { openNetworks } from '../openNetworks';
import { useCloseOnOtherWifi } from './useCloseOnOtherWifi';

/** The boat's own network has no way out to the internet: asks the user to join one that has. */
export const SwitchWifiModal = () => {
  const hide = useHideModal();
  useCloseOnOtherWifi(hide);
  return (
    <ActionModal
      label={t('connect_to_internet')}
      description={t('to_complete_the_process')}
      secondActionLabel={t('go_to_wifi_settings')}
      onClose={hide}
      onSecondAction={openNetworks}
    />
  );
};
