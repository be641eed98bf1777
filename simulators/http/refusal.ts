/** How the cloud says no: a number that the application reads, its status and a sentence for people. */
const REFUSALS = {
  NOT_AUTHENTICATED: [102, 401, 'Not authenticated'],
  ACCESS_DENIED: [104, 403, 'You are not allowed to access this resource'],
  INVALID_LOGIN: [105, 401, 'Invalid login or password'],
  BAD_AUTHORIZATION: [107, 401, 'Bad authorization'],
  INVALID_LOGIN_IS_FACEBOOK: [
    109,
    401,
    'You are registered with facebook, try logging in with your facebook account',
  ],
  INVALID_LOGIN_FACEBOOK: [111, 401, 'You have not registered with facebook yet'],
  INVALID_LOGIN_NO_PASSWORD: [112, 401, 'Invalid login or password'],
  INVALID_LOGIN_NO_FACEBOOK: [113, 401, 'Invalid login or password'],
  VALIDATION: [201, 400, 'Validation error'],
  OWNER_AS_CONTRIBUTOR: [201, 400, "Validation error : owner of object can't be a contributor"],
  INVITATION_ANSWERED: [201, 400, 'Validation error : contributor already responded to this invitation'],
  OTHER_INVITATION_ACCEPTED: [
    201,
    400,
    'Validation error : contributor has already accepted another invitation',
  ],
  PASSWORD_POLICY: [202, 400, 'Password does not match the policy requirements'],
  IMAGE_PROCESSING: [217, 400, 'Error during image processing'],
  FB_REGISTRATION_ERROR_EMAIL: [218, 400, 'No email returned from facebook registration'],
  FB_REGISTRATION_ERROR_EXISTS: [219, 400, 'User already registered'],
  REGISTRATION_ERROR_EXISTS: [220, 400, 'User already registered'],
  NOT_FOUND: [301, 404, 'Not found '],
  INVALID_CONTENT: [401, 400, 'Invalid content type'],
  SYSTEM: [901, 500, 'System error'],
  NOT_IMPLEMENTED: [902, 501, 'Not implemented'],
} as const satisfies Record<string, readonly [code: number, status: number, message: string]>;

/**
 * Taken from the table's keys, so a misspelt name does not compile.
 */
export type RefusalName = keyof typeof REFUSALS;

/**
 * An error that carries its own answer: code deep in a handler can throw it, and whoever catches
 * it tells it from other failures by `instanceof` and sends `toResponse()`.
 */
export class Refusal extends Error {
  /**
   * Not unique: the validation refusals share 201 and differ only in their message.
   */
  readonly code: number;
  readonly status: number;

  constructor(name: RefusalName) {
    const [code, status, message] = REFUSALS[name];
    super(message);
    this.code = code;
    this.status = status;
  }

  /**
   * The HTTP status is not repeated in the body: VALIDATION gives code 201 and its message under
   * status 400.
   */
  toResponse() {
    return Response.json({ code: this.code, message: this.message }, { status: this.status });
  }
}

/**
 * Being of type `never`, a call can stand where a value is expected, after `??`, after `||` or in
 * a conditional, and adds nothing to the type: `optionalText(record, field) ??
 * refuse('VALIDATION')` is a string. It must be called, not returned as a value to check.
 */
export const refuse = (name: RefusalName): never => {
  throw new Refusal(name);
};
