import { type RouteProp, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { platform } from '@/platform';
import type { RegisteredDevice } from '../device/registeredDevice';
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
  const [round, setRound] = useState(0);
  useEndOfSession();
  const { mirroring } = platform();
  const { brand = 'UnknownBrand', model = 'UnknownModel' } = mfd.properties;
  return mirroring ? (
    <MfdMirroringContainer
      key={round}
      mirroring={mirroring}
      ip={mfdIp}
      brand={brand}
      model={model}
      onExit={() => dispatch(exitMfdMirroring())}
      onReload={() => setRound(round + 1)}
    />
  ) : null;
};
export default MfdMirroringContainerScreen;
