/** Facebook, whose members can sign in with their account there. */
export interface SocialNetwork {
  /** Leads the user through the network's own sign-in. */
  logIn(permissions: string[]): Promise<{ isCancelled: boolean }>;
  /** Null while nobody is signed in there. */
  currentAccessToken(): Promise<string | null>;
  logOut(): void;
  /** Lets the user show a link to their friends there. */
  share(link: { address: string; description: string }): Promise<void>;
  /** Tells the network what was done in the application. */
  logEvent(name: string): void;
}
