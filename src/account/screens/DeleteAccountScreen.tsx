/*
 * Lets the user delete their account after typing a confirmation word. Below the notice, the text
 * field feeds `typed`, and each render compares it with the word, so the delete button works only
 * on an exact match. Pressing it runs the deletion and keeps the button off until that is over.
 * The header is replaced through the navigation options.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { URLS } from '@/core/config';
import { useAppDispatch } from '@/core/store/hooks';
import { getPrivacyUrl, openUrl } from '@/core/systemLinks/systemLinks';
import {
  ButtonColor,
  ButtonMode,
  ButtonTextShape,
  GorlinHeader,
  GorlinText,
  GorlinTextButton,
  Input,
  TextVariant,
} from '@/design';
import { t } from '@/i18n/texts';
import { ScreenWrapper } from '@/ui/screens/ScreenWrapper';
import { deleteUser } from '../deleteUser';

/** Names of brands, the same in every language. */
const Brands = () => (
  <>
    <GorlinText variant={TextVariant.BodyBold}>{'CALDRIN, DOVRAK, BRIVEL '}</GorlinText>
    {t('and')}
    <GorlinText variant={TextVariant.BodyBold}>{' TOVRIC'}</GorlinText>
  </>
);

/** Some languages end the sentence here. */
const goingOn = (text: string) => (text.startsWith('.') ? text : ` ${text}`);

/** What goes with the account, and whom to ask for more. */
const DeletionNotice = () => (
  <GorlinText variant={TextVariant.BodyRegular}>
    {t('delete_account_detail_1')}
    <Brands />
    {goingOn(t('delete_account_detail_2'))}
    <Brands />
    {goingOn(t('delete_account_detail_3'))}
    <GorlinText
      role="link"
      variant={TextVariant.BodyRegular}
      style={{ textDecorationLine: 'underline' }}
      onPress={() => openUrl(URLS.HOLLENT_DATA_SUBJECT_ACCESS_FORM_URL)}
    >
      {`${t('tap_here_for_privacy_notice')}.`}
    </GorlinText>
  </GorlinText>
);

/** Deletes the account once the user has typed the word for it. */
const DeleteAccountScreen = () => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { bottom } = useSafeAreaInsets();
  // Brings the field and the buttons below it into view when the field gets the focus.
  const scroller = useRef<ScrollView>(null);
  // Worked out once, on the first render, so the word cannot change under somebody who is typing
  // it. "Delete" becomes "DELETE".
  const [confirmationWord] = useState(() => t('delete_account_delete').toUpperCase());
  // Kept exactly as typed: "delete" and "DELETE " with a blank do not match. Capitals are only
  // asked of the keyboard, so the comparison cannot count on them.
  const [typed, setTyped] = useState('');
  const [isDeleting, setIsDeleting] = useState(false);

  // The button comes back once the thunk resolves, so that the user can try again if the account
  // is still there. A rejection would skip the last line, so `deleteUser` has to resolve on
  // failure too.
  const deleteAccount = async () => {
    // A second deletion would find no account, and say that the first had failed.
    setIsDeleting(true);
    // Without the wait the flag would fall again at once and let a second press through.
    await dispatch(deleteUser());
    setIsDeleting(false);
  };

  // Sets the header before the first paint, so the default one does not show for a moment.
  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => <GorlinHeader expanded title={t('delete_account')} backAction={navigation.goBack} />,
    });
  }, [navigation]);

  // "handled" lets a tap reach the buttons while the keyboard is open; otherwise the first tap
  // would only close it. `paddingBottom` wins over the general padding of 16: an inset of 34 gives
  // 58.
  return (
    <ScreenWrapper>
      <ScrollView
        ref={scroller}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
      >
        <DeletionNotice />
        <GorlinText variant={TextVariant.BodyBold}>{t('delete_account_confirm')}</GorlinText>
        <Input
          accessibilityLabel={t('delete_account_confirm')}
          placeholder={t('text_input_hint')}
          autoCapitalize="characters"
          autoCorrect={false}
          value={typed}
          onChangeText={setTyped}
          onFocus={() => scroller.current?.scrollToEnd()}
        />
        <View style={styles.buttons}>
          <GorlinTextButton
            text={t('delete_account_privacy_notice')}
            mode={ButtonMode.Text}
            onPress={() => openUrl(getPrivacyUrl())}
          />
          <GorlinTextButton
            text={t('delete_account_delete')}
            shape={ButtonTextShape.Lozenge}
            color={ButtonColor.Negative}
            disabled={isDeleting || typed !== confirmationWord}
            onPress={deleteAccount}
          />
        </View>
      </ScrollView>
    </ScreenWrapper>
  );
};
export default DeleteAccountScreen;

/**
 * The buttons wrap, so long translations go onto a second line instead of being squeezed.
 */
const styles = StyleSheet.create({
  content: { gap: 16, width: '100%', maxWidth: 640, alignSelf: 'center', padding: 16 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 12, marginTop: 8 },
});
