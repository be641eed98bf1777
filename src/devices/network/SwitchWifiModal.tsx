import { openAndroidWiFiConnectivityPanel, openWifiSettings } from '@/core/systemLinks/systemLinks';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { ActionModal } from '@/ui/modals/cards/ActionModal';
import { useHideModal } from '@/ui/modals/useHideModal';
import { useCloseOnOtherWifi } from './useCloseOnOtherWifi';

const openNetworks = () => {
  const { device, links } = platform();
  if (device.os === 'ios') {
    links.open('App-Prefs:root=WIFI').catch(openWifiSettings);
  } else {
    openAndroidWiFiConnectivityPanel();
  }
};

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
