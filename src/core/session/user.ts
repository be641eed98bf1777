import type { StoredUserSettings } from '../settings/userSettings';
import { type LocaleSource, userSettingsValidator } from '../settings/validator';

/** The public place that the user starts from, as the account carries it. */
export interface HomeHarbor {
  _id?: string;
  id?: string;
  name?: string;
  geometry?: { type?: 'Point'; coordinates: [longitude: number, latitude: number] };
}

/** The signed-in user's record, as the account delivers it. */
export interface User {
  /** Server id; without it nobody is signed in. */
  _id?: string;
  email?: string;
  /** Only in the placeholder that a running sign-in shows. */
  password?: string;
  first_name?: string;
  last_name?: string;
  /** Id in the account service. */
  quarn_id?: string;
  /** The account signs in through the account service. */
  sso_migrated?: boolean;
  /** Sign-in methods, such as "password" and "facebook". */
  login_options?: string[];
  user_settings?: StoredUserSettings;
  user_features_active?: string[];
  features_accessed?: Record<string, boolean>;
  boat_info?: Record<string, unknown>;
  home_harbour?: HomeHarbor | string | null;
  links?: { profile_href?: string };
}

/** The user with whole and valid settings; a user without any stays as it is. */
export const getUserWithValidSettings = <Given extends User | undefined>(
  user: Given,
  localeSource: LocaleSource | undefined,
  countryCode: string,
): Given =>
  user?.user_settings
    ? { ...user, user_settings: userSettingsValidator(user.user_settings, localeSource, countryCode) }
    : user;
