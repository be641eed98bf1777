import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { NATIVE_URLS } from '@/core/config';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserCountry, getUserData } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinCheckbox,
  GorlinDatePicker,
  GorlinDropdown,
  GorlinIcon,
  GorlinIcons,
  GorlinInput,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { TextLink } from '@/design/text/TextLink';
import { InputTitle } from '@/design/textField/InputTitle';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { spokenLanguage, t } from '@/i18n/texts';
import { GorlinModalType } from '@/ui/modals/gorlinModalTypes';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { PaperKeyboardAwareScrollView } from '@/ui/paper';
import { BusyCover } from '../../parts/BusyCover';
import { useDeviceHeader } from '../../parts/useDeviceHeader';
import { COUNTRY_LIST } from './countries';
import {
  ADDRESS,
  DEVICE,
  isComplete,
  mandatory,
  NAMES,
  type OwnTextKey,
  own,
  SOURCES,
  type TextFieldEntry,
} from './formFields';
import type { OwnerForm } from './ownerForm';
import { registerOwner } from './registerOwner';

const TERMS = `${NATIVE_URLS.BRIVEL_START}/mfdreg/registration-terms-conditions/`;

const openDevicePage = () => navigationUtils.navigate('DevicePageScreen');

// A second press would leave the next screen as well.
const FooterButton = withPreventMultiClick(GorlinButton);

/** The form by which people register as the owner of a device, for its warranty. */
const OwnerRegistrationScreen = () => {
  const { params } = useRoute<RouteProp<{ Form?: { deviceID?: string } }, 'Form'>>();
  useDeviceHeader(own('header_title'), { onClose: openDevicePage });
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { theme } = useGorlinTheme();
  const { left, right, bottom } = useSafeAreaInsets();
  const isOnline = useSelector(getIsInternetReachable);
  const user = useSelector(getUserData);
  const country = useSelector(getUserCountry);
  const [form, setForm] = useState<OwnerForm>(() => ({
    firstName: user?.first_name ?? '',
    lastName: user?.last_name ?? '',
    email: user?.email ?? '',
    country: country?.toUpperCase() ?? '',
    zipCode: '',
    mailingAdress: '',
    phoneNumber: '',
    serialNumber: params?.deviceID ?? '',
    purchaseDate: new Date(),
    purchaseFrom: '',
    consent: false,
  }));
  const [hasAgreed, setAgreed] = useState(false);
  const [isSending, setSending] = useState(false);
  const change = (part: Partial<OwnerForm>) => setForm((last) => ({ ...last, ...part }));

  const send = async () => {
    if (!isOnline) {
      dispatch(showModal(ModalType.GorlinModal, undefined, GorlinModalType.NO_INTERNET));
      return;
    }
    setSending(true);
    const isTaken = await dispatch(registerOwner(form));
    setSending(false);
    if (isTaken) {
      dispatch(showModal(ModalType.GorlinModal, undefined, GorlinModalType.DEVICE_OWNER_REGISTERED_SUCCESS));
      // The user may have left it already.
      if (navigation.isFocused()) navigation.goBack();
    } else {
      dispatch(
        showModal(ModalType.GorlinModal, undefined, {
          title: 'something_went_wrong',
          description: 'something_went_wrong_advanced',
          primaryActionLabel: 'close',
        }),
      );
    }
  };

  const textFields = (entries: readonly TextFieldEntry[]) =>
    entries.map(({ name, text, min, input }) => {
      const title = min ? mandatory(text) : `${own(text)} ${own('optional')}`;
      return (
        <View key={name}>
          <InputTitle title={title} />
          <GorlinInput
            {...input}
            accessibilityLabel={title}
            placeholder={own(text)}
            value={form[name]}
            minLength={min}
            minLengthErrorText={t('minimum_characters_required', { number: min })}
            onChangeText={(value) => change({ [name]: value })}
          />
        </View>
      );
    });
  const section = (text: OwnTextKey) => (
    <GorlinText role="heading" variant={TextVariant.Subtitle1Semibold} style={styles.section}>
      {own(text)}
    </GorlinText>
  );

  return (
    <View style={styles.screen}>
      <PaperKeyboardAwareScrollView
        enableOnAndroid
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[
          styles.form,
          { paddingLeft: left + 16, paddingRight: right + 16, paddingBottom: bottom + 16 },
        ]}
      >
        {(['tip_1', 'tip_2', 'tip_3'] as const).map((tip) => (
          <View key={tip} style={styles.tip}>
            <GorlinIcon
              name={GorlinIcons.Tick}
              size={32}
              color={theme.gorlinChips.BrandPrincipleDefault.surface}
            />
            <GorlinText style={styles.tipText}>{own(tip)}</GorlinText>
          </View>
        ))}
        {section('user_details_section')}
        <GorlinText variant={TextVariant.Label1Regular}>{own('mandatory_fields')}</GorlinText>
        {textFields(NAMES)}
        <GorlinDropdown
          title={mandatory('country')}
          placeholder={own('country')}
          data={COUNTRY_LIST}
          defaultValue={form.country}
          style={styles.dropdown}
          onChangeItem={(code) => change({ country: String(code) })}
        />
        {textFields(ADDRESS)}
        {section('boat_details_section')}
        {textFields(DEVICE)}
        <View>
          <InputTitle title={mandatory('purchase_date')} />
          <GorlinDatePicker
            locale={spokenLanguage()}
            primaryActionLabel={own('done')}
            secondaryActionLabel={own('cancel')}
            onChangeDate={(purchaseDate) => change({ purchaseDate })}
          />
        </View>
        <GorlinDropdown
          title={mandatory('purchase_from')}
          placeholder={own('purchase_from')}
          data={SOURCES.map((value) => ({ value, label: own(value) }))}
          style={styles.dropdown}
          onChangeItem={(source) => change({ purchaseFrom: String(source) })}
        />
        <View style={styles.terms}>
          <GorlinCheckbox
            value={hasAgreed}
            accessibilityLabel={`${own('i_agree_to_the')} ${own('terms_and_conditions')}`}
            onPress={setAgreed}
          />
          <GorlinText style={styles.tipText}>
            {own('i_agree_to_the')}{' '}
            <TextLink
              style={styles.link}
              onPress={() =>
                navigationUtils.navigate('WebViewScreen', { url: TERMS, title: own('terms_and_conditions') })
              }
            >
              {own('terms_and_conditions')}
            </TextLink>
            {' *'}
          </GorlinText>
        </View>
        <GorlinCheckbox
          value={form.consent}
          text={own('consent')}
          onPress={(consent) => change({ consent })}
        />
        <View style={styles.buttons}>
          <FooterButton
            text={own('skip')}
            mode={ButtonMode.Outline}
            shape={ButtonTextShape.Lozenge}
            containerStyle={styles.button}
            onPress={navigation.goBack}
          />
          <FooterButton
            text={own('register')}
            shape={ButtonTextShape.Lozenge}
            disabled={!hasAgreed || !isComplete(form)}
            containerStyle={styles.button}
            onPress={send}
          />
        </View>
      </PaperKeyboardAwareScrollView>
      {isSending ? <BusyCover /> : null}
    </View>
  );
};
export default OwnerRegistrationScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  form: { width: '100%', maxWidth: 640, alignSelf: 'center', gap: 16, paddingTop: 16 },
  tip: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  tipText: { flex: 1 },
  section: { marginTop: 16 },
  dropdown: { paddingBottom: 0 },
  terms: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 8 },
  button: { flex: 1 },
  link: { textDecorationLine: 'underline' },
});
