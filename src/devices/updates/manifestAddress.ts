/*
 * Holds the address that the updates' manifest is to be fetched from. The choice by the user's
 * email has to come before the first read: a read without it warns and settles on production, and
 * a later initialisation keeps what is already set.
 */
import { UPDATE_MANIFESTS } from '@/core/config/services';
import { internalUserEmailCheck } from '@/core/developer/internalUsers';
import { MOCK_PRODUCT_SERVER } from '@/core/developer/switches';
import { devWarn } from '@/core/liveLog/developmentLog';
import { getUserEmail } from '@/core/session/accountSelectors';
import { perRun } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';

/**
 * MOCK is taken out here, so it is neither listed as a choice nor among the addresses that the
 * setter compares with.
 */
const { MOCK, ...SELECTABLE } = UPDATE_MANIFESTS;
const { PRODUCTION, DEVELOPMENT, VYX_TEST } = SELECTABLE;

/** Chosen anew at each start. */
const current = perRun<{ url?: string }>(() => ({}));

/** The makers' own people get what isn't released yet. */
export const initCurrentProductUpdateUrl = (state: RootState) => {
  current().url ??= internalUserEmailCheck(getUserEmail(state) ?? '') ? DEVELOPMENT : PRODUCTION;
};

export const getCurrentProductUpdateUrl = () => {
  if (MOCK_PRODUCT_SERVER) {
    return MOCK;
  }
  if (!current().url) {
    devWarn('should init currentProductUpdateUrl before use');
  }
  current().url ??= PRODUCTION;
  return current().url ?? PRODUCTION;
};

export const getProductUpdateUrls = (): string[] => Object.values(SELECTABLE);
export const getProductUpdateUrlLabel = (url: string) => (url === VYX_TEST ? `VYX SQA TEST ${url}` : url);

export const setCurrentProductUpdateUrl = (url: string) => {
  // An address that isn't in the list falls back to production.
  current().url = getProductUpdateUrls().includes(url) ? url : PRODUCTION;
};
