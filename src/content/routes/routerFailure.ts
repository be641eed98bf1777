import { CorruptedJSONError, httpStatusOf } from '@/core/rest';
import type { TextKey } from '@/i18n/texts';

/** The router has answered, and knows no way over these points. */
export class NoWayError extends Error {
  override name = 'NoWayError';
  constructor() {
    super('The router has found no way');
  }
}

/** A point lies on land, or no way leads from one to the next. */
const NO_WAY = new Set<unknown>([400, 404]);

/** Whether the router has spoken of the points. Otherwise others wouldn't help. */
export const isAboutPoints = (error: unknown) =>
  error instanceof NoWayError || NO_WAY.has(httpStatusOf(error));

interface Reasons {
  noWay: TextKey;
  noAnswer: TextKey;
}

/** Why there is no route: the points, the connection, or the router itself. */
export const routerFailureText = (error: unknown, { noWay, noAnswer }: Reasons): TextKey => {
  if (isAboutPoints(error)) {
    return noWay;
  }
  const isAnswered = httpStatusOf(error) !== undefined || error instanceof CorruptedJSONError;
  return isAnswered ? 'something_went_wrong_generic' : noAnswer;
};
