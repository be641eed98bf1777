/*
 * Holds the attempts to mirror one unit. The container gets the round as its key, so a retry
 * replaces it and all of its state, and exit goes through the store.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { platform } from '@/platform';
import type { RegisteredDevice } from '../device/registeredDevice';
import { MfdMirroringContainer } from './MfdMirroringContainer';
import { exitMfdMirroring, findMirroredUnit } from './mirroring';
import { useEndOfSession } from './useEndOfSession';

interface Params {
  mfd: RegisteredDevice;
  mfdIp: string;
}

const MfdMirroringContainerScreen = () => {
  const { mfd, mfdIp } = useRoute<RouteProp<{ Mirroring: Params }, 'Mirroring'>>().params;
  const dispatch = useAppDispatch();
  /** Without an address while the unit is looked for. */
  const [attempt, setAttempt] = useState<{ round: number; ip?: string }>({ round: 0, ip: mfdIp });
  useEndOfSession();
  const { mirroring } = platform();
  const { brand = 'UnknownBrand', model = 'UnknownModel' } = mfd.properties;
  // Its network may have given it another address meanwhile.
  const reload = async () => {
    // From round 0, a retry first sets round 1 without an address, which mounts a new container
    // that shows it is connecting. The search then fills in the address in the same round, so the
    // container stays mounted. If nothing is found, the address from before is tried again.
    const round = attempt.round + 1;
    setAttempt({ round });
    const ip = await dispatch(findMirroredUnit(mfd));
    setAttempt({ round, ip: ip ?? attempt.ip });
  };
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
