import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getBottomSheetWidth } from '@/chart/modes/layout';
import { GorlinToast } from '@/design';
import { t } from '@/i18n/texts';
import { ageOf } from '@/measures/time';
import { platform } from '@/platform';
import { overlapPos } from './places';
import type { ShownToast } from './toastContent';

/** Milliseconds in which nobody has read it: a press was meant for what it has just covered. */
const UNREAD = 500;

interface Props {
  toast: ShownToast;
  onDismiss: (toast: ShownToast, action?: () => void) => void;
}

/** A card that can't wait, in the place of the pile. */
export const ForemostToast = ({ toast, onDismiss }: Props) => {
  const insets = useSafeAreaInsets();
  const [shownAt] = useState(Date.now);
  const { Foremost } = platform();
  const { title, secondaryText, actionText, iconName, color, onPress, onClose } = toast;
  const close = (action?: () => void) => {
    if (ageOf(shownAt) >= UNREAD) onDismiss(toast, action);
  };
  return (
    <Foremost onBack={() => close(onClose)}>
      <View
        style={[
          styles.card,
          { width: getBottomSheetWidth(), marginTop: insets.top + overlapPos, marginLeft: insets.left },
        ]}
      >
        <GorlinToast
          label={t(title)}
          secondaryText={secondaryText && t(secondaryText)}
          isWhole
          actionText={actionText && t(actionText)}
          iconName={iconName ?? undefined}
          color={color}
          onAction={() => close(onPress ?? onClose)}
          onClose={() => close(onClose)}
        />
      </View>
    </Foremost>
  );
};

const styles = StyleSheet.create({ card: { pointerEvents: 'box-none' } });
