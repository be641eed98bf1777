/*
 * Frames its children with a header that stays in place above a scrolling column, and keeps them
 * clear of the screen's insets. A floating element comes after the scroll view and outside it, so
 * it doesn't scroll along.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { GorlinHeader, useGorlinTheme } from '@/design';

interface Props {
  title?: string;
  closeAction?: () => void;
  children: ReactNode;
  /** Floats over the settings. */
  floating?: ReactNode;
}

/** A screen of chart settings. */
export const SettingsPage = ({ title, closeAction, children, floating }: Props) => {
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const { bottom, left, right } = useSafeAreaInsets();
  // The greater bottom padding lets the last row scroll clear of a floating element: with a bottom
  // inset of 34 it is 124, and 50 without such an element.
  return (
    <View style={[styles.screen, { backgroundColor: Background.surface }]}>
      <GorlinHeader title={title} backAction={navigationUtils.goBack} closeAction={closeAction} />
      <ScrollView
        contentContainerStyle={[
          styles.list,
          {
            paddingLeft: left + 16,
            paddingRight: right + 16,
            paddingBottom: bottom + (floating ? 90 : 16),
          },
        ]}
      >
        {children}
      </ScrollView>
      {floating}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  // On a tablet, names and what belongs to them would stand too far apart.
  list: { width: '100%', maxWidth: 640, alignSelf: 'center', paddingTop: 16 },
});
