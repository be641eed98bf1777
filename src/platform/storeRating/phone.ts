import type { AskForRating } from './storeRating';

/** Few are ever asked. */
export const askForRating: AskForRating = async () => {
  const { hasAction, requestReview } = await import('expo-store-review');
  if (await hasAction()) {
    await requestReview();
  }
};
