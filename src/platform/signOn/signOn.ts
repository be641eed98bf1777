/** A service that signs people in on pages of its own (OpenID Connect). */
interface SignOnService {
  issuer: string;
  clientId: string;
  /** Where the service's pages lead back to the application. A browser takes an address of its own. */
  redirectUrl: string;
  scopes: string[];
}

export interface SignOnRequest extends SignOnService {
  additionalParameters?: Record<string, string>;
}

export interface SignOnTokens {
  accessToken: string;
  refreshToken: string;
  /** ISO 8601. */
  accessTokenExpirationDate: string;
}

/** The `code` of a failure in a browser: it opens windows only right after a press. */
export const WINDOW_BLOCKED = 'window_blocked';

export interface SignOn {
  /**
   * Leads the user through the service's pages. Fails with the service's refusal, whose `code` names it, with
   * the message "User cancelled flow", or with `WINDOW_BLOCKED`.
   */
  authorize(request: SignOnRequest): Promise<SignOnTokens & { idToken: string }>;
  /** Fails with the `code` "invalid_grant" when the service wants to see the user again. */
  refresh(service: SignOnService, refreshToken: string): Promise<SignOnTokens>;
}

/**
 * Shows a page until it leads to the return address with the same `state`, and gives that with all it brings;
 * null when it was closed.
 */
export type ShowUntilReturn = (address: string, returnAddress: string) => Promise<string | null>;
