/*
 * Lists what the user can do with their account under a header that shows who they are. It keeps
 * no state and carries nothing out: a press reports the name of its entry through `onPress`, and
 * the owner decides what follows. The entries for internal users sit behind a gate that gets the
 * user's email, together with their dividers, so that nobody else sees stray lines.
 */
import type { ComponentProps } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { User } from '@/core/session/user';
import { t } from '@/i18n/texts';
import { PaperDivider, PaperMenuButton, type ThemeProp, withTheme } from '@/ui/paper';
import { AccountHeader } from './AccountHeader';
import { InternalUsersOnlyGate } from './InternalUsersOnlyGate';

/**
 * Handed to the buttons as `testID`. The entries for purging and for deleting the account go
 * without one.
 */
export const OrvaneSettings = {
  CHANGE_PASSWORD_BUTTON: 'OrvaneSettings/CHANGE_PASSWORD',
  BETA_SETTINGS_BUTTON: 'OrvaneSettings/BETA_SETTINGS',
  LOG_OUT_BUTTON: 'OrvaneSettings/LOG_OUT',
  EXPORT_GPX: 'OrvaneSettings/EXPORT_GPX',
  ACCOUNT_OPTIONS: 'OrvaneSettings/ACCOUNT_OPTIONS',
} as const;

/**
 * What a button tells the owner. An owner that maps these with a Record has to cover each name, so
 * a new one does not compile until it has an action.
 */
export type AccountEntry =
  | 'export_my_map_data'
  | 'change_password'
  | 'account_options'
  | 'beta_settings'
  | 'purge_wrnt_data'
  | 'log_out'
  | 'delete_account';

interface Props {
  user?: User;
  scriptUpdateLabel: string | null;
  /**
   * Changes only the wording, to change or to add a password. The entry reported is
   * `change_password` either way.
   */
  haveAccountPassword: boolean;
  onPress: (entry: AccountEntry) => void;
}

/**
 * `textStyle` stands after the spread, so it wins over one passed in. `styles` is declared further
 * down, which works because this body runs only on rendering.
 */
const Entry = (props: ComponentProps<typeof PaperMenuButton>) => (
  <PaperMenuButton {...props} textStyle={styles.entry} />
);

/** What somebody can do with their account. */
export const Account = withTheme(function Account({
  theme: { colors },
  user,
  scriptUpdateLabel,
  haveAccountPassword,
  onPress,
}: Props & ThemeProp) {
  // Goes into the padding of the content, so the list scrolls under the system's bar and still
  // ends clear of it: an inset of 34 leaves 50 points.
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      style={{ backgroundColor: colors.background }}
      contentContainerStyle={{ paddingBottom: bottom + 16 }}
    >
      <AccountHeader user={user} scriptUpdateLabel={scriptUpdateLabel} />
      <View style={styles.entries}>
        <Entry
          text={t('export_my_waypoints_and_routes')}
          testID={OrvaneSettings.EXPORT_GPX}
          onPress={() => onPress('export_my_map_data')}
        />
        <Entry
          text={t(haveAccountPassword ? 'user_settings_change_password' : 'add_password')}
          testID={OrvaneSettings.CHANGE_PASSWORD_BUTTON}
          onPress={() => onPress('change_password')}
        />
        <Entry
          text={t('account_options')}
          testID={OrvaneSettings.ACCOUNT_OPTIONS}
          onPress={() => onPress('account_options')}
        />
        <PaperDivider />
        <InternalUsersOnlyGate email={user?.email}>
          <Entry
            text={t('beta_settings')}
            testID={OrvaneSettings.BETA_SETTINGS_BUTTON}
            onPress={() => onPress('beta_settings')}
          />
          <PaperDivider />
          <Entry text={t('purge_waypoints_routes_and_tracks')} onPress={() => onPress('purge_wrnt_data')} />
          <PaperDivider />
        </InternalUsersOnlyGate>
        <Entry
          text={t('log_out')}
          testID={OrvaneSettings.LOG_OUT_BUTTON}
          onPress={() => onPress('log_out')}
        />
        <Entry text={t('delete_account')} onPress={() => onPress('delete_account')} />
      </View>
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  entries: { gap: 4, width: '100%', maxWidth: 640, alignSelf: 'center', paddingTop: 4 },
  entry: { fontSize: 16 },
});
