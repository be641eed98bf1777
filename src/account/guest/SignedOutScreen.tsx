import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppDispatch } from '@/app/store/hooks';
import { t } from '@/app/texts';
import { ButtonSize, GorlinText, GorlinTextButton, TextVariant, useGorlinTheme } from '@/design';
import { attemptSignOn } from '../signOnAttempt';
import { loginWithQuarnEmail } from '../singleSignOn';

/** Where somebody signs in or up: the account service's own pages do the rest. */
export const SignedOutScreen = () => {
  const dispatch = useAppDispatch();
  const { theme } = useGorlinTheme();
  const { Background, UI1Default } = theme.gorlinChips;
  const insets = useSafeAreaInsets();
  const [email, setEmail] = useState('');
  const [isBusy, setIsBusy] = useState(false);

  const signIn = async () => {
    const isSignedIn = await dispatch(
      attemptSignOn(loginWithQuarnEmail(email.trim()), () => setIsBusy(true)),
    );
    if (!isSignedIn) {
      setIsBusy(false);
    }
  };

  const input = [
    styles.input,
    { color: UI1Default.on, borderColor: UI1Default.strokeOn, backgroundColor: UI1Default.surface },
  ];
  return (
    <View style={[styles.screen, { backgroundColor: Background.surface, paddingTop: insets.top + 24 }]}>
      <GorlinText variant={TextVariant.Display4}>{t('uber_auth_enter_email')}</GorlinText>
      <TextInput
        style={input}
        value={email}
        onChangeText={setEmail}
        placeholder={t('email')}
        placeholderTextColor={UI1Default.subOn}
        accessibilityLabel={t('email')}
        autoCapitalize="none"
        autoComplete="email"
        keyboardType="email-address"
        onSubmitEditing={signIn}
        testID="OrvaneSignupUI/EMAIL_INPUT_REF"
      />
      <GorlinTextButton
        text={t('next')}
        size={ButtonSize.Large}
        disabled={isBusy || !email}
        onPress={signIn}
        testID="OrvaneSignupUI/NEXT_BUTTON"
      />
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1, gap: 16, paddingHorizontal: 24, alignSelf: 'center', width: '100%', maxWidth: 480 },
  input: { minHeight: 56, borderWidth: 1, borderRadius: 8, paddingHorizontal: 16, fontSize: 16 },
});
