import type { AskForRating } from './storeRating';

/** No store has sold a page of the web. */
export const askForRating: AskForRating = async () => {};
