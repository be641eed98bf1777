import { vi } from 'vitest';
import type { ProductAnalytics, Telemetry } from '../telemetry/telemetry';

/** Services that remember what they were told: each function has its calls in `mock.calls`. */
export const createTestTelemetry = () => {
  const productAnalytics = {
    track: vi.fn<ProductAnalytics['track']>(),
    identify: vi.fn<ProductAnalytics['identify']>(),
    reset: vi.fn<ProductAnalytics['reset']>(),
  };
  const telemetry = {
    createProductAnalytics: vi.fn<Telemetry['createProductAnalytics']>(() => productAnalytics),
    firebase: { logEvent: vi.fn(), setUserId: vi.fn(), setUserProperty: vi.fn() },
    appCenter: { trackEvent: vi.fn(), setUserId: vi.fn() },
    crashReporter: {
      init: vi.fn(),
      captureException: vi.fn(),
      setExtras: vi.fn(),
      addBreadcrumb: vi.fn(),
      clearBreadcrumbs: vi.fn(),
    },
    hold: vi.fn(),
    startTrace: vi.fn(() => ({ stop: vi.fn() })),
  };
  return { telemetry, productAnalytics };
};
