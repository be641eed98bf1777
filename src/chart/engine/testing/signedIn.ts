import { vi } from 'vitest';
import type { Run } from '@/app/testing/run';
import { type QuarnTokenData, saveUserTokens } from '@/core/rest/userTokens';
import { signupSuccess } from '@/core/session/authActions';
import type { User } from '@/core/session/user';
import { relayFailure, relayRunning, relaySuccess } from '@/platform/testing/testEngine';
import type { TestPlatform } from '@/platform/testing/testPlatform';

export const STYLES = [{ styleid: 'default', version: '1' }];
export const STYLE_INDEX = '/documents/u1/telvarsdk/resources/style_index.json';

/** A chart engine without anything in it, as a new phone has it; everything that it is asked for goes well. */
export const emptyEngine = ({ engine }: TestPlatform) => {
  let cards: object[] = [];
  engine.scripted.relay = ({ call }) => {
    switch (call) {
      case 'GET /relay/sdcards':
        return relaySuccess(...cards);
      case 'POST /relay/sdcards':
        return relayRunning({ sdcard: 'c1' });
      case 'GET /relay/result/sdcards/mount/c1':
        cards = [{ sdcard: 'c1' }];
        return relaySuccess();
      case 'DELETE /relay/sdcards/c1':
        cards = [];
        return relaySuccess();
      case 'GET /relay/regions':
        return relaySuccess();
      case 'GET /relay/style/getstyles':
        return relaySuccess(...STYLES);
      case 'POST /relay/style/update-check':
        return relayFailure(502);
      default:
        return relaySuccess({});
    }
  };
};

export const signIn = async (run: Run, user: User = { _id: 'u1' }, quarnTokenData?: QuarnTokenData) => {
  run.store.dispatch(signupSuccess(user));
  run.store.dispatch(saveUserTokens({ token: 'jwt', refreshToken: 'next', quarnTokenData }));
  await vi.advanceTimersByTimeAsync(0);
};
