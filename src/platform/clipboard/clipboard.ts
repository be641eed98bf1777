/** Puts a text where the user can paste it from. Fails where a browser doesn't allow it. */
export type CopyText = (text: string) => Promise<void>;
