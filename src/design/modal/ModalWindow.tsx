import { createContext, type ReactNode, useContext, useEffect, useEffectEvent, useRef } from 'react';
import { Keyboard, Modal, type ModalProps, Platform, StyleSheet, View } from 'react-native';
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
 * True for what is drawn over all screens already. An iPhone opens a window only over the newest one, never beside it, and
 * takes away what stands on a window in its place: what comes by itself, or gives way by itself, must need none.
 */
export const LiesOverScreens = createContext(false);

/** A window in all but its means. */
const Layer = ({ name = '', children }: { name?: string | undefined; children: ReactNode }) => {
  const layer = useRef<View>(null);
  useEffect(() => Keyboard.dismiss(), []);
  useEffect(() => platform().leadTo(layer.current, name), [name]);
  return (
    <View ref={layer} accessibilityViewIsModal style={StyleSheet.absoluteFill}>
      {/* A list in it opens over it. */}
      <LiesOverScreens.Provider value={false}>{children}</LiesOverScreens.Provider>
    </View>
  );
};

/**
 * A see-through window over everything else, whichever way the device is held. An iPhone opens none while another
 * one is on its way out, and one dialog often leads to the next: there a window fades in by itself and goes at once.
 */
export const ModalWindow = ({ animationType = 'fade', children, ...window }: Props) => {
  const { visible = true, onRequestClose, 'aria-label': name } = window;
  const close = useEffectEvent(() => onRequestClose?.());
  useEffect(() => (visible ? platform().backButton.hold(() => close()) : undefined), [visible]);
  const isLayer = useContext(LiesOverScreens) && Platform.OS === 'ios';
  const fadesItself = Platform.OS === 'ios' && animationType !== 'none';
  const content = fadesItself ? <FadingIn>{children}</FadingIn> : children;
  if (isLayer) {
    return visible ? <Layer name={name}>{content}</Layer> : null;
  }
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
      {content}
    </Modal>
  );
};

const styles = StyleSheet.create({ all: { flex: 1 } });
