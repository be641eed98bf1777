/*
 * Lays out a back button and, at the other end of the row, whatever the caller passes in to
 * confirm.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonColor, GorlinIconButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';

interface Props {
  onBack: () => void;
  backTestID: string;
  /** What confirms the coordinates. */
  children: ReactNode;
}

/** Stands over the chart while coordinates are typed. */
export const CoordinatesHeader = ({ onBack, backTestID, children }: Props) => (
  <View style={styles.row}>
    <GorlinIconButton
      iconName={GorlinIcons.ChevronLeft}
      color={ButtonColor.UI1}
      shadowElevation="E3"
      accessibilityLabel={t('back')}
      onPress={onBack}
      testID={backTestID}
    />
    {children}
  </View>
);

/**
 * With box-none the row itself takes no touches, so the chart between the buttons can still get
 * them, while the buttons work as usual.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 8,
    pointerEvents: 'box-none',
  },
});
