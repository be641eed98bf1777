import { call, put, select } from 'typed-redux-saga';
import { QUARN_CONFIG, QUARN_SCOPES } from '@/core/config';
import { IS_TEST_BUILD } from '@/core/config/buildSettings';
import {
  getUserQuarnData,
  type QuarnTokenData,
  refreshUserQuarnTokenFailure,
  refreshUserQuarnTokenRequest,
  refreshUserQuarnTokenSuccess,
} from '@/core/rest/userTokens';
import { authRedirectURL, endRenewal } from '@/core/session/accountToken';
import { store } from '@/core/store/holder';
import { takeEarliest } from '@/core/tasks/taskUtils';
import { platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import { signOn } from '../singleSignOn';

/** The account service wants to see the user again. */
const INVALID_GRANT = 'invalid_grant';

/** Nobody has answered, or the service had trouble of its own: it may give fresh tokens a moment later. */
class Unanswered {
  constructor(readonly reason: unknown) {}
}

const refresh = async (known: QuarnTokenData, refreshToken: string): Promise<QuarnTokenData> => {
  const service = { ...QUARN_CONFIG, redirectUrl: authRedirectURL(), scopes: QUARN_SCOPES };
  try {
    const tokens = await platform().signOn.refresh(service, refreshToken);
    return {
      quarnAccessToken: tokens.accessToken,
      // A service that keeps the old one good doesn't send another.
      quarnRefreshToken: tokens.refreshToken || refreshToken,
      quarnAccessTokenExpirationDate: tokens.accessTokenExpirationDate,
      quarnAccessTokenArrival: Date.now(),
    };
  } catch (failure) {
    const { message, code } = isRecord(failure) ? failure : { message: failure, code: undefined };
    if (message !== INVALID_GRANT && code !== INVALID_GRANT) {
      throw new Unanswered(message || code);
    }
    return authorizeAgain(known);
  }
};

/** The tokens go on with the session that is there, so nobody else may bring them. */
const authorizeAgain = async (known: QuarnTokenData): Promise<QuarnTokenData> => {
  if (store().getState().auth.hasLeft) {
    throw new Error('Whoever signs out is not asked to sign in');
  }
  const { quarnTokenData } = await signOn();
  if (known.sub && quarnTokenData.sub !== known.sub) {
    throw new Error('Somebody else signed in to the account service');
  }
  return quarnTokenData;
};

/** Fetches fresh tokens of the account service. Whoever asked for them waits for the action that follows. */
function* handleRefreshQuarnTokenRequest() {
  if (IS_TEST_BUILD) {
    return;
  }
  try {
    const known = yield* select(getUserQuarnData);
    const refreshToken = known?.quarnRefreshToken;
    if (!refreshToken) {
      throw new Error('There is no session with the account service');
    }
    const fresh = yield* call(refresh, known, refreshToken);
    if ((yield* select(getUserQuarnData))?.quarnRefreshToken !== refreshToken) {
      throw new Error('The session has ended meanwhile');
    }
    yield* put(
      refreshUserQuarnTokenSuccess(
        fresh.quarnAccessToken,
        fresh.quarnRefreshToken,
        fresh.quarnAccessTokenExpirationDate,
        fresh.quarnAccessTokenArrival,
      ),
    );
    endRenewal(false);
  } catch (failure) {
    const isUnanswered = failure instanceof Unanswered;
    yield* put(refreshUserQuarnTokenFailure(isUnanswered ? failure.reason : failure));
    endRenewal(!isUnanswered);
  }
}

export function* accountTokensSaga() {
  yield* takeEarliest(refreshUserQuarnTokenRequest.match, handleRefreshQuarnTokenRequest);
}
