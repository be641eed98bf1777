import { type RouteProp, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { BusyStep } from '../../parts/BusyStep';
import { processQzrUpdateQRCode, type UpdateLink } from './processQzrUpdateQRCode';

/** Shows while an update code is looked at that was opened before the sign-in. */
const MavrinSoftwareUpdateConfirmationScreen = () => {
  const link = useRoute<RouteProp<{ Code?: { linkParams?: UpdateLink } }, 'Code'>>().params?.linkParams;
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(processQzrUpdateQRCode(link ?? {}));
  }, [dispatch, link]);
  return <BusyStep title={t('processing_qr_code')} />;
};
export default MavrinSoftwareUpdateConfirmationScreen;
