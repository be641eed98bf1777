import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { getUserId } from '@/core/session/accountSelectors';
import { GorlinIcon, GorlinIcons, GorlinRipple, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { FullInspectorContentSection } from './FullInspectorContentSection';
import { openNotes } from './notesScreen';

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
  const canEdit = !isViewModeOnly && (!owner || owner === userId);
  if (!description && !canEdit) {
    return null;
  }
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
