import { APP_NAME } from '@/app/edition';
import type { Translation } from '..';
import { wordsFor } from '../words';
import { common } from './common';

/** Builds the Spanish table for an edition. */
export const getRawLocales = (appName: string = APP_NAME): Translation => {
  const words = wordsFor(appName);
  return { ...common(words) };
};

export const table = getRawLocales();
