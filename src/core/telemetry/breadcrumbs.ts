/*
 * Keeps the latest 100 breadcrumbs of a run in memory, oldest first, each with its data redacted
 * before it is stored.
 */
import { perRun } from '../store/holder';
import { redact } from './redact';

export const SENTRY_BREADCRUMB_TYPE = { HTTP: 'http', NAVIGATION: 'navigation', DEFAULT: 'default' } as const;

interface Breadcrumb {
  type: (typeof SENTRY_BREADCRUMB_TYPE)[keyof typeof SENTRY_BREADCRUMB_TYPE];
  message?: string;
  data: Record<string, unknown>;
  category: string;
  level: string;
}

const LONGEST_TRAIL = 100;
const trail = perRun<unknown[]>(() => []);

/** What led to an error. Reports of errors carry it. */
export const getBreadcrumbs = (): readonly unknown[] => trail();

export const captureActionBreadcrumb = ({
  type = SENTRY_BREADCRUMB_TYPE.DEFAULT,
  message,
  data = {},
  category = 'action',
  level = 'info',
}: Partial<Breadcrumb>) => {
  const crumbs = trail();
  crumbs.push({ type, message, data: redact(data), category, level });
  // Below 100 entries the count is negative, which `splice` takes as zero, so nothing goes; the
  // 101st entry pushes out the oldest.
  crumbs.splice(0, crumbs.length - LONGEST_TRAIL);
};
