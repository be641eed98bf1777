import { httpStatusOf } from '@/core/rest';

/** The router has answered, and knows no way over these points. */
export class NoWayError extends Error {
  override name = 'NoWayError';
  constructor() {
    super('The router has found no way');
  }
}

/** Whether the router was out of reach: other points wouldn't help. */
export const isRouterSilent = (error: unknown) =>
  !(error instanceof NoWayError) && (httpStatusOf(error) ?? 500) >= 500;
