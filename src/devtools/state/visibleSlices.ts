import type { RootState } from '@/core/store/types';

/** What may be looked at of the state: all slices but the user's tokens, of which nothing would be left. */
export const visibleSlices = ({ userTokens: _secret, ...slices }: RootState) => slices;
