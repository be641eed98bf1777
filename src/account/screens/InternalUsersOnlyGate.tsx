import type { ReactNode } from 'react';
import { isBrandedApp } from '@/core/config/edition';
import { internalUserEmailCheck } from '@/core/developer/internalUsers';

interface Props {
  email?: string;
  /** Also everybody who has an edition of a hardware brand. */
  enableForCompanionApps?: boolean;
  enabledForAllUsers?: boolean;
  children: ReactNode;
}

/** Shows its content to the maker's own people. */
export const InternalUsersOnlyGate = ({
  email,
  enableForCompanionApps = false,
  enabledForAllUsers = false,
  children,
}: Props) =>
  enabledForAllUsers || (email && internalUserEmailCheck(email)) || (enableForCompanionApps && isBrandedApp())
    ? children
    : null;
