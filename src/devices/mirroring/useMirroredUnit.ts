import { useEffect, useState } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { platform } from '@/platform';
import type { Mirroring } from '@/platform/mirroring/mirroring';
import { showMiniToast } from '@/ui/popups/miniToastState';
import { type MirroredScreen, MirroredUnit } from './mirroredUnit';

/** Milliseconds that a message is read. */
const TIME_TO_READ = 3000;

/** The newest state of the unit's screen, for as long as this one is open. */
export const useMirroredUnit = (mirroring: Mirroring, ip?: string, serialNumber?: string) => {
  const dispatch = useAppDispatch();
  const [unit, setUnit] = useState<MirroredUnit>();
  const [screen, setScreen] = useState<MirroredScreen>();
  useEffect(() => {
    if (ip === undefined) {
      return undefined;
    }
    let last = '';
    const tell = (message: string) => {
      if (message !== last) dispatch(showMiniToast({ message, duration: TIME_TO_READ }));
      last = message;
    };
    const own = new MirroredUnit(mirroring, ip, serialNumber, setScreen, tell);
    setUnit(own);
    own.connect();
    const { appState, device } = platform();
    const stop = device.os === 'ios' ? appState.hearVisits((isHere) => own.onActive(isHere)) : undefined;
    return () => {
      stop?.();
      own.end();
    };
  }, [dispatch, mirroring, ip, serialNumber]);
  return unit && screen ? { unit, screen } : undefined;
};
