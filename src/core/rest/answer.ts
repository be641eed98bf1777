import type { HttpAnswer } from '@/platform';

/** A body that is no JSON. It carries no status, so nobody takes it for a refusal. */
export class CorruptedJSONError extends Error {
  override name = 'CorruptedJSONError';
  constructor(
    readonly url: string,
    readonly body: string,
  ) {
    super(`Corrupted JSON received from API ${url}. Body:\n${body}`);
  }
}

/** A refusal: the fields of the answer's body, and the status with which it came. */
export interface RequestError {
  httpStatus: number;
  message?: string;
  code?: number | string;
  [field: string]: unknown;
}

export const httpStatusOf = (error: unknown): number | undefined =>
  typeof error === 'object' && error !== null && 'httpStatus' in error && typeof error.httpStatus === 'number'
    ? error.httpStatus
    : undefined;

export const checkStatus = async <Body = unknown>(answer: HttpAnswer): Promise<Body> => {
  const text = (await answer.text()) || '{}';
  let body: Body;
  try {
    body = JSON.parse(text);
  } catch {
    throw new CorruptedJSONError(answer.url, text);
  }
  if (answer.status >= 200 && answer.status < 300) {
    return body;
  }
  const refusal: RequestError = { ...body, httpStatus: answer.status };
  throw refusal;
};
