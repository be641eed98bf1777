/** Lets the user rate the application without leaving it. The store decides whether it asks, and tells nobody. */
export type AskForRating = () => Promise<void>;
