/*
 * Draws the fields of a place and reports each edit as a partial change. The place itself is held
 * by the parent; the only state kept here is which text field has the focus, and that decides how
 * far the form moves for the keyboard. Category and position are chosen on other screens, so their
 * rows merely call back. A home harbour locks the category and the notes, while name and position
 * stay open.
 */
import { type ReactNode, useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { EDIT_COORDINATES, EDIT_ICON_AND_COLOR } from '@/chart/hints/hintKeys';
import { type HintWidths, WidthAwareHint } from '@/chart/hints/OrvaneHintContainer';
import {
  GorlinCheckbox,
  GorlinIcon,
  GorlinIcons,
  GorlinText,
  Input,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import { computeTestID } from '@/ui/testIds/computeTestID';
import type { EditPlace } from '../editPlaceState';
import { PlacesCategoryIcon } from '../icons/PlacesCategoryIcon';
import { OrvanePlacesEdit } from '../placeTestIds';

/**
 * Limits the input and is also the number shown in the helper text, so the two can't drift apart.
 */
const LONGEST_NAME = 30;

interface Props {
  place: EditPlace;
  categoryName: string;
  position: string;
  /** With its unit, once it is known. */
  depth?: string;
  isLandscape: boolean;
  /**
   * Gets only the fields that changed, to be merged into the place by the parent.
   */
  onChange: (changes: Partial<EditPlace>) => void;
  onPressCategory: () => void;
  onPressPosition: () => void;
}

interface FormRowProps {
  /** Of the guided tour. */
  hint: string;
  icon: ReactNode;
  title: string;
  subtitle?: string;
  /**
   * Blocks the press and fades the row.
   */
  disabled?: boolean;
  onPress: () => void;
  testID: string;
}

/**
 * The offset is counted from the left edge of the pencil: a hint 200 wide gets left = 24 - 200 =
 * -176, so its right edge lies at 24, level with the pencil's.
 */
const PENCIL = 24;
/** Ends above the pencil, where nothing else stands. */
const leftOfPencil = ({ hintWidth }: HintWidths) => ({ left: PENCIL - hintWidth });

/** Something that is chosen elsewhere. */
const FormRow = ({ hint, icon, title, subtitle, disabled = false, onPress, testID }: FormRowProps) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <TouchSurface
      disabled={disabled}
      style={[styles.row, disabled && styles.inactive]}
      onPress={onPress}
      testID={testID}
    >
      {icon}
      <View style={styles.grow}>
        <GorlinText variant={TextVariant.BodyRegular}>{title}</GorlinText>
        {subtitle ? (
          <GorlinText variant={TextVariant.Label1Regular} color={subOn}>
            {subtitle}
          </GorlinText>
        ) : null}
      </View>
      <WidthAwareHint config={hint} hintBoxStyles={leftOfPencil}>
        <GorlinIcon name={GorlinIcons.Edit} color={subOn} />
      </WidthAwareHint>
    </TouchSurface>
  );
};

type Field = 'name' | 'notes';

/** How much further than the keyboard asks the form moves, so that the field in use is in sight. */
const offsetFor = (field: Field | undefined, isLandscape: boolean, height: number) => {
  // A negative offset lifts the form less than the keyboard asks. On a landscape window 400 high,
  // the name gets -160, since it stands at the top and would be pushed out of sight; the notes get
  // -50.
  if (isLandscape) {
    return field === 'name' ? -0.4 * height : -50;
  }
  // The notes stand at the bottom and need a further lift: 320 on a window 800 high. The name
  // needs none.
  return field === 'notes' ? 0.4 * height : 0;
};

export const PlaceForm = ({
  place,
  categoryName,
  position,
  depth,
  isLandscape,
  onChange,
  onPressCategory,
  onPressPosition,
}: Props) => {
  const { height } = useWindowDimensions();
  // Undefined while neither text field has the focus.
  const [focused, setFocused] = useState<Field>();
  // Makes the pair of handlers that a text field spreads into its props. The optional `follow`
  // runs after the focus is noted; the name uses it to mark itself as touched.
  const focus = (field: Field, follow?: () => void) => ({
    onFocus: () => {
      setFocused(field);
      follow?.();
    },
    onBlur: () => setFocused(undefined),
  });
  const { title, isTitleValid, isTitleTouched, isHomeHarbor, description, categoryId, colorId } = place;

  // The mark set on the first focus of the name also ends the selecting of its text, so coming
  // back to a name doesn't put it at risk of being overwritten. Absent texts become empty strings,
  // which keeps both inputs controlled by the place. The depth can't be edited, and its label
  // stays even when there is no value.
  return (
    <KeyboardAvoidingView
      behavior="position"
      keyboardVerticalOffset={offsetFor(focused, isLandscape, height)}
    >
      <View style={styles.form}>
        <Input
          {...focus('name', () => onChange({ isTitleTouched: true }))}
          // What is typed takes the place of a suggested name: behind it, there is hardly room for a letter.
          selectTextOnFocus={!place.id && !isTitleTouched}
          value={title ?? ''}
          maxLength={LONGEST_NAME}
          placeholder={t('place_name_enter')}
          helperText={
            isTitleValid ? t('characters_limit', { number: LONGEST_NAME }) : t('invalid_place_name')
          }
          hasError={!isTitleValid}
          onChangeText={(text) => onChange({ title: text })}
          testID={OrvanePlacesEdit.PLACE_NAME_INPUT}
        />
        <FormRow
          hint={EDIT_ICON_AND_COLOR}
          disabled={isHomeHarbor}
          icon={<PlacesCategoryIcon categoryId={categoryId} colorId={colorId} size={32} />}
          title={categoryName}
          onPress={onPressCategory}
          testID={computeTestID(OrvanePlacesEdit.PLACE_CATEGORIES_GROUP, categoryName)}
        />
        <FormRow
          hint={EDIT_COORDINATES}
          icon={<GorlinIcon name={GorlinIcons.LatLong} size={32} />}
          title={t('coordinates')}
          subtitle={position}
          onPress={onPressPosition}
          testID={OrvanePlacesEdit.COORDINATES_BUTTON}
        />
        <View style={styles.depth}>
          <GorlinText variant={TextVariant.BodyRegular}>{t('place_details_depth')}</GorlinText>
          {depth === undefined ? null : <GorlinText variant={TextVariant.BodyMedium}>{depth}</GorlinText>}
        </View>
        <GorlinCheckbox
          value={isHomeHarbor}
          text={t('make_home_harbor')}
          onPress={(value) => onChange({ isHomeHarbor: value })}
          testID={OrvanePlacesEdit.MAKE_HOME_HARBOR_CHECKBOX}
        />
        <Input
          {...focus('notes')}
          multiline
          editable={!isHomeHarbor}
          value={description ?? ''}
          placeholder={t('place_note_enter')}
          onChangeText={(text) => onChange({ description: text })}
          testID={OrvanePlacesEdit.PLACE_DESCRIPTION_INPUT}
        />
      </View>
    </KeyboardAvoidingView>
  );
};

/**
 * The minimum heights keep the rows from shrinking when the subtitle or the depth is missing.
 */
const styles = StyleSheet.create({
  form: { gap: 8, paddingBottom: 24 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56 },
  inactive: { opacity: 0.5 },
  grow: { flex: 1 },
  depth: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', minHeight: 44 },
});
