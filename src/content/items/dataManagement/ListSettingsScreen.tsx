import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { GorlinHeader, useGorlinTheme } from '@/design';
import { ScreenFooter } from '@/ui/screens/ScreenFooter';
import { goBackAndResetRootMode } from './openedList';

interface Props {
  title: string;
  actionLabel: string;
  onAction: () => void;
  children: ReactNode;
}

/** The room that the content leaves to the buttons at the foot. */
const FOOTER = 96;

/** How a list is sorted or filtered, on a screen over it. Closing the screen closes the list as well. */
export const ListSettingsScreen = ({ title, actionLabel, onAction, children }: Props) => {
  const { Background, UI1Default } = useGorlinTheme().theme.gorlinChips;
  const { bottom, left, right } = useSafeAreaInsets();
  return (
    <View style={[styles.screen, { backgroundColor: Background.surface }]}>
      <GorlinHeader expanded title={title} closeAction={goBackAndResetRootMode} />
      <ScrollView
        contentContainerStyle={{ paddingBottom: FOOTER + bottom, paddingLeft: left, paddingRight: right }}
      >
        <View style={{ backgroundColor: UI1Default.surface }}>{children}</View>
      </ScrollView>
      <ScreenFooter
        secondaryAction={navigationUtils.goBack}
        primaryLabel={actionLabel}
        primaryAction={onAction}
      />
    </View>
  );
};

const styles = StyleSheet.create({ screen: { flex: 1 } });
