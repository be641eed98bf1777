// Keys of the texts in the menus of reviews.

export const EDIT_REVIEW = 'edit_review';
export const commentOwnerActions = [EDIT_REVIEW, 'delete_review'] as const;
/** A report is a vote that the review isn't useful. */
export const commentActions = ['report'] as const;
export const PLACE_COMMENT_DOWNVOTE = 'down';
