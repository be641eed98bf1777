/** Addresses that come in from outside, and those that lead out. */
export interface Links {
  /** The address that launched the application, if one did. */
  launchAddress(): Promise<string | null>;
  subscribe(listener: (address: string) => void): () => void;
  canOpen(address: string): Promise<boolean>;
  open(address: string): Promise<void>;
  /** The application's own page in the system's settings. */
  openSettings(): Promise<void>;
  /** One of Android's settings panels, by the name of its intent. */
  openAndroidPanel(intent: string): Promise<void>;
  /** Dials after the user has agreed. */
  dial(number: string): Promise<void>;
}
