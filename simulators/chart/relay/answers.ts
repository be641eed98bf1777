/** The relay's own way to say no: an HTTP error with a code that callers act on. */
export class RelayFailure extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message);
  }

  toResponse() {
    return Response.json({ error_message: this.message, response_code: this.code }, { status: this.code });
  }
}

export const fail = (code: number, message: string): never => {
  throw new RelayFailure(code, message);
};

/** The operation is done, and these are its results. */
export const done = (...results: unknown[]) =>
  Response.json({ response_code: 200, status: 'success', results });

/** The operation goes on; ask again. */
export const running = (...results: unknown[]) =>
  Response.json({ response_code: 200, status: 'running', results });
