import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { devWarn } from '@/core/liveLog/developmentLog';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { platform } from '@/platform';
import { randomUuid } from '@/platform/randomUuid';
import { authenticateZorvikDevice } from '../link/zorvik/zorvikApi';
import { getZorvikAccessToken } from '../link/zorvik/zorvikPairing';
import { getUnitIp } from '../network/devicesMonitorState';
import { getManagedDevice } from '../registry/managedDeviceState';
import { getZorvikMirroringSessionID, zorvikMirroringSession } from './mirroringState';
import { type MirroringProgress, WebRTCClient } from './webRTCClient';

/** What lets this phone in, and by what it knows the unit. Asked for once: later attempts use the same. */
interface Entry {
  token: string;
  certificate: string;
}

/** Mirrors the managed chartplotter of the newer platform for as long as the screen is open. */
export const useZorvikMirroring = () => {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const [progress, setProgress] = useState<MirroringProgress>({ state: 'connecting' });
  const held = useRef<{ client?: WebRTCClient; entry?: Entry; attempt: number }>({ attempt: 0 }).current;

  const end = () => {
    held.attempt += 1;
    held.client?.stopConnection();
    held.client = undefined;
  };

  const enter = async (): Promise<Entry> => {
    const device = getManagedDevice(getState());
    if (!device) {
      throw new Error('There is no managed device');
    }
    const ip = getUnitIp(device, getState());
    const token = await dispatch(getZorvikAccessToken(device, ip));
    return { token, certificate: await authenticateZorvikDevice(ip ?? '', device.properties.public_id_md5) };
  };

  const begin = async () => {
    end();
    const own = held.attempt;
    setProgress({ state: 'connecting' });
    try {
      held.entry ??= await enter();
    } catch (error) {
      devWarn('The unit does not let the phone in', error);
    }
    if (held.attempt !== own) {
      return;
    }
    const device = getManagedDevice(getState());
    const address = device && getUnitIp(device, getState());
    if (!held.entry || !address) {
      setProgress({ state: 'failed' });
      return;
    }
    held.client = new WebRTCClient({ address, ...held.entry }, setProgress);
    held.client.startConnection();
    dispatch(zorvikMirroringSession.started(randomUuid()));
  };

  const leave = () => {
    end();
    const sessionId = getZorvikMirroringSessionID(getState());
    if (sessionId !== undefined) dispatch(zorvikMirroringSession.stopped(sessionId));
  };

  const isInPocket = useRef(false);
  /** In the pocket pictures would only empty the battery, and an iPhone loses the connection. What has failed waits for its user. */
  const follow = useEffectEvent((isHere: boolean) => {
    if (isHere && isInPocket.current) {
      isInPocket.current = false;
      begin();
    } else if (!isHere && progress.state !== 'failed') {
      isInPocket.current = true;
      leave();
      setProgress({ state: 'connecting' });
    }
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: it lasts as long as the screen.
  useEffect(() => {
    begin();
    const stopFollowing = platform().appState.hearVisits(follow);
    return () => {
      stopFollowing();
      leave();
    };
  }, []);

  return {
    progress,
    retry: begin,
    leave,
    send: (...[channel, message]: Parameters<WebRTCClient['send']>) => held.client?.send(channel, message),
  };
};
