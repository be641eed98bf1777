/** Hands things over to the user's other applications. */
export interface ShareSheet {
  /**
   * Offers a file of ours and answers, once the sheet has closed, whether the user has sent it anywhere. The file has
   * to be one that is kept for this alone: it may be gone afterwards.
   */
  shareFile(path: string, mimeType: string): Promise<boolean>;
}
