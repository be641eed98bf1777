import { useState } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { platform } from '@/platform';
import type { RegisteredDevice } from '../device/registeredDevice';
import { MfdMirroringContainer } from './MfdMirroringContainer';
import { exitMfdMirroring } from './mirroring';
import { useEndOfSession } from './useEndOfSession';

interface Props {
  route: { params: { mfd: RegisteredDevice; mfdIp: string } };
}

const MfdMirroringContainerScreen = ({ route }: Props) => {
  const { mfd, mfdIp } = route.params;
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
