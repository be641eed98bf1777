import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { Modal, type ModalProps, Platform, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { platform } from '@/platform';

interface Props extends Pick<ModalProps, 'visible' | 'animationType' | 'aria-label' | 'onShow'> {
  onRequestClose?: () => void;
  children: ReactNode;
}

/** The most that a dialog is wide: on a tablet longer lines are hard to read, and the buttons too far apart. */
export const READABLE_WIDTH = 480;

/**
 * In a browser the focus goes to the first thing that takes it. Where that is a dialog itself, its name is read, and
 * nobody who presses on has given an answer.
 */
const TAKES_FOCUS = Platform.select({ web: { tabIndex: -1 } as const });

const FADING = { duration: 250 };

const FadingIn = ({ children }: { children: ReactNode }) => {
  const opacity = useSharedValue(0);
  useEffect(() => {
    opacity.value = withTiming(1, FADING);
  }, [opacity]);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.value }), [opacity]);
  return <Animated.View style={[styles.all, fading]}>{children}</Animated.View>;
};

/**
 * A see-through window over everything else, whichever way the device is held. An iPhone opens none while another
 * one is on its way out, and one dialog often leads to the next: there a window fades in by itself and goes at once.
 */
export const ModalWindow = ({ animationType = 'fade', children, ...window }: Props) => {
  const { visible = true, onRequestClose, 'aria-label': name } = window;
  const close = useEffectEvent(() => onRequestClose?.());
  useEffect(() => (visible ? platform().backButton.hold(() => close()) : undefined), [visible]);
  const fadesItself = Platform.OS === 'ios' && animationType !== 'none';
  return (
    <Modal
      {...window}
      {...(name && TAKES_FOCUS)}
      transparent
      animationType={fadesItself ? 'none' : animationType}
      supportedOrientations={['portrait', 'portrait-upside-down', 'landscape']}
      statusBarTranslucent
      navigationBarTranslucent
    >
      {fadesItself ? <FadingIn>{children}</FadingIn> : children}
    </Modal>
  );
};

const styles = StyleSheet.create({ all: { flex: 1 } });
