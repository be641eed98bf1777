/**
 * Holds the test ids of the account buttons and the names of the account entries, as constants and
 * a type without any logic.
 */
export const OrvaneSettings = {
  CHANGE_PASSWORD_BUTTON: 'OrvaneSettings/CHANGE_PASSWORD',
  BETA_SETTINGS_BUTTON: 'OrvaneSettings/BETA_SETTINGS',
  LOG_OUT_BUTTON: 'OrvaneSettings/LOG_OUT',
  EXPORT_GPX: 'OrvaneSettings/EXPORT_GPX',
  ACCOUNT_OPTIONS: 'OrvaneSettings/ACCOUNT_OPTIONS',
} as const;

export type AccountEntry =
  | 'export_my_map_data'
  | 'change_password'
  | 'account_options'
  | 'beta_settings'
  | 'purge_wrnt_data'
  | 'log_out'
  | 'delete_account';
