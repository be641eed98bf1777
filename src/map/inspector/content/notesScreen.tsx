import { navigationUtils } from '@/core/navigation/navigationUtils';
import { store } from '@/core/store/holder';
import { ButtonColor, ButtonMode, GorlinIconButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import type { TextareaScreenParams } from '@/ui/screens/TextareaScreen';

export interface Notes {
  text: string;
  canEdit: boolean;
  save: (text: string) => void;
}

/** Milliseconds in which the dialog closes. */
const DIALOG = 400;

const askAndDelete = ({ save }: Notes) =>
  store().dispatch(
    showModal(ModalType.GorlinModal, undefined, {
      title: 'are_you_sure',
      description: 'inspection_notes_delete_confirmation',
      primaryActionLabel: 'delete',
      secondaryActionLabel: 'cancel',
      onPrimaryAction: () => {
        save('');
        setTimeout(navigationUtils.goBack, DIALOG);
      },
    }),
  );

/** Shows notes on a screen of their own, where their owner changes and deletes them. */
export const openNotes = (notes: Notes, isEditMode: boolean) => {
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
      openNotes({ ...notes, text }, false);
    },
    editAction: notes.canEdit ? () => openNotes(notes, true) : undefined,
    secondaryAction: navigationUtils.goBack,
  };
  navigationUtils.navigate('TextareaScreen', params);
};
