/** Whether chartplotters get tracks, and give theirs. They have trouble with those of phones. */
export const ALLOW_TRACKS_SYNC_TO_MFD: boolean = false;
