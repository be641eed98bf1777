import { jwtDecode } from 'jwt-decode';

/** The `exp` claim: seconds since 1970, nothing when the token has none, 0 when it can't be decoded. */
export const getJWTTokenTimestamp = (token: string): number | undefined => {
  try {
    return jwtDecode(token).exp;
  } catch {
    return 0;
  }
};

/** The claims, read without checking the signature. Fails on a text that is no token. */
export const getJWTTokenData = (token: string): Record<string, unknown> => ({ ...jwtDecode(token) });
