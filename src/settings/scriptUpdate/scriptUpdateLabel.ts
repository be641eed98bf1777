import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';

/** The release and the newer scripts that it runs, as in "4.2.0 – r12". Null while it runs its own. */
export const getScriptUpdateLabel = ({ scriptUpdate: { packageData } }: RootState): string | null =>
  isRecord(packageData) ? `${packageData.appVersion} – ${packageData.label}` : null;
