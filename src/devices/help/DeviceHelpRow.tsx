import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { GorlinIcons } from '@/design';
import { MenuRow } from '../parts/MenuRow';
import { getManagedDeviceActiveErrors } from '../registry/managedDeviceState';

/** Leads from the page of a device to its help. A dot says that the device complains. */
export const DeviceHelpRow = () => (
  <MenuRow
    icon={GorlinIcons.Support}
    title="help"
    showNotification={Boolean(useSelector(getManagedDeviceActiveErrors)?.length)}
    onPress={() => navigationUtils.navigate('DeviceHelpScreen')}
  />
);
