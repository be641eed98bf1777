import { StyleSheet, View } from 'react-native';
import { GorlinDatePicker, GorlinDropdown, GorlinInput, GorlinText, TextVariant } from '@/design';
import { InputTitle } from '@/design/textField/InputTitle';
import { spokenLanguage, t } from '@/i18n/texts';
import { COUNTRY_LIST } from './countries';
import {
  ADDRESS,
  DEVICE,
  mandatory,
  NAMES,
  type OwnTextKey,
  own,
  SOURCES,
  type TextFieldEntry,
} from './formFields';
import type { OwnerForm } from './ownerForm';

interface Props {
  form: OwnerForm;
  onChange: (part: Partial<OwnerForm>) => void;
}

const Section = ({ title }: { title: OwnTextKey }) => (
  <GorlinText role="heading" variant={TextVariant.Subtitle1Semibold} style={styles.section}>
    {own(title)}
  </GorlinText>
);

const TextFields = ({ entries, form, onChange }: Props & { entries: readonly TextFieldEntry[] }) =>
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
          onChangeText={(value) => onChange({ [name]: value })}
        />
      </View>
    );
  });

/** Who the owner is, and which device it is about. */
export const OwnerFields = ({ form, onChange }: Props) => (
  <>
    <Section title="user_details_section" />
    <GorlinText variant={TextVariant.Label1Regular}>{own('mandatory_fields')}</GorlinText>
    <TextFields entries={NAMES} form={form} onChange={onChange} />
    <GorlinDropdown
      title={mandatory('country')}
      placeholder={own('country')}
      data={COUNTRY_LIST}
      defaultValue={form.country}
      style={styles.dropdown}
      onChangeItem={(code) => onChange({ country: String(code) })}
    />
    <TextFields entries={ADDRESS} form={form} onChange={onChange} />
    <Section title="boat_details_section" />
    <TextFields entries={DEVICE} form={form} onChange={onChange} />
    <View>
      <InputTitle title={mandatory('purchase_date')} />
      <GorlinDatePicker
        locale={spokenLanguage()}
        primaryActionLabel={own('done')}
        secondaryActionLabel={own('cancel')}
        onChangeDate={(purchaseDate) => onChange({ purchaseDate })}
      />
    </View>
    <GorlinDropdown
      title={mandatory('purchase_from')}
      placeholder={own('purchase_from')}
      data={SOURCES.map((value) => ({ value, label: own(value) }))}
      style={styles.dropdown}
      onChangeItem={(source) => onChange({ purchaseFrom: String(source) })}
    />
  </>
);

const styles = StyleSheet.create({
  section: { marginTop: 16 },
  dropdown: { paddingBottom: 0 },
});
