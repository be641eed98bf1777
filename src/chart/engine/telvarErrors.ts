import { type TelvarErrorCodes, TelvarErrorCodesDescription } from './errorCodes';

/** A failure of the engine, or of the way to it. Its message may be a key of the texts. */
export class TelvarError extends Error {
  override name = 'TelvarError';
  constructor(
    message: string,
    readonly response_code: number,
    readonly sourceError?: unknown,
  ) {
    super(message);
  }
}

/** A failure that the application names itself. */
export class TelvarCustomError extends TelvarError {
  override name = 'TelvarCustomError';
  constructor(code: TelvarErrorCodes, sourceError?: unknown) {
    super(TelvarErrorCodesDescription[code]?.description ?? 'offline_packs.error_timeout', code, sourceError);
  }
}

/** No failure yet: the engine is still at it. */
export class TelvarOperationError extends TelvarError {
  override name = 'TelvarOperationError';
  constructor(
    response_code: number,
    readonly results: unknown,
  ) {
    super('Telvar operation is still in progress', response_code);
  }
}

export const responseCodeOf = (error: unknown): number | undefined =>
  error instanceof TelvarError ? error.response_code : undefined;
