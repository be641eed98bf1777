import { useState } from 'react';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { t } from '@/i18n/texts';
import { useDeviceHeader } from '../../parts/useDeviceHeader';

/** The guide is left to the device whose page has opened it, or else to the choice of what to add. */
export const usePairingHeader = (hasBack = true) => {
  const [onClose] = useState(() => {
    const from = navigationUtils.isScreenInStack('DevicePageScreen')
      ? 'DevicePageScreen'
      : 'AddDeviceListScreen';
    return () => navigationUtils.navigate(from);
  });
  useDeviceHeader(t('pairing_guide.header_title'), {
    description: t('pairing_guide.header_description'),
    hasBack,
    onClose,
  });
};
