import { SCRIPT_DEPLOYMENT_KEYS } from '@/core/config/buildSettings';
import { AppIdentifierType } from '@/core/config/edition';
import type { AppIdentifier } from '@/core/config/editions';

export type PhoneSystem = 'ios' | 'android';
export type Environment = 'staging' | 'production';

/** One edition has deployments of its own; the others share theirs. */
export const deploymentKeysOf = (
  edition: AppIdentifier,
  system: PhoneSystem,
): Record<Environment, string> => {
  const first = (edition === AppIdentifierType.Brivel ? 0 : 4) + (system === 'ios' ? 0 : 2);
  const [staging = '', production = ''] = SCRIPT_DEPLOYMENT_KEYS.slice(first, first + 2);
  return { staging, production };
};
