/*
 * Shows the consent choices and stores them when the user leaves. `editing` tells the settings
 * editor how to read the choices, with a refusal wherever nothing is stored, and how to save the
 * ones that were touched. The form only decides how the texts are laid out.
 */
import { StyleSheet, View } from 'react-native';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserConsentData } from '@/core/session/accountSelectors';
import { useSettingsEditor } from '@/core/settings/useSettingsEditor';
import type { AppThunk, RootState } from '@/core/store/types';
import { GorlinDivider, GorlinHeader, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { type ConsentChoices, ConsentPreferences, NO_CONSENT } from '../consent/ConsentPreferences';
import { updateConsentData } from '../consent/updateConsentData';
import { useScreenForm } from './screenForm';

/**
 * Taken from NO_CONSENT, so a choice added there is compared on saving too.
 */
const CHOICES = Object.keys(NO_CONSENT) as (keyof ConsentChoices)[];

/**
 * Stands outside the component, so the editor gets the same object on each render.
 */
const editing = {
  read: (state: RootState): ConsentChoices => ({ ...NO_CONSENT, ...getUserConsentData(state) }),
  /** Every way out saves it: a refusal must not get lost unseen. */
  save:
    (touched: Partial<ConsentChoices>): AppThunk =>
    (dispatch, getState) => {
      // With nothing stored, `false` is compared with `undefined`, so even an untouched form is
      // saved. On the next visit without a change all choices match and nothing is sent.
      const stored = getUserConsentData(getState());
      // Later spreads win: the defaults, then what is stored, then what was touched.
      const consent = { hasAcceptedPrivacyPolicy: false, ...NO_CONSENT, ...stored, ...touched };
      // Nothing stored differs from a refusal: that one has to go on record.
      if (CHOICES.some((choice) => consent[choice] !== stored?.[choice])) {
        dispatch(updateConsentData(consent));
      }
    },
};

/** Changes what the user has allowed. */
const AccountOptionsScreen = () => {
  const form = useScreenForm();
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const { values, change } = useSettingsEditor(editing);

  return (
    <View style={[styles.screen, { backgroundColor: Background.surface }]}>
      <GorlinHeader title={t('account_options')} backAction={navigationUtils.goBack} />
      <GorlinDivider />
      <View style={styles.content}>
        <ConsentPreferences form={form} choices={values} onChange={change} />
      </View>
    </View>
  );
};
export default AccountOptionsScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flex: 1, width: '100%', maxWidth: 640, alignSelf: 'center', paddingHorizontal: 16 },
});
