/*
 * Draws errors as a scrolling list with a sort menu in its header, for both the active and the
 * solved ones. The caller supplies the errors and all the texts but the menu's items; the order is
 * state of ErrorList. Choosing in SortMenu sets that order, inOrder sorts again, and FlatList gets
 * the new array. With no errors the header loses its title and menu, and NoErrors takes the place
 * of the rows.
 */
import { type ReactNode, useMemo, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  ButtonMode,
  ButtonSize,
  ButtonTextShape,
  GorlinButton,
  GorlinDivider,
  GorlinIcon,
  GorlinIcons,
  GorlinMenu,
  GorlinSection,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { markColor } from '@/design/theme/markColor';
import { ErrorCodeListItem } from './ErrorCodeListItem';
import { type DeviceError, type ErrorOrder, inOrder, sortByItems } from './errorCodes';

interface Props {
  /**
   * Any order will do, as they are sorted here. They should keep their identity between renders,
   * or the memo sorts them each time.
   */
  errors: readonly DeviceError[];
  title: string;
  sortLabel: string;
  /** Says that there are none. */
  emptyText: string;
  /** Above the errors, and below them. */
  notice?: ReactNode;
  footer?: ReactNode;
}

/**
 * Keeps only whether it is open. The chosen order goes up through onChoose, and the button's label
 * doesn't change with it.
 */
const SortMenu = ({ label, onChoose }: { label: string; onChoose: (order: ErrorOrder) => void }) => {
  const [isOpen, setOpen] = useState(false);
  return (
    <GorlinMenu
      items={sortByItems.map(({ title, order }) => ({ title, onPress: () => onChoose(order) }))}
      AnchorElement={
        <GorlinButton
          text={label}
          mode={ButtonMode.Text}
          size={ButtonSize.Small}
          shape={ButtonTextShape.Lozenge}
          labelAt="right"
          onPress={() => setOpen(!isOpen)}
        />
      }
      isVisible={isOpen}
      onRequestClose={() => setOpen(false)}
    />
  );
};

/**
 * The padding at the top moves it down from the header, which may still hold a notice.
 */
const NoErrors = ({ text }: { text: string }) => {
  const { theme } = useGorlinTheme();
  return (
    <View style={styles.none}>
      <GorlinIcon name={GorlinIcons.Tick} size={50} color={markColor(theme, 'PositiveDefault')} />
      <GorlinText variant={TextVariant.BodyRegular} style={styles.centered}>
        {text}
      </GorlinText>
    </View>
  );
};

/** Errors of the managed device, the newest first until the user wants the worst first. */
export const ErrorList = ({ errors, title, sortLabel, emptyText, notice, footer }: Props) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const { left, right, bottom } = useSafeAreaInsets();
  // Lives as long as the list is mounted, so a screen that is opened anew starts with 'date'
  // again.
  const [order, setOrder] = useState<ErrorOrder>('date');
  const sorted = useMemo(() => inOrder(errors, order), [errors, order]);
  // The extra 80 lets the last row scroll clear of the button that the history screen lays over
  // the list: with a bottom inset of 34 the padding is 114.
  const insets = { paddingLeft: left, paddingRight: right, paddingBottom: bottom + 80 };
  // The index is part of the key because one device can report the same code twice, and without
  // dates both would otherwise get the same key.
  return (
    <FlatList
      data={sorted}
      keyExtractor={({ errorCode, date }, index) => `${errorCode}${date}${index}`}
      renderItem={({ item }) => <ErrorCodeListItem error={item} />}
      ItemSeparatorComponent={GorlinDivider}
      showsVerticalScrollIndicator={false}
      style={{ backgroundColor: surface }}
      contentContainerStyle={[styles.list, insets]}
      ListHeaderComponent={
        <>
          {notice}
          {errors.length > 0 ? (
            <GorlinSection
              title={title}
              rightComponent={<SortMenu label={sortLabel} onChoose={setOrder} />}
            />
          ) : null}
        </>
      }
      ListEmptyComponent={<NoErrors text={emptyText} />}
      ListFooterComponent={<View style={styles.footer}>{footer}</View>}
    />
  );
};

const styles = StyleSheet.create({
  list: { flexGrow: 1, width: '100%', maxWidth: 640, alignSelf: 'center' },
  none: { alignItems: 'center', gap: 16, paddingTop: 120, paddingHorizontal: 32 },
  centered: { textAlign: 'center' },
  footer: { alignItems: 'center', paddingVertical: 16 },
});
