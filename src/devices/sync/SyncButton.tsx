import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinIcons } from '@/design';
import { isMFDDevice } from '../device/kinds';
import { modelIsZorvikMFD } from '../device/models';
import type { RegisteredDevice } from '../device/registeredDevice';
import { CardButton } from '../parts/CardButton';
import { sync } from './sync';
import { isSynchronising } from './syncState';

interface Props {
  device: RegisteredDevice;
  isConnected: boolean;
}

/** Brings places and routes in line with a chartplotter, one at a time. */
export const SyncButton = ({ device, isConnected }: Props) => {
  const dispatch = useAppDispatch();
  const isUnderWay = useSelector(isSynchronising);
  const { model, ip } = device.properties;
  /** The newer ones are asked at the address in their record. */
  const lacksAddress = modelIsZorvikMFD(model) && !ip;
  return isMFDDevice(device.device_type_id) ? (
    <CardButton
      icon={GorlinIcons.Link}
      text="sync"
      disabled={!isConnected || lacksAddress || isUnderWay}
      onPress={() => dispatch(sync(device))}
    />
  ) : null;
};
