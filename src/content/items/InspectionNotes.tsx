/*
 * Shows the notes of a selected item as a card and opens them on a text screen when pressed.
 * Reading and editing are the same screen with other params: each change of mode calls `openNotes`
 * again, which hands over a new set. Saving and deleting both end in the caller's `saveItem`, and
 * the card shows new text only once the caller passes it back in `selectedItem`.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FullInspectorContentSection } from '@/chart/inspector/contentParts';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserId } from '@/core/session/accountSelectors';
import { store } from '@/core/store/holder';
import {
  ButtonColor,
  ButtonMode,
  GorlinIcon,
  GorlinIconButton,
  GorlinIcons,
  GorlinRipple,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { t } from '@/i18n/texts';
import { tell } from '@/ui/modals/tell';
import type { TextareaScreenParams } from '@/ui/screens/TextareaScreen';

interface Notes {
  text: string;
  canEdit: boolean;
  save: (text: string) => void;
}

/** Milliseconds in which the dialog closes. */
const DIALOG = 400;

const askAndDelete = ({ save }: Notes) =>
  store().dispatch(
    tell({
      title: 'are_you_sure',
      description: 'inspection_notes_delete_confirmation',
      primaryActionLabel: 'delete',
      secondaryActionLabel: 'cancel',
      onPrimaryAction: () => {
        // Deleting is saving an empty text, which the card treats like notes never written.
        // Leaving the screen waits until the dialog has had its time to close.
        save('');
        setTimeout(navigationUtils.goBack, DIALOG);
      },
    }),
  );

/** Shows notes on a screen of their own, where their owner changes and deletes them. */
const openNotes = (notes: Notes, isEditMode: boolean) => {
  const params: TextareaScreenParams = {
    label: t('notes'),
    placeHolder: t('add_your_notes'),
    defaultValue: notes.text,
    isEditMode,
    menuComponent: (
      <GorlinIconButton
        iconName={GorlinIcons.Delete}
        mode={ButtonMode.Text}
        color={ButtonColor.UI1}
        accessibilityLabel={t('delete')}
        disabled={!notes.canEdit}
        onPress={() => askAndDelete(notes)}
      />
    ),
    primaryAction: (text) => {
      notes.save(text);
      // `notes` still holds the text from when the screen was opened, so the saved one is laid
      // over it before the screen returns to reading.
      openNotes({ ...notes, text }, false);
    },
    editAction: notes.canEdit ? () => openNotes(notes, true) : undefined,
    secondaryAction: navigationUtils.goBack,
  };
  navigationUtils.navigate('TextareaScreen', params);
};

interface Props {
  selectedItem: SelectedItem;
  isViewModeOnly?: boolean;
  saveItem: (description: string) => void;
}

/** What the user has written about an item. Notes of others can be read. */
export const InspectionNotes = ({ selectedItem, isViewModeOnly = false, saveItem }: Props) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const userId = useSelector(getUserId);
  const { description, user_id, _user_id } = selectedItem;
  const owner = user_id ?? _user_id;
  // An item without an owner counts as the user's own. With an owner 'a' and a user 'b' the notes
  // can only be read, and view mode forbids changes whoever owns them.
  const canEdit = !isViewModeOnly && (!owner || owner === userId);
  if (!description && !canEdit) {
    return null;
  }
  // Empty notes open ready for writing. Only those who may edit get here with them, as the others
  // have left with null above.
  const open = () => openNotes({ text: description ?? '', canEdit, save: saveItem }, !description);
  return (
    <FullInspectorContentSection>
      <GorlinRipple onPress={open} borderRadius={0} style={styles.card}>
        <View style={styles.header}>
          <GorlinText role="heading" variant={TextVariant.Header1} numberOfLines={1}>
            {t('notes')}
          </GorlinText>
          <GorlinIcon name={GorlinIcons.ChevronRight} />
        </View>
        {description ? (
          <GorlinText variant={TextVariant.BodyRegular} numberOfLines={3}>
            {description}
          </GorlinText>
        ) : (
          <GorlinText variant={TextVariant.BodyRegular} numberOfLines={1} color={subOn}>
            {t('place_note_enter')}
          </GorlinText>
        )}
      </GorlinRipple>
    </FullInspectorContentSection>
  );
};

const styles = StyleSheet.create({
  card: { padding: 16, gap: 8 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
