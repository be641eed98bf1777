import { type RouteProp, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { useStore } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { platform } from '@/platform';
import type { RegisteredDevice } from '../device/registeredDevice';
import { getDetectedMfdIp } from '../network/devicesMonitorState';
import { MfdMirroringContainer } from './MfdMirroringContainer';
import { exitMfdMirroring } from './mirroring';
import { useEndOfSession } from './useEndOfSession';

interface Params {
  mfd: RegisteredDevice;
  mfdIp: string;
}

const MfdMirroringContainerScreen = () => {
  const { mfd, mfdIp } = useRoute<RouteProp<{ Mirroring: Params }, 'Mirroring'>>().params;
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const [attempt, setAttempt] = useState({ round: 0, ip: mfdIp });
  useEndOfSession();
  const { mirroring } = platform();
  const { brand = 'UnknownBrand', model = 'UnknownModel' } = mfd.properties;
  // Its network may have given it another address meanwhile.
  const reload = () =>
    setAttempt({
      round: attempt.round + 1,
      ip: getDetectedMfdIp(mfd.serial_number, getState()) ?? attempt.ip,
    });
  return mirroring ? (
    <MfdMirroringContainer
      key={attempt.round}
      mirroring={mirroring}
      ip={attempt.ip}
      serialNumber={mfd.serial_number}
      brand={brand}
      model={model}
      onExit={() => dispatch(exitMfdMirroring())}
      onReload={reload}
    />
  ) : null;
};
export default MfdMirroringContainerScreen;
