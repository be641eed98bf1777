import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { ButtonMode, ButtonTextShape, GorlinButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { isMFDDevice } from '../device/kinds';
import { modelIsZorvikMFD } from '../device/models';
import type { RegisteredDevice } from '../device/registeredDevice';
import { sync } from './sync';

interface Props {
  device: RegisteredDevice;
  isConnected: boolean;
}

/** Brings places and routes in line with a chartplotter, one at a time. */
export const SyncButton = ({ device, isConnected }: Props) => {
  const dispatch = useAppDispatch();
  const isSynchronising = useSelector(
    (state: RootState) => state.waypointsRoutesAndTracksSyncState.isSynchronising,
  );
  const { model, ip } = device.properties;
  /** The newer ones are asked at the address in their record. */
  const lacksAddress = modelIsZorvikMFD(model) && !ip;
  return isMFDDevice(device.device_type_id) ? (
    <GorlinButton
      text={t('sync')}
      iconName={GorlinIcons.Link}
      mode={ButtonMode.Outline}
      shape={ButtonTextShape.Lozenge}
      disabled={!isConnected || lacksAddress || isSynchronising}
      onPress={() => dispatch(sync(device))}
    />
  ) : null;
};
