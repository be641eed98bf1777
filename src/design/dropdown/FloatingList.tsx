import { type ReactNode, type RefObject, useContext } from 'react';
import { Modal, Pressable, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { t } from '@/app/texts';
import { getShadowStyleObj } from '../elevation/shadows';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { LIST_PADDING, type ListSide, listSide } from './listPlace';
import { useAnchor } from './useAnchor';

interface Props {
  field: RefObject<View | null>;
  position: ListSide;
  maxHeight: number;
  onShow: () => void;
  onClose: () => void;
  children: ReactNode;
}

/** Between the field and the list. */
const GAP = 6;
/** Kept free at the edges of the window. */
const EDGE = 8;

/** Holds a list over everything else, as wide as its field and close to it. A press beside it closes it. */
export const FloatingList = ({ field, position, maxHeight, onShow, onClose, children }: Props) => {
  const { dark, gorlinChips } = useGorlinTheme().theme;
  const { surface, strokeOn } = gorlinChips.UI1Default;
  const insets = useContext(SafeAreaInsetsContext);
  const { anchor, windowHeight } = useAnchor(field);
  if (!anchor) return null;

  const isBelow = listSide(position, anchor, maxHeight, windowHeight) === 'bottom';
  const highest = EDGE + (insets?.top ?? 0);
  const room = isBelow
    ? { top: anchor.y + anchor.height + GAP, bottom: EDGE + (insets?.bottom ?? 0) }
    : { top: highest, height: anchor.y - GAP - highest };

  return (
    <Modal
      transparent
      // The next window may open at once, which phones refuse while one still fades.
      animationType="none"
      supportedOrientations={['portrait', 'portrait-upside-down', 'landscape']}
      statusBarTranslucent
      navigationBarTranslucent
      onShow={onShow}
      onRequestClose={onClose}
    >
      <View
        style={[styles.room, !isBelow && styles.roomAbove, room, { left: anchor.x, width: anchor.width }]}
      >
        <View
          style={[
            styles.list,
            getShadowStyleObj('E1'),
            { backgroundColor: surface, maxHeight },
            // A shadow doesn't show on the dark.
            dark && [styles.outlined, { outlineColor: strokeOn }],
          ]}
        >
          {children}
        </View>
      </View>
      <Pressable
        style={StyleSheet.absoluteFill}
        role="button"
        accessibilityLabel={t('close')}
        tabIndex={-1}
        onPress={onClose}
      />
    </Modal>
  );
};

const styles = StyleSheet.create({
  // Before the ground, so that keyboards and screen readers come to the list first.
  room: { position: 'absolute', zIndex: 1, pointerEvents: 'box-none' },
  roomAbove: { justifyContent: 'flex-end' },
  list: { flexShrink: 1, borderRadius: 8, paddingVertical: LIST_PADDING },
  outlined: { outlineWidth: 1, outlineStyle: 'solid' },
});
