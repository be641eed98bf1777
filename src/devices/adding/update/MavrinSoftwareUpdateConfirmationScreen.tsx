/*
 * Hands the link from its route to the thunk that works on it, and shows only a busy step
 * meanwhile.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useCallback } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { BusyStep } from '../../parts/BusyStep';
import { useRunInFront } from '../steps/useRunInFront';
import { processQzrUpdateQRCode, type UpdateLink } from './processQzrUpdateQRCode';

/** Shows while an update code is looked at that was opened before the sign-in. */
const MavrinSoftwareUpdateConfirmationScreen = () => {
  const link = useRoute<RouteProp<{ Code?: { linkParams?: UpdateLink } }, 'Code'>>().params?.linkParams;
  const dispatch = useAppDispatch();
  // `useCallback` keeps the function the same between renders while the link is the same. Once the
  // signal is aborted, the thunk neither starts recording the unit nor goes back with an error.
  useRunInFront(
    useCallback((signal) => dispatch(processQzrUpdateQRCode(link ?? {}, signal)), [dispatch, link]),
  );
  return <BusyStep title={t('processing_qr_code')} />;
};
export default MavrinSoftwareUpdateConfirmationScreen;
