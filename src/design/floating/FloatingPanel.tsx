import { type ReactNode, type RefObject, useContext } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { t } from '@/i18n/texts';
import { ModalWindow } from '../modal/ModalWindow';
import { EDGE, menuTop, type PanelSide, panelLeft, panelSide } from './panelPlace';
import { useAnchor } from './useAnchor';

interface Props {
  /** What the panel opens beside. */
  anchor: RefObject<View | null>;
  /** Where it opens, if it has room there. */
  side?: PanelSide;
  /** Between the anchor and the panel. */
  gap?: number;
  /** Of a menu, which may lie over its anchor to be seen whole. A list is as wide as its anchor, and beside it. */
  width?: number;
  /** It gets lower where the window ends: let its content scroll. */
  maxHeight: number;
  style?: StyleProp<ViewStyle>;
  onShow?: () => void;
  onClose: () => void;
  children: ReactNode;
}

/** Holds a list or a menu over everything else, close to what opened it. A press beside it closes it. */
export const FloatingPanel = ({
  anchor: element,
  side = 'bottom',
  gap = 0,
  width,
  maxHeight,
  style,
  onShow,
  onClose,
  children,
}: Props) => {
  const insets = useContext(SafeAreaInsetsContext);
  const { anchor, window } = useAnchor(element);
  if (!anchor) return null;

  const highest = EDGE + (insets?.top ?? 0);
  const bottom = EDGE + (insets?.bottom ?? 0);
  const isBelow = width !== undefined || panelSide(side, anchor, maxHeight, window.height) === 'bottom';
  const listRoom = isBelow
    ? { top: anchor.y + anchor.height + gap, bottom }
    : { top: highest, height: anchor.y - gap - highest };
  const place =
    width === undefined
      ? { ...listRoom, left: anchor.x, width: anchor.width }
      : {
          top: menuTop(anchor, maxHeight, highest, window.height - bottom),
          bottom,
          left: panelLeft(anchor, width, window.width),
          width,
        };

  return (
    <ModalWindow animationType="none" onShow={onShow} onRequestClose={onClose}>
      <View style={[styles.room, !isBelow && styles.roomAbove, place]}>
        <View style={[styles.panel, { maxHeight }, style]}>{children}</View>
      </View>
      <Pressable
        style={StyleSheet.absoluteFill}
        role="button"
        accessibilityLabel={t('close')}
        tabIndex={-1}
        onPress={onClose}
      />
    </ModalWindow>
  );
};

const styles = StyleSheet.create({
  // Before the ground, so that keyboards and screen readers come to the panel first.
  room: { position: 'absolute', zIndex: 1, pointerEvents: 'box-none' },
  roomAbove: { justifyContent: 'flex-end' },
  panel: { flexShrink: 1 },
});
