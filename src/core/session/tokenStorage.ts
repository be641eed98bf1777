import { platform } from '@/platform';
import { readInFront } from '../persistence/readInFront';
import type { TokensData } from '../rest/userTokens';

const ENTRIES = ['token', 'refreshToken', 'tokenTimestamp', 'quarnTokenData'] as const;
type TokenEntry = (typeof ENTRIES)[number];
const isJson = (entry: TokenEntry) => entry === 'tokenTimestamp' || entry === 'quarnTokenData';

const isTokenEntry = (name: string): name is TokenEntry => ENTRIES.some((entry) => entry === name);

/**
 * Writes one entry for each field that is given, one after another. A field without a value removes its entry:
 * an earlier account's token must not stay, and an empty one could not be read back.
 */
export const storeTokensData = async (tokens: TokensData) => {
  const { secureStore } = platform();
  for (const [name, value] of Object.entries(tokens)) {
    if (!isTokenEntry(name)) {
      continue;
    }
    if (value === undefined || value === null || value === '') {
      await secureStore.remove(name);
    } else {
      const password = isJson(name) ? JSON.stringify(value) : String(value);
      await secureStore.write(name, { userName: name, password });
    }
  }
};

type StoredTokens = { [Entry in TokenEntry]: NonNullable<TokensData[Entry]> | '' };
const NONE: StoredTokens = { token: '', refreshToken: '', tokenTimestamp: '', quarnTokenData: '' };

/** All four entries, a missing one as the empty text. One that can't be read empties them all. */
export const getTokensData = async (): Promise<StoredTokens> => {
  try {
    const { secureStore } = platform();
    // Somebody whose safe is closed for a while isn't signed out.
    const entries = await readInFront(() => Promise.all(ENTRIES.map((name) => secureStore.read(name))));
    const [token = '', refreshToken = '', tokenTimestamp = '', quarnTokenData = ''] = entries.map(
      (entry) => entry?.password,
    );
    return {
      token,
      refreshToken,
      tokenTimestamp: tokenTimestamp && JSON.parse(tokenTimestamp),
      quarnTokenData: quarnTokenData && JSON.parse(quarnTokenData),
    };
  } catch {
    return NONE;
  }
};

export const clearTokensData = async () => {
  await Promise.all(ENTRIES.map((entry) => platform().secureStore.remove(entry)));
};

/** Entries of other owners: a name and a value under a service of their own. */
export const getUniqueId = (service: string) => readInFront(() => platform().secureStore.read(service));
export const setUniqueId = (userName: string, value: string, service: string) =>
  platform().secureStore.write(service, { userName, password: value });
