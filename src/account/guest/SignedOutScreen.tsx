import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { httpStatusOf } from '@/app/rest';
import { useAppDispatch } from '@/app/store/hooks';
import { t } from '@/app/texts';
import { ButtonSize, GorlinText, GorlinTextButton, TextVariant, useGorlinTheme } from '@/design';
import { loginWithPassword } from '../passwordSignIn';

/** Where somebody signs in with e-mail and password. */
export const SignedOutScreen = () => {
  const dispatch = useAppDispatch();
  const { theme } = useGorlinTheme();
  const { Background, UI1Default, NegativeDefault } = theme.gorlinChips;
  const insets = useSafeAreaInsets();
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const [message, setMessage] = useState('');
  const [isBusy, setIsBusy] = useState(false);

  const signIn = async () => {
    setIsBusy(true);
    setMessage('');
    try {
      await dispatch(loginWithPassword(email.trim(), password));
    } catch (error) {
      setMessage(t(httpStatusOf(error) === undefined ? 'no_network_connection' : 'invalid_password'));
      setIsBusy(false);
    }
  };

  const input = [
    styles.input,
    { color: UI1Default.on, borderColor: UI1Default.strokeOn, backgroundColor: UI1Default.surface },
  ];
  return (
    <View style={[styles.screen, { backgroundColor: Background.surface, paddingTop: insets.top + 24 }]}>
      <GorlinText variant={TextVariant.Display4}>{t('welcome_to_orvane')}</GorlinText>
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
      />
      <TextInput
        style={input}
        value={password}
        onChangeText={setPassword}
        placeholder={t('user_settings_password')}
        placeholderTextColor={UI1Default.subOn}
        accessibilityLabel={t('user_settings_password')}
        autoComplete="current-password"
        secureTextEntry
        onSubmitEditing={signIn}
      />
      {message ? (
        <View
          style={[styles.message, { backgroundColor: NegativeDefault.surface }]}
          accessibilityRole="alert"
        >
          <GorlinText color={NegativeDefault.on}>{message}</GorlinText>
        </View>
      ) : null}
      <GorlinTextButton
        text={t('log_in')}
        size={ButtonSize.Large}
        disabled={isBusy || !email || !password}
        onPress={signIn}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1, gap: 16, paddingHorizontal: 24, alignSelf: 'center', width: '100%', maxWidth: 480 },
  input: { minHeight: 56, borderWidth: 1, borderRadius: 8, paddingHorizontal: 16, fontSize: 16 },
  message: { padding: 12, borderRadius: 8 },
});
