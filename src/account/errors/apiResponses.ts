import { isRecord } from '@/platform/isRecord';

interface ApiResponse {
  code: number;
  /** Absent where the service answers with any. */
  httpStatus?: number;
  /** The service's own words, which nobody is shown. */
  message: string;
}

/** How the item service answers, by its own code. */
export const API_RESPONSE_CODES = {
  OK: { code: 0, httpStatus: 200, message: 'OK' },
  NOT_AUTHENTICATED: { code: 102, httpStatus: 401, message: 'Not authenticated' },
  ACCESS_ROLE: { code: 103, httpStatus: 403, message: 'User does not have required role' },
  ACCESS_DENIED: { code: 104, httpStatus: 403, message: 'You are not allowed to access this resource' },
  INVALID_LOGIN: { code: 105, httpStatus: 401, message: 'Invalid login or password' },
  TOO_MANY_ATTEMPTS: { code: 106, httpStatus: 401, message: 'Too many bad login attempts' },
  BAD_AUTHORIZATION: { code: 107, httpStatus: 401, message: 'Bad authorization' },
  REMOTE_IP_DENIED: { code: 108, httpStatus: 401, message: 'Not authenticated (IP)' },
  INVALID_LOGIN_IS_FACEBOOK: {
    code: 109,
    httpStatus: 401,
    message: 'You are registered with facebook, try logging in with your facebook account',
  },
  INVALID_LOGIN_IS_LOCAL: {
    code: 110,
    httpStatus: 401,
    message: 'You are registered with username and password, try logging in with your username and password',
  },
  INVALID_LOGIN_FACEBOOK: {
    code: 111,
    httpStatus: 401,
    message: 'You have not registered with facebook yet',
  },
  INVALID_LOGIN_NO_PASSWORD: { code: 112, httpStatus: 401, message: 'Invalid login or password' },
  INVALID_LOGIN_NO_FACEBOOK: { code: 113, httpStatus: 401, message: 'Invalid login or password' },
  VALIDATION: { code: 201, httpStatus: 400, message: 'Validation error' },
  PASSWORD_POLICY: { code: 202, httpStatus: 400, message: 'Password does not match the policy requirements' },
  INVALID_TOKEN: { code: 203, httpStatus: 400, message: 'Invalid token or user id' },
  EXCEEDED_SMS_ATTEMPTS: { code: 204, httpStatus: 400, message: 'Too many invalid verify sms attempts' },
  DUPLICATE_LOGIN: { code: 205, httpStatus: 400, message: 'Duplicate user login' },
  DUPLICATE_PHONE: { code: 206, httpStatus: 451, message: 'Duplicate user phone' },
  VALIDATION_PHONE: { code: 207, httpStatus: 452, message: 'Validation error - phone' },
  VALIDATION_ACL: { code: 208, httpStatus: 403, message: 'Validation error - phone denied' },
  WRONG_APP_VERSION: {
    code: 210,
    httpStatus: 403,
    message: 'Application version is not supported, upgrade to latest app version.',
  },
  VOTES_LIMIT: { code: 211, httpStatus: 403, message: 'Validation error - place already has too many votes' },
  ALREADY_CLAIMED: {
    code: 213,
    httpStatus: 400,
    message: 'The place is already claimed by another user, please contact support for dispute.',
  },
  TOO_MANY_CLAIMED: { code: 214, httpStatus: 400, message: 'Max promoted places reached.' },
  NOT_CLAIMED: { code: 215, httpStatus: 400, message: 'Can not promote an unclaimed place.' },
  ALREADY_PROMOTED: {
    code: 216,
    httpStatus: 400,
    message: 'Can not promote a place that is already promoted.',
  },
  IMAGE_PROCESSING: { code: 217, httpStatus: 400, message: 'Error during image processing' },
  FB_REGISTRATION_ERROR_EMAIL: {
    code: 218,
    httpStatus: 400,
    message: 'No email returned from facebook registration',
  },
  FB_REGISTRATION_ERROR_EXISTS: { code: 219, httpStatus: 400, message: 'User already registered' },
  REGISTRATION_ERROR_EXISTS: { code: 220, httpStatus: 400, message: 'User already registered' },
  FB_REGISTRATION_DUPLICATE: {
    code: 221,
    httpStatus: 400,
    message: 'Another Tovric App user is already using this facebook account',
  },
  PASSWORD_INVALID_OR_EXPIRED_TOKEN: {
    code: 222,
    httpStatus: 400,
    message: 'Password change token is invalid or expired',
  },
  NOT_FOUND: { code: 301, httpStatus: 404, message: 'Not found ' },
  INVALID_CONTENT: { code: 401, httpStatus: 400, message: 'Invalid content type' },
  SYSTEM: { code: 901, httpStatus: 500, message: 'System error' },
  NOT_IMPLEMENTED: { code: 902, httpStatus: 500, message: 'Not implemented' },
  SYSTEM_DB: { code: 903, httpStatus: 500, message: 'Database error' },
  SYSTEM_REDIS: { code: 904, httpStatus: 500, message: 'Redis error' },
  JOB: { code: 905, message: 'Job error' },
  UNKNOWN: { code: 900, httpStatus: 500, message: 'Unknown system error' },
} as const satisfies Record<string, ApiResponse>;
export type ApiResponseName = keyof typeof API_RESPONSE_CODES;

export const checkResponse = (name: ApiResponseName, error: unknown): boolean => {
  const { code, httpStatus }: ApiResponse = API_RESPONSE_CODES[name];
  return (
    isRecord(error) && error.code === code && (httpStatus === undefined || error.httpStatus === httpStatus)
  );
};

export const responseChecker = (name: ApiResponseName) => (error: unknown) => checkResponse(name, error);

/** Each response by what it is called where one looks for it. */
export const responseCheckers = {
  ok: responseChecker('OK'),
  notAuthenticatedError: responseChecker('NOT_AUTHENTICATED'),
  accessRoleError: responseChecker('ACCESS_ROLE'),
  accessDeniedError: responseChecker('ACCESS_DENIED'),
  invalidLoginError: responseChecker('INVALID_LOGIN'),
  tooManyAttemptsError: responseChecker('TOO_MANY_ATTEMPTS'),
  badAuthorizationError: responseChecker('BAD_AUTHORIZATION'),
  remoteIPDeniedError: responseChecker('REMOTE_IP_DENIED'),
  invalidLoginIsFacebookError: responseChecker('INVALID_LOGIN_IS_FACEBOOK'),
  invalidLoginIsLocalError: responseChecker('INVALID_LOGIN_IS_LOCAL'),
  invalidLoginFacebookError: responseChecker('INVALID_LOGIN_FACEBOOK'),
  invalidLoginNoPasswordError: responseChecker('INVALID_LOGIN_NO_PASSWORD'),
  invalidLoginNoFacebookError: responseChecker('INVALID_LOGIN_NO_FACEBOOK'),
  validationError: responseChecker('VALIDATION'),
  passwordPolicyError: responseChecker('PASSWORD_POLICY'),
  invalidTokenError: responseChecker('INVALID_TOKEN'),
  exceededSmsAttemptsError: responseChecker('EXCEEDED_SMS_ATTEMPTS'),
  duplicateLoginError: responseChecker('DUPLICATE_LOGIN'),
  duplicatePhoneError: responseChecker('DUPLICATE_PHONE'),
  validationPhoneError: responseChecker('VALIDATION_PHONE'),
  validationAclError: responseChecker('VALIDATION_ACL'),
  wrongAppVersionError: responseChecker('WRONG_APP_VERSION'),
  votesLimitError: responseChecker('VOTES_LIMIT'),
  alreadyClaimedError: responseChecker('ALREADY_CLAIMED'),
  tooManyClaimedError: responseChecker('TOO_MANY_CLAIMED'),
  notClaimedError: responseChecker('NOT_CLAIMED'),
  alreadyPromotedError: responseChecker('ALREADY_PROMOTED'),
  imageProcessingError: responseChecker('IMAGE_PROCESSING'),
  facebookRegistrationEmailError: responseChecker('FB_REGISTRATION_ERROR_EMAIL'),
  facebookRegistrationExistsError: responseChecker('FB_REGISTRATION_ERROR_EXISTS'),
  registrationExistsError: responseChecker('REGISTRATION_ERROR_EXISTS'),
  facebookRegistrationDuplicateError: responseChecker('FB_REGISTRATION_DUPLICATE'),
  passwordInvalidOrExpiredTokenError: responseChecker('PASSWORD_INVALID_OR_EXPIRED_TOKEN'),
  notFoundError: responseChecker('NOT_FOUND'),
  invalidContentError: responseChecker('INVALID_CONTENT'),
  systemError: responseChecker('SYSTEM'),
  notImplementedError: responseChecker('NOT_IMPLEMENTED'),
  systemDBError: responseChecker('SYSTEM_DB'),
  systemREDISError: responseChecker('SYSTEM_REDIS'),
  jobError: responseChecker('JOB'),
  unknownError: responseChecker('UNKNOWN'),
};
