import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserConsentData } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinDivider, GorlinHeader, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { type ConsentChoices, ConsentPreferences, NO_CONSENT } from '../consent/ConsentPreferences';
import { updateConsentData } from '../consent/updateConsentData';
import { useScreenForm } from './screenForm';

const CHOICES = Object.keys(NO_CONSENT) as (keyof ConsentChoices)[];

/** Changes what the user has allowed. Every way out saves it: a refusal must not get lost unseen. */
const AccountOptionsScreen = () => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const form = useScreenForm();
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const stored = useSelector(getUserConsentData);
  const [choices, setChoices] = useState<ConsentChoices>(() => ({
    hasAnalyticsConsent: stored?.hasAnalyticsConsent ?? false,
    hasMarketingConsent: stored?.hasMarketingConsent ?? false,
    hasBoaterFeedbackConsent: stored?.hasBoaterFeedbackConsent ?? false,
  }));

  const save = useEffectEvent(() => {
    // Nothing stored differs from a refusal: that one has to go on record.
    if (CHOICES.some((choice) => choices[choice] !== stored?.[choice])) {
      const hasAcceptedPrivacyPolicy = stored?.hasAcceptedPrivacyPolicy ?? false;
      dispatch(updateConsentData({ hasAcceptedPrivacyPolicy, ...choices }));
    }
  });
  useEffect(() => navigation.addListener('beforeRemove', () => save()), [navigation]);
  // Whoever leaves the application may end it from there.
  useEffect(() => platform().appState.subscribe((isActive) => isActive || save()), []);

  return (
    <View style={[styles.screen, { backgroundColor: Background.surface }]}>
      <GorlinHeader title={t('account_options')} backAction={navigationUtils.goBack} />
      <GorlinDivider />
      <View style={styles.content}>
        <ConsentPreferences form={form} choices={choices} onChange={setChoices} />
      </View>
    </View>
  );
};
export default AccountOptionsScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flex: 1, width: '100%', maxWidth: 640, alignSelf: 'center', paddingHorizontal: 16 },
});
