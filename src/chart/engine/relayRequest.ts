import { checkStatus } from '@/core/rest';
import { delay } from '@/measures/time';
import { type HttpAnswer, platform } from '@/platform';
import { MAX_LOOPS_TO_WAIT_FOR_TELVAR, MAX_LOOPS_TO_WAIT_FOR_TELVAR_ERROR } from './constants';
import {
  log,
  error as logError,
  TelvarCustomError,
  TelvarError,
  TelvarErrorCodes,
  TelvarOperationError,
} from './telvarErrors';

const TIMEOUT = 60_000;
const POLLING_PAUSE = 300;

interface RelayReply<Row> {
  response_code: number;
  status: string;
  results: Row[];
}

interface RelayRefusal {
  error_message: string;
  response_code: number | string;
}

/** The texts with which the clients of the platforms say what went wrong on the way. */
const transportError = (failure: unknown) => {
  const text = failure instanceof Error ? failure.message : String(failure);
  const beginsWith = (...beginnings: string[]) => beginnings.some((beginning) => text.startsWith(beginning));
  if (text === 'timeout' || text === 'The request timed out.') {
    return TelvarErrorCodes.TIMEOUT;
  }
  if (
    beginsWith(
      'Failed to connect to localhost',
      'Could not connect to the server.',
      'Hostname localhost not verified',
    )
  ) {
    return TelvarErrorCodes.TELVAR_NOT_INITIALIZED;
  }
  return beginsWith('unexpected end of stream')
    ? TelvarErrorCodes.TELVAR_NOT_READY
    : TelvarErrorCodes.TELVAR_UNKNOWN_ERROR;
};

const isSuccess = ({ status }: HttpAnswer) => status >= 200 && status < 300;

const readRefusal = async (answer: HttpAnswer) => {
  const refusal: RelayRefusal = JSON.parse(await answer.text());
  return new TelvarError(refusal.error_message, Number.parseInt(String(refusal.response_code), 10));
};

const resultsOf = <Row>({ response_code, status, results }: RelayReply<Row>) => {
  if ((response_code === 200 || response_code === 202) && status === 'success') {
    return results;
  }
  throw status === 'running' || response_code === 303
    ? new TelvarOperationError(response_code, results)
    : new TelvarError('Unknown error', 500);
};

const send = async <Row>(address: string, authToken: string, method: string, body: unknown) => {
  let answer: HttpAnswer;
  try {
    answer = await platform().chartEngine.relay(address, {
      method,
      headers: { AuthToken: authToken },
      body: body === undefined ? undefined : JSON.stringify(body),
      timeout: TIMEOUT,
    });
    if (isSuccess(answer)) {
      const reply = await checkStatus<RelayReply<Row>>(answer);
      log(address, method, body, reply);
      return resultsOf(reply);
    }
  } catch (failure) {
    throw failure instanceof TelvarError ? failure : new TelvarCustomError(transportError(failure), failure);
  }
  throw await readRefusal(answer);
};

/** Asks the engine's relay. Gives the list of results, or fails with a `TelvarError` of one kind or another. */
export const telvarRequest = async <Row = unknown>(
  address: string,
  authToken: string,
  method = 'GET',
  body?: unknown,
): Promise<Row[]> => {
  log(address);
  try {
    return await send<Row>(address, authToken, method, body);
  } catch (failure) {
    if (!(failure instanceof TelvarOperationError)) {
      logError(address, method, body, failure);
    }
    throw failure;
  }
};

/** Repeats a call for as long as the engine answers that it is still at it. */
export const pollingTelvarCall = async <Arguments extends unknown[], Result>(
  call: (...given: Arguments) => Promise<Result>,
  given: Arguments,
  maxAttempts = MAX_LOOPS_TO_WAIT_FOR_TELVAR,
): Promise<Result> => {
  for (let attempt = 1; ; attempt += 1) {
    log('Attempt', attempt, maxAttempts);
    try {
      return await call(...given);
    } catch (failure) {
      if (attempt === maxAttempts) {
        throw new Error(MAX_LOOPS_TO_WAIT_FOR_TELVAR_ERROR);
      }
      if (!(failure instanceof TelvarOperationError)) {
        throw failure;
      }
    }
    await delay(POLLING_PAUSE);
  }
};
