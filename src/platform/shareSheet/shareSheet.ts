export interface SharedText {
  title: string;
  message: string;
  /** Androids share the message alone: a link has to stand there, too. */
  url?: string;
}

/** Hands things over to the user's other applications. */
export interface ShareSheet {
  /**
   * Offers a file of ours and answers, once the sheet has closed, whether the user has sent it anywhere. The file has
   * to be one that is kept for this alone: it may be gone afterwards.
   */
  shareFile(path: string, mimeType: string): Promise<boolean>;
  /**
   * Offers a text and answers, late or never, what became of it. A browser without a sheet copies it, and the user has
   * to be told. One that refuses that, too, leaves the text to its caller.
   */
  shareText(text: SharedText): Promise<'shared' | 'dismissed' | 'copied' | 'refused'>;
}
