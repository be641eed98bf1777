import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { devWarn } from '@/core/liveLog/developmentLog';
import {
  ButtonMode,
  ButtonSize,
  ButtonTextShape,
  GorlinButton,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { BusyCover } from '../../parts/BusyCover';

interface GuideAction {
  label: string;
  action: () => void;
  mode?: ButtonMode;
  size?: ButtonSize;
}

interface Props {
  title?: string;
  subtitle?: string;
  buttons: readonly GuideAction[];
  /** Covers all of it. */
  isLoading?: boolean;
  children?: ReactNode;
}

const MOST_BUTTONS = 4;

/** What there is to decide, and the ways on under it. */
export const GorlinGuideComponent = ({
  title = '',
  subtitle = '',
  buttons,
  isLoading = false,
  children,
}: Props) => {
  const { UI1Default } = useGorlinTheme().theme.gorlinChips;
  const { left, right, bottom } = useSafeAreaInsets();
  if (buttons.length > MOST_BUTTONS) {
    devWarn('GorlinGuideComponent: Maximum of 4 buttons allowed');
  }
  return (
    <View
      style={[styles.screen, { backgroundColor: UI1Default.surface, paddingLeft: left, paddingRight: right }]}
    >
      <ScrollView contentContainerStyle={styles.texts}>
        <GorlinText role="heading" variant={TextVariant.BodyBold}>
          {title}
        </GorlinText>
        <GorlinText variant={TextVariant.BodyRegular}>{subtitle}</GorlinText>
        {children}
      </ScrollView>
      <View style={[styles.buttons, { paddingBottom: bottom + GAP }]}>
        {buttons
          .slice(0, MOST_BUTTONS)
          .map(({ label, action, mode = ButtonMode.Fill, size = ButtonSize.Medium }) => (
            <GorlinButton
              key={label}
              text={label}
              mode={mode}
              size={size}
              shape={ButtonTextShape.Lozenge}
              onPress={action}
            />
          ))}
      </View>
      {isLoading ? <BusyCover /> : null}
    </View>
  );
};

const GAP = 16;
const styles = StyleSheet.create({
  screen: { flex: 1, width: '100%' },
  texts: { flexGrow: 1, gap: GAP, padding: GAP, width: '100%', maxWidth: 600, alignSelf: 'center' },
  buttons: { gap: 8, padding: GAP, width: '100%', maxWidth: 600, alignSelf: 'center' },
});
