/** The user has turned back on their way in. They know why it didn't lead to the end. */
export class OidcCancelledError extends Error {
  override name = 'OidcCancelledError';
  constructor() {
    super('Cancelled by user');
  }
}
