import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { question } from '@/ui/dialogs/question';
import type { RegisteredDevice } from '../device/registeredDevice';
import { networksOf, withNetworks } from '../device/unitNetworks';
import { updateDevice } from '../registry/deviceOperations';
import { getDeviceById } from '../registry/registrySelectors';
import { getSSID } from './joinWifi';

// Chartplotters of the operating-system family and sailing processors prove nothing: a neighbour's unit may announce the number of
// the user's. So what belongs to the user goes to one only on a Wi-Fi where it was before, or where its user knows it to be.

/** For a unit that is found on another network than before: those of before stay the ones where it is known. */
export const withNetworksOfBefore = (device: RegisteredDevice): RegisteredDevice => {
  const known_networks = networksOf(device.properties);
  return known_networks.length > 0
    ? { ...device, properties: { ...device.properties, known_networks } }
    : device;
};

/** Whether a unit may get something of the user's on that network. Nobody can tell on one without a name. */
export const isKnownOn = ({ properties }: RegisteredDevice, network?: string | null) => {
  const networks = networksOf(properties);
  return !network || network === properties.ssid || networks.length === 0 || networks.includes(network);
};

/** The same for the present network. For what goes on by itself: it waits until the user has agreed to more. */
export const isKnownHere = async (device: RegisteredDevice) => isKnownOn(device, await getSSID());

/** The same for what the user has begun, who is asked once on each other network. */
export const mayGiveTo =
  (device: RegisteredDevice): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const network = await getSSID();
    const stored = () => getDeviceById(getState(), device.local_id);
    if (!network || isKnownOn(stored() ?? device, network)) {
      return true;
    }
    const isAgreed = await question(
      t('unit_on_other_network_title', { name: device.device_name ?? '' }),
      t('unit_on_other_network', { network }),
      t('continue'),
    );
    const now = stored();
    // Its user may have removed it meanwhile, or have left.
    if (!isAgreed || !now) {
      return false;
    }
    dispatch(updateDevice(withNetworks(now, [network])));
    return true;
  };
