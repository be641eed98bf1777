import { createAction } from '@reduxjs/toolkit';

// Analytics reports them; nothing else listens.

export const contentDashboardFAQViewed = createAction('ANALYTICS/CD_FAQ_VIEWED');
export const contentDashboardVideoPlayed = createAction('ANALYTICS/CD_VIDEO_PLAYED', (videoName: string) => ({
  payload: { videoName },
}));
